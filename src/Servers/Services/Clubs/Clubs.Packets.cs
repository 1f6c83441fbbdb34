/*
 * Lets members send envelopes to their club, open them and look through them. Sending stores a
 * packet and tells the club; opening checks the time, records the receiver and hands out the
 * attachment. Replies that describe packets go through Show, which makes a copy fit for the one
 * who asks.
 */
using System;
using pbs;

namespace Gravenmoor.Servers;

// Envelopes for the whole club: every member may open each once.
internal sealed partial class Clubs
{
    /// <summary>
    /// The 51st envelope pushes out the oldest, opened or not; its number is then no longer found.
    /// </summary>
    private const int mostPackets = 50;

    private void RegisterPackets(ServiceTable table)
    {
        table.On<ClubService, SendClubRedPacketArgs, SendClubRedPacketReply>((caller, args) =>
        {
            var club = Mine(caller.User);
            // Numbers rise within one club, so a Rid means something only together with its club.
            // An expiry of 0 or less gives Exp equal to Now, which is already too late to open.
            var packet = new ClubRedPacket { Rid = ++club.LastGift, Attachment = Limit(args.Attachment), Userid = caller.User, Time = Now, Exp = Now + Math.Max(0, args.ExpireSecond) };
            // Newest first, which is why the one cut off below is the last.
            club.Packets.Insert(0, new ClubBook.Packet { Data = packet });
            if (club.Packets.Count > mostPackets)
            {
                club.Packets.RemoveAt(mostPackets);
            }

            Tell(club, new ClubEvent { Type = ClubEventType.ET_RedPacket, Src = caller.User, RId = packet.Rid });
            kept.Save();
            return new SendClubRedPacketReply { Id = club.Data.Id, Rid = packet.Rid };
        });
        table.On<ClubService, ReceiveClubRedPacketArgs, ReceiveClubRedPacketReply>((caller, args) =>
        {
            var club = Mine(caller.User);
            var packet = FindPacket(club, args.Rid);
            // Stands before Add, so that a late attempt is not recorded as received. Sent at 1000
            // for 60 seconds, an envelope opens through 1059.
            Check(packet.Data.Exp > Now, ErrClub.ExpiredRedPacket);
            // Add is test and record in one: it gives false for a name already there. ReceiveNum
            // thus grows once per receiver.
            Check(packet.Receivers.Add(caller.User), ErrClub.AlreadyReceiveRedPacket);
            packet.Data.ReceiveNum++;
            Tell(club, new ClubEvent { Type = ClubEventType.ET_RecvRedPacket, Src = caller.User, Dst = packet.Data.Userid, RId = args.Rid });
            kept.Save();
            return new ReceiveClubRedPacketReply { Id = club.Data.Id, Attachment = packet.Data.Attachment };
        });
        table.On<ClubService, GetClubRedPacketArgs, GetClubRedPacketReply>((caller, args) => new GetClubRedPacketReply { Packet = Show(FindPacket(Mine(caller.User), args.Rid), caller) });
        table.On<ClubService, QueryClubRedPacketArgs, QueryClubRedPacketReply>((caller, args) =>
        {
            var club = Mine(caller.User);
            return new QueryClubRedPacketReply { Id = club.Data.Id, Total = club.Packets.Count, Packets = club.Packets.Page(args.Page, args.PageNum).ConvertAll(packet => Show(packet, caller)) };
        });
    }

    private static ClubBook.Packet FindPacket(ClubBook.Club club, int id) => club.Packets.Find(packet => packet.Data.Rid == id) ?? throw new ServiceException(ErrClub.NotFoundClubRedPacket);

    /// <summary>What is in it is seen by who has opened it.</summary>
    private static ClubRedPacket Show(ClubBook.Packet packet, Caller caller)
    {
        var isReceived = packet.Receivers.Contains(caller.User);
        // A new object, because leaving out the attachment in the stored one would lose it for
        // everybody. The sender sees his own without opening it.
        return new ClubRedPacket
        {
            Rid = packet.Data.Rid,
            Attachment = isReceived || packet.Data.Userid == caller.User ? packet.Data.Attachment : null,
            Userid = packet.Data.Userid,
            Time = packet.Data.Time,
            Exp = packet.Data.Exp,
            ReceiveNum = packet.Data.ReceiveNum,
            IsReceived = isReceived,
        };
    }
}
