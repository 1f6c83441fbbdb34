/*
 * Puts a chip's data into a room as loot. Start enters the unit in the scene's list and reports
 * that it appeared, and OnDestroy takes it out again. CanSeeByPlayer decides both whether a player
 * can use the chip and whether its tip events are sent.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>A chip that lies in a room, to be picked up or bought.</summary>
public class UpgradeCardUnit : LootUnit
{
    public new UpgradeCardData Data => (UpgradeCardData)base.Data;

    protected override EAssetSpawnType SpawnType => Data.spawnType;

    protected override string SoldName => $"Chip:{Data.DataId}";

    public override void Awake()
    {
        base.Awake();
        AddTrigger(GameConfig.Instance.UpgradeColliders);
    }

    public override void Start()
    {
        base.Start();
        if (!Scene.allUpgradeCardUnit.Contains(this))
        {
            Scene.allUpgradeCardUnit.Add(this);
        }

        // Has to precede the report, which reads FromLocation1; for a vendor's chip the shop
        // replaces the origin given at creation.
        if (Data.spawnType == EAssetSpawnType.Vendor)
        {
            Data.FromLocation1 = fromShop;
        }

        Services.Statistics.Report(GameManager.Instance.GetPlayer(OwnerIndex), RunEvent.ChipAppear, Data.FromLocation1, Data.FromLocation2, Data.DataId);
    }

    public override void OnDestroy()
    {
        // A unit without a scene has no list to leave.
        Scene?.allUpgradeCardUnit.Remove(this);
        base.OnDestroy();
    }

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

    protected override bool BuyFor(Player player) => player.Buy(Data);
}
