using System;
using Common;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>The logic server's clock, read once per login and run on by this device's.</summary>
public sealed class ServerTimeManager(TimeProvider clock = null)
{
    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private long fStartTime;
    private DateTime currentServerTime;

    public static ServerTimeManager Instance { get; } = new();

    public bool IsInitServerTime => currentServerTime != DateTime.MinValue;

    /// <summary>In local time.</summary>
    public DateTime CurrentServerTime
    {
        get
        {
            if (IsInitServerTime)
            {
                return currentServerTime + clock.GetElapsedTime(fStartTime);
            }

            Log.Warning("get local time");
            return clock.GetLocalNow().DateTime;
        }
    }

    /// <param name="time_JAVA_Long">Milliseconds since 1970.</param>
    public static DateTime ConvertJavaLongtimeToDatetime(long time_JAVA_Long) => DateTimeOffset.FromUnixTimeMilliseconds(time_JAVA_Long).LocalDateTime;

    public void SyncServerTime() => RequestGetSeverTime();

    public void RequestGetSeverTime()
    {
        if (ServiceNetworkManager.Instance.CanSendInfo)
        {
            ServiceNetworkManager.Instance.Service.GetServerTimeAsync(new PlayerRequestGetServerTime(), (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    SetServerTime(reply.serverTime);
                }
            });
        }
    }

    public void SetServerTime(long serverTime)
    {
        currentServerTime = ConvertJavaLongtimeToDatetime(serverTime);
        fStartTime = clock.GetTimestamp();
    }

    /// <summary>When the day's and the week's counts begin anew.</summary>
    public void RequestGetRefreshTime(Action onSucceed)
    {
        if (ServiceNetworkManager.Instance.CanSendInfo)
        {
            ServiceNetworkManager.Instance.Service.GetRefreshTimeInfoAsync(new PlayerRequestGetRefreshTimeInfo(), (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    PlayerSaveData.Current.nextDailyRefreshTime = reply.nextDailyRefreshTime;
                    PlayerSaveData.Current.nextWeeklyRefreshTime = reply.nextWeeklyRefreshTime;
                    onSucceed?.Invoke();
                }
            });
        }
    }
}
