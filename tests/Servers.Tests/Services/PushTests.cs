/*
 * Checks how pushes get from the service to a game: by polling, by the stream, after a break and
 * over channels. TestServices.Game is the client, moved on by its own Update and Until, while
 * services.Services.Pushes shows who the service takes for online. Joining with false leaves the
 * stream closed, so that a test can open it itself or use another way. Where the plain service
 * would hide the point, a bare TCP listener takes its place.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Gravenmoor.Servers;
using pbs;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

public class PushTests
{
    [Fact]
    public void WhoAsksForPushesMissesNone()
    {
        using var services = new TestServices();
        // Without a stream, so that what is heard can only have come through the polls.
        var game = services.Join("1", false);
        var heard = game.Hear<OnMailEvent>();
        var polls = new PusherServiceWrapperEx(game);
        var stopped = 0;
        polls.SetStopCallback(() => stopped++);
        var mails = new MailService(new NeighbourInvoker(services.Services));

        polls.Start();
        // The first mail is sent only when a poll is open, so the test covers what arrives during
        // it and between it and the next.
        game.Until(() => services.Services.Pushes.IsPolling("1"));
        // The spread runs the query at once, so the three mails are sent one after another and
        // their IDs stand in that order.
        long[] sent = [.. Enumerable.Range(0, 3).Select(_ => mails.SendMail("", "", "1", "{}", "{}", "", 0, 0).Ok().Id)];
        game.Until(() => heard.Count == 3);

        // Compares the whole list: a lost, doubled or misplaced push would show.
        Assert.Equal(sent, heard.Select(static push => push.Id));
        game.Token = "";
        mails.SendMail("", "", "1", "{}", "{}", "", 0, 0).Ok();
        game.Until(() => stopped == 1);
    }

    [Fact]
    public void TheStreamComesBackAndBringsANewToken()
    {
        using var services = new TestServices();
        var game = services.Join("1");
        var first = game.Token;
        services.Services.Pushes.Send("1", new RenewTokenEvent { Token = services.Services.Key.Issue("1"), ServerTime = 5 });
        game.Until(() => game.Token != first);
        // The time comes from the same push as the token, so it is there as soon as the token has
        // changed.
        Assert.Equal(5, game.Pushes.ServerTime);

        services.Restart();
        // The service may come back at another address, so the game must be told before it tries
        // again.
        game.URL = services.Address;
        game.Until(() => !game.Pushes.Connected);

        // Who has slept would be put out of his room soon.
        game.Update(1);
        game.Until(() => services.Services.Pushes.IsOnline("1"));
    }

    [Fact]
    public void WhoOpensAnotherStreamHearsWhatTheLastOneMayHaveLost()
    {
        using var services = new TestServices();
        // Two games of the same user: one has a stream open, the other hears nothing yet.
        var (lost, found) = (services.Join("1"), services.Join("1", false));
        var heard = found.Hear<OnFriendEvent>();
        // Sent while only the first game has a stream. The second must get it all the same when it
        // opens its own.
        services.Services.Pushes.Send("1", new OnFriendEvent { Message = "come" });
        found.Pushes.Start();
        Assert.Equal("come", found.Next(heard, static _ => true).Message);

        // The game says at once that it has come: who has refused a call would read it again.
        found.Until(() => found.Pushes.ServerTime > 0);
        lost.Pushes.Stop();
        var count = heard.Count;
        found.Pushes.Start();
        found.Until(() => found.Pushes.Connected);
        // Serves as a mark: a repeated "come" would have been waiting since before it. The counts
        // agree only if Next takes "hurry" out again and nothing else has come.
        services.Services.Pushes.Send("1", new OnFriendEvent { Message = "hurry" });
        found.Next(heard, static push => push.Message == "hurry");
        Assert.Equal(count, heard.Count);
    }

    /// <summary>Who does not waits with all strangers behind his address.</summary>
    [Fact]
    public async Task TheStreamSaysAtOnceWhoAsksForIt()
    {
        // Port 0 lets the system choose a free one.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var game = new TestServices.Game($"http://{server.LocalEndpoint}/", "1", "a.good.token");
        game.Pushes.Start();
        var endpoint = $$$"""{"data":{"endpoint":"ws://{{{server.LocalEndpoint}}}/comet"}}""";
        using (var call = await server.AcceptTcpClientAsync())
        {
            // The length in characters equals the length in bytes only because the text is plain
            // ASCII.
            await call.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {endpoint.Length}\r\n\r\n{endpoint}"));
            // The next connection waiting at the listener is the game on its way to the endpoint
            // it was just told.
            game.Until(server.Pending);
        }

        using var stream = await server.AcceptTcpClientAsync();
        var head = new byte[1000];
        // The token must already stand in the head of the request. No answer is sent, so the
        // stream never opens.
        Assert.Contains("Authorization: Bearer a.good.token", Encoding.ASCII.GetString(head, 0, await stream.GetStream().ReadAsync(head)));
        game.Pushes.Stop();
    }

    /// <summary>As when the line comes back while the way to the stream is still asked for.</summary>
    [Fact]
    public void WhoStartsAgainOnHisWayOpensOneStream()
    {
        using var services = new TestServices();
        var game = services.Join("1", false);
        game.Pushes.Start();
        // No update runs in between, so the second start meets the first while it still asks for
        // its endpoint.
        game.Pushes.Start();
        // An open stream is not enough: an answer still on its way could open a second one after
        // the check.
        game.Until(() => game.Pushes.State == CometState.OPEN && !game.IsWaiting);
        game.Update(0);

        var info = new Dictionary<string, string>();
        game.Pushes.DebugInfo(info);
        Assert.Equal("1", info["ConnectNum"]);
    }

    [Fact]
    public void WhoIsClosedHearsNoMorePushes()
    {
        using var services = new TestServices();
        var game = services.Join("1");
        // Names user 1 as closed while his stream is already open, so it must be cut and not
        // merely refused.
        File.WriteAllText(Path.Combine(services.Folder, "closed.txt"), "1");

        // Until his next sign of life.
        game.Update(10);
        game.Until(() => !services.Services.Pushes.IsOnline("1"));
    }

    /// <summary>As while its window is put away. His friends would lose him from their room.</summary>
    [Fact]
    public void AGameWithoutFramesIsHeardAllTheSame()
    {
        using var services = new TestServices();
        var game = services.Join("1", false);
        // A stream of its own beside the game's, so the test can leave the game without updates
        // once it is open.
        var pushes = new WSCometServiceWrapper(game, 0.1);
        pushes.Start();
        game.Until(() => pushes.State == CometState.OPEN);

        // By his next sign of life he is sent away.
        File.WriteAllText(Path.Combine(services.Folder, "closed.txt"), "1");
        // SpinUntil does not update the game as game.Until would, so the sign of life has to come
        // from the wrapper itself.
        Assert.True(SpinWait.SpinUntil(() => !services.Services.Pushes.IsOnline("1"), TimeSpan.FromSeconds(15)));
    }

    [Fact]
    public void OnlyMembersSendToAChannel()
    {
        using var services = new TestServices();
        var (one, other) = (services.Join("1"), services.Join("2"));
        var heard = one.Hear<OnBroadcastEvent>();
        new BroadcastService(one).JoinChannel(3).Ok();

        // Refused only for want of membership: the same call goes through two lines on, after user
        // 2 has joined.
        Assert.Equal(403, new BroadcastService(other).SendChannel(3, "hello").Code);
        new BroadcastService(other).JoinChannel(3).Ok();
        new BroadcastService(other).SendChannel(3, "hello").Ok();

        Assert.Equal(3, one.Next(heard, static push => push.Data == "hello").Channel);
        Assert.Equal([3], new BroadcastService(one).GetChannel().Ok().Channels);
        Assert.Equal(["den"], new CometService(one).JoinChannels(["den"], 1).Ok().Channels);
        // User 2 asks just as user 1 did and gets an empty list. The count below, still one member
        // and one online, shows that he was not let in.
        Assert.Empty(new CometService(other).JoinChannels(["den"], 1).Ok().Channels);
        // The pattern only gives the single entry a name within the expression; for an entry that
        // is there it matches.
        Assert.Equal((1, 1), new CometService(other).StatChannels(["den"]).Ok().Stats.Single() is var stat ? (stat.Num, stat.OnlineNum) : default);
        // A player's own client may not push to another user, here a new token for user 2.
        Assert.Equal(403, new PusherService(one).AddPush("2", nameof(RenewTokenEvent), "{}").Code);
    }
}
