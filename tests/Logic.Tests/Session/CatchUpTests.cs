/*
 * Checks when a game that catches up on missed frames, with Game.IsChaseFrame set, goes back to
 * normal play. The tests set the flag by hand and then drive LogicMain.Update, either with large
 * portions of time or with sixtieths of a second, and look whether the flag has been cleared.
 */
using System.Buffers;
using Brindlex.Net;
using Common;
using CustomEvents;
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
        // With 1.2 seconds there are four updates, at 0, 1.2, 2.4 and 3.6, and the game must still
        // be behind after them.
        for (var time = 0f; time < 4; time += secondsBetweenHeaps)
        {
            LogicMain.Instance.Update(secondsBetweenHeaps);
        }

        Assert.Equal(stillCatchesUp, Game.IsChaseFrame);
    }

    [Fact]
    public void WhoComesBackOnASlowLineWaitsForWhatHeHasMissed()
    {
        Start(1);
        var seen = false;
        OVEvent.ViewLayerEvent.Connect<ChaseFrameDone>(_ => seen = true);
        // This receiver has no frames yet. An empty queue alone must not pass for having caught
        // up, even after 300 updates.
        BattleData.Instance.frameReceiver = new FrameReceiver(FrameReceiverWorkMode.E_ONLINE, null, Config.FrameRate);
        Game.IsChaseFrame = true;
        Pass(5);
        Assert.True(Game.IsChaseFrame);

        var sent = new ArrayBufferWriter<byte>();
        // One frame with nothing in it is enough to end the wait.
        FrameCodec.Write(sent, 1, []);
        Game.OnReceiveFrameData(sent.WrittenSpan.ToArray());
        Pass(5);
        Assert.False(Game.IsChaseFrame);

        // What flashed up on the way, and counters that still run, are put right.
        OVEvent.ViewLayerEvent.Update();
        Assert.True(seen);

        static void Pass(int seconds)
        {
            for (var picture = 0; picture < 60 * seconds; picture++)
            {
                LogicMain.Instance.Update(1 / 60f);
            }
        }
    }
}
