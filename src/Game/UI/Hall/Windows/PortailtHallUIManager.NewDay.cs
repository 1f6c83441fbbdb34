using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

// At midnight the server begins anew whatever it counts for a day: research, quick digs, adverts, stamina. Seasons end at the same hour all over the world.
// What is open is told again then, and when a lost connection is back: the answers to its questions may be lost too.
// So it is when the computer has slept or its clock was set: what is counted here stood still, and midnight is at another time.
public sealed partial class PortailtHallUIManager
{
    private const double AskAgainAfter = 5;

    private long dayEnds;
    private double nextAsk;
    private bool wasLost;

    private void FollowDay()
    {
        if (dayEnds == 0)
        {
            dayEnds = NextChange(PlayerSaveData.Current);
        }

        wasLost |= NetConnectorManager.Instance.IsLogicDisconnected || ServerTimeManager.Instance.HasSlept;
        var isDue = wasLost ? !NetConnectorManager.Instance.IsLogicDisconnected : dayEnds != 0 && dayEnds.TimeLeft() <= System.TimeSpan.Zero;
        if (!isDue || GameTime.UnscaledNow < nextAsk || !ServiceNetworkManager.Instance.HasAccount)
        {
            return;
        }

        var isNewDay = dayEnds.TimeLeft() <= System.TimeSpan.Zero;
        wasLost = false;
        nextAsk = GameTime.UnscaledNow + AskAgainAfter;
        PlatformSaveDataManager.Instance.GetPlayerFullInfoAsync(
            info =>
            {
                PlayerSaveData.Current.CopyPlayerFullInfoToSaveData(info);
                dayEnds = NextChange(PlayerSaveData.Current);
                if (this.IsAlive())
                {
                    MissionRequests.RequestMissionData();
                    PortraitUIMobileShopPanel.MarkTabsDirty();
                    if (isNewDay)
                    {
                        // Whoever has looked into the store today has not seen what it gives now.
                        RedDotManager.OnLoading();
                    }

                    (hallStack.TryPeek(out var top) ? top : MainPage)?.GetComponent<UIWindowBase>().OnWindowRefresh();
                    beside?.GetComponent<UIWindowBase>().OnWindowRefresh();
                    BottomListRefresh();
                    GetWindow<PortraitUIMobileMainBottomBar>()?.OnWindowRefresh();
                }
            },
            null);
    }

    private static long NextChange(PlayerSaveData save)
    {
        var next = save.nextDailyRefreshTime;
        foreach (var (_, activity) in save.activityInfo)
        {
            next = activity.closeTime > 0 ? System.Math.Min(next, activity.closeTime) : next;
        }

        return next;
    }
}
