using System;
using System.IO;
using System.Threading.Tasks;
using Common;
using Gravenmoor.Engine;
using Gravenmoor.Servers;

namespace Brindlex;

// The servers that the game runs itself when no others are named.
public sealed partial class ServerSession
{
    /// <summary>Milliseconds after which the servers of another window are looked for again.</summary>
    private const int GuestWait = 500;

    /// <summary>The servers are those of another window of the game.</summary>
    private bool isGuest;

    private string toldDamage;
    private Task<string> starting;
    private GameServers own;

    /// <summary>Of the game's own servers.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>For developers: who is new at the game's own servers owns some of everything.</summary>
    public static bool Grown { get; set; }

    /// <summary>The game is its own server and needs no network.</summary>
    public static bool HasOwnServers => Instance is { } session && (session.own != null || session.starting != null || session.isGuest);

    /// <summary>They run in this program, and every battle of theirs ends with it.</summary>
    public static bool RunsServers => Instance?.own != null;

    private void WatchServers()
    {
        if (starting is { IsFaulted: true })
        {
            var reason = starting.Exception.InnerException;
            Log.Exception(reason);
            starting = null;
            ((IAccountView)this).ShowDialog($"{Texts.Get("Dialog_Server_Connect_Fail")}\n{reason.Message}", null, false);
            End();
        }
        else if (starting is { IsCompleted: true })
        {
            UseServer(starting.Result);
            starting = null;
            TellOfDamage();
            if (ended != null)
            {
                Login();
            }
            else if (own != null)
            {
                // Nobody is logged in at them yet.
                Network.EndSession();
            }
        }
        else if (isGuest && starting == null && NetConnectorManager.Instance.IsLogicDisconnected)
        {
            // The other window has been closed, and its servers with it.
            starting = Task.Run(async () =>
            {
                await Task.Delay(GuestWait);
                return StartServers();
            });
        }
    }

    /// <summary>The file is looked at when the servers start, the player's own record when he logs in.</summary>
    private void TellOfDamage()
    {
        if (own?.Damage is { } damage && damage != toldDamage)
        {
            toldDamage = damage;
            ((IAccountView)this).ShowDialog(Texts.Get("ServersDamaged"), null, true);
        }
    }

    private string StartServers()
    {
        var folder = Path.Combine(GameDevConfig.DataFolder, "servers");
        try
        {
            own = new GameServers(folder, clock: Clock, grown: Grown);
            GameServerConfig.Instance.battleServicePort = own.BattlePort;
            isGuest = false;
            return own.Address;
        }
        catch (GameServers.TakenException)
        {
            // The game is open twice.
            isGuest = true;
            return GameServers.FindRunning(folder);
        }
    }
}
