/*
 * Reckons a run's award from the counts in the save and row 1 of the battle end configuration. Of
 * limits each count, weighs it, adds a guaranteed part and raises the sum by the shares from
 * BonusOf, which can also be asked for alone. Without the row, the award and the shares are zero.
 */
using Brindlex.Table;
using GameLogic;
using Lockstead;

namespace Brindlex;

/// <summary>The cassettes that a run is worth where no server decides it.</summary>
public static class RunAward
{
    public static int Of(GameLogic.GameManager game, PlayerSaveData save, bool passed)
    {
        if (BattleEndStatConfigManager.Instance.GetItem(1) is not { } config)
        {
            return 0;
        }

        var (own, others) = (save.statData, save.teammateStatData);
        // Scales the limits below and the cut of the guarantee. Episode 0 counts as 1, and an
        // episode beyond MaxLevel counts as MaxLevel.
        var level = LSMath.Clamp(LogicSceneChangeManager.Instance.Episode, 1, config.MaxLevel);
        var bonfire = own.stat_OneGameUseBonfire.intValue > 0;
        // Kills and bosses are those of the whole team; rifts, question rooms and coins below are
        // the player's own.
        var kills = own.stat_OneGameKillMonstersAccurate.intValue + others.stat_OneGameKillMonstersAccurate.intValue;
        var bosses = own.stat_OneGameKillBossNum.intValue + others.stat_OneGameKillBossNum.intValue;
        // Limits grow with the level, except the one for coins. At level 2, with 30 kills allowed
        // per level and a ratio of 0.5, 70 kills count as 60 and give 30. The guarantee shrinks
        // with each level.
        var score = Counted(kills, level * (bonfire ? config.MaxKillMonsterPerLevelWithBonfire : config.MaxKillMonsterPerLevelNoBonfire), config.KillMonsterRatio)
            + Counted(bosses, level * (bonfire ? config.MaxKillBossPerLevelWithBonfire : config.MaxKillBossPerLevelNoBonfire), config.KillBossRatio)
            + Counted(own.stat_OneGameFinishRiftCount.intValue, level * config.MaxRiftNumPerLevel, config.RiftRatio)
            + Counted(own.stat_OneGameQuestionRoomNum.intValue, level * config.MaxQuestionRoomNumPerLevel, config.QuestionRoomRatio)
            + Counted(own.stat_OneGameGetCoin.intValue, config.MaxPickCoin, config.PickCoinRatio)
            + (config.GuaranteeScore - level * (FP)config.GuaranteeScoreCutPerLevel);
        var bonus = BonusOf(game, passed);
        // The shares are added before they multiply: a score of 100 with 0.2, 0.1 and 0.5 gives
        // 180. Rounding comes last, so that fractions of the single parts are not lost.
        return LSMath.Whole(score * (FP.One + bonus.Difficulty + bonus.Players + bonus.Passed + (game.GetLocalPlayer()?.Attr.soulCalcRatioUp ?? FP.Zero)));
    }

    /// <summary>What raises the award, as shares of it.</summary>
    public static (FP Difficulty, FP Players, FP Passed) BonusOf(GameLogic.GameManager game, bool passed) => BattleEndStatConfigManager.Instance.GetItem(1) is { } config
        ? (GetDifficultRatio(config, game.CurrGameDifficulty), GetPlayerNumberRatio(config, game.allPlayers.Count), passed ? (FP)config.PassedRatio : FP.Zero)
        : default;

    /// <summary>
    /// A negative number counts as 0 and cannot lower the score.
    /// </summary>
    private static FP Counted(int number, int most, float each) => LSMath.Clamp(number, 0, most) * (FP)each;

    /// <summary>Each difficulty takes the ratio that is named one step higher.</summary>
    private static FP GetDifficultRatio(BattleEndStatConfig config, GameDifficulty difficulty) => difficulty switch
    {
        GameDifficulty.DifficultyEasy => config.DifficultyNormalRatio,
        GameDifficulty.DifficultyNormal => config.DifficultyHardRatio,
        GameDifficulty.DifficultyHard => config.DifficultyOCRatio,
        _ => FP.Zero,
    };

    /// <summary>
    /// Any number of players outside 1 to 4 brings no share.
    /// </summary>
    private static FP GetPlayerNumberRatio(BattleEndStatConfig config, int players) => players switch
    {
        1 => config.PlayerNum1Ratio,
        2 => config.PlayerNum2Ratio,
        3 => config.PlayerNum3Ratio,
        4 => config.PlayerNum4Ratio,
        _ => FP.Zero,
    };
}
