/*
 * Copies server replies into the save: the full account at login, and smaller replies afterwards
 * through the same Save methods, so a field is treated alike wherever it comes from. Gained items
 * take a longer path: SaveGetItems first raises the events for the screens, then hands the new
 * totals to SaveAllItemValue. Replies carry totals, not differences, so values are overwritten and
 * not summed. The one exception is the cassette balance, to which FoundCassettes is added each
 * time.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using Brindlex.Table;
using purchase;

namespace GameLogic;

// What the server answers, copied in. It has decided: nothing is checked again.
public sealed partial class PlayerSaveData
{
    /// <summary>Items were gained that the player is to be shown, in their display order if the flag says so.</summary>
    public static event Action<List<ItemAttachment>, bool> AwardsGained;

    /// <summary>Heroes came with them, by index.</summary>
    public static event Action<List<int>> HeroesGained;

    /// <summary>There was no room for all.</summary>
    public static event Action BagFull;

    /// <summary>The whole account as the server tells it at login.</summary>
    public void CopyPlayerFullInfoToSaveData(CallbackGetPlayerFullInfo info)
    {
        // This part calls CopyDay itself, so a login needs no separate call for the day.
        CopyAccount(info);
        CopyHeroes(info);
        CopyBag(info);
        CopyShops(info);
        CopyIdleWork(info);
        CopyProgress(info);
        SaveNewUnlockInfo(info.newUnlockInfo);
    }

    /// <summary>What is counted for a day. A run hears of nothing else: it rests on the account as it was at its start.</summary>
    public void CopyDay(CallbackGetPlayerFullInfo info)
    {
        // toldDayEnds can be set only inside this class, so it keeps the server's time even if
        // other code moves nextDailyRefreshTime.
        nextDailyRefreshTime = toldDayEnds = info.nextDailyRefreshTime;
        nextWeeklyRefreshTime = info.nextWeeklyRefreshTime;
        endlessTickNum = info.endlessTickNum;
        StaminaManager.Instance.SaveStamina(info);
    }

    /// <summary>What an answer tells of the store, its offers and the passes, whoever has asked.</summary>
    public void Take(IRequest request, ICallback reply)
    {
        // The checks are independent: one reply may fill several parts, and a reply with none of
        // these interfaces changes nothing.
        if (reply is ITellsShops store)
        {
            shopInfos = store.shopInfos ?? [];
        }

        if (reply is ITellsOffers offers)
        {
            SaveGiftInfo(offers.shopGifts, offers.newGetShopGift);
        }

        if (reply is ITellsCards cards)
        {
            SaveVIPCardInfo(cards.vipCardInfo);
        }

        if (reply is ITellsChapterPass pass)
        {
            chapterBattlePassData = pass.chapterBattlePassData;
        }

        // The id is taken from the request, so the reply must be handed in with the request it
        // answers. An id of 0 or below stores nothing.
        if (reply is ITellsActivity activity && request is IAsksActivity { activityID: > 0 } asked)
        {
            activityInfo[asked.activityID] = activity.activityData;
        }
    }

    /// <summary>
    /// Cassettes, diamonds and stamina are written on each call. The other parts are touched only
    /// if their change flag is set; without it the present state stays, whatever the reply holds
    /// there.
    /// </summary>
    public void SaveAllItemValue(AllItemValue value)
    {
        // 50 told and 4 found in the current run make 54.
        cassette.Value = value.cassette + FoundCassettes;
        diamond.Value = value.diamond;
        StaminaManager.Instance.SetStamina(value.stamina);
        if (value.TypeDataChanged(AllItemValueChangeType.Item))
        {
            items.CopyFrom(value.items);
        }

        if (value.TypeDataChanged(AllItemValueChangeType.VoidArtifact))
        {
            voidArtifactInBag.CopyFrom(value.voidArtifactInBag);
            // Reads the bag just copied, so it must come second. The bag is keyed by single
            // artifact, this set by itemID: two of a kind make one entry, and one that leaves the
            // bag stays in the set.
            artifactHeld.UnionWith(voidArtifactInBag.Values.Select(static artifact => artifact.itemID));
        }

        if (value.TypeDataChanged(AllItemValueChangeType.Mod))
        {
            SaveCommonUpgradeMod(value.modInBag);
        }

        if (value.TypeDataChanged(AllItemValueChangeType.AssetLevel))
        {
            statData.assetLevel.CopyFrom(value.assetLevel);
        }

        if (value.TypeDataChanged(AllItemValueChangeType.HeroUnlock))
        {
            // Replaces levels and worn mods too, not only the list of unlocked heroes.
            SaveHeroInfoData(value.unlockHero);
        }

        if (value.TypeDataChanged(AllItemValueChangeType.NewUnlockTip))
        {
            SaveNewUnlockInfo(value.newUnlockInfo);
        }

        if (value.TypeDataChanged(AllItemValueChangeType.Activitys))
        {
            activityInfo.CopyFrom(value.activityInfo);
        }

        // Raised last, so that listeners find the new totals in place.
        if (value.haveFullItem)
        {
            BagFull?.Invoke();
        }
    }

    /// <param name="showAwardCongratulations">The player sees what he got, before it is in the bag.</param>
    public void SaveGetItems(GetItemInfo getItemInfo, bool showAwardCongratulations, bool sortByOrder)
    {
        // Without the flag, or with nothing gained, no event is raised, but the totals below are
        // still saved.
        if (showAwardCongratulations && getItemInfo.getItems is { Count: > 0 } gained)
        {
            var awards = new List<ItemAttachment>();
            var heroes = new List<int>();
            foreach (var (item, count) in gained)
            {
                awards.Add(new ItemAttachment(item, count));
                // A hero comes as an item whose row names him in TargetID. He is listed among the
                // awards as well, and once per entry, whatever its count.
                if (ItemManager.Instance.GetItem(item) is { Type: ItemType.HeroUnlock } row)
                {
                    heroes.Add(row.TargetID);
                }
            }

            AwardsGained?.Invoke(awards, sortByOrder);
            if (heroes.Count > 0)
            {
                HeroesGained?.Invoke(heroes);
            }
        }

        // Null leaves the bag as it is, even if awards were just shown.
        if (getItemInfo.leftItems != null)
        {
            SaveAllItemValue(getItemInfo.leftItems);
        }
    }

    /// <summary>A hero of level 0 is not unlocked, but may wear mods.</summary>
    public void SaveHeroInfoData(Dictionary<int, HeroInfo> heroes)
    {
        // Built anew, so a hero who is absent from the reply is gone from all three, and a null
        // reply empties them.
        unlockHeroIndex = [];
        heroLevel = [];
        heroModInSlot = [];
        foreach (var (hero, info) in heroes ?? [])
        {
            // A null level fails this test like level 0 does. Such a hero, or one outside
            // allHeroIndex, gets only the mod entry below, so LevelOf gives 0 for him.
            if (info.level is { level: > 0 } && Array.IndexOf(allHeroIndex, hero) >= 0)
            {
                unlockHeroIndex.Add(hero);
                heroLevel.Add(hero, info.level);
            }

            heroModInSlot.Add(hero, info.modInSlot ?? []);
        }
    }

    public void SaveCommonUpgradeMod(Dictionary<int, ModValue> mods) => commonUpgradeMod.CopyFrom(mods);

    public void SaveResearchData(CallbackStartResearch reply) => SaveResearchData(
        reply.currentResearchChip,
        reply.currentResearchChipStartTime,
        reply.currentResearchWeapon,
        reply.currentResearchWeaponStartTime,
        reply.todayResearchCount,
        reply.assetLevel,
        reply.chipLevel);

    public void SaveResearchData(CallbackCompleteResearch reply) => SaveResearchData(
        reply.currentResearchChip,
        reply.currentResearchChipStartTime,
        reply.currentResearchWeapon,
        reply.currentResearchWeaponStartTime,
        reply.todayResearchCount,
        reply.assetLevel,
        reply.chipLevel);

    public void SaveTutorialStep(CallbackFinishTutorialStep reply)
    {
        // The reply holds the steps of all tutorials, so the table is replaced; after a null one
        // GetTutorialStep gives 0 for each.
        currentTutorialFinishStep = reply.currentTutorialFinishStep ?? [];
        cassette.Value = reply.cassette + FoundCassettes;
        SaveCommonUpgradeMod(reply.commonUpradeMod);
    }

    public void SaveGiftInfo(List<ShopGiftData> gifts, List<ShopGiftData> newGet)
    {
        shopGifts = gifts ?? [];
        newGetShopGift = newGet ?? [];
        // Stamped even if both lists are empty. Until the first call it is long.MinValue, older
        // than any real time.
        lastGiftInfoUpdateTime = DateTime.UtcNow.Ticks;
    }

    public void SaveVIPCardInfo(Dictionary<int, VIPCardData> info)
    {
        vipCardInfo = info ?? [];
        // Only an owned card with Day at 0 or below counts: one with Day 30 leaves this false. It
        // reads vipCardInfo, which must be set first, and is worked out anew each time, so it
        // turns false again once no such card is told.
        VIPRemoveAD = VIPCardManager.Instance.GetAllItem().Exists(card => card.Day <= 0 && vipCardInfo.ContainsKey(card.ID));
    }

    /// <summary>
    /// The five sets are replaced, not merged: what the server no longer lists stops being new
    /// here. Null clears them all.
    /// </summary>
    public void SaveNewUnlockInfo(NewUnlockInfo info)
    {
        newUnlockAssets = info?.newUnlockAssets ?? [];
        newUnlockChips = info?.newUnlockChips ?? [];
        newUnlockFunctions = info?.newUnlockFunctions ?? [];
        newUnlockHeros = info?.newUnlockHeros ?? [];
        newUnlockHerosToBeClick = info?.newUnlockHerosToBeClick ?? [];
    }

    /// <summary>
    /// Both research replies end here, so starting and completing store the same fields in the same
    /// way.
    /// </summary>
    private void SaveResearchData(int chip, long chipStart, int weapon, long weaponStart, int today, Dictionary<int, int> assetLevels, Dictionary<int, int> chipLevels)
    {
        currentResearchChip.Value = chip;
        currentResearchChipStartTime.Value = chipStart;
        currentResearchWeapon.Value = weapon;
        currentResearchWeaponStartTime.Value = weaponStart;
        todayResearchCount = today;
        statData.assetLevel.CopyFrom(assetLevels);
        // Written into the existing map, because InitializeStatAndAchievement has subscribed to it
        // to tell UnlockManager of chips; a new map would have no such subscriber.
        statData.upgradecardLevel.CopyFrom(chipLevels);
    }
}
