namespace GameLogic;

/// <summary>A request that the server has not answered yet, as the save holds it.</summary>
public sealed class KeptErrand
{
    public string series;
    public long number;
    public uint message;

    /// <summary>In base 64.</summary>
    public string content;
}
