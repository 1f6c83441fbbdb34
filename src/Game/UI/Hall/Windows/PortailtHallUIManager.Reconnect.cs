using System;
using Brindlex.UI;
using Gravenmoor.Engine;

namespace Brindlex;

// A battle with others may still wait for the player.
public sealed partial class PortailtHallUIManager
{
    private static bool isReconnectChecked;

    /// <summary>Tells why the last way back failed; once after the program's start, asks for the battle that it was closed in.</summary>
    /// <param name="none">No battle waits.</param>
    internal static void CheckReconnect(Action none)
    {
        var connector = NetConnectorManager.Instance.NetConnectorBattle;
        if (!string.IsNullOrEmpty(connector.lastReconnectError))
        {
            ShowReconnectGameMenu(connector.lastReconnectError);
            connector.lastReconnectError = "";
        }
        else if (!isReconnectChecked)
        {
            // The files of the player who has logged in are others than those of the start.
            connector.Initialize();
            if (connector.GetGamePlayingState())
            {
                connector.QueryBattle((exist, netError) => OpenReconnectMenu(exist, netError, none));
            }
            else
            {
                none();
            }
        }

        isReconnectChecked = true;
    }

    private static void OpenReconnectMenu(bool exist, bool netError, Action none)
    {
        if (exist || netError)
        {
            ShowReconnectGameMenu(Texts.Get("UI_Hall_Reconnect_Game"));
        }
        else
        {
            NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
            none();
        }
    }

    private static void ShowReconnectGameMenu(string text)
    {
        var panel = UIManager.Instance.disconnectPanel;
        panel.Show(PanelState.OutGameReconnect, true);
        panel.SetText(text);
        panel.EnableAction();
    }
}
