using System.Linq;

namespace GameLogic;

public enum RoomFlowBHState
{
    NeedPreload = 0,
    NeedChooseType = 1,
    NeedChooseOne = 2,
    Resting = 3,
}

/// <summary>
/// Walks through the rules of a floor one room at a time, for those who write them: a tree takes the rooms in, one offers
/// the next ones when the walk has gone on, and one gives each its room and reward. Whoever listens runs the trees.
/// </summary>
/// <remarks>What trees do to it stands in Actions, what they and a preview ask in Queries.</remarks>
public partial class RoomFlowBHTree : IFloorVariables
{
    /// <summary>The rules that are walked through.</summary>
    public const int sceneFlowID = 100001;

    /// <summary>Those of another floor, if a designer wants to see them.</summary>
    public static int Rules { get; set; } = sceneFlowID;

    /// <summary>Rooms that the trees may choose in one step.</summary>
    private const int maxChoices = 4;

    public static readonly Direction[] forwards = [Direction.Up, Direction.Down, Direction.Left, Direction.Right];
    public static readonly SceneType[] sceneTypes = [SceneType.Boss, SceneType.Rift, SceneType.Extension, SceneType.Function, SceneType.Challenge];
    public static readonly RewardType[] rewardTypes = [RewardType.Coin, RewardType.Energy, RewardType.Health, RewardType.Item, RewardType.Token];

    public readonly SceneFlowData data;
    public readonly SceneClassifyData sceneClassifyData;

    /// <summary>The keys of the rooms that the floor takes in.</summary>
    public readonly Dictionary<SceneType, List<string>> preScenes = [];

    /// <summary>What each side of the current room offers.</summary>
    public readonly OptimizedSortedDictionary<Direction, EnteredSceneData> nowBranchScenes = new();

    /// <summary>The side that gets its room now.</summary>
    public EnteredSceneData nowChooseScene;

    public readonly List<EnteredSceneData> enteredScenes = [];

    /// <summary>No way on lies here, but in the start room.</summary>
    public Direction prevSceneForward = Direction.Right;

    /// <summary>Which room a second use repeats.</summary>
    public readonly Dictionary<string, string> resableScenes = [];

    public readonly Dictionary<SceneType, List<SceneGroupData>> restGroupedScenes = [];
    public readonly Dictionary<SceneType, List<string>> restScenes = [];

    /// <summary>For how many steps in a row a kind was offered.</summary>
    public readonly Dictionary<SceneType, int> continuityAppearedCounter = [];

    public readonly Dictionary<RewardType, int> rewardMinList = [];
    public readonly Dictionary<RewardType, int> rewardExtraList = [];

    private Action<string, bool> dropCallback;
    private bool isFirstSpawn = true;
    private Direction goForward;
    private int oneSceneBehaviourRunCounter;

    private RoomFlowBHTree()
    {
        RoomFlowBHTreeLogger.logd("VirtualRuntime Instance Created");
        data = SceneFlowDatabase.Instance.Get(Rules) ?? throw new InvalidOperationException($"There is no scene flow {Rules}.");
        sceneClassifyData = SceneClassifyDatabase.Instance.Get(data.sceneClassifyID);
        RoomFlowBHTreeLogger.logd("Init Runtime...");
        foreach (var forward in forwards)
        {
            nowBranchScenes.Add(forward, new EnteredSceneData());
        }

        ResetRuntime();
    }

    public event Action OnReset;

    /// <summary>A room has all its ways on; tells how it was entered, and whether it is the first.</summary>
    public event Action<Direction, bool> OnFinishSpawn;

    /// <summary>A room has no way on.</summary>
    public event Action OnFinalSpawn;

    public event Action<RoomFlowBHState> OnStateChange;

    /// <summary>Made once the databases are loaded.</summary>
    public static RoomFlowBHTree Instance => Battle.Current.roomFlowTree ??= new RoomFlowBHTree();

    public RoomFlowBHState State { get; private set; }

    /// <summary>Is told of each room that is left behind: its key, and whether the walk went through it.</summary>
    public void SetDropCallback(Action<string, bool> callback) => dropCallback = callback;

    public void Start() => SetState(RoomFlowBHState.NeedPreload);

    public void Restart()
    {
        ResetRuntime();
        Start();
    }

    public void ResetRuntime()
    {
        RoomFlowBHTreeLogger.logd("invoke", nameof(ResetRuntime));
        resableScenes.Clear();
        foreach (var type in sceneTypes)
        {
            continuityAppearedCounter[type] = 0;
            preScenes[type] = [];
            restScenes[type] = [];
            restGroupedScenes[type] = [.. sceneClassifyData.CopyGroups(type)];
        }

        ClearBranches();
        enteredScenes.Clear();
        enteredScenes.Add(new EnteredSceneData { sceneKeyName = RoomFlowCommon.ScenePrefix + data.startScene, depth = 1, enable = true, nodeType = NodeType.Root });
        RoomFlowBHTreeLogger.logd($"added first scene {enteredScenes[0].sceneKeyName} to enteredScenes", "ResetData");
        nowChooseScene = null;
        oneSceneBehaviourRunCounter = 0;
        isFirstSpawn = true;
        OnReset?.Invoke();
        SetupRewardLists();
    }

    public void OnPreloadBehaviourFinished()
    {
        var used = new Dictionary<string, int>();
        foreach (var type in sceneTypes)
        {
            var keys = preScenes[type];
            for (var i = 0; i < keys.Count; i++)
            {
                var key = keys[i].Contains("Build") ? keys[i] : RoomFlowCommon.ScenePrefix + keys[i];
                var count = used.GetValueOrDefault(key);
                used[key] = count + 1;
                keys[i] = count == 0 ? key : $"{key}|{count}";
                if (count > 0)
                {
                    resableScenes.Add(keys[i], key);
                }
            }

            restScenes[type].AddRange(keys);
        }

        SetState(RoomFlowBHState.NeedChooseType);
    }

    /// <summary>Asks for a room for each side that lacks one, and ends the step when none does.</summary>
    public void OnChooseTypeBehaviourFinished()
    {
        var next = oneSceneBehaviourRunCounter < maxChoices ? nowBranchScenes.Values.Find(static branch => branch.enable && branch.sceneKeyName == null) : null;
        RoomFlowBHTreeLogger.logd($"needNextTree?{next != null}");
        if (next != null)
        {
            nowChooseScene = next;
            SetState(RoomFlowBHState.NeedChooseOne);
            return;
        }

        oneSceneBehaviourRunCounter = 0;
        var room = enteredScenes[^1];
        room.branchCount = nowBranchScenes.Values.FindAll(static branch => branch.enable).Count;
        var isFirst = isFirstSpawn;
        isFirstSpawn = false;
        OnFinishSpawn?.Invoke(goForward, isFirst);
        if (room.branchCount == 0)
        {
            room.nodeType = NodeType.Leaf;
            OnFinalSpawn?.Invoke();
        }

        SetState(RoomFlowBHState.Resting);
    }

    public void OnChooseOneBehaviourFinished()
    {
        oneSceneBehaviourRunCounter++;
        OnChooseTypeBehaviourFinished();
    }

    /// <summary>Into the room on one side, if there is one.</summary>
    public void Go(Direction forward)
    {
        if (State == RoomFlowBHState.Resting && nowBranchScenes[forward].enable)
        {
            OnEnterScene(forward);
            goForward = forward;
            SetState(RoomFlowBHState.NeedChooseType);
        }
    }

    private void OnEnterScene(Direction forward)
    {
        RoomFlowBHTreeLogger.logd("Recieved Go Command Forward:" + forward);
        if (enteredScenes.Count > 1)
        {
            dropCallback?.Invoke(enteredScenes[^2].sceneKeyName, true);
        }

        var entered = nowBranchScenes[forward];
        entered.depth = enteredScenes.Count + 1;
        entered.prevGoForward = forward;
        enteredScenes.Add(entered.Clone());
        RoomFlowBHTreeLogger.logd($"push scene {entered.sceneKeyName}({entered.sceneType}) to enteredScenes", nameof(OnEnterScene));
        if (restScenes[entered.sceneType].Remove(entered.sceneKeyName))
        {
            RoomFlowBHTreeLogger.logd($"移除{entered.sceneType}场景:{entered.sceneKeyName},理由:玩家进入房间");
        }

        foreach (var type in sceneTypes)
        {
            continuityAppearedCounter[type] = GetBranchCount(type) > 0 ? continuityAppearedCounter[type] + 1 : 0;
        }

        foreach (var branch in nowBranchScenes.Values)
        {
            if (branch.enable && branch != entered)
            {
                dropCallback?.Invoke(branch.sceneKeyName, false);
            }
        }

        ClearBranches();
    }

    private void ClearBranches()
    {
        foreach (var branch in nowBranchScenes.Values)
        {
            branch.enable = false;
            branch.sceneKeyName = null;
            branch.reward = RewardType.None;
            branch.nodeType = NodeType.Sub;
        }
    }

    /// <summary>First what the leanest distribution gives, then what the richest has beyond that.</summary>
    private void SetupRewardLists()
    {
        foreach (var type in rewardTypes)
        {
            var counts = data.rewardDistributionWeight.Select(weight => weight.rewardDistribution.GetCount(type)).ToArray();
            rewardMinList[type] = counts.Min();
            rewardExtraList[type] = counts.Max() - counts.Min();
        }
    }

    private void SetState(RoomFlowBHState state)
    {
        State = state;
        OnStateChange?.Invoke(state);
    }
}
