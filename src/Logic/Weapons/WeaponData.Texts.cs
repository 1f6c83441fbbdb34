/*
 * Builds a weapon's display texts from localization keys made of identifyName and a fixed list of
 * endings. The numbers given to Text and Line are positions in keyEndings, so its order must not
 * change without them: 1 is the slogan, 2 to 6 the affixes, 7 to 11 the upgrade affixes and 12 the
 * unlock text.
 */
using System.Globalization;

namespace GameLogic;

public partial class WeaponData
{
    private const string unknown = "?";
    private const string randomSkill = "随机技能";

    private static readonly string[] keyEndings =
    [
        ".Name", ".Slogan", ".AffixDesc1", ".AffixDesc2", ".AffixDesc3", ".AffixDesc4", ".AffixDesc5",
        ".UpgradeAffixDesc1", ".UpgradeAffixDesc2", ".UpgradeAffixDesc3", ".UpgradeAffixDesc4", ".UpgradeAffixDesc5", ".Unlock",
    ];

    public override string LocalizationCategory => "Weapon";

    public override string[] LocalizationKeys => Array.ConvertAll(keyEndings, ending => identifyName + ending);

    /// <summary>
    /// A ratio of 1.2504 is rounded to 1.25 and reads 125%, in the same form under every system
    /// culture.
    /// </summary>
    public string GetWeaponDamageRatioDisplay() =>
        string.Format(CultureInfo.InvariantCulture, "{0:0%}", Math.Round(GetFinalWeaponDamageRatio().AsFloat(), 3));

    /// <summary>The slogan, and a line for every kind of brand mark.</summary>
    public override string LocalizedDescription() => string.Join('\n', [Text(1), .. BrandLines.Of(brands, static brand => brand.ToString())]);

    /// <summary>
    /// Takes 0 to 4; a 5 would already reach the first upgrade line.
    /// </summary>
    public string LocalizedAffix(int index = 0) => Line(index + 2);

    public string LocalizedUpgradeAffix(int index) => Line(index + 7);

    public string LocalizedUnLockDetail() => Text(12);

    /// <summary>
    /// Stays a question mark while the skill is still to be drawn from several.
    /// </summary>
    public string LocalizedSkill() => KnownSkill?.LocalizedName() ?? unknown;

    public string LocalizedWeaponSkillDescription() => KnownSkill?.LocalizedDescription() ?? randomSkill;

    public string WeaponSkillCd() => KnownSkill?.specialAttack.cd.AsFloat().ToString(CultureInfo.InvariantCulture) ?? unknown;

    /// <summary>Empty where the weapon has no such line.</summary>
    private string Line(int key) => Text(key) is var text && !text.EndsWith(LocalizationKeys[key], StringComparison.Ordinal) ? text : "";

    /// <summary>Before it is drawn it is known only when there is no choice.</summary>
    private WeaponSkillData KnownSkill =>
        weaponSkill ?? (fixedWeaponSkill is [var only] ? WeaponSkillDatabase.Instance.Get(only) : null);
}
