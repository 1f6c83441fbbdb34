using GameLogic;

namespace DungeonCook;

/// <summary>Decides how many secret rooms a floor has, and which.</summary>
public class SecretRoomProcedure(ProcedureData data) : Procedure(data)
{
    public void StartProcedure()
    {
        data.secretRoomNum = Rnd.Next(data.sceneFlowData.minSecretRoomNum, data.sceneFlowData.maxSecretRoomNum);
        data.secretRoomList.Clear();
    }

    /// <summary>Picks by weight from the list and removes what it picks.</summary>
    public void DoProcedure(List<SecretSpecialNodeData> candidates)
    {
        for (; data.secretRoomNum > 0 && candidates.Count > 0; data.secretRoomNum--)
        {
            var pick = Rnd.WeightChoose(candidates, candidates.ConvertAll(static candidate => (int)(candidate.weight * 10000)));
            data.secretRoomList.Add(new SecretRoomSimpleData { sceneKeyName = RoomFlowCommon.ScenePrefix + pick.sceneName, secretRoomType = pick.secretRoomType });
            candidates.Remove(pick);
        }
    }

    public List<ESecretRoomType> GetSecretRoomTypes() => data.secretRoomList.ConvertAll(static room => room.secretRoomType);
}
