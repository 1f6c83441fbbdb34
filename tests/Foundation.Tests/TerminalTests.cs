using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using Common;
using Xunit;

namespace Foundation.Tests;

public sealed class TerminalTests
{
    [Fact]
    public void NobodyWaitsForAHeldTerminalAndTheLatestLinesStay()
    {
        using var screen = new Screen();
        var terminal = new Terminal(screen);
        for (var i = 0; i < 3000; i++)
        {
            terminal.WriteLine($"{i}");
        }

        screen.Released.Set();
        Assert.True(SpinWait.SpinUntil(() => screen.Lines.Contains("2999"), TimeSpan.FromSeconds(20)));
        Assert.InRange(screen.Lines.Count, 900, 1100);
        Assert.Contains(screen.Lines, static line => line.Contains("missing"));
    }

    [Fact]
    public void AFullDiskCostsOnlyTheLinesThatItDoesNotTake()
    {
        using var screen = new Screen { IsFull = true };
        screen.Released.Set();
        var terminal = new Terminal(screen);
        terminal.WriteLine("lost");
        terminal.WriteLine("lost too");
        Assert.True(SpinWait.SpinUntil(() => screen.Refused == 2, TimeSpan.FromSeconds(20)));

        screen.IsFull = false;
        terminal.WriteLine("there");
        Assert.True(SpinWait.SpinUntil(() => screen.Lines.Contains("there"), TimeSpan.FromSeconds(20)));
        Assert.Contains("2", screen.Lines.First());
    }

    private sealed class Screen : TextWriter
    {
        private int refused;

        public override Encoding Encoding => Encoding.UTF8;

        public ManualResetEventSlim Released { get; } = new();

        public ConcurrentQueue<string> Lines { get; } = [];

        public volatile bool IsFull;

        public int Refused => Volatile.Read(ref refused);

        public override void WriteLine(string line)
        {
            Released.Wait();
            if (IsFull)
            {
                Interlocked.Increment(ref refused);
                throw new IOException("No space left on device");
            }

            Lines.Enqueue(line);
        }
    }
}
