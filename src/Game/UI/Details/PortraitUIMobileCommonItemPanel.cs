/*
 * Shows one item row and offers a way to spend it or a way to the page where it is used. Show
 * fills everything from the row; packages and fragments get the slider, for which PlaceOfUse.Of
 * has no place, so the two controls do not appear together. Slider and step buttons are meant to
 * go through ChangeNumber, which keeps the chosen amount at whole uses. Use sends that amount to
 * the service, and OnUsed closes the window and books the gains once the reply reports success.
 */
using System;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using MarlowNet;
using purchase;

namespace Brindlex.UI;

/// <summary>An item of the account. In the bag packages are opened here and fragments are joined; for all else one button leads to where it is used.</summary>
public sealed class PortraitUIMobileCommonItemPanel : DetailWindow, ISampled
{
    public PortraitUIMobileUnitDisplay unitDisplay;
    public Label nameLabel;
    public Label descLabel;

    /// <summary>Leads there.</summary>
    public Button placeOfUse;

    // What a use takes and gives
    public GameObject useItemPanel;
    public PortraitUIMobileGrayButton useButtonGray;
    public Slider itemNumberSlider;
    public Image afterUseItemImage;
    public Label afterUseItemNumber;
    public Label useNumber;

    private Table.Item item;
    private PlaceOfUse? place;
    /// <summary>
    /// Counted in items, not in uses, and a multiple of Step, as only ChangeNumber sets it. The
    /// maximum below is what the player holds and need not be such a multiple.
    /// </summary>
    private int useItemNumber;
    private int maxUseItemNumber;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <summary>Fragments are used up by so many.</summary>
    private int Step => item.Type == ItemType.VAFragment ? Math.Max(item.TargetID2, 1) : 1;

    public void RefreshUICommonItem(Table.Item row, bool canUse)
    {
        unitDisplay.RefreshUI(row, -1, true);
        Show(row, canUse);
    }

    public void RefreshUIChipScrap(Table.Item row) => RefreshUICommonItem(row, false);

    public void RefreshUIBluePrint(Table.Item row) => RefreshUICommonItem(row, false);

    public void ShowSample()
    {
        RefreshUICommonItem(ItemManager.Instance.GetItem(200061), true);
        (itemNumberSlider.Max, maxUseItemNumber) = (7, 7);
        ChangeNumber(3);
    }

    private void Show(Table.Item row, bool canUse)
    {
        // Set before all else, because Step, Package and ChangeNumber read the item from this
        // field.
        item = row;
        nameLabel.Text = row.Name;
        descLabel.Text = row.Desc;
        useItemPanel.SetActive(canUse && row.Type is ItemType.Package or ItemType.VAFragment);
        place = canUse ? PlaceOfUse.Of(row) : null;
        placeOfUse.GameObject.SetActive(place != null);
        placeOfUse.GetComponentInChildren<Label>(true).Text = Texts.Get(place?.Word ?? "UI_Use");
        if (!useItemPanel.ActiveSelf)
        {
            return;
        }

        maxUseItemNumber = Save.GetItemNum(row.ID);
        // A package starts at one, or at zero when none is held, so that Min does not pass Max.
        // Fragments start at zero, since fewer than one Step may be held.
        itemNumberSlider.Min = row.Type == ItemType.Package ? Math.Min(1, maxUseItemNumber) : 0;
        itemNumberSlider.Max = maxUseItemNumber;
        itemNumberSlider.Stride = Step;
        // A package shows the first thing it holds; where the package or that content is not
        // found, the item's own picture stands in.
        afterUseItemImage.Sprite = row.Type == ItemType.Package && ItemManager.Instance.GetItem(Package?.Items[0] ?? 0) is { } content ? content.GetSprite() : row.GetSprite();
        ChangeNumber(maxUseItemNumber);
    }

    private ItemPackage Package => ItemPackageManager.Instance.GetItem(item.TargetID);

    /// <summary>Between two whole uses there is nothing to stand on.</summary>
    private void ChangeNumber(float value)
    {
        // The integer division drops the part of a use: with a Step of 10, a value of 27 becomes
        // 20, which is 2 uses.
        useItemNumber = (int)value / Step * Step;
        itemNumberSlider.SetSilently(useItemNumber);
        var uses = useItemNumber / Step;
        useNumber.Text = $"{useItemNumber}/{maxUseItemNumber}";
        afterUseItemNumber.Text = (item.Type == ItemType.Package ? (Package?.ItemNumber[0] ?? 0) * uses : uses).ToCurrencyFormat();
        useButtonGray.SetGray(uses < 1);
    }

    /// <summary>
    /// The cap may lie between two uses: with 25 held, a Step of 10 and 20 chosen, 25 is passed on
    /// and rounded back to 20.
    /// </summary>
    private void More() => ChangeNumber(Math.Min(useItemNumber + Step, maxUseItemNumber));

    private void Less() => ChangeNumber(Math.Max(useItemNumber - Step, itemNumberSlider.Min));

    private void GoToUse()
    {
        if (place is { } there && PortailtHallUIManager.AskWay(there.Way))
        {
            // This window is closed before the other page opens, so the step back does not hit the
            // new page.
            window.OnBtnBack();
            there.Open(PortailtHallUIManager.instance);
        }
    }

    private void Use()
    {
        if (useItemNumber < Step)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Network_Error_E_PlayerReuqestFailNotEnoughMaterial"));
            return;
        }

        Log.Info($"UseItem {item.ID}, Number {useItemNumber}");
        if (item.Type == ItemType.Package)
        {
            Service.UsePackageItemAsync(new PlayerRequestUsePackageItem { itemId = item.ID, number = useItemNumber }, (head, reply) => OnUsed(head, reply?.getItems, true));
        }
        else
        {
            // Fragments are sent as uses, packages as items: 20 fragments at a Step of 10 go out
            // as a count of 2.
            Service.UseVAFragmentAsync(new PlayerRequestUseVAFragment { itemId = item.ID, count = useItemNumber / Step }, (head, reply) => OnUsed(head, reply?.getItems, false));
        }
    }

    private void OnUsed(NetHead head, GetItemInfo gained, bool sortByOrder)
    {
        // On an error the window stays open with its number and nothing is booked.
        if (head.Errno == 0)
        {
            window.OnBtnBack();
            Save.SaveGetItems(gained, true, sortByOrder);
        }
    }
}
