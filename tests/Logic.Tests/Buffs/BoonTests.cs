/*
 * Tests buffs that help their holder by attaching them to a player or a dummy and reading back
 * attributes, hit points and hit results. Records go in through Put first, since AttachBuff finds
 * them by ID; Battle.Step then runs frames, 30 to the second. Hit deals damage from the player and
 * reports whether it was blocked. xUnit builds a new instance for each case, so player and dummy
 * are set up anew every time.
 */
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Buffs;

public sealed class BoonTests : BattleTest
{
    private readonly Player player;
    private readonly Monster dummy;

    public BoonTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        dummy = Battle.AddDummy(new LSVector2(2, 0), 1000);
    }

    [Fact]
    public void AttributesFollowTheStacksAndComeBackExactly()
    {
        Put(1, new BuffAttrEnhanceData { stackType = BuffStackType.Stack, enhance = new AttributeEnhance { damage = 5, speed = 0.3f }, removeByHurt = true });
        var before = (dummy.Attr.damage, dummy.Attr.speed);
        // One stack is worth 7 damage, 5 from the record and 2 from the extra, hence 21 after
        // three rounds.
        for (var i = 0; i < 3; i++)
        {
            dummy.AttachBuff(1, new BuffExtraEnhance { attrBuffDmg = 2 }, default);
        }

        Assert.Equal(before.damage + 21, dummy.Attr.damage);
        // Stack(1, true) sets the count to 1 instead of adding to it, so the bonus drops from 21
        // to 7.
        dummy.BuffContainer.GetBuffAtIndex(0).Stack(1, true);
        Assert.Equal(before.damage + 7, dummy.Attr.damage);
        // removeByHurt reacts only to hits with entityAttack: this one leaves the buff in place,
        // while the next ends it and brings both attributes back to their starting values.
        Hit(dummy, 1, entityAttack: false);
        Battle.Step();
        Assert.Equal(before.damage + 7, dummy.Attr.damage);
        Hit(dummy, 1);
        Battle.Step();
        Assert.Equal(before, (dummy.Attr.damage, dummy.Attr.speed));
    }

    /// <summary>Three chips of the wanted rarity and one below it; each counts a half.</summary>
    [Fact]
    public void ChipsCountForEveryStackAlsoWhenTheyCome()
    {
        // Chip 1 has rarity C and fails the GreaterEqual B rule, so three of the four chips added
        // first count.
        for (var id = 1; id <= 5; id++)
        {
            Battle.Put(UpgradeCardDatabase.Instance, id, new UpgradeAffixData { rarity = id == 1 ? Rarity.C : Rarity.A });
        }

        Put(1, new BuffPlayerAttrEnhanceByUpgradeCardData
        {
            stackType = BuffStackType.Stack,
            compareType = CompareType.GreaterEqual,
            rarity = Rarity.B,
            ratio = FP.Half,
            enhance = new AttributeEnhance { damage = 1 },
        });
        var before = player.Attr.damage;
        foreach (var id in (int[])[1, 2, 3, 4])
        {
            player.AddUpgradeCard(id, true, default);
        }

        // Three chips at a half make 1.5, of which a stack gives 1, so two stacks add 2.
        player.AttachBuff(1, default, default);
        player.AttachBuff(1, default, default);
        Assert.Equal(before + 2, player.Attr.damage);
        // The buff is already attached here, so its bonus must be worked out again when a chip
        // arrives: four halves give 2 per stack, 4 in all.
        player.AddUpgradeCard(5, true, default);
        Assert.Equal(before + 4, player.Attr.damage);
        player.BuffContainer.RemoveBuffByID(1, true);
        Assert.Equal(before, player.Attr.damage);
    }

    /// <summary>Hits that are blocked before one gets through.</summary>
    [Theory]
    [InlineData(BuffStackType.RefreshPrevious, 1, 2)]
    [InlineData(BuffStackType.Stack, 3, 3)]
    public void AShieldBlocksBodilyHits(BuffStackType rule, int attached, int blocked)
    {
        Put(1, new BuffShieldData { stackType = rule, blockNum = 2 });
        for (var i = 0; i < attached; i++)
        {
            dummy.AttachBuff(1, default, default);
        }

        // Without entityAttack the hit passes the shield, costs 1 hit point and uses up no block.
        Hit(dummy, 1, entityAttack: false);
        Assert.Equal(999, dummy.Attr.Hp);
        // A single application gives the 2 blocks of blockNum, while three stacks give 3 rather
        // than 6.
        for (var i = 0; i < blocked; i++)
        {
            Assert.True(Hit(dummy, 1).beBlock);
        }

        Assert.False(Hit(dummy, 1).beBlock);
        Battle.Step();
        Assert.Empty(dummy.BuffContainer.GetAllBuff());
    }

    /// <summary>Both give a block for the first blow; the second comes in the same frame.</summary>
    [Fact]
    public void AGuardThatIsUsedUpLeavesTheRestToTheOther()
    {
        Put(1, new BuffShieldData { blockNum = 3 });
        Put(2, new BuffShieldData());
        dummy.AttachBuff(1, default, default);
        dummy.AttachBuff(2, default, default);
        Assert.True(Hit(dummy, 1).beBlock);
        // No frame has run since the first blow, and buff 1 with its blockNum of 3 still has a
        // block to give.
        Assert.True(Hit(dummy, 1).beBlock);
    }

    [Fact]
    public void ACapGoesWithItsBuffAlsoWhenItCameFromACheckpoint()
    {
        Put(1, new BuffSuperShieldData { stackType = BuffStackType.Stack, damageRatio = FP.Half / 5 });
        dummy.AttachBuff(1, default, default);
        dummy.AttachBuff(1, default, default);
        // The cap is a tenth of 1000 hit points, so the blow of 500 costs 100 even with two
        // stacks.
        Hit(dummy, 500);
        Assert.Equal(900, dummy.Attr.Hp);
        var saved = dummy.BuffContainer.Save();
        // A tenth of these 2000 hit points would be 200; the loss of 100 below shows that the
        // saved cap is kept and not worked out again.
        var other = Battle.AddDummy(new LSVector2(-5, 0), 2000);
        other.BuffContainer.RestoreAfterStart(saved);
        Hit(other, 500);
        Assert.Equal(1900, other.Attr.Hp);
        Battle.Step();
        Assert.Equal([int.MaxValue], other.Attr.maxDamageValue);
    }

    /// <summary>5 seconds with a recovery every 2, refreshed after 3: at 2, 5 and 7.</summary>
    [Fact]
    public void RecoveriesStartAnewWithARefresh()
    {
        Put(1, new BuffAttrRecoverData { duration = 5, interval = 2, hp = 3, hpPercent = 0.01f });
        dummy.Attr.SetHp(500, false);
        dummy.AttachBuff(1, default, default);
        // One recovery gives 3 plus 1 % of 1000, that is 13, and 90 frames hold one of them.
        Battle.Step(90);
        Assert.Equal(513, dummy.Attr.Hp);
        dummy.AttachBuff(1, default, default);
        // On the old rhythm a recovery would fall at second 4, within these 55 frames; after the
        // refresh the next is due only at second 5.
        Battle.Step(55);
        Assert.Equal(513, dummy.Attr.Hp);
        Battle.Step(300);
        Assert.Equal(539, dummy.Attr.Hp);
    }

    [Fact]
    public void WhoIsImmuneLosesItsDebuffsAndRefusesNewOnesUntilTheNextRoom()
    {
        Put(1, new SimpleBuffData { type = BuffType.Debuff });
        Put(2, new BuffImmuteDebuffData());
        Put(3, new BuffImmuteDebuffData());
        player.AttachBuff(1, default, default);
        player.AttachBuff(2, default, default);
        player.AttachBuff(3, default, default);
        // Buffs 2 and 3 both grant immunity, so ending one must leave the other in force and the
        // debuff is still refused.
        player.BuffContainer.RemoveBuffByID(2, true);
        player.AttachBuff(1, default, default);
        Assert.Equal([3], Ids(player));
        // Entering a room, here the same one, ends buff 3, after which the debuff sticks.
        player.BuffContainer.OnEnterScene(Battle.Room, Battle.Room);
        player.AttachBuff(1, default, default);
        Battle.Step();
        Assert.Equal([1], Ids(player));
    }

    [Theory]
    [InlineData(BuffStackType.RefreshPrevious, 1)]
    [InlineData(BuffStackType.Stack, 3)]
    public void FreeUsesEndWithTheirNumberOrWithTheBuff(BuffStackType rule, int uses)
    {
        Put(1, new BuffFreeToUseItemData { stackType = rule, duration = 1 });
        Attach();
        Assert.Equal(uses, player.useItemFreeCount);
        for (var i = uses; i > 0; i--)
        {
            Assert.NotEmpty(player.BuffContainer.GetAllBuff());
            // The test stands in for the use of an item: it lowers the count itself, then
            // OnAfterUseItem lets the buff react. The buff has to stay until the count reaches 0.
            player.useItemFreeCount--;
            player.OnAfterUseItem();
            Battle.Step();
        }

        Assert.Empty(player.BuffContainer.GetAllBuff());
        Attach();
        // 40 frames outlast the duration of one second, so free uses that were not spent are taken
        // back with the buff.
        Battle.Step(40);
        Assert.Equal(0, player.useItemFreeCount);

        void Attach()
        {
            for (var i = 0; i < uses; i++)
            {
                player.AttachBuff(1, default, default);
            }
        }
    }

    [Fact]
    public void AFireTrailFollowsThePlayer()
    {
        TestWeapons.PutBullet(Battle).moveTypes = [];
        Put(1, new BuffGenerateFireData { fireTrail = TestWeapons.Bullet, distance = 1 });
        player.AttachBuff(1, default, player.GetTransmitDamage(false, false));
        Battle.Step(3);
        Assert.Equal(1, Pieces());
        // One unit to the left matches the distance of 1 and is enough for a second piece, whereas
        // three frames of standing still left just one.
        player.Position += LSVector2.left;
        Battle.Step(3);
        Assert.Equal(2, Pieces());
        Assert.True(player.ignoreSpecialGround.IsTrue);
        player.BuffContainer.RemoveBuffByID(1, true);
        Assert.False(player.ignoreSpecialGround.IsTrue);
    }

    /// <summary>
    /// Being static, the helper reaches the scene through GameManager and not through the player
    /// field.
    /// </summary>
    private static int Pieces() => DungeonUnitManager.FindUnitsByType<Projectile>(GameManager.Instance.allPlayers[0].Scene).Length;

    private void Put(int id, BuffData data) => Battle.Put(BuffDatabase.Instance, id, data);

    private static int[] Ids(Actor actor) => [.. actor.BuffContainer.GetAllBuff().Select(buff => buff.ConfigData.DataId)];

    /// <summary>
    /// entityAttack marks a bodily hit, which shields and removeByHurt look at. The value goes both
    /// into the transmitted data and into the Damage set on the info.
    /// </summary>
    private AttackResult Hit(Actor target, int value, bool entityAttack = true)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(player, value));
        info.damage = new Damage(player, player) { value = value };
        info.entityAttack = entityAttack;
        return target.ReceiveDamage(info);
    }
}
