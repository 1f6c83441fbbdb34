/*
 * Runs the store window: which tabs can be seen, which page is open and how far each was scrolled.
 * Init ties each toggle to ShowTab, and the other ways to a page go through Raise, which ends in
 * ShowTab as well. RefreshShopItems redraws tabs and groups from the save, while
 * PullPlayerDataAndRefreshShop asks the server first. The scroll positions are indexed by tab and
 * have to be filled by ResetScroll before ShowTab runs.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The store: pages of goods whose limits and times the server tells.</summary>
/// <remarks>What its badges count stands in PortraitUIMobileShopPanel.Badges.</remarks>
public sealed partial class PortraitUIMobileShopPanel : UIWindowBase, ISampled
{
    public ShopTabButton[] tabButtons;
    public PortraitUIMobileShopTab[] tabs;
    public ScrollRect scrollRect;
    public int diamondTabIndex = 3;
    public int cassetteTabIndex = 3;

    /// <summary>How far each page was scrolled.</summary>
    private readonly List<float> scrollPos = [];

    public override void Init()
    {
        // A second run would add another handler to each toggle, and ShowTab would then run twice
        // for one change.
        if (Inited)
        {
            return;
        }

        base.Init();
        for (var i = 0; i < tabs.Length; i++)
        {
            var tab = i;
            (tabs[i].tabIndex, tabs[i].tabButton) = (i, tabButtons[i]);
            tabButtons[i].BindBadges(i);
            tabButtons[i].Toggle.OnChanged += on =>
            {
                if (on)
                {
                    ShowTab(tab);
                }
            };
        }
    }

    public override void WindowOnShow()
    {
        // This sets canShow on each tab, which the search for the first page below relies on.
        RefreshShopItems();
        ResetScroll();
        if (Array.Find(tabs, static tab => tab.canShow) is { } first)
        {
            Raise(first.tabIndex);
        }

        base.WindowOnShow();
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        foreach (var tab in tabs)
        {
            // Otherwise the countdowns could reach zero and pull data for a closed store.
            tab.categories.ForEach(static category => category.StopTimeCountDown());
        }

        MarkTabsDirty();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshShopItems();
    }

    public void ShowTab(int tabIndex)
    {
        // Has to come before the pages are switched, because only the page still active has its
        // position recorded.
        RecordScroll();
        foreach (var tab in tabs)
        {
            tab.ShowTab(tab.tabIndex == tabIndex);
        }

        SetTo(scrollPos[tabIndex]);
    }

    public void ShowSample()
    {
        // Replaces the shopInfos of the current save with a level 1 entry for each group.
        // ToDictionary throws if two groups share a categoryId.
        PlayerSaveData.Current.shopInfos = tabs.SelectMany(static tab => tab.categories).ToDictionary(static goods => goods.categoryId, static goods => new ShopInfo { id = goods.categoryId, level = 1 });
        WindowOnShow();
    }

    public void RefreshShopItems()
    {
        foreach (var tab in tabs)
        {
            tab.RefreshTabButton();
            tab.RefreshTabItems();
        }

        MarkTabsDirty();
    }

    public void PullPlayerDataAndRefreshShop() => ServiceNetworkManager.Instance.Service.GetShopInfoAsync(new PlayerRequestGetShopInfo(), (head, reply) =>
    {
        if (head.Errno == 0)
        {
            RefreshShopItems();
        }
    });

    /// <summary>1 is the upper end, 0 the lower.</summary>
    public void SetTo(float pos) => scrollRect.NormalizedPosition = new Vector2(0, pos);

    public void SetToBuy() => SetTo(0.95f);

    public void JumpToDiamondPos() => Jump(diamondTabIndex, 1);

    public void JumpToCassettePos() => Jump(cassetteTabIndex, 0);

    private void Jump(int tab, float pos)
    {
        if (tabs[tab].canShow)
        {
            Raise(tab);
            // Comes after Raise, because ShowTab puts the page back to its remembered position and
            // would undo the jump.
            SetTo(pos);

            // Keys go on with what is seen there.
            var goods = tabs[tab].categories.FindAll(static category => category.GameObject.ActiveSelf);
            UIEvents.SelectFirst((pos > 0 ? goods.FirstOrDefault() : goods.LastOrDefault())?.GameObject);
        }
    }

    private void Raise(int tab)
    {
        // A toggle that is already on is not set again, so its page is shown directly. Otherwise
        // the change handler from Init calls ShowTab.
        if (tabButtons[tab].Toggle.IsOn)
        {
            ShowTab(tab);
        }
        else
        {
            tabButtons[tab].Toggle.IsOn = true;
        }
    }

    private void ResetScroll()
    {
        scrollPos.Clear();
        Array.ForEach(tabs, _ => scrollPos.Add(1));
        SetTo(1);
    }

    private void RecordScroll()
    {
        foreach (var tab in tabs)
        {
            // The scroll rect is shared, so its position belongs to the visible page alone; hidden
            // pages keep their stored value.
            if (tab.GameObject.ActiveInHierarchy)
            {
                scrollPos[tab.tabIndex] = scrollRect.NormalizedPosition.Y;
            }
        }
    }

    private void Close() => window.OnBtnBack();
}
