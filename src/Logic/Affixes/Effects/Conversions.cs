namespace GameLogic;

// One thing for another: life for coins, vitality for life, chips for safety. And more of what there is.

public class EffectAddAttrWithoutAdditionData : AffixEffectData
{
    public int addMaxHp;
    public FP addMaxHpRatio;
    public int addMaxVitality;
    public FP addMaxVitalityRatio;
}

/// <summary>Room for more hit points and vitality, without any to fill it.</summary>
public class EffectAddAttrWithoutAddition : AffixEffect<EffectAddAttrWithoutAdditionData>
{
    public override void DoEffect(AffixConditionContext context) => Add(1);

    public override void UndoEffect(AffixConditionContext context) => Add(-1);

    private void Add(int sign)
    {
        var attr = Owner.Attr;
        attr.SetMaxHp(attr.MaxHp + sign * Data.addMaxHp);
        attr.SetMaxHpRatio(attr.MaxHpRatio + sign * Data.addMaxHpRatio);
        attr.SetMaxVitality(attr.MaxVitality + sign * Data.addMaxVitality);
        attr.SetMaxVitalityRatio(attr.MaxVitalityRatio + sign * Data.addMaxVitalityRatio);
    }
}

public class EffectAddDynamicUnitThreatPointData : AffixEffectData
{
    public FP threatPoint;
}

/// <summary>A monster turns to a unit of the player.</summary>
public class EffectAddDynamicUnitThreatPoint : AffixEffect<EffectAddDynamicUnitThreatPointData>
{
    public override void DoEffect(AffixConditionContext context)
    {
        if (context is { target: Monster monster, dynamicUnit: { } unit })
        {
            monster.AddThreatPoint(unit, Data.threatPoint);
        }
    }

    public override void UndoEffect(AffixConditionContext context)
    {
        if (context is { target: Monster monster, dynamicUnit: { } unit })
        {
            monster.RemoveThreadTarget(unit);
        }
    }
}

public class EffectAddHeartDropRateData : AffixEffectData
{
    public FP addHeartDropRate;

    /// <summary>A chance of its own for one heart more, whatever else the room drops.</summary>
    public bool ownHeart;
}

/// <summary>The room that the player is in may leave a heart more.</summary>
public class EffectAddHeartDropRate : AffixEffect<EffectAddHeartDropRateData>
{
    private readonly List<Scene> raised = [];

    public override void DoEffect(AffixConditionContext context)
    {
        Raise(Owner.Scene, Data.addHeartDropRate);
        raised.Add(Owner.Scene);
    }

    /// <summary>The room that was raised, wherever the player is by now.</summary>
    public override void UndoEffect(AffixConditionContext context)
    {
        if (raised.Count > 0)
        {
            Raise(raised[^1], -Data.addHeartDropRate);
            raised.RemoveAt(raised.Count - 1);
        }
    }

    private void Raise(Scene scene, FP rate)
    {
        if (Data.ownHeart)
        {
            scene.ownHeartDropRate += rate;
        }
        else
        {
            scene.extraHeartDropRate += rate;
        }
    }
}

public class EffectConvertHPToCoinData : AffixEffectData
{
    /// <summary>Not even the share of life heals that some hearts give.</summary>
    public bool forgoesShares;
}

/// <summary>Hearts give coins.</summary>
public class EffectConvertHPToCoin : SwitchedEffect<EffectConvertHPToCoinData>
{
    protected override void Apply(AffixConditionContext context, bool on)
    {
        Owner.ConvertHPToCoin = on;
        Owner.ForgoesHeartShares = on && Data.forgoesShares;
    }
}

public class EffectConvertVitalityToHPData : AffixEffectData;

/// <summary>Vitality that has no room heals.</summary>
public class EffectConvertVitalityToHP : SwitchedEffect<EffectConvertVitalityToHPData>
{
    protected override void Apply(AffixConditionContext context, bool on) => Owner.ConvertSurplusVitalityToHP = on;
}

public class EffectMaxDamageByUpgradeCardData : AffixEffectData
{
    // Which chips count: their rarity compared with this one
    public CompareType compareType = CompareType.Equal;
    public Rarity rarity;

    /// <summary>Most hit points that a blow takes.</summary>
    public int initMaxDamage;

    public int reduceDamagePerCard;
}

/// <summary>No blow takes more than so much, and less for every chip.</summary>
public class EffectMaxDamageByUpgradeCard : ListeningEffect<EffectMaxDamageByUpgradeCardData>
{
    private int lastMaxDamageValue;

    protected override void Listen()
    {
        Recount(true);
        Owner.onUpgradeChanged += Recount;
        Owner.onReceiveDamageBeforeCalculate += KeepCap;
    }

    protected override void Forget()
    {
        Owner.onUpgradeChanged -= Recount;
        Owner.onReceiveDamageBeforeCalculate -= KeepCap;
        Owner.Attr.maxDamageValue.Remove(lastMaxDamageValue);
    }

    private void Recount(bool addCard)
    {
        Owner.Attr.maxDamageValue.Remove(lastMaxDamageValue);
        lastMaxDamageValue = Math.Max(Data.initMaxDamage - Data.reduceDamagePerCard * Owner.CountUpgradeCards(Data.compareType, Data.rarity), 1);
        Owner.Attr.maxDamageValue.Add(lastMaxDamageValue);
    }

    /// <summary>Something else that had the same cap took it along as it ended.</summary>
    private void KeepCap(AttackInfo info) => Owner.Attr.maxDamageValue.Add(lastMaxDamageValue);
}

public class EffectCopyAssetData : AffixEffectData
{
    public FP dropRadius;
}

/// <summary>Loot becomes two, once: not what was copied, by whomever, nor what is for sale.</summary>
public class EffectCopyAsset : AffixEffect<EffectCopyAssetData>
{
    public override void DoEffect(AffixConditionContext context)
    {
        if (context.assetUnit is { IsCopy: false, Data.spawnType: not EAssetSpawnType.Vendor } unit && AssetDatabase.Instance.Get(unit.Data.DataId) is { } asset)
        {
            EffectDropAsset.Throw(asset, unit.Position, Data.dropRadius, unit.Scene).IsCopy = true;
        }
    }
}
