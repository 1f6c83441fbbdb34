/*
 * Lets MonoPingManager ping twelve zones through a ping of the test's own, which answers at once
 * and counts how often it was started.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Brindlex;
using Xunit;

namespace Gravenmoor.Online.Tests;

public class MonoPingManagerTests
{
    private int asked;

    [Fact]
    public async Task ZonesWithoutAnswerAreAskedTwiceAndAllOnlyOnce()
    {
        var zones = Enumerable.Range(0, 12).Select(i => new ZoneInfo { zoneName = $"zone{i}", regionItemInfo = new RegionItemInfo { battleServerFrontEndPort = i } }).ToArray();
        var manager = new MonoPingManager { NewPing = () => new Answer(this) };
        await manager.StartPingZones(zones);
        Assert.True(manager.pingDone);
        // Ten zones answer at once, zone 4 is asked twice, and zone 3 throws before it is counted:
        // 10 + 2 = 12. Both that fail get 999.
        Assert.Equal((12, 999, 999, 20), (asked, zones[3].ping, zones[4].ping, zones[11].ping));

        await manager.StartPingZones(zones);
        Assert.Equal(12, asked);
    }

    /// <summary>Zone 3 cannot be asked, zone 4 does not answer.</summary>
    private sealed class Answer(MonoPingManagerTests test) : PingBase
    {
        private int port;

        public override void StartPing(string ip, int port)
        {
            // Throws before the count goes up.
            this.port = port == 3 ? throw new InvalidOperationException() : port;
            test.asked++;
            time = 20;
        }

        public override bool Done()
        {
            Successful = port != 4;
            return true;
        }
    }
}
