/*
 * Tests buffs that harm their holder: freezing, burning, bombs, drops, extra damage and lightning.
 * The player causes the hits, the dummy at distance 5 usually carries the debuff, and the
 * neighbour one unit beside it shows what spreads or serves as a comparison. Records are
 * registered with Put before they are attached, and Battle.Step lets time pass at 30 frames to the
 * second. The frame counts are chosen to fall just before or after an expected event, so changing
 * a duration means working them out again.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Buffs;

public sealed class DebuffTests : BattleTest
{
    private readonly Player player;
    private readonly Monster dummy;
    private readonly Monster neighbour;

    public DebuffTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        dummy = Battle.AddDummy(new LSVector2(5, 0), 1000);
        neighbour = Battle.AddDummy(new LSVector2(5, 1), 1000);
    }

    [Fact]
    public void OnlyABodilyHitFreesAFrozenPlayer()
    {
        Put(1, new DeBuffFreezeData { duration = 10 });
        player.AttachBuff(1, default, default);
        dummy.AttachBuff(1, default, default);
        // A hit without entityAttack must leave the ice whole, so the player still cannot move
        // after the frame.
        Hit(player, 1, entityAttack: false);
        Battle.Step();
        Assert.Equal((true, false), (player.InFreeze, player.CurrentCrowdControl.canMove));
        Hit(player, 1);
        // The same bodily hit on a monster does not break its ice, which lasts for the full 10
        // seconds.
        Hit(dummy, 1);
        Battle.Step();
        Assert.Equal((false, true), (player.InFreeze, player.CurrentCrowdControl.canMove));
        Assert.True(player.invincible.IsTrue);
        Assert.True(dummy.InFreeze);
        // With the two single frames this makes 302, just past the 300 of the freeze; the lock on
        // crowd control has to be released as well.
        Battle.Step(300);
        Assert.False(dummy.InFreeze || dummy.cannotResetCrowdControl.IsTrue);
    }

    [Theory]
    [InlineData(ActorType.Boss, false)]
    [InlineData(ActorType.Raid, false)]
    [InlineData(ActorType.Monster, true)]
    public void NobodyHoldsAKingInIce(ActorType type, bool frozen)
    {
        Put(1, new DeBuffFreezeData { duration = 1, bossRest = 2 });
        dummy.Data.actorType = type;
        dummy.AttachBuff(1, default, default);
        Battle.Step(15);
        Assert.True(dummy.InFreeze);
        // This comes at frame 15, during the freeze. For a boss or raid it must not prolong it, or
        // the actor would still be frozen at frame 35.
        dummy.AttachBuff(1, default, default);
        Battle.Step(20);
        // The first freeze ended at frame 30. Frame 35 lies within the 2 seconds of bossRest, so a
        // boss or raid refuses the freeze while a plain monster takes it.
        dummy.AttachBuff(1, default, default);
        Assert.Equal(frozen, dummy.InFreeze);
        // Frame 96 is past the rest, which ends around frame 90, so everyone can be frozen again.
        Battle.Step(61);
        dummy.AttachBuff(1, default, default);
        Assert.True(dummy.InFreeze);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void SomeFreezesReachTheImmune(bool immune, bool ignore, bool frozen)
    {
        Put(1, new BuffFootKingFreezeData { stackType = BuffStackType.Stack, maxStackNum = 3, freezeBuff = 2 });
        Put(2, new DeBuffFreezeData { duration = 2 });
        dummy.immuneFreeze.SetValue("test", immune);
        // Three applications fill the three stacks of buff 1, which then brings on freeze 2
        // despite the immunity. With ignore false, freeze 2 is attached directly and the immunity
        // stops it.
        for (var i = 0; i < 3; i++)
        {
            dummy.AttachBuff(ignore ? 1 : 2, default, default);
        }

        Assert.Equal(frozen, dummy.InFreeze);
    }

    [Fact]
    public void WhoeverIsProofAgainstFireDoesNotBurn()
    {
        Put(1, new DeBuffLeechData { duration = 10, interval = 1, dmgValue = 10, elementType = DamageElementType.Fire });
        dummy.Attr.immuneDamageType = [DamageElementType.Fire];
        dummy.AttachBuff(1, default, default);
        // The neighbour burns under the same record without the immunity, which proves that the
        // debuff does tick within these 45 frames.
        neighbour.AttachBuff(1, default, default);
        Battle.Step(45);
        Assert.Equal((1000, 980), (dummy.Attr.Hp, neighbour.Attr.Hp));
    }

    /// <summary>Fuse of a second; it burns 6 damage at every tenth until then and blows up with half of 15.</summary>
    [Theory]
    [InlineData(false, 7)]
    [InlineData(true, 14)]
    public void EveryStackLightsTheFuseAnew(bool explodeOnRemove, int blast)
    {
        Put(1, Bomb(explodeOnRemove));
        dummy.AttachBuff(1, default, TransmitDamageData.Default(player, 15));
        Battle.Step(20);
        dummy.AttachBuff(1, default, TransmitDamageData.Default(player, 15));
        dummy.ChangeHPDirect(100, false, false, false);
        // Frame 45 is past the first fuse, due at 30, but only 25 frames after the second stack,
        // so the bomb must still be there.
        Battle.Step(25);
        Assert.Equal((true, 1000), (dummy.InBomb, neighbour.Attr.Hp));
        // Now 35 frames have passed since the second stack and the bomb is gone. Half of 15 is
        // counted as 7, and explodeOnRemove doubles the neighbour's loss to 14.
        Battle.Step(10);
        Assert.Equal((false, 1000 - blast), (dummy.InBomb, neighbour.Attr.Hp));
        Assert.False(dummy.disableHpRecover.IsTrue);
    }

    [Theory]
    [InlineData(DamageFromType.WeaponNormal, true, true)]
    [InlineData(DamageFromType.WeaponNormal, false, false)]
    [InlineData(DamageFromType.WeaponSpecial, true, false)]
    public void ATriggerSetsBombsOffByTheHitsItListensTo(DamageFromType from, bool entityAttack, bool explodes)
    {
        Put(1, Bomb(false));
        // The mask has one bit for each DamageFromType, so only WeaponNormal hits count, and those
        // only when entityAttack is set.
        Put(2, new DeBuffTriggerBombData { bombBuff = 1, attackTypeMask = 1 << (int)DamageFromType.WeaponNormal });
        dummy.AttachBuff(1, default, TransmitDamageData.Default(player, 15));
        dummy.AttachBuff(2, default, default);
        Hit(dummy, 1, entityAttack, from);
        // Two frames are far short of the one-second fuse, so a blast on the neighbour can come
        // only from the trigger.
        Battle.Step(2);
        Assert.Equal((!explodes, explodes ? 993 : 1000), (dummy.InBomb, neighbour.Attr.Hp));
    }

    /// <summary>The bag of a saved debuff goes on where it was: 30 of 100 hits drop something.</summary>
    [Fact]
    public void AFixedShareOfHitsDropsSomething()
    {
        // The long life keeps early projectiles in the room until they are counted at the end.
        TestWeapons.PutBullet(Battle).lifeTime = 100;
        Put(1, new DeBuffDropProjectileBeAttackedData { projectile = TestWeapons.Bullet, probability = 0.305f });
        dummy.AttachBuff(1, default, default);
        for (var i = 0; i < 60; i++)
        {
            Hit(dummy, 0);
            // These 60 hits are not bodily and must neither drop anything nor use up a draw.
            Hit(dummy, 0, entityAttack: false);
        }

        // Only the first 60 of 100 draws are made on the dummy. The neighbour makes the other 40
        // from the restored state; with a bag of its own the total could differ from 30.
        neighbour.BuffContainer.RestoreAfterStart(dummy.BuffContainer.Save());
        for (var i = 0; i < 40; i++)
        {
            Hit(neighbour, 0);
        }

        DungeonUnitManager.Start();
        Assert.Equal(30, DungeonUnitManager.FindUnitsByType<Projectile>(Battle.Room).Length);
    }

    [Fact]
    public void LootFallsOutOfTheDead()
    {
        Battle.Put(AssetDatabase.Instance, 5, new AssetData { data = new DirectUseItemData() });
        // Asset 6 gets neither a weight nor a record here, so the three drops have to come from
        // asset 5.
        Put(1, new DeBuffDropAssetData { dropNum = 3, range = 1, assetDropItems = [new AssetConfigItem { asset = 5, weight = 1 }, new AssetConfigItem { asset = 6 }] });
        dummy.AttachBuff(1, default, default);
        // The drop is set off by the removal of the buff; the dummy itself does not die in this
        // test.
        dummy.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
        DungeonUnitManager.Start();
        Assert.Equal(3, DungeonUnitManager.FindUnitsByType<AssetUnit>(Battle.Room).Length);
    }

    [Fact]
    public void HitsHurtMoreWithEveryStack()
    {
        Put(1, new DeBuffMoreReceiveDamageData { stackType = BuffStackType.Stack, anyDamage = true });
        // This second record is tied to projectile 7, which the hit below does not name.
        Put(2, new DeBuffMoreReceiveDamageData { projectiles = [7] });
        for (var i = 0; i < 3; i++)
        {
            dummy.AttachBuff(1, new BuffExtraEnhance { moreReceiveDamageExtraRatio = 0.051f }, default);
        }

        dummy.AttachBuff(2, default, default);
        Hit(dummy, 100);
        // The blow of 100 costs 145, so the three stacks add 45.
        Assert.Equal(855, dummy.Attr.Hp);
    }

    /// <summary>Each of two conductors answers the other's lightning at most once.</summary>
    [Fact]
    public void ConductorsStrikeTheirFriendsOnceInAWhile()
    {
        Put(1, new DeBuffBoltAbsorbData());
        Put(2, new DeBuffBoltAbsorbData());
        Battle.Step(40);
        dummy.AttachBuff(1, default, player.GetTransmitDamage(false, false));
        neighbour.AttachBuff(2, default, player.GetTransmitDamage(false, false));
        var strike = neighbour.PanelDamageInGame / 2;
        Hit(dummy, 1);
        // Both hits fall in the same frame. The dummy loses 2 to them and one strike to the
        // neighbour's answer, the neighbour one strike; a second discharge would show as another
        // strike.
        Hit(dummy, 1);
        Assert.Equal((998 - strike, 1000 - strike), (dummy.Attr.Hp, neighbour.Attr.Hp));
        Assert.Equal(100, player.Attr.Hp);
    }

    /// <summary>12 of 120 hit points for every discharge, as long as some are left.</summary>
    [Theory]
    [InlineData(120, 108, true)]
    [InlineData(12, 12, false)]
    public void APlayerPaysForItsLightning(int hp, int left, bool strikes)
    {
        Put(1, new DeBuffBoltUnleashData { range = 10, maxAttackNum = 1 });
        player.Attr.MaxHp = 120;
        player.Attr.SetHp(hp, false);
        player.AttachBuff(1, default, default);
        // The price is a tenth of the 120 maximum, not of the current hit points. With 12 left,
        // paying would leave 0, so no lightning comes.
        Battle.Step(32);
        Assert.Equal((left, strikes), (player.Attr.Hp, dummy.Attr.Hp < 1000));
        // maxAttackNum is 1 and the dummy is slightly nearer to the player, so the neighbour is
        // spared.
        Assert.Equal(1000, neighbour.Attr.Hp);
    }

    /// <summary>Two chips put a price on lightning; each storm knows its own.</summary>
    [Theory]
    [InlineData(BoltPrice.All, 100, 7)]
    [InlineData(BoltPrice.None, 100, 10)]
    [InlineData(BoltPrice.Coins, 100, 7)]
    [InlineData(BoltPrice.HitPoints, 95, 10)]
    public void AStormEatsWhatItIsFedWith(BoltPrice price, int hp, int coins)
    {
        Put(1, new DeBuffBoltUnleashData { range = 10, maxAttackNum = 1, hpPercentDropPerTime = 0, price = price });
        (player.BoltUnleashCostCoin, player.BoltUnleashCostCoinPerEnemy) = (true, 3);
        (player.BoltUnleashCostHP, player.BoltUnleashCostHPNum) = (true, 5);
        // Both prices are switched on for the player, and the record decides which one applies.
        // With All the coins are paid, 10 - 3 = 7, and the hit points stay untouched.
        player.Attr.coins = 10;
        player.AttachBuff(1, default, default);
        Battle.Step(32);
        Assert.Equal((hp, coins, true), (player.Attr.Hp, player.Attr.Coins, dummy.Attr.Hp < 1000));
    }

    /// <summary>Neither a coin nor one of its bolts goes to a friend whom it would not touch.</summary>
    [Theory]
    [InlineData(0, 100, true)]
    [InlineData(0.1f, 90, false)]
    public void AStormPassesByWhoDoesNotFeelIt(float share, int left, bool reachesFoe)
    {
        Put(1, new DeBuffBoltUnleashData { range = 10, maxAttackNum = 1, hpPercentDropPerTime = share });
        // The friend stands at distance 1, nearer than the foe at 5. With a share of 0.1 it takes
        // the only bolt and loses 10 of 100; with 0 it is skipped and the bolt reaches the foe.
        var friend = Battle.AddHero(LSVector2.right, 0);
        player.AttachBuff(1, default, default);
        Battle.Step(32);
        Assert.Equal((left, reachesFoe), (friend.Attr.Hp, dummy.Attr.Hp < 1000));
    }

    /// <summary>
    /// Setting burnHPRatio to 0 leaves burnValue as the only burn, and the range of 2 takes in the
    /// neighbour at distance 1.
    /// </summary>
    private static DeBuffBombData Bomb(bool explodeOnRemove) => new()
    {
        stackType = BuffStackType.Stack,
        burnHPRatio = 0,
        burnValue = 3,
        burnInterval = 0.1f,
        boomDelay = 1,
        explodeOnRemove = explodeOnRemove,
        boomData = new ExplodeEffectData { maxRange = 2, dmg = new DamageData() },
    };

    private void Put(int id, BuffData data) => Battle.Put(BuffDatabase.Instance, id, data);

    /// <summary>
    /// FromType decides which triggers listen to the hit, and entityAttack whether it counts as
    /// bodily.
    /// </summary>
    private void Hit(Actor target, int value, bool entityAttack = true, DamageFromType from = DamageFromType.WeaponNormal)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(player, value));
        info.damage = new Damage(player, player) { value = value, FromType = from };
        info.entityAttack = entityAttack;
        target.ReceiveDamage(info);
    }
}
