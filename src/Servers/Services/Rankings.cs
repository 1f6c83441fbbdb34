/*
 * Keeps score boards in one book and answers the ranking calls on them. Register ties each call to
 * its handler. New scores go through Update, while reads go through Order, which sorts a whole
 * board anew and numbers it, so places are worked out and never stored. Handlers that change the
 * book save it once, after the change. Snapshots share their Entry objects with the live boards,
 * so an entry must be replaced and not altered.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Leaderboards by name. Places count from 1; of equal scores the older one stands first. Players report for themselves only.</summary>
internal sealed class Rankings(Kept<Rankings.Book> kept, Attribs attribs, TimeProvider clock)
{
    /// <summary>
    /// Caps what Pick returns; Query is capped by Paging instead.
    /// </summary>
    private const int mostAnswers = 100;

    /// <summary>A player who stands on so many opens no new one.</summary>
    private const int mostBoards = 50;
    private const int longestMetadata = 1000;

    public void Register(ServiceTable table)
    {
        table.On<RankingService, UpdateRankArgs, UpdateRankReply>((caller, args) =>
        {
            // This call knows only adding and replacing, so its flag is turned into one of those
            // two modes.
            var update = new UpdateRequest { Rank = args.Rank, Member = args.Member, Score = args.Score, Mode = args.IsAdd ? UpdateMode.Incr : UpdateMode.Replace, Metadata = args.Metadata };
            // Must throws before Saved is entered, so a refused update saves nothing.
            return new UpdateRankReply { Score = Saved(Must(Update(caller, update))).Score };
        });
        table.On<RankingService, UpdateRankV2Args, UpdateRankV2Reply>((caller, args) =>
        {
            var done = Saved(Must(Update(caller, new UpdateRequest { Rank = args.Rank, Member = args.Member, Score = args.Score, Mode = args.Mode, Metadata = args.Metadata, IsAsc = args.IsAsc })));
            return new UpdateRankV2Reply { Score = done.Score, BeforeRank = done.BeforeRank, AfterRank = done.AfterRank };
        });
        // Must is left out here on purpose of the reply: a refused entry comes back with
        // Successful false, in its own position, and the others still count. The book is saved
        // once for the whole batch.
        table.On<RankingService, BatchUpdateRankArgs, BatchUpdateRankReply>((caller, args) => new BatchUpdateRankReply { Responses = Saved((args.Requests ?? []).ConvertAll(update => Update(caller, update))) });
        table.On<RankingService, QueryRankArgs, QueryRankReply>(Query);
        table.On<RankingService, QueryWithScoreArgs, QueryWithScoreReply>((_, args) => new QueryWithScoreReply
        {
            Datas = Pick(args.Rank, args.IsAsc, args.IncAttrib, entry => entry.Score >= args.MinScore && entry.Score <= args.MaxScore, args.Limit),
        });
        table.On<RankingService, QueryWithRankArgs, QueryWithRankReply>((_, args) => new QueryWithRankReply { Datas = Pick(args.Rank, args.IsAsc, args.IncAttrib, entry => args.Ranks?.Contains(entry.Place) == true) });
        table.On<RankingService, QueryWithMemberArgs, QueryWithMemberReply>((_, args) => new QueryWithMemberReply { Datas = Pick(args.Rank, args.IsAsc, args.IncAttrib, entry => args.Members?.Contains(entry.Member) == true) });
        table.On<RankingService, DeleteRankArgs, DeleteRankReply>(Delete);
        table.On<RankingService, DeleteMemberArgs, DeleteMemberReply>((caller, args) =>
        {
            // Players may take themselves off boards; for anyone else the caller has to be a
            // server.
            MustSpeakFor(caller, args.Member);
            args.Ranks?.ForEach(rank => kept.Value.Boards.GetValueOrDefault(rank)?.Remove(args.Member));
            kept.Save();
            return new DeleteMemberReply();
        });
        table.On<RankingService, SnapshotRankArgs, SnapshotRankReply>((caller, args) =>
        {
            caller.MustBeServer();
            // Copies the dictionary but not its entries, which is enough because Update puts a new
            // Entry in place of the old one. A snapshot of the same name is overwritten. Ttl is in
            // seconds: taken at 1000 with 60, it lasts until 1060.
            kept.Value.Snapshots[$"{args.Rank}/{args.Snap}"] = new Snapshot { Until = clock.GetUtcNow().ToUnixTimeSeconds() + args.Ttl, Board = new(Find(args.Rank)) };
            kept.Save();
            return new SnapshotRankReply();
        });
        table.On<RankingService, TruncateArgs, TruncateReply>((caller, args) =>
        {
            if (args.Type == TruncateArgs.ClearType.App)
            {
                return Saved(Truncation.Truncate(kept.Value.Boards, caller, args));
            }

            // Without the App type only the caller's own entries go; the boards stay, even when
            // empty.
            foreach (var board in kept.Value.Boards.Values)
            {
                board.Remove(caller.User);
            }

            return Saved(new TruncateReply { Result = [caller.User] });
        });
    }

    private static void MustSpeakFor(Caller caller, string member)
    {
        if (member != caller.User)
        {
            caller.MustBeServer();
        }
    }

    /// <summary>
    /// For calls with a single update, which have no field to report a refusal in.
    /// </summary>
    private static UpdateResponse Must(UpdateResponse done) => done.Successful ? done : throw new ServiceException(403, "not for this member");

    /// <summary>
    /// The complement turns the order round: 5 and 3 become -6 and -4, so 5 comes first. A minus
    /// sign would fail for the lowest long, which negates to itself. Since differs between entries,
    /// so equal scores have a fixed order too.
    /// </summary>
    private static List<Place> Order(Dictionary<string, Entry> board, bool ascending) =>
        [.. board.OrderBy(entry => ascending ? entry.Value.Score : ~entry.Value.Score).ThenBy(static entry => entry.Value.Since).Select(static (entry, at) => new Place(entry.Key, at + 1, entry.Value.Score, entry.Value.Metadata))];

    private T Saved<T>(T reply)
    {
        kept.Save();
        return reply;
    }

    private UpdateResponse Update(Caller caller, UpdateRequest update)
    {
        // Refusals are returned, not thrown, so that a batch can go on. Nothing has been changed
        // at this point.
        if (string.IsNullOrEmpty(update.Rank) || string.IsNullOrEmpty(update.Member) || (!caller.IsServer && update.Member != caller.User))
        {
            return new UpdateResponse { Rank = update.Rank, Member = update.Member };
        }

        var boards = kept.Value.Boards;
        if (!boards.TryGetValue(update.Rank, out var board))
        {
            // Checked only when the board is new, so a player on 50 boards can still join one that
            // exists. Servers are bound by neither limit.
            if (!caller.IsServer && (update.Rank.Length > Limits.LongestName || boards.Values.Count(other => other.ContainsKey(caller.User)) >= mostBoards))
            {
                return new UpdateResponse { Rank = update.Rank, Member = update.Member };
            }

            boards.Add(update.Rank, board = []);
        }

        // Has to be read before the entry is written below; it is 0 for a member who is new to the
        // board.
        var before = PlaceOf(board, update.Member, update.IsAsc);
        var old = board.GetValueOrDefault(update.Member);
        // The first arm also catches members without an entry, so the later ones can read old.
        // With 50 on the board and 30 sent, Replace gives 30, Incr 80, Highest 50, and any other
        // mode the lower, 30.
        var score = (update.Mode, old) switch
        {
            (_, null) or (UpdateMode.Replace, _) => update.Score,
            (UpdateMode.Incr, _) => old.Score + update.Score,
            (UpdateMode.Highest, _) => Math.Max(old.Score, update.Score),
            _ => Math.Min(old.Score, update.Score),
        };
        // Metadata that is null keeps the old text, while an empty one clears it. An unchanged
        // score keeps its Since, so sending it again costs no place; a changed one takes the next
        // number and stands behind all equal scores.
        board[update.Member] = new Entry
        {
            Score = score,
            Metadata = update.Metadata?[..Math.Min(update.Metadata.Length, longestMetadata)] ?? old?.Metadata,
            Since = old != null && old.Score == score ? old.Since : ++kept.Value.Updates,
        };
        return new UpdateResponse { Rank = update.Rank, Member = update.Member, Score = score, BeforeRank = before, AfterRank = PlaceOf(board, update.Member, update.IsAsc), Successful = true };
    }

    /// <summary>
    /// Place is a struct, so when nobody is found the default comes back and its Rank is 0, which
    /// no real place has.
    /// </summary>
    private static int PlaceOf(Dictionary<string, Entry> board, string member, bool ascending) => Order(board, ascending).Find(place => place.Member == member).Rank;

    private QueryRankReply Query(Caller caller, QueryRankArgs args)
    {
        // Looked up whenever a name is given, even if the live board is listed, because SnapRank
        // shows the earlier place beside the present one. An expired name fails the whole query.
        var snapshot = string.IsNullOrEmpty(args.Snap) ? null : Order(FindSnapshot(args.Rank, args.Snap), args.IsAsc);
        var all = args.IsSnap && snapshot != null ? snapshot : Order(Find(args.Rank), args.IsAsc);
        var mine = all.Find(place => place.Member == args.Member);
        // PageNum is the size of a page, and Page its number. At least 1 keeps the division below
        // from failing; 101 entries by 50 make 150 / 50 = 3 pages.
        var size = Math.Max(1, args.PageNum);
        return new QueryRankReply
        {
            Total = all.Count,
            TotalPage = (all.Count + size - 1) / size,
            Members = all.Page(args.Page, size).ConvertAll(place => new RankItem
            {
                Member = place.Member,
                Score = place.Score,
                SnapRank = snapshot?.Find(old => old.Member == place.Member).Rank ?? 0,
                Metadata = place.Metadata,
                Attrib = args.IncAttrib ? attribs.Of(place.Member) : null,
            }),
            MemberRank = mine.Rank,
            MemberScore = mine.Score,
            MemberMetadata = mine.Metadata,
        };
    }

    /// <summary>
    /// Places are numbered over the whole board before the filter, so they stay true in a partial
    /// answer. A limit of 0 or less means 100, and 500 is cut to 100.
    /// </summary>
    private List<RankingData> Pick(string rank, bool ascending, bool withAttribs, Func<(string Member, int Place, long Score), bool> wanted, int limit = mostAnswers) =>
        [.. Order(Find(rank), ascending).Where(place => wanted((place.Member, place.Rank, place.Score))).Take(limit <= 0 ? mostAnswers : Math.Min(limit, mostAnswers)).Select(place => new RankingData
        {
            Member = place.Member,
            Rank = place.Rank,
            Score = place.Score,
            Metadata = place.Metadata,
            Attrib = withAttribs ? attribs.Of(place.Member) : null,
        })];

    /// <summary>Takes out one member if one is named, else a range of places.</summary>
    private DeleteRankReply Delete(Caller caller, DeleteRankArgs args)
    {
        caller.MustBeServer();
        var board = Find(args.Rank);
        // Order returns a finished list, so removing from the board neither disturbs the loop nor
        // shifts the places still to come. Both ends count: 2 to 3 takes two members.
        foreach (var place in Order(board, args.IsAsc).Where(place => string.IsNullOrEmpty(args.Member) ? place.Rank >= args.Start && place.Rank <= args.Stop : place.Member == args.Member))
        {
            board.Remove(place.Member);
        }

        kept.Save();
        return new DeleteRankReply();
    }

    /// <summary>
    /// A null name is looked up as an empty one, which Update refuses to open, so it ends as an
    /// unknown board.
    /// </summary>
    private Dictionary<string, Entry> Find(string rank) => kept.Value.Boards.GetValueOrDefault(rank ?? "") ?? throw new ServiceException(ErrRanking.RankNotExist);

    /// <summary>
    /// An expired snapshot is treated like a missing one; in the second that Until names it is
    /// already gone.
    /// </summary>
    private Dictionary<string, Entry> FindSnapshot(string rank, string name) =>
        kept.Value.Snapshots.GetValueOrDefault($"{rank}/{name}") is { } found && found.Until > clock.GetUtcNow().ToUnixTimeSeconds() ? found.Board : throw new ServiceException(ErrRanking.SnapshotRank);

    private readonly record struct Place(string Member, int Rank, long Score, string Metadata);

    internal sealed class Book
    {
        /// <summary>Tells which of two equal scores is the older one.</summary>
        public long Updates { get; set; }

        public Dictionary<string, Dictionary<string, Entry>> Boards { get; set; } = [];

        public Dictionary<string, Snapshot> Snapshots { get; set; } = [];
    }

    internal sealed class Entry
    {
        public long Score { get; set; }

        public string Metadata { get; set; }

        /// <summary>
        /// The value of Updates when this score was reached; lower is older.
        /// </summary>
        public long Since { get; set; }
    }

    internal sealed class Snapshot
    {
        /// <summary>
        /// Unix time in seconds.
        /// </summary>
        public long Until { get; set; }

        public Dictionary<string, Entry> Board { get; set; } = [];
    }
}
