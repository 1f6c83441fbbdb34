using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Common;
using Microsoft.Data.Sqlite;

namespace Gravenmoor.Servers;

/// <summary>A record as it is stored: on the shelf of its kind, under a key and, where somebody looks for it so, under a name.</summary>
/// <param name="Data">Null to remove it.</param>
public readonly record struct StoredRecord(string Shelf, string Key, byte[] Data, string Name = null);

/// <summary>All that the servers keep, in one file. Each write is there whole or not at all, whatever happens to the computer.</summary>
/// <remarks>Told in parts: a disk that takes nothing in RecordStore.Memory, damage in RecordStore.Damage, when all reaches the disk and is copied in RecordStore.Upkeep.</remarks>
public sealed partial class RecordStore : IDisposable
{
    public const string FileName = "servers.db";

    private const string columns = "(shelf TEXT NOT NULL, key TEXT NOT NULL, name TEXT, data BLOB NOT NULL, UNIQUE (shelf, key))";
    private const string byName = "records (shelf, name, key) WHERE name IS NOT NULL";

    private const string layout = $"""
        CREATE TABLE IF NOT EXISTS records {columns};
        CREATE INDEX IF NOT EXISTS names ON {byName};
        """;

    private readonly Lock oneAtATime = new();
    private readonly string file;
    private SqliteConnection connection;

    /// <summary>Opens the file of the folder. A damaged one is put aside; what can still be read of it comes into a new one, and the rest from the last copy.</summary>
    public RecordStore(string folder)
    {
        Directory.CreateDirectory(folder);
        file = Path.Combine(folder, FileName);
        copy = Path.Combine(folder, CopyName);
        var isNew = !File.Exists(file);
        connection = isNew ? null : OpenWhole(file);
        if (connection == null)
        {
            BeginAnew(isNew);
        }

        KeepToOwner(file);
        if (!isNew)
        {
            copying = Task.Run(Copy);
        }

        flushing = Connect(file);
        upkeep = Task.Run(Keep);
    }

    public byte[] Read(string shelf, string key) => (byte[])First("SELECT data FROM records WHERE shelf = $1 AND key = $2", shelf, key);

    public List<string> Keys(string shelf) => All("SELECT key FROM records WHERE shelf = $1", shelf);

    /// <summary>In the order in which they were first written.</summary>
    public List<StoredRecord> Named(string shelf, string name)
    {
        lock (oneAtATime)
        {
            using var command = Prepare("SELECT key, data FROM records WHERE shelf = $1 AND name = $2 ORDER BY rowid", shelf, name);
            using var reader = command.ExecuteReader();
            var found = new List<StoredRecord>();
            while (reader.Read())
            {
                found.Add(new StoredRecord(shelf, reader.GetString(0), (byte[])reader.GetValue(1), name));
            }

            return found;
        }
    }

    public List<string> KeysNamed(string shelf, string name) => All("SELECT key FROM records WHERE shelf = $1 AND name = $2", shelf, name);

    /// <summary>Those whose names hold a text, with nothing but letters and digits counted. Who is called just so comes first.</summary>
    public List<string> KeysLike(string shelf, string text, int most) =>
        All("SELECT key FROM records WHERE shelf = $1 AND name IS NOT NULL AND instr(letters(name), $2) > 0 ORDER BY length(name) LIMIT $3", shelf, text, most);

    /// <summary>Where keys are numbers, the highest; 0 when there is none.</summary>
    public long HighestKey(string shelf) => (long)First("SELECT coalesce(max(CAST(key AS INTEGER)), 0) FROM records WHERE shelf = $1", shelf);

    public long HighestName(string shelf) => (long)First("SELECT coalesce(max(CAST(name AS INTEGER)), 0) FROM records WHERE shelf = $1", shelf);

    /// <summary>All of them or, when it throws, none.</summary>
    public void Write(IReadOnlyCollection<StoredRecord> records)
    {
        lock (oneAtATime)
        {
            try
            {
                WriteTogether(records);
            }
            catch (SqliteException e) when (!isInMemory && IsOfDisk(e))
            {
                GoOnInMemory(e.Message);
                WriteTogether(records);
            }
        }
    }

    public void Dispose()
    {
        ending.Cancel();
        upkeep.Wait();
        copying.Wait();
        lock (oneAtATime)
        {
            if (!BringToDisk() && !(isFull && FSOperator.Delete(copy) && BringToDisk()))
            {
                Log.Error("What the servers had only in memory is lost.");
            }

            flushing.Dispose();
            connection.Dispose();
        }
    }

    private void WriteTogether(IReadOnlyCollection<StoredRecord> records)
    {
        using var transaction = connection.BeginTransaction();
        foreach (var (shelf, key, data, name) in records)
        {
            using var command = data == null
                ? Prepare("DELETE FROM records WHERE shelf = $1 AND key = $2", shelf, key)
                : Prepare("INSERT INTO records (shelf, key, data, name) VALUES ($1, $2, $3, $4) ON CONFLICT DO UPDATE SET data = excluded.data, name = excluded.name", shelf, key, data, name);
            command.Transaction = transaction;
            command.ExecuteNonQuery();
        }

        transaction.Commit();
        isWritten = true;
    }

    private static void KeepToOwner(string file)
    {
        if (!OperatingSystem.IsWindows())
        {
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
    }

    private static SqliteConnection Connect(string file, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, Mode = mode }.ToString());
        try
        {
            connection.Open();
            Execute(connection, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 10000; PRAGMA temp_store = MEMORY;");
            connection.CreateFunction("letters", static (string name) => Brindlex.KMBFriendsManager.SearchedName(name), true);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private static void Execute(SqliteConnection connection, string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    private static void Fill(SqliteCommand command, object[] values)
    {
        for (var i = 0; i < values.Length; i++)
        {
            command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        }
    }

    private object First(string text, params object[] values)
    {
        lock (oneAtATime)
        {
            using var command = Prepare(text, values);
            return command.ExecuteScalar();
        }
    }

    private List<string> All(string text, params object[] values)
    {
        lock (oneAtATime)
        {
            using var command = Prepare(text, values);
            using var reader = command.ExecuteReader();
            var found = new List<string>();
            while (reader.Read())
            {
                found.Add(reader.GetString(0));
            }

            return found;
        }
    }

    private SqliteCommand Prepare(string text, params object[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = text;
        Fill(command, values);
        return command;
    }
}
