/*
 * Checks a whole SkeletonAnimation: names that start or continue an animation, blending between
 * two, hidden figures, the local hook, copies and frame stepping. Most tests call Advance
 * themselves and read the arm's angle through Turned; the last one lets App.Step drive two
 * figures. The sample animations turn evenly, so an expected angle is the time multiplied by the
 * angle at the end.
 */
using System;
using System.Numerics;
using Xunit;

namespace Gravenmoor.Engine.Tests.Skeletons;

public class SkeletonAnimationTests
{
    private readonly SkeletonAnimation figure;

    public SkeletonAnimationTests()
    {
        App.Headless();
        figure = new GameObject("figure").AddComponent<SkeletonAnimation>();
        // "b" and "still" blend in for 0.2 seconds, while "a" and "roll" have no mix and show at
        // once.
        figure.Data = Sample.Skeleton(Sample.Turn("a", 1, 90), Sample.Turn("b", 1, -90, mix: 0.2f), Sample.Turn("roll", 1, 360), Sample.Turn("still", 1, 0, mix: 0.2f));
    }

    private float Turned => figure.Skeleton.FindBone("arm").Rotation;

    [Fact]
    public void TheSameNameGoesOnAndAForcedOneStartsAnew()
    {
        figure.AnimationName = "a";
        figure.Advance(0.5f);
        // Setting the same name again changes nothing: 0.75 of 90 degrees are 67.5. The forced
        // start below begins at 0 again, so 0.1 gives 9.
        figure.AnimationName = "a";
        figure.Advance(0.25f);
        Assert.Equal(67.5f, Turned, 2);

        figure.ForceSetAnimation("a", false);
        figure.Advance(0.1f);
        Assert.Equal(9, Turned, 2);

        // An empty name in between ends the animation, so the same name then starts from 0.
        figure.AnimationName = "";
        figure.AnimationName = "a";
        Assert.Equal(0, figure.State.GetCurrent(0).TrackTime);
    }

    [Fact]
    public void AnExchangeStartsFromThePoseShown()
    {
        figure.AnimationName = "a";
        figure.Advance(1);
        figure.AnimationName = "b";
        figure.Advance(0);
        Assert.Equal(90, Turned, 2);
        // A tenth of the mix has passed, so the arm has left 90 but is still far from the pose of
        // "b".
        figure.Advance(0.02f);
        Assert.InRange(Turned, 60, 89);
        // Comes in the middle of the first exchange. The new one has to start from the blended
        // pose on show, or the arm would jump.
        figure.AnimationName = "still";
        var before = Turned;
        figure.Advance(0);
        Assert.Equal(before, Turned, 2);
        figure.Advance(0.3f);
        Assert.Equal(0, Turned, 2);
    }

    [Fact]
    public void AWholeTurnIsNotTurnedBack()
    {
        figure.AnimationName = "roll";
        figure.Advance(1);
        figure.AnimationName = "still";
        figure.Advance(0.1f);
        // "roll" ends at 360 and "still" stands at 0, which look the same. Halfway through the mix
        // the arm must not be seen on its way back, at 180 for instance.
        Assert.Equal(0, MathF.IEEERemainder(Turned, 360), 2);
    }

    [Fact]
    public void HiddenItKeepsTimeAndShownItTakesThePoseOfNow()
    {
        figure.AnimationName = "a";
        figure.Advance(0.2f);
        figure.InPerformanceMode = true;
        figure.Advance(0.5f);
        // While hidden, time runs but the pose stays: 0.2 gives 18 degrees. Shown again, it jumps
        // to 0.7, which gives 63.
        Assert.Equal(18, Turned, 2);
        figure.InPerformanceMode = false;
        figure.Advance(0);
        Assert.Equal(63, Turned, 2);

        // So it does when it was hidden in the middle of an exchange.
        figure.AnimationName = "b";
        figure.Advance(0.1f);
        figure.InPerformanceMode = true;
        figure.Advance(0.4f);
        figure.InPerformanceMode = false;
        figure.Advance(0);
        Assert.Equal(-45, Turned, 2);
    }

    [Fact]
    public void BonesTurnedInTheHookReachTheWorldAndDoNotAddUp()
    {
        // The hook runs in each Advance. It has to start from the animated angle each time: 90 +
        // 30 = 120, where adding up would give 240.
        figure.UpdateLocal += skeleton => skeleton.FindBone("arm").Rotation += 30;
        figure.AnimationName = "a";
        for (var i = 0; i < 5; i++)
        {
            figure.Advance(0.2f);
        }

        Assert.Equal(120, Turned, 2);
        var tip = Vector2.Transform(Vector2.UnitX, figure.Skeleton.FindBone("arm").World);
        // The arm stands at a height of 1 and points to 120 degrees, so the tip is at cos 120 =
        // -0.5 and 1 + sin 120 = 1.866.
        Assert.Equal(-0.5f, tip.X, 3);
        Assert.Equal(1 + 0.866f, tip.Y, 3);
    }

    [Fact]
    public void CopiesMoveApartAndKeepTheLook()
    {
        var hand = new AtlasRegion { Name = "x/hand", SpriteName = "" };
        figure.customDisplayAttachments.SetCustomDisplayAttachment("default", 0, "hand", new Attachment("x/hand", hand));
        figure.AnimationName = "a";
        var copy = GameObject.Instantiate(figure.GameObject).GetComponent<SkeletonAnimation>();
        // Only the copy advances, so an arm that moves on the source too would show shared state.
        // The custom region, in contrast, has to be the same object in both.
        copy.Advance(0.5f);
        Assert.Equal(45, copy.Skeleton.FindBone("arm").Rotation, 2);
        Assert.Equal(0, Turned, 2);
        copy.PropBlock.SetFloat("_White", 1);
        Assert.Equal(0, figure.PropBlock.GetFloat("_White"));
        Assert.Same(hand, copy.customDisplayAttachments.Resolve(copy.Skeleton.Slots[0].Attachment).Region);
    }

    [Fact]
    public void AFrameStepsEachFigureOnce()
    {
        figure.AnimationName = "a";
        var second = new GameObject("second").AddComponent<SkeletonAnimation>();
        second.Data = figure.Data;
        second.AnimationName = "a";
        App.Step(0.1f);
        App.Step(0.1f);
        // Two steps of 0.1 for each figure. One that was stepped once per figure would show 0.4.
        Assert.Equal((0.2f, 0.2f), (figure.State.GetCurrent(0).TrackTime, second.State.GetCurrent(0).TrackTime));
    }
}
