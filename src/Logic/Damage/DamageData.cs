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
    public Damage CreateEntity(DungeonUnit source, DungeonUnit current)
    {
        var hit = Damage.Take(source, current);
        hit.value = value;
        hit.hpRatio = hpRatio;
        hit.elementType = elementType;
        hit.force = force;
        hit.toughnessCut = toughnessCut;
        hit.forceType = forceType;
        hit.friendDmgType = friendDmgType;
        hit.attachBuffs = attachBuffs;
        hit.clearShield = clearShield;
        hit.clearLevel = clearLevel;
        hit.buffTypeMask = buffTypeMask;
        hit.ForceHitEffect = ForceHitEffect;
        hit.FromType = FromType;
        hit.IsCritical = IsCritical;
        hit.CriticalDamageRate = CriticalDamageRatio;
        hit.DamageRatio = damageRatio;
        hit.CriticalExtraDamage = CriticalExtraDamage;
        hit.ExtraDamage = ExtraDamage;
        hit.BreakChunk = breakChunk;
        return hit;
    }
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

    /// <summary>Hits of a fight use their records again, long after effects and displays have read them.</summary>
    private static Damage[] ring => Battle.Current.hits;
    private static ref int next => ref Battle.Current.nextHit;

    public Damage() { }

    public Damage(DungeonUnit source, DungeonUnit current) => Begin(source, current);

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

    /// <summary>Of all that the hit would take, as worked out at the end: the part that this receiver bears.</summary>
    public FP ShareBorne { get; set; } = FP.One;

    /// <summary>With a new battle or floor the records begin anew, so that every device uses the same ones.</summary>
    internal static void Restart() => next = 0;

    /// <summary>The battle is over: its units must not stay for the sake of their last hits.</summary>
    internal static void ForgetUnits()
    {
        foreach (var hit in ring)
        {
            if (hit != null)
            {
                hit.Source = hit.Current = null;
            }
        }
    }

    /// <summary>Takes over every value of another record.</summary>
    public void CopyFrom(Damage other)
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
        clearLevel = other.clearLevel;
        buffTypeMask = other.buffTypeMask;
        ForceHitEffect = other.ForceHitEffect;
        SourceType = other.SourceType;
        SourceActorType = other.SourceActorType;
        SourceIsLocalPlayer = other.SourceIsLocalPlayer;
        Source = other.Source;
        Current = other.Current;
        FromType = other.FromType;
        IsCritical = other.IsCritical;
        CriticalDamageRate = other.CriticalDamageRate;
        DamageRatio = other.DamageRatio;
        CriticalExtraDamage = other.CriticalExtraDamage;
        ExtraDamage = other.ExtraDamage;
        BreakChunk = other.BreakChunk;
        ShareBorne = other.ShareBorne;
    }

    /// <summary>A record whose values the caller sets all.</summary>
    internal static Damage Take(DungeonUnit source, DungeonUnit current)
    {
        var hits = ring;
        if (hits[0] == null)
        {
            // All at once: later hits find theirs.
            for (var i = 0; i < hits.Length; i++)
            {
                hits[i] = new Damage();
            }
        }

        var hit = hits[next];
        next = (next + 1) % hits.Length;
        hit.Begin(source, current);
        return hit;
    }

    private void Begin(DungeonUnit source, DungeonUnit current)
    {
        Source = source;
        Current = current;
        SourceType = source?.GetType();
        SourceActorType = source is Actor actor ? actor.Data.actorType : ActorType.Unknow;
        SourceIsLocalPlayer = source != null && source == GameManager.Instance.GetLocalPlayer();
        ShareBorne = FP.One;
    }

    /// <summary>Bombs, fires and lightning have no factor for critical hits; they take that of whoever deals them.</summary>
    public void MakeCritical(ActorAttribute dealer)
    {
        IsCritical = true;
        CriticalDamageRate = CriticalDamageRate > FP.Zero ? CriticalDamageRate : dealer.ClampCriticalDamageRatio;
    }

    public int GetFinalValue(int receiverMaxHP, FP extraDamageEnhanceRatio)
    {
        var result = (FP)value * (DamageRatio + extraDamageEnhanceRatio);
        if (IsCritical)
        {
            result = result * CriticalDamageRate + CriticalExtraDamage;
        }

        result = LSMath.Max(result + ExtraDamage, FP.Zero);
        return LSMath.Whole(result * ShareBorne) + LSMath.Whole((FP)receiverMaxHP * hpRatio * ShareBorne);
    }
}
