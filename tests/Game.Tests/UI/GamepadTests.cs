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

        // A hero who was still running steers nothing by it.
        Hold("D-Pad Down", 1);
        UIEvents.FreeNavigation = true;
        Hold("D-Pad Down", 1);
        Assert.Null(UIEvents.Selected);
        Hold("D-Pad Down", 0);
        Push("D-Pad Down");
        Push("A");
        Assert.Equal(1, clicks);
        Push("D-Pad Down");
        Push("A");
        Assert.Equal(12, clicks);

        void Push(string name)
        {
            Hold(name, 1);
            Hold(name, 0);
        }

        void Hold(string name, int value)
        {
            pad.Simulate(pad.Elements.First(item => item.Name == name).Id, value);
            App.Step();
            App.Step();
        }
    }
}
