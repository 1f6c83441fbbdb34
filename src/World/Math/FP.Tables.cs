/*
 * Builds the quarter-wave sine table and the arc-cosine table as raw values; both have LUT_SIZE
 * entries, and the cast in Build cuts fractions towards zero.
 */
using System;

namespace Lockstead;

public readonly partial struct FP
{
    internal static readonly long[] SinLut = Build(i => Math.Sin((double)i * Math.PI * 0.5 / (LUT_SIZE - 1)));
    internal static readonly long[] AcosLut = Build(i => Math.Acos((float)i / (float)(LUT_SIZE - 1)));

    private static long[] Build(Func<int, double> value)
    {
        var table = new long[LUT_SIZE];
        for (var i = 0; i < LUT_SIZE; i++)
        {
            table[i] = (long)(value(i) * ONE);
        }

        return table;
    }
}
