namespace GameLogic;

/// <summary>What lies on the floor, a thing or a chip: there for whoever may see it, in a shop for whoever pays.</summary>
public abstract class LootUnit : InteractableDungeonUnit
{
    internal const string fromShop = "ShopKeeper";

    private UnitTargetMove movement;

    /// <summary>The player it is meant for, -1 for everyone.</summary>
    public int OwnerIndex { get; set; } = -1;

    public override bool CanDisplayRecycle => true;

    internal bool IsForSale => SpawnType == EAssetSpawnType.Vendor;

    protected abstract EAssetSpawnType SpawnType { get; }

    /// <summary>Its kind and number for the statistics.</summary>
    protected abstract string SoldName { get; }

    protected LSCollider2D TriggerCollider { get; private set; }

    protected bool IsThrown => movement != null;

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        movement?.Update(deltaTime);
    }

    /// <summary>Throws it to a point; nobody can take it on the way.</summary>
    public void SetMovement(FP time, LSVector2 targetPosition)
    {
        movement = new UnitTargetMove(this, targetPosition, time);
        TriggerCollider.Body.Enabled = false;
        movement.onMovementEnd += () =>
        {
            TriggerCollider.Body.Enabled = true;
            movement = null;
        };
    }

    public override bool CanSeeByPlayer(Player player) =>
        GameManager.Instance.IsLocalMultiPlay
        || SpawnType is not (EAssetSpawnType.Normal or EAssetSpawnType.Chest)
        || OwnerIndex < 0
        || OwnerIndex == player.PlayerIndex;

    /// <summary>Bought in a shop, picked up elsewhere.</summary>
    public override void Interacted(Player player)
    {
        var isBought = IsForSale;
        if (MarkDestroy || !CanSeeByPlayer(player) || (isBought && IsNewTo(player)))
        {
            return;
        }

        var coins = player.Attr.Coins;
        if (!(isBought ? BuyFor(player) : player.PickUp(Data, true)))
        {
            return;
        }

        DungeonUnitManager.Destroy(this);
        if (isBought)
        {
            player.BoughtAt = LogicTimer.Now;
            Services.Statistics.Report(player, RunEvent.CoinSpent, fromShop, SoldName, player.Attr.Coins - coins);
            Services.Statistics.OnBuyItem(player, Scene);
        }
    }

    protected abstract bool BuyFor(Player player);

    /// <param name="shapes">How near a player must come, by where it lies.</param>
    protected void AddTrigger(IDictionary<EAssetSpawnType, Collider2DData> shapes)
    {
        var box = (BoxCollider2DData)shapes[SpawnType];
        TriggerCollider = AddCollider(new BoxCollider2DData { isTrigger = true, layer = GameManager.TriggerLayer, offset = box.offset, size = box.size }, null);
    }
}
