using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How hard the run will be. Whoever may change it has arrows.</summary>
public sealed class UIGameDifficultyTab : Component
{
    /// <summary>In the order of the levels, from the easiest on.</summary>
    public GameObject[] details;
    public GameObject leftAction;
    public GameObject rightAction;

    private GameDifficulty shown;

    /// <summary>Told what an arrow leads to.</summary>
    public Action<GameDifficulty> Chosen { get; set; }

    public void Show(GameDifficulty difficulty, bool canChange)
    {
        if (shown != difficulty && shown != GameDifficulty.DifficultyNone)
        {
            Tween.RestartAll(difficulty < shown ? leftAction : rightAction);
        }

        shown = difficulty;
        for (var i = 0; i < details.Length; i++)
        {
            details[i].SetActive(i == (int)difficulty - 1);
        }

        leftAction.SetActive(canChange);
        rightAction.SetActive(canChange);
    }

    private void PreTab() => Choose(shown - 1);

    private void NextTab() => Choose(shown + 1);

    /// <summary>Beyond the last one it stays. What is closed tells what opens it.</summary>
    private void Choose(GameDifficulty difficulty)
    {
        if (difficulty > Difficulties.Hardest)
        {
            Difficulties.TellOfLock();
        }

        Chosen((GameDifficulty)Math.Clamp((int)difficulty, (int)GameDifficulty.DifficultyEasy, (int)Difficulties.Hardest));
    }
}
