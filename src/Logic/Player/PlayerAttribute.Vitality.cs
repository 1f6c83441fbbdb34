/*
 * Keeps the hero's vitality and shield under ceilings that are applied on reading and on writing.
 * Changes meet in SetVitality and SetShield, which clamp the value and, with triggerEffect set,
 * tell the listeners of a change. The setters of the maxima store the new maximum first and then
 * call them without triggerEffect, so those listeners hear nothing of it.
 */
namespace GameLogic;

/// <summary>Vitality, which pays for items, and the shield.</summary>
public partial class PlayerAttribute
{
    public int Vitality => LSMath.Clamp(vitality, 0, ClampMaxVitality);

    /// <summary>
    /// A maximum of 100 with a ratio of 0.25 gives 125, before the limits apply.
    /// </summary>
    public int ClampMaxVitality => LSMath.Clamp(LSMath.Whole((FP)maxVitality * (FP.One + maxVitalityRatio)), limitMinMaxVitality, limitMaxMaxVitality);

    /// <summary>A higher maximum adds no vitality.</summary>
    public int MaxVitality
    {
        get => maxVitality;
        set
        {
            maxVitality = value;
            SetVitality(Vitality, false);
        }
    }

    /// <summary>A higher ratio adds the vitality that it makes room for.</summary>
    public FP MaxVitalityRatio
    {
        get => maxVitalityRatio;
        set
        {
            var gain = LSMath.Whole((FP)maxVitality * (value - maxVitalityRatio));
            maxVitalityRatio = value;
            if (gain > 0)
            {
                // Needs the new ratio in place, or the old ceiling would cut the gain off. A lower
                // ratio writes nothing here, as Vitality clamps on reading.
                SetVitality(Vitality + gain, false);
            }
        }
    }

    /// <summary>
    /// Reads 0 whatever shield holds, because ClampMaxShield is 0.
    /// </summary>
    public int Shield => LSMath.Clamp(shield, 0, ClampMaxShield);

    /// <summary>Heroes have no shield of their own; the values are kept and carried all the same.</summary>
    public int ClampMaxShield => 0;

    public int ShieldRestorePerTime => LSMath.Clamp(shieldRestorePerTime, 0, limitMaxShieldRestorePerTime);

    public FP ShieldIncreaseDelayTime
    {
        get => shieldIncreaseDelayTime;
        set => shieldIncreaseDelayTime = value;
    }

    public int MaxShield
    {
        get => maxShield;
        set
        {
            maxShield = value;
            // A lock of 1 or more replaces the value; 0 means no lock.
            var ceiling = LSMath.Clamp(lockMaxShield >= 1 ? lockMaxShield : value, limitMinMaxShield, limitMaxMaxShield);
            SetShield(Shield + LSMath.Max(ceiling - ClampMaxShield, 0), false);
        }
    }

    public int LockMaxShield
    {
        get => lockMaxShield;
        set
        {
            lockMaxShield = value;
            if (value >= 1 && value < Shield)
            {
                SetShield(ClampMaxShield, false);
            }
        }
    }

    public void SetMaxVitality(int value) => MaxVitality = value;

    /// <summary>
    /// Unlike the MaxVitalityRatio property, gives no vitality for a higher ratio.
    /// </summary>
    public void SetMaxVitalityRatio(FP value)
    {
        maxVitalityRatio = value;
        SetVitality(Vitality, false);
    }

    public void SetVitality(int value, bool triggerEffect)
    {
        var before = Vitality;
        vitality = LSMath.Clamp(value, 0, ClampMaxVitality);
        if (triggerEffect)
        {
            // At a ceiling of 100, a value of 130 turns 30 into hit points, even if vitality was
            // full already. Without triggerEffect the surplus is dropped.
            if (Owner is { ConvertSurplusVitalityToHP: true } && value > vitality)
            {
                Owner.ChangeHPAndGoToAlive(value - vitality, false, false, true);
            }

            if (vitality != before)
            {
                onVitalityChange?.Invoke(before, vitality);
            }
        }
    }

    public void AddVitality(int value, bool triggerEffect, bool showHint)
    {
        SetVitality(value + Vitality, triggerEffect);
        // A negative value is a payment, so it is counted with its sign turned.
        if (value < 0 && Owner != null)
        {
            Services.Statistics.Count(Owner, "stat_OneGameVitalitySpend", -value);
            UnlockManager.Instance.OnSpendVitality(Owner);
        }
    }

    public void SetShield(int value, bool triggerEffect)
    {
        var before = Shield;
        shield = LSMath.Clamp(value, 0, ClampMaxShield);
        if (shield != before && triggerEffect)
        {
            onShieldChange?.Invoke(before, shield);
        }

        if (before > 0 && shield == 0)
        {
            Owner?.OnShieldBroken();
        }
    }

    public void AddShield(int value, bool triggerEffect) => SetShield(value + Shield, triggerEffect);

    /// <summary>
    /// Leaves out the rise in Shield that the MaxShield setter asks for.
    /// </summary>
    public void SetMaxShield(int value)
    {
        maxShield = value;
        SetShield(Shield, false);
    }
}
