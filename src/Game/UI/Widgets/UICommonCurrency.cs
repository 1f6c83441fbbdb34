/*
 * Looks up the currency type of a price ID and sets the whole widget from it: which button shows,
 * whether the icon and the money note show, and what the label says. SetEnable only changes
 * whether the buttons react and how they look, so it can be called before or after
 * RefreshCurrency. The price is not kept, so a changed price needs another RefreshCurrency.
 */
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A price with the button that pays it: what costs something, an advert or nothing looks different.</summary>
public sealed class UICommonCurrency : Component
{
    public Image currencyIcon;
    public Label priceLabel;
    public Button buyBtnNode;

    /// <summary>For an advert.</summary>
    [Optional] public Button freeBtnNode;

    /// <summary>For nothing.</summary>
    [Optional] public Button freeGetBtnNode;

    /// <summary>Says that a price in money is not paid here.</summary>
    [Optional] public GameObject noMoney;

    public void RefreshCurrency(int priceID)
    {
        var type = priceID.GetCurrencyTypeByPriceID();
        buyBtnNode.GameObject.SetActive(type is not (CurrencyType.CurrencyTypeAd or CurrencyType.CurrencyTypeFree));
        freeBtnNode?.GameObject.SetActive(type == CurrencyType.CurrencyTypeAd);
        freeGetBtnNode?.GameObject.SetActive(type == CurrencyType.CurrencyTypeFree);
        currencyIcon.GameObject.SetActive(type != CurrencyType.CurrencyTypeRMB);
        noMoney?.SetActive(type == CurrencyType.CurrencyTypeRMB);
        // Money has its own display text, while the two item currencies show a plain number. The
        // rest leave the label empty.
        priceLabel.Text = type switch
        {
            CurrencyType.CurrencyTypeRMB => priceID.GetCurrencyDisPlay(),
            CurrencyType.CurrencyTypeDiamond or CurrencyType.CurrencyTypeCassette => StringPool.GetCachedString(priceID.GetCurrencyNumByPriceID()),
            _ => "",
        };
        if (type is CurrencyType.CurrencyTypeDiamond or CurrencyType.CurrencyTypeCassette)
        {
            // The icon is the sprite of the item that stands for the currency; other types leave
            // the sprite untouched.
            var item = type == CurrencyType.CurrencyTypeDiamond ? GameConfig.Item_Material_Diamond_ID : GameConfig.Item_Material_Cassette_ID;
            currencyIcon.Sprite = ItemManager.Instance.GetItem(item).GetSprite();
        }
    }

    public void SetEnable(bool enable)
    {
        foreach (var button in (Button[])[buyBtnNode, freeBtnNode, freeGetBtnNode])
        {
            // Two of the three are optional, so the array may hold nulls.
            if (button != null)
            {
                button.Interactable = enable;
                button.GetComponent<ClayPanel>().Look = enable ? Look.Plain : UIArtConfig.Instance.uiGrayMaterial;
            }
        }
    }
}
