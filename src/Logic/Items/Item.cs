namespace GameLogic;

public abstract partial class ItemData : DungeonItemData
{
    /// <summary>Seconds between two uses.</summary>
    public FP cdTime;

    /// <summary>How often it can be used; less than 1 for ever.</summary>
    public int useCount;

    public virtual void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) { }
}

/// <summary>Something that a player uses: at once when it is touched, or from a slot.</summary>
public abstract partial class Item : DungeonItem
{
    private FP lastUsedTime;

    public ItemData ItemData => assetData.data as ItemData;

    public int LeftUseCount { get; set; }

    public bool IsInifity => ItemData.useCount < 1;

    /// <summary>Used up.</summary>
    public bool IsDrain => !IsInifity && LeftUseCount < 1;

    public virtual void ReadAsset(AssetData asset)
    {
        assetData = asset;
        LeftUseCount = ItemData.useCount;
    }

    public override void PickedUp(Player player)
    {
        base.PickedUp(player);
        lastUsedTime = LogicTimer.Now - ItemData.cdTime;
    }

    public virtual bool CanUse(bool shouldCostValue) => !IsDrain;

    public abstract void DoEffect(ActorActivityContext context);

    /// <summary>False when it is not ready yet or used up.</summary>
    public bool Use(ActorActivityContext context, bool ignoreCD)
    {
        if ((!ignoreCD && LogicTimer.Now - lastUsedTime <= ItemData.cdTime) || IsDrain)
        {
            return false;
        }

        if (context.costUseCount)
        {
            LeftUseCount--;
        }

        DoEffect(context);
        lastUsedTime = LogicTimer.Now;
        if (IsDrain)
        {
            Owner.CheckItemEquipValid(true, true);
        }

        return true;
    }
}
