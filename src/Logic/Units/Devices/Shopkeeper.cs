/*
 * Runs a shop that sets up stands, lays goods on them and swaps the goods for coins a limited
 * number of times. Start waits a moment before Open picks the layout that fits the number of
 * stands, creates the stands and calls GenerateAssets. Interacted takes the coins, then Reset
 * destroys the goods and GenerateAssets fills the same stands again. The stands and the items of
 * the chosen layout run in parallel by index, and refreshCount drives both the price and the
 * limit.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>One place of a shop: what is sold there, and where it is.</summary>
public struct LevelItemData
{
    [Ref(typeof(AssetDropListDatabase))] public int dropList;
    public LSVector2 offset;
}

public struct LevelData
{
    public LevelItemData[] items;
}

public class PrefabDataShopkeeper : InteractablePrefabData
{
    /// <summary>Coins for the first fresh row of goods.</summary>
    public int refreshCost = 30;

    public int refreshCostAddPerTime = 30;
    public int maxRefreshNum = 3;
    public int slotNum = 3;

    /// <summary>The stands on which the goods lie.</summary>
    [Ref(typeof(DynamicUnitDatabase))] public int slotPrefab;

    public PlayFmodSoundParam idleAudio;

    /// <summary>From the shopkeeper to the first stand.</summary>
    public LSVector2 startOffset;

    /// <summary>A row of goods for every number of stands that there can be.</summary>
    public LevelData[] levelDatas = [];

    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>Lays out goods, and others in their place for coins.</summary>
public class Shopkeeper : InteractableDungeonUnit<PrefabDataShopkeeper>
{
    private const float openDelay = 0.25f;

    private readonly List<DungeonUnit> allAssets = [];
    private readonly List<DynamicUnit> slots = [];
    private int refreshCount;
    /// <summary>
    /// The one layout that Open chose; its items are null until then.
    /// </summary>
    private LevelData levelDatas;

    public override bool CanAffectByCommonUpgradeDisplay => true;

    public int FinalSlotNum => Data.slotNum + Unlocks.ShopKeeperSlotNum;

    /// <summary>
    /// The price grows with each refresh before the discount applies: with 30 and 30, after one
    /// refresh it is 30 + 1 * 30 = 60, and a reduce rate of 0.5 halves that to 30. Clamping the
    /// share keeps a rate above 1 from making the price negative.
    /// </summary>
    public int RefreshCost => LSMath.Whole(
        (FP)(Data.refreshCost + refreshCount * Data.refreshCostAddPerTime) * LSMath.Clamp01(FP.One - Unlocks.VendorRefreshCostReduceRate));

    /// <summary>
    /// With a maximum of 3, refreshes are allowed at counts 0, 1 and 2.
    /// </summary>
    public bool CanRefresh => refreshCount < Data.maxRefreshNum;

    /// <summary>
    /// Also true while the list is empty, as it is before Open has run.
    /// </summary>
    public bool AllItemBuyed => allAssets.TrueForAll(static good => good.MarkDestroy);

    private static CommonUnlockData Unlocks => GameManager.Instance.commonUnlockData;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
    }

    public override void Start()
    {
        base.Start();
        refreshCount = 0;
        Scene.shop = this;
        Scene.RunLater(openDelay, Open);
    }

    public override void OnDestroy()
    {
        // The stands are destroyed with the shop, while the goods are only dropped from the list
        // here.
        allAssets.Clear();
        slots.ForEach(DungeonUnitManager.Destroy);
        slots.Clear();
        base.OnDestroy();
    }

    public override bool CanUse(Player player) => Unlocks.VendorCanRefresh && CanRefresh;

    /// <summary>Buys a fresh row of goods.</summary>
    public override void Interacted(Player player)
    {
        if (!Unlocks.VendorCanRefresh || IsNewTo(player))
        {
            return;
        }

        // The limit is tested here and not through CanUse, so that reaching it gives a hint. If
        // coins are short as well, the hint names the limit.
        if (!CanRefresh || player.Attr.Coins < RefreshCost)
        {
            OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = player, errorReason = CanRefresh ? ErrorReason.NoEnoughMoney : ErrorReason.OverRefreshNum });
            return;
        }

        // RefreshCost is worked out anew at each read, so refreshCount may rise only after the
        // payment and the report; otherwise the report would name the next price.
        player.Attr.ReduceCoin(RefreshCost, false, true);
        Services.Statistics.Report(player, RunEvent.CoinSpent, LootUnit.fromShop, "Refresh", -RefreshCost);
        Reset();
        MarkChanged(null);
        refreshCount++;
        RefreshUITip();
    }

    /// <summary>Other goods take the place of all that are left.</summary>
    public void Reset()
    {
        allAssets.ForEach(DungeonUnitManager.Destroy);
        allAssets.Clear();
        GenerateAssets();
    }

    /// <summary>Shows the new price.</summary>
    public void RefreshUITip() => InvokeEvent(default(UIShowTips));

    public void GenerateAssets()
    {
        var offered = new List<DungeonUnitData>();
        for (var i = 0; i < slots.Count; i++)
        {
            // All draws of one row share the offered list. A draw that yields null leaves its
            // stand empty.
            if (AssetDropListData.SpawnOneForShop(slots[i].BodyPosition, levelDatas.items[i].dropList, Scene, offered, MarkForSale) is { } good)
            {
                good.MarkChanged(null);
                allAssets.Add(good);
                Scene.AddPeedingDisplaceUnit(good);
            }
        }
    }

    private void Open()
    {
        // The shop may have been destroyed during the opening delay; stands created now would miss
        // the cleanup in OnDestroy.
        if (MarkDestroy)
        {
            return;
        }

        var stand = DynamicUnitDatabase.Instance.Get(Data.slotPrefab);
        // The length must match exactly: 3 slots and 1 unlocked slot need a layout with 4 items,
        // and a longer one is not cut down. The first match wins.
        var layout = Array.FindIndex(Data.levelDatas, layout => layout.items.Length == FinalSlotNum);
        if (stand == null || layout < 0)
        {
            Log.Error($"the shop {Data.prefabName} has no stands, or none for {FinalSlotNum} goods");
            return;
        }

        levelDatas = Data.levelDatas[layout];
        foreach (var item in levelDatas.items)
        {
            var slot = stand.CreateDynamicUnit(Position + Data.startOffset + item.offset, Scene, AttackGroupMask, TransmitDamageData.Default(this, 0));
            slots.Add(slot);
            Scene.AddPeedingDisplaceUnit(slot);
        }

        GenerateAssets();
    }

    /// <summary>
    /// Handed to SpawnOneForShop as a callback; data of other kinds is left as it is.
    /// </summary>
    internal static void MarkForSale(DungeonUnitData copy)
    {
        if (copy is AssetData asset)
        {
            asset.spawnType = EAssetSpawnType.Vendor;
        }
        else if (copy is UpgradeCardData card)
        {
            card.spawnType = EAssetSpawnType.Vendor;
        }
    }
}
