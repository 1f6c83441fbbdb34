/*
 * Lays the floor out for consecutive seeds and writes a header, then a row for each seed.
 * WriteStatistics resets, generates and then reads the result, the description and the rooms back
 * from this same object, so a row has to be written before the next seed starts. For layouts that
 * succeed, DescribeFurniture adds counts of units, which FindUnits picks by how the layout set up
 * each scene.
 */
using System.IO;
using System.Linq;

namespace GameLogic;

/// <summary>For designers: what many layouts of a floor come to, a line each, in columns parted by tabs.</summary>
public partial class RoomFlow
{
    private const int longestRoom = 4;

    /// <summary>Lays the floor out once for each seed and writes how it went.</summary>
    /// <param name="isFullest">With as many special rooms as the floor can ever want.</param>
    /// <returns>How many layouts keep all bounds.</returns>
    public int WriteStatistics(TextWriter file, int firstSeed, int seeds, bool isFullest)
    {
        file.WriteLine(string.Join('\t', ["seed", "succeed", "describe", .. GetBaseNames().Select(static name => name[ScenePrefix.Length..]),
            "total_rooms", .. Enumerable.Range(1, longestRoom).Select(static length => $"s{length}类型房间总数"), "面积和",
            "portals", "elite_fights", "things_in_secret_rooms"]));
        var successes = 0;
        for (var i = 0; i < seeds; i++)
        {
            ResetSeed();
            // The mask clears the sign bit, so a sum that overflows still gives a seed of 0 or
            // more: int.MaxValue + 1 wraps to int.MinValue and becomes 0.
            DoGenerateMap((firstSeed + i) & int.MaxValue, isFullest);
            successes += GetGenerateResult() == GenerateResult.Success ? 1 : 0;
            var rooms = GetAllRooms();
            // Cells keep the header's order. A failed layout gets no furniture cells, so its row
            // ends three columns early, after the sum of lengths.
            file.WriteLine(string.Join('\t', [$"{ChosenSeed}", $"{GetGenerateResult()}", lastGenerateDescribe,
                .. GetBaseNames().Select(name => $"{rooms.Count(room => room.baseName == name)}"), $"{rooms.Count}",
                .. Enumerable.Range(1, longestRoom).Select(length => $"{rooms.Count(room => room.roomLength == length)}"), $"{rooms.Sum(static room => room.roomLength)}",
                .. DescribeFurniture(rooms)]));
        }

        return successes;
    }

    /// <summary>What makes a floor worth exploring. Only layouts that keep all bounds are furnished.</summary>
    private string[] DescribeFurniture(List<RoomFlowTile> rooms)
    {
        if (GetGenerateResult() != GenerateResult.Success)
        {
            return [];
        }

        var scenes = rooms.ConvertAll(static room => room.relevanceSceneSimple);
        var secrets = scenes.FindAll(static scene => scene.isSecret).SelectMany(FindUnits);
        // The first two numbers count rooms, so two relic portals in one room make 1; the third
        // counts single units.
        return [$"{scenes.Count(static scene => FindUnits(scene).Exists(static unit => unit is PrefabDataRelicPortal))}", $"{scenes.Count(HasElites)}",
            $"{secrets.Count(static unit => unit is not (PrefabDataRelicPortal or PrefabDataP2PPortal))}"];
    }

    /// <summary>Kings have no elites.</summary>
    private bool HasElites(SceneSimple scene)
    {
        var groups = SceneManager.Instance.GetSceneData(scene.name).spawnBattleZoneData?.spanwDifficultys.Values.SelectMany(static levels => levels.spawnlevels.Values.SelectMany(static level => level.groups));
        // Without battle zone data, groups is null and the last test passes; with data but no
        // groups, All is true and the room does not count.
        return scene.SpawnerDataType == ESpawnerDataType.Challenge && FindBattleLine(GetShareOfWay(scene.depth + scene.parentDepth))?.eliteWeight > 0
            && groups?.All(static id => BattleGroupDatabase.Instance.Get(id).batches.All(static batch => batch.items.All(static item => MonsterDatabase.Instance.Get(item.monsterID).eliteID == 0))) != true;
    }

    private static List<PrefabData> FindUnits(SceneSimple scene)
    {
        var data = SceneManager.Instance.GetSceneData(scene.name);
        // The first entry alone decides; null or an empty list gives -1.
        var variant = data.portalRelpaceDatas is [var first, ..] ? first.portalRelpaceIndex : -1;
        return Array.FindAll(data.units, unit => SceneManager.BelongsTo(unit, scene.bSpawnPortal, variant, scene.SpawnerDataType, scene.spawnpointSubIndex))
            .Select(static unit => PrefabDataManager.Instance.GetPrefaData(unit.prefabHash)).ToList();
    }

    /// <summary>
    /// Copies share a base name, so Distinct leaves them one column. Header and rows each enumerate
    /// this anew and line up only while names and order stay the same.
    /// </summary>
    private IEnumerable<string> GetBaseNames() => stableTileDict.Values.Concat(switchTileDict.Values).Select(static tile => tile.baseName).Distinct();
}
