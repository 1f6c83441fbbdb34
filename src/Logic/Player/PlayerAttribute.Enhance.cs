/*
 * Adds an upgrade's values to the hero's record or takes them out again, and copies one record
 * onto another. AddEnhance and RemoveEnhance let the base class do its part, then meet in
 * StackPlayer, which spreads the work over four groups. Plain fields are just summed; item slots,
 * bombs, vitality, shield, scale and the talent rate go through methods or properties that do more
 * than add. A removal must use the same enhance and ratio as the addition, since nothing here
 * remembers what was stacked. CloneData skips that route and writes the fields directly, except
 * for the talent rate.
 */
namespace GameLogic;

/// <summary>Stacking what upgrades add, and copying a record.</summary>
public partial class PlayerAttribute
{
    /// <summary>
    /// The ratio is the number of stacks: with 3, a bombDamage of 5 adds 15.
    /// </summary>
    public override void AddEnhance(in AttributeEnhance enhance, int ratio)
    {
        base.AddEnhance(enhance, ratio);
        StackPlayer(enhance, ratio);
    }

    /// <summary>
    /// Hands base the ratio as it is but StackPlayer the negated one, because StackPlayer has no
    /// removing twin and takes the direction from the sign. With a ratio of 2, a lucky of 5 lowers
    /// the hero's by 10.
    /// </summary>
    public override void RemoveEnhance(in AttributeEnhance enhance, int ratio)
    {
        base.RemoveEnhance(enhance, ratio);
        StackPlayer(enhance, -ratio);
    }

    /// <summary>
    /// Drops the listeners, so whoever wants to hear of changes has to subscribe again afterwards.
    /// The fresh map gets its odds when TalentSkillRate is next set.
    /// </summary>
    public override void Reset()
    {
        base.Reset();
        onShieldChange = null;
        onVitalityChange = null;
        onCoinChange = null;
        onCoinChangeWhithoutTriggerEffect = null;
        talentSkillMap = new ProbabilityMap();
    }

    /// <summary>
    /// The fire pool's explosion values leave under the bomb names of the buff's record;
    /// BombDamageAdd and BombDamageRatio are not read here.
    /// </summary>
    public override BuffExtraEnhance ToBuffEnhance()
    {
        var result = base.ToBuffEnhance();
        result.bombExplodeDmg = ExtraFirePoolExplodeDamage;
        result.bombExplodeDmgRatio = ExtraFirePoolExplodeDamageRatio;
        result.bombExplodeLevel = AdditionFirePoolExplodeMaxLevel;
        return result;
    }

    /// <summary>Takes over another record; the fraction of a coin, the rescue's pace and the resistance to bodily hits stay.</summary>
    public override void CloneData(ActorAttribute attr)
    {
        base.CloneData(attr);
        // Base has copied the common part by now, so the record of another kind of actor still
        // hands that over and ends here.
        if (attr is not PlayerAttribute other)
        {
            return;
        }

        // From here on fields are written directly, so no hint, clamp or listener runs and the
        // order of the lines is free. Going through Energy or MaxVitality instead would scale a
        // gain or trim a value by limits that are not copied yet.
        hpIncreaseRate = other.hpIncreaseRate;
        extraHpByRatio = other.extraHpByRatio;
        shieldIncreateRate = other.shieldIncreateRate;
        coinIncreateRate = other.coinIncreateRate;
        bombIncreateRate = other.bombIncreateRate;
        bombIncreateNum = other.bombIncreateNum;
        bombDamageDefenceRate = other.bombDamageDefenceRate;
        energyIncreateRate = other.energyIncreateRate;
        extraEnergyNextTime = other.extraEnergyNextTime;
        extraObstacleAssetDropRate = other.extraObstacleAssetDropRate;
        buffTimeUpRatio = other.buffTimeUpRatio;
        priceDecreaseRate = other.priceDecreaseRate;
        shieldDamageRatio = other.shieldDamageRatio;
        hpDamageRatio = other.hpDamageRatio;

        ExtraWeaponCD = other.ExtraWeaponCD;
        ExtraWeaponCDRatio = other.ExtraWeaponCDRatio;
        ExtraWeaponSkillDamageRatio = other.ExtraWeaponSkillDamageRatio;
        // The property, not the field: its setter regenerates this record's own talentSkillMap for
        // the new rate. Copying talentSkillRate alone would leave the map at the old odds.
        TalentSkillRate = other.TalentSkillRate;
        talentSkillAdditionDamage = other.talentSkillAdditionDamage;
        ExtraPlayerSkillCD = other.ExtraPlayerSkillCD;
        ExtraPlayerSkillCDRatio = other.ExtraPlayerSkillCDRatio;
        BrandExtraHeartNumRatio = other.BrandExtraHeartNumRatio;
        BrandExtraHammerNumRatio = other.BrandExtraHammerNumRatio;
        BrandExtraShieldNumRatio = other.BrandExtraShieldNumRatio;
        BrandExtraBombNumRatio = other.BrandExtraBombNumRatio;
        BrandExtraVitalityNumRatio = other.BrandExtraVitalityNumRatio;
        BrandExtraBlackHeartNumRatio = other.BrandExtraBlackHeartNumRatio;

        // Raw energy, without the choices of chips that a gain through the Energy property would
        // count for Owner. Owner itself is not taken over, so the copied numbers serve the hero
        // this record already belongs to.
        energy = other.energy;
        lucky = other.lucky;
        playerReliveRatio = other.playerReliveRatio;
        playerRescueHold = other.playerRescueHold;
        ghostReviveGetPercent = other.ghostReviveGetPercent;
        additionHP = other.additionHP;
        additionCoin = other.additionCoin;
        additionSoulDropRate = other.additionSoulDropRate;
        soulCalcRatioUp = other.soulCalcRatioUp;
        additionVitalityRate = other.additionVitalityRate;
        additionVitality = other.additionVitality;
        additionVitalityFromBlock = other.additionVitalityFromBlock;
        additionVitalityCost = other.additionVitalityCost;

        // Amount, maximum and ratio are copied as they stand. The MaxVitalityRatio property would
        // add vitality for a higher ratio on top of the copied amount.
        vitality = other.vitality;
        maxVitality = other.maxVitality;
        maxVitalityRatio = other.maxVitalityRatio;
        VitalityRetain = other.VitalityRetain;
        VitalityRetainRatio = other.VitalityRetainRatio;
        ExtraItemDamageRatio = other.ExtraItemDamageRatio;
        VitalityBattleGrowthExtenNum = other.VitalityBattleGrowthExtenNum;
        shield = other.shield;
        maxShield = other.maxShield;
        lockMaxShield = other.lockMaxShield;
        shieldRestorePerTime = other.shieldRestorePerTime;
        shieldIncreaseDelayTime = other.shieldIncreaseDelayTime;
        ClearShieldResist = other.ClearShieldResist;

        // Copies the count alone; Owner is not asked to add or remove slots, and no item is
        // dropped.
        itemSlot = other.itemSlot;
        bomb = other.bomb;
        maxBomb = other.maxBomb;
        MinBomb = other.MinBomb;
        BombFreeChance = other.BombFreeChance;
        BombDropBombChance = other.BombDropBombChance;
        BombExtraCD = other.BombExtraCD;
        BombExtraCDRatio = other.BombExtraCDRatio;
        BombDamageAdd = other.BombDamageAdd;
        BombDamageRatio = other.BombDamageRatio;
        BombRangeLevel = other.BombRangeLevel;

        // A dictionary of its own, or stacking on one record would change the other as well. A
        // missing map on the other side becomes an empty one here.
        SpecifySurroundNum = new Dictionary<string, int>(other.SpecifySurroundNum ?? []);
        ExtraSurroundNum = other.ExtraSurroundNum;
        ExtraSurroundRangeRatio = other.ExtraSurroundRangeRatio;
        ExtraSurroundSizeRatio = other.ExtraSurroundSizeRatio;
        ExtraSurroundDamageRatio = other.ExtraSurroundDamageRatio;
        ExtraSurroundSpeedRatio = other.ExtraSurroundSpeedRatio;
        EntityDmgReduceRatioInPoison = other.EntityDmgReduceRatioInPoison;
        FirePoolRangeLevel = other.FirePoolRangeLevel;
        FirePoolExtraDamage = other.FirePoolExtraDamage;
        ExtraFirePoolExplodeDamage = other.ExtraFirePoolExplodeDamage;
        ExtraFirePoolExplodeDamageRatio = other.ExtraFirePoolExplodeDamageRatio;
        AdditionFirePoolExplodeMaxLevel = other.AdditionFirePoolExplodeMaxLevel;
        FirePoolExtraIncreaseDmg = other.FirePoolExtraIncreaseDmg;
        FirePoolExtraTime = other.FirePoolExtraTime;
        FirePoolExtraSpeedCut = other.FirePoolExtraSpeedCut;
        ElectricExtraRangeRatio = other.ElectricExtraRangeRatio;
        ElectricExtraDamageRatio = other.ElectricExtraDamageRatio;
        ElectricExtraAttacktNum = other.ElectricExtraAttacktNum;

        coins = other.coins;
        invincibleDuration = other.invincibleDuration;
        currentResuceHP = other.currentResuceHP;

        // The limits take effect at the next read, since properties such as Coins, Energy and
        // Vitality clamp when they are read.
        limitMinMaxHp = other.limitMinMaxHp;
        limitMaxMaxHp = other.limitMaxMaxHp;
        limitMinMaxVitality = other.limitMinMaxVitality;
        limitMaxMaxVitality = other.limitMaxMaxVitality;
        limitMinMaxShield = other.limitMinMaxShield;
        limitMaxMaxShield = other.limitMaxMaxShield;
        limitMaxShieldRestorePerTime = other.limitMaxShieldRestorePerTime;
        limitMinMaxBomb = other.limitMinMaxBomb;
        limitMaxMaxBomb = other.limitMaxMaxBomb;
        limitMinDamage = other.limitMinDamage;
        limitMaxDamage = other.limitMaxDamage;
        limitMaxCriticalDamageRatio = other.limitMaxCriticalDamageRatio;
        limitMaxSpeed = other.limitMaxSpeed;
        limitMinWeaponCD = other.limitMinWeaponCD;
        limitMaxCoin = other.limitMaxCoin;
        limitMaxEnergy = other.limitMaxEnergy;
    }

    /// <summary>
    /// Fractional values are multiplied by factor and whole numbers by ratio, the same number in
    /// two types, so int fields are summed without a detour through FP. Both carry the sign, which
    /// is how one path serves adding and removing.
    /// </summary>
    private void StackPlayer(in AttributeEnhance enhance, int ratio)
    {
        FP factor = ratio;
        StackEconomy(enhance, factor, ratio);
        StackItemsAndBombs(enhance, factor, ratio);
        StackSurroundAndElements(enhance, factor, ratio);
        StackVitalityAndShield(enhance, factor, ratio);
        lucky += ratio * enhance.lucky;
        ExtraItemDamageRatio += enhance.itemDamageRatio * factor;
        // Goes through the setter, so talentSkillMap is regenerated for each enhance, even one
        // whose talentSkillRate is 0.
        TalentSkillRate += enhance.talentSkillRate * factor;
        talentSkillAdditionDamage += ratio * enhance.talentSkillAdditionDamage;
        ExtraPlayerSkillCD += enhance.playerSkillCD * factor;
        ExtraPlayerSkillCDRatio += enhance.playerSkillCDRatio * factor;
        BrandExtraHeartNumRatio += enhance.brandExtraHeartNumRatio * factor;
        BrandExtraHammerNumRatio += enhance.brandExtraHammerNumRatio * factor;
        BrandExtraShieldNumRatio += enhance.brandExtraShieldNumRatio * factor;
        BrandExtraBombNumRatio += enhance.brandExtraBombNumRatio * factor;
        BrandExtraVitalityNumRatio += enhance.brandExtraVitalityNumRatio * factor;
        BrandExtraBlackHeartNumRatio += enhance.brandExtraBlackHeartNumRatio * factor;
    }

    private void StackEconomy(in AttributeEnhance enhance, FP factor, int ratio)
    {
        invincibleDuration += enhance.invincibleDuration * factor;
        hpIncreaseRate += enhance.hpIncreaseRate * factor;
        extraHpByRatio += enhance.extraHpByRatio * factor;
        shieldIncreateRate += enhance.shieldIncreateRate * factor;
        coinIncreateRate += enhance.coinIncreateRate * factor;
        energyIncreateRate += enhance.energyIncreateRate * factor;
        // GainEnergy uses this up and sets it to 0, so what is stacked here counts for one gain.
        extraEnergyNextTime += ratio * enhance.extraEnergyNextTime;
        // Subtracted, because the rate starts at 1 and a decrease lowers it: two stacks of 0.1
        // leave 0.8. A negative ratio raises it again.
        priceDecreaseRate -= enhance.priceDecreaseRate * factor;
        extraObstacleAssetDropRate += enhance.extraObstacleAssetDropRate * factor;
        buffTimeUpRatio += enhance.buffTimeUpRatio * factor;
        shieldDamageRatio += enhance.shieldDamageRatio * factor;
        hpDamageRatio += enhance.hpDamageRatio * factor;
        ExtraWeaponCD += enhance.weaponCD * factor;
        ExtraWeaponCDRatio += enhance.weaponCDRatio * factor;
        ExtraWeaponSkillDamageRatio += enhance.extraWeaponSkillDamageRatio * factor;
    }

    private void StackItemsAndBombs(in AttributeEnhance enhance, FP factor, int ratio)
    {
        // Positive for slots to add, negative for slots to remove. With 0 the last branch is
        // taken, and ReduceItemSlot(0) does nothing.
        var slots = ratio * enhance.itemSlot;
        if (Owner == null)
        {
            // Without an Owner there is nobody to add or drop slots, so just the number is kept: 2
            // slots plus 3 give 4, the most allowed.
            itemSlot = LSMath.Clamp(itemSlot + slots, 0, maxItemSlots);
        }
        else if (slots > 0)
        {
            AddItemSlot(slots);
        }
        else
        {
            // The sign is turned, since ReduceItemSlot takes the number of slots to remove.
            ReduceItemSlot(-slots);
        }

        bombIncreateRate += enhance.bombIncreateRate * factor;
        bombIncreateNum += ratio * enhance.bombIncreateNum;
        bombDamageDefenceRate += enhance.bombDamageDefenceRate * factor;
        if (ratio < 0)
        {
            // The lower bound goes first, or it would hold the count up.
            MinBomb += ratio * enhance.bombMinNum;
            // The MaxBomb setter writes the clamped count back into bomb. Take a stored count of 0
            // and a minimum that falls from 2 to 0: with MinBomb lowered first, 0 is stored; the
            // other way round, 2 would be stored and stay.
            MaxBomb += ratio * enhance.bombMaxNum;
        }
        else
        {
            // The maximum goes first here, so its setter clamps the stored count with the old
            // minimum. Under a new minimum of 2 a stored 0 stays 0 while Bomb reads 2, and Bomb
            // reads 0 again once that minimum is removed.
            MaxBomb += ratio * enhance.bombMaxNum;
            MinBomb += ratio * enhance.bombMinNum;
        }

        BombDamageAdd += ratio * enhance.bombDamage;
        BombDamageRatio += enhance.bombDamageRatio * factor;
        BombFreeChance += enhance.bombFreeChance * factor;
        BombRangeLevel += ratio * enhance.bombRangeLevel;
        BombExtraCD += enhance.bombCD * factor;
        BombExtraCDRatio += enhance.bombCDRatio * factor;
        BombDropBombChance += enhance.bombDropBombChance * factor;
    }

    private void StackSurroundAndElements(in AttributeEnhance enhance, FP factor, int ratio)
    {
        // An enhance without a map is treated like one with an empty map.
        foreach (var (name, number) in enhance.specifySurroundNum ?? [])
        {
            SpecifySurroundNum ??= [];
            // A name not yet in the map counts as 0, and sum is set just for the branch where the
            // total is not 0. With 2 held, a ratio of -1 and a number of 2, the total is 0 and the
            // name is removed instead of staying as an empty entry.
            if (SpecifySurroundNum.GetValueOrDefault(name) + ratio * number is not 0 and var sum)
            {
                SpecifySurroundNum[name] = sum;
            }
            else
            {
                SpecifySurroundNum.Remove(name);
            }
        }

        ExtraSurroundNum += ratio * enhance.extraSurroundNum;
        ExtraSurroundRangeRatio += enhance.extraSurroundRangeRatio * factor;
        ExtraSurroundSizeRatio += enhance.extraSurroundSizeRatio * factor;
        ExtraSurroundDamageRatio += enhance.extraSurroundDamageRatio * factor;
        ExtraSurroundSpeedRatio += enhance.extraSurroundSpeedRatio * factor;
        EntityDmgReduceRatio += enhance.entityDmgReduceRatio * factor;
        EntityDmgReduceRatioInPoison += enhance.entityDmgReduceRatioInPoison * factor;
        FirePoolExtraTime += enhance.firePoolExtraTime * factor;
        FirePoolExtraSpeedCut += enhance.firePoolExtraSpeedCut * factor;
        FirePoolExtraDamage += ratio * enhance.firePoolExtraDamage;
        FirePoolExtraIncreaseDmg += ratio * enhance.firePoolExtraIncreaseDmg;
        FirePoolRangeLevel += ratio * enhance.firePoolRangeLevel;
        ExtraFirePoolExplodeDamage += ratio * enhance.extraFirePoolExplodeDamage;
        ExtraFirePoolExplodeDamageRatio += enhance.extraFirePoolExplodeDamageRatio * factor;
        AdditionFirePoolExplodeMaxLevel += ratio * enhance.additionFirePoolExplodeMaxLevel;
        ElectricExtraRangeRatio += enhance.electricExtraRangeRatio * factor;
        ElectricExtraDamageRatio += enhance.electricExtraDamageRatio * factor;
        ElectricExtraAttacktNum += ratio * enhance.electricExtraAttacktNum;
    }

    private void StackVitalityAndShield(in AttributeEnhance enhance, FP factor, int ratio)
    {
        additionVitality += ratio * enhance.additionVitality;
        additionVitalityFromBlock += ratio * enhance.additionVitalityFromBlock;
        additionVitalityCost += ratio * enhance.additionVitalityCost;
        // Without an Owner this changes nothing: ScaleRatio then reads 1 and its setter drops the
        // value.
        ScaleRatio += enhance.scaleRatio * factor;
        // The stored maximum is summed, not the clamped one, so a limit that cuts it does not
        // distort a later removal.
        MaxVitality += ratio * enhance.maxVitality;
        // Comes after MaxVitality, because its setter measures the gain on the maximum stored by
        // then. From 100, with 50 more and a ratio of 0.2, it makes room for 30 vitality; in the
        // other order it would be 20.
        MaxVitalityRatio += enhance.maxVitalityRatio * factor;
        VitalityRetain += ratio * enhance.vitalityRetain;
        VitalityRetainRatio += enhance.vitalityRetainRatio * factor;
        VitalityBattleGrowthExtenNum += ratio * enhance.vitalityBattleGrowthExtenNum;
        // AsInt is taken before the product, so adding and removing move the same whole number.
        // With a ratio of 2, a maxShield of 2.5 counts 4 and not 5.
        MaxShield += ratio * enhance.maxShield.AsInt();
        shieldRestorePerTime += ratio * enhance.shieldIncreaseSpeed.AsInt();
        ShieldIncreaseDelayTime += enhance.shieldIncreaseDelayTime * factor;
        ClearShieldResist += enhance.clearShieldResist * factor;
    }
}
