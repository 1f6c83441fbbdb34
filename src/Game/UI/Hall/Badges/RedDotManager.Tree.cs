/*
 * Builds the tree of badges when ReBuildNodeTree calls AddTree, after the old nodes and their
 * subscriptions are cleared. Each node joins a dotted path with an optional count and a source
 * that says when to count again. A source merely marks its node and the ancestors dirty; the next
 * Update recounts from the root, where a total is a node's own count plus those of its children.
 * The save and the tables are read while building, so they must be loaded by then.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;

namespace Brindlex.UI;

// All places of the hall that may want the player's attention. A screen hands in how it counts its own reasons; a place
// without a count only gathers what lies below it.
public static partial class RedDotManager
{
    /// <summary>
    /// The dots alone decide what lies below what: a node's parent is its path up to the last dot.
    /// Update starts its recount at this path, so it must be in the tree.
    /// </summary>
    public const string Path_Root = "root";
    public const string Path_Root_AFK = "root.afk";
    public const string Path_Root_AFK_Daily = "root.afk.daily";
    public const string Path_Root_AFK_Upgrade = "root.afk.upgrade";
    /// <summary>
    /// A sibling of root.afk, not a child, as no dot parts the words; its count goes straight to
    /// the root.
    /// </summary>
    public const string Path_Root_AFKAward = "root.afkaward";
    public const string Path_Root_RapidAFK = "root.rapidafk";
    public const string Path_Root_Friend = "root.friend";
    public const string Path_Root_Friend_Reward = "root.friend.reward";
    public const string Path_Root_Friend_New = "root.friend.new";
    public const string Path_Root_Map_Invite = "root.map.invite";
    public const string Path_Root_Lab = "root.lab";
    /// <summary>
    /// Lies directly below the root in spite of its name, so upgrades counted here don't reach a
    /// badge on root.lab.
    /// </summary>
    public const string Path_Root_Lab_Dungeon = "root.dungeon";
    public const string Path_Root_Lab_Weapon = "root.lab.weapon";
    public const string Path_Root_Lab_Chip = "root.lab.chip";
    public const string Path_Root_EndlessBattle = "root.endlessbattle";
    public const string Path_Root_EndlessBattle_Pass = "root.endlessbattle.pass";
    public const string Path_Root_EndlessBattle_Pass_First = "root.endlessbattle.pass.first";
    public const string Path_Root_Agent = "root.agent";
    public const string Path_Root_Agent_Equip = "root.agent.equip";
    public const string Path_Root_Agent_Empty = "root.agent.empty";
    public const string Path_Root_Agent_Hero = "root.agent.hero";
    public const string Path_Root_Agent_Mod = "root.agent.mod";
    public const string Path_Root_FirstRecharge = "root.firstrecharge";
    public const string Path_Root_FirstRecharge_Award = "root.firstrecharge.award";
    public const string Path_Root_FirstRecharge_Login = "root.firstrecharge.login";
    public const string Path_Root_Shop = "root.shop";
    public const string Path_Root_Shop_Free = "root.shop.free";
    public const string Path_Root_Shop_Ad = "root.shop.ad";
    public const string Path_Root_Shop_VipCard = "root.shop.vipcard";
    public const string Path_Root_Gacha = "root.gacha";
    public const string Path_Root_Mail = "root.mail";
    public const string Path_Root_Mission = "root.mission";
    public const string Path_Root_Mission_Daily = "root.mission.daily";
    public const string Path_Root_Mission_Weekly = "root.mission.weekly";
    public const string Path_Root_Mission_Main = "root.mission.main";
    public const string Path_Root_Bag = "root.bag";
    public const string Path_Root_Bag_Material_Fragment = "root.bag.material.fragment";
    public const string Path_Root_SevenDay = "root.sevenday";
    public const string Path_Root_BattlePass = "root.battlepass";
    public const string Path_Root_BattlePass_First = "root.battlepass.first";

    private static void AddTree()
    {
        // Comes first, since any other path would create the root as its missing parent, and
        // adding it after that would be logged as a duplicate.
        AddNodeByPath(Path_Root);
        AddIdleWork();
        AddLab();
        PortraitUIMobileAgentDetailPanel.AddBadges();
        AddStore();
        AddRewards();
        AddFriends();
    }

    /// <summary>A door that is still locked asks for nobody.</summary>
    private static Func<int> Behind(UnlockFunction door, Func<int> count) => () => PortraitUIMoblieFunctionButton.IsOpen(door) ? count() : 0;

    private static void AddIdleWork()
    {
        // The door is asked at each count, not while building, so once it opens the badge can
        // appear at the next ten-second recount.
        AddNodeByPath(Path_Root_AFK_Daily, Behind(UnlockFunction.UFAFK, PortraitUIMobileDailyAdRewardSlot.GetRedDotNum), RedDotSources.Every(10));
        // Has no count of its own and sums its items: with counts of 1, 0 and 1 below it, it shows
        // 2.
        AddNodeByPath(Path_Root_AFK_Upgrade);
        foreach (var item in PortraitUIMobileAFKPanel.AllItems)
        {
            AddNodeByPath($"{Path_Root_AFK_Upgrade}.{item}", () => PortraitUIMobileAFKUpgradeSlot.GetRedDotNum(item), RedDotSources.When(PlayerSaveData.Current.currPassedChapter, PlayerSaveData.Current.currPassedEpisode, PlayerSaveData.Current.mineUAV, PlayerSaveData.Current.items));
        }

        AddNodeByPath(Path_Root_RapidAFK, PortraitUIMobileRapidAFKDetailPanel.GetRedDotNum, RedDotSources.Every(1));
        AddNodeByPath(Path_Root_AFKAward, PortrailUIMobileLevelMapPage.GetAFKCollectRedDotNum, RedDotSources.Every(10));
        // Must stay ahead of its child in the next line. The child would otherwise create this
        // path without a count, and adding it later would be refused, losing the count.
        AddNodeByPath(Path_Root_EndlessBattle_Pass, PortraitUIMobileTowerBraveMark.GetRedDotNum, RedDotSources.Every(1));
        AddNodeByPath(Path_Root_EndlessBattle_Pass_First, PortraitUIMobileTowerBraveMark.GetFirstClickRedDotNum, RedDotSources.Every(1));
    }

    private static void AddLab()
    {
        var save = PlayerSaveData.Current;
        // One source for many nodes, yet each node that is added subscribes anew and marks its own
        // path. A change to any of these five values makes all nodes built with it count again,
        // once per Update however many values changed. The subscriptions hang on the objects read
        // here; a save with other objects needs the tree rebuilt.
        var changed = RedDotSources.When(save.cassette, save.items, save.accountLevel, save.statData.assetLevel, save.statData.upgradecardLevel);
        foreach (var upgrade in CommonUpgradeDatabase.Instance.GetCommonUpgradeDataList())
        {
            AddNodeByPath($"{Path_Root_Lab_Dungeon}.{upgrade.DataId}", () => UIMobileCommonUpgradePanel.GetRedDotNum(upgrade.DataId), changed);
        }

        // Weapons that aren't root assets get no node, so nothing is counted for them here.
        foreach (var weapon in AssetDatabase.Instance.GetAllWeapon(false).FindAll(static weapon => weapon.IsRootAsset))
        {
            AddNodeByPath($"{Path_Root_Lab_Weapon}.{weapon.DataId}", Behind(UnlockFunction.UFResearch, () => PortraitUIMobileWeaponUpgrader.GetRedDotNum(weapon)), changed);
        }

        foreach (var chip in UpgradeCardDatabase.Instance.GetAllUpgradeCards(true))
        {
            AddNodeByPath($"{Path_Root_Lab_Chip}.{chip.DataId}", Behind(UnlockFunction.UFResearch, () => UIMobileChipUpgrader.GetRedDotNum(chip)), changed);
        }

        // Neither root.bag nor root.bag.material is added by name in these methods; a missing
        // parent is created on the way, without a count.
        AddNodeByPath(Path_Root_Bag_Material_Fragment, PortrailUIMobileBag.GetFragmentRedDotNum, RedDotSources.When(save.items));
    }

    private static void AddStore()
    {
        AddNodeByPath(Path_Root_FirstRecharge_Award, PortraitUIMobileFirstRecharge.GetAwardRedDotNum, RedDotSources.When(PlayerSaveData.Current.activityInfo));
        AddNodeByPath(Path_Root_FirstRecharge_Login);
        PortraitUIMobileShopPanel.AddBadges();
        foreach (var card in VIPCardManager.Instance.GetAllItem())
        {
            AddNodeByPath($"{Path_Root_Shop_VipCard}.{card.ID}", () => PortraitUIMobileShopVipCard.GetRedDotNum(card.ID), RedDotSources.Every(1));
        }
    }

    private static void AddRewards()
    {
        // Reduced to IDs so that one method can serve the rows of three different tables.
        AddMissions(Path_Root_Mission_Daily, MissionType.Daily, DailyTaskManager.Instance.GetAllItem().ConvertAll(static row => row.ID));
        AddMissions(Path_Root_Mission_Weekly, MissionType.Weekly, WeeklyTaskManager.Instance.GetAllItem().ConvertAll(static row => row.ID));
        AddMissions(Path_Root_Mission_Main, MissionType.Main, MainTaskManager.Instance.GetAllItem().ConvertAll(static row => row.ID));
        AddNodeByPath(Path_Root_SevenDay, PortraitUIMobileSevenDayAwardPanel.GetRedDotNum, RedDotSources.When(PlayerSaveData.Current.activityInfo));
        AddNodeByPath(Path_Root_BattlePass, PortraitUIMobileMainBattlePassPanel.GetRedDotNum, RedDotSources.Every(3));
        // Counts 1 until the path is in the click history. If the pass itself counts 2, its badge
        // totals 3, and 2 once MarkNodeClicked has recorded this path in the history, which also
        // marks it dirty.
        AddNodeByPath(Path_Root_BattlePass_First, static () => ClickedInHistory(Path_Root_BattlePass_First) ? 0 : 1, RedDotSources.When(onLoadNotification));
        AddNodeByPath(Path_Root_Mail, static () => MailBadge.Unread, MailBadge.Watch);
    }

    private static void AddMissions(string path, MissionType type, List<int> tasks)
    {
        foreach (var task in tasks)
        {
            // Tasks 3 and 7 of the daily missions become root.mission.daily.3 and
            // root.mission.daily.7, and their parent sums them.
            AddNodeByPath($"{path}.{task}", () => MissionRequests.GetMissionRedDotNum(type, task), RedDotSources.When(PlayerSaveData.Current.missions));
        }

        // Main missions get no node for activeness. For the others it stands beside the tasks, and
        // its word can't clash with their numbers.
        if (type != MissionType.Main)
        {
            AddNodeByPath(path + ".activeness", () => MissionRequests.GetActivenessRedDotNum(type), RedDotSources.When(PlayerSaveData.Current.missionActiveness));
        }
    }

    private static void AddFriends()
    {
        // The list also tells who has applied.
        KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, null);
        // Nothing here waits for the friend list; counting anew each second picks up what arrives
        // later.
        AddNodeByPath(Path_Root_Friend_Reward, UIMobileFriends.GetRewardRedDotNum, RedDotSources.Every(1));
        AddNodeByPath(Path_Root_Friend_New, UIMobileFriends.GetRequestRedDotNum, RedDotSources.Every(1));
        // The count is the length of the list, so three invitations add 3 to root.map and to the
        // root.
        AddNodeByPath(Path_Root_Map_Invite, static () => MatchmakingInviteManager.Instance.ReveiveInviteList.Count, RedDotSources.Every(1));
    }
}
