/*
 * Fires a whole ring in one call: ReadConfig copies the configured number into BulletNum, which
 * then sets both the count and the angle between neighbours.
 */
namespace GameLogic;

/// <summary>A ring of projectiles at once.</summary>
public class FireModeCircle2Data : FireModeRingData
{
    public int number = 3;

    /// <summary>They appear so far from the muzzle.</summary>
    public FP radius;
}

public class FireModeCircle2 : FireModeRing<FireModeCircle2Data>
{
    public override void ReadConfig(FireModeData data)
    {
        base.ReadConfig(data);
        BulletNum = Data.number;
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var fired = NewVolley();
        var bullet = ProjectileDatabase.Instance.Get(bulletId);
        var first = First(startPoint, aimPoint);
        for (var i = 0; bullet != null && i < BulletNum; i++)
        {
            // Four projectiles leave at 0, 90, 180 and 270 degrees from the first way; with none,
            // the loop ends before Way can divide by zero.
            var way = Way(first, i);
            fired.Add(ShootBullet(bullet, startPoint + way * Data.radius, way, sourceDmg, currentDmg, BulletNum, i));
        }

        return fired;
    }
}
