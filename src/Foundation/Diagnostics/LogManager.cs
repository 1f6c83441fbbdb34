using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Common;

/// <summary>Mirrors every log message into one text file per start and keeps the newest files of earlier starts.</summary>
public sealed class LogManager
{
    private const int MostFiles = 15;
    private const int KeptFiles = 5;
    private const int MostErrorsPerStack = 30;

    private readonly object lockThis = new();
    private readonly Dictionary<string, int> errorDict = [];
    private FSFileStream? m_StreamWriter;

    public static LogManager Instance { get; } = new();

    /// <summary>Start of the process in UTC, 14 digits; also the key of this start's error report.</summary>
    public string? initTime { get; private set; }

    /// <summary>The current log file.</summary>
    public string? logFilePath { get; private set; }

    /// <summary>Told the kind of trouble ("lua") for every written error; the error report listens.</summary>
    public Action<string>? AddReportError { get; set; }

    public void Init(string dataFolder, bool writeLog = true)
    {
        if (m_StreamWriter != null)
        {
            return;
        }

        initTime = DateTime.UtcNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
        var folder = dataFolder + "/log/";
        Log.Info(folder);
        FSOperator.Try(() =>
        {
            FSOperator.CreateDirectory(folder);
            DeleteOldFiles(folder);
        }, "No log is written to " + folder);
        logFilePath = folder + "gvlog" + initTime + ".txt";
        if (!writeLog)
        {
            return;
        }

        var file = FSOperator.OpenFileStream(logFilePath);
        if (file.IsOpen)
        {
            m_StreamWriter = file;
            Log.MessageReceived += LogCallback;
        }
    }

    /// <summary>Writes a message and its stack text as two lines. Called on any thread, and again from within by <see cref="AddReportError"/>.</summary>
    public void LogCallback(string condition, string stackTrace, LogType type)
    {
        if (m_StreamWriter == null)
        {
            return;
        }

        lock (lockThis)
        {
            if (type is LogType.Error or LogType.Assert or LogType.Exception)
            {
                // That of an exception begins with its message, which may name another thing each time.
                var place = stackTrace[Math.Max(0, stackTrace.IndexOf("   at ", StringComparison.Ordinal))..];
                var written = errorDict.GetValueOrDefault(place);
                if (written >= MostErrorsPerStack)
                {
                    return;
                }

                errorDict[place] = written + 1;
                condition = "[error]" + condition;
                AddReportError?.Invoke("lua");
            }

            Write(condition, stackTrace);
        }
    }

    /// <summary>For a host's unhandled-exception event: the last words of a dying process.</summary>
    public void MyHandler(object? sender, UnhandledExceptionEventArgs args)
    {
        if (m_StreamWriter == null)
        {
            return;
        }

        lock (lockThis)
        {
            Write("[exception] " + args.ExceptionObject, "[exception stack process begin] ", Environment.StackTrace, "[exception stack process end] ");
            AddReportError?.Invoke("lua");
        }
    }

    /// <summary>Whoever logs must not fail because the disk is full. The file goes on where there is room again.</summary>
    private void Write(params ReadOnlySpan<string> lines)
    {
        try
        {
            foreach (var line in lines)
            {
                m_StreamWriter?.WriteLine(line);
            }

            m_StreamWriter?.Flush();
        }
        catch (IOException)
        {
        }
    }

    // The names carry the time of their start, so name order is age order.
    private static void DeleteOldFiles(string folder)
    {
        var files = Directory.GetFiles(folder).Order(StringComparer.Ordinal).ToArray();
        if (files.Length > MostFiles)
        {
            foreach (var file in files.SkipLast(KeptFiles))
            {
                FSOperator.Delete(file);
            }
        }
    }
}
