/*
 * Fills a weapon's page: name, description, special attack, damage and a line for each affix.
 * RefreshUI does it in one pass and may be called again for another weapon, as the affix lines of
 * the last call are kept in a list and destroyed first. Damage comes from GetDamage, which needs
 * somebody's attributes; without them the weapon's ratio takes its place. The static helpers give
 * name, lines and damage without the component, and the special attack is worded by SkillTexts.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Which damage of a weapon a screen tells.</summary>
public enum WeaponDamageDisplayType
{
    /// <summary>
    /// GetDamage has no case for this value and returns null, which makes RefreshUI show the ratio
    /// as the main figure.
    /// </summary>
    Ratio = 0,
    PanelDamageInGame = 1,
    PanelDamageOutGame = 2,
    WeaponDamage = 3,
    BaseDamage = 4,
}

/// <summary>All there is to say of a weapon, in the hands of somebody with the given attributes.</summary>
public sealed class UIMobileWeaponInfo : Component
{
    /// <summary>
    /// Affixes are asked for by index 0 to 4, and empty texts are dropped, so a weapon with two
    /// affixes yields two lines.
    /// </summary>
    private const int MostAffixes = 5;

    public PortraitUIMobileUnitDisplay weaponSlot;
    public Label nameLabel;
    [Optional] public Label slogan;
    public Label attackLabel;
    public Label attackRatioLabel;
    public Label skillLabel;
    public Label skillDesc;
    public Label cdLabel;

    /// <summary>A line for each affix; its parent is the list. What a tool added stands out.</summary>
    public GameObject affixtemplate;
    public GameObject randomAffixtemplate;

    private readonly List<GameObject> spawned = [];

    /// <param name="attributes">None leaves only the weapon's own ratio.</param>
    public void RefreshUI(ActorAttribute attributes, WeaponData weapon, WeaponDamageDisplayType type, bool showRandomAffix)
    {
        weaponSlot.RefreshUI(weapon, 0, true, static () => { });
        nameLabel.Text = NameOf(weapon);
        if (slogan != null)
        {
            slogan.Text = weapon.LocalizedDescription();
        }

        ShowSkill(weapon);
        attackRatioLabel.Text = weapon.GetWeaponDamageRatioDisplay();
        // The ratio label has to be filled before this line, which falls back on its text when
        // GetDamage gives null.
        attackLabel.Text = GetDamage(attributes, weapon, type)?.ToString(CultureInfo.InvariantCulture) ?? attackRatioLabel.Text;
        // The ratio is hidden when it would only repeat the main figure, as it does after that
        // fallback.
        attackRatioLabel.GameObject.SetActive(attackLabel.Text != attackRatioLabel.Text);
        ShowAffixes(weapon, showRandomAffix);
    }

    /// <summary>With what it was raised by.</summary>
    internal static string NameOf(WeaponData weapon) => weapon.LocalizedName() + (weapon.Level > 1 ? $" +{weapon.Level - 1}" : "");

    /// <summary>What every weapon of that kind does.</summary>
    internal static IEnumerable<string> AffixesOf(WeaponData weapon) =>
        Enumerable.Range(0, MostAffixes).Select(weapon.LocalizedAffix).Where(static text => !string.IsNullOrEmpty(text));

    /// <summary>All that there is to say of it but what chance has added.</summary>
    internal static IEnumerable<string> LinesOf(WeaponData weapon)
    {
        var skill = SkillTexts.Of(weapon);
        // The order is description, affixes, special attack. Only the affixes are checked for
        // empty text.
        return AffixesOf(weapon).Prepend(weapon.LocalizedDescription()).Append(Texts.Format("UI_Named", skill.Name, skill.Description));
    }

    /// <summary>
    /// Null means there is no figure to tell: either nobody's attributes were given or the type has
    /// no case below.
    /// </summary>
    internal static int? GetDamage(ActorAttribute attributes, WeaponData weapon, WeaponDamageDisplayType type) => attributes == null ? null : type switch
    {
        WeaponDamageDisplayType.PanelDamageInGame => attributes.GetPanelDamageInGame(weapon.IsRangeWeapon, weapon.GetFinalWeaponDamageRatio()),
        WeaponDamageDisplayType.PanelDamageOutGame => attributes.GetPanelDamageOutGame(),
        WeaponDamageDisplayType.WeaponDamage => attributes.GetWeaponDamage(weapon.IsRangeWeapon, weapon.GetFinalWeaponDamageRatio()),
        WeaponDamageDisplayType.BaseDamage => attributes.damage,
        _ => null,
    };

    private void ShowSkill(WeaponData weapon)
    {
        var skill = SkillTexts.Of(weapon);
        (skillLabel.Text, skillDesc.Text, cdLabel.Text) = skill;
        // The parent is switched, not the label, so whatever stands around the cooldown goes with
        // it. SkillTexts leaves the cooldown null while the special attack is still open.
        cdLabel.Transform.Parent.GameObject.SetActive(skill.CoolDown != null);
    }

    private void ShowAffixes(WeaponData weapon, bool showRandomAffix)
    {
        // Only copies made by AddLine are in this list, so the templates survive to be copied
        // again.
        spawned.ForEach(static line => GameObject.Destroy(line));
        spawned.Clear();
        foreach (var affix in AffixesOf(weapon))
        {
            AddLine(affixtemplate, affix);
        }

        foreach (var affix in showRandomAffix ? weapon.randomWeaponAffix : [])
        {
            // Both templates are compared by the affix's DataId; one that a tool added gets the
            // template that stands out.
            AddLine(weapon.AffixesFromTool.Contains(affix.DataId) ? randomAffixtemplate : affixtemplate, affix.LocalizedName());
        }
    }

    private void AddLine(GameObject template, string text)
    {
        var line = GameObject.Instantiate(template, template.Transform.Parent);
        line.GetComponentInChildren<Label>(true).Text = text;
        // The copy is turned on here whatever state the template is in, and is then remembered for
        // the next clearing.
        line.SetActive(true);
        spawned.Add(line);
    }
}
