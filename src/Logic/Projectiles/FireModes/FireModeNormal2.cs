/*
 * Fires one projectile per shot, its kind drawn from the configured list plus the shooter's own,
 * and lets it stray to alternating sides.
 */
namespace GameLogic;

/// <summary>One projectile of a kind drawn from a list and the shooter's own.</summary>
public class FireModeNormal2Data : FireModeData
{
    public int angleOffset;
    [Ref(typeof(ProjectileDatabase))] public int[] bullets;
}

public class FireModeNormal2 : FireMode<FireModeNormal2Data>
{
    private int shootCount;

    /// <summary>The list, and a last place for the shooter's own kind.</summary>
    private int[] bullets;

    public override int ShootBulletNum => 1;

    public override void ReadConfig(FireModeData data)
    {
        base.ReadConfig(data);
        // A missing list counts as empty, which leaves one place. The copy also keeps the record's
        // array unchanged when ShootInternal writes into the last place.
        bullets = [.. Data.bullets ?? [], 0];
    }

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions)
    {
        Emptied(ref starts).Add(startPoint);
        Emptied(ref directions).Add(Turned(aimPoint - startPoint));
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var fired = NewVolley();
        // Has to come before the draw, which would otherwise find the 0 from ReadConfig or the
        // kind of an earlier shot.
        bullets[^1] = bulletId;
        if (ProjectileDatabase.Instance.Get(bullets[LSRandom.Range(0, bullets.Length)]) is { } bullet)
        {
            fired.Add(ShootBullet(bullet, startPoint, Turned(aimPoint - startPoint), sourceDmg, currentDmg, 1, 0));
            // Warnings and failed lookups leave the count alone, so the side changes only after a
            // projectile is fired.
            shootCount++;
        }

        return fired;
    }

    private LSVector2 Turned(LSVector2 way) => RotateByAngleOffset(way.normalized, Data.angleOffset, shootCount % 2 == 0, true);
}
