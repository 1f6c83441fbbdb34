/*
 * Times one bus that takes 1,000 struct payloads and hands them to a single handler on Update.
 */
using BenchmarkDotNet.Attributes;
using Common;

namespace Gravenmoor.Bench;

/// <summary>Raising and draining 1,000 payloads; must allocate nothing.</summary>
[MemoryDiagnoser]
public class EventBench
{
    private readonly OVEvent bus = new(true);
    /// <summary>
    /// Carried over from run to run; each run adds 0 + 1 + ... + 999 = 499,500.
    /// </summary>
    private long sum;

    private readonly record struct Moved(int Unit, long X, long Y);

    [GlobalSetup]
    public void Connect() => bus.Connect<Moved>(moved => sum += moved.X);

    [Benchmark]
    public long RaiseAndDrain()
    {
        for (var i = 0; i < 1000; i++)
        {
            bus.Invoke(new Moved(i, i, 0));
        }

        bus.Update();
        return sum;
    }
}
