using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What the figures in a room cost to draw, and a crowd of them to try it with.</summary>
public static class SkeletonReport
{
    private const int CrowdColumns = 6;

    /// <summary>Writes to the log which skeletons are there, how often, and how much there is of each.</summary>
    public static void Write()
    {
        var pictures = new List<(Sprite Sprite, Matrix3x2 Place)>();
        var figures = DungeonUnitDisplayManager.Instance.GetDict().Values
            .Where(static display => display.IsAlive())
            .Select(static display => (display.Entity, Skeleton: display.GetComponentInChildren<SkeletonAnimation>(true)))
            .Where(static figure => figure.Skeleton?.Data != null);
        foreach (var kind in figures.GroupBy(static figure => (figure.Entity as Monster)?.Data.displayObjPath ?? figure.Entity.GetType().Name))
        {
            var skeleton = kind.First().Skeleton;
            pictures.Clear();
            skeleton.GetPictures(pictures);
            Log.Info($"{kind.Key} animationConut {skeleton.Data.Animations.Count} appearCount {kind.Count()} vertexCount {pictures.Count * 4}");
        }
    }

    /// <summary>Copies of one monster round the player: as many as "param2" of GameDevConfig.txt says, of the monster "param1".</summary>
    public static void AddCrowd()
    {
        var (config, monsters) = (GameDevConfig.Instance, MonsterDatabase.Instance.objects);
        if (GameManager.Instance.localPlayer is not { } player || monsters.Count == 0)
        {
            return;
        }

        var row = MonsterDatabase.Instance.Get(config.param1) ?? monsters.Values.First();
        for (var i = 0; i < config.param2; i++)
        {
            MonsterSheet.AddFigure(row, new Vector2(player.Position.X + i % CrowdColumns - CrowdColumns / 2, player.Position.Y + i / CrowdColumns - 2));
        }
    }
}
