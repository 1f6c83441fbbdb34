/*
 * Fires one projectile from the start point to the aim point, in the scene and with the attack
 * mask of the source damage's owner.
 */
namespace GameLogic;

[DataFor(typeof(FireModeNormal))]
public partial class FireModeNormalData : FireModeData;

/// <summary>One volley straight at the aim.</summary>
public partial class FireModeNormal : FireMode
{
    public override int ShootBulletNum => 1;

    protected override List<Projectile> ShootInternal(int bulletId, LSVector2 startPoint, LSVector2 aimPoint, TransmitDamageData sourceDmg, TransmitDamageData currentDmg)
    {
        var owner = sourceDmg.sourceOwner;
        // An unknown id gives an empty list, not null.
        return ProjectileDatabase.Instance?.Get(bulletId) is { } data
            ? [data.CreateProjectileByPoint(startPoint, owner.Scene, sourceDmg, currentDmg, owner.AttackGroupMask, aimPoint)]
            : [];
    }

    /// <summary>
    /// Leaves both lists as they came, without clearing or creating them.
    /// </summary>
    public override void GetWarningInfos(LSVector2 startPoint, LSVector2 aimPoint, ref List<LSVector2> starts, ref List<LSVector2> directions) { }
}
