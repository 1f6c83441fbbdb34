using System;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Lays a floor out many times and prints what came of it, for whoever makes its rooms.</summary>
internal static class Layouts
{
    /// <param name="mainScene">The room that holds the floor's generator, as "RandomScene_4_2".</param>
    public static bool Print(string mainScene, int seeds, bool isFullest)
    {
        ContentDatabases.LoadContent();
        var main = SceneManager.Instance.LoadMainScene(RoomFlowCommon.ScenePrefix + mainScene);
        main.Init();
        if (RoomFlowCommon.CreateFrom(main) is not RoomFlow floor)
        {
            Console.Error.WriteLine($"{mainScene} has no floor to explore");
            return false;
        }

        floor.InitData(main);
        var successes = floor.WriteStatistics(Console.Out, 1, seeds, isFullest);
        Console.Error.WriteLine($"{successes} of {seeds} layouts keep all bounds");
        return successes > 0;
    }
}
