namespace GameLogic;

public class BossFlowerKingFSMData : MonsterStateMachineData
{
    public MonsterDeadStateData dead;

    /// <summary>Up to this distance he fights at close quarters.</summary>
    public FP meleeRange = 2.5f;

    public MonsterWanderStateData wander;
    public MonsterChaseTargetStateData chase;
    public MonsterMeleeAttackStateData meleeAttack;
    public MonsterThinkStateData meleeAttackThink;
    public BossFlowerKingThrowStateData throwAttack;
    public MonsterThinkStateData throwAttackThink;
    public MonsterChargeStateData chargeAttack;

    /// <summary>The wild one thrashes instead of striking, and throws more.</summary>
    public bool isOutOfControl;

    public FlowerKingThrashAttackStateData flowerKingThrashAttack;
    public MonsterThrowAttackStateData outOfControlThrowAttack;
}

/// <summary>Charges, strikes and throws seeds. Nothing makes him flinch.</summary>
public class BossFlowerKingFSM : MonsterComboStateMachine<BossFlowerKingFSMData>
{
    private const string melee = "melee";
    private const string range = "range";

    public override void Start()
    {
        base.Start();
        var data = Data;
        if (data.isOutOfControl)
        {
            AddCombo(range, FSMCombo.Init(2, [data.outOfControlThrowAttack, data.throwAttackThink]));
        }

        MonsterStateData blow = data.isOutOfControl ? data.flowerKingThrashAttack : data.meleeAttack;
        AddCombo(melee, FSMCombo.Init(2, [blow, data.meleeAttackThink]));
        AddCombo(range, FSMCombo.Init(2, [data.chase, blow, data.meleeAttackThink]));
        foreach (var tag in new[] { melee, range })
        {
            AddCombo(tag, FSMCombo.Init(3, [data.chargeAttack]));
            AddCombo(tag, FSMCombo.Init(1, [data.throwAttack, data.throwAttackThink]));
        }
    }

    public override void DoHurt(AttackInfo info) { }

    public override void ChangeToDead()
    {
        base.ChangeToDead();
        ChangeStateTo(Data.dead);
    }

    protected override void ThinkInternal(bool forceRestart)
    {
        if (!ContinueThinkAndChange(forceRestart) && !ThinkByDistance(melee, range, Data.meleeRange, forceRestart))
        {
            ChangeStateTo(Data.idle);
        }
    }
}
