/*
 * Runs authored talents on heroes in a live battle and compares health, shots, buffs or attributes
 * before and after. Most tests get a hero with one talent from Hero, set off its trigger by input,
 * by Strike or by calling a hook of the player, and step the battle until the effect shows or has
 * run out. The long test over all talents uses Fight to stir up as much as it can and Strength to
 * see whether anything is left. Time moves only with Battle.Step, so the step counts are part of
 * what is checked.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>The heroes' talents as they are authored.</summary>
public sealed class TalentContentTests() : BattleTest(content: true)
{
    /// <summary>Every level of every talent, in a fight where it has something to do.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void ATalentThatGoesTakesEverythingAlong(int hero)
    {
        var player = Battle.AddHero(LSVector2.zero, hero);
        player.invincible.SetValue("test", true);
        Battle.Step(2);
        // Takes the hero's own talents, each followed by its upgrades, so one pass covers the
        // whole tree of that hero.
        foreach (var id in player.Data.talents.SelectMany(static id => TalentDatabase.Instance.Get(id).upgrade.Prepend(id)))
        {
            // Every round starts from a fifth of full health, set before the strength is taken, so
            // that rounds do not differ by what the last fight left.
            player.Attr.SetHp(player.Attr.ClampMaxHp / 5, false);
            var before = Strength(player);
            player.AddTalent(id, default);
            Fight(player);
            // The list was emptied in the round before, so the first entry is the talent just
            // added. It has to be told of its removal while it is still in the list.
            player.Talents[0].OnRemove(player);
            player.ClearTalents();
            // Effects that run on a clock need this time to end; a comparison right after the
            // removal would count them as left over.
            Battle.Step(400);
            // The id stands on both sides only so that a failure names the talent.
            Assert.Equal((id, before), (id, Strength(player)));
        }
    }

    [Fact]
    public void SparksSpringFromWhomWickHitsAfterHisSpecialAttack()
    {
        var player = Hero(0, 1011);
        Battle.AddDummy(new LSVector2(1, 0), 1000);
        Strike(player, 1);
        // A blow without the special attack first must bring no sparks, which shows that the five
        // below come from the special attack.
        Assert.Equal(0, Shots(25));
        player.OnUseWeaponSkill(player);
        Battle.Step();
        Strike(player, 1);
        Battle.Step();
        Assert.Equal(5, Shots(25));
    }

    /// <summary>
    /// The same two talents are given in both orders, as neither may undo the other: one use drops
    /// three bombs. A second id of 0 means no second talent, and one bomb.
    /// </summary>
    [Theory]
    [InlineData(2011, 2023, 3)]
    [InlineData(2023, 2011, 3)]
    [InlineData(2023, 0, 1)]
    public void SedgesBombsFindTheirWay(int first, int second, int dropped)
    {
        var player = Hero(1, first);
        if (second > 0)
        {
            player.AddTalent(second, default);
        }

        Battle.Step(2);
        Assert.True(player.ZoeBombTraceMode);
        var dummy = Battle.AddDummy(new LSVector2(3, 1), 10000);
        var bombs = player.Attr.Bomb;
        player.inputData.useBombDown = true;
        Battle.Step(2);
        // However many bombs drop, a single one is paid for.
        Assert.Equal((bombs - 1, dropped), (player.Attr.Bomb, DungeonUnitManager.FindUnitsByType<Bomb>(Battle.Room).Length));
        Battle.Step(90);
        Assert.InRange(10000 - dummy.Attr.Hp, 30, 270);
    }

    [Fact]
    public void HobBlowsOffSteamWhenHeIsNearlyDown()
    {
        var player = Hero(2, 3021);
        var dummy = Battle.AddDummy(new LSVector2(1.5f, 0), 1000);
        // At full health nothing may happen for as long as he is given below, when his health is
        // down to a quarter.
        Battle.Step(100);
        Assert.Equal(1000, dummy.Attr.Hp);
        player.Attr.SetHp(player.Attr.ClampMaxHp / 4, true);
        Battle.Step(100);
        Assert.True(player.InRockMode && dummy.Attr.Hp < 1000 && dummy.BuffContainer.Holds(129));
        player.Attr.SetHp(player.Attr.ClampMaxHp, true);
        Battle.Step(60);
        Assert.False(player.InRockMode);
    }

    [Fact]
    public void ABeamBurnsBetweenTheEndsOfRillsWay()
    {
        var player = Hero(3, 4013);
        var between = Battle.AddDummy(new LSVector2(3.5f, 0.6f), 1000);
        var his = 0;
        // The hook belongs to this player, so the count also proves that the beam's damage is
        // dealt in his name and not just that the foe was hurt.
        player.onBeforeAttackToMonster += (_, info) => his += info.damageType == DamageType.Laser ? 1 : 0;
        player.FaceToDirection(LSVector2.right);
        player.OnUseWeaponSkill(player);
        Battle.Step(60);
        Assert.InRange(between.Attr.Hp, 800, 990);
        Assert.NotEqual(0, his);
        Battle.Step(150);
        Assert.Empty(DungeonUnitManager.FindUnitsByType<Laser>(Battle.Room));
    }

    [Fact]
    public void WhoeverMothLightsUpSuffersMore()
    {
        var player = Hero(4, 5012);
        var strong = Battle.AddDummy(new LSVector2(1, 0), 1000);
        // A critical hit would spoil the exact sums below.
        player.Attr.CriticalRate = FP.Zero;
        Strike(player, 5);
        var first = 1000 - strong.Attr.Hp;
        Strike(player, 5);
        // The first blow takes 100 and leaves 900. The second finds the foe lit up and takes a
        // quarter more, 125, which leaves 775.
        Assert.Equal((100, 125), (first, 1000 - first - strong.Attr.Hp));
    }

    [Fact]
    public void MothsLightsStrengthenHerWhileTheyBurn()
    {
        var player = Hero(4, 5013);
        Battle.AddDummy(new LSVector2(1, 0), 1000);
        var before = player.PanelDamageInGame;
        Strike(player, 1);
        Battle.Step(3);
        Assert.True(player.PanelDamageInGame > before);
        // Long enough for the lights to burn out; the damage must then be exactly what it was, not
        // merely lower.
        Battle.Step(400);
        Assert.Equal(before, player.PanelDamageInGame);
    }

    [Fact]
    public void MothAndAFriendLoseLessOfABlowThatTheyShare()
    {
        var player = Hero(4, 5023);
        // Eight away is too far to share, so the first blow gives the loss to compare with.
        var friend = Battle.AddHero(new LSVector2(8, 0), 0);
        (int Hers, int His) Lose()
        {
            var (own, his) = (player.Attr.Hp, friend.Attr.Hp);
            TestBattle.Hit(friend, null, new DamageData { value = 40 });
            return (own - player.Attr.Hp, his - friend.Attr.Hp);
        }

        Battle.Step(2);
        var alone = Lose();
        Battle.Step(90);
        friend.Position = player.Position + LSVector2.one;
        Battle.Step(2);
        var shared = Lose();
        // Apart, she loses nothing; side by side, both lose the same.
        Assert.Equal((0, shared.Hers), (alone.Hers, shared.His));
        // The two losses together must stay below what he lost alone: if that was 40, they may
        // come to 39 at most, and to 1 at least, so that a blow which hits nobody fails.
        Assert.InRange(shared.Hers + shared.His, 1, alone.His - 1);
    }

    /// <summary>Some signs end only when the talent that shows them says so; she would never hear of it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhatMothIsGivenWithAFriendEnds(int hero)
    {
        var moth = Battle.AddHero(LSVector2.zero, 4);
        var friend = Battle.AddHero(LSVector2.one, hero);
        Battle.Step(2);
        moth.AddTalent(5021, default);
        foreach (var id in friend.Data.talents)
        {
            // The last upgrade of each of the friend's talents is given, and all of them at once.
            friend.AddTalent(TalentDatabase.Instance.Get(id).upgrade[^1], default);
        }

        Fight(friend);
        Battle.Step(400);
        Assert.Empty(moth.BuffContainer.GetAllBuff());
    }

    /// <summary>The bomb goes off while she is unseen already.</summary>
    [Fact]
    public void MothStaysUnseenBehindHerLikenessWhenABombMakesAnother()
    {
        var player = Hero(4, 5031);
        player.inputData.useBombDown = true;
        Battle.Step(20);
        player.inputData.skillDown = true;
        Battle.Step(60);
        // One likeness comes from the bomb and one from her skill. The bomb was dropped 20 steps
        // earlier, so its likeness comes while the skill already hides her.
        Assert.Equal((2, false), (DungeonUnitManager.FindUnitsByType<DUPlayerSkillPhantasm>(Battle.Room).Length, player.CanBeMonsterAimTarget));
        Battle.Step(60);
        Assert.True(player.CanBeMonsterAimTarget);
    }

    /// <summary>Two of them in a room, however many bombs kill.</summary>
    [Fact]
    public void SedgeHarvestsAFewTimesInEveryRoom()
    {
        var player = Hero(1, 2041);
        var fallen = Battle.AddDummy(new LSVector2(6, 6));
        foreach (var room in (int[])[1, 2])
        {
            for (var i = 0; i < 40; i++)
            {
                // The hook is called directly and the dummy never dies, so it can serve for all 40
                // kills. The damage is marked as a bomb's, since the talent is about those.
                player.onKilledMonster(fallen, new AttackInfo { entityAttack = true, damage = new Damage(player, player) { FromType = DamageFromType.Bomb } });
            }

            Battle.Step();
            // What was dropped stays where it lies, so the sum grows from 2 to 4 although each
            // room gives only two.
            Assert.Equal(2 * room, DungeonUnitManager.FindUnitsByType<AssetUnit>(Battle.Room).Length);
            // Entering a fresh room is what lets the harvest begin anew; without this call the
            // second round would add nothing.
            player.onEnterUnExplodeScene(Battle.Room);
        }
    }

    /// <summary>What a talent has raised comes back with the attributes, not a second time.</summary>
    [Fact]
    public void ABonusIsTheSameOnTheNextFloor()
    {
        var player = Hero(1, 2021);
        Battle.Step(2);
        var bonus = player.Attr.BombDamageRatio;
        Assert.True(player.InOutOfEnergyMode && bonus > FP.Zero);
        // The save goes through its written form and back, so a value that is not written would be
        // missing here.
        var saved = ContentSerializer.Read<PlayerLevelSaveData>(ContentSerializer.Write(player.Save()), "test");

        var next = Battle.AddHero(LSVector2.one, 1);
        next.RestoreAfterStart(saved);
        Battle.Step(2);
        // Equal, not double: the restored attributes and the restored talent must not both add the
        // bonus.
        Assert.Equal((true, bonus), (next.InOutOfEnergyMode, next.Attr.BombDamageRatio));
        // Low health ends the mode, and the bonus must go down to zero. A part left behind would
        // show that it had been added twice.
        next.Attr.SetHp(next.Attr.ClampMaxHp / 5, true);
        Battle.Step(200);
        Assert.Equal((false, FP.Zero), (next.InOutOfEnergyMode, next.Attr.BombDamageRatio));
    }

    [Fact]
    public void TheSignOfAMasteryThatIsOverDoesNotComeAlong()
    {
        const int sign = 122;
        var player = Hero(0, 1011);
        player.OnUseWeaponSkill(player);
        Battle.Step(2);
        var saved = ContentSerializer.Read<PlayerLevelSaveData>(ContentSerializer.Write(player.Save()), "test");
        var next = Battle.AddHero(LSVector2.one, 0);
        next.RestoreAfterStart(saved);
        Battle.Step(2);
        // The first hero still has the sign, so it was there when he was saved, and its absence on
        // the second is due to the restoring.
        Assert.Equal((true, false), (player.BuffContainer.Holds(sign), next.BuffContainer.Holds(sign)));
    }

    /// <summary>
    /// Automatic attacks are switched off so that only the test's own blows count. The hero gets a
    /// step before the talent and two after it, to let both take effect.
    /// </summary>
    private Player Hero(int index, int talent)
    {
        var player = Battle.AddHero(LSVector2.zero, index);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        Battle.Step();
        player.AddTalent(talent, default);
        Battle.Step(2);
        return player;
    }

    /// <summary>With everything that a hero has.</summary>
    private void Fight(Player player)
    {
        // Even rounds hold fire and heal 20, odd ones take 20 away. Rounds 1 and 5 use a bomb, 3
        // and 7 the skill, and all of them the special attack, so talents that wait for any of
        // these get their turn.
        for (var i = 0; i < 8; i++)
        {
            var target = Battle.AddDummy(player.Position + new LSVector2(1.2f, i % 3 - 1), 60);
            player.OnUseWeaponSkill(player);
            player.inputData.holdFire1 = i % 2 == 0;
            player.inputData.useBombDown = i % 4 == 1;
            player.inputData.skillDown = i % 4 == 3;
            player.Attr.AddVitality(i % 2 == 0 ? 20 : -20, false, false);
            Battle.Step(30);
            if (!target.MarkDestroy)
            {
                // A foe that outlives its round is taken out of the game and off the room's list,
                // or it would go on being a target after the fight.
                DungeonUnitManager.Destroy(target);
                Battle.Room.monsters.Remove(target);
            }
        }

        player.inputData.holdFire1 = false;
        Battle.Step(60);
    }

    /// <summary>A blow all around.</summary>
    private static void Strike(Player player, FP ratio)
    {
        // The damage must be worked out before the blow, which uses it. Forgetting who was hit
        // lets a second Strike reach the same foe again.
        player.ReCalculateDamage(new FinalActionData { IsAttackAction = true, dmgRatio = ratio, fromType = DamageFromType.WeaponNormal }, true);
        player.MeleeAttacker.ClearAttackTargetTimeList();
        player.MeleeAttack(new CircleCollider2DData { radius = 2 }.ToHitShape(LSVector2.right));
    }

    private int Shots(int id) => DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Count(shot => shot.Data.DataId == id);

    /// <summary>
    /// The number of buffs is part of it, so a sign that stays behind is noticed even if it changes
    /// no attribute.
    /// </summary>
    private static (int, FP, FP, FP, FP, int) Strength(Player player) =>
        (player.Attr.ClampMaxHp, player.Attr.extrDamageRatio, player.Attr.SpeedRatio, player.Attr.BombDamageRatio, player.Attr.ExtraWeaponCDRatio, player.BuffContainer.GetAllBuff().Count);
}
