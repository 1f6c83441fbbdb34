namespace GameLogic;

/// <summary>Brings the waves of one zone: the first at once, each further one when little is left of the one before.</summary>
public partial class SceneSpawnpointBatchSpawner(List<BattleGroupBatchWarp> waves, Scene scene, ESpawnTime spawnTime)
{
    public readonly List<BattleGroupBatchWarp> battleGroupBatchWarp = waves ?? [];

    /// <summary>The monsters of the current wave by their places; none while they are still to appear.</summary>
    private readonly OptimizedSortedDictionary<SceneSpawnpointData, Monster> spawnedMonsterDict = new();

    private BattleGroupBatchWarp currBattleGroupBatchWarp;
    private bool isDone = waves is not { Count: > 0 };

    public int currIndex { get; private set; } = -1;

    /// <summary>Brings the next wave if it is time for it; a wave that can bring nobody is passed over.</summary>
    public void SpawnMonster()
    {
        if (!IsCanSpawn())
        {
            return;
        }

        scene.CurrentBatchMonsterStartTotalHP = 0;
        while ((currBattleGroupBatchWarp = GetNextBattleGroupBatchWarp()) is { } wave)
        {
            DoSpawnOneBatch(wave.sceneSpawnpointDatas, wave);
            spawnedMonsterDict.Clear();
            var isSpawnMonster = DoSpawnMonsterAction(wave.sceneSpawnpointDatas);
            var place = $"SceneName [{scene.nameKey}], BattleLevel [{wave.batchLevel}], RoomSize [{wave.batchRoomSize}],";
            var info = $"BattleGrouID [{wave.battleGroupID}], Batch[{wave.batchIndex + 1}/{wave.batchCount}], MonsterCount [{spawnedMonsterDict.Count}], IsDone [{isDone}]";
            if (isSpawnMonster)
            {
                Log.Info($"DoSpawnMonsterAction. {place}{info}");
                scene.LastBattleGroup = wave;
                return;
            }

            Log.Error($"DoSpawnMonsterAction Error. {place} {info}");
        }
    }

    public bool IsSpawnDone()
    {
        if (!isDone)
        {
            return false;
        }

        for (var i = 0; i < spawnedMonsterDict.Count; i++)
        {
            if (IsWaiting(spawnedMonsterDict.GetValue(i)))
            {
                return false;
            }
        }

        return true;
    }

    public bool IsCanSpawn()
    {
        if (isDone)
        {
            return false;
        }

        if (spawnedMonsterDict.Count == 0 || currBattleGroupBatchWarp == null)
        {
            return true;
        }

        var (left, maxHP) = (0, 0);
        for (var i = 0; i < spawnedMonsterDict.Count; i++)
        {
            var monster = spawnedMonsterDict.GetValue(i);
            if (IsWaiting(monster))
            {
                return false;
            }

            // Nobody has to break those whom the room does not ask for.
            if (monster.Data.ignoreFromMonsterList)
            {
                continue;
            }

            maxHP += monster.Attr.MaxHp;
            left += monster.IsDead ? 0 : Math.Max(monster.Attr.Hp, 0);
        }

        if (maxHP == 0)
        {
            return true;
        }

        var range = currBattleGroupBatchWarp.monsterBatchSpawnHPRange;
        return left / (float)maxHP <= LSRandom.Range(range.minHP, range.maxHP) / 100f;
    }

    private static bool IsWaiting(Monster monster) => monster == null || DungeonUnitManager.IsPendingAddUnit(monster);

    private BattleGroupBatchWarp GetNextBattleGroupBatchWarp()
    {
        if (isDone)
        {
            return null;
        }

        currIndex++;
        isDone = currIndex == battleGroupBatchWarp.Count - 1;
        return battleGroupBatchWarp[currIndex];
    }
}
