using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Tries every card by <see cref="CardTrial"/> and names those with which nothing happens, and levels that are like the one below.</summary>
internal sealed class Cards(IReadOnlyCollection<string> wanted, HashSet<int> only, int jobs)
{
    /// <summary>What was seen of each deed, with each card that was tried.</summary>
    private readonly Dictionary<(int Id, string Name), Lazy<Dictionary<string, string>>> seen = [];

    private AttackTable attacks;

    /// <summary>True when every card does something, and does it with every way to strike that it speaks of.</summary>
    public bool Print()
    {
        ContentDatabases.LoadContent();
        attacks = new AttackTable(jobs);
        var well = wanted.Count(kind => !Print(kind)) == 0;
        return (only.Count > 0 || wanted.Count < Card.Kinds.Count || attacks.PrintIdleReasons()) && well;
    }

    private bool Print(string kind)
    {
        seen.Clear();
        var cards = Card.All(kind).ToDictionary(static card => card.Id);
        var tried = cards.Values.Where(card => only.Count == 0 || only.Contains(card.Id)).ToArray().MustBeSome(only, kind);
        var lines = new string[tried.Length];
        var next = -1;
        var threads = Enumerable.Range(0, jobs).Select(_ => new Thread(() =>
        {
            for (int i; (i = Interlocked.Increment(ref next)) < tried.Length;)
            {
                lines[i] = Try(tried[i], cards);
            }
        })).ToList();
        threads.ForEach(static thread => thread.Start());
        threads.ForEach(static thread => thread.Join());
        Array.ForEach(lines, Console.WriteLine);
        if (tried is [var one] && one.Unjudged == null)
        {
            Show(Seen(one), Seen(one.Without));
        }

        // Of all levels the highest shows most.
        var highest = only.Count > 0 ? tried : Array.FindAll(tried, card => !Array.Exists(tried, other => other.Below == card.Id));
        var served = attacks.Print(kind, highest, cards);
        return served && !Array.Exists(lines, static line => line.Contains("NOTHING", StringComparison.Ordinal));
    }

    private string Try(Card card, Dictionary<int, Card> cards)
    {
        var line = $"{card.Id,6}  {card.Name,-24}  ";
        if (card.Unjudged != null)
        {
            return $"{line}({card.Unjudged})";
        }

        var own = Seen(card);
        var deeds = Differ(own, Seen(card.Without));
        line += deeds.Length == 0 ? "NOTHING" : deeds.Length >= CardTrial.Deeds.Length ? "always" : string.Join(", ", deeds);
        return deeds.Length > 0 && cards.TryGetValue(card.Below, out var below) && Differ(own, Seen(below)).Length == 0 ? line + "  NO BETTER than the level below" : line;
    }

    /// <summary>What went otherwise at first in each deed: frame, what it is and how much of it.</summary>
    private static void Show(Dictionary<string, string> with, Dictionary<string, string> without)
    {
        foreach (var deed in Differ(with, without))
        {
            var (own, other) = (with[deed].Split('\n'), without[deed].Split('\n'));
            Console.WriteLine($"        {deed}: {string.Join(", ", own.Except(other).Take(3))}; without: {string.Join(", ", other.Except(own).Take(3))}");
        }
    }

    private static string[] Differ(Dictionary<string, string> some, Dictionary<string, string> others) => [.. some.Keys.Where(deed => some[deed] != others[deed])];

    private Dictionary<string, string> Seen(Card card)
    {
        Lazy<Dictionary<string, string>> found;
        lock (seen)
        {
            if (!seen.TryGetValue((card.Id, card.Name), out found))
            {
                seen.Add((card.Id, card.Name), found = new(() => CardTrial.Play(card).ToDictionary(static deed => deed.Deed, static deed => deed.Seen)));
            }
        }

        return found.Value;
    }
}
