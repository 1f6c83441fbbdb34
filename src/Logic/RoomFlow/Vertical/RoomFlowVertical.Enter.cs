using CustomEvents;

namespace GameLogic;

public partial class RoomFlowVertical
{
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
            LeaveRoom(sceneName);
            flowLineMove.MoveNextScene(sceneName);
            nowRoomStatusData = status;
            PrepareRoom(scene, 1, Direction.Up, NextRooms.ConvertAll(static room => room.connectFrom));
        }

        isInStartRoom = false;
        ShowRoom(nowScene);

        // All lie against the exit; only the one that is chosen gets its room box.
        NextRooms.ForEach(room => PlaceNextRoom(status, roomStatusDatas[room.sceneKeyName], room.sceneKeyName, room.connectFrom));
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

        // They all lie at the same place: whoever comes there must not get into another.
        next.ForEach(static room => SceneManager.Instance.GetScene(room.sceneKeyName).DisableRoomBox());
        SceneManager.Instance.GetScene(next[index].sceneKeyName).EnableRoomBox();
        return index;
    }

    /// <summary>The rooms that were not taken, and the one before the last, are not seen again.</summary>
    private void LeaveRoom(string next)
    {
        Pass(nowScene);
        foreach (var room in NextRooms)
        {
            HideRoom(room.sceneKeyName);
            if (room.sceneKeyName != next)
            {
                Pass(SceneManager.Instance.GetScene(room.sceneKeyName));
            }
        }

        OVEvent.ViewLayerEvent.Invoke(new ChangeMiniMapState { scene = nowScene, show = false });
        if (PrevScene != null)
        {
            if (!string.IsNullOrEmpty(PrevScene.ConnectedSecretName))
            {
                HideRoom(PrevScene.ConnectedSecretName);
            }

            HideRoom(PrevScene.nameKey);
        }
    }

    /// <summary>A run that is gone on with later opens no other way to what lies behind the room.</summary>
    private void Pass(Scene room)
    {
        if (room.ConnectedSecretName is { } secret)
        {
            roomFlowSaveData.passedSecretRooms.Add(secret);
        }
    }
}
