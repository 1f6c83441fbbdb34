using System;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Common;

namespace Gravenmoor.Servers;

/// <summary>
/// Players who have begun anew on another computer, and whom who runs the servers lets back into their old accounts. A line of the file names the new number and the old one;
/// only whoever holds the key of the new one comes in by it.
/// </summary>
/// <param name="file">There need not be one. It may change at any time.</param>
public sealed partial class ReturnedPlayers(string file, PlayerRegister players)
{
    /// <returns>Whose account the player has: usually his own.</returns>
    public ulong AccountOf(ulong player)
    {
        try
        {
            var line = File.Exists(file) ? File.ReadLines(file).Select(static line => Numbers().Match(line)).LastOrDefault(line => line.Success && line.Groups[1].Value == player.ToString()) : null;
            if (line == null)
            {
                return player;
            }

            // Nobody has a number that was mistyped, but a new player may get it.
            if (ulong.TryParse(line.Groups[2].Value, out var old) && players.HasGiven(old))
            {
                return old;
            }

            Log.Warning($"{file}: there is no player {line.Groups[2].Value}, so {player} keeps the account that he has.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It is being written: the next login finds out.
            Log.Warning($"{file} cannot be read now. {e.Message}");
        }

        return player;
    }

    /// <summary>Behind them may stand who that is.</summary>
    [GeneratedRegex(@"^\s*([0-9]+)[^0-9]+([0-9]+)")]
    private static partial Regex Numbers();
}
