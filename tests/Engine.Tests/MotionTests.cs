/*
 * Checks what moves over time: eases, tweens, clips, smoothing, the camera rig and the pacing of
 * frames. Most tests build objects, let time pass by App.Step or by Run, which takes steps of 0.05
 * seconds, and compare the place reached with one worked out from the durations. The constructor
 * makes the app headless before each test. GameTime.Scale is shared by the whole engine, so a test
 * that stops time has to start it again.
 */
using System;
using System.Numerics;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class MotionTests
{
    public MotionTests() => App.Headless();

    [Fact]
    public void EveryEaseBeginsAtTheStartAndArrives()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0), 3);
            Assert.Equal(1, ease.At(1), 3);
            // Halfway an ease may overshoot or swing back, but by no more than half the distance.
            Assert.InRange(ease.At(0.5f), -0.5f, 1.5f);
        }
    }

    [Fact]
    public void TweensDelayLoopAndStandStillWhilePaused()
    {
        var obj = new GameObject("a");
        var tween = obj.AddComponent<TweenAnimation>();
        (tween.Property, tween.To, tween.Duration, tween.Delay, tween.Ease) = (TweenProperty.Position, new Vector4(10, 0, 0, 0), 1, 0.1f, Ease.Linear);
        (tween.Loops, tween.LoopType) = (2, TweenLoop.Yoyo);
        var ended = 0;
        tween.Completed += () => ended++;
        tween.Restart();
        // Uses up just the delay, so the tween stands at its start and the times below count from
        // there.
        App.Step(0.1f);
        Assert.Equal(0, obj.Transform.LocalPosition.X, 3);
        Run(0.5f);
        Assert.Equal(5, obj.Transform.LocalPosition.X, 2);
        GameTime.Scale = 0;
        // These steps pass at scale 0 and must not count toward the tween.
        Run(0.5f);
        Assert.Equal(5, obj.Transform.LocalPosition.X, 2);
        GameTime.Scale = 1;
        // 1.5 seconds in, halfway through the second loop. Yoyo runs that one backwards, so it
        // ends at 0 below, where a plain repeat would end at 10.
        Run(1);
        Assert.Equal(5, obj.Transform.LocalPosition.X, 2);
        Run(0.6f);
        Assert.Equal(0, obj.Transform.LocalPosition.X, 2);
        // Once for both loops together, not once for each.
        Assert.Equal(1, ended);
        Assert.False(tween.IsPlaying);
    }

    [Fact]
    public void WhatFadesAfterAWhileIsSeenAgainTheNextTime()
    {
        var text = new GameObject("text");
        var image = text.AddComponent<SpriteRenderer>();
        var fade = text.AddComponent<TweenAnimation>();
        (fade.Property, fade.From, fade.To, fade.Delay, fade.Duration) = (TweenProperty.Alpha, Vector4.One, Vector4.Zero, 0.5f, 0.1f);
        for (var time = 0; time < 2; time++)
        {
            fade.Restart();
            Run(0.3f);
            // Still within the delay of 0.5. The second time round the image was left at 0, so
            // From has to be applied at the restart and not when the fade sets in.
            Assert.Equal(1, image.Color.A);
            Run(0.5f);
            Assert.Equal(0, image.Color.A);
        }
    }

    [Fact]
    public void AnimationsMoveChildrenAndCallBack()
    {
        var obj = new GameObject("window");
        var child = new GameObject("title", obj.Transform);
        var controller = obj.AddComponent<AnimationController>();
        var heard = "";
        controller.EventReached += name => heard += name;
        // Each key is time, x, y and ease: from y -40 at 0 to 0 at half a second.
        controller.Add(new AnimationClip("play").Add("title", TweenProperty.Position, "0 0 -40 Linear; .5 0 0 Linear").Event(0.25f, "ding").Event(0.5f, "done"));
        controller.Play("play");
        // No step has passed yet: Play itself puts the first key in place.
        Assert.Equal(-40, child.Transform.LocalPosition.Y);
        Run(0.2f);
        // 0.2 of 0.5 seconds is two fifths of the way: -40 * 0.6 = -24.
        Assert.Equal(-24, child.Transform.LocalPosition.Y, 2);
        Run(0.4f);
        Assert.Equal(0, child.Transform.LocalPosition.Y);
        // The second event lies on the clip's very end and must still be heard, and neither twice.
        Assert.Equal("dingdone", heard);
    }

    [Fact]
    public void SmoothingNeverPassesItsGoalAndSurvivesAPause()
    {
        var (place, velocity) = (new Vector2(0, 3), Vector2.Zero);
        for (var i = 0; i < 120; i++)
        {
            // Every tenth step takes no time, as in a pause, and a division by it would spoil
            // place and velocity for good. The other 108 steps add up to 3.6 seconds.
            place = Smooth.Damp(place, new Vector2(5, 3), ref velocity, 0.1f, i % 10 == 0 ? 0 : 1 / 30f);
            Assert.InRange(place.X, 0, 5);
        }

        // Compared exactly, so the smoothing has to land on its goal and not just creep nearer.
        Assert.Equal(new Vector2(5, 3), place);
    }

    [Fact]
    public void TheCameraStaysInItsRoomAndSaysWhenItHasArrivedInTheNext()
    {
        var rig = new GameObject("camera").AddComponent<Camera>().GameObject.AddComponent<CameraRig>();
        var hero = new GameObject("hero").Transform;
        rig.AddCameraTarget(hero);
        rig.Rooms.Add(new CameraRoom { Id = 1, Area = new Rect(-10, -10, 20, 20) });
        rig.Rooms.Add(new CameraRoom { Id = 2, Area = new Rect(10, -10, 20, 20) });
        Run(2);
        var arrived = (0, 0);
        // Set only once the camera has settled, so that finding the first room is not taken for an
        // arrival.
        rig.OnFinishedTransition = (room, before) => arrived = (room, before);

        hero.Position = new Vector3(9, 0, 0);
        Run(2);
        // The hero is 1 from the edge at x = 10, so the camera stops half a screen short of that
        // edge instead of centring on him.
        Assert.Equal(10 - rig.ScreenSizeInWorldCoordinates.X / 2, rig.Transform.Position.X, 2);
        hero.Position = new Vector3(11, 0, 0);
        // Too soon to have arrived; after 0.8 seconds in all it has, and the new room is named
        // before the old.
        Run(0.3f);
        Assert.Equal((0, 0), arrived);
        Run(0.5f);
        Assert.Equal((2, 1), arrived);
    }

    /// <summary>The light hides the change, but not a picture more.</summary>
    [Fact]
    public void ARoomHasItsSizeFromTheFirstPictureOn()
    {
        var rig = new GameObject("camera").AddComponent<Camera>().GameObject.AddComponent<CameraRig>();
        var hero = new GameObject("hero").Transform;
        rig.Farthest = 20;
        rig.AddCameraTarget(hero);
        rig.Rooms.Add(new CameraRoom { Area = new Rect(-10, -10, 20, 20), Sight = new Rect(-10, -10, 20, 20) });
        rig.Rooms.Add(new CameraRoom { Area = new Rect(10, -10, 20, 20), Sight = new Rect(10, -15, 20, 30) });
        Run(1);
        // The orthographic size is half the height seen: 10 for a sight 20 high, 15 for one 30
        // high.
        Assert.Equal(10, rig.Camera.OrthographicSize);
        hero.Position = new Vector3(11, 0, 0);
        App.Step();
        Assert.Equal(15, rig.Camera.OrthographicSize);
    }

    /// <summary>The screen shows them at even times. One that was late is seen for two; a sixth of a second passes as it is.</summary>
    [Theory]
    [InlineData(50)]
    [InlineData(60)]
    [InlineData(75)]
    [InlineData(144)]
    public void PicturesCountForAsLongAsTheyAreSeenThoughTheClockIsReadEarlyOrLate(int rate)
    {
        var (even, random, late, sum) = (new EvenTime(), new Random(1), 0f, 0f);
        for (var i = 0; i < 1000; i++)
        {
            var pictures = i == 900 ? 2 : 1;
            // The clock is off by up to an eighth of a picture either way. The fixed seed makes
            // each run the same.
            var next = (random.NextSingle() - 0.5f) / 4 / rate;
            // A late reading lengthens this span and shortens the next, so the errors cancel out
            // over time.
            var counted = even.Next((float)pictures / rate + next - late);
            (late, sum) = (next, sum + counted);
            // The first 50 pictures are for finding the rate. After that a count may stray by 0.03
            // of a picture, far less than the clock does.
            Assert.True(i < 50 || MathF.Abs(counted * rate - pictures) < 0.03f, $"{i}: {counted * rate}");
        }

        // 1000 rounds, one of them with two pictures, make 1001. Half a picture of slack over the
        // whole run rules out drift.
        Assert.Equal(1001f / rate, sum, 0.5f / rate);
        Assert.Equal(1 / 6f, even.Next(1 / 6f), 0.5f / rate);
    }

    /// <summary>
    /// Asking for 0, or for as many as the screen shows, gives the screen's rate and 10 more; only
    /// a lower wish is taken as it is.
    /// </summary>
    [Theory]
    [InlineData(0, 60, 70)]
    [InlineData(0, 144, 154)]
    [InlineData(30, 30, 40)]
    [InlineData(30, 60, 30)]
    [InlineData(45, 144, 45)]
    public void FewerPicturesThanTheScreenShowsAreAsManyAsWereAskedFor(int asked, int screen, int pace) => Assert.Equal(pace, App.PaceFor(asked, screen));

    [Fact]
    public void WhoeverWaitsInADoorOutsideTheRoomIsStillInThePicture()
    {
        var rig = new GameObject("camera").AddComponent<Camera>().GameObject.AddComponent<CameraRig>();
        var hero = new GameObject("hero").Transform;
        rig.AddCameraTarget(hero);
        rig.Rooms.Add(new CameraRoom { Area = new Rect(-12, -12, 24, 24), Sight = new Rect(-10, -10, 20, 20) });
        Run(2);
        // One beyond the room's sight to the right and below, but still within its area.
        hero.Position = new Vector3(11, -11, 0);
        See();

        // Also while the picture is shared with a friend in the room.
        var friend = new GameObject("friend").Transform;
        friend.Position = new Vector3(5, 0, 0);
        rig.AddCameraTarget(friend);
        See();
        // The friend has to be in the left half and at least 0.4 from the edge, while See holds
        // the hero in the right half.
        Assert.InRange(friend.Position.X, rig.Transform.Position.X - rig.ScreenSizeInWorldCoordinates.X / 2 + 0.4f, rig.Transform.Position.X);

        void See()
        {
            Run(2);
            var (middle, half) = (rig.Transform.Position, rig.ScreenSizeInWorldCoordinates / 2);
            Assert.InRange(hero.Position.X, middle.X, middle.X + half.X - 0.4f);
            Assert.InRange(hero.Position.Y, middle.Y - half.Y + 0.3f, middle.Y);
        }
    }

    private static void Run(float seconds)
    {
        // Rounded, since a quotient that falls just short of a whole number would otherwise lose a
        // step: 0.3 seconds are 6 steps.
        for (var left = (int)MathF.Round(seconds / 0.05f); left > 0; left--)
        {
            App.Step(0.05f);
        }
    }
}
