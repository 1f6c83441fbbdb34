using System.Collections.Generic;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>What is kept of all clubs.</summary>
internal sealed class ClubBook
{
    public int LastId { get; set; }

    public Dictionary<int, Club> Clubs { get; set; } = [];

    /// <summary>Until when who has left a club may join none. Seconds since 1970.</summary>
    public Dictionary<string, long> Cooling { get; set; } = [];

    public sealed class Club
    {
        public ClubData Data { get; set; }

        public int LastGift { get; set; }

        public List<Packet> Packets { get; set; } = [];

        /// <summary>One for each member at most.</summary>
        public List<ClubMemberWishing> Wishes { get; set; } = [];

        public List<ClubWisingHistory> Donations { get; set; } = [];
    }

    public sealed class Packet
    {
        public ClubRedPacket Data { get; set; }

        public HashSet<string> Receivers { get; set; } = [];
    }
}
