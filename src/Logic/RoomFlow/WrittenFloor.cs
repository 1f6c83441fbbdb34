/*
 * Sets up a floor whose rooms are loaded scenes in a fixed row. StartGenerateMap collects the
 * rooms, gives each its length, depth and type, and places them door to door; EndGenerateMap then
 * opens or closes what lies between them. The order of the rooms list carries the layout: depth
 * and neighbours are read from it, so StartGenerateMap has to run first.
 */
using System.Linq;

namespace GameLogic;

/// <summary>A floor that is written by hand. Its main scene names the rooms, each of which joins the one before on the right; or it is the only room itself.</summary>
public class WrittenFloor : RoomFlowCommon
{
    private readonly List<Scene> rooms = [];

    /// <summary>
    /// Rooms explored less one: with 3 explored it is 2, and before the first it is held at 0.
    /// </summary>
    public override int RoomIndex => Math.Max(0, rooms.FindAll(GameManager.Instance.allExploredScenes.Contains).Count - 1);

    public static bool IsWritten(SceneData main) => main.hasRoom || main.subScenes is { Length: > 0 };

    public override void StartGenerateMap(int seed)
    {
        SceneManager.Instance.relicCandidates.Clear();
        SceneManager.Instance.relicCandidates.AddRange(holdScene.sceneData.relicCandidates ?? []);
        rooms.AddRange(SceneManager.Instance.Scenes.FindAll(static scene => scene.sceneLoadCondition == SceneLoadCondition.NeedLoadWithInit));
        foreach (var room in rooms)
        {
            room.battleFloor = BattleFloor;
            // The battle search filters by this length, so it is kept at 1 or more.
            room.roomLength = Math.Max(1, GetRoomLength(room.name));
            room.depth = rooms.IndexOf(room) + 1;
            SetSpwanpointTypeSingle(room, GetSpawnerDataType(room.name), -1, true);
            room.MakeupChunkDict();
        }

        // Goes from left to right, as each room is placed by the offset that the one before has
        // just got.
        for (var i = 1; i < rooms.Count; i++)
        {
            Join(rooms[i - 1], rooms[i]);
        }
    }

    /// <summary>Opens the doors between the rooms, walls up the others and fills the slots.</summary>
    public override void EndGenerateMap()
    {
        foreach (var room in rooms)
        {
            foreach (var door in room.doors)
            {
                if (GetConnectedScene(room, door) == null)
                {
                    door.Disappear();
                }
                else
                {
                    door.SetDoorState(Door.DoorState.Open);
                }
            }

            // Needs the door states set above: a wall opens where an open door has the same
            // direction.
            foreach (var wall in room.switchDoors)
            {
                if (room.doors.Exists(door => door.CurrentState == Door.DoorState.Open && door.Data.direction == wall.Data.direction))
                {
                    wall.Open();
                }
                else
                {
                    wall.Close();
                }
            }

            SceneManager.Instance.ConfirmSceneRelic(room);
        }
    }

    /// <summary>One goes on by the door that is entered leftward from the next room.</summary>
    public override Scene GetConnectedScene(Scene scene, Door door) => door.Data.direction switch
    {
        Direction.Left => rooms.ElementAtOrDefault(rooms.IndexOf(scene) + 1),
        Direction.Right => rooms.ElementAtOrDefault(rooms.IndexOf(scene) - 1),
        _ => null,
    };

    /// <summary>
    /// Null where no room lies behind the door, as at the ends of the row.
    /// </summary>
    public override Door GetConnectedDoor(Scene scene, Door door) =>
        GetConnectedScene(scene, door)?.doors.Find(other => other.Data.direction == RevertDirection(door.Data.direction));

    public override List<Scene> GetAllFirstScenes() => rooms;

    public override RouteCollectionData GetRouteCollectionData() => new() { maxRoom = rooms.Count, maxRoomOneEpisode = { rooms.Count } };

    protected override FP GetShareOfWay(Scene scene) => LSMath.Share(scene.depth, rooms.Count);

    private static void Join(Scene left, Scene right)
    {
        var exit = GetRoomFlowDoorFromScene(left.name, left.sceneData).Find(static door => door.direction == Direction.Left);
        var entrance = GetRoomFlowDoorFromScene(right.name, right.sceneData).Find(static door => door.direction == Direction.Right);
        if (exit == null || entrance == null)
        {
            throw new InvalidOperationException($"The battle cannot start: no doors join {left.name} and {right.name}.");
        }

        // Makes both doors meet: with the left room at 10, its exit at 20 and the entrance at -5,
        // the right room goes to 35, and its entrance stands at 30 like the exit.
        var place = left.WorldOffset + exit.position - entrance.position;
        right.sceneWorldOffset = right.cacheInitSceneWorldOffset = new LSVector(place.x, place.y, FP.Zero);
    }
}
