using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;

namespace Gravenmoor.Servers;

/// <summary>The server's own copy of the content that rules ask for. The game's databases belong to its battles, which may run meanwhile.</summary>
public static class Catalogue
{
    public static OptimizedSortedDictionary<int, AssetData> Assets { get; } = Read<AssetData>(AssetDatabase.resPath);

    public static OptimizedSortedDictionary<int, UpgradeCardData> Cards { get; } = Read<UpgradeCardData>(UpgradeCardDatabase.resPath);

    public static OptimizedSortedDictionary<int, CommonUpgradeData> CommonUpgrades { get; } = Read<CommonUpgradeData>(CommonUpgradeDatabase.resPath);

    public static OptimizedSortedDictionary<int, VoidArtifactData> Artifacts { get; } = Read<VoidArtifactData>(VoidArtifactDatabase.resPath);

    public static OptimizedSortedDictionary<int, ModData> Mods { get; } = Read<ModData>(ModDatabase.resPath);

    /// <summary>What runs can win for an account.</summary>
    public static OptimizedSortedDictionary<int, UnlockEventData> Unlocks { get; } = Read<UnlockEventData>(UnlockEventDatabase.resPath);

    private static readonly Dictionary<int, List<GameLogic.ModType>> modSlots = ReadModSlots();

    /// <summary>The kinds of an agent's slots for mods.</summary>
    public static List<GameLogic.ModType> ModSlotsOf(int hero) => modSlots.GetValueOrDefault(hero) ?? [];

    /// <summary>Gives an account the first level of what nobody has to unlock; content may have grown since its last login.</summary>
    public static void UnlockCommon(Account account)
    {
        var (weapons, chips) = (account.Info.assetLevel ??= [], account.Info.chipLevel ??= []);
        foreach (var (id, asset) in Assets)
        {
            if (asset is { locked: false, data: WeaponData, HasUpgrade: true })
            {
                weapons.TryAdd(id, 1);
            }
        }

        foreach (var (id, card) in Cards)
        {
            if (card is { locked: false, IsRootCard: true })
            {
                chips.TryAdd(id, 1);
            }
        }
    }

    /// <summary>The first level of a chain that an entry belongs to.</summary>
    public static int RootOf<T>(OptimizedSortedDictionary<int, T> entries, Func<T, int[]> chain, int id)
    {
        foreach (var (root, entry) in entries)
        {
            if (chain(entry)?.Contains(id) == true)
            {
                return root;
            }
        }

        return entries.ContainsKey(id) ? id : throw new RefusedException(purchase.E_Code.E_BadRequest, $"there is no {id}");
    }

    /// <summary>Campaign chapters are numbered from 1, tutorials from 10001, the levels of the tower from 20001.</summary>
    public static bool IsCampaign(int chapter) => chapter is > 0 and <= 10000;

    public static bool IsTutorial(int chapter) => chapter is > 10000 and < 20000;

    public static bool IsTower(int chapter) => chapter > 20000;

    /// <summary>Behind the last one the player has still come to a number.</summary>
    public static bool HasChapter(int chapter) => ChapterCollectionManager.Instance.GetAllItem().Exists(row => row.Chapter == chapter);

    public static int LastEpisode(int chapter)
    {
        var last = 1;
        ChapterCollectionManager.Instance.GetAllItem().ForEach(row => last = row.Chapter == chapter && row.Episode > last ? row.Episode : last);
        return last;
    }

    private static Dictionary<int, List<GameLogic.ModType>> ReadModSlots()
    {
        var slots = new Dictionary<int, List<GameLogic.ModType>>();
        foreach (var (_, prefab) in ContentSerializer.ReadResource<AllPrefabData>(PrefabDataManager.ResourcePath)?.prefabs ?? new())
        {
            if (prefab is PrefabDataPlayer hero)
            {
                slots[hero.heroIndex] = hero.commonUpgradeMod;
            }
        }

        return slots;
    }

    private static OptimizedSortedDictionary<int, T> Read<T>(string name) where T : class =>
        ContentSerializer.ReadResource<DataCollection<T>>(Database.ResourceRoot + name)?.objects ?? new();
}
