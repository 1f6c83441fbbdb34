using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Gravenmoor.Engine;

public readonly record struct Touch(int Id, Vector2 Position);

/// <summary>Keyboard, mouse, touches and gamepads as they stand in this frame; from the devices or from a script.</summary>
public static class Input
{
    public const int Gamepads = 4;
    public const int MouseButtons = 3;

    private static readonly KeyboardKey[] keys = Enum.GetValues<KeyboardKey>();
    private static readonly bool[] keysDown = new bool[512];
    private static readonly bool[] keysBefore = new bool[512];
    private static readonly bool[] buttonsDown = new bool[MouseButtons];
    private static readonly bool[] buttonsBefore = new bool[MouseButtons];
    private static readonly List<Touch> touches = [];
    private static readonly StringBuilder typed = new();
    private static InputScript script;

    /// <summary>In window pixels, y down.</summary>
    public static Vector2 Mouse { get; private set; }

    public static Vector2 MouseDelta { get; private set; }

    /// <summary>Whether the window shows the mouse.</summary>
    public static bool CursorVisible
    {
        get;
        set
        {
            if (value != field && !App.IsHeadless)
            {
                (value ? (Action)Raylib.ShowCursor : Raylib.HideCursor)();
            }

            field = value;
        }
    } = true;

    /// <summary>Notches turned in this frame, up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Fingers on the screen; the mouse is not among them.</summary>
    public static ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(touches);

    /// <summary>Characters typed in this frame.</summary>
    public static string Typed => typed.Length == 0 ? "" : typed.ToString();

    public static bool GetKey(KeyboardKey key) => keysDown[(int)key];

    public static bool GetKeyDown(KeyboardKey key) => keysDown[(int)key] && !keysBefore[(int)key];

    public static bool GetKeyUp(KeyboardKey key) => !keysDown[(int)key] && keysBefore[(int)key];

    /// <summary>0 is left, 1 right, 2 middle.</summary>
    public static bool GetMouseButton(int button) => buttonsDown[button];

    public static bool GetMouseButtonDown(int button) => buttonsDown[button] && !buttonsBefore[button];

    public static bool GetMouseButtonUp(int button) => !buttonsDown[button] && buttonsBefore[button];

    /// <summary>The first key that went down in this frame, or <see cref="KeyboardKey.Null"/>.</summary>
    public static KeyboardKey FirstKeyDown()
    {
        foreach (var key in keys)
        {
            if (key != KeyboardKey.Null && GetKeyDown(key))
            {
                return key;
            }
        }

        return KeyboardKey.Null;
    }

    // For tests and scripts: holds from the next frame on.
    public static void SetKey(KeyboardKey key, bool down) => (script ??= new InputScript()).Keys[(int)key] = down;

    public static void SetMouseButton(int button, bool down) => (script ??= new InputScript()).Buttons[button] = down;

    public static void SetMouse(Vector2 position) => (script ??= new InputScript()).Mouse = position;

    internal static void Open(string scriptFile)
    {
        if (!string.IsNullOrEmpty(scriptFile))
        {
            script = InputScript.Read(scriptFile);
        }
    }

    internal static void Poll()
    {
        keysDown.CopyTo(keysBefore, 0);
        buttonsDown.CopyTo(buttonsBefore, 0);
        var before = Mouse;
        typed.Clear();
        touches.Clear();
        Wheel = 0;
        if (!App.IsHeadless)
        {
            PollDevices();
        }

        script?.Apply(GameTime.Frame, keysDown, buttonsDown, typed, !App.IsHeadless);
        Mouse = script?.Mouse ?? Mouse;
        Wheel += script?.TakeWheel() ?? 0;
        MouseDelta = Mouse - before;
        InputMap.Poll();
    }

    internal static void Clear()
    {
        Array.Clear(keysDown);
        Array.Clear(keysBefore);
        Array.Clear(buttonsDown);
        Array.Clear(buttonsBefore);
        touches.Clear();
        typed.Clear();
        script = null;
        Mouse = default;
        InputMap.Clear();
    }

    private static void PollDevices()
    {
        foreach (var key in keys)
        {
            keysDown[(int)key] = Raylib.IsKeyDown(key);
        }

        for (var i = 0; i < MouseButtons; i++)
        {
            buttonsDown[i] = Raylib.IsMouseButtonDown((MouseButton)i);
        }

        // The window may count in points while we draw in pixels.
        var scale = new Vector2(App.Width, App.Height) / new Vector2(Math.Max(1, Raylib.GetScreenWidth()), Math.Max(1, Raylib.GetScreenHeight()));
        Mouse = Raylib.GetMousePosition() * scale;
        Wheel = Raylib.GetMouseWheelMove();
        for (var code = Raylib.GetCharPressed(); code > 0; code = Raylib.GetCharPressed())
        {
            typed.Append(char.ConvertFromUtf32(code));
        }

        for (var i = 0; i < Raylib.GetTouchPointCount(); i++)
        {
            touches.Add(new Touch(Raylib.GetTouchPointId(i), Raylib.GetTouchPosition(i) * scale));
        }
    }
}
