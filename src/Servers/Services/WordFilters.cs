using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Common;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Stars out words: those of words.txt, and what the patterns of patterns.txt match, a line each. Outside services are not asked; the own lists answer for them.</summary>
internal sealed class WordFilters
{
    /// <summary>Not between two letters of a word. Scripts without cases, such as Chinese, put no space between words, so there any place will do.</summary>
    private const string edge = @"(?!(?<=[\p{L}\p{N}-[\p{Lo}\p{Lm}]])[\p{L}\p{N}-[\p{Lo}\p{Lm}]])";

    private readonly string folder;
    private Regex words;
    private Regex patterns;

    public WordFilters(string folder)
    {
        this.folder = folder;
        Read();
    }

    public void Register(ServiceTable table)
    {
        table.On<WordFilterService, WordFilterArgs, WordFilterReply>((_, args) => args.Filter switch
        {
            Filter.Permit => new WordFilterReply { Text = args.Text, Provider = Filter.Permit },
            Filter.Regexp when args.DisableChain => Clean(args.Text, Filter.Regexp, patterns),
            Filter.Local when args.DisableChain => Clean(args.Text, Filter.Local, words),
            _ => Clean(args.Text, Filter.Local, words, patterns),
        });
        table.On<WordFilterService, ReloadFilterArgs, ReloadFilterReply>((caller, _) =>
        {
            caller.MustBeServer();
            Read();
            return new ReloadFilterReply();
        });
    }

    private static WordFilterReply Clean(string text, Filter provider, params Regex[] filters)
    {
        text ??= "";
        var clean = filters.Where(static filter => filter != null).Aggregate(text, static (left, filter) => filter.Replace(left, static found => new string('*', found.Length)));
        return new WordFilterReply { Text = clean, Dirty = clean != text, Provider = provider };
    }

    private void Read()
    {
        // The edges stand around all words together: thousands of words are looked for at once, not one after the other.
        words = Join("words.txt", Regex.Escape, edge, RegexOptions.None);

        // Matched in linear time, whatever stands in them.
        patterns = Join("patterns.txt", static line => $"(?:{line})", "", RegexOptions.NonBacktracking);
    }

    private Regex Join(string name, Func<string, string> write, string around, RegexOptions how)
    {
        how |= RegexOptions.IgnoreCase | RegexOptions.CultureInvariant;
        var file = Path.Combine(folder, name);

        // The first that fits is taken, so a phrase comes before its words.
        List<string> lines = File.Exists(file)
            ? [.. File.ReadLines(file).Select(static line => line.Trim()).Where(static line => line.Length > 0).OrderByDescending(static line => line.Length).Select(write).Where(IsSound)]
            : [];
        return lines.Count == 0 ? null : new Regex($"{around}(?:{string.Join('|', lines)}){around}", how);

        bool IsSound(string line)
        {
            try
            {
                _ = new Regex(line, how);
                return true;
            }
            catch (Exception e) when (e is ArgumentException or NotSupportedException)
            {
                Log.Warning($"{file}: {line} stays out: {e.Message}");
                return false;
            }
        }
    }
}
