/*
 * Opens or closes the detail windows. Each method passes show, a window path and a callback to the
 * generic Show, and the callback gives the panel its data. Where a player is needed, it is looked
 * up inside the callback, when that runs, and not when the method is called.
 */
using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>Windows that tell of one thing, above those that the player came from.</summary>
public sealed partial class InGameUIManager
{
    public void ShowChipDetailPanel(bool show, int index, List<UpgradeCardData> allCards) =>
        Show<UIMobileChipDetailPanel>(show, "Asset_Chip_Detail_Panel", panel => panel.RefreshUI(index, allCards));

    public void ShowBombModDetailPanel(bool show, BombMod bomb) => Show<UIMobileBombDetailPanel>(show, "Asset_Bomb_Detail_Panel", panel => panel.RefreshUI(bomb));

    /// <summary>
    /// Without an owner the local player's attributes are used; if there is no local player either,
    /// the panel gets null for them.
    /// </summary>
    public void ShowWeaponDetailPanel(bool show, WeaponData weapon, Player owner = null) => Show<UIMobileWeaponDetailPanel>(
        show, "Asset_Weapon_Detail_Panel", panel => panel.RefreshUI((owner ?? Game.GetLocalPlayer())?.Attr, weapon, WeaponDamageDisplayType.WeaponDamage));

    /// <summary>
    /// Takes no owner, so the attributes are those of the local player, or null without one.
    /// </summary>
    public void ShowTrialTicketDetail(bool show, AssetData weapon) => Show<UIMobileWeaponTrialTicketDetail>(
        show, "M_Weapon_Ticket_Detail", panel => panel.Show(Game.GetLocalPlayer()?.Attr, weapon, WeaponDamageDisplayType.WeaponDamage));

    /// <summary>
    /// Unlike the weapon panel, this one gets the player himself and not his attributes.
    /// </summary>
    public void ShowItemDetailPanel(bool show, DungeonItemData itemData, Player owner = null) =>
        Show<UIMobileItemDetailPanel>(show, "Asset_Item_Detail_Panel", panel => panel.RefreshUI(itemData, owner ?? Game.GetLocalPlayer()));

    public void ShowCommonItemDetailPanel(bool show, Table.Item itemData) => Show<PortraitUIMobileCommonItemPanel>(show, CommonDetail, panel => panel.RefreshUICommonItem(itemData, false));

    public void ShowChipScrapDetail(bool show, Table.Item itemData) => Show<PortraitUIMobileCommonItemPanel>(show, CommonDetail, panel => panel.RefreshUIChipScrap(itemData));

    public void ShowBluePrintDetail(bool show, Table.Item itemData) => Show<PortraitUIMobileCommonItemPanel>(show, CommonDetail, panel => panel.RefreshUIBluePrint(itemData));

    public void ShowModDetailPanel(bool show, ModValue value) => Show<PortraitUIMobileModDetailPanel>(show, "Agent_Mod_Detail", panel => panel.RefreshUI(value, false));

    public void ShowArtifactDetail(bool show, VoidArtifactValue value) =>
        Show<PortraitUIMobileArtifactDetailPanel>(show, "Artifact_Look_Panel", panel => panel.SetData(value, FromType.FromGacha));

    /// <summary>
    /// Shared by the common item, chip scrap and blueprint methods: they name the same window and
    /// differ only in the refresh they call, so a change of this path moves all three.
    /// </summary>
    private const string CommonDetail = "Asset_Common_Detail_Panel";
}
