/*
 * Adds the cassettes and diamonds among a list of awards to the save, within the limits of the
 * day, and reports what was granted and what was refused. UnlockByAward hands each award to
 * AddCassette or AddDiamond by its item type and passes over other types, and Fit cuts the amount
 * down to the room that is left. The day's totals in the save grow with each grant, so the awards
 * of one call share that room with each other and with earlier calls. StatData collects the
 * figures, and the display dictionary collects what to show.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Brindlex.Table;

namespace GameLogic;

public readonly record struct AwardReturnData(Brindlex.Table.Item item, int num);

/// <summary>
/// In the result of UnlockByAward, num is the sum that was granted over all awards, not the sum
/// they asked for.
/// </summary>
public readonly record struct DisplayData(string name, ItemType type, int num, int targetID);

/// <summary>What chests give: tapes and diamonds, up to so many a day.</summary>
public static class ChestAwards
{
    /// <param name="limit">None sets no limit.</param>
    /// <param name="stat">What was given, and what was too much.</param>
    /// <returns>What there is to show, by item.</returns>
    public static Dictionary<int, DisplayData> UnlockByAward(PlayerSaveData save, List<AwardReturnData> awards, Limit limit, out StatData stat)
    {
        stat = new StatData();
        var display = new Dictionary<int, int>();
        foreach (var (item, num) in awards)
        {
            switch (item.Type)
            {
                case ItemType.Cassette:
                    // A missing limit becomes int.MaxValue, so the room is that number less what
                    // was gained today.
                    AddCassette(save, num, limit?.MaxCassette ?? int.MaxValue, stat, display);
                    break;
                case ItemType.Diamond:
                    AddDiamond(save, num, limit?.MaxDiamond ?? int.MaxValue, stat, display);
                    break;
            }
        }

        return display.ToDictionary(static shown => shown.Key, static shown =>
        {
            // The keys are the two ids from GameConfig, not those of the awarded items, and both
            // need a row in the item table.
            var item = ItemManager.Instance.GetItem(shown.Key);
            return new DisplayData(item.Name, item.Type, shown.Value, item.TargetID);
        });
    }

    public static void AddCassette(PlayerSaveData save, int amount, int limit, StatData stat, Dictionary<int, int> display)
    {
        // The room has to be worked out before the day's total is raised below. With a limit of
        // 100, 90 gained today and 25 awarded, the room is 10: 10 are granted and 15 are added to
        // cassetteReachMax.
        var granted = Fit(amount, limit - save.todayGainCassette, ref stat.cassetteReachMax);
        save.cassette.Value += granted;
        save.todayGainCassette += granted;
        stat.gainCassette += granted;
        CombineDisplay(display, GameConfig.Item_Material_Cassette_ID, granted);
    }

    public static void AddDiamond(PlayerSaveData save, int amount, int limit, StatData stat, Dictionary<int, int> display)
    {
        var granted = Fit(amount, limit - save.todayGainDiamond, ref stat.diamondReachMax);
        save.diamond.Value += granted;
        save.todayGainDiamond += granted;
        stat.gainDiamond += granted;
        CombineDisplay(display, GameConfig.Item_Material_Diamond_ID, granted);
    }

    /// <summary>As much as there is room for; a limit that was lowered meanwhile leaves less than none.</summary>
    private static int Fit(int amount, int room, ref int tooMuch)
    {
        tooMuch += Math.Max(amount - room, 0);
        return Math.Min(amount, Math.Max(room, 0));
    }

    private static void CombineDisplay(Dictionary<int, int> display, int item, int amount)
    {
        // A grant of 0 makes no entry, so a currency whose room is used up is not shown.
        if (amount > 0)
        {
            display[item] = display.GetValueOrDefault(item) + amount;
        }
    }

    /// <summary>What awards of chests came to, and what went over the limits of the day.</summary>
    public sealed class StatData
    {
        public int gainCassette;
        /// <summary>
        /// Stays a field, because Fit takes it by ref and a property cannot be passed so.
        /// </summary>
        public int cassetteReachMax;
        public int gainDiamond;
        public int diamondReachMax;
        public List<int> chipUnlock = [];
        public List<int> chipToDiamond = [];
        public List<int> chipReachMax = [];
        public List<int> weaponUnlock = [];
        public List<int> weaponUnlockToDiamond = [];
        public List<int> weaponUnlockReachMax = [];
        public List<int> weaponTrail = [];
        public List<int> weaponTrailReachMax = [];

        public override string ToString()
        {
            var text = new StringBuilder($"统计数据\n获得磁带：{gainCassette}\n超出上限的磁带：{cassetteReachMax}\n获得钻石：{gainDiamond}\n超出上限的钻石：{diamondReachMax}\n");
            foreach (var (label, ids) in (ReadOnlySpan<(string, List<int>)>)
            [
                ("解锁芯片:", chipUnlock), ("转为钻石的芯片:", chipToDiamond), ("超出上限的芯片:", chipReachMax),
                ("解锁武器:", weaponUnlock), ("转为钻石的解锁武器:", weaponUnlockToDiamond), ("超出上限的解锁武器:", weaponUnlockReachMax),
                ("武器试用券:", weaponTrail), ("超出上限的武器试用:", weaponTrailReachMax),
            ])
            {
                text.Append(label);
                // The last id gets its comma too: ids 3 and 7 are written as 3,7, and an empty
                // list leaves the label alone on its line.
                ids.ForEach(id => text.Append(id).Append(','));
                text.Append('\n');
            }

            return text.ToString();
        }
    }
}
