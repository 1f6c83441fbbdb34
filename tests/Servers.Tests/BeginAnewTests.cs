/*
 * Checks that the command PlayerRequestCheat.BeginAnew erases the account of the player who sends
 * it and leaves a friend's alone, and that the rules in GameRules.All refuse it. A TestClient
 * plays the game's side: Login opens a session, Ask and Try send requests through its Service, and
 * Session.DeInit ends it before the next login. xUnit makes a new instance of the class for each
 * case and disposes it, so no case sees another's accounts.
 */
using System;
using Brindlex;
using Gravenmoor.Servers;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>At the game's own servers the player may throw his account away.</summary>
public sealed class BeginAnewTests : IDisposable
{
    /// <summary>
    /// What a new account holds, by which a fresh one is known.
    /// </summary>
    private const int FirstTapes = 300;

    private readonly TestClient client = new();

    private TaskService Service => client.Session.Service;

    private CallbackGetPlayerFullInfo Info => client.Ask<CallbackGetPlayerFullInfo>(reply => Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply));

    public void Dispose() => client.Dispose();

    /// <param name="closes">The game ends before he logs in again.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HeHasNothingLeftButHisNameAndNobodyElseLosesAnything(bool closes)
    {
        Assert.True(client.Login(account: "friend"));
        // The friend's 7 tapes above the first 300 show at the end that his account is still the
        // old one.
        Command("tapes 7");
        client.Session.DeInit();
        Assert.True(client.Login());
        var number = PlatformManager.Instance.playerid;
        Command("tapes 100");
        CallHim("Rowan");

        // The session stays open after this, but its next request is answered with E_Forbidden.
        Command(PlayerRequestCheat.BeginAnew);

        // What was under way meanwhile.
        Assert.Equal((int)E_Code.E_Forbidden, client.Try<CallbackStamina>(reply => Service.StaminaAsync(new PlayerRequestStamina(), reply)).Head.Errno);
        client.Session.DeInit();
        if (closes)
        {
            client.StartServers();
        }

        Assert.True(client.Login());
        Assert.True(client.Session.IsNewPlayer);
        Assert.NotEqual(number, PlatformManager.Instance.playerid);
        Assert.Equal(FirstTapes, Info.cassette);
        // The new account must be able to take the old name.
        CallHim("Rowan");
        client.Session.DeInit();
        Assert.True(client.Login());
        // The second login finds the new account, so the erasing does not repeat itself.
        Assert.Equal((false, "Rowan"), (client.Session.IsNewPlayer, Info.nickname));

        client.Session.DeInit();
        Assert.True(client.Login(account: "friend"));
        Assert.Equal((false, FirstTapes + 7), (client.Session.IsNewPlayer, Info.cassette));
    }

    /// <summary>Whoever runs servers for others does not lose their accounts to a command.</summary>
    [Fact]
    public void ServersForFriendsKeepEveryAccount()
    {
        var table = GameRules.All();
        // The account goes straight to the rules, without a server, so the refusal arrives as an
        // exception.
        Assert.Throws<RefusedException>(() => table.Answer(new Account(), new PlayerRequestCheat { command = PlayerRequestCheat.BeginAnew }));
    }

    private void Command(string command) => client.Ask<Callback>(reply => Service.CheatAsync(new PlayerRequestCheat { command = command }, reply));

    private void CallHim(string name) => client.Ask<CallbackSetNickname>(reply => Service.SetNicknameAsync(new PlayerRequestSetNickname { nickname = name }, reply));
}
