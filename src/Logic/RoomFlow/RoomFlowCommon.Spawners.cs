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

    /// <summary>Gives every room the first of its spawners that is of the kind and variant; others stay bare.</summary>
    public static void SelectSpwanpointType(ESpawnerDataType type, int subIndex)
    {
        foreach (var scene in SceneManager.Instance.Scenes)
        {
            (scene.spawnpointIndex, scene.bSpawnPortal) = (-1, false);
        }

        SceneManager.Instance.Scenes.ForEach(scene => SetSpwanpointTypeSingle(scene, type, subIndex, false));
    }

    /// <summary>The first spawner of a kind and variant, without a draw.</summary>
    /// <param name="subIndex">-1 for any.</param>
    public static void SetSpwanpointTypeSingle(Scene scene, ESpawnerDataType type, int subIndex, bool bOutPutError)
    {
        var index = Array.FindIndex(scene.sceneData.spawnDatas, spawner => spawner.type == type && (subIndex == -1 || spawner.spawnerSubIndex == subIndex));
        if (index >= 0)
        {
            (scene.spawnpointIndex, scene.spawnpointSubIndex) = (index, subIndex);
        }
        else if (scene.spawnpointIndex == -1 && bOutPutError)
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
