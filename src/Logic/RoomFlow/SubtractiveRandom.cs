namespace GameLogic;

/// <summary>Knuth's subtractive generator. Floors are laid out with it, so it must give the same values for ever.</summary>
public sealed class SubtractiveRandom
{
    private const int start = 161803398;
    private const int modulus = int.MaxValue;
    private const int length = 55;

    /// <summary>Entry 0 is never used.</summary>
    private readonly int[] SeedArray = new int[length + 1];

    private int inext;
    private int inextp = 21;

    public SubtractiveRandom(int seed)
    {
        var last = start - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        SeedArray[length] = last;
        var next = 1;
        for (var i = 1; i < length; i++)
        {
            var place = 21 * i % length;
            SeedArray[place] = next;
            next = Wrapped(last - next);
            last = SeedArray[place];
        }

        for (var round = 0; round < 4; round++)
        {
            for (var i = 1; i <= length; i++)
            {
                SeedArray[i] = Wrapped(SeedArray[i] - SeedArray[1 + (i + 30) % length]);
            }
        }
    }

    public int Next()
    {
        inext = inext == length ? 1 : inext + 1;
        inextp = inextp == length ? 1 : inextp + 1;
        var result = SeedArray[inext] - SeedArray[inextp];
        return SeedArray[inext] = Wrapped(result == modulus ? result - 1 : result);
    }

    /// <summary>Lower bound included, upper bound not; takes a value even when they are equal.</summary>
    public int Next(int minValue, int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);
        var range = (long)maxValue - minValue;
        return range <= modulus ? (int)(Sample() * range) + minValue : (int)((long)(SampleWide() * range) + minValue);
    }

    /// <summary>0 to 1, 1 not included.</summary>
    public double Sample() => Next() * (1.0 / modulus);

    private double SampleWide()
    {
        var result = Next();
        result = Next() % 2 == 0 ? -result : result;
        return (result + (modulus - 1d)) / (2 * (uint)modulus - 1d);
    }

    private static int Wrapped(int value) => value < 0 ? value + modulus : value;
}
