/*
 * Keeps the clubs and answers the calls about them, with all state in the one ClubBook behind
 * kept. Register ties the calls to handlers. A handler finds its club through Find or Mine, which
 * throw when there is none, then checks, changes the book, reports through Tell and calls
 * kept.Save. Show prepares a club for one viewer, and also starts a new score week when the old
 * one is over.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Clubs: a player is in one at most. What somebody may do there goes by his post, and nobody passes for more than he is.</summary>
internal sealed partial class Clubs(Kept<ClubBook> kept, Attribs attribs, PushBox pushes, TimeProvider clock)
{
    private const int mostMembers = 50;
    private const int mostApplications = 50;
    private const int mostEvents = 100;
    private const int longestText = 1000;

    private ClubBook Book => kept.Value;

    /// <summary>
    /// In seconds, as are the Time, Exp and ResetWeekTime values set from it or compared with it.
    /// </summary>
    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Register(ServiceTable table)
    {
        table.On<ClubService, GetClubArgs, GetClubReply>((caller, args) => new GetClubReply { Club = Show(Find(args.Id), caller) });
        table.On<ClubService, GetClubSimpleArgs, GetClubSimpleReply>((_, args) => new GetClubSimpleReply { Club = Simple(Find(args.Id).Data) });
        table.On<ClubService, FetchClubSimpleArgs, FetchClubSimpleReply>((_, args) => new FetchClubSimpleReply
        {
            ClubList = [.. (args.Userids ?? []).Select(ClubOf).Where(static club => club != null).Distinct().Select(static club => Simple(club.Data))],
        });
        table.On<ClubService, GetClubMemberArgs, GetClubMemberReply>((_, args) => new GetClubMemberReply { Member = Show(MemberOf(Mine(args.Member), args.Member)) });
        table.On<ClubService, CreateClubArgs, CreateClubReply>(Create);
        RegisterSearch(table);
        RegisterJoining(table);
        RegisterPosts(table);
        RegisterChanges(table);
        RegisterPackets(table);
        RegisterWishes(table);
    }

    /// <summary>
    /// Carries the number of members but not the members, the applications or the log, so it needs
    /// no check of who is asking.
    /// </summary>
    private static ClubSimpleData Simple(ClubData club) => new()
    {
        Id = club.Id,
        Name = club.Name,
        Desc = club.Desc,
        Notice = club.Notice,
        Owner = club.Owner,
        Time = club.Time,
        Type = club.Type,
        Meta = club.Meta,
        MemberNum = club.MemberList.Count,
        HistoryScore = club.HistoryScore,
        TotalScore = club.TotalScore,
        CurScore = club.CurScore,
        WeekScore = club.WeekScore,
    };

    private static ClubMember MemberOf(ClubBook.Club club, string user) =>
        club.Data.MemberList.Find(member => member.Userid == user) ?? throw new ServiceException(ErrClub.NotInClub);

    /// <summary>
    /// Null stays null, and longer text is cut to its first 1000 characters.
    /// </summary>
    private static string Limit(string text) => text?[..Math.Min(text.Length, longestText)];

    private CreateClubReply Create(Caller caller, CreateClubArgs args)
    {
        MustBeFree(caller.User);
        if (string.IsNullOrWhiteSpace(args.Name))
        {
            throw new ServiceException(400, "a club needs a name");
        }

        // The checks stand before the id is drawn, so a refused call leaves the book as it was.
        MustBeNew(args.Name, args.NameUnique, null);
        // The index is evaluated before the new club is built, so LastId has already been raised
        // when Id reads it, and key and Id agree.
        var club = Book.Clubs[++Book.LastId] = new ClubBook.Club
        {
            Data = new ClubData
            {
                Id = Book.LastId,
                Name = Limit(args.Name),
                Desc = Limit(args.Desc),
                Owner = caller.User,
                Time = Now,
                Type = args.Type,
                Meta = args.Meta ?? [],
                MemberList = [],
                ApplyList = [],
                EventList = [],
                ResetWeekTime = NextWeek(),
            },
        };
        // The founder must be in the member list before Tell, which sends to the members found
        // there.
        Add(club, caller.User, ClubPost.President);
        Tell(club, new ClubEvent { Type = ClubEventType.ET_Create, Src = caller.User, Name = club.Data.Name });
        kept.Save();
        return new CreateClubReply { Club = Show(club, caller) };
    }

    /// <summary>
    /// Names are compared exactly, with upper and lower case distinct. The club given as except may
    /// keep its own name; null excepts none.
    /// </summary>
    private void MustBeNew(string name, bool unique, ClubBook.Club except)
    {
        if (unique && Book.Clubs.Values.Any(club => club != except && club.Data.Name == name))
        {
            throw new ServiceException(ErrClub.NameDuplicate);
        }
    }

    /// <summary>Only officers see who has applied.</summary>
    private ClubData Show(ClubBook.Club club, Caller caller)
    {
        // No timer ends the week, so the score is brought up to date before it is copied.
        StartWeek(club.Data);
        club.Data.MemberList.ForEach(member => Show(member));
        // What follows is changed on a copy. Emptying ApplyList on the stored club would delete
        // the applications for everybody.
        var data = MessageJson.Read<ClubData>(MessageJson.Write(club.Data));
        // Somebody outside the club is treated like a plain member, while a server sees the
        // applications even without a post.
        if (!caller.IsServer && data.MemberList.Find(member => member.Userid == caller.User) is null or { Post: ClubPost.Member })
        {
            data.ApplyList = [];
        }

        data.ApplyList?.ForEach(apply => (apply.IsOnline, apply.Attrib) = (pushes.IsOnline(apply.Userid), attribs.Of(apply.Userid)));
        return data;
    }

    private ClubMember Show(ClubMember member)
    {
        (member.IsOnline, member.Attrib) = (pushes.IsOnline(member.Userid), attribs.Of(member.Userid));
        return member;
    }

    private void StartWeek(ClubData club)
    {
        // The next end is worked out from today, not from the old end, so one pass is enough after
        // several idle weeks.
        if (club.ResetWeekTime <= Now)
        {
            (club.WeekScore, club.ResetWeekTime) = (0, NextWeek());
        }
    }

    /// <summary>Weeks begin on Monday.</summary>
    private long NextWeek()
    {
        var today = clock.GetUtcNow().UtcDateTime.Date;
        // Counts the days since Monday and goes on to the next one, at midnight UTC. Monday gives
        // 0 and so 7 days ahead, Wednesday 2 and 5, Sunday 6 and 1. The result therefore lies
        // after now on every day.
        return new DateTimeOffset(today.AddDays(7 - (((int)today.DayOfWeek + 6) % 7)), TimeSpan.Zero).ToUnixTimeSeconds();
    }

    private void Add(ClubBook.Club club, string user, ClubPost post = ClubPost.Member)
    {
        club.Data.MemberList.Add(new ClubMember { Userid = user, Post = post, Time = Now, Actives = [] });
        // A player is in one club at most, so his applications lapse everywhere once he has
        // joined. That he is in no other club must be settled before this call.
        foreach (var other in Book.Clubs.Values)
        {
            other.Data.ApplyList.RemoveAll(apply => apply.Userid == user);
        }
    }

    /// <summary>The log keeps what changes the club; of the rest only the members hear.</summary>
    private void Tell(ClubBook.Club club, ClubEvent what)
    {
        what.Time = Now;
        // The order of the enum decides: types below ET_MaxLogType are logged. The oldest entry
        // stands first and goes when there are 101.
        if (what.Type < ClubEventType.ET_MaxLogType)
        {
            club.Data.EventList.Add(what);
            if (club.Data.EventList.Count > mostEvents)
            {
                club.Data.EventList.RemoveAt(0);
            }
        }

        // Goes to those who are members at this moment, so it matters whether a member is added or
        // removed before or after the call.
        pushes.Send(club.Data.MemberList.Select(static member => member.Userid), new OnClubEvent { Event = what });
    }

    private ClubBook.Club Find(int id) => Book.Clubs.GetValueOrDefault(id) ?? throw new ServiceException(ErrClub.NotFoundClub);

    /// <summary>
    /// Goes through the clubs until one has the user, and gives null when none does. Mine turns
    /// that null into an error.
    /// </summary>
    private ClubBook.Club ClubOf(string user) => Book.Clubs.Values.FirstOrDefault(club => club.Data.MemberList.Exists(member => member.Userid == user));

    private ClubBook.Club Mine(string user) => ClubOf(user) ?? throw new ServiceException(ErrClub.NotInClub);

    /// <summary>The caller's club, if he has at least this post there.</summary>
    private ClubBook.Club Mine(Caller caller, ClubPost lowest)
    {
        var club = Mine(caller.User);
        // Posts are compared by their enum values, so a higher rank must have a higher value. A
        // server passes without the post, but its user must still be a member of a club.
        return MemberOf(club, caller.User).Post >= lowest || caller.IsServer ? club : throw new ServiceException(ErrClub.PermissionDenied);
    }
}
