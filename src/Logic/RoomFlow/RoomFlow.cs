namespace GameLogic;

/// <summary>A floor of rooms grown as a tree of tiles.</summary>
public partial class RoomFlow : RoomFlowCommon;

/// <summary>A floor on which the players choose each next room.</summary>
public partial class RoomFlowOption : RoomFlowCommon
{
    public Scene PrevScene { get; set; }
}
