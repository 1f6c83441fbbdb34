/*
 * Declares the operations of the moments service and the records that travel with them. The
 * strings in the Service attribute name the operations, and the argument and reply classes take
 * their names from these, as LikeOpArgs and LikeOpReply do for LikeOp. Both queries answer with
 * Moment records, which hold their comments and likes inside them. The ids found there are what
 * the calls to delete, comment and like take.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

/// <summary>A feed of posts with comments and likes.</summary>
[Service(
    "QueryMoments", "QueryTimeline", "AddMoment", "DelMoment", "AddComment", "DelComment", "LikeOp", "NoWatchUserOp", "DisallowUserOp",
    "SetMomentExpire", "Truncate")]
public partial class MomentsService : IService;

public class Comment : IMessage
{
    [JsonPropertyName("comment_id"), LongJsonConvert] public long CommentId { get; set; }
    public string Uid { get; set; }
    /// <summary>
    /// Its key mixes an underscore with a capital, while the near namesake TarCid in AddCommentArgs
    /// goes as tar_cid, so neither key can be copied to the other. A long cannot be null: 0 is also
    /// what stands here when the JSON has no such key.
    /// </summary>
    [JsonPropertyName("tar_commentId"), LongJsonConvert] public long TarCommentId { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public string Content { get; set; }
}

/// <summary>A post; what its data mean is the poster's business.</summary>
public class Moment : IMessage
{
    [JsonPropertyName("moment_id"), LongJsonConvert] public long MomentId { get; set; }
    public string Userid { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    /// <summary>
    /// By its own rule System.Text.Json writes a byte array as base64 text, a third longer than the
    /// bytes: 300 of them become 400 characters.
    /// </summary>
    public byte[] Data { get; set; }
    /// <summary>
    /// Nothing fills this list or Likes beforehand, so both are null when an answer leaves them
    /// out; test before walking through them.
    /// </summary>
    public List<Comment> Comments { get; set; }
    public List<string> Likes { get; set; }
}

public class QueryMomentsArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    [LongJsonConvert] public long Lastmid { get; set; }
}

public class QueryMomentsReply : IMessage
{
    public List<Moment> Moments { get; set; }
}

/// <summary>
/// Has the same four fields as QueryMomentsArgs but shares no base class with it, so a field added
/// to one must be added to the other by hand.
/// </summary>
public class QueryTimelineArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    [LongJsonConvert] public long Lastmid { get; set; }
}

public class QueryTimelineReply : IMessage
{
    public List<Moment> Moments { get; set; }
}

public class AddMomentArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public byte[] Data { get; set; }
}

/// <summary>
/// Brings nothing back, not even the id of the new post; that is read from a Moment of a later
/// query.
/// </summary>
public class AddMomentReply : IMessage;

public class DelMomentArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("moment_id"), LongJsonConvert] public long MomentId { get; set; }
}

public class DelMomentReply : IMessage;

public class AddCommentArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("moment_id"), LongJsonConvert] public long MomentId { get; set; }
    [JsonPropertyName("tar_cid"), LongJsonConvert] public long TarCid { get; set; }
    public string Content { get; set; }
}

public class AddCommentReply : IMessage;

public class DelCommentArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("moment_id"), LongJsonConvert] public long MomentId { get; set; }
    [JsonPropertyName("comment_id"), LongJsonConvert] public long CommentId { get; set; }
}

public class DelCommentReply : IMessage;

public class LikeOpArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    [JsonPropertyName("moment_id"), LongJsonConvert] public long MomentId { get; set; }
    /// <summary>
    /// One operation serves both ways, and this flag picks which. It is false until set, so a
    /// caller who wants a like must say so.
    /// </summary>
    [JsonPropertyName("is_like")] public bool IsLike { get; set; }
}

public class LikeOpReply : IMessage;

public class NoWatchUserOpArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    /// <summary>
    /// False until set, as in DisallowUserOpArgs: adding has to be asked for outright.
    /// </summary>
    [JsonPropertyName("is_add")] public bool IsAdd { get; set; }
}

public class NoWatchUserOpReply : IMessage;

public class DisallowUserOpArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Dstid { get; set; }
    [JsonPropertyName("is_add")] public bool IsAdd { get; set; }
}

public class DisallowUserOpReply : IMessage;

public class SetMomentExpireArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public int Day { get; set; }
}

public class SetMomentExpireReply : IMessage;
