using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Session;

public sealed class CatchUpTests : ChapterTest
{
    /// <summary>On a bad line frames come in heaps, and yet nothing is left of them.</summary>
    [Theory]
    [InlineData(0.4f, false)]
    [InlineData(1.2f, true)]
    public void WhoComesBackPlaysOnceNothingIsLeftToCatchUpWith(float secondsBetweenHeaps, bool stillCatchesUp)
    {
        Start(1);
        Game.IsChaseFrame = true;
        Config.MaxRunFrameCount = Config.ChaseMaxRunFrameCount;
        for (var time = 0f; time < 4; time += secondsBetweenHeaps)
        {
            LogicMain.Instance.Update(secondsBetweenHeaps);
        }

        Assert.Equal(stillCatchesUp, Game.IsChaseFrame);
    }
}
