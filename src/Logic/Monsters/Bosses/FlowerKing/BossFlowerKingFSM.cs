/*
 * Fills the flower boss's two combo lists, melee and range, once at Start; the inherited machine
 * uses them from there. One flag in the data decides which blow and how many throws it gets.
 */
namespace GameLogic;

public class BossFlowerKingFSMData : NearAndFarFSMData
{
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

/// <summary>Charges, strikes and throws seeds.</summary>
public class BossFlowerKingFSM : NearAndFarFSM<BossFlowerKingFSMData>
{
    public override void Start()
    {
        base.Start();
        var data = Data;
        if (data.isOutOfControl)
        {
            AddCombo(range, FSMCombo.Init(2, [data.outOfControlThrowAttack, data.throwAttackThink]));
        }

        // Replaces the ordinary blow in both lists, so the wild boss also thrashes after a chase.
        MonsterStateData blow = data.isOutOfControl ? data.flowerKingThrashAttack : data.meleeAttack;
        AddCombo(melee, FSMCombo.Init(2, [blow, data.meleeAttackThink]));
        AddCombo(range, FSMCombo.Init(2, [data.chase, blow, data.meleeAttackThink]));
        // Both distances share the charge and the plain throw. This method thus adds three combos
        // to melee, and three to range or four when out of control.
        foreach (var tag in new[] { melee, range })
        {
            AddCombo(tag, FSMCombo.Init(3, [data.chargeAttack]));
            AddCombo(tag, FSMCombo.Init(1, [data.throwAttack, data.throwAttackThink]));
        }
    }
}
