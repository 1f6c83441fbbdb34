/*
 * Thinking goes from target to distance to readiness, and ends in idle, the leap or the chase.
 */
namespace GameLogic;

public class SlimeSDStateMachineData : MonsterStateMachineData
{
    public MonsterChaseTargetStateData chase;
    public FP attackRange = 1.5f;
    public MonsterJumpExplodeStateData jumpExplode;
    public MonsterExplodeStateData dead;
}

/// <summary>Runs after its target and bursts upon it. Its death is a burst too.</summary>
public class SlimeSDStateMachine : SingleMonsterStateMachine<SlimeSDStateMachineData>
{
    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    protected override MonsterStateData Choose(bool forceRestart)
    {
        if (FindTarget() is not { } target)
        {
            return base.Data.idle;
        }

        // With the default range a target at exactly 1.5 is near, and one at 1.6 is not.
        var isNear = LSVector2.Distance(Owner.Position, target.Position) <= Data.attackRange;
        // Too far and leap refused both give null, so both end in the chase.
        return (isNear ? FirstReady(forceRestart, Data.jumpExplode) : null) ?? Data.chase;
    }
}
