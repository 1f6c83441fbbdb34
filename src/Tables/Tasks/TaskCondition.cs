/*
 * Describes a task's goal as a kind plus text parameters. TaskCondition is a record without a key
 * of its own; DailyTask, MainTask and AccountTask each embed one as a column. The meaning of
 * Params depends on TaskIdentify, so the two have to be changed together.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>What a task counts.</summary>
public enum TaskIdentify
{
    TaskNone = 0,
    ConsumeStamina = 1,
    SendStamina = 2,
    UpgradeWeapon = 3,
    UpgradeChip = 4,
    GainAFK = 5,
    /// <summary>
    /// Some numbers resemble those in ActivityHelper, as 6 here and 10006 there, but no fixed
    /// offset holds: LoginDays is 34 against 10030 for Stat_Login_Days.
    /// </summary>
    SuperADAward = 6,
    ChallengeEndlessTower = 7,
    ComposeMod = 8,
    UpgradeVoidArtifactLevel = 9,
    GachaVoidArtifact = 10,
    ChallengeBOSS = 11,
    CompleteOnlineGame = 12,
    CompleteSingleGame = 13,
    UpgradeHeroLevel = 14,
    UpgradeSuperLevel = 15,
    BuyItem = 16,
    ReforgeMod = 17,
    UpgradeMod = 18,
    DefeatBOSSInOnlineGame = 19,
    AscendVoidArtifact = 20,
    LoginToday = 21,
    UpgradeHeroLevelOrSuperLevel = 22,
    LoginDaysInOneWeek = 23,
    AnyHeroLevel = 24,
    GetDifferentVoidArtifact = 25,
    ReachLevel = 26,
    /// <summary>
    /// The numbering skips 27, so the values are not a gapless range to loop over or index by.
    /// </summary>
    UnlockWeapon = 28,
    UnlockChip = 29,
    GainCassette = 30,
    CompleteDailyTask = 31,
    CompleteWeeklyTask = 32,
    AccountLevel = 33,
    LoginDays = 34,
    EndLessBattleReachLevel = 35,
    EndLessBattleGetStars = 36,
    UpgradeVoidArtifactToLevel = 37,
    UpgradeModToLevel = 38,
    TotalConsumeScore = 39,
    TotalCostDiamond = 40,
    TotalCostCassette = 41,
    ConsumeLevelEqual = 42,
    GachaVoidArtifactPerTimes = 43,
    UpgradeRareVoidArtifactToLevel = 44,
    UpgradeEpicVoidArtifactToLevel = 45,
    UpgradeLegendVoidArtifactToLevel = 46,
    UpgradeRareVoidArtifactToMaxLevelTimes = 47,
    UpgradeEpicVoidArtifactToMaxLevelTimes = 48,
    UpgradeLegendVoidArtifactToMaxLevelTimes = 49,
    UnlockNewHeroNum = 50,
    JoinDiscord = 51,
    JoinQQ = 52,
    BindPhone = 53,
    MaxConsumeScoreOneTime = 54,
    ContinuousLoginDays = 55,
    UseVAFragment = 56,
    UseRareVAFragment = 57,
    UseEpicVAFragment = 58,
    UseLegendVAFragment = 59,
    WatchAd = 60,
    UseRapidAFK = 61,
}

/// <summary>What a task asks of the player.</summary>
[Record]
public partial class TaskCondition
{
    /// <summary>
    /// Left unset, this is TaskNone, the enum's zero value.
    /// </summary>
    public TaskIdentify TaskIdentify { get; set; }

    /// <summary>How much, where a kind needs it: the count comes last.</summary>
    public List<string> Params { get; set; }
}
