/*
 * Spreads the server's full account reply over the properties of the save, one private method for
 * each area; CopyPlayerFullInfoToSaveData calls them in turn at login. Observable values, maps and
 * lists are written in place, so whoever watches them stays attached. Plain collections are
 * replaced by those of the reply, and a null one becomes empty, so readers need no null check
 * after login. Heroes, offers, cards and mods go through the same Save methods that smaller
 * replies use.
 */
using System;
using purchase;

namespace GameLogic;

// The parts of the account's full state.
public sealed partial class PlayerSaveData
{
    private void CopyAccount(CallbackGetPlayerFullInfo info)
    {
        nickName = info.nickname;
        createTime = info.createtime;
        diamond.Value = info.diamond;
        // The server does not count cassettes found in the current run, so they are added: 100
        // told and 7 found show as 107. Without this, setting FoundCassettes back to 0 would take
        // off 7 that were never in the sum.
        cassette.Value = info.cassette + FoundCassettes;
        UsedCassette = info.usedCassette;
        accountLevel.Value = info.accountLevel ?? new AccountLevelInfo();
        // Needs the accountLevel set just above. A toldLevel of 12 with an account at 3 drops to
        // 3; a toldLevel of 3 with an account at 5 stays, so the two new levels can still be told.
        if (toldLevel == 0 || toldLevel > accountLevel.Value.level)
        {
            // Whoever is new here, or has begun anew, hears of what comes from now on.
            toldLevel = accountLevel.Value.level;
        }

        headIndex = info.headIndex;
        renameCount = info.renameCount;
        lastOffLineTime = info.lastOffLineTime;
        nodeClicked = info.nodeClicked ?? [];
        CopyDay(info);
    }

    /// <summary>
    /// A selected hero outside allHeroIndex falls back to its first entry: 7 becomes 0.
    /// </summary>
    private void CopyHeroes(CallbackGetPlayerFullInfo info)
    {
        // A newer build may know agents who are not here yet.
        lastSelectIndex = Array.IndexOf(allHeroIndex, info.lastSelectHero) >= 0 ? info.lastSelectHero : allHeroIndex[0];
        SaveHeroInfoData(info.unlockHero);
        superLevel = info.superLevel ?? new LevelInfo();
        commonUpgradeLevelMap = info.commonUpgrade ?? [];
        // statData belongs to the save file, yet these two maps follow the server: what was stored
        // gives way at each login.
        statData.assetLevel.CopyFrom(info.assetLevel);
        statData.upgradecardLevel.CopyFrom(info.chipLevel);
        statAssetUsed = info.assetsUsed ?? [];
    }

    private void CopyBag(CallbackGetPlayerFullInfo info)
    {
        items.CopyFrom(info.items);
        SaveCommonUpgradeMod(info.commonUpradeMod);
        modMaxSizeLevel = info.modMaxSizeLevel;
        voidArtifactInBag.CopyFrom(info.voidArtifactInBag);
        voidArtifactOnBody.CopyFrom(info.voidArtifactOnBody);
        voidArtifactMaxSizeLevel = info.voidArtifactMaxSizeLevel;
        // Login replaces the whole set; after that SaveAllItemValue only adds to it.
        artifactHeld = info.artifactHeld ?? [];
    }

    private void CopyShops(CallbackGetPlayerFullInfo info)
    {
        shopInfos = info.shopInfos ?? [];
        // Also stamps lastGiftInfoUpdateTime, and the next call works out VIPRemoveAD from the
        // cards.
        SaveGiftInfo(info.shopGifts, info.newGetShopGift);
        SaveVIPCardInfo(info.vipCardInfo);
        activityInfo.CopyFrom(info.activityInfo);
        chapterBattlePassData = info.chapterBattlePassData ?? new ChapterBattlePassData();
        adRewardDailyCount = info.adRewardDailyCount;
        adRewardDailyNextTimeCDFinish = info.adRewardDailyNextTimeCDFinish;
        adRoundBonusCount = info.adRoundBonusCount ?? new AdRewardCount();
    }

    private void CopyIdleWork(CallbackGetPlayerFullInfo info)
    {
        currentResearchWeapon.Value = info.currentResearchWeapon;
        currentResearchChip.Value = info.currentResearchChip;
        currentResearchWeaponStartTime.Value = info.currentResearchWeaponStartTime;
        currentResearchChipStartTime.Value = info.currentResearchChipStartTime;
        todayResearchCount = info.todayResearchCount;
        lastMineUAVCollectTime = info.lastMineUAVCollectTime;
        mineUAV.CopyFrom(info.mineUAV);
        nextRapidAFKResetTime = info.nextRapidAFKResetTime;
        todayRapidAFKCount = info.todayRapidAFKCount;
    }

    private void CopyProgress(CallbackGetPlayerFullInfo info)
    {
        missionFailedTimes = info.missionFailedTimes;
        playCount = info.playCount;
        unluckVendor = info.savedUnluckNPC;
        unlockFunctions = info.unlockFunctions ?? [];
        currentTutorialFinishStep = info.currentTutorialFinishStep ?? [];
        maxPassedDifficulty = info.maxPassedDifficult;
        maxPassedLevel = info.maxPassedLevel;
        currPassedChapter.Value = info.chapter;
        currPassedEpisode.Value = info.episode;
        // The place in this list is the index that GetEndlessChapterLevelData takes, so the order
        // of the reply must be kept.
        endlessChapterLevelsData.Reset(info.endlessChapterLevelsData ?? []);
        endlessBattlePass = info.endlessBattlePass ?? [];
        scores = info.scores ?? [];
        unlockExtraInScores = info.unlockExtraInScores ?? [];
    }
}
