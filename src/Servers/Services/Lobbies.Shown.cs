using System.Collections.Generic;
using System.Linq;
using Brindlex;
using pbs;

namespace Gravenmoor.Servers;

// What of a lobby each player is shown: where its battle runs is told to those who take part, and what opens it to its members.
internal sealed partial class Lobbies
{
    /// <summary>Stands for a battle that others play.</summary>
    private const string running = "running";

    /// <summary>Stands for a password.</summary>
    private const string closed = "closed";

    private LobbyData Show(LobbyData lobby, string user)
    {
        var isMember = lobby.Users.Exists(member => member.Userid == user);
        return new LobbyData
        {
            LobbyId = lobby.LobbyId,
            Name = lobby.Name,
            Strategy = lobby.Strategy,
            Users = isMember ? lobby.Users : lobby.Users.ConvertAll(static member => new LobbyUser { Userid = member.Userid, Score = member.Score }),
            MetaData = lobby.MetaData.ToDictionary(static entry => entry.Key, entry => Show(entry.Key, entry.Value, isMember ? user : null)),
        };
    }

    /// <param name="member">Null for somebody else.</param>
    private MetaValue Show(string key, MetaValue value, string member) =>
        string.IsNullOrEmpty(value?.Value) ? value
        : key == LobbyKeys.Password && member == null ? new MetaValue { ValType = value.ValType, Value = closed }
        : key != LobbyKeys.StartBattle ? value
        : new MetaValue { ValType = value.ValType, Value = (member == null ? null : battles?.Invite(value.Value, member)) ?? running };

    private List<MetaKvAction> Show(List<MetaKvAction> actions, string member) =>
        actions?.ConvertAll(action => new MetaKvAction { Action = action.Action, Key = action.Key, Value = Show(action.Key, action.Value, member) });
}
