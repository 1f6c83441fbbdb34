/*
 * Spreads an obelisk's offer over a fixed set of slots, entry i in slot i, so that the slot's
 * index is also the one sent with an order. ObeliskWindow decides when RefreshUI runs, and needs
 * player and relic set before.
 */
using GameLogic;

namespace Brindlex.UI;

/// <summary>The first gifts of a run: chips, and raises of attributes.</summary>
public class UIMobileInitialChipVendor : ObeliskWindow, ISampled
{
    public UIMobileInitialChipSlot[] relicUpgradeSlots;

    public override void RefreshUI()
    {
        base.RefreshUI();
        var offer = relic.playerUpgradeCards[player].cards;
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            // With 3 entries and 5 slots the last two are switched off; entries beyond the last
            // slot would not appear.
            relicUpgradeSlots[i].GameObject.SetActive(i < offer.Count);
            if (i < offer.Count)
            {
                relicUpgradeSlots[i].Refresh(this, i, offer[i]);
            }
        }
    }

    public void ShowSample()
    {
        ObelisCardkSellData[] offer =
        [
            ObelisCardkSellData.DefaultCard(2011, 0), ObelisCardkSellData.DefaultCard(5011, 0), ObelisCardkSellData.DefaultAttr(ObeliskItemType.MaxHP, 10, 4),
        ];
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            relicUpgradeSlots[i].GameObject.SetActive(i < offer.Length);
            if (i < offer.Length)
            {
                // Goes straight to Show, as a sample has no obelisk or player to ask.
                relicUpgradeSlots[i].Show(offer[i], offer[i].attrCost, 99, true);
            }
        }
    }

    private void OnDestory() => window.Hide();
}
