using System.Linq;
using GameLogic;

namespace DungeonCook;

/// <summary>Makes the route: in every room the floor's behaviour tree says which kinds of rooms it offers.</summary>
public class GenBranchSchemeProcedure(ProcedureData data, BHTree behaviour) : Procedure(data)
{
    /// <summary>Updates in which the tree must be done with a room.</summary>
    private const int maxUpdates = 29;

    public void StartProcedure()
    {
        data.allRoomData.Clear();
        data.ClearRoomData();
        CheckDistributions();
        DrawDistribution();
        behaviour.Restart();
        foreach (var (type, scenes) in data.preScenes)
        {
            data.restSceneCounts[type] = scenes.Count;
        }

        EnterRoom(data.MakeStartRoom());
    }

    public void EnterRoom(RoomSimpleData room)
    {
        if (data.currConnectedRoomDatas.Count > 0 && !data.currConnectedRoomDatas.Contains(room))
        {
            Log.Error("enter a unavaliable room " + room.sceneKeyName);
            return;
        }

        data.currDepth++;
        data.prevRoomData = data.currRoomData;
        data.currRoomData = room;
        data.currConnectedRoomDatas = [];
        MakeBranchs();
        data.allRoomData.Add(new RoomRelationData(room, data.prevRoomData, data.currConnectedRoomDatas));
    }

    /// <summary>For the tree: draws how many ways on the current room gets.</summary>
    public void StepNeedBranchCount()
    {
        var counts = data.leftBranchCountList;
        if (counts.Count == 0)
        {
            data.currNeedBranchCount = 0;
            data.error = ProcedureError.BranchError;
            return;
        }

        var index = Rnd.Next(0, counts.Count);
        data.currNeedBranchCount = counts[index];
        counts.RemoveAt(index);
    }

    /// <summary>For the tree: the current room offers one more.</summary>
    public void AddSceneType(SceneType type)
    {
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd($"Add type\"{type}\"");
        }

        data.currConnectedRoomDatas.Add(new RoomSimpleData { depth = data.currDepth, sceneType = type });
        data.restSceneCounts[type]--;
    }

    private void MakeBranchs()
    {
        for (var i = 0; i < maxUpdates; i++)
        {
            if (behaviour.Update() != BHStatus.Running)
            {
                return;
            }
        }

        behaviour.Update();
        data.error = ProcedureError.OutLoopTimes;
    }

    /// <summary>
    /// The numbers of ways on are for all rooms but those that lead to a safe house, to the room before the boss and to
    /// the boss; one that does not fit makes every attempt fail.
    /// </summary>
    private void CheckDistributions()
    {
        var rooms = new[] { SceneType.Challenge, SceneType.Extension, SceneType.Rift, SceneType.Function }.Sum(type => data.preScenes[type].Count) - 1;
        var steps = data.sceneFlowData.maxDepth - data.preScenes[SceneType.SafeHouse].Count - 3;
        foreach (var it in data.sceneFlowData.branchDistribution)
        {
            var counts = $"oneBranchCount {it.oneBranchCount} twoBranchCount {it.twoBranchCount} threeBranchCount {it.threeBranchCount}";
            if (it.oneBranchCount + 2 * it.twoBranchCount + 3 * it.threeBranchCount != rooms)
            {
                Log.Error($"branch count error totalSceneCount = {rooms} {counts}");
            }

            if (it.oneBranchCount + it.twoBranchCount + it.threeBranchCount != steps)
            {
                Log.Error($"branch count error totalDepth - depthSub = {steps} {counts}");
            }
        }
    }

    private void DrawDistribution()
    {
        var all = data.sceneFlowData.branchDistribution;
        var drawn = all[Rnd.Next(0, all.Length)];
        data.leftBranchCountList.Clear();
        data.leftBranchCountList.AddRange(Enumerable.Repeat(1, drawn.oneBranchCount));
        data.leftBranchCountList.AddRange(Enumerable.Repeat(2, drawn.twoBranchCount));
        data.leftBranchCountList.AddRange(Enumerable.Repeat(3, drawn.threeBranchCount));
    }
}
