/*
 * Walks the finished route and turns its kinds of rooms into actual rooms. StartProcedure fills
 * restScenes, draws the rewards and handles the first step; the caller then passes the other steps
 * to EnterRoom in route order, because currDepth grows by one per call. Each option rolls a length
 * and takes a matching room out of restScenes, and then the step's rewards are chosen.
 */
using GameLogic;

namespace DungeonCook;

/// <summary>Gives every choice of the route a room, of a length that suits its depth, and every fight a reward.</summary>
/// <remarks>The rewards stand in Rewards.</remarks>
public partial class SelectSceneProcedure(ProcedureData data) : Procedure(data)
{
    public void StartProcedure()
    {
        foreach (var type in ProcedureData.sceneTypes)
        {
            // Appends without clearing, so a second start on the same data would offer rooms
            // twice.
            data.restScenes[type].AddRange(data.preScenes[type]);
        }

        DrawRewards();
        // Drops the depth left over from making the route, so the first EnterRoom counts as depth
        // 1.
        data.ClearRoomData();
        EnterRoom(data.allRoomData[0]);
    }

    /// <summary>False when the rewards ran out.</summary>
    public bool EnterRoom(RoomRelationData relation)
    {
        data.currDepth++;
        data.prevRoomData = relation.prev;
        data.currRoomData = relation.curr;
        data.currConnectedRoomDatas = relation.nextList;
        foreach (var option in relation.nextList)
        {
            TryChooseTargetLength(RollRoomLength(), option);
        }

        return ChooseRewards(relation.nextList);
    }

    private int RollRoomLength()
    {
        var weights = data.sceneFlowData.GetRoomLengthWeight(data.currDepth);
        // With length 1 allowed from depth 1 and length 2 from depth 4, a roll at depth 3 can only
        // give 1.
        return Rnd.WeightChoose(weights.Keys, weights.Values);
    }

    private void TryChooseTargetLength(int length, RoomSimpleData option)
    {
        var candidates = data.restScenes[option.sceneType].FindAll(scene => ProcedureData.RoomName2RoomLength(scene.sceneKeyName) == length);
        // A room of the rolled length is preferred, then any of the kind. If both fail, the option
        // keeps its sceneKeyName unset.
        if (!Choose(candidates, option, false) && !Choose([.. data.restScenes[option.sceneType]], option, true))
        {
            Log.Error($"{option.sceneType}类型已无剩余场景");
        }
    }

    /// <summary>Takes a value even when there is nothing to choose.</summary>
    private bool Choose(List<SceneExtraData> candidates, RoomSimpleData option, bool ofAnyLength)
    {
        // Rolling only for non-empty lists would shift all later draws of the same seed.
        var index = Rnd.Next(0, candidates.Count);
        if (RoomFlowBHTreeLogger.debugLog)
        {
            RoomFlowBHTreeLogger.logd(ofAnyLength
                ? $"sceneType {option.sceneType} depth {data.currDepth} rndIndex:{index}, count:{candidates.Count}"
                : $"Choose One Scene:rndIndex:{index},count:{candidates.Count}");
        }

        if (candidates.Count == 0)
        {
            return false;
        }

        option.sceneKeyName = candidates[index].sceneKeyName;
        data.restScenes[option.sceneType].Remove(candidates[index]);
        return true;
    }
}
