using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of a key or button: a cap of clay with its letters.</summary>
public sealed record KeyGlyph(string Letters, Color Glaze);

/// <summary>Pictures of the keys and buttons that can be bound. What has none here cannot be bound to a gamepad.</summary>
public static class ControllerGlyphs
{
    private static readonly Color plain = Palette.Dusk;

    /// <summary>Gamepads of all models have the same buttons; sticks are for walking.</summary>
    private static readonly Dictionary<string, KeyGlyph> joystick = new()
    {
        ["A"] = new("A", Palette.CeladonShade),
        ["B"] = new("B", Palette.Persimmon),
        ["X"] = new("X", Palette.CobaltShade),
        ["Y"] = new("Y", Palette.Marigold),
        ["Left Shoulder"] = new("LB", plain),
        ["Right Shoulder"] = new("RB", plain),
        ["Left Trigger"] = new("LT", plain),
        ["Right Trigger"] = new("RT", plain),
        ["D-Pad Up"] = new("D-PAD ↑", plain),
        ["D-Pad Right"] = new("D-PAD →", plain),
        ["D-Pad Down"] = new("D-PAD ↓", plain),
        ["D-Pad Left"] = new("D-PAD ←", plain),
        ["Back"] = new("BACK", plain),
        ["Left Stick Button"] = new("LS", plain),
        ["Right Stick Button"] = new("RS", plain),
    };

    /// <summary>Always pauses, so it can be shown but not bound.</summary>
    private static readonly KeyGlyph start = new("START", plain);

    private static readonly Dictionary<string, KeyGlyph> mouse = new()
    {
        ["Left Mouse Button"] = new("LMB", plain),
        ["Right Mouse Button"] = new("RMB", plain),
        ["Middle Mouse Button"] = new("MMB", plain),
    };

    /// <summary>Keys whose names are too long for a cap; the others wear their names.</summary>
    private static readonly Dictionary<string, string> shortNames = new()
    {
        ["Zero"] = "0", ["One"] = "1", ["Two"] = "2", ["Three"] = "3", ["Four"] = "4",
        ["Five"] = "5", ["Six"] = "6", ["Seven"] = "7", ["Eight"] = "8", ["Nine"] = "9",
        ["Up"] = "↑", ["Right"] = "→", ["Down"] = "↓", ["Left"] = "←",
        ["LeftShift"] = "SHIFT", ["RightShift"] = "SHIFT", ["LeftControl"] = "CTRL", ["RightControl"] = "CTRL",
        ["LeftAlt"] = "ALT", ["RightAlt"] = "ALT", ["Backspace"] = "BACK", ["CapsLock"] = "CAPS",
        ["Comma"] = ",", ["Period"] = ".", ["Slash"] = "/", ["Semicolon"] = ";", ["Apostrophe"] = "'", ["Minus"] = "-", ["Equal"] = "=",
        ["LeftBracket"] = "[", ["RightBracket"] = "]", ["Backslash"] = "\\", ["Grave"] = "`",
        ["KpDecimal"] = "KP.", ["KpDivide"] = "KP/", ["KpMultiply"] = "KP*", ["KpSubtract"] = "KP-", ["KpAdd"] = "KP+", ["KpEqual"] = "KP=",
        ["PageUp"] = "PG ↑", ["PageDown"] = "PG ↓", ["Insert"] = "INS", ["Delete"] = "DEL",
    };

    private static readonly Dictionary<string, KeyGlyph> keyboard = [];

    /// <summary>What does the action on the device in the player's hands; none for what is bound to nothing.</summary>
    public static KeyGlyph GetGlyph(InputPlayer player, ControllerType type, string action)
    {
        if (type == ControllerType.Joystick)
        {
            var last = RewiredInputManager.Instance.GetLastActiveController(player);
            if (last is not JoystickController pad)
            {
                if (last != null)
                {
                    Log.Info("Last active controller is not joystick");
                }

                return null;
            }

            return Find(player, pad, action) is { } button ? GetJoystickGlyph(button.ElementName) ?? (button.ElementName == "Start" ? start : null) : null;
        }

        return (Hands.Clicks ? GetClick(player, action) : null) ?? GetKey(player, action) ?? GetClick(player, action);
    }

    /// <summary>On the mouse, where the player fights with it.</summary>
    public static KeyGlyph GetClick(InputPlayer player, string action) =>
        ConfigSaveData.Current.keyboardMode == KeyboardMode.WithMouse && Find(player, InputMap.Mouse, action) is { } click ? GetMouseGlyph(click.ElementName) : null;

    /// <summary>On the keyboard, whether the mouse does it too or not.</summary>
    public static KeyGlyph GetKey(InputPlayer player, string action) => Find(player, InputMap.Keyboard, action) is { } key ? GetKeyboardGlyph(key.ElementName) : null;

    public static KeyGlyph GetJoystickGlyph(string element) => joystick.GetValueOrDefault(element);

    public static KeyGlyph GetMouseGlyph(string element) => mouse.GetValueOrDefault(element);

    public static KeyGlyph GetKeyboardGlyph(string key)
    {
        if (!keyboard.TryGetValue(key, out var glyph))
        {
            var printed = KeyCaps.Of(key);
            var letters = printed != default ? printed.ToString() : shortNames.GetValueOrDefault(key) ?? key.ToUpperInvariant();
            keyboard.Add(key, glyph = new KeyGlyph(letters, plain));
        }

        return glyph;
    }

    private static ActionElementMap Find(InputPlayer player, Controller controller, string action)
    {
        foreach (var map in player.Maps)
        {
            if (!map.Enabled || map.ControllerType != controller.Type || map.ControllerId != controller.Id)
            {
                continue;
            }

            foreach (var binding in map.OfAction(action))
            {
                return binding;
            }
        }

        return null;
    }
}
