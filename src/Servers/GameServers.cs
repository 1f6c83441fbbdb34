using System;
using System.IO;

namespace Gravenmoor.Servers;

/// <summary>All servers of the game, with what they keep in one folder. The game runs them for a player without others; tools/Server runs them for friends.</summary>
public sealed class GameServers : IDisposable
{
    private readonly LogicServer logic;
    private readonly LoginServer login;

    /// <param name="port">Of the login server, and the next one of the logic server; 0 for any that are free, and for this computer alone.</param>
    public GameServers(string folder, int port = 0)
    {
        var accounts = new AccountServer(new AccountStore(Path.Combine(folder, "accounts")), GameRules.All());
        var players = new PlayerRegister(folder);
        logic = new LogicServer(accounts, players, port == 0 ? 0 : port + 1, port != 0);
        login = new LoginServer(players, logic.Port, port, port != 0);
    }

    /// <summary>What a client on this computer takes as its login server.</summary>
    public string Address => login.Address;

    public void Dispose()
    {
        login.Dispose();
        logic.Dispose();
    }
}
