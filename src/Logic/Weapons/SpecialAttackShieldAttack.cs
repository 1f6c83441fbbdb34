/*
 * Strikes a melee blow and in the same callback raises a shield that takes only projectiles.
 * OnUpdate lowers the shield shortly after, and whatever it blocks meanwhile reaches
 * OnShieldBlock, which sends it back along the direction of the press. The shield is built in
 * OnStart from the size of the blow's collider and given up in OnDestroy together with its event
 * handler.
 */
namespace GameLogic;

public class SpecialAttackShieldAttackData : SpecialAttackData
{
    public AttackActionData actionData;

    /// <summary>Damage of what is sent back, as a multiple of what it would have dealt.</summary>
    public FP reboundProjectileAttackRatio = FP.One;

    /// <summary>The blow itself strikes no shots down: what lies under it is sent back as well.</summary>
    public bool sparesProjectiles;
}

/// <summary>A blow with a shield that sends enemy projectiles back in its direction.</summary>
public class SpecialAttackShieldAttack : SpecialAttack<SpecialAttackShieldAttackData>
{
    private bool actionEnd = true;
    private LSVector2 attackDir;

    /// <summary>Half the side of the shield, and how far it stands before the body.</summary>
    private FP length;

    private int blockCount;
    private int enableShieldFrameCount;

    public Shield Shield { get; private set; }

    public override bool Using => !actionEnd;

    public override void OnStart()
    {
        base.OnStart();
        length = FP.Zero;
        // The smaller extent is taken: 1.5 by 1 gives a length of 1 and a square shield with a
        // side of 2. Without a collider the length stays 0.
        if (HitColliderDatabase.Instance.Get(Data.actionData.collider)?.ToHitShape(LSVector2.right) is { } shape)
        {
            var extents = shape.GetBound(Owner.BodyPosition).Extents;
            length = LSMath.Min(extents.x, extents.y);
        }

        Shield = Shield.CreateShield(Owner, LSVector2.zero, LSVector2.one * (length * 2));
        Shield.heldByHand = true;
        Shield.onlyBlockFaceDir = false;
        Shield.onlyBlockProjectile = true;
        Shield.onBlockAttack += OnShieldBlock;
    }

    public override void OnDestroy()
    {
        Shield.onBlockAttack -= OnShieldBlock;
        Shield.DoDestroy();
        Shield = null;
        base.OnDestroy();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // Counted in updates, not seconds: the first update after the blow makes it 1 and leaves
        // the shield up, the second makes it 2 and lowers it.
        if (Shield is { IsEnable: true } && ++enableShieldFrameCount > 1)
        {
            EnableShield(false);
        }
    }

    public override void ResetState()
    {
        base.ResetState();
        actionEnd = true;
        EnableShield(false);
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (!actionEnd)
        {
            return;
        }

        actionEnd = false;
        attackDir = context.ShouldFaceDirection;
        Owner.OnSpecialAttackWorkBegin(attackDir);
        Owner.PlayAction(Data.actionData.ToFinalData(), false, ActorRotateToAimDirectionType.RotateOnStart, attackDir, OnMeleeAttack, OnAttackEnd);
    }

    private void OnMeleeAttack(FinalActionData action)
    {
        if (action.collider?.ToHitShape(attackDir) is { } shape)
        {
            // The flag sits on the hero, so it is set for this one blow and taken back at once, or
            // his later blows would spare projectiles too.
            Owner.SparesProjectiles = Data.sparesProjectiles;
            Owner.MeleeAttack(shape);
            Owner.SparesProjectiles = false;
        }

        EnableShield(true);
    }

    private void OnAttackEnd(FinalActionData action) => actionEnd = true;

    private void EnableShield(bool enable)
    {
        if (enable)
        {
            enableShieldFrameCount = 0;
        }

        var offset = Owner.FaceDir.ToVector().normalized * length;
        Shield.SetEnable(enable, Owner.BodyPosition + offset * Owner.Scale, Owner.FaceDir, Owner.Scale);
    }

    private void OnShieldBlock(bool succeed, Shield shield, AttackInfo info)
    {
        // A projectile already marked for destruction is not sent back.
        if (!succeed || info.damage.Current is not Projectile { MarkDestroy: false } caught)
        {
            return;
        }

        var damage = Owner.GetTransmitDamage(false, false);
        // Only the amount comes from the projectile: 10 at a ratio of 1.5 becomes 15. The rest is
        // the hero's own damage.
        damage.value = LSMath.Whole(info.damage.value * Data.reboundProjectileAttackRatio);
        damage.fromType = DamageFromType.WeaponSpecial;
        // The count is not reset between blows; it runs on for as long as this attack exists.
        WeaponReboundHelper.SendBack(caught, attackDir, blockCount++, damage, false);
    }
}
