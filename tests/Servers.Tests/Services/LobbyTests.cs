/*
 * Checks lobbies: metadata and searches, passwords and removal, matching, and what happens to a
 * room whose battle has started. Users act through a MatchmakerService each, and events reach the
 * connection that Hear was called on. A lobby's start_battle entry links it to a battle; its text
 * differs by reader, so several tests compare what each user is shown. One test also plays in a
 * real battle through the OnlineBattle and NetConnectorManager singletons, and moves time with
 * LaterClock instead of waiting.
 */
using System;
using System.Linq;
using System.Text.Json;
using Brindlex;
using pbs;
using Xunit;

namespace Gravenmoor.Tests;

public class LobbyTests
{
    [Fact]
    public void MembersSeeEachOthersDataAndHearWhoLeaves()
    {
        using var services = new TestServices();
        var (one, other) = (services.Join("1"), services.Join("2"));
        var (mine, theirs) = (new MatchmakerService(one), new MatchmakerService(other));
        var (heard, overheard) = (one.Hear<OnLobbyEvent>(), other.Hear<OnLobbyEvent>());

        var lobby = mine.CreateLobby(100, 2, null).Ok().Lobby.LobbyId;
        mine.SetMetadata(lobby, MetaTarget.Lobby, [Set("zone", "3"), Set("start_battle", "")]).Ok();
        // The search mixes metadata with the lobby's own owner, and tolerates the doubled space.
        // start_battle was set to an empty text and is found as such.
        var found = theirs.SearchLobby("zone ==  '3' && start_battle == '' && owner != '2'", 0, 7).Ok();
        var joined = theirs.JoinLobby(found.Lobbys.Single().LobbyId, 100, null).Ok().Lobby;
        theirs.SetMetadata(lobby, MetaTarget.Player, [Set("playerName", "Ash")]).Ok();

        Assert.Equal(["1", "2"], joined.Users.Select(static user => user.Userid));
        Assert.Equal("3", joined.MetaData["zone"].Value);
        var told = one.Next(heard, static push => push is { LobbyEvent: LobbyEvent.LE_SetMetadata, Userid: "2" });
        Assert.Equal(("playerName", "Ash", lobby), (told.Actions[0].Key, told.Actions[0].Value.Value, told.LobbyId));
        // Whoever makes a change hears of it too, so user 2 gets the push for his own playerName.
        other.Next(overheard, static push => push is { LobbyEvent: LobbyEvent.LE_SetMetadata, Userid: "2" });
        // The lobby was made for 2 and both places are taken.
        Assert.Equal((int)ErrMatchmaker.PersonToMaximum, new MatchmakerService(services.Join("3")).JoinLobby(lobby, 100, null).Code);

        mine.LeaveLobby(0).Ok();
        Assert.Equal("1", other.Next(overheard, static push => push.LobbyEvent == LobbyEvent.LE_LeaveLobby).Userid);
        // The lobby outlives its creator. User 2 is still in it, while user 1 may no longer change
        // it.
        Assert.Equal(["2"], theirs.GetLobby(lobby).Ok().Lobby.Users.Select(static user => user.Userid));
        Assert.Equal((int)ErrMatchmaker.NotInLobby, mine.SetMetadata(lobby, MetaTarget.Lobby, [Set("zone", "4")]).Code);
    }

    [Fact]
    public void EachMemberIsToldHisOwnSeatAndNobodyElseWhereTheBattleIs()
    {
        using var services = new TestServices();
        var rooms = new[] { "1", "2", "3" }.Select(user => new MatchmakerService(services.Join(user))).ToArray();
        var lobby = rooms[0].CreateLobby(100, 4, null).Ok().Lobby.LobbyId;
        // Metadata comes before the others join: a lobby that has none yet is answered with
        // NotFoundLobby.
        rooms[0].SetMetadata(lobby, MetaTarget.Lobby, [Set("zone", "3")]).Ok();
        rooms[1].JoinLobby(lobby, 100, null).Ok();
        var battle = services.Battles.CreateBattle(4);
        // The owner hands in the token of seat 0 only. A member's place in memberInfos is his
        // seat: user 1 has 0 and user 2 has 1.
        var start = new CreateBattleResultWrap
        {
            createBattleResult = new CreateBattleResult { data = new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(0) } },
            memberInfos = [new() { memberID = "1" }, new() { memberID = "2" }],
            playerCount = 2,
        };

        Assert.Equal((int)ErrMatchmaker.NotLobbyCaptain, rooms[1].SetMetadata(lobby, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, "elsewhere")]).Code);
        rooms[0].SetMetadata(lobby, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, JsonSerializer.Serialize(start, GameServerConfig.Json))]).Ok();

        // Both members read the same entry, but each finds the token of his own seat in it.
        Assert.Equal([battle.TokenOf(0), battle.TokenOf(1)], rooms[..2].Select(room => JsonClient.Read<CreateBattleResultWrap>(Start(room.GetLobby(lobby).Ok().Lobby)).createBattleResult.data.battle_token));
        // Those without a seat see only "running", whether they search from outside or have come
        // in later.
        Assert.Equal("running", Start(rooms[2].SearchLobby("start_battle != ''", 0, 7).Ok().Lobbys.Single()));
        Assert.Equal("running", Start(rooms[2].JoinLobby(lobby, 100, null).Ok().Lobby));

        // Nobody waits for the others who could have come.
        Assert.Null(battle.Seat(2, "3"));

        // The owner cannot have another's seat by naming himself there.
        start.memberInfos.Reverse();
        // The list is now 2, 1 while the token is still that of seat 0. User 1 stands second, so
        // the two do not agree and he is shown "running".
        rooms[0].SetMetadata(lobby, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, JsonSerializer.Serialize(start, GameServerConfig.Json))]).Ok();
        Assert.Equal("running", Start(rooms[0].GetLobby(lobby).Ok().Lobby));

        // A member who is nobody would stop the others' games.
        start.memberInfos = [new() { memberID = "1" }, new() { memberID = "2" }, null];
        // One empty entry spoils the whole list, so even user 2, who is named properly, gets no
        // token.
        rooms[0].SetMetadata(lobby, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, JsonSerializer.Serialize(start, GameServerConfig.Json))]).Ok();
        Assert.Equal("running", Start(rooms[1].GetLobby(lobby).Ok().Lobby));

        static string Start(LobbyData shown) => shown.MetaData[LobbyKeys.StartBattle].Value;
    }

    /// <summary>Two lose their lines for a minute. One of them has a seat in a battle: if it is that of the room, only by the room does he hear of it.</summary>
    [Theory]
    [InlineData(true, "1", "2")]
    [InlineData(false, "1")]
    public void WhoseFriendsSetOutWithoutHimFindsThemAsLongAsTheyPlay(bool setOut, params string[] stay)
    {
        var clock = new LaterClock();
        using var services = new TestServices(clock);
        var games = new[] { "1", "2", "3" }.Select(user => services.Join(user)).ToArray();
        var rooms = Array.ConvertAll(games, static game => new MatchmakerService(game));
        var lobby = rooms[0].CreateLobby(100, 4, "Den").Ok().Lobby.LobbyId;
        rooms[0].SetMetadata(lobby, MetaTarget.Lobby, [Set("zone", "3")]).Ok();
        rooms[1].JoinLobby(lobby, 100, null).Ok();
        rooms[2].JoinLobby(lobby, 100, null).Ok();
        var battle = services.Battles.CreateBattle(2);
        // User 2 is given seat 1 but does not connect. User 1 alone joins the battle, in seat 0,
        // so PlayerCount reaches 1.
        Assert.NotNull(battle.Seat(1, "2"));
        OnlineBattle.Instance.InitNet();
        NetConnectorManager.Instance.NetConnectorBattle.JoinBattle(
            new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(0), open_host = "127.0.0.1", open_port = services.Battles.Address.Port }, 0, 2);
        Until(() => services.Battles.PlayerCount == 1);

        if (setOut)
        {
            // This entry is all that differs between the two cases. The battle and its seats are
            // the same in both.
            rooms[0].SetMetadata(lobby, MetaTarget.Lobby, [Set(LobbyKeys.StartBattle, "elsewhere")]).Ok();
        }

        Array.ForEach(games[1..], static game => game.Pushes.Stop());
        // Both have to be offline before the clock moves on, or the minute would not count as time
        // away.
        Until(() => !services.Services.Pushes.IsOnline("2") && !services.Services.Pushes.IsOnline("3"));
        clock.Later = TimeSpan.FromMinutes(1);
        Until(() => Members().Length < 3);
        // User 3 is dropped in both cases. User 2 keeps his place only if the room has set out,
        // since he has a seat in the battle.
        Assert.Equal(stay, Members());

        // The others open their next room under the name of the last.
        Assert.Equal(setOut ? 0 : (int)ErrMatchmaker.DuplicateLobbyName, rooms[2].CreateLobby(100, 4, "Den").Code);

        OnlineBattle.Instance.Leave();
        // Once user 1 has left the battle, the seat no longer keeps user 2 in the room.
        Until(() => Members() is ["1"]);

        string[] Members() => [.. rooms[0].GetLobby(lobby).Ok().Lobby.Users.Select(static user => user.Userid)];

        // The battle connection moves on only when it is updated, so each round of waiting takes a
        // step of it before it looks.
        void Until(Func<bool> happened) => games[0].Until(() =>
        {
            OnlineBattle.Instance.Update(0.01f);
            return happened();
        });
    }

    [Fact]
    public void OnlyWhoKnowsThePasswordComesInAndWhoWasSentAwayStaysAwayUntilHeIsInvited()
    {
        using var services = new TestServices();
        var rooms = new[] { "1", "2", "3" }.Select(user => new MatchmakerService(services.Join(user))).ToArray();
        var seal = RoomPassword.Seal("glaze");
        var lobby = rooms[0].CreateLobby(100, 4, null).Ok().Lobby.LobbyId;
        // Until the owner has set some metadata, the lobby cannot be found by others.
        Assert.Equal((int)ErrMatchmaker.NotFoundLobby, rooms[1].JoinLobby(lobby, 100, null).Code);
        rooms[0].SetMetadata(lobby, MetaTarget.Lobby, [Set(LobbyKeys.Password, seal)]).Ok();

        var shown = rooms[1].SearchLobby("", 0, 7).Ok().Lobbys.Single().MetaData[LobbyKeys.Password].Value;
        // What a search shows is not the seal itself. The seal opens the room, as user 3 does
        // below, so showing it would give the password away.
        foreach (var wrong in new[] { null, "", "Glaze", shown })
        {
            Assert.Equal((int)ErrMatchmaker.WrongPassword, rooms[1].JoinLobby(lobby, 100, wrong).Code);
        }

        rooms[1].JoinLobby(lobby, 100, "glaze").Ok();
        rooms[2].JoinLobby(lobby, 100, seal).Ok();

        Assert.Equal((int)ErrMatchmaker.NotLobbyCaptain, rooms[1].FirePlayer(lobby, "3").Code);
        rooms[0].FirePlayer(lobby, "2").Ok();
        Assert.Equal(["1", "3"], rooms[2].GetLobby(lobby).Ok().Lobby.Users.Select(static user => user.Userid));
        // The right password does not help someone who was removed.
        Assert.Equal((int)ErrMatchmaker.BlockedUser, rooms[1].JoinLobby(lobby, 100, "glaze").Code);

        // Until the owner invites him.
        new FriendService(new Gravenmoor.Servers.NeighbourInvoker(services.Services)).AddFriend("", "1", "2").Ok();
        // The message of a friend who owns the room counts as the invitation, and it lifts the
        // block.
        new FriendService(services.Join("1", false)).ForwardMsg(["2"], "come back").Ok();
        rooms[1].JoinLobby(lobby, 100, "glaze").Ok();
    }

    /// <summary>It would hold all services for years.</summary>
    [Fact]
    public void ASearchThatNeverClosesItsListIsRefusedAtOnce()
    {
        using var services = new TestServices();
        var game = services.Join("1");
        game.TimeoutMS = 60_000;

        // The refusal has to come from the server as 400. Thirty entries with loose spaces and no
        // closing bracket must not make the reading of the search grow without end. A text of 5000
        // letters is refused for its length, with 413.
        Assert.Equal(400, new MatchmakerService(game).SearchLobby("a in [" + string.Concat(Enumerable.Repeat("'1'   ", 30)) + "x", 0, 7).Code);
        Assert.Equal(413, new MatchmakerService(game).SearchLobby(new string('a', 5000), 0, 7).Code);
    }

    [Fact]
    public void LobbiesThatLookForOpponentsAreBroughtTogether()
    {
        using var services = new TestServices();
        var games = new[] { services.Join("1"), services.Join("2") };
        var heard = games[0].Hear<OnLobbyEvent>();
        foreach (var game in games)
        {
            var calls = new MatchmakerService(game);
            calls.StartMatching(calls.CreateLobby(100, 1, null).Ok().Lobby.LobbyId, 1, 2, "duel").Ok();
        }

        var match = games[0].Next(heard, static push => push.LobbyEvent == LobbyEvent.LE_MatchDone);
        // Two lobbies of one player each, looking under the same name "duel", become the two camps
        // of one match.
        Assert.Equal(["1", "2"], match.Camps.Select(static camp => camp.Users.Single().Userid));

        new MatchmakerService(new Gravenmoor.Servers.NeighbourInvoker(services.Services)).BlockUser("", "3", 5, "no").Ok();
        Assert.Equal((int)ErrMatchmaker.BlockedUser, new MatchmakerService(services.Join("3")).CreateLobby(100, 1, null).Code);
    }

    /// <summary>
    /// Two lobbies stand ready, with chapters 1 and 2. A key that is missing reads as empty, so
    /// "missing == ''" finds both. An empty list finds none, and "&amp;&amp;" within quotes is part
    /// of the text and does not split the search.
    /// </summary>
    [Theory]
    [InlineData("", 2)]
    [InlineData("chapter == '1'", 1)]
    [InlineData("chapter != '1'", 1)]
    [InlineData("chapter in ['1', '2']", 2)]
    [InlineData("chapter in [ ]", 0)]
    [InlineData("prepare_start_battle == 'false' && name == 'a && b'", 1)]
    [InlineData("missing == ''", 2)]
    public void SearchesGoByMetadata(string search, int count)
    {
        using var services = new TestServices();
        foreach (var (user, chapter, name) in new[] { ("1", "1", "a && b"), ("2", "2", "") })
        {
            var calls = new MatchmakerService(services.Join(user));
            calls.SetMetadata(calls.CreateLobby(100, 4, null).Ok().Lobby.LobbyId, MetaTarget.Lobby, [Set("chapter", chapter), Set("name", name), Set("prepare_start_battle", "false")]).Ok();
        }

        // Whoever turns to a page that has gone meanwhile is shown the last one.
        var found = new MatchmakerService(services.Join("3")).SearchLobby(search, 2, 7).Ok();
        Assert.Equal((count, count), (found.Total, found.Lobbys.Count));
    }

    private static MetaKvAction Set(string key, string value) => new() { Key = key, Value = new MetaValue { Value = value } };

    /// <summary>
    /// Shifts the time of day by Later. Timers and timestamps are not overridden and still run at
    /// their real pace.
    /// </summary>
    private sealed class LaterClock : TimeProvider
    {
        public TimeSpan Later { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Later;
    }
}
