namespace GameLogic;

public abstract class ItemData : DungeonItemData
{
    /// <summary>Seconds between two uses.</summary>
    public FP cdTime;

    /// <summary>How often it can be used; less than 1 for ever.</summary>
    public int useCount;
}

/// <summary>Something that a player uses: at once when it is touched, or from a slot.</summary>
public abstract class Item : DungeonItem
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

    public override void StatUseDuration()
    {
        if (Owner == GameManager.Instance.GetLocalPlayer())
        {
            Services.Statistics.OnHoldItem(Owner, Data.RootAssetID, Data.UpgradeIndex + 1, (LogicTimer.Now - PickUpTime).AsInt());
        }
    }

    public virtual bool CanUse(bool shouldCostValue) => !IsDrain;

    public abstract void DoEffect(ActorActivityContext context);

    /// <summary>False when it is not ready yet or used up.</summary>
    public bool Use(ActorActivityContext context, bool ignoreCD)
    {
        if ((!ignoreCD && LogicTimer.Now - lastUsedTime <= ItemData.cdTime) || (IsDrain && !context.evenUsedUp))
        {
            return false;
        }

        if (context.costUseCount)
        {
            LeftUseCount--;
        }

        // What the use does may part the owner from the item.
        var owner = Owner;
        Aim(owner, ref context);
        DoEffect(context);
        lastUsedTime = LogicTimer.Now;
        if (IsDrain)
        {
            owner.CheckItemEquipValid(true, true);
        }

        return true;
    }

    private static void Aim(Player owner, ref ActorActivityContext context)
    {
        var input = owner.inputData;
        if (!input.NeedAimAssist)
        {
            context.ChangeContextDir(Player.MoveDegreeToDir(input.aimDegree));
        }
        else if (input.moveDegree >= FP.Zero)
        {
            context.ChangeContextDir(Player.MoveDegreeToDir(input.moveDegree));
        }

        if (GameManager.Instance.aimAssistTypes[owner.PlayerIndex] != AimAssistType.None)
        {
            PlayerWeaponAttackState.ChangeDirByLockAimTarget(owner, ref context);
        }
    }
}
