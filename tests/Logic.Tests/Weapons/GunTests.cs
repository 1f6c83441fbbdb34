/*
 * Holds fire with a test gun until a dummy is dead, comparing its hit points before and after each
 * frame, then waits for what the shots left behind to vanish. The constructor stores bullet and
 * gun in the battle before the player takes the gun in hand.
 */
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

public sealed class GunTests : BattleTest
{
    private readonly Player player;

    public GunTests()
    {
        TestWeapons.PutBullet(Battle);
        TestWeapons.PutGun(Battle);
        player = Battle.AddPlayer(LSVector2.zero);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, TestWeapons.Gun);
    }

    [Fact]
    public void HeldFireBringsADummyDownShotByShot()
    {
        var dummy = Battle.AddDummy(new LSVector2(3, 0));
        var hits = TestBattle.Hear<ReceiveAttackInfo>(dummy);
        var kills = 0;
        player.onKilledMonster += (_, _) => kills++;
        // Counted with player and dummy present but before the first shot, so whatever a shot
        // leaves behind shows as a surplus at the end.
        var units = DungeonUnitManager.Units.Count;
        var bodies = Battle.Room.PhysicsWorld.GetWorld().Bodies.Count;
        var lost = new List<int>();
        player.inputData.holdFire1 = true;
        // Ninety frames at most, so a gun that fails to kill ends in a failed assertion.
        for (var i = 0; i < 90 && dummy.Attr.Hp > 0; i++)
        {
            var before = dummy.Attr.Hp;
            Battle.Step();
            if (before != dummy.Attr.Hp)
            {
                lost.Add(before - dummy.Attr.Hp);
            }
        }

        dummy.ReadEvent();
        Assert.Equal(0, dummy.Attr.Hp);
        Assert.All(lost, value => Assert.Equal(lost[0], value));
        Assert.Equal(lost.Count, hits.Count);
        player.inputData.holdFire1 = false;
        Battle.Step(60);
        Assert.Equal(units, DungeonUnitManager.Units.Count);
        Assert.Equal(bodies, Battle.Room.PhysicsWorld.GetWorld().Bodies.Count);
    }
}
