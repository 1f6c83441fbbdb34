/*
 * Adds up the free and paid awards over the rows of the battle pass table and shows them with the
 * price of one product. SetBtnEvent has to come before the window shows, since RefreshUI reads the
 * product from it. The purchase itself is left to the callback given there.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All that a season's pass holds, and what it costs.</summary>
public sealed class PortraitUIMobileBuyMainBattlePassPanel : UIWindowBase, ISampled
{
    public PortraitUIMobileUnitDisplay template;
    public Label priceLabel;

    private CellPool<PortraitUIMobileUnitDisplay> spawned;
    private Action callback;
    private int productID;

    public void SetBtnEvent(Action click, int priceID) => (callback, productID) = (click, priceID);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    public void ShowSample()
    {
        SetBtnEvent(null, 30699);
        RefreshUI();
    }

    private void RefreshUI()
    {
        priceLabel.Text = productID.GetCurrencyDisPlay();
        var counts = new Dictionary<int, int>();
        foreach (var row in Activity_BattlePassManager.Instance.GetAllItem())
        {
            foreach (var award in (IEnumerable<IntKeyValuePair>)[.. row.FreeAwards, .. row.PayedAwards])
            {
                // An item that comes up more than once gets one cell: 50 in one row and 30 in
                // another show as 80.
                counts[award.ID] = counts.GetValueOrDefault(award.ID) + award.Num;
            }
        }

        var items = new List<ItemAttachment>();
        foreach (var (item, count) in counts)
        {
            items.Add(new ItemAttachment(item, count));
        }

        // A dictionary promises no order, so the sort decides where each cell stands.
        items = items.GetSortedItems();
        var cells = (spawned ??= new(template)).Show(items.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].RefreshUI(ItemManager.Instance.GetItem(items[i].item), items[i].num, false);
        }
    }

    /// <summary>
    /// Without a callback, as in the sample, the press does nothing.
    /// </summary>
    private void Buy() => callback?.Invoke();

    private void Close() => window.OnBtnBack();
}
