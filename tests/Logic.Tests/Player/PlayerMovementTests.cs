/*
 * Checks how a player walks, stops, slides along walls and picks a target, with input written
 * straight into inputData as a device would have sent it. A degree stays in force until it is
 * changed, and -1 stands for no direction. The constructor steps once so that the player is in the
 * battle before a test moves him.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerMovementTests : BattleTest
{
    private readonly Player player;

    public PlayerMovementTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        Battle.Step();
    }

    [Fact]
    public void AHeroPicksUpSpeedAndGlidesToAStop()
    {
        player.inputData.moveDegree = 0;
        Battle.Step(2);
        // Speed builds up over several frames: 4/3 after two steps and the full 5 after eleven.
        // Letting go takes 1 off in the first step and ends in the idle state, not in a dead stop.
        Assert.Equal(4f / 3, player.Velocity.x.AsFloat(), 3);
        Battle.Step(9);
        Assert.Equal(5, player.Velocity.x.AsFloat(), 3);
        player.inputData.moveDegree = -1;
        Battle.Step();
        Assert.Equal(4, player.Velocity.x.AsFloat(), 3);
        Battle.Step(10);
        Assert.Equal(0, player.Velocity.x.AsFloat(), 3);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);
    }

    [Fact]
    public void AWallStopsOneAxisAndTheHeroSlidesAlongIt()
    {
        player.Position = new LSVector2(7, 0);
        // Degrees run clockwise from the right, so 315 is right and up. The wall takes the x part,
        // and the y part keeps about 5 * 0.707 = 3.5, which is why more than 3 is asked for.
        player.inputData.moveDegree = 315;
        Battle.Step(30);
        Assert.InRange(player.Position.x.AsFloat(), 7.5f, 8f);
        Assert.InRange(player.Position.y.AsFloat(), 2.5f, 6f);
        Assert.True(player.Velocity.y > 3);
    }

    [Fact]
    public void GuessingAheadForTheEyeLeavesTheBattleAlone()
    {
        // He walks right close to the wall, so the guesses run while there is both motion and an
        // obstacle near.
        player.Position = new LSVector2(7.7f, 0);
        player.inputData.moveDegree = 0;
        Battle.Step(3);
        // The hash is taken before the guesses and again after them. A guess that wrote into the
        // battle's state would make it differ.
        var hash = BattleHash.Compute();
        var velocity = player.Velocity;
        for (var i = 0; i < 5; i++)
        {
            DungeonUnitManager.UpdateLogicGuessPosition(false, 0.016f);
        }

        Assert.Equal(hash, BattleHash.Compute());
        Assert.Equal(velocity, player.Velocity);
    }

    /// <summary>What a distant player's device sent before it knew of the end still arrives.</summary>
    [Fact]
    public void NobodyWalksOnWhenTheRunIsOver()
    {
        // The order matters: the run ends first and the input arrives afterwards, so a second of
        // walking must come to nothing.
        GameManager.Instance.GameOver(GameOverType.MissionComplete, FP.One);
        player.inputData.moveDegree = 0;
        Battle.Step(30);
        Assert.Equal(LSVector2.zero, player.Position);
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(90, 0, -1)]
    [InlineData(180, -1, 0)]
    [InlineData(270, 0, 1)]
    [InlineData(-1, 0, 0)]
    public void DegreesTurnClockwise(int degree, int x, int y)
    {
        // No direction has to give the zero vector, not a unit vector one degree off the right.
        var direction = Player.MoveDegreeToDir(degree);
        Assert.Equal(x, direction.x.AsFloat(), 4);
        Assert.Equal(y, direction.y.AsFloat(), 4);
    }

    [Fact]
    public void TheNearestMonsterInReachIsLocked()
    {
        var far = Battle.AddDummy(new LSVector2(4, 0));
        var near = Battle.AddDummy(new LSVector2(-3, 0));
        // As far away as the one at -3 but added later, so the tie goes to the earlier one. It
        // gets its turn once that one has left the room's list.
        var twin = Battle.AddDummy(new LSVector2(3, 0));
        player.FindLockAimTarget(999);
        Assert.Same(near, player.LockAimTarget);
        Battle.Room.monsters.Remove(near);
        player.FindLockAimTarget(999);
        Assert.Same(twin, player.LockAimTarget);
        // With nothing within 1 the old target must be dropped, not kept.
        player.FindLockAimTarget(1);
        Assert.Null(player.LockAimTarget);
        Assert.True(player.GetAimDistance(far) > player.GetAimDistance(twin));
    }
}
