using Lockstead.Physics2D;

namespace GameLogic;

public class AccessoryFireData : AccessoryData
{
    /// <summary>One piece of the trail; how far it reaches decides how far apart the pieces lie.</summary>
    [Ref(typeof(ProjectileDatabase))] public int fireTrail;
}

/// <summary>Leaves a trail of fire behind the wearer.</summary>
public class AccessoryFire : Accessory<AccessoryFireData>
{
    /// <summary>The pieces that still burn, the newest last.</summary>
    private readonly List<Projectile> fires = [];

    private ProjectileData projectileData;
    private Shape hitShape;

    public override void PutOn(Player owner)
    {
        base.PutOn(owner);
        projectileData = ProjectileDatabase.Instance.Get(ConfigData.fireTrail);
        hitShape = projectileData?.triggerColliderData?.ToHitShape(LSVector2.right);
        fires.Clear();
    }

    /// <summary>A fire that touches nothing would be of no use, so none is dropped. A fallen hero's does not burn: what he carries sleeps.</summary>
    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (hitShape == null || Owner.IsGhost)
        {
            return;
        }

        // All at once: one that is over may burn again elsewhere.
        fires.RemoveAll(static fire => fire.MarkDestroy);
        var here = hitShape.GetBound(Owner.BodyPosition);
        for (var i = fires.Count - 1; i >= 0; i--)
        {
            if (AABB.TestOverlap(fires[i].Collider.GetBound(), here))
            {
                return;
            }
        }

        DropFire();
    }

    public void DropFire()
    {
        var damage = Owner.GetTransmitDamage(false, false);
        fires.Add(projectileData.CreateProjectileByDir(Owner.BodyPosition, Owner.Scene, damage, damage, Owner.AttackGroupMask, LSVector2.down));
    }
}
