using System;
using System.Collections.Concurrent;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using Brindlex;

namespace Gravenmoor.Servers;

/// <summary>Who is who: channel accounts with their players, and the tokens by which a login goes from one server to the next.</summary>
public sealed class PlayerRegister(RecordStore records, TimeProvider clock = null)
{
    public const string Shelf = "players";

    private const long firstPlayer = 100001;
    private static readonly TimeSpan tokenLife = TimeSpan.FromMinutes(5);

    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private readonly ConcurrentDictionary<string, (ulong Player, DateTimeOffset Until)> tokens = [];
    private readonly Lock oneAtATime = new();
    private readonly Shelf<Entry> players = new(records, Shelf, static entry => entry.Player.ToString());

    /// <summary>The highest number that a player has, also one whose login was lost: nobody else gets his account.</summary>
    private long last = Math.Max(firstPlayer - 1, Math.Max(records.HighestKey(AccountStore.Shelf), records.HighestName(Shelf)));

    public bool Knows(string account)
    {
        lock (oneAtATime)
        {
            try
            {
                return players.Find(account) != null;
            }
            finally
            {
                players.Release();
            }
        }
    }

    /// <summary>The account's player. The first login makes him, and from then on only who knows the same key is let in.</summary>
    /// <param name="key">Two with <see cref="AccountKey.Change"/> between them: the second takes the first one's place.</param>
    /// <returns>0 for a wrong key.</returns>
    public ulong Find(string account, string key)
    {
        string[] hashes = [.. key.Split(AccountKey.Change, 2).Select(static one => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(one))))];
        lock (oneAtATime)
        {
            try
            {
                if (players.Find(account) is { } known)
                {
                    if (!CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(hashes[0]), Encoding.ASCII.GetBytes(known.Key)))
                    {
                        return 0;
                    }

                    known.Key = hashes[^1];
                    players.Save();
                    return known.Player;
                }

                var player = (ulong)(last + 1);
                players.Put(account, new Entry { Player = player, Key = hashes[^1] });
                players.Save();
                last++;
                return player;
            }
            finally
            {
                players.Release();
            }
        }
    }

    /// <summary>Somebody has or had this number.</summary>
    public bool HasGiven(ulong player)
    {
        lock (oneAtATime)
        {
            return player >= firstPlayer && player <= (ulong)last;
        }
    }

    /// <summary>Whoever logs in with the player's account from now on is a new one, with a number of his own.</summary>
    public void Forget(ulong player)
    {
        lock (oneAtATime)
        {
            players.Remove(records.KeysNamed(Shelf, player.ToString()));
        }
    }

    /// <summary>A token that stands for the player once, soon.</summary>
    public string Issue(ulong player)
    {
        var now = clock.GetUtcNow();
        foreach (var (old, entry) in tokens)
        {
            if (entry.Until < now)
            {
                tokens.TryRemove(old, out _);
            }
        }

        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));
        tokens[token] = (player, now + tokenLife);
        return token;
    }

    /// <summary>Whom a token stands for; 0 for one that is unknown, used or old.</summary>
    public ulong Redeem(string token) =>
        token != null && tokens.TryRemove(token, out var entry) && entry.Until >= clock.GetUtcNow() ? entry.Player : 0;

    private sealed class Entry
    {
        public ulong Player { get; set; }

        /// <summary>Hashed.</summary>
        public string Key { get; set; } = "";
    }
}
