using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Threading;

namespace Gravenmoor.Servers;

/// <summary>Who is who: channel accounts with their players, and the tokens by which a login goes from one server to the next.</summary>
public sealed class PlayerRegister(string folder, TimeProvider clock = null)
{
    private const ulong firstPlayer = 100001;
    private static readonly TimeSpan tokenLife = TimeSpan.FromMinutes(5);

    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private readonly ConcurrentDictionary<string, (ulong Player, DateTimeOffset Until)> tokens = [];
    private readonly Lock oneAtATime = new();
    private Dictionary<string, Entry> players;

    private string File => Path.Combine(folder, "players.txt");

    /// <summary>The account's player. The first login makes him, and from then on only who knows the same key is let in.</summary>
    /// <returns>0 for a wrong key.</returns>
    public ulong Find(string account, string key)
    {
        var hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)));
        lock (oneAtATime)
        {
            players ??= System.IO.File.Exists(File) ? JsonSerializer.Deserialize<Dictionary<string, Entry>>(System.IO.File.ReadAllText(File)) : [];
            if (players.TryGetValue(account, out var entry))
            {
                return CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(hash), Encoding.ASCII.GetBytes(entry.Key)) ? entry.Player : 0;
            }

            entry = new Entry(firstPlayer + (ulong)players.Count, hash);
            players.Add(account, entry);
            Directory.CreateDirectory(folder);
            System.IO.File.WriteAllText(File + ".new", JsonSerializer.Serialize(players));
            System.IO.File.Move(File + ".new", File, true);
            return entry.Player;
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

    /// <param name="Key">Hashed.</param>
    private sealed record Entry(ulong Player, string Key);
}
