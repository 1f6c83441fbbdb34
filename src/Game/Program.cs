using System;
using Brindlex;
using Gravenmoor.Engine;

if (Array.IndexOf(args, "--log") >= 0)
{
    Common.Log.MessageReceived += static (message, trace, type) => Console.Error.WriteLine($"{type}: {message}{(trace.Length > 0 ? "\n" + trace : "")}");
}

var options = AppOptions.Parse(args);
App.Run(options, () =>
{
    GameInput.Configure();
    GameComponents.Register();
    GameLogic.Services.Text = new PewterTools.Localization.GameTextLookup();
    if (Array.IndexOf(args, "--window") is >= 0 and var at && at + 1 < args.Length)
    {
        Showcase.Open(args[at + 1]);
    }
    else
    {
        if (Array.IndexOf(args, "--seed") is >= 0 and var seedAt && seedAt + 1 < args.Length && uint.TryParse(args[seedAt + 1], out var seed))
        {
            BattleStart.Seed = seed;
        }

        BattleStart.Run();
    }
});
