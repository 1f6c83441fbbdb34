using System;
using System.Collections.Generic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Thrown by a rule that will not do what was asked. Some refusals carry an answer all the same.</summary>
public sealed class RefusedException(E_Code code, string text, ICallback answer = null) : Exception(text)
{
    public E_Code Code { get; } = code;

    public ICallback Answer { get; } = answer;
}

/// <summary>The logic server's answer to each kind of request. Each subject of the game registers its rules: <c>ShopRules.Register(table)</c>.</summary>
public sealed class RequestTable
{
    private readonly Dictionary<Type, Func<Account, IRequest, ICallback>> rules = [];
    private readonly Dictionary<string, Action<Account, string>> commands = [];

    public RequestTable() => On<PlayerRequestCheat, Callback>(Command);

    /// <summary>An account was made: what a new player starts with.</summary>
    public event Action<Account> NewPlayer;

    /// <summary>A day or a week is over, and all that was counted in it is still known.</summary>
    public event Action<Account> DayOver;

    public event Action<Account> WeekOver;

    /// <summary>The first request of a day, after midnight of the server.</summary>
    public event Action<Account> NewDay;

    /// <summary>The first request of a week; it begins on Monday.</summary>
    public event Action<Account> NewWeek;

    /// <summary>Comes before every request, for what goes on while nobody asks.</summary>
    public event Action<Account> TimePassed;

    public IEnumerable<Type> Requests => rules.Keys;

    public void On<TRequest, TReply>(Func<Account, TRequest, TReply> rule) where TRequest : IRequest where TReply : ICallback =>
        rules.Add(typeof(TRequest), (account, request) => rule(account, (TRequest)request));

    /// <summary>A command of the console; what follows its first word is handed on.</summary>
    public void OnCommand(string name, Action<Account, string> rule) => commands.Add(name, rule);

    public ICallback Answer(Account account, IRequest request) =>
        rules.TryGetValue(request.GetType(), out var rule)
            ? rule(account, request)
            : throw new RefusedException(E_Code.E_PathNotFound, $"no rule for {request.GetType().Name}");

    public void Begin(Account account) => NewPlayer?.Invoke(account);

    /// <summary>Brings an account up to the time of its request.</summary>
    public void CatchUp(Account account)
    {
        account.FollowClock();
        var today = account.Now.Date;
        var (isNewDay, isNewWeek) = (account.Seconds >= account.Info.nextDailyRefreshTime, account.Seconds >= account.Info.nextWeeklyRefreshTime);

        // What the day has still brought counts for its week.
        if (isNewDay && account.Info.nextDailyRefreshTime > 0)
        {
            DayOver?.Invoke(account);
        }

        if (isNewWeek)
        {
            if (account.Info.nextWeeklyRefreshTime > 0)
            {
                WeekOver?.Invoke(account);
            }

            account.DoneThisWeek.Clear();
            account.Info.nextWeeklyRefreshTime = account.StartOf(today.AddDays(7 - (((int)today.DayOfWeek + 6) % 7)));
            NewWeek?.Invoke(account);
        }

        if (isNewDay)
        {
            account.DoneToday.Clear();
            account.Info.nextDailyRefreshTime = account.StartOf(today.AddDays(1));
            NewDay?.Invoke(account);
        }

        TimePassed?.Invoke(account);
    }

    private Callback Command(Account account, PlayerRequestCheat request)
    {
        var words = (request.command ?? "").Split(' ', 2);
        if (!commands.TryGetValue(words[0], out var rule))
        {
            throw new RefusedException(E_Code.E_PlayerRequestFail, "no command " + words[0]);
        }

        rule(account, words.Length > 1 ? words[1] : "");
        return new Callback();
    }
}
