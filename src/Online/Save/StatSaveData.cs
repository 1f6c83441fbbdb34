/*
 * Resets, copies and looks up the statistics of a record. Initialize must run once the record is
 * made or read, and again if its counters are replaced, because stat_DicForStat holds references
 * to the counter objects themselves. The resets and restores therefore change values in place and
 * never swap a counter or list for another. RunCounters and RunLists decide what belongs to a run,
 * for resetting and for restoring alike. Unlocks are kept under the root id of a chip or asset, so
 * one entry answers for all its levels.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using Common;

namespace GameLogic;

/// <summary>One named counter.</summary>
public sealed class StatData
{
    /// <summary>
    /// Needed by a reader that first creates the counter and then sets its properties.
    /// </summary>
    public StatData()
    {
    }

    public StatData(string name) => statName = name;

    public string statName { get; set; } = "";

    public int intValue { get; set; }
}

/// <summary>The play statistics of the local player, or of all others together.</summary>
public sealed partial class StatSaveData
{
    /// <summary>
    /// Built once and shared by all records; the record itself is only passed in when a value is
    /// read.
    /// </summary>
    private static readonly Dictionary<string, SaveMember> members = SaveMembers.Of(typeof(StatSaveData)).ToDictionary(static member => member.Name);

    /// <summary>Counters that can be asked for by their own names.</summary>
    [JsonIgnore]
    public Dictionary<string, StatData> stat_DicForStat { get; } = [];

    /// <summary>
    /// Built anew at each call, so it names the counters that the record holds now, even if reading
    /// a save has replaced them.
    /// </summary>
    private StatData[] RunCounters =>
    [
        stat_OneGameGetCoin, stat_OneGameSpendCoin, stat_OneGameHeart, stat_OneGameRescue, stat_OneGameHpReduce,
        stat_OneGameGetUpgradeCard, stat_OneGameFindItemsFromChunk, stat_OneGameShieldClear, stat_OneGameBombUse,
        stat_OneGameCoinsSpendOnTigerMachine, stat_OneGameVitalitySpend, stat_OneGameRiftLeftCount, stat_OneGameRiftLeftCount_LastFloor,
        stat_OneGameGetCassette, stat_OneGameKillMonsters, stat_OneGameKillMonstersAccurate, stat_OneGameRoomExplored,
        stat_OneGamePlaytime, stat_OneGameBuyUpgradeCard, stat_OneGameKillBossNum, stat_OneGameFinishRiftCount,
        stat_OneGameQuestionRoomNum, stat_OneGameUseBonfire,
    ];

    /// <summary>
    /// The array is new each time but the lists in it are the record's own, so clearing them clears
    /// the record.
    /// </summary>
    private List<int>[] RunLists =>
    [
        stat_OneGameUnlockAssetID, stat_OneGameUnlockUpgradeCardID, stat_OneGameUnlockHeroIndex, stat_OneGameItemUseID,
        stat_OneGameRoomExploredEveryLevel, stat_OneGamePlaytimeEveryLevel,
    ];

    /// <summary>What a run counts under the name of a member: a <see cref="StatData"/>, a list of ids, counts by id.</summary>
    public T Find<T>(string member) where T : class
    {
        // An unknown name and a wrong type end alike, with an error in the log and null:
        // Find<List<int>>("stat_Dead") fails because that member is a StatData.
        if (members.GetValueOrDefault(member)?.Get(this) is T found)
        {
            return found;
        }

        Log.Error($"There is no statistic {member}");
        return null;
    }

    /// <summary>After the record was made or read.</summary>
    public void Initialize()
    {
        // Entries from an earlier call may point to counters that the record no longer holds.
        stat_DicForStat.Clear();
        StatData[] named =
        [
            stat_KillMonsters, stat_KillMonstersByBomb, stat_KillMonstersByItem, stat_Dead, stat_KillBoss01, stat_KillBoss02,
            stat_KillBoss03, stat_KillBoss04, stat_Rescue, stat_UpgradeCard_B, stat_UpgradeCard_A, stat_UpgradeCard_S,
            stat_buyUpgradeCard, stat_killMonsterByPoison, stat_OneGameGetCoin, stat_OneGameHeart, stat_OneGameRescue,
            stat_OneGameHpReduce, stat_OneGameGetUpgradeCard, stat_OneGameFindItemsFromChunk, stat_OneGameShieldClear,
            stat_OneGameBombUse, stat_OneGameBuyUpgradeCard, stat_OpenChest, stat_PickCoinTimes, stat_SecretFind,
            stat_ExploreRoomCount1, stat_ExploreRoomCount2, stat_ExploreRoomCount3, stat_ExploreRoomCount4, stat_ExploreRoomCount5,
            stat_KillMonstersWithConfuse, stat_BombChunk, stat_OneGameCoinsSpendOnTigerMachine, stat_OneGameVitalitySpend,
            stat_OneFloorHpReduce, stat_OneFloorFinishRiftCount, stat_OneGameRiftLeftCount_LastFloor, stat_FinishRiftCount,
            stat_PickItemCount_Chunk,
        ];
        foreach (var counter in named)
        {
            // Assigning instead of adding means that two counters with equal names do not throw;
            // the later one wins.
            stat_DicForStat[counter.statName] = counter;
        }
    }

    public void ResetOneGameStat()
    {
        foreach (var counter in RunCounters)
        {
            counter.intValue = 0;
        }

        foreach (var list in RunLists)
        {
            list.Clear();
        }
    }

    public void ResetOneFloorStat() => stat_OneFloorHpReduce.intValue = stat_OneFloorPickCoin.intValue = 0;

    public void ResetOneRoomStat() => stat_OneRoomItemUse.intValue = 0;

    /// <summary>Takes over what another record counted in a run.</summary>
    public void RestoreOneGameStat(StatSaveData data)
    {
        // Both arrays come from the same property, so index i is the same statistic in both
        // records. Only the numbers are copied, which keeps this record's dictionary valid.
        var (counters, others) = (RunCounters, data.RunCounters);
        for (var i = 0; i < counters.Length; i++)
        {
            counters[i].intValue = others[i].intValue;
        }

        var (lists, otherLists) = (RunLists, data.RunLists);
        for (var i = 0; i < lists.Length; i++)
        {
            Replace(lists[i], otherLists[i]);
        }
    }

    /// <summary>Takes over what another record counted on a floor.</summary>
    public void RestoreOneFloorStat(StatSaveData data)
    {
        stat_OneFloorHpReduce.intValue = data.stat_OneFloorHpReduce.intValue;
        stat_OneFloorFinishRiftCount.intValue = data.stat_OneFloorFinishRiftCount.intValue;
        stat_OneFloorPickCoin.intValue = data.stat_OneFloorPickCoin.intValue;
    }

    /// <summary>Takes over what another record has unlocked in a run.</summary>
    public void SetOneGameUnlockStat(StatSaveData data)
    {
        // Only the three unlock lists are taken over; the counters and the other lists of the run
        // stay as they are.
        Replace(stat_OneGameUnlockAssetID, data.stat_OneGameUnlockAssetID);
        Replace(stat_OneGameUnlockUpgradeCardID, data.stat_OneGameUnlockUpgradeCardID);
        Replace(stat_OneGameUnlockHeroIndex, data.stat_OneGameUnlockHeroIndex);
    }

    /// <summary>All levels of a chip are unlocked by the first.</summary>
    public void UnlockRootUpgradeCard(int cardID, UpgradeCardDatabase database = null) =>
        Unlock(upgradecardLevel, (database ?? UpgradeCardDatabase.Instance)?.Get(cardID)?.RootCardID);

    /// <summary>
    /// The question is put to the root: if card 103 has root 101, the level under 101 decides.
    /// Without a database or a known card the root is null and the answer is false.
    /// </summary>
    public bool IsRootUpgradeCardUnock(int cardID, UpgradeCardDatabase database = null) =>
        IsUnlocked(upgradecardLevel, (database ?? UpgradeCardDatabase.Instance)?.Get(cardID)?.RootCardID);

    public void UnlockRootAsset(int assetID, AssetDatabase database = null) =>
        Unlock(assetLevel, (database ?? AssetDatabase.Instance)?.Get(assetID)?.RootAssetID);

    public bool IsRootAssetUnock(int assetID, AssetDatabase database = null) =>
        IsUnlocked(assetLevel, (database ?? AssetDatabase.Instance)?.Get(assetID)?.RootAssetID);

    /// <summary>A replay changes nothing.</summary>
    public static void AddOnce<T>(ICollection<T> list, T value)
    {
        // Contains is asked for sets as well, so one method serves lists and sets.
        if (!BattleData.Instance.isReplay && !list.Contains(value))
        {
            list.Add(value);
        }
    }

    private static void Unlock(ObservableMap<int, int> levels, int? root)
    {
        // Only a missing entry or a level below 1 is raised to 1; a level of 3 from the server
        // stays 3. A root of null, from an unknown id, does nothing.
        if (root is { } id && !BattleData.Instance.isReplay && levels.GetValueOrDefault(id) < 1)
        {
            levels[id] = 1;
        }
    }

    /// <summary>
    /// A missing entry counts as 0 and so as locked, the same bound that Unlock uses.
    /// </summary>
    private static bool IsUnlocked(ObservableMap<int, int> levels, int? root) => root is { } id && levels.GetValueOrDefault(id) > 0;

    /// <summary>
    /// Copies the ids, so the records do not share a list afterwards. The two must be different
    /// lists, since clearing comes first and would leave nothing to copy.
    /// </summary>
    private static void Replace(List<int> list, List<int> other)
    {
        list.Clear();
        list.AddRange(other);
    }
}
