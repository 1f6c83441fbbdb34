namespace GameLogic;

public class PrefabDataUpgradeCardChest : PrefabDataChest
{
    /// <summary>Where the find lies, from the chest.</summary>
    public LSVector2 positionOffset;
}

/// <summary>Holds one thing of all that its drop lists give.</summary>
public class UpgradeCardChest : Chest<PrefabDataUpgradeCardChest>
{
    public override void DropAssets(Player player) => DropOne(Data.positionOffset, static copy =>
    {
        if (copy is UpgradeCardData card)
        {
            card.spawnType = EAssetSpawnType.Chest;
        }
    });
}
