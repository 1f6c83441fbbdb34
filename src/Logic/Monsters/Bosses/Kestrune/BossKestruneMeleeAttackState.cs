/*
 * The landing blow that follows a leap, with a warning circle and beams from the corners. OnEnter
 * starts the action and three independent timers: one shows the mark, one fires the beams, and one
 * makes her solid and vulnerable again. The mark is cleared by the blow, by frost or on leaving.
 * Mark and body timers end with the state, but the beam timer outlives it and is stopped only by
 * the next entry or by OnDestroy.
 */
using CustomEvents;

namespace GameLogic;

public class BossKestruneMeleeAttackStateData : MonsterStateData
{
    public bool faceTarget = true;
    public BossKestruneLaser leftUpLaser;
    public BossKestruneLaser leftDownLaser;
    public BossKestruneLaser rightUpLaser;
    public BossKestruneLaser rightDownLaser;

    /// <summary>Its shape must be a circle: that is what the warning shows.</summary>
    public AttackActionData actionData;

    /// <summary>By how much she lands short of one step ahead.</summary>
    public FP stopRange = FP.One;

    /// <summary>Seconds until the warning, the beams of her young, and until she can be hit again.</summary>
    public FP showMarkDelay;

    public FP laserDelay;
    public FP enablePlatformDelay;
}

/// <summary>She comes down on a marked circle while her young fire.</summary>
public class BossKestruneMeleeAttackState : MonsterState<BossKestruneMeleeAttackStateData>
{
    private TimerTask showMarkDelayTask;
    private TimerTask enbalePlatformBoxTask;
    private TimerTask laserTask;

    /// <summary>
    /// The state belongs in a BossKestruneFSM, since the beam timer calls BabyAttack on it.
    /// </summary>
    public new BossKestruneFSM FSM => base.FSM as BossKestruneFSM;

    public override void OnEnter()
    {
        base.OnEnter();
        if (ConfigData.faceTarget)
        {
            FaceTarget();
        }

        var action = ConfigData.actionData.ToFinalData();
        showMarkDelayTask = LogicTimer.Get().Start(ConfigData.showMarkDelay.AsFloat(), _ => ShowMark(action));
        // Beams may still be pending from the last time, as OnExit leaves them running; stopping
        // them here keeps two volleys from overlapping.
        laserTask?.Stop();
        laserTask = LogicTimer.Get().Start(
            ConfigData.laserDelay.AsFloat(),
            _ => FSM.BabyAttack(ConfigData.leftUpLaser, ConfigData.leftDownLaser, ConfigData.rightUpLaser, ConfigData.rightDownLaser));
        // Undoes what BossKestruneJumpState sets while she is in the air: the invincibility under
        // the state's key and the disabled body.
        enbalePlatformBoxTask = LogicTimer.Get().Start(ConfigData.enablePlatformDelay.AsFloat(), _ =>
        {
            Owner.invincible.SetValue(stateInvincibleKey, false);
            Owner.SetBodyEnabled(true);
        });
        Owner.PlayAction(action, false, OnMeleeAttack, Finish);
        Owner.onSetCrowdControl += OnCrowdControl;
    }

    public override void OnExit()
    {
        Owner.onSetCrowdControl -= OnCrowdControl;
        base.OnExit();
        Owner.InvokeEvent(default(ClearWarningMark));
        showMarkDelayTask?.Stop();
        enbalePlatformBoxTask?.Stop();
        showMarkDelayTask = enbalePlatformBoxTask = null;
    }

    public override void OnDestroy()
    {
        laserTask?.Stop();
        laserTask = null;
        base.OnDestroy();
    }

    private void ShowMark(FinalActionData action)
    {
        var face = Owner.FaceDir.ToVector();
        // No mark is shown for a frozen boss, a missing collider or any shape but a circle,
        // because the event carries only a point and a radius.
        if (Owner.InFreeze || action.collider?.GetColliderData(face) is not CircleCollider2DData circle)
        {
            return;
        }

        // Shortens the facing vector by stopRange and keeps its direction. For a facing of length
        // 1, a stopRange of 0.25 leaves a step of 0.75, and the default of 1 leaves none, so the
        // circle is then placed by body position, anchor and collider offset alone.
        var step = face * ((face.magnitude - ConfigData.stopRange) / face.magnitude);
        var anchor = action.GetFireAnchorOffset(Owner.Data.faceType, step);
        Owner.InvokeEvent(new ShowWarningMark { point = Owner.BodyPosition + step + anchor + circle.offset, radius = circle.radius });
    }

    private void OnMeleeAttack(FinalActionData action)
    {
        Strike(action);
        Owner.InvokeEvent(default(ClearWarningMark));
    }

    /// <summary>Frost ends it without a blow.</summary>
    private void OnCrowdControl()
    {
        if (Owner.InFreeze)
        {
            Owner.InvokeEvent(default(ClearWarningMark));
        }
    }
}
