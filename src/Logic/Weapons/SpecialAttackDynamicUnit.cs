namespace GameLogic;

public class SpecialAttackDynamicUnitData : SpecialAttackData
{
    [ActionRef] public string action;
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;

    /// <summary>Where it is put, from the hero's body, as if he aimed to the right.</summary>
    public LSVector2 offset;

    /// <summary>On the hero's ground and on his side of a wall.</summary>
    public bool staysBeforeWalls;

    /// <summary>What it hurts with, of the hero's damage; 0 for a unit that hurts nobody.</summary>
    public FP dmgRatio;
}

/// <summary>Puts a unit down beside the hero: a turret, a kettle, a dome. It lives on by its own rules.</summary>
public class SpecialAttackDynamicUnit : OneActionSpecialAttack<SpecialAttackDynamicUnitData>
{
    protected override string Action => Data.action;

    /// <summary>An attack only if the unit is one.</summary>
    protected override FinalActionData FinalAction
    {
        get
        {
            var action = base.FinalAction;
            (action.IsAttackAction, action.dmgRatio, action.fromType) = (Data.dmgRatio > FP.Zero, Data.dmgRatio, DamageFromType.WeaponSpecial);
            return action;
        }
    }

    protected override void OnShoot(FinalActionData action)
    {
        var turned = MethodExtension.RotateDirection(Data.offset, LSVector2.AngleWithAxis(LSVector2.right, Facing));
        var place = Data.staysBeforeWalls ? Owner.Position + BlockedMove.BeforeWalls(Owner, turned) : Owner.BodyPosition + turned;
        DynamicUnitDatabase.Instance.Get(Data.dynamicUnit)?.CreateDynamicUnit(place, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(true, false));
    }
}
