namespace GameLogic;

public class SpecialAttackDynamicUnitData : SpecialAttackData
{
    [ActionRef] public string action;
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;

    /// <summary>Where it is put, from the hero's body, as if he aimed to the right.</summary>
    public LSVector2 offset;
}

/// <summary>Puts a unit down beside the hero: a turret, a kettle, a dome. It lives on by its own rules.</summary>
public class SpecialAttackDynamicUnit : OneActionSpecialAttack<SpecialAttackDynamicUnitData>
{
    protected override string Action => Data.action;

    protected override void OnShoot(FinalActionData action)
    {
        var turned = MethodExtension.RotateDirection(Data.offset, LSVector2.AngleWithAxis(LSVector2.right, Facing));

        // Not that of the action: setting something down hurts nobody.
        var damage = Owner.GetTransmitDamage(false, false);
        damage.fromType = DamageFromType.WeaponSpecial;
        DynamicUnitDatabase.Instance.Get(Data.dynamicUnit)?.CreateDynamicUnit(Owner.BodyPosition + turned, Owner.Scene, Owner.AttackGroupMask, damage);
    }
}
