namespace GameLogic;

public class PrefabDataStaticTrap : PrefabDataTrap;

/// <summary>Hurts all the time while the room is fought in.</summary>
public class StaticTrap : Trap<PrefabDataStaticTrap>, ISwitchable
{
    public override void Start()
    {
        base.Start();
        hitBox.Body.Enabled = true;
        CurrentState = TrapState.Active;
        Scene.AddSwitchableTrap(this);
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        if (CurrentState == TrapState.Active)
        {
            base.OnTriggerEnter(collision);
        }
    }

    public override void OnTriggerStay(LSCollision2D collision)
    {
        if (CurrentState == TrapState.Active)
        {
            base.OnTriggerStay(collision);
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        if (CurrentState == TrapState.Active)
        {
            base.OnTriggerExit(collision);
        }
    }

    public bool CanBeClosedByPlayer() => true;

    public void Open() => CurrentState = TrapState.Active;

    public void Close() => CurrentState = TrapState.Disable;
}
