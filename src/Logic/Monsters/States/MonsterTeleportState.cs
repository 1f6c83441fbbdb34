/*
 * Moves a monster to a random cell beside its target, with a time of absence in between. OnEnter
 * plays the vanishing action, whose end draws the delay and starts one timer for the return and,
 * if there is time, another for an effect that announces the place. Whichever timer runs first
 * picks the cell, and hasCalculatePos keeps the other from picking a new one. OnExit stops both
 * timers and ends the absence.
 */
using CustomEvents;

namespace GameLogic;

public class MonsterTeleportStateData : MonsterStateData
{
    /// <summary>Nothing hurts it from the strike of this action on.</summary>
    [ActionRef] public string disappearAction;

    /// <summary>Seconds that it is away.</summary>
    public FP appearDelayMin = FP.One;

    public FP appearDelayMax = FP.One;

    /// <summary>Seconds from the effect to the monster.</summary>
    public FP appearFXAhead;

    public ShowFXData appearFX;
    [ActionRef] public string appearAction;

    /// <summary>How far around the target it may appear.</summary>
    public FP range = FP.One;
}

/// <summary>Vanishes and appears again beside its target.</summary>
public class MonsterTeleportState : MonsterState<MonsterTeleportStateData>
{
    private TimerTask delayTask;
    private TimerTask delayFXTask;
    /// <summary>
    /// Has to be reset on each entry, or a later jump without an effect would land on the cell of
    /// an earlier one.
    /// </summary>
    private bool hasCalculatePos;
    private LSVector2 targetPoint;

    public override void OnEnter()
    {
        base.OnEnter();
        FaceTarget();
        Owner.PlayAction(ConfigData.disappearAction.ToFinalAction(), false, OnShoot, OnDisappearEnd);
        hasCalculatePos = false;
    }

    public override void OnExit()
    {
        delayTask?.Stop();
        delayFXTask?.Stop();
        delayTask = delayFXTask = null;
        SetAway(false);
        base.OnExit();
    }

    private Action<FinalActionData> OnShoot => field ??= _ => SetSafe(true);

    private Action<FinalActionData> OnDisappearEnd => field ??= _ =>
    {
        // Drawn once and used for both timers, so that the effect keeps its distance in time from
        // the return.
        var delay = LSRandom.Range(ConfigData.appearDelayMin, ConfigData.appearDelayMax);
        delayTask = LogicTimer.Get().Start(delay.AsFloat(), OnDelayEnd);
        SetAway(true);
        // With a delay of 1 and appearFXAhead 0.3, the effect starts after 0.7 seconds. At zero or
        // below there is no time left for it, and it is left out.
        var ahead = delay - ConfigData.appearFXAhead;
        if (ahead > FP.Zero && ConfigData.appearFX.effect > 0)
        {
            delayFXTask = LogicTimer.Get().Start(ahead.AsFloat(), OnDelayFX);
        }
    };

    private void OnDelayFX(TimerTask task)
    {
        CalculatePoint();
        GameManager.ShowFX(targetPoint, Owner.Scene, ConfigData.appearFX, Owner.FaceDir.ToVector());
    }

    private void CalculatePoint()
    {
        hasCalculatePos = true;
        var cells = CellsBesideTarget(ConfigData.range);
        // With no cell beside the target it reappears where it vanished.
        targetPoint = cells.Count > 0 ? cells.GetRandom() : Owner.Position;
    }

    private void OnDelayEnd(TimerTask task)
    {
        if (Owner.InFreeze)
        {
            return;
        }

        SetAway(false);
        if (!hasCalculatePos)
        {
            CalculatePoint();
        }

        Owner.Position = targetPoint;
        FaceTarget();
        Owner.InvokeEvent(default(ActorUpdateTransform));
        // Without an appearing action nothing would call Finish, so the machine has to be told to
        // choose here.
        if (string.IsNullOrEmpty(ConfigData.appearAction))
        {
            FSM.Think(true);
        }
        else
        {
            PlayOnce(ConfigData.appearAction, Finish);
        }
    }
}
