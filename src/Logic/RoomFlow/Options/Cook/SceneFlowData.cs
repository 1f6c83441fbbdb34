namespace GameLogic;

/// <summary>The rules by which a floor of choices is cooked: how deep it is, which rooms it takes in and what they give.</summary>
public class SceneFlowData : IDatabaseItem
{
    public string name;
    public int floor;

    /// <summary>Without the prefix of scenes, as everywhere in this record.</summary>
    public string startScene;

    [Ref(typeof(SceneClassifyDatabase))] public int sceneClassifyID;

    /// <summary>Rooms from the start to the boss, both included.</summary>
    public int maxDepth;

    /// <summary>The depth from which a kind of room may be offered.</summary>
    public OptimizedSortedDictionary<SceneType, int> canSpawnedDepth = new();

    /// <summary>How many rooms of each kind the floor takes in.</summary>
    public OptimizedSortedDictionary<SceneType, int> targetCount = new();

    /// <summary>Rooms that are always taken in, besides those.</summary>
    public OptimizedSortedDictionary<SceneType, FixedSceneData> fixedScene = new();

    public BranchDistribution[] branchDistribution = [];
    public RewardDistributionWeight[] rewardDistributionWeight = [];
    public OptimizedSortedDictionary<RewardType, BattleLineItem[]> battleLine = new();
    public OptimizedSortedDictionary<RewardType, RewardList> rewardDatas = new();
    public SceneBehaviour behaviour;
    public List<RoomLengthFiltData> roomLengthRule = [];

    // The upper bound is never reached.
    public int minSecretRoomNum;
    public int maxSecretRoomNum;
    public OptimizedSortedDictionary<ESecretRoomType, OptionSpecialNodeData[]> secretRoomDatas = new();

    public int DataId { get; set; }

    public int GetTargetCount(SceneType type) => targetCount.TryGetValue(type, out var count) ? count : 0;

    public int GetCanSpawnedDepth(SceneType type) => canSpawnedDepth.TryGetValue(type, out var depth) ? depth : 0;

    /// <summary>Room lengths that a depth allows, with their weights.</summary>
    public OptimizedSortedDictionary<int, int> GetRoomLengthWeight(int depth)
    {
        var weights = new OptimizedSortedDictionary<int, int>();
        foreach (var rule in roomLengthRule)
        {
            if (rule.startDepth <= depth)
            {
                weights[rule.roomLength] = rule.chooseWeight;
            }
        }

        return weights;
    }
}

public class SceneBehaviour
{
    /// <summary>The tree in content/scene_trees that chooses the kinds of rooms.</summary>
    public string chooseSceneTypesBehaviourPath;
}

/// <summary>How many rooms of a route offer one, two and three ways on.</summary>
public class BranchDistribution
{
    public int oneBranchCount;
    public int twoBranchCount;
    public int threeBranchCount;
}

public class RewardDistributionWeight
{
    public RewardDistribution rewardDistribution;
    public int weight;
}

/// <summary>How many fights of a floor give each reward.</summary>
public class RewardDistribution
{
    public int commonCount;
    public int energyCount;
    public int itemCount;
    public int coinCount;
    public int healthCount;
    public int tokenCount;

    public int GetCount(RewardType type) => type switch
    {
        RewardType.Common => commonCount,
        RewardType.Energy => energyCount,
        RewardType.Item => itemCount,
        RewardType.Coin => coinCount,
        RewardType.Health => healthCount,
        RewardType.Token => tokenCount,
        _ => 0,
    };
}

public class BattleLineItem
{
    public FP minPercentage;
    public FP maxPercentage = FP.One;
    public FP easyBattleWeight = FP.Half;
    public FP normalBattleWeight = FP.Half;
    public FP hardBattleWeight = FP.Half;
}

public class RewardList
{
    [Ref(typeof(AssetDropListDatabase))] public int[] dropLists = [];
}

public class FixedSceneData
{
    public SceneExtraData[] sceneExtraDatas = [];
}

/// <summary>The weight of a room length from a depth on, until a later rule for the same length.</summary>
public struct RoomLengthFiltData
{
    public int roomLength;
    public int startDepth;
    public int chooseWeight;
}
