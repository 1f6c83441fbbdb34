/*
 * Fills MonsterBatchSpawn with the waves of a room. GenerateBattleZoneSpawnEx picks the source in
 * a fixed order: monsters placed in the room's data, then a search through FindBattleGroups, then
 * the group that the room flow chose. The placed monsters go through GenerateMonsterZoneSpawn; the
 * other two end in AddBatches, which makes one wave from each batch of a group. Each source clears
 * the earlier waves before it adds its own.
 */
namespace GameLogic;

/// <summary>Turns the battle group that the floor chose for the room into waves, one set for each zone.</summary>
public partial class Scene
{
    /// <summary>
    /// Goes into the filter of the group search, except in a raid, which has its own level.
    /// </summary>
    public BattleLevel selectedBattleLevel = BattleLevel.None;

    /// <summary>The wave that came last.</summary>
    public BattleGroupBatchWarp LastBattleGroup { get; set; }

    /// <summary>Hit points of the current wave when it came.</summary>
    public int CurrentBatchMonsterStartTotalHP { get; set; }

    /// <summary>
    /// Null when the room has no spawner group or that group has no zones.
    /// </summary>
    private SpawnerGroupItemData[] Zones => sceneData.commonSpawnerGroup?.spawnerGroupItemDatas;

    public void SelectedBattleSpawnerGroup() =>
        selectedBattleLevel = SpawnerDataType is ESpawnerDataType.Relic or ESpawnerDataType.Challenge or ESpawnerDataType.Rift or ESpawnerDataType.PortalChallenge
            ? BattleLevel.Easy
            : BattleLevel.None;

    public void GenerateBattleZoneSpawnEx(ESpawnTime time)
    {
        if (sceneData.spawnMonsterZoneData != null)
        {
            GenerateMonsterZoneSpawn(time);
            return;
        }

        // Without a room flow the id is 0, the same as no chosen group.
        var id = GameManager.Instance.RoomFlow?.GetCurrBattleGroupID() ?? 0;
        // These two flows search even when an id is set; under others the room's own groups count
        // only for id 0, so an id of 7 beats them.
        if (GameManager.Instance.RoomFlow is RoomFlow or RoomFlowOption || (id == 0 && sceneData.spawnBattleZoneData?.spanwDifficultys.Count > 0))
        {
            FindBattleGroups(time);
            return;
        }

        // Nothing to fight; waves from before are left as they are.
        if (id == 0)
        {
            return;
        }

        // Cleared before the lookup, so an id without data leaves the room with no waves.
        MonsterBatchSpawn.ClearBatchs();
        if (BattleGroupDatabase.Instance.Get(id) is not { } group)
        {
            Log.Error($"room {nameKey} has no battle group {id}");
            return;
        }

        // The choice among one is drawn as well.
        if (time == ESpawnTime.Raid)
        {
            LSRandom.Range(0, 1);
            AddBatches(group, BattleLevel.Easy, sceneData.commonSpawnerGroup?.raidSpawnerPoints, time);
            return;
        }

        // Each zone gets the whole group at its own spawn points: 2 zones and 3 batches make 6
        // waves in two sets.
        foreach (var zone in Zones ?? [])
        {
            LSRandom.Range(0, 1);
            AddBatches(group, BattleLevel.Easy, zone.monsterSpawnPoints, time);
        }
    }

    /// <summary>Waves whose monsters stand in the room's own data.</summary>
    public void GenerateMonsterZoneSpawn(ESpawnTime time)
    {
        MonsterBatchSpawn.ClearBatchs();
        // The entry for the easy difficulty is read whatever the chosen one is.
        if (!sceneData.spawnMonsterZoneData.spawnMonsterZoneCollectionDatas.TryGetValue(GameDifficulty.DifficultyEasy, out var collection)
            || collection.spawnMonsterZoneItemDatas is not { } items)
        {
            Log.Error($"scene {nameKey}. spawnMonsterZoneCollectionData {collection} spawnMonsterZoneItemDatas ");
            return;
        }

        var batches = new List<BattleGroupBatchWarp>();
        for (var i = 0; i < items.Length; i++)
        {
            var points = items[i].spawnerGroupItemData?.monsterSpawnPoints;
            if (points == null)
            {
                Log.Error($"scene {nameKey}. sceneSpawnpointDatas is null");
            }

            var range = items[i].monsterBatchSpawnHPRange ?? new MonsterBatchSpawnHPRange();
            range.Normalize(0);
            batches.Add(new BattleGroupBatchWarp
            {
                batchIndex = i,
                batchCount = items.Length,
                batchRoomSize = roomLength,
                monsterBatchSpawnHPRange = range,
                sceneSpawnpointDatas = points,
            });
        }

        MonsterBatchSpawn.AddSpawnBatch(batches, time);
    }

    private void AddBatches(BattleGroupData group, BattleLevel level, SceneSpawnpointData[] points, ESpawnTime time)
    {
        // A search may come back with no group; the zone or raid then adds no waves.
        if (group == null)
        {
            return;
        }

        if (group.batches.Length == 0)
        {
            Log.Error($"battleGroup id {group.DataId}is empty");
        }

        var batches = new List<BattleGroupBatchWarp>();
        for (var i = 0; i < group.batches.Length; i++)
        {
            // A group of 3 batches gives indexes 0 to 2, each with a count of 3.
            batches.Add(new BattleGroupBatchWarp
            {
                battleGroupID = group.DataId,
                batchIndex = i,
                batchCount = group.batches.Length,
                batchLevel = level,
                batchRoomSize = roomLength,
                monsterBatchSpawnHPRange = group.batches[i].monsterBatchSpawnHPRange ?? new MonsterBatchSpawnHPRange(),
                items = GetItems(group.batches[i]),
                sceneSpawnpointDatas = points,
            });
        }

        MonsterBatchSpawn.AddSpawnBatch(batches, time);
    }

    private static List<BattleGroupItemWarp> GetItems(BattleGroupBatch batch)
    {
        var items = new List<BattleGroupItemWarp>();
        foreach (var item in batch.items)
        {
            if (MonsterDatabase.Instance.Get(item.monsterID) is not { } monster)
            {
                Log.Error("can not find monster id" + item.monsterID);
                continue;
            }

            // One entry for each monster: a count of 3 gives three, a count of 0 none.
            for (var i = 0; i < item.count; i++)
            {
                items.Add(new BattleGroupItemWarp { monsterID = item.monsterID, monsterSubType = monster.monsterSubType });
            }
        }

        return items;
    }
}
