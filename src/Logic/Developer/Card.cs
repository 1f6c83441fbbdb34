using System.Linq;

namespace GameLogic;

/// <summary>Whatever a player can choose, wear, hold or use, as something to try: how a hero gets it and how he loses it again.</summary>
public sealed record Card(int Id, string Name)
{
    private static readonly Dictionary<string, Func<IEnumerable<Card>>> kinds = new()
    {
        ["chips"] = static () => UpgradeCardDatabase.Instance.objects.Values.Where(static chip => chip.type != UpgradeCardType.Curse).Select(Chip),
        ["curses"] = static () => UpgradeCardDatabase.Instance.objects.Values.Where(static chip => chip.type == UpgradeCardType.Curse).Select(Chip),
        ["talents"] = static () => TalentDatabase.Instance.objects.Values.Select(static talent => OfTalent(talent, 0)),
        ["relics"] = static () => VoidArtifactDatabase.Instance.objects.Values.Select(Relic),
        ["mods"] = static () => ModDatabase.Instance.objects.Values.Select(static mod => new Card(mod.DataId, mod.identifyName) { PutOn = hero => Carry<Mod, ModSaveData>(hero.AddMod(mod.DataId, default), static now => now.Mods) }),
        ["brands"] = static () => BrandDatabase.Instance.objects.Values.Select(static brand => new Card(brand.DataId, brand.identifyName) { PutOn = hero => Carry<Brand, BrandSaveData>(hero.AddBrand(brand.DataId, default), static now => now.Brands) }),
        ["items"] = static () => AssetDatabase.Instance.GetAllItem(false).Select(static item => new Card(item.DataId, item.data.identifyName) { Item = item.DataId, Without = new Card(0, "no item") { Item = 0 } }),
        ["weapons"] = static () => Weapons.Select(static weapon => new Card(weapon.DataId, weapon.data.identifyName) { Weapon = () => weapon, Without = new Card(0, "bare hands") { Weapon = static () => null } }),
        ["specials"] = static () => Weapons.SelectMany(static weapon => ((WeaponData)weapon.data).fixedWeaponSkill.Select(skill => (skill, weapon))).DistinctBy(static pair => pair.skill).Select(static pair => Special(WeaponSkillDatabase.Instance.Get(pair.skill), pair.weapon)),
        ["affixes"] = static () => WeaponAffixDatabase.Instance.objects.Values.Select(OfAffix),
        ["bombs"] = static () => AssetDatabase.Instance.objects.Values.Where(static asset => asset.data is BombModData).Select(static bomb => new Card(bomb.DataId, bomb.data.identifyName) { PutOn = hero => Bomb(hero, bomb), Unjudged = bomb.DataId == GameConfig.Instance.defaultBombMod ? "what everybody throws" : null, Without = new Card(0, "the usual bomb") { PutOn = static hero => Bomb(hero, null) } }),
    };

    public static Card Nothing { get; } = new(0, "nothing");

    public static IReadOnlyCollection<string> Kinds => kinds.Keys;

    /// <summary>The agent that has it.</summary>
    public int Agent { get; init; }

    /// <summary>Gives it to a hero, and tells how to take it off again.</summary>
    public Func<Player, Action<Player>> PutOn { get; init; } = static _ => static _ => { };

    /// <summary>Marks that it brings along; they do something of their own.</summary>
    public BrandType[] Marks { get; init; } = [];

    /// <summary>The weapon to try it with; nothing given, any will do.</summary>
    public Func<AssetData> Weapon { get; init; }

    /// <summary>What it gives to any weapon of the right kind.</summary>
    public WeaponAffixData Affix { get; init; }

    /// <summary>The item to try it with; nothing given, any will do.</summary>
    public int? Item { get; init; }

    /// <summary>What a hero has who does not have it.</summary>
    public Card Without { get; init; } = Nothing;

    /// <summary>Its level below, which must be worth less.</summary>
    public int Below { get; init; }

    /// <summary>Why a trial cannot tell whether it does anything; nothing for most.</summary>
    public string Unjudged { get; init; }

    private static IEnumerable<AssetData> Weapons => AssetDatabase.Instance.objects.Values.Where(static asset => asset.data is WeaponData { fixedWeaponSkill.Length: > 0 } && asset.IsRootAsset);

    public static IEnumerable<Card> All(string kind) => kinds[kind]();

    private static Card Chip(UpgradeCardData chip) => new(chip.DataId, chip.identifyName)
    {
        Below = chip.PreLevelCardID,
        Marks = chip.brands ?? [],
        Unjudged = chip.onlyForMultiplay ? "needs company" : null,
        PutOn = hero =>
        {
            hero.AddUpgradeCard(chip.DataId, true, default);
            return now => now.RemoveUpgradeCardById(chip.DataId, true, FP.Zero, true);
        },
    };

    /// <summary>A talent rests on those that its agent woke before it.</summary>
    private static Card OfTalent(TalentData talent, int relic)
    {
        var agent = talent.DataId / 1000 - 1;
        var root = talent.RootID;
        var before = TalentDatabase.Instance.objects.Values.Where(other => other.IsRoot && other.DataId / 1000 - 1 == agent && other.DataId < root).Select(static other => other.DataId).ToArray();
        return new Card(talent.DataId, talent.identifyName)
        {
            Agent = agent,
            Below = talent.PreLevelID,
            PutOn = hero => Wake(hero, [.. before, talent.DataId], relic),
            Without = new Card(0, $"before {root}") { Agent = agent, PutOn = hero => Wake(hero, before, 0) },
        };
    }

    /// <param name="relic">Worn with the last of them; 0 for none.</param>
    private static Action<Player> Wake(Player hero, int[] talents, int relic)
    {
        var woken = Array.ConvertAll(talents, id => Carry<Talent, TalentSaveData>(
            hero.AddTalent(id, new TalentSaveData { voidArtifact = relic > 0 && id == talents[^1] ? [relic] : null }), static now => now.Talents));
        return now => Array.ForEach(woken, takeOff => takeOff(now));
    }

    private static Card Relic(VoidArtifactData relic)
    {
        if (!relic.specifyTalent)
        {
            var unjudged = relic.affixData == null ? "only feeds others" : Array.Exists(relic.affixData, static affix => affix.condition is OnPlayerInSpecialRoomData) ? "needs the last fights of a floor" : null;
            return new Card(relic.DataId, relic.identifyName) { Unjudged = unjudged, Below = relic.PreLevelID, PutOn = hero => Carry<VoidArtifact, VoidArtifactSaveData>(hero.AddVoidArtifact(relic.DataId, 1, default), static now => now.VoidArtifacts) };
        }

        var talent = TalentDatabase.Instance.Get(relic.targetRootTalent);
        return OfTalent(talent, relic.DataId) with { Id = relic.DataId, Name = relic.identifyName, Below = relic.PreLevelID, Without = OfTalent(talent, 0) };
    }

    private static Card Special(WeaponSkillData skill, AssetData weapon) => new(skill.DataId, skill.identifyName)
    {
        Weapon = () => Armed(weapon, skill, null),
        Without = new Card(0, $"{weapon.data.identifyName} alone") { Weapon = () => Armed(weapon, null, null) },
    };

    /// <summary>With the weapon or special attack that it belongs to, or one that may have it.</summary>
    private static Card OfAffix(WeaponAffixData affix)
    {
        var all = Weapons.SelectMany(static weapon => ((WeaponData)weapon.data).fixedWeaponSkill.Select(skill => (weapon, data: (WeaponData)weapon.data, skill: WeaponSkillDatabase.Instance.Get(skill)))).ToList();
        var place = all.FindIndex(pair => pair.data.fixedWeaponAffix.Contains(affix.DataId) || pair.skill.fixedWeaponAffix.Contains(affix.DataId));
        var (weapon, _, skill) = all[place >= 0 ? place : all.FindIndex(pair => MethodExtension.LayerInMask((int)pair.data.weaponType, affix.weaponTypeMask))];
        var bare = new WeaponSkillData { identifyName = skill.identifyName, specialAttack = skill.specialAttack };
        return new Card(affix.DataId, affix.identifyName)
        {
            Affix = affix,
            Weapon = () => Armed(weapon, bare, affix),
            Without = new Card(0, $"{weapon.data.identifyName} with {skill.identifyName}") { Weapon = () => Armed(weapon, bare, null) },
        };
    }

    private static AssetData Armed(AssetData weapon, WeaponSkillData skill, WeaponAffixData affix)
    {
        var copy = (AssetData)weapon.Clone();
        var data = (WeaponData)copy.data;
        data.weaponSkill = skill;

        // It has seen many fights.
        data.normalAttackCount = 1000;
        data.fixedWeaponAffix = [];
        data.randomWeaponAffix = affix == null ? [] : [affix];
        return copy;
    }

    private static Action<Player> Bomb(Player hero, AssetData bomb)
    {
        hero.SetBombMod((AssetData)bomb?.Clone(), false);
        return static _ => { };
    }

    /// <summary>Whatever was not put on need not be taken off.</summary>
    private static Action<Player> Carry<T, TSave>(T carrier, Func<Player, List<T>> held) where T : AffixCarrier<TSave> => now =>
    {
        if (carrier != null && held(now).Find(other => other.DataId == carrier.DataId) is { } there)
        {
            there.OnRemove(now);
            held(now).Remove(there);
        }
    };
}
