/*
 * Checks what affix effects do to the player and his targets, mostly without a condition in front
 * of them. Create makes an effect for the player, DoEffect turns it on and UndoEffect takes it
 * back, with the target, unit or attack it concerns handed over in an AffixConditionContext.
 * Results are read from attributes, from the hit points a dummy loses or from the projectiles in
 * the room. Buffs, cards and bullets that an effect names by id are put into the databases before
 * it is used.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Affixes;

public sealed class EffectTests : BattleTest
{
    private readonly Player player;

    public EffectTests() => player = Battle.AddPlayer(LSVector2.zero);

    [Fact]
    public void DamageFollowsTheCoins()
    {
        var before = player.Attr.damage;
        player.Attr.SetCoin(125, false);
        var effect = Create(new EffectOwnerAttrEnhancByCoinData { ratio = FP.Half });
        effect.DoEffect(default);
        // Half of 125 is 62.5, and the fraction is dropped.
        Assert.Equal(before + 62, player.Attr.damage);
        // The bonus follows the purse while the effect is on: 100 coins give 50 without another
        // DoEffect.
        player.Attr.ReduceCoin(25, true, false);
        Assert.Equal(before + 50, player.Attr.damage);

        // A trigger may fire again while it is on.
        effect.DoEffect(default);
        // One undo ends it even after two starts, unlike the effect in the next test, which counts
        // its starts. The coins set afterwards must no longer change the damage.
        effect.UndoEffect(default);
        player.Attr.SetCoin(10, false);
        Assert.Equal(before, player.Attr.damage);
    }

    /// <summary>Each start counts, each end takes one back, and a checkpoint knows how many there were.</summary>
    [Fact]
    public void DamageThatIsAddedTwiceIsAddedTwice()
    {
        var dummy = Battle.AddDummy(new LSVector2(2, 0), 1000);
        var data = new EffectExtraDamageByMonsterHPData { damageValue = 5 };
        var effect = Create(data);
        effect.DoEffect(default);
        effect.DoEffect(default);
        // The blow of 10 gains 5 for each of the two starts.
        Assert.Equal(20, Lost());
        var saved = effect.Save();
        effect.UndoEffect(default);
        Assert.Equal(15, Lost());
        effect.UndoEffect(default);
        Assert.Equal(10, Lost());
        // The record was taken while two starts were on. A fresh effect gets both back from it, so
        // the loss returns from 10 to 20.
        Create(data).RestoreAfterStart(saved);
        Assert.Equal(20, Lost());

        int Lost()
        {
            var before = dummy.Attr.Hp;
            var info = AttackInfo.Default(player.GetTransmitDamage(false, false));
            info.damage = new Damage(player, player) { value = 10 };
            dummy.ReceiveDamage(info);
            return before - dummy.Attr.Hp;
        }
    }

    [Fact]
    public void DamageFollowsTheChips()
    {
        Battle.Put(UpgradeCardDatabase.Instance, 1, new UpgradeAffixData { rarity = Rarity.A });
        Battle.Put(UpgradeCardDatabase.Instance, 2, new UpgradeAffixData { rarity = Rarity.A });
        var before = player.Attr.damage;
        var effect = Create(new EffectPlayerAttrEnhanceByUpgradeCardData { rarity = Rarity.A, enhance = new AttributeEnhance { damage = 3 } });
        // One card is there before the effect starts and one comes after it, and each of them is
        // worth 3 damage.
        player.AddUpgradeCard(1, true, default);
        effect.DoEffect(default);
        player.AddUpgradeCard(2, true, default);
        Assert.Equal(before + 6, player.Attr.damage);
        // The 0 is a position in the list, not an id: the cards have the ids 1 and 2.
        player.RemoveUpgradeCard(0, true, FP.Zero, false);
        Assert.Equal(before + 3, player.Attr.damage);
        effect.UndoEffect(default);
        Assert.Equal(before, player.Attr.damage);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void ABuffReachesNoMorePlayersThanItMay(int most)
    {
        const int buff = 7;
        Battle.Put(BuffDatabase.Instance, buff, new SimpleBuffData { duration = 9 });
        // With the player there are three within the radius of 9, more than either limit, so it is
        // the limit that decides how many get the buff.
        for (var i = 0; i < 2; i++)
        {
            Battle.AddHero(LSVector2.right, 0);
        }

        Create(new EffectAttachBuffToPlayersData { setMaxPlayerNumber = true, maxPlayerNumber = most, radius = 9, datas = [new() { weight = 1, buffs = [buff] }] }).DoEffect(default);
        Battle.Step(2);
        Assert.Equal(most, Battle.Room.players.FindAll(static friend => friend.BuffContainer.Holds(buff)).Count);
    }

    /// <summary>A player who needs nothing takes nothing out of the spring.</summary>
    [Fact]
    public void ASpringRunsDry()
    {
        var spring = Battle.Put(DynamicUnitDatabase.Instance, 1, new DUBuffLineData())
            .CreateDynamicUnit(LSVector2.zero, Battle.Room, player.AttackGroupMask, player.GetTransmitDamage(false, false));
        var effect = Create(new EffectOwnerAttrRecoverFromDynamicUnitData { distance = 2, maxValue = 20, hp = 8 });
        var context = new AffixConditionContext { dynamicUnit = spring };
        // The player is at full health, so this call must leave the 20 of the spring untouched.
        effect.DoEffect(context);
        player.Attr.SetHp(50, false);
        effect.DoEffect(context);
        effect.DoEffect(context);
        Assert.False(spring.MarkDestroy);
        // The two calls before gave 8 each, 16 of 20. This one still gives its full 8, though only
        // 4 were left, so the player ends at 50 + 24 = 74 and the spring is used up.
        effect.DoEffect(context);
        Assert.Equal((74, true), (player.Attr.Hp, spring.MarkDestroy));
    }

    [Fact]
    public void SpentVitalityBurstsIntoAsManyShots()
    {
        TestWeapons.PutBullet(Battle);
        player.Attr.SetVitality(10, false);
        Create(new EffectPlayerDropProjectileByVitalityData { changeType = NumberChangeType.Decrease, projectile = TestWeapons.Bullet }).DoEffect(default);
        // A gain must release nothing, as only decreases are asked for; the loss of 4 that follows
        // makes one bullet for each point.
        player.Attr.AddVitality(2, true, false);
        player.Attr.AddVitality(-4, true, false);
        Battle.Step(2);
        Assert.Equal(4, DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Length);
    }

    [Fact]
    public void ThePunchFallsWhereTheMagnetIs()
    {
        // The magnet needs a long life to be still there when the punch comes.
        TestWeapons.PutBullet(Battle, 1).lifeTime = 5;
        var punch = TestWeapons.PutBullet(Battle, 2);
        Create(new EffectMomPunchData { magnet = 1, punch = 2, punchDelay = FP.Half }).DoEffect(new AffixConditionContext { aimDirection = LSVector2.down });
        // Half a second is 15 steps, so the punch has just appeared and is still high above the
        // magnet.
        Battle.Step(16);
        var shots = DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room);
        Assert.Equal([1, punch.DataId], [shots[0].Data.DataId, shots[1].Data.DataId]);
        Assert.True(shots[1].Position.y > shots[0].Position.y + 9);
    }

    /// <summary>With an energy of 25 and 25 missing hit points.</summary>
    [Fact]
    public void AttacksGainWhileTheirEffectsAreOn()
    {
        player.Attr.energy = 25;
        player.Attr.SetHp(75, false);
        var action = new FinalActionData { IsAttackAction = true, dmgRatio = 1 };
        Assert.Equal((FP.One + FP.Half, 0, 0), Strength(new EffectIncreaseDamageRatioData { damageRatio = FP.Half }));
        // 25 energy holds 10 twice, which would give 2 times 3 = 6, but the maximum cuts it to 5.
        Assert.Equal((FP.One, 5, 0), Strength(new EffectIncreaseExtraDamagePerEnergyData { perEnergy = 10, damageValue = 3, maxDamage = 5 }));
        Assert.Equal((FP.One, 0, 4), Strength(new EffectIncreaseCriticalDamagePerHPData { perDamageValue = 2 }));
        Assert.Equal((FP.One + FP.Half, 0, 0), Strength(new EffectIncreaseNormalAttackDamageRatioData { costs = [new() { type = AttributeType.Energy, value = 20 }] }));
        // The check above spent 20 of the 25 energy. The 5 left cannot pay again, so there is no
        // bonus and nothing is taken.
        Assert.Equal((FP.One, 0, 0), Strength(new EffectIncreaseNormalAttackDamageRatioData { costs = [new() { type = AttributeType.Energy, value = 20 }] }));
        Assert.Equal(5, player.Attr.Energy);

        (FP, int, int) Strength(AffixEffectData data)
        {
            var effect = Create(data);
            effect.DoEffect(default);
            player.CalculateDamage(action);
            player.OnNormalAttack();
            var damage = player.CalculatedDamage;
            // The damage was read while the effect was on. After the undo the same attack is
            // calculated again and must be back at its plain values, so that no effect leaks into
            // the next check.
            effect.UndoEffect(default);
            player.CalculateDamage(action);
            Assert.Equal((FP.One, 0, 0), (player.CalculatedDamage.DamageRatio, player.CalculatedDamage.ExtraDamage, player.CalculatedDamage.CriticalExtraDamage));
            return (damage.DamageRatio, damage.ExtraDamage, damage.CriticalExtraDamage);
        }
    }

    /// <summary>What no weapon deals has no factor for critical hits of its own.</summary>
    [Fact]
    public void WhateverIsMadeCriticalHitsHarder()
    {
        var dummy = Battle.AddDummy(LSVector2.right, 1000);
        // A limit of 1 with LessEqual takes in a dummy at full health, so the blow is sure to be
        // made critical.
        Create(new EffectCriticalDamageByMonsterHPData { compareType = CompareType.LessEqual, percent = 1 }).DoEffect(default);
        var fire = AttackInfo.Default(player.GetTransmitDamage(false, false));
        fire.damage = new Damage(player, player) { value = 10 };
        dummy.ReceiveDamage(fire);
        // The damage carries no critical factor, so the player's own ratio is applied to the 10.
        Assert.Equal(1000 - (10 * player.Attr.ClampCriticalDamageRatio).AsInt(), dummy.Attr.Hp);
    }

    [Fact]
    public void NeighboursHitTheTargetAndNotThemselves()
    {
        TestWeapons.PutBullet(Battle).lifeTime = 1;
        var target = Battle.AddDummy(new LSVector2(2, 0), 1000);
        // The neighbour stands 2 away from the target, within the distance of 3. The shot starts
        // at its body, so its untouched 1000 shows that it does not hit itself.
        var neighbour = Battle.AddDummy(new LSVector2(4, 0), 1000);
        Create(new EffectDropProjectileByNearMonsterData { projectileId = TestWeapons.Bullet, distance = 3, surroundTatget = true, shootTarget = true, shootFromBodyPoision = true })
            .DoEffect(new AffixConditionContext { target = target });
        Battle.Step(30);
        Assert.Equal((true, 1000), (target.Attr.Hp < 1000, neighbour.Attr.Hp));
    }

    /// <summary>Extra damage for the strong, and the hit that set the effect off.</summary>
    [Fact]
    public void SingleHitsAreChangedBeforeTheyLand()
    {
        var dummy = Battle.AddDummy(new LSVector2(3, 0), 200);
        Create(new EffectExtraDamageByMonsterHPData { percent = FP.Half, damageValue = 7 }).DoEffect(default);
        var affix = new AffixData { condition = new OnHitOtherData { attackCount = 2 }, effects = [new EffectEnhanceCurrentAttackData { dmg = 5, damageRatio = 1, attachBuffs = [1] }] }.CreateEntity(player);
        affix.OnStart();
        int[] left = [Hit(), Hit(), Hit(), Hit()];
        // The dummy has 200, and the extra 7 applies while it has at least half. Hit 1 takes 20 +
        // 7 = 27. Hit 2 sets the affix off: (20 + 5) doubled, plus 7, is 57. Hit 3 takes 27 again
        // and leaves 89, which is under half, so hit 4 takes only 50.
        Assert.Equal([173, 116, 89, 39], left);

        int Hit()
        {
            var info = AttackInfo.Default(player.GetTransmitDamage(false, false));
            info.damage = new Damage(player, player) { value = 20 };
            dummy.ReceiveDamage(info);
            return dummy.Attr.Hp;
        }
    }

    [Fact]
    public void ProtectionIsGivenAnewAfterACheckpoint()
    {
        var config = new EffectImmuneData { immuneFreeze = true, immuneDamageTypes = [DamageElementType.Fire] };
        var effect = Create(config);
        effect.DoEffect(default);
        // Saved while on and then undone, which leaves the player without protection, as the next
        // assertion shows. The restored effect has to grant it again by itself.
        var saved = effect.Save();
        effect.UndoEffect(default);
        Assert.Equal((false, 0), (player.immuneFreeze.IsTrue, player.Attr.immuneDamageType.Count));
        Create(config).RestoreAfterStart(saved);
        Assert.Equal((true, 1), (player.immuneFreeze.IsTrue, player.Attr.immuneDamageType.Count));
    }

    /// <summary>Also without a pause between two spreads.</summary>
    [Fact]
    public void WhatOneOfTheTiedCatchesAllCatch()
    {
        Battle.Put(BuffDatabase.Instance, 1, new SimpleBuffData { stackType = BuffStackType.Stack });
        var tie = Create(new EffectAttachBuffToTargetByTargetAttachBuffData { buffs = [1] });
        Monster[] tied = [Battle.AddDummy(new LSVector2(3, 0)), Battle.AddDummy(new LSVector2(-3, 0))];
        foreach (var monster in tied)
        {
            tie.DoEffect(new AffixConditionContext { target = monster });
        }

        tied[0].AttachBuff(1, default, default);
        // The first has the buff it was given and one more from the spread, the second only the
        // one from the spread. The buff that is passed on must not set off another spread, or the
        // two would feed each other without end.
        Assert.Equal([2, 1], Array.ConvertAll(tied, monster => monster.BuffContainer.GetBuffAtIndex(0).StackNum));
        // The context names who is untied: only the second leaves, so the next buff raises the
        // first from 2 to 3 and no longer reaches it.
        tie.UndoEffect(new AffixConditionContext { target = tied[1] });
        tied[0].AttachBuff(1, default, default);
        Assert.Equal([3, 1], Array.ConvertAll(tied, monster => monster.BuffContainer.GetBuffAtIndex(0).StackNum));
    }

    /// <summary>An odd fan opens from its middle, an even one sweeps.</summary>
    [Theory]
    [InlineData(3, new[] { 0, -15, 15 })]
    [InlineData(4, new[] { -22, -7, 7, 22 })]
    public void AFanSpreadsAroundItsAim(int number, int[] degrees)
    {
        List<LSVector2> starts = null;
        List<LSVector2> directions = null;
        // The lists go in as null and come back filled through ref.
        new FireModeCircleData { number = number }.CreateEntity().GetWarningInfos(LSVector2.zero, LSVector2.right, ref starts, ref directions);
        // The cast cuts fractions towards zero, so 22.5 becomes 22. The factor 180.01 lifts an
        // angle that comes out slightly under 15 just above it, where 180 could yield 14.
        Assert.Equal(degrees, directions.ConvertAll(direction => (int)(MathF.Atan2(direction.y.AsFloat(), direction.x.AsFloat()) * 180.01f / MathF.PI)));
    }

    /// <summary>Whether it takes hit points or a share of them.</summary>
    [Fact]
    public void CoinsPayForAPartOfEveryBlow()
    {
        player.Attr.SetCoin(5, false);
        var blow = new Damage(player, player) { value = 20, hpRatio = 0.5f };
        Create(new EffectCutDownDamageByCoinData()).DoEffect(new AffixConditionContext { currentAttack = new AttackInfo { damage = blow } });
        // Uncut, the blow would take 20 plus half of 100, or 70. The 35 is half of that, so both
        // parts are reduced, and the 5 coins are spent on it.
        Assert.Equal((35, 0), (blow.GetFinalValue(100, FP.Zero), player.Attr.Coins));
    }

    /// <summary>
    /// The effect is neither started nor tied to a condition here; tests call DoEffect, UndoEffect
    /// or RestoreAfterStart themselves.
    /// </summary>
    private AffixEffect Create(AffixEffectData data) => data.CreateEntity(player);
}
