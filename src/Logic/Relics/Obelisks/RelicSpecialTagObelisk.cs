namespace GameLogic;

public class PrefabDataRelicSpecialTagObelisk : PrefabDataRelicObelisk
{
    /// <summary>Energy that a chip costs more for each one that the player has bought here.</summary>
    public int increaseCostEveryTime;
}

/// <summary>All its chips are of one tag, and each one bought makes the next dearer.</summary>
public class RelicSpecialTagObelisk : RelicObelisk, IConfiguredBy<PrefabDataRelicSpecialTagObelisk>
{
    public new PrefabDataRelicSpecialTagObelisk Data => base.Data as PrefabDataRelicSpecialTagObelisk;

    public override void ResetUpgradeCard(Player player)
    {
        ReturnCard(player);
        var candidates = GetCandidates(player, Data.tagConfig.GetRandom().upgradeCardTag);
        for (var i = 0; i < Data.cardNumber; i++)
        {
            if (candidates.GetRandom() is { } card)
            {
                candidates.Remove(card);
                Offer(player, card, FP.One);
            }
            else
            {
                OfferNothing(player);
            }
        }
    }

    public override int RealCost(Player player, ObelisCardkSellData data) => base.RealCost(player, data) + BuyTimesOf(player) * Data.increaseCostEveryTime;
}
