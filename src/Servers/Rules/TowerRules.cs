/*
 * Runs the endless tower: a daily run counter, star awards for each level, and a pass whose steps
 * open with marks. End turns a passed run into star bits, marks and items; the marks go into the
 * account's scores under BraveMarks, and the pass methods read them there to see which steps are
 * reached. Claim answers a request for one step and TakeAll collects from every step, both through
 * Take, which records what it hands out. ChangeSeason moves masks, marks and taken steps out to
 * one Season and brings in those of another.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The tower's tickets, its stars, and the pass whose steps they open.</summary>
public static class TowerRules
{
    /// <summary>The score that the pass counts.</summary>
    public const int BraveMarks = 10001;

    /// <summary>
    /// The two parts of a step are bits, combined in the account's number for that step: 1 is the
    /// free part taken, 3 is both.
    /// </summary>
    private const int free = 1;
    private const int paid = 2;

    public static void Register(RequestTable table)
    {
        table.NewDay += static account => account.TowerRuns = 0;
        table.On<PlayerRequestEndlessBattlePass, CallbackEndlessBattlePass>(Claim);
    }

    /// <summary>Runs that are left today.</summary>
    public static int TicketsOf(Account account) => Math.Max(0, EndlessBattleConfigManager.Instance.GetItem(0).MaxTicket - account.TowerRuns);

    /// <summary>Won so far, in all seasons.</summary>
    public static int StarsOf(Account account) => Math.Max(
        account.Done.GetValueOrDefault(TaskIdentify.EndLessBattleGetStars),
        account.Info.endlessChapterLevelsData?.Sum(static level => int.PopCount(level.gainAwardMask & 0b111)) ?? 0);

    /// <summary>All stars can be won anew, and the pass begins at its first step. Levels, times and a pass that was bought stay.</summary>
    public static void ChangeSeason(Account account, Season last, Season next)
    {
        // Index i stands for level i + 1 here as in End, so the masks of a season must keep the
        // order of the records.
        var levels = account.Info.endlessChapterLevelsData ??= [];
        var scores = account.Info.scores ??= [];
        // The old masks must be read out before the loop below overwrites them in the same
        // records.
        last.Stars = levels.ConvertAll(static level => level.gainAwardMask);
        last.Marks = scores.GetValueOrDefault(BraveMarks);
        // No copy is made here, so the account has to be given another collection below; clearing
        // this one would empty the old season's as well.
        last.Steps = account.Info.endlessBattlePass ?? [];
        for (var i = 0; i < levels.Count; i++)
        {
            // Where the new season has fewer masks than there are levels, the default 0 opens all
            // stars of the level again.
            levels[i].gainAwardMask = next.Stars.ElementAtOrDefault(i);
        }

        scores[BraveMarks] = next.Marks;
        account.Info.endlessBattlePass = next.Steps;
    }

    /// <summary>Gives what a level's stars hold, each star once a season.</summary>
    public static void End(Account account, int chapter, PlayerRequestBattleEndStats run, CallbackBattleEndStats reply)
    {
        var level = EndLessBattleDataManager.Instance.GetAllItem().Find(row => row.Chapter == chapter);
        var records = account.Info.endlessChapterLevelsData ??= [];
        // Records have no gaps: level n lies at index n - 1. With 3 records, level 4 may be played
        // as the next one, but level 5 ends here and leaves the reply untouched.
        if (level == null || level.Level > records.Count + 1)
        {
            return;
        }

        // A new record joins the list only after a passed run, so a lost first try leaves no trace
        // and opens no further level.
        var record = level.Level <= records.Count ? records[level.Level - 1] : new EndlessChapterLevelData();
        reply.lastBestTime = record.bestTime;
        // Both masks start out equal, so the reply to a lost run shows no change.
        reply.lastEndlessGainAwardMask = reply.currEndlessGainAwardMask = record.gainAwardMask;
        if (!run.passed)
        {
            return;
        }

        (bool Won, List<int> Items, List<int> Counts, int Marks)[] stars =
        [
            (run.roundTime <= level.TimeStar1, level.Star1Reward, level.Star1RewardNum, level.ScoreStar1),
            (run.roundTime <= level.TimeStar2, level.Star2Reward, level.Star2RewardNum, level.ScoreStar2),
            (run.roundTime <= level.TimeStar3, level.Star3Reward, level.Star3RewardNum, level.ScoreStar3),
            (run.heroIndex == level.SpecifiedCharacter, level.SpecifiedCharacterReward, level.SpecifiedCharacterRewardNum, 0),
        ];
        // Only the three stars for time are counted; the one for the chosen hero shows in the mask
        // as bit 8.
        reply.endlessStar = stars.Take(3).Count(static star => star.Won);
        reply.scoreAwardItems = [];
        for (var i = 0; i < stars.Length; i++)
        {
            var (won, items, counts, marks) = stars[i];
            // A star pays only while its bit is clear. With mask 0b0001 and a run that wins the
            // first two stars, only the second pays, and the mask becomes 0b0011.
            if (won && (record.gainAwardMask & (1 << i)) == 0)
            {
                record.gainAwardMask |= 1 << i;
                // The hero's star adds 0, which agrees with the 0b111 mask in StarsOf.
                account.Count(TaskIdentify.EndLessBattleGetStars, i < 3 ? 1 : 0);
                (account.Info.scores ??= []).Increase(BraveMarks, marks);
                // Zip stops at the shorter list, so an item without a count is passed over, and a
                // missing list gives nothing.
                foreach (var (item, count) in (items ?? []).Zip(counts ?? []))
                {
                    reply.scoreAwardItems.Increase(item, count);
                }
            }
        }

        reply.currEndlessGainAwardMask = record.gainAwardMask;
        // A best time of 0 means none yet; a plain minimum would keep that 0 for good.
        record.bestTime = record.bestTime == 0 ? run.roundTime : Math.Min(record.bestTime, run.roundTime);
        if (level.Level > records.Count)
        {
            records.Add(record);
        }

        account.Give(reply.scoreAwardItems);
    }

    /// <summary>What all steps that were reached still hold.</summary>
    public static List<KeyValuePair<int, int>> TakeAll(Account account) => [.. EndLessBattlePassManager.Instance.GetAllItem().SelectMany(step => Take(account, step))];

    /// <summary>
    /// The key alone shows that the pass was bought; its value does not matter.
    /// </summary>
    private static bool HasPass(Account account) => account.Info.unlockExtraInScores?.ContainsKey(BraveMarks) == true;

    private static bool IsReached(Account account, EndLessBattlePass step) => (account.Info.scores?.GetValueOrDefault(BraveMarks) ?? 0) >= step.RequiredTokenNum;

    /// <summary>Everything of a step that the player may have and has not taken.</summary>
    private static List<KeyValuePair<int, int>> Take(Account account, EndLessBattlePass step)
    {
        // What is returned is already recorded as taken, so the caller must see that it is given.
        var steps = account.Info.endlessBattlePass ??= [];
        var taken = steps.GetValueOrDefault(step.EventOrder);
        // Someone who took the free part and then bought the pass has taken = 1 and now = 3, so 3
        // & ~1 = 2 leaves just the paid awards, and the step is stored as 3.
        var now = !IsReached(account, step) ? 0 : HasPass(account) ? free | paid : free;
        List<(int Part, int Item, int Count)> awards =
        [
            (free, step.AwardItemTier1, step.AwardItemNumTier1),
            (paid, step.AwardItemTier2, step.AwardItemNumTier2),
            (paid, step.AwardItemTier3, step.AwardItemNumTier3),
        ];
        // Item 0 marks an empty place in the step.
        var left = awards.FindAll(award => award.Item != 0 && (now & ~taken & award.Part) != 0);
        if (left.Count > 0)
        {
            steps[step.EventOrder] = taken | now;
        }

        return left.ConvertAll(static award => KeyValuePair.Create(award.Item, award.Count));
    }

    private static CallbackEndlessBattlePass Claim(Account account, PlayerRequestEndlessBattlePass request)
    {
        var step = EndLessBattlePassManager.Instance.GetItem(request.eventOrder);
        // Checked before Take, which returns an empty list for an unreached step too; after this,
        // empty means that nothing is left to take.
        if (step == null || !IsReached(account, step))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, "not enough marks");
        }

        return Take(account, step) is { Count: > 0 } awards
            ? new CallbackEndlessBattlePass { eventOrder = step.EventOrder, hasWarriorPass = HasPass(account), items = account.Give(awards).leftItems }
            : throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"step {step.EventOrder}");
    }
}
