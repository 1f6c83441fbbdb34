using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Gravenmoor.Headless;

/// <summary>What looks like a fault and is meant so. A line of the file: who, what of them, a colon, why; with commas between several, and a * for anything.</summary>
internal sealed class Reasons(string file)
{
    private readonly List<Reason> all = ReadAll(file);

    /// <param name="whats">Names of the same thing; one of them will do.</param>
    public bool Excuse(string who, params string[] whats)
    {
        var found = all.Find(reason => reason.Who.IsMatch(who) && Array.Exists(whats, reason.What.IsMatch));
        found?.IsUsed = true;
        return found != null;
    }

    /// <summary>True when each is needed.</summary>
    public bool PrintIdle()
    {
        var idle = all.FindAll(static reason => !reason.IsUsed);
        idle.ForEach(reason => Console.WriteLine($"{file}: nothing needs \"{reason.Line}\" any more"));
        return idle.Count == 0;
    }

    private static List<Reason> ReadAll(string file)
    {
        using var reader = new StreamReader(typeof(Reasons).Assembly.GetManifestResourceStream(file));
        return [.. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(static line => line[0] != '#').Select(static line =>
        {
            var words = line.Split(':')[0].Split(' ', 2);
            return new Reason(line, Pattern(words[0]), Pattern(words[1]));
        })];
    }

    private static Regex Pattern(string names) => new($"^({string.Join('|', names.Split(' ', ',').Where(static name => name.Length > 0).Select(static name => Regex.Escape(name).Replace("\\*", ".*", StringComparison.Ordinal)))})$");

    private sealed record Reason(string Line, Regex Who, Regex What)
    {
        public bool IsUsed { get; set; }
    }
}
