/*
 * Shows a price ID as a label with or without a currency icon, and words the same price for a
 * question. RefreshUI must run before CurrencyText is read, since it stores the ID and currency
 * name used there. The name goes before the number for RMB, as in "￥6", and after it for items, as
 * in "60 Gem".
 */
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A button that shows a price, and can say it in words.</summary>
public sealed class PortraitUIMobileBuyButton : Component
{
    public Image currencyIcon;
    public Label currencyText;

    private int priceID;
    private string priceTypeName;

    /// <summary>The price as a question names it.</summary>
    public string CurrencyText => priceID.GetCurrencyTypeByPriceID() == CurrencyType.CurrencyTypeRMB
        ? $"{priceTypeName}{priceID.GetCurrencyNumByPriceID()}" : $"{priceID.GetCurrencyNumByPriceID()} {priceTypeName}";

    public void RefreshUI(int price)
    {
        priceID = price;
        var type = price.GetCurrencyTypeByPriceID();
        // RMB carries its sign in the text, so only the other types keep the icon.
        currencyIcon.GameObject.SetActive(type != CurrencyType.CurrencyTypeRMB);
        switch (type)
        {
            case CurrencyType.CurrencyTypeRMB:
                (currencyText.Text, priceTypeName) = (price.GetCurrencyDisPlay(), "￥");
                break;
            case CurrencyType.CurrencyTypeDiamond or CurrencyType.CurrencyTypeCassette:
                // Picture and name both come from the currency's own item, so they match what the
                // player sees of it elsewhere.
                var item = ItemManager.Instance.GetItem(type == CurrencyType.CurrencyTypeDiamond ? GameConfig.Item_Material_Diamond_ID : GameConfig.Item_Material_Cassette_ID);
                currencyIcon.Sprite = item.GetSprite();
                (currencyText.Text, priceTypeName) = (StringPool.GetCachedString(price.GetCurrencyNumByPriceID()), item.Name);
                break;
            default:
                currencyText.Text = "";
                break;
        }
    }
}
