using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message(23)]
public partial class PlayerRequestLogin : IRequest<CallbackLogin>, IQuestion, IRequestShouldShowLoading
{
    /// <summary>Logic-server token issued by the login server's server selection.</summary>
    public string token { get; set; }

    /// <summary>The client's server version string from the game-server config.</summary>
    public string serverVersion { get; set; }

    /// <summary>Device operating system, from the platform layer.</summary>
    public string devOS { get; set; }

    /// <summary>Distribution channel, from the platform layer.</summary>
    public string fromCH { get; set; }

    /// <summary>Advertising channel, from the platform layer.</summary>
    public string adChannel { get; set; }

    /// <summary>Advertising sub-channel, from the platform layer.</summary>
    public string adSubchannel { get; set; }

    /// <summary>Device id, from the platform layer.</summary>
    public string devUuid { get; set; }

    /// <summary>The client pulls limited-time offer information itself; the login flow always sends true.</summary>
    public bool pullGiftInfoMode { get; set; }
}

[Message(39)]
public partial class CallbackLogin : ICallback
{
    /// <summary>The account was created by this login.</summary>
    public bool newPlayer { get; set; }

    /// <summary>Base address of the platform services.</summary>
    public string url { get; set; }

    /// <summary>Application id for the platform services.</summary>
    public string appid { get; set; }

    /// <summary>Token for the platform services.</summary>
    public string token { get; set; }
}

[Message(43)]
public partial class PlayerRequestServiceToken : IRequest<CallbackServiceToken>, IQuestion, IRequestShouldShowLoading;

[Message(41)]
public partial class CallbackServiceToken : ICallback
{
    /// <summary>Token for the platform services.</summary>
    public string serviceToken { get; set; }
}

[Message(17)]
public partial class PlayerRequestGetPlayerFullInfo : IRequest<CallbackGetPlayerFullInfo>, IQuestion, IRequestShouldShowLoading;

[Message(3)]
public partial class CallbackGetPlayerFullInfo : ICallback
{
    /// <summary>Nickname; unique among players.</summary>
    public string nickname { get; set; }

    /// <summary>Account creation time, Unix time stamp.</summary>
    public ulong createtime { get; set; }

    /// <summary>Diamonds held.</summary>
    public int diamond { get; set; }

    /// <summary>Cassettes held.</summary>
    public int cassette { get; set; }

    /// <summary>Id of the hero last selected.</summary>
    public int lastSelectHero { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }

    /// <summary>Levels of assets (weapons and items) by asset id.</summary>
    [Field(8)]
    public Dictionary<int, int> assetLevel { get; set; }

    /// <summary>Levels of chips by root card id.</summary>
    public Dictionary<int, int> chipLevel { get; set; }

    /// <summary>Levels of the account's common upgrades by upgrade id.</summary>
    public Dictionary<int, int> commonUpgrade { get; set; }

    /// <summary>Battle-server zones by region id.</summary>
    public Dictionary<int, BattleRegion> battleRegionInfo { get; set; }

    /// <summary>The unlucky NPC was rescued.</summary>
    [Field(18)]
    public bool savedUnluckNPC { get; set; }

    /// <summary>Tutorial progress: main step to finished sub-step.</summary>
    public Dictionary<int, int> currentTutorialFinishStep { get; set; }

    /// <summary>Highest level cleared.</summary>
    public int maxPassedLevel { get; set; }

    /// <summary>Highest difficulty cleared.</summary>
    public int maxPassedDifficult { get; set; }

    /// <summary>Time of the previous login, seconds.</summary>
    public long lastLoginTime { get; set; }

    /// <summary>Time of this login, seconds.</summary>
    public long currentLoginTime { get; set; }

    /// <summary>Advert round-bonus claims.</summary>
    public AdRewardCount adRoundBonusCount { get; set; }

    /// <summary>Mods by instance id, with their values.</summary>
    [Field(31)]
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Index of the avatar.</summary>
    [Field(33)]
    public int headIndex { get; set; }

    /// <summary>Current chapter of the level map.</summary>
    public int chapter { get; set; }

    /// <summary>Current episode of the level map.</summary>
    public int episode { get; set; }

    /// <summary>Current stamina.</summary>
    public int stamina { get; set; }

    /// <summary>Mask of today's timed stamina claims.</summary>
    public int staminaAwardByTime { get; set; }

    /// <summary>Stamina claims by advert today.</summary>
    public int staminaAwardByAd { get; set; }

    /// <summary>Remaining time of advert stamina claims.</summary>
    public int gainADStaminaLeftTime { get; set; }

    /// <summary>Items held that the bag shows (item id to count).</summary>
    [Field(41)]
    public Dictionary<int, int> items { get; set; }

    /// <summary>Stamina gifts received today.</summary>
    public int staminaReceiveCount { get; set; }

    /// <summary>Stamina gifts sent today.</summary>
    public int staminaSendCount { get; set; }

    /// <summary>Weapon being researched (asset id; 0 when none).</summary>
    public int currentResearchWeapon { get; set; }

    /// <summary>Start of the weapon research, server time in seconds.</summary>
    public long currentResearchWeaponStartTime { get; set; }

    /// <summary>Chip being researched (card id; 0 when none).</summary>
    public int currentResearchChip { get; set; }

    /// <summary>Start of the chip research, server time in seconds.</summary>
    public long currentResearchChipStartTime { get; set; }

    /// <summary>Researches done today.</summary>
    public int todayResearchCount { get; set; }

    /// <summary>Next daily refresh time of the server.</summary>
    public long nextDailyRefreshTime { get; set; }

    /// <summary>Mining drones by drone id.</summary>
    public Dictionary<int, MineUAVData> mineUAV { get; set; }

    /// <summary>Daily advert rewards claimed today.</summary>
    public int adRewardDailyCount { get; set; }

    /// <summary>End of the cooldown, UTC seconds.</summary>
    public long adRewardDailyNextTimeCDFinish { get; set; }

    /// <summary>Cassettes spent by this account.</summary>
    public int usedCassette { get; set; }

    /// <summary>Number of runs played.</summary>
    public int playCount { get; set; }

    /// <summary>Assets ever used (weapons and items).</summary>
    public List<int> assetsUsed { get; set; }

    /// <summary>Number of endless-mode tickets.</summary>
    public int endlessTickNum { get; set; }

    /// <summary>Endless-mode data per chapter.</summary>
    public List<EndlessChapterLevelData> endlessChapterLevelsData { get; set; }

    public Dictionary<int, int> scores { get; set; }

    /// <summary>Unlocks of the extra score rewards.</summary>
    public Dictionary<int, int> unlockExtraInScores { get; set; }

    /// <summary>State of the pass rewards claimed.</summary>
    public Dictionary<int, int> endlessBattlePass { get; set; }

    /// <summary>Void artifacts in the bag, by instance id.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Void artifacts worn, by slot index.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactOnBody { get; set; }

    public LevelInfo superLevel { get; set; }
    public AccountLevelInfo accountLevel { get; set; }
    public long nextWeeklyRefreshTime { get; set; }

    /// <summary>Artifacts ever obtained.</summary>
    public HashSet<int> artifactHeld { get; set; }

    /// <summary>Shops by shop id.</summary>
    public Dictionary<int, ShopInfo> shopInfos { get; set; }

    /// <summary>Limited-time offers.</summary>
    public List<ShopGiftData> shopGifts { get; set; }

    /// <summary>Renames done.</summary>
    public int renameCount { get; set; }

    /// <summary>VIP cards by card id.</summary>
    public Dictionary<int, VIPCardData> vipCardInfo { get; set; }

    /// <summary>Data of the open activities, by activity id.</summary>
    public Dictionary<int, ActivityData> activityInfo { get; set; }

    /// <summary>Time the next quick idle reward becomes available.</summary>
    public long nextRapidAFKResetTime { get; set; }

    /// <summary>Quick idle rewards claimed today.</summary>
    public int todayRapidAFKCount { get; set; }

    /// <summary>Unlocked functions.</summary>
    [Field(76)]
    public HashSet<int> unlockFunctions { get; set; }

    /// <summary>Red-dot paths that no longer refresh.</summary>
    [Field(78)]
    public HashSet<string> nodeClicked { get; set; }

    /// <summary>Limited-time offers newly granted now.</summary>
    public List<ShopGiftData> newGetShopGift { get; set; }

    /// <summary>Capacity level of the void-artifact bag.</summary>
    public int voidArtifactMaxSizeLevel { get; set; }

    /// <summary>Capacity level of the mod bag.</summary>
    public int modMaxSizeLevel { get; set; }

    /// <summary>State of the chapter pass.</summary>
    public ChapterBattlePassData chapterBattlePassData { get; set; }

    /// <summary>Time of the last mining collection, UTC seconds.</summary>
    public long lastMineUAVCollectTime { get; set; }

    /// <summary>Time of the last logout, UTC seconds.</summary>
    public long lastOffLineTime { get; set; }

    /// <summary>New unlocks to announce.</summary>
    public NewUnlockInfo newUnlockInfo { get; set; }

    /// <summary>Total number of lost battles of this player.</summary>
    public int missionFailedTimes { get; set; }
}

[Message(24)]
public partial class PlayerRequestHeartBeat : IRequest<Callback>, IQuestion;

[Message(107)]
public partial class PlayerRequestGetServerTime : IRequest<CallbackGetServerTime>, IQuestion;

[Message(106)]
public partial class CallbackGetServerTime : ICallback
{
    /// <summary>Server time, milliseconds since 1970-01-01 UTC.</summary>
    public long serverTime { get; set; }
}

[Message(234)]
public partial class PlayerRequestGetRefreshTimeInfo : IRequest<CallbackGetRefreshTimeInfo>, IQuestion;

[Message(233)]
public partial class CallbackGetRefreshTimeInfo : ICallback
{
    /// <summary>Next daily refresh, UTC seconds.</summary>
    public long nextDailyRefreshTime { get; set; }

    /// <summary>Next weekly refresh, UTC seconds.</summary>
    public long nextWeeklyRefreshTime { get; set; }
}

[Message(253)]
public partial class CallbackUpdateInfoEvent : ICallback
{
    /// <summary>The changed currencies and bag.</summary>
    public AllItemValue allItemValue { get; set; }
}

[Message(204)]
public partial class CallbackAccountLevelEvent : ICallback
{
    /// <summary>The new account level and experience.</summary>
    public AccountLevelInfo accountLevel { get; set; }

    /// <summary>The account level before.</summary>
    public int prevLevel { get; set; }

    /// <summary>Used by older clients.</summary>
    public AllItemValue items { get; set; }

    /// <summary>What the level has brought.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message(49)]
public partial class CallbackKickOut : ICallback;
