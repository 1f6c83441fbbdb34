namespace GameLogic;

/// <summary>How a floor gets its question rooms: rooms with a set of scene extensions, or one chest room in place of one of them.</summary>
public class QuestionRoomConfig
{
    public List<float> countWeigths;
    public string[] chestSceneNames;
    public float chestWeight;

    /// <summary>Shares of the main line between which special rooms may lie.</summary>
    public float startChestRatio;

    public float endChestRatio = 1;
    public float debuffAfterRatio;
    public int debuffMinRoomSize;
    public int debuffMaxRoomSize;
    public List<QuestionRoomOption> extensionWeight;
}

public struct QuestionRoomOption
{
    public float weight;
    public QuestionRoomExtension extension;
}

public class QuestionRoomExtension
{
    [Ref(typeof(SceneExtensionDatabase))] public int[] sceneExtensionIDs = [];
}

/// <summary>Draws the question rooms of one attempt at a floor.</summary>
public class QuestionRoomNode
{
    public QuestionRoomConfig questionConfig;
    public int randomCount;
    public bool genChestRoom;

    /// <summary>One set for each question room that is still to be placed.</summary>
    public List<List<int>> genSceneExtension = [];

    /// <summary>Counts the chest room; its maker gives it the chest scenes.</summary>
    public SpecialNode chestSpecialNode;

    private bool IsChestPossible => questionConfig is { chestWeight: > 0, chestSceneNames.Length: > 0 };

    public void Init(QuestionRoomConfig config) => questionConfig = config;

    public void Reset()
    {
        if (questionConfig == null)
        {
            return;
        }

        Clear();
        chestSpecialNode.Reset();
        if (questionConfig.countWeigths is { Count: > 0 } weights)
        {
            randomCount = RoomFlowRandom.Instance.RandomIntByWeightNew(true, [.. weights]);
        }

        GenerateSceneExtension();
    }

    public void ResetToMax()
    {
        if (questionConfig?.countWeigths is not { } weights)
        {
            return;
        }

        Clear();
        randomCount = weights.Count - 1;
        if (randomCount <= 0)
        {
            return;
        }

        if (IsChestPossible)
        {
            genChestRoom = true;
            randomCount--;
        }

        GenerateSceneExtension();
    }

    public void GenerateSceneExtension()
    {
        var options = questionConfig.extensionWeight ?? [];
        var weights = options.ConvertAll(option => option.weight);
        if (!genChestRoom && IsChestPossible)
        {
            weights.Add(questionConfig.chestWeight);
        }

        for (var i = 0; i < randomCount && weights.Count > 0; i++)
        {
            var chosen = RoomFlowRandom.Instance.RandomIntByWeightNew(true, [.. weights]);
            if (chosen < options.Count)
            {
                genSceneExtension.Add([.. options[chosen].extension.sceneExtensionIDs]);
            }
            else
            {
                weights.RemoveAt(chosen);
                genChestRoom = true;
            }
        }

        if (genChestRoom)
        {
            chestSpecialNode.specialNodeData.countWeigths = [0, 1];
            chestSpecialNode.ResetToMax();
        }
    }

    private void Clear()
    {
        genSceneExtension.Clear();
        genChestRoom = false;
        randomCount = 0;
        chestSpecialNode.specialNodeData.countWeigths = null;
    }
}
