/*
 * Thinking picks one state from the target and the moves that can be entered, while hits and death
 * ask for their states without passing through that choice.
 */
namespace GameLogic;

public class RobotAssStateMachineData : MonsterStateMachineData
{
    public MonsterWanderStateData wander;
    public MonsterChaseTargetStateData chase;
    public MonsterMeleeAttackStateData meleeAttack;
    public MonsterTeleportStateData teleport;
    public MonsterHurtStateData hurt;
    public MonsterDeadStateData dead;
}

/// <summary>Cuts whoever it reaches, appears beside those it does not, and runs after the rest.</summary>
public class RobotAssStateMachine : SingleMonsterStateMachine<RobotAssStateMachineData>
{
    public override void DoHurt(AttackInfo info) => ChangeStateTo(Data.hurt);

    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    /// <summary>
    /// FindTarget sets the aim before any wish is asked. Teleport is considered only after the
    /// melee attack was refused.
    /// </summary>
    protected override MonsterStateData Choose(bool forceRestart) =>
        FindTarget() == null ? Data.wander : FirstReady(forceRestart, Data.meleeAttack, Data.teleport) ?? Data.chase;
}
