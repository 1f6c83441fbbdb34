using System.Collections.Generic;
using System.Text.Json.Serialization;
using Brindlex.UI;
using Common;
using purchase;

namespace GameLogic;

// The account as the server last told it; none of it is stored here. Screens watch what is observable.
public sealed partial class PlayerSaveData
{
    public static readonly int[] allHeroIndex = [0, 1, 2, 3, 4];

    // The player
    [JsonIgnore] public string nickName { get; set; }
    [JsonIgnore] public ulong createTime { get; set; }
    [JsonIgnore] public int headIndex { get; set; }
    [JsonIgnore] public int renameCount { get; set; }
    [JsonIgnore] public Observable<AccountLevelInfo> accountLevel { get; } = new(new AccountLevelInfo());

    /// <summary>Badges that he has seen, by their path.</summary>
    [JsonIgnore] public HashSet<string> nodeClicked { get; set; }

    // What he owns; a bag is kept by the numbers of its things, not by their kinds
    [JsonIgnore] public Observable<int> cassette { get; } = new();
    [JsonIgnore] public Observable<int> diamond { get; } = new();

    /// <summary>Of the cassettes those from the run that is played: the server pays them at its end, and until then knows nothing of them.</summary>
    [JsonIgnore]
    public int FoundCassettes
    {
        get;
        set
        {
            cassette.Value += value - field;
            field = value;
        }
    }

    /// <summary>Counts of everything else, by item.</summary>
    [JsonIgnore] public ObservableMap<int, int> items { get; } = new();

    [JsonIgnore] public ObservableMap<int, ModValue> commonUpgradeMod { get; } = new();
    [JsonIgnore] public ObservableMap<int, VoidArtifactValue> voidArtifactInBag { get; } = new();

    /// <summary>By slot; all heroes wear the same.</summary>
    [JsonIgnore] public ObservableMap<int, VoidArtifactValue> voidArtifactOnBody { get; } = new();

    /// <summary>Whatever he ever had.</summary>
    [JsonIgnore] public HashSet<int> artifactHeld { get; set; } = [];

    /// <summary>How far the bag for mods has been widened.</summary>
    [JsonIgnore] public int modMaxSizeLevel { get; set; }

    [JsonIgnore] public int voidArtifactMaxSizeLevel { get; set; }

    // Heroes, by their index
    [JsonIgnore] public int lastSelectIndex { get; set; } = 2;
    [JsonIgnore] public List<int> unlockHeroIndex { get; set; } = [];

    /// <summary>Of unlocked heroes only.</summary>
    [JsonIgnore] public Dictionary<int, LevelInfo> heroLevel { get; set; } = [];

    /// <summary>Of locked heroes too.</summary>
    [JsonIgnore] public Dictionary<int, Dictionary<HeroInfoModSlotKey, ModValue>> heroModInSlot { get; set; } = [];

    /// <summary>Shared by all heroes, beyond their own levels.</summary>
    [JsonIgnore] public LevelInfo superLevel { get; set; } = new();

    [JsonIgnore] public Dictionary<int, int> commonUpgradeLevelMap { get; set; } = [];

    // Progress
    [JsonIgnore] public int playCount { get; set; }
    [JsonIgnore] public int missionFailedTimes { get; set; }

    /// <summary>The step reached in each tutorial, by its <see cref="TutorialStepType"/>.</summary>
    [JsonIgnore] public Dictionary<int, int> currentTutorialFinishStep { get; set; }

    [JsonIgnore] public int maxPassedLevel { get; set; }
    [JsonIgnore] public int maxPassedDifficulty { get; set; }

    /// <summary>The chapter that he stands in, not the last one he has passed.</summary>
    [JsonIgnore] public Observable<int> currPassedChapter { get; } = new();

    [JsonIgnore] public Observable<int> currPassedEpisode { get; } = new();

    /// <summary>The bartender was met in a run, and waits in the hall.</summary>
    [JsonIgnore] public bool unluckVendor { get; set; }

    /// <summary>Weapons and items that were in hand once.</summary>
    [JsonIgnore] public List<int> statAssetUsed { get; set; } = [];

    // What the next run begins with

    /// <summary>First chips on offer.</summary>
    [JsonIgnore] public InitialObelisCardkData initialObelisk { get; set; } = new();

    /// <summary>What the server has fixed for it.</summary>
    [JsonIgnore] public BattleFixedReward battleFixedReward { get; set; } = new();

    // Not yet shown to the player
    [JsonIgnore] public HashSet<int> newUnlockAssets { get; set; }
    [JsonIgnore] public HashSet<int> newUnlockChips { get; set; }

    /// <summary>Rooms of the hall.</summary>
    [JsonIgnore] public HashSet<int> newUnlockFunctions { get; set; }

    [JsonIgnore] public HashSet<int> newUnlockHeros { get; set; }

    /// <summary>Marked as new until they are looked at.</summary>
    [JsonIgnore] public HashSet<int> newUnlockHerosToBeClick { get; set; }

    /// <summary>All that are open.</summary>
    [JsonIgnore] public HashSet<int> unlockFunctions { get; set; }

    // Store
    [JsonIgnore] public Dictionary<int, ShopInfo> shopInfos { get; set; } = [];
    [JsonIgnore] public List<ShopGiftData> shopGifts { get; set; }

    /// <summary>Offers that the map still has to show.</summary>
    [JsonIgnore] public List<ShopGiftData> newGetShopGift { get; set; }

    /// <summary>Clock of this device, in steps of 100 nanoseconds.</summary>
    [JsonIgnore] public long lastGiftInfoUpdateTime { get; set; } = long.MinValue;

    [JsonIgnore] public Dictionary<int, VIPCardData> vipCardInfo { get; set; }
    [JsonIgnore] public ObservableMap<int, ActivityData> activityInfo { get; } = new();
    [JsonIgnore] public ChapterBattlePassData chapterBattlePassData { get; set; } = new();
    [JsonIgnore] public int adRewardDailyCount { get; set; }

    /// <summary>Seconds since 1970, like all times of the server.</summary>
    [JsonIgnore] public long adRewardDailyNextTimeCDFinish { get; set; }

    // Missions and idle work
    [JsonIgnore] public ObservableMap<MissionType, List<MissionData>> missions { get; } = new();
    [JsonIgnore] public ObservableMap<MissionType, ActivenessData> missionActiveness { get; } = new();

    /// <summary>Below 1 for none.</summary>
    [JsonIgnore] public Observable<int> currentResearchWeapon { get; } = new();

    [JsonIgnore] public Observable<long> currentResearchWeaponStartTime { get; } = new();
    [JsonIgnore] public Observable<int> currentResearchChip { get; } = new();
    [JsonIgnore] public Observable<long> currentResearchChipStartTime { get; } = new();
    [JsonIgnore] public int todayResearchCount { get; set; }

    /// <summary>Drones by what they mine.</summary>
    [JsonIgnore] public ObservableMap<int, MineUAVData> mineUAV { get; } = new();

    [JsonIgnore] public long lastMineUAVCollectTime { get; set; }
    [JsonIgnore] public long nextRapidAFKResetTime { get; set; }
    [JsonIgnore] public int todayRapidAFKCount { get; set; }
    [JsonIgnore] public long lastOffLineTime { get; set; }
    [JsonIgnore] public long nextDailyRefreshTime { get; set; }
    [JsonIgnore] public long nextWeeklyRefreshTime { get; set; }

    /// <summary>The end of the day for which all else was told.</summary>
    [JsonIgnore] public long toldDayEnds { get; private set; }

    // The tower
    [JsonIgnore] public int endlessTickNum { get; set; }

    /// <summary>In the order of its levels.</summary>
    [JsonIgnore] public ObservableList<EndlessChapterLevelData> endlessChapterLevelsData { get; } = new();

    /// <summary>Read with <see cref="EndlessBattleSystem"/>.</summary>
    [JsonIgnore] public Dictionary<int, int> scores { get; set; } = [];

    [JsonIgnore] public Dictionary<int, int> unlockExtraInScores { get; set; } = [];
    [JsonIgnore] public Dictionary<int, int> endlessBattlePass { get; set; } = [];
}
