using GameLogic;

namespace CustomEvents;

/// <summary>A trap goes off.</summary>
public struct OnTrapTriggerred
{
    public DungeonUnit unit;
}

/// <summary>A device of turning arms starts or stops.</summary>
public struct TrapSwitchState
{
    public bool enable;
}

/// <summary>Lightning goes from a tower to a player.</summary>
public struct TeslaTowerAttack
{
    public Player player;
}
