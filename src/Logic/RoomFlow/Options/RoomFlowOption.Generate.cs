/*
 * Lays out the floor of choices from a seed and opens its ways on. StartGenerateMap has
 * PrepareData work out the route and fill roomStatusDatas, then adds, furnishes and sets up the
 * doors of those rooms before entering the first. EndGenerateMap reads the route through
 * genFlowControl, so it must run later.
 */
using DungeonCook;

namespace GameLogic;

public partial class RoomFlowOption
{
    public override void StartGenerateMap(int seed)
    {
        Log.Info("Start RoomFlowOption generate map , seed is " + seed);
        // Comes before PrepareData, because CookSecretRoomList may draw from this generator and
        // the seed must decide that draw.
        RoomFlowRandom.Instance.Init(seed);
        PrepareData(seed);
        AddScenes(roomStatusDatas.Keys);
        foreach (var (key, status) in roomStatusDatas)
        {
            var scene = SceneManager.Instance.GetScene(key);
            Furnish(scene);
            if (Route.sceneExtraDataMap.TryGetValue(key, out var extra))
            {
                // The room has its own already, and gets them again with these.
                scene.ClearSceneExtensions();
                scene.AddSceneExtensions([.. extra.sceneExtensionList]);
            }

            status.InitRoomFlowDoors(key);
        }

        Route.secretRoomList.ForEach(room => AddSecretRoom(room.sceneKeyName));
        PlaceStartScene(SceneManager.Instance.GetScene(roomStatusDatas.Keys[0]), true);
        genFlowControl.EnterFirstScene();
    }

    public override void EndGenerateMap()
    {
        ResetAllDoorState(nowScene);
        NextRooms.ForEach(room => OpenDoorState(nowScene, room.connectFrom));
    }

    private void PrepareData(int seed)
    {
        genFlowControl = new GenFlowControl();
        genFlowControl.InitData(Data.sceneFlowDataID, seed);
        // Without a route this throws before any room is recorded in roomStatusDatas.
        if (!genFlowControl.PrepareBranchScheme())
        {
            throw new InvalidOperationException($"The battle cannot start: scene flow {Data.sceneFlowDataID} gives no route.");
        }

        genFlowControl.PrepareScenes();
        // Copies the kinds of the floor before, which CookSecretRoomList puts last;
        // UpdateLastSecretRoomTypesToLogic later overwrites their source with this floor's.
        UpdateLastSecretRoomTypesToFlow();
        genFlowControl.SetupSecretScene();
        CookSecretRoomList(Route.sceneFlowData.secretRoomDatas, Route.secretRoomNum);
        genFlowControl.PrepareSecretScenes(secretRoomNodeList);
        UpdateLastSecretRoomTypesToLogic();
        foreach (var room in Route.GetAllScenes())
        {
            roomStatusDatas.Add(room.sceneKeyName, new RoomStatusData { roomSimpleData = room });
        }

        RoomFlowBHTreeLogger.logd("spawn finished");
    }
}
