using System;
using System.Collections.Generic;
using Common;
using SDL;
using static SDL.SDL3;

namespace Gravenmoor.Engine;

/// <summary>The actions, players and default bindings of a game.</summary>
public sealed class InputConfig
{
    /// <summary>Ids count up from 0 in this order.</summary>
    public List<InputAction> Actions { get; } = [];

    /// <summary>Seats in order; their ids are their places.</summary>
    public int Seats { get; set; } = 4;

    /// <summary>Further players that hold devices but no seat.</summary>
    public List<string> OtherPlayers { get; } = [];

    /// <summary>Called once the actions are known.</summary>
    public Func<IEnumerable<ControllerMap>> Maps { get; set; } = static () => [];

    public InputConfig Add(InputActionType type, int category, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            Actions.Add(new InputAction(Actions.Count, name, type, name, category));
        }

        return this;
    }
}

/// <summary>Turns devices into named actions for each player.</summary>
public static class InputMap
{
    /// <summary>Seconds after which a rest no longer counts as play: whoever goes on first has not left the others behind.</summary>
    private const double LongestRest = 30;

    private static readonly List<InputPlayer> players = [];
    private static readonly List<InputPlayer> allPlayers = [];
    private static readonly List<Controller> controllers = [];
    private static readonly Dictionary<string, InputAction> actionsByName = [];
    private static readonly List<ControllerMap> defaults = [];
    private static readonly JoystickController joystickElements = new();
    private static InputConfig config = new();

    /// <summary>Real time of the last touch of any device, and the seconds of play until then.</summary>
    private static (double At, double Played) touch;

    /// <summary>Grows whenever a key, a button, a stick, the pointer or a finger does something.</summary>
    public static long Activity { get; private set; }

    public static KeyboardController Keyboard { get; } = new();

    public static MouseController Mouse { get; } = new();

    public static OnScreenControls OnScreen { get; } = new();

    /// <summary>Gets every device.</summary>
    public static InputPlayer System { get; private set; } = new(9999999, "System");

    /// <summary>A widget has the pointer in this frame, so its buttons drive no action. Set anew every frame.</summary>
    public static bool PointerTaken { get; set; }

    public static bool IsReady => players.Count > 0;

    public static IReadOnlyList<InputAction> Actions => config.Actions;

    /// <summary>Without the system player.</summary>
    public static IReadOnlyList<InputPlayer> Players => players;

    public static IReadOnlyList<InputPlayer> AllPlayers => allPlayers;

    /// <summary>The first of the players have one each.</summary>
    public static int Seats => config.Seats;

    public static IReadOnlyList<Controller> Controllers => controllers;

    /// <summary>The maps that a controller starts with.</summary>
    public static IReadOnlyList<ControllerMap> Defaults => defaults;

    public static event Action<Controller> ControllerConnected;

    /// <summary>Raised while the players still hold the controller.</summary>
    public static event Action<Controller> ControllerPreDisconnect;

    public static void Configure(InputConfig settings)
    {
        config = settings;
        actionsByName.Clear();
        foreach (var action in settings.Actions)
        {
            actionsByName.Add(action.Name, action);
        }

        defaults.Clear();
        defaults.AddRange(settings.Maps());
        players.Clear();
        allPlayers.Clear();
        System = new InputPlayer(9999999, "System");
        allPlayers.Add(System);
        for (var i = 0; i < settings.Seats; i++)
        {
            players.Add(new InputPlayer(i, $"Player{i}"));
        }

        foreach (var name in settings.OtherPlayers)
        {
            players.Add(new InputPlayer(players.Count, name));
        }

        allPlayers.AddRange(players);
        controllers.RemoveAll(static controller => controller is not JoystickController);
        controllers.InsertRange(0, [Keyboard, Mouse, OnScreen]);
        foreach (var player in allPlayers)
        {
            player.AddController(Keyboard);
            player.AddController(Mouse);
            player.AddController(OnScreen);
        }
    }

    public static InputPlayer Player(int id) => id >= 0 && id < players.Count ? players[id] : null;

    public static InputPlayer Player(string name) => allPlayers.Find(player => player.Name == name);

    public static InputAction GetAction(int id) => id >= 0 && id < config.Actions.Count ? config.Actions[id] : null;

    public static InputAction GetAction(string name) => name == null ? null : actionsByName.GetValueOrDefault(name);

    /// <summary>A fresh copy of the default map, or null when there is none.</summary>
    public static ControllerMap GetDefaultMap(ControllerType type, string category, string layout) =>
        defaults.Find(map => map.ControllerType == type && map.Category == category && map.Layout == layout)?.Clone();

    public static IEnumerable<JoystickController> Joysticks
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

    public static string ElementName(ControllerType type, int id) => Sample(type).Element(id).Name;

    /// <summary>Plugs in a gamepad that no computer has, for scripts and tests.</summary>
    public static JoystickController Connect(string name) => Connect(new JoystickController(name));

    /// <summary>It is plugged out, or has run empty.</summary>
    public static void Disconnect(JoystickController joystick)
    {
        ControllerPreDisconnect?.Invoke(joystick);
        controllers.Remove(joystick);
        foreach (var player in allPlayers)
        {
            player.Forget(joystick);
        }

        joystick.Close();
    }

    /// <summary>Whoever begins to play now is there, though he may have had nothing to touch for a while.</summary>
    public static void CountAllIn()
    {
        foreach (var controller in controllers)
        {
            controller.TouchedAt = touch.Played;
        }
    }

    internal static int ElementId(ControllerType type, string name)
    {
        foreach (var element in Sample(type).Elements)
        {
            if (element.Name == name)
            {
                return element.Id;
            }
        }

        throw new ArgumentException($"a {type} has no {name}");
    }

    internal static long NextActivity() => ++Activity;

    /// <summary>While one is asked alone, all others wait for him.</summary>
    internal static double NextTouch(Controller touched)
    {
        var isAsked = UIEvents.OnlyPlayer?.Holds(touched) == true;
        touch = (GameTime.UnscaledNow, touch.Played + (isAsked ? 0 : Math.Min(GameTime.UnscaledNow - touch.At, LongestRest)));
        return touch.Played;
    }

    internal static void Listen()
    {
        Sdl.Listen();
        foreach (var controller in controllers)
        {
            (controller as JoystickController)?.Listen();
        }
    }

    internal static void Poll()
    {
        PointerTaken = false;
        FindGamepads();
        if (Input.Touches.Length > 0)
        {
            OnScreen.MarkActive();
        }

        foreach (var controller in controllers)
        {
            // A pointer on the drawn controls is no mouse.
            if (controller.Poll() && (controller != Mouse || !OnScreen.InUse))
            {
                controller.LastActive = NextActivity();
            }
        }
    }

    /// <summary>After the pointer events, so that a touch on a drawn control acts in its own frame.</summary>
    internal static void PollPlayers()
    {
        foreach (var player in allPlayers)
        {
            player.Poll();
        }
    }

    internal static void Clear()
    {
        foreach (var joystick in Joysticks)
        {
            joystick.Close();
        }

        controllers.Clear();
        players.Clear();
        allPlayers.Clear();
        OnScreen.Clear();
        Keyboard.LastActive = Mouse.LastActive = 0;
        Keyboard.TouchedAt = Mouse.TouchedAt = 0;
        touch = default;
        Keyboard.Enabled = Mouse.Enabled = true;
        ControllerConnected = null;
        ControllerPreDisconnect = null;
    }

    private static Controller Sample(ControllerType type) => type switch
    {
        ControllerType.Keyboard => Keyboard,
        ControllerType.Mouse => Mouse,
        ControllerType.Joystick => joystickElements,
        _ => OnScreen,
    };

    private static JoystickController Connect(JoystickController joystick)
    {
        Log.Info($"gamepad {joystick.Id}: {joystick.Name}");
        controllers.Add(joystick);
        ControllerConnected?.Invoke(joystick);
        return joystick;
    }

    private static unsafe void FindGamepads()
    {
        if (App.IsHeadless || !Sdl.HearsGamepads)
        {
            return;
        }

        int count;
        var found = SDL_GetGamepads(&count);
        var here = new ReadOnlySpan<int>(found, count);
        for (var i = 0; i < controllers.Count; i++)
        {
            if (controllers[i] is JoystickController known && !here.Contains(known.Id))
            {
                Disconnect(known);
                i--;
            }
        }

        foreach (var id in here)
        {
            if (!IsKnown(id))
            {
                Connect(new JoystickController((SDL_JoystickID)id));
            }
        }

        SDL_free(found);
    }

    private static bool IsKnown(int gamepad)
    {
        foreach (var controller in controllers)
        {
            if (controller is JoystickController && controller.Id == gamepad)
            {
                return true;
            }
        }

        return false;
    }
}
