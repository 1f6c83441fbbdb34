using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading.Tasks;
using Common;
using Microsoft.Data.Sqlite;

namespace Gravenmoor.Servers;

/// <summary>All servers of the game, with what they keep in one folder. The game runs them for a player without others; tools/Server runs them for friends.</summary>
public sealed class GameServers : IDisposable
{
    private const string addressFile = "address.txt";

    // What the systems say of a file that another program has.
    private const int sharedOnWindows = unchecked((int)0x80070020);
    private const int sharedOnLinux = 11;
    private const int sharedOnMac = 35;

    private readonly RecordStore records;
    private readonly LogicServer logic;
    private readonly LoginServer login;
    private readonly PlatformServices services;
    private readonly ServiceServer serviceServer;
    private readonly BattleService battleService;

    /// <summary>Held as long as the servers run: two over the same accounts would undo each other's work.</summary>
    private readonly FileStream running;

    /// <exception cref="TakenException">Another program runs the servers of this folder.</exception>
    /// <exception cref="IOException">Its disk is full or locked, or a port is taken.</exception>
    /// <param name="port">Of the login server, and the next ones of the logic server, the battle server and the platform services; 0 for any that are free, and for this computer alone.</param>
    /// <param name="battlePort">Where lobbies ask for battles; games look there, unless their configuration says otherwise. When another program has it, there are none for lobbies.</param>
    /// <param name="clock">By which days pass for the accounts and what players share.</param>
    /// <param name="trusting">Players of other computers too may say that they make the game, and have what costs money without end.</param>
    /// <param name="at">The address of this computer at which others find them; none for all that it has.</param>
    /// <param name="grown">New players own some of everything; for who looks at the hall.</param>
    public GameServers(string folder, int port = 0, int battlePort = 14455, TimeProvider clock = null, bool trusting = false, bool grown = false, IPAddress at = null)
    {
        _ = Task.Run(static () => Catalogue.Assets.Count);
        at = port == 0 ? IPAddress.Loopback : at ?? Ports.Everywhere;
        Directory.CreateDirectory(folder);
        try
        {
            running = new FileStream(Path.Combine(folder, "running"), FileMode.Create, FileAccess.Write, FileShare.None);
        }
        catch (IOException e) when (e.HResult is sharedOnWindows or sharedOnLinux or sharedOnMac)
        {
            throw new TakenException($"Another server or game runs with the accounts in {folder}.", e);
        }

        try
        {
            records = new RecordStore(folder);
            if (port > 0)
            {
                Rehearsal.Play(folder);
            }

            var closed = new ClosedPlayers(Path.Combine(folder, "closed.txt"));
            var callers = new Callers();
            Battles = new BattleServer(at, port == 0 ? 0 : port + 2, callers: callers);
            services = new PlatformServices(records, Path.Combine(folder, "services"), clock, Battles, closed);
            var rules = GameRules.All(port == 0 || trusting);
            rules.TimePassed += new HostMails(Path.Combine(folder, "mails.json")).Give;
            if (grown)
            {
                GrownPlayer.Register(rules);
            }

            var players = new PlayerRegister(records, clock);
            if (port == 0)
            {
                PlayerRules.RegisterAtHome(rules, players);
            }

            var accounts = new AccountServer(new AccountStore(records), rules, services, clock);
            serviceServer = new ServiceServer(accounts, port == 0 ? 0 : port + 3, at, callers);
            logic = new LogicServer(accounts, players, serviceServer, closed, Battles, port == 0 ? 0 : port + 1, at, callers);
            login = new LoginServer(players, Path.Combine(folder, "reports"), logic.Port, port, at, Path.Combine(folder, "notices.json"), closed, callers, new ReturnedPlayers(Path.Combine(folder, "returned.txt"), players));
            File.WriteAllText(Path.Combine(folder, addressFile), Address);
            battleService = OpenBattleService(port == 0 ? 0 : battlePort, at, callers);
        }
        catch (SqliteException e)
        {
            Dispose();
            throw new IOException($"The accounts in {folder} cannot be opened. Has their disk room, and may you write there? {e.Message}", e);
        }
        catch
        {
            // Whoever tries again would take what is left of them for another program's.
            Dispose();
            throw;
        }
    }

    public BattleServer Battles { get; }

    /// <summary>Before the servers end: who logs in is told to come back later, who plays may finish, also if his game dies meanwhile.</summary>
    public bool InMaintenance
    {
        get => logic.InMaintenance;
        set => logic.InMaintenance = value;
    }

    public int PlayerCount => Math.Max(logic.PlayerCount, Battles.PlayerCount);

    /// <summary>Where lobbies ask for battles; 0 when they cannot.</summary>
    public int BattlePort => battleService?.Port ?? 0;

    /// <summary>What firewalls have to let through, and routers under the same numbers.</summary>
    public IEnumerable<int> TcpPorts => new[] { login.Port, logic.Port, serviceServer.Port, BattlePort }.Where(static port => port > 0);

    /// <summary>The same for what comes without a connection: the battles themselves.</summary>
    public int UdpPort => Battles.Address.Port;

    /// <summary>What was found damaged at the start and put aside; null when all was well.</summary>
    public string Damage => records.Damage;

    /// <summary>What players own is only in memory, until there is room on the disk.</summary>
    public bool WaitsForDisk => records.WaitsForDisk;

    /// <summary>What a client on this computer takes as its login server.</summary>
    public string Address => login.Address;

    /// <summary>The address of the servers that another program runs for the same folder.</summary>
    public static string FindRunning(string folder) => File.ReadAllText(Path.Combine(folder, addressFile));

    public void Dispose()
    {
        battleService?.Dispose();
        Battles?.Dispose();
        login?.Dispose();
        logic?.Dispose();
        serviceServer?.Dispose();
        services?.Dispose();
        records?.Dispose();
        running.Dispose();
    }

    private BattleService OpenBattleService(int port, IPAddress at, Callers callers)
    {
        try
        {
            return new BattleService(Battles, services.Key, port, at, callers);
        }
        catch (IOException e)
        {
            Log.Info($"No battles for lobbies: port {port} is taken. {e.Message}");
            return null;
        }
    }

    public sealed class TakenException(string message, Exception reason) : IOException(message, reason);
}
