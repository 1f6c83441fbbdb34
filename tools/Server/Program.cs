/*
 * Runs the servers from a terminal until they are asked to end. The statements at the top declare
 * the options, check the line while it is parsed and pass the values to Serve, which opens
 * GameServers, prints how friends get in and then waits. For that text it asks OwnAddresses, whose
 * first address also goes into the file that WriteForFriends leaves in the accounts' folder. The
 * Ctrl+C handler and the waiting loop share isAsked and servers.InMaintenance: the one ends the
 * wait at once, the other lets it end when the servers are empty.
 */
using System;
using System.CommandLine;
using System.CommandLine.Parsing;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text.Json;
using System.Threading;
using Brindlex;
using Common;
using Gravenmoor;
using Gravenmoor.Servers;
using MarlowNet;

var data = new Option<string>("--data") { Description = "Where the accounts are kept", HelpName = "FOLDER", DefaultValueFactory = static _ => AccountFolder() };
var port = new Option<int>("--port") { Description = "Of the login server; the others have the ports after it", HelpName = "NUMBER", DefaultValueFactory = static _ => 27100 };
var address = new Option<IPAddress>("--address") { Description = "The one address of this computer where they listen, such as 127.0.0.1 [default: all that it has]", HelpName = "ADDRESS", CustomParser = ReadAddress };
var battlePort = new Option<int?>("--battle-port") { Description = "Where lobbies ask for their battles", HelpName = "NUMBER" };
var battle = new Option<int>("--battle") { Description = "Makes a battle that can be joined without a lobby", HelpName = "PLAYERS" };
var trusting = new Option<bool>("--trusting") { Description = "Believes players who say that they make the game, and gives them all that costs money" };
var log = new Option<bool>("--log") { Description = "Writes the whole log to the terminal, not only what went wrong" };
var root = new RootCommand("The game's servers for friends: accounts, platform services and battles.") { data, port, address, battlePort, battle, trusting, log };
// The servers take this port and the three after it, so the highest start is 65532: 65532 + 3 =
// 65535, the last port there is.
port.MustBeWithin(1, ushort.MaxValue - 3);
battle.MustBeWithin(0, GameLogic.GameManager.MAX_PLAYER_COUNT);
root.Validators.Add(static result =>
{
    // A missing table is enough to refuse. A source that is a folder must also be complete; other
    // sources are judged by the table alone.
    if (!Resources.Exists("TableData/ChapterCollection") || Resources.Source is FolderResources { IsComplete: false })
    {
        result.AddError($"Files of the server are missing. Copy its whole folder once more: {Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, ".."))}");
    }
});
root.SetAction(line =>
{
    var all = line.GetValue(log);
    // Subscribed before Serve, so that what is logged while the servers open is shown too.
    Log.MessageReceived += (message, trace, type) =>
    {
        if (all || type != LogType.Log)
        {
            // Where something was found is of use to who makes the game.
            Terminal.Out.WriteLine($"{type}: {message}{(trace.Length > 0 && (all || type == LogType.Exception) ? "\n" + trace : "")}");
        }
    };

    Serve(line.GetValue(data), line.GetValue(port), line.GetValue(address), line.GetValue(battlePort), line.GetValue(battle), line.GetValue(trusting));
});
return root.Parse(args).Answer();

// The same for each new version, wherever that lies. Earlier ones kept the accounts where they were started.
static string AccountFolder() =>
    Directory.Exists("server-data") ? "server-data" : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify), "Gravenmoor-server");

// Without --address this is not asked and the value stays null, which Serve takes as all
// addresses. After a mistake it is the added error that counts, not the null.
static IPAddress ReadAddress(ArgumentResult result)
{
    if (IPAddress.TryParse(result.Tokens[0].Value, out var address))
    {
        return address;
    }

    result.AddError($"--address {result.Tokens[0].Value}: an address such as 127.0.0.1 or ::1 is needed");
    return null;
}

static IPAddress[] OwnAddresses()
{
    // One stranger for each family, IPv4 first: with both routes outward[0] is the IPv4 address. A
    // family without a route gives null and drops out.
    IPAddress[] outward = [.. new[] { OwnAddress("192.0.2.1"), OwnAddress("2001:db8::1") }.Where(static own => own != null)];
    if (outward.Length == 0)
    {
        return AddressesOfCards(false);
    }

    // Through a VPN this computer goes out, but nobody in the house comes in.
    var inHouse = AddressesOfCards(true);
    // The first address is the one friends get in their file, so one from the house goes in front
    // if outward[0] is not among them. MinBy prefers IPv4, as InterNetwork is 2 and InterNetworkV6
    // is 23; Union keeps the order and drops duplicates.
    return inHouse.Length == 0 || inHouse.Contains(outward[0]) ? outward : [.. new[] { inHouse.MinBy(static own => own.AddressFamily) }.Union(outward)];
}

// A network may have no way out, such as a switch among friends. VPNs may have routers of their own, but are no cards.
static IPAddress[] AddressesOfCards(bool withRouter)
{
    try
    {
        // With withRouter only Ethernet and wireless cards that have a gateway count; without it,
        // whatever is up and not loopback. Link-local IPv6 addresses are left out, since they mean
        // nothing without the number of a card.
        return [.. from card in NetworkInterface.GetAllNetworkInterfaces()
            where card.OperationalStatus == OperationalStatus.Up && card.NetworkInterfaceType != NetworkInterfaceType.Loopback
            where !withRouter || (card.NetworkInterfaceType is NetworkInterfaceType.Ethernet or NetworkInterfaceType.Wireless80211 && card.GetIPProperties().GatewayAddresses.Count > 0)
            from own in card.GetIPProperties().UnicastAddresses
            where !own.Address.IsIPv6LinkLocal
            select own.Address];
    }
    catch (NetworkInformationException)
    {
        // Not every system service may ask.
        return [];
    }
}

// By which this computer would answer: nothing is sent.
static IPAddress OwnAddress(string stranger)
{
    try
    {
        using var socket = new UdpClient(stranger.Contains(':') ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork);
        // For UDP, connecting only picks the route and binds the socket to the local address that
        // belongs to it, which is read next.
        socket.Connect(stranger, 9);
        return ((IPEndPoint)socket.Client.LocalEndPoint).Address;
    }
    catch (SocketException)
    {
        return null;
    }
}

// What leads a friend here who only double-clicks.
static bool WriteForFriends(string file, IPEndPoint place, int battlePort)
{
    try
    {
        // The property names become the JSON keys as they stand, and areaId has to match the key
        // inside serverConfig. A battlePort of 0 means that the servers have none, so the usual
        // one is written.
        var server = new { areaId = "friends", serverConfig = new { friends = new { loginBaseURL = $"http://{place}/" } }, battleServicePort = battlePort == 0 ? new GameServerConfig().battleServicePort : battlePort };
        File.WriteAllText(file, JsonSerializer.Serialize(server, new JsonSerializerOptions { WriteIndented = true }));
        Terminal.Out.WriteLine($"Put {file} next to the program Gravenmoor before you give its folder to friends: then the game leads them here. For friends outside the house, write the outer address that the router shows into it, in place of {place.Address}.");
        return true;
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException)
    {
        // Not fatal: the servers run on, and false makes Serve name only the way by --server.
        Log.Warning($"{file}: {e.Message}");
        return false;
    }
}

// In the folder of the accounts, or in one that holds it.
static string FindProgramAround(string folder)
{
    var program = Path.GetFileName(Environment.ProcessPath) ?? "";
    var around = Path.GetFullPath(folder);
    // Climbs until the program's file is found; above the root GetDirectoryName gives null and
    // ends it. With the program in /games/new, accounts in /games/new/server-data give /games/new.
    // An unknown program name matches no file, so the result is null.
    while (around != null && !File.Exists(Path.Combine(around, program)))
    {
        around = Path.GetDirectoryName(around);
    }

    return around;
}

static void Serve(string folder, int port, IPAddress address, int? battlePort, int players, bool trusting)
{
    // Elsewhere these mean all that it has.
    address = IPAddress.Any.Equals(address) || IPAddress.IPv6Any.Equals(address) ? null : address;
    // Asked before the servers open, as they may create the file themselves.
    var isNew = !File.Exists(Path.Combine(folder, RecordStore.FileName));
    var isAsked = new ManualResetEventSlim();
    // Declared before servers and so disposed after them: a handler that holds up the end of the
    // process in EndSignals.End is released only once the servers are closed.
    using var signals = new EndSignals(isAsked.Set);
    using var servers = CommandLineAnswer.Open(() =>
    {
        try
        {
            // Null means that --battle-port was left out, and then no port is passed on. A given 0
            // is passed on as it is.
            return battlePort is { } given
                ? new GameServers(folder, port, given, trusting: trusting, at: address)
                : new GameServers(folder, port, trusting: trusting, at: address);
        }
        catch (Exception e) when (e.GetBaseException() is SocketException { SocketErrorCode: SocketError.AddressAlreadyInUse or SocketError.AccessDenied })
        {
            throw new CommandLineMistake($"Another program has one of the ports {port} to {port + 3}, perhaps a server that still runs. End it, or take other ports with --port. ({e.Message})");
        }
        catch (UnauthorizedAccessException e)
        {
            throw new CommandLineMistake($"The accounts cannot be kept in {Path.GetFullPath(folder)}. Name another folder with --data. ({e.Message})");
        }
    });
    IPAddress[] addresses = address != null ? [address] : OwnAddresses();
    var known = addresses.Length > 0 ? string.Join(" or ", addresses.Select(own => $"--server http://{new IPEndPoint(own, port)}")) : $"--server http://COMPUTER:{port}, where COMPUTER is the address of this one in your network";
    // A loopback address would lead each friend to his own computer, so no file is written for it,
    // nor when no address was found.
    var isWritten = addresses is [var first, ..] && !IPAddress.IsLoopback(first)
        && WriteForFriends(Path.Combine(Path.GetFullPath(folder), GameServerConfig.FileName), new IPEndPoint(first, port), servers.BattlePort);

    Terminal.Out.WriteLine($"{(isWritten ? "Or friends" : "Friends")} start the game with {known}{(address == null ? $", you on this computer with --server http://127.0.0.1:{port}" : "")}.");
    Terminal.Out.WriteLine($"The firewall has to let them in at TCP {string.Join(", ", servers.TcpPorts)} and UDP {servers.UdpPort}. For friends outside the house the router has to forward these ports to this computer, under the same numbers; they start with --server http://ADDRESS:{port}, where ADDRESS is the outer one that the router shows.");
    Terminal.Out.WriteLine($"The accounts are in {Path.GetFullPath(folder)}.{(FindProgramAround(folder) is { } shared ? $" They lie with the program in {shared}: whoever deletes that folder for the next version deletes all accounts. Keep it, and put the next version into another one." : "")}{(isNew && servers.Damage == null ? " There were no accounts yet, so everybody begins anew. Only if you had a server before: end this one, and put the old folder server-data in the place of the new one." : "")}");
    if (servers.BattlePort == 0)
    {
        Terminal.Out.WriteLine("Another program has the port for battles: nobody can set out from a room here. --battle-port takes another one.");
    }
    else if (servers.BattlePort != new GameServerConfig().battleServicePort)
    {
        Terminal.Out.WriteLine($"To set out from a room, whoever comes by --server needs {{\"battleServicePort\": {servers.BattlePort}}} in his GameServerConfig.txt.");
    }

    Terminal.Out.WriteLine("Ctrl+C ends the servers, as soon as nobody plays any more.");
    if (players > 0 && servers.Battles.CreateBattle(players) is { } battle)
    {
        Terminal.Out.WriteLine("A battle waits. Start each player's game, or tools/Headless, with one of");
        Terminal.Out.WriteLine(string.Join('\n', Enumerable.Range(0, players).Select(player => $"  --join {new BattleTicket(Info(player), (uint)player, players)}")));

        // Each player has a token of his own. When the servers listen everywhere, the ticket names
        // loopback, which serves only games on this computer.
        BattleInfo Info(int player) => new() { battle_id = battle.Id, battle_token = battle.TokenOf(player), open_host = Hosts.Write(address ?? IPAddress.Loopback), open_port = servers.Battles.Address.Port };
    }

    Console.CancelKeyPress += (_, e) =>
    {
        // Keeps the runtime from ending the process, so that Serve returns and disposes the
        // servers. The first Ctrl+C only starts maintenance; one that comes during maintenance
        // sets isAsked.
        e.Cancel = true;
        if (servers.InMaintenance)
        {
            isAsked.Set();
        }

        servers.InMaintenance = true;
    };
    // Looks twice a second. It ends when isAsked is set, or in maintenance once nobody plays and
    // nothing waits for the disk.
    for (var told = ""; !isAsked.Wait(500) && (!servers.InMaintenance || servers.PlayerCount > 0 || servers.WaitsForDisk);)
    {
        // Players come before the disk. With neither, state equals told and nothing is printed; a
        // count that falls from 3 to 2 changes the text and is told once.
        var state = servers.PlayerCount is > 0 and var left ? $"Players who are still here: {left}. Ctrl+C sends them away."
            : servers.WaitsForDisk ? "The accounts wait for room on the disk. Ctrl+C ends the servers without it, and what is new in them is lost."
            : told;
        if (servers.InMaintenance && state != told)
        {
            told = state;
            Terminal.Out.WriteLine($"Nobody new is let in. {state}");
        }
    }
}
