/*
 * Keeps a wall of moments for each user and answers the calls to show, write, comment and like.
 * Reading goes through Seen, which hides what a wall's owner does not show to the caller, and then
 * through Page. Comments and likes find their moment through Seen as well, so nobody can answer
 * what he may not see. Writing calls run inside Change, which saves afterwards. Ids rise with
 * time, so they serve both as the order and as the mark where the next page begins.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>What players show each other, with comments and likes. Newest first, a page at a time.</summary>
internal sealed class Moments(Kept<Dictionary<string, Moments.Wall>> kept, Friends friends, Ids ids, TimeProvider clock)
{
    private const int pageSize = 20;
    private const int mostMoments = 200;
    private const int mostComments = 200;

    /// <summary>Of all moments that a player shows, with what is said to them.</summary>
    private const int mostBytes = 256 << 10;
    private const int longestComment = 1000;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Register(ServiceTable table)
    {
        table.On<MomentsService, QueryMomentsArgs, QueryMomentsReply>((caller, args) => new QueryMomentsReply { Moments = Page(Seen(args.Dstid ?? caller.User, caller), args.Lastmid) });
        table.On<MomentsService, QueryTimelineArgs, QueryTimelineReply>((caller, args) => new QueryTimelineReply { Moments = Page(Timeline(args.Dstid ?? caller.User, caller), args.Lastmid) });
        table.On<MomentsService, AddMomentArgs, AddMomentReply>((caller, args) => Change<AddMomentReply>(() =>
        {
            var moments = WallOf(caller.User).Moments;
            // Goes to the front, so that the oldest is last and goes first when the wall is
            // trimmed. Comments and Likes start as empty lists because SizeOf and Set use them
            // without asking for null.
            moments.Insert(0, new Moment { MomentId = ids.Next(), Userid = caller.User, Time = Now, Data = args.Data, Comments = [], Likes = [] });
            while (moments.Count > mostMoments || (moments.Count > 1 && SizeOf(moments) > mostBytes))
            {
                // The 201st moment drives out the oldest. The limit on size spares the last one
                // left, so a new moment stays even if it is too big by itself.
                moments.RemoveAt(moments.Count - 1);
            }
        }));
        // Looks at the caller's own wall alone, so the id of another player's moment removes
        // nothing and still gets a normal reply.
        table.On<MomentsService, DelMomentArgs, DelMomentReply>((caller, args) => Change<DelMomentReply>(() => WallOf(caller.User).Moments.RemoveAll(moment => moment.MomentId == args.MomentId)));
        table.On<MomentsService, AddCommentArgs, AddCommentReply>((caller, args) => Change<AddCommentReply>(() =>
        {
            var moment = Find(caller, args.MomentId);
            var comments = moment.Comments;
            // The size is that of the wall on which the moment stands, not of the commenter's. It
            // is measured before the new comment is added. Content that is null or empty fails the
            // pattern, and 1000 letters still pass.
            if (comments.Count >= mostComments || SizeOf(WallOf(moment.Userid).Moments) > mostBytes || args.Content is not { Length: > 0 and <= longestComment })
            {
                throw new ServiceException(400, "nothing or too much to say");
            }

            comments.Add(new Comment { CommentId = ids.Next(), Uid = caller.User, TarCommentId = args.TarCid, Time = Now, Content = args.Content });
        }));
        table.On<MomentsService, DelCommentArgs, DelCommentReply>((caller, args) => Change<DelCommentReply>(() =>
        {
            // One's own, or any under one's own moment.
            var moment = Find(caller, args.MomentId);
            moment.Comments.RemoveAll(comment => comment.CommentId == args.CommentId && (comment.Uid == caller.User || moment.Userid == caller.User));
        }));
        table.On<MomentsService, LikeOpArgs, LikeOpReply>((caller, args) => Change<LikeOpReply>(() => Set(Find(caller, args.MomentId).Likes, caller.User, args.IsLike)));
        table.On<MomentsService, NoWatchUserOpArgs, NoWatchUserOpReply>((caller, args) => Change<NoWatchUserOpReply>(() => Set(WallOf(caller.User).Unwatched, args.Dstid, args.IsAdd)));
        table.On<MomentsService, DisallowUserOpArgs, DisallowUserOpReply>((caller, args) => Change<DisallowUserOpReply>(() => Set(WallOf(caller.User).Disallowed, args.Dstid, args.IsAdd)));
        // Negative days become 0, which shows the moments for ever.
        table.On<MomentsService, SetMomentExpireArgs, SetMomentExpireReply>((caller, args) => Change<SetMomentExpireReply>(() => WallOf(caller.User).Days = Math.Max(0, args.Day)));
        table.On<MomentsService, TruncateArgs, TruncateReply>(kept.Truncate);
    }

    /// <summary>
    /// Likes do not count, and a moment without data counts by its comments alone.
    /// </summary>
    private static int SizeOf(List<Moment> moments) => moments.Sum(static moment => (moment.Data?.Length ?? 0) + moment.Comments.Sum(static comment => comment.Content.Length));

    private static void Set(List<string> users, string user, bool isIn)
    {
        // Removed first in either case, so a user is in the list once at most, however often he
        // likes the same moment.
        users.Remove(user);
        if (isIn && !string.IsNullOrEmpty(user))
        {
            users.Add(user);
        }
    }

    /// <param name="last">The oldest that the caller has; 0 begins with the newest.</param>
    private static List<Moment> Page(IEnumerable<Moment> moments, long last) =>
        [.. moments.Where(moment => last == 0 || moment.MomentId < last).OrderByDescending(static moment => moment.MomentId).Take(pageSize)];

    /// <summary>
    /// If the change throws, nothing is saved here and the caller gets the error. These replies
    /// carry no data, so a new one is enough.
    /// </summary>
    private T Change<T>(Action change) where T : new()
    {
        change();
        kept.Save();
        return new T();
    }

    /// <summary>The user's own and his friends', but for those he does not watch.</summary>
    private IEnumerable<Moment> Timeline(string user, Caller caller) =>
        friends.Of(user).Except(WallOf(user).Unwatched).Append(user).SelectMany(friend => Seen(friend, caller));

    /// <summary>What the caller may see of a user.</summary>
    private IEnumerable<Moment> Seen(string user, Caller caller)
    {
        // Looks without WallOf, so that asking for an unknown user does not make a wall for him.
        var wall = kept.Value.GetValueOrDefault(user);
        // With Days at 1 a moment is seen for 86400 seconds. The long factor keeps the product
        // from overflowing, which an int would do from 24856 days on. Old moments are hidden, not
        // deleted, and show again when Days is raised.
        return wall == null || wall.Disallowed.Contains(caller.User) ? [] : wall.Moments.Where(moment => wall.Days == 0 || moment.Time + (wall.Days * 86400L) > Now);
    }

    /// <summary>
    /// Goes through the walls of all users. A moment that is hidden from the caller gives the same
    /// error as one that does not exist.
    /// </summary>
    private Moment Find(Caller caller, long id) =>
        kept.Value.Keys.SelectMany(user => Seen(user, caller)).FirstOrDefault(moment => moment.MomentId == id) ?? throw new ServiceException(404, "moment not found");

    /// <summary>
    /// Makes an empty wall on first need and gives out the kept one itself. Whoever changes it must
    /// do so inside Change, or nothing saves it.
    /// </summary>
    private Wall WallOf(string user)
    {
        kept.Value.TryAdd(user, new Wall());
        return kept.Value[user];
    }

    internal sealed class Wall
    {
        public List<Moment> Moments { get; set; } = [];

        /// <summary>
        /// Whose moments the owner's timeline leaves out. He can still look at their walls
        /// directly.
        /// </summary>
        public List<string> Unwatched { get; set; } = [];

        /// <summary>
        /// Who sees nothing of this wall, neither directly nor in a timeline, and so cannot comment
        /// or like there.
        /// </summary>
        public List<string> Disallowed { get; set; } = [];

        /// <summary>How long a moment is seen; 0 for ever.</summary>
        public int Days { get; set; }
    }
}
