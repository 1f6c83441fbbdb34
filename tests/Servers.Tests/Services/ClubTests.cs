/*
 * Checks clubs from founding to handing over, and what members give each other. Two users act on
 * the same club through their own ClubService, so that a refusal for one can be set against a
 * success for the other. The first test is one long story in which each step needs the state left
 * by those before it, and it ends after a restart to show that the club was kept.
 */
using System.Linq;
using pbs;
using Xunit;

namespace Gravenmoor.Tests;

public class ClubTests
{
    [Fact]
    public void PostsDecideWhoMayDoWhat()
    {
        using var services = new TestServices();
        var (one, other) = (services.Join("1"), services.Join("2"));
        var (mine, theirs) = (new ClubService(one), new ClubService(other));
        var heard = one.Hear<OnClubEvent>();
        var id = mine.CreateClub("Kiln", "pots", ClubJoinType.Confirm, null, true).Ok().Club.Id;

        Assert.Equal((int)ErrClub.NameDuplicate, theirs.CreateClub("Kiln", "", ClubJoinType.Unlimited, null, true).Code);
        // The club has only its owner, so memberNum is 1: "memberNum > 1" refuses the applicant
        // and "memberNum < 2" lets him apply. As the club joins by Confirm, that reply has no Club
        // until the owner handles the application.
        Assert.Equal((int)ErrClub.UnsatisfiedClubExpr, theirs.ApplyJoinClub(id, "memberNum > 1", null, null).Code);
        Assert.Null(theirs.ApplyJoinClub(id, "memberNum < 2", "let me in", null).Ok().Club);
        Assert.Equal("2", one.Next(heard, static push => push.Event.Type == ClubEventType.ET_Apply).Event.Src);
        mine.HandleJoinClub("2", true, null).Ok();
        Assert.Equal((int)ErrClub.PermissionDenied, theirs.UpdateNotice("mine now", ClubPost.Member).Code);
        Assert.Equal((int)ErrClub.NeedDemisePresident, mine.LeaveClub(0).Code);
        Assert.Equal((int)ErrClub.RecentlyCreated, theirs.ImpeachPresident(0).Code);

        mine.ChangePost("2", ClubPost.Director, null).Ok();
        theirs.UpdateNotice("wash your hands", ClubPost.Member).Ok();
        // A director may write the notice but may not remove the president.
        Assert.Equal((int)ErrClub.PermissionDenied, theirs.FireMember("1", 0).Code);
        // An unmet condition does not fail the call. The reply is Ok and names the failing
        // expression, counted from 1. Once level is 4, the same call goes through.
        Assert.Equal(1, mine.UpdateClub("Pot", null, null, ClubJoinType.Unlimited, null, ClubPost.Member, false, ["level > 3"]).Ok().CheckFailIdx);
        mine.UpdateMeta([new ValueOperator { Pair = new ValuePair { Name = "level", Value = new Value { Type = ValueType.Integer, VInt64 = 4 } } }], ClubPost.Member).Ok();
        mine.UpdateClub("Pot", null, null, ClubJoinType.Unlimited, null, ClubPost.Member, false, ["level > 3"]).Ok();
        // The president has to hand over first, as his leaving was refused above with
        // NeedDemisePresident.
        mine.DemiseTo("2").Ok();
        mine.LeaveClub(60).Ok();

        services.Restart();
        // The lower bound counts as inside: level is 4 and Min is 4.
        var club = new ClubService(services.Join("3")).FilterClub(0, 10, [new Condition { Key = "level", CondRange = new ConditionRange { Min = 4, Max = 9 } }], null, null).Ok().Pages.Single();
        Assert.Equal(("Pot", "pots", "wash your hands", "2", 1), (club.Name, club.Desc, club.Notice, club.Owner, club.MemberNum));
        // User 1 left with a cooling time of 60, which outlasts the restart.
        Assert.Equal((int)ErrClub.InCooling, new ClubService(services.Join("1")).ApplyJoinClub(id, null, null, null).Code);
    }

    [Fact]
    public void MembersGiveToEachOther()
    {
        using var services = new TestServices();
        var (mine, theirs) = (new ClubService(services.Join("1")), new ClubService(services.Join("2")));
        theirs.ApplyJoinClub(mine.CreateClub("Kiln", null, ClubJoinType.Unlimited, null, false).Ok().Club.Id, null, null, null).Ok();

        mine.PostWishing(7, 5, 3, 60).Ok();
        Assert.Equal((int)ErrClub.DonateItemMismatch, theirs.PostDonate("1", 8, 1).Code);
        // Giving 4 is refused although the wish names 5, because the bound for this gift is 3.
        Assert.Equal((int)ErrClub.DonateExceed, theirs.PostDonate("1", 7, 4).Code);
        theirs.PostDonate("1", 7, 3).Ok();
        Assert.Equal((7, 3), mine.ReceiveDonate().Ok() is var got ? (got.ItemId, got.ItemNum) : default);
        // A gift is handed over once; asking again is Ok but brings 0 items.
        Assert.Equal(0, mine.ReceiveDonate().Ok().ItemNum);
        Assert.Equal(1, theirs.QueryWishingHistory(0, 10, true).Ok().Total);

        var packet = mine.SendClubRedPacket("a pot of gold", 60).Ok().Rid;
        Assert.Null(theirs.GetClubRedPacket(packet).Ok().Packet.Attachment);
        Assert.Equal("a pot of gold", theirs.ReceiveClubRedPacket(packet).Ok().Attachment);
        Assert.Equal((int)ErrClub.AlreadyReceiveRedPacket, theirs.ReceiveClubRedPacket(packet).Code);
        Assert.Equal(30, theirs.AddActiveScore(0, 1, 30).Ok().WeekScore);
        // 31 is one more than the 30 points just earned.
        Assert.Equal((int)ErrClub.ConsumeShortage, mine.ConsumeAndUpdateMeta(ClubPost.Member, null, 31, null).Code);
    }
}
