/*
 * Holds the conditions that compare variables of the floor, one against a parameter and one
 * against a second variable. Both get their values through ConditionHelper.GetVar, which asks
 * tree.Floor, so the same node works with whichever IFloorVariables the tree carries.
 * MethodExtension.Compare then gives the verdict.
 */
namespace GameLogic;

/// <summary>Compares something of the floor with a number.</summary>
public class CheckVar : BHCondition
{
    public IntParams param;

    /// <summary>It is asked for one kind of room.</summary>
    public bool isParamTyped;

    /// <summary>
    /// Counts only while isParamTyped is set; otherwise the untyped GetVar is called and this value
    /// is not used.
    /// </summary>
    public SceneType paramSceneType;
    public CompareType compareType = CompareType.GreaterEqual;
    public BHParameter compareValue = new();

    public override string Info => $"{ConditionHelper.Describe(param, isParamTyped, paramSceneType)}\n {compareType} than {compareValue}";

    protected override bool OnCheck(BHTree tree)
    {
        // The variable goes in first and the number second: with GreaterEqual, a NowDepth of 3
        // against 2 holds, and 1 against 2 does not.
        var value = ConditionHelper.GetVar(tree, param, isParamTyped, paramSceneType);
        var other = compareValue.Get(tree);
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd($"Check Var {param}:{value},{compareType} than {other}");
        }

        return MethodExtension.Compare(compareType, value, other);
    }
}

/// <summary>Compares two things of the floor.</summary>
public class CheckVarToVar : BHCondition
{
    /// <summary>
    /// Each side has its own typed flag and kind of room, so a count for one kind can be held
    /// against another kind's count or an untyped value such as Static_MaxDepth.
    /// </summary>
    public IntParams param1;
    public bool isParam1Typed;
    public SceneType param1SceneType;
    public CompareType compareType = CompareType.GreaterEqual;
    public IntParams param2;
    public bool isParam2Typed;
    public SceneType param2SceneType;

    public override string Info =>
        $"{ConditionHelper.Describe(param1, isParam1Typed, param1SceneType)} {compareType}\n than {ConditionHelper.Describe(param2, isParam2Typed, param2SceneType)}";

    protected override bool OnCheck(BHTree tree)
    {
        var value1 = ConditionHelper.GetVar(tree, param1, isParam1Typed, param1SceneType);
        var value2 = ConditionHelper.GetVar(tree, param2, isParam2Typed, param2SceneType);
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd($"Check Var {param1}:{value1},{compareType} than {param2}:{value2}");
        }

        return MethodExtension.Compare(compareType, value1, value2);
    }
}
