/*
 * Plays 599 of 600 seconds frame by frame and expects about 1000 ms left before the next advert.
 */
using Brindlex;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class StaminaManagerTests
{
    /// <summary>A frame is no whole number of milliseconds.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(240)]
    public void TheNextAdvertIsOfferedWhenTheServerGivesForIt(int frames)
    {
        var stamina = new StaminaManager();
        stamina.InitData(new CallbackGetPlayerFullInfo { stamina = 5, gainADStaminaLeftTime = 600_000 });
        // Cutting each frame of 16.67 ms to 16 would leave 24960 ms.
        for (var i = 0; i < 599 * frames; i++)
        {
            stamina.Update(1f / frames);
        }

        Assert.InRange(stamina.NextADLeftTime, 990, 1010);
    }
}
