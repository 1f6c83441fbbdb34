/*
 * Shows the awards for the first days of login and lets the player claim the next one. The
 * progress is not kept in the window: each refresh reads the activity's table rows and the
 * player's saved activity data anew, and GetRedDotNum works out from them whether a claim is due.
 * RefreshDisplay runs on show, on a window refresh and after a successful claim, and paints each
 * day from the count of days already signed.
 */
using System.Globalization;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Something for each of the first seven days on which the player is here.</summary>
public sealed class PortraitUIMobileSevenDayAwardPanel : UIWindowBase
{
    public PortraitUIMobileUnitDisplay[] days;
    public PortraitUIMobileGrayButton claimBtn;

    /// <summary>The agent who is among the awards; -1 for none.</summary>
    private int unlockHero;

    /// <summary>
    /// Without a row of this type the id is 0, and Activity looks in the save under that.
    /// </summary>
    private static int ActivityId => ActivityManager.Instance.GetAllItem().Find(static row => row.Type == ActivityType.EA_SevenDayLogin)?.ID ?? 0;

    private static ActivityData Activity => PlayerSaveData.Current.activityInfo.TryGetValue(ActivityId, out var data) ? data : null;

    private static int Signed => Read("sign_count");

    /// <summary>
    /// Gives 1 when a claim is due, else 0: there must be activity data, a day left to sign, and a
    /// last signed day below the count of login days. With seven rows, sign_count 2,
    /// last_sign_at_day 2 and 3 login days it gives 1; once last_sign_at_day is 3 it gives 0.
    /// </summary>
    public static int GetRedDotNum() => Activity is { } data && Signed < Activity_SevenDayLoginManager.Instance.GetAllItem().Count
        && Read("last_sign_at_day") < (data.statData?.TryGetValue(ActivityHelper.Stat_Login_Days, out var today) == true ? today : 0) ? 1 : 0;

    public void Close() => window.OnBtnBack();

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshDisplay();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshDisplay();
    }

    public void Claim() => ServiceNetworkManager.Instance.Service.ActivitySevenDayLoginAsync(new() { activityID = ActivityId }, (head, reply) =>
    {
        if (head.Errno == 0)
        {
            PlayerSaveData.Current.SaveGetItems(reply.getItems, true, true);
            RefreshDisplay();
        }
    });

    public void ShowHeroDetail()
    {
        if (unlockHero >= 0)
        {
            PortailtHallUIManager.instance?.ShowAgentDetailLite(unlockHero);
        }
    }

    /// <summary>
    /// The custom data is text, parsed without regard to the device's culture. A missing activity,
    /// a missing key and text that is no integer all read as 0.
    /// </summary>
    private static int Read(string name) =>
        Activity?.customData?.TryGetValue(name, out var text) == true && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    private void RefreshDisplay()
    {
        var rows = Activity_SevenDayLoginManager.Instance.GetAllItem();
        var canClaim = GetRedDotNum() > 0;
        // The first award, in row order, whose item unlocks an agent gives the id. An item that is
        // not found fails the pattern and is passed over.
        unlockHero = rows.SelectMany(static row => row.Awards).Select(static award => ItemManager.Instance.GetItem(award.ID)).FirstOrDefault(static item => item is { Type: ItemType.HeroUnlock })?.TargetID ?? -1;
        var figure = GetComponentInChildren<SkeletonGraphic>(true);
        figure.GameObject.SetActive(unlockHero >= 0);
        if (unlockHero >= 0)
        {
            UIMobilePlayerDisplay.Show(figure, unlockHero);
        }

        for (var i = 0; i < days.Length && i < rows.Count; i++)
        {
            var award = rows[i].Awards.First();
            days[i].RefreshUI(ItemManager.Instance.GetItem(award.ID), award.Num, false);
            days[i].SetDay(i + 1);
            // Signed is a count while i starts at 0: with 2 signed, places 0 and 1 are taken,
            // place 2 is highlighted if a claim is due, and the rest are locked.
            if (i < Signed)
            {
                days[i].SetTaken();
            }
            else if (i == Signed && canClaim)
            {
                days[i].SetHighLight();
                days[i].SetWait();
            }
            else
            {
                days[i].SetLocked();
            }
        }

        // Enabled while days are left to sign, gray while no claim is due; between two claims it
        // is both.
        claimBtn.SetEnable(Signed < rows.Count);
        claimBtn.SetGray(!canClaim);
    }
}
