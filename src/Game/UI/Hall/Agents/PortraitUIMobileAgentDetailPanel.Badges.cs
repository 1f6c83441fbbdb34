/*
 * Answers whether relics, agents and mods can be improved right now, and hangs those answers on
 * the tree of red dots. The relic checks take an id, find the relic through Count and test it
 * against the next row of its table and the materials in the bag; the slot versions first turn a
 * slot into the id of the relic worn there. AddBadges registers the checks together with the parts
 * of the save whose change calls for a new answer. The checks only read the save and change
 * nothing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex.UI;

// What could be done at once with relics, mods and agents: 1 if it can, else 0. Nothing precious is taken for a material.
public sealed partial class PortraitUIMobileAgentDetailPanel
{
    /// <summary>A relic could have another star.</summary>
    public static int GetArtifactUpgradeRedDotNum(int id) => Count(id, static (relic, data) =>
        data.type != VoidArtifactType.Common && VoidArtifactAscendManager.Instance.GetItem(relic.startNum + 1, data.rarity) is { } next && next.CheckCassetteEnough()
        && Others(relic).Count(other => relic.CompareStepUp(other.Relic) && (other.Data.type == VoidArtifactType.Common || other.Data.rarity == VoidArtifactRarity.Rare)) >= next.CostSameStarNum);

    /// <summary>A relic could wake further.</summary>
    public static int GetArtifactAwakeRedDotNum(int id) => Count(id, static (relic, data) =>
        data is { rarity: not VoidArtifactRarity.Rare, fodderType: VAFodderType.VAFodderTypeNormal } && relic.awakeLevel < (relic.GetAscend()?.MaxAwakeLevel ?? 0)
        && relic.GetNextAwake() is { } next && Save.cassette.Value >= next.CostCassette && Others(relic).Count(other => relic.CompareAwake(other.Relic)) >= next.CostSameIDNum);

    /// <summary>A relic could have another level.</summary>
    public static int GetArtifactLevelUpRedDotNum(int id) => Count(id, static (relic, data) => CanLevelUp(relic, data, ExpToFeed(relic)));

    /// <summary>The relic in a slot could have another level by shards alone.</summary>
    public static bool CanFeedSlot(int slot) => InSlot(slot, static id => Count(id, static (relic, data) => CanLevelUp(
        relic, data, GameConfig.VoidChunk.Sum(static chunk => (long)ItemManager.Instance.GetItem(chunk).TargetID * Save.GetItemNum(chunk))))) > 0;

    /// <summary>A relic of the bag could be worn.</summary>
    public static int GetArtifactEquipRedDotNum(int id) => Save.voidArtifactInBag.ContainsKey(id)
        ? Count(id, static (relic, data) => PortraitUIMobileArtifactBodySlot.GetEmptyVASlot(data.type) >= 0 && Save.voidArtifactOnBody.All(worn => worn.Value.itemID != relic.itemID))
        : 0;

    /// <summary>
    /// The slot versions of these checks differ only in how the relic is found; the rule is the one
    /// for its id, and an empty slot gives 0.
    /// </summary>
    public static int GetArtifactSlotUpgradeRedDotNum(int slot) => InSlot(slot, GetArtifactUpgradeRedDotNum);

    public static int GetArtifactSlotAwakeRedDotNum(int slot) => InSlot(slot, GetArtifactAwakeRedDotNum);

    public static int GetArtifactSlotLevelUpRedDotNum(int slot) => InSlot(slot, GetArtifactLevelUpRedDotNum);

    /// <summary>An agent could rise, or the account above the agents' last level.</summary>
    public static int GetLevelUpRedDotNum(int hero)
    {
        // An agent without an entry or below level 1 is not yet there to be raised.
        if (!Save.heroLevel.TryGetValue(hero, out var level) || level.level < 1)
        {
            return 0;
        }

        // The agent's own next level comes first, and the account's level counts only when he has
        // none left. With neither, the experience asked for is long.MaxValue, which no stock
        // reaches. What is already gained is taken off: a cost of 500 with 120 gained leaves 380.
        var (exp, cassettes) = HeroLevelManager.Instance.GetItem(level.level + 1) is { } next ? (next.CostExp - level.exp, next.CostCassette)
            : SuperLevelManager.Instance.GetItem(Save.superLevel.level + 1) is { } above ? (above.CostExp - Save.superLevel.exp, above.CostCassette) : (long.MaxValue, 0);
        // Each experience item is worth its TargetID, so four of 100 give 400 and cover a need of
        // 380. The sum runs in long so that large stocks do not overflow.
        return Save.cassette.Value > cassettes && GameConfig.Item_Exp_List.Sum(static item => (long)ItemManager.Instance.GetItem(item).TargetID * Save.GetItemNum(item)) >= exp ? 1 : 0;
    }

    /// <summary>The agent who goes out has a mod that could grow.</summary>
    public static int GetModRedDotNum()
    {
        var hero = Save.lastSelectIndex;
        // One slot is enough, and the search stops at the first; an agent without mod slots gives
        // 0.
        return Enumerable.Range(0, PrefabDataPlayer.GetPlayerData(hero).commonUpgradeMod.Count).Any(slot => PortraitUIMobileModSlot.GetRedDotNum(hero, slot) > 0) ? 1 : 0;
    }

    internal static void AddBadges()
    {
        for (var slot = 0; slot < HeroCommonConfigManager.Instance.GetItem(1).VoidArtifactSlotType.Count; slot++)
        {
            // A for loop has one variable for all its rounds, so without this copy each check
            // would later ask for the slot after the last. The foreach below has a new variable
            // each round and needs none.
            var index = slot;
            // One set of sources serves all four dots of a slot. Other relics in the bag matter
            // too, as they are the material.
            var changed = RedDotSources.When(Save.cassette, Save.items, Save.voidArtifactInBag, Save.voidArtifactOnBody, Save.accountLevel);
            RedDotManager.AddNodeByPath($"{RedDotManager.Path_Root_Agent_Equip}.{slot}.levelup", () => GetArtifactSlotLevelUpRedDotNum(index), changed);
            RedDotManager.AddNodeByPath($"{RedDotManager.Path_Root_Agent_Equip}.{slot}.upgrade", () => GetArtifactSlotUpgradeRedDotNum(index), changed);
            RedDotManager.AddNodeByPath($"{RedDotManager.Path_Root_Agent_Equip}.{slot}.awake", () => GetArtifactSlotAwakeRedDotNum(index), changed);
            RedDotManager.AddNodeByPath($"{RedDotManager.Path_Root_Agent_Empty}.{slot}", () => PortraitUIMobileArtifactBodySlot.GetRedDotNum(index), changed);
        }

        foreach (var hero in PlayerSaveData.allHeroIndex)
        {
            RedDotManager.AddNodeByPath($"{RedDotManager.Path_Root_Agent_Hero}.{hero}.levelup", () => GetLevelUpRedDotNum(hero), RedDotSources.When(Save.cassette, Save.items));
        }

        RedDotManager.AddNodeByPath(RedDotManager.Path_Root_Agent_Mod, GetModRedDotNum, RedDotSources.When(Save.cassette, Save.commonUpgradeMod));
    }

    private static int Count(int id, Func<VoidArtifactValue, VoidArtifactData, bool> can)
    {
        // The bag is keyed by relic id, but what is worn is keyed by slot, so worn relics have to
        // be searched by their own id.
        var relic = Save.voidArtifactInBag.TryGetValue(id, out var kept) ? kept : Save.voidArtifactOnBody.Select(static worn => worn.Value).FirstOrDefault(worn => worn.id == id);
        // An unknown id or a relic without data gives 0, so the rules passed in can rely on both
        // being there.
        return relic?.GetArtifactData() is { } data && can(relic, data) ? 1 : 0;
    }

    /// <summary>
    /// The rule gets the id of the relic, not the slot number.
    /// </summary>
    private static int InSlot(int slot, Func<int, int> count) => Save.voidArtifactOnBody.TryGetValue(slot, out var worn) ? count(worn.id) : 0;

    /// <summary>
    /// Material comes from the bag alone, so what is worn is not counted. The relic itself is left
    /// out, as it cannot be fed to itself, and relics without data are dropped so that callers may
    /// read Data freely.
    /// </summary>
    private static IEnumerable<(VoidArtifactValue Relic, VoidArtifactData Data)> Others(VoidArtifactValue relic) =>
        Save.voidArtifactInBag.Where(other => other.Key != relic.id).Select(static other => (other.Value, Data: other.Value.GetArtifactData())).Where(static other => other.Data != null);

    /// <summary>
    /// The caller decides what may be fed by the exp it passes: other relics in one check, shards
    /// in the other. A relic without an ascend row has a highest level of 0 and cannot rise. The
    /// need is what is still missing: a cost of 300 with 120 gained asks for 180.
    /// </summary>
    private static bool CanLevelUp(VoidArtifactValue relic, VoidArtifactData data, long exp) =>
        relic.level < (relic.GetAscend()?.MaxLevel ?? 0) && VoidArtifactExpManager.Instance.GetItem(relic.level + 1, data.rarity, data.fodderType) is { } next && next.CheckCassetteEnough()
        && exp >= next.CostExp - relic.exp;

    /// <summary>Rare relics of one star and those that are for nothing else, each as if it had never been raised.</summary>
    private static long ExpToFeed(VoidArtifactValue relic) =>
        Others(relic).Where(static other => other.Data.fodderType == VAFodderType.VAFodderTypeExp || other is { Data.rarity: VoidArtifactRarity.Rare, Relic.startNum: 1 })
            .Sum(static other => (long)ArtifactGrowth.WorthOf(other.Relic.startNum, other.Data.rarity, other.Data.fodderType));
}
