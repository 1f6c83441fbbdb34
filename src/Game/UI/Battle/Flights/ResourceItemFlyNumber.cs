using System;
using System.Numerics;

namespace Brindlex.UI;

/// <summary>How many pictures fly for an amount, and how soon one after the other.</summary>
/// <param name="addOneCount">So much is a picture more; 0 adds none.</param>
/// <param name="commonSpawnInternal">From the fewest to the most seconds.</param>
public sealed record ResourceItemFlyNumber(int minCount, int addOneCount, int maxCount, Vector2 commonSpawnInternal)
{
    public static ResourceItemFlyNumber Default { get; } = new(4, 2, 10, new(0.1f, 0.2f));

    public int CountOf(int amount) => Math.Clamp(minCount + (addOneCount == 0 ? 0 : amount / addOneCount), minCount, maxCount);
}
