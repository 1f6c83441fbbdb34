/*
 * Keeps the lobbies in memory and answers the calls to search, open, join, change and leave them.
 * A call finds its lobby by id or by player, checks what the caller may do, changes the lobby's
 * data and reports it to the members through Tell. The first entry of Users is the owner, so the
 * order of that list matters: new members go to the end, and the next in line takes over when the
 * owner leaves. Leaving, being sent away and being lost all end in Remove, which also deletes a
 * lobby with its last member. Show cuts down what outsiders get to see.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Lobbies: a player is in one at most, and its members hear of all that happens there. They last as long as the program.</summary>
internal sealed partial class Lobbies(Kept<Dictionary<string, BlockUser>> blocked, PushBox pushes, BattleServer battles, TimeProvider clock)
{
    /// <summary>
    /// Bounds PerCamp in Create and StartMatching, and with it the number of members, since Join
    /// compares with PerCamp. It bounds the number of camps as well.
    /// </summary>
    private const int mostMembers = 8;

    /// <summary>Letters of what a lobby tells everybody who looks for one.</summary>
    private const int mostShown = 2048;

    /// <summary>Who lost his connection may come back this long.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(40);

    /// <summary>Whom the owner has sent away does not come back so soon.</summary>
    private static readonly TimeSpan longestAway = TimeSpan.FromMinutes(10);

    private readonly Dictionary<long, LobbyData> lobbies = [];

    /// <summary>Until when.</summary>
    private readonly Dictionary<(long Lobby, string User), DateTimeOffset> sentAway = [];
    /// <summary>
    /// Starts from the clock, so that a restart does not begin at the same numbers: 1_700_000_123
    /// seconds give 123, and the first lobby is 124. Create counts up before use, so no lobby gets
    /// 0, which stands for the player's own lobby.
    /// </summary>
    private long lastId = clock.GetUtcNow().ToUnixTimeSeconds() % 1_000_000;

    public void Register(ServiceTable table)
    {
        table.On<MatchmakerService, SearchLobbyArgs, SearchLobbyReply>(Search);
        table.On<MatchmakerService, CreateLobbyArgs, CreateLobbyReply>(Create);
        table.On<MatchmakerService, JoinLobbyArgs, JoinLobbyReply>(Join);
        table.On<MatchmakerService, LeaveLobbyArgs, LeaveLobbyReply>(Leave);
        table.On<MatchmakerService, SetMetadataArgs, SetMetadataReply>(SetMetadata);
        table.On<MatchmakerService, SendDataArgs, SendDataReply>(SendData);
        table.On<MatchmakerService, GetLobbyArgs, GetLobbyReply>((caller, args) => new GetLobbyReply { Lobby = Show(FindOrMine(caller, args.LobbyId), caller.User) });
        table.On<MatchmakerService, FirePlayerArgs, FirePlayerReply>(Fire);
        RegisterMatching(table);
    }

    /// <summary>Friends write to each other to invite: whom an owner has sent away may then come back at once.</summary>
    public void Forgive(string owner, IEnumerable<string> invited)
    {
        // Forgives only if the player owns the lobby he is in. Users has a first entry here,
        // because Remove deletes a lobby that becomes empty.
        if (LobbyOf(owner) is { } lobby && lobby.Users[0].Userid == owner)
        {
            foreach (var user in invited)
            {
                sentAway.Remove((lobby.LobbyId, user));
            }
        }
    }

    /// <summary>Players whose games are gone leave their lobbies. Whose friends have set out meanwhile finds them by his lobby.</summary>
    public void DropLost()
    {
        // Remove changes both the lobbies and their members, so both loops run over copies.
        foreach (var lobby in lobbies.Values.ToArray())
        {
            // A player goes when he has been away longer than patience, unless his lobby has set
            // out and the battle server still awaits him. Without a battle server nobody is
            // awaited.
            foreach (var user in lobby.Users.Where(user => pushes.IsGone(user.Userid, patience) && !(HasSetOut(lobby) && battles?.Awaits(user.Userid) == true)).ToArray())
            {
                Remove(lobby, user.Userid);
            }
        }
    }

    private SearchLobbyReply Search(Caller caller, SearchLobbyArgs args)
    {
        var wanted = new Conditions(args.Expr);
        var found = lobbies.Values.Where(lobby => wanted.Fit(key => lobby.MetaData.GetValueOrDefault(key)?.Value)).ToList();

        // The page may have gone since the caller saw how many there are: then he is shown the last one.
        var last = Math.Max(0, found.Count - 1) / Math.Max(1, args.PerNum);
        // Pages count from 0. With 21 lobbies and 10 on a page, last is 20 / 10 = 2, so a call for
        // page 7 gets page 2; with none found it is 0. Total still counts all that were found.
        return new SearchLobbyReply { Lobbys = found.Page(Math.Min(args.Page, last), args.PerNum).ConvertAll(lobby => Show(lobby, caller.User)), Total = found.Count };
    }

    private CreateLobbyReply Create(Caller caller, CreateLobbyArgs args)
    {
        MustBeFree(caller.User);

        // A lobby that has set out may wait for who lost his line, while the others open their next one.
        if (!string.IsNullOrEmpty(args.Name) && lobbies.Values.Any(lobby => lobby.Name == args.Name && !HasSetOut(lobby)))
        {
            throw new ServiceException(ErrMatchmaker.DuplicateLobbyName);
        }

        pushes.See(caller.User);
        // The creator is the first user and so the owner. The metadata begins empty, and Join
        // treats such a lobby as not found until the owner has set something. A PerCamp of 0
        // becomes 1.
        var lobby = new LobbyData
        {
            LobbyId = ++lastId,
            Name = args.Name,
            Strategy = new MatchStrategy { PerCamp = Math.Clamp(args.PerCamp, 1, mostMembers) },
            Users = [new LobbyUser { Userid = caller.User, Score = args.Score, MetaData = [] }],
            MetaData = [],
        };
        lobbies.Add(lobby.LobbyId, lobby);
        return new CreateLobbyReply { Lobby = lobby };
    }

    private JoinLobbyReply Join(Caller caller, JoinLobbyArgs args)
    {
        MustBeFree(caller.User);
        var lobby = Find(args.LobbyId);
        if (lobby.MetaData.Count == 0)
        {
            // Its owner has not said yet whom it is for.
            throw new ServiceException(ErrMatchmaker.NotFoundLobby);
        }

        // For a player who was not sent away this gives the default time, which lies in the year 1
        // and is never later than now. Entries that have run out need no clearing for the same
        // reason.
        if (sentAway.GetValueOrDefault((lobby.LobbyId, caller.User)) > clock.GetUtcNow())
        {
            throw new ServiceException(ErrMatchmaker.BlockedUser);
        }

        if (!RoomPassword.Opens(args.Password, lobby.MetaData.GetValueOrDefault(LobbyKeys.Password)?.Value))
        {
            throw new ServiceException(ErrMatchmaker.WrongPassword);
        }

        if (lobby.Users.Count >= lobby.Strategy.PerCamp)
        {
            throw new ServiceException(ErrMatchmaker.PersonToMaximum);
        }

        pushes.See(caller.User);
        // Told before the newcomer is added, as Tell takes its receivers from Users: the others
        // hear of him, and he gets the lobby in the reply.
        Tell(lobby, new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_JoinLobby, Userid = caller.User, Score = args.Score });
        lobby.Users.Add(new LobbyUser { Userid = caller.User, Score = args.Score, MetaData = [] });
        return new JoinLobbyReply { Lobby = Show(lobby, caller.User) };
    }

    /// <summary>Lobby 0 is the one where the player is, if he is in any.</summary>
    private LeaveLobbyReply Leave(Caller caller, LeaveLobbyArgs args)
    {
        if (args.LobbyId != 0)
        {
            // A given id must name a lobby that exists and has the caller in it, or FindMine
            // throws. Leaving with 0 succeeds even if he is in none.
            Remove(FindMine(caller, args.LobbyId), caller.User);
        }
        else if (LobbyOf(caller.User) is { } lobby)
        {
            Remove(lobby, caller.User);
        }

        return new LeaveLobbyReply();
    }

    private SetMetadataReply SetMetadata(Caller caller, SetMetadataArgs args)
    {
        var lobby = FindMine(caller, args.LobbyId);
        var actions = args.Actions ?? [];
        if (args.Target == MetaTarget.Lobby)
        {
            MustOwn(lobby, caller);
            // Change gives back a new dictionary or throws, so a refused change leaves the old
            // values as they were.
            lobby.MetaData = Change(lobby.MetaData, actions, mostShown);
        }
        else
        {
            var user = lobby.Users.Find(user => user.Userid == caller.User);
            // FindMine has made sure that the caller is among the users, so Find does not give
            // null here.
            user.MetaData = Change(user.MetaData, actions, Limits.MostKept);
        }

        var happened = new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_SetMetadata, Userid = caller.User, Target = args.Target, Actions = actions };
        if (args.Target == MetaTarget.Lobby && actions.Exists(static action => action.Key == LobbyKeys.StartBattle))
        {
            // The start of a battle is shown differently to each member, because Show asks the
            // battle server for an invitation in his name. So each gets an event of his own
            // content. The one object is reused with new Actions each round, which needs Send to
            // be done with it when it returns.
            lobby.Users.ForEach(member =>
            {
                happened.Actions = Show(actions, member.Userid);
                Tell(lobby, happened, [member.Userid]);
            });
        }
        else
        {
            Tell(lobby, happened);
        }

        return new SetMetadataReply();
    }

    private static Dictionary<string, MetaValue> Change(Dictionary<string, MetaValue> values, List<MetaKvAction> actions, int most)
    {
        var changed = new Dictionary<string, MetaValue>(values);
        foreach (var action in actions)
        {
            // Whatever is not Del sets the value. Actions run in their order, so the last one for
            // a key wins, and a null key counts as an empty one.
            if (action.Action == MetaKvAction.MetaAction.Del)
            {
                changed.Remove(action.Key ?? "");
            }
            else
            {
                changed[action.Key ?? ""] = action.Value;
            }
        }

        // Those who look for a lobby are shown its values, but for the start of its battle.
        var letters = changed.Where(static entry => entry.Key != LobbyKeys.StartBattle).Sum(static entry => entry.Key.Length + (entry.Value?.Value?.Length ?? 0));
        // Keys count as well as values: zone with the value 1 makes 5 letters. A null value counts
        // as 0, and a sum equal to the limit still passes.
        return letters <= most ? changed : throw new ServiceException(413, "too much to keep");
    }

    private SendDataReply SendData(Caller caller, SendDataArgs args)
    {
        var lobby = FindMine(caller, args.LobbyId);
        // The sender is left out, since he knows what he sent.
        Tell(lobby, new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_SendData, Userid = caller.User, Data = args.Data }, lobby.Users.Select(static user => user.Userid).Where(user => user != caller.User));
        return new SendDataReply();
    }

    private FirePlayerReply Fire(Caller caller, FirePlayerArgs args)
    {
        var lobby = FindMine(caller, args.LobbyId);
        MustOwn(lobby, caller);
        // The owner cannot send himself away; he gets the same answer as for somebody who is not a
        // member.
        if (args.Dstid == caller.User || !lobby.Users.Exists(user => user.Userid == args.Dstid))
        {
            throw new ServiceException(ErrMatchmaker.NotInLobby);
        }

        // The owner stays in the lobby, so the Remove that follows does not empty it and does not
        // clear this entry.
        sentAway[(lobby.LobbyId, args.Dstid)] = clock.GetUtcNow() + longestAway;
        Remove(lobby, args.Dstid);
        Tell(lobby, new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_FirePlayer, Userid = caller.User, Dstid = args.Dstid });
        // He is no longer in Users, so Tell does not reach him. This event goes to him directly
        // and must carry the Appid and LobbyId that Tell would fill in.
        pushes.Send(args.Dstid, new OnLobbyEvent { Appid = ServiceKey.AppId, LobbyId = lobby.LobbyId, LobbyEvent = LobbyEvent.LE_BeFiredPlayer, Userid = caller.User, Dstid = args.Dstid });
        return new FirePlayerReply();
    }

    private void Remove(LobbyData lobby, string user)
    {
        // Who looked for opponents does not do so any more.
        waiting.Remove(lobby);
        lobby.Users.RemoveAll(member => member.Userid == user);
        if (lobby.Users.Count == 0)
        {
            lobbies.Remove(lobby.LobbyId);
            // Ids go up and are not used again while the program runs, so entries of a deleted
            // lobby would serve nothing and pile up.
            foreach (var gone in sentAway.Keys.Where(entry => entry.Lobby == lobby.LobbyId).ToArray())
            {
                sentAway.Remove(gone);
            }
        }

        // Sent after the removal, so those who stay hear of it and he who left does not. For an
        // emptied lobby there is nobody to tell.
        Tell(lobby, new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_LeaveLobby, Userid = user });
    }

    /// <param name="whom">None for all members.</param>
    private void Tell(LobbyData lobby, OnLobbyEvent what, IEnumerable<string> whom = null)
    {
        (what.Appid, what.LobbyId) = (ServiceKey.AppId, lobby.LobbyId);
        pushes.Send(whom ?? lobby.Users.Select(static user => user.Userid), what);
    }

    /// <summary>
    /// A lobby has set out once its metadata holds a start of battle that is not empty; deleting
    /// that value takes it back.
    /// </summary>
    private static bool HasSetOut(LobbyData lobby) => !string.IsNullOrEmpty(lobby.MetaData.GetValueOrDefault(LobbyKeys.StartBattle)?.Value);

    /// <summary>
    /// Looks through all lobbies. The first hit is the only one, because MustBeFree keeps a player
    /// from entering a second.
    /// </summary>
    private LobbyData LobbyOf(string user) => lobbies.Values.FirstOrDefault(lobby => lobby.Users.Exists(member => member.Userid == user));

    private LobbyData Find(long id) => lobbies.GetValueOrDefault(id) ?? throw new ServiceException(ErrMatchmaker.NotFoundLobby);

    /// <summary>Lobby 0 is the one where the player is.</summary>
    private LobbyData FindOrMine(Caller caller, long id) => id == 0 ? LobbyOf(caller.User) ?? throw new ServiceException(ErrMatchmaker.NotFoundLobby) : Find(id);

    /// <summary>
    /// For calls that need a member: an unknown id and a lobby of others give different errors.
    /// Reading through FindOrMine is open to outsiders, for whom Show cuts down the answer.
    /// </summary>
    private LobbyData FindMine(Caller caller, long id)
    {
        var lobby = Find(id);
        return lobby.Users.Exists(user => user.Userid == caller.User) ? lobby : throw new ServiceException(ErrMatchmaker.NotInLobby);
    }

    /// <summary>
    /// Create and Join call this before they change anything. A block that has run out is passed
    /// over, not deleted.
    /// </summary>
    private void MustBeFree(string user)
    {
        if (blocked.Value.GetValueOrDefault(user) is { } block && IsBlocked(block))
        {
            throw new ServiceException(ErrMatchmaker.BlockedUser);
        }

        if (LobbyOf(user) != null)
        {
            throw new ServiceException(ErrMatchmaker.AlreadyInLobby);
        }
    }

    private static void MustOwn(LobbyData lobby, Caller caller)
    {
        if (lobby.Users[0].Userid != caller.User)
        {
            throw new ServiceException(ErrMatchmaker.NotLobbyCaptain);
        }
    }
}
