/*
 * Turns the lines of a room into its scene data. Compile first reads all lines in order, which
 * fills the lists of this object, and only then settles what depends on several lines: triggers,
 * furnishings and the points of each spawner. A mistake is reported to the context and reading
 * goes on with a substitute value, so the result counts only if no error was added. The lists are
 * never emptied, so an object serves for a single call of Compile. Doors and Grounds are complete
 * once it has returned.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using GameLogic;
using Lockstead;

namespace Gravenmoor.Content.Rooms;

/// <summary>Makes the scene data of one room out of its lines.</summary>
/// <remarks>Told in parts: what stands in the room here, what appears there in Points.</remarks>
public sealed partial class RoomCompiler(ContentContext context, RoomSource room, RoomReferences references)
{
    /// <summary>The unit stands only in that variant of the room.</summary>
    private const string Variant = "variant";

    /// <summary>It is there only when the room is furnished so: a kind of room, the number of a furnishing, or both as in Challenge:2.</summary>
    private const string Furnishing = "in";

    /// <summary>The unit sets off those at these letters.</summary>
    private const string Triggers = "triggers";

    private readonly List<SceneUnitData> units = [];
    private readonly List<SpawnerGroupItemData> zones = [];
    private readonly List<SpawnerData> spawners = [];
    /// <summary>
    /// Stays null until a raid line is read, and a second such line replaces the first.
    /// </summary>
    private SceneSpawnpointData[] raid;

    /// <summary>Numbers of the units at each letter.</summary>
    private readonly Dictionary<char, List<int>> unitsAt = [];

    /// <summary>Units that set off others, which may stand in later lines.</summary>
    private readonly List<(SceneUnitData Unit, string Letters)> triggers = [];

    /// <summary>Lines that belong to a furnishing.</summary>
    private readonly List<(RoomLine Line, ESpawnerDataType Kind, int Number)> furnished = [];

    /// <summary>Letters that are another ground than the usual one.</summary>
    public Dictionary<char, int> Grounds { get; } = [];

    /// <summary>
    /// One entry for each place of a door's letter, counted in letters of the map and not in scene
    /// units.
    /// </summary>
    public List<(int Column, int Row, Direction Direction)> Doors { get; } = [];

    /// <summary>Letters that a line explains.</summary>
    private HashSet<char> Known { get; } = [RoomSource.Wall, RoomSource.Floor];

    public SceneData Compile()
    {
        var data = new SceneData
        {
            scenename = RoomFlowCommon.ScenePrefix + room.Name,
            hasRoom = room.Height > 0,
            useSwitchDoor = true,
        };
        // The line with the name goes through the same reading, so that stray words in it are
        // reported too.
        foreach (var line in room.Lines.Prepend(room.NameLine))
        {
            // A line that has already failed may have been left before its last words were read.
            // Only a line without a new error is therefore searched for words that nobody asked
            // for.
            var errors = context.Errors;
            Read(data, line);
            if (context.Errors == errors && line.Unread.FirstOrDefault() is { } word)
            {
                Wrong(line, $"\"{word}\" means nothing here");
            }
        }

        // Has to wait until all units have their numbers. If units 4 and 5 stand at b and unit 9
        // at c, "triggers=b,c" becomes the values 4, 5 and 9. A letter without units adds nothing.
        foreach (var (unit, letters) in triggers)
        {
            var numbers = letters.Split(',').SelectMany(letter => unitsAt.GetValueOrDefault(letter[0], [])).Select(static number => number.ToString());
            unit.data = [.. unit.data, new PrefabSceneData { dataName = nameof(PrefabDataTouchTrigger.triggableObjectSceneID), dataValue = [.. numbers] }];
        }

        foreach (var (line, kind, number) in furnished)
        {
            // Invalid stands for every kind and -1 for every number. "in=Challenge:2" thus needs a
            // Challenge spawner with the number 2, while "in=Challenge" takes one with any number.
            // A spawner line without a number has 0.
            if (!spawners.Exists(spawner => (kind is ESpawnerDataType.Invalid || kind == spawner.type) && (number is -1 || number == spawner.spawnerSubIndex)))
            {
                Wrong(line, "no spawner furnishes the room so");
            }
        }

        data.units = [.. units];
        // A room without a map keeps its units and whatever the lines wrote into data directly,
        // but gets no map, box or spawners.
        if (room.Height == 0)
        {
            return data;
        }

        // Uses the same two wildcards as the check above. A point that suits several spawners is
        // listed in each of them as the same object, so a change to it would show in all.
        foreach (var spawner in spawners)
        {
            spawner.spawnPoints = [.. points.Where(point => point.Kind is ESpawnerDataType.Invalid || point.Kind == spawner.type)
                .Where(point => point.Number is -1 || point.Number == spawner.spawnerSubIndex).Select(static point => point.Data)];
        }

        data.mapData = RoomMap.Describe(room);
        data.roomBoxData = new BoxCollider2DData { isTrigger = true, layer = GameManager.SceneVolumeLayer, size = RoomGrid.Size(room.Width, room.Height) };
        // Null, not an empty group, says that there are no zones and no raid; RoomChecks relies on
        // being able to tell.
        data.commonSpawnerGroup = zones.Count == 0 && raid == null ? null : new CommonSpawnerGroup { spawnerGroupItemDatas = [.. zones], raidSpawnerPoints = raid };
        data.spawnDatas = [.. spawners];
        // Known is complete only after all lines have been read.
        CheckLetters();
        return data;
    }

    private void Read(SceneData data, RoomLine line)
    {
        switch (line[0])
        {
            case "room":
                break;
            case "type":
                data.roomType = Name<RoomType>(line, line[1]);
                break;
            case "ground":
                ReadGround(line);
                break;
            case "door":
                ReadDoor(line);
                break;
            case "unit":
                ReadUnit(line);
                break;
            // Asking for the name marks it as read. Without that, Compile would report it as a
            // word that means nothing.
            case "zone":
                // Its name is for whoever reads the room.
                _ = line[1];
                zones.Add(new SpawnerGroupItemData { monsterSpawnPoints = ReadMonsters(line), weight = 1 });
                break;
            case "raid":
                raid = ReadMonsters(line);
                break;
            case "wave":
                AddWave(data, line);
                break;
            case "groups":
                AddGroups(data, line);
                break;
            case "rift" or "chunk" or "monster" or "chest" or "loot" or "card" or "relic" or "slot":
                ReadPoints(line);
                break;
            case "spawner":
                ReadSpawner(line);
                break;
            case "rooms":
                ReadRooms(data, line);
                break;
            case "candidate":
                data.relicCandidates = [.. data.relicCandidates ?? [], new RelicConfigItem { prefabPath = Template(line, 1), weight = Number(line, line[2]) }];
                break;
            case "question":
                data.questionRoom = true;
                break;
            case "extension":
                data.extensions = [.. line.From(1).Select(word => Number(line, word))];
                break;
            case "variants":
                data.portalRelpaceDatas = [.. line.From(1).Select(word => new PortalRelpace { portalRelpaceIndex = Number(line, word) })];
                break;
            default:
                Wrong(line, $"\"{line[0]}\" begins no line of a room");
                break;
        }
    }

    /// <summary>"spawner KIND NUMBER difficulty=Hard": a way to furnish the room. The floor draws one of those that suit it.</summary>
    private void ReadSpawner(RoomLine line) => spawners.Add(new SpawnerData
    {
        type = Name<ESpawnerDataType>(line, line[1]),
        spawnerSubIndex = line[2] is { } number ? Number(line, number) : 0,
        gameDifficulty = Difficulty(line, GameDifficulty.DifficultyNone),
    });

    /// <summary>"rooms NAME NAME": a floor written by hand.</summary>
    private void ReadRooms(SceneData data, RoomLine line)
    {
        // Several such lines add up. The prefix belongs to the scene names only; the files looked
        // for below lie beside this room's file and go without it.
        data.subScenes = [.. data.subScenes ?? [], .. line.From(1).Select(static name => RoomFlowCommon.ScenePrefix + name)];
        foreach (var name in line.From(1).Where(name => !File.Exists(Path.Combine(Path.GetDirectoryName(room.File), name + ".txt"))))
        {
            Wrong(line, $"there is no room {name}");
        }
    }

    private void ReadGround(RoomLine line)
    {
        var symbol = Symbol(line, line[1]);
        // Looks the id up by its name. Find gives 0 when none matches, so 0 can't serve as the id
        // of a ground.
        var id = references.Grounds.objects.Keys.Find(id => references.Grounds.objects[id].name == line[2]);
        if (id == 0)
        {
            Wrong(line, $"there is no ground {line[2]}");
        }

        Grounds[symbol] = id;
    }

    /// <summary>A doorway is a door and a piece of wall that can take its place.</summary>
    private void ReadDoor(RoomLine line)
    {
        var direction = Name<Direction>(line, line[2]);
        // "door D down gate" places doors/gate_down and doors/gate_down_wall at each D. The word
        // for the direction goes into the template names as it is written, although its reading as
        // a Direction ignores case.
        foreach (var place in room.Places(Symbol(line, line[1])))
        {
            Doors.Add((place.Column, place.Row, direction));
            AddUnit(line, place, $"doors/{line[3]}_{line[2]}");
            AddUnit(line, place, $"doors/{line[3]}_{line[2]}_wall");
        }
    }

    /// <summary>"unit - TEMPLATE" stands at the origin, for a room without a map.</summary>
    private void ReadUnit(RoomLine line)
    {
        // Such a unit has no letter, so no trigger can name it.
        if (line[1] == "-")
        {
            AddUnit(line, null, line[2]);
            return;
        }

        foreach (var place in room.Places(Symbol(line, line[1])))
        {
            AddUnit(line, place, line[2]);
        }
    }

    private void AddUnit(RoomLine line, (int Column, int Row)? place, string template)
    {
        // Nothing is added for an unknown template. Later code can therefore look up the
        // prefabHash of any unit without a test.
        if (template == null || !references.Templates.prefabs.TryGetValue(template, out var record))
        {
            Wrong(line, $"there is no template {template}");
            return;
        }

        var position = place is var (column, row) ? RoomGrid.Center(room, column, row) : LSVector2.zero;
        var (variant, letters) = (line.Option(Variant), line.Option(Triggers));
        // Read even if the line names a variant, so that the furnishing is still checked against
        // the spawners.
        var (kind, number) = ReadFurnishing(line);
        // Numbers start at 1 and follow the order in which units are added, so moving a line
        // changes them. In a unit with "variant=" the spawnerSubIndex holds the number of the
        // variant, otherwise that of the furnishing. Options that aren't among the three named
        // ones are taken as changes to fields of the template.
        var unit = new SceneUnitData
        {
            sceneID = units.Count + 1,
            prefabHash = template,
            transform = TransformData.At(position),
            isPortalReplace = variant != null,
            spawnerDataType = kind,
            spawnerSubIndex = variant == null ? number : Number(line, variant),
            data = [.. line.Options(Variant, Furnishing, Triggers).SelectMany(option => Override(line, record, option.Name, option.Value))],
        };
        units.Add(unit);
        // The letter has passed through Symbol before there could be a place, so its first
        // character exists.
        if (place != null)
        {
            unitsAt.TryAdd(line[1][0], []);
            unitsAt[line[1][0]].Add(unit.sceneID);
        }

        if (letters != null)
        {
            // Called for its effects: it reports letters that aren't on the map and marks the
            // others as known. The numbers are looked up later, in Compile.
            Array.ForEach(letters.Split(','), letter => Symbol(line, letter));
            triggers.Add((unit, letters));
        }
    }

    /// <summary>The kind and number of the furnishing that a line belongs to; Invalid and -1 for all.</summary>
    private (ESpawnerDataType Kind, int Number) ReadFurnishing(RoomLine line)
    {
        if (line.Option(Furnishing) is not { } text)
        {
            return (ESpawnerDataType.Invalid, -1);
        }

        // "Challenge" gives Challenge and -1, "2" gives Invalid and 2, "Challenge:2" gives
        // Challenge and 2. A first part that is empty counts as a kind, so that Name reports it.
        var parts = text.Split(':', 2);
        var hasKind = !char.IsAsciiDigit(parts[0].FirstOrDefault());
        var kind = hasKind ? Name<ESpawnerDataType>(line, parts[0]) : ESpawnerDataType.Invalid;
        var number = hasKind && parts.Length == 1 ? -1 : Number(line, parts[^1]);
        // Kept because the spawner that suits it may stand in a later line.
        furnished.Add((line, kind, number));
        return (kind, number);
    }

    private GameDifficulty Difficulty(RoomLine line, GameDifficulty usual) =>
        line.Option("difficulty") is { } text ? Name<GameDifficulty>(line, "Difficulty" + text) : usual;

    /// <summary>"field=value" changes a field of the template; "at-boss=b" says where the boss appears.</summary>
    private IEnumerable<PrefabSceneData> Override(RoomLine line, PrefabData record, string field, string value)
    {
        // No field of this name is looked up; the word is short for the two position fields,
        // filled from the centre of the letter. If the letter occurs several times, its first
        // place counts.
        if (field == "at-boss")
        {
            var place = room.Places(Symbol(line, value)).FirstOrDefault((-1, -1));
            if (place.Item1 < 0)
            {
                Wrong(line, $"{value} is not on the map");
            }

            var point = RoomGrid.Center(room, place.Item1, place.Item2);
            yield return new PrefabSceneData { dataName = nameof(PrefabDataBossTrigger.bossSpawnPositionX), dataValue = [point.x.ToString()] };
            yield return new PrefabSceneData { dataName = nameof(PrefabDataBossTrigger.bossSpawnPositionY), dataValue = [point.y.ToString()] };
            yield break;
        }

        // Commas separate several values: "a,b" becomes two entries. The change is handed on even
        // if a test below refuses it, since the error is counted by then.
        var change = new PrefabSceneData { dataName = field, dataValue = value.Split(',') };
        // GetField finds public fields only. A field that refers to monsters is tested for an
        // existing id; for the others it is enough that the text converts.
        if (record.GetType().GetField(field) is not { } changed)
        {
            Wrong(line, $"{record.GetType().Name} has no field {field}");
        }
        else if (changed.GetCustomAttribute<RefAttribute>()?.database == typeof(MonsterDatabase))
        {
            Record(line, references.Monsters, value);
        }
        else if (!CanTake(record, change))
        {
            Wrong(line, $"\"{value}\" is no {changed.FieldType.Name}");
        }

        yield return change;
    }

    private static bool CanTake(PrefabData record, PrefabSceneData change)
    {
        try
        {
            // Tries the change on a fresh object of the same type, because applying it to the
            // record would alter the template for every later use. Only exceptions that speak of
            // an unsuitable value mean no; others pass through.
            DataOverride.Apply((PrefabData)Activator.CreateInstance(record.GetType()), change);
            return true;
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            return false;
        }
    }

    /// <summary>"zone NAME a,b=Common c=Sniper": who appears at which letters.</summary>
    private SceneSpawnpointData[] ReadMonsters(RoomLine line)
    {
        // Works like AddWave, but an option names a sub type and not a monster. Which monster
        // stands there is left to the battle groups, whose waves RoomChecks counts against these
        // places.
        var places = new List<SceneSpawnpointData>();
        foreach (var (letters, kind) in line.Options())
        {
            var subType = Name<EMonsterSubType>(line, kind);
            foreach (var letter in letters.Split(','))
            {
                foreach (var (column, row) in room.Places(Symbol(line, letter)))
                {
                    places.Add(new SceneSpawnpointMonsterData
                    {
                        type = ESpawnPointType.Monster,
                        spawnTime = ESpawnTime.SceneActived,
                        position = RoomGrid.Center(room, column, row),
                        monsterSubType = subType,
                    });
                }
            }
        }

        return [.. places];
    }

    private char Symbol(RoomLine line, string word)
    {
        // Covers a missing word and one of several characters as well as a letter that isn't on
        // the map. The caller gets a null character and goes on, while the error is counted.
        if (word is not { Length: 1 } || !room.Places(word[0]).Any())
        {
            Wrong(line, $"\"{word}\" is no letter of the map");
            return '\0';
        }

        // Only letters that pass are noted, and CheckLetters later reports those on the map that
        // no line has named.
        Known.Add(word[0]);
        return word[0];
    }

    private int Number(RoomLine line, string word)
    {
        // Accepts a sign and digits in the same way under every system language; spaces,
        // separators and values beyond the range of int are refused. The result is then 0.
        if (!int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
        {
            Wrong(line, $"\"{word}\" is no number");
        }

        return number;
    }

    private T Name<T>(RoomLine line, string word) where T : struct, Enum
    {
        // Compares with the names first because Enum.Parse alone would also accept a number such
        // as "7", even if no member has that value.
        if (Array.Find(Enum.GetNames<T>(), name => name.Equals(word, StringComparison.OrdinalIgnoreCase)) is { } name)
        {
            return Enum.Parse<T>(name);
        }

        Wrong(line, $"\"{word}\" is none of {string.Join(", ", Enum.GetNames<T>())}");
        return default;
    }

    private void CheckLetters()
    {
        for (var row = 0; row < room.Height; row++)
        {
            // Reports each place of an unknown letter, not each letter once, so that every faulty
            // row is pointed at.
            foreach (var letter in room.Map[row].Where(letter => !Known.Contains(letter)))
            {
                context.Error(room.File, room.MapLine + 1 + row, $"no line says what '{letter}' is");
            }
        }
    }

    private void Wrong(RoomLine line, string problem) => context.Error(room.File, line.Number, problem);
}
