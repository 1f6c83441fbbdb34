namespace GameLogic;

public abstract partial class ItemData : DungeonItemData;

/// <summary>An item that a player carries in a slot and uses up.</summary>
public partial class ConsumableItemData : ItemData
{
    public override bool CanBeDecompose => true;
}

/// <summary>An item that acts as soon as it is touched.</summary>
public partial class DirectUseItemData : ItemData
{
    /// <summary>It flies to a player that comes near.</summary>
    public bool canBePlayerSuck;

    public int OutGameItemID { get; set; }

    public int OutGameItemNum { get; set; }

    public override bool CanBeDecompose => false;
}

public abstract partial class Item : DungeonItem
{
    public virtual void ReadAsset(AssetData asset) => assetData = asset;
}
