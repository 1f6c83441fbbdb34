using CustomEvents;

namespace GameLogic;

/// <summary>A chip that lies in a room, to be picked up or bought.</summary>
public class UpgradeCardUnit : InteractableDungeonUnit
{
    private LSCollider2D triggerCollider;
    private UnitTargetMove movement;

    public new UpgradeCardData Data => (UpgradeCardData)base.Data;

    /// <summary>The player it is meant for, -1 for everyone.</summary>
    public int OwnerIndex { get; set; } = -1;

    public override bool CanDisplayRecycle => true;

    public override void Awake()
    {
        base.Awake();
        var box = (BoxCollider2DData)GameConfig.Instance.UpgradeColliders[Data.spawnType];
        triggerCollider = AddCollider(new BoxCollider2DData { isTrigger = true, layer = GameManager.TriggerLayer, offset = box.offset, size = box.size }, null);
    }

    public override void Start()
    {
        base.Start();
        if (!Scene.allUpgradeCardUnit.Contains(this))
        {
            Scene.allUpgradeCardUnit.Add(this);
        }

        if (Data.spawnType == EAssetSpawnType.Vendor)
        {
            Data.FromLocation1 = AssetUnit.fromShop;
        }

        Services.Statistics.Report(GameManager.Instance.GetPlayer(OwnerIndex), RunEvent.ChipAppear, Data.FromLocation1, Data.FromLocation2, Data.DataId);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        movement?.Update(deltaTime);
    }

    /// <summary>Throws it to a point; nobody can take it on the way.</summary>
    public void SetMovement(FP time, LSVector2 targetPosition)
    {
        movement = new UnitTargetMove(this, targetPosition, time);
        triggerCollider.Body.Enabled = false;
        movement.onMovementEnd += () => triggerCollider.Body.Enabled = true;
    }

    public override void OnDestroy()
    {
        Scene?.allUpgradeCardUnit.Remove(this);
        base.OnDestroy();
    }

    public override bool CanSeeByPlayer(Player player) =>
        GameManager.Instance.IsLocalMultiPlay
        || Data.spawnType is EAssetSpawnType.Vendor or EAssetSpawnType.Desk or EAssetSpawnType.InitialBooth
        || OwnerIndex < 0
        || OwnerIndex == player.PlayerIndex;

    public override bool CanUse(Player player) => CanSeeByPlayer(player);

    public override void ShowTip(Player player, bool show)
    {
        if (CanSeeByPlayer(player))
        {
            var tips = new UIShowUpgradeCardTips { show = show, player = player, data = Data };
            InvokeEvent(tips);
            player.InvokeEvent(tips);
        }
    }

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
            DungeonUnitManager.Destroy(this);
            if (isBought)
            {
                Services.Statistics.Report(player, RunEvent.CoinSpent, AssetUnit.fromShop, $"Chip:{Data.DataId}", player.Attr.Coins - coins);
                Services.Statistics.OnBuyItem(player, Scene);
            }
        }
    }
}
