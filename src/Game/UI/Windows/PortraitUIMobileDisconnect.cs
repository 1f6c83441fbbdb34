using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public enum PanelState
{
    /// <summary>A battle was left behind; the way back leads into it from its last floor.</summary>
    OutGameReconnect = 0,
    InGameReconnect = 1,
}

/// <summary>Tells of a lost connection and offers to try again or to go back.</summary>
public sealed class PortraitUIMobileDisconnect : UIWindowBase, IUIManagerPanel
{
    public Label textObject;
    public Button backAction;
    public Button reconnectAction;
    public GameObject reconnectingNode;

    /// <summary>Hidden while it is tried again.</summary>
    public GameObject dialogNodeGroup;

    private PanelState panelState;

    /// <summary>The hall shows it for a battle that goes on without the player.</summary>
    private bool hasBattle;

    /// <summary>It may be asked for again, whatever the player answers.</summary>
    private bool keepsBattle;

    /// <summary>It asks about a battle that waits: other losses do not interrupt that.</summary>
    public bool IsAskingForBattle => hasBattle && window.isVisible;

    /// <summary>The battle has not answered, as while the line was gone.</summary>
    public bool AwaitsAnswer => IsAskingForBattle && keepsBattle;

    /// <summary>There is only the way back: a connection that is found again does not change that.</summary>
    public bool TellsEnd => backAction.GameObject.ActiveSelf && !reconnectAction.GameObject.ActiveSelf && window.isVisible;

    /// <summary>The player may have it tried again at once.</summary>
    public bool AsksToReconnect => window.isVisible && reconnectAction.GameObject.ActiveInHierarchy;

    public void Show(PanelState inPanelState, bool hasbattle, bool keepsBattle = false)
    {
        Log.Info($"PortraitUIMobileDisconnect.Show {inPanelState}");
        (panelState, hasBattle, this.keepsBattle) = (inPanelState, hasbattle, keepsBattle);
        window.DoShow(true);
        ShowReconnectNode(false);
    }

    public void Close()
    {
        if (window.isVisible)
        {
            Log.Info("PortraitUIMobileDisconnect.Close");
            window.DoHide();
        }
    }

    public void SetText(string text) => textObject.Text = text;

    public void EnableAction() => ShowButtons(true, true);

    public void EnableBackAction() => ShowButtons(true, false);

    public void DisableAction() => ShowButtons(false, false);

    public void ShowReconnectNode(bool show)
    {
        dialogNodeGroup.SetActive(!show);
        reconnectingNode.SetActive(show);
        Focus();
    }

    public void ReturnToMainMenu()
    {
        Close();

        // Nobody gives his battle up because the connection does not hold, or because he was sent out of it: the hall asks him then. Where he has never come in there is none.
        var battle = NetConnectorManager.Instance.NetConnectorBattle;
        if (panelState == PanelState.OutGameReconnect && !keepsBattle && (hasBattle || Scenes.IsHall || battle.IsFirstJoin))
        {
            battle.SetGamePlayingState(false);
        }

        if (!hasBattle)
        {
            GameManager.Instance.ReturnToTitleScreen();
            UIManager.Instance.confirmationDialog.TryHideTutorialReconnectDialog();
        }
    }

    public void ReconnectGame()
    {
        if (panelState == PanelState.OutGameReconnect)
        {
            Close();
            GameManager.Instance.ReturnToMainMenu(false);
            UIManager.Instance.ShowNormalLoading(true, null);
            NetConnectorManager.Instance.NetConnectorBattle.Reconnect();
            return;
        }

        NetConnectorManager.Instance.ResetReconnectTimes();
        NetConnectorManager.Instance.ReconnectInGame();
        DisableAction();
        Log.Info("显示重连中了");
        ShowReconnectNode(true);
        SetText(Texts.Get("Reconnecting"));
    }

    public bool IsPanelActive() => window.isVisible;

    /// <summary>Nobody leaves a battle by accident.</summary>
    public void OnSystemBackBtnClick()
    {
    }

    private void ShowButtons(bool back, bool reconnect)
    {
        backAction.GameObject.SetActive(back);
        reconnectAction.GameObject.SetActive(reconnect);
        Focus();
    }

    /// <summary>Keys begin on the way back into the battle.</summary>
    private void Focus()
    {
        var button = reconnectAction.GameObject.ActiveSelf ? reconnectAction : backAction;
        if (window.isVisible && button.GameObject.ActiveInHierarchy)
        {
            UIEvents.Select(button.GameObject);
        }
    }
}
