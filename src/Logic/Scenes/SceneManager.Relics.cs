namespace GameLogic;

/// <summary>Machines and chests in the slots of rooms: on floors that are written by hand.</summary>
public partial class SceneManager
{
    /// <summary>What may stand in the slots of a relic room.</summary>
    public List<RelicConfigItem> relicCandidates { get; } = [];

    /// <summary>Fills the slots of a relic or chest room by chance. The last one placed is answered, none in other rooms.</summary>
    public DungeonUnit ConfirmSceneRelic(Scene scene)
    {
        if (scene.spawnPointsList.Count == 0 || (scene.SpawnerDataType != ESpawnerDataType.Relic && !scene.IsChestRoom))
        {
            return null;
        }

        DungeonUnit placed = null;
        foreach (var point in scene.CurrSpawnPoints)
        {
            if (point.type == ESpawnPointType.Slot && (scene.IsChestRoom ? DrawChest() : DrawMachine()) is { } path)
            {
                placed = scene.KeepResetable(path, scene.GetSpawnPointPosition(point.position));
            }
        }

        return placed;
    }

    private string DrawMachine() => relicCandidates.Count == 0
        ? null
        : relicCandidates[MethodExtension.RandomIntdexByWeight([.. relicCandidates.ConvertAll(static item => (FP)item.weight)])].prefabPath;

    private static string DrawChest() => GameConfig.CurrentRelicGeneration is { LevelChestPrefabPaths.Count: > 0 } relics
        ? relics.LevelChestPrefabPaths[new WeightRandom([.. relics.LevelChestWeights]).Random()]
        : null;
}
