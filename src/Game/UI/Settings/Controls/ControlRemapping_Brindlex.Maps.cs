using System.Linq;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>One way to hold the game's controls.</summary>
/// <param name="useMouse">The mouse's buttons attack too.</param>
public sealed record LayoutTypeData(ControllerType type, string category, string layout, bool useMouse = false);

// The player's own keys and buttons: kept with his settings, and given to his input player.
public sealed partial class ControlRemapping_Brindlex
{
    private const string Battle = "Default";

    public static readonly LayoutTypeData[] layoutTypes =
    [
        new(ControllerType.Keyboard, Battle, "Default"),
        new(ControllerType.Keyboard, Battle, "KeyboardWithMouse", true),
        new(ControllerType.Joystick, Battle, "Default"),
    ];

    /// <summary>Whose controls the screen shows.</summary>
    private static int bindPlayerIndex;

    /// <summary>Whoever names keys names them anew when this has grown.</summary>
    public static int Changes { get; private set; }

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    private static InputPlayer Player => InputMap.Player(bindPlayerIndex);

    /// <summary>Maps that were stored for the controls of another version count for nothing.</summary>
    private static bool IsCurrent => Settings.controllerVersion == BuildVersionConfig.Instance.controllerVersion;

    /// <summary>All that the settings say about the player's controls.</summary>
    public static void LoadSaveData()
    {
        if (Player != null)
        {
            LoadKeyBoardControlByConfig();

            // They may be another player's, who has chosen nothing for his gamepads.
            foreach (var player in InputMap.Players)
            {
                UseDefaultButtons(player);
            }

            LoadJoyStickSaveData();
        }
    }

    public static void LoadKeyBoardControlByConfig() =>
        LoadKeyBoardControlByKeyboardMode(layoutTypes[Settings.keyboardMode == KeyboardMode.WithMouse ? 1 : 0]);

    public static void LoadKeyBoardControlByKeyboardMode(LayoutTypeData layout)
    {
        var text = layout == layoutTypes[0] ? Settings.keyBoardSaveData : Settings.keyBoardWithMouseSaveData;
        UseKeyboard(layout, IsCurrent && !string.IsNullOrEmpty(text) ? ControllerMap.FromXml(ControllerType.Keyboard, text) : null);
    }

    /// <summary>For every player, also those who share the screen: a gamepad keeps its buttons whoever holds it.</summary>
    public static void LoadJoyStickSaveData()
    {
        Changes++;
        foreach (var player in IsCurrent ? InputMap.Players : [])
        {
            foreach (var pad in player.Joysticks)
            {
                if (!Settings.joystickSaveData.TryGetValue(pad.Name, out var text))
                {
                    continue;
                }

                Log.Info("LoadXmlJoyStick" + text);
                if (ControllerMap.FromXml(ControllerType.Joystick, text) is { } map)
                {
                    UseButtons(player, pad, map);
                }
            }
        }
    }

    /// <summary>Keeps the maps of that layout. Those of the others, and of gamepads that are not here, stay as they were.</summary>
    private static void Save(LayoutTypeData layout)
    {
        if (!IsCurrent)
        {
            Settings.keyBoardSaveData = Settings.keyBoardWithMouseSaveData = Settings.lastConnectJoystick = null;
            Settings.joystickSaveData.Clear();
        }

        if (layout.type == ControllerType.Joystick)
        {
            SaveJoysticks(layout);
        }
        else
        {
            SaveKeyboard(layout);
        }

        Settings.controllerVersion = BuildVersionConfig.Instance.controllerVersion;
        Settings.Save();
    }

    private static void SaveKeyboard(LayoutTypeData layout)
    {
        Log.Info("SaveKeyBoardSaveData");
        var text = MapOf(InputMap.Keyboard, layout).ToXml();
        if (layout == layoutTypes[0])
        {
            Settings.keyBoardSaveData = text;
        }
        else
        {
            Settings.keyBoardWithMouseSaveData = text;
        }
    }

    private static void SaveJoysticks(LayoutTypeData layout)
    {
        var isFirst = true;
        foreach (var pad in Player.Joysticks)
        {
            var text = MapOf(pad, layout).ToXml();
            if (isFirst)
            {
                Log.Info($"LastConnect SaveJoystickSaveData:{text}");
                Settings.lastConnectJoystick = text;
                isFirst = false;
            }

            Log.Info($"SaveJoystickSaveData:{text}");
            Settings.joystickSaveData[pad.Name] = text;
        }
    }

    private static ControllerMap MapOf(Controller controller, LayoutTypeData layout) => Player.GetMap(controller.Type, controller.Id, layout.category, layout.layout);

    /// <summary>For every player: whoever of several at this device takes the keyboard has its keys.</summary>
    /// <param name="map">None takes the default.</param>
    private static void UseKeyboard(LayoutTypeData layout, ControllerMap map)
    {
        Changes++;
        foreach (var player in InputMap.Players)
        {
            ClearKeyboardBattleMap(player);
            var keys = map?.Clone() ?? InputMap.GetDefaultMap(layout.type, layout.category, layout.layout);
            player.AddMap(InputMap.Keyboard, keys);
            if (keys.OfAction("Interact").FirstOrDefault() is { } takes)
            {
                // Beside Enter, windows are pressed with the key that opens and takes everything else.
                player.GetMap(ControllerType.Keyboard, InputMap.Keyboard.Id, "UI", "Default").OfAction("UISubmit").Last().ElementId = takes.ElementId;
            }

            // Switched off and not taken away: a mouse without any map would get a new one as soon as it changes hands.
            player.AddMap(InputMap.Mouse, InputMap.GetDefaultMap(ControllerType.Mouse, Battle, "Default"), layout.useMouse);
        }
    }

    private static void UseDefaultButtons(InputPlayer player)
    {
        foreach (var pad in player.Joysticks)
        {
            UseButtons(player, pad, InputMap.GetDefaultMap(ControllerType.Joystick, Battle, "Default"));
        }
    }

    /// <summary>Whoever holds the pad in one hand does not reach A: what takes things presses windows too, unless it does something else there.</summary>
    private static void UseButtons(InputPlayer player, JoystickController pad, ControllerMap map)
    {
        player.AddMap(pad, map);
        var windows = InputMap.GetDefaultMap(ControllerType.Joystick, "UI", "Default");
        if (map.OfAction("Interact").FirstOrDefault() is { } takes && !windows.Bindings.Any(binding => binding.ElementId == takes.ElementId))
        {
            windows.Add(new ActionElementMap { ActionId = InputMap.GetAction("UISubmit").Id, ElementId = takes.ElementId });
        }

        player.AddMap(pad, windows);
    }

    private static void ClearKeyboardBattleMap(InputPlayer player)
    {
        foreach (var layout in layoutTypes)
        {
            player.RemoveMap(ControllerType.Keyboard, InputMap.Keyboard.Id, layout.category, layout.layout);
        }
    }
}
