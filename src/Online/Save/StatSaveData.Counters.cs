using System.Collections.Generic;
using Common;

namespace GameLogic;

// What is counted. "OneGame", "OneFloor" and "OneRoom" begin anew with a run, a floor, a room; the rest is for life.
public sealed partial class StatSaveData
{
    /// <summary>Build version, stamped at every save.</summary>
    public string version { get; set; } = "";

    /// <summary>Build number, stamped at every save.</summary>
    public string buildnumber { get; set; } = "";

    /// <summary>Build revision, stamped at every save.</summary>
    public string revision { get; set; } = "";

    /// <summary>5 at creation.</summary>
    public int heroCount { get; set; } = 5;

    /// <summary>Highest difficulty completed.</summary>
    public StatData stat_maxPassedDifficulty { get; set; } = new("stat_maxPassedDifficulty");

    /// <summary>Highest floor level whose boss room was cleared.</summary>
    public StatData stat_MaxPassedLevel { get; set; } = new("stat_maxPassedLevel");

    /// <summary>Monsters killed.</summary>
    public StatData stat_KillMonsters { get; set; } = new("stat_killMonsters");

    /// <summary>Monsters killed by bombs.</summary>
    public StatData stat_KillMonstersByBomb { get; set; } = new("stat_killMonstersByBomb");

    /// <summary>Monsters killed by items.</summary>
    public StatData stat_KillMonstersByItem { get; set; } = new("stat_killMonstersByItem");

    /// <summary>Deaths.</summary>
    public StatData stat_Dead { get; set; } = new("stat_dead");

    /// <summary>Kills of boss 1.</summary>
    public StatData stat_KillBoss01 { get; set; } = new("stat_killBoss#01");

    /// <summary>Kills of boss 2.</summary>
    public StatData stat_KillBoss02 { get; set; } = new("stat_killBoss#02");

    /// <summary>Kills of boss 3.</summary>
    public StatData stat_KillBoss03 { get; set; } = new("stat_killBoss#03");

    /// <summary>Kills of boss 4.</summary>
    public StatData stat_KillBoss04 { get; set; } = new("stat_killBoss#04");

    /// <summary>Rescues.</summary>
    public StatData stat_Rescue { get; set; } = new("stat_rescue");

    /// <summary>Upgrade cards of rarity B taken from the energy chip offer.</summary>
    public StatData stat_UpgradeCard_B { get; set; } = new("stat_upgradeCard#B");

    /// <summary>Same, rarity A.</summary>
    public StatData stat_UpgradeCard_A { get; set; } = new("stat_upgradeCard#A");

    /// <summary>Same, rarity S.</summary>
    public StatData stat_UpgradeCard_S { get; set; } = new("stat_upgradeCard#S");

    /// <summary>Upgrade cards bought at obelisks.</summary>
    public StatData stat_buyUpgradeCard { get; set; } = new("stat_buyUpgradeCard");

    /// <summary>Monsters that died of poison.</summary>
    public StatData stat_killMonsterByPoison { get; set; } = new("stat_killMonsterByPoison");

    /// <summary>Chests opened.</summary>
    public StatData stat_OpenChest { get; set; } = new("stat_openChest");

    /// <summary>Coin pick-ups.</summary>
    public StatData stat_PickCoinTimes { get; set; } = new("stat_pickCoinTimes");

    /// <summary>Secret rooms found.</summary>
    public StatData stat_SecretFind { get; set; } = new("stat_secretFind");

    /// <summary>Rooms explored on floor 1.</summary>
    public StatData stat_ExploreRoomCount1 { get; set; } = new("stat_exploreRoomCount1");

    /// <summary>Same, floor 2.</summary>
    public StatData stat_ExploreRoomCount2 { get; set; } = new("stat_exploreRoomCount2");

    /// <summary>Same, floor 3.</summary>
    public StatData stat_ExploreRoomCount3 { get; set; } = new("stat_exploreRoomCount3");

    /// <summary>Same, floor 4.</summary>
    public StatData stat_ExploreRoomCount4 { get; set; } = new("stat_exploreRoomCount4");

    /// <summary>Same, floor 5.</summary>
    public StatData stat_ExploreRoomCount5 { get; set; } = new("stat_exploreRoomCount5");

    /// <summary>Monsters killed while the player was confused.</summary>
    public StatData stat_KillMonstersWithConfuse { get; set; } = new("stat_killMonstersWithConfuse");

    /// <summary>Chunks destroyed by bombs.</summary>
    public StatData stat_BombChunk { get; set; } = new("stat_bombChunk");

    /// <summary>Rifts finished.</summary>
    public StatData stat_FinishRiftCount { get; set; } = new("stat_finishRiftCount");

    /// <summary>Items picked up from crystal chunks.</summary>
    public StatData stat_PickItemCount_Chunk { get; set; } = new("stat_pickItemCount_chunk");

    /// <summary>Runs completed.</summary>
    public StatData stat_MissionComplete { get; set; } = new("stat_missionComplete");

    /// <summary>Runs played.</summary>
    public StatData stat_PlayCount { get; set; } = new("stat_playCount");

    /// <summary>Bosses killed.</summary>
    public StatData stat_KillBossNum { get; set; } = new("stat_killBossCount");

    /// <summary>Cassettes picked up.</summary>
    public StatData stat_PickCassette { get; set; } = new("stat_pickCassette");

    /// <summary>Coins picked up, by number.</summary>
    public StatData stat_PickCoinNum { get; set; } = new("stat_pickCoinNum");

    /// <summary>Coins gained in the run.</summary>
    public StatData stat_OneGameGetCoin { get; set; } = new("stat_oneGameGetCoin");

    /// <summary>Coins spent in the run.</summary>
    public StatData stat_OneGameSpendCoin { get; set; } = new("stat_oneGameSpendCoin");

    /// <summary>Hearts picked up in the run.</summary>
    public StatData stat_OneGameHeart { get; set; } = new("stat_oneGameHeart");

    /// <summary>Rescues in the run.</summary>
    public StatData stat_OneGameRescue { get; set; } = new("stat_oneGameRescue");

    /// <summary>Hit-point losses in the run.</summary>
    public StatData stat_OneGameHpReduce { get; set; } = new("stat_oneGameHpReduce");

    /// <summary>Upgrade cards gained in the run.</summary>
    public StatData stat_OneGameGetUpgradeCard { get; set; } = new("stat_oneGameGetUpgradeCard");

    /// <summary>Items found in crystal chunks in the run.</summary>
    public StatData stat_OneGameFindItemsFromChunk { get; set; } = new("stat_oneGameFindItemsFromCrystal");

    /// <summary>Shield clears in the run.</summary>
    public StatData stat_OneGameShieldClear { get; set; } = new("stat_oneGameShieldClear");

    /// <summary>Bombs used in the run.</summary>
    public StatData stat_OneGameBombUse { get; set; } = new("stat_oneGameBombUse");

    /// <summary>Coins spent on the slot machine in the run.</summary>
    public StatData stat_OneGameCoinsSpendOnTigerMachine { get; set; } = new("stat_oneGameCoinsSpendOnTigerMachine");

    /// <summary>Vitality spent in the run.</summary>
    public StatData stat_OneGameVitalitySpend { get; set; } = new("stat_oneGameVitalitySpend");

    /// <summary>Rifts still open in the run.</summary>
    public StatData stat_OneGameRiftLeftCount { get; set; } = new("stat_oneGameRiftLeftCount");

    /// <summary>Value of the previous counter when the player last left a floor.</summary>
    public StatData stat_OneGameRiftLeftCount_LastFloor { get; set; } = new("stat_oneGameRiftLeftCount_Last");

    /// <summary>Cassettes gained in the run.</summary>
    public StatData stat_OneGameGetCassette { get; set; } = new("stat_oneGameGetCassette");

    /// <summary>Monsters killed in the run, minions included.</summary>
    public StatData stat_OneGameKillMonsters { get; set; } = new("stat_oneGameKillMonsters");

    /// <summary>Monsters killed in the run, minions not counted.</summary>
    public StatData stat_OneGameKillMonstersAccurate { get; set; } = new("stat_OneGameKillMonstersAccurate");

    /// <summary>Rooms explored in the run.</summary>
    public StatData stat_OneGameRoomExplored { get; set; } = new("stat_oneGameRoomExplored");

    /// <summary>Play time of the run in whole seconds of logic time.</summary>
    public StatData stat_OneGamePlaytime { get; set; } = new("stat_oneGamePlaytime");

    /// <summary>Upgrade cards bought in the run.</summary>
    public StatData stat_OneGameBuyUpgradeCard { get; set; } = new("stat_OneGameBuyUpgradeCard");

    /// <summary>Assets unlocked in the run.</summary>
    public List<int> stat_OneGameUnlockAssetID { get; set; } = [];

    /// <summary>Upgrade cards unlocked in the run.</summary>
    public List<int> stat_OneGameUnlockUpgradeCardID { get; set; } = [];

    /// <summary>Heroes unlocked in the run.</summary>
    public List<int> stat_OneGameUnlockHeroIndex { get; set; } = [];

    /// <summary>Items used in the run.</summary>
    public List<int> stat_OneGameItemUseID { get; set; } = [];

    /// <summary>Number of explored scenes at each floor change, one entry per floor.</summary>
    public List<int> stat_OneGameRoomExploredEveryLevel { get; set; } = [];

    /// <summary>Bosses killed in the run.</summary>
    public StatData stat_OneGameKillBossNum { get; set; } = new("stat_OneGameKillBossNum");

    /// <summary>Rifts finished in the run.</summary>
    public StatData stat_OneGameFinishRiftCount { get; set; } = new("stat_OneGameFinishRiftCount");

    /// <summary>Question rooms met in the run.</summary>
    public StatData stat_OneGameQuestionRoomNum { get; set; } = new("stat_OneGameQuestionRoomNum");

    /// <summary>Bonfires used in the run.</summary>
    public StatData stat_OneGameUseBonfire { get; set; } = new("stat_OneGameUseBonfire");

    /// <summary>Logic time in whole seconds at each floor change, one entry per floor.</summary>
    public List<int> stat_OneGamePlaytimeEveryLevel { get; set; } = [];

    /// <summary>Items used in the current room.</summary>
    public StatData stat_OneRoomItemUse { get; set; } = new("stat_oneRoomItemUse");

    /// <summary>Hit points lost on the current floor.</summary>
    public StatData stat_OneFloorHpReduce { get; set; } = new("stat_oneFloorHpReduce");

    /// <summary>Rifts finished on the current floor.</summary>
    public StatData stat_OneFloorFinishRiftCount { get; set; } = new("stat_OneFloorFinishRiftCount");

    /// <summary>Coins picked up on the current floor.</summary>
    public StatData stat_OneFloorPickCoin { get; set; } = new("stat_OneFloorPickCoin");

    /// <summary>Weapons used.</summary>
    public List<int> weaponsUseStat { get; set; } = [];

    /// <summary>Items used.</summary>
    public List<int> itemUseStat { get; set; } = [];

    /// <summary>Bomb mods used.</summary>
    public List<int> bombModUseStat { get; set; } = [];

    /// <summary>Upgrade cards taken.</summary>
    public HashSet<int> upgradeCardsUseStat { get; set; } = [];

    /// <summary>Kill count per monster data id, raised by one per kill.</summary>
    public Dictionary<int, int> killMonsterCountStat { get; set; } = [];

    /// <summary>Relics interacted with.</summary>
    public List<string> interactedRelic { get; set; } = [];

    /// <summary>Kinds of special damage received.</summary>
    public List<DamageType> receiveDamageTypeList { get; set; } = [];

    /// <summary>Scene extension kinds met.</summary>
    public List<int> meetAllSceneExtension { get; set; } = [];

    /// <summary>Chip unlock level by root card id.</summary>
    public ObservableMap<int, int> upgradecardLevel { get; } = new();

    /// <summary>Asset unlock level by root asset id.</summary>
    public ObservableMap<int, int> assetLevel { get; } = new();

    /// <summary>Assets picked up.</summary>
    public HashSet<int> pickedAssetIdList { get; set; } = [];

    /// <summary>Monsters met.</summary>
    public HashSet<int> discoveredMonsterIdList { get; set; } = [];

    /// <summary>Ids of unlock events already finished.</summary>
    public List<int> finishEventIdList { get; set; } = [];

    /// <summary>False at creation.</summary>
    public bool unluckVendor { get; set; }
}
