using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Gravenmoor.Headless;

/// <summary>
/// Each card that promises something for hits, attacks, special attacks or bombs, against every way to strike. It names those with
/// which the card brings nothing, or far less than with the others, although its text does not say so. What is meant so stands in
/// card-reasons.txt.
/// </summary>
internal sealed partial class AttackTable(int jobs)
{
    /// <summary>Of what a card brings with most kinds, as a share.</summary>
    private const double little = .25;

    /// <summary>Shares of damage, and things for each hit, that are no more than chance.</summary>
    private const double noDamage = .02, noEvents = .02;

    /// <summary>What looks like a fault is tried for so much longer.</summary>
    private const int secondLook = 5;

    /// <summary>Where the texts of each kind of card stand; the others are ways to strike themselves.</summary>
    private static readonly Dictionary<string, string> categories = new()
    {
        ["chips"] = "UpgradeCards",
        ["curses"] = "UpgradeCards",
        ["talents"] = "Talent",
        ["relics"] = "VoidArtifact",
        ["mods"] = "Mod",
        ["brands"] = "Brand",
        ["affixes"] = "WeaponAffix",
    };

    private static readonly string[] shown = ["SparkGun", "Sword", "Saw", "Hose", "Mortar", "Orbs", "Lamp", "Bomb", "Heart"];

    private readonly IReadOnlyList<AttackKind> kinds = AttackKind.All();
    private readonly Dictionary<(string Card, string Kind, int Times), Lazy<AttackTally>> tallies = [];
    private readonly Dictionary<(string Category, string Name), string> texts = ReadTexts();
    private readonly Reasons reasons = new("card-reasons.txt");

    /// <summary>True when no card forgets a way to strike without a reason.</summary>
    public bool Print(string kind, IReadOnlyCollection<Card> cards, Dictionary<int, Card> all)
    {
        if (!categories.TryGetValue(kind, out var category))
        {
            return true;
        }

        var lines = cards.AsParallel().AsOrdered().WithDegreeOfParallelism(jobs).Select(card => Try(card, Text(category, card, all))).Where(static line => line != null).ToArray();
        if (lines.Length == 0)
        {
            return true;
        }

        Console.WriteLine($"{"More damage, or things for each hit, with",42}{string.Concat(shown.Select(static kind => $"{kind,9}"))}  special attacks");
        Array.ForEach(lines, Console.WriteLine);
        return !Array.Exists(lines, static line => line.Contains("NOTHING", StringComparison.Ordinal) || line.Contains("LITTLE", StringComparison.Ordinal));
    }

    /// <summary>Reasons for what no card does any more.</summary>
    public bool PrintIdleReasons() => reasons.PrintIdle();

    private string Try(Card card, string text)
    {
        var promised = kinds.Where(kind => Promises(text, kind) && Fits(card, kind)).ToArray();
        if (card.Unjudged != null || promised.Length == 0)
        {
            return null;
        }

        var gains = promised.ToDictionary(static kind => kind, kind => Gain(card, kind, 1));

        // "Your special attack calls a bolt that hits hard" speaks of nothing else.
        foreach (var (family, word) in new[] { (AttackFamily.Special, Specials()), (AttackFamily.Bomb, Bombs()), (AttackFamily.Plain, Plains()) })
        {
            var (those, others) = (MiddleOf(kind => kind.Family == family), MiddleOf(kind => kind.Family != family));
            if (word.IsMatch(text) && !those.IsNothing && others.IsShortOf(those))
            {
                promised = Array.FindAll(promised, kind => kind.Family == family);
            }
        }

        var usual = MiddleOf(kind => !gains[kind].IsNothing);
        if (usual.IsNothing)
        {
            return null;
        }

        var rests = Rests().IsMatch(text);
        var forgotten = new List<string>();
        var weak = new List<string>();
        foreach (var kind in promised)
        {
            if (!gains[kind].IsShortOf(usual) || !(gains[kind] = Gain(card, kind, secondLook)).IsShortOf(usual))
            {
                continue;
            }

            var isNothing = gains[kind].IsNothing;
            if ((isNothing || !rests) && !reasons.Excuse(card.Name.TrimEnd('2', '3', '4'), kind.Name, kind.Family.ToString()))
            {
                (isNothing ? forgotten : weak).Add(kind.Name);
            }
        }

        return $"{card.Id,8}  {card.Name,-32}{string.Concat(shown.Select(Cell))}  "
            + (Array.Exists(promised, static kind => kind.Family == AttackFamily.Special) ? MiddleOf(static kind => kind.Family == AttackFamily.Special) : "")
            + (forgotten.Count == 0 ? "" : $"  NOTHING with {string.Join(", ", forgotten)}")
            + (weak.Count == 0 ? "" : $"  LITTLE with {string.Join(", ", weak)}");

        string Cell(string name) => $"{(promised.FirstOrDefault(kind => kind.Name == name) is { } kind ? gains[kind].ToString() : ""),9}";

        Gains MiddleOf(Func<AttackKind, bool> wanted)
        {
            var some = promised.Where(wanted).Select(kind => gains[kind]).ToArray();
            return new Gains(Middle(some.Select(static gain => gain.Damage)), Middle(some.Select(static gain => gain.Events)), Middle(some.Select(static gain => gain.MoreDamage)), Middle(some.Select(static gain => gain.MoreEvents)));
        }
    }

    /// <summary>An affix serves the weapon that has it; and whoever strikes nobody can hit no harder.</summary>
    private bool Fits(Card card, AttackKind kind) =>
        (card.Affix == null || kind.Family is AttackFamily.Plain or AttackFamily.Special) && (card.Affix == null || GameLogic.MethodExtension.LayerInMask((int)(kind.WeaponType ?? default), card.Affix.weaponTypeMask))
        && Tally(card.Without, kind, 1).Hits > 0;

    private Gains Gain(Card card, AttackKind kind, int times)
    {
        var (with, without) = (Tally(card, kind, times), Tally(card.Without, kind, times));
        return new Gains(((double)with.Dealt / without.Dealt) - 1, (double)(with.Events - without.Events) / without.Hits, (double)(with.Dealt - without.Dealt) / times, (double)(with.Events - without.Events) / times);
    }

    private AttackTally Tally(Card card, AttackKind kind, int times)
    {
        // An affix is compared with the same weapon without it.
        var tried = card.Affix == null && card.Weapon != null ? Card.Nothing : card;
        Lazy<AttackTally> found;
        lock (tallies)
        {
            if (!tallies.TryGetValue(($"{tried.Id} {tried.Name}", kind.Name, times), out found))
            {
                tallies.Add(($"{tried.Id} {tried.Name}", kind.Name, times), found = new(() => AttackTrial.Play(tried, kind, times)));
            }
        }

        return found.Value;
    }

    private static double Middle(IEnumerable<double> values) => values.Order().ToArray() is { Length: > 0 } sorted ? sorted[sorted.Length / 2] : 0;

    /// <summary>A higher level is often told by what it adds.</summary>
    private string Text(string category, Card card, Dictionary<int, Card> all) =>
        texts.GetValueOrDefault((category, card.Name), "") + (all.TryGetValue(card.Below, out var below) ? " " + Text(category, below, all) : "");

    private static bool Promises(string text, AttackKind kind)
    {
        var rest = Named().Replace(text, "");
        return kind.Family switch
        {
            AttackFamily.Heal => Healing().IsMatch(text) || (Hearts().IsMatch(text) && kind.Name.EndsWith("Heart", StringComparison.Ordinal)),
            AttackFamily.Bomb => Bombs().IsMatch(rest) || Hits().IsMatch(rest),
            AttackFamily.Special => Specials().IsMatch(text) || (!rest.Contains("stroke", StringComparison.OrdinalIgnoreCase) && (Attacks().IsMatch(rest) || Hits().IsMatch(rest))),
            _ => Plains().IsMatch(text) || Attacks().IsMatch(rest) || Hits().IsMatch(rest),
        };
    }

    private static Dictionary<(string Category, string Name), string> ReadTexts()
    {
        var table = TextTable.Read(Resources.ReadBytes(TextTable.Path));
        var english = table.Languages.IndexOf("english");
        var found = new Dictionary<(string, string), string>();
        foreach (var category in categories.Values.Distinct())
        {
            // A relic's description is a tale; what it does stands beside it.
            var part = category switch { "VoidArtifact" => ".AffixDesc", "WeaponAffix" => "", _ => ".Description" };
            foreach (var (key, values) in table.Categories[category].Where(entry => entry.Key.EndsWith(part, StringComparison.Ordinal)))
            {
                found[(category, key[..^part.Length])] = values[english];
            }
        }

        return found;
    }

    /// <summary>Told of already, or no word of the hero's hits; only weapons are ever critical.</summary>
    [GeneratedRegex("(plain|special) attacks?|hits? of your weapon|(?<=crit(ical)?) (hits?|damage)|(?<=weapon) damage|hit points?|to hit|less damage", RegexOptions.IgnoreCase)]
    private static partial Regex Named();

    /// <summary>A special attack that is ready sooner is none that does more.</summary>
    [GeneratedRegex("(?<!read(y|ies) your )special attacks?(?! (is|are) ready)", RegexOptions.IgnoreCase)]
    private static partial Regex Specials();

    [GeneratedRegex("plain attacks?", RegexOptions.IgnoreCase)]
    private static partial Regex Plains();

    [GeneratedRegex(@"\b(attacks?|weapon|crit|critical|strokes?)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Attacks();

    [GeneratedRegex(@"\b(hits?|damage)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Hits();

    [GeneratedRegex(@"\b(bombs?|blasts?|pots?)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Bombs();

    /// <summary>Who is not healed at all is promised nothing.</summary>
    [GeneratedRegex("(?<!no )healing", RegexOptions.IgnoreCase)]
    private static partial Regex Healing();

    [GeneratedRegex("hearts? heal", RegexOptions.IgnoreCase)]
    private static partial Regex Hearts();

    [GeneratedRegex(@"every ([\d.]+|second) s|at most|now and then", RegexOptions.IgnoreCase)]
    private static partial Regex Rests();

    /// <param name="Damage">More of it, as a share.</param>
    /// <param name="Events">Things that came of a hit.</param>
    /// <param name="MoreDamage">The same in hit points: what comes once with a use weighs little beside a heavy one.</param>
    /// <param name="MoreEvents">The same in all.</param>
    private readonly record struct Gains(double Damage, double Events, double MoreDamage, double MoreEvents)
    {
        public bool IsNothing => Damage < noDamage && Events < noEvents;

        /// <summary>In whatever the usual ones bring.</summary>
        public bool IsShortOf(Gains usual) => (usual.Damage < noDamage || (Damage < usual.Damage * little && MoreDamage < usual.MoreDamage * little))
            && (usual.Events < noEvents || (Events < usual.Events * little && MoreEvents < usual.MoreEvents * little));

        public override string ToString() => Math.Abs(Damage) >= noDamage ? $"{Damage * 100:+0;-0}%" : Events >= noEvents ? $"{Events:0.00}" : "-";
    }
}
