using Brindlex.UI;

namespace Brindlex;

// The map, its chapters, the tower and the passes.
public sealed partial class PortailtHallUIManager
{
    public void ShowLevelMap() => Open<PortrailUIMobileLevelMapPage>("MP_LevelMap_Page", null, _ => Select(static bar => bar.levelMapBtn));

    public void ShowLevels() => ShowLevelMap();

    public void ShowPlaneDetail(Planet planet) => Open("LevelMap_New");

    public void ShowTowerPanel() => Open("MP_Tower");

    public void ShowTowerBraveMark() => Open("MP_Tower_Brave_Mark");

    public void ShowBuyTowerBraveMark() => Open("Tower_Buy_Brave_Mark_Dialog_Panel");

    public void ShowMainBattlePass() => Open("MP_Main_Battle_Pass");
}
