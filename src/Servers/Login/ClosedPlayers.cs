using System;
using System.Collections.Frozen;
using System.IO;
using System.Linq;
using Common;

namespace Gravenmoor.Servers;

/// <summary>Players whom who runs the servers does not let in: their numbers stand in a file, each at the start of a line, that he may change at any time.</summary>
/// <param name="file">There need not be one.</param>
public sealed class ClosedPlayers(string file)
{
    private volatile State known = new(default, []);

    public bool Has(string player)
    {
        var written = File.GetLastWriteTimeUtc(file);
        if (written != known.Written)
        {
            Read(written);
        }

        return known.Players.Contains(player);
    }

    private void Read(DateTime written)
    {
        try
        {
            known = new(written, File.Exists(file) ? [.. File.ReadLines(file).Where(static line => !string.IsNullOrWhiteSpace(line)).Select(NumberOf)] : []);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It is being written: the next question finds out.
            Log.Warning($"{file} cannot be read now. {e.Message}");
        }
    }

    /// <summary>Behind it may stand who that is.</summary>
    private string NumberOf(string line)
    {
        var number = string.Concat(line.TrimStart().TakeWhile(char.IsAsciiDigit));
        if (number.Length == 0)
        {
            Log.Warning($"{file} closes nobody by \"{line}\": a player's number is needed.");
        }

        return number;
    }

    private sealed record State(DateTime Written, FrozenSet<string> Players);
}
