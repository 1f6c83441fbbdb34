/*
 * Manages friendships, applications and blocks, with one FriendPage for each user. A friendship
 * stands on both pages, and an application stands in Applied with the one asked and in AppliedTo
 * with the one asking, so Befriend and Forget change both pages together. Handlers check first,
 * since Must throws and nothing is rolled back, then change the pages, save, and push an event to
 * those concerned.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Friends: one applies, the other answers. Both hear of what the other does.</summary>
internal sealed partial class Friends(Shelf<FriendPage> pages, Attribs attribs, PushBox pushes, Lobbies lobbies, TimeProvider clock)
{
    /// <summary>
    /// In milliseconds, the unit in which the pages keep their times.
    /// </summary>
    private long Now => clock.GetUtcNow().ToUnixTimeMilliseconds();

    public void Register(ServiceTable table)
    {
        table.On<FriendService, GetFriendListArgs, GetFriendListReply>(List);
        table.On<FriendService, GetFriendListV2Args, GetFriendListV2Reply>(ListPage);
        table.On<FriendService, GetApplyListArgs, GetApplyListReply>((caller, _) => new GetApplyListReply { Applys = Applications(PageOf(caller.User).Applied), SendApplys = Applications(PageOf(caller.User).AppliedTo) });
        table.On<FriendService, GetBlackListArgs, GetBlackListReply>((caller, _) => new GetBlackListReply { Blacks = Blocked(PageOf(caller.User)) });
        table.On<FriendService, ApplyAddFriendArgs, ApplyAddFriendReply>(Apply);
        table.On<FriendService, AnswerAddFriendArgs, AnswerAddFriendReply>(Answer);
        table.On<FriendService, AddFriendArgs, AddFriendReply>(Add);
        table.On<FriendService, DeleteFriendArgs, DeleteFriendReply>(Delete);
        table.On<FriendService, RenameFriendArgs, RenameFriendReply>(Rename);
        table.On<FriendService, AddBlacklistArgs, AddBlacklistReply>(Block);
        table.On<FriendService, RemoveBlacklistArgs, RemoveBlacklistReply>(Unblock);
        table.On<FriendService, ForwardMsgArgs, ForwardMsgReply>(Forward);
        table.On<FriendService, UpdateLimitParamArgs, UpdateLimitParamReply>(SetLimits);
        table.On<FriendService, TruncateArgs, TruncateReply>(Truncate);
        RegisterStorage(table);
    }

    /// <summary>
    /// A user without a page has no friends. Otherwise this is a live view of the keys and not a
    /// copy.
    /// </summary>
    public IEnumerable<string> Of(string user) => pages.Find(user)?.Friends.Keys ?? Enumerable.Empty<string>();

    /// <summary>Friends hear who comes and goes.</summary>
    public void TellOnline(string user, bool online) =>
        pushes.Send(PageOf(user).Friends.Keys, new OnFriendEvent { FriendEvent = FriendEventType.FE_StatusChange, Friendid = user, Online = online });

    private GetFriendListReply List(Caller caller, GetFriendListArgs args)
    {
        var page = PageOf(caller.User);
        return new GetFriendListReply
        {
            Friends = new FriendList
            {
                Friends = [.. page.Friends.Select(entry => Item(caller.User, entry.Key, entry.Value))],
                Applys = Applications(page.Applied),
                Blacks = Blocked(page),
                SendApplys = Applications(page.AppliedTo),
            },
        };
    }

    private GetFriendListV2Reply ListPage(Caller caller, GetFriendListV2Args args)
    {
        var friends = PageOf(caller.User).Friends;
        return new GetFriendListV2Reply
        {
            Total = friends.Count,
            Friends = friends.Page(args.Page, args.PageNum).ConvertAll(entry => Item(caller.User, entry.Key, entry.Value)),
        };
    }

    private ApplyAddFriendReply Apply(Caller caller, ApplyAddFriendArgs args)
    {
        var other = OtherThan(caller, args.Friendid);
        // Both pages are needed, since the limits and blocks of either side can stop the
        // application.
        var (mine, theirs) = (PageOf(caller.User), PageOf(other));
        Must(!mine.Friends.ContainsKey(other), ErrFriend.AlreadyInFriends);
        if (mine.Applied.ContainsKey(other))
        {
            // Each has asked the other: nobody is left to answer.
            Answer(caller, new AnswerAddFriendArgs { Friendid = other, Accept = true });
            pushes.Send(caller.User, new OnFriendEvent { FriendEvent = FriendEventType.FE_Accept, Friendid = other, Accept = true });
            return new ApplyAddFriendReply();
        }

        Must(!mine.AppliedTo.ContainsKey(other), ErrFriend.AlreadyInApply);
        // A block in either direction gives the same error, so the caller can't tell from it who
        // blocked whom.
        Must(!theirs.Blocked.ContainsKey(caller.User) && !mine.Blocked.ContainsKey(other), ErrFriend.RejectApply);
        // Only the caller's own room is checked here. Befriend checks both sides when the
        // application is accepted.
        Must(mine.Friends.Count < mine.MostFriends, ErrFriend.FriendCapFull);
        Must(mine.AppliedTo.Count < mine.MostApplications, ErrFriend.ApplyCapFull);
        // A full list does not end the matter: GiveWay either frees a place or throws.
        if (theirs.Applied.Count >= theirs.MostApplications)
        {
            GiveWay(other, mine);
        }

        // One reading of the clock serves both sides, so the two entries carry the same time.
        mine.AppliedTo[other] = theirs.Applied[caller.User] = Now;
        pages.Save();
        Tell(other, caller, FriendEventType.FE_Apply);
        return new ApplyAddFriendReply();
    }

    /// <summary>Whoever asks everybody must not keep friends out: of those who have applied, the one goes who asks most, and of equals who came first.</summary>
    private void GiveWay(string user, FriendPage newcomer)
    {
        // The pair is compared by open applications first and by age second. With A at 12 since
        // time 100, B at 12 since 200 and C at 3, A goes, because -100 is greater than -200.
        var greedy = PageOf(user).Applied.MaxBy(entry => (PageOf(entry.Key).AppliedTo.Count, -entry.Value)).Key;
        // The newcomer must have fewer open applications than the one who goes, not counting the
        // new one. Against 12, he gets in with 11 and is refused with 12.
        Must(newcomer.AppliedTo.Count < PageOf(greedy).AppliedTo.Count, ErrFriend.ApplyCapFull);
        Forget(user, greedy);
    }

    private AnswerAddFriendReply Answer(Caller caller, AnswerAddFriendArgs args)
    {
        var other = OtherThan(caller, args.Friendid);
        Must(PageOf(caller.User).Applied.ContainsKey(other), ErrFriend.FriendNotExists);
        if (args.Accept)
        {
            // Befriend comes before Forget: if either side is full it throws, and the application
            // still stands to be answered later.
            Befriend(caller.User, other);
        }

        Forget(caller.User, other);
        // A block is set only along with a refusal, as accepting and blocking would contradict
        // each other.
        if (args.AddToBlack && !args.Accept)
        {
            Block(caller.User, other);
        }

        pages.Save();
        // A refusal is sent under the same event type, and the Accept field tells the two apart.
        pushes.Send(other, new OnFriendEvent { FriendEvent = FriendEventType.FE_Accept, Friendid = caller.User, Accept = args.Accept });
        return new AnswerAddFriendReply();
    }

    /// <summary>Nobody is asked, so players may not do it.</summary>
    private AddFriendReply Add(Caller caller, AddFriendArgs args)
    {
        caller.MustBeServer();
        var other = OtherThan(caller, args.Friendid);
        // Limits hold for servers too, as Befriend checks them. Open applications between the two
        // have no purpose afterwards and are removed.
        Befriend(caller.User, other);
        Forget(caller.User, other);
        pages.Save();
        Tell(other, caller, FriendEventType.FE_ForceAdd);
        pushes.Send(caller.User, new OnFriendEvent { FriendEvent = FriendEventType.FE_ForceAdd, Friendid = other });
        return new AddFriendReply();
    }

    private DeleteFriendReply Delete(Caller caller, DeleteFriendArgs args)
    {
        var other = FriendOf(caller, args.Friendid);
        // Blocking comes first because it throws when the block list is full, and then the
        // friendship is still untouched.
        if (args.AddToBlack)
        {
            Block(caller.User, other);
        }

        PageOf(caller.User).Friends.Remove(other);
        PageOf(other).Friends.Remove(caller.User);
        pages.Save();
        Tell(other, caller, FriendEventType.FE_Deleted);
        if (args.AddToBlack)
        {
            Tell(other, caller, FriendEventType.FE_Blocked);
        }

        return new DeleteFriendReply();
    }

    private RenameFriendReply Rename(Caller caller, RenameFriendArgs args)
    {
        // A null nickname skips the cut and clears the stored one.
        PageOf(caller.User).Friends[FriendOf(caller, args.Friendid)].Nickname = args.Nickname?[..Math.Min(args.Nickname.Length, Limits.LongestName)];
        pages.Save();
        return new RenameFriendReply();
    }

    private AddBlacklistReply Block(Caller caller, AddBlacklistArgs args)
    {
        var other = OtherThan(caller, args.Friendid);
        // The step that can fail stands first. The removals after it do nothing where there was no
        // application or friendship, so strangers can be blocked as well.
        Block(caller.User, other);
        Forget(caller.User, other);
        PageOf(caller.User).Friends.Remove(other);
        PageOf(other).Friends.Remove(caller.User);
        pages.Save();
        Tell(other, caller, FriendEventType.FE_Blocked);
        return new AddBlacklistReply();
    }

    private RemoveBlacklistReply Unblock(Caller caller, RemoveBlacklistArgs args)
    {
        // Dictionary.Remove throws on null, hence the empty text. Lifting a block does not bring
        // back a friendship that it ended.
        PageOf(caller.User).Blocked.Remove(args.Friendid ?? "");
        pages.Save();
        return new RemoveBlacklistReply();
    }

    /// <summary>Those who are no friends do not get it.</summary>
    private ForwardMsgReply Forward(Caller caller, ForwardMsgArgs args)
    {
        if (args.Message == null)
        {
            throw new ServiceException(400, "no message");
        }

        var friends = PageOf(caller.User).Friends;
        // Strangers are left out without an error. The list is built once, so both calls below get
        // the same ids.
        var told = (args.FriendIds ?? []).Where(friends.ContainsKey).ToList();
        lobbies.Forgive(caller.User, told);
        pushes.Send(told, new OnFriendEvent { FriendEvent = FriendEventType.FE_Message, Friendid = caller.User, Message = args.Message });
        return new ForwardMsgReply();
    }

    private UpdateLimitParamReply SetLimits(Caller caller, UpdateLimitParamArgs args)
    {
        caller.MustBeServer();
        // Limits are tested only when something is added. A user with 40 friends and a new limit
        // of 30 keeps them all but can't gain another.
        var page = PageOf(caller.User);
        (page.MostFriends, page.MostApplications, page.MostBlocked) = (args.FriendNum, args.ApplyNum, args.BlackNum);
        pages.Save();
        return new UpdateLimitParamReply();
    }

    private TruncateReply Truncate(Caller caller, TruncateArgs args)
    {
        var reply = pages.Truncate(caller, args);
        // Other pages name the caller too. Left there, a friendship would stand on one side only,
        // and looking up its shared notes could fail on the missing entry. Blocks that others have
        // set on him stay.
        if (args.Type != TruncateArgs.ClearType.App)
        {
            foreach (var page in pages.All)
            {
                page.Friends.Remove(caller.User);
                page.Applied.Remove(caller.User);
                page.AppliedTo.Remove(caller.User);
            }
        }

        pages.Save();
        return reply;
    }

    /// <summary>
    /// Needs the friendship on both pages, since the shared notes may stand on the other user's
    /// page.
    /// </summary>
    private FriendItem Item(string user, string other, FriendPage.Friend friend) => new()
    {
        Friendid = other,
        Nickname = friend.Nickname,
        Time = friend.Since,
        Online = pushes.IsOnline(other),
        Values = friend.Values.Pairs(),
        SharingValues = Shared(user, other).Pairs(),
        Attrib = attribs.Of(other),
    };

    /// <summary>
    /// Serves both directions: the key is the other user in Applied as well as in AppliedTo.
    /// </summary>
    private List<FriendApply> Applications(Dictionary<string, long> found) =>
        [.. found.Select(entry => new FriendApply { Friendid = entry.Key, Time = entry.Value, Online = pushes.IsOnline(entry.Key), Attrib = attribs.Of(entry.Key) })];

    private static List<BlackItem> Blocked(FriendPage page) => [.. page.Blocked.Select(static entry => new BlackItem { Friendid = entry.Key, Time = entry.Value })];

    private void Befriend(string one, string other)
    {
        var (mine, theirs) = (PageOf(one), PageOf(other));
        // An existing friendship is left alone, which keeps its start time and its notes.
        if (!mine.Friends.ContainsKey(other))
        {
            // Both limits are tested before either page is written, so a friendship can't end up
            // on one side only. At 30 of 30 on either side this throws.
            Must(mine.Friends.Count < mine.MostFriends && theirs.Friends.Count < theirs.MostFriends, ErrFriend.FriendCapFull);
            mine.Friends[other] = new FriendPage.Friend(Now);
            theirs.Friends[one] = new FriendPage.Friend(Now);
        }
    }

    private void Block(string user, string other)
    {
        var page = PageOf(user);
        // Blocking somebody again is allowed even when the list is full, as it adds no entry and
        // only renews the time.
        Must(page.Blocked.ContainsKey(other) || page.Blocked.Count < page.MostBlocked, ErrFriend.BlackCapFull);
        page.Blocked[other] = Now;
    }

    /// <summary>No application stands between the two any more.</summary>
    private void Forget(string one, string other)
    {
        // Each page is paired with the id of the other user. Both directions are cleared, whoever
        // applied, and removing what is not there does nothing.
        foreach (var (page, whom) in new[] { (PageOf(one), other), (PageOf(other), one) })
        {
            page.Applied.Remove(whom);
            page.AppliedTo.Remove(whom);
        }
    }

    /// <summary>
    /// The event is written from the receiver's side: it goes to user and names the caller as the
    /// friend concerned.
    /// </summary>
    private void Tell(string user, Caller about, FriendEventType what) => pushes.Send(user, new OnFriendEvent { FriendEvent = what, Friendid = about.User });

    private FriendPage PageOf(string user) => pages.Open(user);

    private string FriendOf(Caller caller, string other)
    {
        // ContainsKey throws on null, so null is looked up as empty text. No friend has that id,
        // because OtherThan refuses it before a friendship is made.
        Must(PageOf(caller.User).Friends.ContainsKey(other ?? ""), ErrFriend.FriendNotExists);
        return other;
    }

    private static string OtherThan(Caller caller, string other)
    {
        // Runs before the id is used to open a page or as a key. Null, empty, overlong and the
        // caller's own id all end in the same error.
        Must(!string.IsNullOrEmpty(other) && other != caller.User && other.Length <= Limits.LongestName, ErrFriend.FriendNotExists);
        return other;
    }

    private static void Must(bool fine, ErrFriend otherwise)
    {
        if (!fine)
        {
            throw new ServiceException(otherwise);
        }
    }
}
