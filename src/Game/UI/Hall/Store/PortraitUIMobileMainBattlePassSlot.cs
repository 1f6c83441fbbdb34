/*
 * Shows one level of the season's pass and asks the server for its awards. The panel calls
 * RefreshUI with the activity data, which is turned into a few flags; these decide colours, award
 * marks and buttons. Take and Continue both end in OnClickGetAward, which checks the same flags
 * before it sends a request. The flags stay as they are until the panel refreshes the row again.
 */
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>One level of the season's pass.</summary>
public sealed class PortraitUIMobileMainBattlePassSlot : Component
{
    /// <summary>The ladder to the levels above and below, which fills as the player climbs.</summary>
    public Image upImage;
    public Image downImage;
    public ClayPanel star;
    public Label startNumLabel;
    public PortraitUIMobileUnitDisplay freeDisPlay;
    public PortraitUIMobileUnitDisplay[] awardDisplays;
    public PortraitUIMobileGrayButton takeBtn;
    public PortraitUIMobileGrayButton continueBtn;
    public GameObject takenedNode;

    private Activity_BattlePass battlePass;
    private int activityId;
    private bool battlePassBuyed;
    private bool freeGeted;
    private bool unLocked;

    /// <summary>
    /// The level counts from 1 and allCount is the last one; the table must have a row for it.
    /// </summary>
    public void RefreshUI(int activity, int allCount, int level, ActivityData data)
    {
        activityId = activity;
        battlePass = Activity_BattlePassManager.Instance.GetItem(level);
        battlePassBuyed = PortraitUIMobileMainBattlePassPanel.Number(data, "buyed_pass") > 0;
        freeGeted = PortraitUIMobileMainBattlePassPanel.Number(data, $"free_{level}") > 0;
        var payedGeted = PortraitUIMobileMainBattlePassPanel.Number(data, $"payed_{level}") > 0;
        var score = PortraitUIMobileMainBattlePassPanel.Number(data, "score");
        // A score equal to the cost is enough.
        unLocked = score >= battlePass.CostScore;

        startNumLabel.Text = StringPool.GetCachedString(level);
        star.Glaze = unLocked ? Palette.Marigold : Palette.Dusk;
        startNumLabel.Color = unLocked ? Palette.Ink : Palette.Fog;
        // The first level has no ladder above it and the last none below.
        upImage.GameObject.SetActive(level > 1);
        upImage.Color = unLocked ? Palette.Marigold : Palette.Dusk;
        downImage.GameObject.SetActive(level < allCount);
        downImage.Color = unLocked ? Palette.Marigold : Palette.Dusk;
        ShowAwards(payedGeted);
        takenedNode.SetActive(freeGeted && payedGeted);
        // Take is enabled until the free award is taken, and gray while the level is locked.
        // Continue takes over when only the paid awards are left, and is gray without the pass.
        takeBtn.SetEnable(!freeGeted);
        takeBtn.SetGray(!unLocked);
        continueBtn.SetEnable(unLocked && freeGeted && !payedGeted);
        continueBtn.SetGray(!battlePassBuyed);
    }

    private void ShowAwards(bool payedGeted)
    {
        // Only the first free award is shown, and the list must hold at least one.
        var free = battlePass.FreeAwards[0];
        freeDisPlay.RefreshUI(ItemManager.Instance.GetItem(free.ID), free.Num, false);
        if (!unLocked)
        {
            freeDisPlay.SetLocked();
        }
        else if (freeGeted)
        {
            freeDisPlay.SetTaken();
        }

        // The paid awards are converted and sorted for display, so a display's index is not the
        // index in PayedAwards.
        var awards = battlePass.PayedAwards.ConvertAll(static award => new ItemAttachment(award.ID, award.Num)).GetSortedItems();
        // The displays are a fixed set: with three displays and two awards the third is hidden,
        // and awards beyond the set are not drawn.
        for (var i = 0; i < awardDisplays.Length; i++)
        {
            awardDisplays[i].GameObject.SetActive(i < awards.Count);
            if (i >= awards.Count)
            {
                continue;
            }

            awardDisplays[i].RefreshUI(ItemManager.Instance.GetItem(awards[i].item), awards[i].num, false);
            // Taken needs a reached level. Without the pass, paid awards look locked even on a
            // reached level.
            if (unLocked && payedGeted)
            {
                awardDisplays[i].SetTaken();
            }
            else if (!unLocked || !battlePassBuyed)
            {
                awardDisplays[i].SetLocked();
            }
        }
    }

    private void Take() => OnClickGetAward(false);

    private void Continue() => OnClickGetAward(true);

    /// <summary>The server knows which of the level's awards are due.</summary>
    private void OnClickGetAward(bool isContinue)
    {
        // A missing score comes first. The hint to buy the pass appears only for Continue after
        // the free award was taken; Take on a reached level goes through without the pass.
        var hint = !unLocked ? "NoticError_NoEnough_Score" : isContinue && freeGeted && !battlePassBuyed ? "NoticError_Buy_Battle_Pass_To_Get" : null;
        if (hint != null)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get(hint));
            return;
        }

        // The request names activity and level but not the button, so Take and Continue send the
        // same thing.
        var request = new PlayerRequestActivityBattlePassGetAward { activityID = activityId, level = battlePass.Level };
        ServiceNetworkManager.Instance.Service.ActivityBattlePassGetAwardAsync(request, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                PlayerSaveData.Current.SaveGetItems(reply.getItems, true, true);
            }
        });
    }
}
