/*
 * Pages through a list whose length and contents a subclass supplies. Refresh has the subclass
 * prepare its data, brings the page back into range and fills the slots; turning a page only
 * refills them from what is already prepared. The page index counts from zero and is shown from
 * one.
 */
using System;
using Brindlex.UI;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A window that shows a list page by page in the same few slots.</summary>
public abstract class UIMobilePageView<TSlot> : DetailWindow where TSlot : Component
{
    public TSlot[] slots;
    public Label pageOfTotal;

    /// <summary>Its parent is the bar with both, which one page needs not.</summary>
    public Button prevPage;
    public Button nextPage;
    public GameObject emptyView;
    public GameObject contentView;

    private int currentPage;

    /// <summary>
    /// Rounds up: 7 items in 3 slots give (7 + 2) / 3 = 3 pages, and no items give 0. Needs at
    /// least one slot, or it divides by zero.
    /// </summary>
    private int TotalPage => (ItemCount() + slots.Length - 1) / slots.Length;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        currentPage = 0;
        Refresh();
    }

    /// <summary>Stays on its page while there is one.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        Refresh();
    }

    protected abstract int ItemCount();

    protected abstract void PrepareData();

    protected abstract void UpdatePageItemToSlot(int itemIndex, int slotIndex);

    private void Refresh()
    {
        PrepareData();
        // Must follow PrepareData, which may change the count: at index 2 with 4 items left for 3
        // slots, the index falls to 1. The inner Max keeps the upper bound at 0 for an empty list,
        // as Clamp throws on a negative one.
        currentPage = Math.Clamp(currentPage, 0, Math.Max(0, TotalPage - 1));
        contentView.SetActive(ItemCount() > 0);
        emptyView.SetActive(ItemCount() == 0);
        ShowCurrentPageContent();
    }

    private void NextPage() => TurnTo(currentPage + 1);

    private void PrevPage() => TurnTo(currentPage - 1);

    private void TurnTo(int page)
    {
        currentPage = page;
        ShowCurrentPageContent();
        if (UIEvents.Selected?.ActiveInHierarchy != true)
        {
            // The way on has gone with its last page.
            UIEvents.SelectFirst(prevPage.Transform.Parent.GameObject);
        }
    }

    private void ShowCurrentPageContent()
    {
        for (var slot = 0; slot < slots.Length; slot++)
        {
            var item = currentPage * slots.Length + slot;
            slots[slot].GameObject.SetActive(item < ItemCount());
            if (item < ItemCount())
            {
                UpdatePageItemToSlot(item, slot);
            }
        }

        prevPage.Transform.Parent.GameObject.SetActive(TotalPage > 1);
        // Hiding the button at either end keeps the page in range, which TurnTo does not check.
        prevPage.GameObject.SetActive(currentPage > 0);
        nextPage.GameObject.SetActive(currentPage < TotalPage - 1);
        pageOfTotal.GameObject.SetActive(TotalPage > 0);
        pageOfTotal.Text = $"{currentPage + 1}/{TotalPage}";
    }
}
