namespace GameLogic;

/// <summary>Wanders through a room and hurts everybody.</summary>
public partial class Tornado : Monster;
