using System;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using pbs;
using purchase;

namespace Brindlex;

// Missions, mail, and what the player is given.
public sealed partial class PortailtHallUIManager
{
    public void ShowMission() => Open("MP_Mission");

    public void ShowSevenDay()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_SevenDay);
        Open("MP_7_Day");
    }

    /// <summary>Whether the way to a page is open; if not the player is told when.</summary>
    public static bool AskWay(JumpPage page) => page switch
    {
        JumpPage.JPGacha => PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFGacha),
        JumpPage.JPLabWeaponUpgrade or JumpPage.JPLabChipUpgrade => PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFResearch),
        JumpPage.JPAFK => PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFAFK),
        JumpPage.JPRapidAFK => PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFRapidAFK),
        JumpPage.JPTower => PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFTower),
        _ => true,
    };

    /// <summary>Where a task can be done.</summary>
    public void JumpTo(JumpPage page)
    {
        switch (page)
        {
            case JumpPage.JPAgentVA: ShowAgentDetail(1); break;
            case JumpPage.JPAgentMod: ShowAgentDetail(2); break;
            case JumpPage.JPAgentHero: ShowAgentDetail(0); break;
            case JumpPage.JPGacha: ShowGachaPanel(); break;
            case JumpPage.JPFriend: ShowFriendsPanel(); break;
            case JumpPage.JPLabWeaponUpgrade: ShowInLab(ShowWeaponUpgrade); break;
            case JumpPage.JPLabChipUpgrade: ShowInLab(ShowChipUpgrade); break;
            case JumpPage.JPAFK: ShowAFK(); break;
            case JumpPage.JPRapidAFK: ShowRapidAFK(); break;
            case JumpPage.JPShop: ShowShopPanel(); break;
            case JumpPage.JPLevelMap:
                ShowLevelMap();
                GetWindow<PortrailUIMobileLevelMapPage>()?.PlanetStartGame();
                break;
            case JumpPage.JPTower: ShowTowerPanel(); break;
        }
    }

    public void ShowDeeds() => Open("MP_Deeds");

    public void ShowAFK() => Open("MP_AFK");

    public void ShowRapidAFK()
    {
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFRapidAFK))
        {
            RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_RapidAFK);
            Open("MP_AFK_Detail_Panel");
        }
    }

    public void ShowAFKAwardPanel()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_AFKAward);
        Open<UIWindowBase>("MP_AFK_Take_Asset", _ =>
        {
            if (isTelling)
            {
                // Nobody has asked for it.
                UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
            }
        });
    }

    /// <summary>Who was away for long is shown at once what his drones have dug.</summary>
    private static bool HasAFKTake()
    {
        var save = PlayerSaveData.Current;
        return save.mineUAV.Any(static drone => drone.Value.ProductNum(drone.Key) > 0)
            && -save.lastMineUAVCollectTime.TimeLeft().TotalMinutes >= AFKJumpIntervalTimeManager.Instance.GetItem(1).OfflineJumpInterval;
    }

    public void ShowAccountLevelUp(int previousLevel, int currentLevel, GetItemInfo getItems)
    {
        var save = PlayerSaveData.Current;
        if (save.toldLevel < previousLevel && news.Count == 0)
        {
            // In the menu of broad screens nobody has told him of an earlier rise: he hears of both.
            (previousLevel, getItems) = (save.toldLevel, AwardsOfLevels(save.toldLevel, currentLevel));
        }

        Open<UIMobileAccountLevelUp>("M_Account_Level_Up", null, panel => panel.RefreshUI(previousLevel, currentLevel, getItems));
        GetWindow<PortrailUIMobileLevelMapPage>()?.RefreshDoors();

        // An earlier rise may have waited for its turn.
        save.toldLevel = Math.Max(save.toldLevel, currentLevel);
        SaveManager.SaveAllData(save, true);
    }

    /// <summary>What the account got with all levels from one to another.</summary>
    private static GetItemInfo AwardsOfLevels(int before, int now)
    {
        var diamonds = AccountLevelManager.Instance.GetAllItem().Where(row => row.Level > before && row.Level <= now).Sum(static row => row.AwardDiamond);
        return new() { getItems = diamonds > 0 ? new() { [GameConfig.Item_Material_Diamond_ID] = diamonds } : [] };
    }

    public void ShowAwardItemDetail(int item) => Open<UIMobileAwardItemDetail>("M_AwardItem_Detail", panel => panel.RefreshUI(item));

    /// <param name="show">Without it the window goes out of sight; on top it keeps its place there until the way back is taken.</param>
    public void ShowChestAwardPanel(bool show)
    {
        if (show)
        {
            Open("MP_Chest");
        }
        else if (GetWindow<UIMobileChestAwardPanel>()?.window is { } chests)
        {
            chests.Hide();
            if (hallStack.TryPeek(out var top) && top != chests)
            {
                top.Transform.SetAsLastSibling();
                top.Show();
            }
        }
    }

    public void ShowCommonCongratulationHint(string text) => Open<PortraitUIMobileCommonCongratulationPanel>("Common_Congratulations_Yellow", panel => panel.ShowHint(text));

    public void ShowNewAssetChipPanel() => Open("MP_New_Weapon_Chip_Unlock");

    public void ShowNewFunctionPanel() => Open("MP_New_Unlock");

    /// <summary>The player has been shown this, so that it is no longer among the news of his next return.</summary>
    public static void MarkTold(PlayerRequestMarkTipWatched shown) => ServiceNetworkManager.Instance.Service?.MarkTipWatchedAsync(shown, static (head, reply) =>
    {
        if (head.Errno == 0)
        {
            PlayerSaveData.Current.SaveNewUnlockInfo(reply.newUnlockInfo);
        }
    }, false);

    public void ShowMail()
    {
        MailBadge.Clear();
        Open("MP_Mail");
    }

    public void ShowMailDetail(MailData mail) => Open<UIMobileMailDetail>("MP_Mail_Detail", window => window.SetMailItem(mail));
}
