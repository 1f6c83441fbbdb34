namespace GameLogic;

/// <summary>Breakable chunks, one of which may hide the way to a secret room.</summary>
public partial class Scene
{
    private readonly List<LSVector2> chunkPurePositions = [];
    private readonly List<LSVector2> holdChunkPurePositions = [];
    private readonly Dictionary<SceneSpawnpointChunkData, string> chunkDict = [];

    /// <summary>The secret room behind one of this room's chunks.</summary>
    public string ConnectedSecretName { get; set; }

    /// <summary>A place is left where a plain chunk would stand.</summary>
    public bool IsHadChunkPure => chunkPurePositions.Count > 0;

    /// <summary>Draws what stands at each free chunk place; called while the floor is laid out.</summary>
    public void MakeupChunkDict()
    {
        chunkPurePositions.Clear();
        chunkDict.Clear();
        var drops = GameConfig.CurrentAssetDrop;
        foreach (var point in CurrSpawnPoints)
        {
            if (point is not SceneSpawnpointChunkData { type: ESpawnPointType.Chunk, isFixed: false } chunk || drops?.ChunkItemWeights is not { Count: > 0 })
            {
                continue;
            }

            var path = drops.ChunkItemPaths[DrawChunk(drops.ChunkItemWeights)];
            if (path == null)
            {
                continue;
            }

            if (path == drops.ChunkPurePrefabPath)
            {
                chunkPurePositions.Add(point.position);
            }

            chunkDict[chunk] = path;
        }

        holdChunkPurePositions.Clear();
        holdChunkPurePositions.AddRange(chunkPurePositions);
    }

    /// <summary>Puts a chunk that hides a portal to the secret room on one of the free places.</summary>
    public bool ConnectSecretRoom(Scene secretRoom)
    {
        if (!IsHadChunkPure)
        {
            return false;
        }

        var place = chunkPurePositions[LSRandom.Range(0, chunkPurePositions.Count)];
        chunkPurePositions.Remove(place);
        var portal = PlaceChunk<ChunkPortal>(GameConfig.CurrentAssetDrop.ChunkPortalPrefabPath, place);
        if (portal != null)
        {
            portal.TargetP2PPortal = secretRoom.inPortal ?? secretRoom.inOutPortal;
        }

        if (secretRoom.inOutPortal == null)
        {
            Log.Error("Secret room not have a inout portal. " + secretRoom.nameKey);
        }

        secretRoom.inOutPortal?.Fix(null);
        ConnectedSecretName = secretRoom.nameKey;
        return true;
    }

    /// <summary>Plain chunks stand on the places that no secret room took.</summary>
    public void FillLeftChunkPure()
    {
        foreach (var place in chunkPurePositions)
        {
            PlaceChunk<Chunk>(GameConfig.CurrentAssetDrop.ChunkPurePrefabPath, place);
        }

        chunkPurePositions.Clear();
    }

    /// <summary>Frees the places again when the floor is played once more.</summary>
    public void ReFillChunkPurePositions()
    {
        chunkPurePositions.Clear();
        chunkPurePositions.AddRange(holdChunkPurePositions);
    }

    private static int DrawChunk(List<int> weights)
    {
        var sum = 0;
        weights.ForEach(weight => sum += weight);
        var draw = LSRandom.Range(0f, 1f);
        var reached = 0;
        for (var i = 0; i < weights.Count; i++)
        {
            reached += weights[i];
            if (draw < (FP)reached / sum)
            {
                return i;
            }
        }

        return 0;
    }

    private T PlaceChunk<T>(string path, LSVector2 place) where T : DungeonUnit
    {
        var unit = DungeonUnitManager.CreateUnitByPath<T>(GetSpawnPointPosition(place), this, path);
        if (unit != null)
        {
            allResetableUnits.Add(unit);
            AddPeedingDisplaceUnit(unit);
        }

        return unit;
    }
}
