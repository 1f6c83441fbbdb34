/*
 * Holds the request and reply records for the calls that ChatService names. An Args record goes
 * out and the Reply of the same name comes back; many replies are empty, so the answer's Error
 * alone tells whether those calls went well. Sessid ties the calls on one conversation together,
 * and Version numbers its events for reading and acknowledging.
 */
using System.Collections.Generic;

namespace pbs;

public class GetSessionListArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class GetSessionListReply : IMessage
{
    public List<SessionData> List { get; set; }
}

public class GetSessionDataArgs : IMessage
{
    public string Appid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
}

public class GetSessionDataReply : IMessage
{
    public SessionData Session { get; set; }
}

public class CreateSessionArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<string> Members { get; set; }
    public string Name { get; set; }
    public string Metadata { get; set; }
}

public class CreateSessionReply : IMessage
{
    /// <summary>
    /// The same kind of id as in Data, but readable even when Data is null.
    /// </summary>
    [LongJsonConvert] public long Sessid { get; set; }
    public SessionData Data { get; set; }
}

public class JoinSessionArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    /// <summary>
    /// A list beside Userid, so one request can name several users.
    /// </summary>
    public List<string> Members { get; set; }
}

public class JoinSessionReply : IMessage;

public class RenameSessionArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    public string Name { get; set; }
}

public class RenameSessionReply : IMessage;

public class LeaveSessionArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
}

public class LeaveSessionReply : IMessage;

public class FireChatMemberArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    /// <summary>
    /// The member to be removed, while Userid is the one who asks.
    /// </summary>
    public string Dstid { get; set; }
}

public class FireChatMemberReply : IMessage;

public class PublishMsgArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    public string Data { get; set; }
}

public class PublishMsgReply : IMessage
{
    /// <summary>
    /// Null when the answer leaves it out, so check it before reading ExpireTime.
    /// </summary>
    public BanInfo BanInfo { get; set; }
}

public class TakeEventsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    /// <summary>
    /// Together with Num and Forward this picks a slice of the events: a version to read from, a
    /// count and a direction. Forward is false unless set.
    /// </summary>
    [LongJsonConvert] public long Version { get; set; }
    public int Num { get; set; }
    public bool Forward { get; set; }
}

public class TakeEventsReply : IMessage
{
    public int Total { get; set; }
    public List<SessionEvent> Events { get; set; }
}

/// <summary>
/// Names no user, only the conversation, unlike LeaveSessionArgs, which takes one user out of it.
/// </summary>
public class DestroySessionArgs : IMessage
{
    public string Appid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
}

public class DestroySessionReply : IMessage;

public class AckSessionVerArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    [LongJsonConvert] public long Version { get; set; }
}

public class AckSessionVerReply : IMessage
{
    /// <summary>
    /// The reply has a version of its own; a caller that remembers what is acknowledged can take
    /// this one rather than assume the number it sent.
    /// </summary>
    [LongJsonConvert] public long Version { get; set; }
}

public class MuteUserArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    /// <summary>
    /// A length of time, whereas BanInfo.ExpireTime is a point in time, so the two cannot be
    /// compared directly.
    /// </summary>
    public int Duration { get; set; }
    public string Message { get; set; }
}

public class MuteUserReply : IMessage;

public class UnmuteUserArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class UnmuteUserReply : IMessage;

public class QueryMuteUserArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class QueryMuteUserReply : IMessage
{
    /// <summary>
    /// The same record that PublishMsgReply carries, so both can be handled by one piece of code.
    /// </summary>
    public BanInfo Info { get; set; }
}

public class RemoveUserChatArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class RemoveUserChatReply : IMessage
{
    public int Removed { get; set; }
}

/// <summary>
/// Carries no acting user, only the conversation and the members to add; JoinSessionArgs is the
/// variant with a Userid.
/// </summary>
public class AddChatUsersArgs : IMessage
{
    public string Appid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    public List<string> Members { get; set; }
}

public class AddChatUsersReply : IMessage;

public class RemoveChatUsersArgs : IMessage
{
    public string Appid { get; set; }
    [LongJsonConvert] public long Sessid { get; set; }
    public List<string> Members { get; set; }
}

public class RemoveChatUsersReply : IMessage;
