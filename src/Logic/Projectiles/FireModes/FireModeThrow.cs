/*
 * Fires one projectile that is created for a target point instead of a direction, starting at the
 * muzzle or above the aim.
 */
namespace GameLogic;

/// <summary>One projectile that flies to the aim point and ends there.</summary>
public class FireModeThrowData : FireModeData
{
    /// <summary>It falls on the aim from high above.</summary>
    public bool fallThrough;

    public LSVector2 fallThroughOffset;
}

public class FireModeThrow : FireMode<FireModeThrowData>
{
    private static readonly LSVector2 above = new(0, 10);

    public override int ShootBulletNum => 1;

    public override bool AimsAtPoint => true;

    /// <summary>
    /// Passes on only where the target stands at the moment of the shot.
    /// </summary>
    public override List<Projectile> Shoot(int bulletId, LSVector2 startPoint, DungeonUnit target, TransmitDamageData sourceDmg, TransmitDamageData currentDmg) =>
        Shoot(bulletId, startPoint, target.Position, sourceDmg, currentDmg);

    public override bool HasAimLine => false;

    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions) =>
        throw new NotImplementedException(noWarning);

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var fired = NewVolley();
        if (ProjectileDatabase.Instance.Get(bulletId) is { } bullet)
        {
            // With fallThrough the muzzle is ignored: an aim of (3, 1) and an offset of (1, 0)
            // give a start of (4, 11). The offset shifts the start alone, not the aim point.
            var start = Data.fallThrough ? above + Data.fallThroughOffset + aimPoint : startPoint;
            // Does not go through ShootBullet, which takes a direction, so room and mask are
            // handed over here.
            fired.Add(bullet.CreateProjectileByPoint(start, Room, sourceDmg, currentDmg, AttackMask, aimPoint));
        }

        return fired;
    }
}
