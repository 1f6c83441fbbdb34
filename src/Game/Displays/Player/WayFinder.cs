using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>Forgives steps that miss by little: who walks against the jamb of an open door is led into it, and round what he stands before.</summary>
public sealed class WayFinder
{
    /// <summary>A door's middle may lie so far aside, and the door so far ahead.</summary>
    private static readonly FP farthestAside = 1.7f;
    private static readonly FP farthestAhead = 1.5f;

    /// <summary>Whoever walks so far beside a thing still comes to it.</summary>
    private static readonly FP touch = 0.5f;

    /// <summary>So far from its middle one passes without touching the jamb.</summary>
    private static readonly FP play = 0.22f;

    /// <summary>Units a second below which one stands. On ice, too, the first step is faster.</summary>
    private static readonly FP stirring = 0.1f;

    /// <summary>Much of the step has to go towards the door.</summary>
    private static readonly FP earnest = 0.8f;

    /// <summary>Frames of the battle for which one stands against something.</summary>
    private const int Patience = 4;

    /// <summary>Seconds of going round it.</summary>
    private const float RoundTime = 0.3f;

    private LSVector2 round;
    private uint frame;
    private int blocked;
    private float rounding;

    /// <param name="isHeard">The battle has him walk as he was last led. Until then nothing has blocked him.</param>
    public LSVector2 Lead(Player player, LSVector2 dir, bool isHeard)
    {
        if (dir == LSVector2.zero || player.Scene == null)
        {
            (blocked, rounding) = (0, 0);
            return dir;
        }

        foreach (var door in player.Scene.doors)
        {
            if (door.CurrentState == Door.DoorState.Open && IntoDoor(door, player.Position, dir) is { } aside)
            {
                return player.HasSomethingToUse || IsComingToThing(player, dir) ? dir : aside;
            }
        }

        return Round(player, dir, isHeard);
    }

    /// <summary>Not straight aside: whoever hears late that he stands before it would run past, and back again. Pushing on, he slides along the wall and into it.</summary>
    /// <returns>The way that the door asks for; none where it lies ahead, or elsewhere.</returns>
    public static LSVector2? IntoDoor(Door door, LSVector2 from, LSVector2 dir)
    {
        var way = door.Position - from;
        var upright = door.Data.direction is Direction.Up or Direction.Down;
        var (ahead, aside, step) = upright ? (way.y, way.x, dir.y) : (way.x, way.y, dir.x);
        if (FP.Abs(step) < earnest || step * ahead <= FP.Zero || FP.Abs(ahead) > farthestAhead || FP.Abs(aside) > farthestAside || FP.Abs(aside) < play)
        {
            return null;
        }

        var (on, side) = (step > FP.Zero ? FP.One : -FP.One, aside > FP.Zero ? FP.One : -FP.One);
        return (upright ? new LSVector2(side, on) : new LSVector2(on, side)).normalized;
    }

    /// <summary>Something that he can use lies between him and the wall beside the door: he means that.</summary>
    private static bool IsComingToThing(Player player, LSVector2 dir)
    {
        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            if (units.GetValue(i) is InteractableDungeonUnit thing && thing.Scene == player.Scene && thing.CanSeeByPlayer(player) && thing.CanUse(player))
            {
                var way = thing.Position - player.Position;
                if (way.x * dir.x + way.y * dir.y is var ahead && ahead > FP.Zero && ahead < farthestAhead && FP.Abs(way.x * dir.y - way.y * dir.x) < touch)
                {
                    return true;
                }
            }
        }

        return false;
    }

    private LSVector2 Round(Player player, LSVector2 dir, bool isHeard)
    {
        var now = GameLogic.GameManager.Instance.GetFrameNum();
        if (!isHeard || player.Velocity.magnitude > stirring)
        {
            blocked = 0;
        }
        else if (now != frame)
        {
            blocked++;
        }

        frame = now;
        rounding -= GameTime.Delta;
        if (rounding > 0)
        {
            return round;
        }

        // In the hall one walks up to things, not past them.
        if (blocked < Patience || player.InteractItem is not { } thing || LiesOnFloor(thing) || GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Hall)
        {
            return dir;
        }

        // A wall beside it is not gone round.
        var way = thing.Position - player.Position;
        if (way.x * dir.x + way.y * dir.y <= FP.Zero)
        {
            return dir;
        }

        // To the side on which less of it lies.
        var side = new LSVector2(-dir.y, dir.x);
        round = side.x * way.x + side.y * way.y > FP.Zero ? -side : side;
        (rounding, blocked) = (RoundTime, 0);
        return round;
    }

    /// <summary>It blocks nobody: he stands against the wall behind it, and wants to take it.</summary>
    private static bool LiesOnFloor(InteractableDungeonUnit thing) => thing switch
    {
        AssetUnit loot => loot.Data.spawnType,
        UpgradeCardUnit chip => chip.Data.spawnType,
        _ => EAssetSpawnType.Desk,
    } is EAssetSpawnType.Normal or EAssetSpawnType.Chest;
}
