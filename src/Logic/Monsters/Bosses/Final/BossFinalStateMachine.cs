/*
 * Runs the head of the final boss through two steps. Start creates the hands, body and shoulder as
 * separate units around the head and registers the combos; from then on ThinkInternal chooses what
 * to do each time a state asks for a new decision. When the head's share of hit points has fallen
 * to secondStepRatio, the next think breaks the parts, clears the references to them and switches
 * to the second set of combos. Attack states and parts reach each other through Hands, Body and
 * Shoulder, so they must expect null there.
 */
namespace GameLogic;

public class BossFinalStateMachineData : MonsterStateMachineData
{
    public MonsterDeadStateData dead;
    public BossFinalOneHandAttackStateData oneHandAttack;
    public MonsterThinkStateData oneHandAttackThink;
    public BossFinalTwoHandAttackStateData twoHandAttack;
    public BossFinalHeadRollAttackStateData headRoll;

    /// <summary>The shoulder is weak as long as it lasts.</summary>
    public MonsterThinkStateData rollThink;

    public BossFinalHeadSplashAttackStateData headSplash;
    public MonsterThinkStateData headSplashThink;

    /// <summary>The body breaks, the head goes on alone.</summary>
    public MonsterThinkStateData changeToSecondState;

    /// <summary>Places of the parts count from the head.</summary>
    public LSVector2 bodyOffset;

    [Ref(typeof(DynamicUnitDatabase))] public int bodyID;

    /// <summary>The other hand is its mirror image.</summary>
    public LSVector2 handOffset;

    [Ref(typeof(DynamicUnitDatabase))] public int handID;
    public LSVector2 shoulderOffset;
    [Ref(typeof(DynamicUnitDatabase))] public int shoulderID;

    /// <summary>Share of its hit points at which the body breaks.</summary>
    public FP secondStepRatio = 0.3f;

    /// <summary>Where the head fights then, from the middle of the room.</summary>
    public LSVector2 secondStepSceneOffset;
}

/// <summary>A head with a body, a shoulder and two hands that strike for it. Once it is weak they break, and it fights alone.</summary>
public class BossFinalStateMachine : MonsterComboStateMachine<BossFinalStateMachineData>, IFinalBossHead
{
    protected const string first = "first";
    protected const string second = "second";
    private const string key = "boss";

    /// <summary>
    /// Set once and not reset here, so the body breaks a single time even if the head is healed and
    /// falls below the ratio again.
    /// </summary>
    private bool inSecondStep;

    /// <summary>None once they are broken, like the other parts.</summary>
    public List<DUBossFinalHand> Hands { get; private set; }

    public DUBossFinalBody Body { get; private set; }

    public DUBossFinalShoulder Shoulder { get; private set; }

    public LSVector2 SecondStepSceneOffset => Data.secondStepSceneOffset;

    public override void Start()
    {
        base.Start();
        Owner.immuneFreeze.SetValue(key, true);
        Hands = [];
        AddHand(Data.handOffset, false);
        // Only x changes sign: an offset of (3, 1) puts the second hand at (-3, 1).
        AddHand(new LSVector2(-Data.handOffset.x, Data.handOffset.y), true);
        Body = CreatePart<DUBossFinalBody>(Data.bodyID, Data.bodyOffset);
        Shoulder = CreatePart<DUBossFinalShoulder>(Data.shoulderID, Data.shoulderOffset);
        OnAddStrategy();
        Owner.onStateEnter += OnEnterState;
        Owner.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;
    }

    public override void LateStart()
    {
        base.LateStart();
        // Keeps the head alive until a think has broken the body. The floor lies one point under
        // the threshold so that the share can reach it: with 1000 hit points and a ratio of 0.25
        // it is 249, a share of 0.249. ChangeToSecondStep lifts it.
        Owner.Attr.LockMinHp = LSMath.Whole(Data.secondStepRatio * Owner.Attr.ClampMaxHp) - 1;
    }

    public override void OnDestroy()
    {
        Owner.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;
        Owner.immuneFreeze.SetValue(key, false);
        Owner.onStateEnter -= OnEnterState;
        // After the break this list is empty, as the broken parts destroy themselves when their
        // death action ends.
        foreach (var part in Parts())
        {
            DungeonUnitManager.Destroy(part);
        }

        base.OnDestroy();
    }

    /// <summary>
    /// Empty on purpose of the override: a hit costs hit points but starts no hurt reaction from
    /// here.
    /// </summary>
    public override void DoHurt(AttackInfo info) { }

    public override void ChangeToDead()
    {
        base.ChangeToDead();
        ChangeStateTo(Data.dead, true);
    }

    public void BeginRoll() => Shoulder?.BeginRoll();

    public void EndRoll() => Shoulder?.EndRoll();

    protected virtual void OnAddStrategy()
    {
        var data = Data;
        AddCombo(first, FSMCombo.Init(3, [data.oneHandAttack, data.oneHandAttackThink]));
        AddCombo(first, FSMCombo.Init(1, [data.headRoll, data.twoHandAttack, data.rollThink]));
        AddCombo(second, FSMCombo.Init(3, [data.headSplash, data.headSplashThink]));
    }

    protected virtual void OnChangeToSecondStep() { }

    protected override void ThinkInternal(bool forceRestart)
    {
        // Checked before a running combo may go on, so the break takes precedence over the combo's
        // remaining states. It happens at a think, not at the moment of the hit.
        if (!inSecondStep && Owner.Attr.HpShare <= Data.secondStepRatio)
        {
            ChangeToSecondStep();
            return;
        }

        if (ContinueThinkAndChange(forceRestart))
        {
            return;
        }

        Owner.FindAimTarget();
        // Without a target, or when no combo of the current step can start, the head idles.
        if (Owner.AimTarget == null || !ThinkAndChange(inSecondStep ? second : first, forceRestart))
        {
            ChangeToIdle();
        }
    }

    private void ChangeToSecondStep()
    {
        inSecondStep = true;
        Owner.Attr.LockMinHp = 0;
        foreach (var part in Parts())
        {
            // Each part plays its own death and then destroys itself; clearing the references
            // below keeps later code from using it meanwhile.
            part.DoDead();
        }

        (Hands, Body, Shoulder) = (null, null, null);
        // Drops the combo of the first step, so that the next think doesn't carry on with attacks
        // that need the parts.
        CurrentComboIndex = -1;
        ChangeStateTo(Data.changeToSecondState, true);
        OnChangeToSecondStep();
    }

    private List<BossFinalPart> Parts()
    {
        // Builds a new list on each call and leaves out parts that were not created or are already
        // broken.
        List<BossFinalPart> parts = [.. Hands ?? [], Body, Shoulder];
        parts.RemoveAll(static part => part == null);
        return parts;
    }

    private void AddHand(LSVector2 offset, bool mirrored)
    {
        // An unknown id or a unit of another type yields null, and then no hand is added; Hands
        // may therefore be empty.
        if (CreatePart<DUBossFinalHand>(Data.handID, offset) is { } hand)
        {
            hand.FlipX = mirrored;
            Hands.Add(hand);
        }
    }

    private T CreatePart<T>(int id, LSVector2 offset) where T : BossFinalPart => DynamicUnitDatabase.Instance.Get(id)
        ?.CreateDynamicUnit(Owner.Position + offset, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(false, false)) as T;

    private void OnEnterState(State state)
    {
        // Compares the record itself, so only the pause after the roll combo shows the weak
        // shoulder, not other think states.
        if (state.ConfigData == Data.rollThink)
        {
            Shoulder?.RollWeak();
        }
    }

    /// <summary>One swing that reaches head and body hurts once.</summary>
    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        // Runs when the head is hit and marks the body as already struck. The body's ReceiveDamage
        // marks the head in turn, so the order of the two doesn't matter.
        if (info.entityAttack && Body != null)
        {
            info.attacker?.SetTargetAttacked(Body);
        }
    }
}

public class BossFinalNormalStateMachineData : BossFinalStateMachineData
{
    public BossRollAttackStateData stepTwoHeadRoll;
}

/// <summary>The stronger one: its head is whole again when the body breaks, and rolls when it fights alone.</summary>
public class BossFinalNormalStateMachine : BossFinalStateMachine, IConfiguredBy<BossFinalNormalStateMachineData>
{
    public new BossFinalNormalStateMachineData Data => base.Data as BossFinalNormalStateMachineData;

    protected override void OnAddStrategy()
    {
        base.OnAddStrategy();
        var data = Data;
        // Joins the splash combo that the base adds for the same step, and is open only once the
        // splash state reports that it has moved to the center.
        AddCombo(second, FSMCombo.Init(3, [data.stepTwoHeadRoll, data.headSplash, data.headSplashThink], [IsInMiddle]));

        bool IsInMiddle() => GetStateByData(data.headSplash) is BossFinalHeadSplashAttackState { MovedToCenter: true };
    }

    protected override void OnChangeToSecondStep()
    {
        base.OnChangeToSecondStep();
        // Runs after the floor was lifted, so the head starts the second step with full hit points
        // and can lose all of them.
        Owner.Attr.SetHp(Owner.Attr.ClampMaxHp, false);
    }
}
