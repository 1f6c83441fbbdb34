/*
 * Shows the tower as a scrolling list of levels and fits that list to the window's height.
 * RefreshUI reads the levels anew, lets StandOnFoot set the margins and then fills the cells;
 * opening the window plays the entrance, while a refresh keeps the scroll position. Update repeats
 * only the fitting when the height changes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The tower: short levels one above the other, each with its own weapons and a time to beat.</summary>
public sealed class PortraitUIMobileTowerPanel : UIWindowBase, ISampled
{
    public GameObject towerInforBoxPanel;
    public Label ownText;
    public TowerTickets tickets;
    public ScrollList scrollView;

    /// <summary>Windows of levels that nobody has seen yet, from the top.</summary>
    [Optional] public UIRect[] storeys;

    private const float storey = 250;
    private const float storeysTop = 110;
    private const float listTop = 520;
    private const float listFoot = 150;
    private const float rowHeight = 188;
    private const float rim = 12;
    private const float climberHeight = 110;

    private List<TowerSlotData> towerSlotDatas = [];
    private float fittedHeight;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        towerInforBoxPanel.SetActive(false);
        RefreshUI(false);
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshUI(true);
    }

    public void ShowSample()
    {
        // Written into the current save, so the sample takes the usual way through
        // TowerSlotData.All. The masks run 15, 7, 3, 1 and repeat; level index 3 gets 98 seconds
        // and mask 1.
        PlayerSaveData.Current.endlessChapterLevelsData.Reset(Enumerable.Range(0, 11).Select(static level => new EndlessChapterLevelData { bestTime = 71 + 9 * level, gainAwardMask = 15 >> level % 4 }));
        RefreshUI(false);
    }

    public void RefreshUI(bool keepPosition)
    {
        tickets.RefreshUI();
        ownText.Text = StringPool.GetCachedString(EndlessBattleSystem.GetScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass));
        towerSlotDatas = TowerSlotData.All();
        // Needs the new list, whose count decides how much height is left over.
        StandOnFoot();

        // Who climbs to the last level stands above all others.
        scrollView.Rim = towerSlotDatas is [{ locked: false, bestTime: 0 }, ..] ? climberHeight : rim;
        scrollView.Show(towerSlotDatas.Count, (cell, index) => cell.GetComponent<PortraitUIMobileTowerSlot>().RefreshUI(towerSlotDatas[index]), keepPosition);
        if (!keepPosition)
        {
            scrollView.ComeInTurn();
        }
    }

    protected override void Update()
    {
        if (window.isVisible && GetComponent<UIRect>().Rect.Height != fittedHeight)
        {
            StandOnFoot();
        }
    }

    /// <summary>The first level stands at the foot of the tower, however few there are.</summary>
    private void StandOnFoot()
    {
        // Stored before the early return, so that Update does not call again each frame when there
        // are no storeys.
        fittedHeight = GetComponent<UIRect>().Rect.Height;
        if (storeys.Length == 0)
        {
            return;
        }

        // Height that the rows leave free, pushed above the list: at 1920 with five levels, 1920 -
        // 520 - 150 - 940 - 12 = 298. With seven levels the result is negative and becomes 0, and
        // the list scrolls.
        var spare = MathF.Max(0, fittedHeight - listTop - listFoot - towerSlotDatas.Count * rowHeight - rim);
        scrollView.GetComponent<UIRect>().SetMargins(new(0, listTop + spare, 0, listFoot));
        for (var i = 0; i < storeys.Length; i++)
        {
            // A storey may lack up to a quarter of its height: a spare of 298 shows the first (250
            // <= 360.5) but not the second (500).
            storeys[i].GameObject.SetActive((i + 1) * storey <= spare + storey / 4);
            storeys[i].Position = new(0, -storeysTop - i * storey);
        }
    }

    private void OnShowTowerBraveMark()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_EndlessBattle_Pass);
        PortailtHallUIManager.instance?.ShowTowerBraveMark();
    }

    private void OnShowTowerInforBoxPanel() => towerInforBoxPanel.SetActive(true);

    private void HideInfo() => towerInforBoxPanel.SetActive(false);

    private void Close() => window.OnBtnBack();
}
