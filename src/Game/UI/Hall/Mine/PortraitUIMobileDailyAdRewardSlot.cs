/*
 * Shows the day's next advert gift, with either a button to take it or the time until it can be
 * taken. The save's count and cooldown decide everything, and after a gift both are replaced by
 * the server's reply before the slot is redrawn.
 */
using System;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A few gifts a day, each for an advert.</summary>
public sealed class PortraitUIMobileDailyAdRewardSlot : Component
{
    public PortraitUIMobileUnitDisplay display;
    public Label nameLabel;
    public Label resetTimeLabel;
    public GameObject freeGetObj;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>
    /// Rows are numbered from the count: after 0 gifts it is row 1, after 2 it is row 3. Past the
    /// last row it is null, which hides the slot and clears the red dot.
    /// </summary>
    private static ADRewardDaily Next => ADRewardDailyManager.Instance.GetItem(Save.adRewardDailyCount + 1);

    public static int GetRedDotNum() => Save.playCount >= 3 && Next != null && Save.adRewardDailyNextTimeCDFinish.TimeLeft() <= TimeSpan.Zero ? 1 : 0;

    public void RefreshUI()
    {
        GameObject.SetActive(Next != null);
        if (Next is { } row)
        {
            var item = ItemManager.Instance.GetItem(row.ItemID);
            display.RefreshUI(item, row.Num, false);
            nameLabel.Text = PlayerSaveData.Current.VIPRemoveAD ? item.Name : Texts.Format("UI_Window_AFK_Asset_AD_Name", item.Name);
            TimeLabelUpdate();
        }
    }

    public void TimeLabelUpdate()
    {
        var left = Save.adRewardDailyNextTimeCDFinish.TimeLeft();
        // Button and countdown exclude each other; at exactly zero the button shows.
        freeGetObj.SetActive(left <= TimeSpan.Zero);
        resetTimeLabel.GameObject.SetActive(left > TimeSpan.Zero);
        resetTimeLabel.Text = left > TimeSpan.Zero ? left.ToCDFormat() : "";
    }

    public void OnFreeGetBtnClick() => GameManager.Instance.ShowRewardAD(RewardAdType.DailyAdReward, () =>
    {
        // Kept before the request, because the reply raises the count and Next would then name the
        // following gift, not the one just given.
        var row = Next;
        ServiceNetworkManager.Instance.Service.AdRewardDailyAsync(new PlayerRequestAdRewardDaily(), (head, reply) =>
        {
            if (head.Errno == 0)
            {
                (Save.adRewardDailyCount, Save.adRewardDailyNextTimeCDFinish) = (reply.adRewardDailyCount, reply.nextTimeCDFinish);
                Save.SaveAllItemValue(reply.items);
                RefreshUI();
                PortailtHallUIManager.instance?.ShowAwardCongratulations([new ItemAttachment(row.ItemID, row.Num)], null, null, true);
            }
        });
    });
}
