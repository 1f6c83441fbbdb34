using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The mine: drones that dig while the player is away, research, and a gift for an advert.</summary>
public sealed class PortraitUIMobileAFKPanel : UIWindowBase, ISampled
{
    public PortraitUIMobileDailyAdRewardSlot adReward;
    public PortraitUIMobileAFKResearchSlot weaponResearch;
    public PortraitUIMobileAFKResearchSlot chipResearch;
    public PortraitUIMobileAFKUpgradeSlot upgradeSlotBase;

    /// <summary>Takes all that was dug.</summary>
    public GameObject collectAllUAVBtn;
    public PortraitUIMoblieFunctionButton quickLock;
    public ScrollRect rect;
    public GameObject bagTarget;

    private CellPool<PortraitUIMobileAFKUpgradeSlot> slots;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>Digs what, in the order of the list.</summary>
    public static IEnumerable<int> AllItems => AFKRewardManager.Instance.GetAllItem().Where(static row => row.Level == 1).OrderBy(static row => row.Order).Select(static row => row.ItemID);

    /// <summary>Asks for all that waits; the answer empties the stores.</summary>
    /// <param name="first">Before the player sees what he has got.</param>
    /// <param name="last">The stores are empty.</param>
    public static void Collect(bool byAd, Action first, Action last) =>
        ServiceNetworkManager.Instance.Service.MineUAVCollectAsync(new PlayerRequestMineUAVCollect { byAd = byAd }, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                first?.Invoke();
                Save.SaveGetItems(reply.getItems, true, true);
                Save.mineUAV.CopyFrom(reply.mineUAV);
                Save.lastMineUAVCollectTime = reply.lastMineUAVCollectTime;
                last?.Invoke();
            }
        });

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
        StartRoutine(Tick());
    }

    public override void OnWindowRefresh() => RefreshUI();

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopAllRoutines();
        rect.MoveTo(default, false);
    }

    public void RefreshUI()
    {
        quickLock.RefreshUI();
        adReward.RefreshUI();
        weaponResearch.RefreshUI(true, this);
        chipResearch.RefreshUI(false, this);
        slots ??= new(upgradeSlotBase);
        var items = AllItems.Where(static item => AFKRewardManager.Instance.GetItem(item, LevelOf(item) + 1) != null).ToArray();
        slots.Show(items.Length);
        for (var i = 0; i < items.Length; i++)
        {
            slots[i].RefreshUI(items[i], this);
        }

        ShowWaiting();
    }

    public void OnCollectAllMineUAV() => Collect(false, null, RefreshUI);

    public void OnRapidAFKBtnClick() => PortailtHallUIManager.instance?.ShowRapidAFK();

    public void ShowBag() => PortailtHallUIManager.instance?.ShowBag();

    public void Close() => window.OnBtnBack();

    public void ShowSample() => RefreshUI();

    /// <summary>What a drone digs in how many minutes; one minute needs no number.</summary>
    internal static string PaceOf(AFKReward row) =>
        Texts.Format("AFK_Panel_Collect_Speed", row.ProductionNum, row.ProductionInterval / 60 is var minutes and not 1 ? StringPool.GetCachedString(minutes) : "");

    /// <summary>0 for one that is still in parts.</summary>
    internal static int LevelOf(int item) => Save.mineUAV.TryGetValue(item, out var drone) ? drone.level : 0;

    private IEnumerator<Wait> Tick()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            adReward.TimeLabelUpdate();
            weaponResearch.TimeLabelUpdate();
            chipResearch.TimeLabelUpdate();
            ShowWaiting();
        }
    }

    /// <summary>The drones go on digging while the window is open.</summary>
    private void ShowWaiting()
    {
        foreach (var slot in slots.Shown)
        {
            slot.ShowWaiting();
        }

        collectAllUAVBtn.SetActive(Save.mineUAV.Any(static drone => drone.Value.ProductNum(drone.Key) > 0));
    }
}
