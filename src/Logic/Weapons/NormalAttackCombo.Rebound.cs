/*
 * Gives each action of the combo a shield of its own, at the same index, and fires back the
 * projectiles it catches. CreateShields must run before a blow can raise one; RaiseShield enables
 * it, LowerShield counts frames and disables it, and a block in between ends in OnShieldBlock. The
 * current index and the frame count belong to the shield raised last. DestroyShields lets go of
 * them all.
 */
namespace GameLogic;

/// <summary>Each blow can raise a shield for a moment that catches enemy projectiles and sends them back.</summary>
public partial class NormalAttackCombo
{
    private static readonly FireModeData straight = new FireModeNormalData();

    /// <summary>
    /// Shots sent back since the last raise, so that the shield doesn't catch them again.
    /// </summary>
    private readonly List<Projectile> blockProjectiles = [];
    private Shield[] shields = [];

    /// <summary>How far before the body each shield stands.</summary>
    private FP[] shieldsAABBLength;

    private FireMode shieldFireMode;
    private int blockCount;
    private int enableShieldFrameCount;
    private int currentShieldIndex;

    private void CreateShields(FinalActionData[] actions)
    {
        blockProjectiles.Clear();
        // The array stays empty then, and the methods that raise and lower do nothing.
        if (!Data.reboundProjectile)
        {
            return;
        }

        shields = new Shield[actions.Length];
        shieldsAABBLength = new FP[actions.Length];
        for (var i = 0; i < actions.Length; i++)
        {
            if (actions[i].collider?.ToHitShape(LSVector2.right) is { } shape)
            {
                var extents = shape.GetBound(Owner.BodyPosition).Extents;
                // The smaller extent keeps the shield square: extents of 2 and 1 give a length of
                // 1 and a shield of 2 by 2. An action without a collider keeps length 0.
                shieldsAABBLength[i] = LSMath.Min(extents.x, extents.y);
            }

            var shield = Shield.CreateShield(Owner, LSVector2.zero, LSVector2.one * (shieldsAABBLength[i] * 2));
            shield.onlyBlockFaceDir = false;
            shield.onlyBlockProjectile = true;
            shield.blockPlayerProjectile = Data.reboundPlayerProjectile;
            shield.onBlockAttack += OnShieldBlock;
            shields[i] = shield;
        }
    }

    private void DestroyShields()
    {
        foreach (var shield in shields)
        {
            shield.onBlockAttack -= OnShieldBlock;
            shield.DoDestroy();
        }

        // A later call to LowerShield or EnableShield then finds no destroyed shield to touch.
        shields = [];
    }

    private void RaiseShield(FinalActionData[] action, int index)
    {
        EnableShield(index, true);
        enableShieldFrameCount = 0;
    }

    /// <summary>A shield stands for the frame of its blow.</summary>
    private void LowerShield()
    {
        // The first call after a raise counts to 1 and leaves the shield up; the second counts to
        // 2 and lowers it.
        if (shields.Length > 0 && shields[currentShieldIndex].IsEnable && ++enableShieldFrameCount > 1)
        {
            EnableShield(currentShieldIndex, false);
        }
    }

    private void EnableShield(int index, bool enable)
    {
        if (shields.Length == 0)
        {
            return;
        }

        if (enable)
        {
            blockProjectiles.Clear();
            currentShieldIndex = index;
        }

        if (Owner.FaceDir is FaceDirection.Right or FaceDirection.Up or FaceDirection.Left or FaceDirection.Down)
        {
            // The distance grows with the owner: a length of 1 at scale 2 puts the shield 2 before
            // the body.
            var offset = Owner.FaceDir.ToVector() * (shieldsAABBLength[index] * Owner.Scale);
            shields[index].SetEnable(enable, Owner.BodyPosition + offset, Owner.FaceDir, Owner.Scale);
        }
    }

    private void OnShieldBlock(bool succeed, Shield shield, AttackInfo info)
    {
        if (!succeed)
        {
            return;
        }

        var config = GameConfig.Instance;
        var angle = LSRandom.Range(config.reboundProjectileAngleMin, config.reboundProjectileAngleMax);
        // Passes over what is no projectile, what is already marked as destroyed and what this
        // raise has itself sent back.
        if (info.damage.Current is not Projectile { MarkDestroy: false } caught || blockProjectiles.Contains(caught))
        {
            return;
        }

        // The sides alternate: an angle of 10 turns the first by 10 and the next, if it draws the
        // same, by -10.
        var direction = MethodExtension.RotateDirection(Owner.FaceDir.ToVector(), blockCount % 2 == 0 ? angle : -angle);
        var damage = Owner.GetTransmitDamage(false, false);
        // The new shot counts as the owner's but hits with the value of the caught one.
        damage.value = info.damage.value;
        shieldFireMode ??= straight.CreateEntity();
        var fired = shieldFireMode.Shoot(caught.Data.DataId, caught.Position, caught.Position + direction, damage, damage);
        if (fired.Count > 0)
        {
            fired[0].ResetReboundMovement([config.reboundProjectileMoveData ?? new PhysicsMoveData()], direction, Data.addProjectileLifeTime, caught.MaxDeathTime);
            blockProjectiles.Add(fired[0]);
        }

        blockCount++;
        // Comes last, since the kind, position and death time of the caught one are read above.
        caught.DoDestory();
    }
}
