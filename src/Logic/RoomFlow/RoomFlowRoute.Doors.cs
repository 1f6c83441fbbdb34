/*
 * Sets the doors of a room by the side they face. ResetAllDoorState comes first and shuts the
 * whole room; OpenDoorState and BrokenDoor then change one direction at a time, so a reset after
 * them would undo their work. A direction without a matching door changes nothing.
 */
namespace GameLogic;

/// <summary>The doors of such floors.</summary>
public abstract partial class RoomFlowRoute
{
    /// <summary>Walls up every doorway.</summary>
    protected static void ResetAllDoorState(Scene scene)
    {
        scene.doors.ForEach(door => door.Disappear());
        scene.switchDoors.ForEach(door => door.Close());
    }

    protected static void OpenDoorState(Scene scene, Direction direction)
    {
        foreach (var door in scene.doors)
        {
            if (door.Data.direction == direction)
            {
                door.SetDoorState(Door.DoorState.Open);
            }
        }

        OpenSwitchDoors(scene, direction);
    }

    /// <summary>Shuts the way back for good.</summary>
    protected static void BrokenDoor(Scene scene, Direction direction)
    {
        OpenSwitchDoors(scene, direction);
        foreach (var door in scene.doors)
        {
            if (door.Data.direction == direction)
            {
                // ResetAllDoorState made this door disappear, so it is set open before it is
                // closed and flagged.
                door.SetDoorState(Door.DoorState.Open);
                door.Close();
                door.BrokenDoor = true;
            }
        }
    }

    private static void OpenSwitchDoors(Scene scene, Direction direction)
    {
        foreach (var door in scene.switchDoors)
        {
            if (door.Data.direction == direction)
            {
                door.Open();
            }
        }
    }

    /// <summary>
    /// Called for the way back from a boss room, after BrokenDoor has opened these same switch
    /// doors.
    /// </summary>
    private static void AddPathFindBlock(Scene scene, Direction direction)
    {
        foreach (var door in scene.switchDoors)
        {
            if (door.Data.direction == direction)
            {
                door.AddColliderToPathFindMap();
            }
        }
    }
}
