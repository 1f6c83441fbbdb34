using System;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using Common;
using MarlowNet;
using wend_core;

namespace Brindlex;

// The player's own line: systems send ever more rarely what nobody has acknowledged, and tries to connect pause. Whoever misses an answer
// therefore looks whether anybody can be reached at all, and goes on with everything as soon as he is.
public sealed partial class ServiceNetworkManager
{
    /// <summary>Seconds after which an answer is missed.</summary>
    private const double patience = 1.5;

    /// <summary>Seconds after which a call was lost at first, unless the line is always so slow.</summary>
    private const double longestWay = 1;

    /// <summary>Seconds in which the server says something, even if only that it is there.</summary>
    private const double signInterval = 9;

    private static readonly TimeSpan pause = TimeSpan.FromSeconds(0.5);

    /// <summary>For what was lost to come back.</summary>
    private static readonly TimeSpan rest = TimeSpan.FromSeconds(2);

    /// <summary>Whoever has moved may know another way by then.</summary>
    private static readonly TimeSpan longestCall = TimeSpan.FromSeconds(4);

    /// <summary>In which a loss is dealt with.</summary>
    private static readonly TimeSpan moment = TimeSpan.FromSeconds(0.1);

    private bool isWatching;

    /// <summary>The line is not to blame for what does not answer.</summary>
    public bool IsHeard => CanSendInfo && mNetwork.Silence < signInterval;

    private static BattleNet Battle => BattleNet.Instance;

    /// <summary>Who has never been answered by the services stands before a closed port.</summary>
    private bool MissesAnswer => (mNetwork.IsConnected && mNetwork.Waiting > patience) || NetConnectorManager.Instance.IsTrying || Battle.IsSilent
        || AppsManager.Instance is { Invoker.HasAnswered: true, Pusher.IsMissed: true };

    private bool HasMoved => Battle.HasMoved || (CanSendInfo && !Hosts.IsOwn(mNetwork.LocalAddress.Address));

    private void WatchLine()
    {
        if (!isWatching && HasAccount && MissesAnswer)
        {
            isWatching = true;
            frames.Start(LookForLine);
        }
    }

    private async Task LookForLine()
    {
        for (var wasGone = false; HasAccount && MissesAnswer;)
        {
            try
            {
                // Otherwise it is the server that takes its time.
                var way = await Call();
                var isBack = wasGone || HasMoved || (way > longestWay && way > 2 * await Call());
                if (isBack)
                {
                    await GoOn();
                }

                await Task.Delay(rest);
                if (isBack && Battle.IsSilent)
                {
                    // The server has given him up, which he would find out by as long a silence again.
                    await LeaveBattleLine();
                    NetConnectorManager.Instance.Hurry();
                }

                wasGone = false;
            }
            catch (Exception e) when (e is SocketException or OperationCanceledException)
            {
                wasGone = true;
                await Task.Delay(pause);
            }
        }

        isWatching = false;
    }

    /// <returns>Seconds until the server is reached. How long the game takes for its frame does not count.</returns>
    private async Task<double> Call()
    {
        var since = Now;
        using var stop = new CancellationTokenSource(longestCall);
        using var found = await Hosts.Connect(GameServerIP, GameServerPort, stop.Token).ConfigureAwait(false);
        return Now - since;
    }

    private async Task GoOn()
    {
        Log.Info("the line is back");
        if (Battle.HasMoved)
        {
            await LeaveBattleLine();
        }

        NetConnectorManager.Instance.Hurry();
        IHttpServiceInvoker.Renew();
        if (AppsManager.Instance.Pusher is { } pushes && (pushes.State != CometState.OPEN || pushes.Silence > patience))
        {
            // It has not found its way by itself yet.
            pushes.Start();
        }

        if (CanSendInfo && mNetwork.Silence > patience)
        {
            Service.Move(Reconnect);
        }
    }

    private static Task LeaveBattleLine()
    {
        Battle.Lose();
        return Task.Delay(moment);
    }
}
