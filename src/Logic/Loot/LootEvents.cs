using GameLogic;

namespace CustomEvents;

/// <summary>What a piece of loot is, for a player who stands on it.</summary>
public struct UIShowTips
{
    public bool show;
    public Player player;
    public AssetUnit unit;
    public AssetData data;
}

/// <summary>The unit is complete and can be drawn.</summary>
public struct UnitInitComplete;

public struct FlyCoinFromGroundEvent
{
    public LSVector2 position;
}
