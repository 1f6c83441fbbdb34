/*
 * Plays the pick-up action with the hero invincible, then idles through Think. Entry announces the
 * last card in UpgradeCards and plays a sound, and exit ends the announcement.
 */
using CustomEvents;

namespace GameLogic;

public class PlayerPickUpCardStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

/// <summary>The hero holds a chip up, and nothing can hurt him meanwhile.</summary>
public class PlayerPickUpCardState : PlayerState<PlayerPickUpCardStateData>
{
    private const string reason = "pick_up_state";

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.invincible.SetValue(reason, true);
        Play(ConfigData.actionData, false, Think);
        // An empty list has no last element, and [^1] would throw.
        if (Owner.UpgradeCards.Count > 0)
        {
            Owner.InvokeEvent(new PlayerPickUpCard { show = true, card = Owner.UpgradeCards[^1] });
        }

        GameManager.PlayAudioOneShot(Owner.BodyPosition, GameConfig.Instance.commonAudio.pickUpCard, Owner);
    }

    public override void OnExit()
    {
        // The default event has show = false, which takes back the one sent on entry.
        Owner.InvokeEvent(default(PlayerPickUpCard));
        Owner.invincible.SetValue(reason, false);
        base.OnExit();
    }

    protected override void Think() => FSM.ChangeToIdle();
}
