/*
 * Lets members change their club's texts and meta values, post events and earn or spend its
 * scores. The handlers find the club through Mine, test conditions before they touch anything,
 * then change the data, tell the club and save. ChangeMeta is the shared step for meta values and
 * does its own telling and saving. The activity that AddScore records for a member is also what
 * Posts reads, through LastSeen, to judge who is still around.
 */
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

// What a club says of itself, its log and its scores. The post that a caller names may only raise the bar.
internal sealed partial class Clubs
{
    /// <summary>
    /// For one member. The newest are kept, since the last one's time tells when he was last seen.
    /// </summary>
    private const int mostActives = 30;

    private void RegisterChanges(ServiceTable table)
    {
        table.On<ClubService, UpdateNoticeArgs, UpdateNoticeReply>((caller, args) =>
        {
            var club = Mine(caller, Higher(args.MinPost, ClubPost.Director));
            club.Data.Notice = Limit(args.Notice);
            Tell(club, new ClubEvent { Type = ClubEventType.ET_NoticeUpdate, Src = caller.User, Notice = club.Data.Notice });
            kept.Save();
            return new UpdateNoticeReply();
        });
        table.On<ClubService, UpdateClubArgs, UpdateClubReply>(Update);
        table.On<ClubService, UpdateMetaArgs, UpdateMetaReply>((caller, args) =>
        {
            var club = Mine(caller, Higher(args.MinPost, ClubPost.Director));
            ChangeMeta(club, caller, args.Operators);
            return new UpdateMetaReply { Id = club.Data.Id, Meta = club.Data.Meta };
        });
        table.On<ClubService, ConsumeAndUpdateMetaArgs, ConsumeAndUpdateMetaReply>((caller, args) =>
        {
            var club = Mine(caller, Higher(args.MinPost, ClubPost.Director));
            Must(club.Data, args.CondExpr);
            // A negative amount would add score instead of taking it. With 100 in store, 100 may
            // be spent and 101 is refused.
            Check(args.ActiveScore >= 0 && club.Data.CurScore >= args.ActiveScore, ErrClub.ConsumeShortage);
            // Stands before the payment, so that operators that throw cost the club nothing.
            ChangeMeta(club, caller, args.Operators);
            // Spending lowers CurScore alone; the total, weekly and historic sums keep what was
            // earned.
            club.Data.CurScore -= args.ActiveScore;
            kept.Save();
            return new ConsumeAndUpdateMetaReply { Id = club.Data.Id, Meta = club.Data.Meta };
        });
        table.On<ClubService, AddClubEventArgs, AddClubEventReply>(AddEvent);
        table.On<ClubService, AddActiveScoreArgs, AddActiveScoreReply>(AddScore);
    }

    /// <summary>
    /// With Director as the floor, a lower post named by the caller still gives Director, and a
    /// higher one gives that higher post.
    /// </summary>
    private static ClubPost Higher(ClubPost one, ClubPost other) => one > other ? one : other;

    /// <summary>What is not named stays as it is, but for the way to join.</summary>
    private UpdateClubReply Update(Caller caller, UpdateClubArgs args)
    {
        var club = Mine(caller, Higher(args.MinPost, ClubPost.VicePresident));
        var data = club.Data;
        // FirstUnmet gives 0 when all conditions hold, else a positive index. That index goes back
        // in the reply with the present meta, and nothing is changed.
        if (FirstUnmet(data, args.CondExpr) is > 0 and var unmet)
        {
            return new UpdateClubReply { Id = data.Id, Meta = data.Meta, CheckFailIdx = unmet };
        }

        // Asked before the first change, so that a refused name leaves the club as it was.
        // Uniqueness matters only when a name is given.
        MustBeNew(args.Name, args.NameUnique && !string.IsNullOrEmpty(args.Name), club);
        ChangeMeta(club, caller, args.Operators);
        data.Name = string.IsNullOrWhiteSpace(args.Name) ? data.Name : Limit(args.Name);
        data.Desc = Limit(args.Desc) ?? data.Desc;
        data.Notice = Limit(args.Notice) ?? data.Notice;
        // Set without a test for absence, so a caller who wants to keep the way to join has to
        // send it again.
        data.Type = args.Type;
        kept.Save();
        return new UpdateClubReply { Id = data.Id, Meta = data.Meta };
    }

    private void ChangeMeta(ClubBook.Club club, Caller caller, List<ValueOperator> operators)
    {
        // Works on a dictionary of its own and puts the result back after Apply has returned, so
        // operators that throw leave the old list in place. Two pairs of the same name would make
        // ToDictionary throw.
        var values = club.Data.Meta.ToDictionary(static pair => pair.Name, static pair => pair.Value);
        values.Apply(operators);
        club.Data.Meta = values.Pairs();
        Tell(club, new ClubEvent { Type = ClubEventType.ET_MetaUpdate, Src = caller.User, Meta = club.Data.Meta });
        kept.Save();
    }

    /// <summary>Members tell of themselves only; what the club does by itself cannot be made up.</summary>
    private AddClubEventReply AddEvent(Caller caller, AddClubEventArgs args)
    {
        var club = Mine(caller.User);
        var told = args.EventData ?? new ClubEvent();
        if (!caller.IsServer)
        {
            // Players may send types above ET_MaxLogType and nothing else. Their name and post are
            // then overwritten with the true ones, while a server's event goes out as it came.
            Check(told.Type > ClubEventType.ET_MaxLogType, ErrClub.PermissionDenied);
            (told.Src, told.SrcPost) = (caller.User, MemberOf(club, caller.User).Post);
        }

        Tell(club, told);
        kept.Save();
        return new AddClubEventReply { Id = club.Data.Id };
    }

    private AddActiveScoreReply AddScore(Caller caller, AddActiveScoreArgs args)
    {
        var club = Mine(caller.User);
        var (data, member) = (club.Data, MemberOf(club, caller.User));
        // Zero is allowed and still leaves an activity entry, which counts as a sign of life.
        Check(args.Score >= 0, ErrClub.PermissionDenied);
        // Has to run before the sums, because WeekScore is raised from whatever it leaves there.
        StartWeek(data);
        member.Actives.Add(new ClubActiveEvent { Event = args.EventType, Time = Now, Score = args.Score });
        if (member.Actives.Count > mostActives)
        {
            // One entry comes in per call, so taking out the oldest one is enough to hold the
            // limit.
            member.Actives.RemoveAt(0);
        }

        member.Score += args.Score;
        member.HistoryScore += args.Score;
        data.HistoryScore += args.Score;
        data.TotalScore += args.Score;
        data.WeekScore += args.Score;
        data.CurScore += args.Score;
        Tell(club, new ClubEvent { Type = ClubEventType.ET_ScoreUpdate, Src = caller.User, HistoryScore = data.HistoryScore, TotalScore = data.TotalScore, WeekScore = data.WeekScore, CurScore = data.CurScore });
        kept.Save();
        return new AddActiveScoreReply { Id = data.Id, HistoryScore = data.HistoryScore, TotalScore = data.TotalScore, WeekScore = data.WeekScore, CurScore = data.CurScore };
    }
}
