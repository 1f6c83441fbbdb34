/*
 * Keeps the companion behind its hero and asks the state machine twice a second what to do next.
 * The timer for that lives from OnEnter to OnExit.
 */
namespace GameLogic;

public class DUElfinFollowStateData : DUElfinStateData
{
    /// <summary>Beside its hero.</summary>
    [ActionRef] public string idleAction;

    [ActionRef] public string moveAction;
}

/// <summary>It trails its hero and looks for something to do.</summary>
public class DUElfinFollowState : DUElfinState<DUElfinFollowStateData>
{
    private const float thinkInterval = 0.5f;

    private TimerTask task;
    private bool moving;

    public override void OnEnter()
    {
        base.OnEnter();
        Play(false);
        task = LogicTimer.Get().Start(thinkInterval, thinkInterval, static _ => true, _ => FSM.Think(false));
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        Owner.FollowOwner(deltaTime);
        // They are equal just when the action played no longer fits: moving is true and the place
        // is reached, or both are false. So an action starts on a change, not in each frame.
        if (moving == Owner.IsInPlace)
        {
            Play(!moving);
        }

        Owner.FaceToPoint(Owner.TargetPointPosition);
    }

    public override void OnExit()
    {
        // Otherwise the timer would go on calling Think in later states.
        task?.Stop();
        task = null;
        base.OnExit();
    }

    private void Play(bool move)
    {
        moving = move;
        Owner.ActionPlayer.PlayAction((move ? ConfigData.moveAction : ConfigData.idleAction).ToFinalAction(), true, null, null);
    }
}
