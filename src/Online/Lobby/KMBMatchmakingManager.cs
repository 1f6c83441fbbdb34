using System.Collections.Generic;
using System.Linq;
using Common;
using wend_core;

namespace Brindlex;

/// <summary>The rooms of the broad screens: they have names of their own, and those of friends can be seen by themselves.</summary>
public sealed class KMBMatchmakingManager(AppsManager apps) : MatchmakingManager(apps)
{
    /// <summary>Tells these rooms from the portrait hall's.</summary>
    public const string SessionType = "CommonSessionWrap";

    protected override int PageSize => 7;

    /// <summary>The name as lists show it and searches know it: a straight quotation mark would end it there.</summary>
    public static string RoomName(string name) => ForeignText.Name(name.Trim()).Trim().Replace('\'', '’');

    protected override IEnumerable<string> Conditions(MatchmakingFliter filter)
    {
        foreach (var condition in base.Conditions(filter))
        {
            yield return condition;
        }

        if (string.IsNullOrEmpty(filter.name))
        {
            yield return Is(LobbyKeys.SessionType, SessionType);
        }
        else
        {
            // A room of the portrait hall is called by its number.
            yield return Is(LobbyKeys.Name, RoomName(filter.name));
        }

        if (filter.isFriendLobby)
        {
            yield return $"{LobbyKeys.Owner} in [{string.Join(", ", KMBFriendsManager.Instance.FriendIDs.Select(static id => $"'{id}'"))}]";
        }
    }
}
