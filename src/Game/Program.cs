/*
 * Starts the game as its command line asks. The switches are parsed into start, which shapes the
 * options, the data folder and the handlers for logs and faults; a failure up to there returns an
 * exit code before App.Run. App.Run then calls back to register input and components and to reach
 * Begin. Begin opens a showcase window, the ordinary game with its server session, or a trial
 * battle, and the first two return before the battle code.
 */
using System;
using System.IO;
using Brindlex;
using Gravenmoor;
using Gravenmoor.Engine;

if (args.Length > 0)
{
    StartFault.FindTerminal();
}

// Without a start there is nothing to run, and the parser has chosen the exit code.
if (StartOptions.Parse(args, out var exitCode) is not { } start)
{
    return exitCode;
}

if (start.WritesLog)
{
    Common.Log.MessageReceived += static (message, trace, type) => Common.Terminal.Error.WriteLine($"{type}: {message}{(trace.Length > 0 ? "\n" + trace : "")}");
    MarlowNet.Logger.SetLogger(Common.Log.Info);
}
else if (!start.IsTrial && !start.IsDeveloper)
{
    StartFault.LeaveTerminal();
}

var options = start.App;
if (start.Autopilot != null && start.Join == null)
{
    // A recording runs at 30 frames a second, other watched runs at the time of WatchedRun.
    options.FixedDelta = options.RecordFile == null ? WatchedRun.FrameTime : 1 / 30f;
    // The "|=" can switch this on but not off, so a value set earlier stays.
    options.DrawsShotsOnly |= start.Rooms != null || options.RecordFile != null;
}

// Stands after the autopilot's settings, so its frame time wins when both apply.
if (start.Pages != null || start.TriesPanel)
{
    (options.FixedDelta, options.DrawsShotsOnly) = (1 / 30f, true);
}

options.DrawsShotsOnly |= start.Steps != null;
// Has to be set before the lines below, which choose touch and window size by it.
GameBuild.IsKeyboard = start.IsKeyboard;

// Broad screens have nothing drawn for thumbs: there a finger clicks.
options.HearsTouches = !GameBuild.IsKeyboard;
if (GameBuild.IsKeyboard && !options.HasSize)
{
    (options.Width, options.Height) = (1280, 720);
}

if (start.Timing != null)
{
    // While this file is open, AssetRequestInfo logs how long templates take to load.
    Common.TrackBinFile.OpenBinFile(start.Timing);
}

options.Pictures = start.IsTrial ? ["interface", "battle"] : ["interface", "worlds", "planet_fernhollow", "figures"];
if (start.IsTrial && start.Window == null)
{
    GameLogic.ContentDatabases.Begin();
}

// A row of the panel leaves the account for a new one.
GameDevConfig.DataFolder = start.Data != null ? Path.GetFullPath(start.Data) : start.TriesPanel ? Directory.CreateTempSubdirectory("Gravenmoor").FullName : GameDevConfig.DataFolder;
// A trial leaves no files unless a data folder is named. This decides here on the log and later on
// saves and reports.
var keepsFiles = !start.IsTrial || start.Data != null;
if (keepsFiles)
{
    // DataFolder must have its final value by now, as the log goes there.
    Common.LogManager.Instance.Init(GameDevConfig.DataFolder, GameDevConfig.writeLog);
    AppDomain.CurrentDomain.UnhandledException += Common.LogManager.Instance.MyHandler;
}

// Handlers run in the order they were added, so the LogManager's comes before this one.
AppDomain.CurrentDomain.UnhandledException += StartFault.OnUnhandledException;
if (StartFault.OfFiles() is { } fault)
{
    return StartFault.Tell(fault);
}

options.Refused = static reason => StartFault.Tell(StartFault.InLanguage(reason));
using var signals = new EndSignals(App.Quit);
if (OperatingSystem.IsWindows())
{
    // To a program without a terminal Windows tells by another way that the player logs out.
    Microsoft.Win32.SystemEvents.SessionEnded += (_, _) => signals.End();
}

Console.CancelKeyPress += static (_, e) =>
{
    // Keeps Ctrl+C from ending the process at once, so that App.Run can return and the lines after
    // it still run.
    e.Cancel = true;
    App.Quit();
};
try
{
    App.Run(options, () =>
    {
        WindowIcon.Show();
        GameInput.Configure();
        // Goes before Begin, which adds components to objects.
        GameComponents.Register();
        if (keepsFiles)
        {
            // Begin opens the saves in this folder, so it is handed over instead of being called
            // directly.
            UnwritableFolder.BeginOnceWritable(GameDevConfig.DataFolder, Begin);
        }
        else
        {
            Begin();
        }
    });
}
// A switch may name what is not there. Whatever goes wrong once there are pictures is a fault of the game.
catch (Exception e) when (args.Length > 0 && GameTime.Frame == 0 && CommandLineAnswer.IsMistake(e))
{
    // Reached when switches were given, no frame has passed and IsMistake knows the exception;
    // others go on to the handlers added above.
    return StartFault.Tell(e.Message);
}

Common.TrackBinFile.CloseBin();
// Zero, unless something has set another code during the run.
return Environment.ExitCode;

void Begin()
{
    if (start.IsDeveloper)
    {
        DeveloperKeys.Begin();
    }

    // Those that TestScene.xml has switched on stay.
    DeveloperMarks.Show(DeveloperMark.ShowPlaces, start.ShowsPlaces || DeveloperMarks.IsShown(DeveloperMark.ShowPlaces));
    // Takes the switch alone, unlike the mark above, so an earlier setting is overwritten.
    DeveloperMarks.Show(DeveloperMark.ShowActorCollider, start.ShowsHits);
    if (start.IsDeveloper || start.ShowsPlaces || start.ShowsHits)
    {
        new GameObject("marks").AddComponent<DeveloperMarks>();
    }

    GameLogic.Services.Developer = new GameLogic.DeveloperSwitches(GodMode: start.Autopilot == "safe", IsDeveloperBattle: start.IsDeveloper, start.Room);
    GameLogic.Services.Text = new PewterTools.Localization.GameTextLookup();
    if (start.Window != null)
    {
        Showcase.Open(start.Window);
        // A showcase needs neither saves nor a session nor a battle, so these all come after this
        // return.
        return;
    }

    if (keepsFiles)
    {
        GameLogic.SaveManager.Open(GameDevConfig.DataFolder);
        Reports.Begin(GameDevConfig.DataFolder);
    }

    // Playing steps comes before listening for them: a developer who names steps gets them played.
    if (start.Steps != null)
    {
        PlayedSteps.Begin(start.Steps);
    }
    else if (start.IsDeveloper)
    {
        PlayedSteps.Listen();
    }

    // For runs that are played by a script.
    BrindlexConfig.Instance.skipIGTutorial = start.IsTrial || start.HasNoLessons || start.Pages != null || start.TriesPanel;
    if (!start.IsTrial)
    {
        ServerSession.Clock = new LaterClock(TimeSpan.FromHours(start.HoursLater));
        ServerSession.Grown = start.IsGrown || start.Pages != null;
        BuildVersionConfig.Instance.channelType = start.HasPublisher ? ChannelType.Quorvel : BuildVersionConfig.Instance.channelType;
        // Clock and Grown are set first, so that they are in place when the session begins.
        ServerSession.Begin(start.Server);
        MobileGameStart.Start();
        // Left out for runs with a given size, input file, shots, steps or pages.
        if (!options.HasSize && options is { InputFile: null, Shots.Count: 0 } && start.Steps == null && start.Pages == null)
        {
            GameWindow.Begin();
        }

        if (start.TriesPanel)
        {
            PanelTrial.Begin();
        }

        if (start.Pages != null)
        {
            PageTour.Begin(start.Pages, start.Only);
        }

        // What follows is for trials alone.
        return;
    }

    Scenes.Begin();
    if (start.Replay != null)
    {
        GameLogic.GameReplayTest.Begin(start.Replay, uint.MaxValue, start.FromFloor, start.Speed);
    }

    if (start.TriesPanel)
    {
        PanelTrial.Begin();
    }

    BattleStart.Run(start.Battle, options.InputFile, start.Join);
    if (start.IsBusyRoom)
    {
        BusyRoomView.Begin();
    }

    // Applies to a joined battle too, although the frame time above is then left as it was.
    if (start.Autopilot != null)
    {
        WatchedRun.Begin(start.Rooms);
    }
}
