/*
 * Shows two tracks of daily awards that open after a payment, and claims them. What the player has
 * reached is read from the activity's customData: the unlock time of a track under its id and day
 * 1, and a mark for each taken day. Number reads both, and IsEnable and IsTaken turn them into the
 * answers that the page, the badges and the buttons share. A claim goes through TakenLogic, which
 * saves the items and redraws the page.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>What the first payment opens, day after day, and what spending more adds.</summary>
public sealed class PortraitUIMobileFirstRecharge : UIWindowBase, ISampled
{
    private const int singleConsumeId = 2;
    private const int singleConsumeDay = 1;

    /// <summary>
    /// Static, because GetAwardRedDotNum needs the tracks without having a window.
    /// </summary>
    private static int firstBuyActivityId = 1;
    private static int moreCostActivityId = 2;

    public PortraitUIMobileFirstRechargeSlot awardTemplate;
    public PortraitUIMobileFirstRechargeSlot downAwardTemplate;
    public Label singleConsumeFullLabel;
    public GameObject goButton;
    public Image heroAvatar;

    private CellPool<PortraitUIMobileFirstRechargeSlot> slotPool;
    private CellPool<PortraitUIMobileFirstRechargeSlot> downSlotPool;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>The last day of a track; its days have no gaps.</summary>
    public static int GetMaxDay(int id)
    {
        // Rows for days 1, 2 and 3 give 3; a track without a row for day 1 gives 0 and shows no
        // slots.
        var day = 0;
        while (Activity_PlayerFirstPayManager.Instance.GetItem(id, day + 1) != null)
        {
            day++;
        }

        return day;
    }

    /// <summary>Its day has come.</summary>
    public static bool IsEnable(int id, int day) =>
        Number($"{id}_1_unlock_time") is > 0 and var unlocked && ServerTimeManager.Instance.CurrentServerTime > GetRealUnlockTime(unlocked.ServerUTCTimeToLocalTime(), day);

    /// <summary>
    /// A missing mark reads as 0, so the day counts as not taken.
    /// </summary>
    public static bool IsTaken(int id, int day) => Number($"{id}_{day}") > 0;

    /// <summary>The first day is open at once, every other from a daily refresh on.</summary>
    public static DateTime GetRealUnlockTime(DateTime firstPayTime, int day)
    {
        // Only the time of day counts, in local time like the first payment that IsEnable passes
        // in.
        var refresh = Save.nextDailyRefreshTime.ServerUTCTimeToLocalTime().TimeOfDay;
        // A payment before the refresh still belongs to the day before. With a refresh at 05:00,
        // paying on the 3rd at 14:00 opens day 1 from the 3rd 05:00, already past, and day 2 on
        // the 4th 05:00. Paying on the 3rd at 02:00 opens day 1 from the 2nd 05:00 and day 2 on
        // the 3rd 05:00.
        var early = firstPayTime.TimeOfDay < refresh ? 1 : 0;
        return firstPayTime.Date + refresh + TimeSpan.FromDays(day - early - 1);
    }

    public static int GetAwardRedDotNum()
    {
        // No activity, no stats, or a stored highest payment of 0 or less means no badge. If the
        // stats lack that entry, the tracks themselves decide below.
        if (!Save.TryGetActivity(ActivityType.EA_PlayerFirstPay, out _, out var data) || data.statData == null
            || (data.statData.TryGetValue(ActivityHelper.Stat_Max_Consume_Score_One_Time, out var most) && most <= 0))
        {
            return 0;
        }

        // A mark and not a count: several open awards still give 1.
        return HasAward(firstBuyActivityId) || HasAward(moreCostActivityId) ? 1 : 0;
    }

    /// <summary>Nothing was ever paid.</summary>
    public static int GetLoginRedDotNum() =>
        Save.TryGetActivity(ActivityType.EA_PlayerFirstPay, out _, out var data)
        && (data.statData == null || (data.statData.TryGetValue(ActivityHelper.Stat_Max_Consume_Score_One_Time, out var most) && most < 1)) ? 1 : 0;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshItems();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshItems();
    }

    /// <summary>Shows two other tracks, here and in the badges.</summary>
    public void SetActivityId(int firstBuy, int moreCost)
    {
        (firstBuyActivityId, moreCostActivityId) = (firstBuy, moreCost);
        RefreshItems();
    }

    public void ShowSample() => RefreshItems();

    private static bool HasAward(int id)
    {
        for (var day = GetMaxDay(id); day > 0; day--)
        {
            if (IsEnable(id, day) && !IsTaken(id, day))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// A missing activity, table or key and a text that is no number all give 0, which callers read
    /// as not unlocked or not taken. The invariant culture keeps the player's language settings out
    /// of the parsing.
    /// </summary>
    private static long Number(string key) =>
        Save.TryGetActivity(ActivityType.EA_PlayerFirstPay, out _, out var data)
        && long.TryParse(data.customData?.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void RefreshItems()
    {
        heroAvatar.Sprite = Sprites.Get(BrindlexConfig.Instance.heroPortrait[BrindlexConfig.Instance.firstPayFreeHero]);
        // A missing row clears the text instead of failing.
        singleConsumeFullLabel.Text = Activity_PlayerFirstPayManager.Instance.GetItem(singleConsumeId, singleConsumeDay)?.UnlockConditionDisplay;
        Show(slotPool ??= new(awardTemplate), firstBuyActivityId);
        Show(downSlotPool ??= new(downAwardTemplate), moreCostActivityId);
        // The way to the store stays until the first day of both tracks is open.
        goButton.SetActive(!IsEnable(firstBuyActivityId, 1) || !IsEnable(moreCostActivityId, 1));
    }

    private void Show(CellPool<PortraitUIMobileFirstRechargeSlot> pool, int id)
    {
        var slots = pool.Show(GetMaxDay(id));
        for (var i = 0; i < slots.Length; i++)
        {
            // Each click handler needs a day of its own. Had it captured i, every button would use
            // the value left after the loop.
            var day = i + 1;
            // The row exists, because GetMaxDay counted only days that have one.
            var (row, taken) = (Activity_PlayerFirstPayManager.Instance.GetItem(id, day), IsTaken(id, day));
            slots[i].RefreshItems(row.Awards, row.Highlight, taken);
            slots[i].titleText.Text = Texts.Format("UI_FirstRecharge_Days", day);
            slots[i].RefreshButton(IsEnable(id, day), taken, () => TakenLogic(id, day));
        }
    }

    private void TakenLogic(int id, int day)
    {
        // Looked up at the press, since the request needs the activity's key; without the activity
        // nothing is sent.
        if (!Save.TryGetActivity(ActivityType.EA_PlayerFirstPay, out var key, out _))
        {
            return;
        }

        var request = new PlayerRequestActivityPlayerFirstPay { activityID = key, firstPayID = id, day = day };
        ServiceNetworkManager.Instance.Service.ActivityPlayerFirstPayAsync(request, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Save.SaveGetItems(reply.getItems, true, true);
                RefreshItems();
            }
        });
    }

    /// <summary>
    /// Without a hall the press does nothing.
    /// </summary>
    private void ShowHeroDetail() => PortailtHallUIManager.instance?.ShowAgentDetailLite(BrindlexConfig.Instance.firstPayFreeHero);

    private void OnClickGoButton()
    {
        Close();
        PortailtHallUIManager.instance?.ShowShopPanel();
    }

    private void Close() => window.OnBtnBack();
}

/// <summary>The awards of one day.</summary>
public sealed class PortraitUIMobileFirstRechargeSlot : Component
{
    public PortraitUIMobileUnitDisplay itemSlotTemplate;
    public Label titleText;
    public PortraitUIMobileGrayButton getButton;
    public GameObject takedMark;

    private CellPool<PortraitUIMobileUnitDisplay> slotPool;
    /// <summary>
    /// Set by RefreshButton, which has to run before the first press, as Take does not check for
    /// null.
    /// </summary>
    private Action take;

    public void RefreshItems(List<IntKeyValuePair> awards, List<bool> highlights, bool isTaken)
    {
        // Gives each award its cell, which the indexing below relies on.
        PortraitUIMobileShopVipCard.Show(slotPool ??= new(itemSlotTemplate), awards);
        for (var i = 0; i < awards.Count; i++)
        {
            // A taken award is never highlighted as well. The highlights may be fewer than the
            // awards: with 3 awards and 1 highlight, the last two stay plain.
            if (isTaken)
            {
                slotPool[i].SetTaken();
            }
            else if (highlights.Count > i && highlights[i])
            {
                slotPool[i].SetHighLight();
            }
        }
    }

    public void RefreshButton(bool enable, bool isTaken, Action onTakeItems)
    {
        // Three states: a taken day is disabled, a day still to come is gray but answers a press
        // with a hint, and an open one claims.
        getButton.SetEnable(!isTaken);
        getButton.SetGray(!enable);
        takedMark.SetActive(isTaken);
        take = enable ? onTakeItems : static () => UIManager.Instance.commonHint.ShowHint(Texts.Get("TakeRewardFailed"));
    }

    private void Take() => take();

    private void Taken() => UIManager.Instance.commonHint.ShowHint(Texts.Get("RewardReceived"));
}
