/*
 * Plays the hurt action and keeps the hero invincible through it. When the action ends,
 * OnAttackEnd calls Think, which tries a skill, then a follow-up, then idles. OnExit swaps the
 * state's own flag for a timed invincibility.
 */
using CustomEvents;

namespace GameLogic;

public class PlayerHurtStateData : PlayerStateData
{
    [ActionRef] public string actionData;

    /// <summary>Seconds of invincibility afterwards.</summary>
    public FP invincibleDuration;
}

/// <summary>A short reaction, unhurt while it lasts.</summary>
public class PlayerHurtState : PlayerState<PlayerHurtStateData>
{
    private static readonly LSVector2 tutorialPush = new(-3, 0);

    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.actionData, false, OnAttackEnd);
        Owner.invincible.SetValue("player_hurt", true);
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("player_hurt", false);
        // Started on exit and not at the action's end, so a reaction cut short still gives the
        // full duration.
        Owner.SetInvincible(true, true, ConfigData.invincibleDuration);
        base.OnExit();
    }

    protected override void Think()
    {
        if (!TrySkill() && !TryFollowUp())
        {
            FSM.ChangeToIdle();
        }
    }

    private void OnAttackEnd()
    {
        Think();
        if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial && TutorialManager.ShouldAdjustPositionIfHurt)
        {
            Owner.Position += tutorialPush;
            // Position is set directly here, so listeners learn of the jump by this event.
            Owner.InvokeEvent(default(ActorUpdateTransform));
        }
    }
}
