using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex;

// The agents, their talents and mods.
public sealed partial class PortailtHallUIManager
{
    /// <param name="defaultShow">The tab: 0 the agent, 1 the artifacts, 2 the mods.</param>
    public void ShowAgentDetail(int defaultShow) => Open("Agent_Agent_Detail_New");

    public void ShowAgentDetailLite(int heroIndex) => Open("Agent_Detail_Lite");

    public void ShowAgentStoryPanel(int heroIndex) => Open("Agent_Story");

    public void ShowAgnetTalentUnlockPanel(int heroIndex, List<HeroLevel> unlocked) => Open("Agent_Talent_Unlock");

    public void ShowNewHeroUnlock(int heroIndex) => Open("MP_New_Hero_Unlock");

    public void ShowNewHerosUnlock(List<int> heroIndexs) => Open("MP_New_Hero_Unlock");

    public void ShowModDetail(ModValue value, bool needShowButton) => Open("Agent_Mod_Detail");

    public void ShowModUpgrade(ModValue modValue) => Open("Agent_Mod_Level_Up_Panel_New");

    public void ShowModList() => Open("Agent_Mod_List_Panel");

    public void ShowCommonUpgradeModeDetail(CommonUpgradeData item, int level) => Open("Asset_Agent_Mod_Detail_Panel");
}
