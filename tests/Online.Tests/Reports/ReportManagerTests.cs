/*
 * Follows disconnect reports from the file they are kept in to a local HTTP server and back. They
 * are first uploaded with no address set, so they stay in the file. Then the address is given, the
 * server accepts one and refuses the other, and the file must hold just the refused one.
 */
using System;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Brindlex;
using GameLogic;
using Xunit;

namespace Gravenmoor.Online.Tests;

/// <summary>
/// SaveManager is static and SaveManagerTests changes its storage. Classes of one collection do not
/// run side by side.
/// </summary>
[Collection("files")]
public sealed class ReportManagerTests : IDisposable
{
    /// <summary>
    /// A field initializer cannot use another instance field, so the port it fills has to be
    /// static.
    /// </summary>
    private readonly HttpListener service = TestListener.Start(out port);
    private static int port;

    public void Dispose()
    {
        service.Close();
        SaveManager.Delete(SaveManager.reportPath);
    }

    [Fact]
    public async Task ReasonsAreKeptUntilTheServiceTakesThem()
    {
        var manager = new ReportManager { Player = static () => ("player 7", "null") };
        foreach (var reason in Enum.GetValues<DisconectType>())
        {
            manager.UploadDisconnect(reason);
        }

        // Of more than four the oldest are dropped.
        Assert.Equal(["DisconnectInJoinBattleTooLate", "DisconnectInDownRegion"], Kept());

        manager.Address = $"http://127.0.0.1:{port}/";
        manager.AppId = "5";
        manager.UploadAllLocalReportData();
        for (var i = 0; i < 2; i++)
        {
            var request = await service.GetContextAsync();
            Assert.Equal(("/disconnect", "5"), (request.Request.Url.AbsolutePath, request.Request.QueryString["appid"]));
            Assert.StartsWith("player_7,Disconnect", request.Request.QueryString["data"]);
            // The answer depends on the report and not on its place in the queue, so the requests
            // may come in either order.
            request.Response.StatusCode = request.Request.Url.Query.Contains("TooLate") ? 200 : 500;
            request.Response.Close();
        }

        // The result of an upload reaches the file some time after the response, so Update is
        // called until one report is left or the rounds run out.
        for (var i = 0; i < 60_000 && Kept().Length > 1; i++)
        {
            manager.Update();
            Thread.Sleep(1);
        }

        Assert.Equal(["DisconnectInDownRegion"], Kept());
    }

    /// <summary>
    /// Reads the file anew at each call, so it shows what is stored and not what the manager
    /// remembers.
    /// </summary>
    private static string[] Kept() => [.. SaveManager.ReadLocal<ReportData>(SaveManager.reportPath).disconectReportList];
}
