/*
 * Plays the fall between life and ghosthood, entered from ChangeToDead once the hero is marked
 * Deading with no health left. The end of the action leads on to ghostIdle.
 */
using CustomEvents;

namespace GameLogic;

public class PlayerAliveToGhostStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

/// <summary>The fall out of life.</summary>
public class PlayerAliveToGhostState : PlayerState<PlayerAliveToGhostStateData>
{
    public override ActorLiveState LiveStateType => ActorLiveState.Deading;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue("ghost2", true);
        Owner.MoveDirection = LSVector2.zero;
        Play(ConfigData.actionData, false, OnAniEnd);
        Owner.InvokeEvent(new ShowHPBar { show = false });
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("ghost2", false);
        // One who leaves this state alive again, or is being destroyed, must not get the ghost's
        // skin.
        if (Owner is { LiveState: ActorLiveState.Deading, MarkDestroy: false })
        {
            // Also when a friend helps him up, or takes him along, before he has fallen.
            Owner.InvokeEvent(new ActorSkinChanged { liveState = ActorLiveState.Deading, heroIndex = Owner.Data.heroIndex });
        }

        base.OnExit();
    }

    /// <summary>
    /// Left empty so that input cannot break off the fall.
    /// </summary>
    protected override void Think() { }

    private void OnAniEnd() => FSM.ChangeStateTo(FSM.Data.ghostIdle);
}
