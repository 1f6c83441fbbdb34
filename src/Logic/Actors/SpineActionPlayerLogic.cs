/*
 * Runs one main action at a time on the logic timer. PlayAction and PlayActionDelay both go
 * through Begin, which ends the effects and tasks of the action before; they then schedule their
 * own tasks, pause them if the owner is a monster held still, and raise a PlayActionEvent last.
 * The tasks call Shoot, End, RestartLoop and PlayEffect with arguments read from shared fields
 * when they fire, so those fields must belong to the same action as the tasks. A recoil spread
 * over time also needs regular calls of OnUpdate.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Times a unit's actions in the simulation: the shot, the effects, the recoil and the end; the display plays the animation.</summary>
public partial class SpineActionPlayerLogic
{
    private TimerTask playActionTask;
    private TimerTask shootTask;
    private TimerTask loopActionDelayTask;
    /// <summary>
    /// Runs parallel to playedEffects: the task at one index plays the effect at the same index.
    /// </summary>
    private readonly List<TimerTask> effectTasks = [];
    private FinalActionData currentAction;

    // What the tasks of the current action need; a new action stops them, so one set serves all and playing allocates little.
    private readonly Action<TimerTask> shoot;
    private readonly Action<TimerTask> end;
    private readonly Action<TimerTask> repeat;
    private readonly Action<TimerTask> playEffect;
    private LSVector2 shootDirection;
    private Action<FinalActionData> onShot;
    private FinalActionData endingAction;
    private Action<FinalActionData> onEnd;
    /// <summary>
    /// True when End itself starts the next round; PlayActionDelay leaves that to the repeat task.
    /// </summary>
    private bool endRepeats;
    private FinalActionData repeatedAction;
    private ActionEffect[] playedEffects;

    public SpineActionPlayerLogic()
    {
        shoot = _ => Shoot(shootDirection, onShot);
        end = _ => End();
        repeat = _ => RestartLoop(repeatedAction);
        playEffect = task => PlayEffect(playedEffects[effectTasks.IndexOf(task)]);
    }

    public SpineActionPlayerLogic(DungeonUnit unit)
        : this() => Owner = unit;

    public DungeonUnit Owner { get; }

    /// <summary>
    /// Setting it swaps the data only: tasks, start time and recoil progress stay as they were.
    /// </summary>
    public FinalActionData CurrentAction
    {
        get => currentAction;
        set => currentAction = value;
    }

    public bool CurrentActionLoop { get; private set; }

    public FP CurrentActionStartTime { get; private set; }

    public bool CurrentActionInputable => Elapsed >= currentAction.inputableDelay;

    public bool CurrentActionChangeable => Elapsed >= currentAction.changeableDelay;

    public bool CurrentActionMoveable => Elapsed >= currentAction.moveableDelay;

    /// <summary>
    /// Open at first and then shut, the reverse of the three above: with a duration of 0.3 it is
    /// true at 0.2 and false at 0.3.
    /// </summary>
    public bool CurrentActionFlipable => Elapsed < currentAction.flipableDuration;

    /// <summary>
    /// Time within the current round, since RestartLoop moves the start: a loop of 1 second begun
    /// at 10 gives 0.3 at 11.3.
    /// </summary>
    private FP Elapsed => LogicTimer.Now - CurrentActionStartTime;

    private LSVector2 Facing => Owner.FaceDir.ToVector();

    public void PlayAction(FinalActionData action, bool loop, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd) =>
        PlayAction(action, loop, ActorRotateToAimDirectionType.None, LSVector2.zero, onShoot, onActionEnd);

    public void PlayAction(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, LSVector2 dir, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd)
    {
        Begin(action, loop, onShoot);
        // A loop without a length would repeat at steps of zero, so its tasks run once.
        var repeats = loop && action.duration > FP.Zero;
        if (onShoot != null || action.recoil != FP.Zero || action.fireFX != 0 || action.shootEffectData.effect != 0)
        {
            (shootDirection, onShot) = (dir, onShoot);
            // With a fireDelay of 0.2 and a duration of 1, a loop shoots at 0.2, 1.2, 2.2 and so
            // on.
            shootTask = Schedule(action.fireDelay, action.duration, repeats, shoot);
        }

        if (onActionEnd != null)
        {
            (endingAction, onEnd, endRepeats) = (action, onActionEnd, repeats);
            playActionTask = Schedule(action.duration, action.duration, repeats, end);
        }

        PlayEffects(action, loop);
        // Comes after the scheduling, since it can pause only tasks that exist already.
        HoldWithMonster();
        Owner.InvokeEvent(new PlayActionEvent { loop = loop, action = action, rotateType = rotateType, dir = dir });
    }

    /// <summary>
    /// Calls back once after the given delay, whatever the action's duration, and schedules no
    /// shot.
    /// </summary>
    public void PlayActionDelay(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, FP delay, Action<FinalActionData> onDelayAction)
    {
        Begin(action, loop, null);
        if (onDelayAction != null)
        {
            (endingAction, onEnd, endRepeats) = (action, onDelayAction, false);
            loopActionDelayTask = LogicTimer.Get().Start(delay.AsFloat(), end);
        }

        if (loop && action.duration > FP.Zero)
        {
            repeatedAction = action;
            // The callback is not tied to the rounds here, so a task of its own restarts them.
            playActionTask = Schedule(action.duration, action.duration, true, repeat);
        }

        PlayEffects(action, loop);
        HoldWithMonster();
        Owner.InvokeEvent(new PlayActionEvent { loop = loop, action = action, rotateType = rotateType });
    }

    /// <summary>
    /// Only raises an event: the current action, its tasks and its recoil stay untouched.
    /// </summary>
    public void PlayOtherTrackAction(FinalActionData action) =>
        Owner.InvokeEvent(new PlayActionEvent { loop = true, action = action, dir = Facing, trackIndex = 1 });

    public void ClearOtherTrackAction() => Owner.InvokeEvent(new ClearActionEvent { trackIndex = 1 });

    public void ResetTimerTasks()
    {
        // Must come before the references are dropped, as the tasks could not be reached
        // afterwards.
        ForEachTask(static task => task.Forget());
        shootTask = null;
        playActionTask = null;
        loopActionDelayTask = null;
        effectTasks.Clear();
    }

    public void PauseTimerTasks()
    {
        ForEachTask(static task => task.Pause());
        Owner.InvokeEvent(default(StopActionAudio));
    }

    public void ResumeTimerTasks() => ForEachTask(static task => task.Resume());

    /// <summary>What a monster that is held still is told to do does not happen.</summary>
    private void HoldWithMonster()
    {
        if (Owner is Monster { CurrentCrowdControl.pauseAction: true })
        {
            ForEachTask(static task => task.Pause());
        }
    }

    private void Begin(FinalActionData action, bool loop, Action<FinalActionData> onShoot)
    {
        // Must come before currentAction changes, as it reads the old action's effects from it.
        StopCurrentEffects();
        currentAction = action;
        CurrentActionLoop = loop;
        CurrentActionStartTime = LogicTimer.Now;
        ResetTimerTasks();
        // A recoil with neither delay nor duration calls onShoot right here, before this action's
        // tasks are scheduled.
        ResetRecoil(action, onShoot);
    }

    /// <summary>
    /// Serves both ways of playing: for PlayAction it runs after the duration, in a loop after each
    /// round; for PlayActionDelay once after the delay.
    /// </summary>
    private void End()
    {
        // The callback may play the next action already.
        var (action, repeats) = (endingAction, endRepeats);
        onEnd(action);
        if (repeats)
        {
            RestartLoop(action);
        }
    }

    private void RestartLoop(FinalActionData action)
    {
        // Makes the input, change, move and flip windows and the recoil count from this round.
        CurrentActionStartTime = LogicTimer.Now;
        ResetRecoil(action, null);
    }

    private void Shoot(LSVector2 dir, Action<FinalActionData> onShoot)
    {
        var facing = Facing;
        var anchor = currentAction.GetFireAnchorOffset(Owner.Data.faceType, facing) + Owner.BodyPosition;
        GameManager.ShowFX(anchor, Owner.Scene, currentAction.fireFX, facing, 0);
        var shootPoint = Owner is Player player ? player.GetShootPoint(dir, LSVector2.zero) : anchor;
        GameManager.ShowFX(shootPoint, Owner.Scene, currentAction.shootEffectData, dir);
        if (currentAction.fireCameraEffect != CameraEffectType.NoEffect)
        {
            ShakeCamera(currentAction.fireCameraEffect);
        }

        // A monster that lunges strikes at the end of its lunge.
        if (Owner is Player || currentAction.recoil >= FP.Zero)
        {
            onShoot?.Invoke(currentAction);
        }
    }

    private void PlayEffects(FinalActionData action, bool loop)
    {
        if (action.effects is not { Length: > 0 } effects)
        {
            return;
        }

        playedEffects = effects;
        foreach (var effect in effects)
        {
            effectTasks.Add(Schedule(effect.delay, action.duration, loop && action.duration > FP.Zero, playEffect));
        }
    }

    private void PlayEffect(in ActionEffect effect)
    {
        if (effect.fx != 0)
        {
            ShowEffect(effect);
        }

        if (effect.cameraEffect != CameraEffectType.NoEffect)
        {
            ShakeCamera(effect.cameraEffect);
        }
    }

    /// <summary>Only actors carry effects along.</summary>
    private void ShowEffect(in ActionEffect effect)
    {
        var place = GetEffectPosition(effect.anchor);
        if (Owner is Actor actor)
        {
            // The offset from the owner is divided by the actor's scale: 3 units away at a scale
            // of 1.5 is passed as 2.
            actor.ShowFXOnBody(effect.fx, true, (place - Owner.Position) / actor.Scale, null, true);
        }
        else
        {
            GameManager.ShowFX(place, Owner.Scene, new ShowFXData { effect = effect.fx }, Facing);
        }
    }

    /// <summary>
    /// Switches off only what ShowEffect put on an actor; effects shown in the scene for other
    /// owners are not taken back.
    /// </summary>
    private void StopCurrentEffects()
    {
        foreach (var effect in currentAction.effects ?? [])
        {
            if (effect.fx != 0)
            {
                (Owner as Actor)?.ShowFXOnBody(effect.fx, false, LSVector2.zero, null, true);
            }
        }
    }

    private LSVector2 GetEffectPosition(ActorAnchorType type) => type switch
    {
        ActorAnchorType.Foot => Owner.Position,
        ActorAnchorType.FireAnchor => currentAction.GetFireAnchorOffset(Owner.Data.faceType, Facing) + Owner.BodyPosition,
        _ => Owner.BodyPosition,
    };

    private void ShakeCamera(CameraEffectType type) => OVEvent.ViewLayerEvent.Invoke(new ShowActionCameraShake { owner = Owner, type = type });

    /// <summary>
    /// The condition of a repeating task is always true, so it runs until it is forgotten.
    /// </summary>
    private static TimerTask Schedule(FP delay, FP step, bool repeats, Action<TimerTask> action) => repeats
        ? LogicTimer.Get().Start(delay.AsFloat(), step.AsFloat(), static _ => true, action)
        : LogicTimer.Get().Start(delay.AsFloat(), action);

    /// <summary>
    /// Skips tasks that were not scheduled. The work must not change effectTasks, which would break
    /// the loop over it, so ResetTimerTasks clears the list afterwards.
    /// </summary>
    private void ForEachTask(Action<TimerTask> work)
    {
        Work(shootTask);
        Work(playActionTask);
        Work(loopActionDelayTask);
        foreach (var task in effectTasks)
        {
            Work(task);
        }

        void Work(TimerTask task)
        {
            if (task != null)
            {
                work(task);
            }
        }
    }
}
