using System.Numerics;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Components that templates may put on cameras and effects.</summary>
public sealed class ViewComponentsTests
{
    public ViewComponentsTests()
    {
        App.Headless(1536, 2048);
        Camera.Main = new GameObject("view").AddComponent<Camera>();
    }

    [Fact]
    public void AMaskLiesWhereTheGamesCameraShowsThePlace()
    {
        Camera.Main.OrthographicSize = 4;
        Camera.Main.Transform.Position = new Vector3(10, 0, 0);
        var holder = new GameObject("masks");
        holder.SetActive(false);
        var camera = holder.AddComponent<Camera>();
        camera.OrthographicSize = 2;
        holder.AddComponent<SightMask>().maskBase = new GameObject("mask", holder.Transform);
        holder.SetActive(true);
        Assert.False(SightMask.Instance.Display);
        SightMask.Instance.SetPosition(2, new Vector3(12, 4, 0));
        var place = holder.Transform.Find("2").LocalPosition;
        Assert.Equal(1, place.X, 0.001);
        Assert.Equal(2, place.Y, 0.001);
    }

    [Fact]
    public void ABroadWindowShowsAnUprightBand()
    {
        FitCamera.FitCameraRect(Camera.Main);
        Assert.Equal(new Rect(0.125f, 0, 0.75f, 1), Camera.Main.Viewport);
    }

    [Fact]
    public void ACameraFollowsAndShakesForItsTime()
    {
        var target = new GameObject("target");
        var follow = Camera.Main.GameObject.AddComponent<CameraFollowXZ>();
        (follow.target, follow.offset) = (target, new Vector3(10, 0, 0));
        follow.shake(1);
        var before = Camera.Main.Transform.Position.X;
        var moved = false;
        for (var i = 0; i < 150; i++)
        {
            App.Step(0.01f);
            moved |= Camera.Main.Viewport != Rect.Unit;
        }

        Assert.InRange(Camera.Main.Transform.Position.X, before + 5, 10);
        Assert.True(moved);
        Assert.False(follow.isShakeCamera);
        Assert.Equal(Rect.Unit, Camera.Main.Viewport);
    }
}
