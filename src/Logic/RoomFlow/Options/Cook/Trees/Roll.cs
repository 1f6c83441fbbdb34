/*
 * Provides a condition that succeeds by chance and keeps its count of turns in a parameter of the
 * tree, so that one check affects the next.
 */
namespace GameLogic;

public enum RollType
{
    StartAStepB = 0,
}

/// <summary>A chance that grows with every failure.</summary>
public class Roll : BHCondition
{
    /// <summary>How often it was rolled since it last succeeded; as a variable of the tree it lasts.</summary>
    public BHParameter turn = new() { value = 1 };

    public BHParameter start = new() { value = 50 };
    public BHParameter step = new() { value = 25 };
    public bool ifSuccessReset = true;
    public RollType type;
    public BHParameter maxTurn = new() { value = 1000 };

    public override string Info => type == RollType.StartAStepB ? $"第{turn}次判定，概率{start}%+{turn.value - 1}*{step}%" : "Not defined";

    /// <summary>
    /// With another type nothing is rolled, the condition fails and the turn stays as it was.
    /// </summary>
    protected override bool OnCheck(BHTree tree) => type == RollType.StartAStepB && FuncStartAStepB(tree, start.Get(tree), step.Get(tree));

    private bool FuncStartAStepB(BHTree tree, int start, int step)
    {
        var rolled = turn.Get(tree);
        // With start 50 and step 25 the bound is 50 on turn 1, 75 on turn 2 and 100 on turn 3,
        // which is above any roll and so certain.
        var success = Rnd.Next(0, 99) < start + step * (rolled - 1);
        // Without ifSuccessReset the turn goes up after a success too; maxTurn caps it either way.
        rolled = success && ifSuccessReset ? 1 : Math.Min(rolled + 1, maxTurn.Get(tree));
        turn.Set(tree, rolled);
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd($"生成:{type},第{rolled}次判定，概率{start}%+{rolled - 1}*{step}%,结果:{success}");
        }

        return success;
    }
}
