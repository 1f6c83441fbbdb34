/*
 * Checks the value that a new PingManager gives after a row of pings.
 */
using Brindlex;
using Xunit;

namespace Gravenmoor.Online.Tests;

public class PingManagerTests
{
    /// <summary>
    /// 50 to 90 have the mean 70 and the standard deviation 14.1, which gives 84. Four pings give
    /// 100.
    /// </summary>
    [Theory]
    [InlineData(new[] { 100, 100, 100, 100, 100 }, 100)]
    [InlineData(new[] { 50, 60, 70, 80, 90 }, 84)]
    [InlineData(new[] { 100, 110, 120, 130, 140 }, 134)]
    [InlineData(new[] { 10, 10, 10, 10 }, 100)]
    public void TheValueIsTheMeanOfFiveAndTheirSpread(int[] pings, int value)
    {
        var manager = new PingManager();
        foreach (var ping in pings)
        {
            manager.AddPingValue(ping, "");
        }

        Assert.Equal(value, manager.GetPingValue());
    }
}
