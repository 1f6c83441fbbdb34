namespace GameLogic;

/// <summary>The aim of a laser, whose beam is made elsewhere.</summary>
public class FireModeLaserData : FireModeData;

public class FireModeLaser : FireMode<FireModeLaserData>
{
    public override int ShootBulletNum => 0;

    /// <summary>The direction is as long as the way to the target.</summary>
    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions)
    {
        Emptied(ref starts).Add(startPoint);
        Emptied(ref directions).Add(aimPoint - startPoint);
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg) => NewVolley();
}
