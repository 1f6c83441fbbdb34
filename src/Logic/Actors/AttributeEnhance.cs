/*
 * Carries a set of bonuses as plain values and has no logic of its own. A source sets the fields
 * that it grants; the others stay at the struct's defaults, which are zero for the numbers and
 * null for the one dictionary. Since it is a struct, assigning or passing it copies the numbers,
 * and a change to the copy does not reach the source. The dictionary is the exception, because
 * copies share it by reference.
 */
namespace GameLogic;

/// <summary>What a buff, card, talent or artifact adds to an actor's attributes.</summary>
public struct AttributeEnhance
{
    /// <summary>
    /// The amount and the ratio are separate fields, here and in the similar pairs below, so one
    /// source can set either of them or both without the two overwriting each other.
    /// </summary>
    public FP maxHP;
    public FP maxHPRatio;
    public FP damage;
    public FP extrDamageRatio;
    public FP weaponDamageScale;
    /// <summary>
    /// Concerns the weapon's own part of the damage, in contrast to meleeDamageRatio below, which
    /// takes in everything dealt with melee weapons.
    /// </summary>
    public FP meleeWeaponDamageRatio;
    public FP rangeWeaponDamageRatio;

    /// <summary>Of all damage that is dealt with melee weapons, and not of the weapon's part alone.</summary>
    public FP meleeDamageRatio;

    /// <summary>The same for ranged ones.</summary>
    public FP rangeDamageRatio;

    public FP speed;
    public FP speedRatio;
    /// <summary>
    /// A whole number, unlike damage above, so a fractional bonus has to be rounded before it is
    /// stored here or go into the ratio.
    /// </summary>
    public int criticalDmg;
    public FP criticalDamageRatio;
    public FP criticalRate;
    public FP dodgeRate;
    public FP receiveDamageRatio;
    public FP receiveExtraDmgBySurroundRatio;
    public FP debuffDurationResistRatio;
    public FP extraFreezeOtherTime;
    public FP extraPoisonOtherTime;
    public int extraPoisonOtherDamage;
    public FP extraPoisonOtherHPRatio;
    public FP extraPoisonDamageRatio;
    public int poisonResist;
    public FP poisonResistRatio;
    public FP fireResistRatio;
    public FP trapResistRatio;

    // Applied to players only.
    public FP scaleRatio;
    /// <summary>
    /// An FP and so able to hold a fraction, while maxVitality next to it is an int and changes in
    /// whole steps only.
    /// </summary>
    public FP maxShield;
    public int maxVitality;
    public FP maxVitalityRatio;
    public int vitalityRetain;
    public FP vitalityRetainRatio;
    public int vitalityBattleGrowthExtenNum;
    public int itemSlot;
    public FP itemDamageRatio;
    public FP invincibleDuration;
    public FP hpIncreaseRate;
    public FP extraHpByRatio;
    public FP shieldIncreateRate;
    public FP coinIncreateRate;
    public FP energyIncreateRate;
    public int extraEnergyNextTime;
    public FP priceDecreaseRate;
    public FP extraObstacleAssetDropRate;
    public FP buffTimeUpRatio;
    public FP shieldDamageRatio;
    public FP hpDamageRatio;
    public int additionVitality;
    public int additionVitalityFromBlock;
    public int additionVitalityCost;
    public FP shieldIncreaseSpeed;
    public FP shieldIncreaseDelayTime;
    public FP clearShieldResist;
    public FP weaponCD;
    public FP weaponCDRatio;
    public FP extraWeaponSkillDamageRatio;
    public FP playerSkillCD;
    public FP playerSkillCDRatio;
    public FP bombIncreateRate;
    public int bombIncreateNum;
    public int bombDamage;
    public FP bombDamageRatio;
    public FP bombDamageDefenceRate;
    public FP bombFreeChance;
    public int bombRangeLevel;
    public int bombMaxNum;
    public int bombMinNum;
    public FP bombCD;
    public FP bombCDRatio;
    public FP bombDropBombChance;
    /// <summary>
    /// Null unless the source creates it, so test it before reading. Copies of the struct point to
    /// the same dictionary: adding a key through one copy shows in all of them, so build a new
    /// dictionary when totals are to be summed up.
    /// </summary>
    public Dictionary<string, int> specifySurroundNum;
    /// <summary>
    /// A single count without a key, where specifySurroundNum holds one count for each string.
    /// </summary>
    public int extraSurroundNum;
    public FP extraSurroundRangeRatio;
    public FP extraSurroundSizeRatio;
    public FP extraSurroundDamageRatio;
    public FP extraSurroundSpeedRatio;
    public FP entityDmgReduceRatio;
    public FP entityDmgReduceRatioInPoison;
    public int firePoolRangeLevel;
    public int firePoolExtraDamage;
    public int firePoolExtraIncreaseDmg;
    public FP firePoolExtraTime;
    public FP firePoolExtraSpeedCut;
    public int extraFirePoolExplodeDamage;
    public FP extraFirePoolExplodeDamageRatio;
    public int additionFirePoolExplodeMaxLevel;
    public int lucky;
    public FP brandExtraHeartNumRatio;
    public FP brandExtraHammerNumRatio;
    public FP brandExtraShieldNumRatio;
    public FP brandExtraBombNumRatio;
    public FP brandExtraVitalityNumRatio;
    public FP brandExtraBlackHeartNumRatio;
    public FP talentSkillRate;
    public int talentSkillAdditionDamage;
    public FP electricExtraRangeRatio;
    public FP electricExtraDamageRatio;
    public int electricExtraAttacktNum;
}
