using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Keyboard, mouse, touches and gamepads as they stand in this frame; from the devices or from a script.</summary>
public static partial class Input
{
    public const int MouseButtons = 3;

    /// <summary>Stands among the letters where Backspace was pressed.</summary>
    private const char Erased = '\b';

    private static readonly KeyboardKey[] keys = Enum.GetValues<KeyboardKey>();
    private static readonly Switches keyboard = new(512);
    private static readonly Switches buttons = new(MouseButtons);
    private static readonly StringBuilder typed = new();

    // What came since the frame began.
    private static readonly StringBuilder heard = new();
    private static InputScript script;

    /// <summary>Where a finger has left the pointer.</summary>
    private static Vector2? taken;

    /// <summary>When what this frame sees was pressed, at the earliest: while the last picture was made, or before, if there was more than that could show.</summary>
    internal static double PressTime { get; private set; }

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

    /// <summary>Characters typed in this frame.</summary>
    public static string Typed => typed.Length == 0 ? "" : typed.ToString();

    public static bool GetKey(KeyboardKey key) => keyboard.Down[(int)key] && !InputMethod.Has((int)key);

    /// <summary>It was let go in this frame.</summary>
    public static bool GetKeyUp(KeyboardKey key) => !keyboard.Down[(int)key] && keyboard.Before[(int)key];

    public static bool GetKeyDown(KeyboardKey key) => GetKey(key) && !keyboard.Before[(int)key];

    /// <summary>Control, or Command on a Mac: with it a letter writes nothing. Windows tells of AltGr, which writes signs, as Control and Alt.</summary>
    public static bool HoldsCommand => !GetKey(KeyboardKey.RightAlt)
        && (GetKey(KeyboardKey.LeftControl) || GetKey(KeyboardKey.RightControl) || GetKey(KeyboardKey.LeftSuper) || GetKey(KeyboardKey.RightSuper));

    /// <summary>1 or -1 while one of two keys is held.</summary>
    public static float GetAxis(KeyboardKey more, KeyboardKey less) => (GetKey(more) ? 1 : 0) - (GetKey(less) ? 1 : 0);

    /// <summary>0 is left, 1 right, 2 middle.</summary>
    public static bool GetMouseButton(int button) => buttons.Down[button];

    public static bool GetMouseButtonDown(int button) => buttons.Down[button] && !buttons.Before[button];

    public static bool GetMouseButtonUp(int button) => !buttons.Down[button] && buttons.Before[button];

    // For tests and scripts: holds from the next frame on.
    public static void SetKey(KeyboardKey key, bool down)
    {
        (script ??= new InputScript()).Keys[(int)key] = down;
        keyboard.Note((int)key, down);
    }

    public static void SetMouseButton(int button, bool down) => buttons.Note(button, down);

    /// <summary>Takes the steps that a script has for the game.</summary>
    public static Action<string> Steps { get; set; }

    public static void Type(string text) => heard.Append(text);

    public static void SetMouse(Vector2 position) => (script ??= new InputScript()).Mouse = position;

    internal static void Open(string scriptFile, bool hearsTouches)
    {
        XClicks.Open();
        if (hearsTouches)
        {
            XTouches.Open();
            Win32Touches.Open();
        }

        if (!string.IsNullOrEmpty(scriptFile))
        {
            script = InputScript.Read(scriptFile);
        }
    }

    /// <summary>Begins a frame: it sees what has changed since the last one.</summary>
    internal static void Poll()
    {
        var isBehind = Switches.BehindIn == GameTime.Frame - 1;
        PressTime = isBehind ? PressTime : GameTime.UnscaledNow - GameTime.UnscaledDelta;
        script?.Apply(GameTime.Frame, keyboard, buttons);
        Listen();
        var before = Mouse;
        Wheel = 0;
        if (!App.IsHeadless)
        {
            XTouches.Listen();
            PollPlace();
            ShowClick();
        }

        ShowTouches();
        keyboard.Step(UIEvents.CanNavigate ? ChangesWindow : null);
        buttons.Step();
        typed.Clear().Append(TakeHeard()).Append(script?.TakeTyped());
        InputMethod.Follow(keyboard, typed.Length + heard.Length > 0, isBehind);
        Mouse = script?.Mouse ?? Mouse;
        Wheel += script?.TakeWheel() ?? 0;
        MouseDelta = Mouse - before;
        InputMap.Poll();
    }

    /// <summary>Takes up what the window has heard, also in the midst of a long frame: a short click is not to get lost between two.</summary>
    internal static void Listen()
    {
        var live = !App.IsHeadless;
        for (var key = live ? Raylib.GetKeyPressed() : 0; key > 0; key = Raylib.GetKeyPressed())
        {
            keyboard.Press(key);
            if (key == (int)KeyboardKey.Backspace)
            {
                heard.Append(Erased);
            }
            else if (Writes((KeyboardKey)key))
            {
                HearLetter();
            }
        }

        foreach (var key in keys)
        {
            keyboard.Note((int)key, (live && Raylib.IsKeyDown(key)) || script?.Keys.GetValueOrDefault((int)key) == true);
        }

        if (live)
        {
            while (HearLetter())
            {
            }

            ListenToMouse();
        }

        InputMap.Listen();
    }

    /// <summary>What is pressed next may be meant for what this key leads to. Letters of a line, and what is held with others, change nothing.</summary>
    private static bool ChangesWindow(int key) => key < (int)KeyboardKey.LeftShift && !(InputMethod.IsThere && Writes((KeyboardKey)key));

    private static bool Writes(KeyboardKey key) => key is (>= KeyboardKey.Space and <= KeyboardKey.Grave) or (>= KeyboardKey.Kp0 and <= KeyboardKey.KpAdd) or KeyboardKey.KpEqual;

    private static bool HearLetter()
    {
        var code = Raylib.GetCharPressed();
        heard.Append(code > 0 ? char.ConvertFromUtf32(code) : "");
        return code > 0;
    }

    /// <summary>What was written up to the next Backspace. The rest waits until that has erased.</summary>
    private static string TakeHeard()
    {
        var text = heard.ToString();
        heard.Clear();
        var end = text.IndexOf(Erased);
        if (end < 0)
        {
            return text;
        }

        var erases = !keyboard.Waits((int)KeyboardKey.Backspace) || (keyboard.Down[(int)KeyboardKey.Backspace] && !keyboard.Before[(int)KeyboardKey.Backspace]);
        heard.Append(text, end + (erases ? 1 : 0), text.Length - end - (erases ? 1 : 0));
        return text[..end];
    }

    internal static void Clear()
    {
        keyboard.Clear();
        buttons.Clear();
        fingers.Clear();
        touches.Clear();
        typed.Clear();
        heard.Clear();
        clicks.Clear();
        Array.Clear(held);
        turned = default;
        taken = null;
        script = null;
        Mouse = default;
        InputMethod.Clear();
        InputMap.Clear();
    }

    private static void PollPlace()
    {
        var scale = PixelSize;
        if (App.IsFullScreen && Raylib.IsWindowFocused() && !Raylib.IsCursorOnScreen() && Raylib.GetMonitorCount() > 1)
        {
            // A click on the screen beside it would take the keys from the game.
            Raylib.SetMousePosition((int)(Mouse.X / scale.X), (int)(Mouse.Y / scale.Y));
        }

        // A finger takes the system's pointer along. Until that goes on by itself, the mouse is where it was.
        var place = Raylib.GetMousePosition() * scale;
        taken = fingers.Count > 0 || place == taken ? place : null;
        Mouse = taken == null ? place : Mouse;
    }
}
