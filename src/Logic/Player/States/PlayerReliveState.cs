/*
 * Plays the revival action, during which the hero counts as DeadingToAlive and is invincible, and
 * idles when the action calls Think.
 */
namespace GameLogic;

public class PlayerReliveStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

/// <summary>A ghost becomes a hero again.</summary>
public class PlayerReliveState : PlayerState<PlayerReliveStateData>
{
    public override ActorLiveState LiveStateType => ActorLiveState.DeadingToAlive;

    public override void OnEnter()
    {
        base.OnEnter();
        // The same key as in PlayerGhostState, so both states write one flag.
        Owner.invincible.SetValue("ghost", true);
        Play(ConfigData.actionData, false, Think);
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("ghost", false);
        base.OnExit();
    }

    protected override void Think() => FSM.ChangeToIdle();
}
