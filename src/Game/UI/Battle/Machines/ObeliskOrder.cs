/*
 * Checks an obelisk purchase before it is ordered, then either reports the first obstacle through
 * refuse or sends the entry's index to the battle; no energy is taken here.
 */
using System;
using CustomEvents;
using GameLogic;
using pto;

namespace Brindlex.UI;

/// <summary>Orders an entry of an obelisk's offer.</summary>
public static class ObeliskOrder
{
    /// <param name="refuse">Tells the player why not.</param>
    public static void Send(Player player, RelicObelisk relic, int index, Action<ErrorReason> refuse)
    {
        var entry = relic.playerUpgradeCards[player].cards[index];
        // Energy equal to the price is enough: 4 against a cost of 4 passes.
        if (player.Attr.Energy < relic.RealCost(player, entry))
        {
            refuse(ErrorReason.NoEnoughEnergy);
        }
        else if (entry.type == ObeliskItemType.UpgradeCard && player.UpgradeCards.Exists(card => card.DataId == entry.cardID))
        {
            refuse(ErrorReason.SameChip);
        }
        else if (!relic.MarkDestroy && entry.SellState == ObelisCardkSellDataState.OnSale)
        {
            // On a destroyed obelisk, or for an entry not OnSale, nothing is sent and nothing is
            // told.
            Services.BattleLink.Send(new CRelic { relicID = relic.RelicID, type = RelicCommandType.Upgrade, relicUpgradeIndex = index }, player.PlayerIndex);
        }
    }
}
