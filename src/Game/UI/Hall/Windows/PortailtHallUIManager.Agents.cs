using System;
using System.Collections.Generic;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using ModType = GameLogic.ModType;

namespace Brindlex;

// The agents, their talents and mods.
public sealed partial class PortailtHallUIManager
{
    /// <param name="defaultShow">The tab: 0 the agent, 1 the artifacts, 2 the mods.</param>
    /// <param name="then">What there is to do on the page.</param>
    public void ShowAgentDetail(int defaultShow, Action<PortraitUIMobileAgentDetailPanel> then = null)
    {
        RedDotManager.MarkNodeClicked("root.agent");
        Open<PortraitUIMobileAgentDetailPanel>(
            "Agent_Agent_Detail_New", static page =>
            {
                page.SetData(PlayerSaveData.Current.lastSelectIndex);

                // Keys begin with the agents, whatever was looked at last time.
                page.ShowHero();
            }, page =>
            {
                page.ShowPage(defaultShow);
                Select(static bar => bar.agentDetailBtn);
                then?.Invoke(page);
            });
    }

    /// <summary>A place is to be chosen on the agents' page, which goes on with the agent that it shows, if he has come already.</summary>
    /// <param name="tab">As for <see cref="ShowAgentDetail"/>.</param>
    public void ChooseSlot(int tab, Action<PortraitUIMobileAgentDetailPanel> offer)
    {
        var save = PlayerSaveData.Current;
        var hero = GetWindow<PortraitUIMobileAgentDetailPanel>() is { window.isVisible: true } shown && save.unlockHeroIndex.Contains(shown.CurrentHeroIndex) ? shown.CurrentHeroIndex : save.lastSelectIndex;
        CloseAll();
        ShowAgentDetail(tab, page =>
        {
            page.SetData(hero);
            offer(page);
        });
    }

    /// <summary>Refused where no level is left, not even for all agents together.</summary>
    public void ShowAgnetLevelUpPanel(int heroIndex)
    {
        if (PortraitUIMobileAgentLevelUpPanel.CanRise(heroIndex))
        {
            Open<PortraitUIMobileAgentLevelUpPanel>("Agent_Level_Up_Panel", panel => panel.SetData(heroIndex));
        }
        else
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Super_Level_Maxed"));
        }
    }

    public void ShowAgentDetailLite(int heroIndex) => Open<PortraitUIMobieAgentDetailLitePanel>("Agent_Detail_Lite", panel => panel.RefreshUI(heroIndex));

    /// <summary>All about the player who walks through the hall.</summary>
    public void ShowHeroInfo(int playerIndex) => Open<UIMobileHeroInfo>("IG_Pause", window => window.PlayerIndex = playerIndex);

    public void ShowAgentStoryPanel(int heroIndex) => Open<PortraitUIMobileAgentStoryPanel>("Agent_Story", panel => panel.RefreshUI(heroIndex));

    public void ShowAgnetTalentUnlockPanel(int heroIndex, List<HeroLevel> unlocked) =>
        Open<PortraitUIMobileTalentUnlockPanel>("Agent_Talent_Unlock", panel => panel.RefreshUI(heroIndex, unlocked));

    /// <param name="index">The talent's place with the agent.</param>
    public void ShowAgentTalentDetailPanel(int heroIndex, int index) => Open<UIMobileTalentDetailPanel>("Agent_Talent_Detail_New", panel => panel.Show(heroIndex, index));

    public void ShowNewHeroUnlock(int heroIndex) => ShowNewHerosUnlock([heroIndex]);

    public void ShowNewHerosUnlock(List<int> heroIndexs)
    {
        // Nothing else of the account may have changed, and they can rise at once.
        RedDotManager.RecalculateWithChild(RedDotManager.Path_Root_Agent_Hero);
        Open<PortraitUIMobileNewHeroUnlockPanel>("MP_New_Hero_Unlock", panel => panel.RefreshUI(heroIndexs));
    }

    /// <param name="needShowButton">Without it the window only tells.</param>
    public void ShowModDetail(ModValue value, bool needShowButton) => Open<PortraitUIMobileModDetailPanel>("Agent_Mod_Detail", panel => panel.RefreshUI(value, needShowButton));

    public void ShowModUpgrade(ModValue modValue) => Open<PortraitUIMobileModUpgradePanel>("Agent_Mod_Level_Up_Panel_New", null, panel => panel.RefreshUI(modValue));

    public void ShowModList() => Open<PortraitUIMobileModListPanel>("Agent_Mod_List_Panel");

    /// <summary>Another mod for a slot of the agent that the hub shows.</summary>
    public void ShowModSelect(ModType slotType, ModValue data, int slotIndex) => Open<PortraitUIMobileModSelectPanel>("Agent_Mod_List_New", panel => panel.Show(slotType, data, slotIndex));

    /// <summary>Another amplifier for a slot of the agent that the hub shows.</summary>
    /// <param name="data">What is there now, if anything.</param>
    public void ShowModSelectPanel(ModType slotType, ModValue data, int slotIndex) =>
        Open<UIMobileCommonUpgradeModSelectlPanel>("Agent_Mod_List", panel => panel.Show(slotType, data, slotIndex));

    public void ShowModUpgradePanel(ModValue currentMod, int slotIndex) => Open<UIMobileCommonUpgradeModUpgradePanel>("Agent_Mod_Upgrade_Common", panel => panel.Show(currentMod, slotIndex));

    public void ShowModBreakPanel(ModValue currentMod) => Open<UIMobileCommonUpgradeModBreakPanel>("Agent_Mod_Upgrade_MaxLevel_Up", panel => panel.Show(currentMod));

    /// <summary>An amplifier that is only to be looked at.</summary>
    public void ShowCommonUpgradeModeDetail(ModValue mod) => Open<UIMobileCommonUpgradeModDetailPanel>("Asset_Agent_Mod_Detail_Panel", panel => panel.OnlyDisplay(mod));
}
