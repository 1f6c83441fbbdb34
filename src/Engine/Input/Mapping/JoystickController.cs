using System;
using System.Collections.Generic;
using System.Numerics;
using SDL;
using static SDL.SDL_GamepadAxis;
using static SDL.SDL_GamepadButton;
using static SDL.SDL3;

namespace Gravenmoor.Engine;

/// <summary>A gamepad. SDL hears it and reaches its motors, beside Raylib's window.</summary>
public sealed unsafe partial class JoystickController : Controller
{
    private const float DeadZone = 0.15f;

    /// <summary>Nearer to its middle a stick counts as let go: a worn one never comes back to it.</summary>
    private const float Pushed = 0.5f;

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

    /// <summary>Of the first elements.</summary>
    private static readonly SDL_GamepadAxis[] axes =
    [
        SDL_GAMEPAD_AXIS_LEFTX, SDL_GAMEPAD_AXIS_LEFTY, SDL_GAMEPAD_AXIS_RIGHTX, SDL_GAMEPAD_AXIS_RIGHTY,
        SDL_GAMEPAD_AXIS_LEFT_TRIGGER, SDL_GAMEPAD_AXIS_RIGHT_TRIGGER,
    ];

    /// <summary>Of those behind them.</summary>
    private static readonly SDL_GamepadButton[] buttons =
    [
        SDL_GAMEPAD_BUTTON_DPAD_UP, SDL_GAMEPAD_BUTTON_DPAD_RIGHT, SDL_GAMEPAD_BUTTON_DPAD_DOWN, SDL_GAMEPAD_BUTTON_DPAD_LEFT,
        SDL_GAMEPAD_BUTTON_NORTH, SDL_GAMEPAD_BUTTON_EAST, SDL_GAMEPAD_BUTTON_SOUTH, SDL_GAMEPAD_BUTTON_WEST,
        SDL_GAMEPAD_BUTTON_LEFT_SHOULDER, SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER,
        SDL_GAMEPAD_BUTTON_BACK, SDL_GAMEPAD_BUTTON_GUIDE, SDL_GAMEPAD_BUTTON_START, SDL_GAMEPAD_BUTTON_LEFT_STICK, SDL_GAMEPAD_BUTTON_RIGHT_STICK,
    ];

    private readonly Switches switches = new(elements.Length);

    /// <summary>Pressed for another window, and not let go since. The first direction of a stick stands for both.</summary>
    private readonly bool[] heldElsewhere = new bool[elements.Length];
    private SDL_Gamepad* device;

    internal JoystickController() => SetSize(elements.Length);

    internal JoystickController(SDL_JoystickID id)
        : this() => Open(id);

    public override ControllerType Type => ControllerType.Joystick;

    public override IReadOnlyList<ControllerElement> Elements => elements;

    /// <summary>Wherever gamepads are heard. One without motors takes no notice.</summary>
    public static bool CanVibrate => Sdl.HearsGamepads;

    /// <summary>Off while presses are meant for another window: gamepads tell of those too.</summary>
    public static bool AreHeard { get; set; } = true;

    /// <summary>Shakes the pad, both motors from 0 to 1.</summary>
    public void Vibrate(float strength, float seconds)
    {
        var power = (ushort)(strength * ushort.MaxValue);
        SDL_RumbleGamepad(device, power, power, (uint)(seconds * 1000));
    }

    /// <summary>Takes up what is pressed, as <see cref="Input.Listen"/> does.</summary>
    internal void Listen()
    {
        for (var i = SticksEnd; i < elements.Length; i++)
        {
            bool isDown = i < axes.Length ? SDL_GetGamepadAxis(device, axes[i]) > short.MaxValue / 2 : SDL_GetGamepadButton(device, buttons[i - axes.Length]);
            switches.Note(i, !IsMeantElsewhere(i, isDown) && isDown);
        }
    }

    /// <summary>Also stops its motors.</summary>
    internal void Close()
    {
        SDL_CloseGamepad(device);
        device = null;
        Detach();
    }

    private protected override void Read()
    {
        switches.Step();
        for (var i = SticksEnd; i < elements.Length; i++)
        {
            values[i] = switches.Down[i] ? 1 : 0;
        }

        ReadStick(0);
        ReadStick(2);
    }

    private void Open(SDL_JoystickID id)
    {
        // Some are numbered, "XInput Controller #2", though what is kept for one is for all of its kind.
        var name = SDL_GetGamepadNameForID(id)?.Split(" #")[0];
        (Id, Name) = ((int)id, string.IsNullOrEmpty(name) ? "Gamepad" : name);
        device = SDL_OpenGamepad(id);
    }

    /// <summary>Asked each time that the device is read.</summary>
    private bool IsMeantElsewhere(int element, bool isHeld) => heldElsewhere[element] = !AreHeard || (heldElsewhere[element] && isHeld);

    private void ReadStick(int first)
    {
        var stick = new Vector2(SDL_GetGamepadAxis(device, axes[first]), -SDL_GetGamepadAxis(device, axes[first + 1])) / short.MaxValue;
        var length = stick.Length();
        stick = IsMeantElsewhere(first, length > Pushed) || length < DeadZone ? Vector2.Zero : stick / length * MathF.Min(1, (length - DeadZone) / (1 - DeadZone));
        values[first] = stick.X;
        values[first + 1] = stick.Y;
    }
}
