namespace GameLogic;

/// <summary>A floor on which the players choose each next room.</summary>
public partial class RoomFlowOption : RoomFlowCommon
{
    public Scene PrevScene { get; set; }
}
