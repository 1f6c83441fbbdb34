using System.Linq;
using System.Numerics;
using Gravenmoor.Engine;
using Xunit;
using KeyboardKey = Raylib_cs.KeyboardKey;

namespace Brindlex.Tests;

public class GamepadTests
{
    private readonly JoystickController pad;

    public GamepadTests()
    {
        App.Headless(1080, 1920);
        GameInput.Configure();
        GameComponents.Register();
        pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
    }

    [Fact]
    public void PadChoosesAndConfirmsButNotDuringABattle()
    {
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
        Assert.Equal("button0", UIEvents.Selected.Name);
        Hold("D-Pad Down", 0);
        Push("A");
        Assert.Equal(1, clicks);
        Push("D-Pad Down");
        Push("A");
        Assert.Equal(12, clicks);

        void Push(string name) => GamepadTests.Push(pad, name);

        void Hold(string name, int value) => GamepadTests.Hold(pad, name, value);
    }

    /// <summary>The button that uses a machine would also buy what its window begins with. That may come late over the Internet, and be pressed for once more.</summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    [InlineData(false, false, true)]
    public void WhoStillPressesForHisHeroTakesNothingFromAWindowThatComesUp(bool shoots, bool comesLate, bool endsTheFight)
    {
        UIEvents.FreeNavigation = false;
        var offer = AddControl<Button>("offer", Canvas.Create("canvas").Transform, 0);
        var bought = 0;
        offer.GetComponent<Button>().OnClick += () => bought++;
        offer.AddComponent<Image>().Hits = true;
        offer.GetComponent<UIRect>().Size = new Vector2(200);
        offer.SetActive(false);
        Input.SetMouse(shoots ? new Vector2(540, 960) : default);
        Press();
        if (comesLate)
        {
            Pause();
        }

        offer.SetActive(true);
        if (endsTheFight)
        {
            // The first pictures of the hall take long.
            UIEvents.FreeNavigation = true;
            App.Step(0.25f);
            App.Step(0.25f);
        }
        else
        {
            InputLimits.LimitKeys(offer);
        }

        UIEvents.Select(offer);
        Press();
        Assert.Equal(0, bought);
        Pause();
        Press();
        Assert.Equal(1, bought);

        void Press()
        {
            if (!shoots)
            {
                Push(pad, "A");
                return;
            }

            Input.SetMouseButton(0, true);
            App.Step();
            Input.SetMouseButton(0, false);
            App.Step();
        }
    }

    /// <summary>Pictures may take long. A friend has called, or something is given to him.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsPressedWhileAnotherWindowComesUpIsNotMeantForIt(bool clicks)
    {
        var canvas = Canvas.Create("canvas").Transform;
        var (page, question, answered) = (AddControl<Button>("page", canvas, 0), AddControl<Button>("question", canvas, 0), 0);
        question.AddComponent<Image>().Hits = true;
        question.GetComponent<UIRect>().Size = new Vector2(200);
        question.GetComponent<Button>().OnClick += () => answered++;
        question.SetActive(false);
        InputLimits.LimitKeys(page);
        UIEvents.Select(page);
        Input.SetMouse(new Vector2(540, 960));
        App.Step(0.1f);
        Timers.inst.Add(0, 1, () =>
        {
            question.SetActive(true);
            InputLimits.LimitKeys(question);
            UIEvents.Select(question);
        });
        if (clicks)
        {
            App.Step(0.1f);
        }

        Press();
        Assert.Equal(0, answered);
        Press();
        Assert.Equal(1, answered);

        void Press()
        {
            if (clicks)
            {
                Input.SetMouseButton(0, true);
                App.Step(0.1f);
                Input.SetMouseButton(0, false);
                App.Step(0.1f);
            }
            else
            {
                Push(pad, "A");
            }
        }
    }

    [Fact]
    public void WhoPressesTwiceAtOnceBuysNothingInTheWindowThatHisFirstPressOpens()
    {
        var canvas = Canvas.Create("canvas").Transform;
        var (thing, price, bought) = (AddControl<Button>("thing", canvas, 0), AddControl<Button>("price", canvas, -200), 0);
        thing.GetComponent<Button>().OnClick += () => UIEvents.Select(price);
        price.GetComponent<Button>().OnClick += () => bought++;
        UIEvents.Select(thing);
        Push(pad, "A");
        Push(pad, "A");
        Assert.Equal((price, 0), (UIEvents.Selected, bought));
        Pause();
        Push(pad, "A");
        Push(pad, "A");
        Assert.Equal(2, bought);
    }

    /// <summary>Whether he began to type by the gamepad or by a click.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoTypesANameLeavesItsLineByTheGamepad(bool clicked)
    {
        UIEvents.FreeNavigation = true;
        var canvas = Canvas.Create("canvas");
        var (line, field) = AddLine(canvas.Transform);
        line.SetActive(true);
        var below = AddControl<Button>("below", canvas.Transform, -200);
        UIEvents.Select(clicked ? field : line);
        if (!clicked)
        {
            Push(pad, "A");
        }

        Assert.Equal((true, true), (field.GetComponent<InputField>().IsEditing, InputMethod.IsThere));
        Push(pad, "D-Pad Down");
        Assert.Same(below, UIEvents.Selected);
        Assert.Equal((false, false), (field.GetComponent<InputField>().IsEditing, InputMethod.IsThere));

        // Whoever is only done with typing stands on the button around the line.
        UIEvents.Select(field);
        App.Step();
        field.GetComponent<InputField>().StopEditing();
        App.Step();
        Assert.Same(line, UIEvents.Selected);
    }

    [Fact]
    public void WhoWalksWithLettersChoosesWithThemToo()
    {
        var canvas = Canvas.Create("canvas").Transform;
        var (above, (line, field), below) = (AddControl<Button>("above", canvas, 200), AddLine(canvas), AddControl<Button>("below", canvas, -200));
        UIEvents.Select(above);
        Press(KeyboardKey.S);
        Assert.Same(below, UIEvents.Selected);
        Press(KeyboardKey.W);
        Assert.Same(above, UIEvents.Selected);

        // In a line they are only written.
        line.SetActive(true);
        Press(KeyboardKey.S);
        Assert.Same(line, UIEvents.Selected);
        Press(KeyboardKey.S, "s");
        Press(KeyboardKey.W, "w");
        Assert.Equal((field, "sw"), (UIEvents.Selected, field.GetComponent<InputField>().Text));

        static void Press(KeyboardKey key, string writes = "")
        {
            Input.Type(writes);
            foreach (var down in new[] { true, false, false })
            {
                Input.SetKey(key, down);
                App.Step();
            }
        }
    }

    /// <summary>The key repeats its letter while it is down, also in the picture that sees it let go; afterwards a name may begin with it, also where a mouse has opened the page.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheKeyThatOpensAPageWritesNothingInItsLine(bool usesMouse)
    {
        var canvas = Canvas.Create("canvas").Transform;
        var (opens, (line, field)) = (AddControl<Button>("opens", canvas, 200), AddLine(canvas));
        opens.GetComponent<Button>().OnClick += () =>
        {
            line.SetActive(true);
            UIEvents.Select(line);
        };
        UIEvents.Select(opens);
        Write(true);
        Pause();
        Write(true);
        Write(false, "ee");
        Assert.Equal((line, ""), (UIEvents.Selected, field.GetComponent<InputField>().Text));
        if (usesMouse)
        {
            line.GetComponent<Button>().First = true;
            Input.SetMouse(new Vector2(1, 1));
            App.Step();
            UIEvents.Select(null);
        }

        Write(true);
        Write(false);
        Assert.Equal("e", field.GetComponent<InputField>().Text);

        static void Write(bool down, string late = "")
        {
            Input.SetKey(KeyboardKey.E, down);
            Input.Type(down ? "e" : late);
            App.Step();
        }
    }

    /// <summary>Also in the same frame as the last letter: many type that fast.</summary>
    [Theory]
    [InlineData(KeyboardKey.Enter)]
    [InlineData(KeyboardKey.KpEnter)]
    public void EitherEnterEndsALine(KeyboardKey enter)
    {
        var (line, field) = AddLine(Canvas.Create("canvas").Transform);
        line.SetActive(true);
        UIEvents.Select(field);
        App.Step();
        Input.Type("e");
        foreach (var down in new[] { true, true, false, false })
        {
            Input.SetKey(KeyboardKey.E, down);
            Input.SetKey(enter, down);
            App.Step();
        }

        Assert.Equal((line, false, "e"), (UIEvents.Selected, field.GetComponent<InputField>().IsEditing, field.GetComponent<InputField>().Text));
    }

    [Fact]
    public void AnEmojiIsErasedAndPassedOverAsOneSign()
    {
        var field = AddControl<InputField>("field", Canvas.Create("canvas").Transform, 0).GetComponent<InputField>();
        field.Longest = 9;
        UIEvents.Select(field.GameObject);
        Input.Type("a👩‍🚀🐈b🐈");
        App.Step();
        Assert.Equal("a👩‍🚀🐈b", field.Text);
        foreach (var key in new[] { KeyboardKey.Left, KeyboardKey.Left, KeyboardKey.Backspace, KeyboardKey.Delete })
        {
            Input.SetKey(key, true);
            App.Step();
            Input.SetKey(key, false);
            App.Step();
        }

        Assert.Equal("ab", field.Text);
    }

    /// <summary>On Linux and macOS the game hears of all keys with which a Japanese word is made. The word may come a frame after them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsPressedForAWordInTheMakingIsNotMeantForTheLine(bool comesLate)
    {
        var canvas = Canvas.Create("canvas").Transform;
        var (line, obj) = AddLine(canvas);
        line.SetActive(true);
        AddControl<Button>("below", canvas, -200);
        var field = obj.GetComponent<InputField>();
        var entered = 0;
        field.OnEntered += _ => entered++;
        UIEvents.Select(obj);
        App.Step();
        Write(KeyboardKey.A, "a");
        foreach (var key in new[] { KeyboardKey.N, KeyboardKey.E, KeyboardKey.K, KeyboardKey.O, KeyboardKey.Backspace, KeyboardKey.Space, KeyboardKey.Down, KeyboardKey.Left })
        {
            Write(key, "");
        }

        Write(KeyboardKey.Enter, "猫");
        Assert.Equal(("a猫", true, 0), (field.Text, field.IsEditing, entered));
        Write(KeyboardKey.Backspace, "");
        Write(KeyboardKey.Enter, "");
        Assert.Equal(("a", false, 1), (field.Text, field.IsEditing, entered));

        void Write(KeyboardKey key, string text)
        {
            Input.SetKey(key, true);
            Input.Type(comesLate ? "" : text);
            App.Step();
            Input.Type(comesLate ? text : "");
            App.Step();
            Input.SetKey(key, false);
            App.Step();
        }
    }

    /// <summary>A line to write in, still hidden.</summary>
    private static (GameObject Line, GameObject Field) AddLine(Transform parent)
    {
        var line = AddControl<Button>("line", parent, 0);
        var field = AddControl<InputField>("field", line.Transform, 0);
        line.SetActive(false);
        line.AddComponent<UIInputNavigator>().inputField = field.GetComponent<InputField>();
        return (line, field);
    }

    private static GameObject AddControl<T>(string name, Transform parent, float y) where T : Component, new()
    {
        var obj = new GameObject(name, parent);
        obj.AddComponent<UIRect>().Position = new Vector2(0, y);
        obj.AddComponent<T>();
        return obj;
    }

    private static void Pause()
    {
        for (var i = 0; i < 5; i++)
        {
            App.Step(0.1f);
        }
    }

    private static void Push(JoystickController pad, string name)
    {
        Hold(pad, name, 1);
        Hold(pad, name, 0);
    }

    private static void Hold(JoystickController pad, string name, int value)
    {
        pad.Simulate(pad.Elements.First(item => item.Name == name).Id, value);
        App.Step();
        App.Step();
    }
}
