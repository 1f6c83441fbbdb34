/*
 * Checks the track logic of AnimationState without a figure: passes, events, queues, chained
 * handlers and separate tracks. The constructor subscribes to Complete, Interrupt and Event, and
 * each handler adds a line to the log, so the tests compare both what was told and in which order.
 * Time moves only through Update.
 */
using System.Collections.Generic;
using Xunit;

namespace Gravenmoor.Engine.Tests.Skeletons;

public class AnimationStateTests
{
    private readonly List<string> log = [];
    private readonly AnimationState state;

    public AnimationStateTests()
    {
        // The arguments after the mix are event times, so "a" has events at 0 and 0.5. The lengths
        // are 1, 0.5 and 0.25 seconds.
        state = new AnimationState(Sample.Skeleton(Sample.Turn("a", 1, 90, 0, 0, 0.5f), Sample.Turn("b", 0.5f, 45), Sample.Turn("c", 0.25f, 0)));
        state.Complete += entry => log.Add($"{entry.Animation.Name} complete");
        state.Interrupt += entry => log.Add($"{entry.Animation.Name} interrupted");
        state.Event += (entry, name) => log.Add($"{entry.Animation.Name} {name}");
    }

    [Theory]
    [InlineData(false, "a e, a e, a complete")]
    [InlineData(true, "a e, a e, a complete, a e, a e, a complete, a e")]
    public void TellsEveryPassAndEventOnce(bool loop, string expected)
    {
        state.SetAnimation(0, "a", loop);
        // 22 steps make 2.2 seconds: a loop completes two passes and has told the event at the
        // start of the third.
        for (var i = 0; i < 22; i++)
        {
            state.Update(0.1f);
        }

        Assert.Equal(expected, string.Join(", ", log));
    }

    [Fact]
    public void QueuedAnimationsFollowWithoutLosingTime()
    {
        state.SetAnimation(0, "b", false);
        state.AddAnimation(0, "c", false, 0);
        state.AddAnimation(0, "a", true, 0);
        // "b" ends at 0.5, and the 0.1 left over goes to "c". After 0.2 more "c" is past its 0.25,
        // so "a" begins and tells its event at 0.
        state.Update(0.6f);
        Assert.Equal("c", state.GetCurrent(0).Animation.Name);
        Assert.Equal(0.1f, state.GetCurrent(0).TrackTime, 3);
        state.Update(0.2f);
        Assert.Equal("a", state.GetCurrent(0).Animation.Name);
        Assert.Equal(["b complete", "b interrupted", "c complete", "c interrupted", "a e"], log);
    }

    [Fact]
    public void HandlersMayChainAnimations()
    {
        // Sets the next animation from within the Update that reports the end: b, then a, then c.
        // Nothing follows c, which may complete only once however long the updates go on.
        state.Complete += entry =>
        {
            if (entry.Animation.Name != "c")
            {
                state.SetAnimation(0, entry.Animation.Name == "b" ? "a" : "c", false);
            }
        };
        state.SetAnimation(0, "b", false);
        for (var i = 0; i < 30; i++)
        {
            state.Update(0.1f);
        }

        Assert.Equal("c", state.GetCurrent(0).Animation.Name);
        Assert.True(state.GetCurrent(0).IsComplete);
        Assert.Single(log.FindAll(line => line == "c complete"));
    }

    [Fact]
    public void TracksRunApartAndClearApart()
    {
        state.SetAnimation(0, "a", true);
        state.SetAnimation(1, "b", true).TimeScale = 2;
        state.Update(0.2f);
        Assert.Equal((0.2f, 0.4f), (state.GetCurrent(0).TrackTime, state.GetCurrent(1).TrackTime));
        state.ClearTrack(1);
        Assert.Null(state.GetCurrent(1));
        Assert.Equal("a", state.GetCurrent(0).Animation.Name);
    }
}
