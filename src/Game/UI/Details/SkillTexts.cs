using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What there is to say of a weapon's special attack. A weapon that nobody has found yet may still get any of several.</summary>
/// <param name="CoolDown">Nothing while it is open which it will be.</param>
public readonly record struct SkillTexts(string Name, string Description, string CoolDown)
{
    public static SkillTexts Of(WeaponData weapon) => weapon.weaponSkill != null || weapon.fixedWeaponSkill.Length == 1
        ? new(weapon.LocalizedSkill(), weapon.LocalizedWeaponSkillDescription(), Texts.Format("Info_Cooldown", weapon.WeaponSkillCd()))
        : new(Texts.Get("Info_AnySkill"), Texts.Get("Info_AnySkill_Text"), null);
}
