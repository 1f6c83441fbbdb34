using System;
using System.IO;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;

namespace Gravenmoor.Servers;

/// <summary>What waits for one game, on its way there. Who does not read loses the stream, and his game asks for a new one.</summary>
/// <param name="held">What waits counts there.</param>
internal sealed class PushStream(WebSocket socket, Supply.Share held)
{
    private readonly Channel<string> texts = Channel.CreateUnbounded<string>();

    /// <summary>Letters.</summary>
    private int unread;

    public void Add(string text)
    {
        if (Interlocked.Add(ref unread, text.Length) > Limits.MostUnread)
        {
            Abort();
        }
        else
        {
            Budget.Work.Tell(text.Length);
            held.Grow(text.Length * sizeof(char));
            texts.Writer.TryWrite(text);
        }
    }

    /// <summary>Nothing more will come.</summary>
    public void End() => texts.Writer.TryComplete();

    public void Abort()
    {
        End();
        socket.Abort();
    }

    public async Task SendAll()
    {
        try
        {
            await foreach (var text in texts.Reader.ReadAllAsync())
            {
                await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, CancellationToken.None);
                Interlocked.Add(ref unread, -text.Length);
                held.Grow(-text.Length * sizeof(char));
            }
        }
        catch (Exception e) when (e is WebSocketException or IOException or ObjectDisposedException or InvalidOperationException or OperationCanceledException)
        {
            // Gone; whoever reads from it finds out.
        }
    }
}
