/*
 * Puts relics, mods, brands and weapon affixes from the loaded content on heroes in a battle and
 * checks what they change in life, position, damage and saved state. The ids in the tests are keys
 * into the content databases, so the expected numbers hold only for that content. A test takes up
 * a piece, sets it off by input, damage, a card or a scene event, steps the battle so that effects
 * get their time, and then reads the attributes. The first test instead runs whatever Worn lists
 * through Wear and compares what State writes before and after.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>The relics, mods, brands and weapon affixes that players wear.</summary>
public sealed class CarrierContentTests() : BattleTest(content: true)
{
    /// <summary>
    /// Compares the hero's serialized save after the first and the second wearing of a piece. The
    /// state is read anew for each piece, so what one leaves behind is not counted against the
    /// next.
    /// </summary>
    [Fact]
    public void WhatIsWornLeavesNothingBehindAlsoAfterAFall()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        Assert.All(Worn(), worn =>
        {
            // Once before: a kind that is counted for the first time stays as a zero.
            Wear(player, worn.Affixes);
            var before = State(player);
            Wear(player, worn.Affixes);
            Assert.True(before == State(player), $"{worn.Name} leaves something behind:\n{before}\n{State(player)}");
        });
    }

    /// <summary>The ball of yarn, once on a floor; then the thick rim stops what follows a heavy blow.</summary>
    [Fact]
    public void ABreakingBlowPullsOutOfReachAndAHeavyOneRaisesAGuard()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        // Moves him away from where he began, so that the zero position expected below can only
        // come from being pulled back.
        player.Position = LSVector2.one;
        player.AddVoidArtifact(308, 1, default);
        // Takes exactly the life he has. Without the relic this makes a ghost, as the end of the
        // test shows; with it he must stand at 10 life.
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(60);
        Assert.Equal((ActorLiveState.Alive, 10, LSVector2.zero), (player.LiveState, player.Attr.Hp, player.Position));

        // Buffs left from the rescue could soften the blows measured next, so they go first.
        player.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
        player.Attr.SetHp(100, false);
        player.AddMod(208, default);
        Battle.Step(300);
        player.ReceiveDamage(Blow());
        var left = player.Attr.Hp;
        Assert.InRange(left, 1, 99);
        Battle.Step(10);
        // The first blow had to cost something, or an equal life here would prove nothing. This
        // one comes only 10 steps later and must be stopped whole.
        player.ReceiveDamage(Blow());
        Assert.Equal(left, player.Attr.Hp);

        player.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
        // The same loss as at the start now ends in a ghost: the rescue is used up.
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(60);
        Assert.True(player.IsGhost);

        AttackInfo Blow()
        {
            // The blow is made from the hero's own data, so no foe is needed in the room. At 100
            // life a blow of 30 leaves him standing.
            var info = AttackInfo.Default(TransmitDamageData.Default(player, new DamageData()));
            info.damage = new Damage(player, player) { value = 30 };
            return info;
        }
    }

    /// <summary>Whoever comes later sets it off between the other's times.</summary>
    [Fact]
    public void ASmallWellGivesTwoAsMuchEachAsOne()
    {
        const int well = 1103;
        Player[] players = [Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(new LSVector2(5, 5), 1)];
        Battle.Step(60);
        // Low life leaves room for healing; at full life the gain could not be measured.
        Array.ForEach(players, static player => player.Attr.SetHp(10, false));
        DynamicUnitDatabase.Instance.Get(well).CreateDynamicUnit(LSVector2.zero, Battle.Room, players[0].AttackGroupMask, TransmitDamageData.Default(players[0], 0));
        Battle.Step(45);
        players[1].Position = players[0].Position;
        // Read only after the second hero has stepped in, so that the 90 measured steps are all
        // shared ones. The first hero must still gain his full 9 in them.
        var before = players[0].Attr.Hp;
        Battle.Step(90);
        Assert.Equal(before + 9, players[0].Attr.Hp);
    }

    /// <summary>
    /// Two heroes get the same relic, the same four marks and the same card, but one of them is a
    /// ghost when the card comes. After he rises both must have the same maximum life.
    /// </summary>
    [Fact]
    public void WhatStrengthensMarksCountsAlsoForThoseThatAGhostGot()
    {
        const int makersMark = 226;
        const int thickGlaze = 1021;
        var (living, fallen) = (Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(LSVector2.one, 0));
        Battle.Step();
        foreach (var player in new[] { living, fallen })
        {
            player.AddVoidArtifact(makersMark, 1, default);
            player.AddBrands([BrandType.Heart, BrandType.Heart, BrandType.Heart, BrandType.Heart]);
        }

        // He falls after the relic and the marks and before the card, so the card alone reaches
        // him as a ghost.
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        Battle.Step(60);
        living.AddUpgradeCard(thickGlaze, true, default);
        fallen.AddUpgradeCard(thickGlaze, true, default);
        fallen.ChangeHPAndGoToAlive(100, false, false, true);
        Assert.Equal(living.Attr.ClampMaxHp, fallen.Attr.ClampMaxHp);
    }

    /// <summary>
    /// The relic is worn by the one who stands, and the friend is the one who rises.
    /// </summary>
    [Fact]
    public void ACleanedRoomPutsAFallenFriendOnHisFeet()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        var friend = Battle.AddHero(LSVector2.one, 1);
        Battle.Step();
        player.AddVoidArtifact(223, 1, default);
        friend.ChangeHPDirect(-friend.Attr.Hp, false, true, true);
        Battle.Step(60);
        Assert.True(friend.IsGhost);

        // Every other room.
        Scene.onSceneCleaned?.Invoke(Battle.Room);
        // The relic acts at every second cleaning, so two in a row are sure to hold one that
        // counts.
        Scene.onSceneCleaned?.Invoke(Battle.Room);
        Battle.Step(30);
        Assert.True(friend.IsAlive);
    }

    /// <summary>Of the tithe bowl: a saw bites six times in a stroke.</summary>
    [Theory]
    [InlineData(101, 2)]
    [InlineData(111, 1)]
    [InlineData(131, 1)]
    public void AStrokeThatLandsCostsOnceAndOneThatMissesNothing(int weapon, int reach)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        // With manual attack no stroke comes but those that Strike asks for, so the cost can be
        // laid to a single one.
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, weapon);
        player.AddVoidArtifact(217, 1, default);
        // Nothing is in reach yet, so this stroke must cost no life.
        Strike();
        Assert.Equal(player.Attr.ClampMaxHp, player.Attr.Hp);
        var dummy = Battle.AddDummy(new LSVector2(reach, 0), 100000);
        Strike();
        // One life is gone, however often the weapon bit. The second value proves that the stroke
        // landed at all.
        Assert.Equal((player.Attr.ClampMaxHp - 1, true), (player.Attr.Hp, dummy.Attr.Hp < 100000));

        void Strike()
        {
            // The button is down for one step only, and 60 more let the stroke run out before
            // anything is read.
            player.inputData.holdFire1 = true;
            Battle.Step();
            player.inputData.holdFire1 = false;
            Battle.Step(60);
        }
    }

    /// <summary>Of the trial by fire; a parry has nothing to strengthen.</summary>
    [Theory]
    [InlineData(101, 3, 2, 1)]
    [InlineData(111, 1, 1, 1)]
    [InlineData(111, 1, 7, 0)]
    [InlineData(111, 4, 1, 0)]
    public void ASpecialAttackIsPaidForWhenItLands(int weapon, int skill, int distance, int times)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, weapon, skill);
        player.Weapon.Add(WeaponAffixDatabase.Instance.Get(1109));
        Battle.AddDummy(new LSVector2(distance, 0), 100000);
        player.inputData.fire2Down = true;
        Battle.Step(90);
        // The price is a 4 % share of the maximum life, rounded by the game's own function. Where
        // times is 0 the dummy is out of reach or the skill is a parry, and he keeps all his life.
        Assert.Equal(player.Attr.ClampMaxHp - times * LSMath.Whole(player.Attr.ClampMaxHp * 0.04f), player.Attr.Hp);
    }

    /// <summary>Also its blows that come late, again and again, or with whatever was thrown at it.</summary>
    [Theory]
    [InlineData(101, 2)]
    [InlineData(111, 26)]
    [InlineData(121, 11)]
    [InlineData(131, 14)]
    [InlineData(131, 25)]
    [InlineData(141, 15)]
    [InlineData(181, 20)]
    [InlineData(701, 704)]
    [InlineData(751, 713)]
    public void AllOfASpecialAttackIsStrengthened(int weapon, int skill)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        // A rate below zero rules out critical hits, which would spoil the exact comparison of the
        // two amounts.
        player.Attr.criticalRate = -1;
        TestWeapons.Take(player, weapon, skill);
        var plain = Dealt();
        TestWeapons.Take(player, weapon, skill).Add(WeaponAffixDatabase.Instance.Get(1109));
        // Twice nothing is nothing, so the plain attack must first be shown to deal damage.
        Assert.Equal((true, plain * 2), (plain > 0, Dealt()));

        int Dealt()
        {
            // A special attack may carry him along, so both trials begin from the same place.
            player.Position = LSVector2.zero;
            var dummy = Battle.AddDummy(LSVector2.right, 100000);
            player.inputData.fire2Down = true;
            Battle.Step();
            player.inputData.fire2Down = false;
            Battle.Step(90);
            var dealt = 100000 - dummy.Attr.Hp;
            // The dummy leaves the room's list as well as the battle, so that the second trial
            // meets only its own.
            Battle.Room.monsters.Remove(dummy);
            DungeonUnitManager.Destroy(dummy);
            Battle.Step();
            return dealt;
        }
    }

    /// <summary>Those that burst as well as those that hit.</summary>
    [Fact]
    public void DropsHitHarderForGoodChips()
    {
        var player = Battle.AddHero(LSVector2.zero, 3);
        // Takes the relic's effect straight from its data and fires it by hand below, so the test
        // need not bring about what normally sets it off.
        var ring = (EffectDropProjectileHowardData)VoidArtifactDatabase.Instance.Get(220).affixData[0].effects[0];
        var plain = Dealt();
        player.AddUpgradeCard(UpgradeCardDatabase.Instance.objects.Values.First(static card => card.identifyName == "FiredAgain").DataId, true, default);
        Assert.True(Dealt() > plain);

        int Dealt()
        {
            var dummy = Battle.AddDummy(LSVector2.right, 100000);
            ring.CreateEntity(player).DoEffect(default);
            Battle.Step(30);
            var dealt = 100000 - dummy.Attr.Hp;
            DungeonUnitManager.Destroy(dummy);
            Battle.Step();
            return dealt;
        }
    }

    /// <summary>
    /// Takes affixes through a whole life: start, a step at work, a fall with a save, the rise,
    /// another step and the end. Life and vitality are then set to fixed values, because an effect
    /// may rightly spend or give them for good.
    /// </summary>
    private void Wear(Player player, AffixData[] data)
    {
        var affixes = new AffixList();
        affixes.Start(data, player);
        // An empty list would leave nothing behind and pass without testing anything.
        Assert.NotEqual(0, affixes.Count);
        Battle.Step();

        // A hero who falls puts everything away, and takes it up again as he rises.
        affixes.Disable();
        // Saved while switched off, as at a checkpoint during a fall, and restored only after they
        // are on again.
        var saved = affixes.Save();
        affixes.Enable();
        affixes.RestoreAfterStart(saved);
        Battle.Step();
        affixes.Clear();
        player.Attr.SetHp(10, false);
        player.Attr.SetVitality(0, false);
    }

    /// <summary>
    /// Lists relics of the normal fodder type only, but mods, brands and weapon affixes without
    /// exception. The names serve the failure message.
    /// </summary>
    private static IEnumerable<(string Name, AffixData[] Affixes)> Worn() =>
    [
        .. VoidArtifactDatabase.Instance.objects.Values.Where(static relic => relic.fodderType == Brindlex.Table.VAFodderType.VAFodderTypeNormal)
            .Select(static relic => (relic.identifyName, relic.affixData)),
        .. ModDatabase.Instance.objects.Values.Select(static mod => (mod.identifyName, mod.affixData)),
        .. BrandDatabase.Instance.objects.Values.Select(static brand => (brand.identifyName, brand.affixData)),
        .. WeaponAffixDatabase.Instance.objects.Values.Select(static affix => (affix.identifyName, affix.affixData)),
    ];

    /// <summary>All that a checkpoint keeps of the hero.</summary>
    private static string State(Player player) => System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(player.Save()));
}
