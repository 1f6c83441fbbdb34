/*
 * Works out hero figures from what the server told (levels, worn artifacts, mods) and from the
 * game's tables. Nothing is cached: each call reads the present state, so results are right only
 * after the account was copied in. LevelOf feeds slots, attributes and talents alike, and gives 0
 * for a locked hero. Missing table rows mostly count as nothing added instead of causing an error.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using purchase;

namespace GameLogic;

// What the account's progress makes of its heroes.
public sealed partial class PlayerSaveData
{
    /// <summary>What the mods of a hero add to his artifacts of one kind.</summary>
    public readonly record struct ModEnhanceResult(float addHPRatio, float addDamageRatio);

    /// <summary>A hero with his level, relics and mods, without what was bought for all or woken.</summary>
    public readonly record struct HeroAttrOutGame(int hp, int damage);

    /// <summary>
    /// Slots count from 0: with AvailableModSlotNum at 3, slots 0 to 2 are open. A locked hero has
    /// none open, even if heroModInSlot holds mods for him.
    /// </summary>
    public bool IsModSlotUnlock(int hero, int slot) =>
        unlockHeroIndex.Contains(hero) && HeroLevelManager.Instance.GetItem(LevelOf(hero)) is { } row && slot < row.AvailableModSlotNum;

    public HeroAttrOutGame GetFinalHeroAttrOutGame(int hero)
    {
        var super = SuperLevelManager.Instance.GetItem(superLevel.level);
        float hp = 0, damage = 0;
        foreach (var (_, artifact) in voidArtifactOnBody)
        {
            // An artifact without its data or upgrade row adds nothing; the others still count.
            if (artifact.GetArtifactData() is not { } data || artifact.GetArtifactUpgrade() is not { } row)
            {
                continue;
            }

            var mods = GetModEnhanceForArtifact(hero, data.type);
            // The ratios are added together, not multiplied: 0.1 from the super level and 0.2 from
            // mods turn an AddHP of 100 into 130, not 132.
            hp += ((super?.AddHPRatio ?? 0) + (mods.addHPRatio + 1)) * row.AddHP;
            damage += ((super?.AddDamageRatio ?? 0) + (mods.addDamageRatio + 1)) * row.AddDamage;
        }

        var attributes = PrefabDataPlayer.GetPlayerAttribute(hero);
        var level = HeroLevelManager.Instance.GetItem(LevelOf(hero));
        // The artifact sum is cut to a whole number once, at the end: two that give 10.6 each add
        // 21, not 20. Base values and the level's bonus are not scaled by the ratios.
        return new HeroAttrOutGame(
            (attributes?.maxHp ?? 0) + (int)hp + (level?.AddHP ?? 0),
            (attributes?.damage ?? 0) + (int)damage + (level?.AddDamage ?? 0));
    }

    public ModEnhanceResult GetModEnhanceForArtifact(int hero, VoidArtifactType type)
    {
        float hp = 0, damage = 0;
        foreach (var (_, mod) in heroModInSlot.GetValueOrDefault(hero) ?? [])
        {
            foreach (var enhance in mod.GetModUpgrade()?.Enhance ?? [])
            {
                // Two different enums are compared by number, so their values must be kept in
                // step.
                if ((int)enhance.ArtifactEnergyType == (int)type)
                {
                    hp += enhance.AddHPRatio;
                    damage += enhance.AddDamageRatio;
                }
            }
        }

        return new ModEnhanceResult(hp, damage);
    }

    /// <summary>By talent, of all heroes.</summary>
    public Dictionary<int, int> GetAllUnlockTalentLevel()
    {
        var result = new Dictionary<int, int>();
        foreach (var hero in allHeroIndex)
        {
            AddTalentLevels(hero, result);
        }

        return result;
    }

    public Dictionary<int, int> GetUnlockTalentLevel(int hero)
    {
        var result = new Dictionary<int, int>();
        AddTalentLevels(hero, result);
        return result;
    }

    /// <summary>At most one step beyond the talent's last level.</summary>
    public int GetTalentUpgradeLevel(int rootTalent)
    {
        var level = GetAllUnlockTalentLevel().GetValueOrDefault(rootTalent);
        // With 3 upgrades the range is 0 to 4, so 6 becomes 4. A talent that is not in the
        // database keeps its level unclamped.
        return TalentDatabase.Instance?.Get(rootTalent) is { } talent ? Math.Clamp(level, 0, (talent.upgrade?.Length ?? 0) + 1) : level;
    }

    /// <summary>From 0; -1 for an upgrade that was never bought or has no levels.</summary>
    public int GetCommonUpgradeLevelByID(int id)
    {
        if (!commonUpgradeLevelMap.TryGetValue(id, out var level))
        {
            return -1;
        }

        // With 5 levels the highest is 4, so a stored 7 becomes 4; with none the range shrinks to
        // -1. An unknown upgrade keeps the stored number.
        return CommonUpgradeDatabase.Instance?.Get(id) is { } upgrade ? Math.Clamp(level, -1, (upgrade.levelData?.Length ?? 0) - 1) : level;
    }

    private int LevelOf(int hero) => heroLevel.GetValueOrDefault(hero)?.level ?? 0;

    private void AddTalentLevels(int hero, Dictionary<int, int> result)
    {
        if (!GameConfig.HeroLevelToUnlockTalentLevel.TryGetValue(LevelOf(hero), out var levels))
        {
            return;
        }

        var talents = PrefabDataPlayer.GetPlayerData(hero)?.talents ?? [];
        // Talents and levels pair up by position, and the shorter array ends the loop: 4 talents
        // with levels 1, 1, 0 give three entries, one of them at level 0.
        for (var i = 0; i < talents.Length && i < levels.Length; i++)
        {
            // The first hero to bring a talent sets its level; a later hero with the same talent
            // does not change it.
            result.TryAdd(talents[i], levels[i]);
        }
    }
}
