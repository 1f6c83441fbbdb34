/*
 * Shows the contents, price and remaining count of a shop item, and holds the caller's action
 * until the player confirms. ShowShopItem has to run first, since it fills the window and stores
 * that action.
 */
using System;
using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A last look at a good before it is paid.</summary>
public sealed class PortraitUIMobileShopPackageDetailPanel : UIWindowBase, ISampled
{
    public Label nameLabel;
    public Label buyCountLabel;
    public PortraitUIMobileUnitDisplay template;
    public UICommonCurrency price;

    private CellPool<PortraitUIMobileUnitDisplay> spawned;
    private Action purcahseLogic;

    public void ShowShopItem(ShopItem shopItem, int remainCount, Action purcahse)
    {
        purcahseLogic = purcahse;
        nameLabel.Text = shopItem.Name;
        // Below 1 covers both a used-up limit and the negative number that stands for no limit.
        buyCountLabel.Text = remainCount < 1 ? "" : Texts.Format("UI_Window_ShopPackageDetail_CanBuy", remainCount);
        spawned ??= new(template);
        var cells = spawned.Show(shopItem.Items.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            // Items and ItemsNum are read in step, so each item needs its number at the same
            // index.
            cells[i].RefreshUI(ItemManager.Instance.GetItem(shopItem.Items[i]), shopItem.ItemsNum[i], false);
        }

        price.RefreshCurrency(shopItem.Price);
    }

    public void ShowSample() => ShowShopItem(ShopItemManager.Instance.GetItem(1001), 1, null);

    private void Purcahse()
    {
        Close();
        // The sample passes null, so confirming there only closes the window.
        purcahseLogic?.Invoke();
    }

    private void Close() => window.OnBtnBack();
}
