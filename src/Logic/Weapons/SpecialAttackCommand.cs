namespace GameLogic;

public partial class SpecialAttackCommandData : SpecialAttackData
{
    [ActionRef] public string commandAction;
    public MasterCommandType type;
}

/// <summary>An order to the weapon's companion.</summary>
public partial class SpecialAttackCommand : SpecialAttack<SpecialAttackCommandData>
{
    private bool actionEnd = true;

    public override bool Using => !actionEnd;

    public override bool CanFlipable => Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => Owner.ActionPlayer.CurrentActionChangeable;

    public override bool CanMove => Owner.ActionPlayer.CurrentActionMoveable;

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
            Owner.PlayAction(Data.commandAction.ToFinalAction(), false, OnShoot, OnAniEnd);
        }
    }

    public override void SpecialButtonUp(ActorActivityContext context) { }

    public override void OnExitSpecialAttackState() => EndWork();

    private void OnShoot(FinalActionData action) => (Owner.Weapon?.Elfin as DUElfin)?.FSM?.ReceiveCommand(Data.type);

    private void OnAniEnd(FinalActionData action) => actionEnd = true;
}
