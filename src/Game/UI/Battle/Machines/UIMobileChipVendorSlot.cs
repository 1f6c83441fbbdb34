/*
 * Shows one entry of an obelisk's offer and, when pressed, hands its index to ObeliskOrder.
 * UIMobileChipVendor calls UpdateUI at each refresh and then reads whether the slot is still
 * active to learn if all is sold.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A chip for sale, with its price in energy.</summary>
public sealed class UIMobileChipVendorSlot : UIMobileChipInfo
{
    public Label upgradeCost;
    public GameObject disableMask;
    public GameObject price;
    public GameObject discountMark;

    private UIMobileChipVendor vendor;
    private int indexInRelic;

    public void UpdateUI(UIMobileChipVendor panel, int index, ObelisCardkSellData entry)
    {
        (vendor, indexInRelic) = (panel, index);
        var (relic, player) = (panel.relic, panel.player);
        // Overrides the vendor's own SetActive, which goes by the length of the offer alone.
        GameObject.SetActive(entry.SellState != ObelisCardkSellDataState.Empty);
        disableMask.SetActive(entry.SellState == ObelisCardkSellDataState.NotAvailable || !relic.CanUse(player));
        price.SetActive(!disableMask.ActiveSelf);

        // Keys go on to what can still be had, or to the way out.
        nodeObject.GetComponent<Button>().AutoNavigation = !disableMask.ActiveSelf;
        // With no card to show, the texts and price of the previous entry stay untouched.
        if (!GameObject.ActiveSelf || UpgradeCardDatabase.Instance.Get(entry.cardID) is not { } card)
        {
            return;
        }

        RefreshUI(card);
        var cost = relic.RealCost(player, entry);
        upgradeCost.Text = StringPool.GetCachedString(cost);
        upgradeCost.Color = player.Attr.Energy < cost ? Palette.Persimmon : Palette.Flash;
        discountMark.SetActive(entry.discount < 1);
    }

    private void OnUpgrade()
    {
        // Null until UpdateUI has run; a sample fills the slot through RefreshUI alone, so a press
        // there orders nothing.
        if (vendor != null)
        {
            ObeliskOrder.Send(vendor.player, vendor.relic, indexInRelic, UIManager.Instance.ShowHint);
        }
    }
}
