namespace pbs;

/// <summary>Gifts that are shared among those who open them.</summary>
[Service("GetRedPacketPage", "LatestRedPacket", "GetRedPacket", "GetRecvRecordPage", "SendRedPacket", "RecvRedPacket")]
public partial class RedPacketService : IService;

public enum ErrRed
{
    PacketNotFound = 15001,
    PacketShortage,
    PacketTokenWrong,
    PacketOptTooBusy,
    PacketReceived,
}
