namespace GameLogic;

/// <summary>A buff at a checkpoint.</summary>
public struct BuffSaveData
{
    public int id;
    public FP leftTimeRatio;
    public int stackNum;
    public Dictionary<string, object> data;
}
