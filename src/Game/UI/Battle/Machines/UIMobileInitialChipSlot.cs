/*
 * Shows one gift of an offer, either a chip from the database or a raise of an attribute, and
 * orders it when pressed. Refresh works out price, energy and usability from the vendor's obelisk
 * and player and passes them to Show, which needs neither and so serves the sample too. Only
 * Refresh stores the vendor and index that OnUpgrade hands to ObeliskOrder.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One of the first gifts of a run.</summary>
public sealed class UIMobileInitialChipSlot : Component
{
    public GameObject contentRootObj;
    public GameObject upgradeCardObject;
    public Image upgradeImage;
    public Image upgradeCardBackground;
    public GameObject hpObj;
    public GameObject shieldObj;
    public GameObject vitalityObj;
    public GameObject attackObj;
    public Label nameLabel;
    public Label detailLabel;
    public GameObject cost;
    public Label costLabel;

    /// <summary>In place of a price.</summary>
    public GameObject freeMark;
    public GameObject disableMask;

    private UIMobileInitialChipVendor panel;
    private int indexInRelic;

    public void Refresh(UIMobileInitialChipVendor vendor, int index, ObelisCardkSellData entry)
    {
        (panel, indexInRelic) = (vendor, index);
        Show(entry, vendor.relic.RealCost(vendor.player, entry), vendor.player.Attr.Energy, vendor.relic.CanUse(vendor.player));
    }

    public void Show(ObelisCardkSellData entry, int price, int energy, bool canUse)
    {
        // Hides the content only; the slot's own object is switched by the vendor, according to
        // the length of the offer.
        contentRootObj.SetActive(entry.SellState != ObelisCardkSellDataState.Empty);
        // NotAvailable is masked whatever canUse says, OnSale only if canUse is false; an Empty
        // entry gets no mask.
        disableMask.SetActive(entry.SellState == ObelisCardkSellDataState.NotAvailable || (entry.SellState == ObelisCardkSellDataState.OnSale && !canUse));

        // Keys go on to what can still be had, or to the way out.
        contentRootObj.GetComponent<Button>().AutoNavigation = !disableMask.ActiveSelf;
        upgradeCardObject.SetActive(entry.type == ObeliskItemType.UpgradeCard);
        hpObj.SetActive(entry.type == ObeliskItemType.MaxHP);
        shieldObj.SetActive(entry.type == ObeliskItemType.MaxShield);
        vitalityObj.SetActive(entry.type == ObeliskItemType.MaxVitality);
        attackObj.SetActive(entry.type == ObeliskItemType.Damage);
        // One of the two is shown: a price of 0 gives freeMark, 1 or more gives cost.
        cost.SetActive(price >= 1);
        freeMark.SetActive(price < 1);
        costLabel.Text = StringPool.GetCachedString(price);
        // Same limit as in ObeliskOrder: with a price of 4, energy 3 gets the warning colour and
        // energy 4 does not.
        costLabel.Color = energy < price ? Palette.Persimmon : Palette.Flash;
        if (entry.type != ObeliskItemType.UpgradeCard)
        {
            ShowRaise(entry);
        }
        else if (UpgradeCardDatabase.Instance.Get(entry.cardID) is { } card)
        {
            nameLabel.Text = card.LocalizedName();
            detailLabel.Text = card.LocalizedDescription();
            upgradeImage.Sprite = TextureManager.Instance.GetSprite(card.imagePath);
            upgradeCardBackground.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[card.rarity];
        }
    }

    private void ShowRaise(ObelisCardkSellData entry)
    {
        // Every type not named here is shown as Attack, so a new kind of raise needs its own case.
        var kind = entry.type switch
        {
            ObeliskItemType.MaxHP => "HP",
            ObeliskItemType.MaxShield => "Shield",
            ObeliskItemType.MaxVitality => "Vitality",
            _ => "Attack",
        };
        // The kind is part of the text key: MaxHP reads Initial_UpgradeMachine_Item_HP_Title, so
        // these strings must match the keys of the texts.
        nameLabel.Text = Texts.Get($"Initial_UpgradeMachine_Item_{kind}_Title");
        detailLabel.Text = Texts.Format($"Initial_UpgradeMachine_Item_{kind}_Detail", entry.attrValue);
    }

    private void OnUpgrade()
    {
        if (panel != null)
        {
            ObeliskOrder.Send(panel.player, panel.relic, indexInRelic, UIManager.Instance.ShowHint);
        }
    }
}
