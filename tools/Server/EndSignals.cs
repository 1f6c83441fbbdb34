using System;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Gravenmoor;

/// <summary>Hears when the servers are to end at once: a container or service is stopped, or the window closed in which they run. Whoever has sent them to the background has left his terminal on purpose, and they go on.</summary>
internal sealed partial class EndSignals : IDisposable
{
    private readonly ManualResetEventSlim isAsked = new();
    private readonly ManualResetEventSlim hasEnded = new();
    private readonly SafeFileHandle terminal = OpenTerminal();
    private readonly PosixSignalRegistration[] signals;

    /// <summary>As it was last: a terminal that has gone does not tell.</summary>
    private volatile bool isInFront = OperatingSystem.IsWindows();

    public EndSignals()
    {
        signals = [PosixSignalRegistration.Create(PosixSignal.SIGTERM, End), PosixSignalRegistration.Create(PosixSignal.SIGHUP, Leave)];
        LookAtTerminal();
    }

    public void Set() => isAsked.Set();

    public bool Wait(int milliseconds)
    {
        LookAtTerminal();
        return isAsked.Wait(milliseconds);
    }

    /// <summary>The servers have ended.</summary>
    public void Dispose()
    {
        hasEnded.Set();
        Array.ForEach(signals, static signal => signal.Dispose());
        terminal?.Dispose();
    }

    private static SafeFileHandle OpenTerminal()
    {
        try
        {
            return OperatingSystem.IsWindows() ? null : File.OpenHandle("/dev/tty", share: FileShare.ReadWrite);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    [LibraryImport("libc", EntryPoint = "tcgetpgrp")]
    private static partial int GroupInFront(SafeFileHandle terminal);

    [LibraryImport("libc", EntryPoint = "getpgrp")]
    private static partial int OwnGroup();

    private void LookAtTerminal()
    {
        if (terminal != null && GroupInFront(terminal) is > 0 and var group)
        {
            isInFront = group == OwnGroup();
        }
    }

    private void Leave(PosixSignalContext signal)
    {
        signal.Cancel = true;
        if (isInFront)
        {
            End(signal);
        }
    }

    private void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        isAsked.Set();

        // Windows ends the program once this returns.
        hasEnded.Wait();
    }
}
