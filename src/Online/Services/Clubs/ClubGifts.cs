/*
 * Holds the records for two kinds of giving inside a club: red packets and wishes. A red packet is
 * sent with an attachment, gets a Rid, and is then listed, fetched or received by that number. A
 * wish is posted for an item, others donate to it by naming the wisher and the item, and the
 * wisher collects with ReceiveDonateArgs. Donations can be looked up later in the history. None of
 * the requests names a club; they carry the acting user instead.
 */
using System.Collections.Generic;

namespace pbs;

public class ClubRedPacketMember : IMessage
{
    public string Userid { get; set; }
    [LongJsonConvert] public long Time { get; set; }
}

public class ClubRedPacket : IMessage
{
    public int Rid { get; set; }
    /// <summary>
    /// A plain string handed on from SendClubRedPacketArgs to the receiver; its format is a matter
    /// between sender and reader, and nothing here parses it.
    /// </summary>
    public string Attachment { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    [LongJsonConvert] public long Exp { get; set; }
    public int ReceiveNum { get; set; }
    public bool IsReceived { get; set; }
}

public class ClubWishingDonor : IMessage
{
    public string Userid { get; set; }
    public int Num { get; set; }
    [LongJsonConvert] public long Time { get; set; }
}

/// <summary>What a member asks the others for, and how much has come.</summary>
public class ClubMemberWishing : IMessage
{
    public int Wid { get; set; }
    public string Userid { get; set; }
    public int ItemId { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public int WantNum { get; set; }
    /// <summary>
    /// Kept apart from GotNum, so what was given and what was collected can differ while a wish is
    /// open.
    /// </summary>
    public int DonateNum { get; set; }
    public int GotNum { get; set; }
    public int LimitNum { get; set; }
    public int DonateCount { get; set; }
    /// <summary>
    /// One entry per donor record with its own Num and Time; null when the answer leaves the list
    /// out.
    /// </summary>
    public List<ClubWishingDonor> Donors { get; set; }
    public long Exp { get; set; }
}

public class ClubWisingHistory : IMessage
{
    public int Wid { get; set; }
    public string Userid { get; set; }
    public string Donor { get; set; }
    public int ItemId { get; set; }
    public int ItemNum { get; set; }
    [LongJsonConvert] public long Time { get; set; }
}

public class QueryClubRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
}

public class QueryClubRedPacketReply : IMessage
{
    public int Id { get; set; }
    public int Total { get; set; }
    public List<ClubRedPacket> Packets { get; set; }
}

public class SendClubRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Attachment { get; set; }
    /// <summary>
    /// A length in seconds, unlike ClubRedPacket.Exp, which is read back as a long.
    /// </summary>
    public int ExpireSecond { get; set; }
}

public class SendClubRedPacketReply : IMessage
{
    public int Id { get; set; }
    /// <summary>
    /// Keep this number: receiving or fetching the packet needs it.
    /// </summary>
    public int Rid { get; set; }
}

public class ReceiveClubRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Rid { get; set; }
}

public class ReceiveClubRedPacketReply : IMessage
{
    public int Id { get; set; }
    /// <summary>
    /// What the packet held. It comes with the receipt, so no further GetClubRedPacket call is
    /// needed to learn it.
    /// </summary>
    public string Attachment { get; set; }
}

public class GetClubRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Rid { get; set; }
}

public class GetClubRedPacketReply : IMessage
{
    public ClubRedPacket Packet { get; set; }
}

public class GetWishingPageArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
}

public class GetWishingPageReply : IMessage
{
    public int Total { get; set; }
    public List<ClubMemberWishing> List { get; set; }
}

public class GetWishingArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    /// <summary>
    /// The member whose wish is wanted, while Userid is the one who looks.
    /// </summary>
    public string Dstid { get; set; }
}

public class GetWishingReply : IMessage
{
    public ClubMemberWishing Wishing { get; set; }
}

public class PostWishingArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int ItemId { get; set; }
    public int ItemNum { get; set; }
    /// <summary>
    /// A separate number from ItemNum, the amount wished for; both return in ClubMemberWishing, as
    /// LimitNum and WantNum.
    /// </summary>
    public int LimitNum { get; set; }
    public int Expire { get; set; }
}

public class PostWishingReply : IMessage
{
    public int ItemId { get; set; }
    public int ItemNum { get; set; }
}

public class PostDonateArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    /// <summary>
    /// The wisher. With ItemId this points out the wish, as the request has no Wid.
    /// </summary>
    public string Dstid { get; set; }
    public int ItemId { get; set; }
    public int ItemNum { get; set; }
}

public class PostDonateReply : IMessage;

/// <summary>
/// Names neither item nor amount, so the reply is the only place to learn what was collected.
/// </summary>
public class ReceiveDonateArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class ReceiveDonateReply : IMessage
{
    public int ItemId { get; set; }
    public int ItemNum { get; set; }
}

public class QueryWishingHistoryArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
    /// <summary>
    /// Chooses the side from which the history is read, and is false unless set. Each entry names
    /// both Userid and Donor, so the same record serves either way.
    /// </summary>
    public bool IsDonor { get; set; }
}

public class QueryWishingHistoryReply : IMessage
{
    public int Total { get; set; }
    public List<ClubWisingHistory> Items { get; set; }
}
