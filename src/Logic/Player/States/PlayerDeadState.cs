/*
 * Lays the hero down for good, and ends the run if nobody is alive or reliving. Each update checks
 * whether he has been made Alive from elsewhere, which is the way out to idle that this state
 * itself offers. While he lies here his platform body is disabled, and leaving the state enables
 * it again.
 */
namespace GameLogic;

public class PlayerDeadStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

/// <summary>The end of a hero that plays alone, and of the run; also that of one who has left his friends for good.</summary>
public class PlayerDeadState : PlayerState<PlayerDeadStateData>
{
    public override ActorLiveState LiveStateType => ActorLiveState.Dead;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.OnEnterDeadState();
        Owner.ResetCrowdControl(false, true);
        Play(ConfigData.actionData, false);
        Owner.invincible.SetValue("player_dead", true);
        SetBodyEnabled(false);
        // With friends still up, the run goes on without him. The length passed on is read after
        // Play, so that it can be that of the death action.
        if (!GameManager.Instance.allPlayers.Exists(static player => player.LiveState == ActorLiveState.Alive || player.IsReliving))
        {
            Log.Info("GAME OVER IN PLAYER DEAD STATE");
            GameManager.Instance.GameOver(GameOverType.GameOver, Owner.ActionPlayer.CurrentAction.duration);
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        Think();
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("player_dead", false);
        SetBodyEnabled(true);
        base.OnExit();
    }

    protected override void Think()
    {
        if (Owner.LiveState == ActorLiveState.Alive)
        {
            FSM.ChangeToIdle();
        }
    }

    private void SetBodyEnabled(bool enabled)
    {
        // Without an initialized body there is nothing to switch, so the call does nothing.
        if (Owner.PlatformCollider is { IsBodyInitialized: true } box)
        {
            box.Body.Enabled = enabled;
        }
    }
}
