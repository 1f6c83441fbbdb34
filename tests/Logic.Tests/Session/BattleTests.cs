/*
 * Checks that battles leave one another alone, that the autopilot gets going again after a halt,
 * and that a long fight allocates next to nothing. Run wraps one Battle together with whatever
 * steers it; the simulation finds its state through Battle.Current, so Step and Hash set that
 * first, and several runs can take turns on one thread. Play runs one seed for a fixed number of
 * frames and returns the hash. The tests of isolation compare such hashes, or the static fields
 * and shared records before and after another battle.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;
using Common;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>Everything that a battle writes is its own.</summary>
[Collection(BattleCollection.Name)]
public sealed class BattleTests
{
    private const int frames = 1500;

    /// <summary>What notes or counts for the whole program, on purpose.</summary>
    private static readonly string[] ofTheProgram = ["GameLogic.Battle.", "Common.Log.", "OvPathfinding.OvCollision.msUniqueId"];

    public BattleTests() => ContentDatabases.LoadContent();

    [Fact]
    public async Task TwoBattlesRunAsEachWouldAlone()
    {
        var alone = new[] { Play(3), Play(4) };

        // In turns on one thread.
        var (first, second) = (new Run(3), new Run(4));
        // Changing over after each frame lets state kept outside the Battle leak from one run into
        // the other, where it would alter the hash.
        for (var frame = 0; frame < frames; frame++)
        {
            first.Step();
            second.Step();
        }

        Assert.Equal(alone, new[] { first.Hash, second.Hash });

        // And side by side.
        Battle.Current = null;
        // Each run is created inside its task, so Battle.Current is set on the thread that plays
        // it.
        Assert.Equal(alone, await Task.WhenAll(Task.Run(static () => Play(3)), Task.Run(static () => Play(4))));
    }

    /// <summary>The hands at the device count as well, and let go of everything after a moment in which nobody could move.</summary>
    [Fact]
    public void ARunThatPlaysItselfWalksOnAfterItWasStopped()
    {
        var run = new Run(3);
        StepUntilItWalks();
        var hero = GameManager.Instance.GetLocalPlayer();
        var place = hero.Position;
        // Place and input are reset before each step, so whatever the autopilot tries, the hero
        // gets nowhere for sixty frames.
        for (var frame = 0; frame < 60; frame++)
        {
            (hero.Position, hero.inputData) = (place, InputData.Default);
            run.Step();
        }

        // Otherwise a direction left over from the last step could pass for walking again.
        hero.inputData = InputData.Default;
        StepUntilItWalks();
        Battle.Current = null;

        void StepUntilItWalks()
        {
            // The first step is not counted, so there are at most 301 steps before the check
            // fails.
            var left = 300;
            do
            {
                run.Step();
            }
            while (!Walks() && left-- > 0);

            Assert.True(Walks());
        }

        // False as well while there is no local player. A direction of exactly 0 counts as
        // standing.
        static bool Walks() => GameManager.Instance.GetLocalPlayer() is { } player && player.inputData.moveDegree > 0;
    }

    [Fact]
    public void ABattleWritesToNothingButItself()
    {
        // The first battle fills what is set up once for the program, so that only what a later
        // battle changes is reported.
        Play(3);
        var before = Statics();
        Play(4);
        var after = Statics();
        Assert.Empty(after.Where(field => !Equals(before.GetValueOrDefault(field.Key), field.Value)).Select(static field => field.Key));
    }

    /// <summary>All battles read the same records, also side by side; they may only load what was not there.</summary>
    [Fact]
    public void ABattleLeavesAllRecordsAsTheyWere()
    {
        Play(3);
        var before = SharedValues.Gather();
        Play(4);
        var changed = SharedValues.Gather().ChangesSince(before);
        Assert.True(changed.Count == 0, string.Join('\n', changed));
    }

    /// <summary>What a fight allocates lets the picture stand still later. A few bytes are left for the words between devices.</summary>
    [Fact]
    public void ALongFightAllocatesNothing()
    {
        var run = new Run(3, new BusyRoom().Step);
        // 9000 frames of warm-up let buffers reach their lasting size before 1500 frames are
        // measured.
        for (var frame = 0; frame < 6 * frames; frame++)
        {
            run.Step();
        }

        var before = run.Allocated;
        for (var frame = 0; frame < frames; frame++)
        {
            run.Step();
        }

        Battle.Current = null;
        // Whole-number division drops the rest, so up to 31499 bytes over the 1500 frames still
        // pass as 20.
        Assert.InRange((run.Allocated - before) / frames, 0, 20);
    }

    private static ulong Play(uint seed)
    {
        var run = new Run(seed);
        for (var frame = 0; frame < frames; frame++)
        {
            run.Step();
        }

        // Has to be read before Battle.Current is cleared, because the getter makes this battle
        // the current one again.
        var hash = run.Hash;
        Battle.Current = null;
        return hash;
    }

    /// <summary>The values of the simulation's static fields; of a collection, how much it holds. Caches that threads share may grow.</summary>
    private static Dictionary<string, (object, int)> Statics()
    {
        var values = new Dictionary<string, (object, int)>();
        // Each type stands for its whole assembly. Should two share one, the same keys are just
        // written twice.
        foreach (var type in new[] { typeof(Battle), typeof(LSRandom), typeof(OVEvent), typeof(CMove) }.SelectMany(static type => type.Assembly.GetTypes()))
        {
            // A static field of an open generic type has no value that reflection could read.
            if (type.ContainsGenericParameters || type.IsDefined(typeof(CompilerGeneratedAttribute)))
            {
                continue;
            }

            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var name = $"{type.FullName}.{field.Name}";
                // Constants cannot change, and a thread-static field would show this thread's
                // value only. The exceptions are prefixes: one that ends in a dot covers the
                // fields of a class, one without it a single field.
                if (!field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute)) && !Array.Exists(ofTheProgram, name.StartsWith))
                {
                    var value = field.GetValue(null);
                    var isCache = field.FieldType.Name.StartsWith("Concurrent", StringComparison.Ordinal);
                    // A collection that has grown is still the same object and equals itself, so
                    // its count is compared along with it: (list, 4) differs from (list, 5).
                    values[name] = (value, value is ICollection collection && !isCache ? collection.Count : 0);
                }
            }
        }

        return values;
    }

    /// <summary>A battle that plays itself.</summary>
    private sealed class Run
    {
        private readonly Battle battle = new();
        private readonly Action pilot;

        public Run(uint seed, Action pilot = null)
        {
            // The pilot is made before Battle.Current points to this battle, so its constructor
            // must not look for the battle; its update may.
            this.pilot = pilot ?? new Autopilot().Update;
            Battle.Current = battle;
            GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
            Services.Developer = new DeveloperSwitches(GodMode: true);
            LogicMain.Instance.StartSingle(seed, new CStartBattleData { commonUpgradeData = new StartBattleText { Chapter = 1, PlayerName = "test" }.ToString() });
        }

        public ulong Hash
        {
            get
            {
                Battle.Current = battle;
                return BattleHash.Compute();
            }
        }

        /// <summary>Bytes that the simulation has taken so far.</summary>
        public long Allocated { get; private set; }

        public void Step()
        {
            Battle.Current = battle;
            GameManager.Instance.allPrePlayerData[0].SendLoadDone(0);
            pilot();
            // Counts the simulation's update alone, not the pilot before it or the reading of
            // events after it. The counter belongs to the current thread, so work done on another
            // thread would not show up.
            var before = GC.GetAllocatedBytesForCurrentThread();
            LogicMain.Instance.Update(Config.FrameIntervalSingle);
            Allocated += GC.GetAllocatedBytesForCurrentThread() - before;
            OVEvent.ViewLayerEvent.Update();
            for (var i = 0; i < DungeonUnitManager.Units.Count; i++)
            {
                DungeonUnitManager.Units.GetValue(i).ReadEvent();
            }
        }
    }
}
