/*
 * Fires projectiles through a fire mode once a charge is complete. SpecialButtonDown stores the
 * context of the press and then starts the charge; DoWork plays the shooting action, whose
 * callback fires along the stored direction from where the hero stands by then. The fire mode
 * lives from OnStart to OnDestroy, and its null tells a late callback that the attack has ended.
 */
namespace GameLogic;

public class SpecialAttackChargeProjectileData : SpecialAttackChargeData
{
    public RangeAttackActionData shootAction;
    public FireModeData fireMode = new FireModeNormalData();
    [Ref(typeof(ProjectileDatabase))] public int bulletID;
}

/// <summary>A volley, after a charge. It goes where the press was aimed, however far the hero has walked since.</summary>
public class SpecialAttackChargeProjectile : SpecialAttackCharge<SpecialAttackChargeProjectileData>
{
    private FireMode fireMode;
    private ActorActivityContext shootContext;

    public override void OnStart()
    {
        base.OnStart();
        // A record whose mode is null gets the normal one, so after OnStart the field is null only
        // once OnDestroy has run.
        fireMode = (Data.fireMode ?? new FireModeNormalData()).CreateEntity();
    }

    public override void OnDestroy()
    {
        fireMode = null;
        base.OnDestroy();
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        shootContext = context;
        base.SpecialButtonDown(context);
    }

    protected override void DoWork(ActorActivityContext context)
    {
        Owner.OnSpecialAttackWorkBegin(context.ShouldFaceDirection);
        var shot = Data.shootAction.ToFinalData();
        shot.fromType = DamageFromType.WeaponSpecial;
        Owner.PlayAction(shot, false, ActorRotateToAimDirectionType.KeepOrigin, OnShootProjectile, OnChargeAttackEnd);
    }

    private void OnShootProjectile(FinalActionData action)
    {
        // Another weapon may be in hand by now.
        if (fireMode == null)
        {
            return;
        }

        var direction = shootContext.ShootDirection;
        var start = Owner.GetShootPoint(direction, LSVector2.zero);
        fireMode.Shoot(Data.bulletID, start, start + direction, Owner.GetTransmitDamage(true, false));
    }
}
