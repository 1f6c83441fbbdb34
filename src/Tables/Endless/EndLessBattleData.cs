using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A level of the endless mode: the monsters' strength, what the player starts with and the awards.</summary>
[Table(nameof(Level))]
public partial class EndLessBattleData
{
    public int Level { get; set; }

    // Base hit points, then base damage, for every class of monster in the order of their grow types.
    public int FodderHp { get; set; }
    public int CannonHp { get; set; }
    public int AssHp { get; set; }
    public int RangeHp { get; set; }
    public int MeleeHp { get; set; }
    public int StrongHp { get; set; }
    public int SuperStrongHp { get; set; }
    public int MeleeS01Hp { get; set; }
    public int MeleeS02Hp { get; set; }
    public int MeleeS03Hp { get; set; }
    public int MeleeS04Hp { get; set; }
    public int MeleeS05Hp { get; set; }
    public int RangeS01Hp { get; set; }
    public int RangeS02Hp { get; set; }
    public int RangeS03Hp { get; set; }
    public int SpecMon01Hp { get; set; }
    public int SpecMon02Hp { get; set; }
    public int SpecMon03Hp { get; set; }
    public int SpecMon04Hp { get; set; }
    public int SpecMon05Hp { get; set; }
    public int SpecMon06Hp { get; set; }
    public int SpecMon07Hp { get; set; }
    public int SpecMon08Hp { get; set; }
    public int SpecMon09Hp { get; set; }
    public int MinibossHp { get; set; }
    public int BossHp { get; set; }
    public int FodderDmg { get; set; }
    public int CannonDmg { get; set; }
    public int AssDmg { get; set; }
    public int RangeDmg { get; set; }
    public int MeleeDmg { get; set; }
    public int StrongDmg { get; set; }
    public int SuperStrongDmg { get; set; }
    public int MeleeS01Dmg { get; set; }
    public int MeleeS02Dmg { get; set; }
    public int MeleeS03Dmg { get; set; }
    public int MeleeS04Dmg { get; set; }
    public int MeleeS05Dmg { get; set; }
    public int RangeS01Dmg { get; set; }
    public int RangeS02Dmg { get; set; }
    public int RangeS03Dmg { get; set; }
    public int SpecMon01Dmg { get; set; }
    public int SpecMon02Dmg { get; set; }
    public int SpecMon03Dmg { get; set; }
    public int SpecMon04Dmg { get; set; }
    public int SpecMon05Dmg { get; set; }
    public int SpecMon06Dmg { get; set; }
    public int SpecMon07Dmg { get; set; }
    public int SpecMon08Dmg { get; set; }
    public int SpecMon09Dmg { get; set; }
    public int MinibossDmg { get; set; }
    public int BossDmg { get; set; }

    /// <summary>Text about the build the level is made for.</summary>
    public string Build { get; set; }

    // What the first player starts with: chips, weapon, item and bomb mod; 0 means none of the latter two.
    public List<int> ChipSet { get; set; }
    public int Weapon { get; set; }
    public int Item { get; set; }
    public int BombMod { get; set; }

    /// <summary>Index of the hero that gets the two bonuses; one that no hero has means none.</summary>
    public int SpecifiedCharacter { get; set; }

    public int SpecifiedCharacterAddHP { get; set; }
    public int SpecifiedCharacterAddAttack { get; set; }

    /// <summary>Chapter id of the level, 20000 and the level's number.</summary>
    public int Chapter { get; set; }

    /// <summary>Time limit in seconds.</summary>
    public int TimeStar1 { get; set; }

    public int TimeStar2 { get; set; }
    public int TimeStar3 { get; set; }
    public int ScoreStar1 { get; set; }
    public int ScoreStar2 { get; set; }
    public int ScoreStar3 { get; set; }
    [RefersTo(typeof(Item))] public List<int> Star0Reward { get; set; }
    [OneForEach(nameof(Star0Reward))] public List<int> Star0RewardNum { get; set; }

    // Items of the first star's award and their counts; the others follow.
    [RefersTo(typeof(Item))] public List<int> Star1Reward { get; set; }
    [OneForEach(nameof(Star1Reward))] public List<int> Star1RewardNum { get; set; }
    [RefersTo(typeof(Item))] public List<int> Star2Reward { get; set; }
    [OneForEach(nameof(Star2Reward))] public List<int> Star2RewardNum { get; set; }
    [RefersTo(typeof(Item))] public List<int> Star3Reward { get; set; }
    [OneForEach(nameof(Star3Reward))] public List<int> Star3RewardNum { get; set; }
    [RefersTo(typeof(Item))] public List<int> SpecifiedCharacterReward { get; set; }
    [OneForEach(nameof(SpecifiedCharacterReward))] public List<int> SpecifiedCharacterRewardNum { get; set; }
}
