namespace GameLogic;

/// <summary>What most states do with their monster.</summary>
/// <remarks>What an action calls back is a property that makes its delegate once, so that nobody who acts allocates.</remarks>
public partial class MonsterState
{
    private const string awayKey = "away";

    private static readonly FP searchRange = 3;
    private static readonly FP shortestCast = 0.01f;

    /// <summary>Takes the cells that a state chooses from; the next question empties it.</summary>
    private protected static List<LSVector2> Cells => Battle.Current.scratch.cells;

    /// <summary>Without a target it is where the monster has its back.</summary>
    protected LSVector2 AwayFromTarget =>
        Owner.AimTarget is { } target ? (Owner.Position - target.Position).normalized : -Owner.FaceDir.ToVector();

    /// <summary>No wall stops something of this radius between the monster and its target.</summary>
    /// <param name="start">How far from the body it sets out.</param>
    /// <param name="direction">Straight at the target when nothing is given.</param>
    protected bool IsWayFree(DungeonUnit target, FP radius, FP start, LSVector2? direction = null)
    {
        var (body, way) = (Owner.BodyPosition, target.BodyPosition - Owner.BodyPosition);
        var aim = direction ?? way.normalized;
        return !Owner.IsWalledOff(body + aim * start, body + aim * LSMath.Max(way.magnitude, start + shortestCast), radius);
    }

    protected void FaceTarget()
    {
        if (Owner.AimTarget is { } target)
        {
            Owner.FaceToPoint(target.BodyPosition);
        }
    }

    /// <summary>Gone from the room: nobody sees, meets or hurts it.</summary>
    protected void SetAway(bool away)
    {
        SetSafe(away);
        Owner.Hidden = away;
    }

    /// <summary>Still to be seen, but nothing meets or hurts it any more.</summary>
    protected void SetSafe(bool safe)
    {
        Owner.invincible.SetValue(awayKey, safe);
        Owner.SetBodyEnabled(!safe);
    }

    protected void Loop(string action) => Owner.PlayAction(action.ToFinalAction(), true, null, null);

    protected void PlayOnce(string action, Action<FinalActionData> onEnd) => Owner.PlayAction(action.ToFinalAction(), false, null, onEnd);

    /// <summary>Plays an action that cuts off the sound of the one before it.</summary>
    protected void PlayAtOnce(string action, Action<FinalActionData> onEnd)
    {
        var data = action.ToFinalAction();
        data.StopPreAudio = true;
        Owner.PlayAction(data, false, null, onEnd);
    }

    /// <summary>One blow with the shape of the action, the way the monster faces now.</summary>
    protected Action<FinalActionData> Strike => field ??= action =>
    {
        if (FacingShapes.Get(Owner, action.collider) is { } shape)
        {
            Owner.MeleeAttack(shape);
        }
    };

    /// <summary>The ground around the body, as far as a draw between the two distances reaches.</summary>
    protected List<LSVector2> CellsAround(FP rangeMin, FP rangeMax)
    {
        var range = LSRandom.Range(rangeMin, rangeMax);
        var reach = new LSVector2(range, range) + (Owner.PlatformCollider == null ? LSVector2.zero : Owner.PlatformCollider.size / 2);
        var body = Owner.BodyPosition;
        return Owner.Scene.GetGridsInRect(body - reach, body + reach, GroundMaterialDatabase.Instance.GroundMask, Cells);
    }

    /// <summary>One of the cells within a distance, or the very place when there is no distance or no cell.</summary>
    protected LSVector2 PlaceNear(LSVector2 place, FP range, int groundMask)
    {
        if (range <= FP.Zero)
        {
            return place;
        }

        var cells = Owner.Scene.GetGridsInCircle(place, range, groundMask, Cells);
        return cells.Count > 0 ? cells.GetRandom() : place;
    }

    /// <summary>The ground around the target, as far from its body as the range; nothing when it is in another room.</summary>
    protected List<LSVector2> CellsBesideTarget(FP range)
    {
        Cells.Clear();
        if (Owner.AimTarget is not { } target || target.Scene != Owner.Scene)
        {
            return Cells;
        }

        var reach = LSVector2.one * range;
        var (centre, half) = target is Actor { PlatformCollider: { } box } ? (target.Position + box.ScaledCenter, box.size / 2 + reach) : (target.BodyPosition, reach / 2);
        return Owner.Scene.GetGridsInRect(centre - half, centre + half, GroundMaterialDatabase.Instance.GroundMask, Cells);
    }

    /// <summary>Its whole body stands clear of the walls there.</summary>
    protected bool IsRoomy(LSVector2 place)
    {
        var half = Owner.PlatformCollider == null ? LSVector2.zero : Owner.PlatformCollider.size / 2;
        var head = Owner.BodyPosition.y - Owner.Position.y;
        return IsFree(-half.x, -half.y) && IsFree(half.x, -half.y) && IsFree(-half.x, head) && IsFree(half.x, head);

        bool IsFree(FP x, FP y) => Owner.Scene.IsWalkable(place + new LSVector2(x, y), GroundMaterialDatabase.Instance.GroundMask);
    }

    /// <summary>The nearest place where its whole body stands clear of the walls: in one of them nobody could fight it.</summary>
    protected LSVector2 FindRoom(LSVector2 wanted)
    {
        if (IsRoomy(wanted))
        {
            return wanted;
        }

        var (best, nearest) = (wanted, FP.MaxValue);
        foreach (var cell in Owner.Scene.GetGridsInCircle(wanted, searchRange, GroundMaterialDatabase.Instance.GroundMask, Cells))
        {
            var distance = LSVector2.Distance(cell, wanted);
            if (distance < nearest && IsRoomy(cell))
            {
                (best, nearest) = (cell, distance);
            }
        }

        return best;
    }

    /// <summary>Sets out for one of the cells; false when there is none, or no way to it.</summary>
    protected bool WalkToOneOf(List<LSVector2> cells, FP speedRatio)
    {
        Owner.PlaceAgent();
        if (cells.Count == 0)
        {
            return false;
        }

        Owner.SetWalkSpeed(speedRatio);
        return Owner.WalkTo(cells.GetRandom());
    }

    /// <summary>Where it dashes or rolls: the given way, any, or at the target.</summary>
    protected LSVector2 ChooseWay(LSVector2 given, bool isRandom) =>
        given != LSVector2.zero ? given
        : isRandom ? MethodExtension.RotateDirection(LSVector2.right, LSRandom.Range(0, 360))
        : Owner.AimTarget is { } target ? (target.BodyPosition - Owner.BodyPosition).normalized
        : Owner.FaceDir.ToVector().normalized;

    /// <summary>The state is done: the machine chooses again.</summary>
    protected Action<FinalActionData> Finish => field ??= _ => FSM.Think(true);
}
