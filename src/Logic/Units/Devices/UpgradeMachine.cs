/*
 * Lets a player open an account screen at a machine in the hall. ShowTip switches the machine
 * between Idle and Interactive as a player comes and goes, and Interacted raises the event that
 * opens the screen named by the prefab's type. A machine of type None cannot be used.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>The screen that a machine of the hall opens.</summary>
public enum UpgradeMachineType
{
    None = 0,
    Talent = 1,
    Common = 2,
    Handbook = 3,
    Stat = 4,
    Bartender = 5,
    ChipUpgrader = 6,
    Chest = 7,
}

public class PrefabDataUpgradeMachine : InteractablePrefabData
{
    public UpgradeMachineType type;
    public Collider2DData triggerData;
    public Collider2DData platformBoxData;
}

/// <summary>Opens one of the screens on which an account grows.</summary>
public class UpgradeMachine : InteractableDungeonUnit<PrefabDataUpgradeMachine>
{
    public enum UpgradeMachineState
    {
        Idle = 0,

        /// <summary>Somebody stands before it.</summary>
        Interactive = 1,
    }

    private UpgradeMachineState state;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
    }

    public override bool CanUse(Player player) => Data.type != UpgradeMachineType.None;

    public override void Interacted(Player player)
    {
        if (CanUse(player))
        {
            // Raised on the player and not on the machine, unlike StateChanged below.
            player.InvokeEvent(new UIShowUpgradeMachine { show = true, player = player, type = Data.type });
        }
    }

    public override void ShowTip(Player player, bool show) => StateChange(show ? UpgradeMachineState.Interactive : UpgradeMachineState.Idle);

    public void StateChange(UpgradeMachineState newState)
    {
        // Only a real change is announced. The state starts as Idle, so a first call with Idle
        // raises no event.
        if (newState != state)
        {
            state = newState;
            InvokeEvent(new StateChanged { state = (int)newState });
        }
    }
}
