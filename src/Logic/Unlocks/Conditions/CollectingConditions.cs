/*
 * Decides when holding, buying or picking up things earns an unlock. Each condition names the slot
 * it listens to and is paired with a data class that holds its settings; IsMet is its test for one
 * happening. The tested number comes from the happening itself, from the stored Record, from the
 * shop in the scene or, for special hearts, from a set the condition keeps.
 */
using System.Linq;

namespace GameLogic;

// Unlocks for what the player holds, buys and picks up.

public sealed class HoldEnergyCountData : UnlockConditionData
{
    public CompareType compareType;
    public int compareTarget;
}

/// <summary>Energy that the player holds.</summary>
public sealed class HoldEnergyCount() : UnlockCondition<HoldEnergyCountData>(UnlockSlot.onEnergyChange)
{
    protected override bool IsMet(Happening e) => UnlockCompare.Holds(Data.compareType, e.Count, Data.compareTarget);
}

public sealed class HoldUpgradeCardCountData : UnlockConditionData
{
    public CompareType compareType;
    public int compareTarget;
}

/// <summary>Chips that the player wears.</summary>
public sealed class HoldUpgradeCardCount() : UnlockCondition<HoldUpgradeCardCountData>(UnlockSlot.onHoldUpgradeCard)
{
    protected override bool IsMet(Happening e) => UnlockCompare.Holds(Data.compareType, e.Count, Data.compareTarget);
}

public sealed class OneGameGetSpecialHeartTypeCountData : UnlockConditionData
{
    /// <summary>
    /// Left empty, no heart matches and the condition is never met.
    /// </summary>
    [Ref(typeof(AssetDatabase))] public int[] specialHeartIds = [];
    public CompareType compareType;
    public int compareTarget;
}

/// <summary>Different special hearts taken, since the game was started. What is only played again was taken before.</summary>
public sealed class OneGameGetSpecialHeartTypeCount() : UnlockCondition<OneGameGetSpecialHeartTypeCountData>(UnlockSlot.getSpecialHeart)
{
    /// <summary>
    /// Kept only in this object and not in Record, so a new condition starts counting from nothing.
    /// </summary>
    private readonly HashSet<int> heartType = [];

    /// <summary>
    /// The order matters: Add comes after the filters, so replayed or unlisted hearts are not
    /// counted, and it returns false for a known heart. With hearts 4 and 7 listed and two wanted,
    /// taking 4, 4, 7 gives 1, no test, then 2.
    /// </summary>
    protected override bool IsMet(Happening e) => !BattleData.Instance.isReplay
        && Data.specialHeartIds.Contains(e.Id) && heartType.Add(e.Id) && UnlockCompare.Holds(Data.compareType, heartType.Count, Data.compareTarget);
}

public sealed class OneGameUseItemCountData : UnlockCounterData;

/// <summary>Items used in one run.</summary>
public sealed class OneGameUseItemCount() : UnlockCondition<OneGameUseItemCountData>(UnlockSlot.onItemUse)
{
    protected override bool IsMet(Happening e)
    {
        var used = UnlockCompare.Sum(Data.compareMode, teammates => Record.GetIds("stat_OneGameItemUseID", teammates).Count);
        return UnlockCompare.Holds(Data.compareType, used, Data.compareTarget);
    }
}

public sealed class BuyAllItemData : UnlockConditionData;

/// <summary>A shopkeeper has nothing left to sell.</summary>
public sealed class BuyAllItem() : UnlockCondition<BuyAllItemData>(UnlockSlot.onBuyItem)
{
    /// <summary>
    /// A happening without a scene or a shop fails the pattern and does not count.
    /// </summary>
    protected override bool IsMet(Happening e) => e.Scene?.shop is { AllItemBuyed: true };
}

public sealed class GetTargetCardData : UnlockConditionData
{
    [Ref(typeof(UpgradeCardDatabase))] public int[] targetCards = [];
    public int targetCount;
}

/// <summary>Enough of some chips have been taken at one time or another.</summary>
public sealed class GetTargetCard() : UnlockCondition<GetTargetCardData>(UnlockSlot.onGetUpgradeCard)
{
    protected override bool IsMet(Happening e)
    {
        var taken = Record.GetIds("upgradeCardsUseStat", false);
        var found = Data.targetCards.Count(taken.Contains);
        // The first test keeps an empty card list, or a targetCount of 0, from being met with
        // nothing taken; a targetCount of 0 thus acts like 1.
        return found > 0 && found >= Data.targetCount;
    }
}

public sealed class NumOfRarityGetData : UnlockCounterData
{
    public Rarity targetRarity;
}

/// <summary>Chips of one rarity taken.</summary>
public sealed class NumOfRarityGet() : UnlockCondition<NumOfRarityGetData>(UnlockSlot.onGetUpgradeCard)
{
    /// <summary>
    /// Here the happening's Id carries a rarity, not a chip. The stat's key is built from the enum
    /// member's name, as in stat_UpgradeCard_A, so renaming a member would change the key; rarities
    /// other than B, A and S never pass.
    /// </summary>
    protected override bool IsMet(Happening e) => e.Id == (int)Data.targetRarity && Data.targetRarity is Rarity.B or Rarity.A or Rarity.S
        && UnlockCompare.Holds(Data.compareType, Record.Sum("stat_UpgradeCard_" + Data.targetRarity, Data.compareMode), Data.compareTarget);
}

public sealed class InteractedWithAllRelicData : UnlockConditionData
{
    public CompareMode compareMode;
    public string[] targetRelic = [];
}

/// <summary>Each of some machines has been used.</summary>
public sealed class InteractedWithAllRelic() : UnlockCondition<InteractedWithAllRelicData>(UnlockSlot.onBuyUpgradeCard)
{
    /// <summary>
    /// Each name is tested by itself, so where the mode admits teammates, different machines may
    /// have been used by different people. An empty list passes at once.
    /// </summary>
    protected override bool IsMet(Happening e) =>
        Array.TrueForAll(Data.targetRelic, name => UnlockCompare.Any(Data.compareMode, teammates => Record.HasUsedRelic(name, teammates)));
}
