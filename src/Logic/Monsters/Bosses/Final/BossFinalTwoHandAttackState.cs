/*
 * Slams all hands at once, timed by the first hand's action. OnEnter starts the actions of head,
 * shoulder and hands and sets two timers: one deals the damage, the other returns the hands to
 * idle and asks the machine to think again.
 */
namespace GameLogic;

public class BossFinalTwoHandAttackStateData : MonsterStateData
{
    public AttackActionData attackAction;

    /// <summary>One at each hand.</summary>
    public ExplodeEffectData explode;
}

/// <summary>Both hands slam down where they lie.</summary>
public class BossFinalTwoHandAttackState : MonsterState<BossFinalTwoHandAttackStateData>
{
    private TimerTask attackTask;
    private TimerTask endTask;

    private BossFinalStateMachine OwnerFSM => FSM as BossFinalStateMachine;

    /// <summary>
    /// OnEnter reads Hands[0], so the state is refused when no hand exists or the parts are broken.
    /// </summary>
    public override bool CanEnter(bool forceRestart) => OwnerFSM.Hands is { Count: > 0 } && base.CanEnter(forceRestart);

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.attackAction.ToFinalData(), false, null, null);
        OwnerFSM.Shoulder?.TwoHandAttack();
        foreach (var hand in OwnerFSM.Hands)
        {
            hand.ActionPlayer.PlayAction(hand.Data.twoHandAttackAction.ToFinalAction(), false, null, null);
        }

        // With a fireDelay of 0.5 and a duration of 1.2, the blow lands after 0.5 seconds and the
        // state finishes after 1.2.
        var action = OwnerFSM.Hands[0].ActionPlayer.CurrentAction;
        attackTask = LogicTimer.Get().Start(action.fireDelay.AsFloat(), _ => OnAttack());
        endTask = LogicTimer.Get().Start(action.duration.AsFloat(), _ => OnMoveDownEnd());
    }

    public override void OnExit()
    {
        // Otherwise a timer could strike or force a think after another state has taken over.
        attackTask?.Stop();
        endTask?.Stop();
        attackTask = endTask = null;
        base.OnExit();
    }

    private void OnAttack()
    {
        // The melee hit needs a collider on the head's current action; the explosions below come
        // either way.
        if (Owner.ActionPlayer.CurrentAction.collider?.ToHitShape(Owner.FaceDir.ToVector()) is { } shape)
        {
            OwnerFSM.Hands.ForEach(hand => Owner.MeleeAttack(shape, hand.Position));
        }

        var damage = Owner.GetTransmitDamage(false, false);
        foreach (var hand in OwnerFSM.Hands)
        {
            ExplodeEffectManager.Create(
                hand.Position, Owner.Scene, ConfigData.explode, GameManager.HitboxLayerMask, LSVector2.zero, Owner.AttackGroupMask, damage, null);
        }
    }

    private void OnMoveDownEnd()
    {
        // Must precede the think, which may break the parts and set Hands to null.
        OwnerFSM.Hands.ForEach(static hand => hand.ChangeToIdle());
        FSM.Think(true);
    }
}
