/*
 * Answers questions about a mod from the tables and from the current player's save, and changes
 * neither. A ModValue carries ids and numbers, so GetModData and GetAmplifier go from its itemID
 * to the item row and from that row's TargetID to the data, with null where a step finds nothing.
 * GetModUpgrade builds on GetModData. CheckInEquip and SlotTypeUnlocked read
 * PlayerSaveData.Current.
 */
using System.Linq;
using Brindlex.Table;
using GameLogic;
using BrandType = GameLogic.BrandType;

namespace purchase;

// What the hall shows and allows with a mod.
public static partial class MethodExtension
{
    /// <summary>
    /// Both numbers must be 0: itemID 0 with level 1 is not empty. It can be called on null, and
    /// the lookups below ask it first for that reason.
    /// </summary>
    public static bool IsEmpty(this ModValue mod) => mod is null or { itemID: 0, level: 0 };

    /// <summary>The mod that an item brings; an empty one for other items.</summary>
    public static ModValue Convert2Mod(this Brindlex.Table.Item item) => item.Type switch
    {
        ItemType.ItemTypeMod => new ModValue { itemID = item.ID, level = 1 },
        ItemType.ItemTypeModExChange => new ModValue { id = -1, itemID = item.TargetID, level = item.TargetID2 },
        _ => new ModValue(),
    };

    /// <summary>One may stand for the other.</summary>
    public static bool Equal(this ModValue mod, ModValue other) => mod.itemID == other.itemID && mod.level == other.level;

    /// <summary>The very same mod.</summary>
    public static bool CompareTo(this ModValue mod, ModValue other) => mod.id == other.id && mod.Equal(other);

    public static ModData GetModData(this ModValue mod) =>
        !mod.IsEmpty() && ItemManager.Instance.GetItem(mod.itemID) is { } item ? ModDatabase.Instance?.Get(item.TargetID) : null;

    /// <summary>The upgrade that the mod stands for.</summary>
    public static CommonUpgradeData GetAmplifier(this ModValue mod) =>
        !mod.IsEmpty() && ItemManager.Instance.GetItem(mod.itemID) is { } item ? CommonUpgradeDatabase.Instance?.Get(item.TargetID) : null;

    /// <summary>
    /// The mod type is cast between two enums by its number, so their values must agree.
    /// </summary>
    public static ModUpgrade GetModUpgrade(this ModValue mod) => mod.GetModData() is { } data
        ? ModUpgradeManager.Instance.GetItem(mod.level, (Brindlex.Table.ModType)data.modType, data.enhanceType)
        : null;

    /// <summary>False at the highest level.</summary>
    public static bool GetNextModUpgradeConfig(this ModValue mod, out ModUpgradeConfig next) =>
        (next = ModUpgradeConfigManager.Instance.GetItem(mod.level + 1)) != null;

    /// <summary>
    /// The index must lie within brands; GetModBrandTypes also accepts a mod whose brands are null
    /// and returns an empty array.
    /// </summary>
    public static BrandType GetBrandByIndex(this ModValue mod, int index) => (BrandType)mod.brands[index];

    public static BrandType[] GetModBrandTypes(this ModValue mod) => [.. (mod.brands ?? []).Select(static brand => (BrandType)brand)];

    /// <summary>Who wears it, and in which slot; the first hero counts.</summary>
    public static bool CheckInEquip(this ModValue mod, out int hero, out int slot)
    {
        foreach (var index in PlayerSaveData.allHeroIndex)
        {
            if (!PlayerSaveData.Current.heroModInSlot.TryGetValue(index, out var worn))
            {
                continue;
            }

            foreach (var (key, other) in worn)
            {
                // Compares id, itemID and level, so a copy of the mod that holds another level is
                // not found.
                if (other.CompareTo(mod))
                {
                    (hero, slot) = (index, key.slotIndex);
                    return true;
                }
            }
        }

        // These zeros name no hero and no slot; only the returned false tells that nobody wears
        // it.
        hero = slot = 0;
        return false;
    }

    /// <summary>A hero's level opens his slots one by one.</summary>
    public static bool SlotTypeUnlocked(this GameLogic.ModType type, int hero)
    {
        // A hero without a saved level has no row here and so no open slots.
        var level = PlayerSaveData.Current.heroLevel.TryGetValue(hero, out var info) ? HeroLevelManager.Instance.GetItem(info.level) : null;
        var slots = PrefabDataPlayer.GetPlayerData(hero)?.commonUpgradeMod ?? [];
        // The place of the type in the hero's list decides: with 2 slots available, places 0 and 1
        // are open and place 2 is not. A type that is not in the list gives -1 and stays locked.
        return slots.IndexOf(type) is >= 0 and var at && at < (level?.AvailableModSlotNum ?? 0);
    }

    /// <summary>
    /// Takes the last row, so the table must be sorted by rising level; an empty table gives 0.
    /// </summary>
    public static int GetMaxHeroLevel(this LevelInfo level) => HeroLevelManager.Instance.GetAllItem() is { Count: > 0 } rows ? rows[^1].Level : 0;

    public static int GetMaxSuperLevel(this LevelInfo level) => SuperLevelManager.Instance.GetAllItem() is { Count: > 0 } rows ? rows[^1].Level : 0;
}
