/*
 * Keeps small records of what the game's client reports, in the player's account. Marking as
 * watched shrinks sets of news, while clicks and used assets are added to collections with a
 * limit, because their content comes from the request. Reports beyond a limit or of no use are
 * dropped without an error.
 */
using System.Collections.Generic;
using Brindlex.Table;
using Common;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>What the player has seen and used, so that it is not announced again.</summary>
public static class NoticeRules
{
    /// <summary>
    /// These limits keep an account from growing without end through reports: at 299 nodes one more
    /// is taken, at 300 none.
    /// </summary>
    private const int mostNodes = 300;
    private const int longestPath = 64;
    private const int mostAssets = 1000;

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestMarkTipWatched, CallbackMarkTipWatched>(MarkWatched);
        table.On<PlayerRequestNodeClicked, Callback>(Click);
        table.On<PlayerRequestStatAssetUsed, Callback>(UseAsset);
        table.On<PlayerRequestSetStat, Callback>(SetStat);
        // Answered but not kept.
        table.On<PlayerRequestStatistic, Callback>(static (_, _) => new());
    }

    private static CallbackMarkTipWatched MarkWatched(Account account, PlayerRequestMarkTipWatched request)
    {
        var left = account.Info.newUnlockInfo ??= new NewUnlockInfo();
        Remove(left.newUnlockAssets, request.newUnlockAssets);
        Remove(left.newUnlockChips, request.newUnlockChips);
        Remove(left.newUnlockFunctions, request.newUnlockFunctions);
        Remove(left.newUnlockHeros, request.newUnlockHeros);
        Remove(left.newUnlockHerosToBeClick, request.newUnlockHerosToBeClick);
        return new CallbackMarkTipWatched { newUnlockInfo = left };

        // Either set may be null: without news there is nothing to remove, and without seen ids
        // all news stays.
        static void Remove(HashSet<int> from, HashSet<int> seen) => from?.ExceptWith(seen ?? []);
    }

    private static Callback Click(Account account, PlayerRequestNodeClicked request)
    {
        var clicked = account.Info.nodeClicked ??= [];
        // A missing path fails the pattern as well as an empty one or one of 65 characters. The
        // answer is the same whether the click was noted or not.
        if (request.path is { Length: > 0 and <= longestPath } && clicked.Count < mostNodes)
        {
            clicked.Add(request.path);
        }

        return new Callback();
    }

    /// <summary>What only the player's device can know.</summary>
    private static Callback SetStat(Account account, PlayerRequestSetStat request)
    {
        if (request.statId == ActivityHelper.Stat_Join_Discord && request.value > 0)
        {
            // Set to 1 rather than added to, so repeated reports do not pile up. Other stats are
            // ignored.
            account.Done[TaskIdentify.JoinDiscord] = 1;
        }

        return new Callback();
    }

    private static Callback UseAsset(Account account, PlayerRequestStatAssetUsed request)
    {
        var used = account.Info.assetsUsed ??= [];
        // Looks for the id first, so an asset used again takes no further place.
        if (!used.Contains(request.assetId) && used.Count < mostAssets)
        {
            used.Add(request.assetId);
        }

        return new Callback();
    }
}
