using DungeonCookEx;

namespace GameLogic;

public partial class RoomFlowVertical
{
    /// <summary>Rooms wait here, in cells, until the players come near.</summary>
    private const int waitingPlace = 500;

    private const int secretRoomDistance = 300;

    private int secretRoomPos;

    /// <summary>Fails when the tables make no route or one of its rooms does not exist: nobody could play such a floor.</summary>
    public override void StartGenerateMap(int seed)
    {
        roomFlowSaveData ??= new RoomFlowSaveData { roomFlowSeed = seed };
        generateSeed = roomFlowSaveData.roomFlowSeed;
        Log.Info("Start RoomFlowVertical generate map , seed is " + generateSeed);
        RoomFlowRandom.Instance.Init(generateSeed);
        PrepareData();
        secretRoomPos = waitingPlace;
        isInStartRoom = true;
        AddScenes();
        foreach (var status in roomStatusDatas.Values)
        {
            var scene = SceneManager.Instance.GetScene(status.roomSimpleData.sceneKeyName);
            Furnish(scene);
            scene.SceneDropType = status.roomSimpleData.extra.dropType;
            status.InitRoomFlowDoors();
        }

        foreach (var room in genFlowControl.secretRoomList)
        {
            AddSecretRoom(room);
        }

        flowLineMove.MoveToFirst(roomFlowSaveData.roomIndex, roomFlowSaveData.branchIndex);
        nowScene = startScene = SceneManager.Instance.GetScene(flowLineMove.currRoomSimpleData.sceneKeyName);
        nowRoomStatusData = roomStatusDatas[nowScene.nameKey];
        PlaceStartScene();
    }

    private void PrepareData()
    {
        var changes = LogicSceneChangeManager.Instance;
        genFlowControl = new GenFlowControl();
        if (!genFlowControl.GenerateFlow(changes.Chapter, changes.Episode, BattleData.playCount, generateSeed))
        {
            throw new InvalidOperationException($"The battle cannot start: chapter {changes.Chapter}, episode {changes.Episode} has no route for {BattleData.playCount} players.");
        }

        flowLineMove = new FlowLineMove(genFlowControl);
        UpdateLastSecretRoomTypesToFlow();
        genFlowControl.SetupSecretScene();
        CookSecretRoomList(genFlowControl.secretRoomDatas, genFlowControl.secretRoomNum);
        genFlowControl.PrepareSecretScenes(secretRoomNodeList);
        UpdateLastSecretRoomTypesToLogic();
        foreach (var room in genFlowControl.GetAllScenes())
        {
            roomStatusDatas.Add(room.sceneKeyName, new RoomStatusDataVertical { roomSimpleData = room });
        }

        RoomFlowBHTreeLogger.logd("spawn finished");
    }

    /// <summary>Every room waits outside the floor; the main scene is done with and is not loaded.</summary>
    private void AddScenes()
    {
        foreach (var key in roomStatusDatas.Keys)
        {
            SceneManager.Instance.AddNewScene(key);
        }

        FP distance = waitingPlace * cellSize;
        foreach (var scene in SceneManager.Instance.Scenes)
        {
            scene.sceneLoadCondition = SceneLoadCondition.NotLoad;
            scene.sceneWorldOffset = scene.cacheInitSceneWorldOffset = new LSVector(-distance, distance, FP.Zero);
            scene.needDisplaceUnit = true;
            scene.roomLength = GetRoomLength(scene.name);
        }
    }

    private void Furnish(Scene scene)
    {
        scene.sceneLoadCondition = SceneLoadCondition.NeedLoadWithInit;
        scene.battleFloor = BattleFloor;
        SetSpwanpointType(scene, GetSpawnerDataType(scene.name), false);
        SetPortalReplaceIndex(scene);
        scene.MakeupChunkDict();
    }

    private void AddSecretRoom(SecretRoomSimpleData room)
    {
        var scene = SceneManager.Instance.AddNewScene(room.sceneKeyName);
        scene.sceneWorldOffset = scene.cacheInitSceneWorldOffset = new LSVector(waitingPlace * cellSize, secretRoomPos * cellSize, FP.Zero);
        secretRoomPos += secretRoomDistance;
        Furnish(scene);
        scene.depth = 1;
        scene.isSecret = true;
    }

    private void PlaceStartScene()
    {
        startScene.sceneWorldOffset = startScene.cacheInitSceneWorldOffset = LSVector.zero;
        startScene.needDisplaceUnit = false;
        startScene.depth = 1;
        if (roomFlowSaveData.roomIndex == 0)
        {
            SetSpwanpointType(startScene, ESpawnerDataType.Starter, false);
        }

        startScene.MakeupChunkDict();
    }
}
