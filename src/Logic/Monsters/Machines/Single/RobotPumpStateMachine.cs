/*
 * Each think maps target and readiness to a single state, and a hit or death asks for its state
 * outside that thinking.
 */
namespace GameLogic;

public class RobotPumpStateMachineData : MonsterStateMachineData
{
    public MonsterWanderStateData wander;
    public MonsterChaseTargetStateData chase;
    public MonsterMeleeAttackStateData attack;
    public MonsterHurtStateData hurt;
    public MonsterDeadStateData dead;
}

/// <summary>Strikes when it can, and comes nearer when it cannot.</summary>
public class RobotPumpStateMachine : SingleMonsterStateMachine<RobotPumpStateMachineData>
{
    public override void DoHurt(AttackInfo info) => ChangeStateTo(Data.hurt);

    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    /// <summary>
    /// Without a target the attack is not even asked, so its readiness matters only once somebody
    /// was found.
    /// </summary>
    protected override MonsterStateData Choose(bool forceRestart) =>
        FindTarget() == null ? Data.wander : FirstReady(forceRestart, Data.attack) ?? Data.chase;
}
