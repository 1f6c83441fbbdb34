namespace GameLogic;

/// <summary>What a tree can ask about the floor that is being cooked. "Typed" ones are asked for a kind of room.</summary>
public enum IntParams
{
    Zero = 0,
    NowDepth = 1,
    NowFloor = 2,
    NowBranchCount = 3,
    NowNeedBranchCount = 4,
    Typed_Zero = 5,
    Typed_EnteredCount = 6,
    Typed_TargetCount = 7,
    Typed_CanSpawnedDepth = 8,
    Typed_NowBranchCount = 9,
    Typed_PreLoadScenesCount = 10,
    Typed_ContinuityEnteredCount = 11,
    Typed_ContinuityAppearedCount = 12,
    Typed_RestSceneCount = 13,
    Static_MaxDepth = 14,
}

public static class ConditionHelper
{
    public static int GetVar(BHTree tree, IntParams param, bool isTyped, SceneType type) =>
        isTyped ? tree.Floor.GetVar(param, type) : tree.Floor.GetVar(param);

    public static string Describe(IntParams param, bool isTyped, SceneType type)
    {
        var name = CheckVarBindTyped(param, isTyped).ToString();
        return isTyped ? name.Replace("Typed", type.ToString()) : name;
    }

    /// <summary>A variable that is asked in the wrong way is none.</summary>
    public static IntParams CheckVarBindTyped(IntParams param, bool isParamTyped) => param.ToString().Contains("Typed") == isParamTyped
        ? param
        : isParamTyped ? IntParams.Typed_Zero : IntParams.Zero;
}
