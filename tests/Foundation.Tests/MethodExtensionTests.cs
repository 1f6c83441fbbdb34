/*
 * Checks small helpers for texts, arrays and vectors, and the time span recorder, mostly at their
 * edges: empty or null input, weights of zero, a single time point.
 */
using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Xunit;

namespace Foundation.Tests;

public class MethodExtensionTests
{
    [Fact]
    public void Texts()
    {
        Assert.Equal("a bold word", "a <b>bold</b> <color=#fff>word</color>".RemoveHTMLTag());
        // Only the part up to the first underscore goes.
        Assert.Equal("r90_x", "b0_r90_x".RemoveDirectionalPrefix());
        Assert.Equal("Gate", "Gate(Clone)".ToKey());
        Assert.Equal("1,2,3", new[] { 1, 2, 3 }.MergeStringWithSeparate(","));
        Assert.Equal("Error|Log", new[] { LogType.Error, LogType.Log }.MergeStringWithSeparate("|"));
        // An empty array gives null but an empty list gives "", so callers have to expect both.
        Assert.Null(new int[0].MergeStringWithSeparate(","));
        Assert.Equal("", new List<int>().MergeStringWithSeparate(","));
        Assert.Equal("1 2 3 4 ", new Dictionary<int, int> { { 1, 2 }, { 3, 4 } }.GetDictString());
        Assert.Equal("[empty]", ((List<int>)null).GetListString());
    }

    [Fact]
    public void Arrays()
    {
        Assert.Equal(17, MethodExtension.GetArraysHashCode(new int[0]));
        // Starts at 17 and multiplies by 31 before adding: 17 * 31 + 5 = 532.
        Assert.Equal(532, MethodExtension.GetArraysHashCode([5]));
        Assert.True(MethodExtension.ArraysEqual([1, 2], new[] { 1, 2 }));
        Assert.False(MethodExtension.ArraysEqual(null, new int[0]));
        // Zero weights are never drawn, so index 2 is certain in spite of the chance. With no
        // weight at all the result is -1.
        Assert.Equal(2, new[] { 0, 0, 4, 0 }.RandomByWeight());
        Assert.Equal(-1, new[] { 0, 0 }.RandomByWeight());
        var turned = new Vector2(2, 0).Rotate(90);
        // X may be off by rounding.
        Assert.Equal((0f, 2f), (turned.X, turned.Y), (a, b) => System.MathF.Abs(a.Item1 - b.Item1) < 1e-5f && a.Item2 == b.Item2);
    }

    [Fact]
    public void ASpanRunsFromTheFirstToTheLastTimePoint()
    {
        var recorder = new TimePointRecordManager();
        Assert.Equal("empty", recorder.lastOutPutTime);
        recorder.timePoints.AddRange([("a", 1f), ("b", 9f), ("c", 2.5f)]);
        // Takes last minus first, 2.5 - 1 = 1.5, whatever lies between. It also empties the list,
        // so the next single point spans 0.
        recorder.OuputTimeDelay();
        Assert.Equal("1.5", recorder.lastOutPutTime);
        recorder.AddTimePoint("only");
        recorder.OuputTimeDelay();
        Assert.Equal("0", recorder.lastOutPutTime);
    }
}
