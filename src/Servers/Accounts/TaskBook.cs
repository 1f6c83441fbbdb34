using System.Collections.Generic;

namespace Gravenmoor.Servers;

/// <summary>What a player has taken for the tasks of a day, of a week, or of his whole way.</summary>
public sealed class TaskBook
{
    public HashSet<int> Received { get; set; } = [];

    /// <summary>Chests for having been busy.</summary>
    public HashSet<int> Chests { get; set; } = [];

    /// <summary>The chest that an advert may give once more, by the code that its answer told; 0 when there is none.</summary>
    public long DoubleCode { get; set; }

    public int DoubleChest { get; set; }

    /// <summary>For the day or week that begins. The advert for the last chest may still be on.</summary>
    public TaskBook Next() => new() { DoubleCode = DoubleCode, DoubleChest = DoubleChest };
}
