namespace GameLogic;

// What is done to the player.

public enum AttackerType
{
    Player = 0,
    NormalMonster = 1,
    Boss = 2,
    AllMonster = 3,

    /// <summary>Anything but players and monsters.</summary>
    Trap = 4,

    Tornado = 5,
    All = 6,
}

public class OnPlayerHurtData : AffixProbabilityConditionData
{
    /// <summary>It fires before the hit points are gone, not after.</summary>
    public bool beforeDamageCalculate;

    public AttackerType attackerType = AttackerType.AllMonster;
}

/// <summary>A bodily hit on the player.</summary>
public class OnPlayerHurt : EventCondition<OnPlayerHurtData>
{
    protected override void Listen()
    {
        if (Data.beforeDamageCalculate)
        {
            Player.onHurtBeforeCalculate += OnHurt;
        }
        else
        {
            Player.onHurtAfterCalculate += OnHurt;
        }
    }

    protected override void Forget()
    {
        Player.onHurtBeforeCalculate -= OnHurt;
        Player.onHurtAfterCalculate -= OnHurt;
    }

    private void OnHurt(AttackInfo info)
    {
        if (info.entityAttack && IsWanted(info.damage))
        {
            DoEffect(new AffixConditionContext { currentAttack = info, target = info.damage.Source as Actor });
        }
    }

    private bool IsWanted(Damage damage) => Data.attackerType switch
    {
        AttackerType.Player => damage.SourceType == typeof(Player),
        AttackerType.NormalMonster => damage.SourceActorType == ActorType.Monster,
        AttackerType.Boss => damage.SourceActorType == ActorType.Boss,
        AttackerType.AllMonster => IsMonster(damage.SourceType),
        AttackerType.Trap => damage.SourceType != typeof(Player) && !IsMonster(damage.SourceType),
        AttackerType.Tornado => damage.SourceType == typeof(Tornado),
        AttackerType.All => true,
        _ => false,
    };

    /// <summary>Of whatever class; a tornado is weather.</summary>
    private static bool IsMonster(Type source) => source != typeof(Tornado) && typeof(Monster).IsAssignableFrom(source);
}

public class OnReceiveDamageData : AffixProbabilityConditionData
{
    /// <summary>Bit set of <see cref="DamageElementType"/>.</summary>
    public int damageElementTypeMask = -1;

    /// <summary>Least share of the most hit points that the hit takes.</summary>
    public FP dmgRatioThreshold;
}

/// <summary>Any damage to the player, bodily or not, before it is taken.</summary>
public class OnReceiveDamage : EventCondition<OnReceiveDamageData>
{
    protected override void Listen() => Player.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;

    protected override void Forget() => Player.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;

    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        var most = Player.Attr.ClampMaxHp;
        if (MethodExtension.LayerInMask((int)info.damage.elementType, Data.damageElementTypeMask)
            && LSMath.Share(info.damage.GetFinalValue(most, FP.Zero), most) >= Data.dmgRatioThreshold)
        {
            DoEffect(new AffixConditionContext { currentAttack = info });
        }
    }
}

public class OnAfterKnockDownData : AffixProbabilityConditionData;

/// <summary>The player was thrown down.</summary>
public class OnAfterKnockDown : EventCondition<OnAfterKnockDownData>
{
    protected override void Listen() => Player.onAfterKnockDown += Fire;

    protected override void Forget() => Player.onAfterKnockDown -= Fire;
}

public class OnDeadingData : AffixProbabilityConditionData
{
    public enum EffectType
    {
        EveryTime = 0,
        OnceALevel = 1,
        OnceAGame = 2,
    }

    public EffectType triggerType = EffectType.OnceALevel;
}

/// <summary>The player's hit points have run out, and nothing has saved it yet.</summary>
public class OnDeading : EventCondition<OnDeadingData>
{
    private const int never = -1;

    [Kept] private int lastEffectLevel = never;

    protected override void Listen() => Player.onBeforeDeading += OnBeforeDeading;

    protected override void Forget() => Player.onBeforeDeading -= OnBeforeDeading;

    private void OnBeforeDeading()
    {
        if (Player.Attr.Hp > 0)
        {
            return;
        }

        var floor = LogicSceneChangeManager.Instance.Episode;
        var ready = Data.triggerType switch
        {
            OnDeadingData.EffectType.EveryTime => true,
            OnDeadingData.EffectType.OnceALevel => lastEffectLevel != floor,
            OnDeadingData.EffectType.OnceAGame => lastEffectLevel == never,
            _ => false,
        };
        if (ready)
        {
            // It counts even when the chance was lost.
            lastEffectLevel = floor;
            Fire();
        }
    }
}

public class OnPlayerAttachBuffData : AffixProbabilityConditionData
{
    /// <summary>Bit set of <see cref="BuffType"/>.</summary>
    public int buffTypeMask = -1;
}

/// <summary>The player gets a buff that may be shared; a composed one fires for each part.</summary>
public class OnPlayerAttachBuff : EventCondition<OnPlayerAttachBuffData>
{
    protected override void Listen() => Player.onAttachBuff += OnAttachBuff;

    protected override void Forget() => Player.onAttachBuff -= OnAttachBuff;

    private void OnAttachBuff(int buffId)
    {
        foreach (var buff in BuffDatabase.Instance.Get(buffId)?.GetSimpleBuff() ?? [])
        {
            if (buff.canBeShared && MethodExtension.LayerInMask((int)buff.type, Data.buffTypeMask))
            {
                DoEffect(new AffixConditionContext { buffId = buff.DataId });
            }
        }
    }
}
