/*
 * Gives each request to the logic server a typed method, so that the compiler ties a request to
 * the type of its reply. The methods hand their three arguments unchanged to InvokeMethod, which
 * takes keepOneInstance before the callback; nothing is checked or waited for here. The answer
 * comes through the callback, first a header and then the reply, and the callers in
 * ServiceNetworkManager and StaminaManager take an Errno of 0 as success. Whether the session is
 * up is for the caller to ask beforehand, as they do with CanSendInfo.
 */
using MarlowNet;
using purchase;

namespace Brindlex;

// One method for each request that the logic server knows.
public sealed partial class TaskService
{
    /// <summary>
    /// The defaults are the same here as in the methods below. A caller that does not need the
    /// answer leaves the callback null, as the heartbeat does; one whose requests may overlap, such
    /// as the upload of statistics, passes false for keepOneInstance.
    /// </summary>
    public void LoginAsync(PlayerRequestLogin request, RpcCallback<CallbackLogin> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ServiceTokenAsync(PlayerRequestServiceToken request, RpcCallback<CallbackServiceToken> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Returns nothing, so a caller that must know whether the name was taken over has to pass a
    /// callback and look at Errno there, not act right after the call.
    /// </summary>
    public void SetNicknameAsync(PlayerRequestSetNickname request, RpcCallback<CallbackSetNickname> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// The reply is the type that StaminaManager reads in InitData and SaveStamina: the stamina,
    /// the friends' send and receive counts, the awards taken by time and by advert, and the wait
    /// for the next advert. A change to it reaches those methods too.
    /// </summary>
    public void GetPlayerFullInfoAsync(PlayerRequestGetPlayerFullInfo request, RpcCallback<CallbackGetPlayerFullInfo> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Has a reply type of its own, unlike UnlockHeroAsync below, so a handler written for one does
    /// not fit the other.
    /// </summary>
    public void ChangeHeroAsync(PlayerRequestChangeHero request, RpcCallback<CallbackChangeHero> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Answered with the general Callback, as are the two unlocks that follow. The compiler
    /// therefore cannot tell their handlers apart; only the request type decides what is unlocked.
    /// </summary>
    public void UnlockHeroAsync(PlayerRequestUnlockHero request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UnlockAssetAsync(PlayerRequestUnlockAsset request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UnlockUpgradeCardAsync(PlayerRequestUnlockUpgradeCard request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Stands beside the upgrades for chips, assets, heroes, mods and void artifacts further down,
    /// each with its own request and reply. A handler cannot be shared between them without a
    /// change of type.
    /// </summary>
    public void CommonUpgradeAsync(PlayerRequestCommonUpgrade request, RpcCallback<CallbackCommonUpgrade> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void SaveUnluckNPCAsync(PlayerRequestSaveUnluckNPC request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Start and finish of a step are two separate requests. Nothing here ties a finish to its
    /// start or keeps them in order, so the caller has to send them in the right sequence.
    /// </summary>
    public void StartTutorialStepAsync(PlayerRequestStartTutorialStep request, RpcCallback<CallbackStartTutorialStep> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void FinishTutorialStepAsync(PlayerRequestFinishTutorialStep request, RpcCallback<CallbackFinishTutorialStep> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Differs from the next method by one word in the name and by the request type, while both
    /// share the general Callback. Only the type of the request keeps a mix-up from compiling.
    /// </summary>
    public void MarkAllTutorialFinishAsync(PlayerRequestMarkAllTutorialFinish request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void MarkAllForceTutorialFinishAsync(PlayerRequestMarkAllForceTutorialFinish request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// ServiceNetworkManager.Update sends this without a callback once Config.heartBeatInterval
    /// seconds have been counted. It counts only while CanSendInfo holds and starts again from zero
    /// after a loss: with an interval of 10, a line lost at 9 seconds waits a full 10 after it has
    /// come back.
    /// </summary>
    public void HeartBeatAsync(PlayerRequestHeartBeat request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// One mail and a batch have different reply types, so a screen that offers both needs a
    /// handler for each.
    /// </summary>
    public void ReceiveMailAsync(PlayerRequestReceiveMail request, RpcCallback<CallbackReceiveMail> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveMailBatchAsync(PlayerRequestReceiveMailBatch request, RpcCallback<CallbackReceiveMailBatch> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// One of three requests around a battle, with BattleEndStatsAsync and BattleStartAsync. No
    /// order among them is kept here; it rests with the callers.
    /// </summary>
    public void BattleDataAsync(PlayerRequestBattleData request, RpcCallback<CallbackBattleData> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void BattleEndStatsAsync(PlayerRequestBattleEndStats request, RpcCallback<CallbackBattleEndStats> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Chips and assets are upgraded by separate requests with separate replies, so the caller must
    /// know which of the two it holds before it asks.
    /// </summary>
    public void UpgradeChipAsync(PlayerRequestUpgradeChip request, RpcCallback<CallbackUpgradeChip> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UpgradeAssetAsync(PlayerRequestUpgradeAsset request, RpcCallback<CallbackUpgradeAsset> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Refreshing the shop, buying an item and buying a gift each bring their own reply type. A
    /// caller that shows the shop after any of them has to read three different replies.
    /// </summary>
    public void RefreshShopAsync(PlayerRequestRefreshShop request, RpcCallback<CallbackRefreshShop> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void BuyShopItemAsync(PlayerRequestBuyShopItem request, RpcCallback<CallbackBuyShopItem> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void BuyShopGiftAsync(PlayerRequestBuyShopGift request, RpcCallback<CallbackBuyShopGift> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Carries one event for each call, with its name and its map of texts.
    /// ServiceNetworkManager.Upload passes false for keepOneInstance and a callback that puts the
    /// event back into the queue when Errno is not 0. A caller that leaves the callback out does
    /// not learn of a failure.
    /// </summary>
    public void StatisticAsync(PlayerRequestStatistic request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void GiftAsync(PlayerRequestGift request, RpcCallback<CallbackGift> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Requests that concern adverts are spread over this class: this one, GainADStaminaAsync,
    /// ADGainClearanceRewardAsync and AdRewardDailyAsync. They share neither request nor reply
    /// type, so a rule for all adverts has to be put into each caller.
    /// </summary>
    public void AdRoundBonusAsync(PlayerRequestAdRoundBonus request, RpcCallback<CallbackAdRoundBonus> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UseReliveCoinAsync(PlayerRequestUseReliveCoin request, RpcCallback<CallbackUseReliveCoin> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UseChipRefreshGearAsync(PlayerRequestUseChipRefreshGear request, RpcCallback<CallbackUseChipRefreshGear> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Hero level and super level are two requests with two replies. Neither method looks at the
    /// present level; a refusal can only show in the answer.
    /// </summary>
    public void UpgradeHeroLevelAsync(PlayerRequestUpgradeHeroLevel request, RpcCallback<CallbackUpgradeHeroLevel> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UpgradeSuperLevelAsync(PlayerRequestUpgradeSuperLevel request, RpcCallback<CallbackUpgradeSuperLevel> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Taking off all mods needs no loop over UnEquipModAsync: it is one request with one reply.
    /// </summary>
    public void UnEquipAllModAsync(PlayerRequestUnEquipAllMod request, RpcCallback<CallbackUnEquipAllMod> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UnEquipModAsync(PlayerRequestUnEquipMod request, RpcCallback<CallbackUnEquipMod> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// This, SwitchModAsync and EquipModAsync have three different replies, so changing which one a
    /// button uses means changing its handler as well.
    /// </summary>
    public void OneKeyEquipModAsync(PlayerRequestOneKeyEquipMod request, RpcCallback<CallbackOneKeyEquipMod> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void SwitchModAsync(PlayerRequestSwitchMod request, RpcCallback<CallbackSwitchMod> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void EquipModAsync(PlayerRequestEquipMod request, RpcCallback<CallbackEquipMod> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Mods on a hero and mods in the bag are upgraded by different requests. The caller has to
    /// know where the mod is at that moment and choose between this method and the next; nothing
    /// here looks it up.
    /// </summary>
    public void UpgradeModOnHeroAsync(PlayerRequestUpgradeModOnHero request, RpcCallback<CallbackUpgradeModOnHero> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UpgradeModInBagAsync(PlayerRequestUpgradeModInBag request, RpcCallback<CallbackUpgradeModInBag> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Reforging is split by place in the same way as upgrading, and the two replies are again
    /// different types.
    /// </summary>
    public void ReforgeModOnHeroAsync(PlayerRequestReforgeModOnHero request, RpcCallback<CallbackReforgeModOnHero> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReforgeModInBagAsync(PlayerRequestReforgeModInBag request, RpcCallback<CallbackReforgeModInBag> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ChangeHeadIndexAsync(PlayerRequestChangeHeadIndex request, RpcCallback<CallbackChangeHeadIndex> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UpvoteAsync(PlayerRequestUpvote request, RpcCallback<CallbackUpvote> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Asks with another request and reply than AllFriendGearAsync, so a handler for the one cannot
    /// take the answer of the other.
    /// </summary>
    public void FriendGearAsync(PlayerRequestFriendGear request, RpcCallback<CallbackFriendGear> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void AllFriendGearAsync(PlayerRequestAllFriendGear request, RpcCallback<CallbackAllFriendGear> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Separate from BattleDataAsync and BattleEndStatsAsync above. The call comes back at once, so
    /// whatever depends on the server's answer belongs in the callback.
    /// </summary>
    public void BattleStartAsync(PlayerRequestBattleStart request, RpcCallback<CallbackBattleStart> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void GenerateBattleFixedRewardAsync(PlayerRequestGenerateBattleFixedReward request, RpcCallback<CallbackGenerateBattleFixedReward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// StaminaManager sends this at login, every 10 seconds and whenever its own count of the time
    /// left falls below zero, the last two only while CanSendInfo holds. It takes over stamina and
    /// nextSettleLeftTime only when Errno is 0; after a failure it goes on counting from what it
    /// had.
    /// </summary>
    public void StaminaAsync(PlayerRequestStamina request, RpcCallback<CallbackStamina> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Two refusals have codes of their own, one for too early and one for the daily maximum.
    /// StaminaManager allows for a null reply in those cases and then keeps the values it knows, so
    /// a new caller should not read the reply before it has seen Errno. With
    /// inquireADStaminaLeftTime set, the request only asks for the waiting time.
    /// </summary>
    public void GainADStaminaAsync(PlayerRequestGainADStamina request, RpcCallback<CallbackGainADStamina> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Tells apart stamina that was already taken and a time that has not begun, by two error
    /// codes. On success StaminaManager takes over both stamina and staminaAwardByTime from the
    /// reply, which keeps the count and the marks of taken windows in step.
    /// </summary>
    public void GainRegulationTimeStaminaAsync(PlayerRequestGainRegulationTimeStamina request, RpcCallback<CallbackGainRegulationTimeStamina> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Sending and receiving are separate requests. The counts for both come with the reply of
    /// GetPlayerFullInfoAsync, from where StaminaManager hands them to KMBFriendsManager.
    /// </summary>
    public void SendFriendStaminaAsync(PlayerRequestSendFriendStamina request, RpcCallback<CallbackSendFriendStamina> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveFriendStaminaAsync(PlayerRequestReceiveFriendStamina request, RpcCallback<CallbackReceiveFriendStamina> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// After a reconnection this also serves as the test whether the server still knows the player:
    /// only an Errno of 0 sets the time, reports the connection and lets waiting errands be asked
    /// again. StaminaManager uses the same request to tell the time, and turns serverTime into a
    /// DateTime first.
    /// </summary>
    public void GetServerTimeAsync(PlayerRequestGetServerTime request, RpcCallback<CallbackGetServerTime> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void CheatAsync(PlayerRequestCheat request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Not to be confused with GachaAsync further down, which has its own request and reply; a
    /// handler for one does not compile with the other.
    /// </summary>
    public void TestGachaAsync(PlayerRequestTestGacha request, RpcCallback<CallbackTestGacha> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ADGainClearanceRewardAsync(PlayerRequestADGainClearanceReward request, RpcCallback<CallbackADGainClearanceReward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Starting and completing research are two calls with two replies. Nothing here remembers that
    /// research is running or when it is done, so the caller must know when to send the second.
    /// </summary>
    public void StartResearchAsync(PlayerRequestStartResearch request, RpcCallback<CallbackStartResearch> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void CompleteResearchAsync(PlayerRequestCompleteResearch request, RpcCallback<CallbackCompleteResearch> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// The upgrade and the two ways of collecting each have their own types. A rapid collection is
    /// thus a request of its own and not a flag on the ordinary one.
    /// </summary>
    public void MineUAVUpgradeAsync(PlayerRequestMineUAVUpgrade request, RpcCallback<CallbackMineUAVUpgrade> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void MineUAVCollectAsync(PlayerRequestMineUAVCollect request, RpcCallback<CallbackMineUAVCollect> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void RapidMineUAVCollectAsync(PlayerRequestRapidMineUAVCollect request, RpcCallback<CallbackRapidMineUAVCollect> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void AdRewardDailyAsync(PlayerRequestAdRewardDaily request, RpcCallback<CallbackAdRewardDaily> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Only asks; by itself it does not change the stamina that StaminaManager holds. For
    /// multiplayer keepOneInstance is false, so that a player on the way to others hears the answer
    /// whatever else is being asked; alone it stays true.
    /// </summary>
    public void CheckStaminaAsync(PlayerRequestCheckStamina request, RpcCallback<CallbackCheckStamina> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// ServiceNetworkManager.StatAssetUsed passes false for keepOneInstance, since several assets
    /// may be reported close together and each has its own id. It gives no callback, so it does not
    /// learn whether the report arrived.
    /// </summary>
    public void StatAssetUsedAsync(PlayerRequestStatAssetUsed request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// The answer has its own type, so what the item brought is read from the reply in the callback
    /// and not from anything returned here.
    /// </summary>
    public void UsePackageItemAsync(PlayerRequestUsePackageItem request, RpcCallback<CallbackUsePackageItem> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void EndlessBattlePassAsync(PlayerRequestEndlessBattlePass request, RpcCallback<CallbackEndlessBattlePass> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void BuyWarriorPassAsync(PlayerRequestBuyWarriorPass request, RpcCallback<CallbackBuyWarriorPass> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Daily tasks need three requests: the list, the award of a task and the award for activeness.
    /// The weekly ones below mirror them with types of their own, so a change to one group has to
    /// be repeated by hand in the other.
    /// </summary>
    public void GetDailyTaskAsync(PlayerRequestGetDailyTask request, RpcCallback<CallbackGetDailyTask> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveDailyTaskAwardAsync(PlayerRequestReceiveDailyTaskAward request, RpcCallback<CallbackReceiveDailyTaskAward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveDailyActivenessAwardAsync(PlayerRequestReceiveDailyActivenessAward request, RpcCallback<CallbackReceiveDailyActivenessAward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Begins the weekly group. Although its methods are built like the daily ones, the types are
    /// not shared, and a daily handler does not fit here.
    /// </summary>
    public void GetWeeklyTaskAsync(PlayerRequestGetWeeklyTask request, RpcCallback<CallbackGetWeeklyTask> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveWeeklyTaskAwardAsync(PlayerRequestReceiveWeeklyTaskAward request, RpcCallback<CallbackReceiveWeeklyTaskAward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveWeeklyActivenessAwardAsync(PlayerRequestReceiveWeeklyActivenessAward request, RpcCallback<CallbackReceiveWeeklyActivenessAward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Asks for the main tasks in the plural; GetMainTaskAsync, further down, is another request
    /// with another reply. The names differ by one letter, so check the request type when choosing.
    /// </summary>
    public void GetMainTasksAsync(PlayerRequestGetMainTasks request, RpcCallback<CallbackGetMainTasks> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveMainTaskAwardAsync(PlayerRequestReceiveMainTaskAward request, RpcCallback<CallbackReceiveMainTaskAward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Account tasks have a list and an award for a task, but no request here for an activeness
    /// award, unlike the daily and weekly groups.
    /// </summary>
    public void GetAccountTaskAsync(PlayerRequestGetAccountTask request, RpcCallback<CallbackGetAccountTask> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveAccountTaskAwardAsync(PlayerRequestReceiveAccountTaskAward request, RpcCallback<CallbackReceiveAccountTaskAward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Not part of the event upload: StatisticAsync carries named events and StatAssetUsedAsync the
    /// id of an asset, while this takes a request type of its own. All three are answered with the
    /// general Callback, so their handlers are interchangeable for the compiler.
    /// </summary>
    public void SetStatAsync(PlayerRequestSetStat request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Equipping and taking off have separate replies, and no method here combines the two;
    /// exchanging one artifact for another by these calls needs both, in the caller's order.
    /// </summary>
    public void EquipVoidArtifactAsync(PlayerRequestEquipVoidArtifact request, RpcCallback<CallbackEquipVoidArtifact> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UnEquipVoidArtifactAsync(PlayerRequestUnEquipVoidArtifact request, RpcCallback<CallbackUnEquipVoidArtifact> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// As with mods, the place decides the request: on the body here, in the bag in the next
    /// method. The caller has to know it before asking.
    /// </summary>
    public void UpgradeVoidArtifactOnBodyAsync(PlayerRequestUpgradeVoidArtifactOnBody request, RpcCallback<CallbackUpgradeVoidArtifactOnBody> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UpgradeVoidArtifactInBagAsync(PlayerRequestUpgradeVoidArtifactInBag request, RpcCallback<CallbackUpgradeVoidArtifactInBag> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// The draw and its result come from the server in one reply, so nothing can be shown of it
    /// before the callback runs.
    /// </summary>
    public void GachaAsync(PlayerRequestGacha request, RpcCallback<CallbackGacha> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// The singular partner of GetMainTasksAsync, with its own reply type.
    /// </summary>
    public void GetMainTaskAsync(PlayerRequestGetMainTask request, RpcCallback<CallbackGetMainTask> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void BuyVIPCardAsync(PlayerRequestBuyVIPCard request, RpcCallback<CallbackBuyVIPCard> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ActivityPlayerFirstPayAsync(PlayerRequestActivityPlayerFirstPay request, RpcCallback<CallbackActivityPlayerFirstPay> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ActivitySevenDayLoginAsync(PlayerRequestActivitySevenDayLogin request, RpcCallback<CallbackActivitySevenDayLogin> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Shares the reply type CallbackActivityBattlePass with the next method, so one handler can
    /// serve both, the taking of an award and the filling of the score. A change to that reply
    /// touches both.
    /// </summary>
    public void ActivityBattlePassGetAwardAsync(PlayerRequestActivityBattlePassGetAward request, RpcCallback<CallbackActivityBattlePass> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ActivityBattlePassFillScoreAsync(PlayerRequestActivityBattlePassFillScore request, RpcCallback<CallbackActivityBattlePass> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Reading brings a reply type of its own, while saving is answered with the general Callback.
    /// A caller that saves therefore learns by Errno whether it worked and must keep its own copy
    /// of what it sent.
    /// </summary>
    public void GetConfigDataAsync(PlayerRequestGetConfigData request, RpcCallback<CallbackGetConfigData> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void SaveConfigDataAsync(PlayerRequestSaveConfigData request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// The request type is PlayerRecharge, without the word Request that the other types here
    /// carry, so a search for that prefix does not find it.
    /// </summary>
    public void PlayerRechargeAsync(PlayerRecharge request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Shop contents and refresh times are separate requests; a screen that shows both has to wait
    /// for two answers, and must not count on their order.
    /// </summary>
    public void GetShopInfoAsync(PlayerRequestGetShopInfo request, RpcCallback<CallbackGetShopInfo> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void GetRefreshTimeInfoAsync(PlayerRequestGetRefreshTimeInfo request, RpcCallback<CallbackGetRefreshTimeInfo> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Has a reply type of its own, while MarkNewGiftWatchedAsync below gets only the general
    /// Callback. The two look alike but their handlers cannot be exchanged.
    /// </summary>
    public void MarkTipWatchedAsync(PlayerRequestMarkTipWatched request, RpcCallback<CallbackMarkTipWatched> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void GetNewGiftInfoAsync(PlayerRequestGetNewGiftInfo request, RpcCallback<CallbackGetNewGiftInfo> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UpdateActivityInfoAsync(PlayerRequestUpdateActivityInfo request, RpcCallback<CallbackUpdateActivityInfo> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void MarkNewGiftWatchedAsync(PlayerRequestMarkNewGiftWatched request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void NodeClickedAsync(PlayerRequestNodeClicked request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// The sizes for void artifacts and for mods are raised by two requests with two replies, so
    /// code for the one bag has to be repeated for the other.
    /// </summary>
    public void AddVoidArtifactMaxSizeAsync(PlayerRequestAddVoidArtifactMaxSize request, RpcCallback<CallbackAddVoidArtifactMaxSize> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void AddModMaxSizeAsync(PlayerRequestAddModMaxSize request, RpcCallback<CallbackAddModMaxSize> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Another request than UnlockHeroAsync, and with a reply type of its own, whereas that one is
    /// answered with the general Callback.
    /// </summary>
    public void BuyUnlockHeroAsync(PlayerRequestBuyUnlockHero request, RpcCallback<CallbackBuyUnlockHero> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// Chapter and activity passes are bought by different requests, although the names are close.
    /// Awards of the chapter pass are taken with ReceiveChapterBattlePassAwardAsync, those of the
    /// activity pass with ActivityBattlePassGetAwardAsync.
    /// </summary>
    public void BuyChapterBattlePassAsync(PlayerRequestBuyChapterBattlePass request, RpcCallback<CallbackBuyChapterBattlePass> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void BuyActivityBattlePassAsync(PlayerRequestBuyActivityBattlePass request, RpcCallback<CallbackBuyActivityBattlePass> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void ReceiveChapterBattlePassAwardAsync(PlayerRequestReceiveChapterBattlePassAward request, RpcCallback<CallbackReceiveChapterBattlePassAward> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void UseVAFragmentAsync(PlayerRequestUseVAFragment request, RpcCallback<CallbackUseVAFragment> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    /// <summary>
    /// This and CompleteRiftInGameAsync are answered with the general Callback, so the header is
    /// where a caller sees whether the server accepted them. Without a callback a refusal goes
    /// unnoticed by the caller.
    /// </summary>
    public void ChooseAwardInGameAsync(PlayerRequestChooseAwardInGame request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);

    public void CompleteRiftInGameAsync(PlayerRequestCompleteRiftInGame request, RpcCallback<Callback> callback = null, bool keepOneInstance = true) =>
        InvokeMethod(request, keepOneInstance, callback);
}
