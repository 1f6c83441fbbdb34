/*
 * Carries pushes by question and answer: PusherServiceWrapperEx sends GetPush over and over and
 * fires the messages whose type it knows as events of the invoker.
 */
using System.Collections.Generic;

namespace pbs;

/// <summary>Pushes for those who ask for them instead of keeping the stream open.</summary>
[Service("AddPush", "GetPush")]
public partial class PusherService : IService;

public class AddPushArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Channel { get; set; }
    public string Type { get; set; }
    public string Value { get; set; }
}

public class AddPushReply : IMessage;

public class GetPushArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Channel { get; set; }
    public uint Version { get; set; }
    public int Waitsec { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class GetPushReply : IMessage
{
    public List<PushMessage> Msgs { get; set; }
}

public class PushMessage : IMessage
{
    /// <summary>
    /// The wrapper keeps the highest version it has seen and sends it with the next question: after
    /// 7, 9 and 8 it asks with 9.
    /// </summary>
    public uint Version { get; set; }
    public string Type { get; set; }
    public string Value { get; set; }
}
