/*
 * Checks LSRandom against known outputs of the Mersenne Twister and pins what its ranges and
 * weighted draws return. New gives a generator of its own, while Init resets the static state that
 * Range draws from. Tests of one xUnit collection do not run side by side, so they cannot disturb
 * each other's sequences.
 */
using System.Linq;
using Lockstead;
using Xunit;

namespace World.Tests;

[Collection("random")]
public class RandomTests
{
    [Theory]
    [InlineData(5489, new uint[] { 3499211612, 581869302, 3890346734 })]
    [InlineData(1, new uint[] { 1791095845, 4282876139, 3093770124, 4005303368, 491263 })]
    public void OutputsAreThoseOfTheMersenneTwister(uint seed, uint[] outputs)
    {
        var random = LSRandom.New(seed);
        Assert.Equal(outputs, outputs.Select(_ => random.genrand_int32()));
    }

    [Fact]
    public void TheTenThousandthOutputFollowsTheReference()
    {
        var random = LSRandom.New(5489);
        var last = 0u;
        for (var i = 0; i < 10_000; i++)
        {
            last = random.genrand_int32();
        }

        Assert.Equal(4123659995, last);
    }

    [Fact]
    public void RangesFollowTheSeed()
    {
        LSRandom.Init();
        Assert.Equal([22, 69, 62, 84, 31], Enumerable.Range(0, 5).Select(_ => LSRandom.Range(0, 100)));
        LSRandom.Init();
        Assert.Equal([417, 998, 721, 933, 0], Enumerable.Range(0, 5).Select(_ => (int)FP.Round(LSRandom.Range(0f, 1f) * 1000)));
        LSRandom.Init();
        // The first draw is exactly 417 thousandths, not just a value that rounds to it.
        Assert.Equal((FP)417 / 1000, LSRandom.Range(0f, 1f));
        Assert.Equal(5, LSRandom.Range(5, 5));
        // Bounds given the wrong way round are swapped, and the upper one stays excluded: 3 to 6,
        // not 7.
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(LSRandom.Range(7, 3), 3, 6));
        // A span of one at the very bottom of int leaves only its lower bound.
        Assert.Equal(-2147483648, LSRandom.Range(-2147483648, -2147483647));
    }

    [Fact]
    public void ZeroWeightsAreNeverChosenAndCertaintyNeverFails()
    {
        LSRandom.Init();
        for (var i = 0; i < 20_000; i++)
        {
            // So many draws reach the top of the range.
            Assert.Equal(1, LSRandom.RandomByWeight(new[] { 0, 5, 0 }));
            Assert.True(LSRandom.TestRandom(1));
            Assert.False(LSRandom.TestRandom(0));
        }

        Assert.Equal(-1, LSRandom.RandomByWeight(new int[0]));
    }
}
