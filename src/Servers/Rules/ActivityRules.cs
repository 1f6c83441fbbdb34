using System.Collections.Generic;
using System.Globalization;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Every player has a record of each activity; what it means is told by the activity's own rules.</summary>
public static class ActivityRules
{
    public static void Register(RequestTable table)
    {
        table.TimePassed += static account =>
        {
            account.Info.activityInfo ??= [];
            ActivityManager.Instance.GetAllItem().ForEach(row => account.Info.activityInfo.TryAdd(row.ID, new ActivityData { statData = [], customData = [] }));
        };
        table.On<PlayerRequestUpdateActivityInfo, CallbackUpdateActivityInfo>(static (account, _) => new() { changedActivityInfo = account.Info.activityInfo });
    }

    public static ActivityData Activity(this Account account, ActivityType type) =>
        account.Info.activityInfo[ActivityManager.Instance.GetAllItem().Find(row => row.Type == type).ID];

    /// <summary>The record that a request names, if it is of that kind.</summary>
    public static ActivityData Activity(this Account account, int id, ActivityType type) => ActivityManager.Instance.GetItem(id)?.Type == type
        ? account.Info.activityInfo[id]
        : throw new RefusedException(E_Code.E_PlayerReuqestFailUnknownActivity, $"activity {id}");

    public static long Get(this ActivityData activity, string key) =>
        long.TryParse(activity.customData?.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static void Set(this ActivityData activity, string key, long number) =>
        (activity.customData ??= [])[key] = number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Marks an award as taken.</summary>
    /// <returns>False when it was.</returns>
    public static bool Take(this ActivityData activity, string key)
    {
        if (activity.Get(key) > 0)
        {
            return false;
        }

        activity.Set(key, 1);
        return true;
    }
}
