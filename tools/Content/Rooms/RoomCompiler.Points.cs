/*
 * Turns the lines about what the battle spawns into data, in two ways. ReadPoints collects single
 * points together with the furnishing they belong to, and Compile hands them to the matching
 * spawners once all lines are read. AddWave and AddGroups write straight into the scene data and
 * create its containers when the first such line comes. Record and Template check ids and names
 * against the references; they report an unknown one and still return a value, so that reading
 * goes on.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;

namespace Gravenmoor.Content.Rooms;

/// <summary>What the battle itself puts into the room: single things, and waves that only this room has.</summary>
public sealed partial class RoomCompiler
{
    /// <summary>
    /// Waits here until the end because a spawner line may follow the points that it is to receive.
    /// </summary>
    private readonly List<(SceneSpawnpointData Data, ESpawnerDataType Kind, int Number)> points = [];

    /// <summary>"monster B 125 when=SceneActived": one point for each place of the letter.</summary>
    private void ReadPoints(RoomLine line)
    {
        // Read once for the line, so all its points share one furnishing and Compile looks for its
        // spawner once.
        var (kind, number) = ReadFurnishing(line);
        var time = line.Option("when") is { } text ? Name<ESpawnTime>(line, text) : ESpawnTime.Loaded;
        if (time == ESpawnTime.SceneCleaned)
        {
            Wrong(line, "nothing appears when a room is cleared; CleanRoomDrop tells what it leaves");
        }

        foreach (var (column, row) in room.Places(Symbol(line, line[1])))
        {
            // A new object for each letter, since the position is written into it; a shared one
            // would put all the points at the last place.
            var point = MakePoint(line);
            point.position = RoomGrid.Center(room, column, row);
            point.spawnTime = time;
            points.Add((point, kind, number));
        }
    }

    /// <summary>
    /// The order of the arms decides. The last three serve "loot": "loot c list=12" names drop list
    /// 12, "loot c" leaves the asset open with isFixed false, and "loot c 7" names asset 7.
    /// Likewise "chunk" without a third word must be caught before the arm that looks up a
    /// template.
    /// </summary>
    private SceneSpawnpointData MakePoint(RoomLine line) => line[0] switch
    {
        "rift" => new SceneSpawnpointData { type = ESpawnPointType.Rift },
        "chunk" when line[2] == null => new SceneSpawnpointChunkData { type = ESpawnPointType.Chunk, isFixed = false },
        "chunk" => new SceneSpawnpointChunkData { type = ESpawnPointType.Chunk, chunkPrefabPath = Template(line) },
        "slot" => new SceneSpawnpointSlotData { type = ESpawnPointType.Slot },
        "relic" => new SceneSpawnpointRelicData { type = ESpawnPointType.Relic, relicPrefabPath = Template(line) },
        "monster" => new SceneSpawnpointData { type = ESpawnPointType.MonsterByID, dataID = Record(line, references.Monsters, line[2]) },
        "chest" => new SceneSpawnpointData { type = ESpawnPointType.Chest, dataID = Record(line, references.Chests, line[2]) },
        "card" => new SceneSpawnpointAssetData { type = ESpawnPointType.UpgradeCard, dataID = Record(line, references.Chips, line[2]) },
        _ when line.Option("list") is { } list => new SceneSpawnpointAssetData { type = ESpawnPointType.DropListAsset, dataID = Record(line, references.DropLists, list) },
        _ when line[2] == null => new SceneSpawnpointAssetData { type = ESpawnPointType.Asset, isFixed = false },
        _ => new SceneSpawnpointAssetData { type = ESpawnPointType.Asset, dataID = Record(line, references.Assets, line[2]) },
    };

    /// <summary>"wave a=11 b,c=12": who appears where, in the order of these lines. A room with waves of its own is given no battle group.</summary>
    private void AddWave(SceneData data, RoomLine line)
    {
        var places = new List<SceneSpawnpointData>();
        foreach (var (letters, id) in line.Options())
        {
            var monster = Record(line, references.Monsters, id);
            // With each letter once on the map, "a=11 b,c=12" gives three points with the monsters
            // 11, 12 and 12.
            places.AddRange(letters.Split(',').SelectMany(letter => room.Places(Symbol(line, letter))).Select(place => new SceneSpawnpointMonsterData
            {
                type = ESpawnPointType.Monster,
                spawnTime = ESpawnTime.SceneActived,
                position = RoomGrid.Center(room, place.Column, place.Row),
                monsterID = monster,
            }));
        }

        var waves = (data.spawnMonsterZoneData ??= new SpawnMonsterZoneData()).spawnMonsterZoneCollectionDatas;
        // All waves are filed under DifficultyEasy. The first wave line creates the entry and
        // later ones find it.
        if (!waves.TryGetValue(GameDifficulty.DifficultyEasy, out var all))
        {
            waves.Add(GameDifficulty.DifficultyEasy, all = new SpawnMonsterZoneCollectionData { spawnMonsterZoneItemDatas = [] });
        }

        // Each line adds one item at the end, with all its places in a single group, so the order
        // of the lines becomes the order of the items.
        all.spawnMonsterZoneItemDatas = [.. all.spawnMonsterZoneItemDatas, new SpawnMonsterZoneItemData { spawnerGroupItemData = new SpawnerGroupItemData { monsterSpawnPoints = [.. places], weight = 1 } }];
    }

    /// <summary>"groups Normal 901 902 difficulty=Hard": the battle groups of the room where a floor chooses none for it.</summary>
    private void AddGroups(SceneData data, RoomLine line)
    {
        // Without "difficulty=" the groups go under DifficultyEasy. The line in the summary files
        // 901 and 902 under DifficultyHard and there under the level Normal.
        var difficulties = (data.spawnBattleZoneData ??= new SpawnBattleZoneData()).spanwDifficultys;
        var difficulty = Difficulty(line, GameDifficulty.DifficultyEasy);
        if (!difficulties.TryGetValue(difficulty, out var levels))
        {
            difficulties.Add(difficulty, levels = new SpawnBattleZoneLevels());
        }

        var groups = line.From(2).Select(word => Record(line, references.BattleGroups, word));
        levels.spawnlevels.Add(Name<BattleLevel>(line, line[1]), new SpawnBattleZoneCollection { groups = [.. groups] });
    }

    /// <summary>
    /// Returns the parsed number even if no record has it, and 0 if the word is missing or no
    /// number. The counted error is what tells that the value is of no use, so callers don't test
    /// it.
    /// </summary>
    private int Record<T>(RoomLine line, DataCollection<T> database, string id) where T : class, IDatabaseItem
    {
        if (!int.TryParse(id, out var number) || !database.objects.ContainsKey(number))
        {
            Wrong(line, $"there is no {typeof(T).Name} {id}");
        }

        return number;
    }

    /// <summary>
    /// The name stands in the third word except for "candidate", which passes 1.
    /// </summary>
    private string Template(RoomLine line, int word = 2)
    {
        if (line[word] == null || !references.Templates.prefabs.ContainsKey(line[word]))
        {
            Wrong(line, $"there is no template {line[word]}");
        }

        return line[word];
    }
}
