/*
 * Fills a window with what one chapter gives, in three rows of cells: rewards of the first clear,
 * things it unlocks, and possible drops. RefreshUI turns the planet and its chapter into the
 * converted chapter number, by which the reward and unlock tables are searched, and lets the rows
 * draw their cells one after another. The rows share one list of cells and a running index, so the
 * index must be back at 0 before the first row, and leftover cells can be hidden only after the
 * last.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a chapter gives: at first, for good, and what may drop.</summary>
public sealed class PortraitUIMobileLevelInfoPanel : UIWindowBase
{
    public Label nameLabel;
    public PortraitUIMobileUnitDisplay displayTempate;

    /// <summary>Rows of things, each with its heading above it.</summary>
    public Transform firstPassAward;
    public Transform firstPassUnlock;
    public Transform levelDropRoot;

    private readonly List<PortraitUIMobileUnitDisplay> spawned = [];
    private int index;

    public void Close() => window.OnBtnBack();

    public void RefreshUI(int planetIndex, int chapter)
    {
        var converted = ChapterDataManager.Instance.GetConvertedChapter(planetIndex, chapter);
        var planet = PlanetCollectionManager.Instance.GetAllItem().Find(row => row.Planet == planetIndex);
        nameLabel.Text = $"{planet?.PlanetName} · {Texts.Format("UIWindow_LevelMap_Area", converted)}";
        index = 0;
        ShowFirstAwards(converted);
        ShowUnlocks(converted);
        ShowDrops(converted);
        // These cells still hold an earlier chapter: if that took 9 and this one takes 6, places 6
        // to 8 are hidden.
        for (var i = index; i < spawned.Count; i++)
        {
            spawned[i].GameObject.SetActive(false);
        }
    }

    /// <summary>
    /// Pairs each item with the award that lists it. Ids without an award or item row drop out, and
    /// an item listed by two awards comes out twice, so callers merge the repeats themselves.
    /// </summary>
    private static IEnumerable<(Table.Item Item, Award Award)> ItemsOf(ClearanceReward row) =>
        from id in row.AwardID
        let award = AwardManager.Instance.GetItem(id)
        where award != null
        from item in award.ItemID
        let found = ItemManager.Instance.GetItem(item)
        where found != null
        select (found, award);

    private void ShowFirstAwards(int chapter)
    {
        var counts = new OrderedDictionary<int, int>();
        if (ClearanceRewardManager.Instance.GetItem(chapter, AwardType.AwardTypeFirst) is { } row)
        {
            foreach (var (item, award) in ItemsOf(row))
            {
                // Adds up by item: awards of 10 and 5 of the same item give one cell with 15.
                counts[item.ID] = counts.GetValueOrDefault(item.ID) + award.MinNum;
            }
        }

        ShowItems(firstPassAward, counts.Select(static entry => new ItemAttachment(entry.Key, entry.Value)));
    }

    private void ShowUnlocks(int chapter)
    {
        var rows = ChapterUnlockManager.Instance.GetAllItem().FindAll(row => row.Chapter == chapter);
        // Ids that lead to no card are dropped here, and OfType below drops missing assets and
        // those that are not weapons, so neither takes a cell nor keeps an empty row open.
        var cards = rows.SelectMany(static row => row.UnlockChip ?? []).Select(static id => UpgradeCardDatabase.Instance.Get(id)).Where(static card => card != null).ToList();
        var weapons = rows.SelectMany(static row => row.UnlockWeapon ?? []).Select(static id => AssetDatabase.Instance.Get(id)?.data).OfType<WeaponData>().ToList();
        firstPassUnlock.Parent.GameObject.SetActive(cards.Count + weapons.Count > 0);
        cards.ForEach(card => GetUnitDisplay(firstPassUnlock).RefreshUI(card, 0, false));
        weapons.ForEach(weapon => GetUnitDisplay(firstPassUnlock).RefreshUI(weapon, 0, false));
    }

    private void ShowDrops(int chapter)
    {
        var drops = from row in ClearanceRewardManager.Instance.GetAllItem()
                    where row.Chapter == chapter && row.AwardType != AwardType.AwardTypeFirst
                    from pair in ItemsOf(row)
                    where pair.Item.Type is not (ItemType.ChipUpgrade or ItemType.WeaponUpgrade)
                    select pair.Item.ID;
        // An item that several awards may drop gets one cell, with 0 as its amount.
        ShowItems(levelDropRoot, drops.Distinct().Select(static id => new ItemAttachment(id, 0)));
    }

    private void ShowItems(Transform parent, IEnumerable<ItemAttachment> items)
    {
        var sorted = items.ToList().GetSortedItems();
        // The parent holds the heading too, so an empty row vanishes together with it.
        parent.Parent.GameObject.SetActive(sorted.Count > 0);
        foreach (var item in sorted)
        {
            GetUnitDisplay(parent).RefreshUI(ItemManager.Instance.GetItem(item.item), item.num, false);
        }
    }

    /// <summary>The next cell; those of the last chapter are used again.</summary>
    private PortraitUIMobileUnitDisplay GetUnitDisplay(Transform parent)
    {
        if (index == spawned.Count)
        {
            spawned.Add(GameObject.Instantiate(displayTempate.GameObject, parent).GetComponent<PortraitUIMobileUnitDisplay>());
        }

        var cell = spawned[index++];
        // A used cell may still hang in another row. Moving it and putting it last makes the order
        // of calls the order in the row.
        cell.Transform.SetParent(parent, false);
        cell.Transform.SetAsLastSibling();
        cell.GameObject.SetActive(true);
        return cell;
    }
}
