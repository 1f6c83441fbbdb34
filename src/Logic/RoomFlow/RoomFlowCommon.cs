using DungeonCookEx;

namespace GameLogic;

/// <summary>The way in which a player walks into a room through a door; a door that leads right lies on the room's left edge.</summary>
public enum Direction
{
    Right = 0,
    Up = 1,
    Left = 2,
    Down = 3,
}

/// <summary>A generator that does not follow the steps of the tables.</summary>
public interface IFloorData
{
    /// <summary>Rooms from the start to the exit, or about as many as there are where they are explored.</summary>
    int RoomCount { get; }
}

/// <summary>Lays out a floor from a seed and follows the players from room to room. Stands in the floor's main scene.</summary>
/// <remarks>Told in parts: the names of rooms, their doors, their spawners, their secret rooms.</remarks>
public abstract partial class RoomFlowCommon : DungeonUnit
{
    /// <summary>Edge of one map cell in world units; doors and rooms lie on this grid.</summary>
    public static readonly float cellSize = 0.32f;

    private bool bSetlockMovePosition;
    private LSVector2 lockMovePosition;

    public Scene holdScene;

    public int BattleFloor { get; set; }

    /// <summary>The difficulty that the main scene's name asks for; none for all.</summary>
    public GameDifficulty RoomFlowGameDifficulty { get; set; }

    /// <summary>Whether a template makes a floor generator or one of its helpers.</summary>
    private static bool IsRoomFlowRelatedUnit(PrefabData data) => DataFactory.RuntimeType(data.GetType()) is { } type
        && (type.IsAssignableTo(typeof(RoomFlowCommon)) || type.IsAssignableTo(typeof(BattleController)) || type.IsAssignableTo(typeof(ScaleBattleController)));

    /// <summary>Makes the floor generator that stands in a main scene, and its helpers; none of the scene's other units.</summary>
    public static RoomFlowCommon CreateFrom(Scene mainScene)
    {
        RoomFlowCommon flow = null;
        foreach (var placement in mainScene.sceneData.units)
        {
            var template = PrefabDataManager.Instance.GetPrefaData(placement.prefabHash);
            if (template != null && IsRoomFlowRelatedUnit(template) && template.CreatePrefabUnit(placement, mainScene) is { } unit)
            {
                mainScene.sceneIdUnitMap[placement.sceneID] = unit;
                flow = unit as RoomFlowCommon ?? flow;
            }
        }

        return flow;
    }

    public virtual void InitData(Scene mainScene)
    {
        holdScene = mainScene;
        BattleFloor = GetFloorBySceneName(mainScene.name);

        // A main scene may be for one difficulty only.
        var own = EnumUtil.GetGameDifficulty(mainScene.name);
        RoomFlowGameDifficulty = own == GameDifficulty.DifficultyNone ? GameManager.Instance.CurrGameDifficulty : own;
    }

    public virtual RoomFlowSaveData GetRoomFlowSaveData() => null;

    public virtual void RestoreRoomFlowSaveData(RoomFlowSaveData data) { }

    public virtual void StartGenerateMap(int seed) { }

    /// <summary>Called once the rooms are loaded and furnished.</summary>
    public virtual void EndGenerateMap() { }

    /// <summary>A player begins to enter a room.</summary>
    public virtual void DoEnterRoom(string sceneName) { }

    public virtual Scene GetCurrentScene() => null;

    public virtual Scene GetConnectedScene(Scene scene, Door door) => null;

    public virtual Door GetConnectedDoor(Scene scene, Door door) => null;

    public virtual List<Scene> GetAllFirstScenes() => null;

    /// <summary>The view must have the room before play begins.</summary>
    public virtual bool IsNeedImmediateRoom(string sceneName) => true;

    /// <summary>The room locks its players in even when no wave is waiting.</summary>
    public virtual bool MustCloseDoors(Scene scene) => false;

    public virtual List<int> GetCurrSceneDrops() => [];

    /// <summary>Drop lists of a room that pays in a given way.</summary>
    public virtual int[] GetDropList(Brindlex.Table.SceneDropType sceneDropType) => [];

    /// <summary>Rooms that lie behind the players, out of those that the floor counts.</summary>
    public virtual int RoomIndex => 0;

    /// <summary>How far along the floor a room lies, from 0 to 1.</summary>
    protected virtual FP GetShareOfWay(Scene scene) => FP.Zero;

    /// <summary>The battle line that a room belongs to by how far along the floor it lies; none on floors without lines.</summary>
    public BattleLineData FindBattleLine(Scene scene) => FindBattleLine(GetShareOfWay(scene));

    protected BattleLineData FindBattleLine(FP share)
    {
        foreach (var line in GetBattleLineDatas().Values)
        {
            if (line.minPercentage <= share && share < line.maxPercentage)
            {
                return line;
            }
        }

        return null;
    }

    public virtual Dictionary<string, BattleLineData> GetBattleLineDatas()
    {
        var lines = new Dictionary<string, BattleLineData>();
        foreach (var (name, line) in BattleController.Instance?.Data.battleLines ?? new())
        {
            lines.Add(name, line);
        }

        return lines;
    }

    public virtual int GetCurrBattleGroupID() => 0;

    public virtual List<int> GetAllBattleGroupID() => [];

    public virtual Brindlex.Table.ChapterCollection GetChapterCollection() => null;

    /// <summary>The whole chapter in short, as the tables tell it.</summary>
    public virtual RouteCollectionData GetRouteCollectionData()
    {
        var chapter = new GenFlowControl();
        chapter.GenerateChapterRoute(LogicSceneChangeManager.Instance.Chapter, BattleData.playCount);
        return chapter.GetRouteCollectionData();
    }

    /// <summary>The rooms that the players may go to next.</summary>
    public virtual List<RoomSimpleData> GetCurrConnectedRoomDatas() => [];

    /// <summary>Opens one of the ways on and answers which connection it is.</summary>
    public virtual int EnableBranchByIndex(int index) => 0;

    /// <summary>Where a player stands who comes into one of the next rooms.</summary>
    public virtual LSVector2 GetConnectedDoorPosition(int index) => LSVector2.zero;

    /// <summary>Where a player stands who continues a run in the current room.</summary>
    public virtual LSVector2 GetCurrSceneDoorPosition() => LSVector2.zero;

    public void OnEnterRoom(string sceneName)
    {
        RoomFlowBHTreeLogger.logd("OnEnterRoom:" + sceneName);
        Services.Statistics.OnEnterRoom();
        DoEnterRoom(sceneName);
    }

    /// <summary>Calls all players to one spot; the first call of a frame counts.</summary>
    public void SetLockedPosition(LSVector2 position)
    {
        if (!bSetlockMovePosition)
        {
            lockMovePosition = position;
            bSetlockMovePosition = true;
        }
    }

    /// <summary>The generator's own step in every logic frame.</summary>
    public virtual void Update()
    {
        if (!bSetlockMovePosition)
        {
            return;
        }

        var room = SceneManager.Instance.FindOpenScene(lockMovePosition);
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (GameManager.Instance.IsLocalMultiPlay)
            {
                Log.Info($"ResetLockMovePosition {player.PlayerIndex} {player.Position} {lockMovePosition}");
            }

            if (room != null && player.Scene == room)
            {
                continue;
            }

            var isCalled = player.Position != lockMovePosition;
            if (isCalled)
            {
                player.FSM?.ChangeToIdle();
            }

            player.Position = lockMovePosition;
            player.CheckChangeScene();
            if (isCalled && GameManager.Instance.IsLocalMultiPlay)
            {
                LocalMultiPlayManager.StepApart(player);
            }
        }

        bSetlockMovePosition = false;
    }
}
