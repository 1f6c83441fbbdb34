using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public class HintNumberTests
{
    public HintNumberTests()
    {
        App.Headless();
        HintNumberTemplates.Register();
        FlyingSoulTemplates.Register();
    }

    [Theory]
    [InlineData(25, "+25")]
    [InlineData(-3, "-3")]
    [InlineData(0, "0")]
    public void GainsCarryAPlus(int value, string text) => Assert.Equal(text, Show(value).textMesh.Text);

    [Fact]
    public void EveryKindHasItsTemplate()
    {
        foreach (var type in System.Enum.GetValues<HintNumberType>())
        {
            Assert.NotNull(HintNumberManager.Instance.ShowAt(default, 1, type, false));
        }

        Assert.Null(HintNumberManager.Instance.ShowAt(default, 1, (HintNumberType)99, false));
    }

    [Fact]
    public void GoesWhenItHasEndedAndComesBackInFullSize()
    {
        var number = Show(-3);
        number.Transform.LocalScale = new Vector2(3);
        Step(1);
        Assert.False(number.GameObject.ActiveSelf);

        Assert.Same(number, Show(-4));
        Assert.Equal(Vector2.One, number.Transform.LocalScale);
        Step(0.1f);
        Assert.Equal(1, number.textMesh.Color.A);
    }

    [Fact]
    public void TheNumberOfAKillingBlowOutlivesTheBody()
    {
        var body = new GameObject("body");
        var numbers = new[] { Show(-1), Show(-2), Show(-3) };
        foreach (var number in numbers)
        {
            number.Transform.SetParent(body.Transform);
        }

        ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(body);
        Step(0.1f);
        Assert.All(numbers, number => Assert.True(number.GameObject.ActiveInHierarchy));
        Step(1);
        Assert.All(numbers, number => Assert.False(number.GameObject.ActiveSelf));
    }

    [Fact]
    public void ALightArrivesInItsTimeAndGoesWhereThereIsNothingToReach()
    {
        var name = FlyingSoulTemplates.NameOf(CustomEvents.FlyingSoulType.Coin);
        var light = GlobalPool.Spawn(name);
        light.GetComponent<FlyingSoul>().Play(0, new Vector2(3, 1), Vector2.Zero, 0.5f);
        Step(0.4f);
        Assert.True(light.ActiveSelf);
        var heard = Sound.Playing;
        Step(0.2f);
        Assert.False(light.ActiveSelf);
        Assert.Equal(heard + 1, Sound.Playing);
        Assert.InRange(Vector3.Distance(light.Transform.Position, new Vector3(3, 1, 0)), 0, 0.001f);

        Assert.Same(light, GlobalPool.Spawn(name));
        light.GetComponent<FlyingSoul>().Play(0, Vector2.Zero, Vector2.One, 1);
        Assert.False(light.ActiveSelf);
    }

    private static HintNumber Show(int value) => HintNumberManager.Instance.ShowAt(new Vector2(1, 2), value, HintNumberType.Monster, false);

    private static void Step(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            App.Step(0.05f);
        }
    }
}
