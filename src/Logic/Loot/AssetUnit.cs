using CustomEvents;

namespace GameLogic;

/// <summary>Loot on the floor: lies there for whoever may see it, or flies to a player by itself once the room is clear.</summary>
public partial class AssetUnit : InteractableDungeonUnit<AssetData>
{
    internal const string fromShop = "ShopKeeper";

    private UnitTargetMove movement;
    private LSCollider2D triggerCollider;
    private FP timeCount;

    /// <summary>The player it is meant for, -1 for everyone.</summary>
    public int OwnerIndex { get; set; } = -1;

    /// <summary>Seconds in which it cannot be sold.</summary>
    public FP SellCooldown { get; set; }

    /// <summary>The luck of the run when it was made.</summary>
    public int Lucky { get; set; }

    public WeaponUpgradeRateData WeaponUpgradeData { get; set; }

    /// <summary>A breakable chunk dropped it.</summary>
    public bool SpawnFromChunk { get; set; }

    /// <summary>Made from other loot, and never the model for more.</summary>
    public bool IsCopy { get; set; }

    public override bool CanDisplayRecycle => true;

    public override void Awake()
    {
        base.Awake();
        var box = (BoxCollider2DData)GameConfig.Instance.AssetColliders[Data.spawnType];
        triggerCollider = AddCollider(new BoxCollider2DData { isTrigger = true, layer = GameManager.TriggerLayer, offset = box.offset, size = box.size }, null);
        triggerCollider.Body.Enabled = false;
    }

    public override void Start()
    {
        base.Start();
        if (Data.data is WeaponData weapon)
        {
            PrepareWeapon(weapon);
        }

        InvokeEvent(default(UnitInitComplete));
        triggerCollider.Body.Enabled = movement == null;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        timeCount += deltaTime;
        SellCooldown -= SellCooldown > FP.Zero ? deltaTime : FP.Zero;
        if (movement != null)
        {
            movement.Update(deltaTime);
        }
        else if (Scene.CurrentState == DungeonRoomState.Cleaned && Data.data is DirectUseItemData { canBePlayerSuck: true } item)
        {
            FlyToPlayer(item, deltaTime);
        }

        if (Data.destroyDelay > FP.Zero && timeCount >= Data.destroyDelay)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    /// <summary>Throws it to a point; nobody can take it on the way.</summary>
    public void SetMovement(FP time, LSVector2 targetPosition)
    {
        movement = new UnitTargetMove(this, targetPosition, time);
        triggerCollider.Body.Enabled = false;
        movement.onMovementEnd += () =>
        {
            triggerCollider.Body.Enabled = true;
            movement = null;
        };
    }

    public override bool CanSeeByPlayer(Player player) =>
        GameManager.Instance.IsLocalMultiPlay
        || Data.spawnType is not (EAssetSpawnType.Normal or EAssetSpawnType.Chest)
        || Data.data.GetType() == typeof(DirectUseItemData)
        || OwnerIndex < 0
        || OwnerIndex == player.PlayerIndex;

    /// <summary>A shop's heart is nothing for whoever is whole.</summary>
    public override bool CanUse(Player player) => Data.data is not DirectUseItemData item || DirectUseItem.IsOfUse(item, player);

    public override void ShowTip(Player player, bool show)
    {
        if (CanSeeByPlayer(player))
        {
            var tips = new UIShowTips { show = show, player = player, unit = this, assetData = Data };
            InvokeEvent(tips);
            player.InvokeEvent(tips);
        }
    }

    /// <summary>Bought in a shop, picked up elsewhere.</summary>
    public override void Interacted(Player player)
    {
        if (MarkDestroy || !CanSeeByPlayer(player))
        {
            return;
        }

        var isBought = Data.spawnType == EAssetSpawnType.Vendor;
        var coins = player.Attr.Coins;
        if (isBought ? player.Buy(Data) : player.PickUp(Data, true))
        {
            Scene.allAssetUnit.Remove(this);
            DungeonUnitManager.Destroy(this);
            if (isBought)
            {
                Services.Statistics.Report(player, RunEvent.CoinSpent, fromShop, $"Asset:{Data.DataId}", player.Attr.Coins - coins);
                Services.Statistics.OnBuyItem(player, Scene);
            }
        }
    }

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
