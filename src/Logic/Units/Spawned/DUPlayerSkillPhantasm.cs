namespace GameLogic;

public class DUPlayerSkillPhantasmData : DynamicUnitData
{
    /// <summary>Share of the hero's hit points.</summary>
    public FP hpRatio;

    /// <summary>Without it nothing can hit the likeness.</summary>
    public Collider2DData hurtCollider;

    public FP existTime;

    /// <summary>On the hero, as the likeness is called.</summary>
    [Ref(typeof(EffectDatabase))] public int appearFX;

    /// <summary>Seconds from the call to the likeness.</summary>
    public FP appearAhead;

    [Ref(typeof(EffectDatabase))] public int hurtFX;
    [Ref(typeof(EffectDatabase))] public int disappearFX;

    /// <summary>Seconds from its end until it is gone.</summary>
    public FP disapperAhead;
}

/// <summary>A hero's likeness: monsters turn to it and waste their blows on it.</summary>
public class DUPlayerSkillPhantasm : DynamicUnit<DUPlayerSkillPhantasmData>, IDestructible
{
    public event Action<DUPlayerSkillPhantasm> onPhantasmDead;

    private bool isDead;
    private int maxHP;

    public new Player Owner => base.Owner as Player;

    public int Hp { get; private set; }

    /// <summary>Share of the hero's hit points; counts until it starts, as does <see cref="ExistTime"/>.</summary>
    public FP HpRatio { get; set; }

    public FP ExistTime { get; set; }

    public LSCollider2D HurtBox { get; private set; }

    public int HurtGroup => Owner.HurtGroup;

    public bool IsDead
    {
        get => isDead;
        set
        {
            if (!isDead && value)
            {
                onPhantasmDead?.Invoke(this);
            }

            isDead = value;
        }
    }

    public override LSVector2 BodyPosition
    {
        get => Position + Data.bodyOffset * Scale;
        set => Position = BodyPosition2Position(value);
    }

    public LSVector2 BodyPosition2Position(LSVector2 bodyPosition) => bodyPosition - Data.bodyOffset * Scale;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        HpRatio = Data.hpRatio;
        ExistTime = Data.existTime;
        HurtBox = AddArea(Data.hurtCollider, PhysicsLayers.NameToLayer("HurtBox"), true, false);
        Transform.Initialize();
    }

    public override void Start()
    {
        base.Start();
        CanBeMonsterAimTarget = CanBeBossAimTarget = true;
        maxHP = Hp = LSMath.Whole(Owner.Attr.ClampMaxHp * HpRatio);
        LogicTimer.Get().Start(ExistTime.AsFloat(), _ => End());
    }

    public AttackResult ReceiveDamage(AttackInfo info)
    {
        if (isDead)
        {
            return default;
        }

        Hp -= info.damage.GetFinalValue(maxHP, FP.Zero);
        GameManager.ShowFX(BodyPosition, Scene, Data.hurtFX, LSVector2.zero, 0);
        if (Hp < 1)
        {
            End();
        }

        return default;
    }

    private void End()
    {
        if (isDead || MarkDestroy)
        {
            return;
        }

        IsDead = true;
        GameManager.ShowFX(BodyPosition, Scene, Data.disappearFX, LSVector2.zero, 0);
        LogicTimer.Get().Start(Data.disapperAhead.AsFloat(), _ => DungeonUnitManager.Destroy(this));
    }
}
