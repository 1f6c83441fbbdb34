/*
 * Checks chat sessions through the client services: messages, catching up, muting, removal and the
 * limit on members. Each test sets up its own TestServices, joins users to it and wraps what Join
 * returns in a ChatService. Pushes are read from the joined user that Hear was called on, while
 * calls answer with a code or a reply.
 */
using System.Linq;
using Gravenmoor.Servers;
using pbs;
using Xunit;

namespace Gravenmoor.Tests;

public class ChatTests
{
    [Fact]
    public void MembersHearEachOtherAndCatchUp()
    {
        using var services = new TestServices();
        var (one, other) = (services.Join("1"), services.Join("2"));
        var (mine, theirs) = (new ChatService(one), new ChatService(other));
        var heard = other.Hear<OnSessionEvent>();

        var chat = mine.CreateSession(["2"], "den", null).Ok().Sessid;
        mine.PublishMsg(chat, "hello").Ok();
        mine.PublishMsg(chat, "again").Ok();

        var told = other.Next(heard, static push => push.Type == EventType.Publish);
        Assert.Equal(("1", "hello"), (told.Userid, told.Data));
        // Reading on from a version leaves out the message that has it, so "hello" is not
        // repeated. From 0 with a limit of 1, the next call gives the newest message, not the
        // oldest.
        Assert.Equal(["again"], theirs.TakeEvents(chat, told.Version, 10, true).Ok().Events.Select(static one => one.Data));
        Assert.Equal("again", theirs.TakeEvents(chat, 0, 1, false).Ok().Events.Single().Data);
        Assert.Equal((int)ErrChat.NotInSession, new ChatService(services.Join("3")).PublishMsg(chat, "let me in").Code);

        new ChatService(new NeighbourInvoker(services.Services)).MuteUser("", "2", 60, "hush").Ok();
        // A muted sender still gets an Ok reply, and the refusal stands in its BanInfo.
        Assert.Equal("hush", theirs.PublishMsg(chat, "no").Ok().BanInfo.Message);
        Assert.Equal(403, theirs.FireChatMember(chat, "1").Code);
        mine.FireChatMember(chat, "2").Ok();
        Assert.Empty(theirs.GetSessionList().Ok().List);
    }

    [Fact]
    public void WhoIsRefusedForTooManyGuestsHasChangedNothing()
    {
        using var services = new TestServices();
        var mine = new ChatService(services.Join("1", false));
        var crowd = Enumerable.Range(2, 100).Select(static user => $"{user}").ToList();

        Assert.Equal((int)ErrChat.SessionFully, mine.CreateSession(crowd, "hall", null).Code);
        Assert.Empty(mine.GetSessionList().Ok().List);

        var chat = mine.CreateSession(crowd[..50], "hall", null).Ok().Sessid;
        // Guests come in together or not at all: the creator and 50 guests stay 51.
        Assert.Equal((int)ErrChat.SessionFully, mine.JoinSession(chat, crowd).Code);
        Assert.Equal(51, mine.GetSessionData(chat).Ok().Session.Members.Count);
    }
}
