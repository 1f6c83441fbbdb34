/*
 * Fills the choice panel with the offer of one award trigger: drops that outlast the run come
 * first, the things for this run after them. Both share one row of indexes, and the chosen index
 * goes to the battle as a command together with the trigger's id.
 */
using System.Linq;
using Common;
using GameLogic;
using pto;

namespace Brindlex.UI;

/// <summary>One reward out of a short offer; nothing has to be taken.</summary>
public sealed class UIAwardTriggerPanel : UIChoosePanel, ISampled
{
    private AwardTrigger awardTrigger;

    public void RefreshUI(Player p, AwardTrigger trigger)
    {
        awardTrigger = trigger;
        Open(p);
        var drops = trigger.GetOutGameDrops(p.PlayerIndex);
        var things = trigger.GetSellData(p.PlayerIndex).data ?? [];
        // The rows must be settled for the whole offer before the first card is placed: 2 drops
        // and 3 things make 5.
        Fit((drops?.Count ?? 0) + things.Length);
        detailPanel.OutGameItemData = drops;
        for (var i = 0; i < drops?.Count; i++)
        {
            ShowCard(i, AwardCard.Of(drops[i].ID, drops[i].Num));
        }

        ShowThings(things, drops?.Count ?? 0);
    }

    public void ShowSample()
    {
        Open(null);
        ShowThings([.. new[] { 101, 151, 301 }.Select(AssetDatabase.Instance.Get)], 2);
        ShowCard(0, AwardCard.Of(240102, 1));
        ShowCard(1, AwardCard.Of(250102, 2));
        DelayShowDetail();
    }

    protected override void Choose(int index) => Send(new CAwardTrigger { unitID = awardTrigger.UnitId, selectIndex = index });

    /// <summary>
    /// Giving up names no card, so the index is -1.
    /// </summary>
    private void OnGiveupBtnClick() => Send(new CAwardTrigger { unitID = awardTrigger.UnitId, giveup = true, selectIndex = -1 });

    private void ShowThings(DungeonUnitData[] things, int first)
    {
        detailPanel.datas = things;
        Fit(first + things.Length);
        for (var i = 0; i < things.Length; i++)
        {
            if (AwardCard.Of(things[i]) is { } card)
            {
                ShowCard(first + i, card);
            }
            else
            {
                // The index is passed over, not closed up, so later cards keep the number that a
                // choice sends.
                Log.Error("卖的东西是是空的！");
            }
        }
    }
}
