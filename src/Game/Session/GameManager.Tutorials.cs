/*
 * Reports the begin and end of tutorial steps through PlatformSaveDataManager, and calls succeed
 * only from its success callback. The other callback counts up and sends the same step again; past
 * the limit a dialog offers another round or the title screen. What a begun step gives is saved at
 * once and also kept until TakeStepItems hands it out.
 */
using System;
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

// The account knows every step of a tutorial: none goes on before it has been told.
public sealed partial class GameManager
{
    private int nowStartReCount;
    private int nowFinishReCount;

    /// <summary>What the last begun step gave the player.</summary>
    public GetItemInfo currentStepGetItems { get; private set; }

    /// <summary>Once: the lesson shows them where it goes on.</summary>
    public Dictionary<int, int> TakeStepItems()
    {
        var items = currentStepGetItems?.getItems;
        // Cleared before the return, so a second call gets null, as does a step that gave nothing.
        currentStepGetItems = null;
        return items;
    }

    /// <param name="succeed">The step may be shown.</param>
    public void StartTutorial(TutorialFinishStep step, Action succeed)
    {
        // Checked before each request: with a limit of 3, four requests may fail, and the fifth
        // call opens the dialog instead.
        if (nowStartReCount > GameConfig.TutorialReconnectCount)
        {
            AskToTryAgain(() => StartTutorial(step, succeed));
            return;
        }

        PlatformSaveDataManager.Instance.StartTutorialStep(step, OnStarted, () =>
        {
            nowStartReCount++;
            StartTutorial(step, succeed);
        });

        void OnStarted(GetItemInfo items)
        {
            nowStartReCount = 0;
            UIManager.Instance.commonTip.Hide();
            // An empty or missing gift leaves the last one in place, still to be taken.
            if (items?.getItems is { Count: > 0 })
            {
                currentStepGetItems = items;
            }

            if (items != null)
            {
                PlayerSaveData.Current.SaveGetItems(items, false, true);
            }

            succeed?.Invoke();
        }
    }

    public void FinishTutorial(TutorialFinishStep step, Action succeed)
    {
        if (nowFinishReCount > GameConfig.TutorialReconnectCount)
        {
            AskToTryAgain(() => FinishTutorial(step, succeed));
            return;
        }

        PlatformSaveDataManager.Instance.FinishTutorialStep(
            step,
            () =>
            {
                // Counted apart from starts; a success here leaves the count of failed starts
                // alone.
                nowFinishReCount = 0;
                succeed?.Invoke();
            },
            () =>
            {
                nowFinishReCount++;
                FinishTutorial(step, succeed);
            });
    }

    public void ResetTutorialReconnectCount() => nowStartReCount = nowFinishReCount = 0;

    private void AskToTryAgain(Action again)
    {
        var dialog = UIManager.Instance.confirmationDialog;
        dialog.ShowDialog(
            null,
            Texts.Get("UI_Window_Error_Tutorial_Title"),
            Texts.Get("UI_Window_Error_Tutorial_Content"),
            _ =>
            {
                // Must come before the repeat, which would otherwise find the count still past the
                // limit and open the dialog again.
                ResetTutorialReconnectCount();
                again();
            },
            _ => ReturnToTitleScreen());
        dialog.SetDialogType(true);
    }
}
