/*
 * Arms itself on a repeating timer between Open and Close. Open starts the timer, whose ticks call
 * the inherited OnTrigger; that enables the hit box for duringTime. Close stops both timers and
 * disarms.
 */
namespace GameLogic;

public class PrefabDataTimerTrap : PrefabDataTrap
{
    /// <summary>Seconds from opening to the first arming.</summary>
    public FP delayTime;

    public FP intervalTime = 1;
}

/// <summary>Is armed again and again while the room is fought in.</summary>
public class TimerTrap : Trap<PrefabDataTimerTrap>, ISwitchable
{
    private TimerTask timerTask;

    /// <summary>
    /// A tick due at 12.5 gives 0.5 at time 12; while closed there is no timer and so no answer.
    /// </summary>
    public override FP? TimeToArming => timerTask == null || Data.intervalTime <= FP.Zero ? null : timerTask.InvokTime - LogicTimer.Now;

    public override void Start()
    {
        base.Start();
        // Awake leaves the state Inactive, from which Open would return without starting.
        CurrentState = TrapState.Disable;
        Scene.AddSwitchableTrap(this);
    }

    public override void OnDestroy()
    {
        Close();
        base.OnDestroy();
    }

    public bool CanBeClosedByPlayer() => true;

    public void Open()
    {
        if (CurrentState != TrapState.Disable)
        {
            return;
        }

        timerTask = LogicTimer.Get().Start(Data.delayTime.AsFloat(), Data.intervalTime.AsFloat(), _ => OnTrigger());
        CurrentState = TrapState.Active;
    }

    public void Close()
    {
        timerTask?.Stop();
        timerTask = null;
        task?.Stop();
        task = null;
        OnUnTrigger();
        // Has to come after OnUnTrigger, which sets Inactive, or the trap could not be opened
        // again.
        CurrentState = TrapState.Disable;
    }
}
