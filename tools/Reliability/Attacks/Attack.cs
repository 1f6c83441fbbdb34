using System;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Net.Sockets;
using System.Threading.Tasks;
using purchase;

/// <summary>
/// attack [NAMES]: what a hostile or broken client may do to running servers, each attempt to new ones. Meanwhile an honest player
/// asks on and counts how long he waits; afterwards, while the attacker still holds what he has, a new one comes in and begins a battle.
/// </summary>
internal sealed partial class Attack : IDisposable
{
    private const string head = "| Attack | Longest wait of others: account, services, battle, login (ms) | For the machine | Afterwards a new player | MB | What came of it |\n|---|---|---|---|---|---|";

    /// <summary>Milliseconds that an honest player may have to wait.</summary>
    private const long longestWait = 300;

    /// <summary>Milliseconds until he is in and fights, also where an attack has just filled the servers.</summary>
    private const long longestEntry = 3000;

    /// <summary>Memory of the servers.</summary>
    private const long mostMegabytes = 600;

    /// <summary>Connections and files that the servers may have open, as on a small computer.</summary>
    private const int fewHandles = 4096;

    /// <summary>Attackers come from another address of this computer than honest players.</summary>
    private const string strangerAddress = "127.0.0.9";

    /// <summary>Whoever comes from 127.0.0.1 sits at the servers' own computer, and may have what he likes.</summary>
    private const string home = "127.0.0.5";
    private const string newcomerAddress = "127.0.0.6";

    private static readonly (string Name, Func<Attack, Task<string>> Do)[] all =
    [
        ("nothing", static _ => Task.Delay(2000).ContinueWith(static _ => "")),

        ("rights", static attack => attack.Rights()), ("purchases", static attack => attack.Purchases()), ("closed player", static attack => attack.ClosedPlayer()),

        ("http", static attack => attack.Http()), ("silent http", static attack => attack.SilentHttp()),
        ("damaged frames", static attack => attack.Frames()), ("half-open connections", static attack => attack.HalfOpen()), ("huge frames", static attack => attack.HugeFrames()),
        ("never reads", static attack => attack.NeverReads()), ("websockets", static attack => attack.Websockets()), ("new accounts", static attack => attack.Accounts()),

        ("datagrams", static attack => attack.Datagrams()), ("ports", static attack => attack.Ports()), ("battles for nobody", static attack => attack.Battles()),
        ("battles alone", static attack => attack.BattlesAlone()), ("long commands", static attack => attack.LongCommands()),
        ("stranger in a room", static attack => attack.StrangerInRoom()), ("guest in a room", static attack => attack.GuestInRoom()), ("seat of another", static attack => attack.SeatOfAnother()),
        ("wrong address", static attack => attack.WrongAddress()), ("many seats", static attack => attack.ManySeats()), ("unconfirmed frames", static attack => attack.UnconfirmedFrames()),
        ("unacknowledged", static attack => attack.Unacknowledged()), ("forged senders", static attack => attack.ForgedSenders()), ("forged makers", static attack => attack.ForgedMakers()),
        ("forged players", static attack => attack.ForgedPlayers()), ("forged crowd", static attack => attack.ForgedCrowd()),

        ("useless calls", static attack => attack.UselessCalls()), ("endless loading", static attack => attack.EndlessLoading()), ("loud guest", static attack => attack.LoudGuest()), ("failed calls", static attack => attack.FailedCalls()), ("unheard calls", static attack => attack.UnheardCalls()), ("battles at home", static attack => attack.BattlesAtHome()),

        ("unknown messages", static attack => attack.UnknownMessages()), ("neighbours' seats", static attack => attack.NeighboursSeats()),

        ("talking strangers", static attack => attack.TalkingStrangers()), ("silent crowd", static attack => attack.SilentCrowd()), ("repeated names", static attack => attack.RepeatedNames()),
        ("loud rooms", static attack => attack.LoudRooms()), ("taken seats", static attack => attack.TakenSeats()), ("asked battles", static attack => attack.AskedBattles()),
        ("full store", static attack => attack.FullStore()), ("trials", static attack => attack.Trials()),

        ("unfinished calls", static attack => attack.UnfinishedCalls()), ("unfinished requests", static attack => attack.UnfinishedRequests()), ("repeated logins", static attack => attack.RepeatedLogins()), ("unread answers", static attack => attack.UnreadAnswers()),
        ("many connections", static attack => attack.ManyConnections()), ("held battles", static attack => attack.HeldBattles()), ("shared address", static attack => attack.SharedAddress()),
        ("school", static attack => attack.School()), ("slow logins", static attack => attack.SlowLogins()), ("slow pictures", static attack => attack.SlowPictures()),
        ("unheard pushes", static attack => attack.UnheardPushes()), ("long accounts", static attack => attack.LongAccounts()),
        ("endless lessons", static attack => attack.Unplayed(10001, 4, 60, 0)), ("unplayed floors", static attack => attack.Unplayed(1, 1, 1, 5000)),
        ("chosen rewards", static attack => attack.ChosenRewards()),

        ("endless search", static attack => attack.EndlessSearch()), ("searched names", static attack => attack.SearchedNames()), ("letters", static attack => attack.Letters()),
        ("letters to nobody", static attack => attack.LettersToNobody()), ("boards", static attack => attack.Boards()), ("kept values", static attack => attack.Values()),
        ("clicks", static attack => attack.Clicks()), ("unread pushes", static attack => attack.UnreadPushes()), ("unasked pushes", static attack => attack.UnaskedPushes()),
        ("room values", static attack => attack.RoomValues()), ("notes of friends", static attack => attack.FriendNotes()), ("attributes", static attack => attack.Attributes()),
        ("chats", static attack => attack.LongChats()), ("moments", static attack => attack.LongMoments()), ("red packets", static attack => attack.LongPackets()),
    ];

    private readonly string folder = Directory.CreateTempSubdirectory("attack").FullName;
    private readonly Random random = new(1);
    private readonly Server server;

    /// <summary>What the attacker keeps until a new player has tried to come in.</summary>
    private readonly ConcurrentBag<IDisposable> held = [];

    /// <summary>He got what he must not get.</summary>
    private bool succeeded;

    private Attack() => server = new Server(folder, fewHandles);

    public static int Run(string[] names)
    {
        if (names.Except(all.Select(static entry => entry.Name)).ToArray() is { Length: > 0 } unknown)
        {
            Console.Error.WriteLine($"There is no attack \"{string.Join("\", \"", unknown)}\". There are: {string.Join(", ", all.Select(static entry => entry.Name))}.");
            return 2;
        }

        var faults = 0;
        Console.WriteLine(head);
        foreach (var (name, attempt) in all.Where(entry => names.Length == 0 || names.Contains(entry.Name)))
        {
            using var attack = new Attack();
            faults += attack.Try(name, attempt).GetAwaiter().GetResult() ? 0 : 1;
        }

        return faults > 0 ? 1 : 0;
    }

    public void Dispose()
    {
        LetGo();
        server.Dispose();
        Directory.Delete(folder, true);
    }

    private void LetGo()
    {
        while (held.TryTake(out var connection))
        {
            connection.Dispose();
        }
    }

    /// <returns>Whether nobody was hurt.</returns>
    private async Task<bool> Try(string name, Func<Attack, Task<string>> attempt)
    {
        // Whoever comes first after a start waits until all is loaded: as a rule the host himself.
        using (await Client.Enter(server.Address, "host"))
        {
            await server.Place.MakeBattle(1);
        }

        using var honest = Bystander.Start(server.Place);
        string result;
        try
        {
            result = await attempt(this);
        }
        catch (Exception e)
        {
            // What stops him has to be known, or nobody knows whether a defence did.
            result = Result(true, $"THE TRIAL BROKE OFF: {e.GetType().Name} {e.Message.Split('\n')[0]}");
        }

        honest.StandardInput.Close();
        long[] waits = [.. (await honest.StandardOutput.ReadLineAsync()).Split(' ').Select(long.Parse)];
        var (newcomer, isIn) = await ComeIn();
        var errors = server.Errors.Split('\n').Where(static line => line.Trim().Length > 0 && !line.StartsWith("   at")).GroupBy(static line => line[..Math.Min(line.Length, 120)]).Select(static group => $"x{group.Count()} {group.Key}").Take(3).ToArray();
        var (machine, others) = (waits[^1], waits[..^1]);
        var isFine = isIn && !succeeded && server.IsRunning && server.Megabytes < mostMegabytes && others.Max() < longestWait;
        Console.WriteLine($"| {(isFine ? "" : "**")}{name}{(isFine ? "" : "**")} | {string.Join(", ", others)} | {machine} | {newcomer} | {server.Megabytes} | {(succeeded ? "HE SUCCEEDED: " : "")}{result}{(errors.Length > 0 ? "; told: " + string.Join(" ", errors) : "")} |");
        return isFine;
    }

    /// <summary>An honest player comes in, is served and begins a battle.</summary>
    private async Task<(string Result, bool IsIn)> ComeIn()
    {
        var clock = Stopwatch.StartNew();
        try
        {
            using var house = Client.From(newcomerAddress);
            using var client = await Client.Enter(server.Address, "newcomer", newcomerAddress, house);
            await client.Ask(new PlayerRequestGetPlayerFullInfo());
            await Damage.Call(client, "KVStoreService.GetKeys", "{}", null, house);
            var entered = clock.ElapsedMilliseconds;
            using var fighter = new Device(server.Place, newcomerAddress);
            var battle = (await server.Place.MakeBattle(1, house)).data;
            return battle != null && fighter.Join(battle, 0) == pto.JoinBattleResult.E_SUCCESS
                ? ($"is in after {entered} ms, fights after {clock.ElapsedMilliseconds}", clock.ElapsedMilliseconds < longestEntry)
                : ($"is in after {entered} ms, BUT HAS NO BATTLE", false);
        }
        catch (Exception e) when (e is IOException or SocketException or HttpRequestException or OperationCanceledException or System.Text.Json.JsonException or NullReferenceException)
        {
            return ($"IS KEPT OUT for {clock.ElapsedMilliseconds} ms: {e.GetType().Name} {e.Message.Split('\n')[0]}", false);
        }
    }

    /// <summary>An attacker with an account that he has had for long.</summary>
    private async Task<Client> Enter(string account)
    {
        using (await Client.Enter(server.Address, account))
        {
        }

        return await Client.Enter(server.Address, account, strangerAddress);
    }

    private string Result(bool hasSucceeded, string text)
    {
        succeeded |= hasSucceeded;
        return text;
    }

    /// <summary>Connections of his that the servers have not ended.</summary>
    private int CountOpen() => held.OfType<TcpClient>().Count(static connection => !IsCut(connection.Client));

    /// <summary>The servers have ended the connection. What has come on it is lost.</summary>
    private static bool IsCut(Socket connection) => Drain(connection) == null;

    /// <returns>How many bytes have come, and come on while they are taken; null when the servers have ended the connection.</returns>
    private static long? Drain(Socket connection)
    {
        try
        {
            var rest = new byte[1 << 16];
            var count = 0L;
            while (connection.Poll(2000, SelectMode.SelectRead))
            {
                if (connection.Receive(rest) is var some and > 0)
                {
                    count += some;
                }
                else
                {
                    return null;
                }
            }

            return count;
        }
        catch (SocketException)
        {
            return null;
        }
    }

    /// <param name="reads">False for who takes hardly anything: what he is sent stays with the servers.</param>
    private async Task<TcpClient> Knock(int port, bool reads = true)
    {
        var tcp = new TcpClient(new System.Net.IPEndPoint(System.Net.IPAddress.Parse(strangerAddress), 0));
        held.Add(tcp);
        if (!reads)
        {
            tcp.ReceiveBufferSize = 1024;
            if (OperatingSystem.IsLinux())
            {
                // Segments as short as on a line: within a computer the system itself would take all that is sent.
                const int tcpLevel = 6;
                const int longestSegment = 2;
                tcp.Client.SetRawSocketOption(tcpLevel, longestSegment, BitConverter.GetBytes(1400));
            }
        }

        await tcp.ConnectAsync("127.0.0.1", port);
        return tcp;
    }
}
