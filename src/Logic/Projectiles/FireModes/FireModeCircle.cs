namespace GameLogic;

/// <summary>A fan of projectiles, one after the other.</summary>
public class FireModeCircleData : FireModeData
{
    /// <summary>Degrees by which a projectile may stray.</summary>
    public int angleOffset;

    public int number = 3;

    /// <summary>Degrees between neighbours.</summary>
    public FP degree = 15;

    /// <summary>Seconds between two projectiles.</summary>
    public FP interverl;

    /// <summary>The fan opens along <see cref="staticDir"/>, whatever the aim.</summary>
    public bool useStaticDir;

    /// <summary>Later projectiles start where the shooter is by then.</summary>
    public bool followOwner;

    public LSVector2 staticDir = LSVector2.up;
}

/// <summary>An odd number begins in the middle and opens to both sides; an even one sweeps from side to side.</summary>
public class FireModeCircle : FireMode<FireModeCircleData>
{
    public override int ShootBulletNum => Data.number;

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions)
    {
        Emptied(ref starts);
        Emptied(ref directions);
        var middle = Middle(startPoint, aimPoint);
        for (var i = 0; i < Data.number; i++)
        {
            starts.Add(startPoint);
            directions.Add(MethodExtension.RotateDirection(middle, Turn(i)));
        }
    }

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        // Later projectiles join the list, so it is the volley's own.
        var fired = new List<Projectile>(LSMath.Max(Data.number, 0));
        if (Data.number <= 0 || ProjectileDatabase.Instance.Get(bulletId) is not { } bullet)
        {
            return fired;
        }

        var middle = Middle(startPoint, aimPoint);
        var (room, mask) = (Room, AttackMask);
        var count = 0;
        if (Data.number % 2 == 1)
        {
            Fire();
        }

        if (Data.number > count)
        {
            LogicTimer.Get().Start(0, Data.interverl.AsFloat(), Data.number - count, _ =>
            {
                if (Data.followOwner)
                {
                    SetStartPoint(sourceDmg, ref startPoint, middle);
                }

                Fire();
            });
        }

        return fired;

        void Fire()
        {
            var direction = RotateByAngleOffset(MethodExtension.RotateDirection(middle, Turn(count)), Data.angleOffset, count % 2 == 0, true);
            fired.Add(ShootBullet(bullet, startPoint, direction, sourceDmg, currentDmg, Data.number, count, room, mask));
            count++;
        }
    }

    private LSVector2 Middle(LSVector2 startPoint, LSVector2 aimPoint) => (Data.useStaticDir ? Data.staticDir : aimPoint - startPoint).normalized;

    /// <summary>Degrees from the middle of the fan to one of its projectiles.</summary>
    private FP Turn(int index)
    {
        if (Data.number % 2 == 0)
        {
            return Data.degree * (index - Data.number / 2 + FP.Half);
        }

        var step = (index + 1) / 2;
        return Data.degree * (index % 2 == 0 ? step : -step);
    }
}
