/*
 * Shows the steps of the tower pass in a scrolling list, with the player's marks, the time left in
 * the season and a button to buy the pass. RefreshUI fills the list and, unless the position is to
 * be kept, scrolls to the first step with something to take. The same test, CanTake of the slot,
 * also feeds the red dot, so the dot and the scroll target agree.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The tower's pass: marks that its stars bring open one step after the other.</summary>
public sealed class PortraitUIMobileTowerBraveMark : UIWindowBase, ISampled
{
    /// <summary>Steps seen above the one to take.</summary>
    private const int Before = 3;

    public Label ownText;
    public GameObject btnBraveMark;

    /// <summary>Until all begins anew.</summary>
    public Label seasonText;
    public ScrollList scrollView;

    private static List<EndLessBattlePass> Steps => EndLessBattlePassManager.Instance.GetAllItem();

    /// <summary>
    /// Two conditions hold together: the tower function is unlocked, and the required chapter is
    /// passed.
    /// </summary>
    private static bool IsOpen => PortraitUIMoblieFunctionButton.IsOpen(UnlockFunction.UFTower) && PlayerSaveData.Current.currPassedChapter.Value >= EndlessBattleConfigManager.Instance.GetItem(0).RequisiteChapter;

    /// <summary>
    /// A sign and not a count: 1 however many steps can be taken.
    /// </summary>
    public static int GetRedDotNum() => IsOpen && Steps.Exists(PortraitUIMobileTowerBraveMarkSlot.CanTake) ? 1 : 0;

    /// <summary>The pass was never looked at.</summary>
    public static int GetFirstClickRedDotNum() => IsOpen && !RedDotManager.ClickedInHistory(RedDotManager.Path_Root_EndlessBattle_Pass_First) ? 1 : 0;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI(false);
        StartRoutine(CountDown());
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshUI(true);
    }

    public void ShowSample()
    {
        PlayerSaveData.Current.scores[EndlessBattleSystem.ScoreTypeEndlessBattlePass] = 160;
        // Marks the free reward of the first step as taken, so that the sample shows a
        // half-claimed step.
        EndlessBattleSystem.SetEndlessBattlePassMask(1, 1);
        RefreshUI(false);
    }

    /// <summary>Goes to the step to take, unless somebody was looking at another.</summary>
    public void RefreshUI(bool keepPosition)
    {
        ownText.Text = StringPool.GetCachedString(EndlessBattleSystem.GetScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass));
        btnBraveMark.SetActive(!EndlessBattleSystem.GetUnlockExtraInScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass));
        // The last step is told so, because its slot draws no way onward.
        scrollView.Show(Steps.Count, static (cell, index) => cell.GetComponent<PortraitUIMobileTowerBraveMarkSlot>().RefreshUI(Steps[index], index == Steps.Count - 1), keepPosition);
        if (!keepPosition)
        {
            // Comes after Show, which gives the list the cells to scroll through.
            SnapToCurrItem();
            scrollView.ComeInTurn();
        }
    }

    private IEnumerator<Wait> CountDown()
    {
        // Ends by itself once the window is no longer visible.
        while (window.isVisible)
        {
            seasonText.Text = Texts.Format("Tower_Season", EndlessBattleSystem.SeasonLeft.ToCDFormat());
            yield return Wait.RealSeconds(1);
        }
    }

    /// <summary>
    /// Index 7 scrolls to 4, which leaves three steps above it. Index 2 would give -1, and no step
    /// at all gives -1 - 3 = -4; both become 0, the top of the list.
    /// </summary>
    private void SnapToCurrItem() => scrollView.ScrollTo(Math.Max(Steps.FindIndex(PortraitUIMobileTowerBraveMarkSlot.CanTake) - Before, 0), false);

    private void OpenBuyWarriorPass() => PortailtHallUIManager.instance?.ShowBuyTowerBraveMark();

    private void Close() => window.OnBtnBack();
}
