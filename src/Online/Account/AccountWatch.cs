using System;
using System.Linq;
using Common;
using GameLogic;
using MarlowNet;
using purchase;

namespace Brindlex;

/// <summary>
/// Has the account told anew when something of it has turned by itself. At midnight the server begins anew whatever it counts for a day:
/// research, quick digs, adverts, tickets. Seasons end at the same hour all over the world. After a lost connection answers may be lost too;
/// and when the device has slept or its clock was set, what is counted here stood still, and midnight is at another time.
/// </summary>
public sealed class AccountWatch
{
    private const float lookAgainAfter = 1;
    private const float askAgainAfter = 5;

    private readonly Observable<int> renewals = new();

    private bool wasLost;
    private float wait;

    public static AccountWatch Instance { get; } = new();

    /// <summary>Tells whatever shows something of a day or a season, in the hall and in runs, that it is known as it is now.</summary>
    public ObservableBase Renewed => renewals;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static bool IsInHall => GameManager.Instance.gameMode == GameManager.GameMode.Hall;

    /// <summary>The server has begun a new day or season. A run goes on in its season.</summary>
    private static bool HasTurned => IsPast(Save.toldDayEnds) || (IsInHall && Save.activityInfo.Values.Any(static activity => IsPast(activity.closeTime)));

    /// <summary>Once per rendered frame.</summary>
    public void Update(float passed)
    {
        wait -= passed;
        var isLost = NetConnectorManager.Instance.IsLogicDisconnected;
        wasLost |= isLost || ServerTimeManager.Instance.HasSlept;
        if (isLost || wait > 0 || !ServiceNetworkManager.Instance.HasAccount)
        {
            return;
        }

        wait = lookAgainAfter;
        if (wasLost || HasTurned)
        {
            if (wasLost)
            {
                // After a long sleep the right to ask for letters and friends has run out, and pages ask anew as soon as the account is told.
                KMBMobileManager.Instance.RenewToken();
            }

            (wasLost, wait) = (false, askAgainAfter);
            ServiceNetworkManager.Instance.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), Renew, false);
        }
    }

    private void Renew(NetHead head, CallbackGetPlayerFullInfo info)
    {
        if (head.Errno != 0)
        {
            wasLost = true;
            return;
        }

        if (IsInHall)
        {
            Save.CopyPlayerFullInfoToSaveData(info);
        }
        else
        {
            Save.CopyDay(info);
        }

        renewals.Value++;
    }

    /// <summary>0 stands for never.</summary>
    private static bool IsPast(long time) => time > 0 && time.TimeLeft() <= TimeSpan.Zero;
}
