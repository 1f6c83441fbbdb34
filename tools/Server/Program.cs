using System;
using System.Linq;
using System.Threading;
using Brindlex;
using Gravenmoor.Servers;

// [--data FOLDER] [--port NUMBER] [--battle-port NUMBER] [--battle PLAYERS]: the game's servers for friends. The login server
// has the port, the logic server the next one, the battle server and the platform services the ones after. Lobbies ask for
// their battles at the battle port. --battle makes a battle that can be joined without a lobby.
var folder = Value("--data") ?? "server-data";
var port = int.TryParse(Value("--port"), out var given) ? given : 27100;
using var servers = int.TryParse(Value("--battle-port"), out var battlePort) ? new GameServers(folder, port, battlePort) : new GameServers(folder, port);
Console.WriteLine($"Players log in at port {port}; their accounts are in {folder}. Ctrl+C ends it.");
if (servers.BattlePort == 0)
{
    Console.WriteLine("The battle port is taken: lobbies cannot begin battles here.");
}

if (int.TryParse(Value("--battle"), out var players) && servers.Battles.CreateBattle(players) is { } battle)
{
    var info = new BattleInfo { battle_id = battle.Id, battle_token = battle.Token, open_host = "127.0.0.1", open_port = servers.Battles.Address.Port };
    Console.WriteLine("A battle waits. Start each player's game, or tools/Headless, with one of");
    Console.WriteLine(string.Join('\n', Enumerable.Range(0, players).Select(player => $"  --join {new BattleTicket(info, (uint)player, players)}")));
}

using var end = new ManualResetEventSlim();
Console.CancelKeyPress += (_, e) =>
{
    e.Cancel = true;
    end.Set();
};
end.Wait();

string Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
