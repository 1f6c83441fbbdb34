/*
 * Moves the monster away from its target for a distance drawn between distanceMin and distanceMax.
 * The direction is fixed on entry, so it keeps to its line even when the target walks around it.
 * Covered distance, ground that cannot be walked on and a blocked foot each lead to FSM.Think.
 */
namespace GameLogic;

public class MonsterRetreatStateData : MonsterStateData
{
    public FP distanceMin = FP.One;
    public FP distanceMax = 2;
    public FP speedRatio = 0.2f;
    [ActionRef] public string actionData;
}

/// <summary>Backs away in a straight line, with its face to the target; a wall ends it.</summary>
public class MonsterRetreatState : MonsterState<MonsterRetreatStateData>
{
    private LSVector2 moveDir;
    private FP maxMoveDistance;
    private FP movedDistance;

    public override bool CanInterruptByCommand() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.Foot.onBlocked += OnBlocked;
        moveDir = AwayFromTarget;
        Loop(ConfigData.actionData);
        maxMoveDistance = LSRandom.Range(ConfigData.distanceMin, ConfigData.distanceMax);
        movedDistance = FP.Zero;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // With a ratio of 0.2, a walk speed of 5 and a frame of 0.02 seconds this is 0.02 units.
        var step = ConfigData.speedRatio * Owner.WalkSpeed * deltaTime;
        FaceTarget();
        if (!Owner.Scene.IsWalkable(Owner.Position + moveDir * step, GroundMaterialDatabase.Instance.GroundMask))
        {
            FSM.Think(true);
            return;
        }

        Owner.FootMove(moveDir * step, false);
        movedDistance += step;
        if (movedDistance >= maxMoveDistance)
        {
            FSM.Think(true);
        }
    }

    public override void OnExit()
    {
        // Foot belongs to the monster, so a handler left on it would call Think during other
        // states.
        Owner.Foot.onBlocked -= OnBlocked;
        base.OnExit();
    }

    private Action<bool, LSCollider2D, LSCollider2D> OnBlocked => field ??= (block, _, _) =>
    {
        if (block)
        {
            FSM.Think(true);
        }
    };
}
