/*
 * Plays an action once the charge is complete; the buff is attached from the action's shoot
 * callback, not when the action starts, and the action's end resets the charge through
 * OnChargeAttackEnd.
 */
namespace GameLogic;

public class SpecialAttackChargeBuffData : SpecialAttackChargeData
{
    [ActionRef] public string mageAction;
    [Ref(typeof(BuffDatabase))] public int buffID;
}

/// <summary>The hero gives itself a buff, after a charge.</summary>
public class SpecialAttackChargeBuff : SpecialAttackCharge<SpecialAttackChargeBuffData>
{
    protected override void DoWork(ActorActivityContext context)
    {
        Owner.OnSpecialAttackWorkBegin(Owner.FaceDir.ToVector());
        Owner.PlayAction(Data.mageAction.ToFinalAction(), false, OnShoot, OnChargeAttackEnd);
    }

    private void OnShoot(FinalActionData action) =>
        Owner.AttachBuff(Data.buffID, Owner.Attr.ToBuffEnhance(), Owner.GetTransmitDamage(true, false));
}
