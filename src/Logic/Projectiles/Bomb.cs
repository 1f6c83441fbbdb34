namespace GameLogic;

/// <summary>A bomb that a player dropped.</summary>
public partial class Bomb : DungeonUnit;
