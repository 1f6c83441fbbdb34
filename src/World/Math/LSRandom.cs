using System;
using System.Runtime.CompilerServices;

namespace Lockstead;

/// <summary>What a battle draws its chance from: MT19937, seeded anew for every floor. Floors are laid out by another source.</summary>
/// <remarks>Each static draw takes one output, whatever its arguments, so every client and replay stays in step.</remarks>
public class LSRandom
{
    private const int N = 624;
    private const int M = 397;
    private const uint MATRIX_A = 0x9908B0DF;
    private const uint UPPER_MASK = 0x80000000;
    private const uint LOWER_MASK = 0x7FFFFFFF;
    private const int MAX_RAND_INT = 0x7FFFFFFF;
    private const uint defaultSeed = 5489;

    private readonly uint[] mt = new uint[N];
    private int mti = N + 1;

    private static readonly Holder common = new();

    [ThreadStatic] private static Holder? own;

    /// <summary>The source of the battle that this thread runs.</summary>
    public static ref LSRandom instance => ref (own ?? common).random;

    public static FP value => instance.NextFP();

    /// <summary>From now on this thread draws from here; from what all threads share when it is nothing.</summary>
    public static void Use(Holder? holder) => own = holder;

    public static LSRandom New(uint seed)
    {
        var random = new LSRandom();
        random.init_genrand(seed);
        return random;
    }

    public static void Init() => instance = New(1);

    public static int Range(int min, int max, [CallerLineNumber] int site = 0) => instance.Next(min, max);

    public static FP Range(float min, float max, [CallerLineNumber] int site = 0) => instance.Next(min, max);

    public static FP Range(FP min, FP max, [CallerLineNumber] int site = 0) => instance.Next(min.AsFloat(), max.AsFloat());

    /// <summary>Whether a chance comes true; a probability of 1 always does, though the top draw reaches 1.</summary>
    public static bool TestRandom(FP probability, [CallerLineNumber] int site = 0) => instance.Next(0f, 1f) < probability || probability >= FP.One;

    /// <summary>An index chosen by weight, or -1 when every weight is 0.</summary>
    public static int RandomByWeight(int[] weights)
    {
        var sum = 0;
        foreach (var weight in weights)
        {
            sum += weight;
        }

        var rest = Range(0, sum);
        for (var i = 0; i < weights.Length; i++)
        {
            if (rest < weights[i])
            {
                return i;
            }

            rest -= weights[i];
        }

        return -1;
    }

    /// <summary>Lower bound included, upper bound not; the bounds come in either order.</summary>
    public int Next(int min, int max)
    {
        var output = (int)(genrand_int32() >> 1);
        if (min > max)
        {
            (min, max) = (max, min);
        }

        return min == max ? min : (int)(output % ((long)max - min)) + min;
    }

    /// <summary>A value on the grid of thousandths.</summary>
    public FP Next(float min, float max)
    {
        var low = (int)(min * 1000);
        var high = (int)(max * 1000);
        if (low > high)
        {
            (low, high) = (high, low);
        }

        return FP.Floor((FP)(high - low + 1) * NextFP() + low) / 1000;
    }

    /// <summary>0 to 1, both included.</summary>
    public FP NextFP() => (FP)(int)(genrand_int32() >> 1) / MAX_RAND_INT;

    public uint genrand_int32()
    {
        if (mti >= N)
        {
            if (mti == N + 1)
            {
                init_genrand(defaultSeed);
            }

            for (var k = 0; k < N; k++)
            {
                var y = (mt[k] & UPPER_MASK) | (mt[(k + 1) % N] & LOWER_MASK);
                mt[k] = mt[(k + M) % N] ^ (y >> 1) ^ ((y & 1) * MATRIX_A);
            }

            mti = 0;
        }

        var output = mt[mti++];
        output ^= output >> 11;
        output ^= (output << 7) & 0x9D2C5680;
        output ^= (output << 15) & 0xEFC60000;
        return output ^ (output >> 18);
    }

    /// <summary>Where a battle keeps its source, which it changes with every seed.</summary>
    public sealed class Holder
    {
        internal LSRandom random = New(1);
    }

    private void init_genrand(uint seed)
    {
        mt[0] = seed;
        for (uint i = 1; i < N; i++)
        {
            mt[i] = 1812433253 * (mt[i - 1] ^ (mt[i - 1] >> 30)) + i;
        }

        mti = N;
    }
}
