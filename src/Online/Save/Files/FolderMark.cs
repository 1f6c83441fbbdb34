using System;
using System.IO;
using System.Text;

namespace GameLogic;

/// <summary>The player's folder belongs to the window that has logged in last: a line in it says which one that is. What any other knows of the player is old.</summary>
internal sealed class FolderMark
{
    private const string fileName = "window";

    private readonly string file;
    private readonly string line = Guid.NewGuid().ToString("N");

    /// <summary>The folder belongs to this window from here on.</summary>
    public FolderMark(string folder)
    {
        file = Path.Combine(folder, fileName);
        if (!Storage_Local.TryWriteInPlace(file, Encoding.ASCII.GetBytes(line)))
        {
            // Nobody is sent away by the line that was there before.
            line = Read();
        }
    }

    /// <summary>Another window has logged in since. Where there is no line, nobody has.</summary>
    public bool IsOthers => line != null && Read() is { Length: > 0 } found && found != line;

    private string Read()
    {
        try
        {
            return File.Exists(file) ? File.ReadAllText(file) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
