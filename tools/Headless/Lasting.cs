/*
 * Print gathers the wanted cards, makes each a set of its own or lets Draw mix sets from them, and
 * plays the sets in parallel through Try. The faults are printed only after all have been played,
 * in the order of the sets.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Tries by <see cref="LastingTrial"/> whether what cards give for a while goes in time, each by itself or many sets of five.</summary>
internal sealed class Lasting(IReadOnlyCollection<string> kinds, HashSet<int> only, int sets, uint seed, int jobs)
{
    /// <summary>
    /// The most a set can hold: duplicates are dropped after the draw.
    /// </summary>
    private const int cardsInASet = 5;

    /// <summary>True when nothing stays and nothing is lost.</summary>
    public bool Print()
    {
        ContentDatabases.LoadContent();
        // The name begins with the kind, by which Draw recognises talents.
        var cards = kinds.SelectMany(kind => Card.All(kind).Where(card => only.Count == 0 || only.Contains(card.Id)).Select(card => (Name: $"{kind} {card.Id} {card.Name}", card))).ToArray().MustBeSome(only, string.Join(", ", kinds));
        (string Name, Card[] Cards)[] tried = sets > 0 ? [.. Enumerable.Range(0, sets).Select(place => Draw(cards, place))] : [.. cards.Select(static card => (card.Name, (Card[])[card.card]))];
        // Each run writes only its own slot, so the parallel loop needs no lock.
        var faults = new string[tried.Length][];
        // Each set has its own seed, printed with its faults: seed 7 and place 3 give 10.
        Parallel.For(0, tried.Length, new ParallelOptions { MaxDegreeOfParallelism = jobs }, place => faults[place] = Try(tried[place].Cards, seed + (uint)place));
        for (var i = 0; i < tried.Length; i++)
        {
            Array.ForEach(faults[i], fault => Console.WriteLine($"{tried[i].Name} (seed {seed + i}): {fault}"));
        }

        var bad = faults.Count(static found => found.Length > 0);
        Console.WriteLine($"{tried.Length} tried, {bad} with something that stays or is lost");
        return bad == 0;
    }

    /// <summary>
    /// An exception becomes the fault of its set, so the other sets are still played and this one
    /// counts as bad.
    /// </summary>
    private static string[] Try(Card[] cards, uint seed)
    {
        try
        {
            return [.. LastingTrial.Play(cards, seed)];
        }
        catch (Exception e)
        {
            return [e.ToString()];
        }
    }

    /// <summary>Talents are one agent's.</summary>
    private (string Name, Card[] Cards) Draw((string Name, Card Card)[] cards, int place)
    {
        var random = new Random((int)seed + place);
        var agent = random.Next(GameManager.MAX_HERO_COUNT);
        // For agent 2 this keeps the cards of agent 2 and those of agent 0 that are not talents.
        // Talents of agent 0 come in only when 0 itself is drawn.
        var fitting = Array.FindAll(cards, card => card.Card.Agent == agent || (card.Card.Agent == 0 && !card.Name.StartsWith("talents", StringComparison.Ordinal)));
        // GetItems may pick a card twice, hence DistinctBy.
        var set = random.GetItems(fitting, cardsInASet).DistinctBy(static card => card.Name).ToArray();
        return (string.Join(", ", set.Select(static card => card.Name)), Array.ConvertAll(set, static card => card.Card));
    }
}
