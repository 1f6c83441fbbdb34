using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Threading.Tasks;
using pbs;

namespace Gravenmoor.Servers;

// For games that ask for their pushes.
public sealed partial class PushBox
{
    /// <summary>The call that waits.</summary>
    public const string PollCall = "PusherService.GetPush";

    private const int longestWait = 30;

    /// <summary>Who has not asked for so long has stopped.</summary>
    private static readonly TimeSpan longestPause = TimeSpan.FromMinutes(2);

    private readonly Dictionary<string, Poll> polls = [];
    private readonly Supply unheard = new(64 << 20);

    /// <summary>Ends when there is something newer than the caller has, or when he does not want to wait any longer.</summary>
    public Task Wait(string user, GetPushArgs args)
    {
        Task news;
        lock (oneAtATime)
        {
            seen[user] = clock.GetUtcNow();
            if (!polls.TryGetValue(user, out var poll))
            {
                polls[user] = poll = new Poll(args.Version, unheard.Take(IPAddress.None, user, 0, () => Stop(user)));
            }

            news = poll.After(args.Version).Count > 0 ? Task.CompletedTask : poll.News.Task;
        }

        return Task.WhenAny(news, Task.Delay(TimeSpan.FromSeconds(Math.Clamp(args.Waitsec, 0, longestWait))));
    }

    public bool IsPolling(string user)
    {
        lock (oneAtATime)
        {
            return polls.ContainsKey(user);
        }
    }

    public List<PushMessage> Newer(string user, uint version)
    {
        lock (oneAtATime)
        {
            return polls.GetValueOrDefault(user)?.After(version) ?? [];
        }
    }

    /// <summary>Forgets those who have stopped asking, and what is kept for them.</summary>
    public void DropPolls()
    {
        lock (oneAtATime)
        {
            var now = clock.GetUtcNow();
            foreach (var (user, _) in seen.Where(entry => now - entry.Value > longestPause).ToArray())
            {
                Stop(user);
                seen.Remove(user);
                unsure.Remove(user);
            }
        }
    }

    private void Stop(string user)
    {
        lock (oneAtATime)
        {
            if (polls.Remove(user, out var poll))
            {
                poll.Held.Dispose();
            }
        }
    }

    /// <summary>What one player has not asked for yet; the oldest go when there are too many.</summary>
    private sealed class Poll(uint version, Supply.Share held)
    {
        private const int mostMessages = 100;

        private readonly List<PushMessage> messages = [];
        private uint last = version;

        private long Letters => messages.Sum(static message => message.Value?.Length ?? 0);

        public Supply.Share Held => held;

        public TaskCompletionSource News { get; private set; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public void Add(string type, string value)
        {
            messages.Add(new PushMessage { Version = ++last, Type = type, Value = value });
            while (messages.Count > mostMessages || Letters > Limits.MostUnread)
            {
                messages.RemoveAt(0);
            }

            held.Grow((Letters * sizeof(char)) - held.Size);
            News.SetResult();
            News = new(TaskCreationOptions.RunContinuationsAsynchronously);
        }

        public List<PushMessage> After(uint version)
        {
            messages.RemoveAll(message => message.Version <= version);
            held.Grow((Letters * sizeof(char)) - held.Size);
            return [.. messages];
        }
    }
}
