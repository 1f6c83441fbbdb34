using System;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using Microsoft.Win32.SafeHandles;

namespace Gravenmoor;

/// <summary>Hears when the program is to end: the computer shuts down, its player logs out, a container or service is stopped, or the window closed in which it runs. Whoever has sent it to the background has left his terminal on purpose, and it goes on.</summary>
internal sealed partial class EndSignals : IDisposable
{
    /// <summary>Milliseconds. A terminal that has gone does not tell whether the program was in front.</summary>
    private const int lookInterval = 500;

    private readonly Action end;
    private readonly ManualResetEventSlim hasEnded = new();
    private readonly SafeFileHandle terminal = OpenTerminal();
    private readonly Timer look;
    private readonly PosixSignalRegistration[] signals;
    private volatile bool isInFront = true;

    /// <param name="end">Called on a thread of its own. Windows gives the program no more time than until it has ended.</param>
    public EndSignals(Action end)
    {
        this.end = end;
        signals = [PosixSignalRegistration.Create(PosixSignal.SIGTERM, End), PosixSignalRegistration.Create(PosixSignal.SIGHUP, Leave)];
        look = terminal == null ? null : new Timer(LookAtTerminal, null, 0, lookInterval);
    }

    /// <summary>Returns once all is saved.</summary>
    public void End()
    {
        end();
        hasEnded.Wait();
    }

    /// <summary>All is saved.</summary>
    public void Dispose()
    {
        hasEnded.Set();
        Array.ForEach(signals, static signal => signal.Dispose());
        look?.Dispose();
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

    private void LookAtTerminal(object state)
    {
        if (GroupInFront(terminal) is > 0 and var group)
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
        End();
    }
}
