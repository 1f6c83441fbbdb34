/*
 * Fills the cell for each kind of thing, with one RefreshUI form for each kind of data. Apart from
 * the form that changes only the count, each goes through Begin, which stores the click, forgets
 * the last thing and hides the special parts; the Show methods then switch on what this kind
 * needs. Items, mods and relics share ShowChip, ShowMod and ShowArtifact with the forms that take
 * such values directly. Since Begin clears the fields and parts, nothing may be stored in item or
 * shown before it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

// What each kind of thing looks like. Every form says what a click does, how many there are, and then shows the picture.
public sealed partial class PortraitUIMobileUnitDisplay
{
    /// <summary>Another count; the picture stays.</summary>
    public void RefreshUI(int count, bool onlyDisplay, Action onClick)
    {
        // The item and its parts stay, but the click does not: a null onClick drops the earlier
        // action and leaves the default window for item.
        SetClick(onlyDisplay, onClick);
        RefreshText(count);
    }

    /// <param name="onClick">None tells of the item.</param>
    public void RefreshUI(Table.Item data, int count, bool onlyDisplay, Action onClick = null)
    {
        // Begin sets item to null, so the new one is stored after it.
        Begin(count, onlyDisplay, onClick);
        item = data;
        if (data == null)
        {
            RefreshUnknowUI(Texts.Get("Kind_Item"));
            return;
        }

        switch (data.Type)
        {
            case ItemType.ChipUpgrade:
                // The item stands for material for the chip, so the chip is drawn with a plus in
                // place of its brands.
                ShowChip(UpgradeCardDatabase.Instance.Get(data.TargetID), true);
                break;
            case ItemType.HeroUnlock:
                // A hero has no count. This overrides the one Begin has just shown and also stores
                // 0 as the count.
                RefreshText(0);
                ShowIcon(data.GetSprite());
                bg.Glaze = Config.commonBackground;
                ShowLevel(data.TargetID2);
                break;
            case ItemType.ItemTypeMod or ItemType.ItemTypeModExChange:
                ShowMod(data.Convert2Mod());
                break;
            case ItemType.VA or ItemType.VAExChange:
                ShowArtifact(data.Convert2VA());
                break;
            case ItemType.WeaponUpgrade:
                ShowIcon(data.GetSprite());
                // The rarity is that of the asset the item targets; when there is no such asset,
                // the item's own serves.
                ShowRarity(AssetDatabase.Instance.Get(data.TargetID)?.data.rarity ?? data.DisplayRarity);
                ShowCorner("icons/plus");
                break;
            default:
                ShowCommon(data);
                break;
        }
    }

    /// <summary>A picture alone.</summary>
    public void RefreshUI(Sprite sprite)
    {
        // As the cell is only for display, a click goes to the button of its parent.
        Begin(0, true, null);
        bg.Glaze = Config.commonBackground;
        ShowIcon(sprite);
    }

    /// <summary>Weapons always answer to a click.</summary>
    public void RefreshUI(WeaponData weapon, int count, bool onlyDisplay, Action onClick = null)
    {
        // Item stays null for a weapon, so the default work would open nothing; that is why a
        // missing onClick becomes the weapon's own window.
        Begin(count, false, onClick ?? ShowWeaponDataDetail);
        weaponData = weapon;
        if (weapon == null)
        {
            RefreshUnknowUI(Texts.Get("Kind_Melee"));
            return;
        }

        ShowIcon(TextureManager.Instance.GetLargeSprite(weapon.displayInUISprite));
        ShowRarity(weapon.rarity);
        // Without an asset the stars stay hidden, as Begin left them.
        if (AssetDatabase.Instance.Get(weapon.AssetDataID) is { } asset)
        {
            ShowStars(asset.UpgradeIndex);
        }
    }

    public void RefreshUI(DungeonItemData data, int count, bool onlyDisplay, Action onClick = null)
    {
        // Item is null here too, so a missing onClick needs a window of its own.
        Begin(count, onlyDisplay, onClick ?? ShowItemDataDetail);
        itemData = data;
        if (data == null)
        {
            Log.Error("传入的itemdata为空");
            RefreshUnknowUI(Texts.Get("Kind_Item"));
            return;
        }

        ShowIcon(TextureManager.Instance.GetLargeSprite(data.displayInUISprite));
        ShowRarity(data.rarity);
    }

    public void RefreshUI(UpgradeCardData upgradeCard, int count, bool onlyDisplay) => RefreshUI(upgradeCard, false, count, onlyDisplay, ShowChipDataDetail);

    /// <param name="showScrap">What raises the chip, not the chip itself.</param>
    public void RefreshUI(UpgradeCardData upgradeCard, bool showScrap, int count, bool onlyDisplay, Action onClick)
    {
        // A null onClick leaves a click without effect, since Begin has cleared item and the
        // default work needs it.
        Begin(count, onlyDisplay, onClick);
        ShowChip(upgradeCard, showScrap);
    }

    public void RefreshUI(ModValue modValue, int count, bool onlyDisplay, Action onClick = null)
    {
        Begin(count, onlyDisplay, onClick);
        // The default click goes by the type of item and the flight of the picture needs it as
        // well, so it is looked up from the mod. A null mod asks for id 0.
        item = ItemManager.Instance.GetItem(modValue?.itemID ?? 0);
        ShowMod(modValue);
    }

    public void RefreshUI(VoidArtifactValue voidArtifactValue, int count, bool onlyDisplay, Action onClick = null)
    {
        Begin(count, onlyDisplay, onClick);
        // As with mods, the item behind the relic is what lets the default click find its window.
        item = ItemManager.Instance.GetItem(voidArtifactValue?.itemID ?? 0);
        ShowArtifact(voidArtifactValue);
    }

    private void Begin(int count, bool onlyDisplay, Action onClick)
    {
        SetClick(onlyDisplay, onClick);
        (item, modValue, vdata) = (null, null, null);
        // The count label is not among the parts hidden here; RefreshText shows or hides it by the
        // count.
        HideSpecialNodes();
        RefreshText(count);
    }

    private void ShowCommon(Table.Item data)
    {
        ShowIcon(data.GetSprite());
        ShowRarity(data.DisplayRarity);
        if (GameConfig.Item_Exp_List.Contains(data.ID) || GameConfig.VoidChunk.Contains(data.ID))
        {
            // For these items TargetID holds the amount of experience.
            ShowExperience(data.TargetID);
        }

        // An item that is not in the table gets 0, which hides the stars.
        ShowStars(GameConfig.ItemIDSliveryNum.GetValueOrDefault(data.ID), isFodder: true);
    }

    private void ShowChip(UpgradeCardData card, bool showScrap)
    {
        upgradeCardData = card;
        if (card == null)
        {
            RefreshUnknowUI(Texts.Get("Kind_Chip"));
            return;
        }

        bg.Glaze = Config.commonBackground;
        chipBackground.GameObject.SetActive(true);
        // The frame tells the rarity of a chip, so the glaze stays common and the grade sign stays
        // hidden.
        chipBackground.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[card.rarity];
        ShowIcon(TextureManager.Instance.GetLargeSprite(card.displayInDungeonSprite));
        if (showScrap)
        {
            ShowCorner("icons/plus");
        }
        else
        {
            BrandMarks.Show(brandIcons, card.brands);
        }
    }

    private void ShowMod(ModValue mod)
    {
        modValue = mod;
        // Set before the check for an empty mod, so that an empty cell still gets its glaze.
        bg.Glaze = Config.commonBackground;
        if (mod.IsEmpty())
        {
            return;
        }

        if (mod.GetModData() is not { } data)
        {
            Log.Error("传入的Mod数据为空");
            RefreshUnknowUI(Texts.Get("UI_Mods"));
            return;
        }

        ShowIcon(TextureManager.Instance.GetLargeSprite(data.icon));
        ShowLevel(mod.level);
        // Mods borrow the kind icons of relics. The cast goes by number, so the values of both
        // enums must keep matching.
        ShowKind((VoidArtifactType)data.modType);
        var brands = mod.GetModBrandTypes();
        // Largest value first: 1, 3, 2 becomes 3, 2, 1. The sort works in place on the array that
        // was returned.
        Array.Sort(brands, static (a, b) => b - a);
        BrandMarks.Show(brandIcons, brands);
    }

    private void ShowArtifact(VoidArtifactValue artifact)
    {
        vdata = artifact;
        bg.Glaze = Config.commonBackground;
        if (artifact.IsEmpty())
        {
            return;
        }

        if (artifact.GetArtifactData() is not { } data)
        {
            Log.Error($"id{artifact.id}itemId{artifact.itemID}starNum{artifact.startNum}awakeLevel{artifact.awakeLevel}秘宝数据为空");
            RefreshUnknowUI(Texts.Get("UI_Relics"));
            return;
        }

        ShowIcon(TextureManager.Instance.GetLargeSprite(data.icon));
        ShowRarity(RarityMark.Of(data.rarity));
        // With startNum 5 and awakeLevel 2, the first two stars are orchid and the other three
        // white, or fog for fodder.
        ShowStars(artifact.startNum, artifact.awakeLevel, data.fodderType != VAFodderType.VAFodderTypeNormal);
        // Only a normal relic has a level and a kind to show. Fodder for experience shows what it
        // gives, or 0 without a record; other fodder shows neither.
        if (data.fodderType == VAFodderType.VAFodderTypeNormal)
        {
            ShowLevel(artifact.level);
            ShowKind(data.type);
        }
        else if (data.fodderType == VAFodderType.VAFodderTypeExp)
        {
            ShowExperience(artifact.GetArtifactExp()?.ProvideExp ?? 0);
        }
    }

    private void ShowExperience(int amount)
    {
        // From 10,000 on the division drops the rest: 12,999 becomes 12K, while 9,999 is still
        // written by ToCurrencyFormat.
        expLabel.GameObject.SetActive(true);

        // Beside the sign of the rarity there is room for four digits.
        expLabel.Text = Texts.Format("UI_Unit_Display_Exp", amount < 10_000 ? amount.ToCurrencyFormat() : $"{amount / 1000}K");
    }

    private void ShowKind(VoidArtifactType kind)
    {
        kindIcon.GameObject.SetActive(true);
        kindIcon.Sprite = Sprites.Get(UI.PortraitUIMobileArtifactDetailPanel.TypeIconOf(kind));
    }

    private void ShowCorner(string sprite)
    {
        cornerIcon.GameObject.SetActive(true);
        cornerIcon.Sprite = Sprites.Get(sprite);
    }
}
