namespace GameLogic;

// The weapon in hand, and what has to cool down.

public class EffectReduceWeaponCDData : AffixEffectWithCDData
{
    /// <summary>Seconds.</summary>
    public FP cdValue;
}

/// <summary>The special attack is ready sooner.</summary>
public class EffectReduceWeaponCD : AffixEffectWithCD<EffectReduceWeaponCDData>
{
    protected override void DoOnceEffect(AffixConditionContext context) => Change(-Data.cdValue);

    public override void UndoEffect(AffixConditionContext context) => Change(Data.cdValue);

    private void Change(FP seconds)
    {
        if (Owner.Weapon is { } weapon)
        {
            weapon.LeftCDTime += seconds;
        }
    }
}

public class EffectResetCDData : AffixEffectWithCDData
{
    public enum CDType
    {
        Weapon = 0,
        Bomb = 1,
        PlayerSkill = 2,
    }

    public CDType type;
}

/// <summary>Something is ready at once.</summary>
public class EffectResetCD : AffixEffectWithCD<EffectResetCDData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        switch (Data.type)
        {
            case EffectResetCDData.CDType.Weapon when Owner.Weapon is { } weapon:
                weapon.LeftCDTime = FP.Zero;
                break;
            case EffectResetCDData.CDType.Bomb:
                Owner.LeftBombCDTime = FP.Zero;
                break;
            case EffectResetCDData.CDType.PlayerSkill:
                Owner.ResetPlayerSkillCD();
                break;
        }
    }
}

public class EffectSwitchWeaponData : AffixEffectWithCDData
{
    /// <summary>Each turns into the next; any other into the first.</summary>
    [Ref(typeof(AssetDatabase))] public int[] weapons;

    /// <summary>Seconds.</summary>
    public FP existTime = 10;

    /// <summary>It is no weaker than it would be at the level of the hero's own weapon.</summary>
    public bool keepsLevel;
}

/// <summary>The weapon turns into another for a while.</summary>
public class EffectSwitchWeapon : AffixEffectWithCD<EffectSwitchWeaponData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (Owner.Weapon is not { } weapon)
        {
            return;
        }

        var next = Array.IndexOf(Data.weapons ?? [], weapon.CurrentWeaponData.AssetDataID) + 1;
        if (next < Data.weapons?.Length)
        {
            weapon.SwitchToWeapon(Data.weapons[next], Data.existTime, false, Data.keepsLevel);
        }
    }
}

public class EffectTempraryStrengthData : AffixEffectData
{
    public FP startExtraDmgRatio = 0.15f;
    public FP reduceRatioPerRoom = 0.03f;
}

/// <summary>Strength that every room wears down. A change is felt a moment later.</summary>
public class EffectTempraryStrength : TalentEffect<EffectTempraryStrengthData>
{
    private const float late = 0.1f;

    [Kept(BeforeStart = true)] private FP restRatio;

    protected override AttributeEnhance Bonus(FP amount) => new() { extrDamageRatio = amount };

    protected override void Listen()
    {
        // What is left of it comes back from a checkpoint.
        Wear(IsResumed ? restRatio : Data.startExtraDmgRatio);
        Owner.onEnterUnExplodeScene += ReduceRatio;
    }

    protected override void Forget()
    {
        Owner.onEnterUnExplodeScene -= ReduceRatio;
        Wear(FP.Zero);
    }

    private void ReduceRatio(Scene scene)
    {
        if (scene.SpawnerDataType is not (ESpawnerDataType.Starter or ESpawnerDataType.Invalid))
        {
            Wear(LSMath.Max(restRatio - Data.reduceRatioPerRoom, FP.Zero));
        }
    }

    private void Wear(FP rest)
    {
        restRatio = rest;
        LogicTimer.Get().Start(late, _ => Give(restRatio));
    }
}
