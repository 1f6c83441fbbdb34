/*
 * Holds the records for joining, leaving, listing and sending to numbered channels. A sender
 * passes Data in SendChannelArgs and gets an empty reply; listeners receive OnBroadcastEvent
 * instead, as a push.
 */
using System.Collections.Generic;

namespace pbs;

/// <summary>Numbered channels: what is sent to one reaches all who have joined it.</summary>
[Service("JoinChannel", "LeaveChannel", "SendChannel", "GetChannel")]
public partial class BroadcastService : IService;

public class JoinChannelArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Channel { get; set; }
}

public class JoinChannelReply : IMessage;

public class LeaveChannelArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Channel { get; set; }
}

public class LeaveChannelReply : IMessage;

public class SendChannelArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Channel { get; set; }
    public string Data { get; set; }
}

public class SendChannelReply : IMessage;

public class GetChannelArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class GetChannelReply : IMessage
{
    public List<int> Channels { get; set; }
}

/// <summary>
/// Listen with AppsManager.Register after Init, because Register needs the Invoker that Init sets.
/// Channel tells which of the joined channels the Data belongs to.
/// </summary>
public class OnBroadcastEvent : IMessage
{
    public int Channel { get; set; }
    public string Data { get; set; }
}
