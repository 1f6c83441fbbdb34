using System.Globalization;
using System.Linq;

namespace GameLogic;

/// <summary>Which room comes next. The order of candidates and draws decides the floor that a seed gives.</summary>
public partial class RoomFlow
{
    /// <summary>Places a room at one of the current room's free doors, or says why none fits.</summary>
    private void RandomDoorWayNew(int doorCount, RoomFlowLine line, List<ResultRoomFlowTile> tileList, bool isMainLine)
    {
        var current = currMainTile;
        if (TryConnectSpecialRoom(doorCount, line, tileList, isMainLine) || TryConnectAnyRoom(doorCount, line, tileList))
        {
            return;
        }

        if (isMainLine && line.IsEndLine)
        {
            GenerateFail = "fit room end fail";
            return;
        }

        if (RandomReuseableTile(doorCount) is not { } spare)
        {
            GenerateFail = "reuse scene is not enough " + current.name;
            return;
        }

        PrepareTile(line, spare, doorCount);
        if (!TryConnectFlowTile(current, spare, tileList) && (isMainLine || !current.CloseAllUnconnect()))
        {
            GenerateFail = $"can not random tile in line {line.name}, tile {current.name}, unconnect door {current.unconnectedDoors.FirstOrDefault()?.direction}";
        }

        spare.ResetDoorCountToExpect();
    }

    /// <summary>A rift lies on a branch, at most one on each; other special rooms lie where the floor wants them.</summary>
    private bool TryConnectSpecialRoom(int doorCount, RoomFlowLine line, List<ResultRoomFlowTile> tileList, bool isMainLine)
    {
        var rooms = GetSpecialTileList(specialNodeFreeList, out var node);
        if (rooms is not { Count: > 0 } || line.data.useRoomSet)
        {
            return false;
        }

        var isWanted = rooms[0].spawnerDataType == ESpawnerDataType.Rift
            ? line.RiftCount == 0 && !isMainLine
            : IsInChestPart() && RoomFlowRandom.Instance.RandomInt(0, 100) >= 50;
        if (!isWanted || !TryConnectOneOf(rooms, doorCount, line, tileList))
        {
            return false;
        }

        node.AddCount();
        line.RiftCount++;
        return true;
    }

    private bool IsInChestPart()
    {
        var share = (float)(currParentLength + currBranchLength) / randomTotalMainLength;
        return Data.questionRoomConfig is not { } config || (share >= config.startChestRatio && share <= config.endChestRatio);
    }

    private bool TryConnectAnyRoom(int doorCount, RoomFlowLine line, List<ResultRoomFlowTile> tileList)
    {
        var candidates = new List<RoomFlowTile>();
        if (line.roomSetTileDict == null)
        {
            candidates.AddRange(FirstOfEach(GetFilteredTiles(doorCount, false, ESpawnerDataType.Challenge, true)));
            candidates.AddRange(GetReuseableTiles(doorCount));
        }

        candidates.AddRange((line.roomSetTileDict ?? stableTileDict).Values.FindAll(Fits));
        candidates.FindAll(tile => tile.useSwitchDoor).ForEach(tile => PrepareTile(line, tile, doorCount));
        foreach (var length in RoomFlowRandom.Instance.RandomListByWeightNew(false, line.data.roomLengthWeights))
        {
            var group = candidates.FindAll(tile => tile.roomLength == length + 1);
            while (group.Count > 0)
            {
                if (TryConnect(TakeOne(group), tileList))
                {
                    return true;
                }
            }
        }

        return false;

        bool Fits(RoomFlowTile tile) => !tile.used && (tile.useSwitchDoor
            ? tile.baseName != currMainTile.baseName && tile.switchDoors.Count + tile.unconnectedDoors.Count >= doorCount
            : tile.unconnectedDoors.Count == (line.IsEndLine && line.IsReachLength(tile.roomLength) ? 1 : doorCount));
    }

    /// <summary>Tries the rooms in random order and takes them off the list.</summary>
    private bool TryConnectOneOf(List<RoomFlowTile> rooms, int doorCount, RoomFlowLine line, List<ResultRoomFlowTile> tileList)
    {
        while (rooms.Count > 0)
        {
            var tile = TakeOne(rooms);
            PrepareTile(line, tile, doorCount);
            if (TryConnect(tile, tileList))
            {
                return true;
            }
        }

        return false;
    }

    private bool TryConnect(RoomFlowTile tile, List<ResultRoomFlowTile> tileList)
    {
        if (!TryConnectFlowTile(currMainTile, tile, tileList))
        {
            return false;
        }

        if (tile.useSwitchDoor)
        {
            tile.ResetDoorCountToExpect();
        }

        return true;
    }

    private static RoomFlowTile TakeOne(List<RoomFlowTile> tiles)
    {
        var index = RoomFlowRandom.Instance.RandomInt(0, tiles.Count);
        var tile = tiles[index];
        tiles.RemoveAt(index);
        return tile;
    }

    /// <summary>Opens a room's doors for a trial. The last room of a line needs only the one that it is entered by.</summary>
    private void PrepareTile(RoomFlowLine line, RoomFlowTile tile, int doorCount)
    {
        if (currMainTile.unconnectedDoors.Count == 0)
        {
            Log.Info($"Curr Seed {ChosenSeed} {line?.name}");
        }

        // The value has no use, but without the draw every seed would give another floor.
        RoomFlowRandom.Instance.RandomInt(0, currMainTile.unconnectedDoors.Count);
        tile.PutAllSwitchToUnconnect();
        tile.ExpectDoorCount = line is { IsEndLine: true } && line.IsReachLength(tile.roomLength) ? 1 : doorCount;
    }

    /// <summary>The free rooms of a special kind that the floor still wants; none when it has all.</summary>
    private List<RoomFlowTile> GetSpecialTileList(List<SpecialNode> nodes, out SpecialNode node)
    {
        node = null;
        var wanted = nodes.FindAll(candidate => !candidate.IsEnough());
        if (wanted.Count == 0)
        {
            return null;
        }

        float[] weights = [.. wanted.ConvertAll(candidate => (float)candidate.specialNodeData.selectPercentage)];
        var index = RoomFlowRandom.Instance.RandomIntByPercentage(false, weights);
        node = wanted[index == -1 ? RoomFlowRandom.Instance.RandomIntByWeightNew(false, weights) : index];
        var tiles = node.spawnerDataType == ESpawnerDataType.Misc
            ? [.. (node.sceneNames ?? []).SelectMany(GetFilteredTilesByName)]
            : GetFilteredTiles(1, false, node.spawnerDataType, false);
        if (tiles.Count == 0)
        {
            GenerateFail = "can not find room type " + node.spawnerDataType;
        }

        return tiles;
    }

    /// <summary>Free rooms of a kind that have enough doors, and not too many that must lead somewhere.</summary>
    private List<RoomFlowTile> GetFilteredTiles(int doorCount, bool isReusable, ESpawnerDataType type, bool onlySwitch)
    {
        var tiles = switchTileDict.Values.FindAll(Fits);
        if (!onlySwitch)
        {
            tiles.AddRange(stableTileDict.Values.FindAll(Fits));
        }

        return tiles;

        bool Fits(RoomFlowTile tile) => IsReusable(tile) == isReusable && tile.spawnerDataType == type && !tile.IsUsed && !tile.isInRoomSet
            && (tile.switchDoors.Count >= doorCount || tile.unconnectedDoors.Count >= doorCount) && doorCount >= tile.fixDoorCount;
    }

    private List<RoomFlowTile> GetFilteredTilesByName(string name)
    {
        var key = ScenePrefix + name;
        return (switchTileDict.TryGetValue(key, out var tile) || stableTileDict.TryGetValue(key, out tile)) && !tile.IsUsed ? [tile] : [];
    }

    /// <summary>Short rooms that may come again; new copies are made as they are needed.</summary>
    private List<RoomFlowTile> GetReuseableTiles(int doorCount)
    {
        FillReuseableScenes();
        return FirstOfEach(GetFilteredTiles(doorCount, true, ESpawnerDataType.Challenge, true).FindAll(static tile => tile.roomLength <= 1));
    }

    private RoomFlowTile RandomReuseableTile(int doorCount) =>
        GetReuseableTiles(doorCount) is { Count: > 0 } tiles ? tiles[RoomFlowRandom.Instance.RandomInt(0, tiles.Count)] : null;

    /// <summary>Of several copies of a room only the first.</summary>
    private static List<RoomFlowTile> FirstOfEach(List<RoomFlowTile> tiles)
    {
        var seen = new HashSet<string>();
        return tiles.FindAll(tile => seen.Add(tile.baseName));
    }

    private bool IsReusable(RoomFlowTile tile) => Array.Exists(Data.reusableScenesName, name => tile.baseName == ScenePrefix + name);

    /// <summary>Makes sure that every reusable room has a copy left.</summary>
    private void FillReuseableScenes()
    {
        foreach (var name in Data.reusableScenesName)
        {
            var key = ScenePrefix + name;
            var copies = switchTileDict.Values.FindAll(tile => tile.baseName == key && tile.name != key);
            if (!copies.Exists(static tile => !tile.used && !tile.isInRoomSet) && SceneManager.Instance.GetSceneSimple(key) is { } scene)
            {
                var last = copies.Count == 0 ? 0 : copies.Max(static tile => int.Parse(tile.name.Split('|')[1], CultureInfo.InvariantCulture));
                var copy = scene.CloneSceneSimple($"{key}|{last + 1}");
                SceneManager.Instance.AddSceneSimle(copy);
                AddSceneTileDict(copy);
            }
        }
    }

    /// <summary>The first free copy of every room, by the room's name.</summary>
    private Dictionary<string, RoomFlowTile> GetUnusedDuplicateTile()
    {
        var free = new Dictionary<string, RoomFlowTile>();
        switchTileDict.Values.FindAll(static tile => !tile.IsUsed).ForEach(tile => free.TryAdd(tile.baseName, tile));
        return free;
    }

    /// <summary>Keeps the rooms of a list for one line.</summary>
    public OptimizedSortedDictionary<string, RoomFlowTile> SetupRoomSet(RoomSetData roomSet)
    {
        var tiles = new OptimizedSortedDictionary<string, RoomFlowTile>();
        var copies = GetUnusedDuplicateTile();
        Keep(key => stableTileDict.TryGetValue(key, out var tile) && !tile.used ? tile : null);
        Keep(copies.GetValueOrDefault);
        return tiles;

        void Keep(Func<string, RoomFlowTile> find)
        {
            foreach (var name in roomSet.scenesName)
            {
                if (find(ScenePrefix + name) is { } tile)
                {
                    tiles[ScenePrefix + name] = tile;
                    tile.isInRoomSet = true;
                }
            }
        }
    }

    /// <summary>Puts one of the rooms at a free door of another, with as many doors as told.</summary>
    private bool TryConnectRoomFlowTileList(List<RoomFlowTile> rooms, RoomFlowTile source, int doorCount, List<ResultRoomFlowTile> tileList)
    {
        currMainTile = source;
        return TryConnectOneOf(rooms, doorCount, null, tileList);
    }
}
