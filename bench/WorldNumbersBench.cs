/*
 * Runs multiplication, division, square root and sine over the same 1,000 values, once as FP and
 * once as double. Setup fills both arrays from one seeded generator, so every run sees the same
 * input. Each benchmark returns its sum, which keeps the loop from being dropped as unused work.
 */
using System;
using BenchmarkDotNet.Attributes;
using Lockstead;

namespace Gravenmoor.Bench;

/// <summary>Fixed-point operations beside the same loops on doubles.</summary>
[MemoryDiagnoser]
[ShortRunJob]
public class WorldNumbersBench
{
    private const int count = 1000;

    private readonly FP[] numbers = new FP[count];
    private readonly double[] doubles = new double[count];

    [GlobalSetup]
    public void Setup()
    {
        var random = new Random(1);
        for (var i = 0; i < count; i++)
        {
            // Values from 0 up to 20 are never negative, as the square root requires, and reach
            // past three full turns for the sine.
            doubles[i] = random.NextDouble() * 20;
            numbers[i] = doubles[i];
        }
    }

    /// <summary>
    /// The one baseline for the whole class: ratios of the other operations also refer to this
    /// loop, so compare Sqrt with SqrtDouble by their times.
    /// </summary>
    [Benchmark(Baseline = true)]
    public double MultiplyAddDouble()
    {
        var sum = 0d;
        // Each value is paired with the one before it, so the loop starts at 1 and does 999
        // operations.
        for (var i = 1; i < doubles.Length; i++)
        {
            sum += doubles[i] * doubles[i - 1];
        }

        return sum;
    }

    [Benchmark]
    public FP MultiplyAdd()
    {
        var sum = FP.Zero;
        for (var i = 1; i < numbers.Length; i++)
        {
            sum += numbers[i] * numbers[i - 1];
        }

        return sum;
    }

    [Benchmark]
    public double DivideDouble()
    {
        var sum = 0d;
        for (var i = 1; i < doubles.Length; i++)
        {
            sum += doubles[i] / doubles[i - 1];
        }

        return sum;
    }

    [Benchmark]
    public FP Divide()
    {
        var sum = FP.Zero;
        for (var i = 1; i < numbers.Length; i++)
        {
            sum += numbers[i] / numbers[i - 1];
        }

        return sum;
    }

    [Benchmark]
    public double SqrtDouble()
    {
        var sum = 0d;
        foreach (var number in doubles)
        {
            sum += Math.Sqrt(number);
        }

        return sum;
    }

    [Benchmark]
    public FP Sqrt()
    {
        var sum = FP.Zero;
        foreach (var number in numbers)
        {
            sum += FP.Sqrt(number);
        }

        return sum;
    }

    [Benchmark]
    public double SinDouble()
    {
        var sum = 0d;
        foreach (var number in doubles)
        {
            sum += Math.Sin(number);
        }

        return sum;
    }

    [Benchmark]
    public FP Sin()
    {
        var sum = FP.Zero;
        foreach (var number in numbers)
        {
            sum += FP.Sin(number);
        }

        return sum;
    }
}
