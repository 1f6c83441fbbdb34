using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A page of the store: groups of goods, or cards.</summary>
public sealed class PortraitUIMobileShopTab : Component
{
    [Optional] public List<PortraitUIMobileShopCategory> categories = [];
    [Optional] public List<PortraitUIMobileShopVipCard> vipCards = [];

    /// <summary>It stands in the row above the pages.</summary>
    [Unbound] public ShopTabButton tabButton;

    public int tabIndex { get; set; } = -1;

    /// <summary>The server has opened something of it.</summary>
    public bool canShow { get; private set; }

    private static Dictionary<int, purchase.ShopInfo> Infos => PlayerSaveData.Current.shopInfos;

    public void RefreshTabButton()
    {
        canShow = vipCards.Count > 0 || categories.Exists(static category => Infos.ContainsKey(category.categoryId));
        tabButton.GameObject.SetActive(canShow);
    }

    public void RefreshTabItems()
    {
        if (GameObject.ActiveInHierarchy)
        {
            vipCards.ForEach(static card => card.Refresh());
        }

        foreach (var category in categories)
        {
            var granted = Infos.TryGetValue(category.categoryId, out var info);
            category.GameObject.SetActive(granted);
            if (granted && category.GameObject.ActiveInHierarchy)
            {
                category.RefreshCategoty(info);
            }
        }
    }

    public void ShowTab(bool show)
    {
        if (show && !canShow)
        {
            return;
        }

        GameObject.SetActive(show);
        if (show)
        {
            RefreshTabItems();
            RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Shop_Ad + ".tab" + tabIndex);
            RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Shop_Free + ".tab" + tabIndex);
        }
    }
}

/// <summary>Raises a page of the store, and tells whether there is something for nothing on it.</summary>
public sealed class ShopTabButton : Component, IRedDotEntity
{
    public GameObject hintObj;

    /// <summary>In the same place: goods for an advert are counted by themselves.</summary>
    public GameObject adHintObj;

    public void BindBadges(int tab)
    {
        RedDotManager.AddDelayBindRedDotButton($"{RedDotManager.Path_Root_Shop_Free}.tab{tab}", this);
        RedDotManager.AddDelayBindRedDotButton($"{RedDotManager.Path_Root_Shop_Ad}.tab{tab}", new AdvertBadge(adHintObj));
    }

    public Toggle Toggle => GetComponent<Toggle>();

    public GameObject GetHint() => hintObj;

    public RedDotRule GetRule() => RedDotRule.StillExist;

    private sealed class AdvertBadge(GameObject hint) : IRedDotEntity
    {
        public GameObject GetHint() => hint;

        public RedDotRule GetRule() => RedDotRule.StillExist;
    }
}
