namespace GameLogic;

public enum BattleLevel
{
    Easy = 0,
    Normal = 1,
    Hard = 2,
    Raid = 3,
    None = 4,
}

/// <summary>Battle groups that a room asks for by name, by difficulty and battle level.</summary>
public class SpawnBattleZoneData
{
    public OptimizedSortedDictionary<GameDifficulty, SpawnBattleZoneLevels> spanwDifficultys = new();
}

public class SpawnBattleZoneLevels
{
    public OptimizedSortedDictionary<BattleLevel, SpawnBattleZoneCollection> spawnlevels = new();
}

public struct SpawnBattleZoneCollection
{
    [Ref(typeof(BattleGroupDatabase))] public int[] groups;
}

/// <summary>Waves whose monsters stand in the room's own data; such a room takes no battle group.</summary>
public class SpawnMonsterZoneData
{
    public OptimizedSortedDictionary<GameDifficulty, SpawnMonsterZoneCollectionData> spawnMonsterZoneCollectionDatas = new();
}

public class SpawnMonsterZoneCollectionData
{
    public SpawnMonsterZoneItemData[] spawnMonsterZoneItemDatas;
}

public class SpawnMonsterZoneItemData
{
    public MonsterBatchSpawnHPRange monsterBatchSpawnHPRange;
    public SpawnerGroupItemData spawnerGroupItemData;
}
