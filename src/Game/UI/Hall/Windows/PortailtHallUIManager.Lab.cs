/*
 * Opens the lab, its upgrade windows, the bag and the detail panels for single weapons, chips,
 * bombs and items. The methods hand a layout name to Open, mostly with a callback that fills the
 * window before it is shown. Pages and tabs are chosen in the later callback instead, when the
 * window is already up. Only the lab itself asks here whether its function is unlocked; the other
 * entries leave that to their callers.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;

namespace Brindlex;

// The lab, the bag, and what one thing of them is.
public sealed partial class PortailtHallUIManager
{
    public void ShowLab()
    {
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFResearch))
        {
            // Marked only once the lock has let the player in, so a refused press leaves the red
            // dot as it was.
            RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Lab);
            // The tab is raised in the after step: if there is no layout, or filling the window
            // throws, the bottom bar stays on its old tab.
            Open<PortrailUIMobileLab>("MP_Lab_Page", null, _ => Select(static bar => bar.labPageBtn));
        }
    }

    /// <summary>The way back from the page ends in the lab. Broad screens have none: their menu leads to each of its pages.</summary>
    private void ShowInLab(Action open)
    {
        if (!GameBuild.IsKeyboard)
        {
            // Called before the page is opened, so that the lab is asked for first and the page
            // comes second.
            ShowLab();
        }

        open();
    }

    public void ShowWeaponUpgrade() => Open("Lab_Weapon");

    public void ShowChipUpgrade() => Open("Lab_Chip");

    public void ShowWeaponUpgradeDetail(AssetData weapon) => Open<PortraitUIMobileWeaponUpgraderDetail>("Lab_Weapon_Upgrade_Detail", panel => panel.SetData(weapon));

    public void ShowChipUpgradeDetail(UpgradeCardData cardData) => Open<UIMobileChipUpgraderDetail>("Lab_Chip_Upgrade_Detail", panel => panel.SetData(cardData));

    public void ShowCommonUpgradePanel(bool show)
    {
        if (show)
        {
            Open("Lab_Dungeon");
        }
        else
        {
            // The window is not named here: what gets closed is decided by BackLogic, not by this
            // method.
            BackLogic(false);
        }
    }

    /// <summary>The board at the bar of the hall.</summary>
    public void ShowHallBartenderPanel() => Open("Hall_Bartender");

    /// <summary>The same upgrades as a list for keys.</summary>
    public void ShowBartenderList() => Open("Hall_Bartender_List");

    /// <summary>The chips as a list for keys.</summary>
    public void ShowHallChipUpgraderPanel() => Open("Hall_Chip_Upgrader_Panel");

    public void ShowUpgradeBoard() => Open("Common_Upgrade_Board");

    public void ShowTalentBoard(int heroIndex) => Open<UITalentUpgradePanel>("Talent_Board", panel => panel.SetData(heroIndex));

    public void ShowBag()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Bag);
        Open("MP_Bag");
    }

    /// <summary>
    /// Opens the same window as the plain ShowBag, but turns to the given page once the bag is
    /// shown.
    /// </summary>
    public void ShowBag(PortrailUIMobileBag.BagState page) => Open<PortrailUIMobileBag>("MP_Bag", null, bag => bag.Show(page));

    /// <param name="crease">So many more places of what <paramref name="name"/> says.</param>
    public void ShowBagExpandConfirmPanel(int cost, int crease, string name, Action purcahseLogic) =>
        Open<PortraitUIMobileBagExpandConfirmPanel>("MP_ConfirmExpand_Bag", panel => panel.RefreshUI(cost, crease, name, purcahseLogic));

    /// <summary>
    /// Shares its window with the overload above, but takes a finished text instead of cost, number
    /// and name.
    /// </summary>
    public void ShowBagExpandConfirmPanel(string context, Action purcahseLogic) =>
        Open<PortraitUIMobileBagExpandConfirmPanel>("MP_ConfirmExpand_Bag", panel => panel.RefreshUI(context, purcahseLogic));

    public void ShowItemDetailPanel(DungeonItemData itemData) => Open<UIMobileItemDetailPanel>("Asset_Item_Detail_Panel", panel => panel.RefreshUI(itemData));

    /// <summary>
    /// The attributes are worked out when the panel is filled, not when it is asked for, so they
    /// belong to the hero chosen by then. They come in the one record that the next
    /// GetPlayerAttributeOutGame call overwrites.
    /// </summary>
    public void ShowWeaponDetail(WeaponData weaponData) =>
        Open<UIMobileWeaponDetailPanel>("Asset_Weapon_Detail_Panel", panel => panel.RefreshUI(GetPlayerAttributeOutGame(), weaponData, WeaponDamageDisplayType.WeaponDamage));

    public void ShowWeaponTrialTickets() => Open("M_Weapon_Ticket");

    public void ShowWeaponTrialDetail(AssetData data) =>
        Open<UIMobileWeaponTrialTicketDetail>("M_Weapon_Ticket_Detail", panel => panel.Show(GetPlayerAttributeOutGame(), data, WeaponDamageDisplayType.WeaponDamage));

    public void ShowChipDetail(int index, List<UpgradeCardData> allCards) => Open<UIMobileChipDetailPanel>("Asset_Chip_Detail_Panel", panel => panel.RefreshUI(index, allCards));

    public void ShowBombDetail(BombModData bombMod) => Open<UIMobileBombDetailPanel>("Asset_Bomb_Detail_Panel", panel => panel.RefreshUI(bombMod));

    /// <summary>
    /// Common items, chip scraps and blueprints share this one layout; the refresh method that is
    /// called decides which of them the panel shows.
    /// </summary>
    public void ShowCommonItemDetail(Table.Item item, bool canShowUseItem) =>
        Open<PortraitUIMobileCommonItemPanel>("Asset_Common_Detail_Panel", panel => panel.RefreshUICommonItem(item, canShowUseItem));

    public void ShowChipScrapDetail(Table.Item item) => Open<PortraitUIMobileCommonItemPanel>("Asset_Common_Detail_Panel", panel => panel.RefreshUIChipScrap(item));

    public void ShowBluePrintDetail(Table.Item item) => Open<PortraitUIMobileCommonItemPanel>("Asset_Common_Detail_Panel", panel => panel.RefreshUIBluePrint(item));
}
