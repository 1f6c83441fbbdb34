/*
 * Checks what a hit does besides hurting: it wears down toughness, makes a monster flinch, pushes
 * it, cracks a boss that is hit for long, and lets items fall as a room's monsters weaken. Add
 * builds a monster with given hit points and toughness at zero, and the player strikes it from the
 * left through TestBattle.Hit. Hit points, toughness, position and drops are read straight after
 * the hit, whereas a change of state needs a step.
 */
using System.Collections.Generic;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>Toughness, flinching, pushes, and what falls from a room's monsters.</summary>
public sealed class MonsterHurtTests : BattleTest
{
    private readonly Player player;

    public MonsterHurtTests() => player = Battle.AddPlayer(new LSVector2(-7, 0));

    /// <summary>Of 1000 hit points and 100 toughness.</summary>
    [Theory]
    [InlineData(40, 100)]
    [InlineData(100, 92)]
    [InlineData(199, 77)]
    [InlineData(200, 60)]
    public void LightHitsCutLittleToughness(int damage, int left)
    {
        // The nominal cut is 40. A hit for 40 takes none of it, 100 takes 8, 199 takes 23, and
        // only 200, a fifth of the hit points, takes it all.
        var monster = Add(1000, 100);
        TestBattle.Hit(monster, player, new DamageData { value = damage, toughnessCut = 40 });
        Assert.Equal(left, monster.Toughness);
        // Five seconds and one frame without another hit bring the toughness back to full.
        Battle.Step(30 * 5 + 1);
        Assert.Equal(100, monster.Toughness);
    }

    [Theory]
    [InlineData(5, 5, false, "hurt")]
    [InlineData(5, 4, false, "idle")]
    [InlineData(5, 5, true, "idle")]
    [InlineData(0, 5, false, "idle")]
    public void ItFlinchesWhenItsToughnessIsBroken(int toughness, int cut, bool endures, string state)
    {
        // The hit takes half the hit points, so the cut counts in full: 5 breaks a toughness of 5,
        // and 4 does not. Toughness 0 has nothing to break, and endure suppresses the flinch but
        // not the damage.
        var monster = Add(100, toughness);
        monster.endure.SetValue("test", endures);
        TestBattle.Hit(monster, player, new DamageData { value = 50, toughnessCut = cut });
        Battle.Step();
        Assert.Equal((state, 50), (monster.FSM.CurrentState.Name, monster.Attr.Hp));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(5, true)]
    public void ComboMachinesMakeMonstersWithoutToughnessImmovable(int toughness, bool moves)
    {
        var monster = Battle.AddMonster(LSVector2.zero, new MonsterData { toughness = toughness }, new MonsterStrategyExFSMData());
        Battle.Step(2);
        TestBattle.Hit(monster, player, new DamageData { value = 1, force = 2 });
        // Asks only whether it moved at all. The force is the same in both cases, so toughness
        // alone decides.
        Assert.Equal(moves, monster.Position != LSVector2.zero);
    }

    [Theory]
    [InlineData(ActorType.Monster, 0, 2)]
    [InlineData(ActorType.Monster, 0.5f, 1)]
    [InlineData(ActorType.Monster, 1, 0)]
    [InlineData(ActorType.Boss, 0, 0)]
    public void AHitPushesItBack(ActorType type, float withstands, int distance)
    {
        var monster = Add(100, 5, new MonsterData { forceReduceRate = withstands }, type);
        TestBattle.Hit(monster, player, new DamageData { value = 1, force = 2 });
        // The push is the force times what is not withstood: 2 × (1 − 0.5) = 1. It points away
        // from the player at x = −7, and a boss stays put even with a rate of 0.
        Assert.Equal(new LSVector2(distance, 0), monster.Position);
    }

    [Theory]
    [InlineData(ActorType.Boss, new[] { 10, 10, 10, 15, 20, 25 })]
    [InlineData(ActorType.Monster, new[] { 10, 10, 10, 10, 10, 10 })]
    public void AKingWhoIsHitForMinutesCracksAndCracksAgain(ActorType type, int[] expected)
    {
        // Each stack adds half of the damage. The boss's first stack shows in the fourth hit, and
        // one more in each later hit: 10, then 15, 20 and 25.
        Battle.Put(BuffDatabase.Instance, 7, new DeBuffMoreReceiveDamageData { stackType = BuffStackType.Stack, anyDamage = true, damageRatioPerStack = FP.Half });
        (GameConfig.Instance.crackBuff, GameConfig.Instance.crackAfter, GameConfig.Instance.crackInterval) = (7, 2, 1);
        var monster = Add(1000, 0, new MonsterData(), type);
        var lost = new List<int>();
        for (var second = 0; second < 6; second++)
        {
            var before = monster.Attr.Hp;
            TestBattle.Hit(monster, player, new DamageData { value = 10 });
            lost.Add(before - monster.Attr.Hp);
            // 31 frames are just over a second, so each round passes the interval of 1 s.
            Battle.Step(31);
        }

        Assert.Equal(expected, lost);
    }

    /// <summary>Something falls at three quarters, at half and at a quarter of what the wave came with.</summary>
    [Theory]
    [InlineData(new[] { 20, 10 }, 1)]
    [InlineData(new[] { 20, 10, 20, 1 }, 2)]
    [InlineData(new[] { 90 }, 1)]
    public void ARoomDropsWhileItsMonstersLoseTheirHitPoints(int[] hits, int drops)
    {
        // Steps lie at 75, 50 and 25 hit points. 20 and 10 leave 70 and pass one, and the longer
        // row ends at 49 and passes two. A single hit for 90 passes all three but brings one drop.
        LetTwoFall();
        var monster = Add(100, 0);
        foreach (var damage in hits)
        {
            TestBattle.Hit(monster, player, new DamageData { value = damage });
        }

        // Each drop consists of two items, so the count is twice the number of drops.
        Assert.Equal(drops * 2, Battle.Room.allAssetUnit.Count);
    }

    [Fact]
    public void WhatALeaperLosesHighAboveTheRoomFallsIntoIt()
    {
        LetTwoFall();
        var monster = Add(100, 0);
        // Far above the room, as in a leap. The hit for 30 passes one step, and after 60 frames
        // both items must lie on walkable ground.
        monster.Position = new LSVector2(1, 60);
        TestBattle.Hit(monster, player, new DamageData { value = 30 });
        Battle.Step(60);
        Assert.Equal(2, Battle.Room.allAssetUnit.Count);
        Assert.All(Battle.Room.allAssetUnit, static unit => Assert.True(unit.Scene.IsWalkable(unit.Position, GroundMaterialDatabase.Instance.GroundMask)));
    }

    private void LetTwoFall()
    {
        Battle.Put(AssetDatabase.Instance, 7, new AssetData { data = new DirectUseItemData() });
        // The drops are set for this room's spawner type. Equal minimum and maximum make each drop
        // exactly two items.
        GameConfig.Instance.sceneMonsterHPDrop = new()
        {
            [Battle.Room.SpawnerDataType] = new MonsterHPDropConfig
            {
                hpRatioStep = [0.25f, 0.5f, 0.75f],
                items = [new() { assetID = 7, weight = 1, randomNumMin = 2, randomNumMax = 2 }],
            },
        };
    }

    /// <summary>
    /// Hit points and toughness are written into the row that is passed in, replacing its own
    /// values, while the rest of it, such as forceReduceRate, is kept.
    /// </summary>
    private Monster Add(int hp, int toughness, MonsterData row = null, ActorType type = ActorType.Monster)
    {
        row ??= new MonsterData();
        (row.originMaxHP, row.toughness) = (hp, toughness);
        var monster = Battle.AddMonster(LSVector2.zero, row, new MonsterStrategyFSMData { hurt = new() { actionData = "99/idle" } }, template => template.actorType = type);
        Battle.Step(2);
        return monster;
    }
}
