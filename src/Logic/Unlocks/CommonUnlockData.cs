namespace GameLogic;

/// <summary>What the account's common upgrades allow in a run.</summary>
public class CommonUnlockData
{
    /// <summary>Share of its price that loot brings when it is sold where it lies; 0 while that is not allowed.</summary>
    public FP SellAssetUnitAnyWhere { get; set; }

    /// <summary>Chips that the first offer of a floor holds beyond the usual ones.</summary>
    public int FirstRoomObeliskExtraSlotNum { get; set; }

    /// <summary>Goods of a shop beyond the usual ones.</summary>
    public int ShopKeeperSlotNum { get; set; }

    /// <summary>Shops lay out fresh goods for coins.</summary>
    public bool VendorCanRefresh { get; set; }

    /// <summary>Share of the price that fresh goods do not cost.</summary>
    public FP VendorRefreshCostReduceRate { get; set; }

    /// <summary>Share of the price that raising a weapon at a tool does not cost.</summary>
    public FP WeaponUpgradeToolPriceReduceRate { get; set; }
}

public partial class GameManager
{
    public CommonUnlockData commonUnlockData { get; private set; } = new();
}
