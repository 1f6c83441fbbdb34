/*
 * Plays a script of player commands into a battle. Load reads the file, has Add turn each line
 * into a command, and sorts them by frame. Send is then called with the running frame number and
 * passes what is due to Services.BattleLink, keeping its place in next. An instance therefore
 * serves one pass through rising frame numbers.
 */
using System.Globalization;
using System.IO;
using pto;

namespace GameLogic;

/// <summary>
/// Commands for a run without a player, by logic frame: one a line, "FRAME [PLAYER] COMMAND VALUES".
/// Commands: move DEGREES|stop, aim DEGREES, fire on|off, press BUTTON, release BUTTON, roll DEGREES, choose INDEX, go.
/// </summary>
public class ScriptedInput
{
    private readonly List<(uint frame, int player, FrameSycCommand command)> commands = [];
    private int next;

    public static ScriptedInput Load(string file)
    {
        var input = new ScriptedInput();
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            // Text after "#" is a remark. A line left empty is skipped but still counted, so the
            // number in the exception matches the file.
            var words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && !input.Add(words))
            {
                throw new FormatException($"{file}({number}): \"{line.Trim()}\" is no command");
            }
        }

        // Send stops at the first command that is not yet due, so an earlier frame must not stand
        // behind a later one.
        input.commands.Sort((a, b) => a.frame.CompareTo(b.frame));
        return input;
    }

    /// <summary>Sends what is due up to a frame.</summary>
    public void Send(uint frame)
    {
        // Skipped frames are caught up: with commands at 5 and 7, Send(6) sends the first and
        // Send(7) only the second.
        for (; next < commands.Count && commands[next].frame <= frame; next++)
        {
            Services.BattleLink.Send(commands[next].command, commands[next].player);
        }
    }

    private bool Add(string[] words)
    {
        var at = 1;
        var player = 0;
        // The player is optional: in "10 1 move 90" the 1 parses and at becomes 2; in "10 move 90"
        // at stays 1 and the failed parse leaves player 0.
        if (!uint.TryParse(words[0], out var frame) || words.Length < 2 || (int.TryParse(words[1], out player) && ++at >= words.Length))
        {
            return false;
        }

        var value = at + 1 < words.Length ? words[at + 1] : "";
        var degrees = int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number);
        // An angle of 0 goes out as 360 for move and roll, while move stop is sent as -1; aim
        // keeps its 0. A value that fits no arm ends in null and refuses the line.
        FrameSycCommand command = words[at] switch
        {
            "move" when degrees => new CMove { moveDegree = number == 0 ? 360 : number, moveScale = 100 },
            "move" when value == "stop" => new CMove { moveDegree = -1, moveScale = 100 },
            "aim" when degrees => new CAimDir { aimDegree = number },
            "fire" when value is "on" or "off" => new CHoldFire1 { hold = value == "on" },
            "press" or "release" when Enum.TryParse<ButtonCommandType>(value, out var button) => new CButton { type = button, down = words[at] == "press" },
            "roll" when degrees => new CRoll { dir = number == 0 ? 360 : number },
            "choose" when degrees => new CConfirmVote { index = number },
            "go" => new CGoNextFloor { floor = LogicSceneChangeManager.Instance.ChangeTimes },
            _ => null,
        };
        if (command == null)
        {
            return false;
        }

        commands.Add((frame, player, command));
        return true;
    }
}
