namespace GameLogic;

public class SlimeKingStateMachineData : MonsterStateMachineData
{
    public FP attackRange = 1.5;
    [Ref(typeof(ProjectileDatabase))] public int plasma;
    public FP plasmaDistance = 2;
    public MonsterChaseTargetStateData chase;
    public BossRollAttackStateData charge;
    public MonsterMeleeAttackStateData attack1;
    public MonsterMeleeAttackStateData attack2;
    public MonsterDeadStateData dead;

    /// <summary>The wild one splits when it rolls.</summary>
    public bool isOutOfControl;

    public BossSlimeKingSplitPhantasmRollAttackStateData splitCharge;
}

/// <summary>Rolls when it can, strikes who is near, comes nearer otherwise, and leaves slime wherever it goes.</summary>
public class SlimeKingStateMachine : SlimeTrailStateMachine<SlimeKingStateMachineData>
{
    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    protected override PlasmaTrail CreateTrail() => new(Owner, Data.plasma, Data.plasmaDistance);

    protected override MonsterStateData Choose(bool forceRestart)
    {
        if (FindTarget() is not { } target)
        {
            return Data.idle;
        }

        MonsterStateData roll = Data.isOutOfControl ? Data.splitCharge : Data.charge;
        if (CanEnterState(roll, forceRestart))
        {
            return roll;
        }

        // Whoever stands behind a corner is near, but out of reach: it comes round.
        return LSVector2.Distance(target.BodyPosition, Owner.BodyPosition) <= Data.attackRange && !Owner.IsCutOff(target)
            ? FirstReady(forceRestart, Data.attack1, Data.attack2)
            : Data.chase;
    }
}
