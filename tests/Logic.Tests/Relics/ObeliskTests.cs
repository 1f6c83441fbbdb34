/*
 * Tests obelisks, machines that offer chips for energy or for nothing, and the refresher that
 * swaps one obelisk for another. A test places a machine from a template, sends it commands
 * through Order and compares Offer with the player's chips and energy. The obelisk field holds the
 * machine under test and has to be set before Offer is read. Of the six root chips that RelicTest
 * makes, the odd ones are of rarity C and tag 1, the even ones of B and tag 2; a root costs 10 and
 * its second level 14, and the expected prices follow from that.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Lockstead;
using pto;
using Xunit;

namespace Logic.Tests.Relics;

public sealed class ObeliskTests : RelicTest
{
    /// <summary>
    /// Leaves only the odd roots 1, 3 and 5 to draw from, so an offer of three is known but for its
    /// order.
    /// </summary>
    private static readonly UpgradeCardConfigByRarity[] onlyC = [new() { rarity = Rarity.C, weight = 1 }];

    private RelicObelisk obelisk;

    /// <summary>
    /// Is read anew at each use and keeps the slots in place, as Order needs their index. A sold or
    /// empty slot gives 0: [5, 1, 3] reads [5, 0, 3] after chip 1 is sold, so Count counts slots,
    /// not chips.
    /// </summary>
    private List<int> Offer => [.. obelisk.playerUpgradeCards[Player].cards.Select(entry => entry.SellState == ObelisCardkSellDataState.OnSale ? entry.cardID : 0)];

    [Fact]
    public void AChipIsPaidWithEnergyAndGoneFromTheOffer()
    {
        // Chip 3 is then offered at its second level, as 103 for 14.
        Game.upgradeCardLevelData[0].levels[3] = 2;
        obelisk = Place<RelicObelisk>(new PrefabDataRelicObelisk { isFixed = true, config = onlyC, cardNumber = 3 });
        Assert.Equal([1, 5, 103], Offer.Order());
        Assert.Empty(UpgradeCardManager.Instance.GetRandomUpgradeCards(Player, false, Rarity.C));

        // Both slots are looked up before the purchase, because a sold chip reads as 0 and could
        // not be found afterwards.
        var (slot, dearest) = (Offer.IndexOf(103), Offer.IndexOf(1));
        GiveEnergy(13);
        Order(obelisk, RelicCommandType.Upgrade, slot);
        Assert.Empty(Player.UpgradeCards);
        GiveEnergy(20);
        // Only the first of these four orders goes through: 20 - 14 = 6. After it the slot is
        // sold, chip 1 costs 10 and is too dear, and slot 7 lies beyond the three.
        Order(obelisk, RelicCommandType.Upgrade, slot);
        Order(obelisk, RelicCommandType.Upgrade, slot);
        Order(obelisk, RelicCommandType.Upgrade, dearest);
        Order(obelisk, RelicCommandType.Upgrade, 7);
        Assert.Equal((103, 6), (Assert.Single(Player.UpgradeCards).DataId, Player.Attr.Energy));

        // What was left can be found again.
        DungeonUnitManager.Destroy(obelisk);
        Battle.Step();
        Assert.Equal([1, 5], UpgradeCardManager.Instance.GetRandomUpgradeCards(Player, false, Rarity.C).Select(card => card.DataId));
    }

    /// <summary>Else the player might get it there, and could not buy it here.</summary>
    [Fact]
    public void AfterAFireNobodyElseOffersWhatAnObeliskSells()
    {
        obelisk = Place<RelicObelisk>(new PrefabDataRelicObelisk { isFixed = true, config = onlyC, cardNumber = 2 });
        // Two of the three C chips stand on the obelisk, so one is left here, and the fire must
        // not bring the other two back.
        var left = UpgradeCardManager.Instance.GetRandomUpgradeCards(Player, false, Rarity.C);
        Game.LevelUp();
        Assert.Equal(left, UpgradeCardManager.Instance.GetRandomUpgradeCards(Player, false, Rarity.C));
    }

    [Fact]
    public void WhereOneChipIsAllThereIsANewOfferBringsAnother()
    {
        obelisk = Place<RelicObelisk>(new PrefabDataRelicObelisk { isFixed = true, config = onlyC, cardNumber = 2, blockOthersAfterSell = true, canRefresh = true, resetCost = 4 });
        GiveEnergy(40);
        // The first purchase takes 10 and blocks the other slot, the reset takes 4: 40 - 10 - 4 =
        // 26.
        Order(obelisk, RelicCommandType.Upgrade, 0);
        Order(obelisk, RelicCommandType.Upgrade, 1);
        Assert.Single(Player.UpgradeCards);
        Assert.False(obelisk.CanUse(Player));
        Order(obelisk, RelicCommandType.Reset);
        Assert.Equal((2, 26), (Offer.Count, Player.Attr.Energy));
        Assert.True(obelisk.CanUse(Player));
    }

    [Fact]
    public void TheFirstObeliskGivesItsChipsAway()
    {
        // Counts while the obelisk is placed: one slot of its own and one extra make two, and both
        // stay after the number is back at 0.
        Game.commonUnlockData.FirstRoomObeliskExtraSlotNum = 1;
        obelisk = Place<RelicFirstRoomObelisk>(new PrefabDataFirstRoomObelisk { isFixed = true, config = onlyC, cardNumber = 1 });
        Game.commonUnlockData.FirstRoomObeliskExtraSlotNum = 0;
        Order(obelisk, RelicCommandType.Upgrade, 0);
        Order(obelisk, RelicCommandType.Upgrade, 1);
        Assert.Equal(2, Player.UpgradeCards.Count);

        // Its window has no button for others, but a changed game could ask for them.
        Order(obelisk, RelicCommandType.Reset);
        Assert.Equal([0, 0], Offer);
    }

    [Fact]
    public void EveryTagHasItsPlace()
    {
        // No chip has tag 9, so the second slot stays empty and the third is not moved up.
        obelisk = Place<RelicEveryTagObelisk>(new PrefabDataRelicEveryTagObelisk { isFixed = true, cardNumber = 3, tagConfig = Tags(2, 9, 1) });
        // Odd chips become 1 and even ones 0. An empty slot would pass for an even chip, so it is
        // sorted to 1, and the first slot has to hold a real chip of tag 2.
        Assert.Equal([0, 1, 1], Offer.Select(card => card % 2 == 1 ? 1 : card == 0 ? 1 : 0));
        Assert.Equal(0, Offer[1]);
    }

    [Fact]
    public void EveryPurchaseMakesTheNextChipOfTheTagDearer()
    {
        // Four slots, but only chips 1, 3 and 5 have tag 1. The first purchase costs 10 and the
        // second 10 + 5: 40 - 10 - 15 = 15.
        obelisk = Place<RelicSpecialTagObelisk>(new PrefabDataRelicSpecialTagObelisk { isFixed = true, cardNumber = 4, tagConfig = Tags(1), increaseCostEveryTime = 5 });
        Assert.Equal(3, Offer.Count(card => card > 0));
        GiveEnergy(40);
        Order(obelisk, RelicCommandType.Upgrade, 0);
        Order(obelisk, RelicCommandType.Upgrade, 1);
        Assert.Equal(15, Player.Attr.Energy);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFirstChipsStayTheSameUntilTheyAreForgotten(bool readable)
    {
        var template = new PrefabDataInitialCardObelisk { cardNumber = 2, tagConfig = Tags(1, 2) };
        obelisk = Place<RelicInitialCardObelisk>(template);
        var (first, text) = (Offer, Game.InitialObeliskCard.generated);
        Assert.Equal(2, first.Count);
        DungeonUnitManager.Destroy(obelisk);
        Battle.Step();

        // Text that cannot be read must lead to a new draw instead of a failure; the test counts
        // on that draw differing from the first.
        Game.InitialObeliskCard.generated = readable ? text : "{";
        obelisk = Place<RelicInitialCardObelisk>(template);
        Assert.Equal(readable, first.SequenceEqual(Offer));
        Assert.Equal(2, Offer.Count);

        // Broken or not, it gives its chips for nothing.
        Order(obelisk, RelicCommandType.Upgrade, 0);
        Assert.Equal((RelicState.Broken, 1), (obelisk.CurrentState, Player.UpgradeCards.Count));

        // The next floor begins with what the run began with.
        DungeonUnitManager.Destroy(obelisk);
        Battle.Step();
        obelisk = Place<RelicInitialCardObelisk>(template);
        Assert.Equal(2, Offer.Count);
        Assert.DoesNotContain(Player.UpgradeCards[0].DataId, Offer);
    }

    /// <summary>A run that was given up leaves its offer to the next one.</summary>
    [Fact]
    public void FirstChipsThatWereRaisedOrNeedCompanyAreDrawnAnew()
    {
        var template = new PrefabDataInitialCardObelisk { cardNumber = 1, tagConfig = Tags(1) };
        // The base constructor makes these entries anew for each test, so they can be changed in
        // place. For a single player only chip 1 is left of tag 1, and the saved chip 3 has to be
        // replaced by it.
        UpgradeCardDatabase.Instance.Get(3).onlyForMultiplay = UpgradeCardDatabase.Instance.Get(5).onlyForMultiplay = true;
        Game.InitialObeliskCard.generated = InitialObelisCardkData.SaveData([[ObelisCardkSellData.DefaultCard(3, 0)]]);
        obelisk = Place<RelicInitialCardObelisk>(template);
        Assert.Equal([1], Offer);
        DungeonUnitManager.Destroy(obelisk);
        Battle.Step();

        // Chip 1 now stands at its second level, so an offer of the plain root is out of date.
        Game.upgradeCardLevelData[0].levels[1] = 2;
        obelisk = Place<RelicInitialCardObelisk>(template);
        Assert.Equal([101], Offer);
    }

    /// <summary>A, B and C by turns, the standing one never; the price grows up to its limit.</summary>
    [Fact]
    public void ARefresherPutsUpEveryOtherKindBeforeAnyComesAgain()
    {
        string[] kinds = ["A", "B", "C"];
        foreach (var kind in kinds)
        {
            Battle.PutTemplate(kind, new PrefabDataRelicObelisk { isFixed = true, config = onlyC, cardNumber = 1, displayObjPath = "Displays/" + kind });
        }

        DungeonUnitManager.CreateUnitByName<RelicObelisk>(LSVector2.one, Battle.Room, "A");
        var refresher = Place<ObeliskRefresher>(new PrefabDataObeliskRefresher { minCostEnergy = 2, maxCostEnergy = 5, costStep = 2, obeliskNames = kinds });
        GiveEnergy(16);
        var seen = "A";
        // The price starts at 2, grows by 2 and stops at 5: 16 - 2 = 14, 14 - 4 = 10, 10 - 5 = 5.
        // The second press of a round falls into the running change and costs nothing.
        foreach (var left in (int[])[14, 10, 5])
        {
            refresher.Interacted(Player);
            refresher.Interacted(Player);
            Assert.Equal(left, Player.Attr.Energy);
            Battle.Step(35);
            var standing = Assert.Single(DungeonUnitManager.FindUnitsByType<RelicObelisk>(Battle.Room));
            Assert.Equal(LSVector2.one, standing.Position);
            seen += standing.Data.prefabName;

            // He may have pressed before he saw this one.
            refresher.Interacted(Player);
            Assert.Equal(left, Player.Attr.Energy);
            Battle.Step(15);
        }

        // After A come B and C in either order. With the fourth a new turn begins, which only the
        // last one standing may not open.
        Assert.Contains(seen[..3], (string[])["ABC", "ACB"]);
        Assert.NotEqual(seen[2], seen[3]);
    }

    /// <summary>Both when the room's own was changed and when that one was.</summary>
    [Fact]
    public void AnObeliskThatARefresherPutUpOutlivesABonfire()
    {
        string[] kinds = ["A", "B"];
        foreach (var kind in kinds)
        {
            Battle.PutTemplate(kind, new PrefabDataRelicObelisk { isFixed = true, config = onlyC, cardNumber = 1, displayObjPath = "Displays/" + kind });
        }

        // Enters the first obelisk as one of the room's own. The first round replaces this one,
        // the second round the one that came from the refresher.
        Battle.Room.sceneIdUnitMap.Add(7, DungeonUnitManager.CreateUnitByName<RelicObelisk>(LSVector2.one, Battle.Room, "A"));
        var refresher = Place<ObeliskRefresher>(new PrefabDataObeliskRefresher { obeliskNames = kinds });
        foreach (var kind in (string[])["B", "A"])
        {
            GiveEnergy(10);
            refresher.Interacted(Player);
            Battle.Step(50);
            Battle.Room.LevelUp();
            refresher.InitObeliskRefresher();
            Battle.Step();
            // The pattern matches whatever comes and only names the single obelisk, so that its
            // kind and place can be compared together.
            Assert.Equal((kind, LSVector2.one), Assert.Single(DungeonUnitManager.FindUnitsByType<RelicObelisk>(Battle.Room)) is var standing ? (standing.Data.prefabName, standing.Position) : default);
        }
    }

    private static UpgradeCardConfigByTag[] Tags(params int[] tags) => [.. tags.Select(tag => new UpgradeCardConfigByTag { upgradeCardTag = tag })];
}
