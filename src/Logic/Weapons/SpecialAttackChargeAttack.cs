/*
 * Turns a completed charge into one melee hit: DoWork plays the action, the action calls
 * OnMeleeAttack back for the hit, and its end resets the charge through OnChargeAttackEnd.
 */
namespace GameLogic;

public class SpecialAttackChargeAttackData : SpecialAttackChargeData
{
    public AttackActionData attackAction;
}

/// <summary>One heavy blow, after a charge.</summary>
public class SpecialAttackChargeAttack : SpecialAttackCharge<SpecialAttackChargeAttackData>
{
    private LSVector2 attackDir;

    protected override void DoWork(ActorActivityContext context)
    {
        // Kept in a field because the hit comes later, from the callback, and must go the same
        // way.
        attackDir = context.ShouldFaceDirection;
        Owner.OnSpecialAttackWorkBegin(attackDir);
        var blow = Data.attackAction.ToFinalData();
        blow.fromType = DamageFromType.WeaponSpecial;
        Owner.PlayAction(blow, false, Owner.Weapon.AimRotateType, attackDir, OnMeleeAttack, OnChargeAttackEnd);
    }

    private void OnMeleeAttack(FinalActionData action)
    {
        if (action.collider?.ToHitShape(attackDir) is { } shape)
        {
            Owner.MeleeAttack(shape, false, attackDir);
        }
    }
}
