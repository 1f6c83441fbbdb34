using GameLogic;

namespace CustomEvents;

public struct OnUnitCreate
{
    public DungeonUnit unit;
}

public struct OnUnitDestroy
{
    public DungeonUnit unit;

    /// <summary>The unit may live again under another one before anybody hears of this.</summary>
    public int id;
}

/// <summary>It was moved so far within a single frame, as by a blow.</summary>
public struct UnitSlide
{
    public LSVector2 way;
}

public struct UIShowControlHint
{
    public bool show;
    public Player player;
    public InteractableDungeonUnit unit;
}

/// <summary>A device shows another of its states.</summary>
public struct StateChanged
{
    public int stage;
    public int state;
}

/// <summary>A device goes on to another of its stages.</summary>
public struct StageChanged
{
    public int stage;
}

/// <summary>What the player stands before.</summary>
public struct UIShowTips
{
    public bool show;
    public Player player;
    public DungeonUnit unit;
    public AssetData assetData;
}
