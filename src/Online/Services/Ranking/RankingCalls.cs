/*
 * Holds what is sent to the leaderboard service and what it answers, in pairs named after the
 * operations in RankingService. Changes go singly, in two forms, or as a batch; the queries pick
 * entries by page, score, position or member. The rows of the answers are RankItem or RankingData,
 * and the parts of a batch UpdateRequest and UpdateResponse. Keys with a JsonPropertyName are
 * fixed, while the others follow the serializer's general naming, so renaming a property without
 * one may change what is sent.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace pbs;

public class UpdateRankArgs : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    public string Member { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    [JsonPropertyName("is_add")] public bool IsAdd { get; set; }
    public string Metadata { get; set; }
    public bool Relate { get; set; }
}

public class UpdateRankReply : IMessage
{
    /// <summary>
    /// Bears no LongJsonConvert, unlike the Score of the arguments, so the serializer's general
    /// rule for a long reads it.
    /// </summary>
    public long Score { get; set; }
}

public class UpdateRankV2Args : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    public string Member { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    /// <summary>
    /// Stands where UpdateRankArgs has the flag IsAdd. Replace is the first value, 0, so a request
    /// that leaves the mode unset holds Replace.
    /// </summary>
    public UpdateMode Mode { get; set; }
    public string Metadata { get; set; }
    public bool Relate { get; set; }
    /// <summary>
    /// Has no fixed key, whereas the queries further down fix theirs as is_asc.
    /// </summary>
    public bool IsAsc { get; set; }
}

public class UpdateRankV2Reply : IMessage
{
    public long Score { get; set; }
    public int BeforeRank { get; set; }
    public int AfterRank { get; set; }
}

public class BatchUpdateRankArgs : IMessage
{
    public string Appid { get; set; }
    /// <summary>
    /// An UpdateRequest has the fields of UpdateRankV2Args but for Appid, which is given once here
    /// for the whole batch.
    /// </summary>
    public List<UpdateRequest> Requests { get; set; }
}

public class BatchUpdateRankReply : IMessage
{
    /// <summary>
    /// Look at each one: it names its own rank and member and has its own Successful, which the
    /// answer to the batch as a whole does not replace.
    /// </summary>
    public List<UpdateResponse> Responses { get; set; }
}

public class QueryRankArgs : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    public int Page { get; set; }
    [JsonPropertyName("page_num")] public int PageNum { get; set; }
    [JsonPropertyName("is_asc")] public bool IsAsc { get; set; }
    public string Member { get; set; }
    public string Snap { get; set; }
    [JsonPropertyName("is_snap")] public bool IsSnap { get; set; }
    public bool IncAttrib { get; set; }
}

public class QueryRankReply : IMessage
{
    public int Total { get; set; }
    [JsonPropertyName("total_page")] public int TotalPage { get; set; }
    public List<RankItem> Members { get; set; }
    /// <summary>
    /// This and the two fields below tell of one single member beside the page in Members, as the
    /// arguments have one Member. Being an int it is 0 when the answer has no such key, so 0 alone
    /// does not prove a place.
    /// </summary>
    [JsonPropertyName("member_rank")] public int MemberRank { get; set; }
    [JsonPropertyName("member_score"), LongJsonConvert] public long MemberScore { get; set; }
    [JsonPropertyName("member_metadata")] public string MemberMetadata { get; set; }
}

public class DeleteRankArgs : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    /// <summary>
    /// Start and Stop cannot be null: a request that sets only Member still holds 0 for both.
    /// </summary>
    public int Start { get; set; }
    public int Stop { get; set; }
    public string Member { get; set; }
    [JsonPropertyName("is_asc")] public bool IsAsc { get; set; }
}

public class DeleteRankReply : IMessage;

public class DeleteMemberArgs : IMessage
{
    public string Appid { get; set; }
    public string Member { get; set; }
    public List<string> Ranks { get; set; }
}

public class DeleteMemberReply : IMessage;

public class SnapshotRankArgs : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    public string Snap { get; set; }
    public int Ttl { get; set; }
}

public class SnapshotRankReply : IMessage;

public class QueryWithScoreArgs : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    /// <summary>
    /// Both bounds are 0 until set, so a caller who gives only MaxScore 500 holds the range 0 to
    /// 500, and scores below 0 need a MinScore of their own.
    /// </summary>
    [JsonPropertyName("min_score"), LongJsonConvert] public long MinScore { get; set; }
    [JsonPropertyName("max_score"), LongJsonConvert] public long MaxScore { get; set; }
    [JsonPropertyName("is_asc")] public bool IsAsc { get; set; }
    public int Limit { get; set; }
    public bool IncAttrib { get; set; }
}

public class QueryWithScoreReply : IMessage
{
    public List<RankingData> Datas { get; set; }
}

public class QueryWithRankArgs : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    /// <summary>
    /// Positions on the one leaderboard named by Rank, not names of leaderboards as in
    /// DeleteMemberArgs.
    /// </summary>
    public List<int> Ranks { get; set; }
    [JsonPropertyName("is_asc")] public bool IsAsc { get; set; }
    public bool IncAttrib { get; set; }
}

public class QueryWithRankReply : IMessage
{
    /// <summary>
    /// The queries by score and by member answer with the same row type, so a change to RankingData
    /// reaches all three.
    /// </summary>
    public List<RankingData> Datas { get; set; }
}

public class QueryWithMemberArgs : IMessage
{
    public string Appid { get; set; }
    public string Rank { get; set; }
    public List<string> Members { get; set; }
    [JsonPropertyName("is_asc")] public bool IsAsc { get; set; }
    public bool IncAttrib { get; set; }
}

public class QueryWithMemberReply : IMessage
{
    public List<RankingData> Datas { get; set; }
}
