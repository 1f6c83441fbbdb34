/*
 * Checks how daily, weekly, account and main tasks, activeness chests and season marks are paid,
 * by sending requests through TestPlayer at a time that the test sets. Ask fails the test unless
 * the answer is E_Ok, while Refused only hands back the code. Arrange starts the server anew from
 * the files, changes the account directly and commits it, so a test reaches a state without
 * playing for it. The two tests with an inTime and a late player let one take everything before
 * midnight through TakeAll and afterwards compare both through Owned.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Gravenmoor.Servers;
using pbs;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class TaskRulesTests
{
    /// <summary>
    /// Task 1 is done by being admitted, which the TestPlayer constructor sees to; task 2 stands
    /// for one that is not done yet.
    /// </summary>
    [Fact]
    public void ATaskPaysOnceWhenItIsDoneAndAgainTheNextDay()
    {
        using var player = new TestPlayer();
        Assert.Equal(TaskStatus.Completed, Daily(1));
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(new PlayerRequestReceiveDailyTaskAward { taskId = 2 }));

        var paid = player.Ask<CallbackReceiveDailyTaskAward>(new PlayerRequestReceiveDailyTaskAward { taskId = 1 });
        Assert.Equal((DailyTaskManager.Instance.GetItem(1).Exp, DailyTaskManager.Instance.GetItem(1).Activeness), (paid.exp, paid.activeness));
        Assert.Equal(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, player.Refused(new PlayerRequestReceiveDailyTaskAward { taskId = 1 }));

        // Moving the clock admits nobody, so the player, whose id is 7, is admitted again before
        // task 1 is expected to be done on the new day.
        player.Now += TimeSpan.FromDays(1);
        player.Admit(7);
        Assert.Equal(TaskStatus.Completed, Daily(1));

        TaskStatus Daily(int id) => player.Ask<CallbackGetDailyTask>(new PlayerRequestGetDailyTask()).tasks[id].taskStatus;
    }

    [Fact]
    public void AChestOpensForABusyDayAndAnAdvertFillsItOnceMore()
    {
        using var player = new TestPlayer();
        player.Ask<CallbackGetDailyTask>(new PlayerRequestGetDailyTask());
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, Open(4, 0));
        // Marks eight tasks as paid without handing out their awards. The activeness for chest 4
        // comes from this set, as the same request was refused before it.
        player.Arrange(static account => account.DailyTasks.Received.UnionWith([1, 2, 3, 4, 5, 6, 7, 8]));

        var first = player.Ask<CallbackReceiveDailyActivenessAward>(new PlayerRequestReceiveDailyActivenessAward { awardId = 4 });
        Assert.NotEmpty(first.getItems.getItems);
        Assert.Equal(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, Open(4, 0));
        // Chest 3 was never opened, yet with the code from chest 4 the answer is the same as for a
        // chest already received.
        Assert.Equal(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, Open(3, first.doubleCode));

        // Midnight came during the advert.
        player.Now += TimeSpan.FromDays(1);
        Assert.Equal(E_Code.E_Ok, Open(4, first.doubleCode));
        Assert.Equal(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, Open(4, first.doubleCode));

        // Refused returns the code of an answer that went well too, so Open serves for E_Ok as for
        // refusals.
        E_Code Open(int id, long code) => player.Refused(new PlayerRequestReceiveDailyActivenessAward { awardId = id, doubleCode = code });
    }

    /// <summary>Of two busy players one takes what each Sunday evening offers, and the other is in a run until it is Monday.</summary>
    [Fact]
    public void WhatDaysAndWeeksHaveBroughtComesByOneLetterToWhomMidnightHasMissed()
    {
        using TestPlayer inTime = new(), late = new();
        // The evenings are Sunday 12 July and Sunday 19 July. Both players do the same work, but
        // only inTime takes the awards.
        for (var week = 0; week < 2; week++)
        {
            Work(inTime, week);
            Work(late, week);
            TakeAll(inTime);
        }

        // 23:50 on the second Sunday becomes 00:10 on Monday. The right-hand part moves late's
        // clock first and its result goes to inTime, so both stand at the same time.
        inTime.Now = late.Now += TimeSpan.FromMinutes(20);
        // This is late's first request after midnight, and it has to come before the letters are
        // counted below.
        Assert.All(late.Ask<CallbackGetWeeklyTask>(new PlayerRequestGetWeeklyTask()).taskActivenessAward, static chest => Assert.Equal(0, chest.Value));
        Assert.Equal(1, new MailService(new NeighbourInvoker(late.Services)).GetMailPageV2("", "7", 1, 20, null, null, null, "Mail_Tasks", null, false).Ok().Total);
        Assert.Equal(Owned(inTime), Owned(late));

        static void Work(TestPlayer player, int week)
        {
            player.Now = new DateTimeOffset(2026, 7, 12, 23, 50, 0, TimeSpan.Zero).AddDays(7 * week);
            // Makes the day's first request before the counts go in, so that the change of day is
            // already behind them.
            _ = player.Info;
            // 1000 of each kind has to be enough for each task, since TakeAll fails on the first
            // one that is not done.
            player.Arrange(static account => Array.ForEach(Enum.GetValues<TaskIdentify>(), what => account.Count(what, 1000)));
        }
    }

    /// <summary>Both have paid for the pass.</summary>
    [Fact]
    public void WhomASeasonsLastMidnightHasMissedGetsNoLessOfItsPass()
    {
        using TestPlayer inTime = new(), late = new();
        // The cast gives the collection expression a type, which foreach alone does not supply.
        foreach (var player in (TestPlayer[])[inTime, late])
        {
            // Ten minutes before the season closes; the 20 minutes added below lead to ten minutes
            // past it.
            player.Now = DateTimeOffset.FromUnixTimeSeconds(player.Info.activityInfo[3].closeTime - 600);
            _ = player.Info;
            player.Arrange(static account =>
            {
                SeasonPassRules.HandOver(account);
                Array.ForEach(Enum.GetValues<TaskIdentify>(), what => account.Count(what, 1000));
            });
        }

        TakeAll(inTime);
        inTime.Now = late.Now += TimeSpan.FromMinutes(20);
        Assert.Equal(Owned(inTime), Owned(late));
    }

    [Fact]
    public void AChestHoldsMarksUntilTheSeasonsLastSecond()
    {
        const int marks = 200039;
        using var player = new TestPlayer();
        // closeTime counts Unix seconds, so one less is the last second before the season closes.
        player.Now = DateTimeOffset.FromUnixTimeSeconds(player.Info.activityInfo[3].closeTime - 1);
        player.Ask<CallbackGetDailyTask>(new PlayerRequestGetDailyTask());
        player.Arrange(static account => account.DailyTasks.Received.UnionWith([1, 2, 3, 4, 5, 6, 7, 8]));

        var found = player.Ask<CallbackReceiveDailyActivenessAward>(new PlayerRequestReceiveDailyActivenessAward { awardId = 1 }).getItems.getItems[marks];

        // The score is kept as text, hence the formatted number. It has to equal the marks of this
        // chest alone, so nothing else may have raised it before.
        Assert.Equal($"{found}", player.Info.activityInfo[3].customData["score"]);
    }

    /// <summary>Nothing is left to raise, and nobody else is there.</summary>
    [Fact]
    public void NoChestStaysShutForATaskThatCannotBeDone()
    {
        using var player = new TestPlayer();
        // Without this check, Completed below could also mean that the task was done from the
        // start.
        Assert.Equal(TaskStatus.InProgress, Daily()[4].taskStatus);
        player.Arrange(static account =>
        {
            // Only values of keys already there are replaced, so the walk over the keys meets no
            // new ones.
            foreach (var weapon in account.Info.assetLevel.Keys)
            {
                account.Info.assetLevel[weapon] = 5;
            }

            account.Info.unlockHero.Values.ToList().ForEach(static hero => hero.level.level = 30);
            // Takes the last row for the highest level, which holds as long as the table is in
            // rising order.
            account.Info.superLevel = new LevelInfo { level = SuperLevelManager.Instance.GetAllItem()[^1].Level };
        });
        Assert.Equal([TaskStatus.Completed, TaskStatus.Completed], [Daily()[4].taskStatus, Daily()[5].taskStatus]);
        // One level below the top leaves something to raise, so task 5 is open again.
        player.Arrange(static account => account.Info.superLevel.level--);
        Assert.Equal(TaskStatus.InProgress, Daily()[5].taskStatus);

        // Nor for one that takes more than a player may have just then.
        var (day, week) = (DailyTaskManager.Instance.GetAllItem(), WeeklyTaskManager.Instance.GetAllItem().FindAll(static task => task.Condition.TaskIdentify != TaskIdentify.CompleteOnlineGame));
        // Leaves out one task at a time: what the others bring together must still reach the
        // RequiredActiveness of the last award row. day[task - 1] relies on rows standing in the
        // order of their ids, from 1.
        Assert.All((int[])[4, 5], task => Assert.True(day.Sum(static row => row.Activeness) - day[task - 1].Activeness >= DailyTaskAwardManager.Instance.GetAllItem()[^1].RequiredActiveness));
        // Here the place is counted in the filtered list. Rows for CompleteOnlineGame bring
        // nothing to the sum, as nobody else is there to play with.
        Assert.All((int[])[4, 5], task => Assert.True(week.Sum(static row => row.Activeness) - week[task - 1].Activeness >= WeeklyTaskAwardManager.Instance.GetAllItem()[^1].RequiredActiveness));

        Dictionary<int, TaskInfo> Daily() => player.Ask<CallbackGetDailyTask>(new PlayerRequestGetDailyTask()).tasks;
    }

    [Fact]
    public void ThanksForJoiningTheCommunityComeOnce()
    {
        using var player = new TestPlayer();
        // One request object is sent all three times, so the differing answers come from the state
        // of the account alone.
        var take = new PlayerRequestReceiveAccountTaskAward { taskId = 1 };
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(take));
        player.Ask<Callback>(new PlayerRequestSetStat { statId = 20001, value = 1 });
        Assert.Equal(50, player.Ask<CallbackReceiveAccountTaskAward>(take).getItems.getItems[100002]);
        Assert.Equal(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, player.Refused(take));
    }

    [Fact]
    public void TheNextTaskOfTheWayComesWhenTheLastIsPaid()
    {
        using var player = new TestPlayer();
        // Task 1 is done from here on, but the way stays at it until the award is taken.
        player.Arrange(static account => account.Count(TaskIdentify.CompleteSingleGame));

        Assert.Equal(1, Main().currentMainTask[1]);
        player.Ask<CallbackReceiveMainTaskAward>(new PlayerRequestReceiveMainTaskAward { taskId = 1 });

        Assert.Equal(2, Main().currentMainTask[1]);
        Assert.Single(Main().tasks);

        // Other ways begin behind the first chapter, and what the player has by then counts.
        player.Arrange(static account =>
        {
            account.Reach(4, 0);
            // Six bits are set in these masks, but the task below expects 5 stars. That fits the
            // low three bits of each mask: two in 0b1011 and three in 0b0111.
            account.Info.endlessChapterLevelsData = [new() { gainAwardMask = 0b1011 }, new() { gainAwardMask = 0b0111 }];
        });
        player.Ask<CallbackReceiveMainTaskAward>(new PlayerRequestReceiveMainTaskAward { taskId = 11 });
        Assert.Equal(12, Main().currentMainTask[2]);
        // The var pattern matches whatever comes, so it only gives the reply a name within the
        // expression, and the default branch is not reached.
        Assert.Equal((5, 9), player.Ask<CallbackGetMainTask>(new PlayerRequestGetMainTask { id = 52 }).taskInfo is var stars ? (stars.currentValue, stars.targetValue) : default);

        CallbackGetMainTasks Main() => player.Ask<CallbackGetMainTasks>(new PlayerRequestGetMainTasks());
    }

    /// <summary>
    /// Takes each listed task and then four chests of both kinds. Tasks go first because chests
    /// open by the activeness that paid tasks bring. A refusal fails the test in Ask, so the work
    /// must be done before the call.
    /// </summary>
    private static void TakeAll(TestPlayer player)
    {
        foreach (var (id, _) in player.Ask<CallbackGetDailyTask>(new PlayerRequestGetDailyTask()).tasks)
        {
            player.Ask<CallbackReceiveDailyTaskAward>(new PlayerRequestReceiveDailyTaskAward { taskId = id });
        }

        foreach (var (id, _) in player.Ask<CallbackGetWeeklyTask>(new PlayerRequestGetWeeklyTask()).tasks)
        {
            player.Ask<CallbackReceiveWeeklyTaskAward>(new PlayerRequestReceiveWeeklyTaskAward { taskId = id });
        }

        for (var chest = 1; chest <= 4; chest++)
        {
            player.Ask<CallbackReceiveDailyActivenessAward>(new PlayerRequestReceiveDailyActivenessAward { awardId = chest });
            player.Ask<CallbackReceiveWeeklyActivenessAward>(new PlayerRequestReceiveWeeklyActivenessAward { awardId = chest });
        }
    }

    /// <summary>
    /// Collects the letters and writes what the account holds as one line, so that two players can
    /// be compared in one Assert.Equal that shows the difference.
    /// </summary>
    private static string Owned(TestPlayer player)
    {
        // The first request of a day sends the letters.
        _ = player.Info;
        player.Ask<CallbackReceiveMailBatch>(new PlayerRequestReceiveMailBatch());
        // Info asks the server anew each time; the reply from before the letters were received
        // would lack what they brought.
        var info = player.Info;
        // Sorted by key, since two accounts may have come by the same items in a different order.
        return $"{info.accountLevel.exp} {info.activityInfo[3].Get("score")} {info.cassette} {info.diamond} {string.Join(' ', info.items.OrderBy(static item => item.Key))}";
    }
}
