namespace GameLogic;

public class OnAffixStartData : AffixConditionData
{
    /// <summary>The effects happen once and are never undone.</summary>
    public bool isTrigger;

    /// <summary>A later start does not fire again.</summary>
    public bool onlyTakeEffectOnce;
}

/// <summary>Always holds: fires as the affix starts and takes the effects back as it ends.</summary>
public class OnAffixStart : AffixCondition<OnAffixStartData>
{
    private const string isTakeEffectKey = "isTakeEffect";

    private bool isTakeEffect;

    public override void OnStart()
    {
        base.OnStart();
        if (!isTakeEffect || !Data.onlyTakeEffectOnce)
        {
            DoEffect(default);
            isTakeEffect = true;
        }
    }

    public override void OnRemove()
    {
        if (!Data.isTrigger)
        {
            UndoEffect(default);
            isTakeEffect = false;
        }

        base.OnRemove();
    }

    public override AffixConditionSaveData Save()
    {
        var record = base.Save();
        record.data[isTakeEffectKey] = isTakeEffect;
        return record;
    }

    public override void RestoreBeforeStart(AffixConditionSaveData record)
    {
        if (record.data != null && record.data.TryGetValue(isTakeEffectKey, out var value) && value is bool saved)
        {
            isTakeEffect = saved;
        }

        base.RestoreBeforeStart(record);
    }
}
