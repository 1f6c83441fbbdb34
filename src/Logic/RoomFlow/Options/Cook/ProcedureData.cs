using GameLogic;

namespace DungeonCook;

/// <summary>Why an attempt at a route failed.</summary>
public enum ProcedureError
{
    Success = 0,
    OutLoopTimes = 1,
    BranchError = 2,
    LeftScenes = 3,
}

/// <summary>What the steps of cooking a floor hand on to each other.</summary>
/// <remarks>What trees and generators ask of it stands in Queries.</remarks>
public partial class ProcedureData
{
    /// <summary>The order in which everything goes through the kinds of rooms.</summary>
    public static readonly SceneType[] sceneTypes =
        [SceneType.Boss, SceneType.Rift, SceneType.Extension, SceneType.Function, SceneType.Challenge, SceneType.SafeHouse];

    public ProcedureError error;
    public readonly SceneFlowData sceneFlowData;

    /// <summary>Copies of the groups that rooms can still be taken from.</summary>
    public readonly Dictionary<SceneType, List<SceneGroupData>> restGroupedScenes = [];

    /// <summary>The rooms of the floor.</summary>
    public readonly Dictionary<SceneType, List<SceneExtraData>> preScenes = [];

    /// <summary>The same by the name that each has on this floor.</summary>
    public readonly Dictionary<string, SceneExtraData> sceneExtraDataMap = [];

    /// <summary>Those that no step offers yet.</summary>
    public readonly Dictionary<SceneType, List<SceneExtraData>> restScenes = [];

    /// <summary>How many of them the route has still to place.</summary>
    public readonly Dictionary<SceneType, int> restSceneCounts = [];

    /// <summary>The route.</summary>
    public readonly List<RoomRelationData> allRoomData = [];

    public RoomSimpleData currRoomData;
    public RoomSimpleData prevRoomData;

    /// <summary>What the current room offers.</summary>
    public List<RoomSimpleData> currConnectedRoomDatas = [];

    public int currDepth;

    /// <summary>How many ways on the current room must get.</summary>
    public int currNeedBranchCount;

    /// <summary>Numbers of ways on that the route has still to use.</summary>
    public readonly List<int> leftBranchCountList = [];

    /// <summary>Rewards that are still to be handed out, like with like.</summary>
    public readonly List<List<RewardType>> leftRewardTypes = [];

    public int secretRoomNum;
    public readonly List<SecretRoomSimpleData> secretRoomList = [];

    /// <summary>Battle lines by reward, as "main_1" and so on.</summary>
    public readonly Dictionary<RewardType, Dictionary<string, BattleLineData>> battleLineMap = [];

    public ProcedureData(int sceneFlowID)
    {
        sceneFlowData = SceneFlowDatabase.Instance.Get(sceneFlowID)
            ?? throw new InvalidOperationException($"There is no scene flow {sceneFlowID}.");
        var rooms = SceneClassifyDatabase.Instance.Get(sceneFlowData.sceneClassifyID);
        foreach (var type in sceneTypes)
        {
            preScenes.Add(type, []);
            restScenes.Add(type, []);
            restGroupedScenes.Add(type, [.. rooms.CopyGroups(type)]);
        }
    }

    public void ClearRoomData()
    {
        currRoomData = prevRoomData = null;
        currConnectedRoomDatas = [];
        currDepth = 0;
    }

    public RoomSimpleData MakeStartRoom() => new()
    {
        sceneKeyName = RoomFlowCommon.ScenePrefix + sceneFlowData.startScene,
        depth = 1,
        connectFrom = Direction.Up,
    };
}
