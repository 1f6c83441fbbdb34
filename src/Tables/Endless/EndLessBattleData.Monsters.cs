namespace Brindlex.Table;

public partial class EndLessBattleData
{
    /// <summary>Base hit points and damage of the monsters of a grow type, given by its number; null for one without columns.</summary>
    public (int HP, int Damage)? GetMonster(int growType) => growType switch
    {
        0 => (FodderHp, FodderDmg),
        1 => (CannonHp, CannonDmg),
        2 => (AssHp, AssDmg),
        3 => (RangeHp, RangeDmg),
        4 => (MeleeHp, MeleeDmg),
        5 => (StrongHp, StrongDmg),
        6 => (SuperStrongHp, SuperStrongDmg),
        7 => (MeleeS01Hp, MeleeS01Dmg),
        8 => (MeleeS02Hp, MeleeS02Dmg),
        9 => (MeleeS03Hp, MeleeS03Dmg),
        10 => (MeleeS04Hp, MeleeS04Dmg),
        11 => (MeleeS05Hp, MeleeS05Dmg),
        12 => (RangeS01Hp, RangeS01Dmg),
        13 => (RangeS02Hp, RangeS02Dmg),
        14 => (RangeS03Hp, RangeS03Dmg),
        15 => (SpecMon01Hp, SpecMon01Dmg),
        16 => (SpecMon02Hp, SpecMon02Dmg),
        17 => (SpecMon03Hp, SpecMon03Dmg),
        18 => (SpecMon04Hp, SpecMon04Dmg),
        19 => (SpecMon05Hp, SpecMon05Dmg),
        20 => (SpecMon06Hp, SpecMon06Dmg),
        21 => (SpecMon07Hp, SpecMon07Dmg),
        22 => (SpecMon08Hp, SpecMon08Dmg),
        23 => (SpecMon09Hp, SpecMon09Dmg),
        24 => (MinibossHp, MinibossDmg),
        25 => (BossHp, BossDmg),
        _ => null,
    };
}
