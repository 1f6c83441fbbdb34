/*
 * Cuts one page from a collection, multiplying as long so that a huge page number gives an empty
 * page instead of overflowing.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Gravenmoor.Servers;

internal static class Paging
{
    private const int largestPage = 100;

    /// <param name="page">The first is 0.</param>
    public static List<T> Page<T>(this IReadOnlyCollection<T> all, int page, int size) =>
        [.. all.Skip((int)Math.Min(int.MaxValue, Math.Max(0L, page) * Math.Clamp(size, 1, largestPage))).Take(Math.Clamp(size, 1, largestPage))];
}
