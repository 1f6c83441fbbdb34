namespace GameLogic;

[DataFor(typeof(SpecialAttackChargeAttack))]
public partial class SpecialAttackChargeAttackData : SpecialAttackData
{
    public ChargeHelperData chargeData;
    public AttackActionData attackAction;

    public override void GetUsedAnimation(HashSet<string> set)
    {
        chargeData.GetUsedAnimation(set);
        set.AddAction(attackAction.action);
    }

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        preLoad.PreLoadAttackAction(attackAction);
    }
}

/// <summary>One heavy blow, after a charge.</summary>
public partial class SpecialAttackChargeAttack : SpecialAttack
{
    private WeaponChargeHelper chargeHelper;
    private LSVector2 attackDir;

    public new SpecialAttackChargeAttackData Data => (SpecialAttackChargeAttackData)base.Data;

    public override bool Using => chargeHelper is { IsUsing: true };

    public override bool CanFlipable => InBlow && Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => InBlow && Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => InBlow ? Owner.ActionPlayer.CurrentActionChangeable : !InCharge;

    public override bool CanMove => InBlow ? Owner.ActionPlayer.CurrentActionMoveable : !InCharge;

    private bool InCharge => chargeHelper?.Section == WeaponChargeHelper.ChargeSection.Prepare;

    private bool InBlow => chargeHelper?.Section == WeaponChargeHelper.ChargeSection.DoWork;

    public override void OnStart()
    {
        base.OnStart();
        chargeHelper = new WeaponChargeHelper(Owner.Weapon, Data.chargeData, Strike);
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

    private void Strike(ActorActivityContext context)
    {
        attackDir = context.ShouldFaceDirection;
        Owner.OnSpecialAttackWorkBegin(attackDir);
        var blow = Data.attackAction.ToFinalData();
        blow.fromType = DamageFromType.WeaponSpecial;
        Owner.PlayAction(blow, false, Owner.Weapon.AimRotateType, attackDir, OnMeleeAttack, _ => chargeHelper?.ResetState());
    }

    private void OnMeleeAttack(FinalActionData action)
    {
        if (action.collider?.ToHitShape(attackDir) is { } shape)
        {
            Owner.MeleeAttack(shape, false, attackDir);
        }
    }
}
