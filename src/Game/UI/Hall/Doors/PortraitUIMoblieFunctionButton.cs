using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A door that opens with the player's progress, or stands only while there is something behind it.</summary>
public sealed class PortraitUIMoblieFunctionButton : Component
{
    public UnlockFunction function;

    /// <summary>Gone while it is locked, instead of barred.</summary>
    public bool hideSelfIfLock;
    [Optional] public GameObject lockObj;

    /// <summary>It can be opened, and is worth it.</summary>
    public static bool IsOpen(UnlockFunction function) =>
        PlayerSaveData.Current.unlockFunctions?.Contains((int)function) == true && function switch
        {
            UnlockFunction.UFNewPlayerGift => HasNewPlayerGift(),
            UnlockFunction.UFFirstPay => HasFirstPay(),
            _ => true,
        };

    public void RefreshUI()
    {
        var open = IsOpen(function);
        lockObj?.SetActive(!open);
        if (hideSelfIfLock)
        {
            GetComponentInParent<PortraitUIMobileUpLevelMapUpDownBtn>()?.TryChangeNodeGroup(GameObject, open);
        }
    }

    /// <summary>Whether the player may go in; if not he is told when.</summary>
    public static bool Ask(UnlockFunction function)
    {
        var open = PlayerSaveData.Current.unlockFunctions?.Contains((int)function) == true;
        if (!open)
        {
            UIManager.Instance.commonHint.ShowHint(FunctionUnlockManager.Instance.GetItem(function)?.Tips);
        }

        return open;
    }

    public void OnLockBtnClick() => Ask(function);

    private static bool HasNewPlayerGift()
    {
        var row = ShopCategoryManager.Instance.GetItem(GameConfig.NewGiftCategory, 1);
        return PlayerSaveData.Current.shopInfos?.TryGetValue(GameConfig.NewGiftCategory, out var shop) == true
            && (shop.buyCount == null || !shop.buyCount.TryGetValue(0, out var bought) || bought < row.MaxBuyCount[0]);
    }

    /// <summary>A day of the first purchase's awards is still to come.</summary>
    private static bool HasFirstPay() => PlayerSaveData.Current.TryGetActivity(ActivityType.EA_PlayerFirstPay, out _, out var activity)
        && Activity_PlayerFirstPayManager.Instance.GetAllItem().Any(
            day => activity.customData?.TryGetValue($"{day.ID}_{day.Day}", out var taken) != true || taken is "" or "0");
}

/// <summary>Shows one thing to those whose adverts are gone for good, and another to the rest.</summary>
public sealed class PortraitUIMobileWatchADButton : Component
{
    public System.Collections.Generic.List<GameObject> showOnVip = [];
    public System.Collections.Generic.List<GameObject> HideOnVip = [];

    protected override void OnEnable()
    {
        var vip = PlayerSaveData.Current.vipCardInfo?.ContainsKey(GameConfig.ForeverVipCardId) == true;
        showOnVip.ForEach(obj => obj.SetActive(vip));
        HideOnVip.ForEach(obj => obj.SetActive(!vip));
    }
}
