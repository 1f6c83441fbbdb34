/*
 * Holds the data of the statistics record: counters, lists of ids and unlock levels, while the
 * other part of the class resets, copies and looks them up. A StatData has two names, that of its
 * property, which Find uses, and the text given to its constructor, which Initialize uses as the
 * key in stat_DicForStat. The groups below differ in how long they last, but nothing in the types
 * enforces it: a counter of a run begins anew only because RunCounters or RunLists names it. The
 * counters are independent numbers, so raising one does not raise its counterpart for life, run or
 * floor.
 */
using System.Collections.Generic;
using Common;

namespace GameLogic;

// What is counted. Runs, floors and rooms begin their counters anew; the rest is for life.
public sealed partial class StatSaveData
{
    // The build that wrote it
    public string version { get; set; } = "";
    public string buildnumber { get; set; } = "";
    public string revision { get; set; } = "";

    /// <summary>Heroes that the build knows.</summary>
    public int heroCount { get; set; } = PlayerSaveData.allHeroIndex.Length;

    // For life
    public StatData stat_maxPassedDifficulty { get; set; } = new("stat_maxPassedDifficulty");

    /// <summary>The highest floor whose boss has fallen.</summary>
    public StatData stat_MaxPassedLevel { get; set; } = new("stat_maxPassedLevel");

    /// <summary>
    /// The two names can differ in case alone, and both lookups tell case apart: Find wants
    /// stat_KillMonsters, stat_DicForStat wants stat_killMonsters.
    /// </summary>
    public StatData stat_KillMonsters { get; set; } = new("stat_killMonsters");
    public StatData stat_KillMonstersByBomb { get; set; } = new("stat_killMonstersByBomb");
    public StatData stat_KillMonstersByItem { get; set; } = new("stat_killMonstersByItem");
    public StatData stat_Dead { get; set; } = new("stat_dead");
    /// <summary>
    /// The key contains a # and so can never equal a property name; it has to be written out where
    /// the dictionary is asked.
    /// </summary>
    public StatData stat_KillBoss01 { get; set; } = new("stat_killBoss#01");
    public StatData stat_KillBoss02 { get; set; } = new("stat_killBoss#02");
    public StatData stat_KillBoss03 { get; set; } = new("stat_killBoss#03");
    public StatData stat_KillBoss04 { get; set; } = new("stat_killBoss#04");
    public StatData stat_Rescue { get; set; } = new("stat_rescue");
    /// <summary>
    /// Cards are counted by grade in separate counters, again with a # in the key.
    /// </summary>
    public StatData stat_UpgradeCard_B { get; set; } = new("stat_upgradeCard#B");
    public StatData stat_UpgradeCard_A { get; set; } = new("stat_upgradeCard#A");
    public StatData stat_UpgradeCard_S { get; set; } = new("stat_upgradeCard#S");
    public StatData stat_buyUpgradeCard { get; set; } = new("stat_buyUpgradeCard");
    public StatData stat_killMonsterByPoison { get; set; } = new("stat_killMonsterByPoison");
    public StatData stat_OpenChest { get; set; } = new("stat_openChest");

    /// <summary>How often, not how many.</summary>
    public StatData stat_PickCoinTimes { get; set; } = new("stat_pickCoinTimes");

    public StatData stat_SecretFind { get; set; } = new("stat_secretFind");

    /// <summary>By floor.</summary>
    public StatData stat_ExploreRoomCount1 { get; set; } = new("stat_exploreRoomCount1");

    /// <summary>
    /// Each floor has its own property, so counting a further floor takes a new property and, to be
    /// found by its key, a new entry in Initialize.
    /// </summary>
    public StatData stat_ExploreRoomCount2 { get; set; } = new("stat_exploreRoomCount2");
    public StatData stat_ExploreRoomCount3 { get; set; } = new("stat_exploreRoomCount3");
    public StatData stat_ExploreRoomCount4 { get; set; } = new("stat_exploreRoomCount4");
    public StatData stat_ExploreRoomCount5 { get; set; } = new("stat_exploreRoomCount5");
    public StatData stat_KillMonstersWithConfuse { get; set; } = new("stat_killMonstersWithConfuse");
    public StatData stat_BombChunk { get; set; } = new("stat_bombChunk");
    /// <summary>
    /// Finished rifts are counted three times over: here, in stat_OneGameFinishRiftCount and in
    /// stat_OneFloorFinishRiftCount. Whoever counts a rift must raise each one that should know of
    /// it.
    /// </summary>
    public StatData stat_FinishRiftCount { get; set; } = new("stat_finishRiftCount");
    public StatData stat_PickItemCount_Chunk { get; set; } = new("stat_pickItemCount_chunk");
    public StatData stat_MissionComplete { get; set; } = new("stat_missionComplete");
    public StatData stat_PlayCount { get; set; } = new("stat_playCount");
    /// <summary>
    /// The key says Count where the property says Num. Initialize does not enter this counter in
    /// stat_DicForStat, so by name it is reached through Find with stat_KillBossNum.
    /// </summary>
    public StatData stat_KillBossNum { get; set; } = new("stat_killBossCount");
    public StatData stat_PickCassette { get; set; } = new("stat_pickCassette");
    public StatData stat_PickCoinNum { get; set; } = new("stat_pickCoinNum");

    // Of a run
    public StatData stat_OneGameGetCoin { get; set; } = new("stat_oneGameGetCoin");
    /// <summary>
    /// A new counter of a run must also be entered in RunCounters, or ResetOneGameStat would carry
    /// its value into the next run and RestoreOneGameStat would not copy it.
    /// </summary>
    public StatData stat_OneGameSpendCoin { get; set; } = new("stat_oneGameSpendCoin");
    public StatData stat_OneGameHeart { get; set; } = new("stat_oneGameHeart");
    public StatData stat_OneGameRescue { get; set; } = new("stat_oneGameRescue");
    public StatData stat_OneGameHpReduce { get; set; } = new("stat_oneGameHpReduce");
    public StatData stat_OneGameGetUpgradeCard { get; set; } = new("stat_oneGameGetUpgradeCard");
    /// <summary>
    /// Here the two names differ by a word: the key ends in Crystal, the property in Chunk.
    /// Renaming one does not rename the other.
    /// </summary>
    public StatData stat_OneGameFindItemsFromChunk { get; set; } = new("stat_oneGameFindItemsFromCrystal");
    public StatData stat_OneGameShieldClear { get; set; } = new("stat_oneGameShieldClear");
    public StatData stat_OneGameBombUse { get; set; } = new("stat_oneGameBombUse");
    public StatData stat_OneGameCoinsSpendOnTigerMachine { get; set; } = new("stat_oneGameCoinsSpendOnTigerMachine");
    public StatData stat_OneGameVitalitySpend { get; set; } = new("stat_oneGameVitalitySpend");
    public StatData stat_OneGameRiftLeftCount { get; set; } = new("stat_oneGameRiftLeftCount");

    /// <summary>Rifts that were left open on the floor before.</summary>
    public StatData stat_OneGameRiftLeftCount_LastFloor { get; set; } = new("stat_oneGameRiftLeftCount_Last");

    public StatData stat_OneGameGetCassette { get; set; } = new("stat_oneGameGetCassette");

    /// <summary>With their minions.</summary>
    public StatData stat_OneGameKillMonsters { get; set; } = new("stat_oneGameKillMonsters");

    /// <summary>Without them.</summary>
    public StatData stat_OneGameKillMonstersAccurate { get; set; } = new("stat_OneGameKillMonstersAccurate");

    public StatData stat_OneGameRoomExplored { get; set; } = new("stat_oneGameRoomExplored");

    /// <summary>Seconds in the time of the simulation; so are those of the floors.</summary>
    public StatData stat_OneGamePlaytime { get; set; } = new("stat_oneGamePlaytime");

    /// <summary>
    /// This key is spelled exactly like the property, unlike many of its neighbours, so a key
    /// cannot be derived from the property name by a rule.
    /// </summary>
    public StatData stat_OneGameBuyUpgradeCard { get; set; } = new("stat_OneGameBuyUpgradeCard");
    /// <summary>
    /// The lists of a run are emptied and refilled in place, and a new one must be entered in
    /// RunLists. SetOneGameUnlockStat copies this list and the next two without the rest of the
    /// run.
    /// </summary>
    public List<int> stat_OneGameUnlockAssetID { get; set; } = [];
    public List<int> stat_OneGameUnlockUpgradeCardID { get; set; } = [];
    public List<int> stat_OneGameUnlockHeroIndex { get; set; } = [];
    public List<int> stat_OneGameItemUseID { get; set; } = [];
    /// <summary>
    /// Belongs to the run: ResetOneFloorStat leaves it alone, so its entries outlast a change of
    /// floor.
    /// </summary>
    public List<int> stat_OneGameRoomExploredEveryLevel { get; set; } = [];
    public StatData stat_OneGameKillBossNum { get; set; } = new("stat_OneGameKillBossNum");
    public StatData stat_OneGameFinishRiftCount { get; set; } = new("stat_OneGameFinishRiftCount");
    public StatData stat_OneGameQuestionRoomNum { get; set; } = new("stat_OneGameQuestionRoomNum");
    public StatData stat_OneGameUseBonfire { get; set; } = new("stat_OneGameUseBonfire");
    public List<int> stat_OneGamePlaytimeEveryLevel { get; set; } = [];

    // Of a floor and of a room
    public StatData stat_OneRoomItemUse { get; set; } = new("stat_oneRoomItemUse");
    /// <summary>
    /// Not part of RunCounters, so it is set to 0 by ResetOneFloorStat and not by ResetOneGameStat.
    /// </summary>
    public StatData stat_OneFloorHpReduce { get; set; } = new("stat_oneFloorHpReduce");
    public StatData stat_OneFloorFinishRiftCount { get; set; } = new("stat_OneFloorFinishRiftCount");
    public StatData stat_OneFloorPickCoin { get; set; } = new("stat_OneFloorPickCoin");

    // What was ever used, met or found
    public List<int> weaponsUseStat { get; set; } = [];
    /// <summary>
    /// A list takes the same id twice if it is added directly; AddOnce is what checks for it.
    /// </summary>
    public List<int> itemUseStat { get; set; } = [];
    public List<int> bombModUseStat { get; set; } = [];
    /// <summary>
    /// A set refuses duplicates by itself, but AddOnce still matters here, since it also keeps
    /// replays from adding anything.
    /// </summary>
    public HashSet<int> upgradeCardsUseStat { get; set; } = [];

    /// <summary>By monster.</summary>
    public Dictionary<int, int> killMonsterCountStat { get; set; } = [];

    public List<string> interactedRelic { get; set; } = [];
    public List<DamageType> receiveDamageTypeList { get; set; } = [];
    public List<int> meetAllSceneExtension { get; set; } = [];
    public HashSet<int> pickedAssetIdList { get; set; } = [];
    public HashSet<int> discoveredMonsterIdList { get; set; } = [];

    // What is unlocked

    /// <summary>The server's, by the first level of a chip; above 0 it is unlocked.</summary>
    public ObservableMap<int, int> upgradecardLevel { get; } = new();

    /// <summary>The same of weapons and items.</summary>
    public ObservableMap<int, int> assetLevel { get; } = new();

    /// <summary>Unlocks that have happened.</summary>
    public List<int> finishEventIdList { get; set; } = [];

    /// <summary>
    /// No reset or restore of a run, floor or room touches this flag.
    /// </summary>
    public bool unluckVendor { get; set; }
}
