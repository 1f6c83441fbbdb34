using System;
using System.Collections.Generic;
using Common.Core;
using Xunit;

namespace Foundation.Tests;

public class TimerTests
{
    private const float Step = 1f / 30f;

    private readonly Timer timer = new();
    private readonly List<string> runs = [];

    [Fact]
    public void TheClockIsSinglePrecision()
    {
        var readings = new List<float>();
        var due = new List<int>();
        timer.Start(1f, _ => due.Add(readings.Count + 1));
        timer.Start(2f, _ => due.Add(readings.Count + 1));
        for (var i = 0; i < 90; i++)
        {
            timer.Update(Step);
            readings.Add(timer.CurTime);
        }

        Assert.Equal([1.0000004f, 1.9999994f, 2.9999986f], [readings[29], readings[59], readings[89]]);
        Assert.Equal([30, 61], due);
    }

    [Fact]
    public void EqualTimesRunInHeapOrder()
    {
        foreach (var name in "ABCD")
        {
            timer.Start(0f, Note(name.ToString()));
        }

        timer.Update(Step);
        Assert.Equal(["A", "D", "C", "B"], runs);
    }

    [Theory]
    [InlineData(3, 0.01f, 3)]
    [InlineData(1, 0.01f, 1)]
    [InlineData(0, 0.01f, 1)]
    [InlineData(5, 0.01f, 4)] // the fifth falls due in the next update
    public void ARepeatCatchesUpWithinOneUpdate(int count, float step, int expected)
    {
        timer.Start(0f, step, count, Note("x"));
        timer.Update(Step);
        Assert.Equal(expected, runs.Count);
        timer.Update(Step);
        Assert.Equal(Math.Max(count, 1), runs.Count);
    }

    [Fact]
    public void ChainedTasksStartWhenTheOneBeforeEnds()
    {
        Assert.Throws<InvalidOperationException>(() => timer.Wait(Note("x")));
        var first = timer.Start(0f, Note("first"));
        Assert.Null(timer.Start(0f, 0f, Note("never")));
        timer.Wait(Note("second"));
        timer.Wait(1f, Note("third"));
        timer.Update(Step);
        Assert.Equal(["first", "second"], runs);
        timer.Update(1f);
        Assert.Equal(["first", "second", "third"], runs);
        Assert.Same(timer, first.TaskTimer);

        timer.Clear();
        Assert.Equal(0f, timer.CurTime);
        Assert.Equal("root task is null", Assert.Throws<InvalidOperationException>(() => timer.Wait(Note("x"))).Message);
    }

    [Fact]
    public void AStoppedTaskReleasesItsChainUnlessToldToDropIt()
    {
        var kept = timer.Start(1f, Note("kept"));
        timer.Wait(Note("after kept"));
        var dropped = timer.Start(1f, Note("dropped"));
        timer.Wait(Note("after dropped"));
        kept.Stop();
        dropped.Stop();
        dropped.StopChain();
        timer.Update(Step);
        Assert.Equal(["after kept"], runs);

        // A repeating task that stops itself is put back once more and lets its chain go when it is met again.
        timer.Start(0f, 1f, 5, task =>
        {
            runs.Add("self");
            task.Stop();
        });
        timer.Wait(Note("after self"));
        timer.Update(Step);
        Assert.Equal(["after kept", "self", "after self"], runs);
    }

    [Fact]
    public void APausedTaskKeepsItsRemainingTimeAtTheHead()
    {
        var task = timer.Start(0.5f, Note("paused"));
        task.Pause();
        timer.Update(Step);
        var left = task.InvokTime - timer.CurTime;
        for (var i = 0; i < 60; i++)
        {
            timer.Update(Step);
        }

        Assert.Equal(left, task.InvokTime - timer.CurTime, 4);
        Assert.Empty(runs);
        task.Resume();
        timer.Update(0.6f);
        Assert.Equal(["paused"], runs);
    }

    private Action<TimerTask> Note(string name) => _ => runs.Add(name);
}
