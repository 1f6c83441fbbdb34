using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public class DisplayObjectTests
{
    private readonly ResourceCacheManager cache;

    public DisplayObjectTests()
    {
        App.Headless();
        Templates.Register("Test/effect", static () =>
        {
            var obj = new GameObject("effect");
            obj.AddComponent<Listener>();
            return obj;
        });
        cache = ResourceCacheManager.Instance;
        cache.IsLowMemoryDevice = false;
    }

    [Fact]
    public void ReusedDisplaysAreToldAndNewOnesAreNot()
    {
        var first = cache.SpawnGameoObjectByResourcePath("Test/effect", true, true, out var isNew);
        Assert.True(isNew);
        Assert.Equal("", first.GetComponent<Listener>().Heard);
        cache.DeSpawnOrDestroyGameObject(first);
        cache.DeSpawnOrDestroyGameObject(first);
        var again = cache.SpawnGameoObjectByResourcePath("Test/effect", true, true, out isNew);
        Assert.Same(first, again);
        Assert.False(isNew);
        Assert.Equal("away away back ", first.GetComponent<Listener>().Heard);

        var single = cache.SpawnGameoObjectByResourcePath("Test/effect", false);
        cache.DeSpawnOrDestroyGameObject(single);
        Assert.False(single.Alive);
        Assert.Null(cache.SpawnGameoObjectByResourcePath("Test/none", true));
    }

    [Fact]
    public void PreparedEffectsReturnByThemselves()
    {
        cache.PreLoadPrefabByResourcePath("Test/effect", PreLoadType.Effect);
        App.Step();
        App.Step();
        var effect = cache.SpawnGameoObjectByResourcePath("Test/effect", true);
        Assert.True(effect.ActiveInHierarchy);
        effect.GetComponent<AutoDestroy>().destroyDelay = 0.3f;
        App.Step(0.2f);
        Assert.True(effect.ActiveSelf);
        App.Step(0.2f);
        Assert.False(effect.ActiveSelf);
        Assert.Same(effect, cache.SpawnGameoObjectByResourcePath("Test/effect", true));
        App.Step(0.2f);
        Assert.True(effect.ActiveSelf);
    }

    [Fact]
    public void AnEffectGoesWhenItsLastTweenHasEnded()
    {
        var effect = new GameObject("flash");
        effect.SetActive(false);
        effect.AddComponent<AutoDestroy>();
        new GameObject("spark", effect.Transform).AddComponent<TweenAnimation>().Duration = 0.5f;
        effect.SetActive(true);
        for (var i = 0; i < 4; i++)
        {
            App.Step(0.1f);
        }

        Assert.True(effect.Alive);
        for (var i = 0; i < 5; i++)
        {
            App.Step(0.1f);
        }

        Assert.False(effect.Alive);
    }

    [Fact]
    public void PicturesChangeOnceAFrameAtMostAndStopAtTheLast()
    {
        var obj = new GameObject("flag");
        obj.SetActive(false);
        var renderer = obj.AddComponent<SpriteRenderer>();
        var animation = obj.AddComponent<SpriteAnimation2D>();
        animation.loop = false;
        for (var i = 0; i < 3; i++)
        {
            animation.frameSpriteNames2.Add(new Sprite { Name = i.ToString() });
        }

        obj.SetActive(true);
        var seen = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            App.Step(0.1f);
            seen.Add(renderer.Sprite.Name);
        }

        Assert.Equal(["1", "2", "2", "2", "2"], seen);
        Assert.False(animation.IsPlaying);
    }

    [Fact]
    public void AnAnimationThatWaitsBeginsWithTheRowThatIsAskedFor()
    {
        var obj = new GameObject("flag");
        obj.SetActive(false);
        var renderer = obj.AddComponent<SpriteRenderer>();
        var animation = obj.AddComponent<SpriteAnimation2D>();
        animation.playOnStart = false;
        animation.frameSpriteNames1.Add(new Sprite { Name = "first" });
        animation.frameSpriteNames3.Add(new Sprite { Name = "third" });
        obj.SetActive(true);
        App.Step();
        Assert.Null(renderer.Sprite);
        animation.PlayAtSheetIndex(2, true);
        App.Step();
        Assert.Equal("third", renderer.Sprite.Name);
    }

    private sealed class Listener : Component, IDisplaySpawned, IDisplayDeSpawned
    {
        public string Heard { get; private set; } = "";

        public void OnDisplaySpawned() => Heard += "back ";

        public void OnDisplayDeSpawned() => Heard += "away ";
    }
}
