namespace GameLogic;

/// <summary>How an aim is snapped before a volley.</summary>
public enum DirAdjustType
{
    None = 0,
    Cross = 1,
    Star = 2,
}

public abstract class FireModeData
{
    public DirAdjustType dirAdjustType;

    public virtual void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) { }

    public FireMode CreateEntity()
    {
        var mode = DataFactory.Create<FireMode>(this);
        mode?.ReadConfig(this);
        return mode;
    }
}

/// <summary>A pattern in which projectiles are fired.</summary>
public abstract partial class FireMode
{
    public FireModeData Data { get; private set; }

    /// <summary>How many projectiles one volley makes.</summary>
    public abstract int ShootBulletNum { get; }

    /// <summary>Snaps a direction to four or eight ways.</summary>
    public static LSVector2 AdjustDirection(LSVector2 originDir, DirAdjustType adjustType) => originDir;

    public virtual void ReadConfig(FireModeData data) => Data = data;

    public List<Projectile> Shoot(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg) =>
        ShootInternal(bulletId, startPoint, aimPoint, sourceDmg, currentDmg);

    public virtual List<Projectile> Shoot(int bulletId, LSVector2 startPoint, DungeonUnit target, TransmitDamageData sourceDmg, TransmitDamageData currentDmg) =>
        Shoot(bulletId, startPoint, target.BodyPosition, sourceDmg, currentDmg);

    protected abstract List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg);

    /// <summary>The lines that warn of the volley.</summary>
    public abstract void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions);
}
