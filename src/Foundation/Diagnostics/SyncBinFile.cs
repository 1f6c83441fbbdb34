using System;
using System.Diagnostics.CodeAnalysis;
using System.IO;

namespace Common;

/// <summary>
/// The trace of a battle: which operations of the simulation ran with which numbers, frame by frame. Two devices whose battles
/// have parted compare theirs. It stays in memory until it is closed; the newest 16 MiB are kept.
/// </summary>
public static partial class SyncBinFile
{
    public const uint FrameTag = 0xFCFCFCFC;
    public const uint CommandTag = 0xDDDDDDDD;

    /// <summary>Operations are numbered up from here.</summary>
    public const uint FirstCall = 0xEEEE0000;

    public const int fileMaxSize = 16 * 1024 * 1024;

    private const long LowMemory = 1023L * 1024 * 1024;

    /// <summary>Every operation asks this first, so it is a plain field.</summary>
    public static bool isOpen;

    /// <summary>There while the trace is open.</summary>
    [AllowNull] private static TraceRing ring = null;

    private static string cachePath = "";
    private static uint currentFrame;
    private static uint startFrameNum;
    private static uint currWriteFrameCount;
    private static uint lastRecordFrameNum;
    private static int mainThreadId;

    public static bool IsOpen => isOpen;

    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThreadId;

    /// <summary>Devices with little memory never trace.</summary>
    public static bool IsLowMemoryDevice { get; set; } = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes <= LowMemory;

    public static void OpenSyncBinFile(string path)
    {
        if (IsLowMemoryDevice)
        {
            return;
        }

        CloseBin(false);
        mainThreadId = Environment.CurrentManagedThreadId;
        cachePath = path;
        Empty();
        isOpen = true;
    }

    /// <summary>Forgets all that has been traced.</summary>
    public static void Restart()
    {
        if (ring != null)
        {
            Empty();
        }
    }

    /// <param name="writeSyncBin">Keep it as a file; else it is forgotten.</param>
    public static void CloseBin(bool writeSyncBin)
    {
        if (ring == null)
        {
            return;
        }

        Log.Info($"close sync bin file startFrameNum {startFrameNum} endFrameNum {startFrameNum + currWriteFrameCount} lastRecordFrameNum {lastRecordFrameNum}");
        startFrameNum = currWriteFrameCount = lastRecordFrameNum = 0;
        isOpen = false;
        if (writeSyncBin)
        {
            Save();
        }

        ring = null;
    }

    /// <summary>What a device does between two frames does not belong to the battle: only its commands do.</summary>
    public static void Pause(bool isPaused)
    {
        // Battles on other threads read it all the time: nothing is written without a trace.
        if (ring != null)
        {
            isOpen = !isPaused;
        }
    }

    /// <summary>Begins a logic frame.</summary>
    public static void WriteFrameNum(uint frame, uint randomValue)
    {
        if (isOpen)
        {
            currentFrame = frame;
            currWriteFrameCount++;
            ring.Write(FrameTag);
            ring.Write(frame);
            ring.Write(randomValue);
        }
    }

    /// <summary>Begins a command of the frame.</summary>
    public static void WriteCommand(byte player, uint protocolId)
    {
        if (isOpen)
        {
            ring.Write(CommandTag);
            WriteFloat(player);
            WriteFloat(protocolId);
        }
    }

    private static void Empty() => ring = new TraceRing(fileMaxSize) { Wrapping = CountFromHere };

    private static void CountFromHere()
    {
        startFrameNum = currentFrame;
        lastRecordFrameNum = currWriteFrameCount;
        currWriteFrameCount = 0;
    }

    private static void Save()
    {
        try
        {
            using var file = new FileStream(cachePath, FileMode.OpenOrCreate, FileAccess.ReadWrite);
            file.Write(ring.Bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The trace could not be written: {e.Message}");
        }
    }
}
