/*
 * Checks that machines take exactly their price in coins or energy. The offers table maps a name
 * to an action that places a machine for 30 coins and uses it at once. The theory gets only the
 * names, looks the action up and runs it with 29 coins, which must stay, and with 30, which must
 * be gone. Two more tests cover a cap on life and a price in energy.
 */
using System;
using System.Collections.Generic;
using GameLogic;
using pto;
using Xunit;

namespace Logic.Tests.Relics;

/// <summary>Who has exactly the price gets what it is for, who lacks one coin keeps them all.</summary>
public sealed class PriceTests : RelicTest
{
    private const int price = 30;

    private static readonly Dictionary<string, Action<PriceTests>> offers = new()
    {
        ["a machine"] = static test => test.Order(test.Place<RelicUpgrade>(new PrefabDataRelicUpgrade { isFixed = true, coinCost = price, maxHpUpgrade = 1 }), RelicCommandType.Use),
        ["a game of chance"] = static test => test.Place<RelicTigerMachine>(new PrefabDataRelicTigerMachine
        {
            isFixed = true, nothingWeight = 1, availableTimesMin = 2, availableTimesMax = 2, cost = new AttributeCost { costs = [new PropAttribute { type = AttributeType.Coin, value = price }] },
        }).Interacted(test.Player),
        ["a chest"] = static test => test.Place<Chest>(new PrefabDataChest { cost = price }).Interacted(test.Player),
        ["another weapon"] = static test => test.Place<WeaponChangeTool>(new PrefabDataWeaponChangeTool { cost = price }).Interacted(test.Player),
        ["other brands"] = static test => test.Place<BrandRefresher>(new PrefabDataBrandRefresher { coinCost = price }).Refresh(test.Player, 0),
        ["a chip less"] = static test =>
        {
            // The remover needs a chip to take away, or it could refuse for another reason than
            // the price.
            test.Player.AddUpgradeCard(1, true, default);
            test.Place<UpgradeCardRemover>(new PrefabDataUpgradeCardRemover { coinCost = price }).Remove(test.Player, 0);
        },
    };

    public static TheoryData<string> Offers => [.. offers.Keys];

    [Theory]
    [MemberData(nameof(Offers))]
    public void ExactlyThePriceIsEnough(string offer)
    {
        Player.Attr.Coins = price - 1;
        offers[offer](this);
        Assert.Equal(price - 1, Player.Attr.Coins);
        Player.Attr.Coins = price;
        offers[offer](this);
        Assert.Equal(0, Player.Attr.Coins);
    }

    [Fact]
    public void LifeThatIsBoughtUnderACurseComesWithItsEnd()
    {
        var jar = Place<RelicUpgrade>(new PrefabDataRelicUpgrade { isFixed = true, coinCost = price, maxHpUpgrade = 10 });
        Player.Attr.Coins = price;
        // Is read before the cap of 36 applies. Under the cap the purchase takes the 30 coins
        // while the limit still reads 36; only when the cap is lifted do the 10 points show, and a
        // gain swallowed by it would leave the old value.
        var most = Player.Attr.ClampMaxHp;
        Player.Attr.LockMaxHp = 36;
        Order(jar, RelicCommandType.Use);
        Assert.Equal((0, 36), (Player.Attr.Coins, Player.Attr.ClampMaxHp));
        Player.Attr.LockMaxHp = 0;
        Assert.Equal(most + 10, Player.Attr.ClampMaxHp);
    }

    [Fact]
    public void EnergyToo()
    {
        // Equal limits hold the price at 30. The same refresher serves both tries, so the refused
        // one must not use it up.
        var refresher = Place<ObeliskRefresher>(new PrefabDataObeliskRefresher { minCostEnergy = price, maxCostEnergy = price });
        GiveEnergy(price - 1);
        refresher.Interacted(Player);
        Assert.Equal(price - 1, Player.Attr.Energy);
        GiveEnergy(price);
        refresher.Interacted(Player);
        Assert.Equal(0, Player.Attr.Energy);
    }
}
