using System.Collections.Generic;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>One user's friends. Friendship and applications stand on both sides. Times are in milliseconds since 1970.</summary>
public sealed class FriendPage
{
    public Dictionary<string, Friend> Friends { get; set; } = [];

    public Dictionary<string, long> Applied { get; set; } = [];

    public Dictionary<string, long> AppliedTo { get; set; } = [];

    public Dictionary<string, long> Blocked { get; set; } = [];

    /// <summary>What the user notes about himself.</summary>
    public Dictionary<string, Value> Own { get; set; } = [];

    public int MostFriends { get; set; } = 30;

    public int MostApplications { get; set; } = 50;

    public int MostBlocked { get; set; } = 50;

    /// <summary>A friend, and what the user has noted about him.</summary>
    public sealed record Friend(long Since)
    {
        public string Nickname { get; set; }

        public Dictionary<string, Value> Values { get; set; } = [];

        /// <summary>Notes of both: they stand with the one whose id comes first.</summary>
        public Dictionary<string, Value> Shared { get; set; } = [];
    }
}
