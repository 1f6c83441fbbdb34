/*
 * Turns the command line into one record that the rest of the game only reads. Parse answers an
 * empty line with the defaults and hands any other to Read, which declares the switches, hangs
 * checks on them, parses the line and copies the values over. A failed check becomes a parse error
 * like a misspelt switch, so whoever gets a record has values that passed. For help or a mistake
 * the record is null and the exit code says how to end. A new switch has to be declared in Read,
 * put in the list given to the root command, and copied into the record.
 */
using System;
using System.CommandLine;
using System.IO;
using System.Linq;
using Gravenmoor;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What the game was started with. Players start it with nothing; the switches serve development.</summary>
public sealed record StartOptions
{
    /// <summary>
    /// Switches that AppSwitches declares and reads by itself; Read only passes it the root command
    /// and the parsed line.
    /// </summary>
    public AppOptions App { get; private init; } = new();

    /// <summary>The broad build, for keyboards and gamepads.</summary>
    public bool IsKeyboard { get; private init; } = GameBuild.HasKeyboardName;

    /// <summary>The folder of the player's files; nothing for the usual one.</summary>
    public string Data { get; private init; }

    /// <summary>Nothing for servers of the game's own.</summary>
    public string Server { get; private init; }

    /// <summary>Accounts, payments and adverts are those of a publisher, who is played here.</summary>
    public bool HasPublisher { get; private init; }

    /// <summary>
    /// 0 leaves the clock where it is, which is also the value when the switch is not named.
    /// </summary>
    public double HoursLater { get; private init; }
    public bool HasNoLessons { get; private init; }
    public bool IsGrown { get; private init; }

    /// <summary>
    /// Kept as text, though Read has already tried whether it can be understood; null when not
    /// named. Being set is enough to make the start a trial.
    /// </summary>
    public string Battle { get; private init; }
    /// <summary>
    /// A name that passed the check for rooms, or null. It may stand together with Battle.
    /// </summary>
    public string Room { get; private init; }
    /// <summary>
    /// The text of a seat that BattleTicket could parse, or null.
    /// </summary>
    public string Join { get; private init; }
    /// <summary>
    /// Null, "safe" or "mortal"; no other word gets through the parser.
    /// </summary>
    public string Autopilot { get; private init; }
    public string Rooms { get; private init; }
    /// <summary>
    /// Set by --scenario, whose one accepted value is "busy-room".
    /// </summary>
    public bool IsBusyRoom { get; private init; }

    /// <summary>What a player does, step by step.</summary>
    public string Steps { get; private init; }

    public string Replay { get; private init; }
    /// <summary>
    /// 0 means not named, since a named floor has to be 1 or more.
    /// </summary>
    public int FromFloor { get; private init; }
    /// <summary>
    /// 0 is a real choice here, half speed, and so cannot stand for a missing switch; Read gives 1
    /// then.
    /// </summary>
    public int Speed { get; private init; }

    public string Window { get; private init; }
    public string Pages { get; private init; }
    /// <summary>
    /// Narrows what --pages writes and is tied to that switch.
    /// </summary>
    public string Only { get; private init; }
    /// <summary>
    /// Also true when only --try-panel was named, because that switch needs the panel it presses.
    /// </summary>
    public bool IsDeveloper { get; private init; }
    public bool TriesPanel { get; private init; }
    public bool ShowsHits { get; private init; }
    public bool ShowsPlaces { get; private init; }
    public bool WritesLog { get; private init; }
    public string Timing { get; private init; }

    /// <summary>The game goes past title and hall. Such a trial leaves the player's progress alone, unless it is told where to keep its own.</summary>
    public bool IsTrial => Battle != null || Room != null || Autopilot != null || IsBusyRoom || Join != null || Replay != null;

    /// <summary>Nothing when the line asked for help or has a mistake; the answer is printed then.</summary>
    public static StartOptions Parse(string[] args, out int exitCode)
    {
        // An out parameter needs a value on the path without arguments; Read sets it anew on the
        // other.
        exitCode = 0;
        // The defaults here are those of the properties, not of the switches: Speed is 0 on this
        // path, but 1 after Read when --speed is not named.
        return args.Length == 0 ? new StartOptions() : Read(args, out exitCode);
    }

    // Apart, so that a start without switches does not even load the library.
    private static StartOptions Read(string[] args, out int exitCode)
    {
        // Has to live through the whole method: it adds its switches before the parsing and reads
        // them from the same line afterwards.
        var app = new AppSwitches();
        var build = Text("--build", "NAME", "\"keyboard\" for broad screens, keyboards and gamepads");
        build.AcceptOnlyFromAmong("keyboard", "touch");
        var data = Text("--data", "FOLDER", "Where the player's files are");
        var server = Text("--server", "ADDRESS", "Plays with the accounts of tools/Server, as http://ADDRESS:27100");
        server.Validators.MustExist(
            static address => Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https", "an address looks like http://192.168.1.20:27100");
        var publisher = Flag("--publisher", "Signs in, pays and shows adverts through a publisher's library, which the game plays itself");
        var later = new Option<double>("--hours-later") { Description = "Moves the clock of the game's own servers on", HelpName = "HOURS" };
        var noLessons = Flag("--no-lessons", "The hall teaches nothing");
        var grown = Flag("--grown", "A new player of the game's own servers has come through all chapters and owns some of everything, to look at the hall");

        var steps = Text("--steps", "FILE", "Plays step by step as a file says; src/Game/Developer/PlayedSteps.cs tells what it can say");
        steps.Validators.MustExist(File.Exists, "there is no such file");

        var battle = Text("--battle", "SETTINGS", "Straight into a run: \"chapter=1,seed=7,hero=2,talents=3,weapon=101,players=1,difficulty=2\", or some of these");
        var room = Text("--room", "NAME", "Straight into this room of content/rooms, of any kind; --battle may say more");
        // The settings are read only to see whether they can be; the result is dropped and the
        // text itself goes into the record. The FormatException becomes a parse error, so a
        // mistyped setting ends the start with a message instead of failing later inside the run.
        battle.Validators.Add(static result =>
        {
            try
            {
                GameLogic.TrialSettings.Read(result.Tokens[0].Value);
            }
            catch (FormatException e)
            {
                result.AddError($"--battle {e.Message}");
            }
        });
        room.Validators.MustExist(GameLogic.RoomFlowCommon.IsRoom, "there is no such room in content/rooms");
        var join = Text("--join", "SEAT", "Straight into a battle with others; tools/Server prints the seats");
        // Only whether it parses matters here; the ticket is thrown away and the text kept.
        join.Validators.MustExist(static seat => BattleTicket.TryParse(seat, out _), "this is no seat in a battle");
        var autopilot = Text("--autopilot", "KIND", "The run plays itself; nothing hurts a \"safe\" hero, a \"mortal\" one may fall");
        autopilot.AcceptOnlyFromAmong("safe", "mortal");
        var rooms = Text("--rooms", "FOLDER", "With --autopilot: writes a picture of each room");
        // A switch that means nothing alone is tied to the one it serves, here and for
        // --from-floor, --speed and --only.
        rooms.Needs(autopilot);
        var scenario = Text("--scenario", "NAME", "\"busy-room\" is the fight by which speed is measured");
        scenario.AcceptOnlyFromAmong("busy-room");

        var replay = Text("--replay", "FILE", "Shows the record of a battle; F5 and F6 change the speed");
        replay.Validators.MustExist(File.Exists, "there is no such file");
        var fromFloor = new Option<int>("--from-floor") { Description = "With --replay: begins at this floor", HelpName = "NUMBER" };
        // The factory supplies 1 when the switch is missing; the plain default of an int would be
        // 0 and play a record at half speed.
        var speed = new Option<int>("--speed") { Description = "With --replay: 0 for half, 1 to 8 for so many times the speed", HelpName = "NUMBER", DefaultValueFactory = static _ => 1 };

        fromFloor.MustBeWithin(1, int.MaxValue);
        fromFloor.Needs(replay);
        speed.MustBeWithin(0, 8);
        speed.Needs(replay);

        var window = Text("--window", "PATH", "Shows a window, display, effect or floor by itself, as \"Displays/jar\", \"monsters\", \"moves/gnawer\" or \"floor/100001\"");
        var pages = Text("--pages", "FOLDER", "Writes pictures of all pages of the hall and windows of a run");
        var only = Text("--only", "WORDS", "With --pages: languages and parts of pages' names, as \"japanese,MP_Bag\"");
        only.Needs(pages);
        // Not static like the other checks, because it looks at the value of another switch,
        // --build, through the captured option.
        pages.Validators.Add(result =>
        {
            // It would wait for the upright hall for ever.
            if (result.GetValue(build) == "keyboard")
            {
                result.AddError("--pages shows the upright game; .ci/tour takes pictures of the one for keyboards");
            }
        });
        var developer = Flag("--developer", "F1 opens the developers' panel");
        var tryPanel = Flag("--try-panel", "Presses each row of the developers' panel once and ends the program");
        var hits = Flag("--show-hits", "Frames: blue round what can be hit, red round what hits, orange round what notices somebody");
        var places = Flag("--show-places", "Circles round every unit: green where it is, red where it is shown, yellow where it goes");
        var log = Flag("--log", "Writes the log to the terminal too");
        var timing = Text("--timing", "FILE", "Notes how long each frame takes; tools/Headless timing reads it");
        timing.MustBeWritable();
        // Declared so that a line which carries it is not refused as having unknown words. It is
        // hidden from the help, takes any number of values, and none of them goes into the record.
        var lobby = new Option<string[]>("+connect_lobby") { Hidden = true, Arity = ArgumentArity.ZeroOrMore };

        // Unknown words are mistakes, so a misspelt switch stops the start rather than being
        // passed over.
        var root = new RootCommand("Gravenmoor. Players need none of these switches.") { TreatUnmatchedTokensAsErrors = true };
        // An option that is declared above but left out of this list is unknown to the parser, and
        // naming it on the line would be an error.
        foreach (var option in new Option[]
        {
            build, data, server, publisher, noLessons, grown, steps, battle, room, join, replay, fromFloor, speed, autopilot, rooms, scenario,
            window, pages, only, developer, tryPanel, hits, places, log, timing, later, lobby,
        })
        {
            root.Options.Add(option);
        }

        // Before the parsing, or the switches of the app would count as unknown words.
        app.AddTo(root);
        // Without a replacer an argument that begins with @ is taken as it stands; the library
        // would otherwise open a file of that name and read more arguments from it.
        var line = root.Parse(args, new ParserConfiguration { ResponseFileTokenReplacer = null });
        // The root command has no action of its own, so an action on a line without errors comes
        // from something like --help, which has to be answered instead of starting the game.
        if (line.Errors.Count > 0 || line.Action != null)
        {
            exitCode = line.Answer();
            if (line.Errors.Count > 0)
            {
                // Answer writes to the terminal, which a start by double click may lack. Mistakes
                // are therefore shown in a window too, one to a line; help is not.
                StartFault.ShowWithoutTerminal(string.Join('\n', line.Errors.Select(static error => error.Message)));
            }

            return null;
        }

        exitCode = 0;
        // A named --build wins over the build's own default, but a window whose path starts with
        // "Landscape/" makes it the keyboard game in any case: "--build touch --window
        // Landscape/x" gives IsKeyboard true. Text switches that were not named come out as null,
        // flags as false.
        return new StartOptions
        {
            App = app.Read(line),
            IsKeyboard = (line.GetValue(build) is { } named ? named == "keyboard" : GameBuild.HasKeyboardName) || line.GetValue(window)?.StartsWith("Landscape/", StringComparison.Ordinal) == true,
            Data = line.GetValue(data),
            Server = line.GetValue(server),
            HasPublisher = line.GetValue(publisher),
            HoursLater = line.GetValue(later),
            HasNoLessons = line.GetValue(noLessons),
            IsGrown = line.GetValue(grown),
            Battle = line.GetValue(battle),
            Room = line.GetValue(room),
            Join = line.GetValue(join),
            Autopilot = line.GetValue(autopilot),
            Rooms = line.GetValue(rooms),
            IsBusyRoom = line.GetValue(scenario) != null,
            Steps = line.GetValue(steps),
            Replay = line.GetValue(replay),
            FromFloor = line.GetValue(fromFloor),
            Speed = line.GetValue(speed),
            Window = line.GetValue(window),
            Pages = line.GetValue(pages),
            Only = line.GetValue(only),
            IsDeveloper = line.GetValue(developer) || line.GetValue(tryPanel),
            TriesPanel = line.GetValue(tryPanel),
            ShowsHits = line.GetValue(hits),
            ShowsPlaces = line.GetValue(places),
            WritesLog = line.GetValue(log),
            Timing = line.GetValue(timing),
        };
    }

    /// <summary>
    /// Takes one value; HelpName is only what the help prints in its place.
    /// </summary>
    private static Option<string> Text(string name, string value, string description) => new(name) { Description = description, HelpName = value };

    private static Option<bool> Flag(string name, string description) => new(name) { Description = description };
}
