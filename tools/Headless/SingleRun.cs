using System;
using System.Diagnostics;
using System.IO;
using System.Text.Json;
using Common;
using GameLogic;
using pto;

namespace Gravenmoor.Headless;

/// <summary>Plays one battle, or shows one again, and prints the result as JSON.</summary>
internal static class SingleRun
{
    public static int Play(Options options)
    {
        ContentDatabases.LoadContent();
        var input = new ScriptedInput();
        try
        {
            input = options.Input == null ? input : ScriptedInput.Load(options.Input, File.ReadLines(options.Input));
        }
        catch (Exception e) when (e is FormatException or IOException)
        {
            Console.Error.WriteLine(e.Message);
            return 2;
        }

        if (options.Input != null && input.IsEmpty)
        {
            Console.Error.WriteLine($"{options.Input} has no commands for the battle; they look like \"@30 move 90\"");
            return 2;
        }

        // Records are for the same build, the game's among them.
        LogicMain.gameVersion = Brindlex.BuildVersionConfig.Instance.revision;
        var main = LogicMain.Instance;
        Services.Developer = new DeveloperSwitches(GodMode: options.Autopilot == "safe", IsDeveloperBattle: true, options.Room);
        OnlineRun online = null;
        GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
        if (options.Replay != null)
        {
            var checkPoint = options.FromFloor < 2 ? null : SingleRecord.CheckPointOf(options.Replay, options.FromFloor - 1);
            if (checkPoint != null && !File.Exists(checkPoint))
            {
                Console.Error.WriteLine($"{checkPoint} is not there: the battle did not come to floor {options.FromFloor}");
                return 1;
            }

            var from = checkPoint == null ? null : ContentSerializer.Read<LogicChaseCheckPoint>(CommandLineAnswer.Open(() => File.ReadAllBytes(checkPoint)), checkPoint);
            if (!main.StartReplay(CommandLineAnswer.Open(() => File.OpenRead(options.Replay)), from: from))
            {
                Console.Error.WriteLine($"{options.Replay} cannot be played: it is damaged or of another build");
                return 1;
            }
        }
        else
        {
            main.ReplayFiles = options.Record == null ? null : new SingleRecord(options.Record);
            var own = Host.BringHero(options);
            if (options.Data != null)
            {
                CommandLineAnswer.Open(() => SaveManager.Open(options.Data));
            }

            if (options.Join == null && !options.IsRejoin)
            {
                main.StartSingle(options.Seed, Host.BringHeroes(options));
            }
            else
            {
                online = new OnlineRun(options.Join, own, options.Cut, options.Leave, options.Differ);
            }
        }

        if (options.Trace != null)
        {
            SyncBinFile.OpenSyncBinFile(options.Trace);
        }

        var frames = new FrameTimes(options.Frames);
        var game = GameManager.Instance;
        var (bytes, laterBytes, laterFrames) = (0L, 0L, 0u);
        var autopilot = options.Autopilot == null ? null : new Autopilot();
        var busyRoom = options.IsBusyRoom ? new BusyRoom() : null;
        for (var calls = 0; game.GetFrameNum() < options.Frames && !HasCome(options.Floor) && !(online?.IsStuck ?? calls == options.Frames * 4); calls++)
        {
            Host.FinishLoading(slot => online == null || slot == BattleData.Instance.CurrentPlayerIndex);
            if (online == null || online.Step())
            {
                SyncBinFile.Pause(true);
                input.Send(game.GetFrameNum());
                busyRoom?.Step();
                autopilot?.Update();
                SyncBinFile.Pause(false);
            }

            var before = GC.GetAllocatedBytesForCurrentThread();
            var clock = Stopwatch.GetTimestamp();
            var frame = game.GetFrameNum();
            main.Update(options.Step);
            if (game.GetFrameNum() != frame)
            {
                frames.Add(Stopwatch.GetElapsedTime(clock).TotalMilliseconds / (game.GetFrameNum() - frame));
                var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
                bytes += allocated;
                if (frame >= options.Frames / 2)
                {
                    laterBytes += allocated;
                    laterFrames++;
                }
            }

            Host.DrainEvents();
        }

        Console.WriteLine(JsonSerializer.Serialize(new
        {
            frames = game.GetFrameNum(),
            msPerFrame = frames.Average,
            p99Ms = frames.Percentile(0.99),
            firstFrameMs = frames.First,
            laterMsPerFrame = frames.LaterAverage,
            bytesPerFrame = bytes / Math.Max(frames.Count, 1),
            laterBytesPerFrame = laterBytes / Math.Max(laterFrames, 1),
            units = DungeonUnitManager.Units.Count,
            ended = game.IsInGameOver,
            floor = LogicSceneChangeManager.Instance.Episode,
            players = game.allPlayers.Count,
            room = game.GetLocalPlayer()?.Scene?.nameKey,
            hp = game.GetLocalPlayer()?.Attr.Hp,
            hash = BattleHash.Compute().ToString("x16"),
        }));
        CommandLineAnswer.Open(static () => SyncBinFile.CloseBin(true));
        main.DeInitBattleCommandSystem();
        Brindlex.OnlineBattle.Instance.DeInitNet();
        return Log.ErrorCount == 0 ? 0 : 1;

        bool HasCome(int floor) => LogicSceneChangeManager.Instance.Episode >= floor && !game.IsGoingNextFloor;
    }
}
