using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A floor trap: gathers before it strikes, so that one can step off, and stands for as long as it hurts.</summary>
public sealed class TrapDisplay : DungeonUnitDisplay<Trap>
{
    /// <summary>Plays warn, strike, retract and idle.</summary>
    public SkeletonAnimation figure;

    /// <summary>Seconds of warning; the length of the figure's own.</summary>
    public float warningTime = 0.6f;

    private DeviceStates states;
    private bool warned;
    private bool raised;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<OnTrapTriggerred>(OnTrapTriggerred);
        ConnectEvent<StateChanged>(OnStateChanged);
        warned = false;
        raised = Entity.IsArmed;
        figure.State.SetAnimation(0, raised ? "strike" : "idle", !raised);
        UpdateStateGameobject();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (!warned && !raised && Entity?.TimeToArming is { } time && time.AsFloat() <= warningTime)
        {
            warned = true;
            figure.State.SetAnimation(0, "warn", false);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        states = new DeviceStates(GameObject);
    }

    private void OnTrapTriggerred(OnTrapTriggerred e)
    {
        if (e.unit == Entity)
        {
            Raise(true);
            FmodPlayer.PlayEventOneShot(Position, Entity.Data.trapAudio);
        }
    }

    private void OnStateChanged(StateChanged e)
    {
        if (Entity.IsArmed != raised)
        {
            Raise(Entity.IsArmed);
        }
        else if (warned && Entity.TimeToArming == null)
        {
            // Switched off before it could strike.
            warned = false;
            figure.State.SetAnimation(0, "idle", true);
        }

        UpdateStateGameobject();
    }

    private void Raise(bool raise)
    {
        (raised, warned) = (raise, false);
        figure.State.SetAnimation(0, raise ? "strike" : "retract", false);
        if (!raise)
        {
            figure.State.AddAnimation(0, "idle", true, 0);
        }
    }

    private void UpdateStateGameobject() => states.Show(Entity.CurrentState.ToString());
}
