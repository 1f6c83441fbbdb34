/*
 * Carries out the step into a room: the rooms left behind are put away, the route moves on, and
 * the new room and those that follow it are shown. DoEnterRoom leads, and calls LeaveRoom while
 * the route still stands at the old room.
 */
using CustomEvents;

namespace GameLogic;

public partial class RoomFlowOption
{
    /// <summary>A room is entered once; secret rooms lie beside the way.</summary>
    public override void DoEnterRoom(string sceneName)
    {
        // An unknown name or a second entry ends here, before anything has changed.
        if (!roomStatusDatas.TryGetValue(sceneName, out var status) || status.entered)
        {
            return;
        }

        status.entered = true;
        if (!isInStartRoom)
        {
            // The order matters: LeaveRoom needs the NextRooms of the room being left, and
            // PrepareRoom reads the Route as it is after the move.
            LeaveRoom(sceneName);
            genFlowControl.MoveNextScene(sceneName);
            PrepareRoom(SceneManager.Instance.GetScene(sceneName), Route.currDepth, RevertDirection(Route.currRoomData.connectFrom), NextRooms.ConvertAll(static room => room.connectFrom));
        }

        isInStartRoom = false;
        ShowRoom(nowScene);
        foreach (var room in NextRooms)
        {
            // Only rooms for which PlaceNextRoom returns true get their box enabled and their
            // display updated.
            if (PlaceNextRoom(status, roomStatusDatas[room.sceneKeyName], room.sceneKeyName, room.connectFrom))
            {
                var scene = SceneManager.Instance.GetScene(room.sceneKeyName);
                scene.EnableRoomBox();
                OVEvent.ViewLayerEvent.Invoke(new UpdateSceneDisplay { scene = scene, updatePosition = true });
            }
        }
    }

    /// <summary>The rooms that were not taken are gone, and so is the one before the last.</summary>
    private void LeaveRoom(string entered)
    {
        foreach (var room in NextRooms)
        {
            // The entered room is itself one of NextRooms and has to stay visible.
            if (room.sceneKeyName != entered)
            {
                SceneManager.Instance.GetScene(room.sceneKeyName).DisableRoomBox();
                HideRoom(room.sceneKeyName);
            }
        }

        OVEvent.ViewLayerEvent.Invoke(new ChangeMiniMapState { scene = nowScene, show = false });
        if (PrevScene != null)
        {
            PrevScene.DeInit();
            HideRoom(PrevScene.nameKey);
        }
    }
}
