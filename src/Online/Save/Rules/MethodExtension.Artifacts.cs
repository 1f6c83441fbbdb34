using System;
using Brindlex.Table;
using GameLogic;

namespace purchase;

// What the hall shows and allows with a void artifact. The server decides when it is done.
public static partial class MethodExtension
{
    public static bool IsEmpty(this VoidArtifactValue artifact) => artifact is null or { itemID: 0, level: 0 };

    /// <summary>The very same artifact, whatever has become of it.</summary>
    public static bool Equal(this VoidArtifactValue artifact, VoidArtifactValue other) => artifact.id == other.id && artifact.itemID == other.itemID;

    public static VoidArtifactData GetArtifactData(this VoidArtifactValue artifact) =>
        ItemManager.Instance.GetItem(artifact.itemID) is { } item ? VoidArtifactDatabase.Instance?.Get(item.TargetID) : null;

    public static VoidArtifactAscend GetAscend(this VoidArtifactValue artifact) =>
        artifact.GetArtifactData() is { } data ? VoidArtifactAscendManager.Instance.GetItem(artifact.startNum, data.rarity) : null;

    public static VoidArtifactAwakeConfig GetAwakeConfig(this VoidArtifactValue artifact) =>
        artifact.GetArtifactData() is { } data ? VoidArtifactAwakeConfigManager.Instance.GetItem(artifact.awakeLevel, (VoidArtifactEnergyType)data.type, data.rarity) : null;

    public static VoidArtifactAwake GetNextAwake(this VoidArtifactValue artifact) => VoidArtifactAwakeManager.Instance.GetItem(artifact.awakeLevel + 1);

    public static VoidArtifactUpgrade GetArtifactUpgrade(this VoidArtifactValue artifact) => artifact.GetArtifactData() is { } data
        ? VoidArtifactUpgradeManager.Instance.GetItem(artifact.level, artifact.startNum, data.rarity, (VoidArtifactEnergyType)data.type)
        : null;

    public static VoidArtifactExp GetArtifactExp(this VoidArtifactValue artifact) => !artifact.IsEmpty() && artifact.GetArtifactData() is { } data
        ? VoidArtifactExpManager.Instance.GetItem(artifact.level, data.rarity, data.fodderType)
        : null;

    /// <summary>The last level of the artifact's affixes that there is beyond the given one.</summary>
    public static VoidArtifactData GetMaxAffixLevel(this VoidArtifactData data, int level)
    {
        while (VoidArtifactDatabase.Instance.GetByLevel(data.RootID, ++level) is { } next)
        {
            data = next;
        }

        return data;
    }

    /// <summary>With the stars that it has.</summary>
    public static int GetMaxLevel(this VoidArtifactValue artifact) => artifact.GetAscend()?.MaxLevel ?? 1;

    /// <summary>With all stars that its rarity can have.</summary>
    public static int GetRarityMaxLevel(this VoidArtifactValue artifact) =>
        artifact.GetArtifactData() is { } data && GameConfig.VoidArtifactMaxLevel.TryGetValue(data.rarity, out var level) ? level : 1;

    public static bool CanStepUp(this VoidArtifactValue artifact) => !artifact.IsEmpty() && artifact.level == artifact.GetMaxLevel();

    public static bool CanBeLevelUp(this VoidArtifactValue artifact) => artifact.GetArtifactData() is { fodderType: not VAFodderType.VAFodderTypeAscend };

    public static bool CheckCassetteEnough(this VoidArtifactExp row) => PlayerSaveData.Current.cassette.Value >= row.CostCassette;

    public static bool CheckCassetteEnough(this VoidArtifactAscend row) => PlayerSaveData.Current.cassette.Value >= row.CostCassette;

    public static int GetArtifactEnergy(this VoidArtifactUpgrade row) => row.EnergyNum;

    /// <param name="afterAwake">With what its awakenings add to energy of its own kind.</param>
    public static int GetArtifactEnergy(this VoidArtifactValue artifact, bool afterAwake)
    {
        if (artifact.GetArtifactUpgrade() is not { } row)
        {
            return 0;
        }

        if (!afterAwake || artifact.GetAwakeConfig() is not { } awake)
        {
            return row.EnergyNum;
        }

        float bonus = 0;
        for (var i = 0; i < awake.AddEnergysType.Count && i < awake.AddEnergysRatio.Count; i++)
        {
            bonus += awake.AddEnergysType[i] == row.Type ? awake.AddEnergysRatio[i] : 0;
        }

        return (int)MathF.Ceiling((bonus + 1) * row.EnergyNum);
    }

    /// <summary>What the artifact by itself brings into a battle.</summary>
    public static void GetAttrNum(this VoidArtifactValue artifact, out int addHp, out int addDmg) =>
        Player.GetVoidArtifactAttrEnhance(artifact, 0, null, out addHp, out addDmg);

    /// <summary>Whether another artifact may be used up for this one's next star.</summary>
    public static bool CompareStepUp(this VoidArtifactValue artifact, VoidArtifactValue material)
    {
        if (artifact.IsEmpty() || material.IsEmpty() || artifact.GetArtifactData() is not { } data || material.GetArtifactData() is not { } used)
        {
            return false;
        }

        var fits = data.type == used.type || data.type == VoidArtifactType.Common || used.type == VoidArtifactType.Common;
        return used.fodderType != VAFodderType.VAFodderTypeExp && fits && artifact.startNum == material.startNum;
    }

    /// <summary>Awakening uses up copies of the artifact.</summary>
    public static bool CompareAwake(this VoidArtifactValue artifact, VoidArtifactValue material) =>
        !artifact.IsEmpty() && !material.IsEmpty() && artifact.itemID == material.itemID;

    /// <summary>The artifact that an item brings; an empty one for other items.</summary>
    public static VoidArtifactValue Convert2VA(this Brindlex.Table.Item item) => item.Type switch
    {
        ItemType.VA => new VoidArtifactValue { itemID = item.ID, level = 1, startNum = 1 },
        ItemType.VAExChange => new VoidArtifactValue { itemID = item.TargetID, startNum = item.TargetID2, level = item.TargetID3 },
        _ => new VoidArtifactValue(),
    };

    /// <param name="slot">Where it is worn; -1 for nowhere.</param>
    public static bool CheckInEquip(this VoidArtifactValue artifact, out int slot)
    {
        foreach (var (index, worn) in PlayerSaveData.Current.voidArtifactOnBody)
        {
            if (worn.Equal(artifact))
            {
                slot = index;
                return true;
            }
        }

        slot = -1;
        return false;
    }

    /// <summary>The account's level opens the slots of artifacts one by one.</summary>
    public static bool SlotTypeUnlocked(this VoidArtifactType type)
    {
        var open = AccountLevelManager.Instance.GetItem(PlayerSaveData.Current.accountLevel.Value.level)?.MaxVoidArtifact ?? 0;
        var slots = HeroCommonConfigManager.Instance.GetItem(1)?.VoidArtifactSlotType ?? [];
        return slots.IndexOf((VoidArtifactEnergyType)type) is >= 0 and var at && at < open;
    }
}
