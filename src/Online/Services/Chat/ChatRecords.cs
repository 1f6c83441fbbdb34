/*
 * Holds the chat records that calls and pushes have in common. SessionData describes a
 * conversation, and its events arrive either in TakeEventsReply as SessionEvent or pushed as
 * OnSessionEvent.
 */
using System.Collections.Generic;

namespace pbs;

public class SessionData : IMessage
{
    [LongJsonConvert] public long Sessid { get; set; }
    public string Name { get; set; }
    public List<string> Members { get; set; }
    [LongJsonConvert] public long Version { get; set; }
    public string Metadata { get; set; }
}

/// <summary>One numbered event of a conversation.</summary>
public class SessionEvent : IMessage
{
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    [LongJsonConvert] public long Version { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public EventType Type { get; set; }
    public string Data { get; set; }
    public string Dstid { get; set; }
    public string Metadata { get; set; }
}

/// <summary>
/// Has the same eight fields as SessionEvent but is a class of its own, because listeners register
/// by class. A field added to one is not added to the other.
/// </summary>
public class OnSessionEvent : IMessage
{
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    [LongJsonConvert] public long Version { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public EventType Type { get; set; }
    public string Data { get; set; }
    public string Dstid { get; set; }
    public string Metadata { get; set; }
}

public class SessionSetting : IMessage
{
    public string Name { get; set; }
    public string Metadata { get; set; }
}

public class BanInfo : IMessage
{
    [LongJsonConvert] public long ExpireTime { get; set; }
    public string Message { get; set; }
}

public enum EventType
{
    /// <summary>
    /// The value of a Type that was never set, as it is 0; the real kinds run from 1 to 6.
    /// </summary>
    None,
    Create,
    Join,
    Leave,
    Publish,
    Rename,
    FireMember,
}
