namespace GameLogic;

/// <summary>A hero's numbers beyond those of every actor: what it holds, what strengthens it and what limits both.</summary>
/// <remarks>What it holds changes in PlayerAttribute.Resources, PlayerAttribute.Vitality and PlayerAttribute.Coins; stacking and copying stand in PlayerAttribute.Enhance.</remarks>
public partial class PlayerAttribute : ActorAttribute
{
    // Called with the old and the new value.
    public Action<int, int> onShieldChange;
    public Action<int, int> onVitalityChange;
    public Action<int, int> onCoinChange;
    public Action<int, int> onCoinChangeWhithoutTriggerEffect;

    // Pick-ups, prices and damage taken
    public FP hpIncreaseRate = 1;
    public FP extraHpByRatio;
    public FP shieldIncreateRate = 1;
    public FP coinIncreateRate = 1;
    public FP bombIncreateRate = 1;
    public int bombIncreateNum;
    public FP bombDamageDefenceRate = 0.5f;
    public FP energyIncreateRate = 1;

    /// <summary>Added once, to the next energy gained.</summary>
    public int extraEnergyNextTime;

    public FP extraObstacleAssetDropRate;
    public FP buffTimeUpRatio;
    public FP priceDecreaseRate = 1;
    public FP shieldDamageRatio = 1;
    public FP hpDamageRatio = 1;

    // Weapon, skill and brands
    public FP ExtraWeaponCD;
    public FP ExtraWeaponCDRatio;
    public FP ExtraWeaponSkillDamageRatio;
    public FP talentSkillRate;
    public int talentSkillAdditionDamage;
    public FP ExtraPlayerSkillCD;
    public FP ExtraPlayerSkillCDRatio;
    public FP BrandExtraHeartNumRatio;
    public FP BrandExtraHammerNumRatio;
    public FP BrandExtraShieldNumRatio;
    public FP BrandExtraBombNumRatio;
    public FP BrandExtraVitalityNumRatio;
    public FP BrandExtraBlackHeartNumRatio;
    [NotAuthored] public ProbabilityMap talentSkillMap = new();

    // Energy, luck, rescue
    public int energy;
    public int lucky = 15;

    /// <summary>Seconds between two steps of a rescue.</summary>
    public FP playerReviveInterval = 0.1f;

    /// <summary>Share of its hit points that a ghost must collect to come back.</summary>
    public FP playerReliveRatio = 0.3d;

    /// <summary>Share of its hit points that a rescuer must keep.</summary>
    public FP playerRescueHold = 0.01d;

    public FP playerReviveGivePercent = 0.01d;
    public FP ghostReviveGetPercent = 0.01d;
    public int additionHP;
    public int additionCoin;
    public FP additionSoulDropRate;
    public FP soulCalcRatioUp;
    public FP additionVitalityRate;
    public int additionVitality;
    public int additionVitalityFromBlock;
    public int additionVitalityCost;

    // Vitality and shield
    public int vitality;
    public int maxVitality = 100;
    public FP maxVitalityRatio;
    public int VitalityRetain;
    public FP VitalityRetainRatio;
    public FP ExtraItemDamageRatio;
    public int VitalityBattleGrowthExtenNum;
    public int shield;
    public int maxShield = 100;
    public int lockMaxShield;
    public int shieldRestorePerTime;
    public FP shieldIncreaseDelayTime = 1;
    public FP ClearShieldResist;

    // Items and bombs
    public int itemSlot = 2;
    public int bomb;
    public int maxBomb = 16;
    public int MinBomb;
    public FP BombFreeChance;
    public FP BombDropBombChance;
    public FP BombExtraCD;
    public FP BombExtraCDRatio;
    public int BombDamageAdd;
    public FP BombDamageRatio;
    public int BombRangeLevel;

    // What circles the hero, bodily hits, fire pools, electricity
    public Dictionary<string, int> SpecifySurroundNum;
    public int ExtraSurroundNum;
    public FP ExtraSurroundRangeRatio;
    public FP ExtraSurroundSizeRatio;
    public FP ExtraSurroundDamageRatio;
    public FP ExtraSurroundSpeedRatio;
    public FP EntityDmgReduceRatio;
    public FP EntityDmgReduceRatioInPoison;
    public int FirePoolRangeLevel;
    public int FirePoolExtraDamage;
    public int ExtraFirePoolExplodeDamage;
    public FP ExtraFirePoolExplodeDamageRatio;
    public int AdditionFirePoolExplodeMaxLevel;
    public int FirePoolExtraIncreaseDmg;
    public FP FirePoolExtraTime;
    public FP FirePoolExtraSpeedCut;
    public FP ElectricExtraRangeRatio;
    public FP ElectricExtraDamageRatio;
    public int ElectricExtraAttacktNum;

    public int coins = 100;

    /// <summary>The part of a coin that is carried from one gain to the next.</summary>
    public FP coinMantissa;

    public FP invincibleDuration = 1.5f;

    /// <summary>Hit points that a ghost has collected so far.</summary>
    public int currentResuceHP;

    // Limits
    public int limitMinMaxHp = 1;
    public int limitMaxMaxHp = int.MaxValue;
    public int limitMinMaxVitality = 1;
    public int limitMaxMaxVitality = int.MaxValue;
    public int limitMinMaxShield;
    public int limitMaxMaxShield = int.MaxValue;
    public int limitMaxShieldRestorePerTime = int.MaxValue;
    public int limitMinMaxBomb = 1;
    public int limitMaxMaxBomb = 99;
    public int limitMinDamage;
    public int limitMaxDamage = int.MaxValue;
    public FP limitMaxCriticalDamageRatio = 5;
    public FP limitMaxSpeed = 10;
    public FP limitMinWeaponCD = 1;
    public int limitMaxCoin = 99999;
    public int limitMaxEnergy = 99;

    [NotAuthored] public Player Owner { get; set; }

    public override int LimitMaxMaxHp => int.MaxValue;

    public override int LimitMinMaxHp => limitMinMaxHp;

    public override FP LimitMaxSpeed => limitMaxSpeed;

    public override FP ClampCriticalDamageRatio => LSMath.Clamp(base.ClampCriticalDamageRatio, FP.Zero, limitMaxCriticalDamageRatio);

    public int Lucky => LSMath.Clamp(lucky, 0, 100);

    /// <summary>Hit points that a ghost needs to come back.</summary>
    public int RescueHP => LSMath.Round((FP)MaxHp * playerReliveRatio).AsInt();

    /// <summary>Hit points that a rescuer must still have.</summary>
    public int HoldHP => LSMath.Round((FP)MaxHp * playerRescueHold).AsInt();

    /// <summary>Hit points that a rescuer gives in one step.</summary>
    public int ReviveGive => ReviveShare(playerReviveGivePercent);

    /// <summary>Hit points that a ghost gets in one step.</summary>
    public int ReviveGet => ReviveShare(ghostReviveGetPercent);

    public FP TalentSkillRate
    {
        get => talentSkillRate;
        set
        {
            talentSkillRate = value;
            talentSkillMap?.GenerateProbabilityMap(value);
        }
    }

    public FP ScaleRatio
    {
        get => Owner?.Scale ?? FP.One;
        set
        {
            if (Owner != null)
            {
                Owner.Scale = value;
            }
        }
    }

    public override int ClampDamage(int num) => LSMath.Clamp(num, limitMinDamage, limitMaxDamage);

    public bool shouldTakeTalentSkill() => talentSkillMap.shouldTakeEffect();

    public int GetFinalVitalityCost(int originCost) => DebugOptions.Instance.NoCostVitality ? 0 : LSMath.Max(originCost + additionVitalityCost, 0);

    /// <summary>Never nothing: who has less than 100 hit points would never rise.</summary>
    private int ReviveShare(FP percent) => LSMath.Max(LSMath.Whole(percent * ClampMaxHp), 1);

    /// <summary>What a hero brings along is there as he appears, and no gain.</summary>
    private void Hint(int value, HintNumberType type)
    {
        if (Owner is { IsTakingOver: false } && !DungeonUnitManager.IsPendingAddUnit(Owner))
        {
            Owner.ShowHintValue(value, type);
        }
    }
}
