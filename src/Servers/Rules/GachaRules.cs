/*
 * Draws relics from a pool and keeps count of bad luck for each pool. Draw chooses the pool, has
 * Pay take the price, then for each draw asks NextGrade for a grade, updates the luck through
 * Remember and rolls an item from that grade's group. Try runs the same grade and roll steps on a
 * luck object of its own, so the account's counters stay as they were. Grades are the numbers 0 to
 * 2 and serve as indexes into GachaPoolIds and the tallies, so the order of the pool's groups
 * matters.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Draws in a row that brought no relic of the better grades.</summary>
public sealed class DrawLuck
{
    public int SinceEpic { get; set; }

    public int SinceLegend { get; set; }
}

/// <summary>Relics are drawn from pools, one award for each grade. Who has had no luck for long gets the better grade for certain.</summary>
public static class GachaRules
{
    private const int rare = 0;
    private const int epic = 1;
    private const int legend = 2;
    private const int many = 10;

    /// <summary>Draws that one advert pays for.</summary>
    private const int forAdvert = 5;

    private const int mostTrials = 1000;

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestGacha, CallbackGacha>(Draw);
        table.On<PlayerRequestTestGacha, CallbackTestGacha>(Try);
    }

    /// <summary>Draws without paying or keeping anything, and tells in lines of "grade,item,count" what came.</summary>
    private static CallbackTestGacha Try(Account account, PlayerRequestTestGacha request)
    {
        var pool = GachaPoolConfigManager.Instance.GetItem(request.type) ?? throw new RefusedException(E_Code.E_BadRequest, $"pool {request.type}");
        var luck = new DrawLuck();
        var found = new[] { new Dictionary<int, int>(), [], [] };
        // At most 1000 draws are made, and zero or a negative number gives only the heading line.
        for (var i = Math.Min(request.times, mostTrials); i > 0; i--)
        {
            // A new tally for each trial keeps earlier trials from counting towards the limits on
            // epic and legend in one request.
            var grade = NextGrade(account, pool, luck, new int[found.Length]);
            Remember(luck, grade);
            account.Roll([pool.GachaPoolIds[grade].ID], found[grade]);
        }

        var lines = found.SelectMany(static (items, grade) => items.Select(item => $"{grade},{item.Key},{item.Value}\n"));
        return new CallbackTestGacha { fileContent = Encoding.UTF8.GetBytes("grade,item,count\n" + string.Concat(lines)) };
    }

    private static void Remember(DrawLuck luck, int grade)
    {
        // An epic or a legend ends the first streak, but only a legend ends the second. An epic
        // after three rares leaves SinceEpic at 0 and SinceLegend at 4.
        luck.SinceEpic = grade == rare ? luck.SinceEpic + 1 : 0;
        luck.SinceLegend = grade == legend ? 0 : luck.SinceLegend + 1;
    }

    private static CallbackGacha Draw(Account account, PlayerRequestGacha request)
    {
        var pool = GachaPoolConfigManager.Instance.GetItem(request.type) ?? throw new RefusedException(E_Code.E_BadRequest, $"pool {request.type}");
        // The advert is looked at first, so isGacha10 has no effect on such a request.
        var count = request.gachaCountType == GachaCountType.AdFodder ? forAdvert : request.isGacha10 ? many : 1;
        // The luck entry made further down marks the tutorial pool as used. Payment comes before
        // that entry, so a draw refused for its price does not use the pool up.
        if (pool.ID == GameConfig.Gacha_Tutorial && (count > 1 || account.Luck.ContainsKey(pool.ID)))
        {
            // The first fire burns once.
            pool = GachaPoolConfigManager.Instance.GetItem(GameConfig.Gacha_Normal);
        }

        // Must follow the change of pool, since the scroll and the price belong to the pool that
        // is really drawn from.
        Pay(account, pool, request.gachaCountType, count);
        var luck = account.Luck.TryGetValue(pool.ID, out var known) ? known : account.Luck[pool.ID] = new DrawLuck();
        var drawn = new int[3];
        var items = new List<int>();
        for (var i = 0; i < count; i++)
        {
            var grade = NextGrade(account, pool, luck, drawn);
            drawn[grade]++;
            Remember(luck, grade);
            var found = new Dictionary<int, int>();
            account.Roll([pool.GachaPoolIds[grade].ID], found);
            account.Give(found);
            items.AddRange(found.Keys);
        }

        account.Count(TaskIdentify.GachaVoidArtifact, count);
        return new CallbackGacha { getItems = items, artifactHeld = account.Info.artifactHeld, items = account.Bag() };
    }

    private static void Pay(Account account, GachaPoolConfig pool, GachaCountType kind, int count)
    {
        if (kind == GachaCountType.AdFodder)
        {
            // One advert draw pays for the whole request, and only in the fodder pool.
            if (pool.ID != GameConfig.Gacha_Fodder || account.AdvertDraws < 1)
            {
                throw new RefusedException(E_Code.E_PlayerRequestAdAwardReachMaxCount, "no advert was watched");
            }

            account.AdvertDraws--;
        }
        else if (account.CountOf(pool.ScrollItemID) >= count)
        {
            account.Pay(pool.ScrollItemID, count);
        }
        else
        {
            // Scrolls pay for everything or nothing: with 7 scrolls and 10 draws the full price
            // for 10 is taken in diamonds and the scrolls stay.
            var price = GachaConfigManager.Instance.GetItem(pool.ScrollItemID, count) ?? throw new RefusedException(E_Code.E_PlayerReuqestFailNotEnoughMaterial, "no scrolls");
            account.Pay(Account.Diamond, price.DiamondPrice);
        }
    }

    /// <param name="drawn">How many of each grade this request has brought: there is a most of the better ones.</param>
    private static int NextGrade(Account account, GachaPoolConfig pool, DrawLuck luck, int[] drawn)
    {
        // With a LegendStableCount of 50, 49 draws without a legend make the next one certain. It
        // returns before the limits below, so MaxLegend does not hold it back.
        if (luck.SinceLegend + 1 >= pool.LegendStableCount)
        {
            return legend;
        }

        var at = account.Random.Next(pool.GachaPoolIds.Sum(static grade => grade.Num));
        // Walks the weights until the number falls below zero. With weights 70, 25 and 5, a roll
        // of 80 becomes 10, then -15, which is index 1.
        var grade = pool.GachaPoolIds.FindIndex(grade => (at -= grade.Num) < 0);
        // Max lifts a rare to an epic when one is due and leaves a rolled legend alone.
        grade = Math.Max(grade, luck.SinceEpic + 1 >= pool.EpicStableCount ? epic : rare);
        // The legend limit comes before the epic one, because a legend turned into an epic must
        // still pass MaxEpic.
        grade = grade == legend && drawn[legend] >= pool.MaxLegend ? epic : grade;
        // This can also lower an epic that was due. Remember then counts a rare, so the epic is
        // still due at the next draw.
        return grade == epic && drawn[epic] >= pool.MaxEpic ? rare : grade;
    }
}
