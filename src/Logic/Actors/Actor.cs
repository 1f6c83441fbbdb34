/*
 * Builds, runs and takes down an actor, and holds the switches and delegates that its other parts
 * consult. Awake makes the boxes, the mover, the melee attacker and the state machine; Start fills
 * the hit points and subscribes to invincibility; Update advances buffs, machine, actions and
 * pools in that order; OnDestroy undoes the subscription and ends the machine. Much of what
 * happens is passed on as events through InvokeEvent, while the public delegates let other code
 * react to or change a step.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Base of everything that fights: hit points, attributes, buffs, a mover, an action player and a state machine.</summary>
/// <remarks>Told in parts: life cycle here, taking damage in Actor.Damage, dealing it in Actor.Attack, control in Actor.CrowdControl, ground zones in Actor.Pools.</remarks>
public abstract partial class Actor : DungeonUnit<PrefabDataActor>, IDestructible
{
    /// <summary>
    /// These switches are read through IsTrue and set under a key, as Start does for immuneFreeze.
    /// This one also raises an event whenever its value changes.
    /// </summary>
    public UniqueBool invincible = UniqueBool.Default;
    public UniqueBool cannotAttachBuff = UniqueBool.Default;
    public UniqueBool endure = UniqueBool.Default;
    public UniqueBool disableShieldRecover = UniqueBool.Default;
    public UniqueBool immuneTornado = UniqueBool.Default;
    public UniqueBool immuneTrap = UniqueBool.Default;
    public UniqueBool immuneGravityBoom = UniqueBool.Default;
    public UniqueBool immuneTeslaTower = UniqueBool.Default;
    public UniqueBool immunePoison = UniqueBool.Default;
    public UniqueBool immuneFreeze = UniqueBool.Default;
    public UniqueBool immuneClearShield = UniqueBool.Default;
    public List<int> immuneBuffs = [];
    public UniqueBool disableHpRecover = UniqueBool.Default;
    public UniqueBool cannotResetCrowdControl = UniqueBool.Default;
    public UniqueBool frozen = UniqueBool.Default;
    public UniqueBool poisoned = UniqueBool.Default;
    public UniqueBool fused = UniqueBool.Default;
    public UniqueBool electrified = UniqueBool.Default;
    public bool forceCriticalNextTime;
    /// <summary>
    /// Asked by ReceiveDamage after invincibility and before immunity and dodging; a block,
    /// refraction or dodge in its answer ends the hit.
    /// </summary>
    public Func<AttackInfo, AttackResult> receiveDmgAgent;
    /// <summary>
    /// Set by TakeHit and cleared at the head of Update.
    /// </summary>
    public bool receivedEntityThisFrame;
    private bool hidden;

    public int TimePauseCount { get; set; }
    public bool InFreeze => frozen.IsTrue;

    /// <summary>Logic time at which the ice let go of it last.</summary>
    public FP ThawedAt { get; set; } = FP.MinValue;
    public bool InPoison => poisoned.IsTrue;
    public bool InBomb => fused.IsTrue;
    public bool InElectricity => electrified.IsTrue;
    public BuffContainer BuffContainer { get; protected set; }
    public ActorLiveState LiveState { get; set; }
    public ActorStateMachine FSM { get; protected set; }
    public Movement Foot { get; protected set; }
    public DamageData CalculatedDamage { get; set; }

    /// <summary>Its damage is a copy of its own: a later hit of the fight uses the record again.</summary>
    public AttackInfo LastHurtInfo
    {
        get;
        set
        {
            if (value.damage != null)
            {
                // The same Damage object is filled again for each hit, so a reference taken from
                // LastHurtInfo changes with the next one. A hit without damage drops the object,
                // and the one after it makes a new one.
                var own = field.damage ?? new Damage();
                own.CopyFrom(value.damage);
                value.damage = own;
            }

            field = value;
        }
    }

    public bool InSpecialAttack { get; set; }
    public FP LastHurtTime { get; set; }
    public SpineActionPlayerLogic ActionPlayer { get; protected set; }
    public AttackInfo LastShieldBlockAttackInfo { get; set; }
    public LSBoxCollider2D PlatformCollider { get; protected set; }
    public bool InheritLastActionAni { get; set; }
    public Attacker MeleeAttacker { get; protected set; }
    public LSCollider2D HurtBox { get; protected set; }

    /// <summary>What strikes it is shared with others; nobody is in two such groups.</summary>
    internal bool IsTied { get; set; }

    /// <summary>
    /// Gets the signed change, negative for a loss, and its answer replaces it. With several
    /// handlers each sees the same input and only the last answer is used.
    /// </summary>
    public Func<int, int> getFinalHPChangeValueBeforeCalculate;
    public Action<State> onStateEnter;
    public Action<AttackInfo> onReceiveDamageBeforeCalculate;
    /// <summary>
    /// Called with the number after resistance and caps, and skipped for attacks marked
    /// notShareDamage.
    /// </summary>
    public Action<int, Actor, AttackInfo> getFinalDamageValueAfterCalculate;
    /// <summary>
    /// This and its counterpart after the calculation are called for bodily hits alone, unlike
    /// onReceiveDamageBeforeCalculate.
    /// </summary>
    public Action<AttackInfo> onHurtBeforeCalculate;
    public Action<AttackInfo> onHurtAfterCalculate;
    public Action<Actor> onEnterDeadState;
    public Action<IDestructible, AttackInfo> onMeleeAttackOtherBefore;
    public Action<IDestructible, AttackInfo> onMeleeAttackOtherAfter;
    public Action<DamageData> onMeleeAttack;
    public Action onAfterCalculateDamage;
    public Action<int> onAttachBuff;
    public Action<int, Actor> onAttachBuff_Expand;
    public Action<Monster, AttackInfo> onBeforeAttackToMonster;
    public Func<Actor, FP> onDeBuffPoisonOtherEnhance;
    public Func<Actor, FP> onDeBuffPoisonOtherEnhance2;
    public Action onAfterDead;
    public Action onSetCrowdControl;
    public Action<Actor> onResetCrowdControl;

    public ActorAttribute Attr => Data.attr;

    /// <summary>
    /// A unit marked for destruction counts as dead even while its LiveState is still Alive, and so
    /// does one in any other live state.
    /// </summary>
    public bool IsDead => MarkDestroy || LiveState != ActorLiveState.Alive;

    public bool IsAlive => !IsDead;

    public bool InSlowDown => Attr.FinalSpeedCutRatio > FP.Zero;

    /// <summary>
    /// One is the neutral ratio; below it the actor takes less.
    /// </summary>
    public bool InReceiveDamageMore => Attr.receiveDamageRatio > FP.One;

    public LSVector2 HeadPosition => Position + Data.headPositionOffset * Scale;

    public override LSVector2 BodyPosition
    {
        get => Position + Data.bodyPositionOffset * Scale;
        set => Position = BodyPosition2Position(value);
    }

    /// <summary>
    /// The inverse of the BodyPosition getter: with an offset of 1 upwards and a scale of 2, the
    /// origin lies 2 below the body.
    /// </summary>
    public LSVector2 BodyPosition2Position(LSVector2 bodyPosition) => bodyPosition - Data.bodyPositionOffset * Scale;

    public bool Hidden
    {
        get => hidden;
        set
        {
            // Setting the same value again raises no event.
            if (hidden == value)
            {
                return;
            }

            hidden = value;
            InvokeEvent(new UnitHide { hide = value });
        }
    }

    public abstract int HurtGroup { get; }

    public abstract int PanelDamageInGame { get; }

    public abstract int WeaponDamage { get; }

    public abstract FP ShootRange { get; }

    public abstract Attacker LoadMeleeAttacker();

    /// <summary>
    /// May be null without a database, in which case the actor runs without a state machine.
    /// </summary>
    public virtual ActorStateMachineData GetFSMData() => FSMDatabase.Instance?.Get(Data.fsm);

    public virtual LSVector2 FootMove(LSVector2 delta, bool onlyDetectWall) => Foot.Move(delta, onlyDetectWall);

    public virtual void Charge(LSVector2 delta) => Foot.Charge(delta);

    /// <summary>
    /// Read once, in Awake, when the mover is made; a later change of the answer has no effect on
    /// it.
    /// </summary>
    protected virtual Movement.MoveType MoveType => Movement.MoveType.Monster;

    /// <summary>The body of the box on the ground, if it has one.</summary>
    protected virtual LSRigidBody2D PlatformBody => null;

    public virtual ActorActivityContext GetActivityContext(bool byAimDir) => ActorActivityContext.Default(this);

    /// <summary>For its picture.</summary>
    public virtual LSVector2 LookDirection => GetActivityContext(true).ShootDirection;

    public override void Awake()
    {
        base.Awake();
        ActionPlayer = new SpineActionPlayerLogic(this);
        FaceToDirection(LSVector2.down);
        BuffContainer = new BuffContainer(this);
        // Without hurt box data the null passes through AddBox and HurtBox stays null.
        HurtBox = AddBox(Data.hurtBoxData?.CreateEntity(this));
        CreatePlatformBox();
        // The mover takes the platform box, so the box has to be made first.
        Foot = new Movement(this, PlatformCollider, MoveType);
        MeleeAttacker = LoadMeleeAttacker();
        var machine = GetFSMData();
        if (machine != null)
        {
            // Made last, so that its start finds boxes, mover, buffs and melee attacker in place.
            // A machine of another type leaves FSM null, which the callers allow for.
            FSM = machine.CreateEntity(this) as ActorStateMachine;
            FSM?.DoFSMStart();
        }
    }

    public override void Start()
    {
        base.Start();
        FSM?.DoFSMLateStart();
        ResetCrowdControl(false, false);
        // Filled to the effective maximum, with ratio, lock and limits applied, and without
        // telling onHpChange.
        Attr.SetHp(Attr.ClampMaxHp, false);
        invincible.onValueChange += OnInvincibleValueChange;
        // Carries the plain flag of the record over into the switch; later changes to the flag are
        // not followed.
        if (Attr.immuneFreeze)
        {
            immuneFreeze.SetValue("default", true);
        }
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        // Cleared before anything below can strike, so a hit taken during this update still counts
        // until the next one.
        receivedEntityThisFrame = false;
        BuffContainer.OnUpdate(deltaTime);
        FSM?.DoFSMUpdate(deltaTime);
        ActionPlayer.OnUpdate(deltaTime);
        // Pools come after the buffs and the machine, so they act on the state those have just
        // reached.
        UpdateFirePools(deltaTime);
        UpdatePools(deltaTime);
    }

    public override void OnDestroy()
    {
        // Removing a handler that was not added does nothing, so this also holds if Start never
        // ran. ActionPlayer below does need Awake to have run.
        invincible.onValueChange -= OnInvincibleValueChange;
        FSM?.DoFSMDestroy();
        ActionPlayer.ResetTimerTasks();
        base.OnDestroy();
    }

    public override void OnFaceDirChanged(FaceDirection newDir)
    {
        base.OnFaceDirChanged(newDir);
        InvokeEvent(new FaceDirChanged { faceDir = newDir, inherit = InheritLastActionAni });
        // Polygon shapes are mirrored for every direction but Right; other shapes stay as they
        // are. The test is false for null too, so a turn before the hurt box exists only raises
        // the event.
        if (HurtBox is LSPolygonCollider2D)
        {
            HurtBox.SetScale(new LSVector2(newDir == FaceDirection.Right ? FP.One : -FP.One, FP.One));
        }
    }

    private void OnInvincibleValueChange(bool newValue) => InvokeEvent(new InvincibleValueChange { newValue = newValue });

    public void OnAttachBuff(int buffId)
    {
        onAttachBuff?.Invoke(buffId);
        onAttachBuff_Expand?.Invoke(buffId, this);
    }

    public void OnStateEnter(State newState) => onStateEnter?.Invoke(newState);

    public void OnEnterDeadState() => onEnterDeadState?.Invoke(this);

    public virtual void OnAfterDead() => onAfterDead?.Invoke();

    public void ShowTip(bool show, ActorShowTipType type, float delay) =>
        Owner.InvokeEvent(new ShowActorTip { show = show, data = new ActorShowTipData { type = type, delay = delay } });

    /// <summary>By which an effect on a body is taken off again; the same on every device.</summary>
    public static string NewEffectKey() => (++Battle.Current.lastEffectKey).ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <param name="anchorOffset">On a body of the plain size.</param>
    public void ShowFXOnBody(int fxID, bool show, LSVector2 anchorOffset, string uniqueID, bool changeLayerAsActor) =>
        InvokeEvent(new ShowFXOnBody
        {
            show = show,
            changeLayerAsActor = changeLayerAsActor,
            effectID = fxID,
            uniqueID = uniqueID,
            anchorOffset = anchorOffset * Scale,
        });

    /// <summary>
    /// A box has to be known to the physics world, the transform and the collider list alike, so
    /// all boxes made here are registered in this one place. Null is handed back untouched.
    /// </summary>
    private LSCollider2D AddBox(LSCollider2D box)
    {
        if (box != null)
        {
            Scene.PhysicsWorld.AddBody(box, true);
            Transform.lsColliders.Add(box);
            ColliderList.Add(box);
        }

        return box;
    }

    /// <summary>The box that stands on the ground; it always reaches down to the unit's origin.</summary>
    private void CreatePlatformBox()
    {
        var data = Data.platformBoxData;
        if (data == null)
        {
            return;
        }

        // A box that floats is stretched down while its top stays put: offset 3 and size 2 reach
        // from 2 to 4, so the offset becomes 2 and the size 4, reaching from 0 to 4. This writes
        // to the record itself; a second pass over it finds a bottom of 0 and changes nothing.
        var bottom = data.offset.y - data.size.y / 2;
        if (bottom > FP.Zero)
        {
            data.offset.y -= bottom / 2;
            data.size.y += bottom;
        }

        PlatformCollider = data.CreateEntity<LSBoxCollider2D>(this);
        // Set before AddBox, so the box already has its body when it enters the physics world.
        PlatformCollider.lsRigidBody = PlatformBody;
        AddBox(PlatformCollider);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class Actor<TData> : Actor, IConfiguredBy<TData> where TData : PrefabDataActor
{
    /// <summary>
    /// The cast throws if the actor was set up with a record of another type.
    /// </summary>
    public new TData Data => (TData)base.Data;
}
