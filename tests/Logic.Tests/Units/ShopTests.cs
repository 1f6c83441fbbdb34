/*
 * Tests buying, refreshing and looting at the vendor, the weapon rack and the chests: what is
 * paid, what appears and who sees it. Most tests start with Place, which adds the hero kept in the
 * player field, creates the device from its path and lets 15 frames pass. They then set coins,
 * call Interacted or DropAssets, advance the battle and read the goods through Loot. Waiting
 * matters, since a second order shortly after the first is refused. The unlock data hang on the
 * GameManager singleton, so tests that change them put them back in a finally block.
 */
using System;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using purchase;
using Xunit;
using BattleData = GameLogic.BattleData;
using Chest = GameLogic.Chest;

namespace Logic.Tests.Units;

/// <summary>With the peddler and the chests of the content.</summary>
public sealed class ShopTests() : BattleTest(content: true)
{
    private Player player;

    /// <summary>
    /// Adds a new hero on every call, so two calls leave two heroes and the player field names the
    /// last one.
    /// </summary>
    private T Place<T>(string path, LSVector2 position) where T : DungeonUnit
    {
        player = Battle.AddHero(new LSVector2(-5, -5), 0);
        var unit = (T)DungeonUnitManager.CreateUnitByPath(position, Battle.Room, path);
        Battle.Step(15);
        return unit;
    }

    /// <summary>One good may be a chip.</summary>
    private int Goods => Loot.Length + DungeonUnitManager.Units.Values.OfType<UpgradeCardUnit>().Count(static unit => !unit.MarkDestroy);

    /// <summary>
    /// Units already marked for destruction are left out. Each read builds a new array, so a stored
    /// one still shows what lay there before a refresh.
    /// </summary>
    private AssetUnit[] Loot => [.. Battle.Room.allAssetUnit.Where(unit => !unit.MarkDestroy)];

    [Fact]
    public void FreshGoodsCostMoreEachTimeAndTakeThePlaceOfTheOldOnes()
    {
        var shop = Place<Shopkeeper>("devices/vendor", LSVector2.zero);
        var unlocks = GameManager.Instance.commonUnlockData;
        Assert.Equal(4, Goods);
        Assert.All(Loot, good => Assert.Equal(EAssetSpawnType.Vendor, good.Data.spawnType));

        player.Attr.Coins = 100;
        shop.Interacted(player);
        Assert.Equal(100, player.Attr.Coins);

        var old = Loot;
        unlocks.VendorCanRefresh = true;
        unlocks.VendorRefreshCostReduceRate = (FP)0.25f;
        try
        {
            // The plain price is 30 and then 60, as the two heroes' orders in the friend's test
            // show. A quarter less makes 22.5, paid as 22, and then 45; of 100 coins first 78 and
            // then 33 are left.
            Assert.Equal(22, shop.RefreshCost);
            shop.Interacted(player);
            Battle.Step(2);
            Assert.Equal(78, player.Attr.Coins);
            Assert.Equal(4, Goods);
            Assert.Empty(Loot.Intersect(old));
            Assert.Equal(45, shop.RefreshCost);

            // He may have pressed twice. Not enough is left for a third time.
            shop.Interacted(player);
            Assert.Equal(78, player.Attr.Coins);
            for (var i = 0; i < 2; i++)
            {
                // After 16 more frames an order counts again: the first round pays 45 and leaves
                // 33, the second finds too little and leaves it so.
                Battle.Step(16);
                shop.Interacted(player);
                Assert.Equal(33, player.Attr.Coins);
            }
        }
        finally
        {
            unlocks.VendorCanRefresh = false;
            unlocks.VendorRefreshCostReduceRate = FP.Zero;
        }
    }

    [Fact]
    public void OneBuysFromBeforeAStandAndDoesNotWalkThroughIt()
    {
        Place<Shopkeeper>("devices/vendor", LSVector2.zero);
        var good = Loot[0];
        player.Attr.Coins = 999;
        // He starts two units below the good and walks up, which is 270 degrees here. The stand
        // must stop him at most 0.6 below the good, near enough for the interact button to buy.
        player.Position = good.Position + (LSVector2.down * 2);
        (player.inputData.moveDegree, player.inputData.moveScale) = (270, FP.One);
        Battle.Step(40);
        Assert.InRange((good.Position.y - player.Position.y).AsFloat(), 0, 0.6f);
        player.inputData.interactDown = true;
        Battle.Step();
        Assert.True(player.Attr.Coins < 999);
    }

    /// <summary>What he read is gone, and so is its price.</summary>
    [Fact]
    public void AFriendsOrderIsNotForWhatAnotherHasJustChanged()
    {
        var shop = Place<Shopkeeper>("devices/vendor", LSVector2.zero);
        var friend = Battle.AddHero(LSVector2.zero, 1);
        GameManager.Instance.commonUnlockData.VendorCanRefresh = true;
        try
        {
            player.Attr.Coins = friend.Attr.Coins = 500;
            // Both order in the same frame. The first pays 30; the friend pays nothing, neither
            // for the refresh nor for the new goods that he touches one frame later.
            shop.Interacted(player);
            shop.Interacted(friend);
            Battle.Step();
            Array.ForEach(Loot, good => good.Interacted(friend));
            Assert.Equal((470, 500), (player.Attr.Coins, friend.Attr.Coins));

            Battle.Step(15);
            // Sixteen frames after the change his order counts, at the second price of 60: the
            // price rises with the shop's refreshes, not with those of one hero.
            shop.Interacted(friend);
            Assert.Equal(440, friend.Attr.Coins);
        }
        finally
        {
            GameManager.Instance.commonUnlockData.VendorCanRefresh = false;
        }
    }

    /// <summary>What lies before him then he has not read. Whatever is free he takes at once, and so he buys what he has walked on to.</summary>
    [Fact]
    public void WhoPressesOnceTooOftenPaysOnce()
    {
        const int draught = 301;
        var rack = Place<WeaponChangeTool>("machines/rack", LSVector2.zero);
        var friend = Battle.AddHero(LSVector2.zero, 1);
        player.Attr.Coins = friend.Attr.Coins = 500;
        var (first, next, free) = (Lay(EAssetSpawnType.Vendor), Lay(EAssetSpawnType.Vendor), Lay(EAssetSpawnType.Normal));
        var away = new LSVector2(6, 0);
        var other = Lay(EAssetSpawnType.Vendor, away);
        // The rack takes 30 from the player once, though he presses twice. The friend's press
        // counts as well, so the wait belongs to the hero who pressed and not to the rack.
        rack.Interacted(player);
        rack.Interacted(player);
        rack.Interacted(friend);
        Assert.Equal((470, 470), (player.Attr.Coins, friend.Attr.Coins));

        Battle.Step(16);
        first.Interacted(player);
        next.Interacted(player);
        free.Interacted(player);
        Assert.Equal((true, false, true), (first.MarkDestroy, next.MarkDestroy, free.MarkDestroy));

        // Two frames are no sufficient wait for a good where he stood, but having moved to another
        // place lets him buy there.
        player.Position = away;
        Battle.Step(2);
        other.Interacted(player);
        Assert.True(other.MarkDestroy);

        Battle.Step(16);
        next.Interacted(player);
        Assert.True(next.MarkDestroy);

        AssetUnit Lay(EAssetSpawnType type, LSVector2 place = default)
        {
            // The spawn type is set on a clone, so that goods for sale and free ones can come from
            // one id.
            var asset = (AssetData)AssetDatabase.Instance.Get(draught).Clone();
            asset.spawnType = type;
            return asset.CreateAssetUnit(place, Battle.Room, null, null, null);
        }
    }

    /// <summary>He would press in vain, and could not help up who has fallen beside it. To whoever makes coins of hearts it is not worth its price.</summary>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(50, false, true)]
    [InlineData(50, true, false)]
    public void AHeartForSaleIsNothingToUseForWhomItDoesNotHelp(int wound, bool makesCoins, bool isOffered)
    {
        const int heart = 28;
        player = Battle.AddHero(LSVector2.zero, 0);
        player.ConvertHPToCoin = makesCoins;
        player.Attr.SetHp(player.Attr.ClampMaxHp - wound, false);
        var good = (AssetData)AssetDatabase.Instance.Get(heart).Clone();
        good.spawnType = EAssetSpawnType.Vendor;
        var unit = good.CreateAssetUnit(player.Position, Battle.Room, null, null, null);
        Battle.Step(3);
        // The good is what he would interact with in all three cases; only with a wound of 50 and
        // no coins made of hearts does it count as something to use.
        Assert.Equal((unit, isOffered), (player.InteractItem, player.HasSomethingToUse));
    }

    [Fact]
    public void LongerShelvesHoldMoreGoods()
    {
        var unlocks = GameManager.Instance.commonUnlockData;
        // Has to be set before Place, because the vendor lays out its goods in there: the usual
        // four and two more.
        unlocks.ShopKeeperSlotNum = 2;
        try
        {
            Place<Shopkeeper>("devices/vendor", LSVector2.zero);
            Assert.Equal(6, Goods);
        }
        finally
        {
            unlocks.ShopKeeperSlotNum = 0;
        }
    }

    [Fact]
    public void ChestOpensOnceForItsPriceAndScattersItsLoot()
    {
        var chest = Place<Chest>("devices/chest", LSVector2.zero);
        player.Attr.Coins = chest.Data.cost - 1;
        chest.Interacted(player);
        Assert.True(chest.CanUse(player));

        player.Attr.Coins = chest.Data.cost;
        chest.Interacted(player);
        // The coins were exactly the price, and this second press must neither take more nor open
        // the chest again. The loot comes out only in the frames after.
        chest.Interacted(player);
        Assert.Equal(0, player.Attr.Coins);
        Assert.Empty(Loot);

        Battle.Step(40);
        Assert.Equal(3, Loot.Length);
        Assert.Equal(3, Loot.Select(unit => unit.Position).Distinct().Count());
        Assert.False(chest.CanUse(player));
    }

    /// <summary>A weapon and an item for each and supplies for one; online nobody sees what is for the others.</summary>
    [Theory]
    [InlineData(BattleMode.E_OFFLINE, 4 + 4 + 1, 4, 4)]
    [InlineData(BattleMode.E_ONLINE, 3, 1, 1)]
    public void FriendsAtOneDeviceSeeEachCopyOfAFind(BattleMode mode, int inChest, int inChestOfChips, int inStock)
    {
        // Two calls of Place and two more heroes make four, hence four weapons, four items and one
        // lot of supplies in the first chest.
        var (chest, chips) = (Place<Chest>("devices/chest", LSVector2.zero), Place<Chest>("chests/chip_chest", new LSVector2(5, 0)));
        Battle.AddHero(player.Position, 0);
        Battle.AddHero(player.Position, 0);
        BattleData.Instance.battleMode = mode;
        chest.DropAssets(player);
        chips.DropAssets(player);
        Battle.Room.DoSpawnAction([new SceneSpawnpointAssetData { type = ESpawnPointType.DropListAsset, dataID = 11, position = new LSVector2(0, 5) }], default);
        Battle.Step(20);
        var finds = DungeonUnitManager.Units.Values.OfType<LootUnit>().Select(static unit => unit.Position).ToArray();
        Assert.Equal(4 + 4 + 1 + 4 + 4, finds.Length);
        // A find counts as seen only if no earlier one lies within 0.4 of it, so copies on one
        // spot count once. Offline the nine finds of the chest lie apart; online they shrink to
        // three.
        var seen = finds.Where((place, i) => !finds.Take(i).Any(other => LSVector2.Distance(place, other) < 0.4f)).ToArray();
        Assert.Equal((inChest, inChestOfChips, inStock), (Near(LSVector2.zero), Near(chips.Position), Near(new LSVector2(0, 5))));

        int Near(LSVector2 place) => seen.Count(find => LSVector2.Distance(find, place) < 2);
    }

    /// <summary>Meanwhile he has been at the next one.</summary>
    [Fact]
    public void TheChestOfARiftHoldsWhatWasFoundInThatOne()
    {
        var chest = Place<Chest>("devices/chest", LSVector2.zero);
        var finds = new[] { 100001, 100002 };
        chest.RiftNumber = 1;
        chest.RiftFixedReward = [new BattleFixedReward { rifts = [.. finds.Select(static (find, index) => new BattleFixedRewardItem { indexInEpisode = index, episode = LogicSceneChangeManager.Instance.Episode, selectIndex = -1, drops = [new IntKeyValuePair { ID = find, Num = 3 }] })] }];
        // Two rifts have been opened by now, yet the chest of rift 1 must give the entry with
        // index 0, which is 100001, and not the 100002 of the second.
        GameManager.Instance.openRiftCount = 2;
        chest.DropAssets(player);
        Assert.Equal([finds[0]], Loot.Select(static unit => unit.Data.data).OfType<DirectUseItemData>().Where(static item => item.OutGameItemID > 0).Select(static item => item.OutGameItemID));
    }

    /// <summary>Whatever rarity is drawn, and none of the chips is a higher level of one that he has.</summary>
    [Fact]
    public void AChestOfChipsIsNeverEmpty()
    {
        var chest = Place<UpgradeCardChest>("chests/chip_chest", LSVector2.zero);
        foreach (var card in UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Where(static card => card.rarity >= Rarity.A && !card.IsCurseCard))
        {
            player.AddUpgradeCard(card.DataId, false, default);
        }

        for (var i = 0; i < 20; i++)
        {
            chest.DropAssets(player);
        }

        Battle.Step();
        var finds = DungeonUnitManager.Units.Values.OfType<UpgradeCardUnit>().Select(static unit => unit.Data).ToArray();
        // Twenty drops must give twenty chips; a draw that found nothing would show as a smaller
        // count.
        Assert.Equal(20, finds.Length);
        Assert.All(finds, static card => Assert.True(card.IsRootCard));
    }
}
