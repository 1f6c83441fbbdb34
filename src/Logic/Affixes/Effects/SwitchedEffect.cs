namespace GameLogic;

/// <summary>Changes what no checkpoint keeps: the run that goes on from one gets it anew.</summary>
public abstract class SwitchedEffect : AffixEffect
{
    private const string appliedNumKey = "appliedNum";

    private int appliedNum;

    public override void DoEffect(AffixConditionContext context)
    {
        appliedNum++;
        Apply(context, true);
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        appliedNum--;
        Apply(context, false);
    }

    public override AffixEffectSaveData Save()
    {
        var record = base.Save();
        record.data[appliedNumKey] = appliedNum;
        return record;
    }

    public override void RestoreAfterStart(AffixEffectSaveData record)
    {
        var saved = 0;
        record.data.Read(appliedNumKey, ref saved);
        while (appliedNum < saved)
        {
            DoEffect(default);
        }

        base.RestoreAfterStart(record);
    }

    protected abstract void Apply(AffixConditionContext context, bool on);
}

/// <summary>The same with a record of its own.</summary>
public abstract class SwitchedEffect<TData> : SwitchedEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}
