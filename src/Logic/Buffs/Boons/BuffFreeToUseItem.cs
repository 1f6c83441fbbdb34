namespace GameLogic;

public class BuffFreeToUseItemData : SimpleBuffData;

/// <summary>A player's next items cost nothing: as many as there are stacks.</summary>
public class BuffFreeToUseItem : SimpleBuff<BuffFreeToUseItemData>
{
    private const string isRemovedByTimeKey = "isRemovedByTime";

    /// <summary>Free uses are left; they end with the buff.</summary>
    private bool isRemovedByTime;

    private Player player;

    public override void OnStart()
    {
        base.OnStart();
        player = Owner as Player;
        if (player != null)
        {
            player.onAfterUseItem += OnAfterUseItem;
            isRemovedByTime = true;
            player.useItemFreeCount = StackNum;
        }
    }

    public override void OnRemove()
    {
        if (player != null)
        {
            player.useItemFreeCount = isRemovedByTime ? 0 : player.useItemFreeCount;
            player.onAfterUseItem -= OnAfterUseItem;
        }

        base.OnRemove();
    }

    public override BuffSaveData Save()
    {
        var record = base.Save();
        record.data[isRemovedByTimeKey] = isRemovedByTime;
        return record;
    }

    public override void RestoreAfterStart(BuffSaveData record)
    {
        record.data.Read(isRemovedByTimeKey, ref isRemovedByTime);
        base.RestoreAfterStart(record);
    }

    protected override void OnStack(int changedNum)
    {
        base.OnStack(changedNum);
        if (player != null)
        {
            player.useItemFreeCount = StackNum;
        }
    }

    private void OnAfterUseItem()
    {
        if (ConfigData.stackType == BuffStackType.Stack)
        {
            isRemovedByTime &= StackNum != 1;
            Stack(StackNum - 1, true);
        }
        else
        {
            isRemovedByTime = false;
            RemoveSelf();
        }
    }
}
