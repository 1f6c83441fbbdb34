/*
 * Checks that Singleton makes its instance on first use, prefers a component that is already in
 * the scene, and makes no new one after its instance has ended.
 */
using PewterTools;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class SingletonTests
{
    public SingletonTests() => App.Headless();

    [Fact]
    public void AnInstanceIsMadeOnceAndNeverAgainAfterItsEnd()
    {
        var made = Made.Instance;
        Assert.Equal("(singleton) " + typeof(Made).FullName, made.GameObject.Name);
        Assert.Same(made, Made.Instance);

        // A later component does not take over: once the first is destroyed, Instance is null
        // although this one lives.
        var second = new GameObject("second").AddComponent<Made>();
        GameObject.Destroy(made.GameObject);
        App.Step();
        Assert.True(second.Alive);
        Assert.Null(Made.Instance);
    }

    [Fact]
    public void TheOneInTheSceneIsTaken()
    {
        var first = new GameObject("first").AddComponent<Placed>();
        new GameObject("second").AddComponent<Placed>();
        Assert.Same(first, Placed.Instance);
    }

    private sealed class Made : Singleton<Made>;

    private sealed class Placed : Singleton<Placed>;
}
