/*
 * Reveals a grant of items cell by cell and, while the code that came with it is above 0, offers
 * it again for an advert. RefreshUI stores page, items, code and award id and starts the reveal.
 * The double button picks advert and request by page; a successful reply goes through Take, which
 * saves the new items, adds them to those shown and calls RefreshUI with the next code.
 * WindowOnShow reads the stored code, so RefreshUI has to come first for its guard to work.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>What the player has just been given, and the chance to get it once more for an advert.</summary>
public sealed class UIMobileAwardCongratulationsDouble : UIWindowBase, ISampled
{
    /// <summary>
    /// Decides which advert plays and which request follows. RapidAFK has no arm of its own in
    /// OnDoubleBtnClick and takes the default one.
    /// </summary>
    public enum PageType
    {
        RapidAFK = 0,
        DailyAward = 1,
        WeeklyAward = 2,
    }

    public PortraitUIMobileUnitDisplay displayTempate;
    public GameObject doubleGetBtnObj;
    /// <summary>
    /// Real seconds between two cells: at 0.5 the fourth item appears about 1.5 seconds after the
    /// first.
    /// </summary>
    public float aniDelay = 0.5f;

    private CellPool<PortraitUIMobileUnitDisplay> cells;
    private Dictionary<int, int> nowGetItems;
    /// <summary>
    /// Goes back to the server with the request for the double and is then replaced by the code of
    /// the reply.
    /// </summary>
    private long nowDoubleCode;
    private PageType pageType;
    private int awardID;
    private RoutineHandle refresh;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <param name="award">Of which chest; 0 for the mine.</param>
    public void RefreshUI(PageType page, Dictionary<int, int> getItems, long doubleCode, int award)
    {
        (pageType, nowGetItems, nowDoubleCode, awardID) = (page, getItems, doubleCode, award);
        doubleGetBtnObj.SetActive(doubleCode > 0);
        // An older reveal would go on writing its items into the same cells.
        StopRoutine(refresh);
        refresh = StartRoutine(Reveal([.. getItems]));
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (nowDoubleCode > 0)
        {
            // A second press on what has given it would close it, and the chance is gone.
            UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
        }
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopRoutine(refresh);
        PortraitUIMobileFlyingItemManager.FlyAll(cells);
    }

    public void OnConfirmBtnClick() => window.OnBtnBack();

    public void OnDoubleBtnClick()
    {
        // The requests read awardID and nowDoubleCode when they are sent, after the advert, and
        // not when the button is pressed.
        var (ad, send) = pageType switch
        {
            PageType.DailyAward => (RewardAdType.DailyAwardDouble, (System.Action)(() => Service.ReceiveDailyActivenessAwardAsync(
                new PlayerRequestReceiveDailyActivenessAward { awardId = awardID, doubleCode = nowDoubleCode }, (head, reply) => Take(head.Errno, reply?.getItems, reply?.doubleCode)))),
            PageType.WeeklyAward => (RewardAdType.WeeklyAwardDouble, () => Service.ReceiveWeeklyActivenessAwardAsync(
                new PlayerRequestReceiveWeeklyActivenessAward { awardId = awardID, doubleCode = nowDoubleCode }, (head, reply) => Take(head.Errno, reply?.getItems, reply?.doubleCode))),
            _ => (RewardAdType.RapidAFKDouble, () => Service.RapidMineUAVCollectAsync(
                new PlayerRequestRapidMineUAVCollect { doubleCode = nowDoubleCode }, (head, reply) =>
                {
                    // The reply's fields are read only on success; Take gets its values through
                    // null checks and ignores them on an error.
                    if (head.Errno == 0)
                    {
                        (Save.nextRapidAFKResetTime, Save.todayRapidAFKCount) = (reply.nextRapidAFKResetTime, reply.todayRapidAFKCount);
                    }

                    Take(head.Errno, reply?.getItem, reply?.doubleCode);
                })),
        };
        GameManager.Instance.ShowRewardAD(ad, send, static () => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_AD_Load_Failed")));
    }

    public void ShowSample() => RefreshUI(PageType.RapidAFK, new() { [100001] = 120, [200021] = 8 }, 1, 0);

    /// <summary>Once more of the same. Some things are given only once.</summary>
    /// <param name="code">For yet another time; 0 for no more.</param>
    private void Take(int error, GetItemInfo items, long? code)
    {
        if (error == 0)
        {
            Save.SaveGetItems(items, false, true);
            // Sums by item: 120 shown and 120 new become one cell of 240, and an item on one side
            // only keeps its count. Only the new items went to the save above.
            var both = nowGetItems.Concat(items.getItems).GroupBy(static item => item.Key).ToDictionary(static item => item.Key, static item => item.Sum(static part => part.Value));
            // A reply without a code counts as 0, which hides the double button.
            RefreshUI(pageType, both, code ?? 0, awardID);
            UIManager.Instance.PlayUpgradeSuccessSFX();
        }
    }

    private IEnumerator<Wait> Reveal(KeyValuePair<int, int>[] items)
    {
        yield return Wait.NextFrame;
        cells ??= new(displayTempate);
        // Starts again from no cells and asks for one more each round, so a doubled grant is
        // revealed from the beginning.
        cells.Show(0);
        for (var i = 0; i < items.Length; i++)
        {
            cells.Show(i + 1);
            cells[i].RefreshUI(ItemManager.Instance.GetItem(items[i].Key), items[i].Value, false);
            yield return Wait.RealSeconds(aniDelay);
        }
    }
}
