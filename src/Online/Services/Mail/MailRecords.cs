/*
 * Describes a mail as the mail calls return it, the event pushed about one, and the states and
 * kinds they use. MailText reads MailData, while OnMailEvent is made by name through
 * ServiceTypes.Pushes.
 */
using System.Text.Json.Serialization;

namespace pbs;

/// <summary>Title, body and attachment are texts in JSON; times are in seconds.</summary>
public class MailData : IMessage
{
    [LongJsonConvert] public long Id { get; set; }
    public string From { get; set; }
    public string Title { get; set; }
    public string Body { get; set; }
    public MailState State { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public string Attachment { get; set; }
    public int Type { get; set; }
    [LongJsonConvert] public long ExpireAt { get; set; }
    public string OperateId { get; set; }
    [LongJsonConvert] public long ReadTime { get; set; }
    [LongJsonConvert] public long RecvTime { get; set; }
    [LongJsonConvert] public long DelTime { get; set; }
}

public class OnMailEvent : IMessage
{
    [JsonPropertyName("mail_event")] public MailEventType MailEvent { get; set; }
    [LongJsonConvert] public long Id { get; set; }
    public string From { get; set; }
}

public enum MailState
{
    /// <summary>
    /// Starting at -1 makes New 0, the value a mail has when its state key is absent. Received is 2
    /// and ReadReceived 3, the two that IsTaken accepts.
    /// </summary>
    Any = -1,
    New,
    Read,
    Received,
    ReadReceived,
    Deleted,
}

public enum MailEventType
{
    ME_None,
    ME_NewMail,
}
