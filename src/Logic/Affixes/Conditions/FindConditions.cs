namespace GameLogic;

// What the player opens, finds, uses and wears.

public class OnOpenChestData : AffixProbabilityConditionData;

/// <summary>The player opened a chest.</summary>
public class OnOpenChest : EventCondition<OnOpenChestData>
{
    protected override void Listen() => Player.onAfterOpenChest += Fire;

    protected override void Forget() => Player.onAfterOpenChest -= Fire;
}

public class OnOpenRiftData : AffixProbabilityConditionData;

/// <summary>The player opened a rift.</summary>
public class OnOpenRift : EventCondition<OnOpenRiftData>
{
    protected override void Listen() => Player.onAfterOpenRift += Fire;

    protected override void Forget() => Player.onAfterOpenRift -= Fire;
}

public class OnPlayerPickData : AffixProbabilityConditionData
{
    // What counts: all with the tag, and these
    [Ref(typeof(AssetTagDatabase))] public int targetType;
    [Ref(typeof(AssetDatabase))] public int[] items = [];

    /// <summary>Pick-ups for one firing.</summary>
    public int pickCount = 1;

    /// <summary>Seconds from the first of them; 0 or less: no hurry.</summary>
    public FP countTime = -1;
}

/// <summary>The player picked up enough things of a kind.</summary>
public class OnPlayerPick : EventCondition<OnPlayerPickData>
{
    [Kept(BeforeStart = true)] private int pickCount;
    private FP lastPickTime = FP.MaxValue;

    protected override void Listen() => Player.onPickUp += OnPickAsset;

    protected override void Forget() => Player.onPickUp -= OnPickAsset;

    private void OnPickAsset(AssetData asset)
    {
        if (Data.countTime > FP.Zero && LogicTimer.Now - lastPickTime > Data.countTime)
        {
            pickCount = 0;
        }

        if (asset.ContainTag(Data.targetType) || (Data.items != null && Array.IndexOf(Data.items, asset.DataId) >= 0))
        {
            lastPickTime = pickCount == 0 ? LogicTimer.Now : lastPickTime;
            pickCount++;
        }

        if (pickCount >= Data.pickCount)
        {
            pickCount = 0;
            Fire();
        }
    }
}

public class OnUseItemData : AffixProbabilityConditionData;

/// <summary>The player used his item.</summary>
public class OnUseItem : EventCondition<OnUseItemData>
{
    protected override void Listen() => Player.onAfterUseItem += Fire;

    protected override void Forget() => Player.onAfterUseItem -= Fire;
}

public class OnPlayerUpgradeCardChangeData : AffixProbabilityConditionData
{
    /// <summary>The player gets a chip, or else loses one.</summary>
    public bool isAddCard = true;
}

/// <summary>The player got a chip, or lost one.</summary>
public class OnPlayerUpgradeCardChange : EventCondition<OnPlayerUpgradeCardChangeData>
{
    protected override void Listen() => Player.onUpgradeChanged += OnUpgradeCardChange;

    protected override void Forget() => Player.onUpgradeChanged -= OnUpgradeCardChange;

    private void OnUpgradeCardChange(bool addCard)
    {
        if (addCard == Data.isAddCard && !Player.IsTakingOver)
        {
            Fire();
        }
    }
}
