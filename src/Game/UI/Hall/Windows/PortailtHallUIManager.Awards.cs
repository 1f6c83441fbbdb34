/*
 * Shows what the account has gained, driven by events of PlayerSaveData. While enabled it listens
 * for awards, new agents and a full bag: awards open at once, agents wait in the news queue, and
 * the full bag is told only after the award windows and any open question are closed. The windows
 * for a doubled award do not hang on these events; their three public methods share ShowDouble.
 */
using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// What replies bring is shown over whatever is open.
public sealed partial class PortailtHallUIManager
{
    /// <summary>Seconds in which the window of an award has opened.</summary>
    private const float AwardsTime = 1;

    /// <summary>
    /// True while TellAfterAwards waits, so several reports of a full bag in that time lead to one
    /// message.
    /// </summary>
    private bool isBagFull;

    /// <param name="sortByOrder">The best comes first.</param>
    public void ShowAwardCongratulations(List<ItemAttachment> receivedItems, Dictionary<WeaponData, int> weaponDatas, Dictionary<UpgradeCardData, int> chipdatas, bool sortByOrder) =>
        Open<UIMobileAwardCongratulations>("M_AwardCongratulations", panel =>
        {
            // Works on the caller's own list, which loses its empty entries for good.
            receivedItems.RemoveAll(static entry => entry.num <= 0);
            panel.RefreshUI(sortByOrder ? receivedItems.GetSortedItems() : receivedItems, weaponDatas, chipdatas);
            FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);
        });

    /// <summary>
    /// This page has no award id to pass on, so it gives 0.
    /// </summary>
    public void ShowRapidAFKDoublePanel(Dictionary<int, int> getItems, long doubleCode) => ShowDouble(UIMobileAwardCongratulationsDouble.PageType.RapidAFK, getItems, doubleCode, 0);

    public void ShowDailyAwardDoublePanel(Dictionary<int, int> getItems, long doubleCode, int awardID) => ShowDouble(UIMobileAwardCongratulationsDouble.PageType.DailyAward, getItems, doubleCode, awardID);

    public void ShowWeeklyAwardDoublePanel(Dictionary<int, int> getItems, long doubleCode, int awardID) => ShowDouble(UIMobileAwardCongratulationsDouble.PageType.WeeklyAward, getItems, doubleCode, awardID);

    private void ShowDouble(UIMobileAwardCongratulationsDouble.PageType page, Dictionary<int, int> getItems, long doubleCode, int awardID) =>
        Open<UIMobileAwardCongratulationsDouble>("M_AwardCongratulations_Double", null, panel => panel.RefreshUI(page, getItems, doubleCode, awardID));

    /// <summary>
    /// Each handler added here must be removed in OnDisable: the events are static, so one left
    /// behind would still be called on a disabled manager, and would run twice after the next
    /// enable.
    /// </summary>
    protected override void OnEnable()
    {
        PlayerSaveData.AwardsGained += ShowAwards;
        PlayerSaveData.HeroesGained += IntroduceHeroes;
        PlayerSaveData.BagFull += TellOfFullBag;
        FollowAccount();
    }

    protected override void OnDisable()
    {
        PlayerSaveData.AwardsGained -= ShowAwards;
        PlayerSaveData.HeroesGained -= IntroduceHeroes;
        PlayerSaveData.BagFull -= TellOfFullBag;
        renewed.Dispose();
    }

    private void TellOfFullBag()
    {
        if (!isBagFull)
        {
            isBagFull = true;
            StartRoutine(TellAfterAwards());
        }
    }

    /// <summary>What there was room for is looked at first, and an open question answered.</summary>
    private IEnumerator<Wait> TellAfterAwards()
    {
        // Waits once before the first check, since an award's window may still be opening, and
        // looks again after each further wait.
        do
        {
            yield return Wait.RealSeconds(AwardsTime);
        }
        while (GetWindow<PortraitUIMobileOpenArtifactPanel>() is { window.isVisible: true } || GetWindow<UIMobileAwardCongratulations>() is { window.isVisible: true }
            || UIManager.Instance.confirmationDialog.IsPanelActive());
        // Cleared before the message, so that a report from now on starts a new wait.
        isBagFull = false;
        UIManager.Instance.ShowFullBag();
    }

    /// <summary>Once the awards among which they came are closed.</summary>
    private void IntroduceHeroes(List<int> heroes) => news.Enqueue(() => ShowNewHerosUnlock(heroes));

    private void ShowAwards(List<ItemAttachment> items, bool sortByOrder) => ShowAwardCongratulations(items, null, null, sortByOrder);
}
