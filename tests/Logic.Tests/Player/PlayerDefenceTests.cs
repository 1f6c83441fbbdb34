/*
 * Checks what a blow may do to a player: when it is turned away, how its damage is scaled and how
 * far it pushes. The constructor puts the player at the origin and a dummy three units to the
 * right, then steps once so both are in the battle. Hit hands an attack straight to the player, so
 * its result can be read without a step, whereas Roll goes through the input and needs steps to
 * take effect. Time moves by Battle.Step, thirty steps to a second, and rules that hold for a
 * frame are renewed by it.
 */
using System.Linq;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerDefenceTests : BattleTest
{
    private readonly Player player;
    private readonly Monster enemy;

    public PlayerDefenceTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        enemy = Battle.AddDummy(new LSVector2(3, 0));
        Battle.Step();
    }

    private int Hp => player.Attr.Hp;

    [Fact]
    public void NothingLandsDuringARoll()
    {
        Roll(0);
        // The blow comes before the step, so it meets the very state that the condition has just
        // seen. Once the loop ends, the same blow must cost 10, which shows that the roll was what
        // kept the others off.
        while (player.FSM.CurrentState is PlayerSkillRollState)
        {
            Hit(10);
            Battle.Step();
        }

        Assert.Equal(100, Hp);
        Hit(10);
        Assert.Equal(90, Hp);
    }

    [Fact]
    public void AHeavyBlowThrowsDownAndNothingLandsUntilAWhileAfterGettingUp()
    {
        Hit(10, AttackForceType.KnockDown);
        Battle.Step();
        Assert.IsType<PlayerKnockDownState>(player.FSM.CurrentState);
        // Hit sends its blows to the left, so a player who faces right looks to where the blow
        // came from.
        Assert.Equal(FaceDirection.Right, player.FaceDir);
        var frames = 0;
        // Further heavy blows fall during the whole wait. They must neither hurt nor start the
        // fall again, or the count would run past its upper bound: 0.3 + 0.3 + 0.5 s is 1.1 s, or
        // about 33 frames.
        for (; player.invincible.IsTrue; frames++)
        {
            Hit(10, AttackForceType.KnockDown);
            Battle.Step();
        }

        // Two actions of 0.3 s and half a second on the feet.
        Assert.InRange(frames, 30, 37);
        Assert.Equal(90, Hp);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);
    }

    /// <summary>A share less is a share less, of one in a hundred ticks as of a blow.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(7)]
    [InlineData(33)]
    public void WhoTakesAShareLessTakesItOfTicksAndBlowsAlike(int value)
    {
        // Together the two ratios leave 0.62 * 0.95 = 0.589 of a blow. A blow of 1 rounded the
        // same way each time would add up to 0 or 100 over the hundred, both outside 58 to 60, so
        // the fractions have to even out.
        player.Attr.hpDamageRatio = 0.62f;
        player.Attr.receiveDamageRatio = 0.95f;
        var taken = 0;
        for (var times = 0; times < 100; times++)
        {
            // Health goes back to 100 before each blow, so that the larger values cannot kill him
            // and the loss can be read as 100 - Hp.
            player.Attr.SetHp(100, false);
            Hit(value);
            taken += 100 - Hp;
            Battle.Step(20);
        }

        Assert.InRange(taken, value * 58, value * 60);
    }

    [Fact]
    public void OnlyOneBodilyHitCountsInAFrame()
    {
        // A refused blow reports itself as dodged. The third, which is not bodily, still counts in
        // the same frame, hence 100 - 10 - 10 = 80, and a step then lets the next bodily one in.
        Assert.False(Hit(10).dodge);
        Assert.True(Hit(10).dodge);
        Hit(10, entity: false);
        Assert.Equal(80, Hp);
        Battle.Step();
        Hit(10);
        Assert.Equal(70, Hp);
    }

    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(45, 3, -3)]
    [InlineData(90, 0, -3)]
    [InlineData(225, -3, 3)]
    public void RollingAtAWallNeverLeavesTheRoom(int degree, int x, int y)
    {
        // The factor 2.5 turns 3 into 7.5, so he starts half a unit short of the bound at 8 and
        // rolls outwards; 45 degrees from (7.5, -7.5) leads into a corner.
        player.Position = new LSVector2(x * 2.5f, y * 2.5f);
        for (var i = 0; i < 4; i++)
        {
            // Without the reset the cooldown could refuse the next roll, and Roll would fail on
            // its own assertion.
            player.ResetPlayerSkillCD();
            Roll(degree);
            Battle.Step(15);
        }

        Assert.InRange(player.Position.x.AsFloat(), -8f, 8f);
        Assert.InRange(player.Position.y.AsFloat(), -8f, 8f);
        var edge = (LSMath.Max(FP.Abs(player.Position.x), FP.Abs(player.Position.y))).AsFloat();
        Assert.InRange(edge, 7.5f, 8f);
    }

    [Theory]
    [InlineData(0, false, 10, 85)]
    [InlineData(0, true, 10, 90)]
    public void DamageIsScaledUnlessItIsTrue(int shield, bool isTrue, int value, int left)
    {
        player.Attr.hpDamageRatio = 1.5f;
        player.Attr.SetShield(shield, false);
        var hurt = TestBattle.Hear<PlayerBeDamaged>(player);
        var numbers = TestBattle.Hear<ShowHintNum>(player);
        // Damage goes in as a negative change. Scaled, 10 becomes 15 and leaves 85; true damage
        // skips the ratio and leaves 90, shows its number too, but raises no PlayerBeDamaged.
        // ReadEvent must come before the lists are read, since it delivers what was queued.
        player.ReceiveDamageValue(-value, isTrue, false, false, true);
        player.ReadEvent();
        Assert.Equal(left, Hp);
        Assert.Equal(isTrue ? 0 : 1, hurt.Count);
        Assert.Equal([left - 100], numbers.Select(number => number.value));
    }

    [Fact]
    public void AHitPushesAsFarAsItsForceAndNotThroughWalls()
    {
        player.Position = new LSVector2(-6, 0);
        Hit(1, AttackForceType.Hurt, force: 1);
        // A force of 1 moves him one unit, from -6 to -7. A force of 5 would end at -12, so the
        // wall has to stop him.
        Assert.Equal(-7, player.Position.x.AsFloat(), 3);
        Battle.Step();
        Hit(1, AttackForceType.Hurt, force: 5);
        Assert.InRange(player.Position.x.AsFloat(), -8f, -7.5f);
        // While he endures, even a blow that knocks down neither moves him nor changes his state.
        player.endure.SetValue("test", true);
        var before = player.Position;
        Battle.Step();
        Hit(1, AttackForceType.KnockDown, force: -1);
        Assert.Equal(before, player.Position);
        Assert.IsType<PlayerIdleState>(player.FSM.CurrentState);
    }

    /// <summary>
    /// Asserts that the roll has begun, so a refused one fails here and not in some later check of
    /// the caller.
    /// </summary>
    private void Roll(int degree)
    {
        player.inputData.skillDown = true;
        player.inputData.skillDirDegree = degree;
        Battle.Step(2);
        Assert.IsType<PlayerSkillRollState>(player.FSM.CurrentState);
    }

    /// <summary>
    /// Builds a blow from the dummy that always points left. The entity flag decides whether it
    /// falls under the limit of one bodily hit a frame.
    /// </summary>
    private AttackResult Hit(int value, AttackForceType forceType = AttackForceType.None, bool entity = true, int force = 0)
    {
        var data = new DamageData { value = value, forceType = forceType, force = force };
        var info = AttackInfo.Default(TransmitDamageData.Default(enemy, data));
        info.damage = data.CreateEntity(enemy, enemy);
        info.direction = LSVector2.left;
        info.entityAttack = entity;
        return player.ReceiveDamage(info);
    }
}
