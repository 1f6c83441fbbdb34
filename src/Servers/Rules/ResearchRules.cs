/*
 * Gives an account one weapon and one chip to research at a time and unlocks what is finished. The
 * state lies in account.Info: a target id, where 0 means none, and a start time, where 0 means not
 * begun. OfferNext fills empty targets as time passes, Start stamps the time and uses up one of
 * the day's researches, and Complete checks the wait, unlocks the target, clears it and calls
 * OfferNext again.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>One weapon and one chip at a time can be found out about; it takes hours, or an advert.</summary>
public static class ResearchRules
{
    public static void Register(RequestTable table)
    {
        table.NewDay += static account => account.Info.todayResearchCount = 0;
        table.TimePassed += static account => OfferNext(account);
        table.On<PlayerRequestStartResearch, CallbackStartResearch>(Start);
        table.On<PlayerRequestCompleteResearch, CallbackCompleteResearch>(Complete);
    }

    /// <summary>What the player has not found yet, by chance. When a gift brings what he looks for, he looks for something else and loses no time.</summary>
    private static void OfferNext(Account account)
    {
        var info = account.Info;
        // A target is replaced when it is empty or already has a level above 0. Without row 1 of
        // the weight table the old target stays.
        if ((info.currentResearchWeapon == 0 || IsKnown(info.assetLevel, info.currentResearchWeapon)) && WeaponResearchManager.Instance.GetItem(1) is { } weapons)
        {
            info.currentResearchWeapon = Draw(account, weapons.WeaponIDs, weapons.Weights, info.assetLevel);
            // A replaced target keeps the running start time. If research began at 1000 and the
            // weapon arrives as a gift at 5000, the new target still counts from 1000, though its
            // own rarity now sets the duration. Only when nothing is left to draw does the time go
            // back to 0.
            info.currentResearchWeaponStartTime = info.currentResearchWeapon == 0 ? 0 : info.currentResearchWeaponStartTime;
        }

        if ((info.currentResearchChip == 0 || IsKnown(info.chipLevel, info.currentResearchChip)) && ChipResearchManager.Instance.GetItem(1) is { } chips)
        {
            info.currentResearchChip = Draw(account, chips.ChipIDs, chips.Weights, info.chipLevel);
            info.currentResearchChipStartTime = info.currentResearchChip == 0 ? 0 : info.currentResearchChipStartTime;
        }
    }

    /// <summary>
    /// A null dictionary gives null, and null &gt; 0 is false, so nothing is known then. A missing
    /// id counts as level 0.
    /// </summary>
    private static bool IsKnown(Dictionary<int, int> levels, int id) => levels?.GetValueOrDefault(id) > 0;

    /// <summary>
    /// Draws an unknown id by weight, or returns 0 when none is open. With weights 10, 30 and 60,
    /// Next(100) may give 35: 35 - 10 = 25, then 25 - 30 = -5, so the second id wins.
    /// </summary>
    private static int Draw(Account account, List<int> ids, List<int> weights, Dictionary<int, int> known)
    {
        var open = ids.Zip(weights).Where(one => !IsKnown(known, one.First)).ToList();
        var at = open.Count > 0 ? account.Random.Next(open.Sum(static one => one.Second)) : 0;
        foreach (var (id, weight) in open)
        {
            at -= weight;
            if (at < 0)
            {
                return id;
            }
        }

        return 0;
    }

    private static CallbackStartResearch Start(Account account, PlayerRequestStartResearch request)
    {
        var info = account.Info;
        var (target, since) = request.isWeapon
            ? (info.currentResearchWeapon, info.currentResearchWeaponStartTime)
            : (info.currentResearchChip, info.currentResearchChipStartTime);
        // Refuses both an empty target and one that is running, since a second start would reset
        // its time.
        if (target == 0 || since != 0)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"research {target} since {since}");
        }

        if (info.todayResearchCount >= ResearchConfigManager.Instance.GetItem(1).MaxResearchNum)
        {
            throw new RefusedException(E_Code.E_PlayerRequestResearchReachMaxCount, $"{info.todayResearchCount} researches today");
        }

        // Weapons and chips share this count, and it rises at the start, not at completion.
        info.todayResearchCount++;
        if (request.isWeapon)
        {
            info.currentResearchWeaponStartTime = account.Seconds;
        }
        else
        {
            info.currentResearchChipStartTime = account.Seconds;
        }

        return new CallbackStartResearch
        {
            currentResearchWeapon = info.currentResearchWeapon,
            currentResearchWeaponStartTime = info.currentResearchWeaponStartTime,
            currentResearchChip = info.currentResearchChip,
            currentResearchChipStartTime = info.currentResearchChipStartTime,
            todayResearchCount = info.todayResearchCount,
            assetLevel = info.assetLevel,
            chipLevel = info.chipLevel,
        };
    }

    private static CallbackCompleteResearch Complete(Account account, PlayerRequestCompleteResearch request)
    {
        var info = account.Info;
        var (since, duration) = request.isWeapon
            ? (info.currentResearchWeaponStartTime, WeaponSeconds(info.currentResearchWeapon))
            : (info.currentResearchChipStartTime, ChipSeconds(info.currentResearchChip));
        // An advert spares the wait but not the start. Without one, a start at 1000 and a duration
        // of 3600 are accepted from 4600 on.
        if (since == 0 || (!request.byAd && account.Seconds < since + duration))
        {
            throw new RefusedException(E_Code.E_PlayerRequestResearchNotYet, "not done yet");
        }

        if (request.isWeapon)
        {
            account.UnlockWeapon(info.currentResearchWeapon);
            (info.currentResearchWeapon, info.currentResearchWeaponStartTime) = (0, 0);
        }
        else
        {
            account.UnlockChip(info.currentResearchChip);
            (info.currentResearchChip, info.currentResearchChipStartTime) = (0, 0);
        }

        // The finished target was set to 0 above, so this draws its successor in time for the
        // reply, with a start time of 0.
        OfferNext(account);
        return new CallbackCompleteResearch
        {
            currentResearchWeapon = info.currentResearchWeapon,
            currentResearchWeaponStartTime = info.currentResearchWeaponStartTime,
            currentResearchChip = info.currentResearchChip,
            currentResearchChipStartTime = info.currentResearchChipStartTime,
            todayResearchCount = info.todayResearchCount,
            assetLevel = info.assetLevel,
            chipLevel = info.chipLevel,
        };
    }

    /// <summary>
    /// The duration hangs on the weapon's rarity. An unknown weapon or a rarity without a row gives
    /// 0 seconds, so no wait.
    /// </summary>
    private static int WeaponSeconds(int weapon) =>
        Catalogue.Assets.TryGetValue(weapon, out var asset) ? WeaponResearchConfigManager.Instance.GetItem(asset.data.rarity)?.ResearchDuration ?? 0 : 0;

    private static int ChipSeconds(int chip) =>
        Catalogue.Cards.TryGetValue(chip, out var card) ? ChipResearchConfigManager.Instance.GetItem(card.rarity)?.ResearchDuration ?? 0 : 0;
}
