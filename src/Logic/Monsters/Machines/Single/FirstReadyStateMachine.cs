namespace GameLogic;

/// <summary>
/// What a monster can do, in the order in which it would like to. What is missing it never does. A state of another kind needs
/// a field here, or <see cref="MonsterStrategyFSMData"/>, which takes any.
/// </summary>
public class FirstReadyStateMachineData : MonsterStateMachineData
{
    public MonsterChargeStateData charge;
    public MonsterMeleeAttackStateData attack;
    public MonsterTeleportStateData teleport;
    public MonsterRangeAttackStateData rangeAttack;

    /// <summary>From so near it leaps.</summary>
    public FP attackRange = 1.5f;

    public MonsterJumpExplodeStateData jumpExplode;

    /// <summary>When none of these is possible. Without it the monster minds nobody.</summary>
    public MonsterChaseTargetStateData chase;

    /// <summary>When nobody is there.</summary>
    public MonsterWanderStateData wander;

    /// <summary>Without it nothing makes the monster flinch.</summary>
    public MonsterHurtStateData hurt;

    public MonsterDeadStateData dead;

    /// <summary>In place of an ordinary death.</summary>
    public MonsterExplodeStateData explode;
}

/// <summary>The first thing that it can do is done.</summary>
public class FirstReadyStateMachine : SingleMonsterStateMachine<FirstReadyStateMachineData>
{
    private const string dyingKey = "dying";

    public override void DoHurt(AttackInfo info)
    {
        if (Data.hurt != null)
        {
            ChangeStateTo(Data.hurt);
        }
    }

    public override void ChangeToDead()
    {
        // Frost holds the living: what is broken bursts at once, and nothing keeps it from that.
        Owner.cannotAttachBuff.SetValue(dyingKey, true);
        if (IsPause)
        {
            Owner.ResetCrowdControl(false, true);
        }

        ChangeStateTo((MonsterStateData)Data.explode ?? Data.dead);
    }

    protected override MonsterStateData Choose(bool forceRestart)
    {
        if (Data.chase == null || FindTarget() is not { } target)
        {
            return (MonsterStateData)Data.wander ?? base.Data.idle;
        }

        var leap = LSVector2.Distance(Owner.Position, target.Position) <= Data.attackRange ? Data.jumpExplode : null;
        return FirstReady(forceRestart, Data.charge, Data.attack, Data.teleport, Data.rangeAttack, leap) ?? Data.chase;
    }
}
