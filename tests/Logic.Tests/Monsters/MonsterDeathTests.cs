/*
 * Kills monsters in different ways and checks what follows: loot and vitality, who gets the kill,
 * shots that were planned before the death, and the fate of minions. The constructor prepares a
 * player and a drop list that gives exactly two items. Add makes a monster whose death takes 0.2 s
 * (6 frames), so a test can look before, during and after it. Shots that come late are found by
 * their unit ids or by looking for projectiles at chosen frames.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>What a death brings, and what a summoner leaves behind.</summary>
public sealed class MonsterDeathTests : BattleTest
{
    /// <summary>
    /// One number serves as the id of the item, of its tag and of the drop list. The three must
    /// agree for the drop to find the item.
    /// </summary>
    private const int loot = 7;

    private readonly Player player;

    public MonsterDeathTests()
    {
        player = Battle.AddPlayer(new LSVector2(-7, 0));
        Battle.Put(AssetDatabase.Instance, loot, new AssetData { tags = [loot], data = new DirectUseItemData() });
        Battle.Put(AssetTagDatabase.Instance, loot, new AssetTagData());
        // Minimum and maximum are both 2, and the same entry stands in all four places, so the
        // number of drops does not depend on chance.
        var number = new DropNumberForPlayers { min = 2, max = 2 };
        Battle.Put(AssetDropListDatabase.Instance, loot, new AssetDropListData
        {
            playerGenerateCount = [number, number, number, number],
            dropList = [new DropTypeFilter { dropTags = [loot], ignoreRarity = true, weight = 1 }],
        });
    }

    [Theory]
    [InlineData(MinionType.None, 2, 10)]
    [InlineData(MinionType.Summon, 0, 0)]
    public void OnlyMonstersThatCameByThemselvesAreWorthSomething(MinionType type, int drops, int vitality)
    {
        var monster = Add();
        // Set before the kill, because what the death is worth is settled while dying. A summoned
        // monster has the same drop list and vitality and still gives nothing.
        monster.MinionType = type;
        player.Attr.SetVitality(0, false);
        Kill(monster);
        Assert.Equal(drops, Battle.Room.allAssetUnit.Count);
        Assert.Equal(vitality, player.Attr.Vitality);
        Assert.Equal(DungeonUnitLifeState.Destroyed, monster.lifeState);
    }

    [Fact]
    public void NobodyIsMendedBetweenTheLastBlowAndTheFall()
    {
        var monster = Add();
        TestBattle.Hit(monster, player, new DamageData { value = 10000 });
        // Comes in the same frame as the deadly blow, before any step. The healing must not bring
        // the monster back.
        monster.ChangeHPAndGoToAlive(10, false, true, true);
        Battle.Step(2);
        Assert.True(monster.IsDead);
    }

    /// <summary>Some debuffs bite in their bearer's own name, and earn their causer nothing. Before it is gone others may have struck thousands of times.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheLastHitEarnsTheKill(bool isHeros)
    {
        // With a half the debuff leaves the monster alive and the hero strikes last. With 1 the
        // debuff takes all, and the hero's earlier hit for 1 earns no kill.
        Battle.Put(BuffDatabase.Instance, 7, new DeBuffReceiveDamageData { reduceMaxHpRatio = isHeros ? FP.Half : 1 });
        var kills = 0;
        player.onKilledMonster += (_, _) => kills++;
        var monster = Add();
        TestBattle.Hit(monster, player, new DamageData { value = 1 });
        monster.AttachBuff(7, default, default);
        if (isHeros)
        {
            TestBattle.Hit(monster, player, new DamageData { value = 10000 });
        }

        // The monster strikes itself 5000 times after the deciding damage. None of these may take
        // the kill from whoever earned it.
        for (var blow = 0; blow < 5000; blow++)
        {
            new DamageData().CreateEntity(monster, monster);
        }

        Battle.Step(15);
        Assert.Equal((true, isHeros ? 1 : 0, isHeros), (monster.IsDead, kills, player.isFirstKillInScene));
    }

    /// <summary>What a state has planned flies though the monster dies, and also when it is gone by then.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.5f)]
    public void ADyingMonsterMayBurstIntoShots(float delay)
    {
        // The death lasts 6 frames. A delay of 0.1 s is 3 frames and falls inside it, while 0.5 s
        // is 15 frames, when the monster is already gone.
        TestWeapons.PutBullet(Battle);
        var monster = Add(new() { actionData = "11/dead", extension = [new SEDropProjectileData { projectileId = TestWeapons.Bullet, delay = delay }] });
        TestBattle.Hit(monster, player, new DamageData { value = 10000 });
        Battle.Step(5);
        // Looks twice, after 5 and after 20 frames, since an early shot may have ended before the
        // second look and a late one has not begun at the first.
        var hasFlown = HasShots();
        Battle.Step(15);
        Assert.True(hasFlown || HasShots());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARowOfShotsGoesOnWithoutItsShooterUnlessItEndsWithHim(bool ends)
    {
        TestWeapons.PutBullet(Battle);
        var monster = Add();
        // Three ways of firing that spread their shots over time, so some of them are still to
        // come when the shooter dies.
        FireModeData[] rows = [new FireModeLineData(), new FireModeSinLineData { num = 3 }, new FireModeCircle4Data { interval = 0.25f }];
        foreach (var row in rows)
        {
            row.endsWithShooter = ends;
            row.CreateEntity().Shoot(TestWeapons.Bullet, LSVector2.zero, LSVector2.right, monster.GetTransmitDamage(false, false));
        }

        Battle.Step(5);
        TestBattle.Hit(monster, player, new DamageData { value = 10000 });
        Battle.Step(2);
        // Taken after the death, so a projectile with a higher id was fired without its shooter.
        // One is enough if the rows go on, and none of the three rows may fire one if they end
        // with him.
        var last = DungeonUnitManager.Units.Keys.Max();
        Battle.Step(20);
        Assert.Equal((true, !ends), (monster.IsDead, DungeonUnitManager.Units.Values.Any(unit => unit is Projectile && unit.UnitId > last)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyWhatBelongsToABlowIsCalledOffWithIt(bool endsWithState)
    {
        TestWeapons.PutBullet(Battle);
        // The shot is due after 0.2 s (6 frames), and the monster is killed after 2. By frame 10
        // it has either flown or been called off with the state.
        var shot = new SEDropProjectileData { projectileId = TestWeapons.Bullet, delay = 0.2f, endsWithState = endsWithState };
        var monster = TestMonster.Add(Battle, LSVector2.zero, new MonsterIdleStateData { actionData = "11/idle", extension = [shot] });
        monster.Begin();
        Battle.Step(2);
        TestBattle.Hit(monster, player, new DamageData { value = 10000 });
        Battle.Step(8);
        Assert.Equal((true, !endsWithState), (monster.IsDead, HasShots()));
    }

    /// <summary>By its blast, or by what it scatters.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.01f, TestWeapons.Bullet)]
    public void ABombIsCreditedWithWhatItKills(float range, int shot)
    {
        TestWeapons.PutBullet(Battle);
        var monster = Add();
        monster.Attr.SetHp(1, false);
        // The wide range lets the blast reach the monster. With 0.01 the twelve shots sent around
        // in a circle have to do it, and their kill must still be counted by the bomb.
        var bomb = new NormalBombData { delay = 0.1f, range = [range], dropProjectile = shot, fireMode = new FireModeCircle2Data { number = 12, useStaticDir = true } }
            .CreateBomb(new LSVector2(-0.5f, 0), Battle.Room, player, player.AttackGroupMask, TransmitDamageData.Default(player, 10), default);
        Battle.Step(30);
        Assert.Equal((true, 1), (monster.IsDead, bomb.KillCount));
    }

    [Fact]
    public void MinionsDieWithTheirSummonerOrWhenTheirTimeIsOver()
    {
        var monster = Add();
        var row = MonsterDatabase.Instance.Get(monster.DataID);
        // The third argument is the lifetime: 1 s here, so this one is there after 20 frames and
        // gone after 40. The 0 below sets no such end, and that minion lives until its summoner
        // dies.
        var brief = monster.SummonMinionByData(new LSVector2(1, 0), row, 1, MinionType.Summon, -1);
        var loyal = monster.SummonMinionByData(new LSVector2(2, 0), row, 0, MinionType.MirrorImage, -1);
        Battle.Step(20);
        Assert.Equal([brief, loyal], monster.Minions);
        Assert.Equal([loyal], monster.GetSummonsByType(MinionType.MirrorImage));
        Battle.Step(20);
        Assert.Equal([loyal], monster.Minions);
        Kill(monster);
        Battle.Step(40);
        Assert.Empty(Battle.Room.monsters);
    }

    /// <summary>
    /// Without an argument the monster just plays its death. The template callback adds what the
    /// tests measure: the drop list, 10 vitality and a hurt box that bombs and shots can hit.
    /// </summary>
    private Monster Add(MonsterDeadStateData dead = null)
    {
        Battle.PutActions(11, 0.2f, "dead");
        var monster = Battle.AddMonster(
            LSVector2.zero,
            new MonsterData(),
            new MonsterStrategyFSMData { dead = dead ?? new() { actionData = "11/dead" } },
            template => (template.dropLists, template.vitality, template.hurtBoxData) = ([loot], 10, new CircleCollider2DData { radius = FP.Half, layer = PhysicsLayers.NameToLayer("HurtBox") }));
        Battle.Step(2);
        return monster;
    }

    private static bool HasShots() => DungeonUnitManager.Units.Values.OfType<Projectile>().Any();

    /// <summary>
    /// Ten frames are more than the 6 that dying takes, so the monster is already destroyed when
    /// this returns.
    /// </summary>
    private void Kill(Monster monster)
    {
        TestBattle.Hit(monster, player, new DamageData { value = 10000 });
        Battle.Step(10);
    }
}
