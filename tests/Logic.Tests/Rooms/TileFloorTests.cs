/*
 * Generates explored floors from many seeds and checks their shape and furnishing. StartFloor
 * resets the scene manager and runs the generator, LayOut demands success and reads the rooms back
 * from SceneManager, and the helpers below judge them by reach, overlap and content. The layout
 * lives in the shared SceneManager, so each new floor replaces the one before it.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Floors that are explored, as the game's own content lays them out.</summary>
public sealed class TileFloorTests() : BattleTest(content: true)
{
    /// <summary>
    /// Rooms may share a wall, so an overlap has to be deeper than this before it counts.
    /// </summary>
    private static readonly FP touch = 0.01f;

    [Theory]
    [InlineData("4_2")]
    [InlineData("3_2")]
    public void EveryFloorIsWholeAndNoRoomLiesOnAnother(string level)
    {
        var floors = new HashSet<string>();
        var waysIntoIt = new List<int>();
        for (var seed = 1; seed <= 60; seed++)
        {
            var rooms = LayOut(level, seed);
            // The secret room is left out here: it need not be reachable, and it is not checked
            // for overlap.
            var joined = rooms.Where(room => !room.isSecret).ToList();
            Assert.Equal(joined.Count, Reach(joined).Count);
            Assert.InRange(joined.Count, 9, 16);
            Assert.Single(rooms, room => room.SpawnerDataType == ESpawnerDataType.Portal);
            Assert.Single(rooms, room => room.isSecret);
            // Skipping the first i + 1 rooms yields each pair once and no room paired with itself.
            foreach (var (room, other) in joined.SelectMany((room, i) => joined.Skip(i + 1).Select(other => (room, other))))
            {
                Assert.False(Overlap(room, other), $"seed {seed}: {room.nameKey} lies on {other.nameKey}");
            }

            var floor = Describe(rooms);
            // The same seed, laid out a second time, must give the same text. This fails if
            // anything outlives StartFloor's reset and influences the generator.
            Assert.Equal(floor, Describe(LayOut(level, seed)));
            floors.Add(floor);
            waysIntoIt.Add(joined.Find(static room => room.SpawnerDataType == ESpawnerDataType.Starter).connectedScenes.Count);
        }

        // Sameness alone would also hold for a generator that ignores its seed, so more than 50 of
        // the 60 floors must differ. The starting room must also have more than 1.5 connections on
        // average.
        Assert.True(floors.Count > 50);
        Assert.True(waysIntoIt.Average() > 1.5);
    }

    /// <summary>Developers try so many layouts from a seed on; the last one is played, whatever came of it.</summary>
    [Fact]
    public void ATestLaysTheFloorOutFromItsSeedAndTellsOfEachLayout()
    {
        var files = new StatisticsFile();
        LogicMain.Instance.ReplayFiles = files;
        Services.Developer = new DeveloperSwitches(LayoutTimes: 3, LayoutSeed: 77);
        try
        {
            // Three layouts from seed 77 use 77, 78 and 79, and the last is chosen. The seed 5
            // passed in gives way to the developer's. The statistics hold a heading and one row
            // for each layout, with the seed in the first column.
            Assert.Equal(79, StartFloor("4_2", 5).ChosenSeed);
            Assert.Equal(["seed", "77", "78", "79"], files.Text.ToString().Split('\n', System.StringSplitOptions.RemoveEmptyEntries).Select(static line => line.Split('\t')[0]));
        }
        finally
        {
            // Both settings are shared, so they are put back even when an assertion fails, or
            // later floors would be laid out from seed 77 too.
            Services.Developer = new DeveloperSwitches();
            LogicMain.Instance.ReplayFiles = null;
        }
    }

    /// <summary>A furnishing may be for one of them only.</summary>
    [Fact]
    public void AFloorIsFurnishedForTheDifficultyOfTheRun()
    {
        // Has to be set before StartFloor, since the flow takes its difficulty from here while the
        // floor is started.
        GameManager.Instance.CurrGameDifficulty = GameDifficulty.DifficultyEasy;
        Assert.Equal(GameDifficulty.DifficultyEasy, StartFloor("4_2", 5).RoomFlowGameDifficulty);
    }

    /// <summary>Rooms are marked for portals. That must not cost them what they are visited for.</summary>
    [Theory]
    [InlineData("4_2")]
    [InlineData("3_2")]
    public void MarkedRoomsHaveAPortalAndKeepWhatTheyHold(string level)
    {
        for (var seed = 1; seed <= 30; seed++)
        {
            foreach (var room in LayOut(level, seed))
            {
                var units = FindUnits(room);
                // Portals are left out of the count: a secret or arcade room that holds only a
                // portal has lost what it is visited for.
                var machines = units.Count(static unit => unit is InteractablePrefabData and not (PrefabDataRelicPortal or PrefabDataP2PPortal));
                Assert.True(machines > 0 || !(room.isSecret || room.SpawnerDataType is ESpawnerDataType.Arcade), $"seed {seed}: {room.name} is empty");
                Assert.True(!room.bSpawnPortal || room.isSecret || room.SpawnerDataType == ESpawnerDataType.Portal || units.Exists(static unit => unit is PrefabDataRelicPortal),
                    $"seed {seed}: {room.name} is marked and has no portal");
            }
        }
    }

    /// <summary>
    /// Filters the scene's units by the room's portal mark, kind and sub-index, so two rooms made
    /// from one scene can hold different things.
    /// </summary>
    private static List<PrefabData> FindUnits(SceneSimple room) => SceneManager.Instance.GetSceneData(room.name).units
        .Where(unit => SceneManager.BelongsTo(unit, room.bSpawnPortal, -1, room.SpawnerDataType, room.spawnpointSubIndex))
        .Select(static unit => PrefabDataManager.Instance.GetPrefaData(unit.prefabHash)).ToList();

    private static List<SceneSimple> LayOut(string level, int seed)
    {
        Assert.Equal(GenerateResult.Success, StartFloor(level, seed).GetGenerateResult());
        return SceneManager.Instance.SceneSimples.Values.FindAll(room => room.sceneLoadCondition == SceneLoadCondition.NeedLoadWithInit);
    }

    private static RoomFlow StartFloor(string level, int seed)
    {
        // The seed goes into the shared generator as well as into StartGenerateMap, and DeInit
        // clears the previous floor, so that the result depends on the level and seed alone.
        LSRandom.instance = LSRandom.New((uint)seed);
        SceneManager.Instance.DeInit();
        SceneManager.Instance.isUseRandomScene = true;
        var main = SceneManager.Instance.LoadMainScene("Build_RandomScene_" + level);
        main.Init();
        var flow = (RoomFlow)RoomFlowCommon.CreateFrom(main);
        flow.InitData(main);
        flow.StartGenerateMap(seed);
        return flow;
    }

    /// <summary>The rooms that one can walk to from the first.</summary>
    private static HashSet<string> Reach(List<SceneSimple> rooms)
    {
        var reached = new HashSet<string>();
        var open = new Stack<string>([rooms.Single(room => room.SpawnerDataType == ESpawnerDataType.Starter).nameKey]);
        while (open.TryPop(out var key))
        {
            // Add returns false for a room already seen, which ends the walk on floors with loops.
            // Single throws if a connection leads to a room outside the list, so that fails the
            // test too.
            if (reached.Add(key))
            {
                rooms.Single(room => room.nameKey == key).connectedScenes.ForEach(open.Push);
            }
        }

        return reached;
    }

    private static bool Overlap(SceneSimple room, SceneSimple other)
    {
        var distance = Center(room) - Center(other);
        var reach = (room.sceneSimpleData.roomBoxData.size + other.sceneSimpleData.roomBoxData.size) / 2;
        // Boxes overlap only if they do so on both axes. Two rooms 10 wide with centres 10 apart
        // have a reach of 10, and 10.01 is not below it, so they merely touch.
        return FP.Abs(distance.x) + touch < reach.x && FP.Abs(distance.y) + touch < reach.y;
    }

    /// <summary>
    /// The box need not be centred on the scene's origin, so its own offset is added to the room's
    /// place in the world.
    /// </summary>
    private static LSVector2 Center(SceneSimple room) => new LSVector2(room.sceneWorldOffset.x, room.sceneWorldOffset.y) + room.sceneSimpleData.roomBoxData.offset;

    /// <summary>
    /// Two floors count as equal if names, places, kinds and connections agree, in the same order.
    /// </summary>
    private static string Describe(List<SceneSimple> rooms) =>
        string.Join('\n', rooms.Select(room => $"{room.nameKey} {room.sceneWorldOffset} {room.SpawnerDataType} {string.Join(' ', room.connectedScenes)}"));

    private sealed class StatisticsFile : IReplayFiles
    {
        /// <summary>
        /// A StringWriter can still be read after it was disposed, so the test gets the text even
        /// if the generator closes its writer.
        /// </summary>
        public System.IO.StringWriter Text { get; } = new();

        public string TracePath => null;

        public System.IO.Stream Create(GameManager.GameMode gameMode, int floor) => null;

        public System.IO.TextWriter CreateStatistics(string mainScene) => Text;
    }
}
