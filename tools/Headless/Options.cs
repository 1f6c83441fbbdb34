using System;
using System.Globalization;
using Brindlex;

namespace Gravenmoor.Headless;

/// <summary>The command line.</summary>
internal sealed record Options
{
    public const string Usage =
        "(--chapter N | --scenario busy-room) --seed N --frames N [--floor N] [--hero N] [--talents LEVEL] [--weapon N] [--input FILE | --autopilot mortal|safe] [--record FILE | --replay FILE] [--trace FILE] [--batch FRAMES]\n"
        + "--seeds FIRST..LAST [--jobs N] [--chapter N] [--autopilot mortal|safe] [--hero N] [--talents LEVEL] [--weapon N]    plays all these runs to their ends, on N cores\n"
        + "--join HOST:PORT/BATTLE/TOKEN/PLAYER/PLAYERS [--cut FRAME] [--leave FRAME] [--data FOLDER] with the above plays in an online battle\n"
        + "--differ FRAME with the above takes a hit point that only this device knows of\n"
        + "--rejoin FOLDER with the above goes on with an online battle that another run with this --data was in\n"
        + "builds chips|mods|relics|brands|items [ID,ID..] [--seeds FIRST..LAST] [--jobs N] [--chapter N] [--hero N] [--weapon N]    plays the same fights with each of them and without any\n"
        + "layouts RandomScene_4_2 SEEDS [fullest]    lays a floor out that often and prints a table of it\n"
        + "compare TRACE TRACE [FRAME]    shows where two call traces part";

    public int Chapter { get; private set; } = 1;
    public uint Seed { get; private set; } = 1;

    /// <summary>Many runs instead of one.</summary>
    public (uint First, int Count) Seeds { get; private set; }

    /// <summary>Runs that are played at the same time.</summary>
    public int Jobs { get; private set; } = Environment.ProcessorCount;

    public uint Frames { get; private set; } = 3000;

    /// <summary>The run ends when this floor begins, if it comes so far.</summary>
    public int Floor { get; private set; } = int.MaxValue;

    public int Hero { get; private set; }

    /// <summary>The level of the hero's talents.</summary>
    public int Talents { get; private set; }

    /// <summary>What the autopilot fights with.</summary>
    public int Weapon { get; private set; }

    public string Input { get; private set; }
    public string Record { get; private set; }
    public string Replay { get; private set; }

    /// <summary>The benchmark's fight instead of a chapter.</summary>
    public bool IsBusyRoom { get; private set; }

    /// <summary>The game plays itself; "safe" lets nothing hurt the hero.</summary>
    public string Autopilot { get; private set; }

    /// <summary>Where the call trace goes.</summary>
    public string Trace { get; private set; }

    /// <summary>An online battle instead of one's own.</summary>
    public BattleTicket Join { get; private set; }

    /// <summary>Where the player's files are; nothing is kept without it.</summary>
    public string Data { get; private set; }

    /// <summary>The battle is the one that these files know.</summary>
    public bool IsRejoin { get; private set; }

    /// <summary>The connection breaks at this frame.</summary>
    public uint Cut { get; private set; }

    /// <summary>In this frame the device miscounts, as a damaged or changed game might.</summary>
    public uint Differ { get; private set; }

    /// <summary>The player gives up at this frame, and only looks on from then on.</summary>
    public uint Leave { get; private set; }

    /// <summary>Seconds handed to the frame loop at once.</summary>
    public float Step { get; private set; } = 1f / 30;

    public static Options Parse(string[] args)
    {
        var options = new Options();
        for (var i = 0; i + 1 < args.Length; i += 2)
        {
            var value = args[i + 1];
            var isNumber = uint.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var number);
            switch (args[i])
            {
                case "--chapter" when isNumber: options.Chapter = (int)number; break;
                case "--seed" when isNumber: options.Seed = number; break;
                case "--seeds" when TryParseRange(value, out var seeds): options.Seeds = seeds; break;
                case "--jobs" when isNumber && number > 0: options.Jobs = (int)number; break;
                case "--frames" when isNumber: options.Frames = number; break;
                case "--floor" when isNumber: options.Floor = (int)number; break;
                case "--hero" when isNumber: options.Hero = (int)number; break;
                case "--talents" when isNumber: options.Talents = (int)number; break;
                case "--weapon" when isNumber: options.Weapon = (int)number; break;
                case "--batch" when isNumber: options.Step = number / 30f; break;
                case "--cut" when isNumber: options.Cut = number; break;
                case "--differ" when isNumber: options.Differ = number; break;
                case "--leave" when isNumber: options.Leave = number; break;
                case "--join" when BattleTicket.TryParse(value, out var ticket): options.Join = ticket; break;
                case "--data": options.Data = value; break;
                case "--rejoin": (options.Data, options.IsRejoin) = (value, true); break;
                case "--input": options.Input = value; break;
                case "--record": options.Record = value; break;
                case "--trace": options.Trace = value; break;
                case "--scenario" when value == "busy-room": options.IsBusyRoom = true; break;
                case "--autopilot" when value is "mortal" or "safe": options.Autopilot = value; break;
                case "--replay": options.Replay = value; break;
                default: return null;
            }
        }

        return args.Length % 2 == 0 ? options : null;
    }

    /// <summary>"3..12", or a single number.</summary>
    private static bool TryParseRange(string text, out (uint First, int Count) range)
    {
        var ends = text.Split("..");
        range = default;
        if (ends.Length > 2 || !uint.TryParse(ends[0], out var first) || !uint.TryParse(ends[^1], out var last) || last < first)
        {
            return false;
        }

        range = (first, (int)(last - first + 1));
        return true;
    }
}
