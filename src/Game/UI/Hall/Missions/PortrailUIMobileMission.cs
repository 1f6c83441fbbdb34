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
    public Label missionTakenProgressValue;
    public MissionChestSlot[] missionTakens;
    public Label coolDownText;
    public Transform content;
    public UIMobileMissionSlot template;

    private readonly List<UIMobileMissionSlot> slotPool = [];
    private MissionType nowType;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    public void Close() => window.OnBtnBack();

    public void ShowDailyPanel() => ShowTab(MissionType.Daily);

    public void ShowWeeklyPanel() => ShowTab(MissionType.Weekly);

    public void ShowMainPanel() => ShowTab(MissionType.Main);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        slotPool.ForEach(static slot => slot.GameObject.SetActive(false));
        MissionRequests.RequestMissionData(JumpToBetterPanel);
    }

    /// <summary>Pays a task that is done.</summary>
    public void Finish(int missionId)
    {
        switch (nowType)
        {
            case MissionType.Daily: Service.ReceiveDailyTaskAwardAsync(new() { taskId = missionId }, Paid); break;
            case MissionType.Weekly: Service.ReceiveWeeklyTaskAwardAsync(new() { taskId = missionId }, Paid); break;
            default: Service.ReceiveMainTaskAwardAsync(new() { taskId = missionId }, Paid); break;
        }
    }

    public void OpenChest(int awardId)
    {
        if (nowType == MissionType.Daily)
        {
            Service.ReceiveDailyActivenessAwardAsync(new() { awardId = awardId }, (head, reply) => Opened(head, reply?.getItems, () => Hall?.ShowDailyAwardDoublePanel(reply.getItems.getItems, reply.doubleCode, awardId)));
        }
        else
        {
            Service.ReceiveWeeklyActivenessAwardAsync(new() { awardId = awardId }, (head, reply) => Opened(head, reply?.getItems, () => Hall?.ShowWeeklyAwardDoublePanel(reply.getItems.getItems, reply.doubleCode, awardId)));
        }
    }

    protected override void Update()
    {
        var next = nowType == MissionType.Weekly ? Save.nextWeeklyRefreshTime : Save.nextDailyRefreshTime;
        var left = DateTimeOffset.FromUnixTimeSeconds(next).LocalDateTime - ServerTimeManager.Instance.CurrentServerTime;
        if (left > TimeSpan.Zero)
        {
            coolDownText.Text = left.Days > 0 ? $"{left.Days}d {left.Hours:00}:{left.Minutes:00}" : $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";
        }
    }

    private void Paid<T>(NetHead head, T reply)
    {
        if (head.Errno == 0)
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);
            MissionRequests.RequestMissionData(RefreshDisplay);
        }
    }

    /// <param name="show">Offers it once more.</param>
    private void Opened(NetHead head, GetItemInfo items, Action show)
    {
        if (head.Errno == 0)
        {
            Save.SaveGetItems(items, false, true);
            show();
            MissionRequests.RequestMissionData(RefreshDisplay);
        }
    }

    /// <summary>Where there is something to take.</summary>
    private void JumpToBetterPanel()
    {
        var waiting = Enum.GetValues<MissionType>().Where(static type => MissionRequests.GetMissionRedDotNum(type) + MissionRequests.GetActivenessRedDotNum(type) > 0);
        ShowTab(waiting.FirstOrDefault(MissionType.Daily));
    }

    private void ShowTab(MissionType type)
    {
        nowType = type;
        dailyBtn.SetSilently(type == MissionType.Daily);
        weeklyBtn.SetSilently(type == MissionType.Weekly);
        mainBtn.SetSilently(type == MissionType.Main);
        RefreshDisplay();
    }

    private void RefreshDisplay()
    {
        var missions = Save.missions.TryGetValue(nowType, out var list) ? list : [];
        for (var i = 0; i < Math.Max(missions.Count, slotPool.Count); i++)
        {
            if (i == slotPool.Count)
            {
                slotPool.Add(GameObject.Instantiate(template.GameObject, content).GetComponent<UIMobileMissionSlot>());
            }

            slotPool[i].GameObject.SetActive(i < missions.Count);
            if (i < missions.Count)
            {
                slotPool[i].RefreshUI(this, missions[i]);
            }
        }

        ShowChests(MissionRequests.ChestsOf(nowType));
    }

    private void ShowChests(List<MissionChest> chests)
    {
        missionTakenProgress.SetActive(chests.Count > 0);
        if (chests.Count == 0)
        {
            return;
        }

        var progress = Save.missionActiveness[nowType].progress;
        (missionTakenProgressBar.Max, missionTakenProgressBar.Value) = (chests[^1].Required, progress);
        missionTakenProgressValue.Text = StringPool.GetCachedString(progress);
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

    private PortrailUIMobileMission panel;
    private MissionChest chest;

    public void RefreshUI(PortrailUIMobileMission owner, MissionChest data)
    {
        (panel, chest) = (owner, data);
        waits.SetActive(data.IsOpen && !data.IsTaken);
        taken.SetActive(data.IsTaken);
        requiredLabel.Text = StringPool.GetCachedString(data.Required);
    }

    public void Open()
    {
        if (chest.IsOpen && !chest.IsTaken)
        {
            panel.OpenChest(chest.Id);
        }
    }
}
