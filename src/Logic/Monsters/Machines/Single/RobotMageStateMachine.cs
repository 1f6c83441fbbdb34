/*
 * Choose only names the next state and the base class enters it; hurt and dead are requested by
 * their own calls.
 */
namespace GameLogic;

public class RobotMageStateMachineData : MonsterStateMachineData
{
    public MonsterWanderStateData wander;
    public MonsterChaseTargetStateData chase;
    public MonsterRangeAttackStateData rangeAttack;
    public MonsterHurtStateData hurt;
    public MonsterDeadStateData dead;
}

/// <summary>Shoots when it can, and comes nearer when it cannot.</summary>
public class RobotMageStateMachine : SingleMonsterStateMachine<RobotMageStateMachineData>
{
    public override void DoHurt(AttackInfo info) => ChangeStateTo(Data.hurt);

    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    /// <summary>
    /// With a target, FirstReady yields null when the shot cannot be entered, and the chase takes
    /// its place.
    /// </summary>
    protected override MonsterStateData Choose(bool forceRestart) =>
        FindTarget() == null ? Data.wander : FirstReady(forceRestart, Data.rangeAttack) ?? Data.chase;
}
