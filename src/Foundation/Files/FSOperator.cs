/*
 * Wraps common file operations. Creating and deleting files go through Try, which logs the
 * expected exceptions and returns false. Creating folders and reading or writing whole texts
 * don't, so their exceptions reach the caller.
 */
using System;
using System.IO;

namespace Common;

/// <summary>File operations that report trouble to the log instead of failing.</summary>
public static class FSOperator
{
    /// <summary>False when the folder is there already.</summary>
    public static bool CreateDirectory(string path)
    {
        if (Directory.Exists(path))
        {
            return false;
        }

        Directory.CreateDirectory(path);
        return true;
    }

    /// <summary>Creates the file or empties an existing one.</summary>
    public static bool CreateFile(string path) => Try(() => File.Create(path).Dispose(), "CreateFile fail " + path);

    /// <summary>
    /// Also true when the file wasn't there, as File.Delete accepts that; a missing folder gives
    /// false.
    /// </summary>
    public static bool Delete(string path) => Try(() => File.Delete(path), "DeleteFile fail " + path);

    /// <summary>
    /// A failure to open is logged by the constructor; the caller sees it only by IsOpen being
    /// false.
    /// </summary>
    public static FSFileStream OpenFileStream(string path) => new(path);

    public static string ReadAllText(string path) => File.ReadAllText(path);

    public static void WriteAllText(string path, string text) => File.WriteAllText(path, text);

    public static bool Exists(string path) => File.Exists(path);

    /// <summary>
    /// Other kinds of exceptions pass through to the caller.
    /// </summary>
    internal static bool Try(Action action, string failure)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            Log.Error(e.Message);
            Log.Error(failure);
            return false;
        }
    }
}
