using GameLogic;

namespace CustomEvents;

/// <summary>The unit is complete and can be drawn.</summary>
public struct UnitInitComplete;

public struct FlyCoinFromGroundEvent
{
    public LSVector2 position;

    /// <summary>Who picks it up.</summary>
    public Player player;
}
