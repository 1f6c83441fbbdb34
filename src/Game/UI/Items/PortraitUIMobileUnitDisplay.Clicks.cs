/*
 * Settles what a click on the cell does. The handler that Awake adds to the button passes the
 * click to a parent button, starts following a held key, or runs Click. Click runs the action that
 * the last RefreshUI stored through SetClick, or OnBtnClickDefaultWork when that is null. The
 * default work picks a window by the type of item, or hands over to OfferUse, so both depend on
 * the values that the RefreshUI forms left in the fields.
 */
using System;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

// A click opens the window that tells of the thing, unless the screen has something else in mind.
public sealed partial class PortraitUIMobileUnitDisplay
{
    /// <summary>
    /// Begin clears item, modValue and vdata before each new filling, because the default click
    /// chooses by them. The three data fields below are not cleared there; the form that sets one
    /// also names the method that reads it.
    /// </summary>
    private Table.Item item;
    private ModValue modValue;
    private VoidArtifactValue vdata;
    private DungeonItemData itemData;
    private UpgradeCardData upgradeCardData;
    private WeaponData weaponData;
    private bool onlyDisplay;
    private Action onExtraClick;

    /// <summary>It lies in the bag: its window lets the player use it, or leads to where he can.</summary>
    public bool CanShowUseItem { get; set; }

    public void ShowWeaponDataDetail() => UIManager.Instance.ShowWeaponDetail(weaponData);

    public void ShowChipDataDetail() => UIManager.Instance.ShowChipDetail(0, [upgradeCardData]);

    public void ShowItemDataDetail()
    {
        // Only the hall has a window for bombs, so without a hall a bomb is shown like other
        // items.
        if (itemData is BombModData bomb && PortailtHallUIManager.instance is { } hall)
        {
            hall.ShowBombDetail(bomb);
        }
        else
        {
            UIManager.Instance.ShowItemDetailPanel(true, itemData);
        }
    }

    public void OnBtnClickDefaultWork()
    {
        // OfferUse hands item on to the hall, hence the check for null here, even when modValue or
        // vdata is set.
        if (CanShowUseItem && item != null && PortailtHallUIManager.instance is { } hall)
        {
            OfferUse(hall);
            return;
        }

        var windows = UIManager.Instance;
        // Without an item the type is null and the click does nothing, as on a cell that shows
        // only a picture.
        switch (item?.Type)
        {
            case null:
                break;
            case ItemType.ChipUpgrade:
                windows.ShowChipScrapDetail(item);
                break;
            // Where there is no hall, his item tells of him.
            case ItemType.HeroUnlock when PortailtHallUIManager.instance is { } home:
                home.ShowAgentDetailLite(item.TargetID);
                break;
            // A ticket for which WeaponOf finds no weapon fails this test and ends in the common
            // window below.
            case ItemType.WeaponTrial when WeaponTickets.WeaponOf(item) is { } weapon:
                windows.ShowWeaponTrialDetail(weapon);
                break;
            case ItemType.ItemTypeMod or ItemType.ItemTypeModExChange:
                windows.ShowModDetail(modValue);
                break;
            case ItemType.WeaponUpgrade:
                windows.ShowBluePrintDetail(item);
                break;
            case ItemType.VA or ItemType.VAExChange:
                windows.ShowArtifactDetail(vdata);
                break;
            default:
                windows.ShowCommonItemDetail(item, false);
                break;
        }
    }

    private void OfferUse(PortailtHallUIManager hall)
    {
        // The choice goes by which value is filled, not by the type of item. A null vdata makes
        // the next comparison false, and a relic that is fodder fails it too, so both go on to the
        // ticket check and then the common window.
        if (modValue != null)
        {
            hall.ShowModDetail(modValue, true);
        }
        else if (vdata?.GetArtifactData().fodderType == VAFodderType.VAFodderTypeNormal)
        {
            hall.ShowArtifactDetailPanel(vdata);
        }
        else if (WeaponTickets.WeaponOf(item) is { } weapon)
        {
            hall.ShowWeaponTrialDetail(weapon);
        }
        else
        {
            hall.ShowCommonItemDetail(item, true);
        }
    }

    protected override void Awake() => button.OnClick += () =>
    {
        if (onlyDisplay)
        {
            // It belongs to the card that it lies on, such as a letter in the list.
            Transform.Parent.GameObject.GetComponentInParent<Button>()?.Click();
        }
        else if (OnHold != null && UIEvents.HoldsSubmit)
        {
            // The press came from a key, so no pointer events frame it. FollowKey plays both of
            // them and clicks on release, unless the long press has already run.
            StartRoutine(FollowKey());
        }
        else if (letGo != GameTime.Frame)
        {
            Click();
        }
    };

    private void Click() => (onExtraClick ?? OnBtnClickDefaultWork)();

    private void SetClick(bool onlyDisplay, Action onClick) => (this.onlyDisplay, onExtraClick) = (onlyDisplay, onClick);
}
