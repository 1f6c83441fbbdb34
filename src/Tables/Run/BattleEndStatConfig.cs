namespace Brindlex.Table;

/// <summary>What counts towards the score of a run; the game uses row 1.</summary>
[Table(nameof(ID))]
public partial class BattleEndStatConfig
{
    public int ID { get; set; }

    // Score per kill, rift, room and coin.
    public float KillMonsterRatio { get; set; }
    public float KillBossRatio { get; set; }
    public float RiftRatio { get; set; }
    public float QuestionRoomRatio { get; set; }
    public float PickCoinRatio { get; set; }

    // Bonus fractions by difficulty and number of players.
    public float DifficultyNormalRatio { get; set; }
    public float DifficultyHardRatio { get; set; }
    public float DifficultyOCRatio { get; set; }
    public float PlayerNum1Ratio { get; set; }
    public float PlayerNum2Ratio { get; set; }
    public float PlayerNum3Ratio { get; set; }
    public float PlayerNum4Ratio { get; set; }

    /// <summary>Score granted in any case, less a cut for every level reached.</summary>
    public int GuaranteeScore { get; set; }

    public float GuaranteeScoreCutPerLevel { get; set; }
    public float PassedRatio { get; set; }
    public float ChestExpRatio { get; set; }

    // Most that counts, by level or in all.
    public int MaxKillMonsterPerLevelNoBonfire { get; set; }
    public int MaxKillMonsterPerLevelWithBonfire { get; set; }
    public int MaxKillBossPerLevelNoBonfire { get; set; }
    public int MaxKillBossPerLevelWithBonfire { get; set; }
    public int MaxRiftNumPerLevel { get; set; }
    public int MaxPickCoin { get; set; }
    public int MaxLevel { get; set; }
    public int MaxQuestionRoomNumPerLevel { get; set; }
}
