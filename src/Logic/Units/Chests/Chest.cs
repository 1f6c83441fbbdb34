using CustomEvents;
using purchase;

namespace GameLogic;

public enum ChestState
{
    Closed = 0,
    Opened = 1,
}

public class PrefabDataChest : InteractablePrefabData
{
    [Ref(typeof(AssetDropListDatabase))] public int[] dropLists;

    /// <summary>Coins that opening it costs.</summary>
    public int cost;

    /// <summary>Energy for everybody when several play at one screen, by the number of players.</summary>
    public int[] dropEnergy = new int[GameManager.MAX_PLAYER_COUNT];

    /// <summary>Seconds from opening to the drop.</summary>
    public FP delayTime;

    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
    public Collider2DData wallBoxData;

    /// <summary>Where its loot lands, from the chest.</summary>
    public LSVector2[] spawnPoints = [];
}

/// <summary>Scatters its loot once somebody has paid for it.</summary>
public class Chest : InteractableDungeonUnit<PrefabDataChest>
{
    private static readonly FP throwTime = 0.2f;

    private LSCollider2D triggerBoxCollider;
    private Player opener;

    public ChestState CurrentState { get; private set; }

    /// <summary>What the server has fixed for every player; only the chest of a closed rift has it.</summary>
    public BattleFixedReward[] RiftFixedReward { get; set; }

    /// <summary>Which of the floor's rifts it was, from 1: another may be open by the time somebody looks into the chest.</summary>
    public int RiftNumber { get; set; }

    /// <summary>Opening it counts for nothing.</summary>
    public virtual bool IgnoreUnlock => false;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        triggerBoxCollider = AddCollider(Data.triggerData, null);
        AddCollider(Data.wallBoxData, null);
    }

    public override bool CanUse(Player player) => CurrentState != ChestState.Opened;

    public override void Interacted(Player player)
    {
        if (CurrentState == ChestState.Opened || !player.CanPay(Data.cost))
        {
            return;
        }

        player.Attr.ReduceCoin(Data.cost, false, true);
        CurrentState = ChestState.Opened;
        opener = player;
        InvokeEvent(new StateChanged { state = (int)ChestState.Opened });
        if (triggerBoxCollider != null)
        {
            triggerBoxCollider.Body.Enabled = false;
        }

        // The room may be gone by then.
        Scene.RunLater(Data.delayTime, () => DropAssets(player));
        OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = GoTipType.Chest });
        player.OnAfterOpenChest();
        if (!IgnoreUnlock)
        {
            Services.Statistics.Count(player, "stat_OpenChest", 1);
            UnlockManager.Instance.OnOpenChest(player);
        }
    }

    public virtual void DropAssets(Player player)
    {
        List<LSVector2> positions = [.. Data.spawnPoints];
        foreach (var result in Generate())
        {
            Scatter(result, positions);
        }

        DropEnergy();
        DropRiftRewards(positions);
    }

    /// <summary>For chests that hold a single thing: one of all that the drop lists give.</summary>
    protected void DropOne(LSVector2 offset, Action<DungeonUnitData> mark)
    {
        var results = Generate();
        if (results.Count == 0)
        {
            return;
        }

        var (room, place) = PlaceFor(opener, Position + offset);
        results[LSRandom.Range(0, results.Count)].CreateUnit(room, true, new DropCallbacks
        {
            position = (player, copy) =>
            {
                mark(copy);
                return LocalMultiPlayManager.PlaceCopy(place, player);
            },
        });
    }

    /// <summary>Whoever holds all chips of a rarity gets another one, since he may have paid.</summary>
    private List<DropListGenerateResult> Generate()
    {
        var results = new List<DropListGenerateResult>();
        foreach (var id in Data.dropLists ?? [])
        {
            results.AddRange(AssetDropListDatabase.Instance.Get(id)?.Generate(new DropListDropConfig { guaranteeUpgradeCard = true }) ?? []);
        }

        return results;
    }

    /// <summary>Every place is used once before any is used again.</summary>
    private void Scatter(DropListGenerateResult result, List<LSVector2> positions)
    {
        if (positions.Count == 0)
        {
            positions.AddRange(Data.spawnPoints);
        }

        var offset = positions.Count == 0 ? LSVector2.zero : positions[LSRandom.Range(0, positions.Count)];
        var (room, from) = PlaceFor(opener, Position);
        result.GenerateForNormal(room, true, new DropCallbacks
        {
            position = (_, _) => from,
            created = unit =>
            {
                unit.SetMovement(throwTime, LocalMultiPlayManager.PlaceCopy(PlaceFor(opener, Position + offset).Place, unit.OwnerIndex));
                positions.Remove(offset);
            },
        });
    }

    private void DropEnergy()
    {
        var game = GameManager.Instance;
        if (game.IsLocalMultiPlay && Data.dropEnergy[game.allPlayers.Count - 1] is > 0 and var energy)
        {
            game.allPlayers.ForEach(player => player.Attr.Energy += energy);
        }
    }

    private void DropRiftRewards(List<LSVector2> positions)
    {
        var game = GameManager.Instance;
        for (var i = 0; i < RiftFixedReward?.Length && i < game.allPlayers.Count; i++)
        {
            if (RiftFixedReward[i] is not { rifts: { } rifts } reward || reward.battleID != Services.BattleLink.BattleID)
            {
                continue;
            }

            var rift = rifts.Find(item => item.drops != null && item.selectIndex < 0 && item.episode == LogicSceneChangeManager.Instance.Episode && RiftNumber == item.indexInEpisode + 1);
            if (rift == null)
            {
                continue;
            }

            rift.selectIndex = 0;
            foreach (var drop in rift.drops)
            {
                if (AssetDatabase.Instance.CreateOutGameItemAssetUnit(Position, Scene, drop.ID, drop.Num, i) is { } unit)
                {
                    unit.SetMovement(FP.One, Position + positions.GetRandom());
                }
            }
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class Chest<TData> : Chest, IConfiguredBy<TData> where TData : PrefabDataChest
{
    public new TData Data => (TData)base.Data;
}

public class PrefabDataInitialAssetChest : PrefabDataChest
{
    public LSVector2 positionOffset;

    /// <summary>Its place among the chests of the start that hold the same, from 0.</summary>
    public int index;

    public SupplyType dropType;
}

/// <summary>A chest of what a run starts with; without supplies of its kind there is none.</summary>
public class InitialAssetChest : Chest<PrefabDataInitialAssetChest>
{
    /// <summary>Behind those of the weapons.</summary>
    private const int firstNumber = 20;

    public override bool IgnoreUnlock => true;

    public override void DropAssets(Player player) =>
        LogicSceneChangeManager.Instance.DrawForStart(firstNumber + (int)Data.dropType * 10 + Data.index, () => base.DropAssets(player));

    public override void Start()
    {
        base.Start();
        if (Data.index >= GameManager.Instance.GetInitialSupply(Data.dropType))
        {
            DungeonUnitManager.Destroy(this);
        }
    }
}
