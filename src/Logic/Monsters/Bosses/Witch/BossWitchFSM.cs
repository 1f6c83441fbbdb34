/*
 * Sets up what the witch can do near her target and far from it. Start registers each combo, a row
 * of states, under the melee or the range tag; choosing among them is left to the base machine.
 */
namespace GameLogic;

public class BossWitchFSMData : NearAndFarFSMData
{
    public MonsterMeleeAttackStateData meleeAttack;

    /// <summary>After she has appeared beside her target.</summary>
    public MonsterRangeAttackStateData novaAttack;

    public MonsterThrowAttackStateData smallSnowballAttack;
    public MonsterSpawnDynamicUnitStateData bigSnowballAttack;
    public BossWitchDropIceStateData icePitonAttack;
    public BossWitchDropIceState2Data lineAttack;
    public MonsterWanderStateData wander;
    public MonsterChaseTargetStateData chase;
    public MonsterTeleportStateData teleport;
    public MonsterTeleportAwayStateData teleportAway;
    public MonsterThinkStateData think;

    /// <summary>
    /// The field is inherited, so her own default is set in the constructor.
    /// </summary>
    public BossWitchFSMData() => meleeRange = 2;
}

/// <summary>Snowballs, ice in lines, and from half of her life on ice from the sky.</summary>
public class BossWitchFSM : NearAndFarFSM<BossWitchFSMData>
{
    /// <summary>
    /// Strictly below half: of 100 hit points, 50 is not yet weak and 49 is.
    /// </summary>
    private bool IsWeak => LSMath.Share(Owner.Attr.Hp, Owner.Attr.MaxHp) < FP.Half;

    public override void Start()
    {
        base.Start();
        var data = Data;

        // Against several players she rolls one more snowball.
        MonsterStateData[] snowballs = GameManager.Instance.Company.Count == 1
            ? [data.lineAttack, data.bigSnowballAttack, data.think]
            : [data.lineAttack, data.bigSnowballAttack, data.bigSnowballAttack, data.think];
        AddCombo(melee, FSMCombo.Init(3, [data.meleeAttack, data.think]));
        AddCombo(melee, FSMCombo.Init(2, [data.smallSnowballAttack, data.think]));
        AddCombo(melee, FSMCombo.Init(2, snowballs));
        AddCombo(melee, FSMCombo.Init(2, [data.teleportAway]));
        AddCombo(range, FSMCombo.Init(2, [data.chase, data.meleeAttack, data.think]));
        AddCombo(range, FSMCombo.Init(2, [data.smallSnowballAttack, data.think]));
        AddCombo(range, FSMCombo.Init(3, snowballs));
        AddCombo(range, FSMCombo.Init(3, [data.teleport, data.novaAttack, data.think]));
        // Passed as a function, so her hit points are read when the combo is considered; a plain
        // value would be fixed at Start.
        AddCombo(range, FSMCombo.Init(3, [data.icePitonAttack], [() => IsWeak]));
    }
}
