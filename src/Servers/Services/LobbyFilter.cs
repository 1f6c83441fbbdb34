/*
 * Reads a search text into a list of conditions in the constructor and then holds lobbies against
 * it in Fits. A lobby must meet every condition, so an empty text fits all lobbies.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>What a search asks of a lobby's metadata: <c>zone == '1' &amp;&amp; owner != '7' &amp;&amp; chapter in ['1', '2']</c>. A key that a lobby lacks is empty.</summary>
internal sealed partial class LobbyFilter
{
    private readonly List<(string Key, bool Wanted, string[] Values)> conditions = [];

    public LobbyFilter(string text)
    {
        for (var at = 0; at < text.Length && !string.IsNullOrWhiteSpace(text[at..]);)
        {
            // The pattern is tied to the place where the last match ended, so text between
            // conditions is not skipped but makes the search malformed. Each match takes the &&
            // behind it along.
            var found = Condition().Match(text, at);
            if (!found.Success)
            {
                throw new ServiceException(400, "malformed search");
            }

            at += found.Length;
            conditions.Add((found.Groups["key"].Value, found.Groups["how"].Value != "!=", [.. found.Groups["value"].Captures.Select(static value => value.Value)]));
        }
    }

    public bool Fits(LobbyData lobby) =>
        conditions.TrueForAll(condition => condition.Values.Contains(lobby.MetaData.GetValueOrDefault(condition.Key)?.Value ?? "") == condition.Wanted);

    [GeneratedRegex("""\G\s*(?<key>[\w.]+)\s*(?:(?<how>==|!=)\s*'(?<value>[^']*)'|(?<how>in)\s*\[\s*(?:'(?<value>[^']*)'\s*,?\s*)*\])\s*(?:&&|$)""")]
    private static partial Regex Condition();
}
