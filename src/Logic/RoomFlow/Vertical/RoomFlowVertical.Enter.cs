using CustomEvents;
using DungeonCookEx;

namespace GameLogic;

public partial class RoomFlowVertical
{
    /// <summary>The floor's first room is entered as it stands.</summary>
    private bool isInStartRoom = true;

    public override void EndGenerateMap()
    {
        ResetAllDoorState(nowScene);
        OpenDoorState(nowScene, Direction.Down);
        if (roomFlowSaveData.roomIndex != 0)
        {
            BrokenDoor(nowScene, Direction.Up);
        }
    }

    public override void DoEnterRoom(string sceneName)
    {
        var scene = SceneManager.Instance.GetScene(sceneName);
        if (scene is { isSecret: true })
        {
            ShowRoom(scene);
            return;
        }

        if (!roomStatusDatas.TryGetValue(sceneName, out var status) || status.entered)
        {
            return;
        }

        status.entered = true;
        if (!isInStartRoom)
        {
            LeaveRoom();
            flowLineMove.MoveNextScene(sceneName);
            PrevScene = nowScene;
            nowScene = scene;
            nowRoomStatusData = status;
            PrepareRoom();
        }

        isInStartRoom = false;
        ShowRoom(nowScene);
        InitBranchScenes();
    }

    /// <summary>Opens one of the next rooms; an index that is none of them is moved to the nearest.</summary>
    public override int EnableBranchByIndex(int index)
    {
        var (current, next) = (flowLineMove.currRoomRelationData.curr.sceneKeyName, NextRooms);
        if (index < 0 || index >= next.Count)
        {
            Log.Error($"EnableBranchByIndex Error. select {index} {current} {next.Count}");
            if (next.Count == 0)
            {
                return 0;
            }

            index = Math.Clamp(index, 0, next.Count - 1);
        }

        Log.Info($"EnableBranchByIndex. select {index} curr scene {current} next scene {string.Join(' ', next.ConvertAll(room => room.sceneKeyName))}");
        flowLineMove.currBranchIndex = index;
        SceneManager.Instance.GetScene(next[index].sceneKeyName).EnableRoomBox();
        return index;
    }

    private static void ShowRoom(Scene scene) =>
        OVEvent.ViewLayerEvent.Invoke(new UpdateSceneDisplay { scene = scene, updatePosition = true, updateDoors = true, realEnterRoom = true });

    private static void HideRoom(string sceneName) =>
        OVEvent.ViewLayerEvent.Invoke(new UpdateSceneDisplay { scene = SceneManager.Instance.GetScene(sceneName), hideRoom = true });

    /// <summary>The rooms that were not taken, and the one before the last, are not seen again.</summary>
    private void LeaveRoom()
    {
        NextRooms.ForEach(room => HideRoom(room.sceneKeyName));
        OVEvent.ViewLayerEvent.Invoke(new ChangeMiniMapState { scene = nowScene, show = false });
        if (flowLineMove.currRoomRelationData.prev is { } previous)
        {
            if (!string.IsNullOrEmpty(SceneManager.Instance.GetScene(previous.sceneKeyName).ConnectedSecretName))
            {
                HideRoom(SceneManager.Instance.GetScene(previous.sceneKeyName).ConnectedSecretName);
            }

            HideRoom(previous.sceneKeyName);
        }
    }

    private void PrepareRoom()
    {
        nowScene.Init();
        nowScene.depth = 1;
        nowScene.DisplaceUnit();
        ResetAllDoorState(nowScene);
        BrokenDoor(nowScene, Direction.Up);
        if (nowScene.SpawnerDataType == ESpawnerDataType.Boss)
        {
            AddPathFindBlock(nowScene, Direction.Up);
        }

        NextRooms.ForEach(room => OpenDoorState(nowScene, room.connectFrom));
    }

    /// <summary>Puts all next rooms against the exit; only the one that is chosen gets its room box.</summary>
    private void InitBranchScenes()
    {
        foreach (var room in NextRooms)
        {
            if (nowRoomStatusData.GetRoomFlowDoor(room.connectFrom) is not { } source)
            {
                Log.Error($"src room {nowScene.nameKey} have no {room.connectFrom}");
                continue;
            }

            var back = RevertDirection(source.direction);
            if (roomStatusDatas[room.sceneKeyName].GetRoomFlowDoor(back) is not { } destination)
            {
                Log.Error($"des room {room.sceneKeyName} have no {back}");
                continue;
            }

            var scene = SceneManager.Instance.GetScene(room.sceneKeyName);
            var place = source.position + nowScene.WorldOffset - destination.position;
            scene.sceneWorldOffset = new LSVector(place.x, place.y, FP.Zero);
            scene.Init();
            ResetAllDoorState(scene);
            OpenDoorState(scene, back);
        }
    }
}
