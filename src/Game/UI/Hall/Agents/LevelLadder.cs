using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;

namespace Brindlex.UI;

/// <param name="Total">Cassettes for this step and all before it.</param>
public readonly record struct LadderStep(int Level, int CostExp, int Total);

/// <summary>The levels that experience climbs: those of an agent, then those of the account.</summary>
public sealed class LevelLadder
{
    private readonly List<LadderStep> steps;

    /// <summary>Cassettes below the first step.</summary>
    private readonly int ground;

    private LevelLadder(IEnumerable<LadderStep> steps, int ground) => (this.steps, this.ground) = ([.. steps], ground);

    public int Highest => steps[^1].Level;

    public static LevelLadder OfHero() =>
        new(HeroLevelManager.Instance.GetAllItem().Select(static row => new LadderStep(row.Level, row.CostExp, row.CostCassetteTotle)), 0);

    public static LevelLadder OfAccount() =>
        new(SuperLevelManager.Instance.GetAllItem().Select(static row => new LadderStep(row.Level, row.CostExp, row.CostCassetteTotle)),
            HeroLevelManager.Instance.GetAllItem()[^1].CostCassetteTotle);

    /// <summary>How far experience leads up from a level, and what is left of it there.</summary>
    public int Reach(int level, int exp, out int left)
    {
        while (ExpFor(level + 1) is { } cost && exp >= cost)
        {
            exp -= cost;
            level++;
        }

        left = exp;
        return level;
    }

    /// <summary>What the step to a level takes; nothing above the highest.</summary>
    public int? ExpFor(int level) => steps.Exists(step => step.Level == level) ? steps.Find(step => step.Level == level).CostExp : null;

    public int CassettesFromTo(int from, int to) => TotalAt(to) - TotalAt(from);

    private int TotalAt(int level) => steps.Exists(step => step.Level == level) ? steps.Find(step => step.Level == level).Total : ground;
}
