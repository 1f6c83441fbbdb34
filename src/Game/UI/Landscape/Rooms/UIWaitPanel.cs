using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Keeps the player waiting until he is in a room, or tells why he is not.</summary>
public sealed class UIWaitPanel : UIPanelBase, ISampled
{
    public const string Path = "WaitJoinLobby";

    public Label waitJoinLobbyErrorText;
    public GameObject waitJoinLobbyBackButton;
    public GameObject spinner;

    /// <summary>Done once, when the player goes back.</summary>
    public Action fnBack { get; set; }

    public void RefreshUI() => ShowBack(false);

    /// <summary>There is nothing more to wait for.</summary>
    public void Refuse(string reason)
    {
        waitJoinLobbyErrorText.Text = reason;
        ShowBack(true);
        UIEvents.Select(waitJoinLobbyBackButton);
    }

    public void Back()
    {
        var back = fnBack;
        fnBack = null;
        back?.Invoke();
    }

    public override void OnBack()
    {
        if (waitJoinLobbyBackButton.ActiveSelf)
        {
            Back();
        }
    }

    public void ShowSample() => Refuse(Texts.Get("FailToJoinRoom"));

    private void ShowBack(bool show)
    {
        waitJoinLobbyBackButton.SetActive(show);
        spinner.SetActive(!show);
    }
}
