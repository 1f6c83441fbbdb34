namespace GameLogic;

/// <summary>A ring of projectiles whose kinds take turns.</summary>
public class FireModeCircle3Data : FireModeRingData
{
    public int number = 3;

    /// <summary>They appear so far from the muzzle.</summary>
    public FP radius;

    /// <summary>The shooter's own kind when there are none.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] bullets;
}

public class FireModeCircle3 : FireModeRing<FireModeCircle3Data>
{
    public override void ReadConfig(FireModeData data)
    {
        base.ReadConfig(data);
        BulletNum = Data.number;
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var fired = NewVolley();
        var first = First(startPoint, aimPoint);
        for (var i = 0; i < BulletNum; i++)
        {
            // A kind that is missing keeps its turn, and the rest of the ring stays empty.
            var kind = Data.bullets is { Length: > 0 } kinds ? kinds[fired.Count % kinds.Length] : bulletId;
            if (ProjectileDatabase.Instance.Get(kind) is { } bullet)
            {
                var way = Way(first, i);
                fired.Add(ShootBullet(bullet, startPoint + way * Data.radius, way, sourceDmg, currentDmg, BulletNum, fired.Count));
            }
        }

        return fired;
    }
}
