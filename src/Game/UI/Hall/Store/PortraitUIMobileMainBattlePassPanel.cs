/*
 * Draws the season's ladder of levels from the activity data in the player's save, and sells
 * single levels and the pass. RefreshUI is the centre: it finds the activity, restarts the
 * countdown, works out the current level from the score, fills the rows and places the sale node
 * below the current row. Showing the window, refreshing it and successful purchases lead there.
 * Buying sends a request, stores the reply in the save and then redraws, since the display is read
 * from the save.
 */
using System.Collections.Generic;
using System.Globalization;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The pass of the season: a ladder of levels with awards for everyone, and more for those who bought it.</summary>
public sealed class PortraitUIMobileMainBattlePassPanel : UIWindowBase, ISampled
{
    public GameObject countDownGroup;
    public Label countDownLabel;
    public Label levelLabel;
    public Label levelProgressLabel;
    public ValueBar expBar;
    public GameObject buyBattleBtn;
    public ScrollRect scroll;
    public PortraitUIMobileMainBattlePassSlot template;

    /// <summary>Stands below the current level and sells the next.</summary>
    public GameObject cassetteBuyNode;
    public Label cassetteNumLabel;
    public GameObject ruleNode;

    /// <summary>
    /// Stays null until a RefreshUI has found the activity; WindowOnShow uses that to tell whether
    /// currentBattle can be read.
    /// </summary>
    private CellPool<PortraitUIMobileMainBattlePassSlot> spawned;
    /// <summary>
    /// The highest level whose cost the score covers, set by ShowProgress.
    /// </summary>
    private Activity_BattlePass currentBattle;
    private int activityID;
    private RoutineHandle countDown;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>
    /// Must be sorted by level and cost, starting at level 1: the code takes index n as level n +
    /// 1, and FindLast relies on rising costs.
    /// </summary>
    private static List<Activity_BattlePass> Levels => Activity_BattlePassManager.Instance.GetAllItem();

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <summary>Awards that wait to be taken.</summary>
    public static int GetRedDotNum()
    {
        if (!Save.TryGetActivity(ActivityType.EA_BattlePass, out _, out var data))
        {
            return 0;
        }

        var count = 0;
        foreach (var row in Levels)
        {
            // A reached level adds one for an untaken free award and, with the pass, one for
            // untaken paid awards. Three reached levels with only free_1 taken give 2 without the
            // pass and 5 with it.
            if (row.CostScore <= Number(data, "score"))
            {
                count += Number(data, $"free_{row.Level}") == 1 ? 0 : 1;
                count += Number(data, "buyed_pass") > 0 && Number(data, $"payed_{row.Level}") != 1 ? 1 : 0;
            }
        }

        return count;
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
        ruleNode.SetActive(false);
        if (spawned != null)
        {
            scroll.MoveTo(default, false);
            // Rows count from 0 and levels from 1, so index Level is the row after the current
            // one: at level 3 this reveals the row of level 4. At the top it is capped to the last
            // row.
            scroll.Reveal(spawned[System.Math.Min(currentBattle.Level, Levels.Count - 1)].GetComponent<UIRect>(), false);
        }
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopRoutine(countDown);
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        // Unlike WindowOnShow this leaves the scroll position, unless RefreshUI finds that the
        // level has dropped.
        RefreshUI();
    }

    public void ShowSample()
    {
        var now = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime();
        Save.activityInfo[3] = new ActivityData { customData = new() { ["score"] = "330", ["free_1"] = "1", ["free_2"] = "1" }, startTime = 1, endTime = now + 900_000, closeTime = now + 1_200_000 };
        RefreshUI();
    }

    /// <summary>
    /// Progress is stored as text. Missing data, a missing key and text that is no number all give
    /// 0, which callers read as not taken or not bought.
    /// </summary>
    internal static long Number(ActivityData data, string key) =>
        long.TryParse(data.customData?.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void RefreshUI()
    {
        // Without the activity the rows and labels stay as they were.
        if (!Save.TryGetActivity(ActivityType.EA_BattlePass, out activityID, out var data))
        {
            return;
        }

        StopRoutine(countDown);
        countDown = StartRoutine(CountDown(data));
        // Read before ShowProgress replaces currentBattle. On the first refresh it is null, and a
        // comparison with null is false, so the jump to the first row is skipped.
        var before = currentBattle?.Level;
        ShowProgress((int)Number(data, "score"));
        buyBattleBtn.SetActive(Number(data, "buyed_pass") < 1);
        var rows = (spawned ??= new(template)).Show(Levels.Count);
        for (var i = 0; i < rows.Length; i++)
        {
            rows[i].RefreshUI(activityID, rows.Length, i + 1, data);
        }

        if (before > currentBattle.Level)
        {
            // A new season has begun.
            scroll.Reveal(rows[0].GetComponent<UIRect>(), false);
        }

        cassetteBuyNode.SetActive(currentBattle.Level < Levels.Count);
        var (sale, row) = (cassetteBuyNode.Transform, rows[currentBattle.Level - 1].Transform);
        // Moving the node to the end first keeps it from shifting the row's index. With the node
        // at 2 and the row at 5, the row slides to 4 and the node goes to 5, right below it.
        // Without this step it would go to 6, one row too far.
        sale.SetAsLastSibling();
        sale.SiblingIndex = row.SiblingIndex + 1;
        cassetteNumLabel.Text = StringPool.GetCachedString(currentBattle.CostDiamondToNextLevel);
    }

    private void ShowProgress(int score)
    {
        // A score below the first cost still shows the first level; an empty table would fail
        // here.
        currentBattle = Levels.FindLast(row => row.CostScore <= score) ?? Levels[0];
        levelLabel.Text = StringPool.GetCachedString(currentBattle.Level);
        // The last level has no next cost, so 10 of 10 just draws a full bar. Otherwise the bar
        // covers the stretch between two levels: score 330 with costs 300 and 400 gives 30 of 100.
        var (value, most) = (10, 10);
        if (currentBattle.Level < Levels.Count)
        {
            (value, most) = (score - currentBattle.CostScore, Levels[currentBattle.Level].CostScore - currentBattle.CostScore);
        }

        (expBar.Max, expBar.Value) = (most, value);
        levelProgressLabel.Text = currentBattle.Level < Levels.Count ? $"{value}/{most}" : "";
    }

    private IEnumerator<Wait> CountDown(ActivityData data)
    {
        // The step is read once, when the routine starts; a change from unopened to open shows
        // after the next RefreshUI. Any other step gives time 0, which hides the group and skips
        // the loop.
        var (time, text) = data.GetActivityStep() switch
        {
            ActivityStep.UnOpen => (data.startTime, "UI_Window_Activity_Start_CountDown"),
            ActivityStep.Opening => (data.endTime, "UI_Window_Activity_End_CountDown"),
            _ => (0, ""),
        };
        countDownGroup.SetActive(time > 0);
        while (time > 0 && time.TimeLeft() is { Ticks: > 0 } left)
        {
            countDownLabel.Text = Texts.Get(text) + left.ToGameCountDown();
            yield return Wait.RealSeconds(1);
        }
    }

    /// <summary>The next level for diamonds; the server says whether there are enough.</summary>
    private void BuyScore()
    {
        // Kept in a local because a refresh can replace currentBattle while the dialog is open;
        // the question and FillScore have to mean the same level.
        var asked = currentBattle;
        UIManager.Instance.confirmationDialog.Ask(
            Texts.Format("Dialog_Confirm_Cost_Dialog_Unlock_Level", asked.CostDiamondToNextLevel, asked.Level + 1), () => FillScore(asked), Texts.Get("Dialog_Buy_Confirm"), GameObject);
    }

    /// <summary>A new season may have begun since the player was asked: it begins at another level.</summary>
    private void FillScore(Activity_BattlePass asked)
    {
        // This also drops the request when the score has meanwhile carried the player past the
        // level that was asked about.
        if (asked != currentBattle)
        {
            return;
        }

        // The target is a level and not a number of steps: from level 4 the request says 5.
        Service.ActivityBattlePassFillScoreAsync(new PlayerRequestActivityBattlePassFillScore { activityID = activityID, fillToLevel = asked.Level + 1 }, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Save.SaveGetItems(reply.getItems, true, true);
                RefreshUI();
            }
        });
    }

    private void BuyBattle() => PortailtHallUIManager.instance?.ShowBuyMainBattlePass(BuyBattleLogic, Activity_BattlePassConfigManager.Instance.GetItem(1).PriceID);

    /// <summary>
    /// The fetch flag that PurchaseRoad supplies goes into the request as
    /// getLastPayedOrderAwardInfo; the last callback handles the reply.
    /// </summary>
    private void BuyBattleLogic() => PurchaseRoad.Go<CallbackBuyActivityBattlePass>(
        (fetch, answer) => Service.BuyActivityBattlePassAsync(
            new PlayerRequestBuyActivityBattlePass { getLastPayedOrderAwardInfo = fetch, activityID = activityID }, answer),
        static reply => reply.product,
        reply =>
        {
            ClientEvents.Send(ClientEvents.Bought);
            Save.SaveAllItemValue(reply.leftItems);
            // The reply can come after the window is gone, and then there is nothing to go back
            // from.
            if (Alive)
            {
                PortailtHallUIManager.instance?.Back(false);
            }

            RefreshUI();
        });

    private void ShowChapters() => PortailtHallUIManager.instance?.ShowPlanetBattlePass();

    private void ShowRule() => ruleNode.SetActive(true);

    private void HideRule() => ruleNode.SetActive(false);

    private void Close() => window.OnBtnBack();
}
