using GameLogic;

namespace CustomEvents;

public struct OnUnitCreate
{
    public DungeonUnit unit;
}

public struct OnUnitDestroy
{
    public DungeonUnit unit;
}

public struct UIShowControlHint
{
    public bool show;
    public Player player;
    public InteractableDungeonUnit unit;
}
