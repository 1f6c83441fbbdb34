using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message(229)]
public partial class PlayerRequestGetShopInfo : IRequest<CallbackGetShopInfo>, IQuestion, IRequestShouldShowLoading;

[Message(227)]
public partial class CallbackGetShopInfo : ICallback, ITellsShops
{
    /// <summary>Shops by shop id.</summary>
    public Dictionary<int, ShopInfo> shopInfos { get; set; }
}

[Message(267)]
public partial class PlayerRequestRefreshShop : IRequest<CallbackRefreshShop>, IRequestShouldShowLoading
{
    public int shopID { get; set; }

    /// <summary>Shop level.</summary>
    public int level { get; set; }
}

[Message(266)]
public partial class CallbackRefreshShop : ICallback, ITellsShops
{
    /// <summary>Bag after paying for the refresh.</summary>
    public AllItemValue items { get; set; }

    /// <summary>Shops by shop id.</summary>
    public Dictionary<int, ShopInfo> shopInfos { get; set; }
}

[Message(51)]
public partial class PlayerRequestBuyShopItem : IRequest<CallbackBuyShopItem>, IRequestShouldShowLoading
{
    public int shopID { get; set; }

    /// <summary>Shop level.</summary>
    public int level { get; set; }

    public int shopItemIndex { get; set; }
    public int shopItemID { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message(50)]
public partial class CallbackBuyShopItem : ICallback, ITellsShops
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Items bought and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>Shops by shop id after the purchase.</summary>
    public Dictionary<int, ShopInfo> shopInfos { get; set; }
}

[Message(244)]
public partial class PlayerRequestGetNewGiftInfo : IRequest<CallbackGetNewGiftInfo>, IQuestion;

[Message(243)]
public partial class CallbackGetNewGiftInfo : ICallback, ITellsOffers
{
    /// <summary>Limited-time offers newly granted now.</summary>
    public List<ShopGiftData> newGetShopGift { get; set; }

    /// <summary>All current limited-time offers.</summary>
    public List<ShopGiftData> shopGifts { get; set; }
}

[Message(245)]
public partial class PlayerRequestMarkNewGiftWatched : IRequest<Callback>
{
    /// <summary>Row id in the limited-time offer table.</summary>
    public int id { get; set; }

    /// <summary>Time the offer was pushed, UTC seconds.</summary>
    public long pushTime { get; set; }
}

[Message(207)]
public partial class PlayerRequestBuyShopGift : IRequest<CallbackBuyShopGift>, IRequestShouldShowLoading
{
    /// <summary>Gift (offer) id.</summary>
    public int giftID { get; set; }

    /// <summary>Push time of this offer as the server sent it.</summary>
    public long giftPushTime { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message(205)]
public partial class CallbackBuyShopGift : ICallback, ITellsOffers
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

[Message(206)]
public partial class CallbackEventGetNewGift : ICallback
{
    /// <summary>Limited-time offers newly granted now.</summary>
    public ShopGiftData newGetShopGift { get; set; }

    /// <summary>All current limited-time offers.</summary>
    public List<ShopGiftData> shopGifts { get; set; }
}

[Message(56)]
public partial class PlayerRequestGift : IRequest<CallbackGift>, IRequestShouldShowLoading
{
    /// <summary>Gift text.</summary>
    public string gift { get; set; }
}

[Message(55)]
public partial class CallbackGift : ICallback
{
    /// <summary>Result code.</summary>
    public int result { get; set; }

    /// <summary>Result text.</summary>
    public string msg { get; set; }
}

[Message(211)]
public partial class PlayerRequestBuyVIPCard : IRequest<CallbackBuyVIPCard>, IRequestShouldShowLoading
{
    /// <summary>VIP card id.</summary>
    public int cardID { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message(210)]
public partial class CallbackBuyVIPCard : ICallback, ITellsCards
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>VIP cards by card id.</summary>
    public Dictionary<int, VIPCardData> vipCardInfo { get; set; }

    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message(254)]
public partial class PlayerRequestBuyUnlockHero : IRequest<CallbackBuyUnlockHero>, IRequestShouldShowLoading
{
    /// <summary>Hero id to buy.</summary>
    public int heroID { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message(252)]
public partial class CallbackBuyUnlockHero : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue leftItems { get; set; }
}

[Message(176)]
public partial class PlayerRequestBuyWarriorPass : IRequest<CallbackBuyWarriorPass>, IRequestShouldShowLoading
{
    /// <summary>True: pay real money; false: pay with game currency.</summary>
    public bool useRMB { get; set; }

    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message(173)]
public partial class CallbackBuyWarriorPass : ICallback
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>As sent.</summary>
    public bool useRMB { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue items { get; set; }
}

[Message(177)]
public partial class PlayerRequestEndlessBattlePass : IRequest<CallbackEndlessBattlePass>, IRequestShouldShowLoading
{
    /// <summary>Order number of the pass reward row to claim.</summary>
    public int eventOrder { get; set; }

    /// <summary>The player holds the warrior pass (its extra rewards are unlocked).</summary>
    public bool hasWarriorPass { get; set; }
}

[Message(174)]
public partial class CallbackEndlessBattlePass : ICallback
{
    /// <summary>As sent.</summary>
    public int eventOrder { get; set; }

    /// <summary>As sent.</summary>
    public bool hasWarriorPass { get; set; }

    /// <summary>Bag after the claim.</summary>
    public AllItemValue items { get; set; }
}

[Message(256)]
public partial class PlayerRequestBuyChapterBattlePass : IRequest<CallbackBuyChapterBattlePass>, IRequestShouldShowLoading
{
    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }
}

[Message(255)]
public partial class CallbackBuyChapterBattlePass : ICallback, ITellsChapterPass
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue leftItems { get; set; }

    /// <summary>State of the chapter pass.</summary>
    public ChapterBattlePassData chapterBattlePassData { get; set; }
}

[Message(258)]
public partial class PlayerRequestReceiveChapterBattlePassAward : IRequest<CallbackReceiveChapterBattlePassAward>, IRequestShouldShowLoading
{
    /// <summary>Chapter whose pass reward is claimed.</summary>
    public int chapter { get; set; }
}

[Message(257)]
public partial class CallbackReceiveChapterBattlePassAward : ICallback, ITellsChapterPass
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>State of the chapter pass.</summary>
    public ChapterBattlePassData chapterBattlePassData { get; set; }
}

[Message(277)]
public partial class PlayerRequestBuyActivityBattlePass : IRequest<CallbackBuyActivityBattlePass>, IRequestShouldShowLoading, IAsksActivity
{
    /// <summary>True: return the items of the most recent paid order instead of starting a purchase.</summary>
    public bool getLastPayedOrderAwardInfo { get; set; }

    /// <summary>Activity id of the pass.</summary>
    public int activityID { get; set; }
}

[Message(276)]
public partial class CallbackBuyActivityBattlePass : ICallback, ITellsActivity
{
    /// <summary>Set when the item must be paid through the app store (see the payment flow).</summary>
    public ProductInfo product { get; set; }

    /// <summary>Bag after the purchase.</summary>
    public AllItemValue leftItems { get; set; }

    /// <summary>The activity's current data.</summary>
    public ActivityData activityData { get; set; }
}

[Message(273)]
public partial class PlayerRequestActivityBattlePassGetAward : IRequest<CallbackActivityBattlePass>, IRequestShouldShowLoading, IAsksActivity
{
    /// <summary>Activity id of the pass.</summary>
    public int activityID { get; set; }

    /// <summary>Pass level whose reward is claimed.</summary>
    public int level { get; set; }
}

[Message(275)]
public partial class PlayerRequestActivityBattlePassFillScore : IRequest<CallbackActivityBattlePass>, IRequestShouldShowLoading, IAsksActivity
{
    /// <summary>Activity id of the pass.</summary>
    public int activityID { get; set; }

    /// <summary>Target level to fill the score up to.</summary>
    public int fillToLevel { get; set; }
}

[Message(272)]
public partial class CallbackActivityBattlePass : ICallback, ITellsActivity
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>The activity's data after the grant.</summary>
    public ActivityData activityData { get; set; }
}

[Message(213)]
public partial class PlayerRequestActivityPlayerFirstPay : IRequest<CallbackActivityPlayerFirstPay>, IRequestShouldShowLoading, IAsksActivity
{
    public int activityID { get; set; }

    /// <summary>First-recharge reward id.</summary>
    public int firstPayID { get; set; }

    /// <summary>Day of the reward.</summary>
    public int day { get; set; }
}

[Message(212)]
public partial class CallbackActivityPlayerFirstPay : ICallback, ITellsActivity
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>The activity's data after the grant.</summary>
    public ActivityData activityData { get; set; }
}

[Message(262)]
public partial class PlayerRequestActivitySevenDayLogin : IRequest<CallbackActivitySevenDayLogin>, IRequestShouldShowLoading, IAsksActivity
{
    public int activityID { get; set; }
}

[Message(261)]
public partial class CallbackActivitySevenDayLogin : ICallback, ITellsActivity
{
    /// <summary>Items granted and the bag after.</summary>
    public GetItemInfo getItems { get; set; }

    /// <summary>The activity's data after the grant.</summary>
    public ActivityData activityData { get; set; }
}

[Message(247)]
public partial class PlayerRequestUpdateActivityInfo : IRequest<CallbackUpdateActivityInfo>, IQuestion;

[Message(246)]
public partial class CallbackUpdateActivityInfo : ICallback
{
    /// <summary>Activities to update, by activity id (only the changed ones, not all).</summary>
    public Dictionary<int, ActivityData> changedActivityInfo { get; set; }
}

[Message(230)]
public partial class CallbackEventUpdateActivityInfo : ICallback
{
    /// <summary>Activities to update, by activity id (only the changed ones, not all).</summary>
    public Dictionary<int, ActivityData> changedActivityInfo { get; set; }
}

[Message(221)]
public partial class PlayerRecharge : IRequest<Callback>, IRequestShouldShowLoading
{
    public string orderId { get; set; }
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

    public string productName { get; set; }

    /// <summary>Extra parameter.</summary>
    public string param { get; set; }

    public string region { get; set; }
    public string currency { get; set; }

    /// <summary>Signature of the order.</summary>
    public string sign { get; set; }

    /// <summary>Channel id.</summary>
    public string channelUUID { get; set; }

    /// <summary>Payment trace id.</summary>
    public string paytraceid { get; set; }
}

[Message(220)]
public partial class CallbackRecharge : ICallback
{
    public string errorCode { get; set; }

    /// <summary>Payment trace id.</summary>
    public string paytraceid { get; set; }

    /// <summary>Error text.</summary>
    public string errorMsg { get; set; }
}

[Message(194)]
public partial class PlayerRequestGacha : IRequest<CallbackGacha>, IRequestShouldShowLoading
{
    /// <summary>Gacha id: one of the global game config's normal, fodder and tutorial gacha ids.</summary>
    public int type { get; set; }

    /// <summary>True: ten draws; false: one draw.</summary>
    public bool isGacha10 { get; set; }

    /// <summary>AdFodder for a fodder draw paid by an advert, else Normal.</summary>
    public GachaCountType gachaCountType { get; set; }
}

[Message(193)]
public partial class CallbackGacha : ICallback
{
    /// <summary>Ids of the items obtained, one of each per entry.</summary>
    public List<int> getItems { get; set; }

    /// <summary>Artifacts ever obtained, including those of this draw.</summary>
    public HashSet<int> artifactHeld { get; set; }

    /// <summary>Bag contents left.</summary>
    public AllItemValue items { get; set; }
}
