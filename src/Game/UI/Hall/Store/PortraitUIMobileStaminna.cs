/*
 * Offers stamina in three ways: at set hours of the day, for an advert and as a pack for diamonds.
 * WindowOnShow subscribes to the server time event, asks for the time and starts Tick.
 * SyncServerTime then sets inited, and before that RefreshText, GetServerFreeGet and WatchAD do
 * nothing. From then on RefreshText redraws the timers and the two free offers from the stamina
 * manager, the dated periods and nextAdTimer. The pack goes its own way: RefreshStaminaBuy picks
 * it with FindPack, and BuyStaminna asks before PurchaseLogic sends its index.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A part of the day in which the server gives stamina.</summary>
public readonly record struct StaminnaTimePeriod(DateTime timeStart, DateTime timeEnd, int gainCount, int index)
{
    /// <summary>
    /// Both ends belong to the period. The clock is read on each call, so the same value can change
    /// its answer from one second to the next.
    /// </summary>
    public bool InPeriod => timeStart <= Now && Now <= timeEnd;

    private static DateTime Now => ServerTimeManager.Instance.CurrentServerTime;

    /// <summary>At home a day may begin at one, when summer time does: the hours count from midnight all the same.</summary>
    public static StaminnaTimePeriod Of(StaminaRegulationTime row)
    {
        var midnight = ServerSession.HasOwnServers ? Now.Date : ServerTimeManager.Instance.Today;
        // Start and end hang on the same midnight, so a period has to end on its own day. 12:30
        // becomes midnight plus 12 h 30 min, and an end hour of 24 is the next midnight.
        return new(midnight + new TimeSpan(row.StartHourTime, row.StartMinuteTime, 0), midnight + new TimeSpan(row.EndHourTime, row.EndMinuteTime, 0), row.GainCount, row.Index);
    }
}

/// <summary>More stamina than grows back: at certain hours, for an advert, or for diamonds.</summary>
public sealed class PortraitUIMobileStaminna : UIWindowBase, ISampled
{
    public Label infoText;

    // For an advert
    public GameObject adFreeGroup;
    public Label adaddValue;
    public Label adRemainTimes;
    public GameObject nextGetTextGroup;
    public Label adCountDown;
    public PortraitUIMobileGrayButton watchBtn;

    // At certain hours
    public Label sendAddValue;

    /// <summary>In place of the amount while none is given.</summary>
    public GameObject waitSign;
    public Label nextSendTime;
    public PortraitUIMobileGrayButton freeGetBtn;

    // For diamonds
    public GameObject buyGroupNode;
    public Label productName;
    public Label buyCountLabel;
    public UICommonCurrency price;
    public Button closeButton;

    /// <summary>
    /// Dated for one day and replaced as a whole by ReadPeriods. It must hold a period before
    /// RefreshText runs, because MinTime reads the first one.
    /// </summary>
    private List<StaminnaTimePeriod> allStaminnaTimes = [];
    /// <summary>
    /// A moment on the server's clock, made from the milliseconds still to wait. Keeping the moment
    /// lets each tick work out the rest without asking the manager again.
    /// </summary>
    private DateTime nextAdTimer;
    /// <summary>
    /// Set once the server time has arrived, or by the sample, and not cleared when the window
    /// hides.
    /// </summary>
    private bool inited;
    private ShopItem currentItem;
    /// <summary>
    /// The place of currentItem in its category, which is what a purchase sends; -1 goes with a
    /// null item.
    /// </summary>
    private int itemIndex;

    private static StaminaManager Stamina => StaminaManager.Instance;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static DateTime Now => ServerTimeManager.Instance.CurrentServerTime;

    /// <summary>Stamina is given at this hour, and the player has not taken it yet.</summary>
    private bool AnyCanGet => ServiceNetworkManager.Instance.CanSendInfo
        && allStaminnaTimes.Exists(static period => period.InPeriod && (Stamina.StaminaAwardByTime & (1 << period.index)) == 0);

    /// <summary>Until it is next given.</summary>
    private TimeSpan EnergySend => MinTime(allStaminnaTimes, Now) - Now;

    private static ShopCategory Packs => ShopCategoryManager.Instance.GetItem(GameConfig.StaminnaCategoryID, 1);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Subscribed before the request, so that an answer is heard however soon it comes.
        Stamina.SyncDateTime += SyncServerTime;
        Stamina.RequestGetSeverTime();
        ReadPeriods();
        nextAdTimer = Now + TimeSpan.FromMilliseconds(Stamina.NextADLeftTime);
        nextGetTextGroup.SetActive(nextAdTimer > Now);

        // RefreshText is idle until the time arrives, so the buttons get their first state here.
        // ReadPeriods has to come first, as AnyCanGet looks through its list.
        freeGetBtn.SetGray(!AnyCanGet);
        watchBtn.SetGray(nextAdTimer > Now);
        RefreshStaminaBuy();
        StartRoutine(Tick());
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        // Undoes the subscription of WindowOnShow. Without it a hidden window would still be
        // called, and each new show would add one more handler.
        Stamina.SyncDateTime -= SyncServerTime;
        StopAllRoutines();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        ReadPeriods();
        nextAdTimer = Now + TimeSpan.FromMilliseconds(Stamina.NextADLeftTime);
        RefreshStaminaBuy();
    }

    /// <summary>The adverts are what the player came for, or what he did not.</summary>
    public void ShowAdverts(bool show)
    {
        adFreeGroup.SetActive(show);
        infoText.GameObject.SetActive(show);
    }

    /// <summary>
    /// Writes into the manager and the current save, and sets inited by hand instead of waiting for
    /// the server.
    /// </summary>
    public void ShowSample()
    {
        ReadPeriods();
        inited = true;
        Stamina.InitData(new CallbackGetPlayerFullInfo { stamina = 40, gainADStaminaLeftTime = 200_000 });
        (Save.shopInfos ??= [])[GameConfig.StaminnaCategoryID] = new ShopInfo { buyCount = new() { [0] = 1 } };
        RefreshStaminaBuy();
        RefreshText();
    }

    /// <summary>They hold for a day.</summary>
    private void ReadPeriods() => allStaminnaTimes = StaminaRegulationTimeManager.Instance.GetAllItem().ConvertAll(StaminnaTimePeriod.Of);

    /// <summary>When stamina is next given for nothing: later today, or with the first period of tomorrow.</summary>
    internal static DateTime MinTime(List<StaminnaTimePeriod> periods, DateTime now)
    {
        // Starts from tomorrow's first period and lets any later start of today replace it. That
        // needs a list that isn't empty and has its earliest period first. With starts at 12:00
        // and 18:00, 13:00 gives 18:00 today and 19:00 gives 12:00 tomorrow; at 12:00 sharp the
        // answer is 18:00, since a start must lie after now.
        var next = periods[0].timeStart.AddDays(1);
        foreach (var period in periods)
        {
            next = period.timeStart > now && period.timeStart < next ? period.timeStart : next;
        }

        return next;
    }

    /// <summary>The first pack that was not bought as often as it can be, and its place; none when all were.</summary>
    internal static (ShopItem Item, int Index) FindPack(ShopCategory packs, Dictionary<int, int> bought, out int left)
    {
        // Adds up the purchases of the packs passed on the way, the found one included. With three
        // packs of limit 1 and the first bought, the second is found with count 1, so left is 2. A
        // negative limit means no limit; such a pack bought five times would give 3 - 5, hence the
        // floor at zero.
        var count = 0;
        for (var i = 0; i < packs.ShopItem.Count; i++)
        {
            var times = bought?.GetValueOrDefault(i) ?? 0;
            count += times;
            if (packs.MaxBuyCount[i] < 0 || times < packs.MaxBuyCount[i])
            {
                left = Math.Max(0, packs.ShopItem.Count - count);
                return (ShopItemManager.Instance.GetItem(packs.ShopItem[i]), i);
            }
        }

        left = 0;
        return (null, -1);
    }

    private void SyncServerTime(DateTime time)
    {
        inited = true;
        // Worked out again because Now may have moved with the new server time.
        nextAdTimer = Now + TimeSpan.FromMilliseconds(Stamina.NextADLeftTime);
        RefreshText();
    }

    /// <summary>
    /// Has no end of its own; StopAllRoutines in WindowOnHide stops it.
    /// </summary>
    private IEnumerator<Wait> Tick()
    {
        while (true)
        {
            // Without a connection nobody knows what the server does meanwhile.
            if (ServiceNetworkManager.Instance.CanSendInfo)
            {
                RefreshText();
            }

            yield return Wait.RealSeconds(1);
        }
    }

    private void RefreshText()
    {
        if (!inited || Stamina.StaminaConfig is not { } config)
        {
            return;
        }

        var next = Stamina.StamaFull() ? TimeSpan.Zero : TimeSpan.FromMilliseconds(Math.Max(0, Stamina.NextSettleLeftTime));
        // One less than the gap, because the next point is already covered by next. With 57 of 60,
        // 120 s to the next point and an interval of 300 s, missing is 2 and the full time 120 +
        // 600 = 720 s.
        var missing = Math.Max(0, Stamina.MaxStamina - Stamina.Stamina - 1);
        var full = Stamina.StamaFull() ? TimeSpan.Zero : TimeSpan.FromSeconds((int)next.TotalSeconds + (config.CountInterval * missing));
        infoText.Text = $"{Texts.Get("UI_Staminna_RecoverTimeRemain")} {next.ToCDFormat()}\n{Texts.Get("UI_Staminna_EnergyFullRemain")} {full.ToCDFormat()}";

        // Outside all periods Find returns the default struct, whose gainCount is 0, and that
        // brings up the wait sign.
        var given = allStaminnaTimes.Find(static period => period.InPeriod).gainCount;
        sendAddValue.Text = $"+{given}";
        sendAddValue.GameObject.SetActive(given > 0);
        waitSign.SetActive(given == 0);
        nextSendTime.Text = Texts.Format("UI_Staminna_NextGet", EnergySend.ToCDFormat());
        nextSendTime.GameObject.SetActive(!AnyCanGet);
        freeGetBtn.SetGray(!AnyCanGet);

        adaddValue.Text = $"+{config.PerADAddStamina}";
        adRemainTimes.Text = Texts.Format("UI_Staminna_RemainTimes", config.ADGainMaxTime - Stamina.StaminaAwardByAd);
        var wait = nextAdTimer - Now;
        nextGetTextGroup.SetActive(wait > TimeSpan.Zero);
        adCountDown.Text = wait.ToCDFormat();
        watchBtn.SetGray(wait > TimeSpan.Zero);
    }

    private void GetServerFreeGet()
    {
        if (inited)
        {
            // Period and earlier claims aren't checked here: a refusal comes back through one of
            // the two hints. The window closes without waiting for the answer.
            Stamina.RequestGainRegulationTimeStamina(
                RefreshText,
                static () => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Geted_Stamina_In_This_Period")),
                static () => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Not_The_Staminna_Time")));
            Close();
        }
    }

    private void WatchAD()
    {
        if (!inited)
        {
            return;
        }

        if (Stamina.StaminaAwardByAd >= Stamina.StaminaConfig.ADGainMaxTime)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Today_Cost_All_AD_Count"));
        }
        else if (nextAdTimer <= Now)
        {
            // Noted before the clip starts, since ShowGain finds the reward as the difference.
            var before = Stamina.Stamina;
            GameManager.Instance.ShowRewardAD(RewardAdType.Stamina, () => Stamina.RequestGainADStamina(false, _ => ShowGain(before), null, null));
        }
    }

    private void ShowGain(int before)
    {
        if (Stamina.Stamina > before)
        {
            PortailtHallUIManager.instance?.ShowAwardCongratulations([new ItemAttachment(GameConfig.Item_Staminna, Stamina.Stamina - before)], null, null, true);
        }

        // Must be renewed before RefreshText, which takes the countdown and the watch button's
        // state from it.
        nextAdTimer = Now + TimeSpan.FromMilliseconds(Stamina.NextADLeftTime);
        RefreshText();

        // He has what he came for, and the next clip is not ready.
        UIEvents.Select(closeButton.GameObject);
    }

    private void RefreshStaminaBuy()
    {
        var left = 0;
        if (Save.shopInfos?.TryGetValue(GameConfig.StaminnaCategoryID, out var info) == true)
        {
            (currentItem, itemIndex) = FindPack(Packs, info.buyCount, out left);
        }

        // With no pack to sell the whole group goes, so BuyStaminna can count on currentItem.
        buyGroupNode.SetActive(currentItem != null);
        if (currentItem != null)
        {
            productName.Text = currentItem.Name;
            buyCountLabel.Text = Texts.Format("UIWindow_Staminna_BuyLimit_Time", left);
            price.RefreshCurrency(currentItem.Price);
        }
    }

    private void BuyStaminna()
    {
        var text = Texts.Format("UIWindow_Staminna_Confirm_Buy", currentItem.Price.GetCurrencyNumByPriceID(), currentItem.Name);
        PortailtHallUIManager.instance?.ShowBagExpandConfirmPanel(text, PurchaseLogic);
    }

    private void PurchaseLogic() => PortraitUIMobileShopSlot.Buy(Packs, itemIndex, static reply => Save.SaveGetItems(reply.getItems, true, true));

    private void Close() => window.OnBtnBack();
}
