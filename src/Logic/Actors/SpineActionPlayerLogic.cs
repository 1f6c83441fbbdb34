using CustomEvents;

namespace GameLogic;

/// <summary>Times an actor's actions in the simulation: the shot, the effects, the recoil and the end; the display plays the animation.</summary>
public class SpineActionPlayerLogic
{
    private TimerTask playActionTask;
    private TimerTask shootTask;

    public SpineActionPlayerLogic(DungeonUnit unit) => Owner = unit;

    public DungeonUnit Owner { get; }

    public bool StopRecoil { get; set; }

    public FinalActionData CurrentAction { get; private set; }

    public bool CurrentActionLoop { get; private set; }

    public FP CurrentActionStartTime { get; private set; }

    public bool CurrentActionInputable => Elapsed >= CurrentAction.inputableDelay;

    public bool CurrentActionChangeable => Elapsed >= CurrentAction.changeableDelay;

    public bool CurrentActionMoveable => Elapsed >= CurrentAction.moveableDelay;

    public bool CurrentActionFlipable => Elapsed < CurrentAction.flipableDuration;

    private FP Elapsed => LogicTimer.Now - CurrentActionStartTime;

    public void PlayAction(FinalActionData action, bool loop, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd) =>
        PlayAction(action, loop, ActorRotateToAimDirectionType.None, LSVector2.zero, onShoot, onActionEnd);

    public void PlayAction(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, LSVector2 dir, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd)
    {
        ResetTimerTasks();
        CurrentAction = action;
        CurrentActionLoop = loop;
        CurrentActionStartTime = LogicTimer.Now;
        Owner.InvokeEvent(new PlayActionEvent { loop = loop, action = action, rotateType = rotateType, dir = dir });
        shootTask = onShoot == null ? null : LogicTimer.Get().Start(action.fireDelay.AsFloat(), _ => onShoot(action));
        playActionTask = onActionEnd == null ? null : LogicTimer.Get().Start(action.duration.AsFloat(), _ => onActionEnd(action));
    }

    public void PlayActionDelay(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, FP delay, Action<FinalActionData> onDelayAction)
    {
        PlayAction(action, loop, rotateType, LSVector2.zero, null, null);
        LogicTimer.Get().Start(delay.AsFloat(), _ => onDelayAction(action));
    }

    public void PlayOtherTrackAction(FinalActionData action) =>
        Owner.InvokeEvent(new PlayActionEvent { loop = true, action = action, dir = Owner.FaceDir.ToVector(), trackIndex = 1 });

    public void ClearOtherTrackAction() => Owner.InvokeEvent(new ClearActionEvent { trackIndex = 1 });

    public void OnUpdate(FP deltaTime) { }

    public void ResetTimerTasks()
    {
        playActionTask?.Stop();
        shootTask?.Stop();
    }

    public void PauseTimerTasks()
    {
        playActionTask?.Pause();
        shootTask?.Pause();
    }

    public void ResumeTimerTasks()
    {
        playActionTask?.Resume();
        shootTask?.Resume();
    }
}
