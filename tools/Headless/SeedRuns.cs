using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using Common;
using CustomEvents;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Plays a run for each of many seeds, as many at once as there are cores, and tells how each ended.</summary>
internal sealed class SeedRuns(Options options)
{
    /// <summary>Frames without a step forward after which a run will not go on.</summary>
    private const uint patience = 3 * minute;

    /// <summary>Whoever calls others for ever makes a fight that never ends, though somebody falls all the time.</summary>
    private const uint longestFight = 15 * minute;

    private const uint minute = 60 * Config.FrameRate;

    /// <summary>What went wrong in the run of this thread.</summary>
    [ThreadStatic] private static List<string> errors;

    private readonly Result[] results = new Result[options.Seeds.Count];
    private int begun;
    private int told;

    private enum Ending
    {
        Won,
        Lost,
        Stuck,
        Broken,
    }

    /// <summary>True when nothing was stuck and no error was logged.</summary>
    public bool Play()
    {
        ContentDatabases.LoadContent();
        Log.MessageReceived += static (message, _, type) =>
        {
            if (type is LogType.Error or LogType.Assert or LogType.Exception)
            {
                errors?.Add(message);
            }
        };
        var clock = Stopwatch.StartNew();
        var threads = Enumerable.Range(0, Math.Min(options.Jobs, results.Length)).Select(_ => new Thread(PlayNext)).ToList();
        threads.ForEach(static thread => thread.Start());
        threads.ForEach(static thread => thread.Join());

        var frames = results.Sum(static result => result.Frames);
        Console.WriteLine(
            $"{results.Length} runs of chapter {options.Chapter}: {Count(Ending.Won)} won, {Count(Ending.Lost)} lost, {Count(Ending.Stuck)} stuck, "
            + $"{results.Count(static result => result.Errors.Count > 0)} with errors; {(double)frames / minute / results.Length:0.0} minutes each, "
            + $"played in {clock.Elapsed.TotalSeconds:0} s");
        return Array.TrueForAll(results, static result => result.Errors.Count == 0 && result.Ending != Ending.Stuck);
    }

    private int Count(Ending ending) => results.Count(result => result.Ending == ending);

    private void PlayNext()
    {
        for (int index; (index = Interlocked.Increment(ref begun) - 1) < results.Length;)
        {
            var result = PlayRun(options.Seeds.First + (uint)index);
            lock (results)
            {
                results[index] = result;
                for (; told < results.Length && results[told] != null; told++)
                {
                    Console.WriteLine(results[told]);
                }
            }
        }
    }

    private Result PlayRun(uint seed)
    {
        errors = [];
        Battle.Current = new Battle();
        var ending = Ending.Broken;
        var longest = (Frames: 0u, Room: "");
        try
        {
            ending = PlayToEnd(seed, ref longest);
        }
        catch (Exception e)
        {
            errors.Add($"{e.GetType().Name}: {e.Message} {e.StackTrace?.Split('\n')[0].Trim()}");
        }

        var result = new Result(seed, ending, GameManager.Instance.GetFrameNum(), LogicSceneChangeManager.Instance.Episode, Place(), longest, BattleHash.Compute(), errors);
        LogicMain.Instance.DeInitBattleCommandSystem();
        Battle.Current = null;
        return result;
    }

    /// <param name="longest">The room in which it took longest until nobody was left.</param>
    private Ending PlayToEnd(uint seed, ref (uint Frames, string Room) longest)
    {
        var game = GameManager.Instance;
        game.gameMode = GameManager.GameMode.SinglePlayer;
        Services.Developer = new DeveloperSwitches(GodMode: options.Autopilot != "mortal", Room: options.Room);
        LogicMain.Instance.StartSingle(seed, Host.BringHeroes(options));
        GameOverType? over = null;
        OVEvent.ViewLayerEvent.Connect<GameOver>(end => over = end.type);
        var autopilot = new Autopilot();
        Scene room = null;
        var (monsters, lowest, whole) = (0, 0, false);
        for (uint calls = 0, entered = 0, fought = 0, progress = 0; over == null; calls++)
        {
            Host.FinishLoading(static _ => true);
            autopilot.Update();
            LogicMain.Instance.Update(Config.FrameIntervalSingle);
            Host.DrainEvents();
            if (game.GetLocalPlayer()?.Scene is { } here && here != room)
            {
                (room, entered, fought, progress) = (here, calls, calls, calls);
            }

            // A ruler may rise once more, nearly as whole as he was, as blows go on falling: that is another fight.
            var wasWhole = whole;
            whole = room?.monsters.Exists(static monster => monster.Data.actorType == ActorType.Boss && monster.Attr.Hp > monster.Attr.ClampMaxHp / 10 * 9) == true;
            if (whole && !wasWhole)
            {
                (lowest, entered) = (int.MaxValue, calls);
            }

            // A step forward is a new room, somebody who has come or fallen, or less life than ever among those who are left.
            var life = room?.monsters.Sum(static monster => monster.Attr.Hp) ?? 0;
            if (room != null && (room.monsters.Count != monsters || life < lowest))
            {
                (monsters, lowest, progress) = (room.monsters.Count, life, calls);
            }

            if (room?.monsters.Count > 0 && calls - fought > longest.Frames)
            {
                longest = (calls - fought, room.nameKey);
            }

            if (calls - progress > patience || calls - entered > longestFight)
            {
                return Ending.Stuck;
            }
        }

        return over == GameOverType.MissionComplete ? Ending.Won : Ending.Lost;
    }

    /// <summary>The hero's room, where he stands in it with which weapon, and which monsters are left.</summary>
    private static string Place()
    {
        if (GameManager.Instance.GetLocalPlayer() is not { Scene: { } room } hero)
        {
            return "no room";
        }

        var monsters = room.monsters.Select(monster => $"; {monster.Data.displayObjPath} {monster.Attr.Hp} hp at {monster.Position - room.WorldOffset} in {monster.FSM?.CurrentState?.Name}");
        return $"{room.nameKey} at {hero.Position - room.WorldOffset} in {hero.FSM.CurrentState?.Name} with {hero.Weapon?.Data.DataId}{string.Concat(monsters)}";
    }

    private sealed record Result(uint Seed, Ending Ending, uint Frames, int Floor, string Place, (uint Frames, string Room) Longest, ulong Hash, List<string> Errors)
    {
        public override string ToString() =>
            $"seed {Seed}: {Ending.ToString().ToLowerInvariant()} on floor {Floor} after {(double)Frames / minute:0.0} minutes, longest fight {(double)Longest.Frames / minute:0.0} in {Longest.Room}, hash {Hash:x16}"
            + (Ending == Ending.Won ? "" : $", frame {Frames}, in {Place}")
            + (Errors.Count == 0 ? "" : $", {Errors.Count} errors, first: {Errors[0]}");
    }
}
