/*
 * Fills a player's offer by position: place i gets a random chip of the i-th configured tag, or an
 * empty entry when that tag has no candidate. Drawing and pool keeping come from the base class;
 * here only the choice of tags and, in the tutorial, fixed prices are added.
 */
namespace GameLogic;

/// <summary>Has as many tags as it offers chips, or more.</summary>
public class PrefabDataRelicEveryTagObelisk : PrefabDataRelicObelisk;

/// <summary>Offers one chip of each of its tags.</summary>
public class RelicEveryTagObelisk : RelicObelisk, IConfiguredBy<PrefabDataRelicEveryTagObelisk>
{
    /// <summary>What the tutorial asks for its chips.</summary>
    private static readonly Dictionary<int, int> tutorialCosts = new() { [137] = 6, [400114] = 6, [400115] = 6, [400350] = 2, [400351] = 2, [600031] = 2 };

    public override void ResetUpgradeCard(Player player)
    {
        var isTutorial = GameManager.Instance.gameMode == GameManager.GameMode.Tutorial;
        // Must come first: it also creates the player's entry, which Offer and OfferNothing look
        // up without a check.
        ReturnCard(player);
        for (var i = 0; i < Data.cardNumber; i++)
        {
            if (GetCandidates(player, Data.tagConfig[i].upgradeCardTag, isTutorial).GetRandom() is { } card)
            {
                Offer(player, card, FP.One);
            }
            else
            {
                OfferNothing(player);
            }
        }

        if (isTutorial)
        {
            SetTutorialCosts(playerUpgradeCards[player].cards);
        }
    }

    private static void SetTutorialCosts(List<ObelisCardkSellData> cards)
    {
        for (var i = 0; i < cards.Count; i++)
        {
            // Chips not listed keep -1 and so their own cost; chip 137 gets 6, which RealCost
            // takes in its place.
            if (tutorialCosts.TryGetValue(cards[i].cardID, out var cost))
            {
                // Entries are structs, so the changed copy has to be written back.
                var entry = cards[i];
                entry.forceCardCost = cost;
                cards[i] = entry;
            }
        }
    }
}
