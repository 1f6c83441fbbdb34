/*
 * Leaps to where the target's body was on entry, bursts there and dies. The strike of the jump
 * action starts the flight and its end starts the explode action; the strike of that one deals the
 * blow, and its end runs both halves of the death in MonsterDeadState. The landing point is fixed
 * on entry, together with the mark. OnExit takes back what the leap changed, but leaves a monster
 * marked for destruction without its body.
 */
using CustomEvents;

namespace GameLogic;

public class MonsterJumpExplodeStateData : MonsterStateData
{
    /// <summary>It takes off at the strike and lands at the end.</summary>
    [ActionRef] public string jumpAction;

    public AttackActionData explodeAction;
}

/// <summary>A leap onto the target that ends in the monster's own burst.</summary>
public class MonsterJumpExplodeState : MonsterState<MonsterJumpExplodeStateData>
{
    private const string key = "monster_jump_explode";

    private LSVector2 targetPoint;
    private LSVector2 startPoint;
    private bool isJumping;

    /// <summary>The leap counts from the beginning of its action: so much of the way is behind the monster at once when it takes off.</summary>
    private FP leaptAtOnce;
    private FinalActionData jumpAction;
    private FinalActionData explodeAction;

    public override bool CanEnter(bool forceRestart) => Owner.AimTarget is { } target && Owner.Foot.CanCharge(target, null) && base.CanEnter(forceRestart);

    public override void OnEnter()
    {
        base.OnEnter();
        isJumping = false;
        Owner.SetBodyEnabled(false);
        FaceTarget();
        // Without a target the leap stays on the spot.
        targetPoint = Owner.AimTarget?.BodyPosition ?? Owner.BodyPosition;
        jumpAction = ConfigData.jumpAction.ToFinalAction();
        Owner.PlayAction(jumpAction, false, OnJumpStart, OnJumpEnd);
        // Prepared long before it is played, because its collider decides whether a mark is shown
        // and how large.
        explodeAction = ConfigData.explodeAction.ToFinalData();
        var face = Owner.FaceDir.ToVector();
        if (explodeAction.collider?.GetColliderData(face) is CircleCollider2DData circle)
        {
            var point = targetPoint + explodeAction.GetFireAnchorOffset(Owner.Data.faceType, face) + circle.offset;
            Owner.InvokeEvent(new ShowWarningMark { point = point, radius = circle.radius });
        }

        Owner.onSetCrowdControl += OnCrowControl;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (isJumping)
        {
            // The share counts from the entry, not from the take-off: with a duration of 1 and a
            // strike at 0.4 the first step is already about 0.4 of the way along, and the way is
            // complete when the action ends.
            Owner.BodyPosition = LSVector2.Lerp(startPoint, targetPoint, LSMath.Clamp01(ElapsedTime / jumpAction.duration));
            // The part skipped at take-off is passed to Slide once; after that leaptAtOnce is zero
            // and so is the vector.
            Owner.Slide((targetPoint - startPoint) * leaptAtOnce);
            leaptAtOnce = FP.Zero;
        }
    }

    public override void OnExit()
    {
        Owner.onSetCrowdControl -= OnCrowControl;
        Owner.invincible.SetValue(key, false);
        Owner.InvokeEvent(default(ClearWarningMark));
        if (!Owner.MarkDestroy)
        {
            // Something kept it from bursting.
            Owner.SetBodyEnabled(true);
            Owner.HideHPBar = false;
        }

        base.OnExit();
    }

    private void OnJumpStart(FinalActionData action)
    {
        isJumping = true;
        // Taken at take-off, so a shift during the run-up does not throw the monster back.
        startPoint = Owner.BodyPosition;
        leaptAtOnce = LSMath.Clamp01(ElapsedTime / jumpAction.duration);
        Owner.invincible.SetValue(key, true);
        Owner.HideHPBar = true;
    }

    private void OnJumpEnd(FinalActionData action)
    {
        // The movement stops here, but the invincibility from the take-off lasts through the burst
        // until OnExit.
        isJumping = false;
        Owner.PlayAction(explodeAction, false, OnShoot, OnExplodeEnd);
    }

    private void OnShoot(FinalActionData action)
    {
        Strike(action);
        Owner.InvokeEvent(default(ClearWarningMark));
    }

    private void OnExplodeEnd(FinalActionData action)
    {
        Owner.RemoveMinions();
        MonsterDeadState.DoDeadBegin(this);
        MonsterDeadState.DoDeadEnd(this);
        // Last, because minions, death and loot are still handled through Owner.
        DungeonUnitManager.Destroy(Owner);
    }

    private void OnCrowControl()
    {
        // Only a freeze takes the mark away; other crowd control leaves it in place.
        if (Owner.InFreeze)
        {
            Owner.InvokeEvent(default(ClearWarningMark));
        }
    }
}
