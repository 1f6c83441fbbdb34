/*
 * Tests the making of floors without playing them. Cook prepares a whole floor from a flow and a
 * seed, and the tests then walk through its rooms or compare its description with another. The
 * flow of RoomFlowBHTree is made differently, room by room by a behaviour tree, so Flows leaves it
 * out and a test of its own drives its states. One more test runs a single Roll node to see how
 * its chance changes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using DungeonCook;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Rooms;

/// <summary>Cooks the floors of choices that the game has, many times.</summary>
public sealed class CookedFloorTests() : BattleTest(true)
{
    private const int seeds = 300;

    /// <summary>
    /// The content is loaded here as well, because xUnit asks for the data before it has built the
    /// test object whose base would load it.
    /// </summary>
    public static TheoryData<int> Flows()
    {
        ContentDatabases.LoadContent();
        return [.. SceneFlowDatabase.Instance.objects.Keys.Where(id => id != RoomFlowBHTree.sceneFlowID)];
    }

    [Theory]
    [MemberData(nameof(Flows))]
    public void EveryWayThroughAFloorEndsAtItsBoss(int flow)
    {
        for (var seed = 1; seed <= seeds; seed++)
        {
            var floor = Cook(flow, seed);
            var rooms = floor.ProcedureData.GetAllScenes();
            Assert.Equal(rooms.Count, rooms.Select(room => room.sceneKeyName).Distinct().Count());
            Assert.All(rooms, room => Assert.False(string.IsNullOrEmpty(room.sceneKeyName)));
            // No scene and no reward that was set aside for the floor may be left over after
            // cooking.
            Assert.All(floor.ProcedureData.restScenes.Values, Assert.Empty);
            Assert.All(floor.ProcedureData.leftRewardTypes, Assert.Empty);
            Assert.All(rooms.Skip(1).Where(room => room.sceneType == SceneType.Challenge), room => Assert.NotEqual(RewardType.None, room.rewardType));

            // Takes the first way, the last, and something in between.
            floor.EnterFirstScene();
            for (var step = 1; step < floor.ProcedureData.sceneFlowData.maxDepth; step++)
            {
                var (from, ways) = (floor.ProcedureData.currRoomData, floor.ProcedureData.currConnectedRoomDatas);
                Assert.InRange(ways.Count, 1, 3);
                // Each way on needs a door of its own, and none may be the one he came in by. The
                // room stores the direction from which it is connected, so that has to be turned
                // round to name its entrance.
                var doors = ways.Select(way => way.connectFrom).Append(RoomFlowCommon.RevertDirection(from.connectFrom)).ToList();
                Assert.Equal(doors.Count, doors.Distinct().Count());
                // Seed and step together pick the way: with three ways, seed 1 takes index 2 at
                // step 1 and index 0 at step 2, so the seeds spread over the branches.
                var next = ways[(seed + step) % ways.Count];
                floor.MoveNextScene(next.sceneKeyName);
                Assert.Same(next, floor.ProcedureData.currRoomData);
            }

            Assert.Equal(SceneType.Boss, floor.ProcedureData.currRoomData.sceneType);
            Assert.Empty(floor.ProcedureData.currConnectedRoomDatas);
        }
    }

    [Fact]
    public void TheSameSeedCooksTheSameFloor()
    {
        var floors = Enumerable.Range(1, 50).Select(Describe).ToList();
        // The query cooks all fifty floors a second time, while the first fifty were kept as a
        // list.
        Assert.Equal(floors, Enumerable.Range(1, 50).Select(Describe));
        Assert.True(floors.Distinct().Count() > 45);

        static string Describe(int seed) =>
            string.Join(' ', Cook(1, seed).ProcedureData.GetAllScenes().Select(room => $"{room.depth}{room.sceneKeyName}{room.rewardType}"));
    }

    [Fact]
    public void AChanceGrowsWithEveryFailure()
    {
        // The node keeps its count in the variable, which starts at 1, grows with each failure and
        // returns to 1 on success. The rounds share one tree, so a count that was not reset would
        // spoil the next round.
        var tree = new BHTree { variables = new Dictionary<string, int> { ["turn"] = 1 }, root = new Roll { turn = new() { variable = "turn" }, start = new() { value = 0 } } };
        Rnd.SetSeed(5);
        for (var round = 0; round < 50; round++)
        {
            var tries = 1;
            while (tree.Update() == BHStatus.Failure)
            {
                Assert.Equal(++tries, tree.variables["turn"]);
            }

            // The first try never succeeds and the fifth at the latest does. After two failures,
            // for example, the variable and tries are both 3, and the success then sets the
            // variable back to 1.
            Assert.InRange(tries, 2, 5);
            Assert.Equal(1, tree.variables["turn"]);
        }
    }

    [Fact]
    public void AWalkThroughTheRulesComesToTheBoss()
    {
        // The walk is one shared instance that the tree works on, so each seed has to begin with
        // Restart.
        var walk = RoomFlowBHTree.Instance;
        var tree = BHTree.Load(walk.data.behaviour.chooseSceneTypesBehaviourPath, walk);
        for (var seed = 1; seed <= 50; seed++)
        {
            Rnd.SetSeed(seed);
            walk.Restart();
            // The walk is over when it rests and no branch is left. While it rests with branches,
            // the first one whose scene exists is entered; in any other state the tree has work to
            // do.
            while (walk.State != RoomFlowBHState.Resting || walk.GetVar(IntParams.NowBranchCount) > 0)
            {
                if (walk.State == RoomFlowBHState.Resting)
                {
                    Assert.All(walk.nowBranchScenes.Values, branch => Assert.Equal(branch.enable, branch.sceneKeyName != null));
                    walk.Go(walk.nowBranchScenes.Keys.Find(walk.SceneExists));
                    continue;
                }

                // The tree runs until it no longer reports Running. Then the finish method of the
                // state it worked for is called, which moves the walk on; without it the loop
                // would not end.
                while (tree.Update() == BHStatus.Running)
                {
                }

                (walk.State switch
                {
                    RoomFlowBHState.NeedPreload => (Action)walk.OnPreloadBehaviourFinished,
                    RoomFlowBHState.NeedChooseType => walk.OnChooseTypeBehaviourFinished,
                    _ => walk.OnChooseOneBehaviourFinished,
                })();
            }

            Assert.Equal(walk.data.maxDepth, walk.enteredScenes.Count);
            Assert.Equal(SceneType.Boss, walk.enteredScenes[^1].sceneType);
            Assert.Equal(NodeType.Leaf, walk.enteredScenes[^1].nodeType);
        }
    }

    /// <summary>
    /// Keeps the order that the generator needs: data, then branches, then scenes. The floor has
    /// not been entered yet, so a caller who wants to walk it calls EnterFirstScene first.
    /// </summary>
    private static GenFlowControl Cook(int flow, int seed)
    {
        var floor = new GenFlowControl();
        floor.InitData(flow, seed);
        Assert.True(floor.PrepareBranchScheme());
        floor.PrepareScenes();
        return floor;
    }
}
