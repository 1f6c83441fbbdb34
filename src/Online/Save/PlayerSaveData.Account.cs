using System.Collections.Generic;
using System.Text.Json.Serialization;
using Brindlex.UI;
using Common;
using purchase;

namespace GameLogic;

// The account as the server last told it. Screens watch what is observable.
public sealed partial class PlayerSaveData
{
    public static readonly int[] allHeroIndex = [0, 1, 2, 3, 4];

    /// <summary>Tutorial progress: key is a TutorialStepType value, value is the step reached in that tutorial.</summary>
    [JsonIgnore]
    public Dictionary<int, int> currentTutorialFinishStep { get; set; }

    /// <summary>Player's nickname.</summary>
    [JsonIgnore]
    public string nickName { get; set; }

    /// <summary>Account creation time.</summary>
    [JsonIgnore]
    public ulong createTime { get; set; }

    /// <summary>Soft currency (cassettes).</summary>
    [JsonIgnore]
    public Observable<int> cassette { get; } = new();

    /// <summary>Premium currency (diamonds).</summary>
    [JsonIgnore]
    public Observable<int> diamond { get; } = new();

    /// <summary>Number of failed runs; the hall tutorial's trigger rules read it.</summary>
    [JsonIgnore]
    public int missionFailedTimes { get; set; }

    /// <summary>Index (0 to 4) of the selected hero.</summary>
    [JsonIgnore]
    public int lastSelectIndex { get; set; } = 2;

    /// <summary>Number of runs played.</summary>
    [JsonIgnore]
    public int playCount { get; set; }

    /// <summary>The hall's unlucky vendor character is unlocked.</summary>
    [JsonIgnore]
    public bool unluckVendor { get; set; }

    /// <summary>Account common-upgrade id to level reached.</summary>
    [JsonIgnore]
    public Dictionary<int, int> commonUpgradeLevelMap { get; set; } = [];

    /// <summary>Supply-box kind (1 to 4) to value taken from the boxes of the current run.</summary>
    [JsonIgnore]
    public Dictionary<int, int> initialSupplyMap { get; set; } = [];

    /// <summary>Indexes of the unlocked heroes (heroes whose level is above 0), in the order of the hero map of the last full info or reply.</summary>
    [JsonIgnore]
    public List<int> unlockHeroIndex { get; set; } = [];

    /// <summary>Level of the void-artifact bag capacity.</summary>
    [JsonIgnore]
    public int voidArtifactMaxSizeLevel { get; set; }

    /// <summary>Level of the mod bag capacity (row key of ModMaxSizeConfig).</summary>
    [JsonIgnore]
    public int modMaxSizeLevel { get; set; }

    /// <summary>Account-wide agent super level and its experience.</summary>
    [JsonIgnore]
    public LevelInfo superLevel { get; set; } = new();

    /// <summary>Hero index to level and experience, for unlocked heroes only.</summary>
    [JsonIgnore]
    public Dictionary<int, LevelInfo> heroLevel { get; set; } = [];

    /// <summary>Hero index to the mods equipped on that hero, keyed by slot index.</summary>
    [JsonIgnore]
    public Dictionary<int, Dictionary<HeroInfoModSlotKey, ModValue>> heroModInSlot { get; set; } = [];

    /// <summary>Mods in the bag, keyed by mod id (ModValue.id).</summary>
    [JsonIgnore]
    public ObservableMap<int, ModValue> commonUpgradeMod { get; } = new();

    /// <summary>Void artifacts in the bag, keyed by artifact id (VoidArtifactValue.id).</summary>
    [JsonIgnore]
    public ObservableMap<int, VoidArtifactValue> voidArtifactInBag { get; } = new();

    /// <summary>Equipped void artifacts, keyed by equipment slot index.</summary>
    [JsonIgnore]
    public ObservableMap<int, VoidArtifactValue> voidArtifactOnBody { get; } = new();

    /// <summary>Asset ids the player has used at least once.</summary>
    [JsonIgnore]
    public List<int> statAssetUsed { get; set; } = [];

    /// <summary>Shop id to shop state (level, next reset time, bought counts, refresh count).</summary>
    [JsonIgnore]
    public Dictionary<int, ShopInfo> shopInfos { get; set; }

    /// <summary>Gift packs currently offered.</summary>
    [JsonIgnore]
    public List<ShopGiftData> shopGifts { get; set; }

    /// <summary>Newly offered gift packs not yet shown to the player.</summary>
    [JsonIgnore]
    public List<ShopGiftData> newGetShopGift { get; set; }

    /// <summary>Local-clock ticks (100 ns units) of the last SaveGiftInfo.</summary>
    [JsonIgnore]
    public long lastGiftInfoUpdateTime { get; set; } = long.MinValue;

    /// <summary>Account level and experience.</summary>
    [JsonIgnore]
    public Observable<AccountLevelInfo> accountLevel { get; } = new(new AccountLevelInfo());

    /// <summary>Fixed rewards of the battle being started (battle id, rift and choice awards, boss drops): cleared before a single-player start, filled from the battle-start reply, copied into the battle-start data and into the checkpoint.</summary>
    [JsonIgnore]
    public BattleFixedReward battleFixedReward { get; set; } = new();

    /// <summary>Ids of artifacts the player has ever held; handed to the gacha reveal.</summary>
    [JsonIgnore]
    public HashSet<int> artifactHeld { get; set; } = [];

    /// <summary>Renames used.</summary>
    [JsonIgnore]
    public int renameCount { get; set; }

    /// <summary>Chapter battle pass: bought flag and the sets of unlocked chapters and of chapters whose free or paid award was received.</summary>
    [JsonIgnore]
    public ChapterBattlePassData chapterBattlePassData { get; set; } = new();

    /// <summary>Daily (0), weekly (1) and main (2) missions, written by the mission screen from its replies.</summary>
    [JsonIgnore]
    public ObservableMap<MissionType, List<MissionData>> missions { get; } = new();

    /// <summary>Activeness progress and activeness awards per mission type.</summary>
    [JsonIgnore]
    public ObservableMap<MissionType, ActivenessData> missionActiveness { get; } = new();

    /// <summary>Weapon under research (below 1: none).</summary>
    [JsonIgnore]
    public Observable<int> currentResearchWeapon { get; } = new();

    /// <summary>Chip under research (below 1: none).</summary>
    [JsonIgnore]
    public Observable<int> currentResearchChip { get; } = new();

    /// <summary>Server time at which the weapon research started (below 1: not started).</summary>
    [JsonIgnore]
    public Observable<long> currentResearchWeaponStartTime { get; } = new();

    /// <summary>Same for the chip research.</summary>
    [JsonIgnore]
    public Observable<long> currentResearchChipStartTime { get; } = new();

    /// <summary>Researches done since the last daily reset.</summary>
    [JsonIgnore]
    public int todayResearchCount { get; set; }

    /// <summary>Server time (UTC seconds) of the next daily reset.</summary>
    [JsonIgnore]
    public long nextDailyRefreshTime { get; set; }

    /// <summary>Same for the weekly reset.</summary>
    [JsonIgnore]
    public long nextWeeklyRefreshTime { get; set; }

    /// <summary>Daily advert rewards taken today.</summary>
    [JsonIgnore]
    public int adRewardDailyCount { get; set; }

    /// <summary>Server time at which the daily advert reward's cooldown ends.</summary>
    [JsonIgnore]
    public long adRewardDailyNextTimeCDFinish { get; set; }

    /// <summary>Server time of the last collection of the idle mining reward.</summary>
    [JsonIgnore]
    public long lastMineUAVCollectTime { get; set; }

    /// <summary>Last offline time.</summary>
    [JsonIgnore]
    public long lastOffLineTime { get; set; }

    /// <summary>Idle mining drones by item id: level and start time.</summary>
    [JsonIgnore]
    public ObservableMap<int, MineUAVData> mineUAV { get; } = new();

    /// <summary>Item id to count for every item kind except cassettes and diamonds (which have their own members).</summary>
    [JsonIgnore]
    public ObservableMap<int, int> items { get; } = new();

    /// <summary>Highest level passed; sent in the battle-start string and read by level-gated hall units.</summary>
    [JsonIgnore]
    public int maxPassedLevel { get; set; }

    /// <summary>Highest GameDifficulty value passed (Easy 1, Normal 2, Hard 3).</summary>
    [JsonIgnore]
    public int maxPassedDifficulty { get; set; }

    /// <summary>Chapter the player has reached.</summary>
    [JsonIgnore]
    public Observable<int> currPassedChapter { get; } = new();

    /// <summary>Episode reached within that chapter.</summary>
    [JsonIgnore]
    public Observable<int> currPassedEpisode { get; } = new();

    /// <summary>Index of the player's avatar picture.</summary>
    [JsonIgnore]
    public int headIndex { get; set; }

    /// <summary>Endless-mode score by score type.</summary>
    [JsonIgnore]
    public Dictionary<int, int> scores { get; set; } = [];

    /// <summary>Score types whose extra reward is unlocked (an entry of 0 or more counts as unlocked; unlocking writes 1).</summary>
    [JsonIgnore]
    public Dictionary<int, int> unlockExtraInScores { get; set; } = [];

    /// <summary>Endless-mode (tower) tickets.</summary>
    [JsonIgnore]
    public int endlessTickNum { get; set; }

    /// <summary>Records of the endless levels in level order (best time, award mask).</summary>
    [JsonIgnore]
    public ObservableList<EndlessChapterLevelData> endlessChapterLevelsData { get; } = new();

    /// <summary>Endless battle-pass award mask by event order.</summary>
    [JsonIgnore]
    public Dictionary<int, int> endlessBattlePass { get; set; } = [];

    /// <summary>The initial card obelisk's state between runs.</summary>
    [JsonIgnore]
    public InitialObelisCardkData initialObelisk { get; set; } = new();

    /// <summary>Owned VIP cards by card id.</summary>
    [JsonIgnore]
    public Dictionary<int, VIPCardData> vipCardInfo { get; set; }

    /// <summary>Live activities by activity id (first pay, seven-day login, battle pass).</summary>
    [JsonIgnore]
    public ObservableMap<int, ActivityData> activityInfo { get; } = new();

    /// <summary>Server time of the next reset of the rapid idle reward count.</summary>
    [JsonIgnore]
    public long nextRapidAFKResetTime { get; set; }

    /// <summary>Rapid idle rewards taken since that reset.</summary>
    [JsonIgnore]
    public int todayRapidAFKCount { get; set; }

    /// <summary>Assets newly unlocked and not yet announced.</summary>
    [JsonIgnore]
    public HashSet<int> newUnlockAssets { get; set; }

    /// <summary>Same for chips.</summary>
    [JsonIgnore]
    public HashSet<int> newUnlockChips { get; set; }

    /// <summary>Same for hall functions (UnlockFunction values), shown and reported by the new-function panel.</summary>
    [JsonIgnore]
    public HashSet<int> newUnlockFunctions { get; set; }

    /// <summary>Heroes newly unlocked and not yet announced.</summary>
    [JsonIgnore]
    public HashSet<int> newUnlockHeros { get; set; }

    /// <summary>Heroes whose agent slot shows a "new" mark until the player clicks it.</summary>
    [JsonIgnore]
    public HashSet<int> newUnlockHerosToBeClick { get; set; }

    /// <summary>Unlocked hall functions (UnlockFunction: first pay 0, tasks 1, new-player gift 2, idle reward 3, rapid idle reward 4, tower 5, research 6, shop 7, gacha 8).</summary>
    [JsonIgnore]
    public HashSet<int> unlockFunctions { get; set; }

    /// <summary>Paths of the red-dot nodes the player has clicked.</summary>
    [JsonIgnore]
    public HashSet<string> nodeClicked { get; set; }
}
