namespace GameLogic;

/// <summary>Which of its furnishings a room gets.</summary>
public partial class RoomFlowCommon
{
    /// <summary>Draws one of the spawners of a kind that suit the floor's difficulty.</summary>
    protected void SetSpwanpointType(Scene scene, ESpawnerDataType type, bool bOutPutError)
    {
        var candidates = new List<int>();
        var spawners = scene.sceneData.spawnDatas;
        for (var i = 0; i < spawners.Length; i++)
        {
            if (spawners[i].type == type && SuitsDifficulty(spawners[i].gameDifficulty))
            {
                candidates.Add(i);
            }
        }

        if (candidates.Count > 0)
        {
            scene.spawnpointIndex = candidates[RoomFlowRandom.Instance.RandomInt(0, candidates.Count)];
            scene.spawnpointSubIndex = spawners[scene.spawnpointIndex].spawnerSubIndex;
        }
        else if (bOutPutError)
        {
            Log.Error($"{scene.name} not have spawn mod {type}");
        }

        InitSpawnPointsList(scene);
    }

    /// <summary>Whether a spawner of a difficulty may stand on this floor.</summary>
    protected bool SuitsDifficulty(GameDifficulty difficulty) => difficulty == 0 || RoomFlowGameDifficulty == 0 || difficulty == RoomFlowGameDifficulty;

    /// <summary>Draws what stands in for the exit portal.</summary>
    protected static void SetPortalReplaceIndex(Scene scene)
    {
        if (scene.sceneData.portalRelpaceDatas is { Length: > 0 } candidates)
        {
            scene.portalReplaceIndex = candidates[RoomFlowRandom.Instance.RandomInt(0, candidates.Length)].portalRelpaceIndex;
        }
    }

    protected static void InitSpawnPointsList(Scene scene)
    {
        scene.spawnPointsList.Clear();
        foreach (var spawner in scene.sceneData.spawnDatas)
        {
            scene.spawnPointsList.Add([.. spawner.spawnPoints]);
        }
    }
}
