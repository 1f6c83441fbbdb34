/*
 * Turns the spawn points of the chosen spawner into things in the room. Spawn runs the points
 * whose time has come, then sets off the battle zone's monsters, and last tells the caller whether
 * more are to come, which Activate uses to choose between a fight and an open room. The switch in
 * DoSpawnAction creates a unit itself or hands the point to a helper. New units are noted through
 * AddPeedingDisplaceUnit, so that DisplaceUnit can move them when the room gets its final place.
 */
namespace GameLogic;

/// <summary>What appears in the room, and when.</summary>
public partial class Scene
{
    /// <summary>What is to appear after a delay belongs to one run of the room and is dropped with it.</summary>
    private int spawnRun;

    /// <summary>The chosen spawner and its variant; -1 for none.</summary>
    public int spawnpointIndex = -1;

    public int spawnpointSubIndex = -1;

    /// <summary>The spawn points of every spawner.</summary>
    public List<SceneSpawnpointData[]> spawnPointsList = [];

    /// <summary>
    /// Null stands for no spawner; an index other than -1 must lie within spawnDatas.
    /// </summary>
    public SpawnerData CurrSpawnerData => spawnpointIndex == -1 ? null : sceneData.spawnDatas[spawnpointIndex];

    /// <summary>
    /// Empty instead of null, so callers can loop without a check. The same index serves spawnDatas
    /// and spawnPointsList, so both must keep the same order.
    /// </summary>
    public SceneSpawnpointData[] CurrSpawnPoints => spawnpointIndex == -1 || spawnPointsList.Count == 0 ? [] : spawnPointsList[spawnpointIndex];

    /// <summary>Until the room is put in its place, its furniture stands where it was furnished.</summary>
    public LSVector2 GetSpawnPointPosition(LSVector2 position) => (needDisplaceUnit && !displacedUnit ? WorldOffset - Displacement : WorldOffset) + position;

    public void Spawn(ESpawnTime time) => Spawn(time, out _);

    /// <summary>Runs the spawn points of a time and lets the first waves come.</summary>
    public void Spawn(ESpawnTime time, out bool monstersPending)
    {
        DoSpawnAction(CurrSpawnPoints, time);
        var isRift = SpawnerDataType == ESpawnerDataType.Rift;
        if (isRift && time == ESpawnTime.Raid)
        {
            // A rift room brings its zone monsters with the raid, not on entry.
            GenerateBattleZoneSpawnEx(ESpawnTime.Raid);
        }
        else if (!isRift && selectedBattleLevel != BattleLevel.None)
        {
            GenerateBattleZoneSpawnEx(ESpawnTime.SceneActived);
        }

        // The batches are brought up to date before they are asked whether they are done; the
        // answer would otherwise describe the state before this call.
        MonsterBatchSpawn.UpdateSpawnBatch();
        monstersPending = !MonsterBatchSpawn.IsSpawnDone();
    }

    public void DoSpawnAction(SceneSpawnpointData[] points, ESpawnTime time)
    {
        foreach (var point in points)
        {
            if (point.spawnTime == time)
            {
                DoSpawnAction(point, time);
            }
        }
    }

    private void DoSpawnAction(SceneSpawnpointData point, ESpawnTime time)
    {
        // Furnished at x 100 and now lying at x 30, the room has a displacement of -70. A point at
        // x 4 gives 104 before the move, and DisplaceUnit takes the unit to 34; after the move the
        // point gives 34 directly.
        var place = GetSpawnPointPosition(point.position);
        switch (point.type)
        {
            // Must stay ahead of the next case, whose pattern matches fixed points too. A point
            // whose data fails its case's condition spawns nothing.
            case ESpawnPointType.Asset when point is SceneSpawnpointAssetData { isFixed: true } asset:
                SpawnAsset(AssetDatabase.Instance.Get(point.dataID), place, asset.spawnType);
                break;
            case ESpawnPointType.Asset when point is SceneSpawnpointAssetData asset:
                // A point that is not fixed ignores its dataID and draws from the configured drop
                // list.
                SpawnFromDropList(GameConfig.Instance.GetAssetDropConfig()?.assetDropList ?? 0, place, asset.spawnType);
                break;
            case ESpawnPointType.DropListAsset when point is SceneSpawnpointAssetData asset:
                SpawnFromDropList(point.dataID, place, asset.spawnType);
                break;
            case ESpawnPointType.Vendor:
                SpawnAsset(AssetDatabase.Instance.Get(LSRandom.Range(1, AssetDatabase.Instance.Count())), place, EAssetSpawnType.Vendor);
                break;
            case ESpawnPointType.Monster when point is SceneSpawnpointMonsterData monster:
                SpawnLater(monster, place, time);
                break;
            case ESpawnPointType.MonsterByID when MonsterDatabase.Instance.Get(point.dataID) is { } monster:
                // Comes at once and as the very monster named, without the delay and the elite
                // draw of the case above.
                AddPeedingDisplaceUnit(DungeonUnitManager.CreateMonsterByData(place, this, monster));
                break;
            // With two players, a point for index 2 is passed over.
            case ESpawnPointType.Player when point is SceneSpawnpointPlayerData { playerIndex: var index } && index < GameManager.Instance.allPlayers.Count:
                // Start rooms lie at the world's origin.
                GameManager.Instance.allPlayers[index].Position = point.position;
                break;
            case ESpawnPointType.Chest when ChestDatabase.Instance.Get(point.dataID) is { } chest:
                Keep(chest.CreateChest(place, this));
                break;
            case ESpawnPointType.Chunk when point is SceneSpawnpointChunkData chunk:
                SpawnChunk(chunk, place);
                break;
            case ESpawnPointType.Rift when GameConfig.CurrentRelicGeneration is { } relics:
                KeepResetable(HasSceneExtension ? relics.RiftCursedPrefabPath : relics.RiftPrefabPath, place);
                break;
            // The spawn type is set on a clone, not on the entry that the database hands out.
            case ESpawnPointType.UpgradeCard when UpgradeCardDatabase.Instance.Get(point.dataID)?.Clone() is UpgradeCardData card:
                card.spawnType = (point as SceneSpawnpointAssetData)?.spawnType ?? EAssetSpawnType.Normal;
                Keep(card.CreateEntity(place, this, fromSpawnPoint, sceneData.scenename));
                break;
            case ESpawnPointType.Relic when point is SceneSpawnpointRelicData relic:
                KeepResetable(relic.relicPrefabPath, place);
                break;
        }
    }
}
