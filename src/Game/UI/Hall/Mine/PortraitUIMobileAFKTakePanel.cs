/*
 * Shows what each drone has waiting, the pace each one digs at and the time since the last
 * collection, and offers plain or doubled collecting. WindowOnShow starts Tick, which redraws the
 * whole window about once per real second until WindowOnHide stops it. Both collect methods hand
 * over to PortraitUIMobileAFKPanel.Collect with Close as a callback. Every redraw reads the
 * current save anew, so only the pool of cells is kept between redraws.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>What the drones have dug since the player was last here; after a long time an advert doubles it.</summary>
public sealed class PortraitUIMobileAFKTakePanel : UIWindowBase, ISampled
{
    public Label timeLabel;
    public PortraitUIMobileUnitDisplay template;

    /// <summary>What each drone digs, and in how many minutes.</summary>
    public Label paceLabel;
    public GameObject awardBtn;
    public GameObject doubleAwardBtn;
    public GameObject emptyView;

    private CellPool<PortraitUIMobileUnitDisplay> cells;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        StartRoutine(Tick());
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopAllRoutines();
    }

    public void Collect() => PortraitUIMobileAFKPanel.Collect(false, Close, null);

    /// <summary>
    /// Nothing is collected at the click itself: Collect(true) is only the callback given to the
    /// advert.
    /// </summary>
    public void CollectDouble() => GameManager.Instance.ShowRewardAD(RewardAdType.AFKDouble, () => PortraitUIMobileAFKPanel.Collect(true, Close, null));

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        cells ??= new(template);
        cells.Show(3);
        for (var i = 0; i < 3; i++)
        {
            cells[i].RefreshUI(ItemManager.Instance.GetItem(new[] { 100001, 200001, 200021 }[i]), 48 * (i + 1), false);
        }
    }

    private void RefreshUI()
    {
        cells ??= new(template);
        // Made an array once, so the cell count and the indices below agree. A drone with nothing
        // waiting gets no cell, yet still has its line in paceLabel.
        var dug = Save.mineUAV.Select(static drone => (Item: drone.Key, Count: drone.Value.ProductNum(drone.Key))).Where(static one => one.Count > 0).ToArray();
        cells.Show(dug.Length);
        for (var i = 0; i < dug.Length; i++)
        {
            cells[i].RefreshUI(ItemManager.Instance.GetItem(dug[i].Item), dug[i].Count, false);
        }

        paceLabel.Text = string.Join('\n', Save.mineUAV.Select(static drone => AFKRewardManager.Instance.GetItem(drone.Key, drone.Value.level)).Where(static row => row != null)
            .Select(static row => Texts.Format("UI_Named", ItemManager.Instance.GetItem(row.ItemID).Name, PortraitUIMobileAFKPanel.PaceOf(row))));
        emptyView.SetActive(dug.Length == 0);
        // TimeLeft is negative for a moment gone by, so negating it gives the time away: collected
        // 90 minutes ago, it is -90 and away is 90. Without drones it stays zero, which also keeps
        // the advert button off unless the interval is zero or less.
        var away = Save.mineUAV.Any() ? -Save.lastMineUAVCollectTime.TimeLeft() : TimeSpan.Zero;
        timeLabel.Text = away.ToCDFormat();
        var isLong = away.TotalMinutes >= AFKJumpIntervalTimeManager.Instance.GetItem(1).ShowADBtnInterval;
        awardBtn.SetActive(!isLong);
        doubleAwardBtn.SetActive(isLong);
    }

    private IEnumerator<Wait> Tick()
    {
        while (true)
        {
            RefreshUI();
            yield return Wait.RealSeconds(1);
        }
    }
}
