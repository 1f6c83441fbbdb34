/*
 * Print walks through the wanted kinds, and each branch plays trials on up to jobs threads:
 * StrikeTrial for monsters and traps, CardTrial for cards. The hits that come back are turned into
 * fault words by Faults, to which FaultsOf adds comparisons between difficulties and with a
 * related monster. PrintLine then drops the faults that are excused, writes the row and tells
 * whether any remain; these answers are joined into the result. Only the trials run in parallel:
 * the loops that print take their results in order, one at a time, so reasons and the console are
 * used from one thread.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;

namespace Gravenmoor.Headless;

/// <summary>
/// Lets each monster, trap and card strike, and holds every single hit against the strength of whose it is and against its like. What
/// is meant to be otherwise stands in hit-reasons.txt.
/// </summary>
internal sealed class Hits(IReadOnlyCollection<string> wanted, HashSet<int> only, uint seed, int jobs)
{
    /// <summary>Shares of a blow: less from a shot is not worth dodging, more from each shot of a volley is many blows at once.</summary>
    private const double little = 1d / 3, much = 1.1;

    /// <summary>Blows that a volley may come to for who stands in it.</summary>
    private const double mostAtOnce = 3.5;

    /// <summary>Units that nobody sees.</summary>
    private const double askew = .25;

    /// <summary>So many at once are a volley.</summary>
    private const int volley = 3;

    /// <summary>
    /// From easy to hard. PrintMonsters cuts its results into threes and FaultsOf compares first
    /// with last, so both the count and the order matter.
    /// </summary>
    private static readonly GameDifficulty[] difficulties = [GameDifficulty.DifficultyEasy, GameDifficulty.DifficultyNormal, GameDifficulty.DifficultyHard];

    private readonly Reasons reasons = new("hit-reasons.txt");

    public static IReadOnlyCollection<string> Kinds { get; } = ["monsters", "traps", .. Card.Kinds];

    /// <summary>True when nothing is out of line.</summary>
    public bool Print()
    {
        // The databases must be filled before a branch below asks them for rows.
        ContentDatabases.LoadContent();
        var well = true;
        foreach (var kind in wanted)
        {
            // The &= does not short-circuit, so a kind with faults does not keep the later ones
            // from being printed.
            well &= kind switch
            {
                "monsters" => PrintMonsters(),
                "traps" => PrintTraps(),
                _ => PrintCards(kind),
            };
        }

        // PrintIdle is asked only after a full run, with no ids given and no kind left out, since
        // a partial run does not try all that a reason may be for. It stands before well so that
        // it is called even when faults were found.
        return (only.Count > 0 || wanted.Count < Kinds.Count || reasons.PrintIdle()) && well;
    }

    /// <summary>
    /// The hardest hit as a part of the strength: 15 of 60 gives 0.25. A strength of 0 gives 0
    /// instead of a division by zero.
    /// </summary>
    private static double Share(HitKind kind) => kind.Strength == 0 ? 0 : (double)kind.Most / kind.Strength;

    private static IEnumerable<string> Faults(HitKind kind)
    {
        if (kind.Stuck > 0)
        {
            yield return "STANDS STILL";
        }

        // A hit that takes nothing but does something else is no fault. One that fails and has
        // taken something at other times is told apart from one that never took anything.
        if (kind.FailsAtTimes && (kind.Most > 0 || !kind.DoesMore))
        {
            yield return kind.Most > 0 ? "DOES NOTHING at times" : "DOES NOTHING";
        }
    }

    /// <summary>Its picture lies around its middle: what reaches farther down than up hurts who stands beside it.</summary>
    private static bool LiesAskew(FP[] reach) => reach[0] > FP.Zero && reach[1] > FP.Zero && Math.Abs((reach[0] - reach[1]).AsFloat()) > askew;

    private bool PrintMonsters()
    {
        var all = MonsterDatabase.Instance.objects;
        // Naming a monster also brings the row whose id is 1000 lower, because the comparison
        // below needs its fights: 1005 brings 5 as well.
        var rows = all.Values.Where(row => only.Count == 0 || only.Contains(row.DataId) || only.Contains(row.DataId + 1000)).ToArray().MustBeSome(only, "monsters");
        // AsOrdered keeps the results in the order of rows and difficulties, on which the slicing
        // in the next statement rests.
        var fights = rows.SelectMany(static row => difficulties.Select(difficulty => (row, difficulty))).ToArray()
            .AsParallel().AsOrdered().WithDegreeOfParallelism(jobs).Select(fight => StrikeTrial.OfMonster(fight.row, fight.difficulty, seed)).ToArray();
        // Row i owns three results in a row: for i = 2 these are 6, 7 and 8, easy to hard.
        var known = rows.Select((row, i) => (row.DataId, Fights: fights[(i * 3)..(i * 3 + 3)])).ToDictionary(static pair => pair.DataId, static pair => pair.Fights);
        Console.WriteLine($"{"What one hit takes, and its share of a blow",-58}{string.Concat("Easy Normal Hard".Split(' ').Select(static name => $"{name,14}"))}");
        var well = true;
        foreach (var row in rows)
        {
            var own = known[row.DataId];
            // A name counts if it struck or got stuck at any difficulty, so a hit that is seen
            // only on hard still gets its line.
            var names = own.SelectMany(static kinds => kinds).Where(static kind => kind.Count > 0 || kind.Stuck > 0).Select(static kind => kind.Name).Distinct().ToArray();
            if (names.Length == 0)
            {
                well &= PrintLine(row.identifyName, $"{row.DataId,6}  {row.identifyName,-20}", "nothing", ["STRIKES NOBODY"]);
            }

            foreach (var name in names)
            {
                // One entry for each difficulty, null where this hit did not occur; Cell leaves
                // that column blank.
                var each = Array.ConvertAll(own, kinds => kinds.FirstOrDefault(kind => kind.Name == name));
                // The same hit of the monster 1000 ids lower, or null when that one is not among
                // the rows.
                var common = known.GetValueOrDefault(row.DataId - 1000) is { } kin ? Array.ConvertAll(kin, kinds => kinds.FirstOrDefault(kind => kind.Name == name)) : null;
                well &= PrintLine(row.identifyName, $"{row.DataId,6}  {row.identifyName,-20}{name,-30}{string.Concat(each.Select(Cell))}", name, FaultsOf(each, common));
            }
        }

        return well;
    }

    private static string Cell(HitKind kind) => $"{(kind is { Count: > 0 } ? $"{kind.Most} {Share(kind),5:0.00}" : ""),14}";

    /// <summary>
    /// Both arrays go by difficulty, so equal indexes may be compared; common is null when there is
    /// nothing to compare with.
    /// </summary>
    private static string[] FaultsOf(HitKind[] each, HitKind[] common)
    {
        var faults = each.Where(static kind => kind != null).SelectMany(Faults).ToList();
        var struck = Array.FindAll(each, static kind => kind is { Most: > 0 });
        // Lasting harm is not measured by its share of a blow, nor against the common monster;
        // only the faults found so far are kept.
        if (struck.Length == 0 || struck[0].Name == HitLog.Lasting)
        {
            return [.. faults.Distinct()];
        }

        // Compares the easiest with the hardest difficulty at which it took anything. WEAK is
        // looked for only if these two differ.
        if (struck.Length > 1 && struck[0].Most == struck[^1].Most)
        {
            faults.Add("THE SAME however hard it is");
        }
        else if (Array.Exists(struck, static kind => !kind.DoesMore && Share(kind) < little))
        {
            faults.Add("WEAK");
        }

        if (Array.Find(struck, static kind => kind.Volley >= volley && Share(kind) > much) is { } shots)
        {
            faults.Add($"EACH OF {shots.Volley} MORE THAN A BLOW");
        }

        // Looks at the sum of a volley, where the check before looks at each shot: many small
        // shots can pass that one and fail here.
        if (Array.Find(struck, static kind => kind.Volley >= volley && kind.Burst.AsFloat() > mostAtOnce) is { } burst)
        {
            faults.Add($"{burst.Burst.AsFloat():0.0} BLOWS at once");
        }

        for (var i = 0; common != null && i < each.Length; i++)
        {
            // Against a usual 10, a hit of 9 is weaker, 10 to 20 pass, and 21 is too much. A
            // difficulty at which either takes nothing is left out.
            if (each[i] is { Most: > 0 and var most } && common[i] is { Most: > 0 and var usual } && (most < usual || most > 2 * usual))
            {
                faults.Add(most < usual ? "WEAKER than of the common one" : "TWICE the common one's and more");
            }
        }

        // Several difficulties may give the same words, which are told once.
        return [.. faults.Distinct()];
    }

    private bool PrintTraps()
    {
        Console.WriteLine("Points in a hundred that a trap takes, and from how far above, below, left and right");
        var traps = PrefabDataManager.Instance.Paths.Where(static path => path.StartsWith("traps/", StringComparison.Ordinal)).ToArray();
        var well = true;
        foreach (var (path, hits, reach) in traps.AsParallel().AsOrdered().WithDegreeOfParallelism(jobs).Select(static path => (path, StrikeTrial.OfTrap(path), StrikeTrial.ReachOfTrap(path))))
        {
            var struck = hits.Where(static kind => kind.Count > 0 || kind.Stuck > 0).ToArray();
            var far = string.Concat(reach.Select(static distance => $"{distance.AsFloat(),7:0.00}"));
            if (struck.Length == 0)
            {
                well &= PrintLine(path, $"        {path,-64}{far}", "nothing", ["STRIKES NOBODY"]);
            }

            foreach (var kind in struck)
            {
                // The reach belongs to the trap as a whole, so each of its hits repeats the
                // distances and the fault about them.
                well &= PrintLine(path, $"        {path,-20}{kind.Name,-30}{kind.Most,14}{far}", kind.Name, [.. Faults(kind), .. LiesAskew(reach) ? ["BESIDE ITS PICTURE"] : Array.Empty<string>()]);
            }
        }

        return well;
    }

    /// <summary>What strikes only with the card.</summary>
    private bool PrintCards(string kind)
    {
        var all = Card.All(kind).ToArray();

        // Of all levels the highest shows most.
        var cards = Array.FindAll(all, card => only.Count > 0 ? only.Contains(card.Id) : !Array.Exists(all, other => other.Below == card.Id)).MustBeSome(only, kind);
        // What was struck without the card, kept by id and name, so that cards with the same
        // counterpart share one trial.
        var without = new ConcurrentDictionary<(int, string), Lazy<Dictionary<string, int>>>();
        var well = true;
        Console.WriteLine($"{$"What {kind} put into the world",-58}{"hit",14}");
        foreach (var (card, hits) in cards.AsParallel().AsOrdered().WithDegreeOfParallelism(jobs).Select(card => (card, CardTrial.HitsOf(card))))
        {
            var usual = without.GetOrAdd((card.Without.Id, card.Without.Name), _ => new(() => CardTrial.HitsOf(card.Without).Where(static hit => hit.Count > 0).ToDictionary(static hit => hit.Name, static hit => hit.Most))).Value;
            var hardest = usual.Values.Max();
            // Hits that also occur without the card are not its own and are left out, even if the
            // card makes them harder.
            foreach (var hit in hits.Where(hit => (hit.Count > 0 || hit.Stuck > 0) && !usual.ContainsKey(hit.Name)))
            {
                var faults = Faults(hit).ToList();
                // Only cards that are compared with Card.Nothing are held against the hardest hit;
                // for the others the counterpart is itself a card.
                if (card.Without == Card.Nothing && hit.Most > hardest)
                {
                    faults.Add("HARDER than all that he can do without it");
                }

                well &= PrintLine(card.Name, $"{card.Id,6}  {card.Name,-20}{hit.Name,-30}{Cell(hit)}", hit.Name, [.. faults]);
            }
        }

        return well;
    }

    /// <summary>
    /// One excuse clears all faults of its line. Reasons are looked up with underscores for spaces,
    /// and only when there is a fault, so a line without any does not use one up.
    /// </summary>
    private bool PrintLine(string who, string line, string what, string[] faults)
    {
        var left = faults.Length > 0 && reasons.Excuse(who, what.Replace(' ', '_')) ? [] : faults;
        Console.WriteLine($"{line}  {string.Join(", ", left)}".TrimEnd());
        return left.Length == 0;
    }
}
