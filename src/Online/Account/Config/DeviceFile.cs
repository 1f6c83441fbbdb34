using System;
using System.IO;
using System.Linq;
using System.Text;
using Common;

namespace Brindlex;

/// <summary>A line that makes this device a player's. It is kept twice: nobody could give him his account back without it.</summary>
internal static class DeviceFile
{
    /// <returns>Nothing when there is none, or both are damaged.</returns>
    public static string Read(string name)
    {
        var file = Path.Combine(GameDevConfig.DataFolder, name);
        var (line, copy) = (ReadWhole(file), ReadWhole(CopyOf(file)));
        if (line == copy)
        {
            return line;
        }

        // Half a name would be another player's.
        if (line == null || copy?.StartsWith(line, StringComparison.Ordinal) == true)
        {
            Log.Warning($"{name} was damaged or gone and is taken from its copy.");
            TryWriteForOwner(file, copy);
            return copy;
        }

        TryWriteForOwner(CopyOf(file), line);
        return line;
    }

    /// <summary>Of windows that open at once on a new computer all get the line of the first: else the player would be another one the next time.</summary>
    public static string ReadOrMake(string name, Func<string> make)
    {
        if (Read(name) is { } known)
        {
            return known;
        }

        FSOperator.CreateDirectory(GameDevConfig.DataFolder);
        var mark = Path.Combine(GameDevConfig.DataFolder, name + ".turn");
        using var turn = HeldFile.Try(() => new FileStream(mark, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose));
        if (Read(name) is { } first)
        {
            return first;
        }

        var line = make();
        Write(name, line);
        return line;
    }

    public static void Write(string name, string line)
    {
        var file = Path.Combine(GameDevConfig.DataFolder, name);
        FSOperator.CreateDirectory(GameDevConfig.DataFolder);
        WriteForOwner(file, line);
        TryWriteForOwner(CopyOf(file), line);
    }

    /// <summary>Of a file that only grows. What a power cut left of one is among them.</summary>
    public static string[] ReadLines(string name)
    {
        var file = Path.Combine(GameDevConfig.DataFolder, name);
        return [.. ReadAll(file).Union(ReadAll(CopyOf(file)))];
    }

    /// <summary>Lines that are there already are never touched, whatever becomes of this one. What a full or locked disk does not take is only logged.</summary>
    public static void TryAdd(string name, string line)
    {
        var file = Path.Combine(GameDevConfig.DataFolder, name);
        string[] lines = [.. ReadLines(name), line];
        foreach (var each in new[] { file, CopyOf(file) })
        {
            var missing = string.Concat(lines.Except(ReadAll(each)).Select(static one => '\n' + one));
            if (missing.Length > 0)
            {
                TryWriteForOwner(each, missing, FileMode.Append);
            }
        }
    }

    private static string CopyOf(string file) => file + ".copy";

    /// <summary>After a power cut there may be a file of zeros.</summary>
    private static string ReadWhole(string file) =>
        File.Exists(file) && HeldFile.Try(() => File.ReadLines(file).FirstOrDefault()) is { Length: > 0 } line && !line.Any(char.IsControl) ? line : null;

    private static string[] ReadAll(string file)
    {
        try
        {
            return File.Exists(file) ? [.. HeldFile.Try(() => File.ReadAllLines(file)).Where(static line => line.Length > 0 && !line.Any(char.IsControl))] : [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning(e.Message);
            return [];
        }
    }

    /// <summary>Two windows write one after the other.</summary>
    private static void WriteForOwner(string file, string line, FileMode mode = FileMode.Create)
    {
        using (var stream = HeldFile.Try(() => new FileStream(file, mode, FileAccess.Write, FileShare.None)))
        {
            stream.Write(Encoding.UTF8.GetBytes(line));

            // A power cut would empty both: the disk has this one before the other is touched.
            stream.Flush(true);
        }

        if (!OperatingSystem.IsWindows())
        {
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
    }

    private static void TryWriteForOwner(string file, string line, FileMode mode = FileMode.Create)
    {
        try
        {
            WriteForOwner(file, line, mode);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning(e.Message);
        }
    }
}
