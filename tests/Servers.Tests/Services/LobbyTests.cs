using System.Collections.Generic;
using System.Linq;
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
        var found = theirs.SearchLobby("zone ==  '3' && start_battle == '' && owner != '2'", 0, 7).Ok();
        var joined = theirs.JoinLobby(found.Lobbys.Single().LobbyId, 100).Ok().Lobby;
        theirs.SetMetadata(lobby, MetaTarget.Player, [Set("playerName", "Ash")]).Ok();

        Assert.Equal(["1", "2"], joined.Users.Select(static user => user.Userid));
        Assert.Equal("3", joined.MetaData["zone"].Value);
        var told = one.Next(heard, static push => push is { LobbyEvent: LobbyEvent.LE_SetMetadata, Userid: "2" });
        Assert.Equal(("playerName", "Ash", lobby), (told.Actions[0].Key, told.Actions[0].Value.Value, told.LobbyId));
        other.Next(overheard, static push => push is { LobbyEvent: LobbyEvent.LE_SetMetadata, Userid: "2" });
        Assert.Equal((int)ErrMatchmaker.PersonToMaximum, new MatchmakerService(services.Join("3")).JoinLobby(lobby, 100).Code);

        mine.LeaveLobby(0).Ok();
        Assert.Equal("1", other.Next(overheard, static push => push.LobbyEvent == LobbyEvent.LE_LeaveLobby).Userid);
        Assert.Equal(["2"], theirs.GetLobby(lobby).Ok().Lobby.Users.Select(static user => user.Userid));
        Assert.Equal((int)ErrMatchmaker.NotInLobby, mine.SetMetadata(lobby, MetaTarget.Lobby, [Set("zone", "4")]).Code);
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
        Assert.Equal(["1", "2"], match.Camps.Select(static camp => camp.Users.Single().Userid));

        new MatchmakerService(new Gravenmoor.Servers.NeighbourInvoker(services.Services)).BlockUser("", "3", 5, "no").Ok();
        Assert.Equal((int)ErrMatchmaker.BlockedUser, new MatchmakerService(services.Join("3")).CreateLobby(100, 1, null).Code);
    }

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

        Assert.Equal(count, new MatchmakerService(services.Join("3")).SearchLobby(search, 0, 7).Ok().Total);
    }

    private static MetaKvAction Set(string key, string value) => new() { Key = key, Value = new MetaValue { Value = value } };
}
