using System;
using System.IO;
using System.Text.Json;
using Common;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Plays one battle, or shows one again, and prints the result as JSON.</summary>
internal static class SingleRun
{
    /// <summary>Updates without a new frame after which none will come: the record is over.</summary>
    private const int patience = 300;

    public static int Play(Options options)
    {
        ContentDatabases.LoadContent();
        if (ReadInput(options.Input) is not { } input)
        {
            return 2;
        }

        Services.Developer = new DeveloperSwitches(GodMode: options.Autopilot == "safe", IsDeveloperBattle: true, options.Room);
        GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
        OnlineRun online = null;
        if (options.Replay == null)
        {
            online = Start(options);
        }
        else if (!StartReplay(options))
        {
            return 1;
        }

        // A record of other code or content begins with an error, and may be played well.
        var errors = options.Replay == null ? 0 : Log.ErrorCount;
        if (options.Trace != null)
        {
            SyncBinFile.OpenSyncBinFile(options.Trace);
            SyncBinFile.Pause(true);
        }

        PrintResult(PlayFrames(options, input, online));
        CommandLineAnswer.Open(static () => SyncBinFile.CloseBin(true));
        LogicMain.Instance.DeInitBattleCommandSystem();
        Brindlex.OnlineBattle.Instance.DeInitNet();
        return Log.ErrorCount == errors ? 0 : 1;
    }

    /// <returns>Null after a mistake, which is told.</returns>
    private static ScriptedInput ReadInput(string file)
    {
        if (file == null)
        {
            return new ScriptedInput();
        }

        try
        {
            var input = ScriptedInput.Load(file, File.ReadLines(file));
            if (!input.IsEmpty)
            {
                return input;
            }

            Console.Error.WriteLine($"{file} has no commands for the battle; they look like \"@30 move 90\"");
        }
        catch (Exception e) when (e is FormatException or IOException)
        {
            Console.Error.WriteLine(e.Message);
        }

        return null;
    }

    private static bool StartReplay(Options options)
    {
        var checkPoint = options.FromFloor < 2 ? null : SingleRecord.CheckPointOf(options.Replay, options.FromFloor - 1);
        if (checkPoint != null && !File.Exists(checkPoint))
        {
            Console.Error.WriteLine($"{checkPoint} is not there: the record has no start of floor {options.FromFloor}");
            return false;
        }

        var from = checkPoint == null ? null : ContentSerializer.Read<LogicChaseCheckPoint>(CommandLineAnswer.Open(() => File.ReadAllBytes(checkPoint)), checkPoint);
        if (LogicMain.Instance.StartReplay(CommandLineAnswer.Open(() => File.OpenRead(options.Replay)), from: from))
        {
            return true;
        }

        Console.Error.WriteLine($"{options.Replay} cannot be played: it is damaged");
        return false;
    }

    /// <returns>Null for a battle of this device alone.</returns>
    private static OnlineRun Start(Options options)
    {
        var main = LogicMain.Instance;
        main.ReplayFiles = options.Record == null ? null : new SingleRecord(options.Record, options.Trace);
        if (options.Data != null)
        {
            CommandLineAnswer.Open(() => SaveManager.Open(options.Data));
        }

        if (options.Join != null || options.IsRejoin)
        {
            return new OnlineRun(options.Join, Host.BringHero(options), options.Cut, options.Leave, options.Differ);
        }

        main.StartSingle(options.Seed, Host.BringHeroes(options));
        return null;
    }

    private static FrameTimes PlayFrames(Options options, ScriptedInput input, OnlineRun online)
    {
        var game = GameManager.Instance;
        var times = new FrameTimes(options.Frames == uint.MaxValue ? 0 : options.Frames);
        var autopilot = options.Autopilot == null ? null : new Autopilot();
        var busyRoom = options.IsBusyRoom ? new BusyRoom() : null;
        var idle = 0;
        while (game.GetFrameNum() < options.Frames && !HasCome(options.Floor) && !(online?.IsStuck ?? idle == patience))
        {
            Host.FinishLoading(slot => online == null || slot == BattleData.Instance.CurrentPlayerIndex);
            if (online == null || online.Step())
            {
                input.Send(game.GetFrameNum());
                busyRoom?.Step();
                autopilot?.Update();
            }

            var frame = game.GetFrameNum();
            times.Begin();
            LogicMain.Instance.Update(options.Step);
            idle++;
            if (game.GetFrameNum() != frame)
            {
                times.End(frame, game.GetFrameNum() - frame);
                idle = 0;
            }

            Host.DrainEvents();
        }

        return times;
    }

    private static bool HasCome(int floor) => LogicSceneChangeManager.Instance.Episode >= floor && GameManager.Instance is { IsGoingNextFloor: false, IsGameLoaded: true };

    private static void PrintResult(FrameTimes times)
    {
        var game = GameManager.Instance;
        Console.WriteLine(JsonSerializer.Serialize(new
        {
            frames = game.GetFrameNum(),
            msPerFrame = times.Average,
            p99Ms = times.Percentile(0.99),
            firstFrameMs = times.First,
            laterMsPerFrame = times.LaterAverage,
            bytesPerFrame = times.Bytes,
            laterBytesPerFrame = times.LaterBytes,
            units = DungeonUnitManager.Units.Count,
            ended = game.IsInGameOver,
            floor = LogicSceneChangeManager.Instance.Episode,
            players = game.allPlayers.Count,
            room = game.GetLocalPlayer()?.Scene?.nameKey,
            hp = game.GetLocalPlayer()?.Attr.Hp,
            hash = BattleHash.Compute().ToString("x16"),
        }));
    }
}
