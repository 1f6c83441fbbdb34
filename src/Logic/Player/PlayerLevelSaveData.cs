namespace GameLogic;

/// <summary>A player as it goes from floor to floor.</summary>
public partial class PlayerLevelSaveData;

public partial class Player
{
    public PlayerLevelSaveData Save() => new();
}
