/*
 * Runs the authored traps, created by their path under "traps/", at the origin of the room. Traps
 * that must be switched on get one step after creation and are then opened through ISwitchable.
 * Heroes are placed by hand where the trap strikes, and its effect is read from health, buffs,
 * time pause or events. Positions and frame counts are matched to the authored data, so a change
 * to a trap's size or rhythm can call for a change here.
 */
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Units;

/// <summary>The traps as they are authored.</summary>
public sealed class TrapContentTests() : BattleTest(content: true)
{
    /// <summary>Frames in which every trap strikes once, and in which its fires are out again.</summary>
    private const int longestTurn = 260;

    /// <summary>
    /// The two numbers are where the hero stands relative to the trap; without them he stands in
    /// its middle.
    /// </summary>
    [Theory]
    [InlineData("spikes")]
    [InlineData("spikes_late")]
    [InlineData("snap")]
    [InlineData("shards")]
    [InlineData("slip")]
    [InlineData("tar")]
    [InlineData("frost")]
    [InlineData("grid")]
    [InlineData("clock")]
    [InlineData("bowl")]
    [InlineData("coil", 0.8f)]
    [InlineData("flail", 1.3f, -0.2f)]
    [InlineData("saw", 1.3f, -0.2f)]
    [InlineData("saw_up", 0, 1.3f)]
    [InlineData("lamp_right", 1.3f)]
    [InlineData("lamp_left", -1.3f)]
    [InlineData("spout_right", 1.3f)]
    [InlineData("spout_left", -1.3f)]
    [InlineData("spout_down", 0, -1.3f)]
    public void WhoLingersWhereItStrikesFeelsItEveryTime(string name, float x = 0, float y = 0)
    {
        var player = Battle.AddHero(new LSVector2(5, 5), 0);
        player.inputData = InputData.Default;
        var trap = DungeonUnitManager.CreateUnitByPath(LSVector2.zero, Battle.Room, "traps/" + name);
        Battle.Step();
        ((ISwitchable)trap).Open();
        for (var visit = 0; visit < 3; visit++)
        {
            player.Position = new LSVector2(5, 5);
            // A whole turn out of reach lets whatever the last visit left on him run out, or it
            // would count as felt at once.
            Battle.Step(longestTurn);
            player.Attr.SetHp(player.Attr.ClampMaxHp, false);
            player.Position = new LSVector2(x, y);
            var felt = false;
            for (var frame = 0; frame < longestTurn && !felt; frame++)
            {
                Battle.Step();
                // Damage is not the only sign: a buff or a pause of his time counts as well.
                felt = player.Attr.Hp < player.Attr.ClampMaxHp || player.BuffContainer.GetAllBuff().Count > 0 || player.TimePauseCount > 0;
            }

            Assert.True(felt, $"visit {visit}");
        }
    }

    /// <summary>Each sets off a current of his own, whoever stands nearer to its middle.</summary>
    [Fact]
    public void ALiveGridStrikesEachOfThoseWhoStandOnItOnce()
    {
        var heroes = new[] { Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(new LSVector2(0.3f, 0), 0), Battle.AddHero(new LSVector2(-0.3f, 0), 0) };
        var grid = DungeonUnitManager.CreateUnitByPath(LSVector2.zero, Battle.Room, "traps/grid");
        Battle.Step();
        ((ISwitchable)grid).Open();
        Battle.Step(32);
        System.Array.ForEach(heroes, hero => hero.Position += new LSVector2(0, 3));
        // They are away for two frames only, so a grid that took their return for a new visit
        // would strike them again.
        Battle.Step(2);
        System.Array.ForEach(heroes, hero => hero.Position -= new LSVector2(0, 3));
        Battle.Step(45);
        // A loss of 12 is one strike; a second one would show as a greater loss.
        Assert.All(heroes, static hero => Assert.Equal(hero.Attr.ClampMaxHp - 12, hero.Attr.Hp));
    }

    /// <summary>It pushes him along its way and catches up with him.</summary>
    [Theory]
    [InlineData("saw", 0.5f, -0.3f)]
    [InlineData("saw_up", 0.1f, 0.8f)]
    [InlineData("flail", 0.75f, 0.55f)]
    public void ABladeThatPassesCutsOnce(string name, float x, float y)
    {
        const int oneWay = 51;
        var player = Battle.AddHero(new LSVector2(x, y), 0);
        var cuts = 0;
        // Counts the changes and not the amount, so that two light cuts cannot pass for one.
        player.Attr.onHpChange += (_, _) => cuts++;
        var trap = DungeonUnitManager.CreateUnitByPath(LSVector2.zero, Battle.Room, "traps/" + name);
        Battle.Step();
        ((ISwitchable)trap).Open();
        Battle.Step(oneWay);
        Assert.Equal(1, cuts);
    }

    [Fact]
    public void APlateForActorsMindsNoShots()
    {
        var player = Battle.AddHero(new LSVector2(0, 2), 0);
        TestWeapons.Take(player, 101);
        var plate = DungeonUnitManager.CreateUnitByPath(LSVector2.zero, Battle.Room, "traps/plate");
        var touches = TestBattle.Hear<OnTrapTriggerred>(plate);
        Battle.Step(10);
        (player.inputData.aimDegree, player.inputData.fire1Down) = (90, true);
        Battle.Step(90);
        plate.ReadEvent();
        Assert.Empty(touches);
        // Now he steps on it himself. That this is heard shows that the silence during the
        // shooting was no deaf listener.
        player.Position = LSVector2.zero;
        Battle.Step(2);
        plate.ReadEvent();
        Assert.Single(touches);
    }
}
