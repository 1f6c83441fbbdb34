/*
 * Holds the records for storing, fetching and reviewing players' pictures. Each call named in the
 * Service attribute has an Args and a Reply record here. Players' pictures are read as Avatar,
 * reviewers' lists as AvatarResult, and ReviewType is the state that both share.
 */
using System.Collections.Generic;

namespace pbs;

/// <summary>Pictures that players have uploaded, and their review.</summary>
[Service("GetAvatar", "UploadAvatar", "ListAvatar", "ReviewAvatar")]
public partial class AvatarService : IService;

public class Avatar : IMessage
{
    public string Userid { get; set; }
    public ReviewType Review { get; set; }
    public string AvatarURL { get; set; }
}

/// <summary>An upload as the reviewers see it.</summary>
public class AvatarResult : IMessage
{
    public string Userid { get; set; }
    [LongJsonConvert] public long UploadTime { get; set; }
    public string AvatarBytes { get; set; }
    public ReviewType ApiReview { get; set; }
    public ReviewType ManualReview { get; set; }
    /// <summary>
    /// Arrives as a field of its own; nothing here computes it from ApiReview and ManualReview.
    /// </summary>
    public ReviewType Review { get; set; }
}

public class GetAvatarArgs : IMessage
{
    public string Appid { get; set; }
    public List<string> Users { get; set; }
}

public class GetAvatarReply : IMessage
{
    public List<Avatar> Avatars { get; set; }
}

public class UploadAvatarArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string FileBytes { get; set; }
}

public class UploadAvatarReply : IMessage;

public class ListAvatarArgs : IMessage
{
    public string Appid { get; set; }
    /// <summary>
    /// Neither review filter can be null, so one left unset cannot be told from a wish for Pending.
    /// </summary>
    public ReviewType ApiReview { get; set; }
    public ReviewType ManualReview { get; set; }
    [LongJsonConvert] public long StartTime { get; set; }
    [LongJsonConvert] public long StopTime { get; set; }
    public string UploadId { get; set; }
    public int Page { get; set; }
    public int PageNum { get; set; }
}

public class ListAvatarReply : IMessage
{
    public int Total { get; set; }
    public List<AvatarResult> Avatars { get; set; }
}

public class ReviewAvatarArgs : IMessage
{
    public string Appid { get; set; }
    public List<string> Users { get; set; }
    public ReviewType Review { get; set; }
}

public class ReviewAvatarReply : IMessage;

public enum ReviewType
{
    /// <summary>
    /// Being 0, this is what a ReviewType field reads as until it is set.
    /// </summary>
    Pending,
    Passed,
    Reject,
}
