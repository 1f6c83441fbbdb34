namespace GameLogic;

public abstract class AffixEffectData : IDatabaseItem
{
    public string name;

    /// <summary>Seconds between the trigger and the effect.</summary>
    public FP delay;

    public virtual int DataId { get; set; }

    public AffixEffect CreateEntity(Player owner)
    {
        var effect = DataFactory.Create<AffixEffect>(this);
        effect?.ReadConfig(this, owner);
        return effect;
    }
}

/// <summary>What an affix does for its player.</summary>
public abstract partial class AffixEffect : ISaveable<AffixEffectSaveData>
{
    public Player Owner { get; private set; }

    /// <summary>The chip whose affix made it, if one did.</summary>
    public UpgradeCard OwnerUpgradeCard { get; set; }

    public AffixEffectData Data { get; private set; }

    public virtual void ReadConfig(AffixEffectData data, Player owner)
    {
        Data = data;
        Owner = owner;
    }

    public virtual void OnEnterScene(Scene oldScene, Scene newScene) { }

    public virtual AffixEffectSaveData Save() => new() { name = GetType().Name, data = Kept.Save(this) };

    public virtual void RestoreBeforeStart(AffixEffectSaveData record) => Kept.Restore(this, record.data, true);

    public virtual void RestoreAfterStart(AffixEffectSaveData record) => Kept.Restore(this, record.data, false);

    public virtual void DoEffect(AffixConditionContext context) { }

    public virtual void UndoEffect(AffixConditionContext context) { }

    /// <summary>Runs it now or after its delay, with what was known at the trigger; nothing calls it off.</summary>
    public void DoDelayEffect(AffixConditionContext context)
    {
        if (Data.delay > FP.Zero)
        {
            LogicTimer.Get().Start(Data.delay.AsFloat(), _ => DoEffect(context));
        }
        else
        {
            DoEffect(context);
        }
    }

    public void UndoDelayEffect(AffixConditionContext context)
    {
        if (Data.delay > FP.Zero)
        {
            LogicTimer.Get().Start(Data.delay.AsFloat(), _ => UndoEffect(context));
        }
        else
        {
            UndoEffect(context);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class AffixEffect<TData> : AffixEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}
