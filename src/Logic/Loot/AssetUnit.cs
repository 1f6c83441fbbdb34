using CustomEvents;

namespace GameLogic;

/// <summary>Loot on the floor: lies there for whoever may see it, or flies to a player by itself once the room is clear.</summary>
public partial class AssetUnit : LootUnit, IConfiguredBy<AssetData>
{
    private FP timeCount;

    public new AssetData Data => (AssetData)base.Data;

    /// <summary>Seconds in which it cannot be sold.</summary>
    public FP SellCooldown { get; set; }

    /// <summary>The luck of the run when it was made.</summary>
    public int Lucky { get; set; }

    public WeaponUpgradeRateData WeaponUpgradeData { get; set; }

    /// <summary>A breakable chunk dropped it.</summary>
    public bool SpawnFromChunk { get; set; }

    /// <summary>Made from other loot, and never the model for more.</summary>
    public bool IsCopy { get; set; }

    protected override EAssetSpawnType SpawnType => Data.spawnType;

    protected override string SoldName => $"Asset:{Data.DataId}";

    public override void Awake()
    {
        base.Awake();
        AddTrigger(GameConfig.Instance.AssetColliders);
        TriggerCollider.Body.Enabled = false;
    }

    public override void Start()
    {
        base.Start();
        if (Data.data is WeaponData weapon)
        {
            PrepareWeapon(weapon);
        }

        InvokeEvent(default(UnitInitComplete));
        TriggerCollider.Body.Enabled = !IsThrown;
    }

    public override void Update(FP deltaTime)
    {
        var wasThrown = IsThrown;
        base.Update(deltaTime);
        timeCount += deltaTime;
        SellCooldown -= SellCooldown > FP.Zero ? deltaTime : FP.Zero;
        if (!wasThrown && Scene.CurrentState == DungeonRoomState.Cleaned && Data.data is DirectUseItemData { canBePlayerSuck: true } item)
        {
            FlyToPlayer(item, deltaTime);
        }

        if (Data.destroyDelay > FP.Zero && timeCount >= Data.destroyDelay)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    public override void OnDestroy()
    {
        Scene?.allAssetUnit.Remove(this);
        base.OnDestroy();
    }

    public override bool CanSeeByPlayer(Player player) => base.CanSeeByPlayer(player) || Data.data.GetType() == typeof(DirectUseItemData);

    /// <summary>Hearts, coins and the like, unless they are for sale.</summary>
    public bool IsTakenAtTouch => !MarkDestroy && Data is { data: DirectUseItemData, spawnType: not EAssetSpawnType.Vendor };

    /// <summary>A shop's heart is nothing for whoever is whole.</summary>
    public override bool CanUse(Player player) => Data.data is not DirectUseItemData || DirectUseItem.IsOfUse(Data, player);

    public override void ShowTip(Player player, bool show)
    {
        if (CanSeeByPlayer(player))
        {
            var tips = new UIShowTips { show = show, player = player, unit = this, assetData = Data };
            InvokeEvent(tips);
            player.InvokeEvent(tips);
        }
    }

    protected override bool BuyFor(Player player) => player.Buy(Data);

    private void PrepareWeapon(WeaponData weapon)
    {
        weapon.GenerateRandomAffixAndLevel(Lucky, 1, Data.IsInitialAsset ? 1 : GameConfig.Instance.maxWeaponLevel, WeaponUpgradeData);
        weapon.GenerateRandomSpecialAttack();
        if (Data.spawnType == EAssetSpawnType.Vendor)
        {
            Data.FromLocation1 = fromShop;
        }

        Services.Statistics.Report(GameManager.Instance.GetPlayer(OwnerIndex), RunEvent.WeaponAppear, Data.FromLocation1, Data.FromLocation2, Data.DataId);
    }
}
