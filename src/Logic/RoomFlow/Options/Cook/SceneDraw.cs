using GameLogic;

namespace DungeonCook;

/// <summary>Draws rooms out of weighted groups.</summary>
public static class SceneDraw
{
    /// <summary>Takes a room of a kind, or none when the groups are empty. Groups without rooms are removed.</summary>
    /// <param name="taken">Rooms of the kind that the floor has already.</param>
    /// <param name="target">Rooms that it wants.</param>
    public static SceneExtraData Take(List<SceneGroupData> groups, SceneType type, int taken, int target, bool isGroupUnipue = true)
    {
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd($"Recieved to add SceneType({type}) to preload scenes");
        }

        groups.RemoveAll(static group => group.GetRestSceneCount() == 0);
        if (groups.Count == 0)
        {
            Log.Error($"{type}已无剩余场景，却仍在添加");
        }

        if (target < taken)
        {
            Log.Warning($"已超过目标数量却仍在添加组,{taken},目标数量：{target},类型{type}");
        }

        if (groups.Count == 0)
        {
            return null;
        }

        // The last group comes first.
        var candidates = new List<SceneGroupData>(groups);
        candidates.Reverse();
        var group = Rnd.WeightChoose(candidates, candidates.ConvertAll(static candidate => candidate.weight));
        var count = group.GetRestSceneCount();
        var scene = group.GetNthSceneInGroup(Rnd.Next(0, count), isGroupUnipue);
        if (count == 1)
        {
            groups.Remove(group);
        }

        return scene;
    }
}
