/*
 * Pins the random numbers that floors are drawn from to fixed values. The first two tests compare
 * draws from SubtractiveRandom and RoomFlowRandom with literal results, and the last checks
 * weighted choice in RoomFlowRandom and Rnd. The order of draws matters, since each one advances
 * its generator.
 */
using System.Linq;
using GameLogic;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Every device must lay out the same floor, so these values can never change.</summary>
public sealed class RoomFlowRandomTests
{
    [Theory]
    [InlineData(0, 1559595546, 1755192844, 1649316166)]
    [InlineData(1, 534011718, 237820880, 1002897798)]
    [InlineData(42, 1434747710, 302596119, 269548474)]
    public void ASeedGivesItsValues(int seed, params int[] expected)
    {
        // A seed and its negative must give the same stream, so both are held against one list.
        var (stream, negated) = (new SubtractiveRandom(seed), new SubtractiveRandom(-seed));
        Assert.Equal(expected, expected.Select(_ => stream.Next()));
        Assert.Equal(expected, expected.Select(_ => negated.Next()));
    }

    [Fact]
    public void DrawsUseTheStreamAsOthersDo()
    {
        var seven = new SubtractiveRandom(7);
        Assert.Equal([37, 86, 65, 5, 36], Enumerable.Range(0, 5).Select(_ => seven.Next(0, 99)));

        var random = RoomFlowRandom.Instance;
        random.Init(12345);
        Assert.Equal([51, 98, 58, 21, 33], Enumerable.Range(0, 5).Select(_ => random.RandomInt(0, 100)));
    }

    [Fact]
    public void WhatHasNoWeightIsNotChosen()
    {
        RoomFlowRandom.Instance.Init(3);
        // The weights 1, 0, 3 leave index 1 no share of the total of 4, so 200 draws must not
        // return it.
        Assert.DoesNotContain(1, Enumerable.Range(0, 200).Select(_ => RoomFlowRandom.Instance.RandomIntByWeightNew(false, [1, 0, 3])));

        Rnd.SetSeed(3);
        Assert.DoesNotContain("b", Enumerable.Range(0, 200).Select(_ => Rnd.WeightChoose(["a", "b", "c"], [3, 0, 2])));
    }
}
