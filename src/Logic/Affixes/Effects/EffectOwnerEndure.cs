namespace GameLogic;

public class EffectOwnerEndureData : AffixEffectData
{
    /// <summary>Share of the damage that the player is spared.</summary>
    public FP damageReduceRate;
}

/// <summary>Hits neither stop nor push the player, and hurt it less.</summary>
public class EffectOwnerEndure : AffixEffect<EffectOwnerEndureData>
{
    public override void DoEffect(AffixConditionContext context) => Set(context.endureKey, true, -Data.damageReduceRate);

    public override void UndoEffect(AffixConditionContext context) => Set(context.endureKey, false, Data.damageReduceRate);

    private void Set(string key, bool on, FP change)
    {
        if (!string.IsNullOrEmpty(key))
        {
            Owner.endure.SetValue(key, on);
            Owner.Attr.hpDamageRatio += change;
            Owner.Attr.shieldDamageRatio += change;
        }
    }
}
