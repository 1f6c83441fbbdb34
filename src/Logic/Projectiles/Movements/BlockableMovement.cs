namespace GameLogic;

/// <summary>A flight that stops at what blocks the projectile, or bounces off it.</summary>
public abstract class BlockableMovement : ProjectileMovement
{
    /// <summary>The gap kept in front of a blocker.</summary>
    private static readonly FP skin = 0.01f;

    protected ProjectileCollisionSetting collisionData;
    protected bool stopMove;
    private int reboundCount;

    public LSVector2 Direction { get; set; }

    public override LSVector2 MoveDirection => Direction;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        Direction = (endPoint - startPoint).normalized;
        collisionData = owner.CollisionData;
        reboundCount = 0;
        stopMove = false;
    }

    protected override void RotateAlongTangent() => TurnTo(Direction);

    /// <summary>The part of a move that is free. A rebound turns the flight from the next frame on.</summary>
    protected LSVector2 CheckAndDoBlock(LSVector2 deltaMove)
    {
        var length = deltaMove.magnitude;
        if (length == FP.Zero)
        {
            return deltaMove;
        }

        var origin = Owner.Position;
        var dir = deltaMove.normalized;
        var normal = LSVector2.up;
        var found = false;
        foreach (var hit in Owner.Scene.PhysicsWorld.RaycastAll(origin, dir, length))
        {
            if (!Blocks(hit.collider))
            {
                continue;
            }

            var distance = LSVector2.Distance(hit.point, origin);
            if (distance < length)
            {
                length = LSMath.Max(distance - skin, FP.Zero);
                deltaMove = dir * length;
                normal = hit.normal;
                found = true;
            }
        }

        if (found)
        {
            Rebound(origin, dir, normal);
        }

        return deltaMove;
    }

    /// <summary>The projectile was stopped and bounces off nothing.</summary>
    protected virtual void OnStopped() { }

    private bool Blocks(LSCollider2D collider)
    {
        if (!MethodExtension.LayerInMask(collider.layer, collisionData.blockLayerMask))
        {
            return false;
        }

        var actor = collider.GetInParent<Actor>(true);
        return actor == null || Attacker.IsEnemy(Owner.AttackGroupMask, actor.HurtGroup);
    }

    private void Rebound(LSVector2 origin, LSVector2 dir, LSVector2 normal)
    {
        if (collisionData.reboundCount < 1)
        {
            stopMove = true;
            OnStopped();
        }
        else if (reboundCount < collisionData.reboundCount)
        {
            Direction = LSVector2.Reflect(dir, normal);
            reboundCount++;
            Owner.OnRebound(origin);
        }
        else
        {
            stopMove = true;
            Owner.DoDestoryOnBlock();
        }
    }
}
