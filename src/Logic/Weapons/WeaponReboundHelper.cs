namespace GameLogic;

/// <summary>Raises a weapon's shields, which catch enemy projectiles and send them back, a little to one side and then to the other.</summary>
public class WeaponReboundHelper(Player owner, bool blockPlayerProjectile, bool addLifeTime)
{
    private static readonly FireModeData straight = new FireModeNormalData();

    /// <summary>What was sent back since the last raising passes.</summary>
    private readonly List<Projectile> returned = [];

    private readonly List<Shield> shields = [];

    /// <summary>Half the side of each shield, and how far it stands before the body.</summary>
    private readonly List<FP> lengths = [];

    private int blockCount;
    private int raised;

    public bool IsRaised => shields.Count > 0 && shields[raised].IsEnable;

    /// <summary>A shield as large as the blow of this collider.</summary>
    public void AddShield(HitColliderData blow)
    {
        var length = FP.Zero;
        if (blow?.ToHitShape(LSVector2.right) is { } shape)
        {
            var extents = shape.GetBound(owner.BodyPosition).Extents;
            length = LSMath.Min(extents.x, extents.y);
        }

        var shield = Shield.CreateShield(owner, LSVector2.zero, LSVector2.one * (length * 2));
        shield.heldByHand = true;
        shield.onlyBlockFaceDir = false;
        shield.onlyBlockProjectile = true;
        shield.blockPlayerProjectile = blockPlayerProjectile;
        shield.onBlockAttack += OnShieldBlock;
        shields.Add(shield);
        lengths.Add(length);
    }

    /// <summary>It stands where the hero looks now, and stays there until it is told to follow. None can be held between two of the four ways.</summary>
    public void Raise(int index)
    {
        if (shields.Count == 0)
        {
            return;
        }

        returned.Clear();
        raised = index;
        if (owner.FaceDir is FaceDirection.Right or FaceDirection.Up or FaceDirection.Left or FaceDirection.Down)
        {
            var offset = owner.FaceDir.ToVector() * (lengths[index] * owner.Scale);
            shields[index].SetEnable(true, owner.BodyPosition + offset, owner.FaceDir, owner.Scale);
        }
    }

    /// <summary>The raised shield goes where the hero has gone.</summary>
    public void Follow()
    {
        if (IsRaised)
        {
            shields[raised].UpdatePosition(owner.BodyPosition + owner.FaceDir.ToVector() * (lengths[raised] * owner.Scale), owner.Scale);
        }
    }

    public void Lower()
    {
        foreach (var shield in shields)
        {
            shield.SetEnable(false, LSVector2.zero, owner.FaceDir, owner.Scale);
        }
    }

    public void Destroy()
    {
        foreach (var shield in shields)
        {
            shield.onBlockAttack -= OnShieldBlock;
            shield.DoDestroy();
        }

        shields.Clear();
        lengths.Clear();
    }

    /// <summary>Fires what was caught anew, a little to one side and then to the other; the old one is gone.</summary>
    /// <param name="count">Of those that were sent back before.</param>
    public static Projectile SendBack(Projectile caught, LSVector2 toward, int count, TransmitDamageData damage, bool addLifeTime)
    {
        var angle = DrawAngle();
        var direction = MethodExtension.RotateDirection(toward, count % 2 == 0 ? angle : -angle);
        var fired = straight.CreateEntity().Shoot(caught.Data.DataId, caught.Position, caught.Position + direction, damage);
        var sent = fired.Count > 0 ? fired[0] : null;

        // What was caught holds the share of its kind already.
        sent?.SetTriggerDamageValue(damage.value);
        sent?.HitEnemiesOnly();
        sent?.ResetReboundMovement([GameConfig.Instance.reboundProjectileMoveData ?? new PhysicsMoveData()], direction, addLifeTime, caught.MaxDeathTime);
        caught.DoDestory();
        return sent;
    }

    /// <summary>How far aside something is sent back.</summary>
    public static FP DrawAngle() => LSRandom.Range(GameConfig.Instance.reboundProjectileAngleMin, GameConfig.Instance.reboundProjectileAngleMax);

    private void OnShieldBlock(bool succeed, Shield shield, AttackInfo info)
    {
        if (!succeed || info.damage.Current is not Projectile { MarkDestroy: false } caught)
        {
            return;
        }

        if (returned.Contains(caught))
        {
            DrawAngle();
            return;
        }

        var damage = owner.GetTransmitDamage(false, false);
        damage.value = info.damage.value;
        if (SendBack(caught, owner.FaceDir.ToVector(), blockCount++, damage, addLifeTime) is { } fired)
        {
            returned.Add(fired);
        }
    }
}
