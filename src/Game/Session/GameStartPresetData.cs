using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using pto;

namespace Brindlex;

/// <summary>The player's choices for the next run.</summary>
public sealed class GameStartPresetData
{
    /// <summary>The furthest chapter that the player has been led to.</summary>
    private int reached;

    /// <summary>Others have chosen the chapter, and he had another one.</summary>
    private bool isTaken;

    public int PresetChapter
    {
        get => ChapterDataManager.Instance.GetCurrentChapterByEnter;
        set => (ChapterDataManager.Instance.GetCurrentChapterByEnter, isTaken) = (value, false);
    }

    public int PresetEpisode { get; } = 1;

    public int SelectedHeroIndex { get; set; }

    /// <summary>The agents of all who play at this device; none for one player.</summary>
    public int[] LocalHeroIndexs { get; set; } = [];

    public int SelectedWeaponIndex { get; set; }

    /// <summary>Of all talents, in a trial; 0 for what the account has.</summary>
    public int TrialTalentLevel { get; set; }

    public string PlayerID { get; set; } = "";

    /// <summary>
    /// What was chosen stays so from run to run. A chapter that has opened since comes next all the same, and after the tower, the lessons or
    /// another account nothing is chosen that this player may enter. Nor does he stay where others have taken him.
    /// </summary>
    public void KeepChapterOpen()
    {
        var furthest = ChapterDataManager.Instance.GetFurthestChapter();
        if (PresetChapter < 1 || PresetChapter > furthest || isTaken || reached != furthest)
        {
            GoOn();
        }
    }

    /// <summary>Where the player has come to.</summary>
    public void GoOn() => PresetChapter = reached = ChapterDataManager.Instance.GetFurthestChapter();

    /// <summary>The run is played where others have chosen.</summary>
    public void Follow(int chapter)
    {
        if (PresetChapter != chapter)
        {
            (PresetChapter, isTaken) = (chapter, true);
        }
    }

    /// <summary>The same for everybody at this device, but for what the run holds for its account: the server gives that once.</summary>
    public CStartBattleData[] ToLocalStartData()
    {
        if (LocalHeroIndexs.Length == 0)
        {
            return [ToStartData()];
        }

        var players = Array.ConvertAll(LocalHeroIndexs, hero =>
        {
            SelectedHeroIndex = hero;
            return ToStartData();
        });
        foreach (var friend in players.AsSpan(1))
        {
            friend.fixedReward = null;
        }

        return players;
    }

    /// <summary>What the player brings into a battle: these choices, and how far he has come.</summary>
    public CStartBattleData ToStartData()
    {
        var save = PlayerSaveData.Current;
        return new CStartBattleData
        {
            selectedHero = SelectedHeroIndex,
            selectedWeapon = SelectedWeaponIndex,
            commonUpgradeData = ToStartText(save).ToString(),
            talentLevel = TrialTalentLevel > 0 ? PrefabDataPlayer.GetTalentsAtLevel(SelectedHeroIndex, TrialTalentLevel) : save.GetAllUnlockTalentLevel(),
            initialCardShop = save.initialObelisk.generated,
            lastGameKilledBoss = save.initialObelisk.lastGameKilledBoss,
            heroMod = Sorted(save.heroModInSlot.GetValueOrDefault(SelectedHeroIndex)),
            voidArtifact = Sorted(save.voidArtifactOnBody),
            heroLevel = save.heroLevel.GetValueOrDefault(SelectedHeroIndex)?.level ?? 0,
            superLevel = save.superLevel.level,
            fixedReward = SaveText.Copy(save.battleFixedReward),
            isDeveloperBattle = Services.Developer.IsDeveloperBattle,
            godMode = Services.Developer.GodMode,
        };
    }

    private StartBattleText ToStartText(PlayerSaveData save) => new()
    {
        CommonUpgrades = Levels(save.commonUpgradeLevelMap),
        CardLevels = CardLevels(save.statData),
        AssetLevels = Levels(save.statData.assetLevel, 1),
        PlayedWithDeveloper = StatAndAchievementManager.Instance.Has("MetTheMakers"),
        UnluckyVendor = save.unluckVendor,
        InitialSupplies = Levels(save.initialSupplyMap),
        MaxPassedLevel = save.maxPassedLevel,
        Difficulty = GameManager.ChosenDifficulty,
        AimAssist = ConfigSaveData.Current.aimAssistType,
        VoteType = VoteManager.Instance.PreVoteType,
        AutoAttack = ConfigSaveData.Current.autoAttackType,
        Chapter = PresetChapter,
        Episode = PresetEpisode,
        PlayerId = PlayerID,
        HeadIndex = save.headIndex,
        PlayerName = save.nickName ?? "",
        AccountLevel = save.accountLevel.Value.level,
    };

    private static OptimizedSortedDictionary<int, int> CardLevels(StatSaveData statistics)
    {
        var levels = Levels(statistics.upgradecardLevel, 1);
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(levels);
        return levels;
    }

    private static OptimizedSortedDictionary<int, int> Levels(IEnumerable<KeyValuePair<int, int>> levels, int lowest = int.MinValue)
    {
        var result = new OptimizedSortedDictionary<int, int>();
        foreach (var (id, level) in levels)
        {
            if (level >= lowest)
            {
                result[id] = level;
            }
        }

        return result;
    }

    /// <summary>Battles take their entries in the same order on every device.</summary>
    private static Dictionary<TKey, TValue> Sorted<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> entries) =>
        entries?.OrderBy(static entry => entry.Key).ToDictionary(static entry => entry.Key, static entry => entry.Value);
}

/// <summary>What the last frame of a battle cost.</summary>
public static class PerformanceCounter
{
    /// <summary>Seconds of real time.</summary>
    public static float delayTime { get; set; }
}
