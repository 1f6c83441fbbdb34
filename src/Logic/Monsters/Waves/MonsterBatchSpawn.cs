namespace GameLogic;

/// <summary>Runs the waves of a room, those of each zone on their own.</summary>
public class MonsterBatchSpawn(Scene scene)
{
    private readonly List<SceneSpawnpointBatchSpawner> batchs = [];

    public void ClearBatchs() => batchs.Clear();

    public void AddSpawnBatch(List<BattleGroupBatchWarp> waves, ESpawnTime time) => batchs.Add(new SceneSpawnpointBatchSpawner(waves, scene, time));

    /// <summary>Lets every zone bring its next wave if it is time for it.</summary>
    public void UpdateSpawnBatch()
    {
        for (var i = 0; i < batchs.Count; i++)
        {
            batchs[i].SpawnMonster();
        }
    }

    /// <summary>No more monsters will come.</summary>
    public bool IsSpawnDone()
    {
        foreach (var batch in batchs)
        {
            if (!batch.IsSpawnDone())
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Waves of the first zone, which the screen counts.</summary>
    public int GetFisrtZoneBatchCount() => batchs.Count == 0 ? 0 : batchs[0].battleGroupBatchWarp.Count;

    public int GetFisrtZoneLeftBatchCount() => batchs.Count == 0 ? 0 : batchs[0].battleGroupBatchWarp.Count - batchs[0].currIndex - 1;
}
