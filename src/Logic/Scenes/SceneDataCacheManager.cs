namespace GameLogic;

/// <summary>The rooms of each floor by the numbers in their names, for whoever sets a floor up out of all of them.</summary>
public class SceneDataCacheManager
{
    /// <summary>One list for each floor from 0 on, then one for the hall.</summary>
    private readonly List<List<string>> shouldLoadScenesList = [];

    private SceneDataCacheManager()
    {
        var names = ContentSerializer.ReadResource<string[]>(SceneManager.SceneListPath) ?? [];
        for (var floor = 0; floor < hallLevelIndex; floor++)
        {
            shouldLoadScenesList.Add([.. Array.FindAll(names, name => name.Contains($"FL0{floor}", StringComparison.Ordinal))]);
        }

        shouldLoadScenesList.Add([GameManager.mainSceneName]);
    }

    public static SceneDataCacheManager Instance => field ??= new SceneDataCacheManager();

    public static int hallLevelIndex => GameConfig.Instance.maxFloor + 1;

    /// <summary>The level whose rooms come next.</summary>
    public int currAsynLoadLevel { get; private set; } = -1;

    /// <summary>A record of each room of a level, the main scene among them; it stays on the level's list.</summary>
    public SceneSimple[] LoadSceneSimpleDataSync(int level, string mainScene)
    {
        var names = shouldLoadScenesList[level];
        if (!names.Contains(mainScene))
        {
            names.Add(mainScene);
        }

        currAsynLoadLevel = level + 1 > hallLevelIndex ? 1 : level + 1;
        return [.. names.ConvertAll(static name => new SceneSimple(name, name, null))];
    }
}
