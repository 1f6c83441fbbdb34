/*
 * Turns contacts into hits, blocks and the projectile's end. Enter and stay contacts pass through
 * Touch to SendAttack, which looks first for a wall that destroys, then for a target it may hurt,
 * and last weighs the hits so far against the kind's limit. SendTriggerToActor takes the same way
 * without a contact. Init must have run before, as it prepares the attacker that keeps the hit
 * intervals; Awake sets triggerCount back for each life.
 */
using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>What a projectile does to whatever it touches.</summary>
public partial class Projectile
{
    /// <summary>Cosine of the flattest angle at which a wall is hit.</summary>
    private static readonly FP brush = 0.1f;

    private int triggerCount;
    private Attacker attacker;

    /// <summary>Targets that were hit can be hit again at once.</summary>
    public void ClearAttackTargetTimeList() => attacker.ClearAttackTargetTimeList();

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        Touch(collision);
    }

    public override void OnTriggerStay(LSCollision2D collision)
    {
        base.OnTriggerStay(collision);
        Touch(collision);
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        if (!Data.pushesAlong)
        {
            // Forgetting the target here lets a new contact hurt it at once, whatever is left of
            // the interval.
            attacker.ClearAttackTargetTimeList(collision.collider.GetInParent<IDestructible>(true));
        }
    }

    public void SendTriggerToActor(Actor target)
    {
        if (!MarkDestroy)
        {
            SendAttack(target.HurtBox, triggerDamageData);
        }
    }

    /// <summary>Called whenever a movement bounces it off something.</summary>
    public void OnRebound(LSVector2 pos)
    {
        ClearAttackTargetTimeList();
        OVEvent.ViewLayerEvent.Invoke(new ShowFX { position = pos, scene = Scene, fxData = Data.hitFXData });
    }

    protected virtual void SendAttack(LSCollider2D col, DamageData dmgData)
    {
        var target = col.GetInParent<IDestructible>(true);
        if (CollisionData.blockDestroy && MethodExtension.LayerInMask(col.layer, CollisionData.blockLayerMask))
        {
            // A brushed wall is only ignored for this contact; the next stay contact asks again.
            if (!FliesInto(col))
            {
                return;
            }

            // Explode does nothing once the projectile is marked as destroyed, so it has to come
            // before DoDestory.
            Explode(destroyDamageData, this);
            DoDestory();
            return;
        }

        var info = AttackInfo.Default(SourceSetDamageData);
        info.entityAttack = Data.triggerIsEntityAttack;
        info.isRecoverShield = Data.triggerIsRecoverShield;
        var attacked = false;
        var refracted = false;
        if (target != null && MethodExtension.LayerInMask(col.layer, CollisionData.hitLayerMask) && CanHit(col, target, dmgData) && attacker.IsAttackTargetIntervalEnd(target))
        {
            FillAttack(ref info, target, dmgData);
            AttackResult result = default;
            var room = Owner?.Scene ?? Scene;
            if (Collider != null && Attacker.ChenckAndDoBlock(target, info, lastPosition, Collider.GetBound(), CollisionData.hitLayerMask, ref result, room))
            {
                // A blocked shot counts as a hit too, so a block can use up the projectile.
                triggerCount++;
            }
            else
            {
                result = attacker.Attack(target, info);
                refracted = result.beRefract;
                attacked = !result.soft && !result.dodge;
                triggerCount += attacked ? 1 : 0;
            }
        }

        // With maxTriggerNum 3 the first two counted hits return here and the third ends it; with
        // 0 no number of hits does. A refracted shot goes on even when its count is full.
        if (refracted || Data.maxTriggerNum < 1 || triggerCount < Data.maxTriggerNum)
        {
            if (attacked && info is { entityAttack: true, isHeal: false, isRecoverShield: false })
            {
                attacker.ShowHitEffect(target, info);
            }

            return;
        }

        Explode(destroyDamageData, this);
        DoDestory();
    }

    /// <summary>A shot that only brushes a wall goes on, also past the edge of a door in it: who stands beside one could not fire large shots otherwise.</summary>
    private bool FliesInto(LSCollider2D wall)
    {
        var (bound, way) = (wall.GetBound(), MoveDirection);
        var nearest = new LSVector2(LSMath.Clamp(Position.x, bound.LowerBound.x, bound.UpperBound.x), LSMath.Clamp(Position.y, bound.LowerBound.y, bound.UpperBound.y));
        var gap = nearest - Position;
        // A centre inside the wall, or no direction, counts as a hit. Otherwise the path must
        // cross the wall within gap / brush: a wall 0.5 away is searched for 5 units ahead, the
        // farthest that the flattest allowed angle needs.
        return gap == LSVector2.zero || way == LSVector2.zero
            || (gap.normalized * way > brush && LineTools.FirstCrossing(Position, Position + way * (gap.magnitude / brush), bound, out _));
    }

    private void Touch(LSCollision2D collision)
    {
        if (!MarkDestroy)
        {
            SendAttack(collision.collider, triggerDamageData);
        }
    }

    /// <summary>
    /// The shield case stands apart from the first test, so it holds for a friend and even for the
    /// spared actor.
    /// </summary>
    private bool CanHit(LSCollider2D col, IDestructible target, DamageData dmgData) =>
        (target != Spared && Attacker.IsEnemy(target, dmgData.friendDmgType, Owner, AttackGroupMask))
        || (Data.canBeReboundIfPlayerCreate && col.GetInParent<Shield>(true) != null && col.GetInParent<Player>(true) != null);

    private void FillAttack(ref AttackInfo info, IDestructible target, DamageData dmgData)
    {
        var damage = dmgData.CreateEntity(Owner, this);
        // One negative number makes the whole hit a heal: a value of -20 heals with 20.
        info.isHeal = damage.value < 0 || damage.hpRatio < FP.Zero;
        damage.value = Math.Abs(damage.value);
        damage.hpRatio = FP.Abs(damage.hpRatio);
        info.damage = damage;
        info.direction = Data.triggerForceType == ProjectileData.TriggerForceType.ByCenter
            ? (target.BodyPosition - BodyPosition).normalized
            : (nowPosition - lastPosition).normalized;
        // A projectile at rest has equal last and present positions, which would leave the hit
        // without a direction.
        if (info.direction == LSVector2.zero && Data.triggerForceType == ProjectileData.TriggerForceType.ByMoveDir)
        {
            info.direction = StartDirection;
        }

        info.attacker = attacker;
        info.isProjectile = IsPlain;
        info.fromProjectile = this;
    }

    private void PrepareAttacker()
    {
        // The pool hands a projectile out only for its own Data, so effect and interval still fit;
        // just the old targets must go.
        if (attacker != null)
        {
            attacker.ClearAttackTargetTimeList();
            return;
        }

        attacker = new Attacker(Data.hitFXData, Data.triggerInterval) { ShowDefaultHitFXIfNotSet = false };
    }
}
