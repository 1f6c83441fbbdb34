/*
 * Tests the tool that works on a weapon's affixes and level. The constructor gives the player a
 * gun of level 1, 900 coins and a tool with room for two affixes, and Work sends the number of a
 * job as a command. By their results, 0 adds an affix and 1 raises the level for coins, 2 clears
 * affixes, and 3 and 4 do the same as 0 and 1 for nothing.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Relics;

public sealed class WeaponToolTests : RelicTest
{
    private readonly WeaponUpgradeTool tool;
    private readonly Weapon weapon;

    public WeaponToolTests()
    {
        for (var id = 1; id <= 5; id++)
        {
            // A mask of -1 has all its bits set, so no weapon type is left out.
            Battle.Put(WeaponAffixDatabase.Instance, id, new WeaponAffixData { weaponTypeMask = -1 });
        }

        TestWeapons.PutBullet(Battle);
        TestWeapons.PutGun(Battle);
        weapon = TestWeapons.Take(Player, TestWeapons.Gun);
        weapon.ConfigData.Level = 1;
        tool = Place<WeaponUpgradeTool>(new PrefabDataWeaponUpgradeTool { maxAffixNum = 2 });
        Player.Attr.Coins = 900;
    }

    private int Affixes => weapon.ConfigData.randomWeaponAffix.Count;

    [Fact]
    public void EveryWorkHasItsPriceAndItsLimit()
    {
        Work(0);
        Work(0);
        // The first affix costs 100 and the second 200: 900 - 300 = 600.
        Assert.Equal((2, 600), (Affixes, Player.Attr.Coins));

        // No room for a third one, paid or not.
        Work(0);
        // The refusal does not use up the free affix: the same job succeeds below when there is
        // room, and then only once.
        Work(3);
        Work(1);
        Assert.Equal((2, 2, 520), (Affixes, weapon.ConfigData.Level, Player.Attr.Coins));
        Work(2);
        Work(2);
        Assert.Equal((0, 420), (Affixes, Player.Attr.Coins));

        // The third affix costs what the last price says; the free one counts too.
        Work(3);
        Work(3);
        Assert.Equal((1, 420, 300), (Affixes, Player.Attr.Coins, tool.CurrentAddAffixCost(0)));
        Work(4);
        Work(4);
        Assert.Equal((3, 420), (weapon.ConfigData.Level, Player.Attr.Coins));
    }

    /// <summary>Its window may have been open when he fell; the level would be gone when he rises.</summary>
    [Fact]
    public void WhoHasFallenPaysForNothing()
    {
        Player.LiveState = ActorLiveState.Deading;
        Work(1);
        Assert.Equal((1, 900), (weapon.ConfigData.Level, Player.Attr.Coins));
    }

    /// <summary>
    /// The rate is held between 0 and 1: 0.25 leaves 75 of 100 and 60 of 80, 2 makes both free, and
    /// -1 changes nothing.
    /// </summary>
    [Theory]
    [InlineData(0.25, 75, 60)]
    [InlineData(2, 0, 0)]
    [InlineData(-1, 100, 80)]
    public void UnlocksLowerThePrices(double rate, int affix, int level)
    {
        Game.commonUnlockData.WeaponUpgradeToolPriceReduceRate = rate;
        Assert.Equal((affix, level), (tool.CurrentAddAffixCost(0), tool.CurrentUpgradeLevelCost(0)));
        Game.commonUnlockData.WeaponUpgradeToolPriceReduceRate = FP.Zero;
    }

    private void Work(int index) => Send(new CWeaponUpgradeTool { toolID = tool.UnitId, workIndex = index });
}
