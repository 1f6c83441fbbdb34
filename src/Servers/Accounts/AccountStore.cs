using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The accounts, each in a file of its own.</summary>
public sealed class AccountStore(string folder)
{
    private static readonly JsonSerializerOptions options = new()
    {
        WriteIndented = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        IgnoreReadOnlyProperties = true,
        Converters = { new SlotKeyConverter() },
    };

    private readonly Dictionary<ulong, (Account Account, byte[] Saved)> loaded = [];

    /// <summary>Accounts asked for since the last commit: what a request may have changed.</summary>
    private readonly HashSet<ulong> touched = [];

    /// <summary>The account, or null for a player that never was here.</summary>
    public Account Find(ulong player)
    {
        if (!loaded.ContainsKey(player))
        {
            var file = PathOf(player);
            if (!File.Exists(file))
            {
                return null;
            }

            var saved = File.ReadAllBytes(file);
            loaded[player] = (Read(saved), saved);
        }

        touched.Add(player);
        return loaded[player].Account;
    }

    public Account Create(ulong player)
    {
        var account = new Account { PlayerId = player };
        loaded[player] = (account, []);
        touched.Add(player);
        return account;
    }

    /// <summary>Every account there is, to look at only.</summary>
    public IEnumerable<Account> All() => (Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json") : [])
        .Select(file => loaded.TryGetValue(ulong.Parse(Path.GetFileNameWithoutExtension(file)), out var entry) ? entry.Account : Read(File.ReadAllBytes(file)));

    public bool IsNameTaken(string name) => All().Any(account => string.Equals(account.Info.nickname, name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Writes the accounts that have changed. A file is there whole or not at all.</summary>
    public void Commit()
    {
        foreach (var player in touched)
        {
            var (account, saved) = loaded[player];
            var now = JsonSerializer.SerializeToUtf8Bytes(account, options);
            if (!now.AsSpan().SequenceEqual(saved))
            {
                Directory.CreateDirectory(folder);
                var file = PathOf(player);
                File.WriteAllBytes(file + ".new", now);
                File.Move(file + ".new", file, true);
                loaded[player] = (account, now);
            }
        }

        touched.Clear();
    }

    /// <summary>Forgets what was done since the last commit.</summary>
    public void Rollback()
    {
        foreach (var player in touched)
        {
            if (loaded.Remove(player, out var entry) && entry.Saved.Length > 0)
            {
                loaded[player] = (Read(entry.Saved), entry.Saved);
            }
        }

        touched.Clear();
    }

    private static Account Read(byte[] saved) => JsonSerializer.Deserialize<Account>(saved, options);

    private string PathOf(ulong player) => Path.Combine(folder, player + ".json");

    /// <summary>A mod slot is written as its number.</summary>
    private sealed class SlotKeyConverter : JsonConverter<HeroInfoModSlotKey>
    {
        public override HeroInfoModSlotKey Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => new() { slotIndex = reader.GetInt32() };

        public override void Write(Utf8JsonWriter writer, HeroInfoModSlotKey value, JsonSerializerOptions options) => writer.WriteNumberValue(value.slotIndex);

        public override HeroInfoModSlotKey ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            new() { slotIndex = int.Parse(reader.GetString()) };

        public override void WriteAsPropertyName(Utf8JsonWriter writer, HeroInfoModSlotKey value, JsonSerializerOptions options) =>
            writer.WritePropertyName(value.slotIndex.ToString());
    }
}
