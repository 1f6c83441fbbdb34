/*
 * Hurts the owner at every tick by a value and a share of hit points that both grow with the
 * stacks. OnStart starts the ticks and sets the poisoned flag under this buff's hash, and OnRemove
 * clears it under the same key. Each tick works out both amounts, raises them if the source is an
 * actor, hands them to HurtOwner and then has CountDeath look at the result.
 */
namespace GameLogic;

public class DeBuffPoisonData : SimpleBuffData
{
    /// <summary>Damage of each stack.</summary>
    public int dmgValue;

    /// <summary>Share of the owner's hit points that each stack takes as well.</summary>
    public FP hpRatio = 0.01f;

    public FP interval = 0.5f;
    public bool isTrueDamage;

    public override bool DoImmune(Actor target, BuffExtraEnhance enhance)
    {
        // Asking has a visible side effect: an immune target shows the immunity effect at its
        // head.
        if (!target.immunePoison.IsTrue)
        {
            return false;
        }

        target.ShowFXOnBody(GameConfig.Instance.immunePoisonFX, true, target.Data.headPositionOffset, null, true);
        return true;
    }
}

/// <summary>Hurts more with every stack and with what its causer adds.</summary>
public class DeBuffPoison : TickingDebuff<DeBuffPoisonData>
{
    public override FP Duration => base.Duration + ExtraEnhance.poisonTime;

    public override void OnStart()
    {
        base.OnStart();
        StartTicks(ConfigData.interval, ConfigData.interval);
        Owner.poisoned.SetValue(hashCodeID, true);
        if (Owner is Player player)
        {
            UnlockManager.Instance.OnReceiveSpecialDamage(player, DamageType.Poison);
        }
    }

    public override void OnRemove()
    {
        Owner.poisoned.SetValue(hashCodeID, false);
        base.OnRemove();
    }

    protected override void OnTime()
    {
        // The causer's addition counts once, not per stack: poisonDamage 5 and dmgValue 10 at 3
        // stacks give 35.
        var value = ExtraEnhance.poisonDamage + ConfigData.dmgValue * StackNum;
        var ratio = ConfigData.hpRatio * StackNum + ExtraEnhance.poisonHPRatio;
        if (SetDamageData.sourceOwner is Actor causer)
        {
            // Bonuses are summed before they multiply: 0.25, 0.25 and 0.5 make a factor of 2, so
            // 35 becomes 70. Without an actor as source, extraPoisonDamageRatio has no effect
            // either.
            var factor = FP.One + causer.OnDeBuffPoisonOtherEnhance(Owner) + causer.OnDeBuffPoisonOtherEnhance2(Owner) + ExtraEnhance.extraPoisonDamageRatio;
            value = LSMath.Whole(value * factor);
            ratio *= factor;
        }

        HurtOwner(value, ratio, DamageElementType.Poison, ConfigData.isTrueDamage);
        // Must follow HurtOwner, because it judges by the hit points that are left.
        CountDeath();
    }

    private void CountDeath()
    {
        if (Owner.Attr.Hp >= 1)
        {
            return;
        }

        // The death of a player who is not the local one is reported in neither branch.
        if (Owner is Player player && player == GameManager.Instance.GetLocalPlayer())
        {
            UnlockManager.Instance.DeadByPoison(player);
        }
        else if (Owner is Monster)
        {
            var causer = SetDamageData.sourceOwner as Player;
            Services.Statistics.Count(causer, "stat_killMonsterByPoison", 1);
            UnlockManager.Instance.OnMonsterPoisonDead(causer);
        }
    }
}
