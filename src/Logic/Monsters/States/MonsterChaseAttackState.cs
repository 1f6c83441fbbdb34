/*
 * Lets the monster run at its target while its attack shape strikes in each frame. OnEnter plays
 * the opening action, and OnPreActionEnd starts the timed run and sets attacking, which OnUpdate
 * waits for before it strikes or walks. The run ends when chaseDuration is over, when the target
 * is gone or when enough hits have landed. The hit handler and the goal are attached on entry and
 * must be released in OnExit.
 */
namespace GameLogic;

public class MonsterChaseAttackStateData : MonsterStateData
{
    [ActionRef] public string preAction;

    /// <summary>Repeated while it runs; its shape strikes in every frame.</summary>
    public AttackActionData chaseAttackAction;

    /// <summary>Seconds until the same target can be hit again.</summary>
    public FP attackInterval = FP.One;

    public FP stopDistance = 0.8f;
    public FP speedRatio = FP.One;
    public FP chaseDuration = 2;

    /// <summary>It ends after so many hits; below 1 for no limit.</summary>
    public int maxAttackCount = -1;
}

/// <summary>Runs after the target and strikes whatever it touches.</summary>
public class MonsterChaseAttackState : MonsterAttackState<MonsterChaseAttackStateData>
{
    private readonly ChaseGoal goal;
    private bool attacking;
    private int attackCount;

    public MonsterChaseAttackState() => goal = new ChaseGoal(this);

    public override void OnEnter()
    {
        base.OnEnter();
        PlayOnce(ConfigData.preAction, OnPreActionEnd);
        attacking = false;
        goal.Attach();
        Owner.MeleeAttacker.AttackInterval = ConfigData.attackInterval;
        Owner.onMeleeAttackOtherAfter += OnChargeAttackOther;
        attackCount = 0;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        Owner.SetWalkSpeed(ConfigData.speedRatio);
        if (!attacking)
        {
            return;
        }

        // Striking comes before the check of the target, so the shape still hits others in the
        // frame in which the target is found missing.
        if (FacingShapes.Get(Owner, ConfigData.chaseAttackAction.collider) is { } shape)
        {
            Owner.MeleeAttack(shape);
        }

        if (Owner.AimTarget is not { } target)
        {
            FSM.Think(true);
            return;
        }

        // The goal is an offset from a moving target, so a spot that was free may come to lie in a
        // wall; then another one is chosen.
        if (!goal.IsTargetPositionOffsetWalkable)
        {
            ResetTargetOffset();
        }

        Owner.WalkTo(goal.TargetPosition);
        Owner.FaceToPoint(target.BodyPosition);
        Owner.FollowAgent();
    }

    public override void OnExit()
    {
        // Must match the subscription in OnEnter, or after a second entry each hit would count
        // twice.
        Owner.onMeleeAttackOtherAfter -= OnChargeAttackOther;
        goal.Detach();
        base.OnExit();
    }

    private Action<FinalActionData> OnPreActionEnd => field ??= _ =>
    {
        Owner.PlayActionDelay(ConfigData.chaseAttackAction.ToFinalData(), true, ConfigData.chaseDuration, Finish);
        Owner.PlaceAgent();
        Owner.SetWalkSpeed(ConfigData.speedRatio);
        ResetTargetOffset();
        Owner.WalkTo(goal.TargetPosition);
        // Set only after the agent is placed and has its first goal, since OnUpdate follows the
        // agent as soon as this is true.
        attacking = true;
    };

    private void ResetTargetOffset()
    {
        if (Owner.AimTarget is { } target)
        {
            goal.ResetTargetOffset(target, ChaseGoal.CellsAround(target, ConfigData.stopDistance));
        }
    }

    private Action<IDestructible, AttackInfo> OnChargeAttackOther => field ??= (_, _) =>
    {
        if (ConfigData.maxAttackCount < 1)
        {
            return;
        }

        attackCount++;
        if (attackCount >= ConfigData.maxAttackCount && attacking)
        {
            // Cleared before thinking, so that a further hit cannot ask for a new state again.
            // With a maximum of 2, the second hit ends the run and a third only raises the count.
            attacking = false;
            FSM.Think(true);
        }
    };
}
