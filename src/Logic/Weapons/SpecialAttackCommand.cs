/*
 * Sends an order to the companion of the weapon in hand when the action fires; with no weapon, or
 * no DUElfin with an FSM, nothing is sent.
 */
namespace GameLogic;

public class SpecialAttackCommandData : SpecialAttackData
{
    [ActionRef] public string commandAction;
    public MasterCommandType type;
}

/// <summary>An order to the weapon's companion.</summary>
public class SpecialAttackCommand : OneActionSpecialAttack<SpecialAttackCommandData>
{
    protected override string Action => Data.commandAction;

    protected override void OnShoot(FinalActionData action) => (Owner.Weapon?.Elfin as DUElfin)?.FSM?.ReceiveCommand(Data.type);
}
