namespace GameLogic;

/// <summary>Who of a wave appears where.</summary>
public partial class SceneSpawnpointBatchSpawner
{
    private const int nobody = int.MaxValue;
    private const float maxStagger = 0.5f;

    /// <summary>Empty places of this wave that somebody has moved to.</summary>
    private readonly List<SceneSpawnpointData> filled = [];

    /// <summary>Hands the wave's monsters out to the places, in random order: first to those made for them, then to the rest.</summary>
    private static void DoSpawnOneBatch(SceneSpawnpointData[] points, BattleGroupBatchWarp wave)
    {
        if (wave.items == null || points is not { Length: > 0 })
        {
            return;
        }

        var left = new List<SceneSpawnpointMonsterData>();
        foreach (var point in points)
        {
            var place = (SceneSpawnpointMonsterData)point;
            place.monsterID = nobody;
            left.Add(place);
        }

        var shuffled = new List<SceneSpawnpointMonsterData>();
        while (left.Count > 0)
        {
            var index = LSRandom.Range(0, left.Count);
            shuffled.Add(left[index]);
            left.RemoveAt(index);
        }

        shuffled.ForEach(place => place.monsterID = TakeMonster(place.monsterSubType, wave.items));
        foreach (var place in shuffled)
        {
            if (place.monsterID == nobody && GetSubstitute(place.monsterSubType) is { } other)
            {
                place.monsterID = TakeMonster(other, wave.items);
            }
        }
    }

    /// <summary>Who may appear at a place when nobody made for it is left.</summary>
    public static EMonsterSubType? GetSubstitute(EMonsterSubType place) => place switch
    {
        EMonsterSubType.Common => EMonsterSubType.Sniper,
        EMonsterSubType.Sniper => null,
        EMonsterSubType.Spawner => EMonsterSubType.Station,
        _ => EMonsterSubType.Common,
    };

    private static int TakeMonster(EMonsterSubType subType, List<BattleGroupItemWarp> items)
    {
        var candidates = items.FindAll(item => item.monsterSubType == subType);
        if (candidates.Count == 0)
        {
            return nobody;
        }

        var item = candidates[LSRandom.Range(0, candidates.Count)];
        items.Remove(item);
        return item.monsterID;
    }

    /// <summary>Answers whether anybody is going to appear.</summary>
    private bool DoSpawnMonsterAction(SceneSpawnpointData[] points)
    {
        filled.Clear();
        foreach (var point in points ?? [])
        {
            if (point is not SceneSpawnpointMonsterData place || MonsterDatabase.Instance.Get(place.monsterID) is not { } data)
            {
                continue;
            }

            data = scene.DrawElite(data, spawnTime);
            if (!string.IsNullOrEmpty(data.path))
            {
                spawnedMonsterDict.Add(point, null);
                Appear(point, points, data);
            }
        }

        return spawnedMonsterDict.Count > 0;
    }

    /// <summary>Monsters of the first wave are there when the players come; later ones are announced.</summary>
    private void Appear(SceneSpawnpointData point, SceneSpawnpointData[] points, MonsterData data)
    {
        var position = scene.GetSpawnPointPosition(AwayFromPlayers(point, points).position);
        var delay = LSRandom.Range(0f, maxStagger) + point.delayTime;
        if (currIndex > 0)
        {
            var config = GameConfig.Instance;
            scene.RunLater(delay, () => GameManager.ShowFX(position, scene, config.batchMonsterSpawnFX, LSVector2.zero, 0));
            delay += config.batchMonsterSpawnFXTimeDelay;
        }

        scene.CreateMonsterLater(delay, data, position, spawnTime, monster =>
        {
            if (monster != null)
            {
                spawnedMonsterDict[point] = monster;
            }
            else
            {
                // Nobody comes here, and nobody waits for it.
                spawnedMonsterDict.Remove(point);
                scene.TestClearAgain(position);
            }
        });
    }

    /// <summary>Nobody appears upon a player: he takes another of the wave's places, an empty one or with somebody else.</summary>
    private SceneSpawnpointData AwayFromPlayers(SceneSpawnpointData point, SceneSpawnpointData[] points)
    {
        if (IsAway(point))
        {
            return point;
        }

        var others = Array.FindAll(points, IsAway);
        if (Array.Find(others, other => other is SceneSpawnpointMonsterData { monsterID: nobody } && !filled.Contains(other)) is { } empty)
        {
            filled.Add(empty);
            return empty;
        }

        return others.GetRandom() ?? point;

        bool IsAway(SceneSpawnpointData place) => scene.IsClearOfPlayers(scene.GetSpawnPointPosition(place.position));
    }
}
