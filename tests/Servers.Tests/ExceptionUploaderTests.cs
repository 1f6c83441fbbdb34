/*
 * Lets an ExceptionUploader send its reports to a real LoginServer on this computer and looks at
 * the files that arrive. Every test works in one temporary folder, which holds the game's logs,
 * the uploader's own records and packages, and what the server received under "reports". Start
 * stands for one start of the game: it makes a log and calls MoveLastData, which puts away what
 * the start before has left. Reports added after that belong to the running start until
 * MoveLastData is called again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Threading.Tasks;
using Brindlex;
using Common;
using Xunit;

namespace Gravenmoor.Servers.Tests;

public sealed class ExceptionUploaderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("reports").FullName;
    private readonly RecordStore records;
    private readonly LoginServer server;

    /// <summary>
    /// The store is kept in a field on the way, as Dispose has to close it itself.
    /// </summary>
    public ExceptionUploaderTests() => server = new LoginServer(new PlayerRegister(records = new RecordStore(folder)), Path.Combine(folder, "reports"), 1);

    private string Address => server.Address + "app/dump";

    /// <summary>
    /// Server and store go first, since files that are still open could keep the folder from being
    /// deleted.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        records.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public async Task OnDemandTheTroubleOfThisStartIsSent()
    {
        var running = Start("20260101000000");
        running._AddReportError(7, Made("battle.replay"), Made("battle.bin"), ExceptionReportData.error);
        // A second call in the same run closes the record at once, so the trouble can be sent
        // without waiting for the next start.
        running.MoveLastData(folder, "20260101000500", Made("20260101000000.txt"));
        Assert.True(await running.CheckUploadFile(Address));
        Assert.Single(Directory.GetFiles(Path.Combine(folder, "reports")));
        // What has been sent is not there to be sent again.
        Assert.False(await running.CheckUploadFile(Address));
    }

    [Fact]
    public async Task TroubleIsSentAtALaterStart()
    {
        // Quiet, troubled, and the one that sends.
        Start("20260101000000");
        var troubled = Start("20260102000000");
        // Six reports name the same two files; the package has to hold each of them once.
        for (var i = 0; i < 3; i++)
        {
            troubled._AddReportError(7, Made("battle.replay"), Made("battle.bin"), ExceptionReportData.unsync);
            troubled._AddReportError(7, Made("battle.replay"), Made("battle.bin"), ExceptionReportData.error);
        }

        var last = Start("20260103000000");
        // Nothing answers at this address. The record has to stay for the next attempt.
        await last.CheckUploadFile("http://127.0.0.1:1/");
        Assert.Single(Directory.GetFiles(Path.Combine(folder, "exception")));
        await last.CheckUploadFile(Address);

        Assert.Empty(Directory.GetFiles(Path.Combine(folder, "exception")));
        Assert.Empty(Directory.GetFiles(Path.Combine(folder, "ex_package")));
        // One package only: the quiet first start has nothing to send.
        using var package = ZipFile.OpenRead(Assert.Single(Directory.GetFiles(Path.Combine(folder, "reports"))));
        Assert.Equal(["20260102000000.txt", "battle.replay", "battle.bin"], package.Entries.Select(static entry => entry.Name));
    }

    /// <summary>Another thread may note an error just while the first is told that the disk is full.</summary>
    [Fact]
    public void ARecordThatCannotBeWrittenHoldsNobodyUp()
    {
        var uploader = Start("20260101000000");
        // A folder with the name of the file makes writing it fail, much as a full disk would.
        Directory.CreateDirectory(Path.Combine(folder, "lastException.new"));
        var passed = new List<bool>();
        // Runs while the uploader logs its failure. If it held a lock then, the other thread could
        // not finish and Wait would give false after a minute.
        void Listen(string message, string stack, LogType type) =>
            passed.Add(Task.Run(() => uploader._AddReportError(7, "battle.replay", "battle.bin", ExceptionReportData.error)).Wait(TimeSpan.FromSeconds(60)));
        Log.MessageReceived += Listen;
        uploader.MoveLastData(folder, "20260101000500", Made("20260101000000.txt"));
        Log.MessageReceived -= Listen;
        // Shows that the failure was logged at all; otherwise the next check would pass on an
        // empty list.
        Assert.NotEmpty(passed);
        Assert.DoesNotContain(false, passed);
    }

    private ExceptionUploader Start(string time)
    {
        var uploader = new ExceptionUploader();
        uploader.MoveLastData(folder, time, Made(time + ".txt"));
        return uploader;
    }

    /// <summary>
    /// The content is the file's own name; what counts is that the file exists.
    /// </summary>
    private string Made(string name)
    {
        var file = Path.Combine(folder, name);
        File.WriteAllText(file, name);
        return file;
    }
}
