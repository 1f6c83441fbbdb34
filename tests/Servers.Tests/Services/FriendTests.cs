/*
 * Checks friendships: applying, accepting, blocking, the cap on open applications and the notes
 * kept on a friend. Users act through a FriendService on their own joined connection. Where a test
 * needs many users or a ready friendship, a NeighbourInvoker acts for them, and its calls name the
 * acting user as their second argument. Events are read with Next, which picks the push that fits
 * the given condition.
 */
using System.Linq;
using pbs;
using Xunit;

namespace Gravenmoor.Tests;

public class FriendTests
{
    [Fact]
    public void AnApplicationBecomesAFriendship()
    {
        using var services = new TestServices();
        var (one, other) = (services.Join("1"), services.Join("2"));
        var (mine, theirs) = (new FriendService(one), new FriendService(other));
        var (heard, overheard) = (one.Hear<OnFriendEvent>(), other.Hear<OnFriendEvent>());

        mine.ApplyAddFriend("2").Ok();
        Assert.Equal("1", other.Next(overheard, static push => push.FriendEvent == FriendEventType.FE_Apply).Friendid);
        Assert.Equal((int)ErrFriend.AlreadyInApply, mine.ApplyAddFriend("2").Code);
        // Only the one who was asked can answer. User 1 has sent the application, so for him there
        // is none from user 2 to accept.
        Assert.Equal((int)ErrFriend.FriendNotExists, mine.AnswerAddFriend("2", true, false).Code);
        theirs.AnswerAddFriend("1", true, false).Ok();
        Assert.True(one.Next(heard, static push => push.FriendEvent == FriendEventType.FE_Accept).Accept);

        // Friends have to outlast a restart. Both users join again and listen anew, because the
        // services and the listener made before belong to the connections of the earlier run.
        services.Restart();
        (one, other) = (services.Join("1"), services.Join("2"));
        (mine, theirs) = (new FriendService(one), new FriendService(other));
        overheard = other.Hear<OnFriendEvent>();
        var list = mine.GetFriendList().Ok().Friends;
        Assert.Equal(("2", true), (list.Friends.Single().Friendid, list.Friends.Single().Online));
        Assert.Empty(list.SendApplys);
        // User 3 is no friend and has not joined, yet the call is Ok and the message still reaches
        // user 2.
        mine.ForwardMsg(["2", "3"], "hello").Ok();
        Assert.Equal(("1", "hello"), other.Next(overheard, static push => push.FriendEvent == FriendEventType.FE_Message) is var push ? (push.Friendid, push.Message) : default);

        theirs.DeleteFriend("1", true).Ok();
        Assert.Empty(mine.GetFriendList().Ok().Friends.Friends);
        Assert.Equal((int)ErrFriend.RejectApply, mine.ApplyAddFriend("2").Code);
        // The block belongs to user 2, who deleted the friendship with true. User 1 clearing his
        // own data does not lift it.
        mine.Truncate(TruncateArgs.ClearType.Player).Ok();
        Assert.Equal((int)ErrFriend.RejectApply, mine.ApplyAddFriend("2").Code);
    }

    [Fact]
    public void TwoWhoAskEachOtherAreFriends()
    {
        using var services = new TestServices();
        var (one, other) = (services.Join("1"), services.Join("2"));
        var (heard, overheard) = (one.Hear<OnFriendEvent>(), other.Hear<OnFriendEvent>());

        new FriendService(one).ApplyAddFriend("2").Ok();
        // The second request meets the first and counts as its acceptance, so both hear FE_Accept
        // and no application stays open.
        new FriendService(other).ApplyAddFriend("1").Ok();

        Assert.True(one.Next(heard, static push => push is { FriendEvent: FriendEventType.FE_Accept, Friendid: "2" }).Accept);
        Assert.True(other.Next(overheard, static push => push is { FriendEvent: FriendEventType.FE_Accept, Friendid: "1" }).Accept);
        var list = new FriendService(one).GetFriendList().Ok().Friends;
        Assert.Equal((1, 0), (list.Friends.Count, list.SendApplys.Count));
    }

    [Fact]
    public void WhoeverAsksEverybodyDoesNotKeepFriendsOut()
    {
        using var services = new TestServices();
        var service = new FriendService(new Gravenmoor.Servers.NeighbourInvoker(services.Services));
        // Fifty users ask both 1 and 2, so the list of user 2 holds 50 applications, each from
        // someone with two open ones.
        for (var greedy = 100; greedy < 150; greedy++)
        {
            service.ApplyAddFriend("", $"{greedy}", "1").Ok();
            service.ApplyAddFriend("", $"{greedy}", "2").Ok();
        }

        service.ApplyAddFriend("", "200", "3").Ok();
        service.ApplyAddFriend("", "200", "4").Ok();
        // User 200 has two open applications as well, and finds the list full. User 7 has none,
        // and gets in.
        Assert.Equal((int)ErrFriend.ApplyCapFull, service.ApplyAddFriend("", "200", "2").Code);
        service.ApplyAddFriend("", "7", "2").Ok();

        var list = service.GetFriendList("", "2").Ok().Friends;
        // The list is still 50 long with user 7 on it, so one of the earlier fifty has made way.
        Assert.Equal(50, list.Applys.Count);
        Assert.Contains(list.Applys, static apply => apply.Friendid == "7");
    }

    [Fact]
    public void NotesStandWithTheirWriterOrWithBoth()
    {
        using var services = new TestServices();
        new FriendService(new Gravenmoor.Servers.NeighbourInvoker(services.Services)).AddFriend("", "1", "2").Ok();
        var (mine, theirs) = (new FriendService(services.Join("1")), new FriendService(services.Join("2")));
        ValueOperator Add(int value) => new() { Operator = OperatorType.Inc, Pair = new ValuePair { Name = "wins", Value = new Value { VInt64 = value } } };

        mine.UpdateStorage("2", false, [Add(2)]).Ok();
        mine.UpdateStorage("2", true, [Add(3)]).Ok();
        theirs.UpdateStorage("1", true, [Add(4)]).Ok();

        var (ours, seen) = (mine.GetFriendList().Ok().Friends.Friends.Single(), theirs.GetFriendList().Ok().Friends.Friends.Single());
        // Private notes hold only the writer's 2. Shared ones add up from both sides: 3 + 4 = 7,
        // and both see that sum.
        Assert.Equal((2, 7), (ours.Values.Single().Value.VInt64, ours.SharingValues.Single().Value.VInt64));
        // User 2 does not see the private note that user 1 keeps on him.
        Assert.Equal((0, 7), (seen.Values.Count, seen.SharingValues.Single().Value.VInt64));
        // A player is refused this call even for his own note on a friend.
        Assert.Equal(403, mine.UpdateStorageV2([new StorageRequest { Target = StorageTarget.FriendPrivate, Friendid = "2", Operators = [Add(1)] }]).Code);
    }
}
