using CustomEvents;

namespace GameLogic;

public class PrefabDataRelicVendor : PrefabDataRelicUseable
{
    [Ref(typeof(AssetDropListDatabase))] public int dropList;

    /// <summary>Where the goods lie, from the machine.</summary>
    public List<LSVector2> vendorSpawnPoints = [];
}

/// <summary>Lays out goods once it is whole, and others in their place for coins.</summary>
public class RelicVendor : UseableRelic<PrefabDataRelicVendor>
{
    private readonly List<DungeonUnit> vendorAssets = new(3);

    public override void OnFixed(Player player) => SpawnVendorAssets(player);

    public override void Use(Player player)
    {
        if (CurrentState != RelicState.Fixed || IsNewTo(player))
        {
            return;
        }

        if (!TryPay(player))
        {
            OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = player, errorReason = ErrorReason.NoEnoughMoney });
            return;
        }

        Restock(player);
        MarkChanged(player);
    }

    /// <summary>Other goods take the place of all that are left; a broken machine has none.</summary>
    /// <param name="player">Who paid for them, if anybody did.</param>
    public void Restock(Player player)
    {
        if (CurrentState == RelicState.Fixed && !MarkDestroy)
        {
            vendorAssets.ForEach(DungeonUnitManager.Destroy);
            vendorAssets.Clear();
            SpawnVendorAssets(player);
        }
    }

    /// <summary>Goods that are to be paid for.</summary>
    public void SpawnVendorAssets(Player player)
    {
        var offered = new List<DungeonUnitData>();
        foreach (var point in Data.vendorSpawnPoints)
        {
            if (AssetDropListData.SpawnOneForShop(Position + point, Data.dropList, Scene, offered, Shopkeeper.MarkForSale) is { } good)
            {
                good.MarkChanged(null);
                vendorAssets.Add(good);
                Scene.AddPeedingDisplaceUnit(good);
            }
        }
    }
}
