using CustomEvents;

namespace GameLogic;

public abstract class PrefabDataRelicUseable : PrefabDataRelic
{
    /// <summary>Text key of what one use gives.</summary>
    public string useDescription = "";

    /// <summary>Coins for one use.</summary>
    public int coinCost;
}

/// <summary>A relic that can be used again and again once it is whole.</summary>
public abstract class UseableRelic : Relic<PrefabDataRelicUseable>
{
    private bool IsAtRest => CurrentState is RelicState.Broken or RelicState.Fixed;

    public override void Interacted(Player player)
    {
        if (IsAtRest)
        {
            ShowMenu(player);
        }
    }

    public override void ShowTip(Player player, bool show)
    {
        if (IsAtRest || !show)
        {
            InvokeEvent(new UIShowControlHint { show = show, player = player, unit = this });
        }
    }

    public override bool CanUse(Player player) => IsAtRest;

    /// <summary>Takes the price of one use, if the player has it.</summary>
    protected bool TryPay(Player player)
    {
        if (player.Attr.Coins < Data.coinCost)
        {
            return false;
        }

        player.Attr.ReduceCoin(Data.coinCost, false, true);
        return true;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class UseableRelic<TData> : UseableRelic, IConfiguredBy<TData> where TData : PrefabDataRelicUseable
{
    public new TData Data => (TData)base.Data;
}
