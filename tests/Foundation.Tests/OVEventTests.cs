using System;
using System.Collections.Generic;
using Common;
using Xunit;

namespace Foundation.Tests;

public class OVEventTests
{
    private readonly List<string> seen = [];

    private record struct Hit(int Value);

    private record struct Died(string Who);

    [Fact]
    public void ADrainKeepsTheOrderAcrossTypesAndUsesTheHandlersOfThatMoment()
    {
        var bus = new OVEvent(true);
        bus.Connect<Hit>(OnHit);
        bus.Invoke(new Hit(1));
        bus.Invoke(new Died("a"));
        bus.Invoke(new Hit(2));
        Assert.Empty(seen);

        bus.Connect<Died>(OnDied);
        bus.Update();
        Assert.Equal(["hit 1", "died a", "hit 2"], seen);

        bus.Invoke(new Hit(3));
        bus.DisConnect<Hit>(OnHit);
        bus.Update();
        Assert.Equal(3, seen.Count);
    }

    [Fact]
    public void WhatIsRaisedDuringADrainWaitsForTheNext()
    {
        var bus = new OVEvent(true);
        bus.Connect<Hit>(OnHit);
        bus.Connect<Hit>(hit =>
        {
            if (hit.Value < 3)
            {
                bus.Invoke(new Hit(hit.Value + 1));
            }
        });
        bus.Invoke(new Hit(1));
        bus.Update();
        Assert.Equal(["hit 1"], seen);
        bus.Update();
        Assert.Equal(["hit 1", "hit 2"], seen);

        // A handler that drops the queue also ends the drain that called it.
        bus.Connect<Died>(_ => bus.ClearPendingInvoke());
        bus.Invoke(new Died("a"));
        bus.Invoke(new Hit(9));
        bus.Update();
        Assert.Equal(["hit 1", "hit 2", "hit 3"], seen);
        Assert.Equal(0, bus.PendingCount);
    }

    [Fact]
    public void DisConnectRemovesAllHandlersOfTheOwnerAndSkipsNoOther()
    {
        var bus = new OVEvent();
        var other = new OVEventTests();
        bus.Connect<Hit>(OnHit);
        bus.Connect<Hit>(_ => bus.DisConnect<Hit>(OnHit));
        bus.Connect<Hit>(OnHitToo);
        bus.Connect<Hit>(other.OnHit);
        bus.Connect<Hit>(other.OnHit);

        bus.Invoke(new Hit(1));
        Assert.Equal(["hit 1"], seen);
        Assert.Equal(["hit 1", "hit 1"], other.seen);

        bus.Clear();
        bus.Invoke(new Hit(2));
        Assert.Equal(2, other.seen.Count);
    }

    [Fact]
    public void WhoLeavesHearsNothingOfAnyKindAndOthersHearOn()
    {
        var bus = new OVEvent();
        var other = new OVEventTests();
        bus.Connect<Hit>(other.OnHit);
        bus.Connect<Died>(other.OnDied);
        bus.Connect<Died>(OnDied);
        bus.DisConnect(other);
        bus.Invoke(new Hit(1));
        bus.Invoke(new Died("a"));
        Assert.Empty(other.seen);
        Assert.Equal(["died a"], seen);
    }

    [Fact]
    public void AFailingHandlerIsLoggedAndTheOthersRun()
    {
        var bus = new OVEvent();
        var errors = Log.ErrorCount;
        bus.Connect<Hit>(_ => throw new InvalidOperationException("expected by a test"));
        bus.Connect<Hit>(OnHit);
        bus.Invoke(new Hit(1));
        Assert.Equal(["hit 1"], seen);
        Assert.True(Log.ErrorCount > errors);
    }

    [Fact]
    public void RaisingAndDrainingAllocatesNothingOnceWarm()
    {
        var bus = new OVEvent(true);
        var sum = 0;
        bus.Connect<Hit>(hit => sum += hit.Value);
        long allocated = 0;
        for (var round = 0; round < 3; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 1000; i++)
            {
                bus.Invoke(new Hit(1));
            }

            bus.Update();
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Assert.Equal(0, allocated);
        Assert.Equal(3000, sum);
    }

    private void OnHit(Hit hit) => seen.Add($"hit {hit.Value}");

    private void OnHitToo(Hit hit) => seen.Add($"hit too {hit.Value}");

    private void OnDied(Died died) => seen.Add($"died {died.Who}");
}
