using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>Someone who plays: holds controllers, has a map for each, and answers what the actions do.</summary>
public sealed class InputPlayer
{
    private const float Pressed = 0.5f;

    /// <summary>Seconds for which others play on until he has put his device down.</summary>
    private const double Patience = 60;

    private readonly List<Controller> controllers = [];
    private readonly List<ControllerMap> maps = [];
    private float[] values = [];
    private float[] before = [];
    private float[] heldFor = [];
    private bool ignoresHeld;

    internal InputPlayer(int id, string name)
    {
        Id = id;
        Name = name;
    }

    public int Id { get; }

    public string Name { get; }

    public IReadOnlyList<Controller> Controllers => controllers;

    /// <summary>Something to press is in his hands; touch controls are drawn, not held.</summary>
    public bool HoldsDevice => controllers.Exists(static controller => controller.Type != ControllerType.Custom);

    /// <summary>Who has touched nothing for a minute while others played on has put his device down, until he touches it. So has who has none any more.</summary>
    public bool Plays
    {
        get
        {
            var last = TouchedAt;
            for (var seat = 0; seat < InputMap.Seats; seat++)
            {
                if (InputMap.Player(seat) is { } other && other.TouchedAt > last + Patience)
                {
                    return false;
                }
            }

            return true;
        }
    }

    private double TouchedAt
    {
        get
        {
            var last = double.MinValue;
            foreach (var controller in controllers)
            {
                last = controller.Type == ControllerType.Custom ? last : Math.Max(last, controller.TouchedAt);
            }

            return last;
        }
    }

    public IReadOnlyList<ControllerMap> Maps => maps;

    public bool HasKeyboard => Holds(InputMap.Keyboard);

    public IEnumerable<JoystickController> Joysticks
    {
        get
        {
            foreach (var controller in controllers)
            {
                if (controller is JoystickController joystick)
                {
                    yield return joystick;
                }
            }
        }
    }

    /// <summary>The controller used last, or null before any was.</summary>
    public Controller LastActiveController
    {
        get
        {
            Controller last = null;
            foreach (var controller in controllers)
            {
                if (controller.LastActive > (last?.LastActive ?? 0))
                {
                    last = controller;
                }
            }

            return last;
        }
    }

    public bool Holds(Controller controller) => controllers.Contains(controller);

    /// <summary>The controller comes with its default maps unless the player has maps for it already.</summary>
    public void AddController(Controller controller, bool removeFromOthers = false)
    {
        if (removeFromOthers)
        {
            foreach (var other in InputMap.AllPlayers)
            {
                if (other != this)
                {
                    other.RemoveController(controller);
                }
            }
        }

        if (!controllers.Contains(controller))
        {
            controllers.Add(controller);
            if (!maps.Exists(map => map.ControllerType == controller.Type && map.ControllerId == controller.Id))
            {
                foreach (var map in InputMap.Defaults)
                {
                    // Layouts beside the first are for the game to choose.
                    if (map.ControllerType == controller.Type && map.Layout == "Default")
                    {
                        AddMap(controller, map.Clone());
                    }
                }
            }
        }
    }

    public void RemoveController(Controller controller) => controllers.Remove(controller);

    /// <summary>The next gamepad of its number may be another one: it does not take over its maps.</summary>
    internal void Forget(JoystickController joystick)
    {
        RemoveController(joystick);
        maps.RemoveAll(map => map.ControllerType == joystick.Type && map.ControllerId == joystick.Id);
    }

    public void ClearControllers() => controllers.RemoveAll(static controller => controller.Type != ControllerType.Custom);

    public void AddMap(Controller controller, ControllerMap map, bool enabled = true)
    {
        RemoveMap(controller.Type, controller.Id, map.Category, map.Layout);
        map.ControllerId = controller.Id;
        map.Enabled = enabled;
        maps.Add(map);
    }

    public void RemoveMap(ControllerType type, int controllerId, string category, string layout) =>
        maps.RemoveAll(map => map.ControllerType == type && map.ControllerId == controllerId && map.Category == category && map.Layout == layout);

    public ControllerMap GetMap(ControllerType type, int controllerId, string category, string layout) =>
        maps.Find(map => map.ControllerType == type && map.ControllerId == controllerId && map.Category == category && map.Layout == layout);

    /// <summary>What is held now was pressed for somebody else: it does not count as pressed anew.</summary>
    public void IgnoreHeld() => ignoresHeld = true;

    /// <summary>From -1 to 1.</summary>
    public float GetAxis(string action) => Value(values, action);

    public bool GetButton(string action) => Value(values, action) > Pressed;

    public bool GetButtonDown(string action) => GetButton(action) && Value(before, action) <= Pressed;

    public bool GetButtonUp(string action) => !GetButton(action) && Value(before, action) > Pressed;

    // The lower end of an axis as a button of its own.
    public bool GetNegativeButton(string action) => Value(values, action) < -Pressed;

    public bool GetNegativeButtonDown(string action) => GetNegativeButton(action) && Value(before, action) >= -Pressed;

    /// <summary>Seconds for which the action has been held, either way.</summary>
    public float GetButtonTime(string action) => Value(heldFor, action);

    internal void Poll()
    {
        if (values.Length != InputMap.Actions.Count)
        {
            values = new float[InputMap.Actions.Count];
            before = new float[InputMap.Actions.Count];
            heldFor = new float[InputMap.Actions.Count];
        }

        (values, before) = (before, values);
        Array.Clear(values);
        var pointerTaken = InputMap.PointerTaken || InputMap.OnScreen.InUse;
        foreach (var map in maps)
        {
            if (map.Enabled && Find(map) is { } controller && !(pointerTaken && controller == InputMap.Mouse))
            {
                for (var i = 0; i < map.Bindings.Count; i++)
                {
                    var binding = map.Bindings[i];
                    values[binding.ActionId] += binding.Read(controller);
                }
            }
        }

        var touch = controllers.Contains(InputMap.OnScreen);
        for (var i = 0; i < values.Length; i++)
        {
            values[i] = Math.Clamp(values[i] + (touch ? InputMap.OnScreen.Value(InputMap.Actions[i].Name) : 0), -1, 1);
            heldFor[i] = MathF.Abs(values[i]) > Pressed ? heldFor[i] + GameTime.UnscaledDelta : 0;
        }

        if (ignoresHeld)
        {
            ignoresHeld = false;
            values.CopyTo(before, 0);
        }
    }

    private Controller Find(ControllerMap map)
    {
        foreach (var controller in controllers)
        {
            if (controller.Type == map.ControllerType && controller.Id == map.ControllerId)
            {
                return controller;
            }
        }

        return null;
    }

    private static float Value(float[] from, string action) =>
        InputMap.GetAction(action) is { } found && found.Id < from.Length ? from[found.Id] : 0;
}
