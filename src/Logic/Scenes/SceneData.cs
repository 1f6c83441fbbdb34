namespace GameLogic;

/// <summary>Authored data of a room; shared by every room made from it.</summary>
public partial class SceneData
{
    public string scenename;
    public BoxCollider2DData roomBoxData;
    public SceneUnitData[] units = [];
    public int[] extensions;
}

/// <summary>Placement of a unit in a room.</summary>
public partial class SceneUnitData
{
    public int sceneID;
    public string prefabHash;
    public TransformData transform;
    public PrefabSceneData[] data;
}
