/*
 * Puts lasers straight into a battle, with no weapon in between. One test switches a single laser
 * through its states by hand and reads hit points and end point; the other lets a fan burn around
 * a player, moves him to another room and counts the beams that are left.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

public sealed class LaserTests : BattleTest
{
    [Fact]
    public void ABeamBurnsEverybodyUpToTheWallAgainAndAgain()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var near = Battle.AddDummy(new LSVector2(2, 0));
        var far = Battle.AddDummy(new LSVector2(4, 0));
        var beside = Battle.AddDummy(new LSVector2(3, 2));
        var sheltered = Battle.AddDummy(new LSVector2(7, 0));
        // One unit wide around 5.5, the wall has its near face at 5, where the beam must end.
        Battle.Room.AddColliderToScene(Battle.Room, new BoxCollider2DData { layer = PhysicsLayers.NameToLayer("Wall"), offset = new LSVector2(5.5f, 0), size = LSVector2.one }, null);
        var laser = new LaserData { attackInterval = FP.Half, dmg = new DamageData { value = 10 } }
            .CreateLaser(LSVector2.zero, Battle.Room, player, LSVector2.right, TransmitDamageData.Default(player, 1));

        laser.CurrenState = Laser.LaserState.Prepare;
        Battle.Step(10);
        Assert.Equal(100, near.Attr.Hp);
        laser.CurrenState = Laser.LaserState.Attacking;
        // At 30 frames a second this is 0.67 s: one burn at once, one after the interval of 0.5 s,
        // so 100 - 2 * 10 = 80.
        Battle.Step(20);
        Assert.Equal((80, 80, 100, 100), (near.Attr.Hp, far.Attr.Hp, beside.Attr.Hp, sheltered.Attr.Hp));
        Assert.Equal(5, laser.EndPoint.x.AsFloat(), 2);

        // Whoever leaves the beam may be burned at once when it comes back.
        laser.SetDirection(LSVector2.up);
        // This frame lets the laser see that the dummy has left; otherwise the running interval
        // would still hold back the next burn.
        Battle.Step();
        laser.SetDirection(LSVector2.right);
        Battle.Step();
        Assert.Equal(70, near.Attr.Hp);
    }

    /// <summary>Beyond it no wall stops them: they would be seen all over the floor.</summary>
    [Fact]
    public void BeamsAroundAHeroDoNotLeaveTheirRoom()
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        var next = Battle.AddRoom("next");
        new LaserFan(new LaserData(), player, LSVector2.up, 3, 90, TransmitDamageData.Default(player, 1), () => player.BodyPosition).Burn(FP.Zero, 2, null);
        Battle.Step(10);
        Assert.Equal(3, Beams());
        next.ChangePhysicsWorld(player, next);
        Battle.Step(3);
        Assert.Equal(0, Beams());
        Battle.Step(60);

        // Beams marked for destruction may still be listed among the units, so they are left out.
        static int Beams() => DungeonUnitManager.Units.Values.Count(static unit => unit is Laser { MarkDestroy: false });
    }
}
