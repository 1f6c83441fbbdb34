namespace GameLogic;

/// <summary>An effect that listens to its player for as long as it is on, also after a checkpoint.</summary>
public abstract class ListeningEffect : AffixEffect
{
    protected const string isListeningKey = "isListening";

    protected bool IsListening { get; private set; }

    public override void DoEffect(AffixConditionContext context) => Set(true);

    public override void UndoEffect(AffixConditionContext context) => Set(false);

    public override AffixEffectSaveData Save()
    {
        var record = base.Save();
        record.data[isListeningKey] = IsListening;
        return record;
    }

    public override void RestoreAfterStart(AffixEffectSaveData record)
    {
        var on = false;
        record.data.Read(isListeningKey, ref on);
        Set(on || IsListening);
        base.RestoreAfterStart(record);
    }

    protected abstract void Listen();

    protected abstract void Forget();

    private void Set(bool on)
    {
        if (on == IsListening)
        {
            return;
        }

        IsListening = on;
        if (on)
        {
            Listen();
        }
        else
        {
            Forget();
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class ListeningEffect<TData> : ListeningEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}
