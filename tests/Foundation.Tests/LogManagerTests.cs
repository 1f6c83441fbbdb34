/*
 * Checks the log files LogManager writes and the file helpers of FSOperator, in a temporary folder
 * made for each test and deleted by Dispose. Init has to come first, as it chooses the file that
 * LogCallback and MyHandler then write to. Other tests may log at the same time, so the checks
 * count only lines and reports known to be this test's own.
 */
using System;
using System.IO;
using System.Linq;
using Common;
using Xunit;

namespace Foundation.Tests;

public sealed class LogManagerTests : IDisposable
{
    private readonly string data = Directory.CreateTempSubdirectory("log").FullName;

    public void Dispose() => Directory.Delete(data, true);

    [Theory]
    [InlineData(15, 16)]
    [InlineData(16, 6)]
    public void OldFilesAreThinnedOut(int before, int after)
    {
        var folder = Directory.CreateDirectory(data + "/log");
        for (var i = 0; i < before; i++)
        {
            // Six digits keep the names in order of age. With 15 old files the new one makes 16
            // and all stay; with 16 only six are left, the newest old one among them.
            File.WriteAllText($"{folder.FullName}/gvlog20200101{i:D6}.txt", "");
        }

        new LogManager().Init(data);
        var left = folder.GetFiles().Select(file => file.Name).Order().ToList();
        Assert.Equal(after, left.Count);
        Assert.Contains($"gvlog20200101{before - 1:D6}.txt", left);
    }

    /// <summary>As a start with other rights may have left it.</summary>
    [Fact]
    public void WhereNoLogCanBeWrittenTheGameBeginsWithoutOne()
    {
        // A file stands where the folder should be, so the folder cannot be made, and Init must
        // not throw.
        File.WriteAllText(data + "/log", "no folder");

        Assert.Null(Record.Exception(() => new LogManager().Init(data)));
    }

    [Fact]
    public void TheSameErrorIsWrittenThirtyTimesAtMost()
    {
        var manager = new LogManager();
        var (reports, thread) = (0, Environment.CurrentManagedThreadId);
        manager.AddReportError = _ =>
        {
            // Saving the report logs in turn.
            manager.LogCallback("saved", "inner", LogType.Log);

            // Other tests log errors too, on threads of their own.
            reports += Environment.CurrentManagedThreadId == thread ? 1 : 0;
        };
        manager.Init(data);
        var file = manager.logFilePath;
        // A second Init changes nothing, so the first file stays in use.
        manager.Init(data + "/elsewhere");
        Assert.Equal(file, manager.logFilePath);

        // One round more than the limit of thirty. The stack of "lost" differs each time, yet it
        // must still count as the same error.
        for (var i = 0; i < 31; i++)
        {
            manager.LogCallback("broken", "here", LogType.Error);
            manager.LogCallback("lost", $"thing {i} is lost\n   at there", LogType.Exception);
        }

        manager.MyHandler(null, new UnhandledExceptionEventArgs(new InvalidOperationException("over"), true));

        manager.LogCallback("odd", "here", LogType.Warning);

        // Other tests' messages land in the same file.
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        var lines = reader.ReadToEnd().Split('\n').Select(line => line.TrimEnd('\r')).ToList();
        Assert.Equal(30, lines.Count(line => line == "[error]broken"));
        Assert.Equal(30, lines.Count(line => line == "[error]lost"));
        // 30 for "broken", 30 for "lost" and one for the unhandled exception. What goes beyond the
        // limit is not reported either.
        Assert.Equal(61, reports);
        // The stack follows its message: 30 times for "broken" and once for the warning.
        Assert.Equal(31, lines.Count(line => line == "here"));
        Assert.Equal("here", lines[lines.IndexOf("odd") + 1]);
    }

    [Fact]
    public void AFileOpenedForWritingStartsEmpty()
    {
        var path = data + "/file.txt";
        File.WriteAllText(path, "a much longer text than the new one");
        var file = FSOperator.OpenFileStream(path);
        file.WriteLine("new");
        // Only the first two bytes are written, giving "AB".
        file.WriteBytes([65, 66, 67], 2);
        file.Close();
        Assert.Equal("new" + System.Environment.NewLine + "AB", FSOperator.ReadAllText(path));

        // A missing folder is not created, and the failure shows in the result instead of an
        // exception.
        Assert.False(FSOperator.OpenFileStream(data + "/missing/file.txt").IsOpen);
        Assert.False(FSOperator.CreateFile(data + "/missing/file.txt"));
    }
}
