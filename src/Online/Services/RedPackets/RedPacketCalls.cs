/*
 * Holds the arguments and replies of the red packet operations. A packet is known by its Rid:
 * SendRedPacketReply brings one back, and the calls that fetch a packet, list its receivers or
 * open it take one. The queries for packets answer with RedPacketInfo, alone or in a list.
 */
using System.Collections.Generic;

namespace pbs;

public class GetRedPacketPageArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
    public string Related { get; set; }
    public bool IncExpired { get; set; }
    public bool IncComplete { get; set; }
    public bool IncToken { get; set; }
}

public class GetRedPacketPageReply : IMessage
{
    public int Total { get; set; }
    public List<RedPacketInfo> Packets { get; set; }
}

public class LatestRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Num { get; set; }
    public string Related { get; set; }
}

public class LatestRedPacketReply : IMessage
{
    public List<RedPacketInfo> Packets { get; set; }
}

public class GetRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Rid { get; set; }
}

public class GetRedPacketReply : IMessage
{
    public RedPacketInfo Packet { get; set; }
}

public class GetRecvRecordPageArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Rid { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
}

public class GetRecvRecordPageReply : IMessage
{
    public int Total { get; set; }
    public List<RedPacketRecord> Records { get; set; }
}

public class SendRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    /// <summary>
    /// It is 0 until set, since a long cannot be null; the reply has an Rid of its own.
    /// </summary>
    [LongJsonConvert] public long Rid { get; set; }
    public RedPacketType Type { get; set; }
    public string Param { get; set; }
    public int ResId { get; set; }
    public int Amount { get; set; }
    public int Num { get; set; }
    public int Expire { get; set; }
    public string Token { get; set; }
    /// <summary>
    /// Single shares with a ResId and an Amount each, beside those of the request itself. The list
    /// is null unless the sender fills it.
    /// </summary>
    public List<RedPacketData> Packets { get; set; }
    public string Related { get; set; }
}

public class SendRedPacketReply : IMessage
{
    [LongJsonConvert] public long Rid { get; set; }
}

public class RecvRedPacketArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Rid { get; set; }
    /// <summary>
    /// RedPacketInfo.TokenRequired tells beforehand whether a packet wants one, and ErrRed has
    /// PacketTokenWrong, 15003, for tokens.
    /// </summary>
    public string Token { get; set; }
}

public class RecvRedPacketReply : IMessage
{
    public int ResId { get; set; }
    public int Amount { get; set; }
    public bool IsLucky { get; set; }
    /// <summary>
    /// Has a ResId and an Amount of its own, so take care not to read them for the two above, which
    /// belong to the reply itself.
    /// </summary>
    public RedPacketInfo Packet { get; set; }
}
