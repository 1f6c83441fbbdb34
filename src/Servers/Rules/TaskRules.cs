/*
 * Serves daily, weekly, main and account tasks through one shape, TaskList, which joins the
 * player's book of what was taken with the table rows and a function for progress. Info works out
 * a task's status, and Receive ticks a finished task and pays its experience. Ticked daily and
 * weekly tasks add up to activeness, which opens chests through OpenChest. When a day or week
 * ends, SendWhatIsLeft settles the old book before a new one takes its place.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Tasks of the day, of the week and of the player's whole way. Each gives experience; busy days and weeks also give chests.</summary>
public static class TaskRules
{
    private const int firstSteps = 1;

    public static void Register(RequestTable table)
    {
        table.DayOver += static account =>
        {
            // Must come before the book is exchanged, because the list holds the book that the
            // account has at this moment. The week below follows the same order.
            SendWhatIsLeft(account, Daily(account), TaskIdentify.CompleteDailyTask);
            account.DailyTasks = account.DailyTasks.Next();
        };
        table.WeekOver += static account =>
        {
            SendWhatIsLeft(account, Weekly(account), TaskIdentify.CompleteWeeklyTask);
            account.WeeklyTasks = account.WeeklyTasks.Next();
        };
        table.On<PlayerRequestGetDailyTask, CallbackGetDailyTask>(static (account, _) => new() { tasks = Infos(Daily(account)), taskActivenessAward = ChestsOf(Daily(account)) });
        table.On<PlayerRequestGetWeeklyTask, CallbackGetWeeklyTask>(static (account, _) => new() { tasks = Infos(Weekly(account)), taskActivenessAward = ChestsOf(Weekly(account)) });
        table.On<PlayerRequestReceiveDailyTaskAward, CallbackReceiveDailyTaskAward>(static (account, request) =>
        {
            // Receive throws for a task that is unfinished or already taken, so the count below
            // rises only for an award that was really paid.
            Receive(account, Daily(account), request.taskId);
            account.Count(TaskIdentify.CompleteDailyTask);
            // The list is built anew, and its activeness already includes the task just received.
            return new() { exp = account.Info.accountLevel.exp, activeness = Daily(account).Activeness };
        });
        table.On<PlayerRequestReceiveWeeklyTaskAward, CallbackReceiveWeeklyTaskAward>(static (account, request) =>
        {
            Receive(account, Weekly(account), request.taskId);
            account.Count(TaskIdentify.CompleteWeeklyTask);
            return new() { exp = account.Info.accountLevel.exp, activeness = Weekly(account).Activeness };
        });
        table.On<PlayerRequestReceiveDailyActivenessAward, CallbackReceiveDailyActivenessAward>(static (account, request) =>
            new() { getItems = OpenChest(account, Daily(account), request.awardId, request.doubleCode), doubleCode = account.DailyTasks.DoubleCode });
        table.On<PlayerRequestReceiveWeeklyActivenessAward, CallbackReceiveWeeklyActivenessAward>(static (account, request) =>
            new() { getItems = OpenChest(account, Weekly(account), request.awardId, request.doubleCode), doubleCode = account.WeeklyTasks.DoubleCode });
        table.On<PlayerRequestGetMainTasks, CallbackGetMainTasks>(MainTasks);
        table.On<PlayerRequestGetMainTask, CallbackGetMainTask>(static (account, request) =>
            new() { taskId = request.id, taskInfo = Info(Main(account), Main(account).Find(request.id)) });
        table.On<PlayerRequestReceiveMainTaskAward, CallbackReceiveMainTaskAward>(static (account, request) =>
        {
            // The award is experience alone. Unlike the daily and weekly handlers, this one raises
            // no count.
            Receive(account, Main(account), request.taskId);
            return new() { exp = account.Info.accountLevel.exp };
        });
        table.On<PlayerRequestGetAccountTask, CallbackGetAccountTask>(static (account, request) => new() { taskInfo = Info(Once(account), Once(account).Find(request.taskId)) });
        table.On<PlayerRequestReceiveAccountTaskAward, CallbackReceiveAccountTaskAward>(static (account, request) =>
        {
            // The rows of this list carry 0 experience, so Receive only checks and ticks the task;
            // the items come from the table in the next step.
            Receive(account, Once(account), request.taskId);
            return new() { getItems = account.Give(AccountTaskManager.Instance.GetItem(request.taskId).AwardItems.Select(static pair => KeyValuePair.Create(pair.ID, pair.Num))) };
        });
    }

    /// <summary>
    /// Progress is the count of today. When nothing is left to raise, it is int.MaxValue, which
    /// Info cuts down to the target, so a task for 3 upgrades shows 3 of 3.
    /// </summary>
    private static TaskList Daily(Account account) => new(
        account.DailyTasks,
        DailyTaskManager.Instance.GetAllItem().ConvertAll(static row => new TaskRow(row.ID, row.Condition, row.Exp, row.Activeness)),
        DailyTaskAwardManager.Instance.GetAllItem().ConvertAll(static row => new ChestRow(row.ID, row.RequiredActiveness, row.AwardItems, row.AwardItemNumber, row.ExtraAwardsForActivityBattlePass, row.CanDoubleReceive)),
        what => NothingIsLeftOf(what, account) ? int.MaxValue : account.DoneToday.GetValueOrDefault(what));

    /// <summary>
    /// Differs from the daily list only in its book, its tables and the count of this week.
    /// </summary>
    private static TaskList Weekly(Account account) => new(
        account.WeeklyTasks,
        WeeklyTaskManager.Instance.GetAllItem().ConvertAll(static row => new TaskRow(row.ID, row.Condition, row.Exp, row.Activeness)),
        WeeklyTaskAwardManager.Instance.GetAllItem().ConvertAll(static row => new ChestRow(row.ID, row.RequiredActiveness, row.AwardItems, row.AwardItemNumber, row.ExtraAwardsForActivityBattlePass, row.CanDoubleReceive)),
        what => NothingIsLeftOf(what, account) ? int.MaxValue : account.DoneThisWeek.GetValueOrDefault(what));

    /// <summary>Whoever has raised all that he has is not kept from a chest by it.</summary>
    private static bool NothingIsLeftOf(TaskIdentify what, Account account) => what switch
    {
        TaskIdentify.UpgradeWeapon => !LabRules.CanRaiseWeapons(account),
        TaskIdentify.UpgradeHeroLevelOrSuperLevel => !HeroRules.CanRaise(account),
        _ => false,
    };

    /// <summary>Tasks that are done once, outside of the game.</summary>
    private static TaskList Once(Account account) => new(
        account.AccountTasks,
        AccountTaskManager.Instance.GetAllItem().ConvertAll(static row => new TaskRow(row.ID, row.Condition, 0, 0)),
        [],
        what => account.Done.GetValueOrDefault(what));

    /// <summary>
    /// Conditions named below are measured on the account as it stands; the rest use the count kept
    /// in Done. ReachLevel takes one off the chapter, so a player in chapter 1 has cleared 0. There
    /// are no chests, hence an activeness of 0.
    /// </summary>
    private static TaskList Main(Account account) => new(
        account.MainTasks,
        MainTaskManager.Instance.GetAllItem().ConvertAll(static row => new TaskRow(row.ID, row.Condition, row.Exp, 0)),
        [],
        what => what switch
        {
            // What the player has now counts, however he came by it.
            TaskIdentify.AnyHeroLevel => account.Info.unlockHero?.Values.Max(static hero => hero.level?.level ?? 1) ?? 1,
            TaskIdentify.ReachLevel => account.Info.chapter - 1,
            TaskIdentify.AccountLevel => account.Info.accountLevel.level,
            TaskIdentify.EndLessBattleReachLevel => account.Info.endlessChapterLevelsData?.Count ?? 0,
            TaskIdentify.EndLessBattleGetStars => TowerRules.StarsOf(account),
            TaskIdentify.GetDifferentVoidArtifact => account.Info.artifactHeld?.Count ?? 0,
            TaskIdentify.UpgradeVoidArtifactToLevel => Highest([account.Info.voidArtifactOnBody, account.Info.voidArtifactInBag], static relic => relic.level),
            TaskIdentify.UpgradeModToLevel => Math.Max(
                Highest([account.Info.commonUpradeMod], static mod => mod.level),
                Highest(account.Info.unlockHero?.Values.Select(static hero => hero.modInSlot) ?? [], static mod => mod.level)),
            _ => account.Done.GetValueOrDefault(what),
        });

    /// <summary>
    /// Null dictionaries count as empty, and DefaultIfEmpty supplies a 0, without which Max would
    /// throw for a player who owns nothing.
    /// </summary>
    private static int Highest<TKey, T>(IEnumerable<Dictionary<TKey, T>> owned, Func<T, int> level) => owned.SelectMany(static all => all?.Values ?? Enumerable.Empty<T>()).Select(level).DefaultIfEmpty().Max();

    /// <summary>Of each run of tasks the first that is not done with, and its last one at the end. Who has not cleared a chapter has only the first steps before him.</summary>
    private static CallbackGetMainTasks MainTasks(Account account, PlayerRequestGetMainTasks request)
    {
        var list = Main(account);
        var reply = new CallbackGetMainTasks { currentMainTask = [], tasks = [] };
        foreach (var line in MainTaskConfigManager.Instance.GetAllItem().Where(line => line.ID == firstSteps || account.Info.chapter > 1))
        {
            // Both ends of the line's id range belong to it. At least one row must lie within, as
            // the next step falls back on the last.
            var tasks = list.Rows.Where(row => row.Id >= line.TaskBegin && row.Id <= line.TaskEnd).ToList();
            // A task that is finished but not yet received stays current, so its successor appears
            // only after the award is taken.
            var current = tasks.Find(row => !list.Book.Received.Contains(row.Id)) ?? tasks[^1];
            reply.currentMainTask[line.ID] = current.Id;
            reply.tasks[current.Id] = Info(list, current);
        }

        return reply;
    }

    private static Dictionary<int, TaskInfo> Infos(TaskList list) => list.Rows.ToDictionary(static row => row.Id, row => Info(list, row));

    /// <summary>
    /// 1 stands for a chest already opened and 0 for one still closed.
    /// </summary>
    private static Dictionary<int, int> ChestsOf(TaskList list) => list.Chests.ToDictionary(static chest => chest.Id, chest => list.Book.Chests.Contains(chest.Id) ? 1 : 0);

    private static TaskInfo Info(TaskList list, TaskRow row)
    {
        // The last parameter is the target: "5" and "20" give 20. Without parameters, doing it
        // once is enough.
        var target = row.Condition.Params is { Count: > 0 } given ? int.Parse(given[^1], CultureInfo.InvariantCulture) : 1;
        // Cut to the target, so 7 of 5 is shown as 5 of 5.
        var done = Math.Min(list.Done(row.Condition.TaskIdentify), target);
        // Received is tested first: a task already paid stays so, even if the measured value falls
        // below the target later.
        var status = list.Book.Received.Contains(row.Id) ? TaskStatus.Received : done >= target ? TaskStatus.Completed : TaskStatus.InProgress;
        return new TaskInfo { taskStatus = status, currentValue = done, targetValue = target };
    }

    /// <summary>
    /// Only a completed task gets past the switch; the other two states throw before anything is
    /// changed.
    /// </summary>
    private static void Receive(Account account, TaskList list, int id)
    {
        var row = list.Find(id);
        switch (Info(list, row).taskStatus)
        {
            case TaskStatus.InProgress: throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"task {id}");
            case TaskStatus.Received: throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"task {id}");
        }

        // This tick also raises the list's activeness, which is summed from the received rows.
        list.Book.Received.Add(id);
        account.AddExp(row.Exp);
    }

    /// <summary>Midnight may have come in a run: what was done by then is paid, and what lies in the chests that it opens comes by letter.</summary>
    private static void SendWhatIsLeft(Account account, TaskList list, TaskIdentify done)
    {
        // The status is worked out when the loop reaches a row, so what was received and counted
        // for earlier rows is already seen. The loop must end before the chests are looked at,
        // since these tasks add the activeness that opens them.
        foreach (var row in list.Rows.Where(row => Info(list, row).taskStatus == TaskStatus.Completed))
        {
            Receive(account, list, row.Id);
            account.Count(done);
        }

        // The season may end with the day: marks in a letter would count for the next one.
        var opened = list.Chests.FindAll(chest => list.Activeness >= chest.Required && list.Book.Chests.Add(chest.Id));
        // The chests found were ticked while being picked, and only those that had not been opened
        // before. Their marks go straight to the account; their gifts follow in the letter.
        opened.ForEach(chest => chest.Extra.ForEach(mark => account.Give(mark.ID, mark.Num)));
        MailRules.SendOwed(account, "Mail_Tasks", opened.SelectMany(static chest => chest.Gifts));
    }

    /// <param name="code">That of the chest's last answer, to get its items once more.</param>
    private static GetItemInfo OpenChest(Account account, TaskList list, int id, long code)
    {
        var book = list.Book;
        var chest = list.Chests.Find(chest => chest.Id == id) ?? throw new RefusedException(E_Code.E_BadRequest, $"chest {id}");
        // A code of 0 asks for a normal opening, any other for the second helping. New codes are
        // drawn from 1 upwards, so 0 is free to mean that no offer stands.
        if (code != 0)
        {
            // The book remembers one offer only. Opening chest 2 replaces the code of chest 1,
            // which can then no longer be doubled.
            if (code != book.DoubleCode || id != book.DoubleChest)
            {
                throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"chest {id} twice");
            }

            // Cleared so that the same code does not work twice. The second helping is made of the
            // gifts alone, without the pass marks.
            book.DoubleCode = 0;
            return account.Give(chest.Gifts);
        }

        // Tested before the tick below, or a chest asked for too early would count as opened.
        if (list.Activeness < chest.Required)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"chest {id}: {list.Activeness} of {chest.Required}");
        }

        // Add returns false when the id is already in the book, so this both checks and ticks.
        if (!book.Chests.Add(id))
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailAlreadyReceiveAward, $"chest {id}");
        }

        (book.DoubleCode, book.DoubleChest) = (chest.CanDouble ? account.Random.NextInt64(1, long.MaxValue) : 0, id);
        // The first opening brings the gifts together with the marks for the season pass.
        return account.Give(chest.Contents);
    }

    private sealed record TaskRow(int Id, TaskCondition Condition, int Exp, int Activeness);

    /// <summary>
    /// Items and Numbers belong together by position, and Zip stops at the shorter of the two.
    /// </summary>
    private sealed record ChestRow(int Id, int Required, List<int> Items, List<int> Numbers, List<IntKeyValuePair> Extra, bool CanDouble)
    {
        /// <summary>What a clip brings once more.</summary>
        public IEnumerable<KeyValuePair<int, int>> Gifts => Items.Zip(Numbers, KeyValuePair.Create);

        public IEnumerable<KeyValuePair<int, int>> Contents => Gifts.Concat(Extra.Pairs());
    }

    /// <summary>
    /// Built afresh for each use from tables and account. Book is the account's own object, so
    /// ticks made through a list last beyond it.
    /// </summary>
    private sealed record TaskList(TaskBook Book, List<TaskRow> Rows, List<ChestRow> Chests, Func<TaskIdentify, int> Done)
    {
        /// <summary>
        /// Summed anew at each reading: received tasks worth 10 and 20 give 30, and finished ones
        /// not yet received add nothing.
        /// </summary>
        public int Activeness => Rows.Where(row => Book.Received.Contains(row.Id)).Sum(static row => row.Activeness);

        /// <summary>
        /// An unknown id is refused here, so callers need no check for null.
        /// </summary>
        public TaskRow Find(int id) => Rows.Find(row => row.Id == id) ?? throw new RefusedException(E_Code.E_BadRequest, $"task {id}");
    }
}
