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
        if (CurrentState == RelicState.Fixed && TryPay(player))
        {
            player.Attr.MaxHp += Data.maxHpUpgrade;
        }
    }
}
