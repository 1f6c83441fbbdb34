using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Common;
using Microsoft.Data.Sqlite;

namespace Gravenmoor.Servers;

// What was written reaches the disk, and is copied now and then.
public sealed partial class RecordStore
{
    public const string CopyName = "servers-copy.db";

    /// <summary>Bytes by which friends' accounts do not grow unnoticed: one has some twenty thousand.</summary>
    private const long muchMore = 100 << 20;

    private static readonly TimeSpan flushInterval = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan firstCopy = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan copyInterval = TimeSpan.FromMinutes(20);

    private readonly string copy;
    private readonly CancellationTokenSource ending = new();
    private readonly Task upkeep;
    private Task copying = Task.CompletedTask;

    /// <summary>By which the disk is waited for while requests go on.</summary>
    private SqliteConnection flushing;

    private volatile bool isWritten;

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

    private static long SizeOf(string file) => new FileInfo(file) is { Exists: true } found ? found.Length : 0;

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
}
