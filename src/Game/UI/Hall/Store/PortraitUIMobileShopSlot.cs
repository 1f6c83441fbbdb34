/*
 * Draws one good of the store: contents, discount, price, remaining count and sold-out state.
 * RefreshUI is the entry and stores the item and its counts first, because ShowContents, CanBuy
 * and the purchase methods read them from the fields. The owner also sets shopCategory and index,
 * which a purchase needs to name the good to the server. Cells for the contents come from a pool
 * that is made once and reused on later refreshes.
 */
using System;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>One good of the store: what is in it, what it costs and how often it can still be had.</summary>
/// <remarks>How it is bought stands in PortraitUIMobileShopSlot.Purchase.</remarks>
public sealed partial class PortraitUIMobileShopSlot : Component, IRedDotEntity
{
    public Label titleLabel;
    [Optional] public Label detailLabel;

    /// <summary>A pack of diamonds is shown by itself.</summary>
    public GameObject diamondNode;
    public Label diamondLabel;
    public GameObject assetGroupNode;
    public PortraitUIMobileUnitDisplay template;
    public GameObject discountNode;
    public Label disCountLabel;
    public GameObject firstDoubleNode;
    public Label firstDoubleLabel;
    public Image icon;
    public Label buyCountLabel;
    public UICommonCurrency price;
    public GameObject soldOutNode;
    public GameObject hintObj;

    /// <summary>Of a thing and the gap beside it.</summary>
    private const float CellWidth = 166;

    private CellPool<PortraitUIMobileUnitDisplay> spawned;
    private ShopItem item;
    private int maxBuyCount;
    private int buyedCount;

    public ShopCategory shopCategory { get; set; }

    /// <summary>The good's place in its group.</summary>
    public int index { get; set; }

    /// <summary>
    /// A limit of -1 can be bought at any time and a limit of 0 not at all, since 0 &lt; 0 is
    /// false. With a limit of 3, the third purchase is the last.
    /// </summary>
    private bool CanBuy => maxBuyCount < 0 || buyedCount < maxBuyCount;

    /// <param name="maxBuyCount">0 for what cannot be bought, below 0 for no limit.</param>
    public void RefreshUI(ShopItem shopItem, int maxBuyCount, int buyedCount)
    {
        (item, this.maxBuyCount, this.buyedCount) = (shopItem, maxBuyCount, buyedCount);
        ShowContents();
        // The double offer shows only while the good has not been bought yet.
        firstDoubleNode.SetActive(item.FirstTimeDouble && buyedCount < 1);
        firstDoubleLabel.Text = item.FirstTimeDoubleDesc;
        titleLabel.Text = item.Name;
        if (detailLabel != null)
        {
            detailLabel.Text = item.DisplayRemark;
        }

        disCountLabel.Text = item.DisplayDiscount;
        discountNode.SetActive(item.DisplayDiscount.Length > 0);
        buyCountLabel.Text = maxBuyCount < 1 ? "" : GetRemainString(item.Price, Math.Max(0, maxBuyCount - buyedCount));
        // A good with limit 0 is not marked as sold out, although CanBuy disables its price.
        soldOutNode.SetActive(maxBuyCount > 0 && buyedCount >= maxBuyCount);
        // The hint goes away only when a positive limit is met exactly.
        hintObj.SetActive(buyedCount != maxBuyCount || maxBuyCount < 1);
        price.RefreshCurrency(item.Price);
        price.SetEnable(CanBuy);
    }

    public static string GetRemainString(int priceID, int remainCount) =>
        Texts.Format(priceID.GetCurrencyTypeByPriceID() == CurrencyType.CurrencyTypeAd ? "UI_Window_Shop_BuyRemainCount" : "UI_Window_Shop_CanBuyCount", remainCount);

    public GameObject GetHint() => hintObj;

    public RedDotRule GetRule() => RedDotRule.StillExist;

    private void ShowContents()
    {
        // The pattern needs exactly one entry, the diamond. Diamonds together with another item
        // are drawn as a normal group of cells.
        var isDiamonds = item.Items is [GameConfig.Item_Material_Diamond_ID];
        diamondNode.SetActive(isDiamonds);
        assetGroupNode.SetActive(!isDiamonds);
        if (isDiamonds)
        {
            diamondLabel.Text = $"+{item.ItemsNum[0]} {ItemManager.Instance.GetItem(GameConfig.Item_Material_Diamond_ID).Name}";
        }

        if (!string.IsNullOrEmpty(item.ItemImage))
        {
            icon.Sprite = Sprites.Get(item.ItemImage);
        }

        spawned ??= new(template);
        // Zero cells are asked for in the diamond case, so that none from an earlier good stay in
        // use.
        var cells = spawned.Show(isDiamonds ? 0 : item.Items.Count);

        // Several are made smaller where they have no room.
        var size = Math.Min(1, assetGroupNode.GetComponent<UIRect>().Rect.Width / (CellWidth * Math.Max(cells.Length, 1)));
        // Four cells need 664, so a group 332 wide gives a scale of 0.5, while one cell in a width
        // of 200 stays at 1. Counting at least one cell avoids a division by zero for diamonds.
        template.Transform.Parent.LocalScale = new System.Numerics.Vector2(size);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].RefreshUI(ItemManager.Instance.GetItem(item.Items[i]), item.ItemsNum[i], false);
            // Once the cells are shrunk, letters stay only where the number is above 1.
            cells[i].ShowLetters(size == 1 || item.ItemsNum[i] > 1);
        }
    }
}
