using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>Scenes that a route draws a kind of room from.</summary>
[Table(nameof(RoomCollectionID))]
public partial class RoomCollection
{
    public int RoomCollectionID { get; set; }
    public string RoomCollectionSequence { get; set; }

    /// <summary>Scene names without the "Build_" in front.</summary>
    public List<string> RoomCollectionName { get; set; }

    public string RoomIconPath { get; set; }
    public string RoomNameKey { get; set; }
    public string RoomDescKey { get; set; }
}
