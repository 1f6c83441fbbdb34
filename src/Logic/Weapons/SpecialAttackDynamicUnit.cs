namespace GameLogic;

public partial class SpecialAttackDynamicUnitData : SpecialAttackData
{
    [ActionRef] public string action;
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;

    /// <summary>Where it is put, from the hero's body, as if he aimed to the right.</summary>
    public LSVector2 offset;
}

/// <summary>Puts a unit down beside the hero: a turret, a kettle, a dome. It lives on by its own rules.</summary>
public partial class SpecialAttackDynamicUnit : SpecialAttack<SpecialAttackDynamicUnitData>
{
    private bool attacking;
    private LSVector2 attackDir;

    public override bool Using => attacking;

    public override bool CanFlipable => Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => Owner.ActionPlayer.CurrentActionChangeable;

    public override bool CanMove => Owner.ActionPlayer.CurrentActionMoveable;

    public override void ResetState()
    {
        base.ResetState();
        attacking = false;
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (!attacking)
        {
            attacking = true;
            attackDir = context.ShouldFaceDirection;
            Owner.OnSpecialAttackWorkBegin(attackDir);
            Owner.PlayAction(Data.action.ToFinalAction(), false, OnShoot, OnAttackEnd);
        }
    }

    public override void SpecialButtonUp(ActorActivityContext context) { }

    public override void OnExitSpecialAttackState() => EndWork();

    private void OnShoot(FinalActionData action)
    {
        var turned = MethodExtension.RotateDirection(Data.offset, LSVector2.AngleWithAxis(LSVector2.right, attackDir));
        DynamicUnitDatabase.Instance.Get(Data.dynamicUnit)
            ?.CreateDynamicUnit(Owner.BodyPosition + turned, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(true, false));
    }

    private void OnAttackEnd(FinalActionData action) => ResetState();
}
