namespace GameLogic;

/// <summary>A kind of special room, and how many of it a floor may want.</summary>
public class SpecialNodeData
{
    public string[] sceneNames;
    public ESpawnerDataType spawnerDataType;

    /// <summary>Entry k is the weight of wanting k rooms.</summary>
    public List<float> countWeigths;

    /// <summary>Chance that a step of the layout offers the kind.</summary>
    public int selectPercentage;

    public static SpecialNodeData FromSimple(SpecialNodeDataSimple simple, ESpawnerDataType spawnerDataType) =>
        new() { spawnerDataType = spawnerDataType, countWeigths = simple.conutWeigths };
}

public class SpecialNodeDataSimple
{
    public List<float> conutWeigths;
}

/// <summary>Counts the rooms of one special kind while a floor is laid out.</summary>
public class SpecialNode
{
    public SpecialNodeData specialNodeData;
    public ESpawnerDataType spawnerDataType;
    public string[] sceneNames;

    /// <summary>Rooms wanted in this attempt, and rooms placed.</summary>
    public int randomCount;

    public int currCount;

    public void Init(SpecialNodeData data)
    {
        specialNodeData = data;
        spawnerDataType = data.spawnerDataType;
        sceneNames = data.sceneNames;
    }

    public void Reset()
    {
        randomCount = specialNodeData?.countWeigths is { Count: > 0 } weights ? RoomFlowRandom.Instance.RandomIntByWeightNew(true, [.. weights]) : 0;
        currCount = 0;
    }

    public void ResetToMax()
    {
        randomCount = Math.Max((specialNodeData?.countWeigths?.Count ?? 0) - 1, 0);
        currCount = 0;
    }

    public void AddCount() => currCount++;

    public bool IsEnough() => currCount >= randomCount;

    /// <summary>The layout holds at least as many as the kind must have.</summary>
    public bool IsSuccess() =>
        specialNodeData?.countWeigths is not { Count: > 0 } weights || (weights.FindIndex(weight => weight > 0) is >= 0 and var least && currCount >= least);
}

/// <summary>A scene that may be chosen, by weight.</summary>
public class OptionSpecialNodeData
{
    public string sceneName;
    public float weight = 1;
}

/// <summary>A secret room that may be chosen, by weight.</summary>
public class SecretSpecialNodeData : OptionSpecialNodeData
{
    public ESecretRoomType secretRoomType;

    public SecretSpecialNodeData() => sceneName = "";

    public SecretSpecialNodeData(OptionSpecialNodeData option, ESecretRoomType type)
    {
        sceneName = option.sceneName;
        weight = option.weight;
        secretRoomType = type;
    }
}
