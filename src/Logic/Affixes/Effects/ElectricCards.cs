namespace GameLogic;

// What chips do to the player's lightning. Of two of a kind the first that goes takes the other along.

public class EffectElectricCard1Data : AffixEffectData
{
    /// <summary>Seconds.</summary>
    public FP interval = FP.Half;
}

/// <summary>A strike goes on to one more.</summary>
public class EffectElectricCard1 : SwitchedEffect<EffectElectricCard1Data>
{
    protected override void Apply(AffixConditionContext context, bool on)
    {
        Owner.BoltBuffExtraAttack = on;
        Owner.BoltBuffExtraAttackInterval = on ? Data.interval : FP.Zero;
    }
}

public class EffectElectricCard2Data : AffixEffectData
{
    [Ref(typeof(BuffDatabase))] public int buffID;
    public FP probability = FP.One;
}

/// <summary>Struck monsters may get a buff.</summary>
public class EffectElectricCard2 : ListeningEffect<EffectElectricCard2Data>
{
    protected override void Listen() => Owner.onBoltBuffAttackOther += OnBoltAttackOther;

    protected override void Forget() => Owner.onBoltBuffAttackOther -= OnBoltAttackOther;

    private void OnBoltAttackOther(Actor struck, TransmitDamageData damage)
    {
        if (struck is Monster && LSRandom.TestRandom(Data.probability))
        {
            struck.AttachBuff(Data.buffID, default, damage);
        }
    }
}

public class EffectElectricCard3Data : AffixEffectData
{
    public FP probability = FP.One;

    /// <summary>They stay where they are.</summary>
    [Ref(typeof(BuffDatabase))] public int[] ignoreBuffs;
}

/// <summary>Lightning carries buffs from one to the next.</summary>
public class EffectElectricCard3 : SwitchedEffect<EffectElectricCard3Data>
{
    protected override void Apply(AffixConditionContext context, bool on)
    {
        Owner.BoltBuffSpreadBuff = on;
        Owner.BoltBuffSpreadBuffIgnores = on ? Data.ignoreBuffs ?? [] : [];
        Owner.BoltBuffSpreadBuffProbability += on ? Data.probability : -Data.probability;
    }
}

public class EffectElectricCard4Data : AffixEffectData
{
    public int hp = 10;
    public FP extraDamageRatio = FP.One;
}

/// <summary>A discharge costs life and strikes harder for it.</summary>
public class EffectElectricCard4 : SwitchedEffect<EffectElectricCard4Data>
{
    protected override void Apply(AffixConditionContext context, bool on)
    {
        Owner.BoltUnleashCostHP = on;
        Owner.BoltUnleashCostHPNum = on ? Data.hp : 0;
        Owner.BoltUnleashCostHPExtraDamageRatio = on ? Data.extraDamageRatio : FP.Zero;
    }
}

public class EffectElectricCard5Data : AffixEffectData
{
    public int costCoinPerEnemy = 10;
}

/// <summary>A discharge costs coins instead.</summary>
public class EffectElectricCard5 : SwitchedEffect<EffectElectricCard5Data>
{
    protected override void Apply(AffixConditionContext context, bool on)
    {
        Owner.BoltUnleashCostCoin = on;
        Owner.BoltUnleashCostCoinPerEnemy = on ? Data.costCoinPerEnemy : 0;
    }
}
