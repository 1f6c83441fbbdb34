/*
 * Checks how calls travel from a game to the services: who may speak for whom, how failures come
 * back, how callbacks run and how messages are written as JSON. Some tests use a joined game on
 * TestServices. The others need no server: they use a bare invoker, a socket that answers nobody
 * or only the JSON writer and reader.
 */
using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using pbs;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

public class InvokerTests
{
    [Fact]
    public void NobodySpeaksForOthers()
    {
        using var services = new TestServices();
        var game = services.Join("1");
        var friends = new FriendService(game);

        // The token is good but belongs to user 1, so asking for user 2 gives 403. A token that is
        // not accepted, or none, gives 401.
        Assert.Equal(403, friends.GetFriendList(game.AppId, "2").Code);
        game.Token = JwtUtils.genServerJwtToken(game.AppId, new string('0', 32), "1", 2);
        Assert.Equal(401, friends.GetFriendList().Code);
        game.Token = null;
        Assert.Equal(401, friends.GetFriendList().Code);
    }

    [Fact]
    public void FailuresComeAsAnswersInALaterStep()
    {
        using var services = new TestServices();
        var game = services.Join("1");
        var answers = new List<Response<GetUUIDReply>>();

        game.CallAsync<GetUUIDReply>("NoService.NoCall", new GetUUIDArgs(), answers.Add);
        game.Until(() => answers.Count == 1);
        game.URL = "http://127.0.0.1:1";
        game.CallAsync<GetUUIDReply>("NoService.NoCall", new GetUUIDArgs(), answers.Add);
        // The first call reaches a server that knows no such method: 404. The second finds nobody
        // at the port and must still bring an answer, with 500 and an error text, instead of
        // throwing.
        game.Until(() => answers.Count == 2);

        Assert.Equal((404, 500), (answers[0].Code, answers[1].Code));
        Assert.False(string.IsNullOrEmpty(answers[1].Error));
        var info = new Dictionary<string, string>();
        game.DebugInfo(info);
        Assert.DoesNotContain(game.Token, string.Concat(info.Values));
    }

    /// <summary>A firewall drops calls, as the system does where too many wait. The friend of whoever has set the server up looks at it just then.</summary>
    [Fact]
    public async Task WhereNobodyWasEverReachedNobodyIsWaitedForLong()
    {
        using var port = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        port.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        port.Listen(0);
        // This connection is left waiting and fills the queue, so that the invoker's own attempt
        // gets no reply.
        using var crowd = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        await crowd.ConnectAsync(port.LocalEndPoint);

        var invoker = new DefaultHttpServiceInvoker { URL = $"http://{port.LocalEndPoint}", AppId = "1", UserId = "1", Token = "1" };

        // For long is half a minute. On a busy computer the threads that all tests share are late.
        var answer = await Task.Factory.StartNew(() => invoker.Call<GetUUIDReply>("NoService.NoCall", new GetUUIDArgs()), TaskCreationOptions.LongRunning).WaitAsync(TimeSpan.FromSeconds(25));

        Assert.Equal(500, answer.Code);
    }

    [Fact]
    public void AStepGoesOnAfterAFailedCallback()
    {
        var invoker = new DefaultHttpServiceInvoker();
        var ran = 0;
        invoker.Invoke(() => throw new InvalidOperationException());
        invoker.Invoke(() => ran++);

        Assert.Throws<InvalidOperationException>(() => invoker.Update(0));
        invoker.Update(0);

        // The failed callback takes neither the next one with it nor makes it run twice.
        Assert.Equal(1, ran);
    }

    [Fact]
    public void LongNumbersTravelAsText()
    {
        var text = MessageJson.Write(new LeaveLobbyArgs { Userid = "7", LobbyId = long.MaxValue });

        Assert.Equal("""{"userid":"7","lobby_id":"9223372036854775807"}""", text);
        // Numbers are written as text but read in either form. Unknown names are skipped, and
        // unset fields are not written.
        Assert.Equal(5, MessageJson.Read<LeaveLobbyArgs>("""{"lobby_id":5,"unknown":1}""").LobbyId);
        Assert.Equal("{}", MessageJson.Write(new LeaveLobbyArgs()));
    }
}
