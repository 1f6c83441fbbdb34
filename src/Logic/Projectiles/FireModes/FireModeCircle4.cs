namespace GameLogic;

/// <summary>Rings of projectiles one after the other, each farther out.</summary>
public class FireModeCircle4Data : FireModeRingData
{
    /// <summary>In each ring.</summary>
    public int bulletNumber = 3;

    /// <summary>From the muzzle to the first ring.</summary>
    public FP startRadius;

    /// <summary>How many rings.</summary>
    public int fireNum = 3;

    /// <summary>Seconds between two rings.</summary>
    public FP interval = FP.One;

    /// <summary>From one ring to the next.</summary>
    public FP radiusAddition = FP.One;
}

public class FireModeCircle4 : FireModeRing<FireModeCircle4Data>
{
    public override void ReadConfig(FireModeData data)
    {
        base.ReadConfig(data);
        BulletNum = Data.bulletNumber;
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        // Later rings join the list, so it is the volley's own.
        var fired = new List<Projectile>(LSMath.Max(BulletNum, 0));
        if (ProjectileDatabase.Instance.Get(bulletId) is not { } bullet)
        {
            return fired;
        }

        var first = First(startPoint, aimPoint);
        var (room, mask) = (Room, AttackMask);
        Fire(0);
        for (var i = 1; i < Data.fireNum; i++)
        {
            var ring = i;
            LogicTimer.Get().Start((Data.interval * ring).AsFloat(), _ =>
            {
                if (!BreaksOff(sourceDmg))
                {
                    Fire(ring);
                }
            });
        }

        return fired;

        void Fire(int ring)
        {
            var radius = Data.startRadius + Data.radiusAddition * ring;
            for (var i = 0; i < BulletNum; i++)
            {
                // Only the first ring shares out what the damage leaves over.
                var way = Way(first, i);
                fired.Add(ShootBullet(bullet, startPoint + way * radius, way, sourceDmg, currentDmg, BulletNum, ring * BulletNum + i, room, mask));
            }
        }
    }
}
