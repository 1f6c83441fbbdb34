namespace GameLogic;

/// <summary>Projectiles on all sides, at the same angle from each other.</summary>
public abstract class FireModeRingData : FireModeData
{
    /// <summary>Degrees by which the whole ring is turned.</summary>
    public int angleOffset;

    /// <summary>The ring begins along <see cref="staticDir"/>, whatever the aim.</summary>
    public bool useStaticDir;

    public LSVector2 staticDir = LSVector2.up;
}

public abstract class FireModeRing : FireMode<FireModeRingData>
{
    /// <summary>Projectiles in a ring; affixes add to them.</summary>
    public int BulletNum { get; set; }

    public override int ShootBulletNum => BulletNum;

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions)
    {
        Emptied(ref starts);
        Emptied(ref directions);
        var first = First(startPoint, aimPoint);
        for (var i = 0; i < BulletNum; i++)
        {
            starts.Add(startPoint);
            directions.Add(Way(first, i));
        }
    }

    protected LSVector2 First(LSVector2 startPoint, LSVector2 aimPoint) =>
        MethodExtension.RotateDirection((Data.useStaticDir ? Data.staticDir : aimPoint - startPoint).normalized, Data.angleOffset);

    protected LSVector2 Way(LSVector2 first, int index) => MethodExtension.RotateDirection(first, (FP)360 / BulletNum * index);
}

/// <summary>The same with a record of its own.</summary>
public abstract class FireModeRing<TData> : FireModeRing, IConfiguredBy<TData> where TData : FireModeRingData
{
    public new TData Data => (TData)base.Data;
}
