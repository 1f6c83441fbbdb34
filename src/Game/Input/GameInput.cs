using System.Collections.Generic;
using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>What the game asks of its controllers, and the keys and buttons that do it until the player changes them.</summary>
public static class GameInput
{
    /// <summary>The input player that holds every device while seats are being taken.</summary>
    public const string LocalMulti = "LocalMulti";

    /// <summary>Actions of this category can be bound anew by the player.</summary>
    public const int BattleCategory = 0;

    /// <summary>They belong to the window or the system.</summary>
    internal static readonly HashSet<string> WindowKeys = ["LeftSuper", "RightSuper", "KeyboardMenu", "PrintScreen", "Pause", "NumLock", "ScrollLock", "F11", "Guide"];

    private const int UiCategory = 1;
    private const int FixedCategory = 2;

    public static void Configure()
    {
        var config = new InputConfig { Seats = GameLogic.GameManager.MAX_PLAYER_COUNT, Maps = DefaultMaps };
        config.OtherPlayers.Add(LocalMulti);
        config.Add(InputActionType.Axis, FixedCategory, "MoveHorizontal", "MoveVertical")
            .Add(InputActionType.Button, BattleCategory, "Fire1", "Fire2", "Roll", "UseBomb", "UseItem", "Interact")
            .Add(InputActionType.Button, FixedCategory, "Reload") // No weapon needs it, so no key does it.
            .Add(InputActionType.Button, BattleCategory, "Rescue", "Sell", "ShowMiniMap", "SendMessage")
            .Add(InputActionType.Button, FixedCategory, "Pause", "Message01", "Message02", "Message03", "Message04", "Message05", "Message06", "Message07", "Message08")
            .Add(InputActionType.Axis, UiCategory, "UIHorizontal", "UIVertical", "UIHorizontal_Right", "UIVertical_Right")
            .Add(InputActionType.Button, UiCategory, "UISubmit", "UICancel", "UIPrevious", "UINext");
        InputMap.Configure(config);
        Hands.Empty();
    }

    /// <summary>Where any button will do. Whoever changes to full screen or to another program has not pressed one: then its id is -1.</summary>
    public static ControllerElement PollAnyButton(Controller controller)
    {
        var pressed = controller.PollFirstElementDown();
        var isWithAlt = controller == InputMap.Keyboard && (Input.GetKey(KeyboardKey.LeftAlt) || Input.GetKey(KeyboardKey.RightAlt));
        return isWithAlt || WindowKeys.Contains(pressed.Name) ? new ControllerElement(-1, "") : pressed;
    }

    private static IEnumerable<ControllerMap> DefaultMaps()
    {
        yield return Keyboard(new ControllerMap(ControllerType.Keyboard, "Default", "Default"));
        yield return Keyboard(new ControllerMap(ControllerType.Keyboard, "Default", "KeyboardWithMouse"));
        yield return new ControllerMap(ControllerType.Mouse, "Default", "Default")
            .Bind("Fire1", "Left Mouse Button").Bind("Fire2", "Right Mouse Button");
        yield return Gamepad(new ControllerMap(ControllerType.Joystick, "Default", "Default"));

        // Whoever walks with letters chooses with them too.
        yield return Directions(new ControllerMap(ControllerType.Keyboard, "UI", "Default"), "UIHorizontal", "UIVertical")
            .Bind("UISubmit", "Enter").Bind("UISubmit", "KpEnter").Bind("UICancel", "Escape")
            // It opens and takes everything else, so a player presses it here too, as he does A.
            .Bind("UISubmit", "E");
        yield return new ControllerMap(ControllerType.Joystick, "UI", "Default")
            .Bind("UIHorizontal", "Left Stick X", AxisRange.Full).Bind("UIVertical", "Left Stick Y", AxisRange.Full)
            .Bind("UIHorizontal", "D-Pad Right").Bind("UIHorizontal", "D-Pad Left", negative: true)
            .Bind("UIVertical", "D-Pad Up").Bind("UIVertical", "D-Pad Down", negative: true)
            .Bind("UIHorizontal_Right", "Right Stick X", AxisRange.Full).Bind("UIVertical_Right", "Right Stick Y", AxisRange.Full)
            .Bind("UISubmit", "A").Bind("UICancel", "B").Bind("UIPrevious", "Left Shoulder").Bind("UINext", "Right Shoulder");
    }

    private static ControllerMap Directions(ControllerMap keyboard, string horizontal, string vertical) => keyboard
        .Bind(horizontal, "D").Bind(horizontal, "A", negative: true)
        .Bind(vertical, "W").Bind(vertical, "S", negative: true)
        .Bind(horizontal, "Right").Bind(horizontal, "Left", negative: true)
        .Bind(vertical, "Up").Bind(vertical, "Down", negative: true);

    private static ControllerMap Keyboard(ControllerMap keyboard)
    {
        Directions(keyboard, "MoveHorizontal", "MoveVertical")
            .Bind("Fire1", "J").Bind("Fire2", "K").Bind("UseBomb", "L").Bind("UseItem", "I")
            .Bind("Roll", "Space").Bind("Interact", "E").Bind("Rescue", "F").Bind("Sell", "X")
            .Bind("ShowMiniMap", "Tab").Bind("SendMessage", "T").Bind("Pause", "Escape");
        string[] digits = ["One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight"];
        for (var i = 0; i < digits.Length; i++)
        {
            keyboard.Bind($"Message0{i + 1}", digits[i]);
        }

        return keyboard;
    }

    private static ControllerMap Gamepad(ControllerMap pad) => pad
        .Bind("MoveHorizontal", "Left Stick X", AxisRange.Full).Bind("MoveVertical", "Left Stick Y", AxisRange.Full)
        .Bind("Fire1", "Right Trigger").Bind("Fire1", "X").Bind("Fire2", "Y").Bind("Roll", "B").Bind("Interact", "A")
        .Bind("UseBomb", "Right Shoulder").Bind("UseItem", "Left Shoulder")
        .Bind("Rescue", "D-Pad Right").Bind("Sell", "D-Pad Left").Bind("ShowMiniMap", "Back").Bind("SendMessage", "D-Pad Up").Bind("Pause", "Start");
}
