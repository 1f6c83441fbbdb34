using System;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.IO;

namespace Common;

/// <summary>What is measured in each frame.</summary>
public enum TrackSample : ushort
{
    Simulation = 1,
    View = 2,

    /// <summary>The whole picture, the graphics driver left out.</summary>
    Picture = 3,

    /// <summary>Code was made ready that had not run before.</summary>
    FreshCode = 4,

    /// <summary>All stood still for old memory to be gathered.</summary>
    Garbage = 5,
    Saving = 6,

    /// <summary>A mark without a time: the room is closed, until its foes are gone and all is chosen that it offers.</summary>
    Fight = 7,

    /// <summary>All that moves by itself: displays, widgets, timers.</summary>
    Components = 8,

    /// <summary>The driver left out, as in the whole picture.</summary>
    Drawing = 9,
    SkeletonUpdate = 10,
    SkeletonDraw = 11,
}

/// <summary>How long things take, frame by frame: a series of files of 2 MiB. Off unless a developer opens it.</summary>
public static class TrackBinFile
{
    public const uint RenderFrameTag = 0xFFFFFFFF;
    public const uint LogicFrameTag = 0xFFFFFFFE;
    public const uint SampleTag = 0xFF000000;
    public const int fileMaxSize = 2 * 1024 * 1024;

    private const int MaxDepth = 100;

    private static readonly long programStart = Stopwatch.GetTimestamp();
    private static readonly TimeSpan[] startTimesStack = new TimeSpan[MaxDepth];
    private static TraceRing? ring;
    private static string cachePath = "";
    private static uint renderFrameNum;
    private static int depth;
    private static int fileIndex;

    /// <summary>By which samples are measured: the time outside, if nobody knows a better one.</summary>
    public static Func<TimeSpan> Clock { get; set; } = static () => Stopwatch.GetElapsedTime(programStart);

    [MemberNotNullWhen(true, nameof(ring))]
    public static bool IsOpen => ring != null;

    public static void OpenBinFile(string path)
    {
        CloseBin();
        cachePath = path;
        depth = fileIndex = 0;
        ring = new TraceRing(fileMaxSize) { Wrapping = SaveToFile };
    }

    public static void CloseBin()
    {
        if (IsOpen)
        {
            SaveToFile();
            ring = null;
            renderFrameNum = 0;
        }
    }

    public static void UpdateRenderFrame(uint logicFrame)
    {
        if (IsOpen)
        {
            ring.Write(RenderFrameTag);
            ring.Write(renderFrameNum++);
            ring.Write(logicFrame);
            WriteSeconds(Stopwatch.GetElapsedTime(programStart));
        }
    }

    public static void UpdateLogicFrame(uint frame)
    {
        if (IsOpen)
        {
            ring.Write(LogicFrameTag);
            ring.Write(frame);
        }
    }

    public static void BeginSample()
    {
        if (IsOpen && depth < MaxDepth)
        {
            startTimesStack[depth++] = Clock();
        }
    }

    public static void EndSample(TrackSample sample)
    {
        if (IsOpen && depth > 0)
        {
            ring.Write(SampleTag | (uint)depth << 16 | (ushort)sample);
            WriteSeconds(Clock() - startTimesStack[--depth]);
        }
    }

    /// <summary>A sample that somebody else has measured.</summary>
    public static void Note(TrackSample sample, TimeSpan time)
    {
        if (IsOpen)
        {
            ring.Write(SampleTag | (ushort)sample);
            WriteSeconds(time);
        }
    }

    private static void WriteSeconds(TimeSpan time) => ring?.Write(BitConverter.SingleToUInt32Bits((float)time.TotalSeconds));

    private static void SaveToFile()
    {
        if (!IsOpen)
        {
            return;
        }

        try
        {
            using var file = File.Create($"{cachePath}_t{fileIndex++}");
            file.Write(ring.Bytes[..ring.Offset]);
        }
        catch (IOException)
        {
            // Losing a piece of a measurement is better than stopping the game.
        }
    }
}
