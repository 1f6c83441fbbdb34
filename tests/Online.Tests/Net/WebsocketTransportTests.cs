/*
 * Runs a WebsocketTransport against a real server socket in the same process, at a port that
 * TestListener finds. One connection goes through its whole life: handshake, a message out, three
 * messages in, and the server's close. The server's side is awaited, while the transport is polled
 * through Receive, which turns "nothing yet" into a wait.
 */
using System;
using System.IO;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using MarlowNet;
using Xunit;

namespace Gravenmoor.Online.Tests;

public sealed class WebsocketTransportTests
{
    [Fact]
    public async Task MessagesArriveWholeAndInOrderAndTheEndIsNoticed()
    {
        using var listener = TestListener.Start(out var port);
        var transport = new WebsocketTransport();
        var accepting = listener.GetContextAsync();
        // The handshake ends only when the accept on the next line answers it, so connecting has
        // to be under way beside it and is awaited afterwards.
        var connecting = Task.Run(() => transport.Connect(new Uri($"ws://127.0.0.1:{port}/")));
        using var server = (await (await accepting).AcceptWebSocketAsync(null)).WebSocket;
        Assert.Null(await connecting);

        transport.SendBytes("hello"u8.ToArray(), 0, 5);
        var buffer = new byte[100];
        Assert.Equal(5, (await server.ReceiveAsync(buffer, CancellationToken.None)).Count);
        await server.SendAsync("one"u8.ToArray(), WebSocketMessageType.Binary, true, CancellationToken.None);
        await server.SendAsync("second"u8.ToArray(), WebSocketMessageType.Text, true, CancellationToken.None);
        await server.SendAsync("too long"u8.ToArray(), WebSocketMessageType.Binary, true, CancellationToken.None);
        Assert.Equal("one", Encoding.UTF8.GetString(buffer, 0, Receive(transport, buffer, buffer.Length)));
        Assert.Equal("second", Encoding.UTF8.GetString(buffer, 0, Receive(transport, buffer, buffer.Length)));
        // "too long" has 8 bytes and the room is 4. The limit is the argument, as the array itself
        // would hold 100.
        Assert.Throws<InvalidDataException>(() => Receive(transport, buffer, 4));

        // CloseOutputAsync sends the close without waiting for the other side's answer, so the
        // test can go on to poll for it.
        await server.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", CancellationToken.None);
        Assert.Equal(-1, Receive(transport, buffer, buffer.Length));
        Assert.False(transport.IsConnected);
    }

    private static int Receive(WebsocketTransport transport, byte[] buffer, int room)
    {
        for (var i = 0; i < 60_000; i++)
        {
            // 0 means that nothing has arrived yet. A length and the -1 of a closed connection
            // both end the wait.
            if (transport.RecvBytes(buffer, 0, room) is not 0 and var count)
            {
                return count;
            }

            Thread.Sleep(1);
        }

        // After at least a minute 0 is returned, which none of the assertions accepts, so a lost
        // message fails the test instead of hanging it.
        return 0;
    }
}
