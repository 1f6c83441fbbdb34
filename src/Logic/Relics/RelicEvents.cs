using GameLogic;

namespace CustomEvents;

// On the bus of a player.

/// <summary>What a relic is, with the button that has it mended or uses it.</summary>
public struct UIShowRelicMenu
{
    public bool show;
    public Player player;
    public Relic relic;
}

public struct UIShowRelicObeliskMenu
{
    public bool show;
    public Player player;
    public RelicObelisk relic;
}

/// <summary>An offer of chips is no longer what it was.</summary>
public struct UIUpgradeCardChanged;

/// <summary>All have rested.</summary>
public struct UIShowBonfireFX;

// On the bus of a relic.

public struct RelicPortalStatus
{
    public bool active;
}

/// <summary>What the next use of the machine costs.</summary>
public struct RelicTigerMachineCostUpdate
{
    public bool show;
    public AttributeType type;
    public int value;
}

/// <summary>Another obelisk will stand here in a moment.</summary>
public struct ShowObeliskRefresherEffect
{
    public LSVector2 fxPosition;
}
