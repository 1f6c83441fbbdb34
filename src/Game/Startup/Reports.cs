using System;
using System.IO;
using System.Threading.Tasks;
using Common;

namespace Brindlex;

/// <summary>What the program notes about its own errors, and when that is sent.</summary>
public static class Reports
{
    private static string dumpAddress;

    public static void Begin(string dataFolder)
    {
        var log = LogManager.Instance;
        log.Init(dataFolder, GameDevConfig.Instance.writeLog);
        AppDomain.CurrentDomain.UnhandledException += log.MyHandler;
        ExceptionUploader.Instance.Battle = static () =>
        {
            var trace = GameManager.Instance.LogicMain.ReplayFiles?.TracePath ?? "";
            return (BattleNet.Instance.BattleID, Path.ChangeExtension(trace, ".replay"), trace);
        };
        ExceptionUploader.Instance.MoveLastData(dataFolder, log.initTime, log.logFilePath);
        log.AddReportError = ExceptionUploader.Instance.AddReportError;
    }

    /// <param name="address">Of the login server, beside which reports are taken.</param>
    public static void Send(string address)
    {
        ReportManager.Instance.Address = address + "report/";
        ReportManager.Instance.UploadAllLocalReportData();
        dumpAddress = address + "app/dump";
        Upload();
    }

    /// <summary>What has gone wrong since.</summary>
    public static void Upload()
    {
        if (dumpAddress != null)
        {
            _ = Task.Run(() => ExceptionUploader.Instance.CheckUploadFile(dumpAddress));
        }
    }
}
