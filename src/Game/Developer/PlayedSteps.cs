using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

/// <summary>
/// Plays as a script says, "--steps FILE": a line a step, each done as soon as it can be, however slow the machine is. So games
/// of several players can be tried together.
/// tap NAME, see TEXT, gone TEXT (controls and texts by their name, their words or the key of these), tap X Y (window pixels), maybe NAME (taps it if it
/// comes within three seconds), type WORDS, key NAME, wait SECONDS, shot FILE, until hall|battle|over, frame NUMBER and floor NUMBER (of the battle),
/// chapter NUMBER (sets out from the hall), autopilot on|off, cheat COMMAND (with --developer), panel COMMAND (of the developers' panel, also those without a row), server COMMAND (to servers that trust their players), next (floor),
/// say NAME and hear NAME (files beside the script, by which games wait for each other), memory (prints what is held after a full collection), quit.
/// </summary>
public sealed class PlayedSteps
{
    /// <summary>Seconds after which a step will not be done any more.</summary>
    private const double patience = 60;

    private const double shortPatience = 3;
    private const double longPatience = 600;
    private const int framesToPicture = 6;

    /// <summary>Seconds that a control rests before it is tapped.</summary>
    private const double stillness = 0.4;

    private readonly string folder;
    private readonly List<string> steps;
    private int next;
    private int finger;

    /// <summary>The frame of the picture that is waited for.</summary>
    private int picture = -1;
    private double begun = -1;

    /// <summary>Where the control is that is to be tapped, and since when.</summary>
    private Vector2? aim;
    private double aimedAt;

    /// <summary>What this player sees when a step cannot be done.</summary>
    private readonly string lastPicture;

    private PlayedSteps(string file, IEnumerable<string> lines)
    {
        folder = Path.GetDirectoryName(file);
        lastPicture = file + "_not_done.png";
        steps = [.. lines.Select(static line => line.Split('#')[0].Trim()).Where(static line => line.Length > 0)];
    }

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public static void Begin(string file) => App.On(Stage.Session, new PlayedSteps(Path.GetFullPath(file), File.ReadLines(file)).Update);

    /// <summary>Plays the steps that --input has for the game, as they come.</summary>
    public static void Listen()
    {
        var played = new PlayedSteps(null, []);
        Input.Steps = played.steps.Add;
        App.On(Stage.Session, played.Update);
    }

    private void Update()
    {
        if (finger > 0)
        {
            // Down in one frame, up in another, and a moment for what it does.
            Input.SetMouseButton(0, finger == 12);
            finger--;
            return;
        }

        if (next == steps.Count)
        {
            return;
        }

        if (begun < 0)
        {
            begun = GameTime.UnscaledNow;
        }

        var step = steps[next];
        var words = step.Split(' ', 2);
        var mistake = "";
        try
        {
            if (Do(words[0], words.Length > 1 ? words[1] : "", GameTime.UnscaledNow - begun))
            {
                Console.WriteLine($"{GameTime.UnscaledNow:0.0} {step}");
                next++;
                begun = -1;
                return;
            }
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            mistake = $" ({e.Message})";
        }

        if (mistake.Length > 0 || GameTime.UnscaledNow - begun > (words[0] is "hear" or "until" ? longPatience : patience))
        {
            Console.WriteLine($"not done: {step}{mistake}");
            if (folder == null)
            {
                // Whoever types can say another one.
                (next, begun) = (next + 1, -1);
                return;
            }

            App.TakeShot(lastPicture, App.FramesBeforeShot);
            next = steps.Count;
            Environment.ExitCode = 1;
            Timers.inst.Add(10, 1, App.Quit);
        }
    }

    private bool Do(string verb, string what, double waited)
    {
        switch (verb)
        {
            case "tap":
                return Tap(what);
            case "maybe":
                return Tap(what) || waited > shortPatience;
            case "see":
                return UIFinder.Shows(what);
            case "gone":
                return !UIFinder.Shows(what);
            case "key":
                Input.SetKey(Enum.Parse<Raylib_cs.KeyboardKey>(what), waited == 0);
                return waited > stillness;
            case "type":
                Input.Type(what);
                return true;
            case "wait":
                return waited >= double.Parse(what, CultureInfo.InvariantCulture);
            case "shot":
                if (picture < 0)
                {
                    App.TakeShot(Path.Combine(folder ?? "", what), framesToPicture);
                    picture = GameTime.Frame + framesToPicture;
                }
                else if (GameTime.Frame > picture)
                {
                    picture = -1;
                    return true;
                }

                return false;
            case "until":
                return what switch
                {
                    "hall" => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null,
                    "battle" => Game is { IsGameLoaded: true, IsStartBattle: true, IsChaseFrame: false } && Game.GetLocalPlayer()?.Scene != null,
                    "over" => Game.IsInGameOver,
                    _ => throw new FormatException("until " + what),
                };
            case "frame":
                return Game.GetFrameNum() >= uint.Parse(what, CultureInfo.InvariantCulture);
            case "floor":
                return LogicSceneChangeManager.Instance.Episode >= int.Parse(what, CultureInfo.InvariantCulture);
            case "chapter":
                PortailtHallUIManager.EnterChapter(int.Parse(what, CultureInfo.InvariantCulture));
                return true;
            case "autopilot":
                GameManager.Instance.Pilot = what == "on" ? new Autopilot().Update : null;
                return true;
            case "cheat":
                Services.BattleLink.Send(new CCheat { str = what });
                return true;
            case "panel":
                DebugCommands.Run(what);
                return true;
            case "next":
                Services.BattleLink.Send(new CGoNextFloor { floor = LogicSceneChangeManager.Instance.ChangeTimes });
                return true;
            case "server":
                ServiceNetworkManager.Instance.Service.CheatAsync(new purchase.PlayerRequestCheat { command = what });
                return true;
            case "say":
                File.WriteAllText(Path.Combine(folder ?? "", what), $"{Environment.ProcessId}");
                return true;
            case "hear":
                return File.Exists(Path.Combine(folder ?? "", what));
            case "memory":
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);
                GC.WaitForPendingFinalizers();
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);
                Console.WriteLine($"managed {GC.GetTotalMemory(true) / 1e6:0.0} MB, process {Environment.WorkingSet / 1e6:0} MB");
                return true;
            case "quit":
                App.Quit();
                return true;
            default:
                throw new FormatException("no step: " + verb);
        }
    }

    private static Vector2? ReadPlace(string words) =>
        words.Split(' ') is [var x, var y] && int.TryParse(x, out var across) && int.TryParse(y, out var down) ? new Vector2(across, down) : null;

    private bool Tap(string name)
    {
        // Windows come in with a movement, and grow while they tell.
        var found = ReadPlace(name) ?? UIFinder.FindControl(name);
        if (found != aim)
        {
            (aim, aimedAt) = (found, GameTime.UnscaledNow);
        }

        if (found is not { } place || GameTime.UnscaledNow - aimedAt < stillness)
        {
            return false;
        }

        aim = null;

        Input.SetMouse(place);
        finger = 13;
        return true;
    }
}
