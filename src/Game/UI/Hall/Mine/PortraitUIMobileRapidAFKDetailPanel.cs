/*
 * Offers a fixed span of digging at once in return for an advert, limited by a daily count and a
 * cooldown. Showing the window draws it in full and starts Tick, which then refreshes only the
 * countdown and the button until the window is hidden. After the advert the server is asked for
 * the goods; its reply updates the save, the window is redrawn from that, and a panel for doubling
 * the goods opens.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Some hours of digging at once, for an advert, a few times a day.</summary>
public sealed class PortraitUIMobileRapidAFKDetailPanel : UIWindowBase, ISampled
{
    public Label detailLabel;
    public PortraitUIMobileUnitDisplay displayTempate;
    public Label cdLabel;
    public Label leftCountLabel;
    public GameObject getAwardBtn;

    /// <summary>For who has no drone yet.</summary>
    public GameObject mineBtn;

    private CellPool<PortraitUIMobileUnitDisplay> cells;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static RapidAFKConfig Config => RapidAFKConfigManager.Instance.GetItem(1);

    /// <summary>1 while there is something to take.</summary>
    public static int GetRedDotNum() =>
        PortraitUIMoblieFunctionButton.IsOpen(UnlockFunction.UFRapidAFK) && Save.mineUAV.Any() && Save.todayRapidAFKCount < Config.TimesPerDay && Save.nextRapidAFKResetTime.TimeLeft() <= TimeSpan.Zero ? 1 : 0;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
        StartRoutine(Tick());
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopAllRoutines();
    }

    public override void OnWindowRefresh() => RefreshUI();

    public void RefreshUI()
    {
        detailLabel.Text = Save.mineUAV.Any() ? Texts.Format("UI_AFK_Detail_Panel_Detail", Config.Duration / 60) : Texts.Get("Mine_Build_First");
        mineBtn.SetActive(!Save.mineUAV.Any());
        // What is left today, not what was used: with 3 a day and 1 taken it shows 2.
        leftCountLabel.Text = Texts.Format("UI_AFK_Detail_Panel_LeftCount", Config.TimesPerDay - Save.todayRapidAFKCount);
        // Made on first use and then reused, since RefreshUI runs many times and ShowSample can
        // call it without WindowOnShow.
        cells ??= new(displayTempate);
        // A drone whose level has no row is left out, so cells and rows match one to one.
        var rows = Save.mineUAV.Select(static drone => AFKRewardManager.Instance.GetItem(drone.Key, drone.Value.level)).Where(static row => row != null).ToArray();
        cells.Show(rows.Length);
        for (var i = 0; i < rows.Length; i++)
        {
            // Intervals in the span come first, then the yield of each: a Duration of 120 with an
            // interval of 10 and 3 pieces each time gives 12 * 3 = 36.
            cells[i].RefreshUI(ItemManager.Instance.GetItem(rows[i].ItemID), Config.Duration / rows[i].ProductionInterval * rows[i].ProductionNum, false);
        }

        TimeLabelUpdate();
    }

    public void TimeLabelUpdate()
    {
        var left = Save.nextRapidAFKResetTime.TimeLeft();
        cdLabel.GameObject.SetActive(left > TimeSpan.Zero);
        cdLabel.Text = left > TimeSpan.Zero ? left.ToCDFormat() : "";
        // The button follows the same rule as the red dot, so it appears by itself on the first
        // tick after the cooldown ends, and stays hidden without drones or with no tries left.
        getAwardBtn.SetActive(GetRedDotNum() > 0);
    }

    public void OnGetAwardBtnClick() => GameManager.Instance.ShowRewardAD(
        RewardAdType.RapidAFK,
        () => ServiceNetworkManager.Instance.Service.RapidMineUAVCollectAsync(new PlayerRequestRapidMineUAVCollect(), (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Save.SaveGetItems(reply.getItem, false, true);
                (Save.nextRapidAFKResetTime, Save.todayRapidAFKCount) = (reply.nextRapidAFKResetTime, reply.todayRapidAFKCount);
                // Must follow the two assignments above, as the count left, the countdown and the
                // button are all read from the save.
                RefreshUI();
                PortailtHallUIManager.instance?.ShowRapidAFKDoublePanel(reply.getItem.getItems, reply.doubleCode);
            }
        }),
        static () => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_AD_Load_Failed")));

    /// <summary>Where drones are built; it may lie below.</summary>
    public void GoToMine()
    {
        // This window goes first, so that it does not stay on top of the one with the drones.
        Close();
        PortailtHallUIManager.instance?.ShowAFK();
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => RefreshUI();

    private IEnumerator<Wait> Tick()
    {
        while (true)
        {
            // Waits first, because WindowOnShow has just drawn the same values.
            yield return Wait.RealSeconds(1);
            TimeLabelUpdate();
        }
    }
}
