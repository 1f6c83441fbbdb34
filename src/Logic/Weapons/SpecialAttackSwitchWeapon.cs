namespace GameLogic;

public class SpecialAttackSwitchWeaponData : SpecialAttackData
{
    [ActionRef] public string actionData;
    [Ref(typeof(AssetDatabase))] public int weaponID;

    /// <summary>Seconds; 0 for as long as nothing else ends it.</summary>
    public FP existTime;

    /// <summary>It is no weaker than it would be at the level of the hero's own weapon.</summary>
    public bool keepsLevel;

    /// <summary>What readies special attacks sooner also shortens the rest after it.</summary>
    public bool shortensRest;
}

/// <summary>The weapon turns into another one for a while.</summary>
public class SpecialAttackSwitchWeapon : SpecialAttack<SpecialAttackSwitchWeaponData>
{
    private bool actionEnd = true;

    public override FP CDAfterSwitch => Data.shortensRest ? GetRealCD() : base.CDAfterSwitch;

    public override bool Using => !actionEnd;

    public override bool CanInputable => CanComboOrIdle;

    public override bool CanComboOrIdle => actionEnd;

    public override bool CanMove => CanComboOrIdle;

    public override void ResetState()
    {
        base.ResetState();
        actionEnd = true;
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (actionEnd)
        {
            actionEnd = false;
            Owner.OnSpecialAttackWorkBegin(context.ShouldFaceDirection);
            Owner.PlayAction(Data.actionData.ToFinalAction(), false, null, OnAniEnd);
        }
    }

    private void OnAniEnd(FinalActionData action)
    {
        actionEnd = true;
        Owner.Weapon.SwitchToWeapon(Data.weaponID, Data.existTime, true, Data.keepsLevel);
    }
}
