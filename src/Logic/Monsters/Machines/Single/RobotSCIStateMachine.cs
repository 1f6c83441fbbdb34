namespace GameLogic;

public class RobotSCIStateMachineData : MonsterStateMachineData
{
    public MonsterWanderStateData wander;
    public MonsterMeleeAttackStateData attack;
    public MonsterDeadStateData dead;
}

/// <summary>Walks about and minds nobody; only what its content adds makes it attack.</summary>
public class RobotSCIStateMachine : SingleMonsterStateMachine<RobotSCIStateMachineData>
{
    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    protected override MonsterStateData Choose(bool forceRestart) => Data.wander;
}
