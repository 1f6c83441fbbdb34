/*
 * Turns lines of text into input events and plays each when its frame comes. Read loads a file at
 * once, or starts a thread that passes on lines from standard input for Apply to pick up. Apply
 * gives what is due to Run, which sets keys, buttons and on-screen controls directly and gathers
 * wheel and letters for TakeWheel and TakeTyped. Input.Poll calls Apply before it reads the
 * devices and takes those two later in the same frame.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Threading;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>
/// Input from a file, a line an event: "30 key Space down", "31 mouse 360 900", "31 button left down", "40 wheel -1",
/// "50 axis MoveHorizontal 1", "60 press Fire1 down", "70 type abc",
/// "80 pad A down", "81 pad Left Stick X -1", "82 pad 2 A down" (the second of several), "83 pad 1 out" (it runs empty),
/// "90 tap 360 900", "99 shot out/a.png", "99 step see Launch" (one of the game's steps). The number is the frame. Lines that start with @ are the game's.
/// Instead of a file, "-" is whoever writes to the program while it runs: then the number counts from the line before.
/// </summary>
internal sealed class InputScript
{
    /// <summary>Milliseconds a frame takes while a writer says nothing.</summary>
    private const int Pause = 16;

    private List<(int Frame, string[] Words)> events = [];
    private int next;
    private float wheel;
    private readonly List<JoystickController> pads = [];
    private readonly StringBuilder typed = new();
    /// <summary>
    /// Filled by the reading thread, emptied by Apply; null for a file and once the input has
    /// ended.
    /// </summary>
    private BlockingCollection<string> lines;

    /// <summary>
    /// A held key stays here until its "up": Input.Listen notes the keys anew each time and would
    /// otherwise let go of it.
    /// </summary>
    public Dictionary<int, bool> Keys { get; } = [];

    public Vector2? Mouse { get; set; }

    public static InputScript Read(string file)
    {
        var script = new InputScript();
        if (file == "-")
        {
            script.lines = [];
            new Thread(script.ReadLines) { IsBackground = true }.Start();
            return script;
        }

        foreach (var line in File.ReadLines(file))
        {
            script.Add(line, 0);
        }

        // Events of one frame keep their order.
        script.events = [.. script.events.OrderBy(static item => item.Frame)];
        return script;
    }

    public void Apply(int frame, Switches keys, Switches buttons)
    {
        // With events still to play it takes only lines that are already there; otherwise it holds
        // the frame up to 16 ms for one.
        while (lines != null && lines.TryTake(out var line, next < events.Count ? 0 : Pause))
        {
            // Counts from the last event planned, or from now if none is. In frame 100, "5 tap 360
            // 900" ends in 108, so "2 key Space down" after it falls in 110.
            Add(line, next < events.Count ? events[^1].Frame : frame);
            events = [.. events.Skip(next).OrderBy(static item => item.Frame)];
            next = 0;
        }

        if (lines is { IsCompleted: true })
        {
            // All that was written is done first, its pictures too.
            lines = null;
            // The empty word fills the place of the frame number, as Run looks for the command in
            // the second word.
            events.Add(((next < events.Count ? events[^1].Frame : frame) + App.FramesBeforeShot, ["", "quit"]));
        }

        // What was due in a frame already past is played late, not lost.
        for (; next < events.Count && events[next].Frame <= frame; next++)
        {
            try
            {
                Run(events[next].Words, keys, buttons);
            }
            catch (ArgumentException e)
            {
                Terminal.Error.WriteLine($"--input: \"{string.Join(' ', events[next].Words)}\": {e.Message}");
            }
        }
    }

    private void ReadLines()
    {
        while (Console.ReadLine() is { } line)
        {
            lines.Add(line);
        }

        lines.CompleteAdding();
    }

    private void Add(string line, int since)
    {
        var words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (line.StartsWith('@') || words.Length == 0)
        {
            return;
        }

        if (words.Length < 3 || !int.TryParse(words[0], out var frame))
        {
            Terminal.Error.WriteLine($"--input: \"{line}\" is not understood");
        }
        else if (words[1] == "tap")
        {
            // "90 tap 360 900" moves in 90, presses in 91 and lets go in 93, so the pointer is
            // there before the press.
            events.Add((since + frame, [words[0], "mouse", .. words[2..]]));
            events.Add((since + frame + 1, [words[0], "button", "left", "down"]));
            events.Add((since + frame + 3, [words[0], "button", "left", "up"]));
        }
        else
        {
            events.Add((since + frame, words));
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
                buttons.Note(words[2] == "right" ? 1 : words[2] == "middle" ? 2 : 0, down);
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
            // Must stand before the other pad case, which would take "out" for a value. Later pads
            // move up: after "pad 1 out" the former second is number 1.
            case "pad" when words[^1] == "out" && int.TryParse(words[2], out var lost):
                InputMap.Disconnect(Pad(lost));
                pads.RemoveAt(lost - 1);
                break;
            case "pad":
                // "pad Left Stick X -1" has no number: TryParse leaves 0, which becomes pad 1, and
                // the name starts at index 2. In "pad 2 A down" it starts at index 3.
                var first = int.TryParse(words[2], out var number) ? 3 : 2;
                Pad(Math.Max(1, number)).Simulate(
                    InputMap.ElementId(ControllerType.Joystick, string.Join(' ', words[first..^1])), words[^1] is "up" or "down" ? (down ? 1 : 0) : Number(words[^1]));
                break;
            case "shot":
                App.TakeShot(words[2], 3);
                break;
            case "type":
                typed.Append(string.Join(' ', words[2..]));
                break;
            case "quit" when Input.Steps == null:
                App.Quit();
                break;
            case "quit":
                Input.Steps("quit");
                break;
            case "step" when Input.Steps != null:
                Input.Steps(string.Join(' ', words[2..]));
                break;
            // Also reached when a condition above fails, as for an unknown key or a mouse without
            // its y.
            default:
                Terminal.Error.WriteLine($"--input: \"{string.Join(' ', words)}\" is not understood");
                break;
        }
    }

    private JoystickController Pad(int number)
    {
        // Numbers count from 1, and asking for pad 3 first connects 1 and 2 as well.
        while (pads.Count < number)
        {
            pads.Add(InputMap.Connect("Scripted pad"));
        }

        return pads[number - 1];
    }

    private static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
