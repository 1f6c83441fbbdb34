using CustomEvents;

namespace GameLogic;

// Kinds of room devices that the rest of the simulation asks about. Whoever builds a kind gives it a file of its own.

public partial class Wall : DungeonUnit;

public enum ChunkState
{
    Full = 0,
    Exploded = 1,
}

[DataFor(typeof(Chunk))]
public class PrefabDataChunk : PrefabData
{
    public PlayFmodSoundParam audio;
    [Ref(typeof(EffectDatabase))] public int brokenEffect;
}

/// <summary>A heap of rubble that blasts break.</summary>
public partial class Chunk : DungeonUnit
{
    public new PrefabDataChunk Data => base.Data as PrefabDataChunk;
}

/// <summary>A chunk that hides a portal.</summary>
public partial class ChunkPortal : Chunk
{
    public P2PPortal TargetP2PPortal { get; set; }
}

/// <summary>One of two portals that lead to each other.</summary>
public partial class P2PPortal : InteractableDungeonUnit
{
    /// <summary>Players come out here and cannot go back.</summary>
    public bool IsOnlyIn => false;

    public void Active(bool value) { }

    /// <summary>Makes it work; for everyone without a player.</summary>
    public void Fix(Player player) { }
}

[DataFor(typeof(Rift))]
public class PrefabDataRift : InteractablePrefabData
{
    /// <summary>What is played one after the other in each state.</summary>
    public OptimizedSortedDictionary<Rift.RiftState, AnimationData[]> animations = new();
}

public partial class Rift : InteractableDungeonUnit
{
    public enum RiftState
    {
        Active = 0,
        Inactive = 1,
    }

    public new PrefabDataRift Data => base.Data as PrefabDataRift;

    public RiftState CurrentState { get; protected set; }

    /// <summary>It is open and its raid goes on.</summary>
    public bool IsActive => false;
}

/// <summary>A choice of rewards for every player.</summary>
/// <summary>What an award point offers one player.</summary>
public struct SellData
{
    /// <summary>The choice was opened for him.</summary>
    public bool triggered;

    /// <summary>He has chosen or given up.</summary>
    public bool used;

    /// <summary>Things of this run; a place may be empty.</summary>
    public DungeonUnitData[] data;
}

public partial class AwardTrigger : InteractableDungeonUnit
{
    private readonly SellData[] playerSellDatas = new SellData[GameManager.MAX_PLAYER_COUNT];

    public SellData GetSellData(int playerIndex) => playerSellDatas[playerIndex];

    /// <summary>Rewards that outlast the run; they stand before the others.</summary>
    public List<Brindlex.Table.IntKeyValuePair> GetOutGameDrops(int playerIndex) => null;

    public void MarkSellDataUsed(int playerIndex) { }

    public void Buy(Player player, int index) { }
}

[DataFor(typeof(BartenderDrifter))]
public class PrefabDataBartenderDrifter : InteractablePrefabData
{
    /// <summary>Text keys of what he says, line by line.</summary>
    public string[] parts = [];
}

/// <summary>Tells his story to those who stop.</summary>
public partial class BartenderDrifter : InteractableDungeonUnit
{
    public new PrefabDataBartenderDrifter Data => base.Data as PrefabDataBartenderDrifter;
}

/// <summary>Gives an artifact's brands anew.</summary>
public partial class BrandRefresher : InteractableDungeonUnit;

public partial class Shopkeeper : InteractableDungeonUnit
{
    public void Reset() { }
}

public partial class Tornado : Monster;
