/*
 * Builds the floor from a seed and puts the players at the step they had reached. PrepareData
 * makes the route and its secret rooms and fills roomStatusDatas; StartGenerateMap then adds and
 * furnishes a scene for each entry, adds the secret rooms and places the start scene. The random
 * source is seeded first, so that what is drawn from it afterwards follows the seed.
 */
using DungeonCookEx;

namespace GameLogic;

public partial class RoomFlowVertical
{
    /// <summary>Fails when the tables make no route or one of its rooms does not exist: nobody could play such a floor.</summary>
    public override void StartGenerateMap(int seed)
    {
        // A restored record wins over the argument: its seed is used, so that a run that is gone
        // on with is laid out from the seed it began with.
        roomFlowSaveData ??= new RoomFlowSaveData { roomFlowSeed = seed };
        generateSeed = roomFlowSaveData.roomFlowSeed;
        Log.Info("Start RoomFlowVertical generate map , seed is " + generateSeed);
        RoomFlowRandom.Instance.Init(generateSeed);
        PrepareData();
        AddScenes(roomStatusDatas.Keys);
        foreach (var status in roomStatusDatas.Values)
        {
            var scene = SceneManager.Instance.GetScene(status.roomSimpleData.sceneKeyName);
            Furnish(scene);
            scene.SceneDropType = status.roomSimpleData.extra.dropType;
            status.InitRoomFlowDoors(scene.nameKey);
        }

        foreach (var room in genFlowControl.secretRoomList)
        {
            AddSecretRoom(room.sceneKeyName);
        }

        // At step 0 this is the step's own room; at step 3 with branch 1 it is
        // route[2].nextList[1], the room that was chosen on the way there.
        flowLineMove.MoveToFirst(roomFlowSaveData.roomIndex, roomFlowSaveData.branchIndex);
        PlaceStartScene(SceneManager.Instance.GetScene(flowLineMove.currRoomSimpleData.sceneKeyName), roomFlowSaveData.roomIndex == 0);
        nowRoomStatusData = roomStatusDatas[nowScene.nameKey];
    }

    /// <summary>
    /// The steps hand data on through genFlowControl, so their order matters: the secret rooms are
    /// set up on a finished route, and the nodes cooked from them go back into the flow before the
    /// rooms are listed by key.
    /// </summary>
    private void PrepareData()
    {
        var changes = LogicSceneChangeManager.Instance;
        genFlowControl = new GenFlowControl();
        if (!genFlowControl.GenerateFlow(changes.Chapter, changes.Episode, BattleData.playCount, generateSeed))
        {
            throw new InvalidOperationException($"The battle cannot start: chapter {changes.Chapter}, episode {changes.Episode} has no route for {BattleData.playCount} players.");
        }

        if (DebugOptions.Instance.FirstRoom is { } tried)
        {
            genFlowControl.BeginIn(tried);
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
}
