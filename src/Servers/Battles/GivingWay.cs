using System.Collections.Generic;
using System.Linq;
using System.Net;

namespace Gravenmoor.Servers;

/// <summary>Who gives way when there is no room for others: each list begins with who goes first.</summary>
internal static class GivingWay
{
    /// <summary>Devices behind one address that play at the same time.</summary>
    private const int household = 8;

    /// <summary>The battle in whose place another one is made; none when it is all that its maker has, or when several play in it who are his who asks.</summary>
    public static BattleRoom FindBattle(IReadOnlyCollection<BattleRoom> battles, IPAddress maker)
    {
        var makers = battles.ToLookup(static battle => battle.Maker);
        var first = battles

            // Without a lobby that knows of it, which costs nobody an account.
            .OrderBy(static battle => battle.IsKnown)

            // Of the maker who has most.
            .ThenByDescending(battle => makers[battle.Maker].Count())

            // Where all have one, whichever nobody has come to.
            .ThenBy(IsNeeded)
            .ThenBy(static battle => battle.IsShared)

            // The oldest.
            .ThenBy(static battle => battle.Id)
            .First();
        return IsNeeded(first) || (first.IsShared && Equals(first.Maker, maker)) ? null : first;

        bool IsNeeded(BattleRoom battle) => battle.IsKnown && battle.WasJoined && makers[battle.Maker].Count() == 1;
    }

    /// <summary>The device that leaves the port to another one: who is in no battle, then whoever is of an address that has more than a household needs.</summary>
    public static Peer FindPeer(IReadOnlyCollection<Peer> peers) =>
        FindOfMost(peers.Where(static peer => peer.Battle == null), 0)
        ?? FindOfMost(peers, household);

    /// <summary>The device that leaves its battle to one of its address that comes from a lobby: it is in a battle of which none knows. A single player may hold all that his neighbours could have.</summary>
    public static Peer FindNeighbour(IEnumerable<Peer> neighbours) =>
        neighbours.Where(static peer => !peer.Battle.IsKnown).MinBy(static peer => peer.LastHeard);

    /// <summary>Of the address that has most, who has been silent for longest.</summary>
    /// <param name="allowed">As many may every address have.</param>
    private static Peer FindOfMost(IEnumerable<Peer> peers, int allowed) =>
        peers.GroupBy(static peer => peer.Address).Where(own => own.Count() > allowed).MaxBy(static own => own.Count())?.MinBy(static peer => peer.LastHeard);
}
