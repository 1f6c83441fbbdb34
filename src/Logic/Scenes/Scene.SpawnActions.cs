/*
 * Carries out the spawns that need more than one step: monsters with an elite draw and a delay,
 * assets and drops with a spawn type, chunks and prefabs. Delayed work goes through RunLater,
 * which drops it when spawnRun has changed in the meantime. Finished units pass through Keep or
 * arrive at AddPeedingDisplaceUnit as a callback, and those to be cleared on a reset are also
 * listed in allResetableUnits.
 */
namespace GameLogic;

public partial class Scene
{
    private const string fromSpawnPoint = "SpawnPoint";

    /// <summary>The line of battle rooms that this one belongs to.</summary>
    public BattleLineData currBattleLineData;

    /// <summary>Chance that a monster comes as an elite.</summary>
    public FP GetEliteWeight(ESpawnTime time) =>
        GameConfig.Instance.GetDifficultyRate().elites
        + (time == ESpawnTime.Raid ? GameManager.Instance.BonfireLevel * GameConfig.Instance.riftEliteWeight : currBattleLineData?.eliteWeight ?? 0);

    /// <summary>The monster or its elite. Always one draw.</summary>
    public MonsterData DrawElite(MonsterData data, ESpawnTime time)
    {
        var draw = LSRandom.Range(0f, 1f);
        // In a raid, a base of 0.1, bonfire level 2 and a rift weight of 0.05 make 0.2: a draw of
        // 0.15 gives the elite, a draw of 0.2 does not. Without an entry for eliteID the monster
        // stays as it is.
        return GetEliteWeight(time) > draw ? MonsterDatabase.Instance.Get(data.eliteID) ?? data : data;
    }

    /// <summary>Creates a monster after a delay, unless its room is gone by then.</summary>
    public void CreateMonsterLater(FP delay, MonsterData data, LSVector2 position, ESpawnTime time, Action<Monster> created) => RunLater(delay, () =>
    {
        var monster = DungeonUnitManager.CreateMonsterByData(position, this, data);
        // Called even when no monster was made, so the callback must cope with null;
        // AddPeedingDisplaceUnit logs it and returns.
        created?.Invoke(monster);
        // A raid monster starts with threat towards a random living player; with nobody alive it
        // gets none.
        if (time == ESpawnTime.Raid && AllAlivePlayers.GetRandom() is { } player)
        {
            monster?.AddThreatPoint(player, GameConfig.Instance.tpReduceRate * 10);
        }
    });

    public void RunLater(FP delay, Action action)
    {
        // The local copy keeps the run of the moment of scheduling. Scheduled in run 3 and due in
        // run 4, the action is skipped, though the timer still fires.
        var run = spawnRun;
        LogicTimer.Get().Start(delay.AsFloat(), _ =>
        {
            if (run == spawnRun)
            {
                action();
            }
        });
    }

    private void SpawnLater(SceneSpawnpointMonsterData point, LSVector2 position, ESpawnTime time)
    {
        if (MonsterDatabase.Instance.Get(point.monsterID) is not { } data)
        {
            return;
        }

        // The elite is settled now, not when the monster appears, and before the path check, since
        // the elite brings its own path.
        data = DrawElite(data, time);
        if (string.IsNullOrEmpty(data.path))
        {
            return;
        }

        var config = GameConfig.Instance;
        var delay = LSRandom.Range(config.monsterSpawnDelayMin, config.monsterSpawnDelayMax);
        if (time == ESpawnTime.SceneActived)
        {
            // Shares the monster's delay, so that effect and monster fall due together.
            RunLater(delay, () => GameManager.ShowFX(position, this, point.fxData, LSVector2.zero));
        }

        CreateMonsterLater(delay, data, position, time, AddPeedingDisplaceUnit);
    }

    private void SpawnAsset(AssetData asset, LSVector2 position, EAssetSpawnType spawnType)
    {
        // An unknown asset ends here without a unit.
        if (asset?.Clone() is AssetData copy)
        {
            copy.spawnType = spawnType;
            Keep(copy.CreateAssetUnit(position, this, null, fromSpawnPoint, sceneData.scenename));
        }
    }

    private void SpawnFromDropList(int dropList, LSVector2 position, EAssetSpawnType spawnType)
    {
        if (AssetDropListDatabase.Instance.Get(dropList)?.Generate(default) is not { Length: > 0 } results)
        {
            return;
        }

        results.GetRandom().GenerateForNormal(this, false, new DropCallbacks
        {
            position = (player, copy) =>
            {
                // The place callback also stamps the spawn type, since it is handed the copy made
                // for the player.
                if (copy is AssetData asset)
                {
                    asset.spawnType = spawnType;
                }
                else if (copy is UpgradeCardData card)
                {
                    card.spawnType = spawnType;
                }

                return LocalMultiPlayManager.PlaceCopy(position, player);
            },
            created = AddPeedingDisplaceUnit,
        });
    }

    private void SpawnChunk(SceneSpawnpointChunkData point, LSVector2 position)
    {
        var path = point.isFixed ? point.chunkPrefabPath : chunkDict.GetValueOrDefault(point);
        // A free place drawn as a plain chunk stays empty here: ConnectSecretRoom or
        // FillLeftChunkPure fills it, and a chunk from here would stand there twice. Free points
        // depend on MakeupChunkDict having run before; without a draw the path is null.
        if (path != null && (point.isFixed || path != GameConfig.CurrentAssetDrop?.ChunkPurePrefabPath))
        {
            KeepResetable(path, position);
        }
    }

    private T Keep<T>(T unit) where T : DungeonUnit
    {
        // A null unit is logged there and still returned, so callers that go on to use it must
        // check.
        AddPeedingDisplaceUnit(unit);
        return unit;
    }

    /// <summary>Places something that goes when the room is furnished anew.</summary>
    public DungeonUnit KeepResetable(string path, LSVector2 position)
    {
        var unit = Keep(DungeonUnitManager.CreateUnitByPath(position, this, path));
        if (unit != null)
        {
            allResetableUnits.Add(unit);
        }

        return unit;
    }
}
