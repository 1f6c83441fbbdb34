/*
 * Turns changes of the player's progress into requests to the task service and writes the replies
 * into the current save. Effects go through OnSuccess, or through a check of Errno in the callback
 * where a refusal must be told or logged. Levels, item amounts and stamina are taken from the
 * reply; where the reply brings no such value, the arguments of the call are used. The effects
 * shared with play on the device, such as BecomeHero and the AddUnlocked methods, come from
 * PlatformSaveDataManager, which also holds the instance and chooses it when an account is
 * present.
 */
using System;
using Common;
using GameLogic;
using MarlowNet;
using purchase;

namespace Brindlex;

/// <summary>Asks the logic server. Nothing changes here before it has answered, and nothing at all when it refuses.</summary>
/// <remarks>The end of a run is told in MobileSaveDataManager.GameOver.</remarks>
public sealed partial class MobileSaveDataManager(TaskService service) : PlatformSaveDataManager
{
    /// <summary>
    /// The player may be null: BecomeHero then still selects the hero and skips the figure in the
    /// hall. The reply itself is not read, since the arguments say all that has to change.
    /// </summary>
    public override void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex) => service.ChangeHeroAsync(
        new PlayerRequestChangeHero { hero = heroIndex },
        OnSuccess<CallbackChangeHero>((_, _) => BecomeHero(player, hero, heroIndex)));

    public override void CommonUpgrade(Action<int> done, int upgradeDataID) => service.CommonUpgradeAsync(
        new PlayerRequestCommonUpgrade { commonUpgrade = upgradeDataID },
        OnSuccess<CallbackCommonUpgrade>((_, reply) =>
        {
            // The reply brings what is left, not what was spent, so the balance is replaced: with
            // leftCassette 40 it becomes 40, whatever stood here before.
            Save.cassette.Value = reply.leftCassette;
            Save.SetCommonUpgradeLevelByID(upgradeDataID, reply.nowLevel);
            // Comes after both writes, so that a listener who reads the save finds the new level
            // and balance.
            done?.Invoke(upgradeDataID);
        }));

    /// <summary>
    /// The price goes out as a text, "paySupply 30" for 30 cassettes. No callback is given, because
    /// the local balance has been lowered before the call.
    /// </summary>
    public override void PaySupply(int cassettes) => service.CheatAsync(new PlayerRequestCheat { command = $"paySupply {cassettes}" }, null, false);

    public override void GetPlayerFullInfoAsync(Action<CallbackGetPlayerFullInfo> succeed, Action failed) => service.GetPlayerFullInfoAsync(
        new PlayerRequestGetPlayerFullInfo(),
        (head, reply) =>
        {
            // Nothing is stored here. The caller gets the whole reply or the failure, one of the
            // two for an answer.
            if (head.Errno == 0)
            {
                succeed?.Invoke(reply);
            }
            else
            {
                failed?.Invoke();
            }
        });

    /// <summary>Talents rise with their hero's level here.</summary>
    public override void TalentUpgrade(Action<int> done, TalentData talent, int heroIndex, SlotLockType lockType, int level)
    {
    }

    // Several things may be unlocked at once.

    public override void UnlockAsset(bool inGame, int assetID) =>
        service.UnlockAssetAsync(new PlayerRequestUnlockAsset { asset = assetID }, OnSuccess<Callback>((_, _) => AddUnlockedAsset(inGame, assetID)), false);

    public override void UnlockHero(bool inGame, int heroIndex) =>
        service.UnlockHeroAsync(new PlayerRequestUnlockHero { hero = heroIndex }, OnSuccess<Callback>((_, _) => AddUnlockedHero(inGame, heroIndex)), false);

    public override void UnlockUpgradeCard(bool inGame, int cardID) =>
        service.UnlockUpgradeCardAsync(new PlayerRequestUnlockUpgradeCard { card = cardID }, OnSuccess<Callback>((_, _) => AddUnlockedCard(inGame, cardID)), false);

    public override void UpgradeChip(UpgradeCardData card, Action<int, string> done) => service.UpgradeChipAsync(
        new PlayerRequestUpgradeChip { cardID = card.DataId },
        OnSuccess<CallbackUpgradeChip>((head, reply) =>
        {
            // The request names the card by its own id, but the level is kept under the root id
            // that the reply names. Using card.DataId here could file it under another key.
            Save.statData.upgradecardLevel[reply.rootCardID] = reply.nowLevel;
            Save.SaveAllItemValue(reply.items);
            done?.Invoke(0, head.Error);
        }));

    public override void UpgradeAsset(AssetData asset, Action<int, string> done) => service.UpgradeAssetAsync(
        new PlayerRequestUpgradeAsset { assetID = asset.DataId },
        OnSuccess<CallbackUpgradeAsset>((head, reply) =>
        {
            // As with chips, the key is the reply's root id and not the id that was sent.
            Save.statData.assetLevel[reply.rootAssetID] = reply.nowLevel;
            Save.SaveAllItemValue(reply.items);
            done?.Invoke(0, head.Error);
        }));

    public override void UnlockUnluckyVendor() => service.SaveUnluckNPCAsync(new PlayerRequestSaveUnluckNPC(), static (head, _) =>
    {
        Log.Info("Try to nlock unlocky vendor");
        Log.Info(head.Errno == 0 ? "Unlock unlocky vendor!" : "Failed to nlock unlocky vendor");
        // Or-ing keeps a meeting that is known already: true stays true when a later request
        // fails.
        Save.unluckVendor |= head.Errno == 0;
    });

    public override void StartTutorialStep(TutorialFinishStep step, Action<GetItemInfo> done, Action failed) => service.StartTutorialStepAsync(
        new PlayerRequestStartTutorialStep { step = step },
        (head, reply) =>
        {
            if (head.Errno == 0)
            {
                // Needs a callback, unlike failed, which may be null. What the step gives is only
                // handed over; storing it is up to the caller.
                done(reply.getItems);
            }
            else
            {
                failed?.Invoke();
            }
        },
        false);

    public override void FinishTutorialStep(TutorialFinishStep step, Action done, Action failed) => service.FinishTutorialStepAsync(
        new PlayerRequestFinishTutorialStep { finishStep = step },
        (head, reply) =>
        {
            if (head.Errno == 0)
            {
                // Stored before done runs, so that whatever follows the step sees it as finished.
                Save.SaveTutorialStep(reply);
                done?.Invoke();
            }
            else
            {
                failed?.Invoke();
            }
        },
        false);

    public override void GameStart(int chapter, int playerNum, bool levelGap) => service.BattleStartAsync(
        new PlayerRequestBattleStart { battleID = Services.BattleLink.BattleID, chapter = chapter, playerNum = playerNum, levelGap = levelGap },
        OnSuccess<CallbackBattleStart>(static (_, reply) =>
        {
            // The stamina is taken over even when success is false, because Errno 0 only means
            // that the request was answered without an error.
            StaminaManager.Instance.SetStamina(reply.stamina);
            // The chapter of the reply decides, not the one asked for. A ticket count goes down by
            // one only for an endless battle that did start.
            if (reply.success && ChapterDataManager.Instance.GetBattleType(reply.chapter) == BattleType.Endless)
            {
                PlayerSaveData.Current.endlessTickNum--;
            }

            Log.Info($"ServiceNetwork Game Start, success {reply.success} battle {reply.battleID} chapter {reply.chapter} playerNum {reply.playerNum} cost {reply.costStamina} stamina {reply.stamina}");
        }));

    // Each change counts, also one that comes while the one before it is still under way.
    public override void SaveConfigData(ConfigSaveData settings) => service.SaveConfigDataAsync(new PlayerRequestSaveConfigData { data = SaveText.Write(settings) }, keepOneInstance: false);

    /// <summary>
    /// Wraps an effect for the service. With any other error number neither the effect nor a done
    /// inside it runs, so callers of these methods hear nothing of a refusal.
    /// </summary>
    private static RpcCallback<T> OnSuccess<T>(Action<NetHead, T> effect) => (head, reply) =>
    {
        if (head.Errno == 0)
        {
            effect(head, reply);
        }
    };
}
