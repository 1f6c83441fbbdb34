/*
 * Gives the leaderboard calls their shared parts: the rows that queries bring back, the two halves
 * of a batch, and the ways to apply a score. RankItem serves the paged query, and RankingData the
 * queries by score, position and member.
 */
using System.Text.Json.Serialization;

namespace pbs;

public class RankItem : IMessage
{
    public string Member { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    /// <summary>
    /// The only place in a row of this type; RankingData has a plain Rank instead.
    /// </summary>
    [JsonPropertyName("snap_rank")] public int SnapRank { get; set; }
    public string Metadata { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class RankingData : IMessage
{
    public string Member { get; set; }
    public int Rank { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    public string Metadata { get; set; }
    public BaseAttrib Attrib { get; set; }
}

/// <summary>One change of a batch.</summary>
public class UpdateRequest : IMessage
{
    public string Rank { get; set; }
    public string Member { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    public UpdateMode Mode { get; set; }
    public string Metadata { get; set; }
    public bool Relate { get; set; }
    public bool IsAsc { get; set; }
}

public class UpdateResponse : IMessage
{
    public string Rank { get; set; }
    public string Member { get; set; }
    [LongJsonConvert] public long Score { get; set; }
    public int BeforeRank { get; set; }
    public int AfterRank { get; set; }
    public bool Successful { get; set; }
}

public enum UpdateMode
{
    /// <summary>
    /// Counted from 0 in the order written, up to Least with 3; a value put in between would shift
    /// those after it.
    /// </summary>
    Replace,
    Incr,
    Highest,
    Least,
}
