/*
 * Builds fixed players with which ShowSample fills the friend windows and lists without asking
 * KMBFriendsManager.
 */
using System.Collections.Generic;
using pbs;

namespace Brindlex.UI;

/// <summary>Made-up players, to look at the windows alone.</summary>
internal static class FriendSamples
{
    public static List<FriendSimpleData> Friends { get; } = [Player("1001", "Ash", 0, true), Player("1002", "Mossbeard the Patient", 3, true), Player("1003", "小泥", 2, false)];

    public static List<FriendSimpleData> Strangers { get; } = [Player("1004", "Pip", 4, null)];

    /// <summary>
    /// With online null no FriendItem is made, as for Pip; true or false makes one under the same
    /// id.
    /// </summary>
    private static FriendSimpleData Player(string id, string name, int face, bool? online) =>
        new(new FriendQueryData { id = id, nickname = name, headIndex = face, chapter = 1, episode = 3, accountLevel = 7 }, online is { } here ? new FriendItem { Friendid = id, Online = here } : null);
}
