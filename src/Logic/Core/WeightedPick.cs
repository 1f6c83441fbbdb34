namespace GameLogic;

/// <summary>Turns one draw into a choice by weight. The top draw belongs to the last entry that has a weight.</summary>
public static class WeightedPick
{
    /// <summary>The first entry whose running share lies above the draw.</summary>
    public static int ByThreshold(ReadOnlySpan<FP> thresholds, FP draw)
    {
        for (var i = 0; i < thresholds.Length; i++)
        {
            if (draw < thresholds[i])
            {
                return i;
            }
        }

        var last = thresholds.Length - 1;
        while (last > 0 && thresholds[last] <= thresholds[last - 1])
        {
            last--;
        }

        return Math.Max(last, 0);
    }
}
