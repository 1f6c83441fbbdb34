/*
 * Copies the stack count into the player's useItemFreeCount and gives up a stack, or the whole
 * buff, after each item used. On removal isRemovedByTime decides whether that count is zeroed or
 * left alone. For an owner that is not a Player it does nothing.
 */
namespace GameLogic;

public class BuffFreeToUseItemData : SimpleBuffData;

/// <summary>A player's next items cost nothing: as many as there are stacks.</summary>
public class BuffFreeToUseItem : SimpleBuff<BuffFreeToUseItemData>
{
    /// <summary>Free uses are left; they end with the buff.</summary>
    [Kept] private bool isRemovedByTime;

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
            // With 2 stacks the flag stays true; with 1 it turns false. This comes before Stack,
            // so that an OnRemove that follows already sees it.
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
