using System;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using pbs;

namespace Brindlex.UI;

/// <summary>What the player has, while he walks through the hall.</summary>
public sealed class UIMobileHallHUD : MenuPage
{
    public Label playerName;
    public Label cassetteLabel;
    public Label diamondLabel;
    public GameObject newMailTip;

    /// <summary>Somebody wants to be the player's friend.</summary>
    public GameObject newFirendApplyTip;

    private IDisposable[] watched = [];

    /// <summary>Out of the hall the way leads to the menu.</summary>
    public override bool Leave()
    {
        UIManager.Instance.ShowNormalLoading(true, GameManager.Instance.ReturnToHall);
        return false;
    }

    protected override void OnEnable()
    {
        var save = PlayerSaveData.Current;
        watched = [save.cassette.Subscribe(Refresh), save.diamond.Subscribe(Refresh), MailBadge.Watch(Refresh)];
        KMBFriendsManager.Instance.RegisterUpdateFriendEvent(OnFriendEvent);
        Refresh();
    }

    protected override void OnDisable()
    {
        Array.ForEach(watched, static subscription => subscription.Dispose());
        KMBFriendsManager.Instance.UnRegisterUpdateFriendEvent(OnFriendEvent);
    }

    private void OnFriendEvent(OnFriendEvent happened) => Refresh();

    private void ShowMail() => Menu.Open("Mail");

    private void ShowSettings() => Menu.Open("Settings");

    private void ShowFriendsPanel() => Menu.Open("Friends");

    private void Refresh()
    {
        var save = PlayerSaveData.Current;
        newMailTip.SetActive(MailBadge.Unread > 0);
        newFirendApplyTip.SetActive(KMBFriendsManager.Instance.HasApplys);
        playerName.Text = save.nickName;
        cassetteLabel.Text = StringPool.GetCachedString(save.cassette.Value);
        diamondLabel.Text = StringPool.GetCachedString(save.diamond.Value);
    }
}

/// <summary>Pictures of the agents as cards.</summary>
public static class AgentCards
{
    public static Sprite Of(int hero, bool isChosen) => Sprites.Get(
        $"hall/card_{PortraitUIMobileAgentDetailPanel.PictureOf(hero)}_{(isChosen ? "on" : PlayerSaveData.Current.unlockHeroIndex.Contains(hero) ? "off" : "locked")}");
}
