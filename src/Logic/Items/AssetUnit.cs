namespace GameLogic;

/// <summary>Loot on the floor.</summary>
public partial class AssetUnit : InteractableDungeonUnit;
