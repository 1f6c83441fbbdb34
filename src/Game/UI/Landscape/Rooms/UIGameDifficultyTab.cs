using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How hard the run will be. Whoever may change it has arrows.</summary>
public sealed class UIGameDifficultyTab : Component
{
    /// <summary>In the order of the levels, from the easiest on.</summary>
    public GameObject[] details;
    public Button leftAction;
    public Button rightAction;

    /// <param name="byButtons">Else the first player's controller changes it.</param>
    public void Show(GameDifficulty difficulty, bool canChange, bool byButtons)
    {
        for (var i = 0; i < details.Length; i++)
        {
            details[i].SetActive(i == (int)difficulty - 1);
        }

        leftAction.Interactable = rightAction.Interactable = byButtons;
        leftAction.GameObject.SetActive(canChange && difficulty > GameDifficulty.DifficultyEasy);
        rightAction.GameObject.SetActive(canChange && difficulty < SelectCharacter.Hardest);
    }
}
