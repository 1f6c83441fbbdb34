namespace GameLogic;

/// <summary>Where a room stands in the tree of all ways.</summary>
public enum NodeType
{
    Root = 0,
    Sub = 1,
    Leaf = 2,
}

/// <summary>A room that a walk through a floor's rules has entered or may enter.</summary>
public class EnteredSceneData
{
    public string sceneKeyName;
    public int depth;
    public SceneType sceneType;

    /// <summary>One can go there.</summary>
    public bool enable;

    public int branchCount;

    /// <summary>The side of the room before it that leads here.</summary>
    public Direction prevGoForward;

    public NodeType nodeType = NodeType.Sub;
    public RewardType reward = RewardType.None;

    /// <summary>The copy is not one that can be entered.</summary>
    public EnteredSceneData Clone()
    {
        var copy = (EnteredSceneData)MemberwiseClone();
        copy.enable = false;
        return copy;
    }
}
