/*
 * Plays the same seeded runs with a card and with its Without counterpart, and prints how fight
 * time, harm, damage, life and coins differ. Print plays the counterparts first and waits for
 * them, because their runs fill unsteady, by which Compare later excuses numbers that move without
 * a card. PlayAll spreads cards over threads that share only results and unsteady. Play repeats
 * PlayRun for each seed and adds up one Result. PlayRun puts the card on early, takes it off at
 * the end and has the hero's numbers from both moments compared.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Threading;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using pto;

namespace Gravenmoor.Headless;

/// <summary>
/// What each card changes: the same seeded fights with it and without. On the way its hero falls once and goes on to another floor;
/// in the end it is taken off, and nothing may be left of it.
/// </summary>
internal sealed class Builds(string kind, HashSet<int> only, Options options)
{
    /// <summary>
    /// A run ends when the hero has entered no other room for this many frames.
    /// </summary>
    private const uint patience = 120 * Config.FrameRate;
    private const uint longest = 10 * 60 * Config.FrameRate;
    private const uint framesPerItem = 5 * Config.FrameRate;
    /// <summary>
    /// Rooms 3, 6, 9 and so on count as if a chest had been opened in them.
    /// </summary>
    private const int roomsPerChest = 3;
    private const uint framesPerBomb = 8 * Config.FrameRate;

    /// <summary>Lamp oil: every hero has something to use.</summary>
    private const int item = 302;

    /// <summary>Numbers that every run changes by itself.</summary>
    private static readonly string[] changing = ["hp", "coins", "energy", "vitality", "bomb", "shield", "diamond", "soul", "material", "extradamage", "mantissa", "weapondamagescale", "resuce", "battlegrowth", "cassette"];

    /// <summary>
    /// Play sets this on its own thread and gives the same list to its Result, so what is logged on
    /// that thread lands with the card being played. An initializer would run for one thread only.
    /// </summary>
    [ThreadStatic] private static List<string> errors;

    /// <summary>Numbers that were others at the end of a run without any.</summary>
    private readonly ConcurrentDictionary<int, bool> unsteady = [];

    /// <summary>
    /// The name belongs to the key, so that cards sharing an Id keep results of their own.
    /// </summary>
    private readonly ConcurrentDictionary<(int Id, string Name), Result> results = [];

    /// <summary>
    /// The numbers, fractions and flags that can be written, without those whose names contain a
    /// word of changing. A name that begins with "max" stays even so: "maxHp" would be kept, "hp"
    /// not. Values and unsteady use positions in this array, so its order must hold for the whole
    /// program run.
    /// </summary>
    private static readonly MemberInfo[] numbers =
    [
        .. typeof(PlayerAttribute).GetMembers(BindingFlags.Public | BindingFlags.Instance)
            .Where(static member => TypeOf(member) is { } type && (type == typeof(int) || type == typeof(FP) || type == typeof(bool)))
            .Where(static member => member is FieldInfo or PropertyInfo { CanWrite: true })
            .Where(static member => !Array.Exists(changing, word => member.Name.Contains(word, StringComparison.OrdinalIgnoreCase)) || member.Name.StartsWith("max", StringComparison.OrdinalIgnoreCase)),
    ];

    private static Player Hero => GameManager.Instance.GetLocalPlayer();

    /// <summary>True when no run had an error and nothing was left over.</summary>
    public bool Print()
    {
        ContentDatabases.LoadContent();
        Log.MessageReceived += static (message, _, type) =>
        {
            // Threads that are not playing have no list, and their messages are dropped.
            if (type is LogType.Error or LogType.Assert or LogType.Exception)
            {
                errors?.Add(message.Split('\n')[0]);
            }
        };
        // Without ids only cards with no level below are tried; with ids, those cards of whatever
        // level. Unjudged ones are left out both ways.
        var cards = Card.All(kind).Where(card => card.Unjudged == null && (only.Count == 0 ? card.Below == 0 : only.Contains(card.Id))).ToArray();
        if (cards.Length == 0)
        {
            throw new CommandLineMistake($"{string.Join(',', only)}: there are no such {kind}, or they cannot be judged by fights");
        }

        // Many cards can share one counterpart, which needs to be played just once.
        var without = cards.Select(static card => card.Without).DistinctBy(static card => card.Name).ToArray();
        // This must be finished before the cards start, or Compare would report unsteady numbers
        // as left over.
        PlayAll(without);
        PlayAll(cards);
        Console.WriteLine("    id  name                      fight s  harm/min  dealt/s  life  coins  (against the same without it)");
        foreach (var card in cards)
        {
            Console.WriteLine(Row(card, results[(card.Id, card.Name)], results[(card.Without.Id, card.Without.Name)]));
        }

        return results.Values.All(static result => result.Errors.Count == 0 && result.Left.Count == 0);
    }

    /// <summary>
    /// Each thread takes the next free index until none is left, so a long run holds up only its
    /// own thread. Returns after all threads have ended.
    /// </summary>
    private void PlayAll(Card[] cards)
    {
        var next = -1;
        var threads = Enumerable.Range(0, options.Jobs).Select(_ => new Thread(() =>
        {
            // Counting starts at -1, so the first increment gives index 0.
            for (int i; (i = Interlocked.Increment(ref next)) < cards.Length;)
            {
                results[(cards[i].Id, cards[i].Name)] = Play(cards[i]);
            }
        })).ToList();
        threads.ForEach(static thread => thread.Start());
        threads.ForEach(static thread => thread.Join());
    }

    /// <summary>
    /// Fight, harm and damage are shown in percent of the other result, life and coins as plain
    /// differences.
    /// </summary>
    private static string Row(Card card, Result result, Result none) =>
        string.Create(CultureInfo.InvariantCulture, $"{card.Id,6}  {card.Name,-24}  {Against(result.Fight, none.Fight)}  {Against(result.Harm, none.Harm),8}  {Against(result.Dealt, none.Dealt)}  {result.Life - none.Life,4:+0;-0;0}  {result.Coins - none.Coins,5:+0;-0;0}")
        + (result.Left.Count == 0 ? "" : $"  LEFT: {string.Join(", ", result.Left)}")
        + (result.Errors.Count == 0 ? "" : $"  {result.Errors.Count} ERRORS: {result.Errors[0]}");

    /// <summary>
    /// 66 against 60 gives +10%. With nothing to divide by, a dash fills the same seven columns.
    /// </summary>
    private static string Against(double value, double none) => none == 0 ? "      -" : string.Create(CultureInfo.InvariantCulture, $"{(value / none - 1) * 100,6:+0;-0;0}%");

    /// <summary>
    /// Without a range of seeds it plays options.Seed alone; a range from 3 with a count of 10
    /// plays 3 to 12. Life and Coins become averages, while the other sums can stay, since Row
    /// shows only their ratio to a result over the same seeds.
    /// </summary>
    private Result Play(Card card)
    {
        errors = [];
        var total = new Result(errors);
        var seeds = Math.Max(options.Seeds.Count, 1);
        for (var i = 0; i < seeds; i++)
        {
            Battle.Current = new Battle();
            try
            {
                PlayRun((options.Seeds.Count > 0 ? options.Seeds.First : options.Seed) + (uint)i, card, total);
            }
            catch (Exception e)
            {
                // A failure ends this seed only: it is noted, the battle is still shut down below,
                // and the next seed follows.
                errors.Add($"{e.GetType().Name}: {e.Message} {e.StackTrace?.Split('\n')[0].Trim()}");
            }

            LogicMain.Instance.DeInitBattleCommandSystem();
            Battle.Current = null;
        }

        total.Life /= seeds;
        total.Coins /= seeds;
        return total;
    }

    private void PlayRun(uint seed, Card card, Result total)
    {
        var game = GameManager.Instance;
        game.gameMode = GameManager.GameMode.SinglePlayer;
        // The higher of the two numbers is taken: --hero 0 and a card with Agent 2 give hero 2.
        LogicMain.Instance.StartSingle(seed, Host.BringHero(options with { Hero = Math.Max(options.Hero, card.Agent) }));
        var over = false;
        OVEvent.ViewLayerEvent.Connect<GameOver>(_ => over = true);
        var autopilot = new Autopilot();
        Action<Player> takeOff = null;
        string[] before = null;
        var monsters = new Dictionary<Monster, int>();
        var (hero, fell, entered, dealt, harm, fight) = ((Player)null, false, 0u, 0L, 0L, 0u);
        var rooms = 0;
        Scene room = null;
        // entered is never later than frame, so the unsigned difference cannot wrap.
        for (var frame = 0u; !over && frame < longest && frame - entered < patience && LogicSceneChangeManager.Instance.Episode < 3; frame++)
        {
            // Commands come before the logic step and events are drained after it, so all that
            // follows sees the state this step left.
            Host.FinishLoading(static _ => true);
            autopilot.Update();
            LogicMain.Instance.Update(Config.FrameIntervalSingle);
            Host.DrainEvents();
            // Frames spent loading count too, so patience also ends a run that never gets ready.
            if (Hero is not { Scene: { isInit: true } here } now || !game.IsGameLoaded)
            {
                continue;
            }

            // The hero can become another object; each new one gets the handler once. A change
            // from 100 to 70 adds 30 harm, a gain adds nothing.
            if (now != hero)
            {
                hero = now;
                hero.Attr.onHpChange += (was, left) => harm += Math.Max(was - left, 0);
            }

            if (here != room)
            {
                (room, entered) = (here, frame);
                monsters.Clear();
                rooms++;
                if (rooms % roomsPerChest == 0)
                {
                    hero.OnAfterOpenChest();
                }
            }

            // He keeps no other chips, never breaks, and has something to use.
            hero.Attr.energy = Math.Min(hero.Attr.energy, 10);
            // With other kinds every chip goes, even one whose number happens to equal the card's
            // Id.
            foreach (var other in hero.UpgradeCards.FindAll(chip => kind is not ("chips" or "curses") || chip.DataId != card.Id))
            {
                hero.RemoveUpgradeCardById(other.DataId, true, FP.Zero, true);
            }

            // Below half he is filled up again: 49 of 100 is, 50 is not. One who has fallen is
            // left as he is.
            if (hero.Attr.Hp * 2 < hero.Attr.ClampMaxHp && hero.IsAlive)
            {
                hero.Attr.SetHp(hero.Attr.ClampMaxHp, false);
            }

            if (takeOff == null && frame > 60 && hero.Weapon != null)
            {
                hero.DropItem(0, false);
                hero.PickUp(AssetDatabase.Instance.Get(card.Item is > 0 and var own ? own : item).Clone(), true);
                // Taken after the item is changed and before the card is put on, so that the item
                // does not show up as something left over.
                before = Values(hero);
                takeOff = card.PutOn(hero);
            }

            fight += Watch(here, monsters, ref dealt) ? 1u : 0;
            // In every other room he saves his vitality until it is full.
            if (monsters.Count > 0 && rooms % 2 == 0 && frame % framesPerItem == 0)
            {
                Services.BattleLink.Send(new CButton { type = ButtonCommandType.UseItem, down = true });
            }

            if (monsters.Count > 0 && frame % framesPerBomb == 0)
            {
                Services.BattleLink.Send(new CButton { type = ButtonCommandType.UseBomb, down = true });
            }

            // Once in a run, between fights, with the card already on.
            if (!fell && takeOff != null && frame > 900 && monsters.Count == 0)
            {
                fell = true;
                FallAndRise(hero);
            }
        }

        // Without the card put on there are no earlier values to compare; the error makes Print
        // return false.
        if (hero == null || takeOff == null)
        {
            errors.Add("the run never began");
            return;
        }

        takeOff(hero);
        // Buffs go before the values are read, so that what they still add is not blamed on the
        // card.
        hero.BuffContainer.ClearBuff(int.MaxValue, BuffClearLevel.Hard, -1, true);
        Compare(card, total, before, Values(hero));
        (total.Dealt, total.Harm, total.Fight) = (total.Dealt + dealt / (double)Math.Max(fight, 1), total.Harm + harm / (double)Math.Max(fight, 1), total.Fight + fight / (double)Config.FrameRate);
        (total.Life, total.Coins) = (total.Life + hero.Attr.Hp, total.Coins + hero.Attr.Coins);
    }

    /// <summary>What no run changes by itself must be as it was.</summary>
    private void Compare(Card card, Result total, string[] before, string[] after)
    {
        // Runs of Id 0 only mark what moved. For other cards a difference at an unmarked position
        // is reported, such as "name 5 > 7", and the set keeps equal reports from several seeds
        // once.
        for (var i = 0; i < before.Length; i++)
        {
            if (before[i] != after[i] && card.Id == 0)
            {
                unsteady[i] = true;
            }
            else if (before[i] != after[i] && !unsteady.ContainsKey(i))
            {
                total.Left.Add($"{numbers[i].Name} {before[i]} > {after[i]}");
            }
        }
    }

    /// <summary>What a hero carries is switched off when he falls, and on again when he gets up.</summary>
    private static void FallAndRise(Player hero)
    {
        // Everything is switched off before anything is switched on, from a copy that stays the
        // same if the hero's lists change.
        UpgradeCarrier[] carried = [.. hero.UpgradeCards, .. hero.Mods, .. hero.VoidArtifacts, .. hero.Brands];
        Array.ForEach(carried, static card => card.DisableEffect());
        Array.ForEach(carried, static card => card.EnableEffect());
    }

    /// <summary>Counts what the monsters lost since the last frame. True while there are any.</summary>
    private static bool Watch(Scene room, Dictionary<Monster, int> known, ref long dealt)
    {
        // A monster known with 40 that is now dead adds 40 and is forgotten. One that healed adds
        // nothing, but its higher value is the next start.
        foreach (var (monster, hp) in known.ToArray())
        {
            var left = monster.IsAlive ? monster.Attr.Hp : 0;
            dealt += Math.Max(hp - left, 0);
            known[monster] = left;
            if (left <= 0)
            {
                known.Remove(monster);
            }
        }

        // Newcomers are added after the counting, with what they have now; losses count from the
        // next frame.
        foreach (var monster in room.monsters)
        {
            if (monster.IsAlive)
            {
                known.TryAdd(monster, monster.Attr.Hp);
            }
        }

        return known.Count > 0;
    }

    /// <summary>
    /// As text in the order of numbers, so that values of different types can be compared by
    /// position.
    /// </summary>
    private static string[] Values(Player hero) => Array.ConvertAll(numbers, member =>
        Convert.ToString(member is FieldInfo field ? field.GetValue(hero.Attr) : ((PropertyInfo)member).GetValue(hero.Attr), CultureInfo.InvariantCulture));

    /// <summary>
    /// Null for methods, events and the like, which the filter of numbers then drops.
    /// </summary>
    private static Type TypeOf(MemberInfo member) => (member as FieldInfo)?.FieldType ?? (member as PropertyInfo)?.PropertyType;

    /// <summary>
    /// Dealt and Harm are summed rates per frame of fighting, Fight is in seconds.
    /// </summary>
    private sealed record Result(List<string> Errors)
    {
        public double Fight { get; set; }
        public double Dealt { get; set; }
        public double Harm { get; set; }
        public double Life { get; set; }
        public double Coins { get; set; }
        public HashSet<string> Left { get; } = [];
    }
}
