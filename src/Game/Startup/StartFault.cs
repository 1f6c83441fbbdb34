using System;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Why the game does not run reaches whoever started it, also by a double click: where there is no terminal, a window of the system says it.</summary>
internal static partial class StartFault
{
    private const int ErrorOutput = -12;
    private const int ParentProcess = -1;
    private const int ErrorOnTop = 0x40010;

    // What the desktops of Linux have for such a window.
    private static readonly (string Program, string Arguments)[] windows = [("zenity", "--error --no-markup --text"), ("kdialog", "--error")];

    private static bool hasFound;
    private static bool hasLeft;

    private static bool HasTerminal => OperatingSystem.IsWindows() ? !hasLeft && GetStdHandle(ErrorOutput) > 0 : !OperatingSystem.IsLinux() || CanOpenTerminal();

    /// <summary>On Windows the published game has no terminal of its own, also where it is started in one.</summary>
    public static void FindTerminal()
    {
        if (OperatingSystem.IsWindows())
        {
            hasFound = AttachConsole(ParentProcess) != 0;
            hasLeft &= !hasFound;
        }
    }

    /// <summary>There the player is asked for the next command at once: whatever he ends or closes then, it is not the game.</summary>
    public static void LeaveTerminal() => hasLeft = hasFound && FreeConsole() != 0;

    /// <returns>What is to be said of files that are not there; nothing where all are.</returns>
    public static string OfFiles() =>
        !Texts.Has("Start_Damaged") ? "The game's other files are missing. If you have opened it inside a zip file, unpack all of it first, and start it there."
        : Resources.Source is FolderResources { IsComplete: false } ? InLanguage("Start_Damaged")
        : null;

    /// <summary>As the computer speaks: the player's settings are not read yet.</summary>
    public static string InLanguage(string text)
    {
        Texts.Language = ConfigSaveData.LanguageOf(CultureInfo.CurrentUICulture.Name);
        return Texts.Get(text);
    }

    /// <summary>The terminal and the log have it by themselves.</summary>
    public static void OnUnhandledException(object sender, UnhandledExceptionEventArgs e) =>
        ShowWithoutTerminal(Texts.Format("Start_Failed", ((Exception)e.ExceptionObject).Message, LogManager.Instance.logFilePath));

    /// <returns>The exit code.</returns>
    public static int Tell(string reason)
    {
        FindTerminal();
        Terminal.Error.WriteLine(reason);
        Log.Info(reason);
        ShowWithoutTerminal(reason);
        return 1;
    }

    public static void ShowWithoutTerminal(string reason)
    {
        if (HasTerminal)
        {
            return;
        }

        if (OperatingSystem.IsWindows())
        {
            MessageBoxW(0, reason, "Gravenmoor", ErrorOnTop);
            return;
        }

        foreach (var (program, arguments) in windows)
        {
            try
            {
                using var window = Process.Start(new ProcessStartInfo(program, [.. arguments.Split(' '), reason]) { RedirectStandardOutput = true, RedirectStandardError = true });
                return;
            }
            catch (Win32Exception)
            {
                // This one is not installed.
            }
        }
    }

    private static bool CanOpenTerminal()
    {
        try
        {
            File.OpenHandle("/dev/tty").Dispose();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial int FreeConsole();

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int which);

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, int kind);
}
