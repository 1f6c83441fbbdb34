/*
 * Links a game event to the affix it sets off. CreateEntity builds the condition and gives it its
 * data and owner; subclasses listen from OnStart until OnRemove and call DoEffect, which runs the
 * effects of the owning affix. An override of DoEffect can hold events back, as
 * AffixProbabilityCondition does.
 */
namespace GameLogic;

public abstract class AffixConditionData
{
    public AffixCondition CreateEntity(Affix owner)
    {
        var condition = DataFactory.Create<AffixCondition>(this);
        // A null result is passed on, and the affix then counts as empty.
        condition?.ReadConfig(this, owner);
        return condition;
    }
}

/// <summary>Watches for the event that sets an affix off.</summary>
public abstract class AffixCondition : ISaveable<AffixConditionSaveData>
{
    public Affix Owner { get; private set; }

    /// <summary>Who carries the affix.</summary>
    protected Player Player => Owner.Owner;

    public AffixConditionData Data { get; private set; }

    public void ReadConfig(AffixConditionData data, Affix owner)
    {
        Data = data;
        Owner = owner;
    }

    public virtual void OnStart() { }

    public virtual void OnRemove() { }

    public virtual void DoEffect(AffixConditionContext context) => Owner.DoAffixEffect(context);

    public virtual void UndoEffect(AffixConditionContext context) => Owner.UndoAffixEffect(context);

    public virtual void RestoreBeforeStart(AffixConditionSaveData record) => Kept.Restore(this, record.data, true);

    public virtual void RestoreAfterStart(AffixConditionSaveData record) => Kept.Restore(this, record.data, false);

    /// <summary>
    /// Affix compares this name with the class when restoring, so state saved under another class
    /// name is not applied.
    /// </summary>
    public virtual AffixConditionSaveData Save() => new() { name = GetType().Name, data = Kept.Save(this) };
}

/// <summary>The same with a record of its own.</summary>
public abstract class AffixCondition<TData> : AffixCondition, IConfiguredBy<TData> where TData : AffixConditionData
{
    public new TData Data => (TData)base.Data;
}
