/*
 * Sells a redraw of the brands on one of a player's chips. Interacting only opens a panel for that
 * player; the answer comes back through Refresh, which takes the coins, redraws through
 * RefreshBrands and tells the view to update.
 */
using CustomEvents;

namespace GameLogic;

public struct BrandItem
{
    public BrandType type;
    /// <summary>
    /// Relative to the other entries: weights 1 and 3 give chances of one and three in four.
    /// </summary>
    public int weight;
}

public class PrefabDataBrandRefresher : InteractablePrefabData
{
    public int coinCost = 100;

    /// <summary>What the new brands are drawn from.</summary>
    public BrandItem[] brands = [];

    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>Gives a chip's brands anew, for coins.</summary>
public class BrandRefresher : InteractableDungeonUnit<PrefabDataBrandRefresher>
{
    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
    }

    public override void Interacted(Player player) => player.InvokeEvent(new UIShowBrandRefresherPanel { show = true, refresher = this, player = player });

    public override void ShowTip(Player player, bool show) { }

    /// <summary>A player's answer in the panel.</summary>
    public void Refresh(Player player, int cardIndex)
    {
        // Too few coins end it silently, with no refresh event for the panel.
        if (player.Attr.Coins < Data.coinCost)
        {
            return;
        }

        player.Attr.ReduceCoin(Data.coinCost, false, true);
        RefreshBrands(player, cardIndex);
        OVEvent.ViewLayerEvent.Invoke(new UIBrandRefresherPanelRefresh { player = player });
    }

    public void RefreshBrands(Player player, int cardIndex)
    {
        // An index out of range, an empty place or a chip configured without brands leaves
        // everything as it is.
        if (cardIndex < 0 || cardIndex >= player.UpgradeCards.Count || player.UpgradeCards[cardIndex] is not { ConfigData.brands.Length: > 0 } card)
        {
            return;
        }

        var weights = Array.ConvertAll(Data.brands, static item => item.weight);
        // Draws once for each configured brand, so the number follows the configuration. The draws
        // are independent, and one type may come up twice.
        card.ModifyBrands(Array.ConvertAll(card.ConfigData.brands, _ => Data.brands[LSRandom.RandomByWeight(weights)].type));
    }
}
