/*
 * The menu of the hall: a set of doors, most of which hand over to a panel of the hall or a page
 * of the menu. Showing or refreshing the page runs ShowDoors, which updates the locks, asks
 * whether the social button may appear and draws the gifts. The marks for mail, friends and
 * adverts are polled on each update instead. On hiding, the selected door is kept, so that
 * FirstControl can offer it when the page comes back.
 */
using System.Collections.Generic;
using Brindlex.Table;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All that there is to do in the hall, for whoever does not want to walk there.</summary>
public sealed class UIHallMenu : MenuPage, ISampled
{
    public Transform doors;
    public GameObject newMailTip;

    /// <summary>Somebody wants to be the player's friend, or there is stamina to give or to take.</summary>
    public GameObject newFirendApplyTip;

    /// <summary>There is stamina for an advert.</summary>
    public GameObject adHint;

    // What comes and goes: gifts for a while, and thanks for joining the others outside of the game
    public PortraitUIMobileLimitedGftShowButton[] gifts;
    public GameObject socialBtn;

    /// <summary>They open as the player comes on.</summary>
    public PortraitUIMoblieFunctionButton[] locks;

    /// <summary>
    /// Kept while the page is hidden. It may have been destroyed or switched off since then, which
    /// is why FirstControl tests both before offering it.
    /// </summary>
    private GameObject lastDoor;

    /// <summary>Among so many doors, the one that he comes out of.</summary>
    public override GameObject FirstControl => lastDoor is { Alive: true, ActiveInHierarchy: true } ? lastDoor : null;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        // With nothing selected the left side is null, which is not true, so the door remembered
        // before stays. The same goes for a selection outside of the doors.
        if (UIEvents.Selected?.Transform.IsChildOf(doors) == true)
        {
            lastDoor = UIEvents.Selected;
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Hidden until ShowDoors has its answer. A mere refresh leaves it as it is, so the button
        // does not flicker there.
        socialBtn.SetActive(false);
        ShowDoors();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        ShowDoors();
    }

    /// <summary>
    /// Only the marks are cheap enough to be set on each update; the requests in ShowDoors wait for
    /// a show or a refresh.
    /// </summary>
    protected override void Update() => Refresh();

    /// <summary>Some come and go with what the player has and does.</summary>
    private void ShowDoors()
    {
        Refresh();
        foreach (var door in locks)
        {
            door.RefreshUI();
        }

        // The answer may come after the page is destroyed, so the callback asks first whether it
        // is still alive.
        PortraitUIMobileDiscordPanel.AskIfOpen(open =>
        {
            if (this.IsAlive())
            {
                socialBtn.SetActive(open);
            }
        });
        MissionRequests.Refresh();
        // Draws the offers known already, so that the buttons need not wait. The refresh below
        // draws them again from the list as it is then.
        ShowGifts(HallOffers.Gifts);
        HallOffers.Refresh(static () => { }, () =>
        {
            if (this.IsAlive())
            {
                ShowGifts(HallOffers.Gifts);
            }
        });
    }

    private void Refresh()
    {
        newMailTip.SetActive(MailBadge.Unread > 0);
        newFirendApplyTip.SetActive(RedDotManager.HasReason(RedDotManager.Path_Root_Friend));
        adHint.SetActive(StaminaManager.Instance.CanWatchAdvert);
    }

    /// <summary>
    /// Fills the page without asking for anything: one gift, ending after the server's present
    /// time, and the social button.
    /// </summary>
    public void ShowSample()
    {
        ShowGifts([new() { id = 1, endTime = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime() + 8049 }]);
        socialBtn.SetActive(true);
    }

    /// <summary>
    /// Pairs buttons and gifts by index and hides the buttons left over. With three buttons and one
    /// gift, the first is shown and filled and the other two are switched off; gifts beyond the
    /// last button are not drawn.
    /// </summary>
    private void ShowGifts(List<ShopGiftData> now)
    {
        for (var i = 0; i < gifts.Length; i++)
        {
            gifts[i].GameObject.SetActive(i < now.Count);
            if (i < now.Count)
            {
                gifts[i].RefreshUI(now[i]);
            }
        }
    }

    private void ShowSocial() => Hall.ShowSocialPanel();

    private void ShowAgents() => Hall.ShowAgentDetail(0);

    private void ShowWeapons()
    {
        // Ask decides whether the door opens. Weapons and chips hang on the same function, so they
        // unlock together.
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFResearch))
        {
            Hall.ShowWeaponUpgrade();
        }
    }

    private void ShowChips()
    {
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFResearch))
        {
            Hall.ShowChipUpgrade();
        }
    }

    private void ShowUpgrades() => Hall.ShowCommonUpgradePanel(true);

    private void ShowKilns() => Hall.ShowGachaPanel();

    private void ShowMine()
    {
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFAFK))
        {
            Hall.ShowAFK();
        }
    }

    private void ShowTower()
    {
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFTower))
        {
            Hall.ShowTowerPanel();
        }
    }

    private void ShowStore()
    {
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFShop))
        {
            Hall.ShowShopPanel();
        }
    }

    private void ShowPass() => Hall.ShowMainBattlePass();

    private void ShowDeeds() => Menu.Open("Achievements");

    private void ShowTickets() => Hall.ShowWeaponTrialTickets();

    private void ShowTasks() => Hall.ShowMission();

    private void ShowSevenDays() => Hall.ShowSevenDay();

    private void ShowMail() => Hall.ShowMail();

    private void ShowBag() => Hall.ShowBag();

    private void ShowStamina() => Hall.ShowStaminna(true);

    private void ShowFriendsPanel() => Menu.Open("Friends");

    private void ShowSettings() => Hall.ShowMobileSettings();

    /// <summary>
    /// ReturnToHall is handed over as a method and not called here, which leaves the moment of
    /// leaving to the loading screen.
    /// </summary>
    private void LeaveHall() => UIManager.Instance.ShowNormalLoading(true, GameManager.Instance.ReturnToHall);
}
