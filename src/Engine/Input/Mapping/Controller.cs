using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Gravenmoor.Engine;

public enum ControllerType
{
    Keyboard = 0,
    Mouse = 1,
    Joystick = 2,

    /// <summary>The controls drawn on the screen.</summary>
    Custom = 20,
}

/// <summary>A key, button or stick direction of a controller.</summary>
public readonly record struct ControllerElement(int Id, string Name, bool IsAxis = false);

/// <summary>A device that players can hold.</summary>
public abstract class Controller
{
    private protected float[] values = [];
    private protected float[] before = [];

    public abstract ControllerType Type { get; }

    public int Id { get; init; }

    public string Name { get; init; }

    /// <summary>A switched off controller gives no input.</summary>
    public bool Enabled { get; set; } = true;

    public abstract IReadOnlyList<ControllerElement> Elements { get; }

    /// <summary>When it was last used, as a count that only grows.</summary>
    internal long LastActive { get; set; }

    /// <summary>From -1 to 1 for axes, 0 or 1 for buttons.</summary>
    public float GetValue(int element) => Enabled && (uint)element < values.Length ? values[element] : 0;

    /// <summary>The first button that went down, or axis that was pushed out, in this frame; id -1 when there is none.</summary>
    public ControllerElement PollFirstElementDown(bool axes = false)
    {
        foreach (var element in Enabled ? Elements : [])
        {
            if ((axes || !element.IsAxis) && MathF.Abs(values[element.Id]) > 0.5f && MathF.Abs(before[element.Id]) <= 0.5f)
            {
                return element;
            }
        }

        return new ControllerElement(-1, "");
    }

    public ControllerElement Element(int id)
    {
        foreach (var element in Elements)
        {
            if (element.Id == id)
            {
                return element;
            }
        }

        return new ControllerElement(-1, "");
    }

    /// <summary>Reads the device; true when the player touched it.</summary>
    internal bool Poll()
    {
        (values, before) = (before, values);
        Read();
        for (var i = 0; i < values.Length; i++)
        {
            if (MathF.Abs(values[i]) > 0.3f)
            {
                return Enabled;
            }
        }

        return false;
    }

    private protected void SetSize(int size) => (values, before) = (new float[size], new float[size]);

    private protected abstract void Read();
}

public sealed class KeyboardController : Controller
{
    private static readonly ControllerElement[] elements = CreateElements();

    internal KeyboardController()
    {
        Name = "Keyboard";
        SetSize(512);
    }

    public override ControllerType Type => ControllerType.Keyboard;

    public override IReadOnlyList<ControllerElement> Elements => elements;

    private protected override void Read()
    {
        foreach (var element in elements)
        {
            values[element.Id] = Input.GetKey((KeyboardKey)element.Id) ? 1 : 0;
        }
    }

    private static ControllerElement[] CreateElements()
    {
        var found = new List<ControllerElement>();
        foreach (var key in Enum.GetValues<KeyboardKey>())
        {
            if (key != KeyboardKey.Null)
            {
                found.Add(new ControllerElement((int)key, key.ToString()));
            }
        }

        return found.ToArray();
    }
}

public sealed class MouseController : Controller
{
    private static readonly ControllerElement[] elements =
    [
        new(0, "Mouse Horizontal", true), new(1, "Mouse Vertical", true), new(2, "Mouse Wheel", true),
        new(3, "Left Mouse Button"), new(4, "Right Mouse Button"), new(5, "Middle Mouse Button"),
    ];

    internal MouseController()
    {
        Name = "Mouse";
        SetSize(elements.Length);
    }

    public override ControllerType Type => ControllerType.Mouse;

    public override IReadOnlyList<ControllerElement> Elements => elements;

    private protected override void Read()
    {
        var move = Vector2.Clamp(Input.MouseDelta / 20, -Vector2.One, Vector2.One);
        values[0] = move.X;
        values[1] = -move.Y;
        values[2] = Math.Clamp(Input.Wheel, -1, 1);
        for (var i = 0; i < Input.MouseButtons; i++)
        {
            values[3 + i] = Input.GetMouseButton(i) ? 1 : 0;
        }
    }
}

public sealed class JoystickController : Controller
{
    private const float DeadZone = 0.15f;

    /// <summary>Their directions come first. All that follows is up or down: players take the triggers for buttons too.</summary>
    private const int SticksEnd = 4;

    private static readonly ControllerElement[] elements =
    [
        new(0, "Left Stick X", true), new(1, "Left Stick Y", true), new(2, "Right Stick X", true), new(3, "Right Stick Y", true),
        new(4, "Left Trigger"), new(5, "Right Trigger"),
        new(6, "D-Pad Up"), new(7, "D-Pad Right"), new(8, "D-Pad Down"), new(9, "D-Pad Left"),
        new(10, "Y"), new(11, "B"), new(12, "A"), new(13, "X"),
        new(14, "Left Shoulder"), new(15, "Right Shoulder"),
        new(16, "Back"), new(17, "Guide"), new(18, "Start"), new(19, "Left Stick Button"), new(20, "Right Stick Button"),
    ];

    private static readonly GamepadButton[] buttons =
    [
        GamepadButton.LeftFaceUp, GamepadButton.LeftFaceRight, GamepadButton.LeftFaceDown, GamepadButton.LeftFaceLeft,
        GamepadButton.RightFaceUp, GamepadButton.RightFaceRight, GamepadButton.RightFaceDown, GamepadButton.RightFaceLeft,
        GamepadButton.LeftTrigger1, GamepadButton.RightTrigger1,
        GamepadButton.MiddleLeft, GamepadButton.Middle, GamepadButton.MiddleRight, GamepadButton.LeftThumb, GamepadButton.RightThumb,
    ];

    private readonly Dictionary<int, float> simulated = [];
    private readonly Switches switches = new(elements.Length);

    internal JoystickController() => SetSize(elements.Length);

    public override ControllerType Type => ControllerType.Joystick;

    public override IReadOnlyList<ControllerElement> Elements => elements;

    private bool IsHere => !App.IsHeadless && Raylib.IsGamepadAvailable(Id);

    /// <summary>For tests: a pad without a device gives what it is told.</summary>
    public void Simulate(int element, float value)
    {
        simulated[element] = value;
        Listen();
    }

    /// <summary>On computers Raylib has no way to the motors: it warns at every call, and does nothing.</summary>
    public static bool CanVibrate => false;

    /// <summary>Shakes the pad, both motors from 0 to 1.</summary>
    public void Vibrate(float strength, float seconds)
    {
        if (CanVibrate && IsHere)
        {
            Raylib.SetGamepadVibration(Id, strength, strength, seconds);
        }
    }

    /// <summary>Takes up what is pressed, as <see cref="Input.Listen"/> does.</summary>
    internal void Listen()
    {
        var isHere = IsHere;
        for (var i = SticksEnd; i < elements.Length; i++)
        {
            switches.Note(i, isHere ? IsDown(i) : simulated.GetValueOrDefault(i) > 0.5f);
        }
    }

    private protected override void Read()
    {
        switches.Step();
        for (var i = 0; i < elements.Length; i++)
        {
            values[i] = i < SticksEnd ? simulated.GetValueOrDefault(i) : switches.Down[i] ? 1 : 0;
        }

        if (IsHere)
        {
            ReadStick(0, GamepadAxis.LeftX, GamepadAxis.LeftY);
            ReadStick(2, GamepadAxis.RightX, GamepadAxis.RightY);
        }
    }

    /// <summary>Triggers rest at -1, so that 0 is half-way.</summary>
    private bool IsDown(int element) => element switch
    {
        4 => Raylib.GetGamepadAxisMovement(Id, GamepadAxis.LeftTrigger) > 0,
        5 => Raylib.GetGamepadAxisMovement(Id, GamepadAxis.RightTrigger) > 0,
        _ => Raylib.IsGamepadButtonDown(Id, buttons[element - 6]),
    };

    private void ReadStick(int first, GamepadAxis x, GamepadAxis y)
    {
        var stick = new Vector2(Raylib.GetGamepadAxisMovement(Id, x), -Raylib.GetGamepadAxisMovement(Id, y));
        var length = stick.Length();
        stick = length < DeadZone ? Vector2.Zero : stick / length * MathF.Min(1, (length - DeadZone) / (1 - DeadZone));
        values[first] = stick.X;
        values[first + 1] = stick.Y;
    }
}

/// <summary>Sticks and buttons drawn on the screen; they drive actions by name.</summary>
public sealed class OnScreenControls : Controller
{
    private readonly Dictionary<string, float> actions = [];
    private int usedAt = -10;

    internal OnScreenControls() => Name = "Touch Controls";

    public override ControllerType Type => ControllerType.Custom;

    public override IReadOnlyList<ControllerElement> Elements => [];

    /// <summary>The pointer works these controls, so that it does not count as a mouse meanwhile.</summary>
    internal bool InUse => usedAt >= GameTime.Frame - 1 || HoldsAny();

    public void SetAxis(string action, float value)
    {
        actions[action] = value;
        MarkActive();
    }

    public void SetButton(string action, bool down) => SetAxis(action, down ? 1 : 0);

    /// <summary>Says that a finger or the pointer touched a control.</summary>
    public void MarkActive()
    {
        usedAt = GameTime.Frame;
        LastActive = InputMap.NextActivity();
    }

    internal float Value(string action) => Enabled ? actions.GetValueOrDefault(action) : 0;

    internal void Clear()
    {
        actions.Clear();
        usedAt = -10;
        LastActive = 0;
    }

    private protected override void Read()
    {
    }

    private bool HoldsAny()
    {
        foreach (var value in actions.Values)
        {
            if (value != 0)
            {
                return true;
            }
        }

        return false;
    }
}
