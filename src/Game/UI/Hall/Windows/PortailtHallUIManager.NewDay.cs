using System;
using Brindlex.UI;
using GameLogic;

namespace Brindlex;

// What is open follows a new day or season, and whatever else has turned while the player was looking at it.
public sealed partial class PortailtHallUIManager
{
    private IDisposable renewed;

    /// <summary>As the server counts them: the device's clock may have stood still.</summary>
    private long dayEnds;

    private void FollowAccount()
    {
        dayEnds = PlayerSaveData.Current.nextDailyRefreshTime;
        renewed = AccountWatch.Instance.Renewed.Subscribe(Renew);
    }

    private void Renew()
    {
        if (!playerDataGeted)
        {
            return;
        }

        MissionRequests.RequestMissionData();
        PortraitUIMobileShopPanel.MarkTabsDirty();
        if (dayEnds != PlayerSaveData.Current.nextDailyRefreshTime)
        {
            // Whoever has looked into the store today has not seen what it gives now.
            dayEnds = PlayerSaveData.Current.nextDailyRefreshTime;
            RedDotManager.OnLoading();
        }

        (hallStack.TryPeek(out var top) ? top : MainPage)?.GetComponent<UIWindowBase>().OnWindowRefresh();
        beside?.GetComponent<UIWindowBase>().OnWindowRefresh();
        BottomListRefresh();
        GetWindow<PortraitUIMobileMainBottomBar>()?.OnWindowRefresh();
    }
}
