/*
 * Lets whole lobbies wait for opponents and keeps the list of blocked users. StartMatching puts a
 * lobby into the waiting list with what it wants, and Match then tries at once to fill the camps
 * from lobbies that want the same. When every camp is full, its lobbies leave the list and their
 * members hear of it. The blocks take effect elsewhere in the class, where MustBeFree asks
 * IsBlocked before a player opens or joins a lobby.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

// Lobbies that look for opponents, and who may not play with others.
internal sealed partial class Lobbies
{
    /// <summary>The lobbies that wait, in the order in which they came, with what they wait for.</summary>
    private readonly List<LobbyData> waiting = [];

    private void RegisterMatching(ServiceTable table)
    {
        table.On<MatchmakerService, StartMatchingArgs, StartMatchingReply>(StartMatching);
        table.On<MatchmakerService, StopMatchingArgs, StopMatchingReply>((caller, args) =>
        {
            var lobby = FindMine(caller, args.LobbyId);
            // Any member may stop the search, not just the owner. Remove gives false if the lobby
            // was not waiting.
            if (!waiting.Remove(lobby))
            {
                throw new ServiceException(ErrMatchmaker.NotFoundMatchUser);
            }

            Tell(lobby, new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_StopMatching, Userid = caller.User });
            return new StopMatchingReply();
        });
        table.On<MatchmakerService, BlockUserArgs, BlockUserReply>((caller, args) =>
        {
            caller.MustBeServer();
            var until = clock.GetUtcNow().AddMinutes(args.BlockMinutes);
            // A new block replaces the earlier one of the same user, even if it ends sooner.
            var block = blocked.Value[caller.User] = new BlockUser
            {
                Userid = caller.User,
                BlockTime = clock.GetUtcNow().ToUnixTimeSeconds(),
                UnblockTime = until.ToUnixTimeSeconds(),
                UnblockAt = until.ToString("u"),
                Tips = args.Tips,
            };
            blocked.Save();
            return new BlockUserReply { User = block };
        });
        table.On<MatchmakerService, UnblockUserArgs, UnblockUserReply>((caller, _) =>
        {
            caller.MustBeServer();
            blocked.Value.Remove(caller.User);
            blocked.Save();
            return new UnblockUserReply();
        });
        table.On<MatchmakerService, QueryBlockUsersArgs, QueryBlockUsersReply>((caller, args) =>
        {
            caller.MustBeServer();
            // Blocks that have run out stay in the dictionary until someone lifts or replaces
            // them, so they are sifted out here.
            var found = blocked.Value.Values.Where(IsBlocked).ToList();
            return new QueryBlockUsersReply { Total = found.Count, Users = found.Page(args.Page, args.PageNum) };
        });
    }

    /// <summary>
    /// A block of 0 minutes ends in the second in which it begins, and so never holds.
    /// </summary>
    private bool IsBlocked(BlockUser block) => block.UnblockTime > clock.GetUtcNow().ToUnixTimeSeconds();

    private StartMatchingReply StartMatching(Caller caller, StartMatchingArgs args)
    {
        var lobby = FindMine(caller, args.LobbyId);
        MustOwn(lobby, caller);
        if (waiting.Contains(lobby))
        {
            throw new ServiceException(ErrMatchmaker.AlreadyInMatching);
        }

        // A camp must hold the whole lobby: three members who ask for camps of 2 get camps of 3.
        // The lower bound cannot pass the upper one, as Join lets in no more than PerCamp, which
        // is 8 at most.
        lobby.Strategy = new MatchStrategy { PerCamp = Math.Clamp(args.PerCamp, lobby.Users.Count, mostMembers), CampNum = Math.Clamp(args.CampNum, 1, mostMembers), Channel = args.Channel };
        // Match looks through the waiting list, so the lobby must be in it first. Members are told
        // of the start before Match may tell them of the end.
        waiting.Add(lobby);
        Tell(lobby, new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_StartMatching, Userid = caller.User });
        Match(lobby.Strategy);
        return new StartMatchingReply();
    }

    /// <summary>Fills camps with whole lobbies, the first come first. All are told as soon as every camp is full.</summary>
    private void Match(MatchStrategy wanted)
    {
        var camps = Enumerable.Range(0, wanted.CampNum).Select(static _ => new List<LobbyData>()).ToList();
        foreach (var lobby in waiting.Where(lobby => (lobby.Strategy.PerCamp, lobby.Strategy.CampNum, lobby.Strategy.Channel) == (wanted.PerCamp, wanted.CampNum, wanted.Channel)))
        {
            // The first camp with room takes the lobby; one that fits nowhere is passed over and
            // goes on waiting. With two camps of 3, lobbies of 2, 2, 1 and 1 fill both, while 2,
            // 2, 2 and 1 leave the second camp at 2 and nobody is told.
            camps.Find(camp => SizeOf(camp) + lobby.Users.Count <= wanted.PerCamp)?.Add(lobby);
        }

        if (camps.TrueForAll(camp => SizeOf(camp) == wanted.PerCamp))
        {
            var found = camps.ConvertAll(static camp => new OnLobbyEvent.LobbyCamp { Users = [.. camp.SelectMany(static lobby => lobby.Users)] });
            foreach (var lobby in camps.SelectMany(static camp => camp))
            {
                waiting.Remove(lobby);
                Tell(lobby, new OnLobbyEvent { LobbyEvent = LobbyEvent.LE_MatchDone, Camps = found });
            }
        }

        static int SizeOf(List<LobbyData> camp) => camp.Sum(static lobby => lobby.Users.Count);
    }
}
