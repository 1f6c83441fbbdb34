/*
 * Checks which chips the pools of UpgradeCardManager still offer once players hold, draw, return
 * or unlock them. The constructor fills the database with a few small records and adds one player;
 * the tests then change the player, a record or a reached level and compare the ids that come out.
 * Database, manager and GameManager are reached through their shared instances, so a change made
 * through one shows in what the others answer.
 */
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>Which chips a player can still find, and at which level.</summary>
public sealed class ChipPoolTests : BattleTest
{
    private readonly Player player;
    /// <summary>
    /// Looked up at each use and not kept in a field, so the tests talk to whatever instance is
    /// current.
    /// </summary>
    private static UpgradeCardManager pools => UpgradeCardManager.Instance;

    /// <summary>Chip 1 with its levels 2 and 3; 4 is a locked A chip, 6 a curse, 7 comes later in the run.</summary>
    public ChipPoolTests()
    {
        Put(1, new UpgradeAffixData { upgrade = [2, 3] });
        Put(2, new UpgradeAffixData());
        Put(3, new UpgradeAffixData());
        Put(4, new UpgradeAffixData { upgrade = [5], locked = true, rarity = Rarity.A });
        Put(5, new UpgradeAffixData());
        Put(6, new UpgradeAffixData { type = UpgradeCardType.Curse });
        Put(7, new UpgradeAffixData { upgrade = [5], minimalLevel = 9 });
        // Has to follow the last Put, as 1 and 4 name levels that are put after them. Chips 2, 3
        // and 5 are then not found in a pool on their own.
        UpgradeCardDatabase.Instance.MarkLevel();
        player = Battle.AddPlayer(LSVector2.zero);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(9, 3)]
    public void AnOfferHoldsTheLevelReachedInTheHall(int level, int expected)
    {
        // Index 0 is the player asked about below, key 1 the root chip. The level is kept within
        // the three there are: 0 still gives chip 1, and 9 stops at chip 3.
        GameManager.Instance.upgradeCardLevelData[0].levels[1] = level;
        Assert.Equal(expected, UpgradeCardDatabase.Instance.GetUpgradedDataByRootCardInGame(0, UpgradeCardDatabase.Instance.Get(1)).DataId);
    }

    [Fact]
    public void AnyLevelTakesTheWholeChipOutOfThePoolUntilItComesBack()
    {
        Assert.Equal([1, 6], Pool(Rarity.D));
        player.AddUpgradeCard(3, true, default);
        // The root is now out twice, by the chip held and by hand. Once the pools are rebuilt from
        // what the player holds, giving up chip 3 is enough to bring 1 back.
        pools.RemoveUpgradeCard(player, 2);
        Assert.Equal([6], Pool(Rarity.D));
        pools.ResetToCurrentPlayerState();
        Assert.Equal([6], Pool(Rarity.D));
        player.RemoveUpgradeCard(0, true, FP.Zero, true);
        Assert.Equal([1, 6], Pool(Rarity.D));
    }

    [Fact]
    public void AnOfferGivesNothingBackThatThePlayerGotElsewhere()
    {
        pools.RemoveUpgradeCard(player, 1);
        player.AddUpgradeCard(2, true, default);
        // The offer returns 1, but the player holds its level 2 by now, so the root stays out.
        pools.ReturnUpgradeCard(player, 1);
        Assert.Equal([6], Pool(Rarity.D));

        // The first choice of chips was drawn before he got it.
        player.EnergySelectChips = new RelicObeliskPlayerCard { cards = { ObelisCardkSellData.DefaultCard(2, FP.One) } };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(player);
        Assert.DoesNotContain(2, player.EnergySelectChips.cards.Select(static entry => entry.cardID));
    }

    /// <summary>His last friend has gone home since it was drawn.</summary>
    [Fact]
    public void WhoIsAloneByNowIsOfferedNothingForCompany()
    {
        UpgradeCardDatabase.Instance.Get(1).onlyForMultiplay = true;
        player.EnergySelectChips = new RelicObeliskPlayerCard { cards = { ObelisCardkSellData.DefaultCard(1, FP.One) } };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(player);
        Assert.DoesNotContain(1, player.EnergySelectChips.cards.Select(static entry => entry.cardID));
    }

    /// <summary>Else a machine might sell it as well, and whoever chose it could not buy it there.</summary>
    [Fact]
    public void AfterAFireNobodyElseOffersWhatTheNextChoiceHolds()
    {
        player.EnergySelectChips = new RelicObeliskPlayerCard { cards = { ObelisCardkSellData.DefaultCard(2, FP.One) } };
        // The rebuild reckons with chips waiting in EnergySelectChips too: 2 waits there, so its
        // root 1 is missing although the player holds nothing.
        pools.ResetToCurrentPlayerState();
        Assert.Equal([6], Pool(Rarity.D));
    }

    [Fact]
    public void ALockedChipIsFoundByWhoeverUnlockedIt()
    {
        Assert.Empty(Pool(Rarity.A));
        // A reached level of 1 opens the lock, without a rebuild of the pools. The list asked for
        // without a player has the chip as well.
        GameManager.Instance.upgradeCardLevelData[0].levels[4] = 1;
        Assert.Equal([4], Pool(Rarity.A));
        Assert.Equal([4], pools.GetAvailableUpgradeCards(-1, null, false, Rarity.A, false).Select(card => card.DataId));
    }

    [Fact]
    public void ARemovedChipGivesPartOfItsEnergyBack()
    {
        UpgradeCardDatabase.Instance.Get(1).cost = 5;
        player.AddUpgradeCard(1, true, default);
        // Half of 5 is 2.5, and 2 arrives: the fraction is lost.
        player.RemoveUpgradeCardById(1, true, FP.Half, true);
        Assert.Equal((2, 0), (player.Attr.Energy, player.UpgradeCards.Count));
    }

    private void Put(int id, UpgradeCardData card) => Battle.Put(UpgradeCardDatabase.Instance, id, card);

    private int[] Pool(Rarity rarity) => [.. pools.GetRandomUpgradeCards(player, false, rarity).Select(card => card.DataId)];
}
