namespace GameLogic;

/// <summary>A stretch of rooms on a tile floor. Upper bounds are not reached.</summary>
public class RoomFlowLineData
{
    /// <summary>The rooms come from the line's own list, if it has one.</summary>
    public bool useRoomSet = true;

    public RoomSetData roomSet;

    // In rooms of length 1.
    public int lineMinLength;
    public int lineMaxLength = 1;
    public int branchMinDepth;
    public int branchMaxDepth;

    public int branchMinCount;
    public int branchMaxCount;
    public BranchWeigthData[] branchWeigths = [];

    /// <summary>Of rooms of length 1, 2, 3 and 4.</summary>
    public float[] roomLengthWeights = new float[4];

    public bool HasRoomSet => useRoomSet && roomSet?.scenesName is { Length: > 0 };
}

/// <summary>How many branches may begin in a part of a line.</summary>
public class BranchWeigthData
{
    // Shares of the line's length.
    public float startRatio;
    public float endRatio = 1;

    // Of no branch, one, two and three.
    public float weigth0 = 1;
    public float weigth1 = 1;
    public float weigth2 = 1;
    public float weigth3 = 1;
}

/// <summary>A line while it is laid.</summary>
public class RoomFlowLine(string name, RoomFlowLineData data, RoomFlow roomFlow)
{
    public readonly string name = name;
    public readonly RoomFlowLineData data = data;

    /// <summary>The line's own rooms by key; none when it takes what the floor has.</summary>
    public OptimizedSortedDictionary<string, RoomFlowTile> roomSetTileDict;

    /// <summary>What is laid, and where the last branches were decided on.</summary>
    public int currLength;

    private int lastCurrLength;

    /// <summary>Branches that the line may still open.</summary>
    private int randomBranchCount;

    public int RandomLength { get; set; }

    /// <summary>No line follows.</summary>
    public bool IsEndLine { get; set; }

    /// <summary>Special rooms on the line.</summary>
    public int RiftCount { get; set; }

    public bool IsReach => currLength >= RandomLength;

    public void Reset()
    {
        currLength = lastCurrLength = RiftCount = 0;
        RandomLength = RoomFlowRandom.Instance.RandomInt(data.lineMinLength, data.lineMaxLength);
        randomBranchCount = RoomFlowRandom.Instance.RandomInt(data.branchMinCount, data.branchMaxCount);
        roomSetTileDict = data.HasRoomSet ? roomFlow.SetupRoomSet(data.roomSet) : null;
    }

    public bool IsReachLength(int newLength) => newLength + currLength >= RandomLength;

    public void SetReach() => currLength = RandomLength;

    /// <summary>Decides how many branches begin here.</summary>
    public int RandomMakeBranch(int maxMakeBranch)
    {
        if (randomBranchCount == 0)
        {
            return 0;
        }

        var last = Math.Clamp((float)lastCurrLength / RandomLength, 0, 1);
        var current = Math.Clamp((float)currLength / RandomLength, 0, 1);
        lastCurrLength = currLength;
        var band = Array.Find(data.branchWeigths, band =>
            (last <= band.startRatio && band.startRatio <= current)
            || (band.startRatio < last && last <= band.endRatio)
            || (band.endRatio <= current && current < band.startRatio));
        if (band == null)
        {
            return 0;
        }

        float[] weights = [band.weigth0, band.weigth1, band.weigth2, maxMakeBranch <= 2 ? 0 : band.weigth3];
        return Math.Min(RoomFlowRandom.Instance.RandomIntByWeightNew(false, weights), randomBranchCount);
    }

    public void UseBranch(int count) => randomBranchCount = Math.Max(randomBranchCount - Math.Max(count, 0), 0);

    public int GetRandomBranchDepth() => RoomFlowRandom.Instance.RandomInt(data.branchMinDepth, data.branchMaxDepth);
}
