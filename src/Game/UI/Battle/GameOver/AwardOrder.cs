/*
 * Looks up each award's item, gives it a rank and sorts by it; ids without an item are logged and
 * left out, and no awards give an empty list. A rank is compared from left to right, the group
 * first, then up to three numbers. The sort ascends, so rarities and ids are negated to bring the
 * higher ones forward.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;

namespace Brindlex.UI;

/// <summary>The order in which a run's awards are shown: money, then what is rare or raises something, then the rest.</summary>
public static class AwardOrder
{
    /// <summary>
    /// Declaration order is display order, since these values are compared before the other
    /// numbers.
    /// </summary>
    private enum Place
    {
        Cassette,
        Artifact,
        ArtifactFragment,
        Experience,
        WeaponUpgrade,
        WeaponMaterial,
        Mod,
        VoidChunk,
        MiningDrone,
        Chip,
        Common,
        Other,
    }

    /// <param name="awards">Counts by item id, or nothing.</param>
    public static List<KeyValuePair<int, int>> OrderInAward(IReadOnlyDictionary<int, int> awards)
    {
        var known = new List<(KeyValuePair<int, int> Award, (Place Place, int First, int Second, int Third) Rank)>();
        foreach (var award in awards ?? new Dictionary<int, int>())
        {
            if (ItemManager.Instance.GetItem(award.Key) is { } item)
            {
                known.Add((award, Rank(item)));
            }
            else
            {
                Log.Error($"ID为{award.Key}的item取到空");
            }
        }

        // Sorting keeps equal ones as they came.
        return [.. known.OrderBy(static entry => entry.Rank).Select(static entry => entry.Award)];
    }

    private static (Place Place, int First, int Second, int Third) Rank(Table.Item item)
    {
        switch (item.Type)
        {
            case ItemType.VA or ItemType.VAExChange:
                return (Place.Artifact, 0, 0, 0);
            case ItemType.VAFragment:
                return (Place.ArtifactFragment, 0, 0, 0);
            case ItemType.WeaponUpgrade:
                // A missing target counts as rarity 0. Rarity 3 gives -3 and so precedes rarity 1;
                // at equal rarity id 12 precedes id 10.
                return (Place.WeaponUpgrade, -(int)(AssetDatabase.Instance.Get(item.TargetID)?.data.rarity ?? 0), -item.ID, 0);
            case ItemType.ChipUpgrade:
                return (Place.Chip, -(int)(UpgradeCardDatabase.Instance.Get(item.TargetID)?.rarity ?? 0), -item.ID, 0);
            case ItemType.ItemTypeMod:
                // At equal rarity the second number decides: an exchange item with a TargetID2 of
                // 5 gives -5 and precedes this -1.
                return (Place.Mod, -(int)item.DisplayRarity, -1, -item.ID);
            case ItemType.ItemTypeModExChange:
                return (Place.Mod, -(int)(ItemManager.Instance.GetItem(item.TargetID)?.DisplayRarity ?? 0), -item.TargetID2, -item.ID);
        }

        // Money is known by its id, so this must come before the next test, which sends what is
        // not of type Common to Other.
        if (item.ID == GameConfig.Item_Material_Cassette_ID)
        {
            return (Place.Cassette, 0, 0, 0);
        }

        if (item.Type != ItemType.Common)
        {
            return (Place.Other, 0, 0, 0);
        }

        var place = item.ID == GameConfig.Item_Material_MineUAV_ID ? Place.MiningDrone
            : GameConfig.Item_Exp_List.Contains(item.ID) ? Place.Experience
            : GameConfig.VoidChunk.Contains(item.ID) ? Place.VoidChunk
            : GameConfig.WeaponUpgradeNeedMaterial.Contains(item.ID) ? Place.WeaponMaterial
            : Place.Common;

        // Experience and chunks get better with their ids.
        return (place, place is Place.Experience or Place.VoidChunk ? 0 : -(int)item.DisplayRarity, -item.ID, 0);
    }
}
