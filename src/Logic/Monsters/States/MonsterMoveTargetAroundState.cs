/*
 * Walks the monster to a ground cell drawn from a ring around its target while it keeps facing
 * that target. OnEnter draws the goal once and sends the agent there, so the goal stays put when
 * the target moves on. OnUpdate follows the agent until it has nothing left to follow, and then
 * the state machine chooses again.
 */
namespace GameLogic;

public class MonsterMoveTargetAroundStateData : MonsterStateData
{
    public enum ChasePointType
    {
        Circle = 0,

        /// <summary>Only places level with the target or straight above or below it.</summary>
        Cross = 1,
    }

    /// <summary>Distance of its goal from the target.</summary>
    public FP aroundRangeMin;

    public FP aroundRangeMax = 2;
    public FP speedRatio = FP.One;
    public ChasePointType chasePointType;
    [ActionRef] public string actionData;
}

/// <summary>Takes another place around its target, with an eye on it.</summary>
public class MonsterMoveTargetAroundState : MonsterState<MonsterMoveTargetAroundStateData>
{
    /// <summary>Nearer than this it is there already.</summary>
    private static readonly FP tooNear = 0.2f;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        FaceTarget();
        Loop(ConfigData.actionData);
        Owner.PlaceAgent();
        Owner.SetWalkSpeed(ConfigData.speedRatio);
        Owner.WalkTo(FindTargetPoint());
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        Owner.SetWalkSpeed(ConfigData.speedRatio);
        FaceTarget();
        if (!Owner.FollowAgent())
        {
            FSM.Think(true);
        }
    }

    public override void OnExit()
    {
        Owner.StopWalking();
        base.OnExit();
    }

    private LSVector2 FindTargetPoint()
    {
        if (Owner.AimTarget is not { } target)
        {
            return Owner.Position;
        }

        var centre = target.BodyPosition;
        var reach = LSVector2.one * ConfigData.aroundRangeMax;
        var cells = Owner.Scene.GetGridsInRect(centre - reach, centre + reach, GroundMaterialDatabase.Instance.GroundMask, Cells);
        // The search covers a square, so this cuts it down to the ring: with a maximum of 2 a
        // corner cell lies about 2.8 away and drops out.
        cells.RemoveAll(cell => !FindPos(cell, centre));
        return cells.Count > 0 ? cells.GetRandom() : Owner.Position;
    }

    private bool FindPos(LSVector2 place, LSVector2 centre)
    {
        var distance = LSVector2.Distance(place, centre);
        if (distance < ConfigData.aroundRangeMin || distance > ConfigData.aroundRangeMax || LSVector2.Distance(place, Owner.BodyPosition) < tooNear)
        {
            return false;
        }

        var half = Owner.PlatformCollider == null ? LSVector2.zero : Owner.PlatformCollider.size / 2;
        // For Cross one axis within half the body is enough: with a collider of 1 by 1, a cell 0.4
        // beside and 1.5 above the centre passes, one 1 beside and 1 above does not.
        return ConfigData.chasePointType == MonsterMoveTargetAroundStateData.ChasePointType.Circle
            || FP.Abs(place.x - centre.x) <= half.x || FP.Abs(place.y - centre.y) <= half.y;
    }
}
