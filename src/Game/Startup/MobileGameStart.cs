using System.IO;
using Common;

namespace Brindlex;

/// <summary>Where the game begins: with the story the first time, afterwards with the title.</summary>
public static class MobileGameStart
{
    /// <summary>A file that tells that the story was shown; what it holds does not matter.</summary>
    public const string StoryKey = "StoryKey";

    private static string Mark => Path.Combine(GameDevConfig.DataFolder, StoryKey);

    public static void Start()
    {
        if (File.Exists(Mark) || BrindlexConfig.Instance.skipIGTutorial)
        {
            Scenes.BeginAt(GameScene.Title);
            return;
        }

        FSOperator.WriteAllText(Mark, "123");
        Scenes.BeginAt(GameScene.Story);
    }

    /// <summary>The next start tells the story again.</summary>
    public static void ClearStoryKey()
    {
        File.Delete(Mark);
        Log.Info("Clear StoryKey Finish");
    }
}
