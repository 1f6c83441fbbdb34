namespace GameLogic;

/// <summary>What stands in the rooms of a layout that keeps its bounds.</summary>
public partial class RoomFlow
{
    // Chances in percent that a line of length 1, 2 or more ends with a portal.
    private const int portalAtOne = 30;
    private const int portalAtTwo = 60;

    /// <summary>Connected doors from which on a room is a junction and has a portal.</summary>
    private const int junctionDoors = 3;

    /// <summary>Gives every room its spawner, the first one that of a start, and marks the rooms with portals.</summary>
    private void SelectSpwanpoint()
    {
        var first = resultTileList[0].roomFlowTile;
        SetSceneSimpleSpwanpointType(first.relevanceSceneSimple, ESpawnerDataType.Starter);
        var bare = GetAllRooms().FindAll(room => room != first && room.relevanceSceneSimple.spawnpointIndex == -1);
        bare.ForEach(room => SetSceneSimpleSpwanpointType(room.relevanceSceneSimple, room.spawnerDataType));
        bare.FindAll(static room => room.relevanceSceneSimple.spawnpointIndex == -1)
            .ForEach(room => SetSceneSimpleSpwanpointType(room.relevanceSceneSimple, ESpawnerDataType.Challenge));
        foreach (var room in GetAllRooms())
        {
            if (room.relevanceSceneSimple.spawnpointIndex == -1)
            {
                Log.Error(room.name + " -1");
            }
        }

        foreach (var room in GetAllRooms())
        {
            if (room != first)
            {
                MarkPortal(room.relevanceSceneSimple);
            }
        }

        foreach (var room in resultTileList.ConvertAll(result => result.roomFlowTile))
        {
            if (room.connectedDoors.Count >= junctionDoors)
            {
                // The value does not matter, the draw does.
                RoomFlowRandom.Instance.RandomInt(0, 100);
                room.relevanceSceneSimple.bSpawnPortal = true;
            }
        }

        ThinOutPortals();
    }

    private void SetSceneSimpleSpwanpointType(SceneSimple scene, ESpawnerDataType type)
    {
        var spawners = scene.sceneSimpleData.spawnerSimpleDatas;
        var candidates = Array.FindAll(spawners, spawner => spawner.type == type && SuitsDifficulty(spawner.gameDifficulty));
        if (candidates.Length > 0)
        {
            var spawner = candidates[RoomFlowRandom.Instance.RandomInt(0, candidates.Length)];
            scene.spawnpointIndex = Array.IndexOf(spawners, spawner);
            scene.spawnpointSubIndex = spawner.spawnerSubIndex;
        }
    }

    /// <summary>Rooms with relics have one, and ends of lines rather the longer the line.</summary>
    private static void MarkPortal(SceneSimple scene)
    {
        if (scene.SpawnerDataType == ESpawnerDataType.Relic)
        {
            scene.bSpawnPortal = true;
        }
        else if (scene.depth == scene.depthTotal)
        {
            var chance = scene.depth switch
            {
                1 => portalAtOne,
                2 => portalAtTwo,
                _ => 100,
            };
            scene.bSpawnPortal |= RoomFlowRandom.Instance.RandomInt(0, 100) < chance;
        }
    }

    /// <summary>Of two neighbours on the main line only one keeps its portal, rather the one with relics.</summary>
    private void ThinOutPortals()
    {
        for (var i = 1; i < resultTileList.Count; i++)
        {
            var (before, scene) = (resultTileList[i - 1].roomFlowTile.relevanceSceneSimple, resultTileList[i].roomFlowTile.relevanceSceneSimple);
            if (!before.bSpawnPortal || !scene.bSpawnPortal)
            {
                continue;
            }

            if (scene.SpawnerDataType != ESpawnerDataType.Relic)
            {
                scene.bSpawnPortal = false;
            }
            else if (before.SpawnerDataType != ESpawnerDataType.Relic)
            {
                before.bSpawnPortal = false;
            }
        }
    }

    protected override FP GetShareOfWay(Scene scene) => GetShareOfWay(scene.depth + scene.parentDepth);

    /// <summary>How far into the floor a room ends that lies so deep.</summary>
    private FP GetShareOfWay(int depth) => LSMath.Clamp(LSMath.Share(depth, totalGenerateRoomLength), FP.Zero, FP.One);

    /// <summary>Hands the question rooms' extensions to fights, ever more readily. False when some are left.</summary>
    private bool FillSceneExtension()
    {
        var left = questionRoomNode.genSceneExtension;
        for (var chance = 50; chance <= 100 && left.Count > 0; chance += 10)
        {
            foreach (var room in GetAllRooms())
            {
                if (left.Count > 0 && CanTakeExtension(room) && RoomFlowRandom.Instance.RandomInt(0, 100) < chance)
                {
                    room.genSceneExtension.AddRange(left[0]);
                    left.RemoveAt(0);
                }
            }
        }

        return left.Count == 0;
    }

    private bool CanTakeExtension(RoomFlowTile room)
    {
        var config = Data.questionRoomConfig;
        return room != startRoomFlowTile && room != bossRoomFlowTile
            && room.spawnerDataType is ESpawnerDataType.Challenge or ESpawnerDataType.Rift
            && room.genSceneExtension.Count == 0
            && room.roomLength >= config.debuffMinRoomSize && room.roomLength <= config.debuffMaxRoomSize
            && GetShareOfWay(room.relevanceSceneSimple.depth + room.relevanceSceneSimple.parentDepth) >= config.debuffAfterRatio;
    }
}
