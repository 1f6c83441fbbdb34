/*
 * Holds a unit's combat numbers and derives from them its effective health, speed and displayed
 * damage. Raw hit points may lie outside the valid range, so readers use Hp and ClampMaxHp, and
 * changes go through SetHp, which clamps, traces and notifies. Enhancements are added and taken
 * off by the same Apply with opposite signs. The critical and dodge rates each have a probability
 * map that must be rebuilt with them, which the properties do and a write to the bare field does
 * not.
 */
namespace GameLogic;

/// <summary>The numbers of one fighting unit, and the rules that clamp and combine them.</summary>
public abstract class ActorAttribute
{
    /// <summary>
    /// Gets the old and the new hit points, and is called only if they differ and the caller asked
    /// for effects.
    /// </summary>
    public Action<int, int> onHpChange;

    public int hp = 100;
    public int maxHp = 100;
    /// <summary>
    /// Replaces base and ratio as the maximum; below 1 there is no lock.
    /// </summary>
    public int lockMaxHp;
    public FP maxHpRatio;
    public int damage = 10;
    public FP extrDamageRatio;
    public int extraDamage;
    public FP speed = 5;
    public List<DamageElementType> immuneDamageType;
    public bool immuneFreeze;
    public FP dodgeRate;
    [SetIt("critical hits are no stronger than others", With = nameof(criticalRate))] public FP criticalDamageRatio = FP.One;
    public bool blockOtherActor = true;
    public FP criticalRate;
    public int poisonResist;
    public FP receiveDamageRatio = FP.One;
    public FP receiveExtraDmgBySurroundRatio;

    /// <summary>Caps on one hit; the smallest counts. The largest int stays in, so the set is never empty.</summary>
    [NotAuthored] public SortedSet<int> maxDamageValue = [int.MaxValue];

    [NotAuthored] public ProbabilityMap criticalMap = new();
    [NotAuthored] public ProbabilityMap dodgeMap = new();

    /// <summary>
    /// The floor that SetHp keeps; at 1 or more, no loss brings the hit points to zero.
    /// </summary>
    public int LockMinHp { get; set; }
    public FP WeaponDamageScale { get; set; }
    public FP MeleeWeaponDamageRatio { get; set; }
    public FP RangeWeaponDamageRatio { get; set; }
    public FP MeleeDamageRatio { get; set; }
    public FP RangeDamageRatio { get; set; }
    public FP FirePoolSpeedCut { get; set; }
    public FP PoolSpeedCut { get; set; }
    public FP OtherSpeedCut { get; set; }
    public FP SpeedRatio { get; set; } = FP.One;
    public int CriticalDmg { get; set; }
    public FP DebuffDurationResistRatio { get; set; }
    public FP ExtraFreezeOtherTime { get; set; }
    public FP ExtraPoisonOtherTime { get; set; }
    public int ExtraPoisonOtherDamage { get; set; }
    public FP ExtraPoisonOtherHPRatio { get; set; }
    public FP ExtraPoisonDamageRatio { get; set; }
    public FP PoisonResistRatio { get; set; }
    public FP FireResistRatio { get; set; }
    public FP TrapResistRatio { get; set; }

    public virtual int MaxHp
    {
        get => maxHp;
        set
        {
            // Both maxima are taken before the field changes. A raise gives the hit points the
            // same gain, so 80 of 100 becomes 100 of 120; a cut merely clamps them, so 80 of 100
            // becomes 60 of 60. Under a lock both maxima are equal and nothing is gained.
            var newMax = EffectiveMaxHp(value);
            var oldMax = ClampMaxHp;
            SyncBinFile.WriteBin(TraceTags.MaxHp, maxHp, value);
            maxHp = value;
            SetHp(newMax > oldMax ? Hp + newMax - oldMax : Hp, false);
        }
    }

    public abstract int LimitMaxMaxHp { get; }

    public abstract int LimitMinMaxHp { get; }

    public abstract FP LimitMaxSpeed { get; }

    public int Hp => LSMath.Clamp(hp, 0, ClampMaxHp);

    public int ClampMaxHp => EffectiveMaxHp(MaxHp);

    public int LockMaxHp
    {
        get => lockMaxHp;
        set
        {
            SyncBinFile.WriteBin(TraceTags.LockMaxHp, lockMaxHp, value);
            lockMaxHp = value;
            // A lock pulls higher hit points down to the new maximum; lifting it does not give
            // them back.
            if (value >= 1 && hp > value)
            {
                SetHp(ClampMaxHp, false);
            }
        }
    }

    public FP MaxHpRatio
    {
        get => maxHpRatio;
        set
        {
            // The gain is the change of the ratio times the base: from 0.25 to 0.5 on a base of
            // 100 adds 25. A falling ratio leaves the raw field alone, since Hp clamps when it is
            // read.
            var gain = LSMath.Whole(MaxHp * (value - maxHpRatio));
            maxHpRatio = value;
            if (gain > 0)
            {
                SetHp(Hp + gain, false);
            }
        }
    }

    public FP CriticalRate
    {
        get => criticalRate;
        set
        {
            SyncBinFile.WriteBin(TraceTags.CriticalRate, value.RawValue);
            criticalRate = value;
            // isCritical draws from this map, so a new rate has no effect until the map is made
            // again.
            criticalMap.GenerateProbabilityMap(value);
        }
    }

    public FP DodgeRate
    {
        get => dodgeRate;
        set
        {
            SyncBinFile.WriteBin(TraceTags.DodgeRate, value.RawValue);
            dodgeRate = value;
            dodgeMap.GenerateProbabilityMap(value);
        }
    }

    public FP HpShare => LSMath.Share(Hp, ClampMaxHp);

    public virtual FP ClampCriticalDamageRatio => criticalDamageRatio;

    /// <summary>
    /// Slowing is left out here; GetFinalSpeed applies it.
    /// </summary>
    public FP ClampSpeed => LSMath.Clamp(speed * SpeedRatio, FP.Zero, LimitMaxSpeed);

    /// <summary>
    /// The cuts add up and may pass one, which GetFinalSpeed clamps.
    /// </summary>
    public FP FinalSpeedCutRatio => OtherSpeedCut + FirePoolSpeedCut + PoolSpeedCut;

    public void SetHp(int value, bool triggerEffect)
    {
        // The old value is the clamped one, so bringing a raw value back into range does not by
        // itself raise onHpChange.
        var old = Hp;
        SyncBinFile.WriteBin(TraceTags.Hp, old, value);
        hp = LSMath.Clamp(value, LockMinHp, ClampMaxHp);
        if (hp != old && triggerEffect)
        {
            onHpChange?.Invoke(old, hp);
        }
    }

    /// <summary>
    /// Starts from the clamped Hp, so an excess in the raw field is not carried along.
    /// </summary>
    public void AddHp(int value, bool triggerEffect) => SetHp(Hp + value, triggerEffect);

    /// <summary>
    /// Unlike the MaxHp setter this gives no hit points for a raise: 80 of 100 becomes 80 of 120.
    /// </summary>
    public void SetMaxHp(int value)
    {
        SyncBinFile.WriteBin(TraceTags.MaxHpSet, maxHp, value);
        maxHp = value;
        SetHp(Hp, false);
    }

    public void SetMaxHpRatio(FP value)
    {
        maxHpRatio = value;
        SetHp(Hp, false);
    }

    public virtual int ClampDamage(int num) => num;

    public bool isCritical() => criticalMap.shouldTakeEffect();

    public bool isDodge() => dodgeMap.shouldTakeEffect();

    /// <summary>
    /// The weapon ratio is added to the scale, the damage ratio multiplies: scale 1.5 plus 0.5,
    /// damage 10 and ratio 0.25 give 2 * 10 * 1.25 = 25. extrDamageRatio has no part in it.
    /// </summary>
    public int GetWeaponDamage(bool isRangeWeapon, FP weaponDamagescale) =>
        ClampDamage(LSMath.WholeUp(ScaleWith(isRangeWeapon, weaponDamagescale) * damage * RatioWith(isRangeWeapon)));

    /// <summary>
    /// Adds the plain damage to the weapon's share before the ratios. With the numbers of
    /// GetWeaponDamage and an extrDamageRatio of 1 that is (20 + 10) * 2 * 1.25 = 75. ClampDamage
    /// is applied to the weapon's share and again to the total.
    /// </summary>
    public int GetPanelDamageInGame(bool isRangeWeapon, FP weaponDamagescale) =>
        ClampDamage(LSMath.WholeUp((FP)(ClampDamage(LSMath.WholeUp(ScaleWith(isRangeWeapon, weaponDamagescale) * damage)) + damage) * (FP.One + extrDamageRatio) * RatioWith(isRangeWeapon)));

    public int GetPanelDamageOutGame() => ClampDamage(LSMath.WholeUp((FP)damage * (FP.One + extrDamageRatio)));

    /// <summary>Speed in units a second; a ghost is slowed by nothing.</summary>
    public virtual FP GetFinalSpeed(bool alive)
    {
        var result = ClampSpeed;
        if (alive)
        {
            // Cuts of 0.5 and 0.75 stop the unit rather than drive it backwards, because the
            // factor does not fall below zero.
            result *= LSMath.Clamp01(FP.One - FinalSpeedCutRatio);
        }

        return LSMath.Clamp(result, FP.Zero, LimitMaxSpeed);
    }

    public virtual void CloneData(ActorAttribute attr)
    {
        // Written to the fields directly, since the MaxHp and MaxHpRatio setters would add hit
        // points of their own. Locks, speed cuts and hit caps are not taken over and keep their
        // present values here.
        hp = attr.hp;
        maxHp = attr.maxHp;
        maxHpRatio = attr.maxHpRatio;
        damage = attr.damage;
        extrDamageRatio = attr.extrDamageRatio;
        WeaponDamageScale = attr.WeaponDamageScale;
        MeleeWeaponDamageRatio = attr.MeleeWeaponDamageRatio;
        RangeWeaponDamageRatio = attr.RangeWeaponDamageRatio;
        MeleeDamageRatio = attr.MeleeDamageRatio;
        RangeDamageRatio = attr.RangeDamageRatio;
        extraDamage = attr.extraDamage;
        speed = attr.speed;
        SpeedRatio = attr.SpeedRatio;

        // A copy: an immunity gained in a run must not reach the content record.
        immuneDamageType = attr.immuneDamageType == null ? null : [.. attr.immuneDamageType];
        immuneFreeze = attr.immuneFreeze;
        // Through the property, as with CriticalRate, so that this object's own map fits the
        // copied rate.
        DodgeRate = attr.DodgeRate;
        criticalDamageRatio = attr.criticalDamageRatio;
        blockOtherActor = attr.blockOtherActor;
        CriticalDmg = attr.CriticalDmg;
        CriticalRate = attr.CriticalRate;
        ExtraFreezeOtherTime = attr.ExtraFreezeOtherTime;
        DebuffDurationResistRatio = attr.DebuffDurationResistRatio;
        ExtraPoisonOtherTime = attr.ExtraPoisonOtherTime;
        ExtraPoisonOtherDamage = attr.ExtraPoisonOtherDamage;
        ExtraPoisonOtherHPRatio = attr.ExtraPoisonOtherHPRatio;
        ExtraPoisonDamageRatio = attr.ExtraPoisonDamageRatio;
        poisonResist = attr.poisonResist;
        PoisonResistRatio = attr.PoisonResistRatio;
        FireResistRatio = attr.FireResistRatio;
        TrapResistRatio = attr.TrapResistRatio;
        receiveDamageRatio = attr.receiveDamageRatio;
        receiveExtraDmgBySurroundRatio = attr.receiveExtraDmgBySurroundRatio;
    }

    public virtual void AddEnhance(in AttributeEnhance enhance, int ratio) => Apply(enhance, ratio);

    /// <summary>
    /// Undoes AddEnhance only if given the same enhancement and the same ratio.
    /// </summary>
    public virtual void RemoveEnhance(in AttributeEnhance enhance, int ratio) => Apply(enhance, -ratio);

    public virtual void Reset()
    {
        // Drops all subscribers. The new maps get their rates when DodgeRate and CriticalRate are
        // next set, as CloneData does.
        onHpChange = null;
        criticalMap = new ProbabilityMap();
        dodgeMap = new ProbabilityMap();
    }

    public virtual BuffExtraEnhance ToBuffEnhance() => new()
    {
        freezeTime = ExtraFreezeOtherTime,
        poisonTime = ExtraPoisonOtherTime,
        poisonDamage = ExtraPoisonOtherDamage,
        poisonHPRatio = ExtraPoisonOtherHPRatio,
        extraPoisonDamageRatio = ExtraPoisonDamageRatio,
    };

    private FP ScaleWith(bool isRangeWeapon, FP scale) => scale + (isRangeWeapon ? RangeWeaponDamageRatio : MeleeWeaponDamageRatio);

    private FP RatioWith(bool isRangeWeapon) => FP.One + (isRangeWeapon ? RangeDamageRatio : MeleeDamageRatio);

    private int EffectiveMaxHp(int baseMaxHp)
    {
        // A base of 100 with ratio 0.5 gives 150, while a lock of 40 gives 40 whatever the base.
        // The limits hold for a lock too.
        var max = lockMaxHp < 1 ? LSMath.Whole(baseMaxHp * (FP.One + maxHpRatio)) : lockMaxHp;
        return LSMath.Clamp(max, LimitMinMaxHp, LimitMaxMaxHp);
    }

    /// <summary>
    /// A new enhancement value has to be added here to work at all, and adding and removing then
    /// stay symmetric.
    /// </summary>
    private void Apply(in AttributeEnhance enhance, int ratio)
    {
        // The base goes before the ratio, whose gain is reckoned from the new base: a full 100
        // with +50 and +0.5 goes to 150 and then to 225 of 225.
        MaxHp += ratio * enhance.maxHP.AsInt();
        MaxHpRatio += enhance.maxHPRatio * ratio;
        damage += ratio * enhance.damage.AsInt();
        extrDamageRatio += enhance.extrDamageRatio * ratio;
        WeaponDamageScale += enhance.weaponDamageScale * ratio;
        MeleeWeaponDamageRatio += enhance.meleeWeaponDamageRatio * ratio;
        RangeWeaponDamageRatio += enhance.rangeWeaponDamageRatio * ratio;
        MeleeDamageRatio += enhance.meleeDamageRatio * ratio;
        RangeDamageRatio += enhance.rangeDamageRatio * ratio;
        speed += enhance.speed * ratio;
        SpeedRatio += enhance.speedRatio * ratio;
        criticalDamageRatio += enhance.criticalDamageRatio * ratio;
        CriticalDmg += ratio * enhance.criticalDmg;
        // Set through the properties so the maps follow; they are rebuilt even if the enhancement
        // leaves the rates unchanged.
        CriticalRate += enhance.criticalRate * ratio;
        DodgeRate += enhance.dodgeRate * ratio;
        receiveDamageRatio += enhance.receiveDamageRatio * ratio;
        receiveExtraDmgBySurroundRatio += enhance.receiveExtraDmgBySurroundRatio * ratio;
        DebuffDurationResistRatio += enhance.debuffDurationResistRatio * ratio;
        ExtraFreezeOtherTime += enhance.extraFreezeOtherTime * ratio;
        ExtraPoisonOtherTime += enhance.extraPoisonOtherTime * ratio;
        ExtraPoisonOtherDamage += ratio * enhance.extraPoisonOtherDamage;
        ExtraPoisonOtherHPRatio += enhance.extraPoisonOtherHPRatio * ratio;
        ExtraPoisonDamageRatio += enhance.extraPoisonDamageRatio * ratio;
        poisonResist += ratio * enhance.poisonResist;
        PoisonResistRatio += enhance.poisonResistRatio * ratio;
        FireResistRatio += enhance.fireResistRatio * ratio;
        TrapResistRatio += enhance.trapResistRatio * ratio;
    }
}
