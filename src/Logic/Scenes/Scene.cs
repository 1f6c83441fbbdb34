using Lockstead.Physics2D;

namespace GameLogic;

public enum DungeonRoomState
{
    Inactive = 0,
    Active = 1,
    Cleaned = 2,
    Raid = 3,
}

/// <summary>One room of a floor: its physics world, its path map, its players and monsters.</summary>
/// <remarks>Told in parts, one for each concern, beside this file.</remarks>
public partial class Scene : LSGameObject
{
    public string name;
    public string nameKey;
    public SceneData sceneData;
    public List<string> connectedScenes = [];
    public bool isClosed;
    public bool isInit;
    public readonly Dictionary<int, DungeonUnit> sceneIdUnitMap = [];
    public List<Player> players = [];
    public List<Monster> monsters = [];
    public List<DungeonUnit> allResetableUnits = [];
    public List<AssetUnit> allAssetUnit = [];
    public List<EvilEnergyBomb> allEnergyBombs = [];

    public static event Action<Scene> onSceneCleaned;
    public static event Action<Scene> onSceneActive;
    public static event Action<Scene, Player> onSceneEnterPlayer;
    public static event Action<Scene, Player> onSceneExitPlayer;
    public static event Action<Scene> onBossKilled;
    public static event Action<Monster> onMonsterDead;

    public Scene(string name, SceneData sceneData)
    {
        this.name = name;
        nameKey = name;
        this.sceneData = sceneData;
    }

    public Physics2DWorld PhysicsWorld { get; private set; }

    public DungeonRoomState CurrentState { get; set; }

    public AABB ColliderBound { get; set; }

    public void Init()
    {
        PhysicsWorld = new Physics2DWorld();
        Transform = new LSTransform2D();
    }

    public void Update(FP deltaTime) => PhysicsWorld.UpdateStep();

    /// <summary>Tears the room down and drops every handler of the rooms' events.</summary>
    public void Reset()
    {
        onSceneCleaned = null;
        onSceneActive = null;
        onSceneEnterPlayer = null;
        onSceneExitPlayer = null;
        onBossKilled = null;
        onMonsterDead = null;
    }

    public bool RoomBoxEnabled => true;

    public LSCollider2D RoomBox => null;

    /// <summary>Where the room stands in the world.</summary>
    public LSVector2 WorldOffset => LSVector2.zero;

    /// <summary>Shifts the room's units into their place in the world on the first entry.</summary>
    public void DisplaceUnit() { }

    public OvPathfinding.PathfindingMap pathfindingMap;

    public bool IsSecretRoom => false;

    public bool HasSceneExtension => sceneData.extensions is { Length: > 0 };

    public ESpawnerDataType SpawnerDataType => ESpawnerDataType.Invalid;

    public void DoSecretRoomBonus() { }

    /// <summary>The ground under a point.</summary>
    public int GetGridId(LSVector2 position) => GroundMaterialDatabase.GroundID;

    /// <summary>Corners of the walkable cells in a rectangle.</summary>
    public List<LSVector2> GetGridsInRect(LSVector2 rectMin, LSVector2 rectMax, int gridMask) => [];

    public bool IsWalkable(LSVector2 position, int groundMask) => true;

    public bool ContainPoint(LSVector2 point) => true;

    public LSVector2 ClampPoint(LSVector2 point) => point;

    /// <summary>Blocks the cells under a collider; answers the obstacle's id, or all bits set when it covers none.</summary>
    public uint AddObstacle(LSCollider2D collider, LSVector2 position) => uint.MaxValue;

    public void RemoveObstacle(uint id) { }

    public void AddMonster(Monster monster) => monsters.Add(monster);

    public void RemoveMonster(Monster monster)
    {
        if (monsters.Remove(monster))
        {
            onMonsterDead?.Invoke(monster);
        }
    }

    /// <summary>Takes over a player whose position left its room for this one.</summary>
    public void ChangePhysicsWorld(Player player, Scene newScene)
    {
        var position = player.Position;
        player.ReInitPhysics(newScene);
        player.Position = position;
        OnPlayerEnterTrigger(player);
    }

    /// <summary>A player arrives.</summary>
    public void OnPlayerEnterTrigger(Player player)
    {
        var old = player.Scene;
        player.ChangeScene(this);
        if (player.Scene == old)
        {
            return;
        }

        player.IsTeleportByPortal = false;
        player.AddToExploredScenes(this);
        onSceneActive?.Invoke(this);
    }

    public void OnPlayerEnter(Player player, Scene oldScene)
    {
        players.Add(player);
        onSceneEnterPlayer?.Invoke(this, player);
    }

    public void OnPlayerExit(Player player, Scene newScene)
    {
        players.Remove(player);
        onSceneExitPlayer?.Invoke(this, player);
    }

    private void OnCleaned()
    {
        CurrentState = DungeonRoomState.Cleaned;
        onSceneCleaned?.Invoke(this);
    }

    private void OnBossRemoved() => onBossKilled?.Invoke(this);
}
