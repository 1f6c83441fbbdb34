using System;
using System.Collections.Generic;
using System.Net.Http;
using System.Text;
using System.Threading.Tasks;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>Why a battle's connection was lost.</summary>
public enum DisconectType
{
    DisconnectGame = 0,
    DisconnectByTimeOut = 1,
    DisconnectInFirstConnect = 2,
    DisconnectInJoinBattleTooLate = 3,
    DisconnectInDownRegion = 4,
}

/// <summary>Reasons that the next start reports, oldest first.</summary>
public sealed class ReportData
{
    public List<string> disconectReportList = [];
}

/// <summary>Tells whoever runs the servers why battles were lost, at the next start, and of slow connections. Without an address nothing is sent.</summary>
public sealed class ReportManager
{
    private const string disconnect = "disconnect";
    private const string delay = "delay";
    private const int mostReasons = 3;

    private readonly FrameContext frames = new();

    public static ReportManager Instance { get; } = new();

    /// <summary>The report service, up to the kind of report.</summary>
    public string Address { get; set; } = "";

    public string AppId { get; set; } = BuildVersionConfig.Instance.reportAppId;

    /// <summary>The player's id, and after it what the lobby says of him.</summary>
    public Func<(string Id, string Lobby)> Player { get; set; } = static () => ("", "null");

    /// <summary>Once per rendered frame: what the service has answered.</summary>
    public void Update() => frames.Update();

    /// <summary>Keeps a reason for the next start.</summary>
    public void UploadDisconnect(DisconectType type) => Change(reasons =>
    {
        if (reasons.Count > mostReasons)
        {
            reasons.RemoveRange(0, mostReasons);
        }

        reasons.Add(type.ToString());
    });

    /// <summary>Sends what is kept; what the service takes is kept no longer.</summary>
    public void UploadAllLocalReportData()
    {
        foreach (var reason in Read().disconectReportList)
        {
            frames.Start(async () =>
            {
                if (await UploadString(disconnect, reason))
                {
                    Change(reasons => reasons.Remove(reason));
                }
            });
        }
    }

    public void UploadPing(string server, int pingValue) => frames.Start(() => UploadString(delay, $"{server},{pingValue}"));

    private static ReportData Read() => SaveManager.ReadLocal<ReportData>(SaveManager.reportPath) ?? new ReportData();

    private static void Change(Action<List<string>> change)
    {
        var data = Read();
        change(data.disconectReportList);
        SaveManager.SaveLocal(SaveManager.reportPath, data);
    }

    private async Task<bool> UploadString(string type, string value)
    {
        if (Address.Length == 0)
        {
            return false;
        }

        var (id, lobby) = Player();
        var data = $"{id},{value},{lobby},{Environment.OSVersion.Platform}{Environment.OSVersion.Version}".Replace(' ', '_');
        try
        {
            using var body = new StringContent("{}", Encoding.UTF8, "application/json");
            using var answer = await Web.Client.PostAsync($"{Address}{type}?appid={Uri.EscapeDataString(AppId)}&data={Uri.EscapeDataString(data)}", body);
            return answer.IsSuccessStatusCode;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or InvalidOperationException)
        {
            Log.Warning($"report not sent: {e.Message}");
            return false;
        }
    }

    /// <summary>Made for the first report; most games send none.</summary>
    private static class Web
    {
        internal static readonly HttpClient Client = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(10) };
    }
}
