/*
 * Measures cards, talents, buffs and affixes of the authored content by what they do in a battle.
 * The constructor gives each test one rested hero at the origin; the test adds what it examines,
 * strikes or raises the player's events by hand, and steps the battle. Damage is mostly read as
 * the health that a dummy has lost. Where a test measures twice with the same hero, a local
 * function sets up the same conditions, takes the loss and removes its foe, so that the rounds
 * differ only in the thing compared.
 */
using System;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>Cards are as strong as they say, also where two of them meet.</summary>
public sealed class CardStrengthTests : BattleTest
{
    /// <summary>
    /// Health that no test here uses up, so the loss is the whole damage and is not cut short by a
    /// death.
    /// </summary>
    private const int most = 1000000;

    /// <summary>Of rarity B and better; none of them strikes by itself.</summary>
    private static readonly int[] goodChips = [3021, 3091, 3481, 3491, 3511, 4021, 4121];

    private readonly Player player;

    public CardStrengthTests() : base(content: true)
    {
        player = Battle.AddHero(LSVector2.zero, 0);
        // Without this the hero could attack on his own and add to the measured loss.
        Array.Fill(GameManager.Instance.autoAttackType, AutoAttackType.ManualAttack);

        // Whatever must rest first is ready.
        Battle.Step(600);
    }

    /// <summary>More shots for more chips, each as hard as one alone; their marks add a little.</summary>
    [Theory]
    [InlineData(4451, 2)]
    [InlineData(4351, 2)]
    public void ARingThatGrowsHitsNoHarderWithEachShot(int chip, int shots)
    {
        player.AddUpgradeCard(chip, true, default);
        // Measured before the other chips are added, as the base of the ratio.
        var few = Ring();
        Array.ForEach(goodChips, good => player.AddUpgradeCard(good, true, default));
        // Each of the seven chips adds one shot to the two: 9 / 2 = 4.5 times the damage if every
        // shot is as hard as before, and up to a tenth more, 4.95, for their marks.
        Assert.InRange(Ring() / (float)few, (shots + goodChips.Length) / (float)shots, (shots + goodChips.Length) * 1.1f / shots);

        int Ring()
        {
            // Lets whatever the round before set off come to rest.
            Battle.Step(120);
            // Set anew in each round, so that both begin at the same share of health.
            player.Attr.SetHp(player.Attr.ClampMaxHp / 5, false);
            var foe = Battle.AddDummy(LSVector2.zero, most);
            player.OnPlayerSkillBegin();
            // A skill has begun and now a blow is taken, so one function serves chips that answer
            // to either.
            Strike(foe, 1);
            Battle.Step(80);
            // Taken away so that the next ring meets only its own foe; its health can still be
            // read.
            DungeonUnitManager.Destroy(foe);
            return most - foe.Attr.Hp;
        }
    }

    /// <summary>Doubled, however strong the blow is, and how many share it.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(.45f, 5)]
    [InlineData(1, 2)]
    [InlineData(4, 5)]
    public void AMaypoleDoublesEveryBlow(float strength, int foes)
    {
        player.AddUpgradeCard(4091, true, default);
        var tied = Enumerable.Range(0, foes).Select(place => Battle.AddDummy(new LSVector2(2, place - 2), most)).ToArray();
        // These blows tie the foes together. They come before the measurement, and none of them
        // gives a value.
        for (var i = 0; i < 12; i++)
        {
            TestBattle.Hit(tied[0], player, new DamageData { FromType = DamageFromType.WeaponNormal });
        }

        Battle.Step(45);
        // Taken after the bond has settled, so that only the one blow below is counted.
        var before = tied.Sum(static foe => foe.Attr.Hp);
        TestBattle.Hit(tied[0], player, new DamageData { value = 1000, damageRatio = strength, ExtraDamage = 50 });
        Battle.Step(10);
        // For 0.45 and five foes the blow is 1000 * 0.45 + 50 = 500 and the sum 1000, of which
        // rounding may take one point per foe: 995 to 1000. A foe alone has nobody to share with
        // and loses the blow once.
        Assert.InRange(before - tied.Sum(static foe => foe.Attr.Hp), (1000 * strength + 50) * (foes > 1 ? 2 : 1) - foes, (1000 * strength + 50) * (foes > 1 ? 2 : 1));
    }

    /// <summary>Cards that answer to blows would light the next fire, for ever and always more.</summary>
    [Fact]
    public void FireThatAMaypoleSharesIsNoBlow()
    {
        player.AddUpgradeCard(4091, true, default);
        var tied = Enumerable.Range(0, 4).Select(place => Battle.AddDummy(new LSVector2(2, place - 2), most)).ToArray();
        for (var i = 0; i < 12; i++)
        {
            TestBattle.Hit(tied[0], player, new DamageData { FromType = DamageFromType.WeaponNormal });
        }

        Battle.Step(45);
        var blows = 0;
        // Added after the tying blows, so these are not counted. Only what is marked as an attack
        // of the player himself counts.
        player.onBeforeAttackToMonster += (_, info) => blows += info.entityAttack ? 1 : 0;
        // Only the first foe is set alight; the other three can lose health only through the bond.
        tied[0].AttachBuff(5001, default, TransmitDamageData.Default(player, 1));
        Battle.Step(30);
        Assert.All(tied, static foe => Assert.True(foe.Attr.Hp < most));
        Assert.Equal(0, blows);
    }

    [Fact]
    public void WhoeverThrowsBombsForEverFindsTwoHearts()
    {
        player.AddTalent(2011, new TalentSaveData { voidArtifact = [2063] });
        // Far more explosions than two hearts need, so that only a limit can keep the number at
        // two.
        for (var i = 0; i < 200; i++)
        {
            player.onBombExplode(null);
        }

        Battle.Step();
        Assert.Equal(2, DungeonUnitManager.Units.Values.Count(static unit => unit is AssetUnit));
    }

    /// <summary>The bombs that fall out of a foe bring no special attack nearer, but they take their share of packed powder.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void BombsCountForWhoeverThrowsThem(bool thrown)
    {
        var weapon = TestWeapons.Take(player, 101, 3);
        player.AddTalent(1023, default);
        player.AttachBuff(1021, default, default);
        // Two stacks, so that taking one can be told from taking all.
        player.AttachBuff(1021, default, default);
        weapon.LeftCDTime = 8;
        // A thrown bomb has to be in his stock.
        player.Attr.Bomb = thrown ? 1 : 0;
        player.DropBomb(player.Position, false, 0, default, thrown);
        // No frame passes after the cooldown was set to 8, so only the bomb can have lowered it.
        // The stack is spent in both cases.
        Assert.Equal((thrown, 1), (weapon.LeftCDTime < 8, player.BuffContainer.StacksOf(1021)));
    }

    /// <summary>However fast the weapon is.</summary>
    [Fact]
    public void PowderFallsOutOfAFoeOnceASecond()
    {
        var foe = Battle.AddDummy(new LSVector2(5, 0), most);
        foe.AttachBuff(1073, default, default);
        var bombs = 0;
        player.onBombDropped += _ => bombs++;
        // 150 frames are 5 s with a blow in each. One bomb a second makes 4 or 5, depending on
        // where the first falls.
        for (var i = 0; i < 150; i++)
        {
            TestBattle.Hit(foe, player, new DamageData { FromType = DamageFromType.WeaponNormal });
            Battle.Step();
        }

        Assert.InRange(bombs, 4, 5);
    }

    [Fact]
    public void CriticalHitsReadyASpecialAttackTwiceASecond()
    {
        var weapon = TestWeapons.Take(player, 101, 3);
        weapon.Add(WeaponAffixDatabase.Instance.Get(14));
        var foe = Battle.AddDummy(new LSVector2(5, 0), most);
        weapon.LeftCDTime = 100;
        // 60 frames are 2 s with a critical hit in each.
        for (var i = 0; i < 60; i++)
        {
            player.onAfterCriticalDamage(foe);
            Battle.Step();
        }

        // 2 s pass by themselves. At two a second, four of the sixty hits count, and each takes
        // off one second.
        Assert.Equal(100 - 2 - 4, weapon.LeftCDTime.AsFloat(), .01f);
    }

    /// <summary>The same cap by something that ends does not take the chip's along.</summary>
    [Fact]
    public void PatchworkHoldsBesideAGlazeOfTheSameStrength()
    {
        player.AddUpgradeCard(4341, true, default);
        var cap = player.Attr.maxDamageValue.Min;
        player.Attr.SetMaxHpRatio(FP.Zero);
        // Eight times the chip's cap, set before the buff comes, so that both caps have the same
        // value.
        player.Attr.SetMaxHp(cap * 8);
        player.AttachBuff(1032, default, default);
        // Equal caps are kept as two entries; merged into one, they would both be lost when the
        // buff ends.
        Assert.Equal(2, player.Attr.maxDamageValue.Count);
        var foe = Battle.AddDummy(new LSVector2(5, 0));
        // Six rounds of 40 frames are 8 s, in which the buff runs out; the chip's cap must hold
        // before and after.
        for (var i = 0; i < 6; i++)
        {
            // Refilled so that each round shows the loss from one blow only.
            player.Attr.SetHp(player.Attr.ClampMaxHp, false);
            Strike(foe, 100);
            Assert.Equal(player.Attr.ClampMaxHp - cap, player.Attr.Hp);
            Battle.Step(40);
        }
    }

    /// <summary>Each point makes it harder, also the two hundredth.</summary>
    [Fact]
    public void MoreVitalityBoilsOverHarder()
    {
        player.AddUpgradeCard(4321, true, default);
        // Twice the vitality must give nearly twice the damage. A limit somewhere above 100 would
        // pull the ratio below 1.8.
        Assert.InRange(Wave(200) / (float)Wave(100), 1.8f, 2);

        int Wave(int vitality)
        {
            player.Attr.SetMaxVitality(vitality);
            // Emptied first, because the wave comes when vitality rises to its maximum.
            player.Attr.SetVitality(0, false);
            var foe = Battle.AddDummy(new LSVector2(1, 0), most);
            Battle.Step(30);
            player.Attr.SetVitality(vitality, false);
            Battle.Step(30);
            DungeonUnitManager.Destroy(foe);
            return most - foe.Attr.Hp;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1000)]
    [InlineData(1003)]
    public void WhateverSlowsOrPoisonsMakesIllHumour(int spell)
    {
        var ground = GroundMaterialDatabase.Instance.Get(GroundMaterialDatabase.GroundID);
        player.AddUpgradeCard(2531, true, default);
        Battle.Step(5);
        var before = player.Attr.extrDamageRatio;
        // 0 stands for slow ground; the other numbers are buffs to attach.
        if (spell > 0)
        {
            player.AttachBuff(spell, default, TransmitDamageData.Default(player, 1));
        }
        else
        {
            ground.speedCut = 1;
        }

        Battle.Step(5);
        // The ground's data are shared by whoever asks for them, so the value is put back before
        // the assertion, which may throw.
        ground.speedCut = FP.Zero;
        // The gain is the same 0.4 whichever cause it has.
        Assert.Equal(.4f, (player.Attr.extrDamageRatio - before).AsFloat(), .001f);
    }

    /// <summary>Whoever throws them, and however heavy they are.</summary>
    [Fact]
    public void EverySparkIsALiveOne()
    {
        var chips = new[] { 2361, 2362, 2363 }.Select(UpgradeCardDatabase.Instance.Get).Cast<UpgradeAffixData>();
        var look = ProjectileDatabase.Instance.Get(25).displayPath;
        // A spark is a projectile that looks like number 25 and has "spark" in its name, in small
        // letters. A new one of that kind is found without a change here.
        var sparks = ProjectileDatabase.Instance.objects.Keys.Where(id => ProjectileDatabase.Instance.Get(id) is { name: { } name } shot && shot.displayPath == look && name.Contains("spark", StringComparison.Ordinal)).ToArray();
        // Makes sure that the search finds something, for with an empty list the next check would
        // pass for any card.
        Assert.Contains(1071, sparks);
        // Except leaves the sparks that a card does not know. A card may list other projectiles
        // besides.
        Assert.All(chips, card => Assert.Empty(sparks.Except(((OnHitOtherByProjectilesData)card.affixData[0].condition).bullets)));
    }

    /// <summary>Their heads are far above what can be hit.</summary>
    [Theory]
    [InlineData(121)]
    [InlineData(211)]
    [InlineData(222)]
    [InlineData(342)]
    public void TallKingsFeelThePetals(int id)
    {
        player.AddUpgradeCard(5083, true, default);
        var king = DungeonUnitManager.CreateMonsterByData(new LSVector2(3, 0), Battle.Room, MonsterDatabase.Instance.Get(id));
        Battle.Room.AddMonster(king);
        Battle.Step(150);
        // Raised only after 150 frames in the room, so that what happens on its arrival does not
        // count and the blows cannot kill it.
        king.Attr.MaxHp = most;
        king.Attr.SetHp(most, false);
        for (var i = 0; i < 10; i++)
        {
            TestBattle.Hit(king, player, new DamageData { FromType = DamageFromType.WeaponNormal });
        }

        Battle.Step();
        // Raised by hand in place of a real special attack; the petals must then reach the king
        // within four frames.
        player.onUseWeaponSkill(player);
        Battle.Step(4);
        Assert.True(king.Attr.Hp < most);
    }

    [Theory]
    [InlineData(DamageFromType.Default, false)]
    [InlineData(DamageFromType.WeaponNormal, true)]
    public void OnlyWhoStrikesSlidesOnAWetFloor(DamageFromType from, bool slides)
    {
        player.AddUpgradeCard(2471, true, default);
        var prey = Battle.AddDummy(new LSVector2(6, 0));
        TestBattle.Hit(prey, player, new DamageData { value = 1, FromType = from });
        // The prey is not really dead. The kill is reported with its last hurt, which carries the
        // kind of damage from the blow above.
        player.OnKilledMonster(prey, prey.LastHurtInfo);
        Battle.Step(20);
        // He is given no input, so only the card can have moved him.
        Assert.Equal(slides, player.Position != LSVector2.zero);
    }

    /// <summary>He would lose the rest of the volley and have to wait for the next one.</summary>
    [Fact]
    public void NobodySlidesOutOfHisSpecialAttack()
    {
        TestWeapons.Take(player, 101, 3);
        player.AddUpgradeCard(2471, true, default);
        var prey = Battle.AddDummy(new LSVector2(6, 0));
        player.inputData.fire2Down = true;
        // Three frames for the special attack to get under way before the kill is reported in the
        // middle of it.
        Battle.Step(3);
        TestBattle.Hit(prey, player, new DamageData { value = 1, FromType = DamageFromType.WeaponSpecial });
        player.OnKilledMonster(prey, prey.LastHurtInfo);
        Battle.Step(3);
        Assert.True(player.Weapon.SpecialAttackUsing);
    }

    [Fact]
    public void AFuseGoesOffOnceHoweverManyBoltsMeetIt()
    {
        player.AddUpgradeCard(3331, true, default);
        // A new foe each time: three bolts must cost it just what one does.
        Assert.Equal(LostTo(1), LostTo(3));

        int LostTo(int bolts)
        {
            var foe = Battle.AddDummy(new LSVector2(5, 0), most);
            foe.AttachBuff(5, default, player.GetTransmitDamage(false, false));
            Battle.Step();
            for (var i = 0; i < bolts; i++)
            {
                // All within one frame, with no step between them, so the first has to use up the
                // fuse at once.
                player.OnBoltBuffAttackOther(foe, default);
            }

            Battle.Step(5);
            DungeonUnitManager.Destroy(foe);
            return most - foe.Attr.Hp;
        }
    }

    /// <summary>A weapon whose dregs begin lower takes nothing from the chip.</summary>
    [Fact]
    public void TheStrongerOfTwoPoisonsCounts()
    {
        player.AddUpgradeCard(3353, true, default);
        var foe = Battle.AddDummy(new LSVector2(5, 0));
        // Low enough for the chip's bonus to apply.
        foe.Attr.SetHp(45, false);
        var alone = player.OnDeBuffPoisonOtherEnhance(foe);
        TestWeapons.Take(player, 101).Add(WeaponAffixDatabase.Instance.Get(1112));
        // The bonus must be above zero, or two zeros would pass as equal. With the weapon's affix
        // it stays the same, neither lowered nor added to.
        Assert.Equal((true, alone), (alone > FP.Zero, player.OnDeBuffPoisonOtherEnhance(foe)));
    }

    /// <summary>
    /// A blow from the foe handed straight to the player, so that no hitbox has to meet him. The
    /// damage is built again from the value, with the foe as its source.
    /// </summary>
    private void Strike(Actor foe, int value)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(foe, value));
        info.damage = new DamageData { value = value }.CreateEntity(foe, foe);
        player.ReceiveDamage(info);
    }
}
