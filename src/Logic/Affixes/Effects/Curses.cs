namespace GameLogic;

/// <summary>A curse has a price for good once it was lifted.</summary>
public abstract class EffectCurseBaseData : AffixEffectData
{
    /// <summary>Hit points that are left to whoever takes it up again.</summary>
    public int deadLockMaxHp = 20;
}

/// <summary>Weakens the player for what it gives. Once it is lifted only the weakness can come back, and its chip is spent.</summary>
public abstract class EffectCurseBase : AffixEffect<EffectCurseBaseData>
{
    private const string secondStepKey = "secondStep";

    private bool secondStep;

    /// <summary>It was lifted before.</summary>
    public bool SecondStep
    {
        get => secondStep;
        set
        {
            secondStep = value;
            if (OwnerUpgradeCard != null)
            {
                OwnerUpgradeCard.IsEnable = !value;
            }
        }
    }

    public override void DoEffect(AffixConditionContext context)
    {
        if (secondStep)
        {
            Owner.Attr.LockMaxHp = Data.deadLockMaxHp;
        }
        else
        {
            DoEffectInternal(context);
        }
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        if (secondStep)
        {
            Owner.Attr.LockMaxHp = 0;
        }
        else
        {
            UndoEffectInternal(context);
        }

        SecondStep = true;
    }

    public override AffixEffectSaveData Save()
    {
        var record = base.Save();
        record.data[secondStepKey] = secondStep;
        return record;
    }

    public override void RestoreBeforeStart(AffixEffectSaveData record)
    {
        var saved = secondStep;
        record.data.Read(secondStepKey, ref saved);
        SecondStep = saved;
        base.RestoreBeforeStart(record);
    }

    protected abstract void DoEffectInternal(AffixConditionContext context);

    protected abstract void UndoEffectInternal(AffixConditionContext context);
}

/// <summary>The same with a record of its own.</summary>
public abstract class EffectCurseBase<TData> : EffectCurseBase, IConfiguredBy<TData> where TData : EffectCurseBaseData
{
    public new TData Data => (TData)base.Data;
}

public class EffectCurse1Data : EffectCurseBaseData
{
    public AttributeEnhance enhance;
}

/// <summary>No weapon, but stronger in other ways.</summary>
public class EffectCurse1 : EffectCurseBase<EffectCurse1Data>
{
    private const string reason = "curse1";

    protected override void DoEffectInternal(AffixConditionContext context)
    {
        Owner.disableUseWeapon.SetValue(reason, true);
        Owner.Attr.AddEnhance(Data.enhance, 1);
    }

    protected override void UndoEffectInternal(AffixConditionContext context)
    {
        Owner.Attr.RemoveEnhance(Data.enhance, 1);
        Owner.disableUseWeapon.SetValue(reason, false);
    }
}

public class EffectCurse2Data : EffectCurseBaseData
{
    /// <summary>None is ever used up.</summary>
    public bool freeBombs;
}

/// <summary>No weapon, but a heap of bombs.</summary>
public class EffectCurse2 : EffectCurseBase<EffectCurse2Data>
{
    private const string reason = "curse2";
    private const int bombs = 99;

    [Kept(BeforeStart = true)] private bool filledBomb;

    private FP FreeChance => Data.freeBombs ? FP.One : FP.Zero;

    protected override void DoEffectInternal(AffixConditionContext context)
    {
        Owner.disableUseWeapon.SetValue(reason, true);
        Owner.Attr.MaxBomb += bombs;
        Owner.Attr.BombFreeChance += FreeChance;
        if (!filledBomb)
        {
            Owner.Attr.Bomb = bombs;
            filledBomb = true;
        }
    }

    protected override void UndoEffectInternal(AffixConditionContext context)
    {
        Owner.Attr.MaxBomb -= bombs;
        Owner.Attr.BombFreeChance -= FreeChance;
        Owner.disableUseWeapon.SetValue(reason, false);
    }
}

public class EffectCurse3Data : EffectCurseBaseData
{
    public int lockMaxHp = 100;

    /// <summary>Hit points that every loss comes to.</summary>
    public int lockDamage = 1;

    /// <summary>A smaller loss stays as it is.</summary>
    public bool lessHurtsLess;
}

/// <summary>No healing and no shield, but every blow takes only a little.</summary>
public class EffectCurse3 : EffectCurseBase<EffectCurse3Data>
{
    private const string reason = "curse3";
    private const int allShield = 9999;

    protected override void DoEffectInternal(AffixConditionContext context)
    {
        Owner.Attr.SetMaxShield(Owner.Attr.MaxShield - allShield);
        Owner.Attr.LockMaxHp = Data.lockMaxHp;
        Owner.Attr.SetHp(Owner.Attr.ClampMaxHp, false);
        Owner.disableHpRecover.SetValue(reason, true);
        Owner.getFinalHPChangeValueBeforeCalculate += ResetDamageValue;
    }

    protected override void UndoEffectInternal(AffixConditionContext context)
    {
        Owner.getFinalHPChangeValueBeforeCalculate -= ResetDamageValue;
        Owner.disableHpRecover.SetValue(reason, false);
        Owner.Attr.LockMaxHp = 0;
        Owner.Attr.SetMaxShield(Owner.Attr.MaxShield + allShield);
    }

    private int ResetDamageValue(int origin) => origin < 0 && (origin < -Data.lockDamage || !Data.lessHurtsLess) ? -Data.lockDamage : origin;
}

public class EffectCurse4Data : EffectCurseBaseData
{
    // What is left of the most
    public FP maxHpRatio = FP.Half;
    public FP maxShieldRatio = FP.Half;
}

/// <summary>Half a life, but every hit is critical.</summary>
public class EffectCurse4 : EffectCurseBase<EffectCurse4Data>
{
    /// <summary>Once, when the curse is taken.</summary>
    [Kept(BeforeStart = true)] private bool calculated;

    [Kept(BeforeStart = true)] private int lockedHp;
    [Kept(BeforeStart = true)] private int lockedShield;

    protected override void DoEffectInternal(AffixConditionContext context)
    {
        Owner.onAfterCalculateDamage += OnAfterCalculateDmg;
        if (!calculated)
        {
            calculated = true;
            lockedHp = LSMath.Whole(Owner.Attr.ClampMaxHp * Data.maxHpRatio);
            lockedShield = LSMath.Whole(Owner.Attr.ClampMaxShield * Data.maxShieldRatio);
        }

        Owner.Attr.LockMaxHp = lockedHp;
        Owner.Attr.LockMaxShield = lockedShield;
    }

    protected override void UndoEffectInternal(AffixConditionContext context)
    {
        Owner.Attr.LockMaxHp = 0;
        Owner.Attr.LockMaxShield = 0;
        Owner.onAfterCalculateDamage -= OnAfterCalculateDmg;
    }

    private void OnAfterCalculateDmg()
    {
        Owner.CalculatedDamage.IsCritical = true;
        Owner.CalculatedDamage.CriticalDamageRatio = Owner.Attr.ClampCriticalDamageRatio;

        // What the stroke throws later is a hit of the weapon too.
        Owner.EnhanceStroke(0, true, null, 0);
    }
}

public class EffectCurse5Data : EffectCurseBaseData
{
    public int recoverVitalityPerSec = 1;
}

/// <summary>One hit point and no healing, but vitality every second.</summary>
public class EffectCurse5 : EffectCurseBase<EffectCurse5Data>
{
    private const string reason = "curse5";
    private const int allHp = 9999;

    private TimerTask task;

    protected override void DoEffectInternal(AffixConditionContext context)
    {
        task?.Stop();
        task = LogicTimer.Get().Start(0, 1, static _ => true, _ => Owner.Attr.AddVitality(Data.recoverVitalityPerSec, false, true));
        Owner.Attr.SetMaxHp(Owner.Attr.MaxHp - allHp);
        Owner.disableHpRecover.SetValue(reason, true);
    }

    protected override void UndoEffectInternal(AffixConditionContext context)
    {
        Owner.disableHpRecover.SetValue(reason, false);
        Owner.Attr.SetMaxHp(Owner.Attr.MaxHp + allHp);
        task?.Stop();
        task = null;
    }
}
