/*
 * Finds the points where players stand at doors, in the current room and in the next ones. Both
 * public lookups rely on GetSceneDoorPosition, which shifts the door's platform position by the
 * size of its box.
 */
namespace GameLogic;

public partial class RoomFlowVertical
{
    /// <summary>Keeps a player a hair inside the door it stands in.</summary>
    private static readonly FP nudge = 0.01f;

    private static readonly LSVector2 intoRoom = new(0, 1.5f);

    /// <summary>Secret rooms have a gate alone.</summary>
    public override LSVector2 GetCurrSceneDoorPosition() =>
        nowScene.doors.Count == 0 && (nowScene.inPortal ?? nowScene.inOutPortal) is { } gate ? gate.Position : GetSceneDoorPosition(nowScene, Direction.Up) + intoRoom;

    public override LSVector2 GetConnectedDoorPosition(int index)
    {
        // An index past the list, or an exit without a door, gives the host player's own position.
        if (index >= NextRooms.Count || nowRoomStatusData.GetRoomFlowDoor(NextRooms[index].connectFrom) is not { } door)
        {
            return GameManager.Instance.GetHostPlayer().Position;
        }

        return GetSceneDoorPosition(SceneManager.Instance.GetScene(NextRooms[index].sceneKeyName), RevertDirection(door.direction));
    }

    /// <summary>The standing point behind a room's door.</summary>
    private static LSVector2 GetSceneDoorPosition(Scene scene, Direction direction)
    {
        if (scene.doors.Find(door => door.Data.direction == direction) is not { } found)
        {
            // With no door on that side the answer is the origin, which GetCurrSceneDoorPosition
            // turns into (0, 1.5).
            return LSVector2.zero;
        }

        var box = found.PlatformBoxData;
        var position = scene.GetDisplacePosition(found.Position) + box.offset;
        // The shift goes against the door's direction: at a right door, a box 2 wide moves the
        // point 1.99 to the left. Up takes the full height, without the nudge.
        return direction switch
        {
            Direction.Right => position - new LSVector2(box.size.x - nudge, FP.Zero),
            Direction.Up => position - new LSVector2(FP.Zero, box.size.y),
            Direction.Left => position + new LSVector2(box.size.x - nudge, FP.Zero),
            _ => position + new LSVector2(FP.Zero, box.size.y - nudge),
        };
    }
}
