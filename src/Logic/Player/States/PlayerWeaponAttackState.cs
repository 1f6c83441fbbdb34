namespace GameLogic;

public class PlayerWeaponAttackStateData : PlayerStateData
{
    public bool isSpecialAttack;

    /// <summary>Factor on the speed of a player that walks while it attacks.</summary>
    public FP moveSpeedRatio = 0.3f;
}

/// <summary>The player attacks with its weapon: with the normal attack or, as another state of the same class, with the special one.</summary>
/// <remarks>How it walks meanwhile stands in PlayerWeaponAttackState.Walk.</remarks>
public partial class PlayerWeaponAttackState : PlayerState<PlayerWeaponAttackStateData>
{
    private enum PreButtonType
    {
        None = 0,
        Fire1Down = 1,
        Fire2Down = 2,
    }

    private const string endureReason = "special_attack";

    /// <summary>A press kept until the running action lets go.</summary>
    private PreButtonType preButton;

    /// <summary>Of the last entry, or of the last press that held fire made by itself.</summary>
    private FP lastEnterTime;

    /// <summary>The hero may hold another weapon by the time he leaves the state.</summary>
    private SpecialAttack pressed;

    private bool IsSpecial => ConfigData.isSpecialAttack;

    private Weapon Weapon => Owner.Weapon;

    private bool CanUseWeapon => Owner.CurrentCrowdControl.canUseWeapon;

    public override bool CanEnter(bool forceRestart) =>
        (IsSpecial || Weapon == null || LogicTimer.Now - lastEnterTime >= Weapon.CurrentWeaponData.normalAttackCd)
        && base.CanEnter(forceRestart) && CanUseWeapon && !Owner.disableUseWeapon.IsTrue;

    public override void OnEnter()
    {
        base.OnEnter();
        notMoveInputTime = FP.Zero;
        lastEnterTime = LogicTimer.Now;
        if (IsSpecial)
        {
            Owner.endure.SetValue(endureReason, true);
            Owner.ActionPlayer.ClearOtherTrackAction();
        }

        var context = Aim(true);
        Owner.FaceToDirection(context.ShouldFaceDirection);
        Press(context);
        preButton = PreButtonType.None;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        Owner.LastAttackTime = LogicTimer.Now;
        if ((!IsSpecial && TryRescue()) || TrySkill() || TryForceSpecialAttack())
        {
            return;
        }

        KeepPress();
        if (!HasAttack || Weapon is not { IsUsing: true } || !CanUseWeapon)
        {
            FSM.ChangeToIdle();
        }
        else if (TryWalkAway())
        {
            return;
        }
        else
        {
            PressAgain();
            ReplayPress();
        }

        Walk(deltaTime);
    }

    public override void OnExit()
    {
        Owner.ActionPlayer.StopRecoil = false;
        if (IsSpecial)
        {
            Owner.endure.SetValue(endureReason, false);
            pressed?.OnExitSpecialAttackState();
            pressed = null;
        }

        Owner.MoveDirection = LSVector2.zero;
        Owner.MoveRatio = FP.One;
        Owner.ActionPlayer.ClearOtherTrackAction();
        base.OnExit();
    }

    protected override void Think() { }

    /// <summary>A weapon that lacks the attack of this state has nothing to keep the hero in it.</summary>
    private bool HasAttack => IsSpecial ? Weapon?.SpecialAttack != null : Weapon?.NormalAttack != null;

    /// <summary>Aim assist: presses go for the locked target, without one for the nearest bomb in reach.</summary>
    public static void ChangeDirByLockAimTarget(Player p, ref ActorActivityContext context)
    {
        if (p.inputData.IsMouseAim)
        {
            context.ChangeContextDir(Player.MoveDegreeToDir(p.inputData.aimDegree));
        }
        else if (p.LockAimTarget != null)
        {
            context.aimPoint = p.LockAimTarget.GetAimPoint(p.BodyPosition);
        }
        else
        {
            var direction = p.GetAimDirection2(out var bomb);
            if (bomb != null)
            {
                context.aimPoint = bomb.BodyPosition;
            }
            else
            {
                context.ChangeContextDir(direction);
            }
        }
    }

    private ActorActivityContext Aim(bool byAimDir)
    {
        var context = Owner.GetActivityContext(byAimDir);
        ChangeDirByLockAimTarget(Owner, ref context);
        return context;
    }

    private void Press(ActorActivityContext context)
    {
        if (IsSpecial)
        {
            pressed = Weapon?.SpecialAttack;
            Weapon?.SpecialButtonDown(context);
        }
        else
        {
            Weapon?.NormalButtonDown(context);
        }
    }

    private bool TryForceSpecialAttack()
    {
        if (IsSpecial || !Owner.inputData.fire2Down || Weapon?.SpecialAttack is not { CanNormalForceChangeToThis: true })
        {
            return false;
        }

        FSM.ChangeStateTo(FSM.Data.specialAttack);
        return true;
    }

    private void KeepPress()
    {
        if (!HasAttack || !(IsSpecial ? Weapon.SpecialAttack.CanInputable : Weapon.NormalAttack.CanInputable))
        {
            return;
        }

        if (Owner.CanFire1)
        {
            preButton = PreButtonType.Fire1Down;
        }
        else if (Owner.inputData.fire2Down)
        {
            preButton = PreButtonType.Fire2Down;
        }
    }

    /// <summary>Held fire presses again by itself where the weapon has a cool-down of its own.</summary>
    private void PressAgain()
    {
        if (!IsSpecial && Owner.CanFire1 && Weapon.CurrentWeaponData.ForceRestartNormalAttack && !Owner.InReload() && CanEnter(false))
        {
            Weapon.NormalButtonDown(Aim(false));
            lastEnterTime = LogicTimer.Now;
        }
    }

    /// <summary>The kept press acts as soon as the running action can be left.</summary>
    private void ReplayPress()
    {
        if (preButton == PreButtonType.None || !Owner.ActionPlayer.CurrentActionChangeable)
        {
            return;
        }

        if (preButton == PreButtonType.Fire2Down == IsSpecial)
        {
            if (IsSpecial || !(Owner.InReload() || Weapon.CurrentWeaponData.ForceRestartNormalAttack))
            {
                Press(Aim(false));
            }

            preButton = PreButtonType.None;
        }
        else if (IsSpecial && Weapon.CanSpecialToNormalAttack && FSM.CanEnterState(FSM.Data.normalAttack, false))
        {
            FSM.ChangeStateTo(FSM.Data.normalAttack);
            preButton = PreButtonType.None;
        }
        else if (!IsSpecial && Weapon.CanNormalToSpecialAttack)
        {
            FSM.ChangeStateTo(FSM.Data.specialAttack);
            preButton = PreButtonType.None;
        }
    }
}
