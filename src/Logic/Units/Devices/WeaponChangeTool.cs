using CustomEvents;

namespace GameLogic;

public class PrefabDataWeaponChangeTool : InteractablePrefabData
{
    /// <summary>Coins for one weapon.</summary>
    public int cost = 10;

    [Ref(typeof(AssetDropListDatabase))] public int dropList;

    /// <summary>Where the weapon lies, from the tool.</summary>
    public LSVector2 positionOffset;

    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>Lays a weapon down for coins; the player may take it in place of the one in hand.</summary>
public class WeaponChangeTool : InteractableDungeonUnit<PrefabDataWeaponChangeTool>
{
    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
    }

    public override void ShowTip(Player player, bool show) => InvokeEvent(new UIShowTips { show = show, player = player });

    public override void Interacted(Player player)
    {
        if (IsNewTo(player) || !player.CanPay(Data.cost))
        {
            return;
        }

        player.BoughtAt = LogicTimer.Now;
        player.Attr.ReduceCoin(Data.cost, true, true);
        Services.Statistics.Report(player, RunEvent.CoinSpent, Data.prefabName, null, -Data.cost);
        foreach (var result in AssetDropListDatabase.Instance.Get(Data.dropList)?.Generate(default) ?? [])
        {
            result.GenerateForNormal(Scene, true, new DropCallbacks { position = (_, _) => Position + Data.positionOffset });
        }
    }
}
