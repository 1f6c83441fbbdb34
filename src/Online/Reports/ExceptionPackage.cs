/*
 * Packs a report's log and battle records into a zip and builds the multipart form that carries
 * the zip with details of the build and the device. Create comes first and gives the path, which
 * the caller has to keep in exPackagePath, because Form reads the zip from there. The limit
 * MostBytes is not checked here but by ExceptionUploader before it asks for the form.
 */
using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Net.Http;
using System.Text;
using Common;
using MarlowNet;

namespace Brindlex;

/// <summary>The evidence of one report as a zip file, and the form in which it is sent.</summary>
internal static class ExceptionPackage
{
    /// <summary>A package of this size is not sent.</summary>
    public const int MostBytes = 4 << 20;

    /// <summary>
    /// 67,108,864 bytes before compression; a file of just this size is still packed, a larger one
    /// is passed over.
    /// </summary>
    private const int LargestFile = 64 << 20;
    private const string unknown = "2333";

    /// <returns>The package's path, or nothing when no evidence is left.</returns>
    public static string Create(ExceptionReportData report, string folder)
    {
        Log.Info("PackageExceptionReportData Begin ");
        string[] evidence = [report.logFile, .. report.recordFilesPath, .. report.recordBinFilesPath];
        Log.Info("PackageExceptionReportData Point1 ");
        // File.Exists is false for an empty path too, which drops the empty record paths that
        // Battle gives by default. Distinct keeps a path named twice from being packed twice.
        var files = evidence.Where(File.Exists).Distinct().ToArray();
        Log.Info($"PackageExceptionReportData Point2 {files.Length > 0}");
        var package = files.Length > 0 ? Path.Combine(folder, report.fileCreateTime + ".zip") : "";
        if (files.Length > 0)
        {
            Directory.CreateDirectory(folder);
            Zip(files, package);
            Log.Info("PackageExceptionReportData Point3 ");
        }

        Log.Info("PackageExceptionReportData Done ");
        return package;
    }

    private static void Zip(string[] files, string package)
    {
        var start = Stopwatch.GetTimestamp();
        // Disposal at the end of the method writes the zip's directory, so the package is complete
        // only after Zip returns. File.Create overwrites what an earlier try left under this name.
        using var zip = new ZipArchive(File.Create(package), ZipArchiveMode.Create);
        Log.Info($"zip time point1 {Seconds()}");
        foreach (var file in files)
        {
            // The log of this very start is still written to.
            using var from = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
            if (from.Length <= LargestFile)
            {
                var entry = zip.CreateEntry(Path.GetFileName(file));
                // Has to be set before Open: in Create mode an entry's time can no longer be
                // changed once it has been opened for writing.
                entry.LastWriteTime = File.GetCreationTime(file);
                using var to = entry.Open();
                from.CopyTo(to);
                Log.Info($"zip time point2, file name {entry.Name} {Seconds()}");
            }
        }

        Log.Info($"zip time point3 {Seconds()}");

        double Seconds() => Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    public static MultipartFormDataContent Form(ExceptionReportData report)
    {
        var form = new MultipartFormDataContent("---------------------------" + DateTime.UtcNow.Ticks.ToString("x", CultureInfo.InvariantCulture));
        Add("gid", BuildVersionConfig.Instance.dumpGameId);
        Add("gameversion", report.gameVersion);
        // The battle noted last stands for all of them.
        Add("SvrIP", report.battleIDs.Count > 0 ? report.battleIDs[^1] : unknown);
        Add("model", Environment.MachineName);
        Add("osversion", Environment.OSVersion.VersionString);
        Add("uuid", report.uuid);
        // Bytes to mebibytes: 8,589,934,592 becomes "8192".
        Add("memory", (GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20).ToString(CultureInfo.InvariantCulture));
        Add("disk", unknown);
        Add("Battery", "-1");
        Add("NetWork", Hosts.HasNetwork ? "ReachableViaLocalAreaNetwork" : "NotReachable");
        Add("GameState", Environment.MachineName);
        Add("logtype", report.logtype);
        // The whole zip is read into memory, which the limit checked by the caller keeps below 4
        // MiB.
        var package = new ByteArrayContent(File.ReadAllBytes(report.exPackagePath));
        package.Headers.ContentType = new("application/octet-stream");
        form.Add(package, "\"dump\"", $"\"{Path.GetFileName(report.exPackagePath)}\"");
        return form;

        // The service reads names in quotes, and texts without a type.
        void Add(string name, string value)
        {
            var text = new ByteArrayContent(Encoding.UTF8.GetBytes(value));
            form.Add(text, $"\"{name}\"");
        }
    }
}
