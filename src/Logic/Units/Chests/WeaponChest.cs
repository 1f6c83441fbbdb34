namespace GameLogic;

public class PrefabDataWeaponChest : PrefabDataChest
{
    /// <summary>Where the find lies, from the chest.</summary>
    public LSVector2 positionOffset;
}

/// <summary>Holds one thing of all that its drop lists give.</summary>
public class WeaponChest : Chest<PrefabDataWeaponChest>
{
    public override void DropAssets(Player player) => DropOne(Data.positionOffset, static copy =>
    {
        if (copy is AssetData asset)
        {
            asset.spawnType = EAssetSpawnType.Chest;
        }
    });
}
