using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message]
public partial class PlayerRequestGetShopInfo : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackGetShopInfo : ICallback
{
    /// <summary>Shops by shop id.</summary>
    public Dictionary<int, ShopInfo> shopInfos { get; set; }
}

[Message]
public partial class PlayerRequestRefreshShop : IRequest, IRequestShouldShowLoading
{
    /// <summary>Shop id.</summary>
    public int shopID { get; set; }

    /// <summary>Shop level.</summary>
    public int level { get; set; }
}

[Message]
public partial class CallbackRefreshShop : ICallback
{
    /// <summary>Bag after paying for the refresh.</summary>
    public AllItemValue items { get; set; }

    /// <summary>Shops by shop id.</summary>
    public Dictionary<int, ShopInfo> shopInfos { get; set; }
}

[Message]
public partial class PlayerRequestBuyShopItem : IRequest, IRequestShouldShowLoading
{
    /// <summary>Shop id.</summary>
    public int shopID { get; set; }

    /// <summary>Shop level.</summary>
    public int level { get; set; }

    /// <summary>Index of the item in the shop.</summary>
    public int shopItemIndex { get; set; }

    /// <summary>Id of the shop item.</summary>
    public int shopItemID { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message]
public partial class CallbackBuyShopItem : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Items bought and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Shops by shop id after the purchase.</summary>
    public Dictionary<int, ShopInfo> shopInfos { get; set; }
}

[Message]
public partial class PlayerRequestGetNewGiftInfo : IRequest;

[Message]
public partial class CallbackGetNewGiftInfo : ICallback
{
    /// <summary>Limited-time offers newly granted now.</summary>
    public List<ShopGiftData> newGetShopGift { get; set; }

    /// <summary>All current limited-time offers.</summary>
    public List<ShopGiftData> shopGifts { get; set; }
}

[Message]
public partial class PlayerRequestMarkNewGiftWatched : IRequest
{
    /// <summary>Row id in the limited-time offer table.</summary>
    public int id { get; set; }

    /// <summary>Time the offer was pushed, UTC seconds.</summary>
    public long pushTime { get; set; }
}

[Message]
public partial class PlayerRequestBuyShopGift : IRequest, IRequestShouldShowLoading
{
    /// <summary>Gift (offer) id.</summary>
    public int giftID { get; set; }

    /// <summary>Push time of this offer as the server sent it.</summary>
    public long giftPushTime { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message]
public partial class CallbackBuyShopGift : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Items bought and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>All current limited-time offers.</summary>
    public List<ShopGiftData> shopGifts { get; set; }

    /// <summary>Limited-time offers newly granted now.</summary>
    public List<ShopGiftData> newGetShopGift { get; set; }
}

[Message]
public partial class CallbackEventGetNewGift : ICallback
{
    /// <summary>Limited-time offers newly granted now.</summary>
    public ShopGiftData newGetShopGift { get; set; }

    /// <summary>All current limited-time offers.</summary>
    public List<ShopGiftData> shopGifts { get; set; }
}

[Message]
public partial class PlayerRequestGift : IRequest, IRequestShouldShowLoading
{
    /// <summary>Gift text.</summary>
    public string gift { get; set; }
}

[Message]
public partial class CallbackGift : ICallback
{
    /// <summary>Result code.</summary>
    public int result { get; set; }

    /// <summary>Result text.</summary>
    public string msg { get; set; }
}

[Message]
public partial class PlayerRequestBuyVIPCard : IRequest, IRequestShouldShowLoading
{
    /// <summary>VIP card id.</summary>
    public int cardID { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message]
public partial class CallbackBuyVIPCard : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>VIP cards by card id.</summary>
    public Dictionary<int, VIPCardData> vipCardInfo { get; set; }

    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message]
public partial class PlayerRequestBuyUnlockHero : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id to buy.</summary>
    public int heroID { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message]
public partial class CallbackBuyUnlockHero : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue leftItems { get; set; }
}

[Message]
public partial class PlayerRequestBuyWarriorPass : IRequest, IRequestShouldShowLoading
{
    /// <summary>True: pay real money; false: pay with game currency.</summary>
    public bool useRMB { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message]
public partial class CallbackBuyWarriorPass : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>As sent.</summary>
    public bool useRMB { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestEndlessBattlePass : IRequest, IRequestShouldShowLoading
{
    /// <summary>Order number of the pass reward row to claim.</summary>
    public int eventOrder { get; set; }

    /// <summary>The player holds the warrior pass (its extra rewards are unlocked).</summary>
    public bool hasWarriorPass { get; set; }
}

[Message]
public partial class CallbackEndlessBattlePass : ICallback
{
    /// <summary>As sent.</summary>
    public int eventOrder { get; set; }

    /// <summary>As sent.</summary>
    public bool hasWarriorPass { get; set; }

    /// <summary>Bag after the claim.</summary>
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestBuyChapterBattlePass : IRequest, IRequestShouldShowLoading
{
    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message]
public partial class CallbackBuyChapterBattlePass : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue leftItems { get; set; }

    /// <summary>State of the chapter pass.</summary>
    public ChapterBattlePassData chapterBattlePassData { get; set; }
}

[Message]
public partial class PlayerRequestReceiveChapterBattlePassAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Chapter whose pass reward is claimed.</summary>
    public int chapter { get; set; }
}

[Message]
public partial class CallbackReceiveChapterBattlePassAward : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>State of the chapter pass.</summary>
    public ChapterBattlePassData chapterBattlePassData { get; set; }
}

[Message]
public partial class PlayerRequestBuyActivityBattlePass : IRequest, IRequestShouldShowLoading
{
    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }

    /// <summary>Activity id of the pass.</summary>
    public int activityID { get; set; }
}

[Message]
public partial class CallbackBuyActivityBattlePass : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue leftItems { get; set; }

    /// <summary>The activity's current data.</summary>
    public ActivityData activityData { get; set; }
}

[Message]
public partial class PlayerRequestActivityBattlePassGetAward : IRequest, IRequestShouldShowLoading
{
    /// <summary>Activity id of the pass.</summary>
    public int activityID { get; set; }

    /// <summary>Pass level whose reward is claimed.</summary>
    public int level { get; set; }
}

[Message]
public partial class PlayerRequestActivityBattlePassFillScore : IRequest, IRequestShouldShowLoading
{
    /// <summary>Activity id of the pass.</summary>
    public int activityID { get; set; }

    /// <summary>Target level to fill the score up to.</summary>
    public int fillToLevel { get; set; }
}

[Message]
public partial class CallbackActivityBattlePass : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>The activity's data after the grant.</summary>
    public ActivityData activityData { get; set; }
}

[Message]
public partial class PlayerRequestActivityPlayerFirstPay : IRequest, IRequestShouldShowLoading
{
    /// <summary>Activity id.</summary>
    public int activityID { get; set; }

    /// <summary>First-recharge reward id.</summary>
    public int firstPayID { get; set; }

    /// <summary>Day of the reward.</summary>
    public int day { get; set; }
}

[Message]
public partial class CallbackActivityPlayerFirstPay : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>The activity's data after the grant.</summary>
    public ActivityData activityData { get; set; }
}

[Message]
public partial class PlayerRequestActivitySevenDayLogin : IRequest, IRequestShouldShowLoading
{
    /// <summary>Activity id.</summary>
    public int activityID { get; set; }
}

[Message]
public partial class CallbackActivitySevenDayLogin : ICallback
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>The activity's data after the grant.</summary>
    public ActivityData activityData { get; set; }
}

[Message]
public partial class PlayerRequestUpdateActivityInfo : IRequest;

[Message]
public partial class CallbackUpdateActivityInfo : ICallback
{
    /// <summary>Activities to update, by activity id (only the changed ones, not all).</summary>
    public Dictionary<int, ActivityData> changedActivityInfo { get; set; }
}

[Message]
public partial class CallbackEventUpdateActivityInfo : ICallback
{
    /// <summary>Activities to update, by activity id (only the changed ones, not all).</summary>
    public Dictionary<int, ActivityData> changedActivityInfo { get; set; }
}

[Message]
public partial class PlayerRecharge : IRequest, IRequestShouldShowLoading
{
    /// <summary>Order id.</summary>
    public string orderId { get; set; }

    /// <summary>Account id.</summary>
    public string accountId { get; set; }

    /// <summary>Server area id.</summary>
    public string areaId { get; set; }

    /// <summary>Payment time.</summary>
    public string payTime { get; set; }

    /// <summary>Amount paid.</summary>
    public int money { get; set; }

    /// <summary>Payment source.</summary>
    public int source { get; set; }

    /// <summary>Store product id.</summary>
    public string productId { get; set; }

    /// <summary>Product name.</summary>
    public string productName { get; set; }

    /// <summary>Extra parameter.</summary>
    public string param { get; set; }

    /// <summary>Region.</summary>
    public string region { get; set; }

    /// <summary>Currency.</summary>
    public string currency { get; set; }

    /// <summary>Signature of the order.</summary>
    public string sign { get; set; }

    /// <summary>Channel id.</summary>
    public string channelUUID { get; set; }

    /// <summary>Payment trace id.</summary>
    public string paytraceid { get; set; }
}

[Message]
public partial class CallbackRecharge : ICallback
{
    /// <summary>Error code.</summary>
    public string errorCode { get; set; }

    /// <summary>Payment trace id.</summary>
    public string paytraceid { get; set; }

    /// <summary>Error text.</summary>
    public string errorMsg { get; set; }
}

[Message]
public partial class PlayerRequestGacha : IRequest, IRequestShouldShowLoading
{
    /// <summary>Gacha id: one of the global game config's normal, fodder and tutorial gacha ids.</summary>
    public int type { get; set; }

    /// <summary>True: ten draws; false: one draw.</summary>
    public bool isGacha10 { get; set; }

    /// <summary>AdFodder for a fodder draw paid by an advert, else Normal.</summary>
    public GachaCountType gachaCountType { get; set; }
}

[Message]
public partial class CallbackGacha : ICallback
{
    /// <summary>Ids of the items obtained, one of each per entry.</summary>
    public List<int> getItems { get; set; }

    /// <summary>Artifacts ever obtained, including those of this draw.</summary>
    public HashSet<int> artifactHeld { get; set; }

    /// <summary>Bag contents left.</summary>
    public AllItemValue items { get; set; }
}
