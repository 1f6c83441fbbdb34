namespace GameLogic;

/// <summary>An effect that listens to its player for as long as it is on, also after a checkpoint.</summary>
public abstract class ListeningEffect : AffixEffect
{
    protected const string isListeningKey = "isListening";
    private const string timesKey = "times";

    private int times;

    protected bool IsListening => times > 0;

    /// <summary>Each further start listens once more, and each end takes back one of them; else only the first start counts.</summary>
    protected virtual bool AddsUp => false;

    public override void DoEffect(AffixConditionContext context) => Begin();

    public override void UndoEffect(AffixConditionContext context)
    {
        if (IsListening)
        {
            times--;
            Forget();
        }
    }

    public override AffixEffectSaveData Save()
    {
        var record = base.Save();
        record.data[isListeningKey] = IsListening;
        if (times > 1)
        {
            record.data[timesKey] = times;
        }

        return record;
    }

    public override void RestoreAfterStart(AffixEffectSaveData record)
    {
        var on = false;
        record.data.Read(isListeningKey, ref on);
        var wanted = on ? 1 : 0;
        record.data.Read(timesKey, ref wanted);
        while (times < wanted)
        {
            Begin();
        }

        base.RestoreAfterStart(record);
    }

    protected abstract void Listen();

    protected abstract void Forget();

    private void Begin()
    {
        if (!IsListening || AddsUp)
        {
            times++;
            Listen();
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class ListeningEffect<TData> : ListeningEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}
