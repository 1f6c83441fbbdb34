/*
 * Defines the whole command line with System.CommandLine and turns what was typed into calls.
 * Create attaches the checks to the static options, builds the root command, which plays battles,
 * and adds one subcommand for each tool. Read gathers option values into one Options object, while
 * simpler commands pass single values on. Most actions return a bool that Code makes into the exit
 * code. Create adds validators to shared static options, so calling it twice would make them
 * report twice.
 */
using System;
using System.Collections.Generic;
using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;
using System.IO;
using System.Linq;
using Brindlex;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>All that this program can be asked.</summary>
internal static class CommandLine
{
    private const string noFile = "there is no such file";

    /// <summary>
    /// The same option object is listed in the root command and in subcommands, so a check added in
    /// Create holds wherever it is listed, and Read finds its value by the same field.
    /// </summary>
    private static readonly Option<int> chapter = Number("--chapter", 1, "The chapter that is played");
    private static readonly Option<uint> seed = Number("--seed", 1u, "The same seed and commands give the same run");
    /// <summary>
    /// When it is not given, the value has a Count of 0, which is how the root action and Builds
    /// tell a single run from a range.
    /// </summary>
    private static readonly Option<(uint First, int Count)> seeds = new("--seeds") { Description = "Plays all these runs to their ends and tells how each went", HelpName = "FIRST..LAST", CustomParser = ReadRange };
    private static readonly Option<int> jobs = Number("--jobs", Environment.ProcessorCount, "Runs, or trials of a command, that are played at the same time");
    /// <summary>
    /// The default is not used with --replay; Read puts uint.MaxValue in its place unless --frames
    /// was typed.
    /// </summary>
    private static readonly Option<uint> frames = Number("--frames", 3000u, "Logic frames to play, 30 a second; with --replay all there are");
    /// <summary>
    /// The default is a floor that no run reaches, so the option then ends nothing.
    /// </summary>
    private static readonly Option<int> floor = Number("--floor", int.MaxValue, "Ends when this floor begins");
    private static readonly Option<string> room = Text("--room", "NAME", "Begins in this room of content/rooms, of any kind");
    private static readonly Option<string> difficulty = Text("--difficulty", "NAME", "easy, normal or hard");
    private static readonly Option<int> players = Number("--players", 1, "Heroes at one screen; the autopilot leads the first, the others come along");
    private static readonly Option<int> hero = Number("--hero", 0, "The agent, from 0");
    private static readonly Option<int> talents = Number("--talents", 0, "The level of his talents");
    private static readonly Option<int> weapon = Number("--weapon", 0, "The weapon that he brings; without it the run offers some, and places tries three");
    /// <summary>
    /// Read divides this by 30 to get seconds: 1 gives a thirtieth of a second, 3 gives 0.1.
    /// </summary>
    private static readonly Option<int> batch = Number("--batch", 1, "Frames handed to the loop at once");
    private static readonly Option<string> input = Text("--input", "FILE", "Plays the commands of a file, such as \"@30 move 90\"");
    private static readonly Option<string> autopilot = Text("--autopilot", "KIND", "The run plays itself; nothing hurts a \"safe\" hero, a \"mortal\" one may fall");
    private static readonly Option<string> scenario = Text("--scenario", "NAME", "\"busy-room\" is the fight by which speed is measured");
    private static readonly Option<string> record = Text("--record", "FILE", "Records the battle; the game shows it with --replay");
    private static readonly Option<string> replay = Text("--replay", "FILE", "Plays a recorded battle again");
    private static readonly Option<int> fromFloor = Number("--from-floor", 1, "With --replay: begins at this floor");
    private static readonly Option<string> trace = Text("--trace", "FILE", "Writes the call trace; see compare, trace and calls");

    private static readonly Option<BattleTicket> join = new("--join") { Description = "Takes a seat in an online battle; tools/Server prints them", HelpName = "HOST:PORT/BATTLE/TOKEN/PLAYER/PLAYERS", CustomParser = ReadTicket };
    private static readonly Option<string> data = Text("--data", "FOLDER", "Where the player's files are; nothing is kept without it");
    /// <summary>
    /// Names the data folder itself, so Read takes it before --data when both are given.
    /// </summary>
    private static readonly Option<string> rejoin = Text("--rejoin", "FOLDER", "Goes on with the online battle that another run with this --data was in");
    private static readonly Option<uint> cut = Number("--cut", 0u, "Online: the connection breaks at this frame");
    private static readonly Option<uint> leave = Number("--leave", 0u, "Online: the player gives up at this frame");
    private static readonly Option<uint> differ = Number("--differ", 0u, "Online: takes a hit point that only this device knows of");

    /// <summary>
    /// Checks that concern one option, or one option beside another, are added here as validators
    /// and reported before any action runs. Chapter and players as a pair are checked only in the
    /// root action.
    /// </summary>
    public static RootCommand Create()
    {
        autopilot.AcceptOnlyFromAmong("mortal", "safe");
        scenario.AcceptOnlyFromAmong("busy-room");
        difficulty.AcceptOnlyFromAmong("easy", "normal", "hard");
        room.Validators.MustExist(RoomFlowCommon.IsRoom, "there is no such room in content/rooms");
        replay.Validators.MustExist(File.Exists, noFile);
        input.Validators.MustExist(File.Exists, noFile);
        record.MustBeWritable();
        trace.MustBeWritable();
        jobs.MustBeWithin(1, int.MaxValue);
        batch.MustBeWithin(1, int.MaxValue);
        fromFloor.MustBeWithin(1, int.MaxValue);
        // A starting floor has a meaning only within a recorded battle.
        fromFloor.Needs(replay);
        // Each of these names one file, fight or seat, which many runs at once could not share.
        // For example --seeds 1..5 with --record is refused.
        foreach (var option in new Option[] { record, trace, replay, input, scenario, join, rejoin })
        {
            option.Validators.Add(result =>
            {
                // Implicit is false only for an option that was really typed, not for one filled
                // in by default.
                if (result.GetResult(seeds) is { Implicit: false })
                {
                    result.AddError($"{option.Name} is for one run, not for those of {seeds.Name}");
                }
            });
        }

        // Looked up once and kept by the validators below. Without content the limits cannot be
        // looked up, so those checks stay silent and the root's own message tells what is wrong.
        var hasContent = Common.Resources.Exists("TableData/ChapterCollection");
        foreach (var option in new[] { chapter, players, hero, talents, weapon })
        {
            option.Validators.Add(result =>
            {
                // Cutting off the two dashes gives the name FaultOf expects: "--hero" becomes
                // "hero". Only a typed number is checked; a default has no token, and text that is
                // no number is left to the parser's own error.
                if (hasContent && result.Tokens is [var text] && int.TryParse(text.Value, out var number) && TrialSettings.FaultOf(option.Name[2..], number) is { } fault)
                {
                    result.AddError($"{option.Name} {number}: {fault}");
                }
            });
        }

        // The three disturb an online battle, so they are tied to the options that enter one.
        foreach (var option in new[] { cut, leave, differ })
        {
            option.Needs(join, rejoin);
        }

        // An option must be listed here to be understood without a subcommand; the fields alone do
        // not make it known.
        var root = new RootCommand("Plays battles without a window.")
        {
            chapter, difficulty, players, seed, frames, floor, room, hero, talents, weapon, autopilot, input, scenario, seeds, jobs,
            record, replay, fromFloor, trace, batch, join, data, rejoin, cut, leave, differ,
        };
        // Chapter and players are checked together here, because each validator above sees one
        // number by itself. Then a range of seeds goes to SeedRuns and anything else to SingleRun,
        // whose result is already an exit code.
        root.SetAction(static line => TrialSettings.FaultOf(line.GetValue(chapter), line.GetValue(players)) is { } fault ? throw new CommandLineMistake(fault)
            : Read(line) is { Seeds.Count: > 0 } many ? Code(new SeedRuns(many).Play()) : SingleRun.Play(Read(line)));
        // A new tool needs its own method and a place in this list, or it cannot be called.
        foreach (var command in new[] { BuildsCommand(), CardsCommand(), LastingCommand(), HitsCommand(), PlacesCommand(), LayoutsCommand(), CompareCommand(), TraceCommand(), CallsCommand(), TimingCommand() })
        {
            root.Subcommands.Add(command);
        }

        // Stands in for the many errors that missing content would cause in the checks of single
        // options.
        root.Validators.Add(result =>
        {
            if (!hasContent)
            {
                result.AddError("There is no content beside the program.");
            }
        });
        return root;
    }

    /// <summary>With a mistyped id nothing would be tried, and so nothing go wrong.</summary>
    public static T[] MustBeSome<T, TId>(this T[] tried, IEnumerable<TId> ids, string kind) =>
        tried.Length > 0 ? tried : throw new CommandLineMistake($"{string.Join(',', ids)}: there are no such {kind}");

    /// <summary>
    /// The kinds are written out here and not taken from Card.Kinds, and one must be given. Missing
    /// ids become an empty set, which Builds takes as no restriction, though it then leaves out
    /// higher levels. The run settings reach it through Read.
    /// </summary>
    private static Command BuildsCommand()
    {
        var kind = new Argument<string>("kind") { Description = "What is tried" };
        kind.AcceptOnlyFromAmong("chips", "curses", "talents", "relics", "mods", "brands", "items");
        var ids = new Argument<HashSet<int>>("ids") { Description = "Only these, with commas between", Arity = ArgumentArity.ZeroOrOne, CustomParser = ReadIds };
        var command = new Command("builds", "Plays the same fights with each of them and without any") { kind, ids, seed, seeds, jobs, chapter, hero, talents, weapon, autopilot };
        command.SetAction(line => Code(new Builds(line.GetValue(kind), line.GetValue(ids) ?? [], Read(line)).Print()));
        return command;
    }

    /// <summary>
    /// Without a kind all of Card.Kinds are tried, and if no ids are given either, Cards.Print also
    /// prints the idle reasons of its attack table. The first word is read as the kind, so ids can
    /// follow only after one.
    /// </summary>
    private static Command CardsCommand()
    {
        var kind = new Argument<string>("kind") { Description = "What is tried; nothing for everything", Arity = ArgumentArity.ZeroOrOne };
        kind.AcceptOnlyFromAmong([.. Card.Kinds]);
        var ids = new Argument<HashSet<int>>("ids") { Description = "Only these, with commas between", Arity = ArgumentArity.ZeroOrOne, CustomParser = ReadIds };
        var command = new Command("cards", "Does all that cards answer to; names those with which nothing happens, and the ways to strike that they forget") { kind, ids, jobs };
        command.SetAction(line => Code(new Cards(line.GetValue(kind) is { } one ? [one] : Card.Kinds, line.GetValue(ids) ?? [], line.GetValue(jobs)).Print()));
        return command;
    }

    /// <summary>
    /// Takes the same kinds and ids as cards, but also a seed, since its fights depend on it.
    /// </summary>
    private static Command LastingCommand()
    {
        var kind = new Argument<string>("kind") { Description = "What is tried; nothing for everything", Arity = ArgumentArity.ZeroOrOne };
        kind.AcceptOnlyFromAmong([.. Card.Kinds]);
        var ids = new Argument<HashSet<int>>("ids") { Description = "Only these, with commas between", Arity = ArgumentArity.ZeroOrOne, CustomParser = ReadIds };
        // Made here and not among the fields, as no other command knows it. 0 means each card by
        // itself.
        var sets = Number("--sets", 0, "So many sets of five by chance, in place of each card by itself");
        var command = new Command("lasting", "Fights with each card, interrupted by floors, checkpoints and falls, and names what stays too long or is lost") { kind, ids, sets, seed, jobs };
        command.SetAction(line => Code(new Lasting(line.GetValue(kind) is { } one ? [one] : Card.Kinds, line.GetValue(ids) ?? [], line.GetValue(sets), line.GetValue(seed), line.GetValue(jobs)).Print()));
        return command;
    }

    /// <summary>
    /// Has a list of kinds of its own in Hits.Kinds, so the argument cannot be shared with the
    /// commands for cards.
    /// </summary>
    private static Command HitsCommand()
    {
        var kind = new Argument<string>("kind") { Description = "What strikes; nothing for everything", Arity = ArgumentArity.ZeroOrOne };
        kind.AcceptOnlyFromAmong([.. Hits.Kinds]);
        var ids = new Argument<HashSet<int>>("ids") { Description = "Only these, with commas between", Arity = ArgumentArity.ZeroOrOne, CustomParser = ReadIds };
        var command = new Command("hits", "Lets everything strike; names hits that do nothing, shots that stand still and what is out of line with its like") { kind, ids, seed, jobs };
        command.SetAction(line => Code(new Hits(line.GetValue(kind) is { } one ? [one] : Hits.Kinds, line.GetValue(ids) ?? [], line.GetValue(seed), line.GetValue(jobs)).Print()));
        return command;
    }

    /// <summary>
    /// Difficulty comes through Read, which turns the word into a GameDifficulty; the other values
    /// are passed on directly.
    /// </summary>
    private static Command PlacesCommand()
    {
        var kind = new Argument<string>("kind") { Description = "Who comes for him; nothing for everything", Arity = ArgumentArity.ZeroOrOne };
        kind.AcceptOnlyFromAmong([.. Places.Kinds]);
        // Several words with spaces between, kept as text, because they can be ids as well as
        // parts of names. ReadIds would refuse the names.
        var only = new Argument<string[]>("only") { Description = "Ids of kings, or parts of the names of rooms", Arity = ArgumentArity.ZeroOrMore };
        var command = new Command("places", "Lets a hero stand still at each place of rooms; names where nobody hits him or he hits nobody, and fights that hang") { kind, only, difficulty, weapon, seed, jobs };
        command.SetAction(line => Code(new Places(line.GetValue(kind) is { } one ? [one] : Places.Kinds, line.GetValue(only) ?? [], Read(line).Difficulty, line.GetValue(weapon), line.GetValue(seed), line.GetValue(jobs)).Print()));
        return command;
    }

    /// <summary>
    /// The scene is checked by HasRoom, where --room uses IsRoom, so the two do not have to accept
    /// the same names.
    /// </summary>
    private static Command LayoutsCommand()
    {
        var scene = new Argument<string>("floor") { Description = "Its main scene, as RandomScene_4_2" };
        scene.Validators.MustExist(RoomFlowCommon.HasRoom, "there is no such file in content/rooms");
        var count = new Argument<int>("seeds") { Description = "How often it is laid out" };
        // A bare word and not an option: only whether it is there counts, and any other word is
        // refused.
        var fullest = new Argument<string>("fullest") { Description = "\"fullest\" for as many rooms as the floor can have", Arity = ArgumentArity.ZeroOrOne };
        fullest.AcceptOnlyFromAmong("fullest");
        var command = new Command("layouts", "Lays a floor out many times and writes a table of it") { scene, count, fullest };
        command.SetAction(line => Code(Layouts.Print(line.GetValue(scene), line.GetValue(count), line.GetValue(fullest) != null)));
        return command;
    }

    /// <summary>
    /// Both files must exist before anything is read. The frame may be left out and is then 0, so
    /// the traces count from their beginning.
    /// </summary>
    private static Command CompareCommand()
    {
        var (first, second) = (FileArgument("first"), FileArgument("second"));
        var from = new Argument<uint>("frame") { Description = "What happened before does not count", DefaultValueFactory = static _ => 0 };
        var command = new Command("compare", "Shows where two call traces part") { first, second, from };
        command.SetAction(line => Code(TraceFile.Compare(line.GetValue(first), line.GetValue(second), line.GetValue(from))));
        return command;
    }

    /// <summary>
    /// Without from and to the range runs from 0 to uint.MaxValue, which covers every frame number.
    /// </summary>
    private static Command TraceCommand()
    {
        var file = FileArgument("file");
        var from = new Argument<uint>("from") { Description = "The first frame", DefaultValueFactory = static _ => 0 };
        var to = new Argument<uint>("to") { Description = "The last frame", DefaultValueFactory = static _ => uint.MaxValue };
        // Holds several texts; when it is not given, an empty array is passed on and no call is
        // left out.
        var without = new Option<string[]>("--without") { Description = "Leaves out calls whose names contain this", HelpName = "TEXT" };
        var command = new Command("trace", "Prints a call trace") { file, from, to, without };
        command.SetAction(line => Code(TraceFile.Print(line.GetValue(file), line.GetValue(from), line.GetValue(to), line.GetValue(without) ?? [])));
        return command;
    }

    private static Command CallsCommand()
    {
        var file = FileArgument("file");
        var command = new Command("calls", "Counts the calls of a trace, the most frequent first") { file };
        command.SetAction(line => Code(TraceFile.Count(line.GetValue(file))));
        return command;
    }

    /// <summary>
    /// The name is only the beginning of a file name: for "run" there must be a file "run_t0",
    /// while "run" itself need not exist. That is why FileArgument is not used.
    /// </summary>
    private static Command TimingCommand()
    {
        var file = new Argument<string>("file") { Description = "What the game was given with --timing" };
        file.Validators.MustExist(static path => File.Exists(path + "_t0"), noFile);
        var command = new Command("timing", "Prints what took long in the frames of the game") { file };
        command.SetAction(line => Code(TimingTrack.Print(line.GetValue(file))));
        return command;
    }

    /// <summary>
    /// Some values are not passed as typed. Difficulty is easy when not given, and "hard" is parsed
    /// as "DifficultyHard" whatever its case. Frames is unlimited for a replay unless --frames was
    /// typed, which the Implicit flag shows. IsBusyRoom and IsRejoin only ask whether their option
    /// was given; the scenario's name needs no look, as Create allows just one.
    /// </summary>
    private static Options Read(ParseResult line) => new()
    {
        Chapter = line.GetValue(chapter),
        Difficulty = Enum.Parse<GameDifficulty>("Difficulty" + (line.GetValue(difficulty) ?? "easy"), true),
        Players = line.GetValue(players),
        Seed = line.GetValue(seed),
        Seeds = line.GetValue(seeds),
        Jobs = line.GetValue(jobs),
        Frames = line.GetValue(replay) != null && line.GetResult(frames) is not { Implicit: false } ? uint.MaxValue : line.GetValue(frames),
        Floor = line.GetValue(floor),
        Room = line.GetValue(room),
        Hero = line.GetValue(hero),
        Talents = line.GetValue(talents),
        Weapon = line.GetValue(weapon),
        Step = line.GetValue(batch) / 30f,
        Input = line.GetValue(input),
        Autopilot = line.GetValue(autopilot),
        IsBusyRoom = line.GetValue(scenario) != null,
        Record = line.GetValue(record),
        Replay = line.GetValue(replay),
        FromFloor = line.GetValue(fromFloor),
        Trace = line.GetValue(trace),
        Join = line.GetValue(join),
        Data = line.GetValue(rejoin) ?? line.GetValue(data),
        IsRejoin = line.GetValue(rejoin) != null,
        Cut = line.GetValue(cut),
        Leave = line.GetValue(leave),
        Differ = line.GetValue(differ),
    };

    /// <summary>
    /// For files that are read; those that are written are checked by MustBeWritable instead.
    /// </summary>
    private static Argument<string> FileArgument(string name)
    {
        var file = new Argument<string>(name);
        file.Validators.MustExist(File.Exists, noFile);
        return file;
    }

    /// <summary>
    /// 0 tells a calling script that all went well, 1 that something was found.
    /// </summary>
    private static int Code(bool isWell) => isWell ? 0 : 1;

    /// <summary>
    /// The default comes from a factory, so the parser marks the value as implicit and it can be
    /// told from the same number typed by hand.
    /// </summary>
    private static Option<T> Number<T>(string name, T usual, string description) => new(name) { Description = description, HelpName = "NUMBER", DefaultValueFactory = _ => usual };

    /// <summary>
    /// Has no default: the value is null when the option is not given, and Read relies on that.
    /// </summary>
    private static Option<string> Text(string name, string value, string description) => new(name) { Description = description, HelpName = value };

    /// <summary>"3..12", or a single number.</summary>
    private static (uint First, int Count) ReadRange(ArgumentResult result)
    {
        // "3..12" gives 3 and 12. "7" gives one part, which is then both first and last. "1..2..3"
        // has too many parts and "12..3" runs backwards; both are refused.
        var ends = result.Tokens[0].Value.Split("..");
        if (ends.Length <= 2 && uint.TryParse(ends[0], out var first) && uint.TryParse(ends[^1], out var last) && last >= first)
        {
            // Both ends are played, hence the added 1: 3..12 is ten runs from 3, and a single 7 is
            // one run.
            return (first, (int)(last - first + 1));
        }

        result.AddError($"--seeds {result.Tokens[0].Value}: a range such as 3..12 is needed");
        return default;
    }

    /// <summary>
    /// A ticket that cannot be read is reported as a parse error, so the value returned with it
    /// does not reach an action.
    /// </summary>
    private static BattleTicket ReadTicket(ArgumentResult result)
    {
        if (!BattleTicket.TryParse(result.Tokens[0].Value, out var ticket))
        {
            result.AddError($"--join: {result.Tokens[0].Value} is no seat in a battle");
        }

        return ticket;
    }

    /// <summary>
    /// Takes the words apart at commas and gives a set, so "5,5,7" becomes 5 and 7.
    /// </summary>
    private static HashSet<int> ReadIds(ArgumentResult result)
    {
        var words = result.Tokens.SelectMany(static token => token.Value.Split(',')).ToArray();
        // All words are checked before any is converted, so the parsing below cannot throw.
        // NumberStyles.None allows digits only: "-5", "1, 2" in quotes, and the empty word after
        // the comma in "1," are refused.
        if (Array.TrueForAll(words, static word => int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out _)))
        {
            return [.. words.Select(static word => int.Parse(word, CultureInfo.InvariantCulture))];
        }

        result.AddError($"{string.Join(' ', words)}: numbers with commas between are needed");
        // Null goes with the error just added. The commands also get null when no ids were typed,
        // and make an empty set of it.
        return null;
    }
}
