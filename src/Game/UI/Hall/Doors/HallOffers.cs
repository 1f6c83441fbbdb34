using System;
using System.Collections.Generic;
using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>Gifts for a while, and activities, as the server tells them.</summary>
public static class HallOffers
{
    /// <summary>The server is asked no more often.</summary>
    private static readonly TimeSpan age = TimeSpan.FromSeconds(10);

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <summary>Nobody is sold anything before he has cleared a chapter.</summary>
    private static bool HasWon => ChapterDataManager.Instance.GetCurrentChapter() > 1;

    /// <summary>Those that can be had now.</summary>
    public static List<ShopGiftData> Gifts => (Save.shopGifts ?? []).FindAll(static gift => HasWon && gift.endTime.TimeLeft() > TimeSpan.Zero);

    /// <summary>Old news is asked for anew.</summary>
    /// <param name="activities">Only when they were asked for.</param>
    public static void Refresh(Action activities, Action gifts)
    {
        if (Math.Abs(DateTime.UtcNow.Ticks - Save.lastGiftInfoUpdateTime) < age.Ticks || !ServiceNetworkManager.Instance.CanSendInfo)
        {
            gifts();
            return;
        }

        Service.UpdateActivityInfoAsync(new PlayerRequestUpdateActivityInfo(), (head, reply) =>
        {
            if (head.Errno == 0 && reply.changedActivityInfo != null)
            {
                foreach (var (id, activity) in reply.changedActivityInfo)
                {
                    Save.activityInfo[id] = activity;
                }

                activities();
            }
        });
        Service.GetNewGiftInfoAsync(new PlayerRequestGetNewGiftInfo(), (head, reply) =>
        {
            if (head.Errno == 0)
            {
                gifts();
            }
        });
    }

    /// <summary>The newest gift that the player has not seen yet; from now on he has.</summary>
    public static bool TakeNew(out ShopGiftData gift)
    {
        gift = HasWon && Save.newGetShopGift is { Count: > 0 } news ? news[^1] : null;
        if (gift != null)
        {
            Save.newGetShopGift.Remove(gift);
            Service.MarkNewGiftWatchedAsync(new PlayerRequestMarkNewGiftWatched { id = gift.id, pushTime = gift.pushTime }, null, false);
        }

        return gift != null;
    }
}
