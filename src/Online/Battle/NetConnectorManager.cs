using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Common;
using MarlowNet;

namespace Brindlex;

/// <summary>
/// Finds lost connections again: tries after 1, 1 and 3 seconds, and then asks the player; meanwhile it goes on trying. Losses and recoveries are
/// reported from any thread and handled one a frame.
/// </summary>
public sealed class NetConnectorManager
{
    private readonly List<DiconnectedState> diconnectedState = [];
    private readonly SwitchQueue<NetEventWrap> netEventWrapList = new(128);
    private readonly Queue<Action> actionQueue = [];
    private readonly Lock _syncObject = new();
    private readonly TimeProvider clock;
    private readonly long start;
    private bool reconnceting;
    private volatile bool peedingLogicDisconnected;
    private volatile bool peedingBattleDisconnected;

    public NetConnectorManager(TimeProvider clock)
    {
        this.clock = clock;
        start = clock.GetTimestamp();
    }

    public static NetConnectorManager Instance { get; } = new(TimeProvider.System);

    public NetConnectorBattle NetConnectorBattle { get; } = new();

    public NetConnectorLogic NetConnectorLogic { get; } = new();

    public bool IsLogicDisconnected => peedingLogicDisconnected || Find(NetConnectorLogic) != null;

    public bool IsBattleDisconnected => peedingBattleDisconnected || Find(NetConnectorBattle) != null;

    /// <summary>No connection has failed so often that only the player can have it tried again.</summary>
    public bool IsAutoConnect => diconnectedState.TrueForAll(static state => state.Tries < DiconnectedState.MostTries);

    /// <summary>A lost connection is looked for.</summary>
    public bool IsTrying => diconnectedState.Exists(static state => state.IsTried);

    private float Now => (float)clock.GetElapsedTime(start).TotalSeconds;

    public void Initialize()
    {
        NetConnectorBattle.Initialize();
        NetConnectorLogic.Initialize();
    }

    /// <summary>Called on any thread.</summary>
    /// <param name="dontAutoReconnect">Only the player can have it tried again.</param>
    public void OnDisconnect(NetConnectorBase connector, bool dontAutoReconnect) => Report(new NetEventWrap(connector, false, dontAutoReconnect));

    /// <summary>Called on any thread.</summary>
    public void OnConnect(NetConnectorBase connector) => Report(new NetEventWrap(connector, true, false));

    /// <summary>Runs something once all connections are back.</summary>
    public void AddAction(Action action)
    {
        lock (_syncObject)
        {
            actionQueue.Enqueue(action);
        }
    }

    /// <summary>The player wants every lost connection tried again.</summary>
    public void ReconnectInGame()
    {
        Log.Info($"NetConnectorManager ReconnectInGame, diconnectedState count{diconnectedState.Count}");
        reconnceting = true;
        foreach (var state in diconnectedState)
        {
            Log.Info($"ReconnectInGame {state.Connector.GetType().Name}");
            state.Reconnect();
        }
    }

    /// <summary>The line is back: no try has to wait, and none that began without it has to end. A battle that was never reached is looked for once more.</summary>
    public void Hurry()
    {
        foreach (var state in diconnectedState.Where(static state => state.IsTried || !state.IsGivenUp).ToArray())
        {
            state.Reconnect();
        }
    }

    /// <summary>Tries count anew: they are made without the player again.</summary>
    public void ResetReconnectTimes() => diconnectedState.ForEach(static state => state.ResetReconnectTimes());

    /// <summary>Forgets what was lost, on the way back to the menu.</summary>
    public void ResetState()
    {
        diconnectedState.Clear();
        peedingLogicDisconnected = peedingBattleDisconnected = false;
        reconnceting = false;
        NetConnectorBattle.ResetState();
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (netEventWrapList.Empty)
        {
            netEventWrapList.Switch();
        }

        if (!netEventWrapList.Empty)
        {
            var happened = netEventWrapList.Pop();
            if (happened.IsConnected)
            {
                HandleRecovery(happened.Connector);
            }
            else
            {
                HandleLoss(happened.Connector, happened.DontAutoReconnect);
            }

            return;
        }

        foreach (var state in diconnectedState)
        {
            state.CheckAutoReconnect(Now);
        }

        if (!reconnceting)
        {
            NextAction()?.Invoke();
        }
    }

    /// <summary>Asked in each picture: a condition for the list would be an object each time.</summary>
    private DiconnectedState Find(NetConnectorBase connector)
    {
        foreach (var state in diconnectedState)
        {
            if (state.Connector == connector)
            {
                return state;
            }
        }

        return null;
    }

    private void Report(NetEventWrap happened)
    {
        var before = Status();
        if (happened.Connector == NetConnectorLogic)
        {
            peedingLogicDisconnected = !happened.IsConnected;
        }
        else
        {
            peedingBattleDisconnected = !happened.IsConnected;
        }

        Log.Info($"{(happened.IsConnected ? "OnConnect" : "OnDisconnect")} Push {happened.Connector.GetType().Name}. before status {before} after status {Status()}");
        netEventWrapList.Push(happened);
    }

    private string Status() => $"peedingLogicDisconnected {peedingLogicDisconnected} peedingBattleDisconnected {peedingBattleDisconnected} ";

    private Action NextAction()
    {
        lock (_syncObject)
        {
            return actionQueue.TryDequeue(out var action) ? action : null;
        }
    }

    private void HandleLoss(NetConnectorBase connector, bool dontAutoReconnect)
    {
        var state = Find(connector);
        var isAdd = state == null;
        if (isAdd)
        {
            diconnectedState.Add(state = new DiconnectedState(connector, Now));
        }
        else
        {
            state.SetDisconnectState(Now);
        }

        if (dontAutoReconnect)
        {
            state.GiveUp();
        }

        Log.Info($"----OnDisconnect {connector.GetType().Name} {OnlineBattle.Instance.View.SceneName} isAdd {isAdd} reconnceting {reconnceting} diconnectNetConnectors count {diconnectedState.Count}");
        if (isAdd && reconnceting && diconnectedState.Count > 1)
        {
            state.Reconnect();
        }
        else if (diconnectedState.TrueForAll(static other => !other.Connecting))
        {
            // As long as another try is under way, its end decides.
            RetryOrAsk();
            Log.Info($"is allReconnectFail True diconnectNetConnectors {string.Join(' ', diconnectedState.Select(static entry => entry.Connector.GetType().Name))}");
        }

        if (isAdd && diconnectedState.Count == 1 && OnlineBattle.Instance.View.IsInGame)
        {
            OnlineBattle.Instance.View.PauseGame(true);
        }
    }

    private void RetryOrAsk()
    {
        if (IsAutoConnect)
        {
            reconnceting = true;
            ReconnectHelp.Instance.ShowDisconncetWithReconnecting();
            diconnectedState.ForEach(static state => state.SetAutoReconnectState());
        }
        else if (ReconnectHelp.Instance.OnDisconnect() || GameLogic.GameManager.Instance.IsInGameOver)
        {
            // The question stays, but nobody has to answer it once the network is back. After the end of a run there is none: its result comes with the last frames.
            diconnectedState.ForEach(static state => state.SetAutoReconnectState());
        }
    }

    private void HandleRecovery(NetConnectorBase connector)
    {
        var view = OnlineBattle.Instance.View;
        if (Find(connector) is { } state && diconnectedState.Remove(state) && diconnectedState.Count == 0)
        {
            reconnceting = false;
            MatchmakingManager.Instance?.LookAgain();
            view.HideLost();
            if (view.IsInGame)
            {
                view.PauseGame(false);
            }
        }

        Log.Info($"----OnConnect {connector.GetType().Name} {view.SceneName} reconnceting {reconnceting} diconnectNetConnectors count {diconnectedState.Count}");
        foreach (var other in diconnectedState.Where(other => reconnceting && !other.Connecting).ToArray())
        {
            Log.Info($"ReconnectInGame In OnConnect{other.Connector.GetType().Name} {reconnceting}");
            other.ResetReconnectTimes();
            other.Reconnect();
        }
    }

    private readonly record struct NetEventWrap(NetConnectorBase Connector, bool IsConnected, bool DontAutoReconnect);
}
