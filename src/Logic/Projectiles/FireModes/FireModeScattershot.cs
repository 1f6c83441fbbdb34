/*
 * Fires a volley in one call, each projectile from its own random point but all in the direction
 * from the muzzle to the aim point.
 */
namespace GameLogic;

/// <summary>Parallel projectiles from random points around the muzzle.</summary>
public class FireModeScattershotData : FireModeData
{
    public FP range = FP.Half;
    public int bulletNum = 5;
}

public class FireModeScattershot : FireMode<FireModeScattershotData>
{
    public override int ShootBulletNum => Data.bulletNum;

    public override bool HasAimLine => false;

    /// <summary>
    /// Throws, in keeping with HasAimLine being false; a caller has to check that property first.
    /// </summary>
    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions) =>
        throw new NotImplementedException(noWarning);

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var fired = NewVolley();
        var bullet = ProjectileDatabase.Instance.Get(bulletId);
        // Taken once from the muzzle and not from each place, or the paths would meet at the aim.
        var direction = (aimPoint - startPoint).normalized;
        for (var i = 0; bullet != null && i < Data.bulletNum; i++)
        {
            // Drawing the distance, not the area, crowds the points towards the muzzle: half the
            // range covers only a quarter of the circle.
            var distance = LSRandom.Range(FP.Zero, Data.range);
            var angle = LSRandom.Range(-180, 180) * LSMath.Deg2Rad;
            var place = startPoint + new LSVector2(LSMath.Cos(angle), LSMath.Sin(angle)) * distance;
            fired.Add(ShootBullet(bullet, place, direction, sourceDmg, currentDmg, Data.bulletNum, i));
        }

        return fired;
    }
}
