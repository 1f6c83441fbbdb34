/*
 * Lets a configured record change a DamageData with a set chance. CreateEntity has DataFactory
 * make the modifier and ReadConfig prepare it; that must come before DoWork, which asks the map
 * built there and, on a yes, runs the subclass's DoWorkInternal.
 */
namespace GameLogic;

public abstract class AttackModifierData
{
    public FP probability = FP.One;

    public AttackModifier CreateEntity(Actor owner)
    {
        var modifier = DataFactory.Create<AttackModifier>(this);
        modifier?.ReadConfig(this, owner);
        return modifier;
    }
}

/// <summary>Changes an actor's damage before an attack action sends it.</summary>
public abstract class AttackModifier
{
    protected ProbabilityMap map;

    public Actor Owner { get; protected set; }

    public AttackModifierData Data { get; protected set; }

    public virtual void ReadConfig(AttackModifierData data, Actor owner)
    {
        Data = data;
        Owner = owner;
        SyncBinFile.WriteBin(TraceTags.AttackModifierProbability, data.probability.RawValue);
        map = new ProbabilityMap();
        map.GenerateProbabilityMap(data.probability);
    }

    /// <summary>
    /// Changes the record in place, so the caller must hand over one that it may alter.
    /// </summary>
    public virtual void DoWork(DamageData dmgData)
    {
        if (map.shouldTakeEffect())
        {
            DoWorkInternal(dmgData);
        }
    }

    protected abstract void DoWorkInternal(DamageData dmgData);
}
