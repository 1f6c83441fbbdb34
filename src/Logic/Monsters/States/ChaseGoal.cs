namespace GameLogic;

/// <summary>A free spot beside the target, which moves along with it.</summary>
internal sealed class ChaseGoal(MonsterState state)
{
    /// <summary>Used again for every goal.</summary>
    private static List<LSVector2> cells => Battle.Current.scratch.chaseCells;

    private LSVector2 targetOffset;

    public LSVector2 TargetPosition => Owner.AimTarget is { } target ? target.BodyPosition + targetOffset : Owner.Position;

    public bool IsTargetPositionOffsetWalkable => Owner.Scene.IsWalkable(TargetPosition, GroundMaterialDatabase.Instance.GroundMask);

    private Monster Owner => state.Owner;

    /// <summary>Free cells around the target, as far as the monster keeps from it.</summary>
    public static List<LSVector2> CellsAround(DungeonUnit target, FP distance) =>
        target.Scene == null ? [] : target.Scene.GetGridsInCircle(target.BodyPosition, distance, GroundMaterialDatabase.Instance.GroundMask, cells);

    /// <summary>Draws one of the cells; without any it is the target itself, or his feet where his head is before a wall.</summary>
    public void ResetTargetOffset(DungeonUnit target, List<LSVector2> cells)
    {
        var ground = GroundMaterialDatabase.Instance.GroundMask;
        targetOffset = cells.Count > 0 ? cells.GetRandom() - target.BodyPosition
            : !Owner.Scene.IsWalkable(target.BodyPosition, ground) && Owner.Scene.IsWalkable(target.Position, ground) ? target.Position - target.BodyPosition
            : LSVector2.zero;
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
