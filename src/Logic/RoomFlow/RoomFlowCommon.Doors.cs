/*
 * Turns the door units in a room's data into records with a direction, a fixed flag and a point on
 * the room box's edge. GetRoomFlowDoorFromScene picks out the doors and has GetDoorConnectPosition
 * move each one. RevertDirection serves the way back: a room entered going Right is left again
 * through its Left door. The methods are static and keep no state between calls.
 */
namespace GameLogic;

/// <summary>Where rooms join.</summary>
public partial class RoomFlowCommon
{
    public static Direction RevertDirection(Direction direction) => direction switch
    {
        Direction.Right => Direction.Left,
        Direction.Up => Direction.Down,
        Direction.Down => Direction.Up,
        _ => Direction.Right,
    };

    /// <summary>A door's place moved straight out onto the edge of the room box.</summary>
    public static LSVector2 GetDoorConnectPosition(string sceneName, SceneData sceneData, LSVector2 doorPosition, Direction direction)
    {
        // Half the size reaches from the centre to an edge: with centre 0 and width 6.4, a Right
        // door gets x = -3.2 and keeps its y.
        var (center, half) = (sceneData.roomBoxData.offset, sceneData.roomBoxData.size / 2);
        switch (direction)
        {
            case Direction.Right:
                doorPosition.x = center.x - half.x;
                break;
            case Direction.Up:
                doorPosition.y = center.y - half.y;
                break;
            case Direction.Left:
                doorPosition.x = center.x + half.x;
                break;
            case Direction.Down:
                doorPosition.y = center.y + half.y;
                break;
        }

        CheckOnGrid("x", doorPosition.x);
        CheckOnGrid("y", doorPosition.y);
        return doorPosition;

        void CheckOnGrid(string axis, FP value)
        {
            // One cell in hundredths, matching cellSize. The small addition keeps float error from
            // truncating 0.64 to 63; 0.64 gives 64 and passes, 0.70 gives 70, remainder 6, and is
            // logged. The position is returned unchanged either way.
            const int cell = 32;
            var hundredths = (int)((MathF.Abs(value.AsFloat()) + 0.0001f) * 100);
            if (hundredths % cell != 0)
            {
                Log.Error($"{axis} error {sceneName} {hundredths} {value.AsFloat()} {hundredths % cell} {direction}");
            }
        }
    }

    /// <summary>One record for each door of a room, in the order of its units.</summary>
    public static List<RoomFlowDoor> GetRoomFlowDoorFromScene(string sceneName, SceneData sceneData)
    {
        var doors = new List<RoomFlowDoor>();
        foreach (var unit in sceneData.units)
        {
            if (PrefabDataManager.Instance.GetPrefaData(unit.prefabHash) is PrefabDataDoor door)
            {
                var place = new LSVector2(unit.transform.position.x, unit.transform.position.y);
                doors.Add(new RoomFlowDoor
                {
                    direction = door.direction,
                    isFixed = door.isFixed,
                    position = GetDoorConnectPosition(sceneName, sceneData, place, door.direction),
                });
            }
        }

        return doors;
    }
}
