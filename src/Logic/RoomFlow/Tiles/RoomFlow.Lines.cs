/*
 * Grows the floor room by room and records the result in resultTileList and its branches.
 * GenerateLines extends a line from currMainTile; GenerateBranch points currMainTile at a main
 * line room with a free door and runs the same loop for each branch. A new room is first placed
 * with transientUsed set, then Commit counts it toward its line. AddSecretRoom needs the finished
 * main line, and CalcAllLineDepth turns the order of rooms into depths. Failures are left in
 * GenerateFail, which stops the growing loops.
 */
using System.Linq;

namespace GameLogic;

/// <summary>A placed room. Those of the main line have the branches that begin there.</summary>
public class ResultRoomFlowTile(RoomFlowTile roomFlowTile)
{
    public readonly RoomFlowTile roomFlowTile = roomFlowTile;
    /// <summary>
    /// A list is added before its first room, so it can be empty; GetBranches leaves such lists
    /// out.
    /// </summary>
    public readonly List<List<ResultRoomFlowTile>> branchRoomFlowLines = [];

    /// <summary>Length of the rooms with branches up to this one.</summary>
    public int currLength;
}

/// <summary>The order of rooms: the main line, then a branch from each of its free doors, then what is special.</summary>
public partial class RoomFlow
{
    /// <summary>
    /// Upper limit for the doors asked of a room, including those that lead in and on.
    /// </summary>
    private const int maxDoors = 4;

    /// <summary>The main line, then the secret rooms.</summary>
    private readonly List<ResultRoomFlowTile> resultTileList = [];

    private readonly List<RoomFlowTile> endBranchRoomFlowTiles = [];
    /// <summary>
    /// Shrinks as ReplaceBranchEndNode draws from it, except for options without a name, which
    /// stay.
    /// </summary>
    private List<OptionSpecialNodeData> optionSpecialNodeList = [];

    /// <summary>The room that the next one joins.</summary>
    private RoomFlowTile currMainTile;

    private RoomFlowTile startRoomFlowTile;
    private RoomFlowTile bossRoomFlowTile;
    private int secretRoomNum;
    private int randomTotalMainLength;

    // How far out the next room lies: up to its branch, and on it.
    private int currParentLength;
    private int currBranchLength;

    /// <summary>Of all rooms together.</summary>
    private int totalGenerateRoomLength;

    /// <summary>False when the line ran into a dead end.</summary>
    private bool GenerateLines(List<RoomFlowLine> lines, List<ResultRoomFlowTile> tileList, bool isMainLine)
    {
        var isFull = true;
        foreach (var line in lines)
        {
            // Set before the loop because the dead end test below relies on it: only the last line
            // may finish in a room without a free door.
            line.IsEndLine = line == lines[^1];
            while (GenerateFail == null && !line.IsReach)
            {
                if (currMainTile == null)
                {
                    PlaceFirstRoom(line, tileList);
                    continue;
                }

                // Two doors are for coming in and going on, the rest for branches: a draw of 0
                // asks for 2 doors, a draw of 2 for 4.
                RandomDoorWayNew(Math.Clamp(line.RandomMakeBranch(2) + 2, 1, maxDoors), line, tileList, isMainLine);
                // Walks the whole list, not just new rooms; the last room in it ends up as
                // currMainTile.
                foreach (var room in tileList)
                {
                    Commit(room.roomFlowTile, line);
                }

                // Without a free door nothing can follow, neither in this line nor in the next
                // one. Marking all lines as reached ends this loop and keeps later lines from
                // starting.
                if (!(line.IsEndLine && line.IsReach) && currMainTile.unconnectedDoors.Count == 0)
                {
                    lines.ForEach(other => other.SetReach());
                    isFull = false;
                }

                currBranchLength += currMainTile.roomLength;
            }
        }

        return isFull;
    }

    private void PlaceFirstRoom(RoomFlowLine line, List<ResultRoomFlowTile> tileList)
    {
        // Nothing leads into the first room, hence + 1 and not + 2: a draw of 3 gives 4 doors.
        var doors = Math.Clamp(line.RandomMakeBranch(3) + 1, 1, maxDoors);
        if (DrawFirstRoom(line.data, doors) is not { } tile)
        {
            GenerateFail = "can not random title in line " + line.name;
            return;
        }

        tile.used = true;
        tile.roomFlowLine = line;
        if (tile.useSwitchDoor)
        {
            tile.PutAllSwitchToUnconnect();
            tile.ExpectDoorCount = doors;
            tile.ResetDoorCountToExpect();
        }

        currMainTile = tile;
        tile.relevanceSceneSimple.sceneWorldOffset = LSVector.zero;
        tileList.Add(new ResultRoomFlowTile(tile));
        line.currLength += tile.roomLength;
        // One free door is for the next room, so 3 free doors count as 2 branches.
        line.UseBranch(tile.unconnectedDoors.Count - 1);
        currBranchLength += tile.roomLength;
    }

    /// <summary>A room of the line's own list, or any that is there once; either with the number of doors.</summary>
    private RoomFlowTile DrawFirstRoom(RoomFlowLineData line, int doors)
    {
        List<RoomFlowTile> candidates;
        if (line.HasRoomSet)
        {
            var keys = Array.ConvertAll(line.roomSet.scenesName, name => ScenePrefix + name);
            var copies = GetUnusedDuplicateTile();
            // Copies are not tested for their doors here; PlaceFirstRoom sets the number
            // afterwards for rooms with switch doors. Rooms of the stable dictionary must already
            // have it.
            candidates = [.. Find(stableTileDict).FindAll(IsFree), .. Find(copies)];

            // Names without a room are dropped before the lookup, which would throw on them. A
            // name listed twice counts twice in the draw.
            List<RoomFlowTile> Find(IDictionary<string, RoomFlowTile> tiles) => [.. Array.FindAll(keys, tiles.ContainsKey).Select(key => tiles[key])];
        }
        else
        {
            candidates = stableTileDict.Values.FindAll(IsFree);
        }

        return candidates.Count == 0 ? null : candidates[RoomFlowRandom.Instance.RandomInt(0, candidates.Count)];

        bool IsFree(RoomFlowTile tile) => !tile.used && tile.unconnectedDoors.Count == doors;
    }

    /// <summary>Makes a room that the last step placed part of its line, and the one to go on from.</summary>
    private void Commit(RoomFlowTile tile, RoomFlowLine line)
    {
        // Clearing the flag makes a room's length and doors count once, although GenerateLines
        // passes the whole list at each step. IsWorkable also checks the place of only those rooms
        // that still have it.
        if (tile.transientUsed)
        {
            tile.transientUsed = false;
            tile.roomFlowLine = line;
            line.currLength += tile.roomLength;
            // The door that leads in is already off the free list: a room with 4 doors has 3 left,
            // one to go on and 2 for branches.
            line.UseBranch(tile.unconnectedDoors.Count - 1);
        }

        currMainTile = tile;
    }

    /// <summary>Every door of the main line that is still free leads into a branch.</summary>
    private void GenerateBranch(List<ResultRoomFlowTile> mainLine)
    {
        var candidates = mainLine.FindAll(room => room.roomFlowTile.unconnectedDoors.Count > 0);
        var length = 0;
        foreach (var room in candidates)
        {
            // Sums only rooms with a free door, in main line order: lengths 2, 3 and 1 give 2, 5
            // and 6. This must happen before the random draws below take rooms off the list.
            room.currLength = length += room.roomFlowTile.roomLength;
        }

        while (candidates.Count > 0)
        {
            var room = candidates[RoomFlowRandom.Instance.RandomInt(0, candidates.Count)];
            candidates.Remove(room);
            while (room.roomFlowTile.unconnectedDoors.Count > 0 && GenerateFail == null)
            {
                GrowBranch(room);
            }
        }
    }

    private void GrowBranch(ResultRoomFlowTile room)
    {
        // As currMainTile is set, GenerateLines skips PlaceFirstRoom and joins the branch to this
        // room.
        currMainTile = room.roomFlowTile;
        var parent = currMainTile.roomFlowLine;
        var data = new RoomFlowLineData { useRoomSet = parent.data.useRoomSet, roomSet = parent.data.roomSet, roomLengthWeights = parent.data.roomLengthWeights };
        var line = new RoomFlowLine(currMainTile.name + " branch", data, this) { RandomLength = Math.Max(parent.GetRandomBranchDepth(), 1) };
        var branch = new List<ResultRoomFlowTile>();
        // Listed before it grows, because IsTaken finds branch rooms through branchRoomFlowLines;
        // otherwise the branch's own rooms would not count as taken ground.
        room.branchRoomFlowLines.Add(branch);
        currBranchLength = 0;
        currParentLength = room.currLength;
        // The result is not used: a branch that runs into a dead end just stays shorter.
        GenerateLines([line], branch, false);
    }

    private void AddSecretRoom()
    {
        if (resultTileList.Count > 0)
        {
            // Must be read before secret rooms are appended, or the last entry would be one of
            // them. CanTakeExtension leaves both rooms out.
            startRoomFlowTile = resultTileList[0].roomFlowTile;
            bossRoomFlowTile = resultTileList[^1].roomFlowTile;
        }

        // Counts down even when no room is drawn, so the loop also ends once the options run out.
        for (; secretRoomNum > 0; secretRoomNum--)
        {
            if (GetOptionSpecialTile(secretRoomNodeList) is { } tile)
            {
                AddSecretRoomToTileList(tile);
            }
        }
    }

    /// <summary>Draws one of the options and takes it off the list. An empty list means that the room stays as it is, none that nothing is left.</summary>
    private List<RoomFlowTile> GetOptionSpecialTileList<T>(List<T> nodeList) where T : OptionSpecialNodeData
    {
        while (nodeList.Count > 0)
        {
            var index = RoomFlowRandom.Instance.RandomIntByWeightNew(false, [.. nodeList.ConvertAll(node => node.weight)]);
            var name = nodeList[index].sceneName;
            // The nameless option is not removed, so later calls can draw it again.
            if (string.IsNullOrEmpty(name))
            {
                return [];
            }

            nodeList.RemoveAt(index);
            if (GetFilteredTilesByName(name) is { Count: > 0 } tiles)
            {
                return tiles;
            }

            GenerateFail = "can not find room " + name;
        }

        return null;
    }

    /// <summary>
    /// The index is drawn before the count is checked, so an empty list also takes a number from
    /// the random sequence; null does not.
    /// </summary>
    private RoomFlowTile GetOptionSpecialTile<T>(List<T> nodeList) where T : OptionSpecialNodeData =>
        GetOptionSpecialTileList(nodeList) is { } tiles && RoomFlowRandom.Instance.RandomInt(0, Math.Max(tiles.Count, 1)) is var index && tiles.Count > 0 ? tiles[index] : null;

    /// <summary>The fights at the ends of branches make room for what is worth the way.</summary>
    private void ReplaceBranchEndNode()
    {
        foreach (var branch in GetBranches())
        {
            var end = branch[^1];
            if (end.roomFlowTile.spawnerDataType != ESpawnerDataType.Challenge)
            {
                continue;
            }

            // The end of a branch is joined only to the room before it, which for a branch of one
            // room is the main line room.
            var (own, (door, previous)) = (end.roomFlowTile.connectedRoomFlowTile.Keys[^1], end.roomFlowTile.connectedRoomFlowTile.Values[^1]);
            var tiles = GetSpecialTileList(specialNodeEndList, out var node);
            node?.AddCount();
            tiles ??= GetOptionSpecialTileList(optionSpecialNodeList);
            if (tiles == null)
            {
                // Null means that both sources are used up, so the remaining branches keep their
                // ends, too.
                return;
            }

            if (tiles.Count == 0)
            {
                continue;
            }

            // The old room must go first: this frees the door of the previous room and the ground
            // behind it for the replacement.
            RemoveDoorWay(branch, new RoomFlowDoorWay(previous, door, end.roomFlowTile, own));
            if (!TryConnectRoomFlowTileList(tiles, previous, 1, branch))
            {
                GenerateFail = "replace room type fail";
            }
        }
    }

    private void SetEndBranchTiles()
    {
        endBranchRoomFlowTiles.Clear();
        endBranchRoomFlowTiles.AddRange(GetBranches().ConvertAll(branch => branch[^1].roomFlowTile));
    }

    private void CalcAllLineDepth()
    {
        totalGenerateRoomLength = 0;
        // The main line comes first, because each branch takes its parentDepth from the depth set
        // here.
        CalcOneLineDepth(resultTileList, true, 0);
        foreach (var room in resultTileList)
        {
            room.branchRoomFlowLines.ForEach(branch => CalcOneLineDepth(branch, false, room.roomFlowTile.relevanceSceneSimple.depth));
        }
    }

    private void CalcOneLineDepth(List<ResultRoomFlowTile> line, bool isMainLine, int parentDepth)
    {
        var total = 0;
        line.ForEach(room => total += room.roomFlowTile.roomLength);
        var depth = 0;
        foreach (var tile in line.ConvertAll(room => room.roomFlowTile))
        {
            var scene = tile.relevanceSceneSimple;
            scene.isMainLine = isMainLine;
            scene.parentDepth = parentDepth;
            scene.roomLength = tile.roomLength;
            // Depth includes the room itself: lengths 2, 1 and 3 give 2, 3 and 6, with a
            // depthTotal of 6. MarkPortal recognises the end of a line by the two being equal.
            scene.depth = depth += tile.roomLength;
            scene.depthTotal = total;
        }

        totalGenerateRoomLength += total;
    }

    private List<List<ResultRoomFlowTile>> GetBranches()
    {
        // The outer list is new, but the inner ones belong to the rooms, so ReplaceBranchEndNode
        // changes the real branches through it. Leaving out empty ones keeps branch[^1] valid.
        var branches = new List<List<ResultRoomFlowTile>>();
        resultTileList.ForEach(room => branches.AddRange(room.branchRoomFlowLines.FindAll(branch => branch.Count > 0)));
        return branches;
    }

    /// <summary>Every room of the main line, followed by those of its branches.</summary>
    private List<RoomFlowTile> GetAllRooms()
    {
        var rooms = new List<RoomFlowTile>();
        foreach (var room in resultTileList)
        {
            rooms.Add(room.roomFlowTile);
            room.branchRoomFlowLines.ForEach(branch => rooms.AddRange(branch.ConvertAll(other => other.roomFlowTile)));
        }

        return rooms;
    }
}
