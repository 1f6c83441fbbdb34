using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using pto;
using Xunit;

namespace Gravenmoor.Online.Tests;

/// <summary>A second at a fast screen, by a clock of its own.</summary>
public sealed class TurnPaceTests : TimeProvider
{
    private long milliseconds = 1000;

    public override long TimestampFrequency => 1000;

    public override long GetTimestamp() => milliseconds;

    /// <summary>Whoever turned stick and pointer with each of 250 pictures a second had sent more than a server takes after 47 seconds, and lost his battle.</summary>
    [Fact]
    public void AFastScreenSendsHardlyMoreTurnsThanOthersAndTheNewestBeforeAPress()
    {
        var sent = new List<FrameSycCommand>();
        var pace = new TurnPace(sent.Add, this);
        for (var picture = 1; picture <= 250; picture++, milliseconds += 4)
        {
            pace.Update();
            pace.Send(new CMove { moveDegree = picture });
            pace.Send(new CAimDir { aimDegree = picture });
        }

        Assert.InRange(sent.Count, 120, 180);

        pace.Send(new CAimDir { aimDegree = 300 });
        pace.Send(new CHoldFire1 { hold = true });
        Assert.Equal((300, 250), (sent.OfType<CAimDir>().Last().aimDegree, sent.OfType<CMove>().Last().moveDegree));
        Assert.IsType<CHoldFire1>(sent[^1]);

        pace.Send(new CAimDir { aimDegree = 301 });
        milliseconds += 12;
        pace.Update();
        Assert.Equal(301, Assert.IsType<CAimDir>(sent[^1]).aimDegree);
    }
}
