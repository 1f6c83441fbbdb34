using System;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>Decides what the player sees of a lost connection, and when.</summary>
public sealed class ReconnectHelp
{
    private const string lost = "Lost Connection To Server";

    /// <summary>Waits until the battle has caught up, so that nobody is asked in the middle of it.</summary>
    private Action waitChaseFameDone;

    /// <summary>What the player reads of the next loss instead of the usual text.</summary>
    public string Reason { get; set; }

    public static ReconnectHelp Instance { get; } = new();

    private static IOnlineView View => OnlineBattle.Instance.View;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public void Reset() => (waitChaseFameDone, Reason) = (null, null);

    /// <summary>Once per rendered frame.</summary>
    public void Update() => waitChaseFameDone?.Invoke();

    public void ShowDisconncetWithReconnect()
    {
        View.ShowLost(Reason ?? Localization.Get(lost), true);
        Reason = null;
    }

    public void ShowDisconncetWithReconnecting() => View.ShowReconnecting(Localization.Get("Reconnecting"));

    /// <returns>Whether there is a way back.</returns>
    public bool OnDisconnect()
    {
        if (NetConnectorManager.Instance.IsBattleDisconnected)
        {
            OnBattleDisconnect();
            return Game.IsStartBattle && !Game.IsInGameOver;
        }

        ShowDisconncetWithReconnect();
        return true;
    }

    private void OnBattleDisconnect()
    {
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        Log.Info($"Disconnect IsInGameOver {Game.IsInGameOver} IsStartBattle {Game.IsStartBattle} IsChaseFrame {Game.IsChaseFrame} ReconnectType {connector.reconnectType}");
        if (Game.IsInGameOver)
        {
            View.HideLost();
        }
        else if (Game.IsStartBattle && Game.IsChaseFrame)
        {
            waitChaseFameDone ??= () =>
            {
                if (!Game.IsChaseFrame)
                {
                    waitChaseFameDone = null;
                    ShowDisconncetWithReconnect();
                }
            };
        }
        else if (Game.IsStartBattle)
        {
            ShowDisconncetWithReconnect();
        }
        else if (connector.reconnectType == ReconnectType.Reconnect_None)
        {
            View.ShowLost(connector.IsFirstJoin ? Unanswered.Battle(connector.ReconnectData.battleInfo.open_port) : Localization.Get(lost), false);
            ReportManager.Instance.UploadDisconnect(DisconectType.DisconnectInFirstConnect);
        }
        else
        {
            connector.lastReconnectError = Localization.Get("ReconnectFail");
            View.ReturnToMainMenu();
        }
    }
}
