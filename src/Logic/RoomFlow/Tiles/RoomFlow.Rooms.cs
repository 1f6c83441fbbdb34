/*
 * Turns the generated layout into scenes and answers which room lies behind a door.
 * StartGenerateMap runs the generator, writes load state, extensions and neighbours to each room's
 * SceneSimple, and then has the scenes set up. EndGenerateMap matches the doors of the scenes with
 * the joined doors of the layout. That fills doorConnectedRoomFlowTile, which GetConnectedScene
 * and GetConnectedDoor read, so they depend on it having run.
 */
using System.Linq;
using System.Text;

namespace GameLogic;

/// <summary>The floor that came of the layout: its rooms, and what lies behind their doors.</summary>
public partial class RoomFlow
{
    /// <summary>By the share of the floor that was seen, since no two are of one size.</summary>
    public override int RoomIndex
    {
        get
        {
            var rooms = SceneManager.Instance.Scenes.FindAll(static scene => !scene.IsSecretRoom);
            var seen = rooms.FindAll(GameManager.Instance.allExploredScenes.Contains).Count;
            // Scales the rooms seen to the range from 0 to RoomCount - 1, rounded down: with a
            // RoomCount of 11, 21 rooms and 6 seen, 5 * 10 / 20 gives 2. Multiplying first keeps
            // the fraction from being lost early, and the inner Max avoids a division by zero when
            // there is only one room.
            return Math.Max(0, seen - 1) * (Data.RoomCount - 1) / Math.Max(1, rooms.Count - 1);
        }
    }

    public override void StartGenerateMap(int seed)
    {
        ResetSeed();
        UpdateLastSecretRoomTypesToFlow();
        GenerateMap(seed);
        OuputGenerateResult();
        UpdateLastSecretRoomTypesToLogic();
        SceneManager.Instance.Scenes.ForEach(static scene => scene.sceneLoadCondition = SceneLoadCondition.NotLoad);
        foreach (var room in GetAllRooms())
        {
            var scene = room.relevanceSceneSimple;
            scene.sceneLoadCondition = SceneLoadCondition.NeedLoadWithInit;
            scene.genSceneExtension.AddRange(room.genSceneExtension);
            // Cleared first so that no neighbours from an earlier layout remain.
            scene.connectedScenes.Clear();
            scene.connectedScenes.AddRange(room.connectedRoomFlowTile.Values.ConvertAll(static other => other.roomFlowTile.name));
        }

        SceneManager.Instance.SetupScenesFromSceneSimple();
        foreach (var scene in SceneManager.Instance.Scenes)
        {
            if (scene.sceneData.hasRoom)
            {
                InitSpawnPointsList(scene);
                SetPortalReplaceIndex(scene);
                scene.MakeupChunkDict();
            }
        }
    }

    /// <summary>Doors that join another room open, the others become wall.</summary>
    public override void EndGenerateMap()
    {
        foreach (var scene in SceneManager.Instance.Scenes)
        {
            // Needs a tile for each scene, as UpdateSwitchDoor uses it without a null check.
            UpdateSwitchDoor(scene, GetRoomFlowTile(scene));
        }
    }

    /// <summary>
    /// Null for a scene without a tile and for a door that joins nothing.
    /// </summary>
    public override Scene GetConnectedScene(Scene scene, Door door) =>
        GetRoomFlowTile(scene)?.doorConnectedRoomFlowTile.GetValueOrDefault(door) is { } tile ? SceneManager.Instance.GetScene(tile.name) : null;

    /// <summary>
    /// Searches the room behind for the door that leads back. This works because AddDoorWay records
    /// a joint on both sides.
    /// </summary>
    public override Door GetConnectedDoor(Scene scene, Door door) =>
        GetConnectedScene(scene, door) is { } behind ? behind.doors.Find(other => GetConnectedScene(behind, other) == scene) : null;

    public override List<Scene> GetAllFirstScenes() => SceneManager.Instance.Scenes;

    public override List<ESecretRoomType> GetCurrSecretRoomTypes()
    {
        var types = new List<ESecretRoomType>();
        foreach (var room in GetAllRooms().FindAll(static room => room.isSecret))
        {
            foreach (var (type, options) in Data.secretRoomDatas)
            {
                // Compares baseName, not name, with the prefixed option. The break gives a room
                // one type at most, while two rooms of the same type list it twice.
                if (Array.Exists(options, option => ScenePrefix + option.sceneName == room.baseName))
                {
                    types.Add(type);
                    break;
                }
            }
        }

        return types;
    }

    /// <summary>
    /// A key found in both dictionaries gives the tile from switchTileDict.
    /// </summary>
    private RoomFlowTile GetRoomFlowTile(Scene scene) =>
        switchTileDict.TryGetValue(scene.nameKey, out var tile) || stableTileDict.TryGetValue(scene.nameKey, out tile) ? tile : null;

    private static void UpdateSwitchDoor(Scene scene, RoomFlowTile tile)
    {
        if (tile.useSwitchDoor)
        {
            // Everything is shut first, then the loop below opens what is joined; in the other
            // order the joined doors would be shut again. Rooms without switch doors keep their
            // doors as they are.
            scene.switchDoors.ForEach(static door => door.Close());
            scene.doors.ForEach(static door => door.Disappear());
        }

        foreach (var joined in tile.connectedDoors)
        {
            // The layout's doors are other objects than the scene's, so they are matched by place.
            // Their position is relative to the room, hence the offset.
            var place = joined.position + scene.WorldOffset;
            var door = FindNearest(scene.doors, place);
            tile.doorConnectedRoomFlowTile[door] = tile.connectedRoomFlowTile[joined].roomFlowTile;
            if (tile.useSwitchDoor)
            {
                door.SetDoorState(Door.DoorState.Open);
                // A fixed door has no switch door to open.
                if (!joined.isFixed)
                {
                    FindNearest(scene.switchDoors, place).Open();
                }
            }
        }
    }

    /// <summary>
    /// The list must hold at least one door, since MinBy gives null for an empty one and the
    /// callers use the result directly.
    /// </summary>
    private static T FindNearest<T>(List<T> doors, LSVector2 place) where T : DungeonUnit =>
        doors.MinBy(door => LSVector2.Distance(door.BodyPosition, place).AsFloat());

    private void OuputGenerateResult()
    {
        Log.Info($"{holdScene.sceneData.scenename} generate {GetGenerateResult()} chosenSeed {ChosenSeed} .small room ({lastSmallRoomCount}/{Data.limitSmallRoomCount})"
            + $" room total ({lastRoomTotalCount}/{Data.maxRoomCount}, use independent tile ({CountUsed(stableTileDict)}/{stableTileDict.Count}),"
            + $" used duplicate title ({CountUsed(switchTileDict)}/{switchTileDict.Count})");
        var line = new StringBuilder("main line : ");
        // Secret rooms show up here as well, because they are appended to resultTileList.
        foreach (var room in resultTileList.ConvertAll(static result => result.roomFlowTile))
        {
            line.Append(room.name).Append(' ');
            foreach (var door in room.connectedDoors)
            {
                line.Append($"[{door.direction} {room.connectedRoomFlowTile[door].roomFlowTile.name}]");
            }

            line.Append("----");
        }

        Log.Info(line.ToString());
        foreach (var room in resultTileList)
        {
            foreach (var branch in room.branchRoomFlowLines)
            {
                Log.Info($"branchline : {room.roomFlowTile.name}----{string.Concat(branch.ConvertAll(static other => other.roomFlowTile.name + "----"))}");
            }
        }

        static int CountUsed(OptimizedSortedDictionary<string, RoomFlowTile> tiles) => tiles.Values.FindAll(static tile => tile.used).Count;
    }
}
