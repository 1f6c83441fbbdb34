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

    public int Id { get; private protected set; }

    public string Name { get; private protected set; }

    /// <summary>A switched off controller gives no input.</summary>
    public bool Enabled { get; set; } = true;

    public abstract IReadOnlyList<ControllerElement> Elements { get; }

    /// <summary>When it was last used, as a count that only grows.</summary>
    internal long LastActive { get; set; }

    /// <summary>How long all had played when somebody last touched it, also while it was switched off.</summary>
    internal double TouchedAt { get; set; }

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
                TouchedAt = InputMap.NextTouch(this);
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
