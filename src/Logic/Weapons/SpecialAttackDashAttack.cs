/*
 * Moves the hero along a straight, eased path, striking on each update of the dash, and then plays
 * a closing blow. The state drives it: a press goes from None to Dash, OnUpdate goes on to Attack
 * when the path's time is up, and the end of the blow's action returns to None through ResetState.
 * Direction and dash shape are fixed at the press. The hero's dash flag is raised there too, and
 * lowered by both ResetState and OnExitSpecialAttackState.
 */
using Lockstead.Physics2D;

namespace GameLogic;

public class SpecialAttackDashAttackData : SpecialAttackData
{
    /// <summary>Strikes whatever the dash passes.</summary>
    public AttackActionData dashAction;

    public FP duration = 0.3f;
    public FP distance = 3;
    public Ease easeType = Ease.Linear;

    /// <summary>The blow at its end.</summary>
    public AttackActionData attackAction;
}

/// <summary>A dash that strikes whatever it passes and ends in a blow.</summary>
public class SpecialAttackDashAttack : SpecialAttack<SpecialAttackDashAttackData>
{
    public enum StateType
    {
        None = 0,
        Dash = 1,
        Attack = 2,
    }

    private const string reason = "dash_attack";

    private StateType stateType;
    private DashPath path;
    private LSVector2 dashDir;
    /// <summary>
    /// Null when the dash action has no collider; the dash then moves without striking.
    /// </summary>
    private Shape dashAttackShape;

    public override bool CanMoveAttack => false;

    /// <summary>
    /// False during the dash and when no use is running; in the closing blow the action being
    /// played decides. The three properties below keep the same rule.
    /// </summary>
    public override bool CanFlipable => InAttack && Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => InAttack && Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => InAttack && Owner.ActionPlayer.CurrentActionChangeable;

    public override bool CanMove => InAttack && Owner.ActionPlayer.CurrentActionMoveable;

    public override bool Using => stateType != StateType.None;

    private bool InAttack => stateType == StateType.Attack;

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (stateType != StateType.Dash)
        {
            return;
        }

        path.Move(Owner);
        if (dashAttackShape != null)
        {
            Owner.MeleeAttack(dashAttackShape);
        }

        // A blow may have ended the dash: what was struck can strike back.
        if (stateType == StateType.Dash && path.Advance(deltaTime))
        {
            stateType = StateType.Attack;
            Owner.PlayAction(Data.attackAction.ToFinalData(), false, ActorRotateToAimDirectionType.RotateOnStart, dashDir, OnAttack, OnAttackEnd);
        }
    }

    public override void ResetState()
    {
        base.ResetState();
        stateType = StateType.None;
        Owner.inDashState.SetValue(reason, false);
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        // A press during the dash or the blow is ignored, so the path and shape of a running use
        // are not replaced.
        if (stateType != StateType.None)
        {
            return;
        }

        dashDir = context.ShouldFaceDirection;
        Owner.OnSpecialAttackWorkBegin(dashDir);
        stateType = StateType.Dash;
        path = new DashPath(dashDir, Data.distance, Data.duration, Data.easeType);
        var action = Data.dashAction.ToFinalData();
        action.fromType = DamageFromType.WeaponSpecial;
        dashAttackShape = action.collider?.ToHitShape(dashDir);
        Owner.PlayAction(action, false, ActorRotateToAimDirectionType.RotateOnStart, dashDir, null, null);
        Owner.inDashState.SetValue(reason, true);
    }

    public override void OnExitSpecialAttackState()
    {
        EndWork();
        Owner.inDashState.SetValue(reason, false);
    }

    private void OnAttack(FinalActionData action)
    {
        // The dash may already have struck those who stand here; without clearing the list they
        // could not be hit again by the blow.
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        if (action.collider?.ToHitShape(dashDir) is { } shape)
        {
            Owner.MeleeAttack(shape);
        }
    }

    private void OnAttackEnd(FinalActionData action) => ResetState();
}
