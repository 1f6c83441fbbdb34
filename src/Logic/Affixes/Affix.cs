namespace GameLogic;

/// <summary>One trigger and what follows from it.</summary>
public class AffixData
{
    public AffixConditionData condition;
    public AffixEffectData[] effects = [];
    [Ref(typeof(AffixEffectDatabase))] public int[] affixEffects = [];

    /// <summary>Null when it would never do anything.</summary>
    public Affix CreateEntity(Player owner)
    {
        if (condition == null)
        {
            return null;
        }

        var affix = new Affix();
        affix.ReadConfig(this, owner);
        return affix.IsEmpty ? null : affix;
    }
}

/// <summary>A conditional power of a player: when its condition is met, all its effects run in order.</summary>
public class Affix : ISaveable<AffixSaveData>
{
    public const int NotRandom = -1;

    private readonly List<AffixEffect> effects = [];
    private AffixCondition condition;

    /// <summary>How often the effects ran and were not taken back: nothing is taken back that was never given.</summary>
    private int appliedNum;

    public AffixData Data { get; private set; }

    public Player Owner { get; private set; }

    public IReadOnlyList<AffixEffect> Effects => effects;

    public bool IsEmpty => condition == null || effects.Count == 0;

    /// <summary>Place among the random affixes of a weapon.</summary>
    public int RandomWeaponAffixIndex { get; set; } = NotRandom;

    public bool IsFromRandWeaponAffix => RandomWeaponAffixIndex >= 0;

    public virtual void ReadConfig(AffixData data, Player owner)
    {
        Data = data;
        Owner = owner;
        condition = data.condition?.CreateEntity(this);
        if (condition == null)
        {
            return;
        }

        foreach (var effect in data.effects ?? [])
        {
            Add(effect);
        }

        foreach (var id in data.affixEffects ?? [])
        {
            if (id != 0)
            {
                Add(AffixEffectDatabase.Instance.Get(id));
            }
        }

        void Add(AffixEffectData effectData)
        {
            if (effectData?.CreateEntity(owner) is { } effect)
            {
                effects.Add(effect);
            }
        }
    }

    public void OnStart() => condition.OnStart();

    public void OnRemove() => condition.OnRemove();

    public void DoAffixEffect(AffixConditionContext context)
    {
        appliedNum++;
        foreach (var effect in effects)
        {
            effect.DoDelayEffect(context);
        }
    }

    public void UndoAffixEffect(AffixConditionContext context)
    {
        if (appliedNum == 0)
        {
            return;
        }

        appliedNum--;
        foreach (var effect in effects)
        {
            effect.UndoDelayEffect(context);
        }
    }

    public AffixSaveData Save() => new()
    {
        conditionData = condition?.Save() ?? default,
        effectData = effects.ConvertAll(static effect => effect.Save()),
        appliedNum = appliedNum,
    };

    /// <summary>A rebuilt affix takes its state before it starts.</summary>
    public void RestoreBeforeStart(AffixSaveData record) =>
        Restore(record, static (condition, data) => condition.RestoreBeforeStart(data), static (effect, data) => effect.RestoreBeforeStart(data));

    /// <summary>A running affix goes back to a checkpoint.</summary>
    public void RestoreAfterStart(AffixSaveData record)
    {
        // What the start gave is in the record already, unless that was written while everything was switched off.
        appliedNum = Math.Max(appliedNum, record.appliedNum);
        Restore(record, static (condition, data) => condition.RestoreAfterStart(data), static (effect, data) => effect.RestoreAfterStart(data));
    }

    /// <summary>What is of another class than the saved one keeps its fresh state, and so does all behind it.</summary>
    private void Restore(AffixSaveData record, Action<AffixCondition, AffixConditionSaveData> restoreCondition, Action<AffixEffect, AffixEffectSaveData> restoreEffect)
    {
        if (condition != null && condition.GetType().Name == record.conditionData.name)
        {
            restoreCondition(condition, record.conditionData);
        }

        for (var i = 0; i < effects.Count && i < (record.effectData?.Count ?? 0) && effects[i].GetType().Name == record.effectData[i].name; i++)
        {
            restoreEffect(effects[i], record.effectData[i]);
        }
    }
}
