/*
 * Stops an actor completely for a time. DoImmune on the data decides whether a target resists,
 * while the buff sets the frozen state in OnStart and gives it back in OnRemove. The freezed flag
 * records that OnStart got that far, and the release of the state and of the body effect depends
 * on it.
 */
namespace GameLogic;

public class DeBuffFreezeData : SizedEffectBuffData
{
    /// <summary>Seconds for which a king that has thawed cannot be frozen again.</summary>
    public FP bossRest;

    public override bool DoImmune(Actor target, BuffExtraEnhance enhance)
    {
        // Comes first, so it overrides both the king's rest and immuneFreeze.
        if (enhance.ignoreFreezeCard)
        {
            return false;
        }

        // A king resists while frozen and until its rest is over: with bossRest 4 and a thaw at
        // 10, it resists before 14 and can be frozen from 14 on. A rest of zero switches this rule
        // off.
        if (bossRest > FP.Zero && target.IsKing && (target.InFreeze || LogicTimer.Now < target.ThawedAt + bossRest))
        {
            return true;
        }

        if (!target.immuneFreeze.IsTrue)
        {
            return false;
        }

        target.ShowFXOnBody(GameConfig.Instance.immuneFreezeFX, true, target.Data.headPositionOffset, null, true);
        return true;
    }
}

/// <summary>The owner can do nothing at all. A player breaks free at the first bodily hit.</summary>
public class DeBuffFreeze : SizedEffectBuff, IConfiguredBy<DeBuffFreezeData>
{
    private static readonly CrowdControlData control = new() { pauseAction = true, pauseFSM = true, changeToIdleOnEnd = true };

    private bool freezed;

    public override FP Duration => base.Duration + ExtraEnhance.freezeTime;

    public override void OnStart()
    {
        base.OnStart();
        freezed = true;
        Owner.frozen.SetValue(hashCodeID, true);
        Owner.SetCrowdControl(control);

        // No other control may end it early.
        Owner.cannotResetCrowdControl.SetValue(hashCodeID, true);
        Owner.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;
        if (Owner is Player player)
        {
            UnlockManager.Instance.OnReceiveSpecialDamage(player, DamageType.Freeze);
        }
    }

    public override void OnRemove()
    {
        Owner.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;
        if (freezed)
        {
            Owner.frozen.SetValue(hashCodeID, false);
            // Starts the rest that DoImmune measures.
            Owner.ThawedAt = LogicTimer.Now;
            // The lock goes before the reset, since it is there to keep the control from being
            // reset.
            Owner.cannotResetCrowdControl.SetValue(hashCodeID, false);
            Owner.ResetCrowdControl(true, false);
            if (Owner is Player player)
            {
                player.SetInvincible(true, true, player.Attr.invincibleDuration);
            }
        }

        base.OnRemove();
    }

    protected override void ShowBodyFX()
    {
        // An immune owner gets the body effect only if the freeze was told to ignore immunity.
        if (!Owner.immuneFreeze.IsTrue || ExtraEnhance.ignoreFreezeCard)
        {
            base.ShowBodyFX();
        }
    }

    protected override void RemoveBodyFX()
    {
        if (freezed)
        {
            base.RemoveBodyFX();
        }
    }

    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        if (info.entityAttack && Owner is Player)
        {
            RemoveSelf();
        }
    }
}
