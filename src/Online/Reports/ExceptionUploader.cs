/*
 * Keeps one record of the running start and packs and uploads the records of earlier ones.
 * MoveLastData has to run first: it sets folder, moves the old record from lastException into the
 * exception folder and begins a new one. From then on AddReportError adds to that record and
 * WriteChanges saves it, while CheckUploadFile goes through the exception folder, so the running
 * start's own record is not sent. The lock gate guards the record and the two flags; files are
 * written outside it.
 */
using System;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>
/// Notes what goes wrong and where the log and the battle's records lie; at a later start it sends them to whoever
/// runs the servers. Starts without trouble leave nothing behind.
/// </summary>
public sealed class ExceptionUploader
{
    private static readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(60) };

    private readonly Lock gate = new();
    private string folder;
    private ExceptionReportData lastExceptionReportData;
    private bool writing;
    private bool changed;

    public static ExceptionUploader Instance { get; } = new();

    /// <summary>Id and records of the battle that runs.</summary>
    public Func<(ulong Id, string Record, string Trace)> Battle { get; set; } = static () => (0, "", "");

    private string CurrentRecord => Path.Combine(folder, "lastException");

    private string StoredRecords => Path.Combine(folder, "exception");

    /// <summary>Puts the record of the start before aside and begins one for this start.</summary>
    /// <param name="initTime">Of this start, as 14 digits.</param>
    public void MoveLastData(string dataFolder, string initTime, string logFile)
    {
        folder = dataFolder;
        Log.Info("MoveLastData Begin");
        try
        {
            Directory.CreateDirectory(StoredRecords);
            // A missing or unreadable record, or one without a time, is not moved, since the time
            // makes up its new name.
            if (Read(CurrentRecord) is { fileCreateTime.Length: > 0 } last)
            {
                Write(RecordFile(last), last);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"MoveLastData: {e.Message}");
        }

        lock (gate)
        {
            lastExceptionReportData = new ExceptionReportData
            {
                fileCreateTime = initTime,
                logFile = logFile,
                gameVersion = BuildVersionConfig.Instance.version,
            };
            changed = true;
        }

        WriteChanges();
        Log.Info("MoveLastData Done");
    }

    /// <summary>Called on any thread, for every error that is logged and when devices disagree about a battle.</summary>
    public void AddReportError(string logtype)
    {
        var (id, record, trace) = Battle();
        _AddReportError(id, record, trace, logtype);
    }

    public void _AddReportError(ulong battleID, string recordFilePath, string recordBinFilePath, string logtype)
    {
        lock (gate)
        {
            // Errors logged before MoveLastData has made a record are dropped.
            if (lastExceptionReportData is not { } report)
            {
                return;
            }

            var id = battleID.ToString();
            // A known id or a known record path is enough for nothing to be added. The three lists
            // grow together, so one index means the same battle in each. Outside a battle the
            // default gives id "0" and empty paths, which are noted once.
            var added = !report.battleIDs.Contains(id) && !report.recordFilesPath.Contains(recordFilePath);
            if (added)
            {
                report.battleIDs.Add(id);
                report.recordFilesPath.Add(recordFilePath);
                report.recordBinFilesPath.Add(recordBinFilePath);
            }

            // From "none", an error gives "lua" and a disagreement then gives "java", which no
            // later call changes. A further "lua" for a known battle returns without a write; for
            // a new battle the added entry is saved and "java" stays.
            if (report.logtype != logtype && report.logtype != ExceptionReportData.unsync)
            {
                report.logtype = logtype;
            }
            else if (!added)
            {
                return;
            }

            report.uuid = MatchmakingManager.Instance?.GetPlayerName() ?? "";
            changed = true;
        }

        WriteChanges();
    }

    /// <summary>Writes without the lock: a file that cannot be written is logged, and the log may wait for this very lock.</summary>
    private void WriteChanges()
    {
        lock (gate)
        {
            if (writing)
            {
                return;
            }

            writing = true;
        }

        while (true)
        {
            byte[] record;
            lock (gate)
            {
                // With nothing changed, writing falls to false under the same lock and the loop
                // ends. If another thread sets changed during the file write, it returns at once
                // because writing is true, and the next round here writes its change. The record
                // is turned into bytes under the lock too, so its lists cannot change meanwhile.
                writing = changed;
                if (!changed)
                {
                    return;
                }

                changed = false;
                record = SaveFile.Write(lastExceptionReportData);
            }

            Storage_Local.Write(CurrentRecord, record);
        }
    }

    /// <summary>Sends what earlier starts left behind, newest first.</summary>
    /// <param name="uploadURL">The dump service.</param>
    /// <returns>Whether it has taken any.</returns>
    public async Task<bool> CheckUploadFile(string uploadURL)
    {
        if (folder == null)
        {
            return false;
        }

        Log.Info("CheckUploadFile Begin " + StoredRecords);
        var taken = false;
        // The names share one prefix followed by 14 digits, so falling ordinal order is newest
        // first. Each file has its own try, so a file error is logged and the rest still get their
        // turn.
        foreach (var file in new DirectoryInfo(StoredRecords).GetFiles().OrderByDescending(static file => file.Name, StringComparer.Ordinal))
        {
            try
            {
                if (Read(file.FullName) is { } report)
                {
                    taken |= await Check(file.FullName, report, uploadURL);
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Warning($"CheckUploadFile {file.Name}: {e.Message}");
            }
        }

        Log.Info("CheckUploadFile Done");
        return taken;
    }

    private async Task<bool> Check(string file, ExceptionReportData report, string uploadURL)
    {
        if (report.logtype is "" or ExceptionReportData.nothing)
        {
            Forget(file, report);
            return false;
        }

        if (report.exPackagePath.Length == 0)
        {
            // The path is saved before the upload, so after a failed sending the next try reuses
            // this zip instead of packing again.
            report.exPackagePath = ExceptionPackage.Create(report, Path.Combine(folder, "ex_package"));
            Write(file, report);
        }

        Log.Info("CheckUploadFile Point1 " + report.exPackagePath);

        // Without evidence there is nothing to look into, and too much of it is refused.
        var sends = report.exPackagePath.Length > 0 && new FileInfo(report.exPackagePath).Length < ExceptionPackage.MostBytes;
        var taken = sends && await Upload(report, uploadURL);
        // A refused or failed upload keeps both files for a later try. A package of 4,194,304
        // bytes or more, or a report without evidence, would fare no better later and is deleted
        // unsent.
        if (taken || !sends)
        {
            Forget(file, report);
        }

        return taken;
    }

    private static async Task<bool> Upload(ExceptionReportData report, string uploadURL)
    {
        Log.Info("UploadFile begin" + report.exPackagePath);
        // A timeout arrives as TaskCanceledException, and an address that is not absolute as
        // InvalidOperationException; both count as not sent. Errors in reading the package pass on
        // to CheckUploadFile.
        try
        {
            using var form = ExceptionPackage.Form(report);
            Log.Info("UploadFile " + report.exPackagePath);
            using var answer = await client.PostAsync(uploadURL, form);
            Log.Info("UploadFile done");
            return answer.IsSuccessStatusCode;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or InvalidOperationException)
        {
            Log.Warning($"report not sent: {e.Message}");
            return false;
        }
    }

    private static void Forget(string file, ExceptionReportData report)
    {
        // An empty path would make File.Delete throw. The package goes first, because the record
        // holds its path and is needed to find it again.
        if (report.exPackagePath.Length > 0)
        {
            File.Delete(report.exPackagePath);
        }

        File.Delete(file);
    }

    private string RecordFile(ExceptionReportData report) => Path.Combine(StoredRecords, "gvex" + report.fileCreateTime);

    /// <summary>
    /// Null stands for a missing file as well as for one that SaveFile cannot open; both callers
    /// pass over it.
    /// </summary>
    private static ExceptionReportData Read(string file) =>
        File.Exists(file) && SaveFile.TryOpen(File.ReadAllBytes(file), out var text) ? SaveText.Read<ExceptionReportData>(text) : null;

    private static void Write(string file, ExceptionReportData report) => Storage_Local.Write(file, SaveFile.Write(report));
}
