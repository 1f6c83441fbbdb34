/*
 * Drives monsters frame by frame through chasing, resting, giving up, freezing, cross-shaped
 * approach and wandering, and checks where they end. A test builds one state from its data, gives
 * it to a test monster under the name "subject" or as its only state, starts it with Begin and
 * then steps the battle. Thirty frames make a second, so times in the data turn into frame counts.
 * What a state tells its machine is read from the Thoughts of the FSM: a true entry there marks
 * that the state is ready to be left.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.States;

/// <summary>How a monster chases, rests, gives up and wanders.</summary>
public sealed class MonsterWalkTests : BattleTest
{
    [Fact]
    public void AChaseEndsBesideTheTarget()
    {
        var player = Battle.AddPlayer(new LSVector2(5, 2));
        var monster = TestMonster.Add(Battle, new LSVector2(-2, -1), new MonsterChaseTargetStateData { actionData = "11/move" });
        monster.Begin(player);
        var before = Distance(monster, player);
        Battle.Step(30);
        // They begin about 7.6 apart (7 across, 3 up). The first second must close 2 to 3.2 of
        // that, which pins the speed, and meanwhile the state must not have asked the machine for
        // anything.
        Assert.InRange((before - Distance(monster, player)).AsFloat(), 2f, 3.2f);
        Assert.Empty(monster.FSM.Thoughts);

        Battle.Step(60);
        Assert.Contains(true, monster.FSM.Thoughts);
        Assert.True(Distance(monster, player) <= 0.9f);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(0.5, false)]
    public void AChaseBeginsOnlyFromFarther(double distance, bool begins)
    {
        // The player also stands 0.3 lower, so the real distances are about 3.01, where a chase
        // may begin, and 0.58, where it may not.
        var player = Battle.AddPlayer(new LSVector2((FP)distance, -0.3f));
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterChaseTargetStateData());
        monster.AimTarget = player;
        Assert.Equal(begins, monster.FSM.CanEnterState("subject", true));
        // Without a target the chase is refused whatever the distance.
        monster.AimTarget = null;
        Assert.False(monster.FSM.CanEnterState("subject", true));
    }

    /// <summary>The cells of an obstacle reach a bit further than its body.</summary>
    [Fact]
    public void WhoWasPushedAgainstAnObstacleStillFindsAWay()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var monster = TestMonster.Add(Battle, new LSVector2(5, 0), new MonsterChaseTargetStateData { actionData = "11/move" });
        // Moved only after its creation at x = 5, so that it starts from the spot at the obstacle.
        // Within a second it has to come back by more than one unit.
        monster.Position = new LSVector2(8.05f, 0);
        monster.Begin(player);
        Battle.Step(30);
        Assert.True(monster.Position.x < 7);
    }

    [Fact]
    public void ItRestsAfterEqualTimesOfWalking()
    {
        var player = Battle.AddPlayer(new LSVector2(7, 0));
        // One second of walking and one of rest are two samples of 15 frames each, which gives the
        // pattern "ww--ww" below. A sample counts as walking from more than 0.3 units on, so a
        // small drift still reads as rest.
        var chase = new MonsterChaseTargetStateData { actionData = "11/move", speedRatio = 0.5f, restIntervalMin = 1, restIntervalMax = 1, restDuration = 1 };
        var monster = TestMonster.Add(Battle, new LSVector2(-7, 0), chase);
        monster.Begin(player);
        var walked = "";
        for (var half = 0; half < 6; half++)
        {
            var from = monster.Position;
            Battle.Step(15);
            walked += LSVector2.Distance(from, monster.Position) > 0.3f ? "w" : "-";
        }

        Assert.Equal("ww--ww", walked);
    }

    [Fact]
    public void ATargetOutOfSightIsForgotten()
    {
        var player = Battle.AddPlayer(new LSVector2(7, 0));
        player.CanBeMonsterAimTarget = true;
        // At a hundredth of its speed it cannot cover the 14 units, so only the 2 s of giving up,
        // or 60 frames, can end the chase. The checks stand on both sides of that: after 55 frames
        // and after 65.
        var chase = new MonsterChaseTargetStateData { actionData = "11/move", speedRatio = 0.01f, giveUpTime = 2 };
        var monster = TestMonster.Add(Battle, new LSVector2(-7, 0), chase);
        monster.Begin(player);
        Battle.Step(55);
        Assert.Same(player, monster.AimTarget);
        Battle.Step(10);
        Assert.Null(monster.AimTarget);
        Assert.Equal("idle", monster.StateName);
    }

    [Fact]
    public void AFrozenChaserStaysAndGoesOnAfterwards()
    {
        var player = Battle.AddPlayer(new LSVector2(6, 0));
        var monster = TestMonster.Add(Battle, new LSVector2(-6, 0), new MonsterChaseTargetStateData { actionData = "11/move", giveUpTime = 0 });
        monster.Begin(player);
        Battle.Step(5);
        // Held for a full second, it must not shift at all. Once released it has to gain more than
        // 2 units in the next second without being started anew.
        monster.SetCrowdControl(CrowdControlData.Free with { canMove = false, pauseAction = true, pauseFSM = true });
        var held = monster.Position;
        Battle.Step(30);
        Assert.Equal(held, monster.Position);
        monster.ResetCrowdControl(true, false);
        Battle.Step(30);
        Assert.True(monster.Position.x > held.x + 2);
    }

    /// <summary>
    /// One small offset is enough: 0.2 sideways at a height of 2 lies in one band, 0.1 below at a
    /// distance of 2 in the other. Two units off both ways lies in neither.
    /// </summary>
    [Theory]
    [InlineData(0.2, 2, true)]
    [InlineData(2, -0.1, true)]
    [InlineData(2, 2, false)]
    public void TheCrossIsTwoBands(double x, double y, bool inside) =>
        Assert.Equal(inside, MonsterChaseTargetInCross.IsInCross(new LSVector2((FP)x, (FP)y), LSVector2.zero, new LSVector2(0.3f, 0.2f)));

    [Fact]
    public void ItComesToStandLevelWithTheTargetOrAboveIt()
    {
        var player = Battle.AddPlayer(new LSVector2(3, 3));
        var monster = TestMonster.Add(Battle, new LSVector2(-3, -2), new MonsterChaseTargetInCrossData { actionData = "11/move", stopMin = 2, stopMax = 3 });
        monster.Begin(player);
        Battle.Step(150);
        Assert.Equal("idle", monster.StateName);
        // The band is wider here than in the test above, and the distance may miss the stop range
        // of 2 to 3 by 0.3 below and 0.4 above, since it halts on whole frames.
        Assert.True(MonsterChaseTargetInCross.IsInCross(monster.BodyPosition, player.BodyPosition, new LSVector2(0.6f, 0.5f)));
        Assert.InRange(Distance(monster, player).AsFloat(), 1.7f, 3.4f);
    }

    [Fact]
    public void AStrollStaysNearItsBeginningAndLetsTheMachineChooseInEveryFrame()
    {
        var stroll = new MonsterIdleAndWanderStateData { actionData = "11/idle", wanderAction = "11/move", wanderRange = 1, wanderDelayMin = 1, wanderDelayMax = 1 };
        var monster = TestMonster.Add(Battle, new LSVector2(2, 2), stroll);
        monster.Begin();
        // The delay of 1 s is 30 frames, so one frame earlier it still has to stand exactly where
        // it began.
        Battle.Step(29);
        Assert.Equal(new LSVector2(2, 2), monster.Position);
        var moved = false;
        for (var i = 0; i < 150; i++)
        {
            Battle.Step();
            moved |= monster.Position != new LSVector2(2, 2);
            Assert.True(LSVector2.Distance(monster.Position, new LSVector2(2, 2)) < 1.2f);
        }

        Assert.True(moved);
        // 29 frames of waiting and 150 of strolling make 179, one thought for each frame.
        Assert.Equal(179, monster.FSM.Thoughts.Count);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void AWalkEndsInTime(int seconds)
    {
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterWanderStateData { actionData = "11/move", speedRatio = 0.1f, maxWanderTime = seconds });
        monster.Begin();
        // For 0 seconds the sum would be -1 frames, so it is cut to none; for 1 second it is 29.
        // The end must then come within three more frames.
        Battle.Step(30 * seconds - 1 > 0 ? 30 * seconds - 1 : 0);
        Assert.DoesNotContain(true, monster.FSM.Thoughts);
        Battle.Step(3);
        Assert.Contains(true, monster.FSM.Thoughts);
    }

    /// <summary>
    /// Measured between the bodies, not between the Positions that the tests set, as the two may
    /// differ by an offset.
    /// </summary>
    private static FP Distance(Monster monster, Player player) => LSVector2.Distance(monster.BodyPosition, player.BodyPosition);
}
