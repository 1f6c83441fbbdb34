/*
 * Brings players into clubs and takes them out again. Direct and automatic joining both end in
 * Enter, which either adds the player or files an application; Handle later accepts or turns down
 * what was filed. Leave and Fire check who may go and share Remove, which also sets the waiting
 * time that MustBeFree reads at the next attempt. Check, used by the other parts of Clubs as well,
 * turns a failed rule into an exception, so rules are tested before data changes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

// The ways into a club and out of it.
internal sealed partial class Clubs
{
    private void RegisterJoining(ServiceTable table)
    {
        table.On<ClubService, ApplyJoinClubArgs, ApplyJoinClubReply>((caller, args) =>
        {
            var club = Find(args.Id);
            Must(club.Data, args.CondExpr);
            // Club is null in the reply when the player has merely applied.
            return new ApplyJoinClubReply { Id = args.Id, Club = Enter(club, caller, args.AutoExpr, args.Metadata) ? Show(club, caller) : null };
        });
        // Differs from the first version in how an unmet condition is told: its index comes back
        // in the reply, and Enter is not called.
        table.On<ClubService, ApplyJoinClubV2Args, ApplyJoinClubV2Reply>((caller, args) =>
        {
            var club = Find(args.Id);
            return FirstUnmet(club.Data, args.CondExpr) is > 0 and var unmet
                ? new ApplyJoinClubV2Reply { Id = args.Id, CheckFailIdx = unmet }
                : new ApplyJoinClubV2Reply { Id = args.Id, Club = Enter(club, caller, args.AutoExpr, args.Metadata) ? Show(club, caller) : null };
        });
        table.On<ClubService, AutoJoinClubArgs, AutoJoinClubReply>(AutoJoin);
        table.On<ClubService, HandleJoinClubArgs, HandleJoinClubReply>((caller, args) =>
        {
            var club = Mine(caller, ClubPost.Director);
            Must(club.Data, args.CondExpr);
            Handle(club, args.Dstid, args.Accept);
            return new HandleJoinClubReply { Id = club.Data.Id };
        });
        table.On<ClubService, HandleJoinClubV2Args, HandleJoinClubV2Reply>((caller, args) =>
        {
            var club = Mine(caller, ClubPost.Director);
            var unmet = FirstUnmet(club.Data, args.CondExpr);
            // Zero means that all conditions hold. Otherwise the application stays as it is and
            // the index is returned.
            if (unmet == 0)
            {
                Handle(club, args.Dstid, args.Accept);
            }

            return new HandleJoinClubV2Reply { Id = club.Data.Id, CheckFailIdx = unmet };
        });
        table.On<ClubService, LeaveClubArgs, LeaveClubReply>(Leave);
        table.On<ClubService, FireMemberArgs, FireMemberReply>(Fire);
    }

    /// <summary>
    /// Tries the clubs in the order given and stops at the first that lets the player in. For 7, 8,
    /// 9, where 7 asks first and 8 is open, he applies to 7, joins 8, and 9 is not touched.
    /// </summary>
    private AutoJoinClubReply AutoJoin(Caller caller, AutoJoinClubArgs args)
    {
        // Asked here too, since with no fitting club in the list Enter would not be reached and
        // the caller would get an empty reply instead of the reason.
        MustBeFree(caller.User);
        var reply = new AutoJoinClubReply { ApplyList = [] };
        // Unknown ids become null and drop out. Closed, full and unfitting clubs are passed over,
        // because Enter would throw for the first two and end the whole search.
        foreach (var club in (args.IdList ?? []).Select(id => Book.Clubs.GetValueOrDefault(id)).Where(club => club != null && club.Data.Type != ClubJoinType.RejectAll && club.Data.MemberList.Count < mostMembers && Fits(club.Data, args.CondExpr)))
        {
            // Enter throws for a second application or a full list, which would lose the reply
            // with the applications already made.
            if (club.Data.ApplyList.Exists(apply => apply.Userid == caller.User) || club.Data.ApplyList.Count >= mostApplications)
            {
                continue;
            }

            if (Enter(club, caller, args.AutoExpr, null))
            {
                (reply.Id, reply.Club) = (club.Data.Id, Show(club, caller));
                return reply;
            }

            // Clubs applied to on the way stay in the list even when a later one takes the player
            // in.
            reply.ApplyList.Add(club.Data.Id);
        }

        return reply;
    }

    /// <summary>Joins an open club, or applies to one that asks first. A mixed one is open to whom the expression fits.</summary>
    /// <returns>Whether the player is in.</returns>
    private bool Enter(ClubBook.Club club, Caller caller, string autoExpr, string metadata)
    {
        MustBeFree(caller.User);
        var data = club.Data;
        Check(data.Type != ClubJoinType.RejectAll, ErrClub.DisallowJoinClub);
        Check(data.MemberList.Count < mostMembers, ErrClub.OverLimitClubMember);
        // A mixed club without an expression counts as one that asks first; a missing expression
        // does not open it.
        var isOpen = data.Type == ClubJoinType.Unlimited || (data.Type == ClubJoinType.Mixed && !string.IsNullOrEmpty(autoExpr) && Fits(data, autoExpr));
        if (isOpen)
        {
            Add(club, caller.User);
            Tell(club, new ClubEvent { Type = ClubEventType.ET_Join, Src = caller.User });
        }
        else
        {
            // These two limits concern applications, so they are not asked when the club is open.
            Check(!data.ApplyList.Exists(apply => apply.Userid == caller.User), ErrClub.AlreadyInClubApply);
            Check(data.ApplyList.Count < mostApplications, ErrClub.OverLimitClubApply);
            data.ApplyList.Add(new ClubApply { Userid = caller.User, Time = Now, Metadata = Limit(metadata) });
            Tell(club, new ClubEvent { Type = ClubEventType.ET_Apply, Src = caller.User });
        }

        kept.Save();
        return isOpen;
    }

    private void Handle(ClubBook.Club club, string user, bool accept)
    {
        var data = club.Data;
        Check(data.ApplyList.Exists(apply => apply.Userid == user), ErrClub.NotInClubApply);
        // Room matters for accepting alone; an application to a full club can still be turned
        // down. The test precedes the removal, so a failed acceptance keeps the application.
        Check(!accept || data.MemberList.Count < mostMembers, ErrClub.OverLimitClubMember);
        data.ApplyList.RemoveAll(apply => apply.Userid == user);
        // Turning someone down removes the application without an event.
        if (accept)
        {
            Add(club, user);
            Tell(club, new ClubEvent { Type = ClubEventType.ET_Join, Src = user });
        }

        kept.Save();
    }

    private LeaveClubReply Leave(Caller caller, LeaveClubArgs args)
    {
        var club = Mine(caller.User);
        // A president has to hand over first, unless he is the last member; then he may go, and
        // Remove ends the club.
        Check(MemberOf(club, caller.User).Post != ClubPost.President || club.Data.MemberList.Count == 1, ErrClub.NeedDemisePresident);
        Remove(club, caller.User, args.Cooling, new ClubEvent { Type = ClubEventType.ET_Leave, Src = caller.User });
        return new LeaveClubReply { Id = club.Data.Id };
    }

    private FireMemberReply Fire(Caller caller, FireMemberArgs args)
    {
        var club = Mine(caller, ClubPost.Director);
        var (me, other) = (MemberOf(club, caller.User), MemberOf(club, args.Dstid));
        // Needs a strictly lower post, which rules out equals and also oneself.
        Check(other.Post < me.Post, ErrClub.PermissionDenied);
        Remove(club, args.Dstid, args.Cooling, new ClubEvent { Type = ClubEventType.ET_Fired, Src = caller.User, SrcPost = me.Post, Dst = args.Dstid, DstPost = other.Post });
        return new FireMemberReply { Id = club.Data.Id };
    }

    /// <param name="cooling">Seconds until the player may join another club. An empty club ends.</param>
    private void Remove(ClubBook.Club club, string user, int cooling, ClubEvent what)
    {
        // Told while the member is still in the list, before his name and wishes go.
        Tell(club, what);
        club.Data.MemberList.RemoveAll(member => member.Userid == user);
        club.Wishes.RemoveAll(wish => wish.Userid == user);
        // A negative time counts as 0 and gives the present second, which MustBeFree already lets
        // pass. A new entry replaces the old one.
        Book.Cooling[user] = Now + Math.Max(0, cooling);
        if (club.Data.MemberList.Count == 0)
        {
            Book.Clubs.Remove(club.Data.Id);
        }

        kept.Save();
    }

    private void MustBeFree(string user)
    {
        Check(ClubOf(user) == null, ErrClub.AlreadyInClub);
        // Who has no entry reads as 0 and is free. With an entry of 1000 he is refused at 999 and
        // may join at 1000.
        Check(Book.Cooling.GetValueOrDefault(user) <= Now, ErrClub.InCooling);
    }

    /// <summary>
    /// The condition is worked out before the call, so one with a side effect, like adding to a
    /// set, has already acted when this throws.
    /// </summary>
    private static void Check(bool fine, ErrClub otherwise)
    {
        if (!fine)
        {
            throw new ServiceException(otherwise);
        }
    }
}
