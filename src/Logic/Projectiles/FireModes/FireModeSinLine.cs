namespace GameLogic;

/// <summary>A stream whose aim sways up and down around the target.</summary>
public class FireModeSinLineData : FireModeData
{
    /// <summary>Seconds between two projectiles.</summary>
    public FP interval = 0.25f;

    /// <summary>Radians of the sway in a second.</summary>
    public FP xRatio = FP.One;

    /// <summary>How far it sways.</summary>
    public FP yRatio = FP.One;

    public bool followOwner;
    [SetIt("it fires nothing")] public int num;
}

/// <summary>Each projectile has the whole damage. The caller does not get them: all of them are fired later.</summary>
public class FireModeSinLine : FireMode<FireModeSinLineData>
{
    public override int ShootBulletNum => Data.num;

    public override bool HasAimLine => false;

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions) =>
        throw new NotImplementedException(noWarning);

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var (room, mask) = (Room, AttackMask);
        var bullet = ProjectileDatabase.Instance.Get(bulletId);
        for (var i = 0; bullet != null && i < Data.num; i++)
        {
            LogicTimer.Get().Start((Data.interval * i).AsFloat(), _ =>
            {
                if (BreaksOff(sourceDmg))
                {
                    return;
                }

                // The sway follows the clock, so no two streams are alike.
                var sway = LSMath.Sin(LogicTimer.Now * Data.xRatio) * Data.yRatio;
                var way = (aimPoint + LSVector2.up * sway - startPoint).normalized;
                var muzzle = startPoint;
                if (Data.followOwner)
                {
                    SetStartPoint(sourceDmg, ref muzzle, way);
                }

                ShootBullet(bullet, muzzle, way, sourceDmg, currentDmg, 1, 0, room, mask);
            });
        }

        return NewVolley();
    }
}
