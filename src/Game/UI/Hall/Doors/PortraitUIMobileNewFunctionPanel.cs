/*
 * Shows newly unlocked functions one at a time. WindowOnShow copies them from the save into a
 * queue, each press on back takes the next, and a press with none left closes the window.
 */
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells of the doors that have opened, one after the other.</summary>
public sealed class PortraitUIMobileNewFunctionPanel : UIWindowBase, ISampled
{
    /// <summary>A picture for each function, in their order.</summary>
    public GameObject[] objList;
    public Label infoText;

    private readonly Queue<int> unlockFunctions = new();

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Drops what an earlier showing left unread, so nothing appears twice.
        unlockFunctions.Clear();
        foreach (var function in PlayerSaveData.Current.newUnlockFunctions ?? [])
        {
            unlockFunctions.Enqueue(function);
        }

        ShowNextNewFunction();
        // The whole list is reported as told on opening, even if the player leaves before the last
        // one.
        PortailtHallUIManager.MarkTold(new() { newUnlockFunctions = PlayerSaveData.Current.newUnlockFunctions });
    }

    public void ShowNextNewFunction()
    {
        // With an empty queue the window stays as it is.
        if (unlockFunctions.TryDequeue(out var function))
        {
            for (var i = 0; i < objList.Length; i++)
            {
                // The function's number is the index of its picture, so objList must keep that
                // order; a number beyond it lights none.
                objList[i].SetActive(i == function);
            }

            infoText.Text = FunctionUnlockManager.Instance.GetItem((UnlockFunction)function)?.Desc;
            window.PlayShowAnimation();
            window.PlayShowAudio();
        }
    }

    public void ShowSample()
    {
        unlockFunctions.Enqueue((int)UnlockFunction.UFAFK);
        ShowNextNewFunction();
    }

    public void OnBackBtnClick()
    {
        if (unlockFunctions.Count > 0)
        {
            ShowNextNewFunction();
        }
        else
        {
            window.OnBtnBack();
        }
    }
}
