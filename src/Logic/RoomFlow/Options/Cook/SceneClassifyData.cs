namespace GameLogic;

public enum SceneType
{
    Challenge = 0,
    Boss = 1,
    Function = 2,
    Rift = 3,
    Extension = 4,
    SafeHouse = 5,
}

/// <summary>The rooms that a floor of choices may take in, by kind.</summary>
public class SceneClassifyData : IDatabaseItem
{
    public int floor;
    public OptimizedSortedDictionary<SceneType, TypedSceneData> typedScenes = new();

    public int DataId { get; set; }

    /// <summary>Copies of the groups of a kind, to take rooms out of.</summary>
    public IEnumerable<SceneGroupData> CopyGroups(SceneType type)
    {
        if (typedScenes.TryGetValue(type, out var typed))
        {
            foreach (var group in typed.sceneGroups)
            {
                yield return group.DeepClone();
            }
        }
    }
}

public class TypedSceneData
{
    public List<SceneGroupData> sceneGroups = [];
}

public class SceneGroupData
{
    public int weight = 1;

    /// <summary>A room that was taken leaves its place empty.</summary>
    public SceneExtraData[] sceneExtraDatas = [];

    /// <summary>The rooms themselves are shared.</summary>
    public SceneGroupData DeepClone() => new() { weight = weight, sceneExtraDatas = [.. sceneExtraDatas] };

    public int GetRestSceneCount()
    {
        var count = 0;
        foreach (var scene in sceneExtraDatas)
        {
            count += scene == null ? 0 : 1;
        }

        return count;
    }

    /// <summary>The n-th room that is left, counted from the end; <paramref name="pop"/> takes it out.</summary>
    public SceneExtraData GetNthSceneInGroup(int n, bool pop)
    {
        for (var i = sceneExtraDatas.Length - 1; i >= 0; i--)
        {
            if (sceneExtraDatas[i] is { } scene && n-- == 0)
            {
                sceneExtraDatas[i] = pop ? null : scene;
                return scene;
            }
        }

        return null;
    }
}

/// <summary>A room as a floor of choices takes it in.</summary>
public class SceneExtraData
{
    public string scene;

    /// <summary>The sign on a door that leads there.</summary>
    [Picture] public string sprite;

    [Ref(typeof(SceneExtensionDatabase))] public int[] sceneExtensionList = [];

    /// <summary>The room's name on the floor; given when the floor is cooked.</summary>
    [NotAuthored] public string sceneKeyName;

    /// <summary>The same room for one floor; the record itself belongs to all battles.</summary>
    public SceneExtraData Named(string key)
    {
        var copy = (SceneExtraData)MemberwiseClone();
        copy.sceneKeyName = key;
        return copy;
    }
}
