/*
 * Tests what a player's session does when requests are refused, lost or never answered, and when
 * the login is taken over or closed. The constructor logs a TestClient in, and each test then
 * breaks something: the connection, the player ID, the clock or the file of closed players.
 * Results are read from the reply's Errno, from the client's Hints and Shown lists, and from the
 * state of the session. Session and connector are static, so Dispose puts them back before the
 * next test.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Text.Json;
using Brindlex;
using purchase;
using Xunit;
using GameMode = GameLogic.GameManager.GameMode;

namespace Gravenmoor.Tests;

public sealed class SessionErrorTests : IDisposable
{
    private readonly TestClient client = new();

    /// <summary>
    /// xUnit makes a new object for each test, so each begins with a fresh login.
    /// </summary>
    public SessionErrorTests() => Assert.True(client.Login());

    private static GameMode Mode { set => GameLogic.GameManager.Instance.gameMode = value; }

    private TaskService Service => client.Session.Service;

    public void Dispose()
    {
        // The mode and the connector are static and are reset while the client still exists.
        Mode = GameMode.TitleMenu;
        NetConnectorManager.Instance.ResetState();
        client.Dispose();
    }

    [Fact]
    public void ARefusalIsShownAndChangesNothingElse()
    {
        var (head, _) = client.Try<CallbackCommonUpgrade>(reply => Service.CommonUpgradeAsync(new PlayerRequestCommonUpgrade { commonUpgrade = 4 }, reply));

        Assert.Equal((int)E_Code.E_PlayerRequestNotReachCondition, head.Errno);
        Assert.Equal([head.Errno], client.Hints);
        Assert.True(client.Session.CanSendInfo);
    }

    [Fact]
    public void WhoLeavesIsNotToldThatNoAnswerComes()
    {
        var isOver = false;
        // Leaving must still call the open callback, or whoever waits for it would wait on. It
        // just shows no hint.
        Service.StaminaAsync(new PlayerRequestStamina(), (_, _) => isOver = true);
        client.Session.DeInit();
        Assert.True(isOver);
        Assert.Empty(client.Hints);
    }

    [Fact]
    public void OnlyWhatNobodyReachesIsCalledAClosedPort()
    {
        // Only the first error leaves open whether anybody is there. A status 429, a response cut
        // short and unreadable JSON each show that something answered, so they count as busy.
        Exception[] errors = [new HttpRequestException("Request timeout"), new HttpRequestException("", null, HttpStatusCode.TooManyRequests), new HttpRequestException(HttpRequestError.ResponseEnded), new JsonException()];
        const string busy = "Network_Error_E_ServerIsBusy";
        Assert.Equal(["Unanswered_Battle_Maker", busy, busy, busy], errors.Select(static error => Unanswered.BattleMaker(error, "http://127.0.0.1:1/")));
        // The same timeout, but at an address where a server does listen, is a lost connection and
        // not a closed port.
        Assert.Equal("Lost Connection To Server", Unanswered.BattleMaker(errors[0], client.Servers.Address + "BattleService.CreateBattle"));
    }

    [Fact]
    public void ARequestWithoutAnAnswerFailsAfterFifteenSeconds()
    {
        var clock = new JumpingClock();
        // The clock comes in with new servers, so the login from the constructor has to be
        // repeated.
        client.StartServers(clock);
        Assert.True(client.Login());

        int? error = null;
        Service.StaminaAsync(new PlayerRequestStamina(), (head, _) => error = head.Errno);
        // The first stamina request is still open, so this one is dropped and its callback must
        // not run, not even with an error.
        Service.StaminaAsync(new PlayerRequestStamina(), (_, _) => Assert.Fail("one of a kind is enough"));
        clock.Jump += TimeSpan.FromSeconds(15);
        // The jump passes the limit without real waiting. This update notices it and fails the
        // request with -2.
        client.Session.Update(0);

        Assert.Equal(-2, error);
        Assert.Equal([-2], client.Hints);
        // The failed request no longer blocks its kind: a new one is sent and answered.
        client.Ask<CallbackStamina>(reply => Service.StaminaAsync(new PlayerRequestStamina(), reply));
    }

    [Fact]
    public void AfterALossThePlayerGoesOnInTheSameLogin()
    {
        Mode = GameMode.Hall;
        var token = client.Session.CurrentLogicToken;
        int? error = null;
        Service.StaminaAsync(new PlayerRequestStamina(), (head, _) => error = head.Errno);

        client.Session.Reconnect();
        // Reconnect fails the open request with -1 at once, before any update, so it is not left
        // hanging on the old connection.
        Assert.Equal(-1, error);
        client.Until(() => client.Session.CanSendInfo);

        client.Ask<CallbackStamina>(reply => Service.StaminaAsync(new PlayerRequestStamina(), reply));
        Assert.Equal(token, client.Session.CurrentLogicToken);
    }

    /// <summary>A device that has slept asks for the server's time by itself, and so does a window of the hall.</summary>
    [Fact]
    public void ALossEndsAlsoWhenTheTimeIsBeingAskedFor()
    {
        Mode = GameMode.Hall;
        client.Session.CloseAllConnection();
        NetConnectorManager.Instance.NetConnectorLogic.OnDisconnect();
        client.Until(() => client.Session.CanSendInfo);
        // This sends a request of its own in the middle of the recovery, which must not keep the
        // connector marked as disconnected.
        ServerTimeManager.Instance.SyncServerTime();

        client.Until(static () => !NetConnectorManager.Instance.IsLogicDisconnected);
    }

    [Fact]
    public void NobodyActsForAnotherPlayerAndWhoTriesLogsInAnew()
    {
        Mode = GameMode.Hall;
        var token = client.Session.CurrentLogicToken;
        // The ID now belongs to another player while the token is still the old one, and the
        // server refuses the pair.
        client.Session.SetPlayerID("100002");

        var (head, _) = client.Try<CallbackStamina>(reply => Service.StaminaAsync(new PlayerRequestStamina(), reply));
        Assert.Equal((int)E_Code.E_Unauthorized, head.Errno);
        Assert.False(client.Session.IsLogin);
        var isDone = false;
        // With the login gone, the task is held back. It runs once a new login, with another
        // token, has gone through.
        client.Session.EnsureNetTaskInvoke(() => isDone = true);
        Assert.False(isDone);

        client.Until(() => isDone);
        Assert.True(client.Session.CanSendInfo);
        Assert.NotEqual(token, client.Session.CurrentLogicToken);
    }

    /// <summary>As when a host starts his servers anew while his friends play.</summary>
    [Fact]
    public void WhomANewServerDoesNotKnowIsInAtTheNextTry()
    {
        Mode = GameMode.Hall;
        var lines = NetConnectorManager.Instance;
        client.Session.CloseAllConnection();
        client.Session.SetPlayerID("100002");
        // Several losses in a row must not use up the automatic tries and bring up a question to
        // the player.
        for (var tries = 0; tries < 3; tries++)
        {
            lines.NetConnectorLogic.OnDisconnect();
        }

        // First the unknown ID has to cost the login; only then does the second wait watch the new
        // one. IsAutoConnect is checked on each turn, because a short lapse would be gone by the
        // end.
        client.Until(() => !client.Session.IsLogin);
        client.Until(() =>
        {
            Assert.True(lines.IsAutoConnect, "the player is asked whether to go on");
            return client.Session.CanSendInfo && !lines.IsLogicDisconnected;
        });
    }

    /// <param name="slept">It hears of the other one only when it wakes.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASecondDeviceSendsTheFirstOneAway(bool slept)
    {
        var first = client.Session;
        if (slept)
        {
            first.CloseAllConnection();
        }

        // From here on client.Session is the second device, and `first` is reachable only through
        // the variable. Both log in as the same player.
        ServiceNetworkManager.Instance = new ServiceNetworkManager { View = client };
        Assert.True(client.Login());
        // Forgets what the logins have shown, so that only the message to the first device is
        // counted.
        client.Shown.Clear();
        if (slept)
        {
            first.Reconnect();
        }

        client.Until(() =>
        {
            // The replaced session is updated by hand, or it would not hear that it was sent away.
            first.Update(0.01f);
            return client.Shown.Count > 0;
        });

        Assert.Equal(["Dialog_Your_Account_Login_Other_Place"], client.Shown);
        Assert.False(first.CanSendInfo);
        Assert.True(client.Session.CanSendInfo);
    }

    [Fact]
    public void WhoIsClosedWhileHePlaysIsToldSo()
    {
        Mode = GameMode.Hall;
        // Written while the player is logged in. The other name, the empty line, the leading space
        // and the remark behind "#" must not keep his ID from being found.
        File.WriteAllText(Path.Combine(client.Folder, "closed.txt"), $"Somebody\n\n {PlatformManager.Instance.GetUserId()} # Bob");
        client.Shown.Clear();

        // The next request is what brings the closing to light; its own answer does not matter
        // here.
        Service.CheatAsync(new PlayerRequestCheat { command = "tapes 1" }, static (_, _) => { });
        client.Until(() => client.Shown.Count > 0);
        Assert.Equal(["LoginServerError1004"], client.Shown);
    }

    private sealed class JumpingClock : TimeProvider
    {
        public TimeSpan Jump { get; set; }

        /// <summary>
        /// Adds the jump in Stopwatch ticks, the unit TimeProvider counts in by default. At
        /// 10,000,000 ticks a second, 15 seconds add 150,000,000. Only timestamps move, not the
        /// time of day.
        /// </summary>
        public override long GetTimestamp() => Stopwatch.GetTimestamp() + (long)(Jump.TotalSeconds * Stopwatch.Frequency);
    }
}
