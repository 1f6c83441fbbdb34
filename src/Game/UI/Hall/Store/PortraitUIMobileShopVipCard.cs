/*
 * Shows a VIP card in the store, with its awards, price and time left, and opens the detail window
 * to buy it. Refresh draws everything and runs when the component is enabled or its tab is
 * refreshed, while Update renews only the remaining time. What the player owns is read from the
 * save each time, so no copy has to be kept in step.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A card of the store that pays out at once and on every day that it lasts.</summary>
public sealed class PortraitUIMobileShopVipCard : Component, IRedDotEntity
{
    public int vipCardId = 1;
    public PortraitUIMobileUnitDisplay buyAward;
    public PortraitUIMobileUnitDisplay awardPerDay;
    public Label titleText;
    public Label daysRemain;
    public GameObject daysRemainGroup;
    public Label price;
    public GameObject noMoney;
    public GameObject hintObj;

    private CellPool<PortraitUIMobileUnitDisplay> buyAwards;
    private CellPool<PortraitUIMobileUnitDisplay> awardsPerDay;
    private float second;

    /// <summary>
    /// A missing dictionary reads as an empty one, so callers need no null check.
    /// </summary>
    private static Dictionary<int, VIPCardData> Owned => PlayerSaveData.Current.vipCardInfo ?? [];

    private string BadgePath => $"{RedDotManager.Path_Root_Shop_VipCard}.{vipCardId}";

    /// <summary>
    /// Days counts whole days: 23 hours left gives 1, while 25 hours or an expired card gives 0.
    /// </summary>
    public static int GetRedDotNum(int vipCardId) =>
        Owned.TryGetValue(vipCardId, out var card) && card.expireTime.TimeLeft() is { Ticks: > 0, Days: < 1 } ? 1 : 0;

    public void Refresh()
    {
        RefreshDays();
        if (VIPCardManager.Instance.GetItem(vipCardId) is not { } row)
        {
            return;
        }

        Show(buyAwards ??= new(buyAward), row.BuyAwards);
        Show(awardsPerDay ??= new(awardPerDay), row.AwardsPerDay);
        noMoney.SetActive(!IsForeverCardAndPurchased());
        price.Text = IsForeverCardAndPurchased() ? Texts.Get("UI_Window__VipCard_AlreadyHave") : row.Price.GetCurrencyDisPlay();
        titleText.Text = row.Name;
        // Binding waits until the tree is built; a refresh before that skips it and a later one
        // makes up for it.
        if (RedDotManager.TreeBuilded)
        {
            RedDotManager.BindEntity(BadgePath, this, false, 0);
        }
    }

    /// <summary>
    /// A Day below 0 marks a card that does not run out, so owning it once is enough and its expiry
    /// is not looked at.
    /// </summary>
    public bool IsForeverCardAndPurchased() => VIPCardManager.Instance.GetItem(vipCardId) is { Day: < 0 } && Owned.ContainsKey(vipCardId);

    public void OnClickBuyButton()
    {
        RedDotManager.MarkNodeClicked(BadgePath);
        if (IsForeverCardAndPurchased())
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Already_Purchased_ForeverCard"));
        }
        else
        {
            PortailtHallUIManager.instance?.ShowShopCardPurchasePanel(vipCardId);
        }
    }

    public GameObject GetHint() => hintObj;

    public RedDotRule GetRule() => RedDotRule.StillExist;

    /// <summary>
    /// The card's detail window fills its own pools through this as well.
    /// </summary>
    internal static void Show(CellPool<PortraitUIMobileUnitDisplay> pool, List<IntKeyValuePair> awards)
    {
        var cells = pool.Show(awards.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].RefreshUI(ItemManager.Instance.GetItem(awards[i].ID), awards[i].Num, false);
        }
    }

    protected override void OnEnable() => Refresh();

    protected override void Update()
    {
        second += GameTime.UnscaledDelta;
        if (second >= 1)
        {
            // Taking 1 off instead of setting 0 keeps the remainder: 1.02 leaves 0.02, so the
            // ticks do not fall behind.
            second -= 1;
            RefreshDays();
        }
    }

    private void RefreshDays()
    {
        // A card that is not owned, or whose Day is not positive, counts as having no time left,
        // which hides the group.
        var left = Owned.TryGetValue(vipCardId, out var card) && VIPCardManager.Instance.GetItem(vipCardId) is { Day: > 0 } ? card.expireTime.TimeLeft() : TimeSpan.Zero;
        daysRemainGroup.SetActive(left > TimeSpan.Zero);
        daysRemain.Text = Texts.Format("UI_Named", Texts.Get("TimeRemain"), left.ToCDFormat());
    }
}
