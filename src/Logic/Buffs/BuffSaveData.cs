namespace GameLogic;

/// <summary>A buff at a checkpoint.</summary>
public struct BuffSaveData
{
    public int id;
    public FP leftTimeRatio;
    public int stackNum;

    /// <summary>What its bearer's attributes hold of it may come from here.</summary>
    public BuffExtraEnhance extraEnhance;

    public Dictionary<string, object> data;
}
