namespace GameLogic;

/// <summary>Projectiles one after the other along the aim, each starting farther on.</summary>
public class FireModeLineData : FireModeData
{
    /// <summary>Seconds between two of them.</summary>
    public FP interval = 0.25f;

    /// <summary>From the muzzle to the first one.</summary>
    public FP firstDistance;

    public FP intervalDistance = FP.Half;

    /// <summary>The row goes with the shooter.</summary>
    public bool followOwner;

    public int num = 3;
}

/// <summary>Each projectile has the whole damage. The caller does not get them: all of them are fired later.</summary>
public class FireModeLine : FireMode<FireModeLineData>
{
    public override int ShootBulletNum => Data.num;

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions)
    {
        Emptied(ref starts).Add(startPoint);
        Emptied(ref directions).Add((aimPoint - startPoint).normalized);
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var way = (aimPoint - startPoint).normalized;
        var (room, mask) = (Room, AttackMask);
        var bullet = ProjectileDatabase.Instance.Get(bulletId);
        for (var i = 0; bullet != null && i < Data.num; i++)
        {
            var distance = Data.firstDistance + Data.intervalDistance * i;
            LogicTimer.Get().Start((Data.interval * i).AsFloat(), _ =>
            {
                if (BreaksOff(sourceDmg))
                {
                    return;
                }

                if (Data.followOwner)
                {
                    SetStartPoint(sourceDmg, ref startPoint, way);
                }

                ShootBullet(bullet, startPoint + way * distance, way, sourceDmg, currentDmg, 1, 0, room, mask);
            });
        }

        return NewVolley();
    }
}
