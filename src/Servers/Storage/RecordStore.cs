using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using System.Threading.Tasks;
using Common;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Gravenmoor.Servers;

/// <summary>A record as it is stored: on the shelf of its kind, under a key and, where somebody looks for it so, under a name.</summary>
/// <param name="Data">Null to remove it.</param>
public readonly record struct StoredRecord(string Shelf, string Key, byte[] Data, string Name = null);

/// <summary>All that the servers keep, in one file. Each write is there whole or not at all, whatever happens to the computer.</summary>
public sealed partial class RecordStore : IDisposable
{
    public const string FileName = "servers.db";
    public const string CopyName = "servers-copy.db";

    private const string layout = """
        CREATE TABLE IF NOT EXISTS records (shelf TEXT NOT NULL, key TEXT NOT NULL, name TEXT, data BLOB NOT NULL, UNIQUE (shelf, key));
        CREATE INDEX IF NOT EXISTS names ON records (shelf, name, key) WHERE name IS NOT NULL;
        """;

    /// <summary>A table of the session goes before that of the file: whoever says "records" means it from then on.</summary>
    private const string takeIntoMemory = """
        CREATE TEMP TABLE records (shelf TEXT NOT NULL, key TEXT NOT NULL, name TEXT, data BLOB NOT NULL, UNIQUE (shelf, key));
        CREATE INDEX temp.names ON records (shelf, name, key) WHERE name IS NOT NULL;
        INSERT INTO temp.records SELECT shelf, key, name, data FROM main.records;
        """;

    private const string bringToDisk = """
        DELETE FROM main.records WHERE (shelf, key) NOT IN (SELECT shelf, key FROM temp.records);
        INSERT INTO main.records (shelf, key, name, data) SELECT shelf, key, name, data FROM temp.records WHERE true
            ON CONFLICT DO UPDATE SET data = excluded.data, name = excluded.name WHERE data <> excluded.data OR name IS NOT excluded.name;
        DROP TABLE temp.records;
        """;

    private const string writeAnew = """
        CREATE TABLE fresh.records (shelf TEXT NOT NULL, key TEXT NOT NULL, name TEXT, data BLOB NOT NULL, UNIQUE (shelf, key));
        CREATE INDEX fresh.names ON records (shelf, name, key) WHERE name IS NOT NULL;
        INSERT INTO fresh.records SELECT shelf, key, name, data FROM temp.records;
        """;

    /// <summary>Bytes by which friends' accounts do not grow unnoticed: one has some twenty thousand.</summary>
    private const long muchMore = 100 << 20;

    /// <summary>Whether the file that is open is no longer the one of its name. On Windows it always is.</summary>
    private const int hasMoved = 20;

    private static readonly TimeSpan flushInterval = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan firstCopy = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan copyInterval = TimeSpan.FromMinutes(20);

    private readonly Lock oneAtATime = new();
    private readonly string file;
    private readonly string copy;
    private readonly CancellationTokenSource ending = new();
    private readonly Task upkeep;
    private Task copying = Task.CompletedTask;
    private SqliteConnection connection;

    /// <summary>By which the disk is waited for while requests go on.</summary>
    private SqliteConnection flushing;
    private volatile bool isWritten;
    private volatile bool isInMemory;
    private bool isFull;

    /// <summary>Opens the file of the folder. A damaged one is put aside; what can still be read of it comes into a new one, and the rest from the copy that was made at the last start.</summary>
    public RecordStore(string folder)
    {
        Directory.CreateDirectory(folder);
        file = Path.Combine(folder, FileName);
        copy = Path.Combine(folder, CopyName);
        var isNew = !File.Exists(file);
        connection = isNew ? null : OpenWhole(file);
        if (connection == null)
        {
            var damaged = isNew ? null : PutAside();
            connection = Connect(file);
            Execute(connection, layout);
            var kept = damaged == null ? 0 : Salvage(damaged);
            var older = Salvage(copy);
            if (damaged != null || older > 0)
            {
                Damage = $"The servers' file was damaged. {kept} records were read from it, {older} from the copy of the last start."
                    + (damaged == null ? "" : $" It was put aside as {Path.GetFileName(damaged)}.");
                Log.Error(Damage);
            }
        }

        KeepToOwner(file);
        if (!isNew)
        {
            copying = Task.Run(Copy);
        }

        flushing = Connect(file);
        upkeep = Task.Run(Keep);
    }

    /// <summary>What was damaged and put aside since the start; null when all was well.</summary>
    public string Damage { get; private set; }

    /// <summary>The disk is full or locked: all goes on in memory, and is written as soon as it can be.</summary>
    public bool WaitsForDisk => isInMemory;

    /// <summary>To how many pages the file may grow. What goes beyond waits, as it does on a full disk; tests make one so.</summary>
    public int MostPages
    {
        set
        {
            lock (oneAtATime)
            {
                Execute(connection, $"PRAGMA main.max_page_count = {value}");
            }
        }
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

    /// <summary>Has all that was written reach the disk at once, not within a second.</summary>
    public void Sync()
    {
        try
        {
            using var log = File.OpenHandle(file + "-wal", FileMode.Open, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(log);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning(e.Message);
        }
    }

    /// <summary>A record that cannot be understood makes room for what the copy of the last start has of it; its bytes are kept.</summary>
    /// <returns>What the copy has, if anything.</returns>
    public byte[] PutAside(string shelf, string key, byte[] data)
    {
        Damage = $"The record {shelf} {key} was damaged and put aside.";
        Log.Error(Damage);
        var older = FromCopy(shelf, key);
        if (older.Data?.AsSpan().SequenceEqual(data) == true)
        {
            older = new StoredRecord(shelf, key, null);
        }

        Write([new StoredRecord("damaged " + shelf, $"{key} {DateTime.UtcNow:yyyyMMddHHmmss}", data), older]);
        return older.Data;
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

    private static bool IsOfDisk(SqliteException e) =>
        e.SqliteErrorCode is SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR or SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_CANTOPEN;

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

    private void GoOnInMemory(string reason)
    {
        Log.Warning($"The servers go on in memory until their file can be written: {reason}");
        ExecuteTogether(takeIntoMemory);
        isInMemory = true;
    }

    /// <returns>False when something is in memory alone.</returns>
    private bool BringToDisk()
    {
        _ = Ask(connection.Handle, "main", hasMoved, out var isGone);
        if (!isInMemory)
        {
            if (isGone == 0)
            {
                return true;
            }

            // Only who has it open still sees it.
            GoOnInMemory("it was deleted or moved.");
        }

        try
        {
            if (isGone == 0)
            {
                ExecuteTogether(bringToDisk);
            }
            else
            {
                WriteAnew();
            }

            (isInMemory, isFull, isWritten) = (false, false, true);
            Log.Warning($"The servers' file is written again, and has everything: {file}");
            return true;
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            isFull = e is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL };
            return false;
        }
    }

    private void WriteAnew()
    {
        var fresh = file + ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(file));
        File.Delete(fresh);
        using (var attach = Prepare("ATTACH $1 AS fresh", fresh))
        {
            attach.ExecuteNonQuery();
        }

        try
        {
            ExecuteTogether(writeAnew);
        }
        finally
        {
            Execute(connection, "DETACH fresh");
        }

        flushing.Dispose();
        connection.Dispose();

        // A log that is left would be taken for the new file's.
        File.Delete(file + "-wal");
        File.Delete(file + "-shm");
        KeepToOwner(fresh);
        if (File.Exists(file))
        {
            var other = $"{file}.{DateTime.UtcNow:yyyyMMddHHmmss}";
            File.Move(file, other);
            Log.Error($"Another file was put in the place of the servers' one while they ran. It is now {other}: end them before you put it back.");
        }

        File.Move(fresh, file);
        connection = Connect(file);
        flushing = Connect(file);
    }

    /// <summary>All of it or, when it throws, nothing.</summary>
    private void ExecuteTogether(string text)
    {
        using var transaction = connection.BeginTransaction();
        Execute(connection, text);
        transaction.Commit();
    }

    [LibraryImport("e_sqlite3", EntryPoint = "sqlite3_file_control", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Ask(sqlite3 connection, string database, int question, out int answer);

    private static long SizeOf(string file) => new FileInfo(file) is { Exists: true } found ? found.Length : 0;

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

    /// <returns>Null for a damaged file.</returns>
    private static SqliteConnection OpenWhole(string file)
    {
        if (new FileInfo(file).Length == 0)
        {
            return null;
        }

        SqliteConnection connection = null;
        try
        {
            connection = Connect(file);
            using var check = connection.CreateCommand();
            check.CommandText = "PRAGMA quick_check(1)";
            if ((string)check.ExecuteScalar() == "ok")
            {
                Execute(connection, layout);
                return connection;
            }
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_ERROR)
        {
        }

        connection?.Dispose();
        return null;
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

    private StoredRecord FromCopy(string shelf, string key)
    {
        copying.Wait();
        try
        {
            if (File.Exists(copy))
            {
                using var old = Connect(copy);
                using var command = old.CreateCommand();
                command.CommandText = "SELECT data, name FROM records WHERE shelf = $1 AND key = $2";
                Fill(command, [shelf, key]);
                using var reader = command.ExecuteReader();
                if (reader.Read())
                {
                    return new StoredRecord(shelf, key, (byte[])reader.GetValue(0), reader.GetValue(1) as string);
                }
            }
        }
        catch (SqliteException e)
        {
            Log.Warning($"The copy cannot be read either: {e.Message}");
        }

        return new StoredRecord(shelf, key, null);
    }

    private string PutAside()
    {
        var aside = Path.Combine(Path.GetDirectoryName(file), $"damaged-{DateTime.UtcNow:yyyyMMddHHmmssfff}.db");
        foreach (var part in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(file + part))
            {
                File.Move(file + part, aside + part);
            }
        }

        return aside;
    }

    /// <summary>Takes over each record that can be read and is not there yet.</summary>
    private int Salvage(string from)
    {
        if (!File.Exists(from))
        {
            return 0;
        }

        var taken = 0;
        try
        {
            using var old = Connect(from);
            using var all = old.CreateCommand();
            all.CommandText = "SELECT shelf, key, name, data FROM records NOT INDEXED";
            using var reader = all.ExecuteReader();
            using var transaction = connection.BeginTransaction();
            try
            {
                while (reader.Read())
                {
                    using var insert = connection.CreateCommand();
                    insert.Transaction = transaction;
                    insert.CommandText = "INSERT OR IGNORE INTO records (shelf, key, name, data) VALUES ($1, $2, $3, $4)";
                    Fill(insert, [reader.GetValue(0), reader.GetValue(1), reader.GetValue(2), reader.GetValue(3)]);
                    taken += insert.ExecuteNonQuery();
                }
            }
            finally
            {
                transaction.Commit();
            }
        }
        catch (SqliteException e)
        {
            Log.Warning($"{Path.GetFileName(from)}: {e.Message}");
        }

        return taken;
    }

    /// <summary>
    /// Has what was written reach the disk within a second: were each request to wait for that, a hundred a second would be the most.
    /// A power cut takes the last second from all alike, but for what <see cref="Sync"/> has seen to. A first session has its copy soon, which may hold nobody yet, and the next ones after ever longer times; later sessions renew it now and then.
    /// </summary>
    private async Task Keep()
    {
        var (hasLog, hasChanged) = (false, false);

        // Not by the calendar: that of a small computer may jump by years once it has a network.
        var sinceCopy = Stopwatch.StartNew();
        var pause = File.Exists(copy) ? copyInterval : firstCopy;
        var (sinceTold, toldSize) = (Stopwatch.StartNew(), SizeOf(file));
        while (!ending.IsCancellationRequested)
        {
            await Task.Delay(flushInterval, ending.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            lock (oneAtATime)
            {
                if (!BringToDisk())
                {
                    continue;
                }
            }

            var written = isWritten;
            isWritten = false;
            if (written || hasLog)
            {
                try
                {
                    // Once it is quiet all stands in the file alone.
                    Execute(flushing, written ? "PRAGMA wal_checkpoint(PASSIVE)" : "PRAGMA wal_checkpoint(TRUNCATE)");
                }
                catch (SqliteException e)
                {
                    Log.Warning($"The servers' file waits to be written: {e.Message}");
                }
            }

            if (SizeOf(file) is var size && size > toldSize + muchMore)
            {
                Log.Warning($"The accounts have grown by {(size - toldSize) >> 20} MB within {sinceTold.Elapsed.TotalHours:0.0} hours, to {size >> 20} MB. A friend needs about 0.02 MB: somebody may be filling the disk.");
                toldSize = size;
                sinceTold.Restart();
            }

            hasLog = written;
            hasChanged |= written;
            if (hasChanged && sinceCopy.Elapsed > pause)
            {
                (hasChanged, pause) = (false, pause * 2 < copyInterval ? pause * 2 : copyInterval);
                sinceCopy.Restart();
                await copying;
                copying = Task.Run(Copy);
            }
        }
    }

    private void Copy()
    {
        try
        {
            File.Delete(copy + ".new");
            using var source = Connect(file, SqliteOpenMode.ReadWrite);
            using var command = source.CreateCommand();

            // While a record is damaged, the older copy is the one that has it.
            command.CommandText = "SELECT EXISTS (SELECT 1 FROM records WHERE shelf <> 'keys' AND shelf NOT LIKE 'damaged %' AND NOT json_valid(CAST(data AS TEXT)))";
            if ((long)command.ExecuteScalar() != 0)
            {
                return;
            }

            command.CommandText = "VACUUM INTO $1";
            Fill(command, [copy + ".new"]);
            command.ExecuteNonQuery();
            KeepToOwner(copy + ".new");
            File.Move(copy + ".new", copy, true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"No copy of the servers' file was made: {e.Message}");

            // Half a copy would take the last place on a full disk.
            FSOperator.Delete(copy + ".new");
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
