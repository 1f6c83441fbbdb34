/*
 * Slots for the things of a run, and the box that tells of the one selected. Each Show of
 * UIInventorySlot draws the picture and stores in tell how to describe the thing. OnSelect runs
 * that action, which fills the UIThingDetail given to Show. Many slots can share one detail box,
 * which then holds whatever was selected last.
 */
using System;
using System.Globalization;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells more of a thing in a list.</summary>
public sealed class UIThingDetail : Component
{
    public Label dtName;
    public Label dtLabel;

    // Numbers with a picture each; seen where they mean something
    public GameObject dtDamage;
    public GameObject dtCD;
    public GameObject dtEnergyCost;
    public GameObject dtVitalityCost;

    /// <summary>
    /// Text is always set; each number is optional, and null hides its box.
    /// </summary>
    public void Show(string name, string text, string damage = null, string seconds = null, string vitality = null, string energy = null)
    {
        (dtName.Text, dtLabel.Text) = (name, text);
        ShowNumber(dtDamage, damage);
        ShowNumber(dtCD, seconds);
        ShowNumber(dtVitalityCost, vitality);
        ShowNumber(dtEnergyCost, energy);
    }

    /// <summary>What chance added to a weapon stands out.</summary>
    public void Show(WeaponData weapon)
    {
        // The weapon's own lines come first, then one coloured line for each affix.
        var lines = UIMobileWeaponInfo.LinesOf(weapon).Concat(weapon.randomWeaponAffix.Select(static affix => Chance(affix.LocalizedName())));
        var name = UIMobileWeaponInfo.NameOf(weapon);
        // The name is coloured as soon as there is one affix. The no-break space keeps the mark on
        // the same line as the first word after it.
        Show(weapon.randomWeaponAffix.Count > 0 ? Chance(name) : name, string.Join('\n', lines.Select(static line => "▪\u00A0" + line)), weapon.GetWeaponDamageRatioDisplay(), SkillTexts.Of(weapon).CoolDown);

        static string Chance(string text) => $"<color=marigold>{text}</color>";
    }

    private static void ShowNumber(GameObject box, string value)
    {
        // Only null hides the box; an empty string would leave its picture standing alone.
        box.SetActive(value != null);
        // The box may just have been switched off, and true lets the search find labels that are
        // inactive.
        box.GetComponentInChildren<Label>(true).Text = value;
    }
}

/// <summary>A thing of a run. Whoever stands on it, with keys or the pointer, is told more.</summary>
public sealed class UIInventorySlot : Component, ISelect
{
    /// <summary>
    /// Describes the thing shown last; null until the first Show that has something to tell.
    /// </summary>
    private Action tell;

    private PortraitUIMobileUnitDisplay Picture => GetComponent<PortraitUIMobileUnitDisplay>();

    /// <param name="item">None hides the slot.</param>
    /// <param name="seconds">Between two uses; 0 where it does not matter.</param>
    /// <param name="owner">Some pay less for a use than others.</param>
    public void Show(DungeonItemData item, UIThingDetail detail, float seconds = 0, Player owner = null)
    {
        // With null neither branch below runs, so the slot is only hidden.
        GameObject.SetActive(item != null);
        // Weapons have to be tested first, for they are items too. Their own text brings damage
        // and cooldown, so seconds and owner play no part here.
        if (item is WeaponData weapon)
        {
            tell = () => detail.Show(weapon);
            Picture.RefreshUI(weapon, 0, false, OnSelect);
        }
        else if (item != null)
        {
            // Built when the slot is selected and not when it is drawn, so the vitality cost is
            // worked out for the owner as he is then. For seconds, 7.25 reads "7.25", 6 reads "6",
            // and 0 gives null and hides the box.
            tell = () => detail.Show(
                item.LocalizedName(), item.LocalizedDescription(), null, seconds > 0 ? Texts.Format("Info_Cooldown", seconds.ToString("0.##", CultureInfo.InvariantCulture)) : null,
                (item as ConsumableItemData)?.GetVitalityCost(owner).ToString(CultureInfo.InvariantCulture), EnergyOf(item));
            Picture.RefreshUI(item, 0, false, OnSelect);
        }
    }

    /// <summary>
    /// Null for whatever is not consumable or costs no energy, so that its box stays hidden.
    /// </summary>
    private static string EnergyOf(DungeonItemData item) =>
        (item as ConsumableItemData)?.CostOf(AttributeType.Energy) is > 0 and var energy ? StringPool.GetCachedString(energy) : null;

    public void Show(UpgradeCardData card, UIThingDetail detail)
    {
        tell = () => detail.Show(card.LocalizedName(), card.LocalizedDescription());
        Picture.RefreshUI(card, false, 0, false, OnSelect);
    }

    /// <summary>With the marks that it has by now.</summary>
    public void Show(UpgradeCard card, UIThingDetail detail)
    {
        tell = () => detail.Show(card.LocalizedName(), card.LocalizedDescription());
        // The marks go into the picture through a data object made from the card, while the text
        // above is asked of the card itself.
        Picture.RefreshUI(card.DataWithBrands(), false, 0, false, OnSelect);
    }

    public void Show(PrefabDataPlayer hero, UIThingDetail detail)
    {
        tell = () => detail.Show(Localization.Get(hero.name), Localization.Get(hero.description));
        // Only the picture is given here, without OnSelect as its click action.
        Picture.RefreshUI(TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[hero.heroIndex]));
    }

    public void Show(Table.Item item, int count, UIThingDetail detail)
    {
        tell = () => detail.Show(item.Name, item.Desc);
        Picture.RefreshUI(item, count, false, OnSelect);
    }

    public void OnSelect() => tell?.Invoke();
}
