/*
 * A found target decides between roaming and fighting, and the state chosen here is entered by the
 * base class's thinking.
 */
namespace GameLogic;

public class BeastGorillaStateMachineData : MonsterStateMachineData
{
    public MonsterWanderStateData wander;
    public MonsterChaseTargetStateData chase;
    public MonsterMeleeAttackStateData attack;
    public MonsterChargeStateData charge;
    public MonsterDeadStateData dead;
}

/// <summary>Charges before it thinks of anything else. Nothing makes it flinch.</summary>
public class BeastGorillaStateMachine : SingleMonsterStateMachine<BeastGorillaStateMachineData>
{
    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    /// <summary>
    /// The order of the wishes is the priority: if charge is refused but attack can be entered,
    /// attack is returned.
    /// </summary>
    protected override MonsterStateData Choose(bool forceRestart) =>
        FindTarget() == null ? Data.wander : FirstReady(forceRestart, Data.charge, Data.attack) ?? Data.chase;
}
