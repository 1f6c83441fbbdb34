/*
 * Tests the compiled data of a room and reports what it finds to the context, going on after an
 * error so that one run can list several. Run is the entry: it takes the scene data, the doors and
 * the set of letters that count as inside, and calls one method for each subject. The checks don't
 * depend on each other and leave the scene data unchanged. Those about places share Center and
 * Contains, which treat a letter of the map as a square in scene units.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;

namespace Gravenmoor.Content.Rooms;

/// <summary>Refuses rooms that could not be played.</summary>
public sealed class RoomChecks(ContentContext context, RoomSource room, RoomReferences references)
{
    /// <summary>Entering players look for the door they came through within this distance.</summary>
    private static readonly FP doorDistance = 5;

    /// <summary>What leads on lies this far behind a door, and still in the room.</summary>
    private static readonly FP doorDepth = 2.3d;

    /// <summary>Players still take what lies so far beyond the floor.</summary>
    private static readonly FP reach = 0.3d;

    /// <summary>
    /// Scene units, not letters of the map. CheckStart tests them in a Starter room only.
    /// </summary>
    private static readonly LSVector2[] startPositions = [new(1, 2), new(3, 2), new(2, 2), new(3, 3)];

    /// <summary>
    /// Taken from the room's name, not from its spawner lines; CheckKind then demands a spawner
    /// that agrees with it.
    /// </summary>
    private readonly ESpawnerDataType kind = RoomFlowCommon.GetSpawnerDataType(room.Name);

    public void Run(SceneData data, IReadOnlyList<(int Column, int Row, Direction Direction)> doors, HashSet<(int Column, int Row)> inside)
    {
        if (RoomFlowCommon.GetRoomLength(data.scenename) is < 1 or > 3)
        {
            Wrong("the third part of the name says how long the room is: s01, s02 or s03");
        }

        // A portal or an entrance among the units exempts the room from the door rules. The lookup
        // needs no test, because RoomCompiler adds a unit only after it has found its template.
        if (!Array.Exists(data.units, unit => references.Templates.prefabs[unit.prefabHash] is PrefabDataP2PPortal or PrefabDataEntrance))
        {
            CheckDoors(doors);
        }

        CheckKind(data);
        CheckStart(inside);
        CheckReach(data, inside);
        CheckTwins(data.units);
        // The group is null when the room has neither zone nor raid lines.
        foreach (var zone in data.commonSpawnerGroup?.spawnerGroupItemDatas ?? [])
        {
            CheckZone(zone.monsterSpawnPoints, inside);
        }

        if (kind == ESpawnerDataType.Rift)
        {
            CheckZone(data.commonSpawnerGroup?.raidSpawnerPoints ?? [], inside);
        }
    }

    private void CheckDoors(IReadOnlyList<(int Column, int Row, Direction Direction)> doors)
    {
        foreach (var door in doors.Where(door => door.Direction == Direction.Down && !HasRoomForPlate(door.Column, door.Row)))
        {
            Wrong("a door in the far wall needs two letters of wall on each side, where its plate hangs", door.Row);
        }

        // A single door at a side puts the whole room under the edge rule, and the rules below for
        // entrance, exit, depth and distance no longer apply.
        if (doors.Any(static door => door.Direction is Direction.Right or Direction.Left))
        {
            CheckDoorsAtEdge(doors);
            return;
        }

        if (kind != ESpawnerDataType.Starter && !doors.Any(door => door.Direction == Direction.Up))
        {
            Wrong("there is no entrance: \"door U up gate\"");
        }

        if (kind is not (ESpawnerDataType.Portal or ESpawnerDataType.Boss) && !doors.Any(door => door.Direction == Direction.Down))
        {
            Wrong("there is no exit: \"door D down gate\"");
        }

        foreach (var (column, row, direction) in doors)
        {
            // Counts the letters between the door and the edge of the map behind it. With 20 rows,
            // an Up door in row 17 has 20 - 17 - 1 = 2, and a Down door in row 2 has 2 as well.
            // The half letter added below measures from the middle of the door.
            var edge = direction == Direction.Up ? room.Height - row - 1 : row;
            if (direction is Direction.Up or Direction.Down && RoomGrid.Units(edge * RoomGrid.CellsPerLetter + RoomGrid.CellsPerLetter / 2) < doorDepth)
            {
                Wrong("a door needs two letters of floor behind it", row);
            }

            // The comparison of tuples keeps a door from being measured against itself. Two doors
            // that are too near each report the other, so the pair gives two errors.
            if (doors.Any(other => other != (column, row, direction) && LSVector2.Distance(Center(other.Column, other.Row), Center(column, row)) < doorDistance))
            {
                Wrong("two doors are nearer than 5 units", row);
            }
        }
    }

    /// <summary>
    /// Looks at the door's own row for wall and at the next row for its absence. For a door in
    /// column 6 these are columns 4, 5, 7 and 8.
    /// </summary>
    private bool HasRoomForPlate(int column, int row) =>
        new[] { -2, -1, 1, 2 }.All(aside => room[column + aside, row] == RoomSource.Wall && room[column + aside, row + 1] != RoomSource.Wall);

    /// <summary>Rooms with doors at their sides join each other directly, in any order.</summary>
    private void CheckDoorsAtEdge(IReadOnlyList<(int Column, int Row, Direction Direction)> doors)
    {
        foreach (var (column, row, direction) in doors)
        {
            // A direction points into the room, so a Right door belongs in the first column and an
            // Up door in the last row.
            var isAtEdge = direction switch
            {
                Direction.Right => column == 0,
                Direction.Left => column == room.Width - 1,
                Direction.Up => row == room.Height - 1,
                _ => row == 0,
            };
            if (!isAtEdge)
            {
                Wrong("a door of a room with doors at its sides stands at the edge that one enters by", row);
            }
        }
    }

    private void CheckKind(SceneData data)
    {
        if (!Array.Exists(data.spawnDatas, spawner => spawner.type == kind))
        {
            Wrong($"a room of this name needs a \"spawner {kind}\"");
        }

        // Either the name or a "type" line can make the room one that needs the altar, so both are
        // asked.
        if ((kind is ESpawnerDataType.Boss or ESpawnerDataType.Portal || data.roomType == RoomType.Boss)
            && !Array.Exists(data.units, unit => references.Templates.prefabs[unit.prefabHash] is PrefabDataBossTrigger))
        {
            Wrong("the room needs an altar, from which the floor is left");
        }
    }

    /// <summary>Players appear at fixed places of the first room.</summary>
    private void CheckStart(HashSet<(int Column, int Row)> inside)
    {
        // For other kinds the loop runs over an empty list.
        foreach (var place in kind == ESpawnerDataType.Starter ? startPositions : [])
        {
            var letter = inside.Any(found => Contains(found, place));
            if (!letter)
            {
                Wrong($"players appear at {place}, where there is no floor");
            }
        }
    }

    /// <summary>A line that was copied: nobody sees that there are two, until he has used one.</summary>
    private void CheckTwins(SceneUnitData[] units)
    {
        // Position alone doesn't make twins: the same template may stand twice in one place if the
        // variant or the furnishing differs. Each group gives one error, however many copies it
        // has.
        var places = units.CountBy(static unit => (unit.prefabHash, unit.transform.position, unit.isPortalReplace, unit.spawnerDataType, unit.spawnerSubIndex));
        foreach (var ((template, _, _, _, _), _) in places.Where(static place => place.Value > 1))
        {
            Wrong($"{template} stands twice in the same place");
        }
    }

    /// <summary>What lies deep in a wall can neither be bought nor taken.</summary>
    private void CheckReach(SceneData data, HashSet<(int Column, int Row)> inside)
    {
        // Units and chest points are brought to the same pair of template and position. A chest
        // point holds only the id of a chest, so its template comes from the chest's record.
        var units = data.units.Select(static unit => (unit.prefabHash, new LSVector2(unit.transform.position.x, unit.transform.position.y)));
        var chests = data.spawnDatas.SelectMany(static spawner => spawner.spawnPoints).Where(static point => point.type == ESpawnPointType.Chest)
            .Select(point => (references.Chests.objects[point.dataID].prefabPath, point.position));
        foreach (var (template, position) in units.Concat(chests))
        {
            // One offset that misses the floor is enough for an error. The margin widens each
            // letter, so a thing may lie slightly inside a wall as long as players reach it.
            if (LaidOut.By(references.Templates.prefabs[template]).Any(place => !inside.Any(letter => Contains(letter, position + place, reach))))
            {
                Wrong($"{template} at {position} lays something into a wall");
            }
        }
    }

    private void CheckZone(SceneSpawnpointData[] points, HashSet<(int Column, int Row)> inside)
    {
        // The cast holds because ReadMonsters, which fills both zones and raid, makes only points
        // of this type.
        var places = points.Cast<SceneSpawnpointMonsterData>().ToArray();
        // Exact equality works here, since the points were placed with the same RoomGrid.Center.
        foreach (var place in places.Where(place => !inside.Any(found => Center(found.Column, found.Row) == place.position)))
        {
            Wrong($"nobody can get to the monsters at {place.position}");
        }

        // Each zone must hold every wave of every group by itself; places in other zones don't
        // count.
        foreach (var (id, group) in references.BattleGroupsOf(room.Name))
        {
            if (group == null)
            {
                Wrong($"the tables give the room the battle group {id}, which is not there");
                continue;
            }

            for (var i = 0; i < group.batches.Length; i++)
            {
                var left = Unplaced(group.batches[i], places.Select(place => place.monsterSubType));
                if (left > 0)
                {
                    Wrong($"wave {i + 1} of battle group {id} has {left} monsters more than a zone has places for them");
                }
            }
        }
    }

    /// <summary>Hands the monsters of a wave out as the battle does.</summary>
    private int Unplaced(BattleGroupBatch wave, IEnumerable<EMonsterSubType> places)
    {
        // One entry for each monster, so that removing one place's match leaves the others of its
        // sub type.
        var monsters = wave.items.SelectMany(item => Enumerable.Repeat(references.Monsters.objects[item.monsterID].monsterSubType, item.count)).ToList();
        // ToList finishes the exact matches before any substitute is tried. Run lazily, a place
        // could give away as a substitute a monster that a later place matches exactly. Take two
        // Common and one Sniper against three Common places: two places find their match and the
        // third is free. If the substitute of Common is Sniper, 0 is returned, otherwise 1.
        var free = places.Where(place => !monsters.Remove(place)).ToList();
        foreach (var place in free)
        {
            if (SceneSpawnpointBatchSpawner.GetSubstitute(place) is { } other)
            {
                monsters.Remove(other);
            }
        }

        return monsters.Count;
    }

    private LSVector2 Center(int column, int row) => RoomGrid.Center(room, column, row);

    /// <summary>
    /// Compares each axis with half the side of a letter. A point exactly on the border counts as
    /// outside, and a margin moves that border outwards on all four sides.
    /// </summary>
    private bool Contains((int Column, int Row) letter, LSVector2 point, FP margin = default)
    {
        var distance = point - Center(letter.Column, letter.Row);
        var half = RoomGrid.Units(RoomGrid.CellsPerLetter) / 2 + margin;
        return FP.Abs(distance.x) < half && FP.Abs(distance.y) < half;
    }

    /// <summary>
    /// Without a row the error points at the line with the room's name. Row 0 is the line after
    /// MapLine, hence the 1.
    /// </summary>
    private void Wrong(string problem, int row = -1) => context.Error(room.File, row < 0 ? room.NameLine.Number : room.MapLine + 1 + row, problem);
}
