using OvPathfinding;

namespace GameLogic;

public enum DungeonRoomState
{
    Inactive = 0,
    Active = 1,
    Cleaned = 2,
    Raid = 3,
}

public enum SceneLoadCondition
{
    /// <summary>Loaded, but not furnished.</summary>
    NeedLoad = 0,

    NeedLoadWithInit = 1,

    /// <summary>Dropped before the floor is loaded.</summary>
    NotLoad = 2,
}

/// <summary>One room of a floor: its physics world, its path map, its players and monsters.</summary>
/// <remarks>
/// Told in parts: its life in Lifecycle, where it lies in RoomBox, its ground in Grid, doors, spawn points, waves
/// in BattleZones, monsters, drops, players, the way to a secret room.
/// </remarks>
public partial class Scene : LSGameObject
{
    private readonly List<Player> allAlivePlayers = new(GameManager.MAX_PLAYER_COUNT);
    private readonly List<Player> allGhostPlayers = new(GameManager.MAX_PLAYER_COUNT);

    /// <summary>The authored room that this one is made from.</summary>
    public string name;

    /// <summary>The room's own name on its floor.</summary>
    public string nameKey;

    public SceneData sceneData;
    public List<string> connectedScenes = [];
    public OptimizedSortedDictionary<int, DungeonUnit> sceneIdUnitMap = new();

    public bool isInit;
    public bool isInitUnit;
    public bool isLoaded;
    public bool isSecret;

    /// <summary>A view belongs to it.</summary>
    public bool isUsed;

    public SceneLoadCondition sceneLoadCondition = SceneLoadCondition.NotLoad;
    public bool bSpawnPortal;
    public int portalReplaceIndex = -1;
    public bool isMainLine;
    public int depth;
    public int depthTotal;
    public int parentDepth;
    public int battleFloor;
    public int roomLength = 1;

    /// <summary>The room's number among those of the camera.</summary>
    public int cameraRoomID = -1;

    public List<Player> players = [];
    public List<Monster> monsters = [];

    /// <summary>What the room makes anew when it is played again.</summary>
    public List<DungeonUnit> allResetableUnits = [];

    public List<AssetUnit> allAssetUnit = [];
    public List<UpgradeCardUnit> allUpgradeCardUnit = [];
    public List<EvilEnergyBomb> allEnergyBombs = [];

    /// <summary>Carries the colliders of the room's walls.</summary>
    public Wall wall;

    public PathfindingMap pathfindingMap;

    public static ref Action<Scene> onSceneCleaned => ref Battle.Current.sceneHooks.onSceneCleaned;
    public static ref Action<Scene> onSceneActive => ref Battle.Current.sceneHooks.onSceneActive;
    public static ref Action<Scene, Player> onSceneEnterPlayer => ref Battle.Current.sceneHooks.onSceneEnterPlayer;
    public static ref Action<Scene, Player> onSceneExitPlayer => ref Battle.Current.sceneHooks.onSceneExitPlayer;
    public static ref Action<Scene> onBossKilled => ref Battle.Current.sceneHooks.onBossKilled;
    public static ref Action<Monster> onMonsterDead => ref Battle.Current.sceneHooks.onMonsterDead;

    public Scene(string name, SceneData sceneData)
    {
        this.name = name;
        nameKey = name;
        this.sceneData = sceneData;
        MonsterBatchSpawn = new MonsterBatchSpawn(this);
    }

    public Physics2DWorld PhysicsWorld { get; private set; }

    public MonsterBatchSpawn MonsterBatchSpawn { get; }

    /// <summary>Players that are alive; the list is the room's own and filled anew by every call.</summary>
    public List<Player> AllAlivePlayers => Select(allAlivePlayers, ActorLiveState.Alive);

    public List<Player> AllGhostPlayers => Select(allGhostPlayers, ActorLiveState.Deading);

    public ESpawnerDataType SpawnerDataType => CurrSpawnerData?.type ?? ESpawnerDataType.Invalid;

    public bool IsNormalChallengeRoom => SpawnerDataType == ESpawnerDataType.Challenge && !HasSceneExtension;

    public bool IsChestRoom => SpawnerDataType is ESpawnerDataType.Chest or ESpawnerDataType.AddChest;

    public bool IsSecretRoom => isSecret;

    public bool SecretRoomBonusDone { get; private set; }

    public void DoSecretRoomBonus() => SecretRoomBonusDone = true;

    private List<Player> Select(List<Player> result, ActorLiveState state)
    {
        result.Clear();
        foreach (var player in players)
        {
            if (player.LiveState == state)
            {
                result.Add(player);
            }
        }

        return result;
    }
}

/// <summary>What is called when something happens in any room of the battle.</summary>
internal sealed class SceneHooks
{
    public Action<Scene> onSceneCleaned;
    public Action<Scene> onSceneActive;
    public Action<Scene, Player> onSceneEnterPlayer;
    public Action<Scene, Player> onSceneExitPlayer;
    public Action<Scene> onBossKilled;
    public Action<Monster> onMonsterDead;
}
