/*
 * Fires one projectile along a fixed facing, so the aim point plays no part in either the warning
 * or the shot.
 */
namespace GameLogic;

/// <summary>One projectile from behind the shooter, always the same way.</summary>
public class FireModeDeerData : FireModeData
{
    public FaceDirection face = FaceDirection.Left;

    /// <summary>How far behind.</summary>
    public FP offset = 5;
}

public class FireModeDeer : FireMode<FireModeDeerData>
{
    public override int ShootBulletNum => 1;

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions)
    {
        var way = Data.face.ToVector();
        // Going back against the way gives a start behind the muzzle: with offset 5, a way of (-1,
        // 0) and a muzzle at x = 2, it is x = 7. ShootInternal repeats this sum, and the two must
        // stay alike.
        Emptied(ref starts).Add(startPoint - way * Data.offset);
        Emptied(ref directions).Add(way);
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var fired = NewVolley();
        if (ProjectileDatabase.Instance.Get(bulletId) is { } bullet)
        {
            var way = Data.face.ToVector();
            fired.Add(ShootBullet(bullet, startPoint - way * Data.offset, way, sourceDmg, currentDmg, 1, 0));
        }

        return fired;
    }
}
