namespace GameLogic;

/// <summary>Configured damage of a weapon, trap, projectile, explosion or monster attack.</summary>
public class DamageData
{
    public int value;
    public FP hpRatio;
    public DamageElementType elementType;
    public FP force;
    public int toughnessCut;
    public AttackForceType forceType = AttackForceType.Hurt;
    public FriendDamageType friendDmgType;
    [Ref(typeof(BuffDatabase))] public int[] attachBuffs;
    public bool clearShield;
    public bool breakChunk;
    public BuffClearLevel clearLevel;

    /// <summary>Bit set of the kinds of buff that the hit clears: bit 0 buffs, bit 1 debuffs.</summary>
    public int buffTypeMask;

    public FP damageRatio = FP.One;

    public DamageFromType FromType { get; set; }
    public bool IsCritical { get; set; }
    public FP CriticalDamageRatio { get; set; }
    public int CriticalExtraDamage { get; set; }
    public int ExtraDamage { get; set; }
    public int ForceHitEffect { get; set; }

    public FP DamageRatio
    {
        get => damageRatio;
        set => damageRatio = value;
    }

    public bool IsEmpty =>
        value == 0 && hpRatio == FP.Zero && force == FP.Zero && toughnessCut == 0 && (attachBuffs == null || attachBuffs.Length == 0) && !clearShield;

    public DamageData Clone() => (DamageData)MemberwiseClone();

    /// <summary>Takes over every value of another record.</summary>
    public void CopyFrom(DamageData other)
    {
        value = other.value;
        hpRatio = other.hpRatio;
        elementType = other.elementType;
        force = other.force;
        toughnessCut = other.toughnessCut;
        forceType = other.forceType;
        friendDmgType = other.friendDmgType;
        attachBuffs = other.attachBuffs;
        clearShield = other.clearShield;
        breakChunk = other.breakChunk;
        clearLevel = other.clearLevel;
        buffTypeMask = other.buffTypeMask;
        damageRatio = other.damageRatio;
        FromType = other.FromType;
        IsCritical = other.IsCritical;
        CriticalDamageRatio = other.CriticalDamageRatio;
        CriticalExtraDamage = other.CriticalExtraDamage;
        ExtraDamage = other.ExtraDamage;
        ForceHitEffect = other.ForceHitEffect;
    }

    /// <summary>The damage of one hit that source deals and current carries.</summary>
    public Damage CreateEntity(DungeonUnit source, DungeonUnit current) => new(source, current)
    {
        value = value,
        hpRatio = hpRatio,
        elementType = elementType,
        force = force,
        toughnessCut = toughnessCut,
        forceType = forceType,
        friendDmgType = friendDmgType,
        attachBuffs = attachBuffs,
        clearShield = clearShield,
        clearLevel = clearLevel,
        buffTypeMask = buffTypeMask,
        ForceHitEffect = ForceHitEffect,
        FromType = FromType,
        IsCritical = IsCritical,
        CriticalDamageRate = CriticalDamageRatio,
        DamageRatio = damageRatio,
        CriticalExtraDamage = CriticalExtraDamage,
        ExtraDamage = ExtraDamage,
        BreakChunk = breakChunk,
    };
}

/// <summary>Damage of one hit on its way to a receiver.</summary>
public class Damage
{
    public int value;
    public FP hpRatio;
    public DamageElementType elementType;
    public FP force;
    public int toughnessCut;
    public AttackForceType forceType;
    public FriendDamageType friendDmgType;
    public int[] attachBuffs;
    public bool clearShield;
    public BuffClearLevel clearLevel;
    public int buffTypeMask;

    public Damage() { }

    public Damage(DungeonUnit source, DungeonUnit current)
    {
        Source = source;
        SourceActorType = ActorType.Unknow;
        SourceIsLocalPlayer = source != null && source == GameManager.Instance.GetLocalPlayer();
        if (source != null)
        {
            SourceType = source.GetType();
            if (source is Actor actor)
            {
                SourceActorType = actor.Data.actorType;
            }
        }

        Current = current;
    }

    public int ForceHitEffect { get; set; }

    /// <summary>The kind of unit that dealt the damage, kept after the unit is gone.</summary>
    public Type SourceType { get; set; }

    public ActorType SourceActorType { get; set; }
    public bool SourceIsLocalPlayer { get; set; }

    /// <summary>The unit that dealt the damage: the player, the monster, the trap.</summary>
    public DungeonUnit Source { get; set; }

    /// <summary>The unit that carries it: the projectile, the bomb, or the source itself.</summary>
    public DungeonUnit Current { get; set; }

    public DamageFromType FromType { get; set; }
    public bool IsCritical { get; set; }
    public FP CriticalDamageRate { get; set; }
    public FP DamageRatio { get; set; } = FP.One;
    public int CriticalExtraDamage { get; set; }
    public int ExtraDamage { get; set; }
    public bool BreakChunk { get; set; }

    public int GetFinalValue(int receiverMaxHP, FP extraDamageEnhanceRatio)
    {
        var result = (FP)value * (DamageRatio + extraDamageEnhanceRatio);
        if (IsCritical)
        {
            result = result * CriticalDamageRate + CriticalExtraDamage;
        }

        result = LSMath.Max(result + ExtraDamage, FP.Zero);
        return result.AsInt() + ((FP)receiverMaxHP * hpRatio).AsInt();
    }
}
