/*
 * Finds battle groups for a room by level, difficulty and size, and hands their waves to
 * MonsterBatchSpawn. SpawnSpecificGroup and GenerateBattleZoneSpawnEx both come in through
 * FindBattleGroups, which builds the filter for GenerateBattleZoneSpawn. That takes one group for
 * a raid, or one for each zone, from TakeGroup, and AddBatches turns the group into waves.
 */
namespace GameLogic;

/// <summary>Fights for which the floor chose no battle group: the room looks for one that suits its level.</summary>
public partial class Scene
{
    /// <summary>
    /// The searches in FindOwnGroups wrap around by these counts, which works for enum values that
    /// run from 0 without gaps.
    /// </summary>
    private static readonly int difficulties = Enum.GetValues<GameDifficulty>().Length;
    private static readonly int levels = Enum.GetValues<BattleLevel>().Length;

    /// <summary>Starts a fight against a given group; 0 takes any that suits.</summary>
    public void SpawnSpecificGroup(int battleSpecificGroup)
    {
        FindBattleGroups(ESpawnTime.SceneActived, battleSpecificGroup);
        MonsterBatchSpawn.UpdateSpawnBatch();
    }

    /// <summary>
    /// Builds the filter from the room and the current game level; a raid replaces the selected
    /// battle level.
    /// </summary>
    private void FindBattleGroups(ESpawnTime time, int battleSpecificGroup = 0)
    {
        var level = BattleData.Instance.GetGameLevelDataInfo();
        GenerateBattleZoneSpawn(time, battleSpecificGroup, new BattleGroupFilter
        {
            battleLevel = time == ESpawnTime.Raid ? BattleLevel.Raid : selectedBattleLevel,
            battleFloor = battleFloor,
            gameDifficulty = level.gameDifficulty,
            roomSize = roomLength,
            chapter = level.chapter,
            episode = level.episode,
        });
    }

    public void GenerateBattleZoneSpawn(ESpawnTime time, int battleSpecificGroup, BattleGroupFilter filter)
    {
        // Old waves go first, so a room without zones ends up with none.
        MonsterBatchSpawn.ClearBatchs();
        if (Zones is not { } zones)
        {
            return;
        }

        if (filter.battleLevel == BattleLevel.Raid)
        {
            AddBatches(TakeGroup(battleSpecificGroup, filter, BattleLevel.Raid), filter.battleLevel, sceneData.commonSpawnerGroup.raidSpawnerPoints, time);
            return;
        }

        // Null leaves all zones at the filter's level; otherwise each zone takes one entry out of
        // the mix, so that none is dealt twice.
        var mixed = DrawMix(filter.battleLevel, zones.Length);
        foreach (var zone in zones)
        {
            var level = filter.battleLevel;
            if (mixed != null)
            {
                var index = LSRandom.Range(0, mixed.Count);
                level = mixed[index];
                mixed.RemoveAt(index);
            }

            AddBatches(TakeGroup(battleSpecificGroup, filter, level), filter.battleLevel, zone.monsterSpawnPoints, time);
        }
    }

    /// <summary>The levels that are dealt out to the zones where the floor mixes them; none where all fight at the same.</summary>
    private static List<BattleLevel> DrawMix(BattleLevel level, int zones)
    {
        if (ScaleBattleController.Instance?.Data.scaleBattleData.TryGetValue(level, out var scales) != true || scales.GetRoomScaleData(zones) is not { Count: > 0 } mixes)
        {
            return null;
        }

        var mix = mixes[LSRandom.RandomByWeight([.. mixes.ConvertAll(entry => entry.weight)])];
        // The mix must hold one level for each zone, or the dealing would run out or leave some
        // over.
        if (mix.roomLevels.Length != zones)
        {
            Log.Info($"scale battle size error {mix.roomLevels.Length} {zones}");
            return null;
        }

        return [.. mix.roomLevels];
    }

    private BattleGroupData TakeGroup(int battleSpecificGroup, BattleGroupFilter filter, BattleLevel level)
    {
        // A given id beats the room's own groups, and those beat the general search; an unknown id
        // gives an empty list.
        var groups = battleSpecificGroup != 0
            ? BattleGroupDatabase.Instance.Get(battleSpecificGroup) is { } given ? [given] : []
            : sceneData.spawnBattleZoneData?.spanwDifficultys.Count > 0
            ? FindOwnGroups(filter.gameDifficulty, level)
            : BattleGroupManager.Instance.GetBattleGroupDatas(new BattleGroupFilter
            {
                battleLevel = level,
                battleFloor = filter.battleFloor,
                gameDifficulty = filter.gameDifficulty,
                roomSize = filter.roomSize,
                chapter = filter.chapter,
                episode = filter.episode,
            });
        var group = groups.GetRandom();
        // The first two sources build their list for this call, so there the removal does not
        // carry over to the next zone.
        groups.Remove(group);
        return group;
    }

    /// <summary>The groups that the room itself names: of this difficulty or the next one below, of this level or the next one below.</summary>
    private List<BattleGroupData> FindOwnGroups(GameDifficulty difficulty, BattleLevel level)
    {
        for (var i = 0; i < difficulties; i++)
        {
            // Steps down and wraps: with 4 difficulties and 2 wanted, the order is 2, 1, 0, 3.
            var key = (GameDifficulty)(((int)difficulty - i + difficulties) % difficulties);
            if (!sceneData.spawnBattleZoneData.spanwDifficultys.TryGetValue(key, out var found) || found.spawnlevels.Count == 0)
            {
                continue;
            }

            for (var j = 0; j < levels; j++)
            {
                if (found.spawnlevels.TryGetValue((BattleLevel)(((int)level - j + levels) % levels), out var collection) && collection.groups is { Length: > 0 } ids)
                {
                    return [.. Array.ConvertAll(ids, BattleGroupDatabase.Instance.Get)];
                }
            }

            // The first difficulty with any levels decides; if none of its levels has groups, no
            // other difficulty is tried.
            break;
        }

        return [];
    }
}
