using System.Collections.Generic;
using Common;
using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

// Battles with others: what online play shows, and what the simulation says of the others.
public sealed partial class GameManager : IOnlineView
{
    /// <summary>Seconds in which a connection to the game's own servers is back.</summary>
    private const float OwnServersAnswer = 4;

    private int losses;

    /// <summary>All is ready here, but not where his friends are.</summary>
    public bool AwaitsFriends => OnlineBattle.Instance.AwaitsStart || (isSendPrePlayerData && Logic is { IsOnlineMultiPlayer: true, IsGameLoaded: false, IsChaseFrame: false });

    bool IOnlineView.IsInGame => SceneChangeManager.Instance.sceneState is SceneState.InGameScene or SceneState.InTutorial;

    string IOnlineView.SceneName => SceneChangeManager.Instance.sceneState.ToString();

    void IOnlineView.PrepareBattle()
    {
        UIManager.Instance.ShowNormalLoading(true, null);

        // A friend's call waits until the player is back in the hall.
        UIManager.Instance.confirmationDialog.window.DoHide();

        // Why he is not in another room no longer matters.
        UIManager.Instance.ShowWaitPanel(false);
        if (UIManager.Instance.disconnectPanel is { TellsEnd: true } or { IsAskingForBattle: true })
        {
            // The battle did not answer while the line was gone, or it is another one that still waits for him.
            ForgetLoss();
        }

        if (Scenes.Current != GameScene.Battle)
        {
            Scenes.Open(GameScene.Battle);
        }

        Init();
    }

    void IOnlineView.LeaveHall()
    {
        if (Scenes.Current == GameScene.WalkedHall)
        {
            ReturnToMainMenu(false);
            Scenes.Open(GameScene.Battle);
        }
    }

    void IOnlineView.ShowLoading(bool show) => UIManager.Instance.ShowNormalLoading(show, null);

    /// <summary>The others wait for the word that his rooms are there.</summary>
    void IOnlineView.GoOn() => isSendPrePlayerData &= Logic.IsGameLoaded;

    void IOnlineView.PauseGame(bool pause) => PauseGame(pause, PauseMark.LostLine);

    void IOnlineView.ShowLost(string text, bool canReconnect)
    {
        if (!canReconnect)
        {
            UIManager.Instance.ShowDisconnectPanel(true, text);
            return;
        }

        var panel = UIManager.Instance.disconnectPanel;
        if (panel is { TellsEnd: false, AsksToReconnect: false })
        {
            panel.Show(UI.PanelState.InGameReconnect, false);
            panel.SetText(text);
            panel.EnableAction();
        }
    }

    void IOnlineView.ShowReconnecting(string text)
    {
        // The game's own servers answer again in a moment: who plays alone need not know that there are any.
        if (ServerSession.HasOwnServers && !NetConnectorManager.Instance.IsBattleDisconnected)
        {
            UIManager.Instance.StartRoutine(ShowReconnectingLater(++losses, text));
        }
        else
        {
            ShowReconnecting(text);
        }
    }

    private IEnumerator<Wait> ShowReconnectingLater(int loss, string text)
    {
        yield return Wait.RealSeconds(OwnServersAnswer);
        if (loss == losses)
        {
            ShowReconnecting(text);
        }
    }

    private static void ShowReconnecting(string text)
    {
        var panel = UIManager.Instance.disconnectPanel;
        if (!panel.IsAskingForBattle && !panel.TellsEnd)
        {
            panel.Show(UI.PanelState.InGameReconnect, false);
            panel.DisableAction();
            panel.SetText(text);
            panel.ShowReconnectNode(true);
        }
    }

    /// <summary>Nobody waits for the connection any longer.</summary>
    public void ForgetLoss()
    {
        losses++;
        UIManager.Instance.ShowDisconnectPanel(false, "");
    }

    /// <summary>A battle that did not answer while the connection was gone may do so now.</summary>
    void IOnlineView.HideLost()
    {
        losses++;
        var panel = UIManager.Instance.disconnectPanel;
        if (panel.AwaitsAnswer)
        {
            // His friends play on, and he did not want to leave them.
            panel.ReconnectGame();
            return;
        }

        if (panel is { IsAskingForBattle: false, TellsEnd: false })
        {
            ForgetLoss();
        }

        UIManager.Instance.confirmationDialog.OnTutorialReconnect();
        // A hall that is still opening asks by itself, and who is on his way into a battle needs no question.
        if (Scenes.IsHall && PortailtHallUIManager.instance is { playerDataGeted: true } && BattleNet.Instance is { IsConnected: false, IsConnecting: false } && !panel.IsAskingForBattle)
        {
            PortailtHallUIManager.CheckReconnect(static () => { });
        }
    }

    /// <summary>The battle stays remembered.</summary>
    void IOnlineView.ReturnToMainMenu()
    {
        ReturnToMainMenu(true);
        Scenes.Open(GameScene.Hall);
    }

    void IOnlineView.LoseBattle() => PlatformSaveDataManager.Instance.LoseBattle(null);

    private void ConnectOnline()
    {
        var bus = OVEvent.ViewLayerEvent;
        bus.Connect<Unsync>(OnUnsync);
        bus.Connect<UpdateOperationFrame>(OnUpdateOperationFrame);
        bus.Connect<PlayerGone>(OnPlayerGone);
        bus.Connect<NextGameLobby>(HIDelayEventCtrl.Instance.OnNextGameLobby);
    }

    private void DisConnectOnline()
    {
        var bus = OVEvent.ViewLayerEvent;
        bus.DisConnect<Unsync>(OnUnsync);
        bus.DisConnect<UpdateOperationFrame>(OnUpdateOperationFrame);
        bus.DisConnect<PlayerGone>(OnPlayerGone);
        bus.DisConnect<NextGameLobby>(HIDelayEventCtrl.Instance.OnNextGameLobby);
    }

    /// <summary>The players' devices no longer compute the same battle; whoever is alone with his has to leave.</summary>
    private static void OnUnsync(Unsync e)
    {
        ExceptionUploader.Instance.AddReportError(ExceptionReportData.unsync);
        if (e.needDisconnect && Logic.IsOnline)
        {
            UIManager.Instance.ShowDisconnectPanel(true, Texts.Get("Lost Connection With Friends"));
        }
    }

    private static void OnPlayerGone(PlayerGone e) => UIManager.Instance.commonHint.ShowHint(Texts.Format("Battle_WentHome", e.name));

    private static void OnUpdateOperationFrame(UpdateOperationFrame e) => OperationHeartbeat.Instance.UpdateCheck();
}
