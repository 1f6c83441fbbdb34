/*
 * Draws the cells from which mods and dust are picked to be used up, and the places of the bar for
 * the mods already picked. A grid cell holds a mod view and a dust view and shows the one that its
 * data calls for. The mod view serves both grid and bar, through two refresh methods that share
 * Show but differ in background, reduce button and click handler.
 */
using System;
using Brindlex.Table;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A cell of what could be used up.</summary>
public sealed class UIMobileCommonUpgradeModBreakGridViewSlot : Component
{
    public UIMobileCommonUpgradeModBreakSlot modSlot;
    public UIMobileDustCoinSlot dustCoinSlot;

    public void UpdateContent(UIMobileCommonUpgradeModBreakGridViewCellData data)
    {
        // Both views are switched on each update, so the same cell can go from a mod to dust and
        // back.
        modSlot.GameObject.SetActive(!data.IsDustCoin);
        dustCoinSlot.GameObject.SetActive(data.IsDustCoin);
        if (data.IsDustCoin)
        {
            dustCoinSlot.RefreshDisplay(data);
        }
        else
        {
            modSlot.RefreshDisplayInBag(data);
        }
    }
}

/// <summary>A mod in the list, or in the bar of those that are chosen.</summary>
public sealed class UIMobileCommonUpgradeModBreakSlot : Component
{
    public GameObject slotBG;
    public GameObject reduceBtn;
    public UIMobileCommonUpgradeModDisplay display;

    private Action<UIMobileCommonUpgradeModBreakSlot> onClick;

    public ModValue CurrentModValue { get; private set; }

    public void RefreshDisplayInBag(UIMobileCommonUpgradeModBreakGridViewCellData data)
    {
        Show(data.modValue, null);
        slotBG.SetActive(false);
        reduceBtn.SetActive(data.SelectNum > 0);
    }

    /// <param name="mod">None in an empty place.</param>
    public void RefreshDisplayInSelectSlot(ModValue mod, Action<UIMobileCommonUpgradeModBreakSlot> click)
    {
        Show(mod, click);
        slotBG.SetActive(true);
        reduceBtn.SetActive(false);
    }

    /// <summary>
    /// The bar passes null for a free place, so IsEmpty has to accept null. The mod is stored even
    /// then, which clears CurrentModValue, and the picture is hidden instead of refreshed.
    /// </summary>
    private void Show(ModValue mod, Action<UIMobileCommonUpgradeModBreakSlot> click)
    {
        (CurrentModValue, onClick) = (mod, click);
        display.GameObject.SetActive(!mod.IsEmpty());
        if (!mod.IsEmpty())
        {
            // The lambda reads the field at the press, so the handler stored last is the one that
            // runs, with this place as its argument.
            display.RefreshUI(mod.GetAmplifier(), mod.level, onClick: () => onClick?.Invoke(this));
        }
    }
}

/// <summary>One kind of dust: how much there is, and how much of it is chosen.</summary>
public sealed class UIMobileDustCoinSlot : Component
{
    public Image icon;
    public Label countLabel;
    public GameObject reduceBtnObj;

    public void RefreshDisplay(UIMobileCommonUpgradeModBreakGridViewCellData data)
    {
        icon.Sprite = ItemManager.Instance.GetItem(data.dustCoinItemID)?.GetSprite();
        reduceBtnObj.SetActive(data.SelectNum > 0);
        // With nothing chosen only the store is shown, as 5; with two chosen of five it reads 2/5.
        countLabel.Text = data.SelectNum < 1 ? StringPool.GetCachedString(data.DustCoinStorageNum) : $"{data.SelectNum}/{data.DustCoinStorageNum}";
    }
}
