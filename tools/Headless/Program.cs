using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.Json;
using Common;
using GameLogic;
using Gravenmoor.Headless;
using pto;

// Runs battles without a window; see Options for the switches. The last line is the result as JSON.
if (args is ["compare", var first, var second, .. var rest])
{
    return TraceFile.Compare(first, second, rest.Length > 0 && uint.TryParse(rest[0], out var from) ? from : 0) ? 0 : 1;
}

if (args is ["layouts", var floor, var seeds, .. var more] && int.TryParse(seeds, out var count))
{
    return Layouts.Print(floor, count, more is ["fullest"]) ? 0 : 1;
}

if (args is ["builds", var kind, .. var tail])
{
    var ids = tail is [var list, ..] && !list.StartsWith('-') ? list.Split(',').Select(static id => int.Parse(id, CultureInfo.InvariantCulture)).ToHashSet() : [];
    return Options.Parse(ids.Count > 0 ? tail[1..] : tail) is { } played && new Builds(kind, ids, played).Print() ? 0 : 1;
}

var options = Options.Parse(args);
if (options == null)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

if (options.Seeds.Count > 0)
{
    return new SeedRuns(options).Play() ? 0 : 1;
}

ContentDatabases.LoadContent();
var input = options.Input == null ? new ScriptedInput() : ScriptedInput.Load(options.Input, File.ReadLines(options.Input));
if (options.Input != null && input.IsEmpty)
{
    Console.Error.WriteLine($"{options.Input} has no commands for the battle; they look like \"@30 move 90\"");
    return 2;
}

var main = LogicMain.Instance;
OnlineRun online = null;
GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
if (options.Replay != null)
{
    if (!main.StartReplay(File.OpenRead(options.Replay)))
    {
        return 1;
    }
}
else
{
    main.ReplayFiles = options.Record == null ? null : new SingleRecord(options.Record);
    var own = Host.BringHero(options);
    if (options.Data != null)
    {
        SaveManager.Open(options.Data);
    }

    if (options.Join == null && !options.IsRejoin)
    {
        main.StartSingle(options.Seed, own);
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
var bytes = 0L;
Services.Developer = new DeveloperSwitches(GodMode: options.Autopilot == "safe", IsDeveloperBattle: true);
var autopilot = options.Autopilot == null ? null : new Autopilot(options.Weapon);
var busyRoom = options.IsBusyRoom ? new BusyRoom() : null;
for (var calls = 0; game.GetFrameNum() < options.Frames && !HasCome(options.Floor) && !(online?.IsStuck ?? calls == options.Frames * 4); calls++)
{
    Host.FinishLoading(slot => online == null || slot == BattleData.Instance.CurrentPlayerIndex);
    if (online == null || online.Step())
    {
        input.Send(game.GetFrameNum());
        busyRoom?.Step();
        autopilot?.Update();
    }

    var before = GC.GetAllocatedBytesForCurrentThread();
    var clock = Stopwatch.GetTimestamp();
    var frame = game.GetFrameNum();
    main.Update(options.Step);
    if (game.GetFrameNum() != frame)
    {
        frames.Add(Stopwatch.GetElapsedTime(clock).TotalMilliseconds / (game.GetFrameNum() - frame));
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
    }

    Host.DrainEvents();
}

Console.WriteLine(JsonSerializer.Serialize(new
{
    frames = game.GetFrameNum(),
    msPerFrame = frames.Average,
    p99Ms = frames.Percentile(0.99),
    bytesPerFrame = bytes / Math.Max(frames.Count, 1),
    units = DungeonUnitManager.Units.Count,
    ended = game.IsInGameOver,
    floor = LogicSceneChangeManager.Instance.Episode,
    players = game.allPlayers.Count,
    room = game.GetLocalPlayer()?.Scene?.nameKey,
    hp = game.GetLocalPlayer()?.Attr.Hp,
    hash = BattleHash.Compute().ToString("x16"),
}));
SyncBinFile.CloseBin(true);
main.DeInitBattleCommandSystem();
Brindlex.OnlineBattle.Instance.DeInitNet();
return Log.ErrorCount == 0 ? 0 : 1;

bool HasCome(int floor) => LogicSceneChangeManager.Instance.Episode >= floor && !game.IsGoingNextFloor;
