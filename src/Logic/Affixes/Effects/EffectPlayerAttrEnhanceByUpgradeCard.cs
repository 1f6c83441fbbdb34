namespace GameLogic;

public class EffectPlayerAttrEnhanceByUpgradeCardData : AffixEffectData
{
    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    /// <summary>What one chip counts; the sum is rounded down.</summary>
    public FP ratio = FP.One;

    /// <summary>Added once for each of them.</summary>
    public AttributeEnhance enhance;
}

/// <summary>Raises the player's attributes with the chips it holds.</summary>
public class EffectPlayerAttrEnhanceByUpgradeCard : ListeningEffect<EffectPlayerAttrEnhanceByUpgradeCardData>
{
    [Kept(BeforeStart = true)] private int lastEffectCount;

    public override void DoEffect(AffixConditionContext context)
    {
        Recount();
        base.DoEffect(context);
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        base.UndoEffect(context);
        Owner.Attr.RemoveEnhance(Data.enhance, lastEffectCount);
        lastEffectCount = 0;
    }

    protected override void Listen() => Owner.onUpgradeChanged += OnPlayerUpgradeChange;

    protected override void Forget() => Owner.onUpgradeChanged -= OnPlayerUpgradeChange;

    private void OnPlayerUpgradeChange(bool addCard) => Recount();

    private void Recount()
    {
        var count = LSMath.Whole(Owner.CountUpgradeCards(Data.compareType, Data.rarity) * Data.ratio);
        Owner.Attr.AddEnhance(Data.enhance, count - lastEffectCount);
        lastEffectCount = count;
    }
}
