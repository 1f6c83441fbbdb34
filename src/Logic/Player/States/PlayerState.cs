namespace GameLogic;

/// <summary>Base of every player state config.</summary>
public abstract class PlayerStateData : ActorStateData
{
    /// <summary>Devices can be used in this state.</summary>
    public bool canInteract = true;
}

public abstract class PlayerState : ActorState
{
    public new PlayerStateData ConfigData => (PlayerStateData)base.ConfigData;

    public new Player Owner => base.Owner as Player;

    public new PlayerStateMachine FSM => base.FSM as PlayerStateMachine;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.Foot.CurrentMoveType = Movement.MoveType.Player;
        Owner.Weapon?.ResetWeaponState();
    }

    /// <summary>Decides what comes next.</summary>
    protected virtual void Think()
    {
        if (!TryFollowUp())
        {
            FSM.ChangeToIdle();
        }
    }

    /// <summary>Plays an action; its end is not heard once the state has been left, nor by somebody whom a portal takes away in that moment.</summary>
    protected void Play(string action, bool loop, Action onEnd = null) => Play(action.ToFinalAction(), loop, null, onEnd);

    protected void Play(FinalActionData action, bool loop, Action<FinalActionData> onShoot, Action onEnd) =>
        Owner.PlayAction(action, loop, onShoot, onEnd == null ? null : _ =>
        {
            if (FSM.CurrentState == this && FSM.AimState is not PlayerTeleportState)
            {
                onEnd();
            }
        });

    /// <summary>It lasts until the button is let go: who only taps it would be held for good.</summary>
    protected bool TryRescue() => Owner.inputData is { rescueDown: true, rescueUp: false } && Owner.DoRescue();

    protected bool TrySkill()
    {
        var skill = FSM.Data.SkillOf(Owner.Data.heroIndex);
        if (!Owner.inputData.skillDown || !FSM.CanEnterState(skill, true))
        {
            return false;
        }

        FSM.ChangeStateTo(skill, false, static state => ((PlayerSkillState)state).AimDirection = ((Player)state.Owner).WantRollDir);
        if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial)
        {
            TutorialManager.OnRoll();
        }

        return true;
    }

    protected bool TryAttack()
    {
        if (TrySpecialAttack())
        {
            return true;
        }

        if (!Owner.CanFire1 || !FSM.CanEnterState(FSM.Data.normalAttack, false))
        {
            return false;
        }

        FSM.ChangeStateTo(FSM.Data.normalAttack);
        return true;
    }

    /// <summary>At rest the weapon has its say too: a running attack or reload refuses.</summary>
    protected bool TryAttackFromRest() => Owner.Weapon is { CanIdleToNormalAttack: true } ? TryAttack() : TrySpecialAttack();

    /// <summary>Goes before the normal attack, which comes again by itself: a press is forgotten with its frame.</summary>
    private bool TrySpecialAttack()
    {
        if (!Owner.inputData.fire2Down || Owner.Weapon is not { CanIdleToSpecialAttack: true } || !FSM.CanEnterState(FSM.Data.specialAttack, false))
        {
            return false;
        }

        FSM.ChangeStateTo(FSM.Data.specialAttack);
        return true;
    }

    protected bool TryMove()
    {
        if (Owner.inputData.moveDegree < FP.Zero)
        {
            return false;
        }

        StartMove();
        return true;
    }

    protected void StartMove()
    {
        FSM.ChangeStateTo(FSM.Data.move, false, static state => ((PlayerMoveState)state).StartMoveDegree = ((Player)state.Owner).inputData.moveDegree);
    }

    /// <summary>The way out of a skill or a reaction.</summary>
    protected bool TryFollowUp() => TryAttack() || TryMove();
}

/// <summary>The same with a record of its own.</summary>
public abstract class PlayerState<TData> : PlayerState, IConfiguredBy<TData> where TData : PlayerStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}

/// <summary>Moves a hero along a line by an easing curve; walls stop it, and what they took is lost.</summary>
public struct EasedPush
{
    private FP time;
    private FP reached;

    public bool Running { get; private set; }

    public void Start() => this = new EasedPush { Running = true };

    public void Stop() => Running = false;

    /// <summary>One frame; true when the time is over.</summary>
    public bool Step(Player owner, LSVector2 direction, FP distance, FP duration, Ease ease, FP deltaTime)
    {
        if (duration > FP.Zero)
        {
            var now = EasingFunction.GetEasingFunction(ease)(FP.Zero, distance, LSMath.Clamp01(time / duration));
            owner.Foot.Move(direction * (now - reached), true);
            reached = now;
        }

        time += deltaTime;
        return time >= duration;
    }
}
