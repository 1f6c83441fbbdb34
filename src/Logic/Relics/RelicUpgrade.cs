namespace GameLogic;

public class PrefabDataRelicUpgrade : PrefabDataRelicUseable
{
    /// <summary>Hit points that every use adds to a player's maximum.</summary>
    public int maxHpUpgrade;
}

/// <summary>Makes players hardier for coins.</summary>
public class RelicUpgrade : UseableRelic<PrefabDataRelicUpgrade>
{
    public override void Use(Player player)
    {
        var attributes = player.Attr;
        if (CurrentState != RelicState.Fixed || attributes.Coins < Data.coinCost)
        {
            return;
        }

        var before = attributes.ClampMaxHp;
        attributes.MaxHp += Data.maxHpUpgrade;
        if (attributes.ClampMaxHp > before)
        {
            TryPay(player);
        }
        else
        {
            // Some curses hold the maximum down; nobody pays for what he does not get.
            attributes.MaxHp -= Data.maxHpUpgrade;
        }
    }
}
