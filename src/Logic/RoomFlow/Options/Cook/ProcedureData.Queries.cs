using GameLogic;

namespace DungeonCook;

public partial class ProcedureData
{
    /// <summary>Every room of the route once, the start room first.</summary>
    public List<RoomSimpleData> GetAllScenes()
    {
        var scenes = new List<RoomSimpleData> { allRoomData[0].curr };
        allRoomData.ForEach(relation => scenes.AddRange(relation.nextList));
        return scenes;
    }

    public bool CheckNowScenesType(SceneType type) => currRoomData?.sceneType == type;

    public int GetBranchCount() => currConnectedRoomDatas.Count;

    public int GetBranchCount(SceneType type) => Count(currConnectedRoomDatas, type);

    /// <summary>Steps whose room is of a kind.</summary>
    public int GetEnteredScenesCount(SceneType type) => allRoomData.FindAll(relation => relation.curr.sceneType == type).Count;

    /// <summary>How many of the last steps in a row were rooms of a kind.</summary>
    public int GetTypedContinuityEnteredCount(SceneType type) =>
        allRoomData.Count - 1 - allRoomData.FindLastIndex(relation => relation.curr.sceneType != type);

    /// <summary>How many of the last steps in a row offered a kind.</summary>
    public int GetTypedContinuityAppearedCount(SceneType type) =>
        allRoomData.Count - 1 - allRoomData.FindLastIndex(relation => Count(relation.nextList, type) == 0);

    /// <summary>The two digits behind the first "_s" of a scene's name, 0 without any.</summary>
    public static int RoomName2RoomLength(string name)
    {
        for (var i = 4; i < (name?.Length ?? 0) - 3; i++)
        {
            if (name[i] == '_' && name[i + 1] == 's')
            {
                return (name[i + 2] - '0') * 10 + name[i + 3] - '0';
            }
        }

        return 0;
    }

    private static int Count(List<RoomSimpleData> rooms, SceneType type) => rooms.FindAll(room => room.sceneType == type).Count;
}
