/*
 * Compiles one small room, drawn as a map of letters with lines that explain them, and checks the
 * scene, the walkable ground and the view that come out. The constructor writes the tables,
 * databases and templates that the room refers to, and Compile writes the room itself and runs the
 * three steps over the whole folder. Most tests take the playable room and replace a part of its
 * text, either to add something or to break one rule. Read then fetches one of the room's
 * resources by its kind.
 */
using System;
using System.IO;
using System.Linq;
using GameLogic;
using Gravenmoor.Content;
using Gravenmoor.Content.Steps;
using Gravenmoor.Engine;
using OvPathfinding;
using Xunit;
using Path = System.IO.Path;

namespace Content.Tests;

/// <summary>Compiles one room in the company of the records that it needs.</summary>
public sealed class RoomTests : IDisposable
{
    private const string name = "CaveFL01_s02_Crossing_Challenge";

    private const string text = $"""
        room {name}
        map
        ####.####
        ####.####
        ####D####
        #.......#
        #.a...b.#
        #..~~...#
        #..#~~..#
        #.c...#.#
        #.......#
        ####U####
        ####.####
        ####.####
        end
        ground  ~ ice
        door    D down gate
        door    U up gate
        zone    main a,b=Common c=Sniper
        spawner Challenge
        """;

    private readonly string folder = Directory.CreateTempSubdirectory("rooms").FullName;

    public RoomTests()
    {
        // The numbers come back in the test of the map: plain floor is expected to give the mask
        // 1, ice the mask 2.
        Write("databases/all_ground_material.yaml", "1: { name: ground }\n2: { name: ice }");
        Write("databases/all_monster.yaml", "1: {}\n2: { monsterSubType: Sniper }");
        // Both groups have three monsters, as many as the room has places. Group 1 fits with two
        // common ones and a sniper; group 2 wants three common ones, but only a and b are Common.
        Write("databases/all_battle_group.yaml", "1: { batches: [{ items: [{ monsterID: 1, count: 2 }, { monsterID: 2, count: 1 }] }] }\n2: { batches: [{ items: [{ monsterID: 1, count: 3 }] }] }");
        Write("tables/RoomCollection.yaml", $"- {{ RoomCollectionID: 1, RoomCollectionName: [{name}] }}");
        Write("tables/BattlegroupCollection.yaml", "- { BattlegroupCollectionID: 1, BattlegroupCollectionS02: [1] }\n- { BattlegroupCollectionID: 2, BattlegroupCollectionS02: [2] }");
        // The chest lays its thing 2.5 to its left. From b that is still floor, but from c it ends
        // in the wall, which one of the refused rooms makes use of.
        Write("templates/devices.yaml", "chest: !PrefabDataChest { spawnPoints: [[-2.5, 0]] }");
        // Each door line of a room needs two templates, the gate and the one with _wall after its
        // name. The .box entry only holds the shared box and stands first because a YAML anchor
        // must come before its use.
        Write("templates/doors.yaml", """
            .box: &box { size: [1.28, 1.28] }
            gate_up: !PrefabDataDoor { direction: Up, platformBoxData: *box }
            gate_down: !PrefabDataDoor { direction: Down, platformBoxData: *box }
            gate_up_wall: !PrefabDataSwitchDoor { direction: Up, platformBoxData: *box }
            gate_down_wall: !PrefabDataSwitchDoor { direction: Down, platformBoxData: *box }
            """);
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void AMapBecomesGroundWallsAndPlaces()
    {
        Assert.Empty(Compile(text));
        var data = ContentSerializer.Read<SceneData>(Read("BuildScenesData"), name);
        // Two door lines give four units, a gate and its wall for each direction.
        Assert.Equal(["doors/gate_down", "doors/gate_down_wall", "doors/gate_up", "doors/gate_up_wall"], data.units.Select(unit => unit.prefabHash));
        // The three places are the letters a, b and c of the zone line.
        Assert.Equal(3, data.commonSpawnerGroup.spawnerGroupItemDatas[0].monsterSpawnPoints.Length);

        var map = new PathfindingMap();
        map.Load(new MemoryStream(Read("BuildScenesCollisionData")));
        map.Build();

        // From the middle of the map: three letters up begins the floor, two letters left of it the ice.
        Assert.Equal(1u, map.GetMask(new Coordinate(0, 8)));
        Assert.Equal(2u, map.GetMask(new Coordinate(-2, 0)));
        // A mask of 0 stands for a place where nobody can walk.
        Assert.Equal(0u, map.GetMask(new Coordinate(-6, -4)));

        var view = RoomView.Read(Read("BuildScenesView"));
        // No line of the room gives a theme, so cave has to come from the beginning of the room's
        // name.
        Assert.Equal((9, 12, "cave"), (view.Columns, view.Rows, view.Theme));
    }

    [Fact]
    public void AUnitOfAVariantStandsInForThePortal()
    {
        // The word spawner occurs once in the text, so the two new lines go in just before that
        // line.
        Assert.Empty(Compile(text.Replace("spawner", "variants 0 0 2\nunit a doors/gate_up variant=2 direction=Left\nspawner")));
        var data = ContentSerializer.Read<SceneData>(Read("BuildScenesData"), name);
        Assert.Equal([0, 0, 2], data.portalRelpaceDatas.Select(variant => variant.portalRelpaceIndex));
        // Units of the room's lines follow those of its doors, so the last one is the unit just
        // added. Its variant=2 becomes the sub-index and marks it as a replacement, while
        // direction is kept as its only piece of data.
        var unit = data.units[^1];
        Assert.Equal((true, 2, "direction"), (unit.isPortalReplace, unit.spawnerSubIndex, Assert.Single(unit.data).dataName));
    }

    [Fact]
    public void EachFurnishingHasItsOwnThingsAndAPlateKnowsWhatItSetsOff()
    {
        Write("databases/all_chests.yaml", "1: { name: chest, prefabPath: devices/chest }");
        Write("templates/traps.yaml", "plate: !PrefabDataTouchTrigger {}");
        // The monster has no in= and so belongs to both furnishings, while the chest belongs to
        // the second alone. The plate names a and b before the units there are written, so the
        // compiler must be able to look ahead.
        Assert.Empty(Compile(text.Replace("spawner Challenge", """
            spawner Challenge 1
            spawner Challenge 2 difficulty=Hard
            monster a 2 when=SceneActived
            chest   b 1 in=2
            unit    c traps/plate triggers=a,b
            unit    a doors/gate_up in=1
            unit    b doors/gate_up in=Challenge:2
            wave    a,b=1
            wave    c=2
            """)));
        var data = ContentSerializer.Read<SceneData>(Read("BuildScenesData"), name);
        // One list for each spawner line, in their order: the chest appears only in the second.
        Assert.Equal([[ESpawnPointType.MonsterByID], [ESpawnPointType.MonsterByID, ESpawnPointType.Chest]], data.spawnDatas.Select(spawner => spawner.spawnPoints.Select(point => point.type)));
        Assert.Equal(GameDifficulty.DifficultyHard, data.spawnDatas[1].gameDifficulty);
        // The last three units are the plate and the gates at a and b. The plate's letters must
        // have become the scene IDs of those two gates, in the same order.
        Assert.Equal(data.units[^2..].Select(unit => unit.sceneID.ToString()), Assert.Single(data.units[^3].data).dataValue);
        // Both ways of naming a furnishing lead to its number: in=1 gives 1 and in=Challenge:2
        // gives 2.
        Assert.Equal([1, 2], data.units[^2..].Select(unit => unit.spawnerSubIndex));
        var waves = data.spawnMonsterZoneData.spawnMonsterZoneCollectionDatas[GameDifficulty.DifficultyEasy].spawnMonsterZoneItemDatas;
        // The first wave uses a and b, the second only c, which gives 2 and 1 places.
        Assert.Equal([2, 1], waves.Select(wave => wave.spawnerGroupItemData.monsterSpawnPoints.Length));
    }

    [Theory]
    [InlineData("door    U up gate", "door    U down gate", "no entrance")]
    [InlineData("door    U up gate", "", "no line says what 'U' is")]
    [InlineData("door    D down gate", "door    D down portcullis", "no template doors/portcullis_down")]
    [InlineData("spawner Challenge", "spawner Shop", "needs a \"spawner Challenge\"")]
    [InlineData("ground  ~ ice", "ground  ~ lava", "no ground lava")]
    [InlineData("zone    main a,b=Common c=Sniper", "zone    main a,b=Common c=Snipper", "\"Snipper\" is none of")]
    [InlineData("spawner Challenge", "spawner Challenge dificulty=Hard", "(20): error CONTENT: \"dificulty=Hard\" means nothing here")]
    [InlineData("spawner Challenge", "spawner Challenge\nmonster a 2 whn=SceneActived", "\"whn=SceneActived\" means nothing")]
    [InlineData("spawner Challenge", "spawner Challenge\nunit a doors/gate_up direction=Lefft", "\"Lefft\" is no Direction")]
    [InlineData("spawner Challenge", "spawner Challenge\nunit a doors/gate_up in=2", "no spawner furnishes")]
    [InlineData("ground  ~ ice", "ground  ~ ice thin", "\"thin\" means nothing")]
    [InlineData("spawner Challenge", "spawner Challenge x", "(20): error CONTENT: \"x\" is no number")]
    [InlineData("spawner Challenge", "spawner Challenge\nvariants 0 x", "(21): error CONTENT: \"x\" is no number")]
    [InlineData("spawner Challenge", "spawner Challenge\nunit a doors/gate_up variant=x", "(21): error CONTENT: \"x\" is no number")]
    [InlineData("spawner Challenge", "spawner Challenge\nunit c devices/chest", "lays something into a wall")]
    [InlineData("spawner Challenge", "spawner Challenge\nunit b devices/chest\nunit b devices/chest", "stands twice")]
    [InlineData("#.a...b.#", "#.a..###", "8 wide")]
    [InlineData("#.......#\n#.a...b.#\n#..~~...#", "#....####\n#.a..#b##\n#..~~####", "nobody can get to")]
    [InlineData("####.####\n####.####\n####D####", "####.####\n####D####", "two letters of floor behind it")]
    [InlineData("####D####\n#.......#", "####D####\n###...###", "where its plate hangs")]
    public void RoomsThatCouldNotBePlayedAreRefused(string part, string replacement, string message) =>
        Assert.Contains(Compile(text.Replace(part, replacement)), problem => problem.Contains("error") && problem.Contains(message));

    [Fact]
    public void ARouteMayNotGiveARoomMoreMonstersThanItHolds()
    {
        // This row brings the room together with battle group 1, whose monsters fit its places
        // exactly.
        Write("tables/Flow.yaml", "- { ID: 1, Step: 1, RoomCollection: [1], BatllegroupCollection: [1] }");
        Assert.Empty(Compile(text));
        // Group 2 brings three common monsters for the two Common places, hence one too many; the
        // sniper's place at c does not help.
        Write("tables/Flow.yaml", "- { ID: 1, Step: 1, RoomCollection: [1], BatllegroupCollection: [2] }");
        Assert.Contains("wave 1 of battle group 2 has 1 monsters more", Assert.Single(Compile(text)));
    }

    /// <summary>
    /// The steps share one context, so the result holds the problems of the tables and databases as
    /// well as those of the room. A test that expects none therefore checks the records of the
    /// constructor too.
    /// </summary>
    private string[] Compile(string room)
    {
        Write($"rooms/{name}.txt", room);
        var context = new ContentContext(Path.Combine(folder, "content"), Path.Combine(folder, "out"));
        context.Run(new TableStep());
        context.Run(new DatabaseStep());
        context.Run(new RoomStep());
        return [.. context.Problems];
    }

    /// <summary>
    /// The kind is the folder below out, such as BuildScenesData; the file's name is the same in
    /// each.
    /// </summary>
    private byte[] Read(string kind) => File.ReadAllBytes(Path.Combine(folder, "out", kind, $"Build_{name}.bytes"));

    private void Write(string file, string content)
    {
        var path = Path.Combine(folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        File.WriteAllText(path, content);
    }
}
