/*
 * Pairs the pictures of rooms with the scenes of the simulation and keeps what hangs on such a
 * pair: the root of its units, its doors, its area for the camera. Names of scenes to load wait in
 * a queue until LoadAllSceneSync builds them. A DungeonRoom reports itself from its Awake through
 * RefreshDungeonRooms, and pairing fills the dictionaries of pictures and unit roots together, so
 * a scene is in both or in neither. Display events then show, place and register paired rooms, and
 * ClearRooms drops the pairs when the floor goes.
 */
using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The pictures of the floor's rooms and what the camera may see of them.</summary>
public partial class GameManager
{
    /// <summary>Neighbouring rooms may seem to overlap by a rounding.</summary>
    private const float SharedEdge = 0.1f;

    private readonly Dictionary<Scene, DungeonRoom> dungeonRoomSceneDict = [];
    private readonly Dictionary<Scene, Transform> sceneUnitRootDict = [];
    private readonly Dictionary<string, Dictionary<Direction, DoorDisplay>> doorDisplayDict = [];
    /// <summary>
    /// Pictures whose scene was not found or not loaded yet; each later call of RefreshDungeonRooms
    /// tries them again.
    /// </summary>
    private readonly List<DungeonRoom> unpairedRooms = [];
    private readonly Queue<string> shouldLoadScenes = [];

    public bool IsAsyncLoadingScenes => shouldLoadScenes.Count > 0;

    /// <summary>
    /// The null check comes first because a dictionary throws on a null key.
    /// </summary>
    public DungeonRoom GetDungeonRoom(Scene scene) => scene == null ? null : dungeonRoomSceneDict.GetValueOrDefault(scene);

    /// <summary>What the room's unit displays hang below.</summary>
    public Transform GetSceneUnitRoot(Scene scene) => scene == null ? null : sceneUnitRootDict.GetValueOrDefault(scene);

    /// <summary>Finds the rooms of the simulation for a new picture and for those that still wait; returns the new one's.</summary>
    public Scene RefreshDungeonRooms(DungeonRoom room)
    {
        if (!dungeonRoomSceneDict.ContainsValue(room) && !unpairedRooms.Contains(room))
        {
            unpairedRooms.Add(room);
        }

        Scene found = null;
        // The new picture stands last in the list, so the search that ends the loop is its own and
        // gives the result. A scene that is found but not loaded is returned as well, while its
        // picture goes on waiting.
        for (var i = 0; i < unpairedRooms.Count; i++)
        {
            found = SceneManager.Instance.FindUnusedScene(unpairedRooms[i].OriginName);
            if (found is { isLoaded: true } && !dungeonRoomSceneDict.ContainsKey(found))
            {
                Pair(unpairedRooms[i], found);
                // The next picture moves into the freed place, so the index steps back or that one
                // would be skipped.
                unpairedRooms.RemoveAt(i--);
            }
        }

        return found;
    }

    /// <summary>Tells the camera about the rooms that are there from the start.</summary>
    public void UpdateCameraRooms()
    {
        var rooms = GameLogic.GameManager.Instance.RoomFlow is { } flow ? flow.GetAllFirstScenes() : SceneManager.Instance.Scenes;
        foreach (var scene in rooms)
        {
            AddOneCameraRoom(scene);
        }
    }

    public void AddOneCameraRoom(Scene scene)
    {
        // Without a box, or with one of no width, there is no area to hold the camera.
        if (!scene.isLoaded || scene.sceneData.roomBoxData is not { } box || box.size.x == 0)
        {
            return;
        }

        var center = (box.offset + scene.WorldOffset).ToVector2();
        var size = box.size.ToVector2();
        // The box is given by its middle, the area by its lower corner: a middle of (30, 5) and a
        // size of (20, 10) begin at (20, 0).
        var area = new Rect(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);
        var rooms = CameraRig.Instance.Rooms;

        // The way may come back to where a room lay that is not seen again: the camera must not be held by that one.
        foreach (var gone in rooms.FindAll(room => room.Area.Overlaps(area.Grow(-SharedEdge))))
        {
            // Emptied instead of removed, because ids are places in the list and removal would
            // shift the later ones. A room that is entered again empties its own earlier entry
            // here too.
            gone.Area = default;
        }

        rooms.Add(new CameraRoom
        {
            Id = rooms.Count,
            Area = area,
            Sight = GetDungeonRoom(scene)?.Sight.Move(scene.WorldOffset.ToVector2()),
            TransitionDuration = 0,
        });
        // Same number as the Id above: with three rooms in the list the new one gets Id 3, and the
        // count of four less one is 3 again.
        scene.cameraRoomID = rooms.Count - 1;
        SceneManager.Instance.roomIDScenes[scene.cameraRoomID] = scene;
    }

    public void AddDoorDisplay(string sceneKey, DoorDisplay door)
    {
        // On other kinds of room flow nothing is kept, and GetDoorDisplay answers null.
        if (GameLogic.GameManager.Instance.RoomFlow is RoomFlowRoute)
        {
            if (!doorDisplayDict.TryGetValue(sceneKey, out var doors))
            {
                doorDisplayDict[sceneKey] = doors = [];
            }

            // The first door of a direction stays; a later one is ignored without an error.
            doors.TryAdd(door.Entity.Data.direction, door);
        }
    }

    public DoorDisplay GetDoorDisplay(string sceneKey, Direction direction) =>
        doorDisplayDict.TryGetValue(sceneKey, out var doors) ? doors.GetValueOrDefault(direction) : null;

    public void LoadAllSceneSync()
    {
        while (shouldLoadScenes.TryDequeue(out var name))
        {
            RoomBuilder.Build(name);
        }
    }

    private void OnLoadScene(LoadScene e)
    {
        if (Resources.Exists(RoomView.Root + e.sceneName))
        {
            shouldLoadScenes.Enqueue(e.sceneName);
        }
    }

    private void OnUpdateSceneDisplay(UpdateSceneDisplay e)
    {
        if (GetDungeonRoom(e.scene) is not { } room)
        {
            Log.Error("Cannot find current scene's DungeonRoom Compment,Scene name:" + e.scene?.nameKey + "\n");
            return;
        }

        var units = GetSceneUnitRoot(e.scene).GameObject;
        room.GameObject.SetActive(!e.hideRoom);
        units.SetActive(!e.hideRoom);
        // A hidden room ignores the other flags of the event, so its place and doors wait for an
        // event that shows it.
        if (e.hideRoom)
        {
            return;
        }

        if (e.updatePosition)
        {
            Place(room, e.scene);
        }

        if (e.updateDoors)
        {
            UpdateWallAndDoorState(e.scene);
        }

        if (e.realEnterRoom)
        {
            InGameUIManager.instance?.BattleHUDUpdateStatus();
            AddOneCameraRoom(e.scene);
        }
    }

    /// <summary>Doorways that lead somewhere show a door, the others a wall.</summary>
    public static void UpdateWallAndDoorState(Scene scene)
    {
        foreach (var door in scene.doors)
        {
            DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId)?.ShowState();
        }
    }

    private void Pair(DungeonRoom room, Scene scene)
    {
        dungeonRoomSceneDict.Add(scene, room);
        var units = new GameObject("UR_" + scene.nameKey);
        // Without a room flow every unit root starts active; with one, just those of rooms needed
        // at once, as DungeonRoom does with its own object.
        units.SetActive(GameLogic.GameManager.Instance.RoomFlow?.IsNeedImmediateRoom(scene.nameKey) ?? true);
        sceneUnitRootDict.Add(scene, units.Transform);
        // Needs the picture's MiniMapRoot, which must therefore be set before its Awake can lead
        // here.
        Place(room, scene);
        room.GameObject.Name = scene.nameKey;
        scene.isUsed = true;
    }

    /// <summary>Before the map is looked at.</summary>
    public void UpdateMiniMaps()
    {
        foreach (var room in dungeonRoomSceneDict.Values)
        {
            room.UpdateMiniMap();
        }
    }

    /// <summary>How far the middle of the map comes on its way: no further out than the rooms that are drawn there.</summary>
    public Vector2 KeepOnMiniMap(Vector2 from, Vector2 to)
    {
        // Both limits start at the present place, so a map that is already outside is not pulled
        // in, only kept from going further out. From x = 0 with rooms from 10 to 30, a move to -5
        // ends at 0 and one to 40 at 30.
        var (low, high, isEmpty) = (from, from, true);
        foreach (var (scene, room) in dungeonRoomSceneDict)
        {
            if (room.MiniMap.Exists(static part => part.Enabled))
            {
                low = Vector2.Min(low, scene.ColliderBound.LowerBound.ToVector2());
                high = Vector2.Max(high, scene.ColliderBound.UpperBound.ToVector2());
                isEmpty = false;
            }
        }

        return isEmpty ? to : Vector2.Clamp(to, low, high);
    }

    private static void Place(DungeonRoom room, Scene scene)
    {
        room.Transform.Position = scene.WorldOffset.ToVector();
        room.MiniMapRoot.Position = room.Transform.Position;
    }

    public void ClearRooms()
    {
        foreach (var (scene, room) in dungeonRoomSceneDict)
        {
            GameObject.Destroy(room.GameObject);
            // The minimap shapes need no line here, since the picture destroys their root in its
            // OnDestroy.
            GameObject.Destroy(sceneUnitRootDict[scene].GameObject);
        }

        dungeonRoomSceneDict.Clear();
        sceneUnitRootDict.Clear();
        doorDisplayDict.Clear();
        unpairedRooms.Clear();
        CameraRig.Instance?.LeaveRooms();
        LightingPostProcess.LeaveRooms();
    }
}
