/*
 * Gives the trees that cook a floor one place to read it and change it. Nodes such as the ones
 * below reach it through the static Instance, and it passes each call on to the two objects that
 * Attach handed over. Questions are answered from ProcedureData, while changes go to
 * GenBranchSchemeProcedure. Attach has to come before the trees run, because both fields are null
 * until then.
 */
using DungeonCook;

namespace GameLogic;

/// <summary>What the trees that make routes see of the floor, and what they do to it: always the one that is being cooked.</summary>
public class BHTreeAPI : IFloorVariables
{
    private ProcedureData data;
    private GenBranchSchemeProcedure genBranchSchemeProcedure;

    /// <summary>
    /// Looked up on each use and not kept, so nodes follow Battle.Current when it changes.
    /// </summary>
    public static BHTreeAPI Instance => Battle.Current.treeAPI;

    public void Attach(ProcedureData data, GenBranchSchemeProcedure genBranchSchemeProcedure) =>
        (this.data, this.genBranchSchemeProcedure) = (data, genBranchSchemeProcedure);

    public void StepNeedBranchCount() => genBranchSchemeProcedure.StepNeedBranchCount();

    public void AddSceneType(SceneType type) => genBranchSchemeProcedure.AddSceneType(type);

    public bool CheckNowScenesType(SceneType type) => data.CheckNowScenesType(type);

    /// <summary>
    /// A variable without a case here, such as a Typed_ one, yields int.MaxValue, which is greater
    /// than or equal to any number it is compared with.
    /// </summary>
    public int GetVar(IntParams param) => param switch
    {
        IntParams.Zero => 0,
        IntParams.NowDepth => data.currDepth,
        IntParams.NowFloor => data.sceneFlowData.floor,
        IntParams.NowBranchCount => data.GetBranchCount(),
        IntParams.NowNeedBranchCount => data.currNeedBranchCount,
        IntParams.Static_MaxDepth => data.sceneFlowData.maxDepth,
        _ => int.MaxValue,
    };

    /// <summary>
    /// Unlike the untyped overload, a variable without a case counts as 0 here; Typed_TargetCount
    /// and Typed_PreLoadScenesCount are among these. Static_MaxDepth ignores the type and gives the
    /// same answer in both overloads.
    /// </summary>
    public int GetVar(IntParams param, SceneType type) => param switch
    {
        IntParams.Typed_EnteredCount => data.GetEnteredScenesCount(type),
        IntParams.Typed_CanSpawnedDepth => data.sceneFlowData.GetCanSpawnedDepth(type),
        IntParams.Typed_NowBranchCount => data.GetBranchCount(type),
        IntParams.Typed_ContinuityEnteredCount => data.GetTypedContinuityEnteredCount(type),
        IntParams.Typed_ContinuityAppearedCount => data.GetTypedContinuityAppearedCount(type),
        IntParams.Typed_RestSceneCount => data.restSceneCounts.GetValueOrDefault(type),
        IntParams.Static_MaxDepth => data.sceneFlowData.maxDepth,
        _ => 0,
    };
}

/// <summary>Draws how many ways on the room gets.</summary>
public class StepNeedBranchCount : BHAction
{
    protected override void Do() => BHTreeAPI.Instance.StepNeedBranchCount();
}

/// <summary>The room offers one more.</summary>
public class AddSceneType : BHAction
{
    public SceneType sceneType;

    public override string Info => $"{nameof(AddSceneType)} {sceneType}";

    protected override void Do() => BHTreeAPI.Instance.AddSceneType(sceneType);
}

public class CheckNowScenesType : BHCondition
{
    public SceneType sceneType;

    public override string Info => $"{nameof(CheckNowScenesType)} {sceneType}";

    protected override bool OnCheck(BHTree tree) => BHTreeAPI.Instance.CheckNowScenesType(sceneType);
}
