using DungeonCookEx;

namespace GameLogic;

public class PrefabDataRoomFlowVertical : PrefabData;

/// <summary>A floor of rooms one above the other: each is entered at its bottom and left at its top, into one of up to three next rooms.</summary>
/// <remarks>Told in parts: laying the floor out in Generate, walking through it in Enter, the doors in Doors.</remarks>
public partial class RoomFlowVertical : RoomFlowRoute, IConfiguredBy<PrefabDataRoomFlowVertical>
{
    /// <summary>Rooms of the route by key, in the order of the route.</summary>
    private readonly OptimizedSortedDictionary<string, RoomStatusDataVertical> roomStatusDatas = new();

    private GenFlowControl genFlowControl;
    private FlowLineMove flowLineMove;
    private RoomFlowSaveData roomFlowSaveData;
    private RoomStatusDataVertical nowRoomStatusData;
    private int generateSeed;

    /// <summary>The steps of the floor, and the one that the players have reached.</summary>
    public List<RoomRelationData> Route => genFlowControl.GetAllRoomDatas();

    public int RouteIndex => flowLineMove.CurrRelationIndex;

    public override int RoomIndex => RouteIndex;

    private List<RoomSimpleData> NextRooms => flowLineMove.currRoomRelationData.nextList;

    public override List<RoomSimpleData> GetCurrConnectedRoomDatas() => flowLineMove == null ? [] : NextRooms;

    public override Scene GetConnectedScene(Scene scene, Door door)
    {
        if (scene.nameKey != nowScene.nameKey)
        {
            return null;
        }

        return GetConnectRoomSimpleData(door.Data.direction) is { } next ? SceneManager.Instance.GetScene(next.sceneKeyName) : PrevScene;
    }

    /// <summary>The first room behind the doors of a direction.</summary>
    private RoomSimpleData GetConnectRoomSimpleData(Direction direction) => NextRooms.Find(room => room.connectFrom == direction);

    public override bool IsNeedImmediateRoom(string sceneName) => startScene.name == sceneName;

    public override int[] GetDropList(Brindlex.Table.SceneDropType sceneDropType) => genFlowControl.dropTypeExtra.Get(sceneDropType);

    public override int GetCurrBattleGroupID() => flowLineMove.currRoomSimpleData.extra.battleGroupID;

    public override List<int> GetAllBattleGroupID() => roomStatusDatas.Values.ConvertAll(status => status.roomSimpleData.extra.battleGroupID);

    public override Brindlex.Table.ChapterCollection GetChapterCollection() => genFlowControl.currChapterCollection;

    public override RouteCollectionData GetRouteCollectionData() => genFlowControl.GetRouteCollectionData();

    public override List<ESecretRoomType> GetCurrSecretRoomTypes() => genFlowControl.GetSecretRoomTypes();

    public override List<Scene> GetAllFirstScenes() => genFlowControl.secretRoomList.ConvertAll(room => SceneManager.Instance.GetScene(room.sceneKeyName));

    public override Dictionary<string, BattleLineData> GetBattleLineDatas() => [];

    public override void RestoreRoomFlowSaveData(RoomFlowSaveData data) => roomFlowSaveData = data;

    /// <summary>A record of its own: whoever saves it may write it later.</summary>
    public override RoomFlowSaveData GetRoomFlowSaveData() => flowLineMove == null ? roomFlowSaveData : new RoomFlowSaveData
    {
        roomIndex = flowLineMove.CurrRelationIndex,
        branchIndex = flowLineMove.currBranchIndex,
        roomFlowSeed = generateSeed,
        passedSecretRooms = roomFlowSaveData.passedSecretRooms,
    };

    public override bool IsAhead(Scene scene) => scene.IsSecretRoom
        ? !roomFlowSaveData.passedSecretRooms.Contains(scene.nameKey)
        : scene == nowScene || Route.FindIndex(step => step.nextList.Exists(room => room.sceneKeyName == scene.nameKey)) >= RouteIndex;
}

/// <summary>Where the players are on their route.</summary>
public class FlowLineMove(GenFlowControl genFlowControl)
{
    public RoomRelationData currRoomRelationData;
    public RoomSimpleData currRoomSimpleData;
    public int currBranchIndex;

    public int CurrRelationIndex { get; private set; }

    /// <summary>Starts at a step, in the room that was taken to get there.</summary>
    public void MoveToFirst(int index, int branchIndex)
    {
        var route = genFlowControl.GetAllRoomDatas();
        CurrRelationIndex = index;
        currBranchIndex = branchIndex;
        currRoomRelationData = route[index];
        currRoomSimpleData = index == 0 ? currRoomRelationData.curr : route[index - 1].nextList[branchIndex];
    }

    public void MoveNextScene(string sceneKeyName)
    {
        if (currRoomRelationData.nextList.Find(room => room.sceneKeyName == sceneKeyName) is { } next)
        {
            currRoomSimpleData = next;
            CurrRelationIndex++;
            currRoomRelationData = genFlowControl.GetAllRoomDatas()[CurrRelationIndex];
        }
    }
}
