/*
 * Names the operations on leaderboards and the error codes that belong to them.
 */
namespace pbs;

/// <summary>Leaderboards by name.</summary>
[Service(
    "UpdateRank", "UpdateRankV2", "BatchUpdateRank", "QueryRank", "DeleteRank", "DeleteMember", "SnapshotRank", "QueryWithScore",
    "QueryWithRank", "QueryWithMember", "Truncate")]
public partial class RankingService : IService;

public enum ErrRanking
{
    RankNotExist = 11001,
    /// <summary>
    /// Counts on from the value above: 11002.
    /// </summary>
    SnapshotRank,
}
