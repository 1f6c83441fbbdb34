/*
 * Holds what the trees do to the walk, in the order of its states. Preloading fills preScenes;
 * then sides of the current room are opened with a kind; then nowChooseScene, which
 * OnChooseTypeBehaviourFinished has set, gets a room and a reward. A side that is enabled but has
 * no key is what the walk takes as still waiting for its room, so opening a side and naming its
 * room stay separate steps.
 */
using System.Linq;
using DungeonCook;

namespace GameLogic;

public enum OneSceneChooseType
{
    TypedRandom = 0,
    TypedTryTargetLength = 1,
}

public partial class RoomFlowBHTree
{
    public void AddOnePreloadScene(SceneType type, bool isGroupUnipue = true)
    {
        // The number already taken in and the target count go along with the request; when Take
        // returns null, the list stays as it is.
        if (SceneDraw.Take(restGroupedScenes[type], type, preScenes[type].Count, data.GetTargetCount(type), isGroupUnipue) is { } scene)
        {
            preScenes[type].Add(scene.scene);
        }
    }

    /// <summary>Another way on, on one of the free sides.</summary>
    public void AddTypeToNextScene(SceneType type, bool forbiddenDown)
    {
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd($"Recieved to add SceneType({type}) to nowbranch");
        }

        // The start room was entered from nowhere, so there prevSceneForward does not count. In a
        // later room with forbiddenDown at most two of the four sides remain, unless
        // prevSceneForward is itself Down.
        var free = Array.FindAll(forwards, forward => !nowBranchScenes[forward].enable
            && (enteredScenes.Count == 1 || forward != prevSceneForward)
            && !(forbiddenDown && forward == Direction.Down));
        if (free.Length == 0)
        {
            Log.Error("已经三个分支却行为树依旧要添加分支，或分支的enable未初始化");
            return;
        }

        AddSceneType(type, free[Rnd.Next(0, free.Length)]);
    }

    /// <summary>
    /// Leaves sceneKeyName alone: it is null since ClearBranches, and that makes the walk ask for a
    /// room here.
    /// </summary>
    public void AddSceneType(SceneType type, Direction forward)
    {
        RoomFlowBHTreeLogger.logd($"Add type\"{type}\" to forward {forward}");
        nowBranchScenes[forward].sceneType = type;
        nowBranchScenes[forward].enable = true;
    }

    /// <summary>Gives the present side a room of its kind.</summary>
    /// <param name="isSceneAppearedUnique">The room is not offered again, even if nobody goes there.</param>
    public void ChooseOneScene(OneSceneChooseType chooseType, bool isSceneAppearedUnique, int length)
    {
        var scene = nowChooseScene;
        scene.depth = enteredScenes.Count + 1;
        CheckEnabled("请勿给不可使用的分支选择场景,容易出错");
        var free = FreeScenes(scene.sceneType);
        // The second Choose runs only if the first did not find a room of the wanted length, and
        // it overwrites the null that the first left. If no free room has length 2, for example,
        // any free room of the kind will do.
        var isFound = (chooseType == OneSceneChooseType.TypedTryTargetLength && Choose(free.FindAll(key => ProcedureData.RoomName2RoomLength(key) == length))) || Choose(free);
        if (!isFound)
        {
            Log.Error($"{scene.sceneType}类型已无剩余场景");
        }

        // Without this a room leaves restScenes only when it is entered, and could be offered
        // again in a later step.
        if (isSceneAppearedUnique && restScenes[scene.sceneType].Remove(scene.sceneKeyName))
        {
            RoomFlowBHTreeLogger.logd($"移除{scene.sceneType}场景{scene.sceneKeyName},理由：已出现");
        }

        RoomFlowBHTreeLogger.logd($"choosed scene({scene.sceneType}) name:{scene.sceneKeyName},check enable {scene.enable},Depth:{scene.depth}");
    }

    public void ChooseOneReward()
    {
        CheckEnabled("请勿给不可使用的分支选择奖励,容易出错");
        // The extra list is touched only once each count in the minimum list is down to 0.
        var list = rewardMinList.Values.Any(static count => count > 0) ? rewardMinList : rewardExtraList;
        var left = Array.FindAll(rewardTypes, type => list[type] > 0);
        if (left.Length > 0)
        {
            // What is left of each reward is its weight, and the one drawn is taken off: with 2
            // Coin and 1 Item left, Coin weighs twice as much, and after a Coin both weigh the
            // same. If nothing is left, the reward keeps its value.
            nowChooseScene.reward = Rnd.WeightChoose(left, Array.ConvertAll(left, type => list[type]));
            list[nowChooseScene.reward]--;
        }

        RoomFlowBHTreeLogger.logd($"choosed scene({nowChooseScene.sceneType}) reward:{nowChooseScene.reward}");
    }

    /// <summary>Rooms of a kind that no other side has.</summary>
    private List<string> FreeScenes(SceneType type)
    {
        // A copy, so that striking out the rooms of other sides does not take them from
        // restScenes. Sides without a room hold null, which removes nothing.
        var free = new List<string>(restScenes[type]);
        foreach (var branch in nowBranchScenes.Values)
        {
            free.Remove(branch.sceneKeyName);
        }

        return free;
    }

    /// <summary>Takes a value even when there is nothing to choose.</summary>
    private bool Choose(List<string> keys)
    {
        var index = Rnd.Next(0, keys.Count);
        RoomFlowBHTreeLogger.logd($"rndIndex:{index},count:{keys.Count}", "Choose One Scene");
        nowChooseScene.sceneKeyName = keys.Count > 0 ? keys[index] : null;
        return keys.Count > 0;
    }

    /// <summary>
    /// Only warns; the caller carries on with the choice.
    /// </summary>
    private void CheckEnabled(string warning)
    {
        if (!nowChooseScene.enable)
        {
            Log.Warning(warning);
        }
    }
}
