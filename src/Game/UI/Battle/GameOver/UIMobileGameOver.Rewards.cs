/*
 * Fills the two award lists of the result window and runs the advert offer. FillItems keeps both
 * dictionaries and starts Fill, which sizes the list, waits, and lets FillList write first the
 * gifts of a first clearance, then the score's awards. A watched advert goes through
 * RefreshByRate, which fills again from the kept dictionaries with a higher rate for money.
 * WatchADReward works out its bonus when it is set, so the awards and WatchADRewardRate must be
 * there before it.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

// What the run brought. The awards appear one after the other; an advert adds to the money.
public sealed partial class UIMobileGameOver
{
    private const int InRow = 7;
    private const int ChipsInRow = 9;
    private const float roomWidth = 932;
    private const float rowHeight = 139;
    private const float rim = 4;

    /// <summary>So much of the next row is seen where more lie below; nobody would look for them else.</summary>
    private const float nextRow = 44;

    public float animationDelay = 1.2f;
    public float aniDelay = 0.5f;

    public GameObject rewardObj;
    public PortraitUIMobileUnitDisplay firstItemTemplate;
    public PortraitUIMobileUnitDisplay commonItemTemplate;
    public GameObject firstItemsRoot;
    public GameObject commonItemsRoot;

    // The offer of an advert, and what takes its place
    public GameObject adBtnGroup;
    public GameObject doneAdGroup;
    public GameObject highterRateMark;
    public Label adAwardCassetteLabel;

    private readonly List<PortraitUIMobileUnitDisplay> firstItems = [];
    private readonly List<PortraitUIMobileUnitDisplay> commonItems = [];
    private Dictionary<int, int> cacheFirstClearanceItems;
    private Dictionary<int, int> cacheScoreAwardItems;
    /// <summary>
    /// Multiplies money among the score's awards at display; the kept dictionaries hold the plain
    /// counts, so going back to 1 restores the first amount.
    /// </summary>
    private int currReawardRate = 1;
    private bool watchedAd;

    /// <summary>More awards are scrolled.</summary>
    private int mostRows = 2;
    /// <summary>
    /// The fill under way. FillItems stops it before starting another, as both would write to the
    /// same cells.
    /// </summary>
    private RoutineHandle refresh;

    /// <summary>The advert adds this many times the money of the run.</summary>
    public int WatchADRewardRate { get; set; }

    public bool IsHigherAdRewardRate
    {
        get;
        set
        {
            field = value;
            highterRateMark.SetActive(value);
        }
    }

    public bool WatchADReward
    {
        get;
        set
        {
            // Taken from the plain count, not the shown one: 1250 with a rate of 1 offers 1250
            // more. Without money the bonus is 0 and the offer stays hidden.
            var bonus = GetClearanceCassetteCount() * WatchADRewardRate;
            adAwardCassetteLabel.Text = "+" + bonus.ToCurrencyFormat();
            adBtnGroup.SetActive(value && bonus > 0 && !watchedAd);
            field = value;
        }
    }

    public int GetClearanceCassetteCount() => cacheScoreAwardItems?.GetValueOrDefault(GameConfig.Item_Material_Cassette_ID) ?? 0;

    /// <param name="rate">Times the money among the score's awards.</param>
    /// <param name="animate">One after the other, else all at once.</param>
    public void FillItems(Dictionary<int, int> firstClearanceItems, Dictionary<int, int> scoreAwardItems, int rate, bool animate)
    {
        (cacheFirstClearanceItems, cacheScoreAwardItems, currReawardRate) = (firstClearanceItems, scoreAwardItems, rate);
        StopRoutine(refresh);
        refresh = StartRoutine(Fill(animate ? aniDelay : 0));
    }

    /// <summary>
    /// Skips the pauses between cells, but Fill still waits animationDelay before it writes them.
    /// </summary>
    public void RefreshByRate(int newReawardRate) => FillItems(cacheFirstClearanceItems, cacheScoreAwardItems, newReawardRate, false);

    public void OnClickADReward()
    {
        if (watchedAd)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Notice_Error_GameOver_Ad_Watched"));
            return;
        }

        GameManager.Instance.ShowRewardAD(
            RewardAdType.GameOverDoubleBouns, DoubleBounsSuccess, static () => UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_DoubleRes_Get_Failed")));
    }

    /// <summary>Shows the higher amount at once and asks the server for it.</summary>
    public void DoubleBounsSuccess()
    {
        watchedAd = true;
        // One more than the advert's rate, for the run's own money: with a rate of 1, 1250 becomes
        // 2500, which matches the bonus on the label.
        RefreshByRate(WatchADRewardRate + 1);
        adBtnGroup.SetActive(false);
        doneAdGroup.SetActive(true);

        // Keys stood on the offer, and would go to the nearest thing found.
        UIEvents.SelectFirst(buttonGroup);
        ServiceNetworkManager.Instance.Service.ADGainClearanceRewardAsync(new PlayerRequestADGainClearanceReward(), (head, reply) =>
        {
            if (head.Errno != 0)
            {
                Log.Info($"ADGainClearanceRewardAsync Errno {head.Errno} awardItems {reply?.awardItems?.getItems?.GetDictString() ?? "null"}");
                // The server refused, so the amount shown in advance is taken back; nothing has
                // been saved yet.
                RefreshByRate(1);
                doneAdGroup.SetActive(false);
                return;
            }

            PlayerSaveData.Current.SaveGetItems(reply.awardItems, false, true);
            if (IsHigherAdRewardRate)
            {
                ServiceNetworkManager.Instance.Service.SetStatAsync(new PlayerRequestSetStat { statId = ActivityHelper.Stat_Super_ADAward, value = 1 });
            }
        });
    }

    /// <summary>For fewer rows where the first victory's gifts and many chips stand above. The awards may come before the window opens or after.</summary>
    private void MakeRoom()
    {
        // Counts 0 to 2 rows lost to other things. Without a local player the comparison with null
        // is false and adds none.
        var taken = (firstItemsRoot.ActiveSelf ? 1 : 0) + (GameLogic.GameManager.Instance.GetLocalPlayer()?.UpgradeCards.Count > ChipsInRow ? 1 : 0);
        // Rounds up to whole rows: 7 awards give 1, 8 give (8 + 6) / 7 = 2.
        var all = ((cacheScoreAwardItems?.Count ?? 0) + InRow - 1) / InRow;
        var rows = Math.Clamp(all, 1, Math.Max(1, mostRows - taken));
        // With 8 awards, mostRows 2 and one row taken, a single row remains: 139 + 44 = 183 high,
        // the second showing its edge. Were all rows to fit, only the rim would be added.
        commonItemsRoot.GetComponent<UIRect>().Size = new(roomWidth, rows * rowHeight + (all > rows ? nextRow : rim));
    }

    private IEnumerator<Wait> Fill(float delay)
    {
        // Must precede MakeRoom, which reads from this root whether the gifts take a row.
        firstItemsRoot.SetActive(cacheFirstClearanceItems is { Count: > 0 });
        MakeRoom();
        yield return Wait.Seconds(animationDelay);
        foreach (var wait in FillList(cacheFirstClearanceItems, firstItems, firstItemTemplate, firstItemsRoot, 1, delay))
        {
            yield return wait;
        }

        Log.Info($"awards for the score: {cacheScoreAwardItems?.Count ?? 0}");
        foreach (var wait in FillList(cacheScoreAwardItems, commonItems, commonItemTemplate, commonItemsRoot, currReawardRate, delay))
        {
            yield return wait;
        }
    }

    /// <summary>
    /// Runs as Fill steps through it, and hands each pause up to be yielded to the engine. Cells
    /// are kept and reused: surplus ones are hidden, and new ones are made when the list runs out.
    /// </summary>
    private static IEnumerable<Wait> FillList(
        Dictionary<int, int> awards, List<PortraitUIMobileUnitDisplay> cells, PortraitUIMobileUnitDisplay template, GameObject root, int cassetteRate, float delay)
    {
        var ordered = AwardOrder.OrderInAward(awards);
        root.SetActive(ordered.Count > 0);
        for (var i = ordered.Count; i < cells.Count; i++)
        {
            cells[i].GameObject.SetActive(false);
        }

        var shown = 0;
        foreach (var (id, found) in ordered)
        {
            var count = id == GameConfig.Item_Material_Cassette_ID ? found * cassetteRate : found;
            if (ItemManager.Instance.GetItem(id) is not { } item)
            {
                Log.Error($"can not CreateItem {id} {count}");
                continue;
            }

            if (shown == cells.Count)
            {
                cells.Add(GameObject.Instantiate(template.GameObject, template.Transform.Parent).GetComponent<PortraitUIMobileUnitDisplay>());
            }

            Log.Info($"add item to ui {root.Name}, type {nameof(PortraitUIMobileUnitDisplay)}index {shown} key {id} value {count}");
            cells[shown].GameObject.SetActive(true);
            // Moves on after a cell is written, so a skipped id leaves no gap.
            cells[shown++].RefreshUI(item, count, false);
            // With a delay of 0 nothing is yielded and the whole list fills in one step.
            if (delay > 0)
            {
                yield return Wait.Seconds(delay);
            }
        }
    }
}
