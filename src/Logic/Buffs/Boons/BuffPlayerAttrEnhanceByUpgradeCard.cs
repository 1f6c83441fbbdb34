namespace GameLogic;

public class BuffPlayerAttrEnhanceByUpgradeCardData : SimpleBuffData
{
    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    /// <summary>What one chip counts; the sum is rounded down.</summary>
    public FP ratio = FP.One;

    /// <summary>Added once for each of them and each stack.</summary>
    public AttributeEnhance enhance;
}

/// <summary>Raises a player's attributes with the chips it holds.</summary>
public class BuffPlayerAttrEnhanceByUpgradeCard : SimpleBuff<BuffPlayerAttrEnhanceByUpgradeCardData>
{
    /// <summary>What is added now is this times the stacks.</summary>
    [Kept] private int lastEffectCount;

    public new Player Owner => base.Owner as Player;

    public override void OnStart()
    {
        base.OnStart();
        if (Owner != null)
        {
            DoEffect();
            Owner.onUpgradeChanged += OnUpgradeChanged;
        }
    }

    public override void OnRemove()
    {
        if (Owner != null)
        {
            Owner.Attr.RemoveEnhance(ConfigData.enhance, lastEffectCount * StackNum);
            Owner.onUpgradeChanged -= OnUpgradeChanged;
            lastEffectCount = 0;
        }

        base.OnRemove();
    }

    protected override void OnStack(int changedNum)
    {
        base.OnStack(changedNum);
        Owner?.Attr.AddEnhance(ConfigData.enhance, lastEffectCount * changedNum);
    }

    private void OnUpgradeChanged(bool added) => DoEffect();

    private void DoEffect()
    {
        var count = LSMath.Whole(Owner.CountUpgradeCards(ConfigData.compareType, ConfigData.rarity) * ConfigData.ratio);
        Owner.Attr.AddEnhance(ConfigData.enhance, (count - lastEffectCount) * StackNum);
        lastEffectCount = count;
    }
}
