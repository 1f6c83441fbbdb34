/*
 * Deals with damage at two scales: a single record, and the whole file. For a file, the
 * constructor calls OpenWhole, and a null from it leads to BeginAnew, which moves the old file
 * away and fills a new one through Salvage. For a record, a caller that could not parse its bytes
 * hands them to PutAside, which swaps in what FromCopy finds. Both leave their account in Damage,
 * where a later one replaces an earlier.
 */
using System;
using System.IO;
using Common;
using Microsoft.Data.Sqlite;

namespace Gravenmoor.Servers;

// What cannot be read is put aside, and comes from the copy.
public sealed partial class RecordStore
{
    /// <summary>What was damaged and put aside since the start; null when all was well.</summary>
    public string Damage { get; private set; }

    /// <summary>A record that cannot be understood makes room for what the last copy has of it; its bytes are kept.</summary>
    /// <returns>What the copy has, if anything.</returns>
    public byte[] PutAside(string shelf, string key, byte[] data)
    {
        Damage = $"The record {shelf} {key} was damaged and put aside.";
        Log.Error(Damage);
        var older = FromCopy(shelf, key);
        // A copy with the very same bytes is just as damaged, so the record is removed instead of
        // restored.
        if (older.Data?.AsSpan().SequenceEqual(data) == true)
        {
            older = new StoredRecord(shelf, key, null);
        }

        // Both go in one transaction, so the bytes are never lost between the two. Copy leaves
        // shelves that start with "damaged " out of its check, so what lies there does not hold up
        // later copies.
        Write([new StoredRecord("damaged " + shelf, $"{key} {DateTime.UtcNow:yyyyMMddHHmmss}", data), older]);
        return older.Data;
    }

    /// <returns>Null for a damaged file.</returns>
    private static SqliteConnection OpenWhole(string file)
    {
        // SQLite takes an empty file for a new database and would find it whole; null has the last
        // copy read instead.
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
                // Errors outside the filter below, such as a locked file, go on to the caller:
                // they do not prove damage.
                return connection;
            }
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_ERROR)
        {
        }

        // The file has to be closed before BeginAnew moves it.
        connection?.Dispose();
        return null;
    }

    private void BeginAnew(bool isNew)
    {
        var damaged = isNew ? null : PutAside();
        connection = Connect(file);
        Execute(connection, layout);
        // The damaged file goes before the copy, as Salvage keeps what is already there: a record
        // found in both stays as the newer file has it.
        var kept = damaged == null ? 0 : Salvage(damaged);
        var older = Salvage(copy);
        if (damaged != null || older > 0)
        {
            Damage = damaged == null ? $"The servers' file was gone. {older} records were read from the last copy."
                : $"The servers' file was damaged. {kept} records were read from it, {older} from the last copy. It was put aside as {Path.GetFileName(damaged)}.";
            Log.Error(Damage);
        }
    }

    private string PutAside()
    {
        var aside = Path.Combine(Path.GetDirectoryName(file), $"damaged-{DateTime.UtcNow:yyyyMMddHHmmssfff}.db");
        // SQLite finds the log by the database's name, so it moves along under the new one. Writes
        // may stand in it alone.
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
            // Reads the table itself, so that a damaged index does not matter.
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
                // Also when reading breaks off: if row 501 throws, the 500 before it stay.
                transaction.Commit();
            }
        }
        catch (SqliteException e)
        {
            Log.Warning($"{Path.GetFileName(from)}: {e.Message}");
        }

        return taken;
    }

    private StoredRecord FromCopy(string shelf, string key)
    {
        // Copy replaces this file when it ends, so it is not opened before that.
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
}
