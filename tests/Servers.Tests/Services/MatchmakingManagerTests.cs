/*
 * Runs lobby matchmaking from the player's side against a test service: who meets whom, who owns
 * the lobby, and what is left after a lost call or a broken stream. A test opens its own
 * TestServices, puts one or more Player objects on it and compares what their managers believe
 * with each other or with the service. A manager moves only in Player.Update, which Until calls
 * for the players it is given, so leaving a player out of that list holds his game still. Enter
 * and Try start a way into a lobby and wait for its answer; LobbyData and MemberData supply what
 * is written there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Brindlex;
using GameLogic;
using Gravenmoor.Servers;
using pbs;
using purchase;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

public class MatchmakingManagerTests
{
    /// <summary>Seconds after which a game takes its push stream for dead.</summary>
    private const float silence = 31;

    [Fact]
    public void StrangersMeetGetReadyAndTheNextOneOwnsTheLobby()
    {
        // Both look for a match with level 7 and 8, so that the level in the lobby data later
        // tells whose it is.
        using var services = new TestServices();
        var (first, second) = (new Player(services, "1"), new Player(services, "2"));
        first.Enter((done, changed) => first.Manager.JoinMatch(2, done, changed, LobbyData("true"), MemberData("7")));
        second.Enter((done, changed) => second.Manager.JoinMatch(2, done, changed, LobbyData("true"), MemberData("8")));
        // Enter has only shown that each is in some lobby. Who moves to whom is settled over
        // further updates, so both games have to run here.
        Until(() => first.Manager.GetLobbyMembers().Count == 2, first, second);
        Assert.Equal(first.Manager.GetCurrLobbyID(), second.Manager.GetCurrLobbyID());
        Assert.Equal(["1", "2"], second.Manager.GetLobbyMembers().Select(static member => member.playerID));

        foreach (var player in new[] { first, second })
        {
            // Checked before each press: first with nobody ready, then with one of two ready. One
            // ready member must not be enough.
            Assert.False(first.Manager.ReadyToStart);
            player.Manager.SetFirstCanReady(false);
            player.Manager.ReadyToPlayGame();
            // The wait reads the first player's list for both presses, so the second one's press
            // has to travel through the service before it counts.
            Until(() => first.Manager.GetLobbyMembers().Single(member => member.playerID == player.User).ready, first, second);
        }

        Assert.True(first.Manager.ReadyToStart && first.Manager.IsOwner && !second.Manager.IsOwner);
        Assert.False(second.Manager.CheckLobbyToPlayGame());

        first.Manager.LeaveLobby();
        // LobbyData writes no owner level, so "8" can only get here when the lobby takes over the
        // level of the member who is left. The first player has gone and need not be updated.
        Until(() => second.Manager.GetCurrLobbyData(LobbyKeys.OwnerPlayerLevel) == "8", second);
        Assert.True(second.Manager.IsOwner);
        var shown = second.Manager.GetLobbySimpleData();
        // One member, owned by "2", and still chapter 2 as LobbyData wrote it: a change of owner
        // leaves the chapter alone.
        Assert.Equal((1, "2", 2), (shown.numLobbyMembers, shown.ownerID, shown.chapter));
    }

    [Fact]
    public void StrangersWhoLookAtTheSameMomentMeetAsTheyAre()
    {
        using var services = new TestServices();
        Player[] players = [new(services, "1"), new(services, "2"), new(services, "3")];
        // Goes down by one for each success: 3, 2, 1, 0. A failure leaves it above zero, and the
        // wait below then runs out.
        var waiting = players.Length;
        foreach (var player in players)
        {
            // Called directly and not through Enter, which would wait for one player's answer
            // before the next has begun to look. Only the third comes with ready set to "1".
            player.Manager.JoinMatch(2, (success, _) => waiting -= success ? 1 : 0, static () => { }, LobbyData("true", player.User), MemberData("7", player.User == "3" ? "1" : "0"));
        }

        // All have a lobby of their own before they hear of the others.
        Until(() => waiting == 0, players);
        Assert.Equal(3, players.Select(static player => player.Manager.GetCurrLobbyID()).Distinct().Count());
        Until(() => players.All(static player => player.Manager.GetLobbyMembers().Count == 3), players);
        Assert.True(players[2].Manager.IsReady);
        // Sorted by player ID, as it is not settled who moves to whom and so in which order the
        // members stand.
        Assert.Equal([false, false, true], players[0].Manager.GetLobbyMembers().OrderBy(static member => member.playerID).Select(static member => member.ready));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasWaitedTooLongToBeFoundMeetsWhoeverWaits(bool bothHave)
    {
        using var services = new TestServices();
        var (first, second) = (new Player(services, "1"), new Player(services, "2"));
        // Six minutes back, in the same text form of DateTime.ToBinary that LobbyData uses for the
        // present time.
        var longAgo = new KeyValuePair<string, string>(LobbyKeys.CreateTime, ServerTimeManager.Instance.CurrentServerTime.AddMinutes(-6).ToBinary().ToString());
        // The list now holds CreateTime twice, the present from LobbyData first and the old time
        // behind it. The case needs the later entry to win, so keep this order.
        first.Enter((done, changed) => first.Manager.JoinMatch(2, done, changed, [.. LobbyData("true"), longAgo], MemberData("7")));
        // With bothHave the second player's own lobby would be as old as the first one's; without
        // it only the first has waited long. They have to meet in either case.
        second.Enter((done, changed) => second.Manager.JoinMatch(2, done, changed, bothHave ? [.. LobbyData("true", "2"), longAgo] : LobbyData("true", "2"), MemberData("8")));
        Until(() => first.Manager.GetLobbyMembers().Count == 2 && second.Manager.GetLobbyMembers().Count == 2, first, second);
    }

    /// <summary>He was ready for a run as hard as he has chosen, not for any.</summary>
    [Theory]
    [InlineData(GameDifficulty.DifficultyEasy, true)]
    [InlineData(GameDifficulty.DifficultyHard, false)]
    public void WhoComesLateIsLedToTwoWhoHaveLongWaited(GameDifficulty theirs, bool staysReady)
    {
        using var services = new TestServices();
        Player[] players = [new(services, "1"), new(services, "2"), new(services, "3")];
        // Starts a lobby at the difficulty of the case, so that the third player later finds
        // either his own difficulty or another one.
        players[0].Enter((done, changed) => players[0].Manager.CreateLobby(done, changed, [.. LobbyData("true"), Hard(theirs)], MemberData("7")));
        players[1].Enter((done, changed) => players[1].Manager.JoinMatch(2, done, changed, LobbyData("true", "2"), MemberData("8")));
        Until(() => players[0].Manager.GetLobbyMembers().Count == 2, players[0]);
        var longAgo = ServerTimeManager.Instance.CurrentServerTime.AddMinutes(-6).ToBinary().ToString();
        // The lobby is made old only when two are in it, so the second player has still come in by
        // the ordinary way.
        players[0].Manager.SetCurrLobbyData(LobbyKeys.CreateTime, longAgo);
        // The second player's copy shows the old time only after the service has passed it on, so
        // the third one cannot arrive before the change.
        Until(() => players[1].Manager.GetCurrLobbyData(LobbyKeys.CreateTime) == longAgo, players[0], players[1]);
        // He opens a lobby of his own, set to easy and ready from the start. Creating it is only
        // the first step: the manager has to lead him on to the other two.
        players[2].Enter((done, changed) => players[2].Manager.CreateLobby(done, changed, [.. LobbyData("true", "3"), Hard(GameDifficulty.DifficultyEasy)], MemberData("9", "1")));
        // Three members alone would not do, as the way may still be writing his data. IsOnTheWay
        // must be over before his readiness is read.
        Until(() => Array.TrueForAll(players, static player => player.Manager.GetLobbyMembers().Count == 3 && !player.Manager.IsOnTheWay), players);
        // Easy meets easy and he stays ready; easy meets hard and his readiness is taken back.
        Assert.Equal(staysReady, players[2].Manager.IsReady);

        // Writes whichever difficulty it is given, as the number of the enum value.
        static KeyValuePair<string, string> Hard(GameDifficulty difficulty) => new(LobbyKeys.Difficulty, $"{(int)difficulty}");
    }

    [Fact]
    public void WhoIsNotLetInElsewhereStaysWhereHeCanBeFound()
    {
        using var services = new TestServices();
        // A bare service client without a manager, so that this lobby does nothing by itself
        // during the test.
        var others = new MatchmakerService(services.Join("1"));
        // The second argument is the number of seats: with one seat, its creator already fills it.
        var full = others.CreateLobby(100, 1, null).Ok().Lobby.LobbyId;
        // Carries the data of a lobby open to strangers, so it looks like a match though nobody
        // can get in.
        others.SetMetadata(full, MetaTarget.Lobby, LobbyData("true").ConvertAll(static pair => new MetaKvAction { Key = pair.Key, Value = new MetaValue { Value = pair.Value } })).Ok();

        var player = new Player(services, "2");
        player.Enter((done, changed) => player.Manager.JoinMatch(2, done, changed, LobbyData("true", "2"), MemberData("7")));
        var lobby = player.Manager.GetCurrLobbyID();
        var later = DateTime.UtcNow.AddSeconds(1);
        // A move that must not happen cannot be waited for, so the game simply runs for a second,
        // in which it may try the full lobby and be refused.
        Until(() => DateTime.UtcNow > later, player);
        Assert.Equal(lobby, player.Manager.GetCurrLobbyID());
    }

    [Fact]
    public void WhoPressesTwiceComesInOnceAndWhoTurnsBackIsInNone()
    {
        using var services = new TestServices();
        var (owner, guest) = (new Player(services, "1"), new Player(services, "2"));
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, LobbyData("false"), MemberData("7")));
        var lobby = owner.Manager.GetCurrLobbyID();

        // Gathers the answers to all three calls of Join below, so an answer given twice would
        // show in the list.
        var told = new List<(bool, int)>();
        Join();
        // A single update lets the first press get under way without finishing, so the second
        // press falls in the middle of it.
        guest.Update();
        Join();
        Until(() => told.Count > 0, guest);
        Until(() => owner.Manager.GetLobbyMembers().Count == 2, owner, guest);
        // Two presses, one answer: a list of two entries would mean that the second press had
        // started a way of its own.
        Assert.Equal([(true, 0)], told);
        Assert.Equal(lobby, guest.Manager.GetCurrLobbyID());

        Join();
        // Follows the third press with no update in between, so he turns back before any answer
        // can have come.
        guest.Manager.LeaveLobby();
        Until(() => owner.Manager.GetLobbyMembers().Count == 1, owner, guest);
        // The count is still 1 from the first two presses: the way he broke off is not reported,
        // neither as success nor as failure.
        Assert.Equal((false, 1), (guest.Manager.IsCurrentLobbyVaild, told.Count));

        void Join() => guest.Manager.JoinLobby(lobby, (success, code) => told.Add((success, code)), static () => { }, MemberData("8"));
    }

    /// <summary>The others read that he was ready, and he himself that he was not.</summary>
    [Fact]
    public void WhoPressesReadyOnHisWayInIsReadyForHimselfToo()
    {
        using var services = new TestServices();
        var (owner, guest) = (new Player(services, "1"), new Player(services, "2"));
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, LobbyData("false"), MemberData("7")));
        guest.Manager.SetFirstCanReady(false);
        // Not through Enter, which would return only at the end of the way, when it is too late to
        // press in the middle.
        guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), static (_, _) => { }, static () => { }, MemberData("8"));
        // The lobby counts as valid before his way in is over, and the press belongs in just this
        // gap.
        Until(() => guest.Manager.IsCurrentLobbyVaild, guest);
        guest.Manager.ReadyToPlayGame();
        // Both ends are needed: his own way must be over, and the owner must have read the press
        // from the service. Only then can the two views be compared.
        Until(() => !guest.Manager.IsOnTheWay && owner.Manager.GetLobbyMembers().Any(static member => member.ready), owner, guest);
        Assert.True(guest.Manager.IsReady);
    }

    /// <param name="wasThere">Else he comes from the hall, and his line is gone just then.</param>
    [Theory]
    [InlineData(true, Mishap.LateCall)]
    [InlineData(false, Mishap.GivenUpCall)]
    public void WhoComesInStaysThoughHisLeavingArrivesLate(bool wasThere, Mishap mishap)
    {
        using var services = new TestServices();
        var (owner, guest) = (new Player(services, "1"), new Player(services, "2"));
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, LobbyData("false"), MemberData("7")));
        if (wasThere)
        {
            Come();
        }

        // Set after he has come in, so that it strikes the leaving below and not the preparations.
        guest.Game.Trouble = ("LeaveLobby", mishap);
        // When he was never there, this is a leaving from the hall: the manager has no lobby then
        // and the call still has to do no harm to the entry that follows.
        guest.Manager.LeaveLobby();
        Come();
        var later = DateTime.UtcNow.AddSeconds(1);
        // The delayed leaving gets a second to arrive. Without this time the check would pass
        // before anything could have thrown him out.
        Until(() => DateTime.UtcNow > later, owner, guest);
        Assert.Equal(["1", "2"], owner.Manager.GetLobbyMembers().Select(static member => member.playerID));

        void Come() => guest.Enter((done, changed) => guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), done, changed, MemberData("8")));
    }

    /// <summary>His way into the next room is refused then, as he is in the first one still.</summary>
    [Fact]
    public void WhoGoesToAnotherRoomIsGoneForTheFirstThoughNobodyHeardHimLeave()
    {
        using var services = new TestServices();
        var (owner, guest) = Meet(services);

        var address = guest.Apps.Invoker.URL;
        // Try and not Enter, since the answer does not matter here, only that the way comes to an
        // end.
        guest.Try((done, changed) =>
        {
            // The address is dead only while CreateLobby itself runs. What it sends at once is
            // lost, and what it sends in later updates gets through again.
            guest.Apps.Invoker.URL = "http://127.0.0.1:1/";
            guest.Manager.CreateLobby(done, changed, LobbyData("false", "2"), MemberData("8"));
            guest.Apps.Invoker.URL = address;
        });
        Until(() => owner.Manager.GetLobbyMembers().Count == 1, owner, guest);
    }

    [Theory]
    [InlineData(MatchmakingError.NotFoundLobby)]
    [InlineData(MatchmakingError.UserMaximum)]
    [InlineData(MatchmakingError.GameVersionNotMatch)]
    public void WhoIsCalledIntoALobbyThatDoesNotTakeHimStaysInHisOwn(MatchmakingError why)
    {
        using var services = new TestServices();
        var (_, guest) = Meet(services);
        // The third user speaks to the service without a manager and later counts the members of
        // the guest's own lobby.
        var (own, there) = (guest.Manager.GetCurrLobbyID(), new MatchmakerService(services.Join("3")));
        var other = there.CreateLobby(100, MatchmakingManager.maxPlayerCount, null).Ok().Lobby.LobbyId;
        // Only the version case gets a foreign version, so the other two cannot be refused for
        // that reason.
        var version = why == MatchmakingError.GameVersionNotMatch ? "older" : LogicMain.gameVersion;
        there.SetMetadata(other, MetaTarget.Lobby, [new MetaKvAction { Key = LobbyKeys.GameVersion, Value = new MetaValue { Value = version } }]).Ok();
        if (why == MatchmakingError.NotFoundLobby)
        {
            // Its only member goes, and with him the lobby, while its ID is still at hand to be
            // called with.
            there.LeaveLobby(0).Ok();
        }

        // Users 4, 5 and 6 join user 3, which makes four. The case relies on maxPlayerCount being
        // no more than that.
        for (var user = 4; why == MatchmakingError.UserMaximum && user < 7; user++)
        {
            new MatchmakerService(services.Join($"{user}")).JoinLobby(other, 100, null).Ok();
        }

        Assert.Equal((false, (int)why), guest.Try((done, changed) => guest.Manager.JoinLobby($"{other}", done, changed, MemberData("8"))));
        // The service is asked as well, since his manager could still show the old ID after he had
        // lost his seat there.
        Assert.Equal((own, 2), (guest.Manager.GetCurrLobbyID(), there.GetLobby(long.Parse(own)).Ok().Lobby.Users.Count));
    }

    [Fact]
    public void WhoseOwnerLeavesWhileHeComesInOwnsTheLobbyByHisOwnName()
    {
        using var services = new TestServices();
        var (owner, guest) = (new Player(services, "1"), new Player(services, "2"));
        var server = new MatchmakerService(new NeighbourInvoker(services.Services));
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, LobbyData("false"), MemberData("7")));

        var lobby = owner.Manager.GetCurrLobbyID();
        guest.Manager.JoinLobby(lobby, static (_, _) => { }, static () => { }, MemberData("8"));
        // Only the guest is updated, until the service counts him. He has his seat then, but his
        // way in may still be going on.
        Until(() => Members() == 2, guest);
        owner.Manager.LeaveLobby();
        // Now only the owner is updated, so the guest's game stands still while the lobby changes
        // hands and learns of it in the middle of his way.
        Until(() => Members() == 1, owner);
        Until(() => guest.Manager.GetCurrLobbyData(LobbyKeys.Owner) == "2", guest);
        Assert.Equal("8", guest.Manager.GetCurrLobbyData(LobbyKeys.OwnerPlayerLevel));

        // Asks the service itself, as the players' own lists lag behind it.
        int Members() => server.GetLobby("", "1", long.Parse(lobby)).Ok().Lobby.Users.Count;
    }

    [Fact]
    public void WhoseNetworkWasGoneForAWhileKeepsHisSeatAndSeesWhatTheOthersDid()
    {
        using var services = new TestServices();
        var (owner, guest) = Meet(services);
        var (address, lobby) = (guest.Apps.Invoker.URL, owner.Manager.GetCurrLobbyID());
        var server = new MatchmakerService(new NeighbourInvoker(services.Services));
        // The owner leaves while the guest hears nothing, so the guest can learn of his ownership
        // only by looking again once he is back.
        MissWhat(owner.Manager.LeaveLobby);
        Until(() => guest.Manager.GetCurrLobbyData(LobbyKeys.Owner) == "2", guest);
        Assert.Equal((lobby, 1), (guest.Manager.GetCurrLobbyID(), guest.Manager.GetLobbyMembers().Count));

        owner.Enter((done, changed) => owner.Manager.JoinLobby(lobby, done, changed, MemberData("7")));

        // He was gone for so long that his seat was free again.
        MissWhat(() => server.LeaveLobby("", "2", 0).Ok());
        // The guest is not updated yet, so that the owner surely sees the empty seat before it is
        // taken again.
        Until(() => owner.Manager.GetLobbyMembers().Count == 1, owner);
        // He has to stand last in the list, as one who came in anew, with level 8 and his data
        // marked ready: his member data must have been written a second time.
        Until(() => owner.Manager.GetLobbyMembers() is [_, { playerID: "2", playerLevel: 8, dataReady: true }] && !guest.Manager.IsOnTheWay, owner, guest);
        Assert.Equal((lobby, 2), (guest.Manager.GetCurrLobbyID(), guest.Manager.GetLobbyMembers().Count));

        // Once more, and the line to his account comes back last: he cannot ask yet whether he has enough for a run.
        var asked = false;
        // Answers with an error and notes that it was asked, so the wait below can tell a refused
        // return from one not yet tried.
        guest.Manager.CheckStamina = told =>
        {
            asked = true;
            told(MatchmakingError.UnKnow);
        };
        MissWhat(() => server.LeaveLobby("", "2", 0).Ok());
        Until(() => asked && owner.Manager.GetLobbyMembers().Count == 1, owner, guest);
        guest.Manager.CheckStamina = static told => told(MatchmakingError.Success);
        // Starts the return again after the failed check; the stamina answer must be changed
        // before it.
        guest.Manager.LookAgain();
        Until(() => owner.Manager.GetLobbyMembers().Count == 2 && !guest.Manager.IsOnTheWay, owner, guest);
        guest.Manager.LeaveLobby();

        // The next time he does not wait until his push stream has found its way back.
        guest.Apps.Invoker.URL = "http://127.0.0.1:1/";
        // More time than the stream may be silent passes at one stroke, so the game gives it up
        // and fails to open another at the dead address.
        guest.Apps.Update(silence);
        Until(() => !guest.Apps.Invoker.IsWaiting, guest);
        guest.Update();
        guest.Apps.Invoker.URL = address;
        // The service can be reached again but the stream is not awaited, so the way in must
        // succeed without leaning on it.
        guest.Enter((done, changed) => guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), done, changed, MemberData("8")));

        // Runs something while the guest is cut off. The order matters: the stream is given up and
        // the failed call is over before it happens, and the owner's own calls have ended before
        // the address comes back. The last jump in time makes the guest try again.
        void MissWhat(Action happens)
        {
            guest.Apps.Invoker.URL = "http://127.0.0.1:1/";
            guest.Apps.Update(silence);
            Until(() => !guest.Apps.Invoker.IsWaiting, guest);
            happens();
            Until(() => !owner.Apps.Invoker.IsWaiting, owner);
            guest.Apps.Invoker.URL = address;
            guest.Apps.Update(silence);
        }
    }

    /// <summary>Whatever happens on the way from one lobby to the next, its end is told once, and nobody is left where he does not know of.</summary>
    /// <param name="call">During which it happens.</param>
    /// <param name="expected">What he is told.</param>
    [Theory]
    [InlineData("LeaveLobby", Mishap.LostCall, "0")]
    [InlineData("LeaveLobby", Mishap.TurnsBack, "")]
    [InlineData("JoinLobby", Mishap.LostCall, "0")]
    [InlineData("JoinLobby", Mishap.LostAnswer, "0")]
    [InlineData("JoinLobby", Mishap.PressesAgain, "0")]
    [InlineData("JoinLobby", Mishap.TurnsBack, "")]
    [InlineData("JoinLobby", Mishap.StreamBreaks, "0")]
    [InlineData("JoinLobby", Mishap.SentAway, "-1, sent away")]
    [InlineData("CreateLobby", Mishap.LostAnswer, "0")]
    [InlineData("CreateLobby", Mishap.TurnsBack, "")]
    [InlineData("SetMetadata.Lobby", Mishap.LostCall, "0")]
    [InlineData("SetMetadata.Lobby", Mishap.TurnsBack, "")]
    [InlineData("SetMetadata.Player", Mishap.LostCall, "0")]
    [InlineData("SetMetadata.Player", Mishap.LostAnswer, "0")]
    public void TheWayIntoALobbyEndsOnceWhateverHappens(string call, Mishap mishap, string expected)
    {
        using var services = new TestServices();
        var (owner, guest) = (new Player(services, "1"), new Player(services, "2"));
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, LobbyData("false"), MemberData("7")));
        // He starts in a lobby of his own, so each way below begins with leaving it and the
        // LeaveLobby cases have something to strike.
        guest.Enter((done, changed) => guest.Manager.CreateLobby(done, changed, LobbyData("false", "2"), MemberData("8")));

        var told = new List<string>();
        // The leave callback and the answers of the way go into one list. "-1, sent away" is thus
        // a failed way followed by the callback, and an answer given twice would read "0, 0".
        guest.Manager.SetLeaveCallback(disconnect => told.Add(disconnect ? "lost" : "sent away"));
        guest.Game.Trouble = (call, mishap);
        // What the player or the service does during the troubled call. PressesAgain runs Go a
        // second time, and still a single "0" is expected.
        guest.Game.Meanwhile = mishap switch
        {
            Mishap.PressesAgain => Go,
            Mishap.TurnsBack => guest.Manager.LeaveLobby,
            Mishap.StreamBreaks => guest.Apps.Pusher.Start,
            _ => () => guest.Game.FireObject(nameof(OnLobbyEvent), new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_BeFiredPlayer, LobbyId = long.Parse(owner.Manager.GetCurrLobbyID()) }),
        };
        Go();
        Until(() => !guest.Manager.IsOnTheWay, owner, guest);
        Assert.Equal(expected, string.Join(", ", told));

        // Only his own game and the service know where he is.
        var server = new MatchmakerService(new NeighbourInvoker(services.Services));
        // Looks him up in the service's own list of lobbies, with 0 for none, and compares that
        // with what his manager says. A seat he does not know of would make them differ until the
        // time runs out.
        Until(() => guest.Manager.GetCurrLobbyID() == (server.SearchLobby("", 0, 9).Ok().Lobbys.Find(static lobby => lobby.Users.Exists(static user => user.Userid == "2"))?.LobbyId ?? 0).ToString(), owner, guest);
        Assert.Equal(expected == "0", guest.Manager.IsCurrentLobbyVaild);
        // Whatever has happened, he can still go into a lobby afterwards: nothing of the broken
        // way may block the next one.
        guest.Enter((done, changed) => guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), done, changed, MemberData("8")));

        void Go()
        {
            // A player who joins does not go through CreateLobby, so the troubled call decides
            // which of the two ways is taken.
            if (call is "CreateLobby" or "SetMetadata.Lobby")
            {
                guest.Manager.CreateLobby((_, code) => told.Add($"{code}"), static () => { }, LobbyData("false", "2"), MemberData("8"));
            }
            else
            {
                guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), (_, code) => told.Add($"{code}"), static () => { }, MemberData("8"));
            }
        }
    }

    /// <summary>Another one may have come to him meanwhile.</summary>
    [Fact]
    public void WhoseLineGoesOnHisWayToAStrangerStaysWhereHeWaits()
    {
        using var services = new TestServices();
        var (first, second) = (new Player(services, "1"), new Player(services, "2"));
        first.Enter((done, changed) => first.Manager.CreateLobby(done, changed, LobbyData("true"), MemberData("7")));
        second.Game.Trouble = ("SearchLobby", Mishap.StreamBreaks);
        second.Game.Meanwhile = () =>
        {
            // The next trouble is set before the pusher starts, so the new stream fails at its
            // first step, when it asks for its endpoint.
            second.Game.Trouble = ("GetEndpoint", Mishap.LostCall);
            second.Apps.Pusher.Start();
        };
        second.Enter((done, changed) => second.Manager.CreateLobby(done, changed, LobbyData("true", "2"), MemberData("8")));
        var own = second.Manager.GetCurrLobbyID();
        // Waits for the search to begin before waiting for its end; otherwise the second wait
        // could pass before he had set out.
        Until(() => second.Manager.IsOnTheWay, second);
        Until(() => !second.Manager.IsOnTheWay, second);
        Assert.Equal(own, second.Manager.GetCurrLobbyID());
    }

    /// <summary>From far away an answer takes longer than the next press.</summary>
    [Fact]
    public void EachPressOfTheOwnersArrowsCounts()
    {
        using var services = new TestServices();
        var (owner, guest) = Meet(services);
        // No update runs between the two rounds, so the second reads the values before any answer
        // to the first: chapter 2 becomes 3 and then 4. Were the old value read again, it would
        // end at 3.
        for (var i = 0; i < 2; i++)
        {
            owner.Manager.SetCurrLobbyData(LobbyKeys.Chapter, $"{owner.Manager.GetChapter() + 1}");
            owner.Manager.ChangeGameDifficulty(owner.Manager.GetGameDifficulty() + 1);
        }

        Assert.Equal((4, GameDifficulty.DifficultyHard), (owner.Manager.GetChapter(), owner.Manager.GetGameDifficulty()));
        // The guest gets the same values through the service, so both presses were really sent and
        // not just shown to the owner.
        Until(() => (guest.Manager.GetChapter(), guest.Manager.GetGameDifficulty()) == (4, GameDifficulty.DifficultyHard), owner, guest);
    }

    [Theory]
    [InlineData(LobbyKeys.GameVersion, "older", MatchmakingError.GameVersionNotMatch)]
    [InlineData(LobbyKeys.PrepareStartBattle, "true", MatchmakingError.GameBeginAlready)]
    [InlineData(null, null, MatchmakingError.NotFoundLobby)]
    public void WhoCannotStayInALobbyIsToldWhyAndIsInNone(string key, string value, MatchmakingError expected)
    {
        using var services = new TestServices();
        var (owner, guest) = (new Player(services, "1"), new Player(services, "2"));
        // Takes out the pair the case is about and puts the case's value in its place. With a null
        // key the list stays as it is.
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, [.. LobbyData("false").Where(pair => pair.Key != key), .. key == null ? Array.Empty<KeyValuePair<string, string>>() : [new(key, value)]], MemberData("1")));

        // The service of this test has given out no such lobby, so the null case asks for one that
        // does not exist.
        var lobby = key == null ? "5" : owner.Manager.GetCurrLobbyID();
        Assert.Equal((false, (int)expected), guest.Try((done, changed) => guest.Manager.JoinLobby(lobby, done, changed, MemberData("1"))));

        Assert.False(guest.Manager.IsCurrentLobbyVaild);
        // A proper lobby this time. That the guest gets in shows that the refusal has left nothing
        // behind.
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, LobbyData("false"), MemberData("1")));
        guest.Enter((done, changed) => guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), done, changed, MemberData("1")));
    }

    /// <summary>
    /// Builds a new list at each call, so CreateTime is the moment of the call. The owner is
    /// written as given, "1" by default, whoever uses the list.
    /// </summary>
    private static List<KeyValuePair<string, string>> LobbyData(string match, string owner = "1") =>
    [
        new(LobbyKeys.Zone, "here"), new(LobbyKeys.GameVersion, LogicMain.gameVersion), new(LobbyKeys.StartBattle, ""), new(LobbyKeys.PrepareStartBattle, "false"),
        new(LobbyKeys.Match, match), new(LobbyKeys.CreateTime, ServerTimeManager.Instance.CurrentServerTime.ToBinary().ToString()), new(LobbyKeys.Chapter, "2"), new(LobbyKeys.Owner, owner),
    ];

    /// <summary>
    /// Readiness is written as "0" or "1", while DataReady is written as "true".
    /// </summary>
    private static List<KeyValuePair<string, string>> MemberData(string level, string ready = "0") => [new(LobbyKeys.PlayerLevel, level), new(LobbyKeys.Ready, ready), new(LobbyKeys.DataReady, "true")];

    /// <summary>Two in a lobby, each of whom sees the other.</summary>
    private static (Player Owner, Player Guest) Meet(TestServices services)
    {
        var (owner, guest) = (new Player(services, "1"), new Player(services, "2"));
        owner.Enter((done, changed) => owner.Manager.CreateLobby(done, changed, LobbyData("false"), MemberData("7")));
        guest.Enter((done, changed) => guest.Manager.JoinLobby(owner.Manager.GetCurrLobbyID(), done, changed, MemberData("8")));
        // Enter has proved only that the guest is in; the owner hears of it by a push and needs
        // more updates.
        Until(() => owner.Manager.GetLobbyMembers().Count == 2, owner, guest);
        return (owner, guest);
    }

    /// <summary>
    /// Drives the given players until the condition holds and fails the test after 60 seconds. The
    /// condition is checked first, so when it already holds nobody is updated.
    /// </summary>
    private static void Until(Func<bool> happened, params Player[] players)
    {
        var giveUp = DateTime.UtcNow.AddSeconds(60);
        while (!happened())
        {
            Assert.True(DateTime.UtcNow < giveUp, "nothing happened");
            Array.ForEach(players, static player => player.Update());
            // Gives the service and the network a moment to work between two rounds.
            Thread.Sleep(5);
        }
    }

    private sealed class Player
    {
        public Player(TestServices services, string user)
        {
            User = user;
            Apps.Init(services.Join(user, false));
            Manager = new KMBMobileMatchmakingManager(Apps) { CheckStamina = static told => told(MatchmakingError.Success) };
            Manager.Init();
            Manager.SetZones([new BattleRegion { name = "here" }]);
            // Pushes tell the game what others do, so the constructor returns only when the
            // service sees the player online. It updates this player and therefore has to come
            // after Apps and Manager are set.
            Until(() => services.Services.Pushes.IsOnline(user), this);
        }

        public AppsManager Apps { get; } = new();

        /// <summary>
        /// The cast holds because the constructor gives Init the game that TestServices.Join
        /// returns.
        /// </summary>
        public TestServices.Game Game => (TestServices.Game)Apps.Invoker;

        public string User { get; }

        public KMBMobileMatchmakingManager Manager { get; }

        public void Update()
        {
            // Each round counts as a hundredth of a second, however long it really took. Tests
            // that need more time to pass call Apps.Update themselves.
            Apps.Update(0.01f);
            Manager.Update();
        }

        /// <summary>
        /// Starts a way and updates only this player until its answer comes. A way that needs
        /// another player's game to move would therefore run out of time here.
        /// </summary>
        public (bool Success, int Code) Try(Action<Action<bool, int>, Action> way)
        {
            (bool, int)? result = null;
            way((success, code) => result = (success, code), static () => { });
            Until(() => result != null, this);
            return result.Value;
        }

        public void Enter(Action<Action<bool, int>, Action> way) => Assert.Equal((true, 0), Try(way));
    }
}
