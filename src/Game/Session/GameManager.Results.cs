namespace Brindlex;

// What the end of a run waits for, and what it says.
public sealed partial class GameManager
{
    /// <summary>The run's rewards are known.</summary>
    public bool BattleEndCalculateFinish { get; set; }

    public int BattleEndCassetteAward { get; set; }

    /// <summary>The guide that the lost run has begun, if any.</summary>
    public TutorialDeathType? DeathGuide { get; set; }

    /// <summary>What the hall opens after the run.</summary>
    public UI.GameOverJump gameOverJump { get; set; } = UI.GameOverJump.None;

    /// <summary>The run was a level of the tower: the hall opens there, once.</summary>
    public bool IsFromTower { get; set; }

    private void ClearResults()
    {
        BattleEndCalculateFinish = false;
        BattleEndCassetteAward = 0;
        DeathGuide = null;
    }
}
