namespace GameLogic;

/// <summary>How a floor of tiles is laid out. Layouts that break one of its bounds are thrown away.</summary>
public class PrefabDataRoomFlow : PrefabData, IFloorData
{
    /// <summary>The floor is made of all rooms whose name begins so.</summary>
    public string sceneNamePrefix = "";

    public int minRoomCount = 19;
    public int maxRoomCount = 27;

    // Rooms of length 1.
    public int minSmallRoomCount = 3;
    public int limitSmallRoomCount = 10;

    /// <summary>Ends of branches.</summary>
    public int minBranchCount = 3;

    public int minSecretRoomNum;
    public int maxSecretRoomNum;

    /// <summary>Things to take, in all rooms together.</summary>
    public int minAsset;

    /// <summary>Short rooms that may come several times, to fill gaps.</summary>
    public string[] reusableScenesName = [];

    public SpecialNodeDataSimple riftNodeData;
    public SpecialNodeDataSimple drifterNodeData;

    /// <summary>What waits at the ends of branches.</summary>
    public SpecialNodeData[] specialNodeDatas = [];

    /// <summary>What else may wait there, once those are placed; without a name the room stays as it is.</summary>
    public OptionSpecialNodeData[] optionNodeDatas = [];

    public OptimizedSortedDictionary<ESecretRoomType, OptionSpecialNodeData[]> secretRoomDatas = new();
    public QuestionRoomConfig questionRoomConfig;

    /// <summary>Rooms that are never placed; 0 for none.</summary>
    public int excludedScenes;

    /// <summary>The main line in stretches, from the start to the boss.</summary>
    public OptimizedSortedDictionary<string, RoomFlowLineData> flowLines = new();

    /// <summary>Secret rooms do not count.</summary>
    public int RoomCount => ((minRoomCount + maxRoomCount) / 2) - minSecretRoomNum;
}

/// <summary>
/// A floor that players explore: a main line of rooms from the start to the boss, joined door to door, with branches at
/// its sides. The layout is tried again until it keeps all bounds.
/// </summary>
/// <remarks>
/// Told in parts: the attempts in Attempts, the order of rooms in Lines, which room comes next in Choice, how two rooms
/// join in Joints, what stands in the rooms in Furnish, and the floor while it is played in Rooms.
/// </remarks>
public partial class RoomFlow : RoomFlowCommon, IConfiguredBy<PrefabDataRoomFlow>
{
    /// <summary>Rooms that are there once, and all others with their copies. By key.</summary>
    private readonly OptimizedSortedDictionary<string, RoomFlowTile> stableTileDict = new();

    private readonly OptimizedSortedDictionary<string, RoomFlowTile> switchTileDict = new();

    /// <summary>The stretches of the main line.</summary>
    private readonly List<RoomFlowLine> roomflowLines = [];

    /// <summary>Special rooms that may lie anywhere, and those at the ends of branches.</summary>
    private readonly List<SpecialNode> specialNodeFreeList = [];

    private readonly List<SpecialNode> specialNodeEndList = [];
    private readonly QuestionRoomNode questionRoomNode = new();

    public new PrefabDataRoomFlow Data => base.Data as PrefabDataRoomFlow;

    public override void InitData(Scene mainScene)
    {
        base.InitData(mainScene);
        RefreshTiles();
        foreach (var (name, line) in Data.flowLines)
        {
            roomflowLines.Add(new RoomFlowLine(name, line, this));
        }

        questionRoomNode.Init(Data.questionRoomConfig);
        AddFreeNode(SpecialNodeData.FromSimple(Data.riftNodeData ?? new(), ESpawnerDataType.Rift));
        if (!GameManager.Instance.unluckVendor)
        {
            AddFreeNode(SpecialNodeData.FromSimple(Data.drifterNodeData ?? new(), ESpawnerDataType.Drifter));
        }

        questionRoomNode.chestSpecialNode = AddFreeNode(new SpecialNodeData
        {
            spawnerDataType = ESpawnerDataType.Misc,
            selectPercentage = 100,
            sceneNames = Data.questionRoomConfig?.chestSceneNames,
        });
        foreach (var data in Data.specialNodeDatas)
        {
            specialNodeEndList.Add(MakeNode(data));
        }
    }

    private void RefreshTiles()
    {
        SceneManager.Instance.InitSimpleScene(ScenePrefix + Data.sceneNamePrefix);
        foreach (var scene in SceneManager.Instance.SceneSimples.Values)
        {
            if (scene.sceneSimpleData.hasRoom && !SceneAssembledDatabase.Instance.ContainScene(Data.excludedScenes, scene.name))
            {
                AddSceneTileDict(scene);
            }
        }
    }

    private RoomFlowTile AddSceneTileDict(SceneSimple scene)
    {
        scene.battleFloor = BattleFloor;
        var tile = new RoomFlowTile(scene);
        var tiles = tile.useSwitchDoor ? switchTileDict : stableTileDict;
        if (tiles.ContainsKey(scene.nameKey))
        {
            Log.Error("roomFlowTitleDict had add " + scene.nameKey);
        }
        else
        {
            tiles.Add(scene.nameKey, tile);
        }

        return tile;
    }

    private SpecialNode AddFreeNode(SpecialNodeData data)
    {
        var node = MakeNode(data);
        specialNodeFreeList.Add(node);
        return node;
    }

    private static SpecialNode MakeNode(SpecialNodeData data)
    {
        var node = new SpecialNode();
        node.Init(data);
        return node;
    }
}
