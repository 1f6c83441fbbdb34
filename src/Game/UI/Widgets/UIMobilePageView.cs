using System;
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A window that shows a list page by page in the same few slots.</summary>
public abstract class UIMobilePageView<TSlot> : UIWindowBase where TSlot : Component
{
    public List<TSlot> slots = [];
    [Optional] public Label pageOfTotal;

    /// <summary>Its parent is the bar with all that turns pages.</summary>
    [Optional] public Button prevPage;
    [Optional] public Button nextPage;
    [Optional] public GameObject emptyView;
    [Optional] public GameObject contentView;

    protected int numPerPage;
    protected int currentPage;
    protected int totalPage;

    public virtual int ItemCount() => 0;

    public virtual void PrepareData()
    {
    }

    public virtual void UpdatePageButtons()
    {
        CountPages();
        prevPage?.Transform.Parent.GameObject.SetActive(totalPage > 1);
        prevPage?.GameObject.SetActive(currentPage > 0);
        nextPage?.GameObject.SetActive(currentPage < totalPage - 1);
        if (pageOfTotal != null)
        {
            pageOfTotal.GameObject.SetActive(totalPage > 0);
            pageOfTotal.Text = $"{currentPage + 1}/{totalPage}";
        }
    }

    public virtual void NextPage()
    {
        if (currentPage < totalPage - 1)
        {
            TurnTo(currentPage + 1);
        }
    }

    public virtual void PrevPage()
    {
        if (currentPage > 0)
        {
            TurnTo(currentPage - 1);
        }
    }

    public virtual void ShowCurrentPageContent()
    {
        if (currentPage < 0 || currentPage > totalPage || numPerPage < 1)
        {
            return;
        }

        for (var slot = 0; slot < numPerPage; slot++)
        {
            var item = currentPage * numPerPage + slot;
            var used = item < ItemCount();
            if (used)
            {
                UpdatePageItemToSlot(item, slot);
            }

            slots[slot].GameObject.SetActive(used);
        }
    }

    public virtual void UpdatePageItemToSlot(int itemIndex, int slotIndex)
    {
    }

    protected override void Awake()
    {
        base.Awake();
        numPerPage = slots.Count;
        emptyView?.SetActive(true);
        contentView?.SetActive(false);
        prevPage?.GameObject.SetActive(false);
        nextPage?.GameObject.SetActive(false);
        if (prevPage != null)
        {
            prevPage.OnClick += PrevPage;
        }

        if (nextPage != null)
        {
            nextPage.OnClick += NextPage;
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        currentPage = 0;
        PrepareData();
        CountPages();
        contentView?.SetActive(ItemCount() > 0);
        emptyView?.SetActive(ItemCount() == 0);
        ShowCurrentPageContent();
        UpdatePageButtons();
    }

    private void TurnTo(int page)
    {
        currentPage = page;
        ShowCurrentPageContent();
        UpdatePageButtons();
    }

    private void CountPages() => totalPage = numPerPage > 0 ? (int)MathF.Ceiling((float)ItemCount() / numPerPage) : 0;
}
