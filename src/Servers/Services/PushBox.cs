using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Brings records to players unasked, over the streams that their games keep open, or when they ask.</summary>
public sealed partial class PushBox(ServiceKey key, TimeProvider clock) : IDisposable
{
    private const int longestMessage = 16 * 1024;
    private const int mostUnsure = 20;

    /// <summary>Clients send a sign of life every 10 seconds.</summary>
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(25);

    private static readonly TimeSpan tokenLife = TimeSpan.FromHours(1);

    private readonly Lock oneAtATime = new();
    private readonly Dictionary<string, List<PushStream>> streams = [];
    private readonly Dictionary<string, DateTimeOffset> seen = [];

    /// <summary>What friends have said to a player since his game was last heard. If his line was gone he opens another stream, and has it there.</summary>
    private readonly Dictionary<string, List<string>> unsure = [];
    private readonly CancellationTokenSource end = new();

    /// <summary>A player's first stream has opened, or his last one has ended.</summary>
    public event Action<string, bool> OnlineChanged;

    public bool IsOnline(string user)
    {
        lock (oneAtATime)
        {
            return streams.ContainsKey(user);
        }
    }

    /// <summary>The player is here, even if he has no stream yet.</summary>
    public void See(string user)
    {
        lock (oneAtATime)
        {
            seen[user] = clock.GetUtcNow();
        }
    }

    public bool IsGone(string user, TimeSpan patience)
    {
        lock (oneAtATime)
        {
            return !streams.ContainsKey(user) && clock.GetUtcNow() - seen.GetValueOrDefault(user) > patience;
        }
    }

    public void Send<T>(string user, T push) where T : IMessage => Send([user], push);

    public void Send<T>(IEnumerable<string> users, T push) where T : IMessage => Send(users, typeof(T).Name, MessageJson.Write(push));

    /// <param name="type">The class of the record.</param>
    /// <param name="value">The record in JSON.</param>
    public void Send(IEnumerable<string> users, string type, string value)
    {
        var text = Envelope(type, value);
        lock (oneAtATime)
        {
            foreach (var user in users.Where(static user => user != null))
            {
                streams.GetValueOrDefault(user)?.ForEach(stream => stream.Add(text));
                if (type == nameof(OnFriendEvent) && !IsGone(user, longestSilence) && (unsure.TryAdd(user, []) || unsure[user].Count < mostUnsure))
                {
                    unsure[user].Add(text);
                }

                polls.GetValueOrDefault(user)?.Add(type, value);
            }
        }
    }

    /// <summary>Ends all streams.</summary>
    public void Dispose() => end.Cancel();

    /// <summary>Keeps a stream until it ends. Its first message says who listens, with a token to prove it.</summary>
    /// <param name="held">What he has not read yet counts there.</param>
    /// <param name="welcome">Told who it is; gives his budget.</param>
    public async Task Serve(WebSocket socket, Supply.Share held, Func<string, Budget> welcome)
    {
        var first = await Read(socket) is { Length: > 0 } text ? MessageJson.Read<StreamEventsArgs>(text) : null;
        if (key.Read(first?.Token).User is not { } user || user != first.Userid)
        {
            await socket.CloseAsync(WebSocketCloseStatus.PolicyViolation, "bad token", CancellationToken.None);
            return;
        }

        var caller = welcome(user);
        held.Use(user);
        var pushes = new PushStream(socket, held);
        using (caller.Begin())
        {
            Add(user, pushes);
        }

        var sending = pushes.SendAll();
        try
        {
            var renewed = clock.GetUtcNow();
            while (await Read(socket) != null)
            {
                if (key.IsClosed(user) || !await caller.Enter())
                {
                    pushes.Abort();
                    break;
                }

                caller.Leave();
                lock (oneAtATime)
                {
                    unsure.Remove(user);
                }

                var now = clock.GetUtcNow();
                if (now - renewed > tokenLife)
                {
                    renewed = now;
                    pushes.Add(Envelope(new RenewTokenEvent { Token = key.Issue(user), ServerTime = now.ToUnixTimeMilliseconds() }));
                }
                else
                {
                    pushes.Add(Envelope(new HeartbeatEvent { ServerTime = now.ToUnixTimeMilliseconds() }));
                }
            }
        }
        finally
        {
            pushes.End();
            Remove(user, pushes);
            await sending;
        }
    }

    private static string Envelope<T>(T push) where T : IMessage => Envelope(typeof(T).Name, MessageJson.Write(push));

    private static string Envelope(string type, string value) =>
        MessageJson.Write(new Response<StreamEventsReply> { Data = new StreamEventsReply { Event = type, Data = value } });

    /// <returns>Null at the end of the stream.</returns>
    private async Task<string> Read(WebSocket socket)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        silence.CancelAfter(longestSilence);
        var message = new byte[longestMessage];
        for (var length = 0; length < message.Length;)
        {
            var read = await socket.ReceiveAsync(message.AsMemory(length), silence.Token);
            length += read.Count;
            if (read.MessageType == WebSocketMessageType.Close)
            {
                return null;
            }

            if (read.EndOfMessage)
            {
                return Encoding.UTF8.GetString(message, 0, length);
            }
        }

        return null;
    }

    private void Add(string user, PushStream stream)
    {
        bool first;
        lock (oneAtATime)
        {
            first = streams.TryAdd(user, []);
            streams[user].Add(stream);
            if (unsure.Remove(user, out var said))
            {
                said.ForEach(stream.Add);
            }

            if (streams[user].Count > Limits.MostStreams)
            {
                streams[user][0].Abort();
            }
        }

        if (first)
        {
            OnlineChanged?.Invoke(user, true);
        }
    }

    private void Remove(string user, PushStream stream)
    {
        bool last;
        lock (oneAtATime)
        {
            seen[user] = clock.GetUtcNow();
            streams[user].Remove(stream);
            last = streams[user].Count == 0 && streams.Remove(user);
        }

        if (last)
        {
            OnlineChanged?.Invoke(user, false);
        }
    }
}
