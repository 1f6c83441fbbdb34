using System.Globalization;
using System.Linq;
using pto;

namespace GameLogic;

/// <summary>
/// Commands for a run without a player, by frame of the battle: one a line, "@FRAME [PLAYER] COMMAND VALUES", as in
/// "@30 move 90". Lines without the @ are the window's keys and pointer, so one file serves both.
/// Commands: move DEGREES|stop, aim DEGREES, fire on|off, press BUTTON, release BUTTON, roll DEGREES, take INDEX (of the first weapons),
/// chip INDEX (of an offer, -1 for none), choose INDEX (of the ways on), relive yes|no, go; mend NUMBER and use NUMBER (a relic, as the
/// floor counts them from 1), buy INDEX (from the first relic); with --developer also cheat COMMAND, as in CheatCommands.
/// After "wait PLAYERS" the rest is late by as long as it takes until so many players are on a floor that all have loaded.
/// </summary>
public class ScriptedInput
{
    /// <summary>Without a command it is waited for so many players.</summary>
    private List<(uint frame, int player, FrameSycCommand command)> commands = [];
    private int next;

    /// <summary>Frames that were waited.</summary>
    private uint late;

    public bool IsEmpty => commands.Count == 0;

    /// <param name="file">For messages.</param>
    public static ScriptedInput Load(string file, IEnumerable<string> lines)
    {
        var input = new ScriptedInput();
        var number = 0;
        foreach (var line in lines)
        {
            number++;
            var words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && words[0][0] == '@' && !input.Add(words))
            {
                throw new FormatException($"{file}({number}): \"{line.Trim()}\" is no command");
            }
        }

        // Commands of one frame keep their order.
        input.commands = [.. input.commands.OrderBy(command => command.frame)];
        return input;
    }

    /// <summary>Sends what is due up to a frame.</summary>
    public void Send(uint frame)
    {
        for (; next < commands.Count && commands[next].frame + late <= frame; next++)
        {
            var (due, player, command) = commands[next];
            if (command == null)
            {
                late = frame - due;
                if (!GameManager.Instance.IsGameLoaded || GameManager.Instance.allPlayers.Count(static other => !other.HasLeft) != player)
                {
                    return;
                }

                continue;
            }

            if (command is CGoNextFloor go)
            {
                go.floor = LogicSceneChangeManager.Instance.ChangeTimes;
            }

            if (command is CEnergySelectPanel chip && player < GameManager.Instance.allPlayers.Count)
            {
                chip.leftChooseChipCount = GameManager.Instance.allPlayers[player].LeftChooseChipCount;
            }

            Services.BattleLink.Send(command, player);
        }
    }

    private bool Add(string[] words)
    {
        var at = 1;
        var player = 0;
        if (!uint.TryParse(words[0].AsSpan(1), NumberStyles.None, CultureInfo.InvariantCulture, out var frame) || words.Length < 2
            || (int.TryParse(words[1], NumberStyles.None, CultureInfo.InvariantCulture, out player) && ++at >= words.Length))
        {
            return false;
        }

        var value = at + 1 < words.Length ? words[at + 1] : "";
        var degrees = int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number);
        FrameSycCommand command = words[at] switch
        {
            "move" when degrees => new CMove { moveDegree = number == 0 ? 360 : number, moveScale = 100 },
            "move" when value == "stop" => new CMove { moveDegree = -1, moveScale = 100 },
            "aim" when degrees => new CAimDir { aimDegree = number },
            "fire" when value is "on" or "off" => new CHoldFire1 { hold = value == "on" },
            "press" or "release" when Enum.TryParse<ButtonCommandType>(value, out var button) => new CButton { type = button, down = words[at] == "press" },
            "roll" when degrees => new CRoll { dir = number == 0 ? 360 : number },
            "choose" when degrees => new CConfirmVote { index = number },
            "take" when degrees => new CAwardTrigger { unitID = int.MaxValue, selectIndex = number },
            "chip" when degrees => new CEnergySelectPanel { operate = number < 0 ? CEnergySelectPanelOperate.GiveUp : CEnergySelectPanelOperate.Select, index = number },
            "relive" when value is "yes" or "no" => new CRelivePanel { operate = value == "yes" ? CRelivePanelOperate.Relive : CRelivePanelOperate.GiveUp },
            "go" => new CGoNextFloor(),
            "cheat" when value.Length > 0 => new CCheat { str = string.Join(' ', words[(at + 1)..]) },
            "mend" when degrees => new CRelic { relicID = number, type = RelicCommandType.Fix },
            "use" when degrees => new CRelic { relicID = number, type = RelicCommandType.Use },
            "buy" when degrees => new CRelic { relicID = 1, type = RelicCommandType.Upgrade, relicUpgradeIndex = number },
            _ => null,
        };
        var waits = words[at] == "wait" && number > 0;
        if (command == null && !waits)
        {
            return false;
        }

        commands.Add((frame, waits ? number : player, command));
        return true;
    }
}
