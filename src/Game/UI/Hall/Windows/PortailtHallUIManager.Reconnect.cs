using System;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// A battle with others may still wait for the player.
public sealed partial class PortailtHallUIManager
{
    /// <summary>Where the player's files lay when he was last asked; each account has its own.</summary>
    private static string checkedFiles;

    /// <summary>The player has logged in: what he has left open is found anew.</summary>
    internal static void ForgetFiles() => checkedFiles = null;

    /// <summary>Tells why the last way back failed, or asks for the battle that the player has dropped out of.</summary>
    /// <param name="none">No battle waits; it hears so once for each account.</param>
    internal static void CheckReconnect(Action none)
    {
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        if (checkedFiles == SaveManager.StoragePlatform.path)
        {
            none = static () => { };
        }
        else
        {
            // The files of the player who has logged in are others than those of the start.
            connector.Initialize();
            checkedFiles = SaveManager.StoragePlatform.path;
        }

        if (connector is { IsOfOtherBuild: true, ReconnectData.isOnlinePlaying: true })
        {
            LoseBattle();
        }

        MatchmakingManager.Instance?.RememberMissedBattle();
        if (!string.IsNullOrEmpty(connector.lastReconnectError))
        {
            ShowReconnectGameMenu(connector.lastReconnectError, true);
            connector.lastReconnectError = "";
        }
        else if (connector.GetGamePlayingState())
        {
            connector.QueryBattle((exist, netError) => OpenReconnectMenu(exist, netError, none));
        }
        else
        {
            none();
        }
    }

    private static void OpenReconnectMenu(bool exist, bool netError, Action none)
    {
        // Servers that began with this program know nothing of a battle before it, and its own do not answer any more. Others may do so until nobody waits for the player.
        if (exist || (netError && !ServerSession.RunsServers && !NetConnectorManager.Instance.NetConnectorBattle.IsAwayTooLong))
        {
            ShowReconnectGameMenu(Texts.Get(exist ? "UI_Hall_Reconnect_Game" : "ReconnectFail"), netError);
        }
        else
        {
            LoseBattle();
            none();
        }
    }

    /// <summary>It is over for the player: he gets what it was worth, and hears so.</summary>
    private static void LoseBattle()
    {
        PlatformSaveDataManager.Instance.LoseBattle(static () => UIManager.Instance.commonHint.ShowHint(Texts.Get("GameIsOver")));
        NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
    }

    /// <param name="isSilent">The server has not answered: who stays in the hall for now is asked again later.</param>
    private static void ShowReconnectGameMenu(string text, bool isSilent)
    {
        var panel = UIManager.Instance.disconnectPanel;
        panel.Show(PanelState.OutGameReconnect, true, isSilent);
        panel.SetText(text);
        panel.EnableAction();
        UIManager.Instance.AwaitPause();
        Log.Info("显示重连面板");
    }
}
