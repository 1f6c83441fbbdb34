using System;
using System.IO;
using Common;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Lays a floor out many times and writes what came of it into out/BuildSeeds, for whoever makes its rooms.</summary>
internal static class Layouts
{
    /// <param name="mainScene">The room that holds the floor's generator, as "RandomScene_4_2".</param>
    public static bool Print(string mainScene, int seeds, bool isFullest)
    {
        ContentDatabases.LoadContent();
        SceneManager.Instance.isUseRandomScene = true;
        var main = SceneManager.Instance.LoadMainScene(RoomFlowCommon.ScenePrefix + mainScene);
        main.Init();
        if (RoomFlowCommon.CreateFrom(main) is not RoomFlow floor)
        {
            Console.Error.WriteLine($"{mainScene} has no floor to explore");
            return false;
        }

        floor.InitData(main);
        using var file = seeds < 2 ? null : OpenFile(main.sceneData.scenename);
        var successes = floor.WriteStatistics(file ?? TextWriter.Null, 1, seeds, isFullest);
        Console.WriteLine($"{successes} of {seeds} layouts keep all bounds{(file?.BaseStream is FileStream { Name: var name } ? ": " + name : "")}");
        return successes > 0;
    }

    /// <summary>Beside the content that was read.</summary>
    private static StreamWriter OpenFile(string scene)
    {
        var folder = Path.GetFullPath(Path.Combine(((FolderResources)Resources.Source).Root, "..", "BuildSeeds"));
        Directory.CreateDirectory(folder);
        return new StreamWriter(Path.Combine(folder, $"{scene}_{DateTime.UtcNow:yyyyMMddHHmmss}.txt"), append: true);
    }
}
