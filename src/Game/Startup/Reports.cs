using System;
using System.Globalization;
using System.IO;
using System.Threading.Tasks;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What the program notes about its own errors, and when that is sent.</summary>
public static class Reports
{
    private static readonly FrameContext frames = new();
    private static string dumpAddress;
    private static string folder;

    public static void Begin(string dataFolder)
    {
        // It is open, unless the disk was full when the game started.
        var log = LogManager.Instance;
        folder = dataFolder;
        log.Init(dataFolder, GameDevConfig.writeLog);
        Log.Info("current gameversion " + BuildVersionConfig.Instance.revision);
        Log.Info(ResolutionManager.deviceOutPut);
        ExceptionUploader.Instance.Battle = static () =>
        {
            var trace = GameManager.Instance.LogicMain.ReplayFiles?.TracePath ?? "";
            return (BattleNet.Instance.BattleID, Path.ChangeExtension(trace, ".replay"), trace);
        };
        Log.Info("ExceptionUploader Init");
        ExceptionUploader.Instance.MoveLastData(dataFolder, log.initTime, log.logFilePath);
        log.AddReportError = ExceptionUploader.Instance.AddReportError;
        App.On(Stage.Session, frames.Update);
    }

    /// <summary>What there is goes to a server, and from now on what comes.</summary>
    /// <param name="address">Of the login server, beside which reports are taken.</param>
    public static void Send(string address)
    {
        if (dumpAddress == address + "app/dump")
        {
            return;
        }

        ReportManager.Instance.Address = address + "report/";
        ReportManager.Instance.UploadAllLocalReportData();
        dumpAddress = address + "app/dump";
        _ = Task.Run(() => ExceptionUploader.Instance.CheckUploadFile(dumpAddress));
    }

    /// <summary>What has gone wrong up to now, in this start too.</summary>
    /// <param name="told">Whether anything was taken.</param>
    public static void ManualCheck(Action<bool> told)
    {
        if (dumpAddress == null || folder == null)
        {
            told(false);
            return;
        }

        Log.Info("ExceptionUploader ManualCheck");
        ReportManager.Instance.UploadAllLocalReportData();
        ExceptionUploader.Instance.MoveLastData(folder, DateTime.UtcNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture), LogManager.Instance.logFilePath);
        frames.Start(async () => told(await Task.Run(() => ExceptionUploader.Instance.CheckUploadFile(dumpAddress))));
    }
}
