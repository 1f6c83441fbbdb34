using System;
using System.IO;
using System.Runtime.InteropServices;
using Common;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Gravenmoor.Servers;

// What the disk does not take, and what somebody has deleted, goes on in memory.
public sealed partial class RecordStore
{
    /// <summary>A table of the session goes before that of the file: whoever says "records" means it from then on.</summary>
    private const string takeIntoMemory = $"""
        CREATE TEMP TABLE records {columns};
        CREATE INDEX temp.names ON {byName};
        INSERT INTO temp.records SELECT shelf, key, name, data FROM main.records;
        """;

    private const string bringToDisk = """
        DELETE FROM main.records WHERE (shelf, key) NOT IN (SELECT shelf, key FROM temp.records);
        INSERT INTO main.records (shelf, key, name, data) SELECT shelf, key, name, data FROM temp.records WHERE true
            ON CONFLICT DO UPDATE SET data = excluded.data, name = excluded.name WHERE data <> excluded.data OR name IS NOT excluded.name;
        DROP TABLE temp.records;
        """;

    private const string writeAnew = $"""
        CREATE TABLE fresh.records {columns};
        CREATE INDEX fresh.names ON {byName};
        INSERT INTO fresh.records SELECT shelf, key, name, data FROM temp.records;
        """;

    /// <summary>Asks whether the name of the open file has gone to another one, or to none. Windows lets nobody do that.</summary>
    private const int hasMoved = 20;

    private volatile bool isInMemory;
    private bool isFull;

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

    private static bool IsOfDisk(SqliteException e) =>
        e.SqliteErrorCode is raw.SQLITE_FULL or raw.SQLITE_IOERR or raw.SQLITE_READONLY or raw.SQLITE_CANTOPEN;

    [LibraryImport("e_sqlite3", EntryPoint = "sqlite3_file_control", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Ask(sqlite3 connection, string database, int question, out int answer);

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
            isFull = e is SqliteException { SqliteErrorCode: raw.SQLITE_FULL };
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
}
