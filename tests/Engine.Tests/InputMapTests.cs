/*
 * Plays keys, mouse and gamepads into the engine without a window and checks what player 0 gets
 * from them. Each test sets raw device state, calls App.Step to let one frame take it in, and then
 * reads actions through Player. The constructor runs before each test and sets up the app and the
 * same two actions, Move and Fire, bound on keyboard, gamepad and mouse. What is set between two
 * steps belongs to one frame's input, so the places of the steps matter.
 */
using System.Numerics;
using Raylib_cs;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class InputMapTests
{
    public InputMapTests()
    {
        App.Headless();
        var config = new InputConfig
        {
            Maps = static () =>
            [
                new ControllerMap(ControllerType.Keyboard, "Default", "Default")
                    .Bind("Move", "D").Bind("Move", "A", negative: true).Bind("Fire", "J").Bind("Fire", "Enter"),
                new ControllerMap(ControllerType.Joystick, "Default", "Default").Bind("Move", "Left Stick X", AxisRange.Full).Bind("Fire", "Right Trigger"),
                new ControllerMap(ControllerType.Mouse, "Default", "Default").Bind("Fire", "Left Mouse Button"),
            ],
        };
        config.Add(InputActionType.Axis, 0, "Move").Add(InputActionType.Button, 0, "Fire");
        InputMap.Configure(config);
    }

    private static InputPlayer Player => InputMap.Player(0);

    [Fact]
    public void ButtonsArePressedAndReleasedForOneFrame()
    {
        Input.SetKey(KeyboardKey.J, true);
        App.Step();
        Assert.True(Player.GetButtonDown("Fire"));
        App.Step();
        // Still held, but the press itself counted only in the frame before.
        Assert.True(Player.GetButton("Fire") && !Player.GetButtonDown("Fire"));
        Input.SetKey(KeyboardKey.J, false);
        App.Step();
        Assert.True(Player.GetButtonUp("Fire"));
        App.Step();
        Assert.False(Player.GetButtonUp("Fire"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void EnterThatFillsTheScreenDoesNothingElse(bool alt)
    {
        // Alt gets a frame of its own, so that it is already down when Enter comes. Enter is also
        // bound to Fire, which must stay silent only with Alt.
        Input.SetKey(KeyboardKey.LeftAlt, alt);
        App.Step();
        Input.SetKey(KeyboardKey.Enter, true);
        App.Step();
        Assert.Equal(!alt, Player.GetButtonDown("Fire"));
    }

    [Fact]
    public void EachOfSeveralQuickPressesIsSeen()
    {
        var presses = 0;
        for (var i = 0; i < 3; i++)
        {
            // All three come before the first step. Looking only at the key's last state would
            // find it up and count none.
            Input.SetKey(KeyboardKey.J, true);
            Input.SetKey(KeyboardKey.J, false);
        }

        // Ten frames leave room for three presses and three releases at one frame each.
        for (var frame = 0; frame < 10; frame++)
        {
            App.Step();
            presses += Player.GetButtonDown("Fire") ? 1 : 0;
        }

        Assert.Equal(3, presses);
    }

    [Fact]
    public void AClickBetweenTwoFramesIsSeen()
    {
        Input.SetMouseButton(0, true);
        Input.SetMouseButton(0, false);
        // The button is already up again here, yet the press gets this frame and the release the
        // next.
        App.Step();
        Assert.True(Input.GetMouseButtonDown(0));
        App.Step();
        Assert.True(Input.GetMouseButtonUp(0));
        App.Step();
        Assert.False(Input.GetMouseButton(0) || Input.GetMouseButtonUp(0));
    }

    [Fact]
    public void APressOnAGamepadBetweenTwoFramesIsSeen()
    {
        const int rightTrigger = 5;
        var pad = InputMap.Connect("pad");
        Player.AddController(pad);
        // Fire is a button bound to an axis, so a full pull has to count as a press.
        pad.Simulate(rightTrigger, 1);
        pad.Simulate(rightTrigger, 0);
        App.Step();
        Assert.True(Player.GetButtonDown("Fire"));
        App.Step();
        Assert.True(Player.GetButtonUp("Fire"));
    }

    /// <summary>The press that closes another program is none here.</summary>
    [Fact]
    public void WhatIsHeldForAnotherWindowCountsOnceItWasLetGo()
    {
        var pad = InputMap.Connect("pad");
        Player.AddController(pad);
        JoystickController.AreHeard = false;
        Hold(1);
        Assert.Equal((false, 0), (Player.GetButton("Fire"), Player.GetAxis("Move")));
        // Hearing again is not enough: stick and trigger are still held from before and stay at
        // nothing until Hold(0) has let them go.
        JoystickController.AreHeard = true;
        Hold(1);
        Assert.Equal((false, 0), (Player.GetButton("Fire"), Player.GetAxis("Move")));
        Hold(0);
        Hold(1);
        // Released and pressed anew, both count, and Fire as a fresh press.
        Assert.Equal((true, 1), (Player.GetButtonDown("Fire"), Player.GetAxis("Move")));

        void Hold(float value)
        {
            const int leftStick = 0;
            const int rightTrigger = 5;
            pad.Simulate(leftStick, value);
            pad.Simulate(rightTrigger, value);
            App.Step();
        }
    }

    [Fact]
    public void ThePointerOnDrawnControlsIsNoMouse()
    {
        // Runs within each step and plays a drawn stick that is pushed halfway as long as the
        // mouse button is down.
        App.On(Stage.Input, () => InputMap.OnScreen.SetAxis("Move", Input.GetMouseButton(0) ? 0.5f : 0));
        Input.SetMouse(new Vector2(10, 10));
        Input.SetMouseButton(0, true);
        App.Step();
        Assert.Equal(0.5f, Player.GetAxis("Move"));
        for (var i = 0; i < 5; i++)
        {
            // The left button is bound to Fire and the pointer moves 40 a frame from the second
            // round on. Either would bring the mouse in as the active controller if the drawn
            // control did not claim it.
            Input.SetMouse(new Vector2(10 + 40 * i, 10));
            App.Step();
            Assert.Equal(ControllerType.Custom, Player.LastActiveController.Type);
            Assert.False(Player.GetButton("Fire"));
        }
    }

    [Fact]
    public void TheLastControllerTouchedCounts()
    {
        var pad = InputMap.Connect("pad");
        Player.AddController(pad);
        Input.SetKey(KeyboardKey.D, true);
        App.Step();
        Assert.Equal(ControllerType.Keyboard, Player.LastActiveController.Type);
        // Let go in a frame of its own, so that the keyboard is at rest when the pad is touched.
        Input.SetKey(KeyboardKey.D, false);
        App.Step();
        // Axis 0 is the left stick's X, bound over its full range, so -1 reaches Move with its
        // sign.
        pad.Simulate(0, -1);
        App.Step();
        Assert.Equal(ControllerType.Joystick, Player.LastActiveController.Type);
        Assert.Equal(-1, Player.GetAxis("Move"));
        InputMap.Disconnect(pad);
        App.Step();
        // The stick was never let go; its last -1 must leave with the pad.
        Assert.Equal(0, Player.GetAxis("Move"));
    }

    [Fact]
    public void StoredMapsComeBackWhole()
    {
        var map = InputMap.GetDefaultMap(ControllerType.Keyboard, "Default", "Default");
        var back = ControllerMap.FromXml(ControllerType.Keyboard, map.ToXml());
        Assert.Equal(map.ToXml(), back.ToXml());
        Player.AddMap(InputMap.Keyboard, back);
        Input.SetKey(KeyboardKey.A, true);
        App.Step();
        // A is the negative binding of Move, hence -1 and not 1.
        Assert.Equal(-1, Player.GetAxis("Move"));
    }

    /// <summary>
    /// Empty, cut short, meant for another controller, and well formed with a binding that is
    /// refused. The last shows that one bad binding voids the whole map instead of leaving it with
    /// a gap.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("<KeyboardMap")]
    [InlineData("<JoystickMap category=\"Default\" layout=\"Default\"/>")]
    [InlineData("<KeyboardMap category=\"Default\" layout=\"Default\"><Binding action=\"Fire\" element=\"x\" range=\"Full\"/></KeyboardMap>")]
    public void DamagedMapsAreNone(string text) => Assert.Null(ControllerMap.FromXml(ControllerType.Keyboard, text));

    [Fact]
    public void TheNextKeyIsBoundAndItsOtherUseReported()
    {
        var map = Player.GetMap(ControllerType.Keyboard, 0, "Default", "Default");
        // Bindings keep the order in which they were bound: D, A, J, Enter. Index 2 is therefore
        // J, the first of Fire.
        var fire = map.Bindings[2];
        var mapper = new InputMapper();
        var conflicts = 0;
        mapper.ConflictFound += (_, others) => conflicts = others.Count;
        mapper.Start(Player, fire.Action, map, fire);
        App.Step();
        Input.SetKey(KeyboardKey.D, true);
        App.Step();
        // The binding handed to Start is changed in place. D already serves Move, which is the one
        // conflict, and one key ends the listening.
        Assert.Equal("D", fire.ElementName);
        Assert.Equal(1, conflicts);
        Assert.False(mapper.IsListening);
    }
}
