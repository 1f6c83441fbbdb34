namespace GameLogic;

/// <summary>A list of rooms by their names, without the prefix that all scenes have.</summary>
public class SceneAssembledData : IDatabaseItem
{
    public int floor;
    public string[] scenes = [];

    public int DataId { get; set; }
}

public sealed partial class SceneAssembledDatabase
{
    private readonly Dictionary<int, HashSet<string>> sceneAssembledDict = [];

    /// <summary>Whether a list names a scene; lists that do not exist name none.</summary>
    public bool ContainScene(int id, string scene)
    {
        if (!objects.TryGetValue(id, out var list))
        {
            return false;
        }

        if (!sceneAssembledDict.TryGetValue(id, out var names))
        {
            sceneAssembledDict.Add(id, names = [.. Array.ConvertAll(list.scenes, name => RoomFlowCommon.ScenePrefix + name)]);
        }

        return names.Contains(scene);
    }
}
