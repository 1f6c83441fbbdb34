namespace GameLogic;

/// <summary>A room that a floor may get, before it is built: enough to lay the floor out with.</summary>
public class SceneSimple(string name, string nameKey, SceneSimpleData sceneSimpleData)
{
    /// <summary>The authored room.</summary>
    public readonly string name = name;

    /// <summary>The room's own name on its floor.</summary>
    public readonly string nameKey = nameKey;

    public readonly SceneSimpleData sceneSimpleData = sceneSimpleData;
    public readonly List<string> connectedScenes = [];
    public readonly List<int> genSceneExtension = [];
    public SceneLoadCondition sceneLoadCondition = SceneLoadCondition.NotLoad;
    public bool isMainLine;
    public bool isSecret;
    public bool bSpawnPortal;

    // In rooms of length 1: to the end of this room, to the end of its line, and to where its line begins.
    public int depth;
    public int depthTotal;
    public int parentDepth;

    public int roomLength;
    public int battleFloor;
    public int spawnpointIndex = -1;
    public int spawnpointSubIndex = -1;
    public LSVector sceneWorldOffset;

    public ESpawnerDataType SpawnerDataType => spawnpointIndex == -1 ? ESpawnerDataType.Invalid : sceneSimpleData.spawnerSimpleDatas[spawnpointIndex].type;

    /// <summary>Another room made from the same authored one.</summary>
    public SceneSimple CloneSceneSimple(string key) => new(name, key, sceneSimpleData);
}
