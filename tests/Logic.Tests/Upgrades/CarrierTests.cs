/*
 * Checks the rules by which talents, artifacts, brands, chips, mods and account upgrades hand
 * their effects to a player and take them back. The tests put small made-up entries into the
 * databases under ids of their own, add them to a player and compare his attributes with those
 * read before. Most damage entries come from the helper at the end, in sizes such as 1, 10 and
 * 100, so that the digits of a sum tell which of them are at work. Where a database has to sort or
 * link its entries, InitInstance or MarkLevel is called after they are in and before they are
 * used.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>Talents, artifacts and brands carry affixes; each here adds damage of its own size.</summary>
public sealed class CarrierTests : BattleTest
{
    /// <summary>
    /// The first player of the battle; the test of account upgrades relies on his having been added
    /// before any other.
    /// </summary>
    private readonly Player player;

    public CarrierTests() => player = Battle.AddPlayer(LSVector2.zero);

    /// <summary>The last artifact that replaces throws away all before it; those behind it add to it.</summary>
    [Theory]
    [InlineData(new int[0], 11)]
    [InlineData(new[] { 1, 99 }, 111)]
    [InlineData(new[] { 1, 2 }, 1000)]
    [InlineData(new[] { 2, 1 }, 1100)]
    public void ArtifactsChangeWhatATalentDoes(int[] artifacts, int damage)
    {
        // The talent alone gives 1 + 10 = 11. Artifacts 1 and 99 give 111, since 99 is not in the
        // database and adds nothing. After 1 and then 2 only the replacing 1000 is left, while 2
        // and then 1 give 1000 + 100.
        Battle.Put(TalentDatabase.Instance, 5, new TalentData { affixData = [Damage(1), Damage(10)] });
        Battle.Put(VoidArtifactDatabase.Instance, 1, new VoidArtifactData { affixData = [Damage(100)] });
        Battle.Put(VoidArtifactDatabase.Instance, 2, new VoidArtifactData { operateType = AffixOperateType.Replace, affixData = [Damage(1000)] });
        var before = player.Attr.damage;
        var talent = player.AddTalent(5, new TalentSaveData { voidArtifact = [.. artifacts] });
        Assert.Equal(damage, player.Attr.damage - before);
        talent.DisableEffect();
        Assert.Equal(0, player.Attr.damage - before);
        talent.EnableEffect();
        // Removed while switched on, so removal itself has to take the damage back.
        talent.OnRemove(player);
        Assert.Equal(0, player.Attr.damage - before);
    }

    /// <summary>
    /// Two MULTI marks alone make no brand. With one heart they count as three and reach brand 2,
    /// with three hearts as five and reach brand 3. Once the hearts are gone the MULTI marks are
    /// worth nothing again.
    /// </summary>
    [Fact]
    public void MarksOfEveryKindCountWhereThereIsOneOfTheKind()
    {
        // Entered out of order of their cost, so that finding the dearest brand in reach cannot
        // rest on the order of entry.
        foreach (var (id, cost) in new[] { (3, 5), (1, 1), (2, 3) })
        {
            Battle.Put(BrandDatabase.Instance, id, new BrandData { type = BrandType.Heart, costBrandNum = cost });
        }

        BrandDatabase.Instance.InitInstance();
        player.AddBrands([BrandType.MULTI, BrandType.MULTI]);
        Assert.Empty(player.Brands);
        player.AddBrands([BrandType.Heart]);
        Assert.Equal([2], player.Brands.Select(brand => brand.DataId));
        player.AddBrands([BrandType.Heart, BrandType.Heart]);
        Assert.Equal([3], player.Brands.Select(brand => brand.DataId));
        player.RemoveBrands([BrandType.Heart, BrandType.Heart, BrandType.Heart]);
        Assert.Empty(player.Brands);
    }

    /// <summary>They count like those of mods, go with the chip, and a checkpoint neither loses nor doubles them.</summary>
    [Fact]
    public void MarksOfChipsMakeBrands()
    {
        Battle.Put(BrandDatabase.Instance, 1, new BrandData { type = BrandType.Heart, costBrandNum = 1, affixData = [Damage(1)] });
        Battle.Put(BrandDatabase.Instance, 2, new BrandData { type = BrandType.Heart, costBrandNum = 3, affixData = [Damage(10)] });
        Battle.Put(BrandDatabase.Instance, 3, new BrandData { type = BrandType.Sword, costBrandNum = 1, affixData = [Damage(100)] });
        BrandDatabase.Instance.InitInstance();
        Battle.Put(UpgradeCardDatabase.Instance, 7, new UpgradeAffixData { brands = [BrandType.Heart, BrandType.Heart], affixData = [] });
        var before = player.Attr.damage;
        player.AddBrands([BrandType.Heart]);
        var chip = player.AddUpgradeCard(7, false, default);
        // One heart of his own and two of the chip make three. The gain is 10 and not 11, because
        // the dearer brand takes the place of the cheaper one.
        Assert.Equal(10, player.Attr.damage - before);

        var second = Battle.AddPlayer(LSVector2.one);
        second.RestoreAfterStart(player.Save());
        Assert.Equal([2], second.Brands.Select(brand => brand.DataId));
        // If the save held the chip's two hearts among his own as well, they would be counted
        // twice and give five.
        Assert.Equal(3, second.OriginBrandsCount[BrandType.Heart]);

        chip.ModifyBrands([BrandType.Sword, BrandType.Heart]);
        // The chip now brings one sword, worth 100, and one heart. With his own that makes two
        // hearts, too few for the brand that costs three, so the one worth 1 comes back.
        Assert.Equal(101, player.Attr.damage - before);
        player.RemoveUpgradeCardById(7, false, FP.Zero, false);
        Assert.Equal(1, player.Attr.damage - before);
        player.RemoveBrands([BrandType.Heart]);
        Assert.Equal(0, player.Attr.damage - before);
    }

    /// <summary>
    /// Switching the mod off already takes its 5 damage back. If removal took it once more, the
    /// player would end 5 below where he began.
    /// </summary>
    [Fact]
    public void WhatAFallHasSwitchedOffIsNotTakenBackAgainOnALaterFloor()
    {
        Battle.Put(ModDatabase.Instance, 1, new ModData { affixData = [Damage(5)] });
        var before = player.Attr.damage;
        player.AddMod(1, default);
        var second = Battle.AddPlayer(LSVector2.one);
        second.RestoreAfterStart(player.Save());
        Assert.Equal(5, second.Attr.damage - before);
        var mod = Assert.Single(second.Mods);
        mod.DisableEffect();
        mod.OnRemove(second);
        Assert.Equal(before, second.Attr.damage);
    }

    /// <summary>
    /// Talent 1 names the chain 2, 9, 3, and 9 is left out of the database on purpose of the test.
    /// The search starts from talent 2, whose own data names no other.
    /// </summary>
    [Fact]
    public void ALevelIsFoundFromAnyOtherOfItsChain()
    {
        Battle.Put(TalentDatabase.Instance, 1, new TalentData { upgrade = [2, 9, 3] });
        Battle.Put(TalentDatabase.Instance, 2, new TalentData());
        Battle.Put(TalentDatabase.Instance, 3, new TalentData());
        TalentDatabase.Instance.MarkLevel();
        // Level 3 would be talent 9, which does not exist, so it yields nothing, just like levels
        // 0 and 5 outside the chain.
        Assert.Equal([0, 1, 2, 0, 3, 0], Enumerable.Range(0, 6).Select(level => TalentDatabase.Instance.GetByLevel(2, level)?.DataId ?? 0));
        // This one gives bare ids without looking them up, so 9 appears here, and -1 stands for no
        // such level.
        Assert.Equal([-1, 1, 2, 9, 3, -1], Enumerable.Range(0, 6).Select(TalentDatabase.Instance.Get(1).GetTalentByLevel));
    }

    /// <summary>Beyond its last level an upgrade gives what the last one gives; shared rules follow the first player alone.</summary>
    [Theory]
    [InlineData(CommonUpgradeAttribute.MaxHP, 2, 107, 0)]
    [InlineData(CommonUpgradeAttribute.MaxHP, 9, 109, 0)]
    [InlineData(CommonUpgradeAttribute.ShopKeeperSlotNum, 1, 100, 5)]
    public void AnUpgradeOfTheAccountActsAtItsLevel(CommonUpgradeAttribute attr, int level, int maxHp, int slots)
    {
        var second = Battle.AddPlayer(LSVector2.one);
        // Level 2 gives 7 and so 107 life; level 9 is past the end and gives the last value, 9.
        var data = new CommonUpgradeData { attr = attr, levelData = [new() { values = [5] }, new() { values = [7] }, new() { values = [9] }] };
        var shared = GameManager.Instance.commonUnlockData;
        // These rules belong to the game and not to a player, so the count is set to 0 here and
        // again at the end.
        shared.ShopKeeperSlotNum = 0;
        data.CreateEntity(level).OnStart(second);
        Assert.Equal(0, shared.ShopKeeperSlotNum);
        // The second player went first and must have left the shared count alone; only now may it
        // change.
        data.CreateEntity(level).OnStart(player);
        Assert.Equal((maxHp, maxHp, slots), (player.Attr.MaxHp, second.Attr.MaxHp, shared.ShopKeeperSlotNum));
        shared.ShopKeeperSlotNum = 0;
    }

    /// <summary>And nobody pays with his life.</summary>
    [Theory]
    [InlineData(5, 10, true, 2, 90)]
    [InlineData(2, 10, false, 2, 100)]
    [InlineData(5, 100, false, 5, 100)]
    public void APriceIsPaidWholeOrNotAtAll(int coins, int blood, bool paid, int coinsLeft, int hp)
    {
        player.Attr.coins = coins;
        // The life stands before the coins. With only 2 coins the price fails at its second part,
        // and the 10 life must not be gone by then. A price of 100 life would take all he has and
        // is refused.
        var cost = new AttributeCost { costs = [new() { type = AttributeType.HP, value = blood }, new() { type = AttributeType.Coin, value = 3 }] };
        Assert.Equal((paid, coinsLeft, hp), (cost.Consume(player, true), player.Attr.Coins, player.Attr.Hp));
    }

    /// <summary>
    /// Makes an affix that adds the given damage as soon as it starts.
    /// </summary>
    private static AffixData Damage(int value) => new()
    {
        condition = new OnAffixStartData(),
        effects = [new EffectOwnerAttrEnhanceData { enhance = new AttributeEnhance { damage = value } }],
    };
}
