namespace GameLogic;

/// <summary>Turns one draw into a choice by weight. The top draw belongs to the first entry that has a weight.</summary>
public static class WeightedPick
{
    /// <summary>An index by its share of all weights; any index when every weight is 0. Always one draw.</summary>
    public static int ByWeight(ReadOnlySpan<FP> weights)
    {
        var sum = FP.Zero;
        foreach (var weight in weights)
        {
            sum += weight;
        }

        if (sum == FP.Zero)
        {
            return LSRandom.Range(0, weights.Length);
        }

        var thresholds = weights.Length <= 64 ? stackalloc FP[weights.Length] : new FP[weights.Length];
        var reached = FP.Zero;
        for (var i = 0; i < weights.Length; i++)
        {
            reached += weights[i];
            thresholds[i] = reached / sum;
        }

        return ByThreshold(thresholds, LSRandom.Range(0f, 1f));
    }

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

        var first = 0;
        while (first < thresholds.Length - 1 && thresholds[first] <= FP.Zero)
        {
            first++;
        }

        return first;
    }
}
