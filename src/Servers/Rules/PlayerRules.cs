using System;
using System.Collections.Generic;
using System.Net;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>What a new player starts with, the whole account at login, and the server's clock.</summary>
public static class PlayerRules
{
    public static void Register(RequestTable table)
    {
        table.NewPlayer += Begin;
        table.NewDay += static account =>
        {
            account.Count(TaskIdentify.LoginToday);
            account.Count(TaskIdentify.LoginDays);
            account.Count(TaskIdentify.LoginDaysInOneWeek);
            (account.Info.lastLoginTime, account.Info.currentLoginTime) = (account.Info.currentLoginTime, account.Seconds);
        };
        table.On<PlayerRequestGetPlayerFullInfo, CallbackGetPlayerFullInfo>(static (account, _) =>
        {
            Catalogue.UnlockCommon(account);
            account.Info.gainADStaminaLeftTime = StaminaRules.AdvertWait(account);
            account.Info.endlessTickNum = TowerRules.TicketsOf(account);
            account.Info.maxPassedLevel = account.LastPassedChapter;
            account.Info.battleRegionInfo = new() { [1] = new BattleRegion { id = 1, name = "China", uiName = "Gravenmoor", ip = IPAddress.Loopback.ToString(), port = 6000 } };
            return account.Info;
        });
        table.On<PlayerRequestServiceToken, CallbackServiceToken>(static (account, _) => new() { serviceToken = account.Services.IssueToken(account.UserId) });
        table.On<PlayerRequestHeartBeat, Callback>(static (_, _) => new());
        table.On<PlayerRequestGetServerTime, CallbackGetServerTime>(static (account, _) => new() { serverTime = account.Now.ToUnixTimeMilliseconds() });
        table.On<PlayerRequestGetRefreshTimeInfo, CallbackGetRefreshTimeInfo>(static (account, _) => new()
        {
            nextDailyRefreshTime = account.Info.nextDailyRefreshTime,
            nextWeeklyRefreshTime = account.Info.nextWeeklyRefreshTime,
        });
    }

    /// <summary>For who makes the game, at servers that trust him.</summary>
    public static void RegisterForDevelopers(RequestTable table)
    {
        table.OnCommand("accountExp", static (account, text) => account.AddExp(int.TryParse(text, out var exp) ? exp : 0));
        table.OnCommand("tapes", static (account, text) => account.Give(Account.Cassette, int.TryParse(text, out var tapes) ? tapes : 0));
        table.OnCommand("hardest", static (account, _) => account.Info.maxPassedDifficult = Math.Max(account.Info.maxPassedDifficult, (int)GameLogic.GameDifficulty.DifficultyNormal));
    }

    /// <summary>For who plays at the game's own servers, and may throw away what is only his.</summary>
    public static void RegisterAtHome(RequestTable table, PlayerRegister players) => table.OnCommand(PlayerRequestCheat.BeginAnew, (account, _) =>
    {
        players.Forget(account.PlayerId);

        // An empty account keeps the number from going to somebody else, who would find the old mails and friends.
        account.Others.Create(account.PlayerId);
    });

    /// <summary>Enough to enjoy the first evening: an agent, a few levels for it and a look at every screen.</summary>
    private static void Begin(Account account)
    {
        account.Info.createtime = (ulong)account.Seconds;
        account.Info.accountLevel = new AccountLevelInfo { level = 1 };
        account.Reach(1, 0);
        account.UnlockHero(0);
        Catalogue.UnlockCommon(account);
        account.Info.newUnlockInfo = new NewUnlockInfo();
        account.Give(new Dictionary<int, int> { [Account.Cassette] = 300, [Account.Diamond] = 300, [200021] = 2, [200026] = 2, [200027] = 10 });

        // Tasks count what the player does from here on.
        account.Done.Clear();
        account.DoneToday.Clear();
        account.DoneThisWeek.Clear();
    }
}
