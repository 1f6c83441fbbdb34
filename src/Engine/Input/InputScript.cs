using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>
/// Input from a file, a line an event: "30 key Space down", "31 mouse 360 900", "31 button left down", "40 wheel -1",
/// "50 axis MoveHorizontal 1", "60 press Fire1 down", "70 type abc",
/// "80 pad A down", "81 pad Left Stick X -1". The number is the frame. Lines that
/// start with @ are the game's.
/// </summary>
internal sealed class InputScript
{
    private List<(int Frame, string[] Words)> events = [];
    private int next;
    private float wheel;
    private JoystickController pad;
    private readonly StringBuilder typed = new();

    public Dictionary<int, bool> Keys { get; } = [];

    public Dictionary<int, bool> Buttons { get; } = [];

    public Vector2? Mouse { get; set; }

    public static InputScript Read(string file)
    {
        var script = new InputScript();
        if (!File.Exists(file))
        {
            Log.Error($"no input file {file}");
            return script;
        }

        foreach (var line in File.ReadLines(file))
        {
            var words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (line.StartsWith('@'))
            {
                continue;
            }

            if (words.Length >= 3 && int.TryParse(words[0], out var frame))
            {
                script.events.Add((frame, words));
            }
            else if (words.Length > 0)
            {
                Log.Warning($"{file}: \"{line}\" is not understood");
            }
        }

        // Events of one frame keep their order.
        script.events = [.. script.events.OrderBy(static item => item.Frame)];
        return script;
    }

    public void Apply(int frame, Switches keys, Switches buttons)
    {
        for (; next < events.Count && events[next].Frame <= frame; next++)
        {
            Run(events[next].Words, keys, buttons);
        }
    }

    public float TakeWheel()
    {
        var turned = wheel;
        wheel = 0;
        return turned;
    }

    public string TakeTyped()
    {
        var text = typed.ToString();
        typed.Clear();
        return text;
    }

    private void Run(string[] words, Switches keys, Switches buttons)
    {
        var down = words[^1] != "up";
        switch (words[1])
        {
            case "key" when Enum.TryParse<KeyboardKey>(words[2], true, out var key):
                Keys[(int)key] = down;
                keys.Note((int)key, down);
                break;
            case "button":
                var button = words[2] == "right" ? 1 : words[2] == "middle" ? 2 : 0;
                Buttons[button] = down;
                buttons.Note(button, down);
                break;
            case "mouse" when words.Length > 3:
                Mouse = new Vector2(Number(words[2]), Number(words[3]));
                break;
            case "wheel":
                wheel += Number(words[2]);
                break;
            case "axis" when words.Length > 3:
                InputMap.OnScreen.SetAxis(words[2], Number(words[3]));
                break;
            case "press":
                InputMap.OnScreen.SetButton(words[2], down);
                break;
            case "pad":
                Pad.Simulate(InputMap.ElementId(ControllerType.Joystick, string.Join(' ', words[2..^1])), words[^1] is "up" or "down" ? (down ? 1 : 0) : Number(words[^1]));
                break;
            case "type":
                typed.Append(string.Join(' ', words[2..]));
                break;
            default:
                Log.Warning($"input \"{string.Join(' ', words)}\" is not understood");
                break;
        }
    }

    /// <summary>A gamepad that nobody has plugged in: its number is beyond those of the devices.</summary>
    private JoystickController Pad => pad ??= InputMap.Connect(Input.Gamepads, "Scripted pad");

    private static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
