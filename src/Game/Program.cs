using System;
using Brindlex;
using Gravenmoor.Engine;

if (Array.IndexOf(args, "--log") >= 0)
{
    Common.Log.MessageReceived += static (message, trace, type) => Console.Error.WriteLine($"{type}: {message}{(trace.Length > 0 ? "\n" + trace : "")}");
    MarlowNet.Logger.SetLogger(Common.Log.Info);
}

var options = AppOptions.Parse(args);
if (Value("--autopilot") != null && Value("--join") == null)
{
    options.FixedDelta = options.RecordFile == null ? WatchedRun.FrameTime : 1 / 30f;
    options.DrawsShotsOnly = Value("--rooms") != null || options.RecordFile != null;
}

GameBuild.IsKeyboard = Value("--build") == "keyboard";
if (GameBuild.IsKeyboard && Value("--size") == null)
{
    (options.Width, options.Height) = (1280, 720);
}

// A trial leaves the player's progress alone, unless it is told where to keep its own.
var isTrial = Value("--battle") != null || Value("--autopilot") != null || Value("--scenario") != null || Value("--join") != null;
options.Pictures = ["interface", isTrial ? "battle" : "hall"];
App.Run(options, () =>
{
    GameInput.Configure();
    GameComponents.Register();
    if (Array.IndexOf(args, "--developer") >= 0)
    {
        DeveloperKeys.Begin();
    }

    GameLogic.Services.Text = new PewterTools.Localization.GameTextLookup();
    if (Value("--window") is { } window)
    {
        Showcase.Open(window);
    }
    else
    {
        GameDevConfig.DataFolder = Value("--data") ?? GameDevConfig.DataFolder;
        if (!isTrial || Value("--data") != null)
        {
            GameLogic.SaveManager.Open(GameDevConfig.DataFolder);
            Reports.Begin(GameDevConfig.DataFolder);
        }

        // For runs that are played by a script.
        BrindlexConfig.Instance.skipIGTutorial = isTrial || Array.IndexOf(args, "--no-lessons") >= 0;
        if (!isTrial)
        {
            ServerSession.Ahead = TimeSpan.FromHours(double.TryParse(Value("--hours-later"), System.Globalization.CultureInfo.InvariantCulture, out var hours) ? hours : 0);
            ServerSession.Begin(Value("--server"));
            MobileGameStart.Start();
            return;
        }

        Scenes.Begin();
        BattleStart.Run(Value("--battle"), Value("--input"), Value("--join"));
        if (Value("--scenario") == "busy-room")
        {
            BusyRoomView.Begin();
        }

        if (Value("--autopilot") is { } pilot)
        {
            WatchedRun.Begin(pilot == "safe", Value("--rooms"), int.TryParse(Value("--weapon"), out var weapon) ? weapon : 0);
        }
    }
});

string Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
