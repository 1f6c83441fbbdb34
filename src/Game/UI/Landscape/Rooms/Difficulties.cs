using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How hard a run may be for this player, and the row of toggles that chooses it.</summary>
internal static class Difficulties
{
    /// <summary>The last one opens to whoever has mastered the one before.</summary>
    public static bool IsHardLocked => PlayerSaveData.Current.maxPassedDifficulty <= (int)GameDifficulty.DifficultyEasy;

    public static GameDifficulty Hardest => IsHardLocked ? GameDifficulty.DifficultyNormal : GameDifficulty.DifficultyHard;

    /// <summary>What is left to master for whoever has won the last chapter; nothing before, nor after the hardest.</summary>
    public static GameDifficulty Next => ChapterDataManager.Instance is var way && way.GetCurrentChapter() > way.GetFurthestChapter()
        && PlayerSaveData.Current.maxPassedDifficulty < (int)GameDifficulty.DifficultyHard ? Hardest : GameDifficulty.DifficultyNone;

    /// <summary>Tells of it, if there is one.</summary>
    public static string NextLine => Next switch
    {
        GameDifficulty.DifficultyNone => null,
        GameDifficulty.DifficultyNormal => Texts.Get("Map_Next_Normal"),
        _ => Texts.Get("Map_Next_Hard"),
    };

    /// <returns>The key of the text.</returns>
    public static string NameOf(GameDifficulty difficulty) => difficulty switch
    {
        GameDifficulty.DifficultyHard => "Difficulty_Hard",
        GameDifficulty.DifficultyNormal => "Difficulty_Normal",
        _ => "Difficulty_Easy",
    };

    /// <param name="row">From the easiest on. What is closed tells what opens it.</param>
    public static void Bind(Toggle[] row)
    {
        SettingRows.Listen(row, static choice => GameManager.ChangeGameDifficulty((GameDifficulty)(choice + 1)));
        row[^1].Refuses = TellOfLock;
    }

    /// <summary>With a lock on the last one, if it has one.</summary>
    public static void Show(Toggle[] row, GameObject hardLock)
    {
        KeepOpen();
        SettingRows.Show(row, (int)GameManager.ChosenDifficulty - 1);
        hardLock.SetActive(IsHardLocked);
    }

    public static void KeepOpen() => GameManager.ChangeGameDifficulty(Open(GameManager.ChosenDifficulty));

    /// <summary>For a choice that is closed to this player, the hardest that is not.</summary>
    public static GameDifficulty Open(GameDifficulty choice) => choice > Hardest ? Hardest : choice;

    /// <returns>True when the last one is closed.</returns>
    public static bool TellOfLock() => Tell(IsHardLocked ? Texts.Get("Menu_Hard_Locked") : null);

    /// <returns>True when there is a reason.</returns>
    public static bool Tell(string reason)
    {
        if (reason != null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(reason);
        }

        return reason != null;
    }
}
