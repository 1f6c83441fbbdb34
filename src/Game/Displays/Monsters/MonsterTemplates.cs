using System;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The display of each kind of monster: the common one with the kind's skeleton, unless it has a template of its own.</summary>
public static class MonsterTemplates
{
    private const string Folder = "Displays/monsters/";

    /// <summary>"Displays/monsters/gnawer_elite" is a gnawer, larger, in gold and on a ring of gold.</summary>
    private const string Elite = "_elite";

    private const float EliteSize = 1.25f;

    public static void Register() => Templates.RegisterFolder(Folder, Make);

    /// <summary>The display of a kind, by which screens show it too. Some kinds share theirs with others.</summary>
    public static string NameOf(MonsterData monster)
    {
        var templates = PrefabDataManager.Instance;
        return templates.GetPrefaData(templates.GetPrefaDataHashCodeByPath(monster.path)).displayObjPath[Folder.Length..];
    }

    /// <summary>Shows a monster on a screen, by the name of its display.</summary>
    public static void Show(SkeletonGraphic figure, string name)
    {
        var isElite = name.EndsWith(Elite, StringComparison.Ordinal);
        figure.Skeleton = isElite ? name[..^Elite.Length] : name;
        figure.InitialSkinName = isElite ? "elite" : "";
    }

    private static GameObject Make(string path)
    {
        if (Resources.Exists(path))
        {
            return TemplateReader.Read(path);
        }

        var obj = GameObject.Instantiate(Templates.Load("Displays/monster"));
        obj.Name = path[Folder.Length..];
        var figure = obj.GetComponentInChildren<SkeletonAnimation>(true);
        if (obj.Name.EndsWith(Elite, StringComparison.Ordinal))
        {
            figure.InitialSkinName = "elite";
            figure.Transform.LocalScale *= EliteSize;
            figure.Data = SkeletonData.Load(obj.Name[..^Elite.Length]);
            obj.GetComponent<MonsterDisplay>().ring = MakeRing(figure);
        }
        else
        {
            figure.Data = SkeletonData.Load(obj.Name);
        }

        return obj;
    }

    /// <summary>Some kinds are golden by nature: the ring tells their elites also where no other is near. It lies under all that stands.</summary>
    private static SpriteRenderer MakeRing(SkeletonAnimation figure)
    {
        var ring = new GameObject("ring", figure.Transform.Parent.Parent).AddComponent<SpriteRenderer>();
        (ring.Sprite, ring.SortingLayer, ring.SortingOrder) = (Sprites.Get("effects/ring_elite"), "CharacterBG", 8);
        var width = figure.Player.Measure().X * 2 * figure.Transform.LocalScale.X;
        ring.Transform.LocalScale = new Vector2(Math.Clamp(width / (ring.Sprite.Max.X - ring.Sprite.Min.X), 0.9f, 1.8f));
        return ring;
    }
}
