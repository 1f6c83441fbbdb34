/*
 * Sends a slime along a line that OnEnter fixes once, from its body to the target of its state
 * machine. OnUpdate strikes with the prepared shape, moves on and then calls CheckPosition; this
 * state has no end of its own, so the machine has to decide about arrival there.
 */
using Lockstead.Physics2D;

namespace GameLogic;

public class BossFinalChaseParentStateData : MonsterStateData
{
    /// <summary>Units a second.</summary>
    public FP speed = 7;

    public AttackActionData charge;
}

/// <summary>A slime runs back to its boss in a straight line and hurts whoever is in its way.</summary>
public class BossFinalChaseParentState : MonsterState<BossFinalChaseParentStateData>
{
    private Shape dmgShape;
    private LSVector2 direction;

    private IReturnsToBoss Way => FSM as IReturnsToBoss;

    public override void OnEnter()
    {
        base.OnEnter();
        // With a machine that is not IReturnsToBoss, the target is the slime's own position and
        // the way has no length.
        var target = Way?.Target ?? Owner.BodyPosition;
        direction = (target - Owner.BodyPosition).normalized;
        Owner.FaceToPoint(target);
        Owner.PlayAction(ConfigData.charge.ToFinalData(), true, null, null);
        dmgShape = HitColliderDatabase.Instance.Get(ConfigData.charge.collider)?.ToHitShape(Owner.FaceDir.ToVector());
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // Without a collider in the database the slime still runs, but strikes nobody.
        if (dmgShape != null)
        {
            Owner.MeleeAttack(dmgShape, false, direction);
        }

        Owner.Charge(direction * ConfigData.speed * deltaTime);
        Way?.CheckPosition();
    }
}
