using BenchmarkDotNet.Attributes;
using Common.Core;

namespace Gravenmoor.Bench;

/// <summary>One logic step with 10,000 repeating tasks waiting, all of which fall due; must allocate nothing.</summary>
[MemoryDiagnoser]
public class TimerBench
{
    private const float Step = 1f / 30f;

    private readonly Timer timer = new();
    private int runs;

    [GlobalSetup]
    public void Schedule()
    {
        for (var i = 0; i < 10_000; i++)
        {
            timer.Start(i % 97 * 0.0003f, Step, _ => runs++);
        }
    }

    [Benchmark]
    public int Update()
    {
        timer.Update(Step);
        return runs;
    }
}
