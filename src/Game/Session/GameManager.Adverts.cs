using System;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>What the player gets for an advert.</summary>
public enum RewardAdType
{
    ResetUpgradeCard = 0,
    GameOverDoubleBouns = 1,
    Relive = 2,
    ResearchWeapon = 3,
    ResearchChip = 4,
    DailyAdReward = 5,
    Stamina = 6,
    ShopItem = 7,
    ShopGift = 8,
    ADFodder = 9,
    AddWeaponAffix = 10,
    UpgradeWeaponLevel = 11,
    RapidAFK = 12,
    RapidAFKDouble = 13,
    AFKDouble = 14,
    DailyAwardDouble = 15,
    WeeklyAwardDouble = 16,
    IncreaseUpgradeCard = 17,
}

public sealed partial class GameManager
{
    /// <summary>Shows an advert, unless the player has rid himself of them or tries a battle without an account, and goes on as soon as the server can be asked for the reward.</summary>
    public void ShowRewardAD(RewardAdType type, Action successCallback, Action failedCallback = null)
    {
        Log.Info($"调用了{type}类型广告");
        if (PlayerSaveData.Current.VIPRemoveAD || PlatformManager.Instance == null)
        {
            Succeed();
        }
        else
        {
            PlatformManager.Instance.PlayAd(Succeed, failedCallback);
        }

        void Succeed() => ServiceNetworkManager.Instance.EnsureNetTaskInvoke(() =>
        {
            ServiceNetworkManager.Instance.StatisticClickAd(type.ToString());
            successCallback?.Invoke();
        });
    }
}
