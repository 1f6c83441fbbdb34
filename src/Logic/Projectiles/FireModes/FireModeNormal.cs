namespace GameLogic;

/// <summary>One projectile at the aim, turned by an angle.</summary>
public class FireModeNormalData : FireModeData
{
    /// <summary>The first two turn the other way than they say; records are stored by these numbers.</summary>
    public enum RotateType
    {
        Clockwise = 0,
        Anticlockwise = 1,

        /// <summary>From shot to shot to the other side.</summary>
        Random = 2,
    }

    /// <summary>Where it appears, seen along the shot: x forward, y to the left.</summary>
    public LSVector2 startPointOffset;

    public int angleOffset;

    /// <summary>The angle is the most it turns.</summary>
    public bool randomAngle = true;

    public RotateType roateType = RotateType.Random;
}

public class FireModeNormal : FireMode<FireModeNormalData>
{
    private int shootCount;

    public override int ShootBulletNum => 1;

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions)
    {
        var direction = Aim(ref startPoint, aimPoint);
        Emptied(ref starts).Add(startPoint);
        Emptied(ref directions).Add(direction);
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var fired = NewVolley();
        if (ProjectileDatabase.Instance.Get(bulletId) is { } bullet)
        {
            var direction = Aim(ref startPoint, aimPoint);
            fired.Add(ShootBullet(bullet, startPoint, direction, sourceDmg, currentDmg, 1, 0));
            shootCount++;
        }

        return fired;
    }

    private LSVector2 Aim(ref LSVector2 startPoint, LSVector2 aimPoint)
    {
        var positive = Data.roateType switch
        {
            FireModeNormalData.RotateType.Clockwise => true,
            FireModeNormalData.RotateType.Anticlockwise => false,
            _ => shootCount % 2 == 0,
        };
        var direction = RotateByAngleOffset((aimPoint - startPoint).normalized, Data.angleOffset, positive, Data.randomAngle);
        if (Data.startPointOffset != LSVector2.zero)
        {
            startPoint += MethodExtension.RotateDirection(Data.startPointOffset, LSVector2.AngleWithAxis(LSVector2.right, direction));
        }

        return direction;
    }
}
