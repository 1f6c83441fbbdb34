using System.Collections.Generic;
using purchase;

namespace Brindlex.UI;

public enum MissionType
{
    Daily = 0,
    Weekly = 1,
    Main = 2,
}

/// <summary>One task of the player's lists.</summary>
public sealed class MissionData
{
    public int missionId { get; set; }

    public TaskInfo taskInfo { get; set; } = new();

    public int activeness { get; set; }

    public string missionText { get; set; } = "";

    /// <summary>Experience of the account that it gives.</summary>
    public int exp { get; set; }

    /// <summary>Line of a main task; -1 for the others.</summary>
    public int sortIndex { get; set; } = -1;
}

/// <summary>How busy the player was in a day or week, and which chests he took for it.</summary>
public sealed class ActivenessData
{
    /// <summary>1 for a chest that has been taken.</summary>
    public Dictionary<int, int> taskActivenessAward { get; set; } = [];

    public int progress { get; set; }
}
