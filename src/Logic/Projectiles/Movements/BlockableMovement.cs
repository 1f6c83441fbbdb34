namespace GameLogic;

/// <summary>A flight that stops at what blocks the projectile, or bounces off it.</summary>
public abstract class BlockableMovement : ProjectileMovement
{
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
        var origin = Owner.Position;
        var free = BlockedMove.Shorten(Owner.Scene, origin, deltaMove, collisionData.blockLayerMask, Owner.AttackGroupMask, out var normal);
        if (normal != null)
        {
            Rebound(origin, deltaMove.normalized, normal.Value);
        }

        return free;
    }

    /// <summary>The projectile was stopped and bounces off nothing.</summary>
    protected virtual void OnStopped() { }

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

/// <summary>The same with a record of its own.</summary>
public abstract class BlockableMovement<TData> : BlockableMovement, IConfiguredBy<TData> where TData : ProjectileMovementData
{
    public new TData Data => (TData)base.Data;
}
