namespace GameLogic;

public abstract class DropWhenHitDebuffData : SimpleBuffData
{
    /// <summary>Bit set of <see cref="DamageFromType"/>: the hits that count.</summary>
    public int attackTypeMask = -1;

    /// <summary>Share of them that drops something.</summary>
    public FP probability = FP.One;

    /// <summary>Seconds after something fell in which no hit counts.</summary>
    public FP rest;
}

/// <summary>Players who hit the owner make something fall out of it, for a fixed share of the hits.</summary>
public abstract class DropWhenHitDebuff : SimpleBuff<DropWhenHitDebuffData>
{
    private readonly ProbabilityMap bag = new();
    private FP restsUntil;

    public override void OnStart()
    {
        base.OnStart();
        bag.GenerateProbabilityMap(ConfigData.probability);
        Owner.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;
    }

    public override void OnRemove()
    {
        Owner.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;
        base.OnRemove();
    }

    public override BuffSaveData Save()
    {
        var record = base.Save();
        bag.Save(record.data);
        return record;
    }

    public override void RestoreAfterStart(BuffSaveData record)
    {
        bag.Restore(record.data);
        base.RestoreAfterStart(record);
    }

    protected abstract void Drop(Player attacker, AttackInfo info);

    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        if (LogicTimer.Now < restsUntil)
        {
            return;
        }

        bag.ShuffleIfSpent();
        if (info.entityAttack && MethodExtension.LayerInMask((int)info.damage.FromType, ConfigData.attackTypeMask)
            && bag.shouldTakeEffect() && info.damage.Source is Player attacker)
        {
            restsUntil = LogicTimer.Now + ConfigData.rest;
            Drop(attacker, info);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class DropWhenHitDebuff<TData> : DropWhenHitDebuff, IConfiguredBy<TData> where TData : DropWhenHitDebuffData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
