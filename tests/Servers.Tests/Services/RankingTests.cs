/*
 * Runs the ranking service from two sides on one board: `server` writes scores for other members
 * through a NeighbourInvoker, while `mine` acts as player 1. The steps build on one another, so
 * their order matters. Scores go in first, then come the snapshot, the refused calls and the
 * queries.
 */
using System.Linq;
using Gravenmoor.Servers;
using pbs;
using Xunit;

namespace Gravenmoor.Tests;

public class RankingTests
{
    [Fact]
    public void ScoresFindTheirPlaces()
    {
        using var services = new TestServices();
        var server = new RankingService(new NeighbourInvoker(services.Services));
        var mine = new RankingService(services.Join("1"));
        server.BatchUpdateRank([new() { Rank = "tower", Member = "2", Score = 50 }, new() { Rank = "tower", Member = "3", Score = 70 }]).Ok();

        Assert.Equal((60, 0, 2), Update(60, UpdateMode.Replace));
        // Highest keeps the better score: 10 against 60 leaves 60. Ranks count from 1, and the
        // BeforeRank of 0 above meant not yet listed.
        Assert.Equal((60, 2, 2), Update(10, UpdateMode.Highest));
        server.SnapshotRank("tower", "monday", 60).Ok();
        Assert.Equal((75, 2, 1), Update(15, UpdateMode.Incr));
        Assert.Equal(403, mine.UpdateRank("tower", "2", 0, false, null, false).Code);
        Assert.Equal(400, mine.BatchUpdateRank([new() { Rank = "mine", Member = "1", Score = 5 }, null]).Code);
        // The null entry refused the whole batch, so its valid first entry did not create "mine"
        // either.
        Assert.Equal((int)ErrRanking.RankNotExist, mine.QueryWithRank("mine", [1], false, false).Code);

        var page = mine.QueryRank("tower", 0, 2, false, "2", "monday", false, false).Ok();
        // SnapRank comes from "monday", taken while player 1 had 60, not 75.
        Assert.Equal([("1", 2), ("3", 1)], page.Members.Select(static item => (item.Member, item.SnapRank)));
        Assert.Equal((3, 2, 3, 50), (page.Total, page.TotalPage, page.MemberRank, page.MemberScore));
        Assert.Equal(["2"], mine.QueryWithRank("tower", [1], true, false).Ok().Datas.Select(static item => item.Member));
        Assert.Equal(["3", "2"], mine.QueryWithScore("tower", 50, 70, false, 10, false).Ok().Datas.Select(static item => item.Member));

        (long, int, int) Update(long score, UpdateMode mode)
        {
            var done = mine.UpdateRankV2("tower", "1", score, mode, null, false, false).Ok();
            return (done.Score, done.BeforeRank, done.AfterRank);
        }
    }
}
