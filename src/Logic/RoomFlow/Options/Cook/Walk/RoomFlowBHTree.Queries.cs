/*
 * Answers what trees and a preview ask about the walk, worked out from its lists at each call, so
 * there is no cached value to keep in step. Asking changes nothing.
 */
namespace GameLogic;

public partial class RoomFlowBHTree
{
    /// <summary>
    /// Variables without a case, NowNeedBranchCount among them, are 0 in the walk.
    /// </summary>
    public int GetVar(IntParams param) => param switch
    {
        IntParams.NowDepth => GetNowDepth(),
        IntParams.NowFloor => sceneClassifyData.floor,
        IntParams.NowBranchCount => nowBranchScenes.Values.FindAll(static branch => branch.enable).Count,
        IntParams.Static_MaxDepth => data.maxDepth,
        _ => 0,
    };

    /// <summary>
    /// The run of entered rooms of one kind is counted back from the end: for Function, Rift, Rift
    /// the last room that is not a Rift has index 0, so 3 - 1 - 0 = 2. If all three are Rifts,
    /// FindLastIndex gives -1 and the result is 3.
    /// </summary>
    public int GetVar(IntParams param, SceneType type) => param switch
    {
        IntParams.Typed_EnteredCount => enteredScenes.FindAll(scene => scene.sceneType == type).Count,
        IntParams.Typed_TargetCount => data.GetTargetCount(type),
        IntParams.Typed_CanSpawnedDepth => data.GetCanSpawnedDepth(type),
        IntParams.Typed_NowBranchCount => GetBranchCount(type),
        IntParams.Typed_PreLoadScenesCount => preScenes[type].Count,
        IntParams.Typed_ContinuityEnteredCount => enteredScenes.Count - 1 - enteredScenes.FindLastIndex(scene => scene.sceneType != type),
        IntParams.Typed_ContinuityAppearedCount => continuityAppearedCounter[type],
        IntParams.Typed_RestSceneCount => restScenes[type].Count - GetBranchCount(type),
        _ => 0,
    };

    /// <summary>
    /// Needs a side to have been picked, as nowChooseScene is null after a reset.
    /// </summary>
    public bool CheckNowBranchType(SceneType type) => nowChooseScene.sceneType == type;

    /// <summary>
    /// The start room counts, so the depth begins at 1.
    /// </summary>
    public int GetNowDepth() => enteredScenes.Count;

    public bool SceneExists(Direction forward) => nowBranchScenes[forward].enable;

    /// <summary>
    /// Null for a closed side, and also for an open one that has no room yet.
    /// </summary>
    public string GetBranchName(Direction forward) => SceneExists(forward) ? nowBranchScenes[forward].sceneKeyName : null;

    public string GetBranchType(Direction forward) => SceneExists(forward) ? nowBranchScenes[forward].sceneType.ToString() : null;

    public RewardType GetBranchSceneReward(Direction forward) => SceneExists(forward) ? nowBranchScenes[forward].reward : RewardType.None;

    /// <summary>
    /// The check of enable matters because ClearBranches leaves sceneType as it was; a closed side
    /// would otherwise still count for its old kind.
    /// </summary>
    private int GetBranchCount(SceneType type) => nowBranchScenes.Values.FindAll(branch => branch.enable && branch.sceneType == type).Count;
}
