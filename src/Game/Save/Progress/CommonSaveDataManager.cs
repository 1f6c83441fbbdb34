/*
 * Applies each change straight to Save and calls back before the method returns, so callers
 * written for a server work here without waiting. Prices are paid in cassettes. A refused hero,
 * common upgrade or talent ends without a callback, while UpgradeChip reports a refusal with -1.
 * UpgradeChip and FinishTutorialStep also write the data out themselves through SaveAllData.
 * GameOver reckons the award on the device and then marks the end of the run as finished.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>Keeps the player's progress on this device alone, where no logic server can be reached. It answers at once.</summary>
public sealed class CommonSaveDataManager : PlatformSaveDataManager
{
    public override void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex)
    {
        if (Save.unlockHeroIndex.Contains(heroIndex))
        {
            BecomeHero(player, hero, heroIndex);
        }
    }

    public override void CommonUpgrade(Action<int> done, int upgradeDataID)
    {
        // The level to be reached, which is also its place in levelData: with three entries, a
        // stored 1 pays for entry 2, and a stored 2 is refused.
        var level = Save.GetCommonUpgradeLevelByID(upgradeDataID) + 1;
        // The order of the tests counts: the price may be looked up only once the upgrade exists
        // and the level lies within its data.
        if (CommonUpgradeDatabase.Instance.Get(upgradeDataID) is not { CanUpgrade: true, HasLevelData: true } upgrade || level >= upgrade.levelData.Length
            || Save.cassette.Value < upgrade.levelData[level].upgradeCost)
        {
            return;
        }

        Save.cassette.Value -= upgrade.levelData[level].upgradeCost;
        Save.SetCommonUpgradeLevelByID(upgrade.DataId, level);
        done?.Invoke(upgradeDataID);
    }

    public override void GetPlayerFullInfoAsync(Action<CallbackGetPlayerFullInfo> succeed, Action failed)
    {
        // The root cards are unlocked in a plain copy, which is put back before TellAll reads the
        // levels, so the answer includes them.
        var chips = new Dictionary<int, int>(Save.statData.upgradecardLevel);
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(chips);
        Save.statData.upgradecardLevel.CopyFrom(chips);
        succeed?.Invoke(TellAll());
    }

    /// <summary>
    /// Dictionaries made with new are copies that the receiver can change without touching the
    /// saved ones. The others, such as commonUpgrade, are passed on as Save gives them.
    /// </summary>
    private static CallbackGetPlayerFullInfo TellAll() => new()
    {
        diamond = Save.diamond.Value,
        cassette = Save.cassette.Value,
        lastSelectHero = Save.lastSelectIndex,
        superLevel = Save.superLevel,
        unlockHero = Save.unlockHeroIndex.ToDictionary(static hero => hero, static hero => new HeroInfo
        {
            modInSlot = Save.heroModInSlot.GetValueOrDefault(hero),

            // Whoever is unlocked has a first level at least.
            level = Save.heroLevel.GetValueOrDefault(hero) ?? new LevelInfo { level = 1 },
        }),
        assetLevel = new Dictionary<int, int>(Save.statData.assetLevel),
        chipLevel = new Dictionary<int, int>(Save.statData.upgradecardLevel),
        commonUpgrade = Save.commonUpgradeLevelMap,
        currentTutorialFinishStep = Save.currentTutorialFinishStep,
        assetsUsed = Save.statAssetUsed,
        artifactHeld = Save.artifactHeld,
        shopInfos = Save.shopInfos,
        shopGifts = Save.shopGifts,
        savedUnluckNPC = Save.unluckVendor,
        maxPassedLevel = Save.maxPassedLevel,
        maxPassedDifficult = Save.maxPassedDifficulty,
        accountLevel = Save.accountLevel.Value,
        renameCount = Save.renameCount,
        playCount = Save.playCount,
        commonUpradeMod = new Dictionary<int, ModValue>(Save.commonUpgradeMod),
        voidArtifactInBag = new Dictionary<int, VoidArtifactValue>(Save.voidArtifactInBag),
        voidArtifactOnBody = new Dictionary<int, VoidArtifactValue>(Save.voidArtifactOnBody),
        items = new Dictionary<int, int>(Save.items),
    };

    public override void TalentUpgrade(Action<int> done, TalentData talent, int heroIndex, SlotLockType lockType, int level)
    {
        if (lockType == SlotLockType.Unlockable && Save.cassette.Value >= talent.upgradeCost)
        {
            Save.cassette.Value -= talent.upgradeCost;
            // Only the price is settled here. The level goes to done, which must be given, as it
            // is called without a test for null.
            done(level);
        }
    }

    public override void UnlockAsset(bool inGame, int assetID) => AddUnlockedAsset(inGame, assetID);

    public override void UnlockHero(bool inGame, int heroIndex) => AddUnlockedHero(inGame, heroIndex);

    public override void UnlockUpgradeCard(bool inGame, int cardID) => AddUnlockedCard(inGame, cardID);

    public override void UpgradeChip(UpgradeCardData card, Action<int, string> done)
    {
        // The price is not compared again below, so CanUpgrade has to answer for it.
        if (!card.CanUpgrade)
        {
            done?.Invoke(-1, "无法升级，没有升级蓝图或者资源不足!");
            return;
        }

        var levels = Save.statData.upgradecardLevel;
        Save.cassette.Value -= card.CassetteCost;
        // Levels are kept under the root card, so all cards of one root share a count. A missing
        // one counts as 0 and becomes 1.
        levels[card.RootCardID] = levels.GetValueOrDefault(card.RootCardID) + 1;
        SaveManager.SaveAllData(Save, true);
        done?.Invoke(0, "升级成功!");
    }

    /// <summary>Only the server raises weapons.</summary>
    public override void UpgradeAsset(AssetData asset, Action<int, string> done)
    {
    }

    /// <summary>
    /// Both marks are set together; TellAll reports the one in Save.
    /// </summary>
    public override void UnlockUnluckyVendor() => Save.unluckVendor = Save.statData.unluckVendor = true;

    /// <summary>
    /// There is no gift without a server, so done has to cope with null.
    /// </summary>
    public override void StartTutorialStep(TutorialFinishStep step, Action<GetItemInfo> done, Action failed) => done(null);

    /// <summary>
    /// Each main step keeps one sub step, and a later one replaces it.
    /// </summary>
    public override void FinishTutorialStep(TutorialFinishStep step, Action done, Action failed)
    {
        (Save.currentTutorialFinishStep ??= [])[step.mainStep] = step.subStep;
        SaveManager.SaveAllData(Save, true);
        done?.Invoke();
    }

    /// <summary>
    /// No server has to hear that a run begins.
    /// </summary>
    public override void GameStart(int chapter, int playerNum, bool levelGap)
    {
    }

    public override void GameOver(GameLogic.GameManager manager, bool passed)
    {
        var award = RunAward.Of(manager, Save, passed);
        // This is the game's own GameManager, not the one of GameLogic that comes in as manager.
        GameManager.Instance.BattleEndCassetteAward = award;
        if (manager.GetLocalPlayer() is { } player)
        {
            player.Cassette += award;
        }

        // Set last, so that whoever waits for it finds the award in place.
        GameManager.Instance.BattleEndCalculateFinish = true;
    }
}
