namespace GameLogic;

/// <summary>A free spot beside the target, which moves along with it.</summary>
internal sealed class ChaseGoal(MonsterState state)
{
    /// <summary>Who stands right below an obstacle has free ground only there.</summary>
    private static readonly FP atFeet = 0.9f;

    /// <summary>Used again for every goal.</summary>
    private static List<LSVector2> cells => Battle.Current.scratch.chaseCells;

    private LSVector2 targetOffset;

    public LSVector2 TargetPosition => Owner.AimTarget is { } target ? target.BodyPosition + targetOffset : Owner.Position;

    public bool IsTargetPositionOffsetWalkable => Owner.Scene.IsWalkable(TargetPosition, GroundMaterialDatabase.Instance.GroundMask);

    private Monster Owner => state.Owner;

    /// <summary>Free cells around the target, as far as the monster keeps from it.</summary>
    public static List<LSVector2> CellsAround(DungeonUnit target, FP distance) =>
        target.Scene == null ? [] : target.Scene.GetGridsInCircle(target.BodyPosition, distance, GroundMaterialDatabase.Instance.GroundMask, cells);

    /// <summary>Draws one of the cells from which nothing cuts the monster off, else one at the target's feet; without any it is the target itself, or his feet where his head is before a wall.</summary>
    public void ResetTargetOffset(DungeonUnit target, List<LSVector2> cells)
    {
        var ground = GroundMaterialDatabase.Instance.GroundMask;
        var goal = DrawOpen(target, cells);
        if (goal == null && !Owner.Scene.IsWalkable(target.BodyPosition, ground))
        {
            goal = Owner.Scene.IsWalkable(target.Position, ground) ? target.Position : DrawOpen(target, Owner.Scene.GetGridsInCircle(target.Position, atFeet, ground, cells));
        }

        targetOffset = (goal ?? target.BodyPosition) - target.BodyPosition;
    }

    /// <summary>Most cells are open, and looking costs far more than drawing: only what was drawn is looked at.</summary>
    private LSVector2? DrawOpen(DungeonUnit target, List<LSVector2> cells)
    {
        var middle = LSVector2.one * Owner.Scene.sceneData.mapData.cellSize / 2;
        while (cells.Count > 0)
        {
            var drawn = LSRandom.Range(0, cells.Count);
            var cell = cells[drawn];
            if (!Owner.IsCutOff(target, cell + middle, Monster.ShotRadius))
            {
                return cell;
            }

            cells[drawn] = cells[^1];
            cells.RemoveAt(cells.Count - 1);
        }

        return null;
    }

    public void Attach() => Owner.onSetCrowdControl += OnNewCrowdControl;

    public void Detach()
    {
        Owner.onSetCrowdControl -= OnNewCrowdControl;
        Owner.StopWalking();
    }

    private Action OnNewCrowdControl => field ??= () =>
    {
        Owner.PlaceAgent();
        if (Owner.CurrentCrowdControl.canMove)
        {
            Owner.WalkTo(TargetPosition);
        }
    };
}
