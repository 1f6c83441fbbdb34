/*
 * Runs the window of daily, weekly and main tasks together with its activeness chests. Fetch asks
 * MissionRequests for all three lists, which land in the save, and RefreshDisplay then draws the
 * tab named by nowType from there. Paying a task or opening a chest goes to the server, and on
 * success the lists are fetched again. ShowTab changes nowType and remembers each tab's scroll
 * position, while Update watches the refresh time and asks for new tasks once it has passed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using MarlowNet;
using purchase;

namespace Brindlex.UI;

/// <summary>Tasks of the day, of the week and of the player's way, and the chests for having been busy.</summary>
public sealed class PortrailUIMobileMission : UIWindowBase
{
    public Toggle dailyBtn;
    public Toggle weeklyBtn;
    public Toggle mainBtn;
    public GameObject missionTakenProgress;
    public ValueBar missionTakenProgressBar;
    public GameObject activenessIcon;
    public Label missionTakenProgressValue;
    public MissionChestSlot[] missionTakens;

    /// <summary>How much of the player's way lies behind him; it has no chests.</summary>
    public GameObject journeyNode;
    public ValueBar journeyBar;
    public Label journeyValue;

    /// <summary>Until when the tasks stand; those of the player's way have no end.</summary>
    public GameObject coolDownNode;
    public Label coolDownText;

    /// <summary>Experience of the account flies there.</summary>
    public GameObject expTarget;
    public Transform content;
    public UIMobileMissionSlot template;

    /// <summary>
    /// Least time between two requests once the refresh time has passed. Update runs every frame,
    /// so without this gap it would send one each frame until the new time arrives.
    /// </summary>
    private const double AskEvery = 5;

    /// <summary>
    /// Slot i shows mission i. Slots are added when a list is longer than the pool and are switched
    /// off, not destroyed, when it is shorter.
    /// </summary>
    private readonly List<UIMobileMissionSlot> slotPool = [];

    /// <summary>Where the list stands on each tab that was seen since the window is open.</summary>
    private readonly Dictionary<MissionType, Vector2> positions = [];
    /// <summary>
    /// Decides which list is drawn and which service call pays a task or opens a chest. It outlives
    /// hiding the window, so WindowOnShow starts from the last tab.
    /// </summary>
    private MissionType nowType;
    private double nextAsk;

    private ScrollRect List => content.GameObject.GetComponentInParent<ScrollRect>();

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    public void Close() => window.OnBtnBack();

    public void ShowDeeds() => Hall.ShowDeeds();

    public void ShowDailyPanel() => ShowTab(MissionType.Daily);

    public void ShowWeeklyPanel() => ShowTab(MissionType.Weekly);

    public void ShowMainPanel() => ShowTab(MissionType.Main);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Rows from the last visit would otherwise stand there until the lists arrive.
        slotPool.ForEach(static slot => slot.GameObject.SetActive(false));
        // Makes every tab count as unseen again; the first ShowTab then stores no position for the
        // old tab, and rows appear in turn once more.
        positions.Clear();
        List.MoveTo(default, false);
        // Drawn from what the save already holds, until the answers come.
        ShowChests(MissionRequests.ChestsOf(nowType));
        journeyNode.SetActive(nowType == MissionType.Main);
        Fetch(() =>
        {
            JumpToBetterPanel();
            UIEvents.SelectFirst(GameObject);
        });
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        // Unlike WindowOnShow it stays on the present tab and leaves the scroll position alone.
        Fetch(RefreshDisplay);
    }

    /// <summary>Pays a task that is done.</summary>
    public void Finish(UIMobileMissionSlot slot)
    {
        var id = slot.Mission.missionId;
        switch (nowType)
        {
            // The reply is read with ?. because this runs on failure too; Paid uses the experience
            // only after checking Errno.
            case MissionType.Daily: Service.ReceiveDailyTaskAwardAsync(new() { taskId = id }, (head, reply) => Paid(head, slot, reply?.exp)); break;
            case MissionType.Weekly: Service.ReceiveWeeklyTaskAwardAsync(new() { taskId = id }, (head, reply) => Paid(head, slot, reply?.exp)); break;
            default: Service.ReceiveMainTaskAwardAsync(new() { taskId = id }, (head, reply) => Paid(head, slot, reply?.exp)); break;
        }
    }

    /// <summary>What having been busy is good for.</summary>
    public void ShowFeatInfo() => ShowFeatInfo(activenessIcon);

    public void ShowFeatInfo(GameObject target) =>
        Hall?.ShowCommonInfo(Texts.Get("Mission_Busy"), Texts.Get(nowType == MissionType.Weekly ? "Mission_Busy_Week" : "Mission_Busy_Day"), target, PortraitUIMobileUpgradeResInfoPanel.ShowType.Mission);

    public void PreviewChest(MissionChest chest, GameObject target) => Hall?.ShowAssetsInfo(nowType == MissionType.Weekly
        ? WeeklyTaskAwardManager.Instance.GetItem(chest.Id) is var week ? Contents(week.AwardItems, week.AwardItemNumber, week.ExtraAwardsForActivityBattlePass) : []
        : DailyTaskAwardManager.Instance.GetItem(chest.Id) is var day ? Contents(day.AwardItems, day.AwardItemNumber, day.ExtraAwardsForActivityBattlePass) : [], chest.IsTaken, target);

    public void OpenChest(int awardId)
    {
        if (nowType == MissionType.Daily)
        {
            // CanDoubleReceive comes from the award's row and is null without one, which Opened
            // treats as not doubling. The last lambda reads the reply only when Opened calls it,
            // after a success.
            Service.ReceiveDailyActivenessAwardAsync(new() { awardId = awardId }, (head, reply) => Opened(head, reply?.getItems, DailyTaskAwardManager.Instance.GetItem(awardId)?.CanDoubleReceive, () => Hall?.ShowDailyAwardDoublePanel(reply.getItems.getItems, reply.doubleCode, awardId)));
        }
        else
        {
            Service.ReceiveWeeklyActivenessAwardAsync(new() { awardId = awardId }, (head, reply) => Opened(head, reply?.getItems, WeeklyTaskAwardManager.Instance.GetItem(awardId)?.CanDoubleReceive, () => Hall?.ShowWeeklyAwardDoublePanel(reply.getItems.getItems, reply.doubleCode, awardId)));
        }
    }

    protected override void Update()
    {
        // The main tab falls to the daily time as well: its countdown is hidden, but new tasks are
        // still fetched when the day ends.
        var next = nowType == MissionType.Weekly ? Save.nextWeeklyRefreshTime : Save.nextDailyRefreshTime;
        var left = next.TimeLeft();
        if (left > TimeSpan.Zero)
        {
            coolDownText.Text = left.ToCDFormat();
        }
        else if (GameTime.UnscaledNow >= nextAsk)
        {
            // The day is over: there are new tasks, and a new end.
            nextAsk = GameTime.UnscaledNow + AskEvery;
            // The new refresh time is asked for first and the tasks after it, so the countdown has
            // an end again when the list is redrawn.
            ServerTimeManager.Instance.RequestGetRefreshTime(() => Fetch(RefreshDisplay));
        }
    }

    /// <summary>With what the season's pass adds while it runs.</summary>
    private static Dictionary<int, int> Contents(List<int> items, List<int> numbers, List<IntKeyValuePair> extra)
    {
        Dictionary<int, int> all = [];
        // Items and numbers belong together by position; Zip stops at the shorter list, and an
        // item named twice keeps its last number.
        foreach (var (item, number) in items.Zip(numbers))
        {
            all[item] = number;
        }

        if (Save.TryGetActivity(ActivityType.EA_BattlePass, out _, out var pass) && pass.GetActivityStep() == ActivityStep.Opening)
        {
            // Adds to what is there rather than replacing it: 5 of an item and 2 extra give 7, and
            // an item found only among the extras starts from 0.
            extra?.ForEach(award => all[award.ID] = all.GetValueOrDefault(award.ID) + award.Num);
        }

        return all;
    }

    /// <summary>
    /// The answers may come after the window is gone, so show is skipped unless it is still alive.
    /// It runs once all three lists have arrived, not after each.
    /// </summary>
    private void Fetch(Action show) => MissionRequests.RequestMissionData(() =>
    {
        if (this.IsAlive())
        {
            show();
        }
    });

    private void Paid(NetHead head, UIMobileMissionSlot slot, long? exp)
    {
        if (head.Errno == 0)
        {
            // Comes before the new fetch, since a redraw may give this slot another mission and
            // the flights need the paid one's amounts.
            MissionFly(slot);
            Fetch(RefreshDisplay);
            UpdateAccountExp((int)exp);
        }
    }

    /// <summary>The server tells of a new level by itself.</summary>
    private static void UpdateAccountExp(int exp)
    {
        var account = Save.accountLevel.Value;
        // Experience only rises here: at 80 a reply of 120 is taken over, while a reply of 30
        // changes nothing.
        if (exp > account.exp)
        {
            Save.accountLevel.Value = new AccountLevelInfo { level = account.level, exp = exp };
        }
    }

    private void MissionFly(UIMobileMissionSlot slot)
    {
        var flights = PortraitUIMobileFlyingItemManager.instance;
        flights?.FlyExp(slot.Mission.exp, expTarget, slot.btnTake);
        if (slot.Mission.activeness > 0)
        {
            // Activeness flies to the last visible chest that waits to be opened, or to the icon
            // when none does. The marks still show the state before this payment.
            var chest = Array.FindLast(missionTakens, static chest => chest.GameObject.ActiveSelf && chest.waits.ActiveSelf);
            flights?.FlyActive(slot.Mission.activeness, chest?.GameObject ?? activenessIcon, slot.btnTake);
        }
    }

    /// <param name="show">Offers it once more.</param>
    private void Opened(NetHead head, GetItemInfo items, bool? canDouble, Action show)
    {
        if (head.Errno == 0)
        {
            // Null and false both count as not doubling, so the second argument is true for them.
            // Only a plain true passes false and goes on to offer the doubling panel.
            Save.SaveGetItems(items, canDouble != true, true);
            if (canDouble == true)
            {
                show();
            }

            Fetch(RefreshDisplay);
        }
    }

    /// <summary>Where there is something to take.</summary>
    private void JumpToBetterPanel()
    {
        // Several tabs may have something to take; the first in the order of the enum's values
        // wins, and Daily is used when none has.
        var waiting = Enum.GetValues<MissionType>().Where(MissionRequests.HasAward);
        ShowTab(waiting.FirstOrDefault(MissionType.Daily));
    }

    private void ShowTab(MissionType type)
    {
        // Must run before nowType changes and the rows are redrawn, or the position would be
        // stored under the wrong tab. A tab not yet seen in this showing has no entry and is
        // skipped.
        if (positions.ContainsKey(nowType))
        {
            positions[nowType] = List.Content.Position;
        }

        nowType = type;
        dailyBtn.SetSilently(type == MissionType.Daily);
        weeklyBtn.SetSilently(type == MissionType.Weekly);
        mainBtn.SetSilently(type == MissionType.Main);
        coolDownNode.SetActive(type != MissionType.Main);
        journeyNode.SetActive(type == MissionType.Main);
        missionTakenProgressBar.Restart();
        journeyBar.Restart();
        RefreshDisplay();
        List.Stop();
        if (positions.TryGetValue(type, out var position))
        {
            List.Content.Position = position;
            return;
        }

        // Its rows come in one by one when the tab is first seen.
        List.MoveTo(default, false);
        // Marks the tab as seen: later visits find this entry, restore the position and return
        // before the rows are brought in again.
        positions[type] = List.Content.Position;
        for (var i = 0; i < slotPool.Count; i++)
        {
            Appear.InTurn(slotPool[i].GameObject, i);
        }
    }

    private void RefreshDisplay()
    {
        var missions = Save.missions.TryGetValue(nowType, out var list) ? list : [];
        // Runs to the larger count so that surplus slots are reached too: with 3 missions and 5
        // slots, slots 3 and 4 are switched off; with 6 missions, a sixth slot is made at i = 5.
        for (var i = 0; i < Math.Max(missions.Count, slotPool.Count); i++)
        {
            if (i == slotPool.Count)
            {
                slotPool.Add(GameObject.Instantiate(template.GameObject, content).GetComponent<UIMobileMissionSlot>());
            }

            slotPool[i].GameObject.SetActive(i < missions.Count);
            if (i < missions.Count)
            {
                slotPool[i].RefreshUI(this, nowType, missions[i]);
            }
        }

        ShowChests(MissionRequests.ChestsOf(nowType));
        (journeyBar.Max, journeyBar.Value) = (MainTaskManager.Instance.GetAllItem().Count, MissionRequests.StepsDone);
        // Counted on every tab, so the figures are ready when the main one opens. StepsDone adds
        // up each line: a task 4 past its line's first counts 4, or 5 once it is paid.
        journeyValue.Text = $"{journeyBar.Value}/{journeyBar.Max}";
    }

    private void ShowChests(List<MissionChest> chests)
    {
        missionTakenProgress.SetActive(chests.Count > 0);
        if (chests.Count == 0)
        {
            return;
        }

        // The entry must exist here, because ChestsOf gives no chests for a type without one. Its
        // chests are sorted by what they require, so the last one sets the full length of the bar.
        var progress = Save.missionActiveness[nowType].progress;
        (missionTakenProgressBar.Max, missionTakenProgressBar.Value) = (chests[^1].Required, progress);
        missionTakenProgressValue.Text = StringPool.GetCachedString(progress);
        // The slots are fixed in number, unlike the mission rows: spare ones are hidden, and none
        // are made for further chests.
        for (var i = 0; i < missionTakens.Length; i++)
        {
            missionTakens[i].GameObject.SetActive(i < chests.Count);
            if (i < chests.Count)
            {
                missionTakens[i].RefreshUI(this, chests[i]);
            }
        }
    }
}

/// <summary>A chest for having been busy: closed, waiting, or taken.</summary>
public sealed class MissionChestSlot : Component
{
    public GameObject waits;
    public GameObject taken;
    public Label requiredLabel;

    /// <summary>
    /// Both fields are set by RefreshUI, which has to run before Open can be used.
    /// </summary>
    private PortrailUIMobileMission panel;
    private MissionChest chest;

    public void RefreshUI(PortrailUIMobileMission owner, MissionChest data)
    {
        (panel, chest) = (owner, data);
        // At most one mark shows, and neither means closed. ChestsOf calls a chest taken only if
        // its requirement is met, so a taken one is open as well.
        waits.SetActive(data.IsOpen && !data.IsTaken);
        taken.SetActive(data.IsTaken);
        requiredLabel.Text = StringPool.GetCachedString(data.Required);
    }

    public void Open()
    {
        // Only a waiting chest is sent to the server; a closed or taken one just shows its
        // contents.
        if (chest.IsOpen && !chest.IsTaken)
        {
            panel.OpenChest(chest.Id);
        }
        else
        {
            panel.PreviewChest(chest, GameObject);
        }
    }
}
