using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Common;

namespace Gravenmoor.Servers;

/// <summary>Records of one kind, each under its key. They are read when they are asked for, and in memory until the request that asked has ended, or a little longer.</summary>
/// <param name="nameOf">By what else records are looked for.</param>
/// <param name="mostBytes">A record that is as long may only shrink.</param>
public sealed class Shelf<T>(RecordStore records, string shelf, Func<T, string> nameOf = null, int mostBytes = int.MaxValue) where T : class, new()
{
    private const int mostLong = 30;

    /// <summary>Not worth keeping.</summary>
    private static readonly byte[] blank = RecordJson.Write(new T());

    private readonly Pieces pieces = new(records, shelf);

    /// <summary>What has been read since the last release, and as what; an empty one is not stored yet.</summary>
    private readonly Dictionary<string, (T Record, byte[] Saved)> open = [];

    /// <summary>Records of requests that have ended, for the next ones.</summary>
    private readonly Dictionary<string, (T Record, byte[] Saved)> kept = [];

    public List<string> Keys => [.. open.Keys.Union(records.Keys(shelf))];

    public IEnumerable<T> All => Keys.Select(Find).Where(static record => record != null);

    /// <returns>Null when there is none.</returns>
    public T Find(string key)
    {
        if (key == null)
        {
            return null;
        }

        if (open.TryGetValue(key, out var known))
        {
            return known.Record;
        }

        if (kept.Remove(key, out var entry))
        {
            open[key] = entry;
            return entry.Record;
        }

        var saved = ReadWhole(key);
        Budget.Work.Read(saved?.Length ?? 0);
        var record = Read(ref saved);
        if (saved != null && record == null)
        {
            pieces.Mend(key);
            saved = ReadWhole(key);
            record = Read(ref saved);
        }

        if (saved != null && record == null)
        {
            saved = records.PutAside(shelf, key, saved);
            record = Read(ref saved);
        }

        if (record != null)
        {
            open[key] = (record, saved);
        }

        return record;
    }

    /// <summary>The record, a new one when there was none.</summary>
    public T Open(string key)
    {
        if (Find(key) is { } found)
        {
            return found;
        }

        var record = new T();
        Put(key, record);
        return record;
    }

    public void Put(string key, T record) => open[key] = (record, open.GetValueOrDefault(key).Saved ?? []);

    public IEnumerable<T> Named(string name) => records.KeysNamed(shelf, name).Select(Find).Where(static record => record != null);

    /// <summary>Takes records away at once.</summary>
    public void Remove(params IReadOnlyCollection<string> keys)
    {
        records.Write([.. keys.Select(key => new StoredRecord(shelf, key, null)), .. keys.SelectMany(pieces.Remove)]);
        foreach (var key in keys)
        {
            open.Remove(key);
            kept.Remove(key);
        }
    }

    /// <summary>Writes those that have changed, all at once.</summary>
    /// <exception cref="ServiceException">One has grown too long; nothing is written.</exception>
    public void Save()
    {
        var changed = new List<StoredRecord>();
        foreach (var (key, (record, saved)) in open)
        {
            var now = RecordJson.Write(record);
            if (!now.AsSpan().SequenceEqual(saved.Length == 0 ? blank : saved))
            {
                if (now.Length > mostBytes && now.Length > saved.Length)
                {
                    throw new ServiceException(413, "no more room");
                }

                Budget.Work.Keep(now.Length - saved.Length, saved.Length == 0);
                changed.Add(new StoredRecord(shelf, key, now, nameOf?.Invoke(record)));
            }
        }

        if (changed.Count > 0)
        {
            records.Write([.. changed.SelectMany(record => pieces.Split(record, open[record.Key].Saved))]);
            changed.ForEach(record => open[record.Key] = (open[record.Key].Record, record.Data));
        }
    }

    /// <summary>Ends a request whose changes are saved: what it has read stays at hand.</summary>
    /// <param name="most">With more than so many all are forgotten.</param>
    public void Keep(int most)
    {
        if (kept.Count > most)
        {
            kept.Clear();
        }

        foreach (var (key, entry) in open)
        {
            kept[key] = entry;
        }

        open.Clear();
    }

    /// <summary>The same for records of which most are short: the few long ones stay at hand, for it takes long to read them.</summary>
    public void KeepLong()
    {
        if (kept.Count > mostLong)
        {
            kept.Clear();
        }

        foreach (var (key, entry) in open)
        {
            if (Pieces.IsLong(entry.Saved))
            {
                kept[key] = entry;
            }
        }

        open.Clear();
    }

    /// <summary>Nobody will ask for it soon.</summary>
    public void Forget(string key) => kept.Remove(key);

    /// <summary>Forgets what was read, with all changes that were not saved.</summary>
    public void Release() => open.Clear();

    private byte[] ReadWhole(string key) => records.Read(shelf, key) is { } saved ? Pieces.Has(saved) ? pieces.Join(key) : saved : null;

    private static T Read(ref byte[] saved)
    {
        try
        {
            return saved == null ? null : RecordJson.Read<T>(ref saved);
        }
        catch (JsonException e)
        {
            Log.Warning(e.Message);
            return null;
        }
    }
}
