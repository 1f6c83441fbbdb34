using DungeonCook;

namespace GameLogic;

public class PrefabDataRoomFlowOption : PrefabData, IFloorData
{
    /// <summary>The rules of the floor.</summary>
    [Ref(typeof(SceneFlowDatabase))] public int sceneFlowDataID;

    public int RoomCount => SceneFlowDatabase.Instance.Get(sceneFlowDataID).maxDepth;
}

/// <summary>A floor of choices: every room has up to three doors on, each with a sign of what waits behind it.</summary>
/// <remarks>Told in parts: laying the floor out in Generate, walking through it in Enter.</remarks>
public partial class RoomFlowOption : RoomFlowRoute, IConfiguredBy<PrefabDataRoomFlowOption>
{
    /// <summary>Rooms of the floor by key, in the order of the route.</summary>
    private readonly OptimizedSortedDictionary<string, RoomStatusData> roomStatusDatas = new();

    private GenFlowControl genFlowControl;

    public new PrefabDataRoomFlowOption Data => base.Data as PrefabDataRoomFlowOption;

    public ProcedureData Route => genFlowControl.ProcedureData;

    public override int RoomIndex => Math.Max(0, Route.currDepth - 1);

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

    /// <summary>The sprite that tells what waits behind a door: what a fight pays, or what the room is. None for doors of other rooms.</summary>
    public string GetConnectedSceneIcon(Scene scene, Door door)
    {
        var config = GameConfig.Instance.roomFlowOptionConfigData;
        if (scene != nowScene)
        {
            return null;
        }

        if (GetConnectRoomSimpleData(door.Data.direction) is not { } next)
        {
            return config?.brokenDoorIcon;
        }

        if (next.sceneType == SceneType.Challenge)
        {
            return config?.rewardIcons.TryGetValue(next.rewardType, out var reward) == true ? reward.rewardIcon : null;
        }

        if (Route.sceneExtraDataMap.TryGetValue(next.sceneKeyName, out var extra))
        {
            return extra.sprite;
        }

        Log.Error($"can not find scene [{next.sceneKeyName}] icon");
        return null;
    }

    private RoomSimpleData GetConnectRoomSimpleData(Direction direction) => NextRooms.Find(room => room.connectFrom == direction);

    public override List<Scene> GetAllFirstScenes() => Route.secretRoomList.ConvertAll(static room => SceneManager.Instance.GetScene(room.sceneKeyName));

    public override bool IsNeedImmediateRoom(string sceneName) =>
        sceneName == startScene.name || Route.secretRoomList.Exists(room => room.sceneKeyName == sceneName);

    /// <summary>Empty where the current room pays like any other.</summary>
    public override List<int> GetCurrSceneDrops()
    {
        if (Route.sceneFlowData.rewardDatas.TryGetValue(Route.currRoomData.rewardType, out var reward))
        {
            return [.. reward.dropLists];
        }

        Log.Warning("reward type error " + Route.currRoomData.rewardType);
        return [];
    }

    /// <summary>Neither was it entered before, nor did the players choose another in its place.</summary>
    public override bool IsAhead(Scene scene) => scene.IsSecretRoom || scene == nowScene || (scene.RoomBoxEnabled && !roomStatusDatas[scene.nameKey].entered);

    protected override FP GetShareOfWay(Scene scene) => LSMath.Share(Route.currDepth, Route.sceneFlowData.maxDepth);

    public override Dictionary<string, BattleLineData> GetBattleLineDatas() =>
        Route.currRoomData.sceneType == SceneType.Challenge && Route.battleLineMap.TryGetValue(Route.currRoomData.rewardType, out var lines) ? lines : base.GetBattleLineDatas();

    public override List<ESecretRoomType> GetCurrSecretRoomTypes() => genFlowControl.SecretRoomProcedure.GetSecretRoomTypes();
}
