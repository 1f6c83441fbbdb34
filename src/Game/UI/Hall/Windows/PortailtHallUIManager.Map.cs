/*
 * Leads to the map, the details of its planets and chapters, the tower and the battle passes. With
 * a keyboard the map is a page of the main menu; otherwise it is a window of the hall with its own
 * tab in the bottom bar. The tower checks the player's progress before it opens.
 */
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// The map, its chapters, the tower and the passes.
public sealed partial class PortailtHallUIManager
{
    public void ShowLevelMap()
    {
        if (GameBuild.IsKeyboard)
        {
            // The menu's pages lie below the hall's windows, so these must go first or they would
            // cover the map.
            CloseAll();
            UIMainMenu.instance.Open("Start_Game");
            return;
        }

        Open<PortrailUIMobileLevelMapPage>("MP_LevelMap_Page", null, _ => Select(static bar => bar.levelMapBtn));
    }

    /// <summary>The player has done what he came for: as soon as keys are free again they lead into a run.</summary>
    public void LeadToMap()
    {
        // The map's tab is preferred; without a bottom bar the close button of the agent's page
        // serves, and with neither nothing is selected.
        if ((GetWindow<PortraitUIMobileMainBottomBar>()?.levelMapBtn.button ?? GetWindow<PortraitUIMobileAgentDetailPanel>()?.closeButton) is { } way)
        {
            UIEvents.Select(way.GameObject);
        }
    }

    public void ShowLevels() => ShowLevelMap();

    public void ShowPlaneDetail(Planet planet) => Open<PortraitUIMobliePlanetDetail>("LevelMap_New", panel => panel.ShowPlanet(planet));

    /// <param name="chapter">On its planet.</param>
    public void ShowLevelInfoDetail(int planetIndex, int chapter) =>
        Open<PortraitUIMobileLevelInfoPanel>("Level_Infor_Page", null, panel => panel.RefreshUI(planetIndex, chapter));

    public void ShowLevelSelectGameMode(PortraitUIMobileLevelSlot slot)
    {
        if (slot != null)
        {
            // Planet and chapter are read from the slot when the window is filled, not at the
            // press.
            Open<PoetraitUIMobileLevelGameModeSelect>("LevelMap_GameMode_Select", panel => panel.SetChapter(slot.planet, slot.GetThisChapterIndex()));
        }
    }

    /// <summary>Refused until the player has come far enough.</summary>
    public void ShowTowerPanel()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_EndlessBattle);
        // The first row sets the bar for the whole tower. If it asks for chapter 3, a player who
        // has passed 2 is refused and one who has passed 3 gets in. The red dot is marked in both
        // cases.
        if (PlayerSaveData.Current.currPassedChapter.Value < EndlessBattleConfigManager.Instance.GetItem(0).RequisiteChapter)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("UI_MainPage_Unlock_EndlessBattle"));
            return;
        }

        Open<PortraitUIMobileTowerPanel>("MP_Tower");
    }

    internal void ShowTowerLevelDetail(TowerSlotData data) => Open<PortraitUIMobileTowerLevelDetailPanel>("Tower_Level_Detail_Panel", panel => panel.RefreshUI(data));

    public void ShowTowerBraveMark()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_EndlessBattle_Pass_First, true);
        Open("MP_Tower_Brave_Mark");
    }

    public void ShowBuyTowerBraveMark() => Open("Tower_Buy_Brave_Mark_Dialog_Panel");

    public void ShowMainBattlePass()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_BattlePass);
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_BattlePass_First, true);
        Open<PortraitUIMobileMainBattlePassPanel>("MP_Main_Battle_Pass");
    }
}
