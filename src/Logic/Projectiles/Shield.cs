namespace GameLogic;

/// <summary>A blocking hurt box that an actor holds before itself. Whoever makes it moves it and ends it.</summary>
public class Shield : AttackTransformer
{
    private FaceDirection face;

    /// <summary>Whether it took the hit, the shield, the hit.</summary>
    public event Action<bool, Shield, AttackInfo> onBlockAttack;

    public bool IsEnable { get; set; }

    /// <summary>Kinds of projectiles that always pass.</summary>
    public int[] IgnoreProjectiles { get; set; }

    /// <summary>Only hits that come against its facing.</summary>
    public bool onlyBlockFaceDir = true;

    public bool onlyBlockProjectile;

    /// <summary>Stops what projectiles burst into as well.</summary>
    public bool blockBlasts;

    /// <summary>It belongs to a stroke, which stands still while its bearer is frozen: he guards nothing then.</summary>
    public bool heldByHand;

    /// <summary>Stops projectiles of players as well, if their kind may be thrown back.</summary>
    public bool blockPlayerProjectile;

    public override LSVector2 BodyPosition => TransformCollider.Body.Position;

    public static Shield CreateShield(Actor owner, LSVector2 offset, LSVector2 colliderSize) =>
        CreateShield(owner, new BoxCollider2DData { offset = offset, size = colliderSize });

    public static Shield CreateShield(Actor owner, LSVector2 offset, FP range) =>
        CreateShield(owner, new CircleCollider2DData { offset = offset, radius = range });

    /// <summary>Switches it on at a place, or off.</summary>
    public void SetEnable(bool enable, LSVector2 worldPos, FaceDirection faceDirection, FP scale)
    {
        IsEnable = enable;
        face = faceDirection;
        if (enable)
        {
            UpdatePosition(worldPos, scale);
        }

        TransformCollider.Body.Enabled = enable;
    }

    /// <summary>Its body follows. Both count: hits find the body, and what stands before what is told by the place.</summary>
    public void UpdatePosition(LSVector2 worldPos, FP scale)
    {
        TransformCollider.SetScale(LSVector2.one * scale);
        Position = worldPos;
    }

    /// <summary>It has followed its owner from room to room.</summary>
    public void DoDestroy() => Owner.Scene?.PhysicsWorld?.RemoveBody(TransformCollider);

    public override bool CanTransform(AttackInfo info)
    {
        if (heldByHand && Owner is Actor { CurrentCrowdControl.canUseWeapon: false })
        {
            return false;
        }

        var projectile = info.isProjectile ? info.damage.Current as Projectile : null;
        if (projectile != null && IgnoreProjectiles?.Contains(projectile.Data.DataId) == true)
        {
            return false;
        }

        // What its bearer sends back may hit everybody: he would catch it again, without end.
        if (projectile is { Data.canBeReboundIfPlayerCreate: false } && projectile.Owner == Owner)
        {
            return false;
        }

        var blockable = projectile is not { Data.canBeReboundIfPlayerCreate: true } || blockPlayerProjectile;
        return info.entityAttack
            && (!onlyBlockProjectile || (info.isProjectile && blockable) || (blockBlasts && info is { fromProjectile: not null, damageType: DamageType.Explode }))
            && (!onlyBlockFaceDir || LSVector2.Dot(info.direction, face.ToVector()) < FP.Zero);
    }

    public override bool CanPassAttack(AttackInfo info) => !CanTransform(info);

    public override AttackResult ReceiveDamage(AttackInfo info)
    {
        var result = base.ReceiveDamage(info);
        var blocked = CanTransform(info);
        if (blocked)
        {
            info.attacker?.SetTargetAttacked(Owner);
            Owner.LastShieldBlockAttackInfo = info;
            result.beBlock = true;
        }
        else
        {
            result.soft = true;
        }

        onBlockAttack?.Invoke(blocked, this, info);
        return result;
    }

    private static Shield CreateShield(Actor owner, Collider2DData data)
    {
        data.layer = PhysicsLayers.NameToLayer("HurtBox");
        data.isTrigger = true;
        var shield = new Shield();
        ((LSGameObject)shield).Owner = owner;
        shield.Transform = new LSTransform2D { scale = LSVector.one };
        shield.TransformCollider = shield.AddCollider(data, null);
        shield.TransformCollider.Body.Enabled = false;
        shield.Transform.Initialize();
        return shield;
    }
}
