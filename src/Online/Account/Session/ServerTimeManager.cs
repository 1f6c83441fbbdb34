using System;
using Common;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>The logic server's clock, read at the login and run on by this device's; it is read anew when the device has slept.</summary>
public sealed class ServerTimeManager(TimeProvider clock = null)
{
    /// <summary>The device's stopwatch does not go on in its sleep everywhere, but its calendar does.</summary>
    private static readonly TimeSpan shortestSleep = TimeSpan.FromMinutes(1);

    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private long fStartTime;
    private DateTimeOffset calendarStart;

    /// <summary>At that moment, in universal time: the local one may jump by an hour while the game is open.</summary>
    private DateTime currentServerTime;

    public static ServerTimeManager Instance { get; set; } = new();

    public bool IsInitServerTime => currentServerTime != DateTime.MinValue;

    /// <summary>In local time.</summary>
    public DateTime CurrentServerTime
    {
        get
        {
            if (IsInitServerTime)
            {
                return (currentServerTime + clock.GetElapsedTime(fStartTime)).ToLocalTime();
            }

            Log.Warning("get local time");
            return clock.GetLocalNow().DateTime;
        }
    }

    /// <summary>When the server's day began, in local time: a friend's server may stand in another country.</summary>
    public DateTime Today
    {
        get
        {
            var turn = PlayerSaveData.Current.nextDailyRefreshTime.ServerUTCTimeToLocalTime().TimeOfDay;
            return (CurrentServerTime - turn).Date + turn;
        }
    }

    /// <summary>The two clocks of the device no longer agree how long ago the server was asked.</summary>
    public bool HasSlept => IsInitServerTime && (clock.GetUtcNow() - calendarStart - clock.GetElapsedTime(fStartTime)).Duration() > shortestSleep;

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
        currentServerTime = ConvertJavaLongtimeToDatetime(serverTime).ToUniversalTime();
        (fStartTime, calendarStart) = (clock.GetTimestamp(), clock.GetUtcNow());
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
