namespace GameLogic;

/// <summary>The chance with which a route is chosen; seeded anew for every floor.</summary>
public static class Rnd
{
    /// <summary>Stands in for 0, which would differ from client to client if it meant the clock.</summary>
    private const int seedForZero = 161803398;

    private static ref SubtractiveRandom random => ref Battle.Current.routeRandom;

    /// <summary>Answers the seed that is used.</summary>
    public static int SetSeed(int seed)
    {
        seed = seed == 0 ? seedForZero : seed;
        random = new SubtractiveRandom(seed);
        (Battle.Current.routeSeed, Battle.Current.routeDraws) = (seed, 0);
        RoomFlowBHTreeLogger.logd($"Set random {random}({seed})");
        return seed;
    }

    /// <summary>Lower bound included, upper bound not; takes a value even when they are equal.</summary>
    public static int Next(int min, int max)
    {
        var result = random?.Next(min, max) ?? min;
        Battle.Current.routeDraws++;
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd($"Rnd.Next[{min},{max}) -> {result},Raw:({Battle.Current.routeSeed},{Battle.Current.routeDraws})");
        }

        return result;
    }

    public static T WeightChoose<T>(IReadOnlyList<T> items, IReadOnlyList<int> weights)
    {
        if (items.Count == 0 || items.Count != weights.Count)
        {
            var problem = items.Count == 0 || weights.Count == 0 ? "" : "内容与权重无法构成映射，即两者数量不相等.type:";
            Log.Error($"{problem}无法在空的内容中根据权重选出结果或权重数组为空,type:{typeof(T).FullName},item数量:{items.Count},weight数量:{weights.Count}");
            return default;
        }

        var sum = 0f;
        foreach (var weight in weights)
        {
            sum += weight;
        }

        float draw = Next(0, (int)sum);
        var reached = 0f;
        for (var i = 0; i < items.Count - 1; i++)
        {
            reached += weights[i];
            if (reached > draw)
            {
                return items[i];
            }
        }

        return items[^1];
    }
}
