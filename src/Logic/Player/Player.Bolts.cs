namespace GameLogic;

/// <summary>What chips add to the lightning that a player causes; read by the debuffs that throw it.</summary>
public partial class Player
{
    /// <summary>Every strike jumps once more, some seconds later.</summary>
    public bool BoltBuffExtraAttack { get; set; }

    public FP BoltBuffExtraAttackInterval { get; set; }

    /// <summary>A strike hands the buffs of its source on, by chance and but for some.</summary>
    public bool BoltBuffSpreadBuff { get; set; }

    public int[] BoltBuffSpreadBuffIgnores { get; set; } = [];

    public FP BoltBuffSpreadBuffProbability { get; set; }

    /// <summary>A discharge costs more hit points and strikes harder.</summary>
    public bool BoltUnleashCostHP { get; set; }

    public int BoltUnleashCostHPNum { get; set; }

    public FP BoltUnleashCostHPExtraDamageRatio { get; set; }

    /// <summary>A discharge costs coins instead of hit points.</summary>
    public bool BoltUnleashCostCoin { get; set; }

    public FP BoltUnleashCostCoinPerEnemy { get; set; }
}
