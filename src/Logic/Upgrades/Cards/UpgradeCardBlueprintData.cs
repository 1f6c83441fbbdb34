namespace GameLogic;

/// <summary>A thing that stands for a chip and speaks for it.</summary>
public class UpgradeCardBlueprintData : DungeonItemData
{
    /// <summary>0 for none.</summary>
    [Ref(typeof(UpgradeCardDatabase))] public int card;

    public UpgradeCardData CardData => UpgradeCardDatabase.Instance.Get(card);

    public override bool CanBeDecompose => false;

    public override string LocalizedName() => CardData?.LocalizedName() ?? base.LocalizedName();

    public override string LocalizedDescription() => CardData?.LocalizedDescription() ?? base.LocalizedDescription();
}
