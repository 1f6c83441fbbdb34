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

    /// <summary>Rows, streams and rings one after the other end where their monster falls.</summary>
    public bool endsWithShooter;

    public FireMode CreateEntity()
    {
        var mode = DataFactory.Create<FireMode>(this);
        mode?.ReadConfig(this);
        return mode;
    }
}

/// <summary>Lays out a volley: how many projectiles, where, in which directions and when.</summary>
public abstract class FireMode
{
    protected const string noWarning = "不支持预警的firemode";

    private readonly List<Projectile> volley = [];

    public FireModeData Data { get; private set; }

    /// <summary>How many projectiles one volley makes.</summary>
    public abstract int ShootBulletNum { get; }

    /// <summary>The volley lands on the aim point; others only fly toward it.</summary>
    public virtual bool AimsAtPoint => false;

    /// <summary>It can be told beforehand where the volley goes; a wind-up with warning lines needs that.</summary>
    public virtual bool HasAimLine => true;

    /// <summary>The room of the volley. Kinds that fire later remember it: the shooter may have left by then.</summary>
    protected Scene Room { get; private set; }

    protected int AttackMask { get; private set; }

    public virtual void ReadConfig(FireModeData data) => Data = data;

    /// <summary>Fires one volley.</summary>
    /// <param name="sourceDmg">Of the first shooter: hits are his, and so is what the shots bring about.</param>
    /// <param name="currentDmg">Of the attack that fires them: the shots take their strength from it.</param>
    /// <returns>Its projectiles. The list serves the next volley again: copy it to keep it.</returns>
    public List<Projectile> Shoot(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg) =>
        Shoot(bulletId, startPoint, aimPoint, sourceDmg, currentDmg, sourceDmg.sourceOwner.Scene, sourceDmg.sourceOwner.AttackGroupMask);

    public virtual List<Projectile> Shoot(int bulletId, LSVector2 startPoint, DungeonUnit target, TransmitDamageData sourceDmg, TransmitDamageData currentDmg) =>
        Shoot(bulletId, startPoint, target.BodyPosition, sourceDmg, currentDmg);

    /// <summary>For a shooter's own attack.</summary>
    public List<Projectile> Shoot(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData damage) => Shoot(bulletId, startPoint, aimPoint, damage, damage);

    public List<Projectile> Shoot(int bulletId, LSVector2 startPoint, DungeonUnit target, TransmitDamageData damage) => Shoot(bulletId, startPoint, target, damage, damage);

    public List<Projectile> Shoot(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData damage, Scene room, int attackMask) =>
        Shoot(bulletId, startPoint, aimPoint, damage, damage, room, attackMask);

    /// <summary>For volleys whose shooter is gone, or never was.</summary>
    public List<Projectile> Shoot(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg, Scene room, int attackMask)
    {
        Room = room;
        AttackMask = attackMask;
        var way = aimPoint - startPoint;
        return ShootInternal(bulletId, startPoint, startPoint + way.magnitude * AdjustDirection(way, Data.dirAdjustType), sourceDmg, currentDmg);
    }

    /// <summary>For kinds that fire on until they are told to stop; so far none does.</summary>
    public virtual void OpenFire(LSVector2 aimPoint) { }

    public virtual void CloseFire() { }

    /// <summary>The lines that warn of the volley, in firing order.</summary>
    public abstract void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions);

    /// <summary>The caller's list, to be filled anew; warnings are asked for in every frame.</summary>
    protected static List<LSVector2> Emptied(ref List<LSVector2> list)
    {
        list ??= [];
        list.Clear();
        return list;
    }

    /// <summary>Snaps a direction to four or eight ways; diagonals are not of unit length.</summary>
    public static LSVector2 AdjustDirection(LSVector2 originDir, DirAdjustType adjustType)
    {
        if (adjustType == DirAdjustType.None)
        {
            return originDir.normalized;
        }

        var face = FaceDirection.Down;
        DungeonUnit.GetFaceDirection(originDir, adjustType == DirAdjustType.Cross ? UnitFaceType.Cross : UnitFaceType.Star, ref face);
        return face.ToVector();
    }

    /// <summary>Turns a direction by an angle, or by a whole number of degrees drawn up to it.</summary>
    public static LSVector2 RotateByAngleOffset(LSVector2 source, int angleOffset, bool positive, bool randomAngle)
    {
        var angle = positive ? angleOffset : -angleOffset;
        if (randomAngle)
        {
            // Drawn for an offset of 0 as well: every shot takes one draw.
            angle = positive ? LSRandom.Range(0, angleOffset + 1) : LSRandom.Range(-angleOffset, 1);
        }

        return MethodExtension.RotateDirection(source, angle);
    }

    protected abstract List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg);

    /// <summary>An empty list for a volley that is fired at once.</summary>
    protected List<Projectile> NewVolley()
    {
        volley.Clear();
        return volley;
    }

    /// <summary>One projectile with its share of the damage; null without a config.</summary>
    protected Projectile ShootBullet(ProjectileData bullet, LSVector2 startPoint, LSVector2 direction, TransmitDamageData sourceDmg, TransmitDamageData currentDmg, int totalNum, int currentIndex) =>
        ShootBullet(bullet, startPoint, direction, sourceDmg, currentDmg, totalNum, currentIndex, Room, AttackMask);

    protected static Projectile ShootBullet(ProjectileData bullet, LSVector2 startPoint, LSVector2 direction, TransmitDamageData sourceDmg, TransmitDamageData currentDmg, int totalNum, int currentIndex, Scene room, int attackMask)
    {
        var split = currentDmg;
        if (split.value != 0)
        {
            split.value = Share(split.value, totalNum, currentIndex);
            split.criticalExtraDamage = Share(split.criticalExtraDamage, totalNum, currentIndex);
            split.extraDamage = Share(split.extraDamage, totalNum, currentIndex);
        }

        return bullet?.CreateProjectileByDir(startPoint, room, sourceDmg, currentDmg, split, attackMask, direction);
    }

    /// <summary>Where the muzzle is by now, for volleys that follow their shooter.</summary>
    protected static void SetStartPoint(TransmitDamageData damage, ref LSVector2 startPoint, LSVector2 dir)
    {
        if (damage is { fromToem: false, sourceOwner: Actor { IsAlive: true } actor })
        {
            startPoint = actor.GetShootPoint(dir, LSVector2.zero);
        }
    }

    /// <summary>A volley breaks off where its monster freezes.</summary>
    protected bool BreaksOff(in TransmitDamageData damage) => damage.sourceOwner is Monster shooter && (shooter.InFreeze || (Data.endsWithShooter && shooter.IsDead));

    /// <summary>The first ones take what does not divide.</summary>
    private static int Share(int amount, int count, int index) => amount / count + (index < amount % count ? 1 : 0);
}

/// <summary>The same with a record of its own.</summary>
public abstract class FireMode<TData> : FireMode, IConfiguredBy<TData> where TData : FireModeData
{
    public new TData Data => (TData)base.Data;
}
