/*
 * Keeps its hit box enabled from Start on and lets CurrentState decide whether a touch hurts, with
 * Open and Close switching that state.
 */
namespace GameLogic;

public class PrefabDataStaticTrap : PrefabDataTrap;

/// <summary>Hurts all the time while the room is fought in.</summary>
public class StaticTrap : Trap<PrefabDataStaticTrap>, ISwitchable
{
    public override bool IsArmed => base.IsArmed && CurrentState == TrapState.Active;

    public override void Start()
    {
        base.Start();
        // Awake leaves the body disabled, and neither Open nor Close enables it.
        hitBox.Body.Enabled = true;
        CurrentState = TrapState.Active;
        Scene.AddSwitchableTrap(this);
    }

    protected override DamageTrigger TriggerOf(LSCollision2D touch) => CurrentState == TrapState.Active ? damageTrigger : null;

    public bool CanBeClosedByPlayer() => true;

    public void Open() => CurrentState = TrapState.Active;

    public void Close() => CurrentState = TrapState.Disable;
}
