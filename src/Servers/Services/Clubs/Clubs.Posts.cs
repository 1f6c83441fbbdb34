/*
 * Changes the posts of members and decides who is president. ChangePost deals with the posts below
 * the caller's own; the presidency moves through Crown, reached either by the president's own wish
 * or by Impeach when he has been away too long. Crown keeps Owner and the President post on the
 * same member, which matters because some checks read one and some the other.
 */
using System;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

// Who leads a club.
internal sealed partial class Clubs
{
    /// <summary>A president who was away less long keeps his post.</summary>
    private const int shortestAbsence = 7;

    private const int daySeconds = 24 * 60 * 60;

    private void RegisterPosts(ServiceTable table)
    {
        table.On<ClubService, ChangePostArgs, ChangePostReply>(ChangePost);
        table.On<ClubService, DemiseToArgs, DemiseToReply>((caller, args) =>
        {
            var club = Mine(caller, ClubPost.President);
            Crown(club, MemberOf(club, args.Dstid), ClubEventType.ET_Demised);
            return new DemiseToReply { Id = club.Data.Id };
        });
        table.On<ClubService, ImpeachPresidentArgs, ImpeachPresidentReply>(Impeach);
    }

    /// <summary>
    /// Activities are appended, so the last is the newest; without one, the member's own Time
    /// stands in.
    /// </summary>
    private static long LastSeen(ClubMember member) => member.Actives.Count > 0 ? member.Actives[^1].Time : member.Time;

    /// <summary>Nobody gives or takes a post as high as his own.</summary>
    private ChangePostReply ChangePost(Caller caller, ChangePostArgs args)
    {
        var club = Mine(caller, ClubPost.Director);
        var (me, other) = (MemberOf(club, caller.User), MemberOf(club, args.Dstid));
        // Both the old and the new post must be below the caller's, so a president cannot make a
        // second one here, and nobody can change himself.
        Check(other.Post < me.Post && args.DstPost < me.Post, ErrClub.PermissionDenied);
        Must(club.Data, args.CondExpr);
        var before = other.Post;
        other.Post = args.DstPost;
        Tell(club, new ClubEvent { Type = ClubEventType.ET_Change, Src = caller.User, SrcPost = me.Post, Dst = args.Dstid, DstPost = before, DstPost2 = other.Post });
        kept.Save();
        return new ChangePostReply { Id = club.Data.Id };
    }

    /// <summary>When the president has done nothing for so many days, the highest member who has takes his place.</summary>
    private ImpeachPresidentReply Impeach(Caller caller, ImpeachPresidentArgs args)
    {
        var club = Mine(caller.User);
        // Asking for 3 days still means 7, or 604800 seconds; 10 days give 864000. The cast to
        // long is needed because from 24856 days on the product no longer fits an int.
        var since = Now - ((long)Math.Max(shortestAbsence, args.Day) * daySeconds);
        var president = MemberOf(club, club.Data.Owner);
        // In a club younger than the span nobody can have been away that long.
        Check(club.Data.Time <= since, ErrClub.RecentlyCreated);
        // Being online saves a president even without recent activity.
        Check(LastSeen(president) <= since && !pushes.IsOnline(president.Userid), ErrClub.ActivePresident);
        // The caller need not be the one who gains. The higher post wins, then the higher
        // HistoryScore, then the earlier place in the member list, as the sort is stable.
        var next = club.Data.MemberList.Where(member => member != president && LastSeen(member) > since).OrderByDescending(static member => member.Post).ThenByDescending(static member => member.HistoryScore).FirstOrDefault();
        Check(next != null, ErrClub.NoActiveMemberForImpeach);
        Crown(club, next, ClubEventType.ET_Impeach);
        return new ImpeachPresidentReply { Dstid = next.Userid };
    }

    private void Crown(ClubBook.Club club, ClubMember next, ClubEventType how)
    {
        var old = MemberOf(club, club.Data.Owner);
        // Read before the posts change, since the event reports it.
        var before = next.Post;
        // Lowered before the next is raised: should both be the same member, he still ends as
        // President.
        old.Post = ClubPost.Member;
        next.Post = ClubPost.President;
        club.Data.Owner = next.Userid;
        Tell(club, new ClubEvent { Type = how, Src = old.Userid, SrcPost = ClubPost.President, Dst = next.Userid, DstPost = before, DstPost2 = next.Post, Owner = next.Userid });
        kept.Save();
    }
}
