namespace GameLogic;

public class PlayerKnockDownStateData : PlayerStateData
{
    [ActionRef] public string lieDownAction;

    /// <summary>Seconds on the ground beyond the fall itself.</summary>
    public FP getUpDelay;

    [ActionRef] public string getUpAction;

    /// <summary>Seconds of invincibility afterwards.</summary>
    public FP getUpInvincibleTime = FP.Half;
}

/// <summary>Thrown down by a heavy blow; nothing can hurt the hero until it stands again.</summary>
public class PlayerKnockDownState : PlayerState<PlayerKnockDownStateData>
{
    public override bool CanEnter(bool forceRestart) => base.CanEnter(forceRestart) && !FSM.IsPause;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue("knock_down", true);
        var action = ConfigData.lieDownAction.ToFinalAction();
        action.duration += ConfigData.getUpDelay;
        action.StopPreAudio = true;
        Play(action, false, null, OnLieDown);
        Owner.OnAfterKnockDown();
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("knock_down", false);
        Owner.SetInvincible(true, true, ConfigData.getUpInvincibleTime);
        base.OnExit();
    }

    protected override void Think()
    {
        if (!TrySkill() && !TryFollowUp())
        {
            FSM.ChangeToIdle();
        }
    }

    private void OnLieDown() => Play(ConfigData.getUpAction, false, Think);
}
