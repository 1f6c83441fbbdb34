/*
 * Turns a player's void artifacts and levels into energy per kind, and one artifact into whole hit
 * points and damage. UpgradeOf is the common gate: it finds the table row for an artifact, and an
 * artifact without a row adds nothing. Energy starts from the super level and hero level rows,
 * then adds each artifact's own number and, when a kind is asked for, what awakening feeds to it.
 * Nothing is stored here, so every call computes anew from the account or the arguments.
 */
using Brindlex.Table;
using purchase;

namespace GameLogic;

public struct ModEnhanceResult
{
    /// <summary>
    /// Shares on top of one, summed over mods: 0.1 stands for a tenth more, and the default of zero
    /// changes nothing.
    /// </summary>
    public FP addHPRatio;
    public FP addDamageRatio;
}

/// <summary>What void artifacts give beside their affixes: energy for talents, hit points and damage.</summary>
public partial class Player
{
    public int GetVoidArtifactEnergy(VoidArtifactEnergyType type)
    {
        var account = GameManager.Instance.allPlayerUnlockData[PlayerIndex];
        return account == null ? 0 : GetVoidArtifactEnergy(type, account.heroLevel, account.superLevel, account.voidArtifact);
    }

    public static int GetVoidArtifactEnergy(VoidArtifactEnergyType type, int heroLevel, int superLevel, Dictionary<int, VoidArtifactValue> artifacts)
    {
        var super = SuperLevelManager.Instance.GetItem(superLevel);
        var hero = HeroLevelManager.Instance.GetItem(heroLevel);
        // A level without a row, or a row that does not list the kind, counts as zero.
        var sum = NumberOf(type, super?.ArtifactEnergyType, super?.ArtifactEnergyNum) + NumberOf(type, hero?.ArtifactEnergyType, hero?.ArtifactEnergyNum);
        foreach (var slot in Sorted(artifacts?.Keys))
        {
            if (UpgradeOf(artifacts[slot]) is { } upgrade)
            {
                // The artifact's own energy counts only for its own kind, but awakening is asked
                // in any case, since it may feed a kind other than the artifact's.
                sum += upgrade.Type == type ? upgrade.EnergyNum : 0;
                sum += AwakeEnergy(type, artifacts[slot].awakeLevel, upgrade);
            }
        }

        return sum;
    }

    /// <summary>Of every kind.</summary>
    public int GetAllVoidArtifactEnergy()
    {
        if (GameManager.Instance.allPlayerUnlockData[PlayerIndex] is not { } account)
        {
            return 0;
        }

        var sum = 0;
        // All numbers of the row are added without looking at their kinds.
        SuperLevelManager.Instance.GetItem(account.superLevel)?.ArtifactEnergyNum?.ForEach(number => sum += number);
        HeroLevelManager.Instance.GetItem(account.heroLevel)?.ArtifactEnergyNum?.ForEach(number => sum += number);
        foreach (var artifact in account.voidArtifact?.Values ?? (IEnumerable<VoidArtifactValue>)[])
        {
            sum += UpgradeOf(artifact)?.EnergyNum ?? 0;
        }

        return sum;
    }

    /// <summary>What an artifact adds to the hero's hit points and damage.</summary>
    public static void GetVoidArtifactAttrEnhance(VoidArtifactValue value, int superLevel, Dictionary<HeroInfoModSlotKey, ModValue> mods, out int addHP, out int addDamage)
    {
        // Both results are set first, so an empty slot or an unknown item leaves them at zero.
        addHP = 0;
        addDamage = 0;
        if (UpgradeOf(value) is not { } upgrade)
        {
            return;
        }

        var super = SuperLevelManager.Instance.GetItem(superLevel);
        var awake = FP.One + (FP)(VoidArtifactAwakeConfigManager.Instance.GetItem(value.awakeLevel, upgrade.Type, upgrade.Rarity)?.AddAttrRatio ?? 0);
        var mod = GetModEnhanceForArtifact(upgrade.Type, mods);
        // Mod and super level shares add up, then awakening multiplies the sum. With AddHP 100,
        // awakening 0.2, mods 0.1 and super level 0.05 it is 100 * 1.2 * 1.15 = 138.
        addHP = LSMath.WholeUp(upgrade.AddHP * awake * (FP.One + mod.addHPRatio + (super?.AddHPRatio ?? 0)));
        addDamage = LSMath.WholeUp(upgrade.AddDamage * awake * (FP.One + mod.addDamageRatio + (super?.AddDamageRatio ?? 0)));
    }

    public static ModEnhanceResult GetModEnhanceForArtifact(VoidArtifactEnergyType type, Dictionary<HeroInfoModSlotKey, ModValue> mods)
    {
        var result = default(ModEnhanceResult);
        foreach (var value in mods?.Values ?? (IEnumerable<ModValue>)[])
        {
            // A mod whose item or data cannot be found is passed over; the others still count.
            if (ItemManager.Instance.GetItem(value.itemID) is not { } item || ModDatabase.Instance.Get(item.TargetID) is not { } mod)
            {
                continue;
            }

            var row = ModUpgradeManager.Instance.GetItem(value.level, (Brindlex.Table.ModType)mod.modType, mod.enhanceType);
            // One row may raise several kinds, so entries for other kinds are skipped and matching
            // ones add up.
            foreach (var enhance in row?.Enhance ?? [])
            {
                if (enhance.ArtifactEnergyType == type)
                {
                    result.addHPRatio += enhance.AddHPRatio;
                    result.addDamageRatio += enhance.AddDamageRatio;
                }
            }
        }

        return result;
    }

    /// <summary>The row of an artifact's level and stars; none for an empty slot.</summary>
    internal static VoidArtifactUpgrade UpgradeOf(VoidArtifactValue value) =>
        value is not (null or { level: 0, itemID: 0 }) && ItemManager.Instance.GetItem(value.itemID) is { } item && VoidArtifactDatabase.Instance.Get(item.TargetID) is { } artifact
            ? VoidArtifactUpgradeManager.Instance.GetItem(value.level, value.startNum, artifact.rarity, (VoidArtifactEnergyType)artifact.type)
            : null;

    /// <summary>An awakened artifact may also feed other kinds.</summary>
    private static int AwakeEnergy(VoidArtifactEnergyType type, int awakeLevel, VoidArtifactUpgrade upgrade)
    {
        if (VoidArtifactAwakeConfigManager.Instance.GetItem(awakeLevel, upgrade.Type, upgrade.Rarity) is not { } awake)
        {
            return 0;
        }

        var ratio = FP.Zero;
        // Types and ratios are parallel lists, so each type needs a ratio at the same index. A
        // kind listed twice gets both: 0.25 and 0.25 of 10 energy give 5.
        for (var i = 0; i < awake.AddEnergysType.Count; i++)
        {
            ratio += awake.AddEnergysType[i] == type ? awake.AddEnergysRatio[i] : FP.Zero;
        }

        return LSMath.WholeUp(ratio * upgrade.EnergyNum);
    }

    private static int NumberOf(VoidArtifactEnergyType type, List<VoidArtifactEnergyType> types, List<int> numbers)
    {
        // Only the first entry of a kind counts, and numbers must reach at least as far as types.
        // A missing list gives -1 and so zero.
        var place = types?.IndexOf(type) ?? -1;
        return place < 0 ? 0 : numbers[place];
    }
}
