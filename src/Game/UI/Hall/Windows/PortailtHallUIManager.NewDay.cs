using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

// At midnight the server begins anew whatever it counts for a day: research, quick digs, adverts, stamina.
public sealed partial class PortailtHallUIManager
{
    private const double AskAgainAfter = 5;

    private long dayEnds;
    private double nextAsk;

    private void FollowDay()
    {
        var save = PlayerSaveData.Current;
        if (dayEnds == 0)
        {
            dayEnds = save.nextDailyRefreshTime;
        }

        if (dayEnds == 0 || dayEnds.TimeLeft() > System.TimeSpan.Zero || GameTime.UnscaledNow < nextAsk || !ServiceNetworkManager.Instance.HasAccount)
        {
            return;
        }

        nextAsk = GameTime.UnscaledNow + AskAgainAfter;
        PlatformSaveDataManager.Instance.GetPlayerFullInfoAsync(
            info =>
            {
                PlayerSaveData.Current.CopyPlayerFullInfoToSaveData(info);
                dayEnds = info.nextDailyRefreshTime;
                if (this.IsAlive())
                {
                    MissionRequests.RequestMissionData();
                    (hallStack.TryPeek(out var top) ? top : MainPage)?.GetComponent<UIWindowBase>().OnWindowRefresh();
                    beside?.GetComponent<UIWindowBase>().OnWindowRefresh();
                    BottomListRefresh();
                }
            },
            null);
    }
}
