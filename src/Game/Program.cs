using System;
using Brindlex;
using Gravenmoor.Engine;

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
        BattleStart.Run();
    }
});
