/*
 * Holds the arguments and replies of the mail calls, as plain data without checks of their own.
 * MessageJson writes them with camel-case keys unless a property names its key, and leaves out
 * nulls, zeros, false and the enum member that is 0. Mail ids travel as decimal text through
 * LongJsonConvert, alone or in lists. The mails in the replies are MailData records, which
 * MailText turns into what is shown and what can be taken.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

public class SendMailArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Receiver { get; set; }
    public string Title { get; set; }
    public string Content { get; set; }
    /// <summary>
    /// JSON text inside the JSON record; MailText.Write makes it from pairs of item and number, and
    /// GetItems reads that form back.
    /// </summary>
    public string Attachment { get; set; }
    /// <summary>
    /// Decides how MailText reads the texts: below 1 they hold their own words, from 1 on they name
    /// a text of the game. Zero is not written.
    /// </summary>
    public int Type { get; set; }
    /// <summary>
    /// An int without the converter, so it goes out as a plain JSON number, while MailData has its
    /// ExpireAt as a long in decimal text.
    /// </summary>
    public int ExpireAt { get; set; }
}

public class SendMailReply : IMessage
{
    [LongJsonConvert] public long Id { get; set; }
}

public class GetMailPageArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    /// <summary>
    /// Named outright because the naming policy would make it "pageNum".
    /// </summary>
    [JsonPropertyName("page_num")] public int PageNum { get; set; }
    /// <summary>
    /// New is 0 and is therefore left out, just as if no state had been set; Any is -1 and is
    /// written.
    /// </summary>
    public MailState State { get; set; }
}

public class GetMailPageReply : IMessage
{
    public int Total { get; set; }
    public List<MailData> Mails { get; set; }
}

public class GetMailPageV2Args : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Page { get; set; }
    [JsonPropertyName("page_num")] public int PageNum { get; set; }
    public string From { get; set; }
    /// <summary>
    /// Leaving out defaults applies to properties, not to list elements, so New does go out here:
    /// New and Read give [0,1].
    /// </summary>
    public List<MailState> State { get; set; }
    public List<int> Type { get; set; }
    public string Title { get; set; }
    [LongJsonConvert] public List<long> Ids { get; set; }
    /// <summary>
    /// Only true is ever written; false is the same as an absent key.
    /// </summary>
    public bool IncAttachment { get; set; }
}

public class GetMailPageV2Reply : IMessage
{
    public int Total { get; set; }
    public List<MailData> Mails { get; set; }
}

public class GetMailArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Id { get; set; }
}

public class GetMailReply : IMessage
{
    /// <summary>
    /// Null when the answer brings no mail, so test it before using MailText on it; of its methods
    /// only CanDeleteThis accepts null.
    /// </summary>
    public MailData Mail { get; set; }
}

public class GetMailListArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public List<long> Ids { get; set; }
}

public class GetMailListReply : IMessage
{
    public List<MailData> MailList { get; set; }
}

public class DelMailArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public List<long> Ids { get; set; }
    /// <summary>
    /// As in GetMailPageArgs, New cannot be told from an unset state once written.
    /// </summary>
    public MailState State { get; set; }
}

public class DelMailReply : IMessage
{
    public int Removed { get; set; }
}

public class DelMailV2Args : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public List<long> Ids { get; set; }
}

public class DelMailV2Reply : IMessage
{
    /// <summary>
    /// The ids themselves, where DelMailReply has only a number.
    /// </summary>
    [LongJsonConvert] public List<long> Ids { get; set; }
}

public class DelMailInStateArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<MailState> States { get; set; }
}

public class DelMailInStateReply : IMessage
{
    public int Removed { get; set; }
}

public class MarkReadArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public List<long> Ids { get; set; }
}

public class MarkReadReply : IMessage
{
    public List<MailData> Mails { get; set; }
}

public class MarkReceivedArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public List<long> Ids { get; set; }
    /// <summary>
    /// Goes out as "operateId", the key under which MailData has its own OperateId.
    /// </summary>
    public string OperateId { get; set; }
}

public class MarkReceivedReply : IMessage
{
    public List<MailData> Mails { get; set; }
}

public class SendCustomMailArgs : IMessage
{
    public string Appid { get; set; }
    /// <summary>
    /// Here the id is part of the request, along with From and Time, which SendMailArgs does not
    /// have.
    /// </summary>
    [LongJsonConvert] public long Id { get; set; }
    public string From { get; set; }
    public string Receiver { get; set; }
    public string Title { get; set; }
    public string Content { get; set; }
    public string Attachment { get; set; }
    public int Type { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public int ExpireAt { get; set; }
}

public class SendCustomMailReply : IMessage
{
    [LongJsonConvert] public long Id { get; set; }
}

public class CountMailsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string From { get; set; }
    public List<MailState> State { get; set; }
    public List<int> Type { get; set; }
}

public class CountMailsReply : IMessage
{
    public int Total { get; set; }
}

public class RemoveReadMailsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class RemoveReadMailsReply : IMessage
{
    public int Removed { get; set; }
}

public class RemoveMailsArgs : IMessage
{
    public string Appid { get; set; }
    [LongJsonConvert] public long Id { get; set; }
    public List<string> Users { get; set; }
}

public class RemoveMailsReply : IMessage
{
    public int Removed { get; set; }
}

public class SetMailStateArgs : IMessage
{
    public string Appid { get; set; }
    public List<string> Users { get; set; }
    [LongJsonConvert] public long Id { get; set; }
    /// <summary>
    /// Setting New writes no state key at all, because New is the enum's 0.
    /// </summary>
    public MailState State { get; set; }
}

public class SetMailStateReply : IMessage
{
    public int Updated { get; set; }
}
