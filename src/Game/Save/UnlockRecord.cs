using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>The unlocks of the player's save: what their conditions read, and what he gets when they are met.</summary>
public sealed class UnlockRecord(PlayerSaveData save) : IUnlockRecord
{
    public int Get(string counter, bool teammates) => Of(teammates).Find<StatData>(counter)?.intValue ?? 0;

    public ICollection<int> GetIds(string list, bool teammates) => Of(teammates).Find<ICollection<int>>(list);

    public int GetCountOf(string counters, int id, bool teammates) => Of(teammates).Find<Dictionary<int, int>>(counters).GetValueOrDefault(id);

    public bool HasUsedRelic(string name, bool teammates) => Of(teammates).interactedRelic.Contains(name);

    public ICollection<DamageType> DamageFelt => save.statData.receiveDamageTypeList;

    public bool IsCardUnlocked(int card, bool teammates) => Of(teammates).IsRootUpgradeCardUnock(card);

    public bool IsAssetUnlocked(int asset, bool teammates) => Of(teammates).IsRootAssetUnock(asset);

    public bool IsFinished(int unlock) => save.statData.finishEventIdList.Contains(unlock);

    public void Unlock(UnlockEventData unlock)
    {
        Grant(unlock, true);
        var own = save.statData;
        StatSaveData.AddOnce(own.finishEventIdList, unlock.DataId);

        // A run that is continued remembers what it has unlocked.
        if (GameLogic.GameManager.Instance.IsKept)
        {
            save.continueGameData?.selfStatData?.SetOneGameUnlockStat(own);
        }

        OVEvent.ViewLayerEvent.Invoke(new SaveGame { isAsync = true });
    }

    public void OnMeetBadLuckVendor() => PlatformSaveDataManager.Instance.UnlockUnluckyVendor();

    /// <summary>
    /// Unlocks that came into the game later, and whose conditions the account has met long ago. Deeds have a file of their own; when that was
    /// lost they come back too, for what is finished cannot be done again.
    /// </summary>
    public void CheckOnGameStart()
    {
        foreach (var (id, unlock) in UnlockEventDatabase.Instance.objects)
        {
            if (IsFinished(id))
            {
                Array.ForEach(unlock.unlockAchievement, static deed => StatAndAchievementManager.Instance.RestoreAchievement(deed));
            }
            else if (!unlock.isLocked && unlock.condition?.ShouldCheckUnlockOnGameStart(this) == true)
            {
                Grant(unlock, false);
                StatSaveData.AddOnce(save.statData.finishEventIdList, id);
            }
        }
    }

    /// <summary>What was done on another device is done here once more, but the agents belong to the account.</summary>
    private void Grant(UnlockEventData unlock, bool inGame)
    {
        foreach (var id in unlock.unlockAchievement)
        {
            StatAndAchievementManager.Instance.UnlockAchievement(id);
        }

        foreach (var hero in unlock.unlockHeroIndex.Except(save.unlockHeroIndex))
        {
            PlatformSaveDataManager.Instance.UnlockHero(inGame, hero);
        }
    }

    private StatSaveData Of(bool teammates) => teammates ? save.teammateStatData : save.statData;
}
