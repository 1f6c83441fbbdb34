using System;
using Brindlex.Table;

namespace Brindlex.UI;

// Where the page's buttons lead.
public sealed partial class PortrailUIMobileLevelMapPage
{
    public void ShowMission() => Enter(UnlockFunction.UFTasks, Hall.ShowMission);

    public void ShowMailPanel() => Hall.ShowMail();

    public void Show7DayPanel() => Hall.ShowSevenDay();

    public void OnResearchBtnClick() => Enter(UnlockFunction.UFAFK, Hall.ShowAFK);

    /// <summary>What the drones have dug since.</summary>
    public void ShowAFKAward() => Hall.ShowAFKAwardPanel();

    public void ShowChapterBattlePass() => Hall.ShowMainBattlePass();

    public void ShowBag() => Hall.ShowBag();

    public void ShowTowerPanel() => Enter(UnlockFunction.UFTower, Hall.ShowTowerPanel);

    public void ShowFirstRecharge() => Hall.ShowFirstRecharge();

    public void ShowNewPackagePanel() => Hall.ShowNewPlayerPackage();

    public void ShowSocialPanel() => Hall.ShowSocialPanel();

    public void ShowWeaponTrialTickets() => Hall.ShowWeaponTrialTickets();

    public void ShowInvitations() => Hall.ShowAcceptInviteListSync();

    public void ShowShopPanel() => Enter(UnlockFunction.UFShop, static () => Hall.ShowShopPanel());

    /// <summary>A lock covers the picture of its door; the word below it, and keys, reach the door itself.</summary>
    private static void Enter(UnlockFunction door, Action open)
    {
        if (PortraitUIMoblieFunctionButton.Ask(door))
        {
            open();
        }
    }
}
