namespace GameLogic;

public partial class BombModData : DungeonItemData
{
    public override bool CanBeDecompose => false;
}

/// <summary>The kind of bomb that a player drops.</summary>
public partial class BombMod : DungeonItem;
