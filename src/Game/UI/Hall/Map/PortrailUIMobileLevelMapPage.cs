namespace Brindlex.UI;

/// <summary>The hall's first page: the planets, and the ways into all other rooms.</summary>
public sealed class PortrailUIMobileLevelMapPage : UIWindowBase
{
    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    public void ShowMission() => Hall.ShowMission();

    public void ShowMailPanel() => Hall.ShowMail();

    public void Show7DayPanel() => Hall.ShowSevenDay();

    public void OnResearchBtnClick() => Hall.ShowAFK();

    public void ShowChapterBattlePass() => Hall.ShowMainBattlePass();

    public void ShowBag() => Hall.ShowBag();

    public void ShowTowerPanel() => Hall.ShowTowerPanel();

    public void ShowMultiplayer() => Hall.ShowMultiplayerWindowSync();

    public void Launch() => PortailtHallUIManager.EnterChapter(1);
}
