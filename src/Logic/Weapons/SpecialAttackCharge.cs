namespace GameLogic;

/// <summary>The common part of the special attacks that may have to be charged.</summary>
public abstract class SpecialAttackChargeData : SpecialAttackData
{
    public ChargeHelperData chargeData;
}

/// <summary>What it does comes after a charge; a use that is broken off before costs no cool-down.</summary>
public abstract class SpecialAttackCharge : SpecialAttack<SpecialAttackChargeData>
{
    private WeaponChargeHelper chargeHelper;

    public override bool Using => chargeHelper is { IsUsing: true };

    public override bool CanFlipable => InWork && Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => InWork && Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => InWork ? Owner.ActionPlayer.CurrentActionChangeable : !InCharge;

    public override bool CanMove => InWork ? Owner.ActionPlayer.CurrentActionMoveable : !InCharge;

    protected bool InCharge => chargeHelper?.Section == WeaponChargeHelper.ChargeSection.Prepare;

    protected bool InWork => chargeHelper?.Section == WeaponChargeHelper.ChargeSection.DoWork;

    public override void OnStart()
    {
        base.OnStart();
        chargeHelper = new WeaponChargeHelper(Owner.Weapon, Data.chargeData, DoWork);
    }

    public override void OnDestroy()
    {
        chargeHelper = null;
        base.OnDestroy();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        chargeHelper.Update(deltaTime);
    }

    public override void ResetState()
    {
        base.ResetState();
        chargeHelper.ResetState();
    }

    public override void SpecialButtonDown(ActorActivityContext context) => chargeHelper.ChargeBegin(context);

    public override void SpecialButtonUp(ActorActivityContext context) => chargeHelper.ChargeRelease();

    public override void OnExitSpecialAttackState()
    {
        if (chargeHelper is { DoWorked: true })
        {
            EndWork();
        }
    }

    /// <summary>The charge is complete. The action that it plays ends with <see cref="OnChargeAttackEnd"/>.</summary>
    protected abstract void DoWork(ActorActivityContext context);

    protected void OnChargeAttackEnd(FinalActionData action) => chargeHelper?.ResetState();
}

/// <summary>The same with a record of its own.</summary>
public abstract class SpecialAttackCharge<TData> : SpecialAttackCharge, IConfiguredBy<TData> where TData : SpecialAttackChargeData
{
    public new TData Data => (TData)base.Data;
}
