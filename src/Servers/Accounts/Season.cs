using System.Collections.Generic;

namespace Gravenmoor.Servers;

/// <summary>What a player has of a season, put by when another begins: a clock that ran ahead comes back to it.</summary>
public sealed class Season
{
    /// <summary>Seconds since 1970.</summary>
    public long Start { get; set; }

    /// <summary>Score and awards of the pass, and whether it was bought.</summary>
    public Dictionary<string, string> Pass { get; set; } = [];

    /// <summary>Of the tower: the stars of each level, the marks, the steps of its pass that were taken.</summary>
    public List<int> Stars { get; set; } = [];

    public int Marks { get; set; }

    public Dictionary<int, int> Steps { get; set; } = [];
}
