using System.Collections.Generic;

namespace pbs;

/// <summary>Where the push stream is, and its channels.</summary>
[Service("GetEndpoint", "JoinChannels", "LeaveChannels", "GetChannels", "StatChannels")]
public partial class CometService : IService;

public class GetEndpointArgs : IMessage;

public class GetEndpointReply : IMessage
{
    public string Endpoint { get; set; }
}

public class JoinChannelsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<string> Channels { get; set; }
    public int PerChannelNum { get; set; }
}

public class JoinChannelsReply : IMessage
{
    public List<string> Channels { get; set; }
}

public class LeaveChannelsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<string> Channels { get; set; }
}

public class LeaveChannelsReply : IMessage;

public class GetChannelsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class GetChannelsReply : IMessage
{
    public List<string> Channels { get; set; }
}

public class StatChannelsArgs : IMessage
{
    public string Appid { get; set; }
    public List<string> Channels { get; set; }
}

public class StatChannelsReply : IMessage
{
    public List<ChannelStat> Stats { get; set; }
}

public class ChannelStat : IMessage
{
    public string Channel { get; set; }
    public int Num { get; set; }
    public int OnlineNum { get; set; }
}

public class StreamEventsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Token { get; set; }
    public BaseAttrib Attrib { get; set; }
}

/// <summary>One message of the push stream: the event's name and its record in JSON.</summary>
public class StreamEventsReply : IMessage
{
    public string Event { get; set; }
    public string Data { get; set; }
}

public class CloseStreamArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class CloseStreamReply : IMessage;

/// <summary>A push on its way inside the back end.</summary>
public class KafkaPushMsg : IMessage
{
    public string Appid { get; set; }
    public PushType MsgType { get; set; }
    public List<string> Users { get; set; }
    public string NodeId { get; set; }
    public List<string> Channels { get; set; }
    public string Event { get; set; }
    public string Data { get; set; }
    public long Time { get; set; }
}

public class PushEventsArgs : IMessage
{
    public KafkaPushMsg Msg { get; set; }
}

public class PushEventsReply : IMessage;

public class UpdateOnlineAttribArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public BaseAttrib Attrib { get; set; }
    public bool TriggerOnline { get; set; }
}

public class UpdateOnlineAttribReply : IMessage;

/// <summary>A new token in time, before the old one ends.</summary>
public class RenewTokenEvent : IMessage
{
    public string Token { get; set; }
    [LongJsonConvert] public long ServerTime { get; set; }
}

public class HeartbeatEvent : IMessage
{
    [LongJsonConvert] public long ServerTime { get; set; }
}

public enum PushType
{
    PT_User,
    PT_Channel,
    PT_Broadcast,
}
