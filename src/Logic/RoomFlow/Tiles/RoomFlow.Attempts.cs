/*
 * Makes a floor from a seed by trial: GenerateMap runs DoGenerateMap, asks GetGenerateResult for
 * the verdict and repeats with a new random seed until it is Success or the retries run out.
 * DoGenerateMap clears the shared state through ResetData, then builds main lines, branches and
 * secret rooms in a fixed order; steps report trouble in GenerateFail instead of throwing.
 * Evaluate judges the outcome and does the final furnishing only once the counts fit, and its
 * result is kept until the next reset.
 */
namespace GameLogic;

/// <summary>What became of an attempt at a floor.</summary>
public enum GenerateResult
{
    Unknow = 0,
    Success = 1,
    MainLineFail = 2,
    SmallRoomOverflow = 3,
    SmallRoomUnderflow = 4,
    TotalRoomOverflow = 5,
    TotalRoomUnderflow = 6,
    BranchNotReach = 7,
    RiftNodeNotReach = 8,
    SpecialNodeNotReach = 9,
    AssetUnderflow = 10,
    SceneExtensionFail = 11,
    Other = 12,
}

/// <summary>Lays the floor out again and again, each time with another seed, until a layout keeps all bounds.</summary>
public partial class RoomFlow
{
    /// <summary>
    /// Bounds the loop in GenerateMap: after the first attempt and a million more it logs an error
    /// and returns with the last failed layout in place.
    /// </summary>
    private const int maxRetries = 1000000;
    private const int retriesPerWarning = 5000;

    /// <summary>Stands in for 0, which asks for no certain floor: all devices must build the same one.</summary>
    private const int seedForZero = 161803398;

    private GenerateResult lastGenerateResult;

    /// <summary>Seed of the first attempt. What special rooms a floor wants does not change from attempt to attempt.</summary>
    private int FixedSeed;

    /// <summary>Why a step gave up; the steps that follow do nothing.</summary>
    private string GenerateFail;

    private bool generateMainLineFull;

    /// <summary>
    /// Seed of the latest attempt; after a success it gives the same layout again only together
    /// with the same FixedSeed.
    /// </summary>
    public int ChosenSeed { get; private set; }

    /// <summary>Rooms of the last attempt, and those of length 1 among them.</summary>
    public int lastRoomTotalCount { get; private set; }

    public int lastSmallRoomCount { get; private set; }

    /// <summary>More about the result of the last attempt.</summary>
    public string lastGenerateDescribe { get; private set; } = "";

    /// <summary>Tries one layout.</summary>
    /// <param name="isFullest">With as many special rooms as the floor can ever want.</param>
    public void DoGenerateMap(int seed, bool isFullest = false)
    {
        ResetData(seed == 0 ? seedForZero : seed);
        if (isFullest)
        {
            // ResetData has already drawn the wanted counts; these calls replace them. With
            // weights for 0, 1, 2 and 3 rooms, the count becomes 3.
            specialNodeFreeList.ForEach(node => node.ResetToMax());
            specialNodeEndList.ForEach(node => node.ResetToMax());
            questionRoomNode.ResetToMax();
        }

        generateMainLineFull = GenerateLines(roomflowLines, resultTileList, true);
        GenerateBranch(resultTileList);
        AddSecretRoom();
        ReplaceBranchEndNode();
        SetEndBranchTiles();
        CalcAllLineDepth();
    }

    /// <summary>Judges the last attempt, once; a good one is furnished by it.</summary>
    public GenerateResult GetGenerateResult()
    {
        // Evaluate changes the rooms of a good layout, so it must not run twice on one;
        // GenerateMap asks for the result more than once per attempt.
        if (lastGenerateResult == GenerateResult.Unknow)
        {
            lastGenerateResult = Evaluate();
        }

        return lastGenerateResult;
    }

    /// <summary>The next floor draws what it wants anew.</summary>
    public void ResetSeed() => FixedSeed = ChosenSeed = 0;

    private void GenerateMap(int randSeed)
    {
        Log.Info("GenerateMap, randSeed:" + randSeed);
        var test = DebugOptions.Instance.Host;
        if (test.LayoutTimes > 0)
        {
            using var file = test.LayoutTimes > 1 ? LogicMain.Instance.ReplayFiles?.CreateStatistics(holdScene.sceneData.scenename) : null;
            WriteStatistics(file ?? System.IO.TextWriter.Null, test.LayoutSeed == 0 ? randSeed : test.LayoutSeed, test.LayoutTimes, false);
        }
        else
        {
            DoGenerateMap(randSeed);
        }

        var retries = 0;
        // With LayoutTimes above 0 the loop is skipped, and the check below judges just the last
        // layout tried.
        while (test.LayoutTimes == 0 && GetGenerateResult() != GenerateResult.Success && retries < maxRetries)
        {
            retries++;
            // Starting at 1 keeps out 0, which DoGenerateMap would swap for seedForZero.
            DoGenerateMap(LSRandom.Range(1, int.MaxValue - 1));
            if (retries % retriesPerWarning == 0)
            {
                Log.Warning($"generate map time {retries} , GenerateResult {GetGenerateResult()} GenerateFail {GenerateFail}");
            }
        }

        if (GetGenerateResult() == GenerateResult.Success)
        {
            Log.Info("generate map success, cost times " + retries);
        }
        else
        {
            Log.Error("try too many times to generate map");
        }
    }

    private void ResetData(int seed)
    {
        lastGenerateResult = GenerateResult.Unknow;
        GenerateFail = null;
        ChosenSeed = seed;
        SyncBinFile.WriteBin(TraceTags.FloorSeed, seed);
        RoomFlowRandom.Instance.Init(ChosenSeed);
        // Retries find FixedSeed already set, so the fixed stream restarts from the same value and
        // the nodes draw the same wanted counts. If the first seed is 7 and a retry uses 99, the
        // layout stream starts from 99 and the fixed one again from 7.
        if (FixedSeed == 0)
        {
            FixedSeed = ChosenSeed;
            Log.Info("Fixed Seed :" + FixedSeed);
        }

        RoomFlowRandom.Instance.InitFixedSeed(FixedSeed);
        resultTileList.Clear();
        stableTileDict.Values.ForEach(tile => tile.Reset());
        switchTileDict.Values.ForEach(tile => tile.Reset());
        randomTotalMainLength = 0;
        foreach (var line in roomflowLines)
        {
            line.Reset();
            randomTotalMainLength += line.RandomLength;
        }

        currMainTile = null;
        specialNodeFreeList.ForEach(node => node.Reset());
        specialNodeEndList.ForEach(node => node.Reset());
        questionRoomNode.Reset();
        optionSpecialNodeList = [.. Data.optionNodeDatas];
        // RandomInt leaves out its upper bound, hence the 1 added: bounds of 1 and 3 give 1, 2 or
        // 3.
        secretRoomNum = RoomFlowRandom.Instance.RandomInt(Data.minSecretRoomNum, Data.maxSecretRoomNum + 1);
        secretRoomPos = firstSecretRoom;
        currParentLength = currBranchLength = 0;
        CookSecretRoomList(Data.secretRoomDatas, secretRoomNum);
    }

    private GenerateResult Evaluate()
    {
        var rooms = GetAllRooms();
        lastRoomTotalCount = rooms.Count;
        lastSmallRoomCount = rooms.FindAll(room => room.roomLength == 1).Count;
        lastGenerateDescribe = generateMainLineFull ? GenerateFail ?? "" : "";
        // The first broken bound names the result: a floor with too few small rooms and too many
        // rooms in all counts as SmallRoomUnderflow.
        var result = !generateMainLineFull ? GenerateResult.MainLineFail
            : GenerateFail != null ? GenerateResult.Other
            : lastSmallRoomCount < Data.minSmallRoomCount ? GenerateResult.SmallRoomUnderflow
            : lastSmallRoomCount > Data.limitSmallRoomCount ? GenerateResult.SmallRoomOverflow
            : lastRoomTotalCount > Data.maxRoomCount ? GenerateResult.TotalRoomOverflow
            : lastRoomTotalCount < Data.minRoomCount ? GenerateResult.TotalRoomUnderflow
            : endBranchRoomFlowTiles.Count < Data.minBranchCount ? GenerateResult.BranchNotReach
            : GenerateResult.Success;
        if (result != GenerateResult.Success)
        {
            return result;
        }

        // Free nodes are searched before end nodes, and the first one short of its randomCount is
        // named in the description.
        if ((specialNodeFreeList.Find(static node => !node.IsEnough()) ?? specialNodeEndList.Find(static node => !node.IsEnough())) is { } missing)
        {
            lastGenerateDescribe = missing.spawnerDataType.ToString();
            return GenerateResult.SpecialNodeNotReach;
        }

        // Comes before CountAssets, which counts by each room's spawnpointIndex;
        // FillSceneExtension runs only when the assets suffice.
        SelectSpwanpoint();
        return CountAssets(rooms) < Data.minAsset ? GenerateResult.AssetUnderflow
            : FillSceneExtension() ? GenerateResult.Success
            : GenerateResult.SceneExtensionFail;
    }

    private static int CountAssets(List<RoomFlowTile> rooms)
    {
        var count = 0;
        foreach (var scene in rooms.ConvertAll(room => room.relevanceSceneSimple))
        {
            // An index of -1 stands for no spawn point; it adds 0 and must be caught before the
            // lookup.
            count += scene.spawnpointIndex == -1 ? 0 : scene.sceneSimpleData.spawnerSimpleDatas[scene.spawnpointIndex].assetCount;
        }

        return count;
    }
}
