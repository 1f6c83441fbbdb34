namespace GameLogic;

/// <summary>Which way a player walks through a door; a door that leads right lies on the room's left edge.</summary>
public enum Direction
{
    Right = 0,
    Up = 1,
    Left = 2,
    Down = 3,
}

/// <summary>Lays out a floor from a seed and follows the players from room to room.</summary>
public partial class RoomFlowCommon : DungeonUnit
{
    /// <summary>Edge of one map cell in world units; doors and rooms lie on this grid.</summary>
    public static readonly float cellSize = 0.32f;

    public Scene holdScene;

    public int BattleFloor { get; set; }

    public virtual void InitData(Scene mainScene) => holdScene = mainScene;

    /// <summary>Whether a template makes a floor generator or one of its helpers.</summary>
    public static bool IsRoomFlowRelatedUnit(PrefabData data) => typeof(RoomFlowCommon).IsAssignableFrom(DataFactory.RuntimeType(data.GetType()));

    public virtual RoomFlowSaveData GetRoomFlowSaveData() => null;

    public virtual void RestoreRoomFlowSaveData(RoomFlowSaveData data) { }

    public virtual LSVector2 GetCurrSceneDoorPosition() => LSVector2.zero;

    public virtual RouteCollectionData GetRouteCollectionData() => null;

    /// <summary>The rooms that the players may go to next.</summary>
    public virtual List<RouteRoomData> GetCurrConnectedRoomDatas() => [];

    /// <summary>Opens one of the ways on and answers which connection it is.</summary>
    public virtual int EnableBranchByIndex(int index) => 0;

    public virtual LSVector2 GetConnectedDoorPosition(int index) => LSVector2.zero;

    public virtual void StartGenerateMap(int seed) { }

    public virtual void EndGenerateMap() { }

    public virtual void DoEnterRoom(string sceneName) { }

    public virtual List<Scene> GetAllFirstScenes() => null;

    public virtual bool MustCloseDoors(Scene scene) => false;

    public virtual Scene GetCurrentScene() => null;

    /// <summary>The generator's own step in every logic frame.</summary>
    public virtual void Update() { }

    public void OnEnterRoom(string sceneName) => DoEnterRoom(sceneName);
}

/// <summary>A floor of rooms grown as a tree of tiles.</summary>
public partial class RoomFlow : RoomFlowCommon;

/// <summary>A floor on which the players choose each next room.</summary>
public partial class RoomFlowOption : RoomFlowCommon
{
    public Scene PrevScene { get; set; }
}

/// <summary>A floor of rooms one above the other.</summary>
public partial class RoomFlowVertical : RoomFlowCommon;
