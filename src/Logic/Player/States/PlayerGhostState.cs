/*
 * Holds what the ghost states share: invincibility and ghost movement from entry, tries at both
 * attacks, drifting and striking. The Try methods return true only after they have changed the
 * state, so a caller can chain them. The melee state calls MoveWhileAttacking on update, passes
 * Strike to its action and ends with FloatOn.
 */
namespace GameLogic;

/// <summary>A fallen hero that floats on: nothing hurts it and little holds it up.</summary>
public abstract class PlayerGhostState : PlayerState
{
    private static readonly FP stopDelay = 0.05f;

    private FP notMoveInputTime;

    public override ActorLiveState LiveStateType => ActorLiveState.Deading;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue("ghost", true);
        Owner.Foot.CurrentMoveType = Movement.MoveType.PlayerGhost;
        notMoveInputTime = FP.Zero;
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("ghost", false);
        base.OnExit();
    }

    protected bool TryGhostAttack()
    {
        if (Owner.inputData.fire2Down && FSM.CanEnterState(FSM.Data.ghostAttack, true))
        {
            FSM.ChangeStateTo(FSM.Data.ghostAttack);
            return true;
        }

        return false;
    }

    protected bool TryGhostMeleeAttack()
    {
        if (Owner.CanFire1 && FSM.CanEnterState(FSM.Data.ghostMeleeAttack, true))
        {
            FSM.ChangeStateTo(FSM.Data.ghostMeleeAttack);
            return true;
        }

        return false;
    }

    /// <summary>Lets the ghost drift on under the stick while it attacks.</summary>
    protected void MoveWhileAttacking(FP deltaTime)
    {
        // A negative degree means no stick input; zero is a real direction.
        if (Owner.inputData.moveDegree >= FP.Zero)
        {
            Owner.MoveDirection = Player.MoveDegreeToDir(Owner.inputData.moveDegree);
            Owner.MoveScale = Owner.inputData.moveScale;
            notMoveInputTime = FP.Zero;
            return;
        }

        notMoveInputTime += deltaTime;
        // A short gap in the input keeps the drift: with frames of 0.02 s, 0.02 and 0.04 pass and
        // 0.06 stops it.
        if (notMoveInputTime > stopDelay)
        {
            Owner.MoveDirection = LSVector2.zero;
        }
    }

    protected void FloatOn()
    {
        if (Owner.inputData.moveDegree >= FP.Zero)
        {
            FSM.ChangeStateTo(FSM.Data.ghostMove);
        }
        else
        {
            FSM.ChangeToIdle();
        }
    }

    protected void Strike(FinalActionData action)
    {
        // A callback that comes after the state was left must not hit, and an action without a
        // collider has no shape to hit with.
        if (FSM.CurrentState == this && action.collider?.ToHitShape(Owner.FaceDir.ToVector()) is { } shape)
        {
            Owner.MeleeAttack(shape);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class PlayerGhostState<TData> : PlayerGhostState, IConfiguredBy<TData> where TData : PlayerStateData
{
    /// <summary>
    /// Hides the untyped property; the cast throws if the state was given another kind of record.
    /// </summary>
    public new TData ConfigData => (TData)base.ConfigData;
}
