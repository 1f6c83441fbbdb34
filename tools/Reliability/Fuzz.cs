using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Text.Json;
using Brindlex;
using Brindlex.Net;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Servers;
using MarlowNet;
using pbs;
using pto;
using purchase;
using ByteBuffer = MarlowNet.ByteBuffer;

/// <summary>
/// fuzz TARGET COUNT [SEED]: damaged and invented input for whatever reads files and messages. TARGET is saves, replays, runs, tables,
/// messages, frames, commands, search, services or rules. Told are the exceptions that nobody expects, and the slowest input.
/// </summary>
internal sealed class Fuzz(string target, int count, int seed)
{
    private readonly Random random = new(seed);
    private readonly Inventor inventor = new(new Random(seed));
    private readonly Dictionary<string, (int Times, string Sample)> faults = [];
    private (double Milliseconds, string Sample) slowest;
    private (long Bytes, string Sample) greediest;
    private int taken;

    /// <summary>Of the platform services, each with its arguments.</summary>
    public static (string Call, Type Args)[] Calls { get; } = FindCalls();

    public static string[] Targets => ["saves", "replays", "runs", "tables", "messages", "frames", "commands", "search", "services", "rules"];

    public static int Run(string[] args)
    {
        Log.MessageReceived += static (_, _, _) => { };
        var fuzz = new Fuzz(args[0], int.Parse(args[1]), args.Length > 2 ? int.Parse(args[2]) : 1);
        fuzz.Start();
        return fuzz.Tell();
    }

    private void Start()
    {
        switch (target)
        {
            case "saves":
                Saves();
                break;
            case "replays":
                Replays(false);
                break;
            case "runs":
                Replays(true);
                break;
            case "tables":
                var tables = TableCatalog.All.Select(static table => (table, Resources.ReadBytes("TableData/" + table.Name))).Where(static entry => entry.Item2 != null).ToArray();
                Each(() => random.GetItems(tables, 1)[0] is var (table, file) ? (table, Damage(file)) : default, static input => input.table.Read(input.Item2), static input => input.table.Name + " " + Hex(input.Item2), typeof(WireFormatException));
                break;
            case "messages":
                Messages();
                break;
            case "frames":
                Each(() => Damage(Frames()), static data => new FrameReceiver(FrameReceiverWorkMode.E_ONLINE, null, 30).UnpackServerFrame(data, 0, data.Length), Hex);
                break;
            case "commands":
                Commands();
                break;
            case "search":
                Search();
                break;
            case "services":
                Services();
                break;
            case "rules":
                Rules();
                break;
            default:
                throw new ArgumentException(target);
        }
    }

    // Files

    private void Saves()
    {
        var save = new PlayerSaveData { continueGameData = new ContinueGameData { levelData = CheckPoint() } };
        save.statData.discoveredMonsterIdList.UnionWith([1, 2, 3]);
        var whole = SaveText.Write(save, true);
        var text = Encoding.UTF8.GetBytes(whole);
        var file = SaveFile.Write(save);
        var sample = "";
        var silent = 0;
        Each(() => (IsText: random.Next(2) == 0, random.Next()), input =>
        {
            if (input.IsText)
            {
                SaveText.Read<PlayerSaveData>(Encoding.UTF8.GetString(Damage(text)));
            }
            else if (SaveFile.TryOpen(Damage(file), out var opened) && SaveText.Read<PlayerSaveData>(opened) is { } read && SaveText.Write(read, true) is var now && now != whole)
            {
                silent++;
                var at = now.Zip(whole).TakeWhile(static pair => pair.First == pair.Second).Count();
                sample = $"{whole.Substring(at, Math.Min(60, whole.Length - at))} became {now.Substring(at, Math.Min(60, now.Length - at))}".ReplaceLineEndings(" ");
            }
        }, static input => input.ToString());
        Console.WriteLine($"  {silent} damaged files were read as good ones with other contents: {sample}");
    }

    private static LogicChaseCheckPoint CheckPoint()
    {
        ContentDatabases.LoadContent();
        var keeper = new Keeper();
        GameLogic.Services.Profile = keeper;
        var battle = new Battle();
        battle.Start(1, 3, true);
        while (!battle.IsOver && (keeper.Kept == null || LogicSceneChangeManager.Instance.Episode < 2))
        {
            battle.Step();
        }

        LogicMain.Instance.EndBattle();
        return keeper.Kept;
    }

    private void Replays(bool damageHead)
    {
        ContentDatabases.LoadContent();
        var record = global::Replays.Record(1, 3, 1500);
        var head = 8 + BitConverter.ToInt32(record, 4);
        Each(() => damageHead ? Damage(record) : [.. record[..head], .. Damage(record[head..])], static data =>
        {
            try
            {
                if (LogicMain.Instance.StartReplay(new MemoryStream(data)))
                {
                    var battle = new Battle();
                    for (var i = 0; i < 400; i++)
                    {
                        battle.Step(true);
                    }
                }
            }
            finally
            {
                LogicMain.Instance.EndBattle();
            }
        }, static data => data.Length.ToString());
    }

    // Messages

    private void Messages()
    {
        var logic = PurchaseTypes.MessageMap.Values.Select(static message => message.Type).ToArray();
        var battle = new[] { typeof(CJoinBattle), typeof(CFrameSyncWarpperCmd), typeof(CSyncState), typeof(SFrameData), typeof(CQueryBattle) };
        var codec = new QuarraCodec();
        ServiceNetwork.Register(codec.Registry);
        var other = new OvNetCodec { Registry = BattleNet.Messages };
        Each(() =>
        {
            var buffer = ByteBuffer.Allocate(256);
            var isLogic = random.Next(2) == 0;
            if (isLogic)
            {
                codec.Encode(buffer, new QuarraPacket { Head = new NetHead { RequestId = 3, Metadata = { ["player"] = "5" } }, Command = (NetCommand)inventor.Make(random.GetItems(logic, 1)[0]) });
            }
            else
            {
                other.Encode(buffer, new OvNetPacket { Command = (NetCommand)inventor.Make(random.GetItems(battle, 1)[0]) });
            }

            return (isLogic, Damage(buffer.Readable.ToArray()));
        }, input =>
        {
            var buffer = ByteBuffer.Allocate(input.Item2.Length + 16);
            buffer.WriteBytes(input.Item2);
            while (buffer.ReadableBytes > 0 && (input.isLogic ? codec.Decode(buffer, out _) : other.Decode(buffer, out _)))
            {
            }
        }, static input => Hex(input.Item2), typeof(DamagedFrameException), typeof(WireFormatException), typeof(KeyNotFoundException));
    }

    private byte[] Frames()
    {
        var buffer = new System.Buffers.ArrayBufferWriter<byte>();
        for (var i = 1u; i < random.Next(2, 6); i++)
        {
            FrameCodec.Write(buffer, i, [.. Enumerable.Range(0, random.Next(4)).Select(_ => new byte[random.Next(40)])]);
        }

        return buffer.WrittenSpan.ToArray();
    }

    /// <summary>Commands that no honest device sends, in the midst of a battle: they reach every player.</summary>
    private void Commands()
    {
        ContentDatabases.LoadContent();
        var kinds = typeof(CMove).Assembly.GetTypes().Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(FrameSycCommand)) && BattleProtocolRegister.IsSyncProtocol(BattleProtocolRegister.GetProtocoId(type))).ToArray();
        Battle battle = null;
        var left = 0;
        Each(() => (FrameSycCommand)inventor.Make(random.GetItems(kinds, 1)[0]), command =>
        {
            if (battle == null || battle.IsOver || left-- == 0)
            {
                LogicMain.Instance.EndBattle();
                left = 3000;
                battle = new Battle();
                battle.Start(random.Next(1, 5), (uint)random.Next(1, 1000), true);
            }

            GameLogic.Services.BattleLink.Send(command);
            try
            {
                battle.Step();
            }
            catch
            {
                battle = null;
                throw;
            }
        }, static command => command.GetType().Name + " " + SaveText.Write(command));
    }

    // Servers

    private void Search()
    {
        string[] parts = ["zone", " == ", "'1'", " && ", "!=", "in [", "'", "]", ",", " ", "<", ">=", "-5", "owner.x", "\\", "\u0130", "99999999999999999999999999999999", "in ['1', '2']", "\t\t\t\t\t\t\t\t", "'a' 'a' "];
        using var services = new Folder();
        services.Platform.Answer("MatchmakerService.CreateLobby", new Caller("9", false), "{}");
        Each(() => string.Concat(Enumerable.Range(0, random.Next(1, random.Next(10) == 0 ? 3000 : 20)).Select(_ => random.GetItems(parts, 1)[0])),
            text => services.Platform.Answer("MatchmakerService.SearchLobby", new Caller("8", false), JsonSerializer.Serialize(new { expr = text, per_num = 10 })),
            static text => text.Length + " " + text[..Math.Min(60, text.Length)]);
    }

    private static (string Call, Type Args)[] FindCalls()
    {
        var types = typeof(IService).Assembly.GetTypes();
        return [.. types.Where(static type => type.GetCustomAttribute<ServiceAttribute>() != null)
            .SelectMany(type => type.GetCustomAttribute<ServiceAttribute>().Calls.Select(call => (Call: type.Name + "." + call, Args: types.FirstOrDefault(args => args.Namespace == "pbs" && args.Name == call + "Args"))))
            .Where(static entry => entry.Args != null)];
    }

    private void Services()
    {
        inventor.HasHoles = true;
        using var services = new Folder();
        string[] users = ["7", "8", "9"];
        var counts = new Dictionary<string, int>();
        Each(() =>
        {
            var (call, args) = random.GetItems(Calls, 1)[0];
            var body = JsonSerializer.Serialize(inventor.Make(args), args);
            return (call, user: random.GetItems(users, 1)[0], random.Next(5) == 0 ? Encoding.UTF8.GetString(Damage(Encoding.UTF8.GetBytes(body))) : body);
        }, input =>
        {
            var answer = Encoding.UTF8.GetString(services.Platform.Answer(input.call, new Caller(input.user, random.Next(4) == 0, "localhost"), input.Item3));
            counts["answered"] = counts.GetValueOrDefault("answered") + (answer.Contains("\"error\"", StringComparison.OrdinalIgnoreCase) ? 0 : 1);
        }, static input => $"{input.call} {input.Item3[..Math.Min(300, input.Item3.Length)]}");
        Console.WriteLine($"  {Calls.Length} calls; {counts.GetValueOrDefault("answered")} answered without a refusal");
        services.Reopen();
    }

    /// <summary>What a dishonest client asks of its account. Whatever he gets must be paid for.</summary>
    private void Rules()
    {
        using var services = new Folder();
        var store = new AccountStore(services.Records);
        var rules = GameRules.All();
        var server = new AccountServer(store, rules, services.Platform);
        ulong[] players = [7, 8];
        Array.ForEach(players, player => server.Admit(player));
        var kinds = rules.Requests.Where(static type => type != typeof(PlayerRequestCheat)).ToArray();
        var failed = new Dictionary<string, int>();
        var gains = new Dictionary<string, (long Diamonds, int Times, string Sample)>();
        var answered = new HashSet<Type>();
        Log.MessageReceived += (text, stack, type) =>
        {
            if (type == LogType.Exception)
            {
                var key = Where(stack);
                failed[key] = failed.GetValueOrDefault(key) + 1;
            }
        };
        Each(() => ((IRequest)inventor.Make(random.GetItems(kinds, 1)[0]), random.GetItems(players, 1)[0]), input =>
        {
            var (request, player) = input;
            var before = store.Find(player).Info.diamond;
            if (server.Answer(player, request).Code == E_Code.E_Ok)
            {
                answered.Add(request.GetType());
            }

            var info = store.Find(player).Info;
            if (info.diamond > before)
            {
                var name = request.GetType().Name;
                var old = gains.GetValueOrDefault(name);
                gains[name] = (old.Diamonds + info.diamond - before, old.Times + 1, old.Sample ?? JsonSerializer.Serialize(request, request.GetType()));
            }

            if (info.diamond < 0 || info.cassette < 0 || info.stamina < 0 || info.items?.Values.Any(static number => number < 0) == true)
            {
                throw new InvalidDataException($"negative after {request.GetType().Name}");
            }
        }, static input => input.Item1.GetType().Name + " " + JsonSerializer.Serialize(input.Item1, input.Item1.GetType()));
        Console.WriteLine($"  {answered.Count} of {kinds.Length} kinds of request were granted at least once");
        foreach (var (text, times) in failed.OrderByDescending(static entry => entry.Value))
        {
            Console.WriteLine($"  internal error x{times}: {text}");
        }

        foreach (var (name, (diamonds, times, sample)) in gains)
        {
            Console.WriteLine($"  {diamonds} diamonds in {times} times by {name} {sample}");
        }
    }

    // Input

    private byte[] Damage(byte[] whole)
    {
        var data = (byte[])whole.Clone();
        if (data.Length == 0 || random.Next(20) == 0)
        {
            data = new byte[random.Next(200)];
            random.NextBytes(data);
            return data;
        }

        for (var times = random.Next(1, 5); times > 0 && data.Length > 0; times--)
        {
            var at = random.Next(data.Length);
            switch (random.Next(6))
            {
                case 0:
                    data[at] ^= (byte)(1 << random.Next(8));
                    break;
                case 1:
                    data[at] = (byte)random.Next(256);
                    break;
                case 2:
                    data = data[..at];
                    break;
                case 3:
                    data = [.. data[..at], .. data[random.Next(at + 1)..]];
                    break;
                case 4:
                    data.AsSpan(at, Math.Min(4, data.Length - at)).Fill((byte)(random.Next(2) * 255));
                    break;
                default:
                    data = [.. data[..at], .. data[Math.Min(data.Length, at + random.Next(16))..]];
                    break;
            }
        }

        return data;
    }

    // What came of it

    private void Each<T>(Func<T> make, Action<T> read, Func<T, string> describe, params Type[] expected)
    {
        for (; taken < count; taken++)
        {
            var input = make();
            var (clock, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            try
            {
                read(input);
            }
            catch (Exception e) when (!expected.Contains(e.GetType()))
            {
                var key = Where(e.ToString());
                var (times, sample) = faults.GetValueOrDefault(key);
                faults[key] = (times + 1, sample ?? describe(input));
            }
            catch (Exception e) when (expected.Contains(e.GetType()))
            {
            }

            var (took, used) = (Stopwatch.GetElapsedTime(clock).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes);
            slowest = taken > count / 20 && took > slowest.Milliseconds ? (took, describe(input)) : slowest;
            greediest = taken > count / 20 && used > greediest.Bytes ? (used, describe(input)) : greediest;
        }
    }

    private int Tell()
    {
        Console.WriteLine($"{target}: {taken} inputs, {faults.Values.Sum(static fault => fault.Times)} unexpected exceptions of {faults.Count} kinds; slowest {slowest.Milliseconds:0.0} ms ({Short(slowest.Sample)}); most memory {greediest.Bytes >> 10} KB ({Short(greediest.Sample)})");
        foreach (var (text, (times, sample)) in faults.OrderByDescending(static fault => fault.Value.Times).Take(25))
        {
            Console.WriteLine($"  x{times}: {text}\n      {Short(sample)}");
        }

        return faults.Count > 0 ? 1 : 0;
    }

    private static string Short(string text) => text?[..Math.Min(text.Length, 260)];

    private static string Hex(byte[] data) => $"{data.Length} bytes {Convert.ToHexString(data.AsSpan(0, Math.Min(40, data.Length)))}";

    /// <summary>The exception and the first places of the project's own code.</summary>
    private static string Where(string stack)
    {
        var lines = stack.Split('\n');
        return lines[0].Trim()[..Math.Min(160, lines[0].Trim().Length)] + " | " + string.Join(" < ", lines.Where(static line => line.Contains(" in ") && !line.Contains("/reliability/"))
            .Take(3).Select(static line => line[(line.LastIndexOf("/src/") + 1)..].Trim()));
    }

    /// <summary>The platform services over files that are deleted in the end.</summary>
    private sealed class Folder : IDisposable
    {
        public Folder()
        {
            Records = new RecordStore(Path);
            Platform = new PlatformServices(Records, Path);
        }

        public RecordStore Records { get; private set; }

        public string Path { get; } = Directory.CreateTempSubdirectory("fuzz").FullName;

        public PlatformServices Platform { get; private set; }

        /// <summary>What was stored must be readable.</summary>
        public void Reopen()
        {
            Platform.Dispose();
            Records.Dispose();
            Records = new RecordStore(Path);
            Platform = new PlatformServices(Records, Path);
        }

        public void Dispose()
        {
            Platform.Dispose();
            Records.Dispose();
            Directory.Delete(Path, true);
        }
    }

    private sealed class Keeper : IRunProfile
    {
        public LogicChaseCheckPoint Kept { get; private set; }

        public int GetCurrency(int itemId) => 0;

        public void AddCurrency(int itemId, int amount)
        {
        }

        public void SaveCheckPoint(LogicChaseCheckPoint checkPoint) => Kept = SaveText.Copy(checkPoint);

        public void DropCheckPoint()
        {
        }

        public bool IsHeroUnlocked(int heroIndex) => true;

        public void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex)
        {
        }
    }
}
