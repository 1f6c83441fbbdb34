namespace Brindlex.UI;

// Where the page's buttons lead.
public sealed partial class PortrailUIMobileLevelMapPage
{
    public void ShowMission() => Hall.ShowMission();

    public void ShowMailPanel() => Hall.ShowMail();

    public void Show7DayPanel() => Hall.ShowSevenDay();

    public void OnResearchBtnClick() => Hall.ShowAFK();

    /// <summary>What the drones have dug since.</summary>
    public void ShowAFKAward() => Hall.ShowAFKAwardPanel();

    public void ShowChapterBattlePass() => Hall.ShowMainBattlePass();

    public void ShowBag() => Hall.ShowBag();

    public void ShowTowerPanel() => Hall.ShowTowerPanel();

    public void ShowFirstRecharge() => Hall.ShowFirstRecharge();

    public void ShowNewPackagePanel() => Hall.ShowNewPlayerPackage();

    public void ShowSocialPanel() => Hall.ShowSocialPanel();

    public void ShowWeaponTrialTickets() => Hall.ShowWeaponTrialTickets();

    public void ShowInvitations() => Hall.ShowAcceptInviteListSync();

    public void ShowShopPanel() => Hall.ShowShopPanel();
}
