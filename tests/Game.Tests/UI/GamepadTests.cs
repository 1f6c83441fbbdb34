using System.Linq;
using System.Numerics;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public class GamepadTests
{
    [Fact]
    public void PadChoosesAndConfirmsButNotDuringABattle()
    {
        App.Headless(1080, 1920);
        GameInput.Configure();
        var pad = InputMap.Connect(0, "Test pad");
        InputMap.Player(0).AddController(pad);
        var canvas = Canvas.Create("canvas");
        var clicks = 0;
        for (var i = 0; i < 2; i++)
        {
            var obj = new GameObject("button" + i, canvas.Transform);
            obj.AddComponent<UIRect>().Position = new Vector2(0, -200 * i);
            var (button, worth) = (obj.AddComponent<Button>(), i * 10 + 1);
            button.OnClick += () => clicks += worth;
        }

        UIEvents.FreeNavigation = false;
        Push("D-Pad Down");
        Assert.Null(UIEvents.Selected);
        UIEvents.FreeNavigation = true;
        Push("D-Pad Down");
        Push("A");
        Assert.Equal(1, clicks);
        Push("D-Pad Down");
        Push("A");
        Assert.Equal(12, clicks);

        void Push(string name)
        {
            var element = pad.Elements.First(item => item.Name == name).Id;
            foreach (var value in new[] { 1, 0 })
            {
                pad.Simulate(element, value);
                App.Step();
                App.Step();
            }
        }
    }
}
