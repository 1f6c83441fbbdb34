namespace GameLogic;

/// <summary>What is offered is out of the player's pool, so that nothing else can offer it too.</summary>
public partial class RelicObelisk
{
    /// <summary>Draws the player's offer anew: for each chip first its rarity, then itself.</summary>
    public virtual void ResetUpgradeCard(Player player) => DrawByRarity(player, Data.cardNumber, FP.One);

    private void DrawOffer(Player player)
    {
        ResetUpgradeCard(player);
        var chips = playerUpgradeCards[player].cards.ConvertAll(static entry => entry.cardID).FindAll(static id => id > 0);
        Services.Statistics.Report(player, RunEvent.ChipAppear, Data.prefabName, null, [.. chips]);
    }

    /// <summary>What the player has not taken can be found again.</summary>
    public void ReturnCard(Player player)
    {
        if (!playerUpgradeCards.TryGetValue(player, out var offer))
        {
            playerUpgradeCards.Add(player, new RelicObeliskPlayerCard());
            return;
        }

        foreach (var entry in offer.cards)
        {
            if (entry.SellState != ObelisCardkSellDataState.Empty)
            {
                UpgradeCardManager.Instance.ReturnUpgradeCard(player, entry.cardID);
            }
        }

        offer.cards.Clear();
    }

    /// <summary>The pools were filled anew: what is still for sale here must not come from elsewhere, or nobody could buy it any more.</summary>
    public void KeepOffers()
    {
        foreach (var (player, offer) in playerUpgradeCards)
        {
            foreach (var entry in offer.cards)
            {
                if (entry.SellState == ObelisCardkSellDataState.OnSale)
                {
                    UpgradeCardManager.Instance.RemoveUpgradeCard(player, entry.cardID);
                }
            }
        }
    }

    /// <param name="discount">Share of its price that a chip costs.</param>
    protected void DrawByRarity(Player player, int number, FP discount)
    {
        ReturnCard(player);
        var offer = playerUpgradeCards[player];
        for (var i = 0; i < number; i++)
        {
            var groups = GetRarityGroups(player);
            if (groups.Count == 0)
            {
                return;
            }

            Offer(player, DrawGroup(groups).GetRandom(), discount);
        }

        offer.canSell = true;
    }

    /// <summary>Adds the player's own level of a chip to its offer.</summary>
    protected void Offer(Player player, UpgradeCardData root, FP discount)
    {
        var card = UpgradeCardDatabase.Instance.GetUpgradedDataByRootCardInGame(player.PlayerIndex, root);
        playerUpgradeCards[player].cards.Add(ObelisCardkSellData.DefaultCard(card.DataId, discount));
        UpgradeCardManager.Instance.RemoveUpgradeCard(player, root.DataId);
    }

    /// <summary>A place that has nothing to offer.</summary>
    protected void OfferNothing(Player player) => playerUpgradeCards[player].cards.Add(ObelisCardkSellData.DefaultCard(0, FP.One));

    /// <summary>The player's pool of a tag, as far as this obelisk may offer it.</summary>
    protected List<UpgradeCardData> GetCandidates(Player player, int tag, bool ignoreLevel = false) =>
        UpgradeCardManager.Instance.GetRandomUpgradeCards(player, tag, ignoreLevel).FindAll(card => card.ContainTag(Data.dropCondition));

    private List<(int Weight, List<UpgradeCardData> Cards)> GetRarityGroups(Player player)
    {
        var groups = new List<(int, List<UpgradeCardData>)>();
        foreach (var entry in Data.config)
        {
            var cards = UpgradeCardManager.Instance.GetRandomUpgradeCards(player, false, entry.rarity).FindAll(card => card.ContainTag(Data.dropCondition));
            if (cards.Count > 0)
            {
                groups.Add((entry.weight, cards));
            }
        }

        return groups;
    }

    private static List<UpgradeCardData> DrawGroup(List<(int Weight, List<UpgradeCardData> Cards)> groups)
    {
        var sum = 0;
        groups.ForEach(group => sum += group.Weight);
        var draw = LSRandom.Range(0f, 1f);
        var reached = 0;
        foreach (var (weight, cards) in groups)
        {
            reached += weight;
            if (draw < (FP)reached / sum)
            {
                return cards;
            }
        }

        return groups[0].Cards;
    }
}
