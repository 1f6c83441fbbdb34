using System.Collections.Generic;
using Common;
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

    private List<TowerSlotData> towerSlotDatas = [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshUI();
    }

    public void ShowSample()
    {
        PlayerSaveData.Current.endlessChapterLevelsData.Reset([new() { bestTime = 71, gainAwardMask = 15 }, new() { bestTime = 95, gainAwardMask = 3 }, new() { bestTime = 122, gainAwardMask = 9 }]);
        RefreshUI();
    }

    public void RefreshUI()
    {
        towerInforBoxPanel.SetActive(false);
        tickets.RefreshUI();
        ownText.Text = StringPool.GetCachedString(EndlessBattleSystem.GetScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass));
        towerSlotDatas = TowerSlotData.All();
        scrollView.Show(towerSlotDatas.Count, (cell, index) => cell.GetComponent<PortraitUIMobileTowerSlot>().RefreshUI(towerSlotDatas[index]));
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
