using DungeonCook;

namespace GameLogic;

[DataFor(typeof(RoomFlowOption))]
public class PrefabDataRoomFlowOption : PrefabData
{
    /// <summary>The rules of the floor.</summary>
    [Ref(typeof(SceneFlowDatabase))] public int sceneFlowDataID;
}

/// <summary>A floor of choices: every room has up to three doors on, each with a sign of what waits behind it.</summary>
/// <remarks>Told in parts: laying the floor out in Generate, walking through it in Enter, what doors show in Signs.</remarks>
public partial class RoomFlowOption : RoomFlowRoute
{
    /// <summary>Rooms of the floor by key, in the order of the route.</summary>
    private readonly OptimizedSortedDictionary<string, RoomStatusData> roomStatusDatas = new();

    private GenFlowControl genFlowControl;

    public new PrefabDataRoomFlowOption Data => base.Data as PrefabDataRoomFlowOption;

    public ProcedureData Route => genFlowControl.ProcedureData;

    /// <summary>The rooms that the current one offers.</summary>
    private List<RoomSimpleData> NextRooms => Route.currConnectedRoomDatas;

    public override Scene GetConnectedScene(Scene scene, Door door)
    {
        if (scene != nowScene)
        {
            return null;
        }

        return GetConnectRoomSimpleData(door.Data.direction) is { } next ? SceneManager.Instance.GetScene(next.sceneKeyName)
            : door.Data.direction == RevertDirection(Route.currRoomData.connectFrom) ? PrevScene
            : null;
    }

    public RoomSimpleData GetConnectRoomSimpleData(Direction direction) => NextRooms.Find(room => room.connectFrom == direction);

    public override List<Scene> GetAllFirstScenes() => Route.secretRoomList.ConvertAll(static room => SceneManager.Instance.GetScene(room.sceneKeyName));

    public override bool IsNeedImmediateRoom(string sceneName) =>
        sceneName == startScene.name || Route.secretRoomList.Exists(room => room.sceneKeyName == sceneName);

    /// <summary>Empty where the current room pays like any other.</summary>
    public override List<int> GetCurrSceneDrops() =>
        Route.sceneFlowData.rewardDatas.TryGetValue(Route.currRoomData.rewardType, out var reward) ? [.. reward.dropLists] : [];

    public override Dictionary<string, BattleLineData> GetBattleLineDatas() =>
        Route.currRoomData.sceneType == SceneType.Challenge && Route.battleLineMap.TryGetValue(Route.currRoomData.rewardType, out var lines) ? lines : base.GetBattleLineDatas();

    public override List<ESecretRoomType> GetCurrSecretRoomTypes() => genFlowControl.SecretRoomProcedure.GetSecretRoomTypes();
}
