/*
 * Holds what an actor may do while it is stunned or otherwise controlled, and pauses its action
 * and state machine to match. SetCrowdControl first undoes the control in force, then stores the
 * new one and applies its pauses; ResetCrowdControl lifts them and returns to Free.
 */
namespace GameLogic;

/// <summary>What a controlled actor may still do.</summary>
public struct CrowdControlData
{
    public bool canMove;
    public bool canUseWeapon;
    public bool canInteract;
    public bool canUseItem;
    public bool canDropBomb;
    public bool pauseAction;
    public bool pauseFSM;
    public bool canDoHurt;
    public bool changeToIdleOnEnd;

    public static CrowdControlData Free => new()
    {
        canMove = true,
        canUseWeapon = true,
        canInteract = true,
        canUseItem = true,
        canDropBomb = true,
        canDoHurt = true,
    };
}

public abstract partial class Actor
{
    public CrowdControlData CurrentCrowdControl = CrowdControlData.Free;

    public virtual void SetCrowdControl(CrowdControlData data)
    {
        // Has to come first: it reads the old data to know which pauses to lift.
        ResetCrowdControl(true, false);
        CurrentCrowdControl = data;
        onSetCrowdControl?.Invoke();
        if (data.pauseAction)
        {
            ActionPlayer.PauseTimerTasks();
        }

        if (data.pauseFSM && FSM != null)
        {
            FSM.IsPause = true;
        }
    }

    public void ResetCrowdControl(bool canChangeState, bool ignoreUniqueBool)
    {
        // Raised even if the reset is refused just below.
        onResetCrowdControl?.Invoke(this);
        if (cannotResetCrowdControl.IsTrue && !ignoreUniqueBool)
        {
            return;
        }

        if (CurrentCrowdControl.pauseAction)
        {
            if (!CurrentCrowdControl.changeToIdleOnEnd)
            {
                ActionPlayer.ResumeTimerTasks();
            }
            else
            {
                // The interrupted action is dropped here, not resumed, so the actor needs a new
                // state.
                ActionPlayer.ResetTimerTasks();
                if (canChangeState && FSM is { AimState: null })
                {
                    // Nothing else was asked for in this frame, such as its end.
                    FSM.ChangeToIdle();
                }
            }
        }

        if (CurrentCrowdControl.pauseFSM && FSM != null)
        {
            FSM.IsPause = false;
        }

        CurrentCrowdControl = CrowdControlData.Free;
        // Listeners find Free here. When a new control follows, they are called a second time with
        // its data.
        onSetCrowdControl?.Invoke();
    }
}
